// FightingValueChangeUI: celebrates a change of fighting power: the number rolls up, and the gain slides in
// above it. A screen owns one, steps it each frame, and destroys it when it closes. What a request brings to
// a hero is measured from when it was sent, and told to who still looks at him:
//
//   m_fightUI->Note(cardId);  VornCore::HandleGMCmd(Str("cardStarUp ", cardId));
//   m_fightUI->Tell(cardId);  // in the answer
#pragma once

#include "game/core/TimerHelper.h"
#include "game/ui/Suspense.h"
#include "game/ui/widgets/NumLepHelper.h"

class Sprite;

class FightingValueChangeUI : public Shared {
 public:
  explicit FightingValueChangeUI(const Text& tree = "PublicDialog/FightingValueChangeUI");
  void Note(int cardId);
  // And notes it: another request may be on its way. What is answered in the same frame is one gain. Nothing
  // when another hero was noted.
  void Tell(int cardId);
  int Noted() const { return m_noted; }
  // The gain shown is `to` less `recordFightNum`.
  void PlayerLerper(int from, int to, float time, int recordFightNum, bool showCollider = false);
  void Update(double time = 0);
  void SetLabel(int num);
  void CloseUI();
  void SetActive(bool active);
  void Stop();  // at once: somebody else is shown now
  void Destroy();

 private:
  void ShowGain(std::int64_t gain);

  Ref<GameObject> m_ui, m_collider, m_fightNumGO;
  Ref<UISpriteLabel> m_label;
  List<Ref<Sprite>> m_fightNum = List<Ref<Sprite>>::New();
  Ref<NumLepHelper> m_lerper = New<NumLepHelper>();
  int m_to = 0;
  int m_card = 0, m_noted = 0;
  bool m_isTold = false;  // in this frame
  Timer m_timerID;
  Suspense m_suspense;  // no screen tells the new power before it has rolled up
  Timer m_suspenseTimer;
};
