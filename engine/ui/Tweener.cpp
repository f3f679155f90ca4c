/*
 * Moves an amount between 0 and 1 by each frame's time and hands it, eased and then put through
 * the curve, to OnUpdate of the derived class. The way it runs comes from m_forward and
 * m_returning together. OnFrame waits out the delay, steps, and at an end either wraps round or
 * disables the tweener and then calls the finish callbacks.
 */
#include "engine/ui/Tweener.h"

#include "engine/scene/Clock.h"

FIELDS_OF(Tweener)
    .Field("duration", &Tweener::m_duration)
    .Field("delay", &Tweener::m_delay)
    .Field("style", &Tweener::m_style)
    .Field("easing", &Tweener::m_easing)
    .Field("curve", &Tweener::m_curve)
    .Field("onGameTime", &Tweener::m_onGameTime);

namespace {

// Parabolas that meet at height 1: at t = 1 the last one gives 7.5625 * (0.125 / 2.75)^2 +
// 0.984375 = 1.
float Bounce(float t) {
  constexpr float strength = 7.5625f, width = 2.75f;
  for (auto [end, middle, height] : {std::array{1.f, 0.f, 0.f}, {2.f, 1.5f, 0.75f}, {2.5f, 2.25f, 0.9375f}}) {
    if (t < end / width) return strength * (t - middle / width) * (t - middle / width) + height;
  }
  t -= 2.625f / width;
  return strength * t * t + 0.984375f;
}

float Eased(TweenEasing easing, float t) {
  constexpr float quarter = 1.57079633f;
  switch (easing) {
    case TweenEasing::EaseIn:
      return 1 - std::cos(t * quarter);
    case TweenEasing::EaseOut:
      return std::sin(t * quarter);
    case TweenEasing::EaseInOut:
      return (1 - std::cos(t * 2 * quarter)) / 2;
    case TweenEasing::BounceIn:
      return 1 - Bounce(1 - t);
    case TweenEasing::BounceOut:
      return Bounce(t);
    default:
      return t;
  }
}

}  // namespace

void Tweener::Play(bool forward) {
  m_forward = forward;
  m_returning = false;
  SetEnabled(true);
}

void Tweener::ResetToBeginning() {
  m_amount = m_forward ? 0 : 1;
  m_returning = false;
  m_waited = 0;
  Show(false);
}

void Tweener::BeginNow(float seconds) {
  m_duration = seconds;
  m_delay = 0;
  m_style = TweenStyle::Once;
  m_forward = true;
  m_returning = false;
  m_amount = seconds > 0 ? 0 : 1;
  m_waited = 0;
  Show(seconds <= 0);
  SetEnabled(seconds > 0);
}

List<Ref<Tweener>> Tweener::AllOn(const Ref<GameObject>& object) {
  List<Ref<Tweener>> found = List<Ref<Tweener>>::New();
  for (auto& component : object->Components()) {
    if (Ref<Tweener> tween = Cast<Tweener>(component)) found.Add(tween);
  }
  return found;
}

void Tweener::PlayAll(const Ref<GameObject>& object) {
  for (auto tween : AllOn(object)) {
    tween->m_forward = true;
    tween->ResetToBeginning();
    tween->PlayForward();
  }
}

void Tweener::OnEnabled() {
  m_waited = 0;
  Show(false);
}

void Tweener::OnFrame() {
  float step = m_onGameTime ? Clock::Delta() : Clock::UnscaledDelta();
  m_waited += step;
  if (m_waited <= m_delay) return;
  // Only time past the delay counts: with a delay of 0.5, a long frame that brings the wait to
  // 0.52 moves by 0.02.
  step = std::min(step, m_waited - m_delay);

  bool forward = m_forward != m_returning;
  m_amount += m_duration > 0 ? (forward ? step : -step) / m_duration : 0;
  // Without a duration the first frame after the delay is the end, whatever the style.
  bool there = m_duration <= 0 || (forward ? m_amount >= 1 : m_amount <= 0);
  if (!there) return Show(false);

  if (m_duration > 0 && m_style == TweenStyle::Loop) {
    // Keeps the overshoot: 1.1 goes on at 0.1, and -0.1, when running backwards, at 0.9.
    m_amount -= std::floor(m_amount);
  } else if (m_duration > 0 && m_style == TweenStyle::PingPong) {
    // Mirrors the overshoot: 1.1 has the remainder -0.9 and goes on at 0.9, while -0.1 goes on at
    // 0.1.
    m_amount = std::abs(std::remainder(m_amount, 2.f));
    m_returning = !m_returning;
  } else {
    m_amount = m_forward ? 1 : 0;
    SetEnabled(false);  // first: a finish callback may start the next run
    Show(true);
    m_finished();
    return;
  }
  Show(false);
}

void Tweener::Show(bool finished) {
  OnUpdate(m_curve.At(Eased(m_easing, m_amount)), finished);
}
