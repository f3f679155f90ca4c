/*
 * SliderRoll moves its slider by a repeated call, which first runs the full rounds, then climbs to
 * the final value and cancels itself. SlideBarSimp gathers its segments once and switches them
 * when its value changes.
 */
#include "game/ui/widgets/SliderRoll.h"

COMPONENT(SliderRoll).Field("mUIslider", &SliderRoll::mUIslider);
COMPONENT(SlideBarSimp).Field("Forground", &SlideBarSimp::Forground).Field("value", &SlideBarSimp::value);

void SliderRoll::OnCreated() {
  if (!mUIslider) mUIslider = Owner()->Get<Slider>();
}

void SliderRoll::Play(int nums, float overflow, bool isPlay) {
  CancelCalls();
  m_overflow = overflow;
  m_playing = isPlay;
  if (!isPlay) {
    if (mUIslider) mUIslider->SetValue(overflow);
    return;
  }
  m_playNums = nums;
  Every(0, repeatRate, {this, &SliderRoll::Step});
}

void SliderRoll::Step() {
  if (!mUIslider) return;
  float value = mUIslider->GetValue();
  if (m_playNums >= 1) {
    if (value < 1) return mUIslider->SetValue(value + step);
    // Falling back to 0 takes a step of its own, so the full slider is seen before the next round.
    --m_playNums;
    return mUIslider->SetValue(0);
  }
  if (value >= m_overflow) {
    CancelCalls();
    m_playing = false;
  }
  mUIslider->SetValue(std::min(value + step, m_overflow));
}

void SliderRoll::OnDisabled() {
  CancelCalls();
  // The steps end with the hiding, so an unfinished run jumps to its final value.
  if (m_playing && mUIslider) mUIslider->SetValue(m_overflow);
  m_playing = false;
}

void SlideBarSimp::OnStart() {
  m_bars = List<Ref<GameObject>>::New();
  if (!Forground) return;
  Forground->Walk(false, [this](GameObject& bar) {
    m_bars.Add(&bar);
    return false;
  });
}

void SlideBarSimp::OnFrame() {
  if (value == m_oldvalue) return;
  m_oldvalue = value;
  for (int i = 0; i < m_bars.Count(); ++i) {
    // Of 4 segments, 0.5 shows two; 0.51 gives 2.04 and shows a third.
    if (m_bars[i]) m_bars[i]->SetActive(value * static_cast<float>(m_bars.Count()) > static_cast<float>(i));
  }
}
