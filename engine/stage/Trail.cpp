#include "engine/stage/Trail.h"

#include "engine/scene/Clock.h"
#include "engine/stage/ScenePicture.h"

COMPONENT(Trail)
    .Base<Renderer>()
    .Field("time", &Trail::time)
    .Field("startWidth", &Trail::startWidth)
    .Field("endWidth", &Trail::endWidth)
    .Field("color", &Trail::color);

void Trail::OnDisabled() {
  Listed::OnDisabled();
  m_points.clear();
}

void Trail::OnLateFrame() {
  double now = Clock::GameTime();
  if (m_points.empty() || !(m_points.front().place == Owner()->Position())) {
    m_points.push_front({Owner()->Position(), now});
  }
  while (!m_points.empty() && now - m_points.back().since > time) m_points.pop_back();
}

void Trail::Draw(ScenePicture& picture) const {
  Color painted = Paint(color);
  for (std::size_t i = 1; i < m_points.size(); ++i) {
    Vec3 corners[4];
    Color colors[4];
    for (std::size_t end : {i - 1, i}) {
      float age = static_cast<float>((Clock::GameTime() - m_points[end].since) / time);
      Vec3 half = {0, Lerp(startWidth, endWidth, age) / 2, 0};
      std::size_t first = end == i ? 2 : 0;
      corners[first] = m_points[end].place + (end == i ? -half : half);
      corners[first + 1] = m_points[end].place + (end == i ? half : -half);
      colors[first] = colors[first + 1] = {painted.r, painted.g, painted.b, painted.a * Clamp01(1 - age)};
    }
    picture.AddBand(corners, colors);
  }
}
