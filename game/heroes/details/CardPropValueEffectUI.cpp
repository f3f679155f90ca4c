/*
 * Shows queued texts one per timer step, each in its own label, then waits for the last to finish
 * rising before End hides them and calls back.
 */
#include "game/heroes/details/CardPropValueEffectUI.h"

#include <cmath>

#include "engine/ui/Label.h"
#include "engine/ui/TweenPosition.h"

namespace {

constexpr float stepSeconds = 0.2f;

}  // namespace

CardPropValueEffectUI::CardPropValueEffectUI(Ref<GameObject> parent)
    : m_root(parent->Find("PropValueEffect")) {
  HideLabels();
}

void CardPropValueEffectUI::HideLabels() {
  if (!m_root) return;
  for (const auto& label : m_root->Children()) label->SetActive(false);
}

void CardPropValueEffectUI::SetTextList(List<Text> texts, Callback<> callBack) {
  if (!m_root || !texts || !texts.Count()) return;
  // Finishes an earlier run with its own callback; done after the assignment below, it would call
  // the new one at once.
  End();
  m_queue = texts.Copy();
  m_callBack = callBack;
  m_shown = 0;
  m_timerID = TimerHelper::SetRepeatTimer({this, &CardPropValueEffectUI::Step}, stepSeconds);
}

void CardPropValueEffectUI::Step() {
  if (m_shown == m_queue.Count() ? --m_stepsLeft <= 0 : m_shown == m_root->ChildCount()) return End();
  if (m_shown == m_queue.Count()) return;
  auto label = m_root->Child(m_shown);
  label->Get<Label>()->SetText(m_queue[m_shown++]);
  label->SetActive(true);
  Tweener::PlayAll(label);
  auto rising = label->Get<TweenPosition>();
  // Counted in timer steps, rounded up: a rise of 1 second makes 5 steps of 0.2.
  m_stepsLeft = static_cast<int>(std::ceil((rising ? rising->GetDuration() : 1) / stepSeconds));
}

void CardPropValueEffectUI::End() {
  m_timerID.Stop();
  HideLabels();
  // Emptied before the call, so it runs once and may start a new run.
  std::exchange(m_callBack, nullptr)();
}

void CardPropValueEffectUI::Stop() {
  m_callBack = nullptr;
  End();
}

void CardPropValueEffectUI::Destroy() {
  Stop();
  ::Destroy(m_root);
}
