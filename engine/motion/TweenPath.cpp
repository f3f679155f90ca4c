/*
 * Moves an object along a line of points at even speed. Start prepares the object's one tween and
 * measures the way, MoveTo and MoveAlong give it a duration, and OnUpdate turns the tween's factor
 * into a distance on that way.
 */
#include "engine/motion/TweenPath.h"

COMPONENT(TweenPath).Base<Tweener>();

Ref<TweenPath> TweenPath::Start(const Ref<GameObject>& object, std::vector<Vec3> points) {
  Ref<TweenPath> tween = object->GetOrAdd<TweenPath>();
  // The tween may still be under way with an earlier path, so it is halted and its old callback
  // dropped before anything changes.
  tween->SetEnabled(false);
  tween->SetOnGameTime(true);
  tween->SetFinished(nullptr);
  tween->m_turns = tween->m_paused = false;
  tween->m_length = 0;
  for (std::size_t i = 1; i < points.size(); ++i) tween->m_length += Distance(points[i - 1], points[i]);
  tween->m_points = std::move(points);
  return tween;
}

Ref<TweenPath> TweenPath::MoveTo(const Ref<GameObject>& object, Vec3 point, float seconds) {
  Ref<TweenPath> tween = Start(object, {object->Position(), point});
  tween->BeginNow(seconds);
  return tween;
}

Ref<TweenPath> TweenPath::MoveAlong(const Ref<GameObject>& object, const List<Vec3>& points, float speed,
                                    const Callback<>& finished) {
  std::vector<Vec3> way;
  for (Vec3 point : points) way.push_back(point);
  Ref<TweenPath> tween = Start(object, std::move(way));
  tween->SetFinished(finished);
  float seconds = speed > 0 ? tween->m_length / speed : 0;
  tween->BeginNow(seconds);
  // Without speed or length there is nothing to wait for.
  if (seconds <= 0) finished();
  return tween;
}

void TweenPath::Pause(const Ref<GameObject>& object) {
  Ref<TweenPath> tween = object->Get<TweenPath>();
  if (!tween || !tween->IsEnabled()) return;
  tween->SetEnabled(false);
  tween->m_paused = true;
}

void TweenPath::Resume(const Ref<GameObject>& object) {
  Ref<TweenPath> tween = object->Get<TweenPath>();
  // Wakes just what Pause has halted; Start clears the mark, so an old pause can't touch a new
  // path.
  if (tween && std::exchange(tween->m_paused, false)) tween->SetEnabled(true);
}

void TweenPath::OnUpdate(float factor, bool /*finished*/) {
  if (m_points.empty()) return;
  float rest = factor * m_length;
  std::size_t leg = 1;
  // With legs of 3 and 4 and factor 0.5, rest is 3.5: the first leg takes 3, and 0.5 remains on
  // the second. The last leg keeps whatever is left.
  while (leg + 1 < m_points.size() && rest > Distance(m_points[leg - 1], m_points[leg])) {
    rest -= Distance(m_points[leg - 1], m_points[leg]);
    ++leg;
  }
  Vec3 from = m_points[leg - 1], to = leg < m_points.size() ? m_points[leg] : from;
  Vec3 way = to - from;
  Owner()->SetPosition(MoveTowards(from, to, rest));
  // Height is left out so that the object stays upright; on a vertical leg it keeps its rotation.
  way.y = 0;
  if (m_turns && way.SquaredLength() > 0) Owner()->SetRotation(Quat::Looking(way));
}
