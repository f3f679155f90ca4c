// TweenBetween: the base of tweens that lead a property from one value to another. Both ends can be written
// while it runs, and read, to jump there. Until they are written they are the present value.
#pragma once

#include "engine/ui/Tweener.h"

template <class Tween, class T>
class TweenBetween : public Tweener {
 public:
  T GetFrom() const { return m_from ? *m_from : Present(); }
  void SetFrom(T from) { m_from = from; }
  T GetTo() const { return m_to ? *m_to : Present(); }
  void SetTo(T to) { m_to = to; }

  // From the present value to another, now: on the object's tween of this class, else on a new one.
  static Ref<Tween> Begin(const Ref<GameObject>& object, float seconds, T to) {
    Ref<Tween> tween = object->template GetOrAdd<Tween>();
    tween->m_from = tween->GetValue();
    tween->m_to = to;
    tween->BeginNow(seconds);
    return tween;
  }

  void OnCreated() override {
    m_from = GetFrom();
    m_to = GetTo();
  }
  void OnUpdate(float factor, bool /*finished*/) override {
    T from = GetFrom(), to = GetTo();
    static_cast<Tween*>(this)->SetValue(from * (1 - factor) + to * factor);
  }

 protected:
  std::optional<T> m_from, m_to;

 private:
  T Present() const { return static_cast<const Tween*>(this)->GetValue(); }
};
