// TweenPath: leads an object through the world, to a point or along many, in game time. An object has one at
// most: a new way replaces the old one.
//
//   TweenPath::MoveTo(card, target, 0.5f);
//   TweenPath::MoveAlong(pet, path->GetPoints(), 2, {this, &Pound::OnArrived})->SetTurning(true);
#pragma once

#include "engine/ui/Tweener.h"

class TweenPath : public Tweener {
 public:
  static Ref<TweenPath> MoveTo(const Ref<GameObject>& object, Vec3 point, float seconds);
  // From the first point on, so many units a second. With less than two points it is there at once.
  static Ref<TweenPath> MoveAlong(const Ref<GameObject>& object, const List<Vec3>& points, float speed,
                                  const Callback<>& finished = nullptr);
  // Resume lets only go on what was held.
  static void Pause(const Ref<GameObject>& object);
  static void Resume(const Ref<GameObject>& object);

  void SetTurning(bool turns) { m_turns = turns; }  // it looks where it goes, upright

  void OnUpdate(float factor, bool finished) override;

 private:
  static Ref<TweenPath> Start(const Ref<GameObject>& object, std::vector<Vec3> points);

  std::vector<Vec3> m_points;
  float m_length = 0;
  bool m_turns = false;
  bool m_paused = false;
};
