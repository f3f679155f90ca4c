// CardMasterFragmentUI: turns master fragments, which suit any hero, into those of one hero.
#pragma once

#include "game/core/TimerHelper.h"

#include "engine/scene/GameObject.h"

class ICardInfoSystem;
class ItemNormalUI;

class CardMasterFragmentUI : public Shared {
 public:
  CardMasterFragmentUI(Ref<GameObject> dialog, Back<ICardInfoSystem> callBack);
  void SetData(int cardID, bool playAnim);  // playAnim: it opens, else an exchange is done
  void SetActive(bool active, bool playAnim);
  void Destroy() { ::Destroy(m_dialog); }
  Ref<GameObject> GetRoot() const { return m_dialog; }

 private:
  void OnExchange(int count);
  void SetButtons(bool areUsable);
  void Fill(int cardID);

  Ref<GameObject> m_dialog;
  Back<ICardInfoSystem> m_callBack;
  Ref<ItemNormalUI> m_master, m_fragment;
  int m_masterId = 0;
  int m_asked = 0;        // how many the last exchange was for
  double m_nextTime = 0;  // of an exchange
  Timer m_closing;        // the timer that hides it when it has closed
};
