// Tweener: the base of what changes a property over time. It runs while it is enabled, from its object's
// activation when the tree has it on, and disables itself at its end; disabling it leaves the property as it
// is. One that code adds begins disabled, with both ends at the present value; one in a tree that only code
// is to start says enabled="false".
//
//   TweenAlpha::Begin(box, 0.3, 0)->AddFinished({this, &BoxUI::OnFaded});    from now on, to a value
//   Tweener::PlayAll(box);                                                   all on it, from the start
#pragma once

#include "engine/base/Enum.h"
#include "engine/scene/Component.h"

ENUM(TweenStyle, std::int32_t, Once = 0, Loop = 1, PingPong = 2)
ENUM(TweenEasing, std::int32_t, Linear = 0, EaseIn = 1, EaseOut = 2, EaseInOut = 3, BounceIn = 4,
     BounceOut = 5)

class Tweener : public Component {
 public:
  float GetDuration() const { return m_duration; }
  void SetDuration(float seconds) { m_duration = seconds; }
  float GetDelay() const { return m_delay; }
  void SetDelay(float seconds) { m_delay = seconds; }  // shows the beginning; counts again after a reset
  TweenStyle GetStyle() const { return m_style; }
  void SetStyle(TweenStyle style) { m_style = style; }
  void SetEasing(TweenEasing easing) { m_easing = easing; }
  void SetOnGameTime(bool gameTime) { m_onGameTime = gameTime; }

  void PlayForward() { Play(true); }
  void PlayReverse() { Play(false); }
  void Play(bool forward);  // from where it is
  void ResetToBeginning();  // of the way that it played last; shows it at once
  void SetAmount(float amount) { m_amount = Clamp01(amount); }

  // Called when a run of style Once has come to its end. Adding an equal one again keeps one.
  void AddFinished(const Callback<>& callback) { m_finished.AddOnce(callback); }
  void SetFinished(const Callback<>& callback) { m_finished = callback; }  // in place of all

  static List<Ref<Tweener>> AllOn(const Ref<GameObject>& object);
  static void PlayAll(const Ref<GameObject>& object);

  // The property at a factor of 0 to 1 (outside of it for curves that swing over).
  virtual void OnUpdate(float factor, bool finished) = 0;

  void OnEnabled() override;
  void OnFrame() override;

 protected:
  Tweener() { SetEnabled(false); }
  void DropReferences() override { m_finished.Clear(); }
  // Shows the beginning, then runs for so many seconds; 0 shows the end at once.
  void BeginNow(float seconds);

 private:
  FIELDS(Tweener);

  void Show(bool finished);

  float m_duration = 1;
  float m_delay = 0;
  TweenStyle m_style = TweenStyle::Once;
  TweenEasing m_easing = TweenEasing::Linear;
  Curve m_curve;  // applied after the easing
  bool m_onGameTime = false;

  float m_amount = 0;
  bool m_forward = true;
  bool m_returning = false;  // on the way back of a ping-pong
  float m_waited = 0;        // since it was enabled or reset
  Listeners<> m_finished;
};
