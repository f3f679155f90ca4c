// CardAwakePanelUI: the page of a hero's awakening: four parts, which rise one after another and hold each
// other back.
#pragma once

#include "engine/scene/GameObject.h"

class CardAwakeInfoUI;
class ICardInfoSystem;
struct GameCard;

class CardAwakePanelUI : public Shared {
 public:
  CardAwakePanelUI(Ref<GameObject> page, Back<ICardInfoSystem> callBack);
  void Updata(Ref<GameCard> card, int showAwaken_id);  // the part that has just awakened, 0 for none
  void SetActive(bool active) { m_page->SetActive(active); }
  // Whether a part can rise now.
  static bool GetCardAwakePoint(int awakeID, int level, List<int> levels, int fragmentId);
  void Destroy() { ::Destroy(m_page); }

 private:
  Ref<GameObject> m_page, m_dialog;
  List<Ref<CardAwakeInfoUI>> m_parts = m_parts.New();
};
