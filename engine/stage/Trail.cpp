/*
 * Remembers where its object has been and draws a fading band through those places. OnLateFrame
 * adds the newest place in front and drops old ones from the back; Draw walks from the newest to
 * the oldest, asks At for points on a smooth curve between them, and joins each cross-section to
 * the one before.
 */
#include "engine/stage/Trail.h"

#include "engine/scene/Clock.h"
#include "engine/stage/ScenePicture.h"

COMPONENT(Trail)
    .Base<Renderer>()
    .Field("time", &Trail::time)
    .Field("startWidth", &Trail::startWidth)
    .Field("endWidth", &Trail::endWidth)
    .Field("isPointed", &Trail::isPointed)
    .Field("color", &Trail::color)
    .Field("behind", &Trail::behind);

void Trail::OnDisabled() {
  Listed::OnDisabled();
  // Otherwise a band would stretch from the old place to wherever the object is enabled again.
  m_points.clear();
}

void Trail::OnLateFrame() {
  double now = Clock::GameTime();
  // An object at rest adds no points, so its band ages away until none is left.
  if (m_points.empty() || !(m_points.front().place == Owner()->Position())) {
    m_points.push_front({Owner()->Position(), now});
  }
  while (!m_points.empty() && now - m_points.back().since > time) m_points.pop_back();
}

// A fast blade turns far from one frame to the next, so its way between them is a curve.
Trail::Point Trail::At(float index) const {
  // Needs two points at least, or the subtraction wraps round. The last index belongs to the last
  // pair: of 4 points, 3 gives i = 2 and t = 1.
  std::size_t i = std::min(static_cast<std::size_t>(index), m_points.size() - 2);
  float t = index - static_cast<float>(i);
  const Point &from = m_points[i], &to = m_points[i + 1];
  Vec3 a = from.place, b = to.place;
  Vec3 before = i ? m_points[i - 1].place : a, after = i + 2 < m_points.size() ? m_points[i + 2].place : b;
  // A Catmull-Rom curve, doubled until the return: it passes through a at t = 0 and b at t = 1,
  // and the neighbours shape its bend. At either end the missing neighbour is replaced by the end
  // point itself.
  Vec3 way = (b - before) * t + (before * 2 - a * 5 + b * 4 - after) * (t * t) +
             ((a - b) * 3 + after - before) * (t * t * t);
  return {a + way / 2, from.since + (to.since - from.since) * t};
}

void Trail::Draw(ScenePicture& picture) const {
  if (m_points.size() < 2) return;
  const View& view = picture.GetView();
  Color painted = Paint(color);
  Vec3 corners[4];
  Color colors[4];
  std::size_t last = m_points.size() - 1;
  // Calls must come in rising order from 0: each takes over the last two corners as its first two,
  // and the call for 0 only fills them, without a band.
  auto reach = [&](float index, float step) {
    auto [place, since] = At(index);
    float age = static_cast<float>((Clock::GameTime() - since) / time);
    // A pointed band reaches its full width after a sixth of its time.
    float width = Lerp(startWidth, endWidth, age) * (isPointed ? Clamp01(age * 6) : 1);
    // It turns its breadth to the viewer, and is no broader than the bend that it follows, or it would be
    // folded.
    Vec3 before = place - At(std::max(index - step, 0.f)).place;
    Vec3 after = At(std::min(index + step, static_cast<float>(last))).place - place, way = before + after;
    // The bend is 0 on a straight way and 2 where it turns back. At a right angle with steps of
    // 0.1, way is 0.141 long and bend 1.41, so the width is at most 0.1.
    float bend = (after.Normalised() - before.Normalised()).Length();
    bool hasBend = index > 0 && index < static_cast<float>(last);
    if (hasBend && bend * width > way.Length()) width = way.Length() / bend;
    Vec3 sight = view.orthographic ? view.forward : place - view.position;
    Vec3 half = Cross(way, sight).Normalised() * (width / 2);
    corners[0] = corners[3], corners[1] = corners[2];
    colors[0] = colors[1] = colors[2];
    corners[2] = place - half, corners[3] = place + half;
    colors[2] = colors[3] = {painted.r, painted.g, painted.b, painted.a * Clamp01(1 - age)};
    if (index > 0) picture.AddBand(corners, colors, behind);
  };
  for (std::size_t i = 0; i < last; ++i) {
    constexpr float longest = 0.15f, most = 8;
    float length = (m_points[i].place - m_points[i + 1].place).Length();
    // A stretch of 0.4 gets 3 pieces; from 1.2 on it stays at 8, which bounds the work for a fast
    // object.
    float pieces = std::clamp(std::ceil(length / longest), 1.f, most);
    for (float piece = 0; piece < pieces; ++piece) reach(static_cast<float>(i) + piece / pieces, 1 / pieces);
  }
  // The loop leaves out the end of each stretch, as the next begins there, so the very last point
  // is added here.
  reach(static_cast<float>(last), 1);
}
