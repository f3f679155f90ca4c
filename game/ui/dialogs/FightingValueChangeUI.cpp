/*
 * Rolls a hero's fighting power from a noted value to the present one and shows the signed
 * difference in digit sprites. Note stores the starting value, Tell compares and starts the roll
 * through PlayerLerper, and Update drives it, with SetLabel receiving the numbers. When the last
 * number is reached a timer closes the window with a clip. Update has to run each frame, since it
 * also moves the noted value on after a Tell.
 */
#include "game/ui/dialogs/FightingValueChangeUI.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TweenAlpha.h"
#include "engine/ui/TweenPosition.h"
#include "game/core/VornCore.h"
#include "game/native/config/HeroData.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UISpriteLabel.h"

namespace {

void Restart(const Ref<Tweener>& tween) {
  if (!tween) return;
  tween->SetEnabled(true);
  tween->ResetToBeginning();
}

}  // namespace

FightingValueChangeUI::FightingValueChangeUI(const Text& tree) : m_ui(PubMethod::OnScreen(tree)) {
  if (!m_ui) return;
  m_label = m_ui->FindComponent<UISpriteLabel>("FightingValueLabel");
  m_collider = m_ui->Find("Container");
  m_fightNumGO = m_ui->Find("AddFightNum");
  // The order of the children matters: the first sprite takes the sign, the following ones the
  // digits from left to right.
  for (auto digit : m_fightNumGO->Children()) m_fightNum.Add(digit->Get<Sprite>());
  m_fightNumGO->SetActive(false);
  m_ui->SetActive(false);
}

void FightingValueChangeUI::Note(int cardId) {
  m_isTold = false;
  m_card = cardId;
  m_noted = GameClient::getUnitZhanLi(cardId);
}

void FightingValueChangeUI::Tell(int cardId) {
  constexpr float seconds = 1.2f;
  int now = GameClient::getUnitZhanLi(cardId);
  // Nothing is noted here; Update does that. Noted 1000, a Tell at 1100 and another at 1250 in the
  // same frame both count from 1000, so the second shows +250.
  if (cardId != m_card || now == m_noted) return;
  PlayerLerper(m_noted, now, seconds, m_noted);
  m_isTold = true;
}

void FightingValueChangeUI::PlayerLerper(int from, int to, float time, int recordFightNum,
                                         bool showCollider) {
  constexpr float untilClosed = 0.5f;
  if (!m_ui) return;
  // A closing timer left from an earlier roll would shut the window in the middle of this one, and
  // SetLabel starts a new timer only when none is set.
  m_timerID.Stop();
  SetActive(true);
  m_suspense.Begin();
  // Outlasts the roll by half a second: 1.7 s for the 1.2 s of Tell.
  m_suspenseTimer = TimerHelper::SetTimer({this, [this] { m_suspense.End(); }}, time + untilClosed);
  m_collider->SetActive(showCollider);
  m_to = to;
  Restart(m_fightNumGO->Get<TweenPosition>());
  // Widened before subtracting, since the difference of two ints may not fit an int.
  ShowGain(std::int64_t{to} - recordFightNum);
  m_lerper->Start(from, to, time, {this, &FightingValueChangeUI::SetLabel});
}

void FightingValueChangeUI::ShowGain(std::int64_t gain) {
  Text digits = Str(std::abs(gain));
  for (int i = 0; i < m_fightNum.Count(); ++i) {
    auto digit = m_fightNum[i];
    // One more than the digits, for the sign: a gain of 250 shows sprites 0 to 3 as "fight_add",
    // 2, 5 and 0, and the rest are hidden.
    bool shown = i <= digits.Length16();
    digit->Owner()->SetActive(shown);
    if (!shown) continue;
    Restart(digit->Owner()->Get<TweenAlpha>());
    digit->SetSpriteName(i ? Str("fight_", digits.Sub16(i - 1, 1)) : gain < 0 ? "fight_-" : "fight_add");
  }
}

void FightingValueChangeUI::Update(double) {
  if (m_isTold) Note(m_card);
  m_lerper->Update();
}

void FightingValueChangeUI::SetLabel(int num) {
  // Padded with zeros to the length of the target, so the width holds while rolling: on the way to
  // 1250, 980 reads "0980".
  Text text = Str(num);
  while (text.Length16() < Str(m_to).Length16()) text = Str("0", text);
  if (m_label) m_label->SetText(text);
  // The timer check keeps a repeated last number from starting the wait again.
  if (num == m_to && !m_timerID)
    m_timerID = TimerHelper::SetTimer({this, &FightingValueChangeUI::CloseUI}, 0.4f);
}

void FightingValueChangeUI::CloseUI() {
  m_timerID.Stop();
  SetActive(false);
}

// Closing is a clip too: the object stays.
void FightingValueChangeUI::SetActive(bool active) {
  if (!m_ui) return;
  // The root is switched on even for closing, or the closing clip would have nothing to play on.
  m_ui->SetActive(true);
  if (auto clips = m_ui->Get<ClipPlayer>()) {
    clips->Play(active ? "FX_FightingValueChangeUStart" : "FX_FightingValueChangeUOver");
  }
  m_fightNumGO->SetActive(active);
}

void FightingValueChangeUI::Stop() {
  m_timerID.Stop();
  m_suspenseTimer.Stop();
  // Ended by hand, because the timer that would have ended it was just stopped.
  m_suspense.End();
  m_lerper->End();
  if (m_ui) m_ui->SetActive(false);
}

void FightingValueChangeUI::Destroy() {
  Stop();
  ::Destroy(m_ui);
}
