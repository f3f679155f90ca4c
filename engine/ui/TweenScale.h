// TweenScale: scales an object.
#pragma once

#include "engine/ui/Tweener.h"

class TweenScale : public Tweener {
 public:
  Vec3 GetFrom() const { return m_from; }
  void SetFrom(Vec3 from) { m_from = from; }
  Vec3 GetTo() const { return m_to; }
  void SetTo(Vec3 to) { m_to = to; }
  Vec3 GetValue() const;
  void SetValue(Vec3 value);

  // From the present value, now.
  static Ref<TweenScale> Begin(const Ref<GameObject>& object, float seconds, Vec3 to);

  void OnCreated() override;
  void OnUpdate(float factor, bool finished) override;

 private:
  Vec3 m_from = {1, 1, 1}, m_to = {1, 1, 1};
};
