// Texts that rise one after another when properties have grown. Each of its labels rises once in a run; what
// is more is left out.
#pragma once

#include "game/core/TimerHelper.h"

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class CardPropValueEffectUI : public Shared {
 public:
  explicit CardPropValueEffectUI(Ref<GameObject> parent);
  void SetTextList(List<Text> texts, Callback<> callBack);  // calls back at the end; no text: never
  void End();
  void Stop();  // without calling back
  void Destroy();

 private:
  void Step();
  void HideLabels();

  Ref<GameObject> m_root;
  List<Text> m_queue;
  Callback<> m_callBack;
  int m_shown = 0;
  int m_stepsLeft = 0;  // until the last text has risen
  Timer m_timerID;
};
