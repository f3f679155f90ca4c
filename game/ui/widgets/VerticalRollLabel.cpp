/*
 * Writes texts into a fixed set of labels and rolls them without end if there are more than
 * showLbCount. SetValue resets everything and starts Roll, which in turn starts a Rise for each
 * label.
 */
#include "game/ui/widgets/VerticalRollLabel.h"

COMPONENT(VerticalRollLabel)
    .Field("SpacingDistance", &VerticalRollLabel::SpacingDistance)
    .Field("SpacingTime", &VerticalRollLabel::SpacingTime)
    .Field("lb_des", &VerticalRollLabel::lb_des)
    .Field("showLbCount", &VerticalRollLabel::showLbCount);

void VerticalRollLabel::SetValue(List<Text> des) {
  if (!des) return;
  // Must come before PlaceLines: a Rise still under way would move the lines off their places
  // again.
  StopAllTasks();
  PlaceLines();
  for (int i = 0; i < std::min(des.Count(), lb_des.Count()); ++i) lb_des[i]->SetText(des[i]);
  if (des.Count() > showLbCount) {
    m_description = des;
    StartTask({this, &VerticalRollLabel::Roll});
  } else if (des.Count() == 1) {  // alone in the middle
    Vec3 at = lb_des[0]->Owner()->LocalPosition();
    lb_des[0]->Owner()->SetLocalPosition({at.x, at.y - SpacingDistance / 2, 0});
  }
}

void VerticalRollLabel::PlaceLines() {
  if (m_places.empty()) {
    for (auto line : lb_des) m_places.push_back(line->Owner()->LocalPosition());
  }
  for (int i = 0; i < lb_des.Count(); ++i) lb_des[i]->Owner()->SetLocalPosition(m_places[i]);
}

Task VerticalRollLabel::Roll() {
  // The first texts are on the labels already: with 3 labels and 5 texts it goes on with 3, 4, 0.
  int text = lb_des.Count() % m_description.Count();
  // In the first pass, at -1, no line has left the top yet.
  for (int line = -1;; line = (line + 1) % lb_des.Count()) {
    co_await Seconds(SpacingTime);
    if (line >= 0) {  // the one that has left the top comes back below, with the next text
      auto left = lb_des[line]->Owner();
      left->SetLocalPosition(
          {0, left->LocalPosition().y - SpacingDistance * static_cast<float>(lb_des.Count()), 0});
      lb_des[line]->SetText(m_description[text]);
      text = (text + 1) % m_description.Count();
    }
    for (auto label : lb_des) StartTask({this, [this, object = label->Owner()] { return Rise(object); }});
  }
}

Task VerticalRollLabel::Rise(Ref<GameObject> line) {
  // A distance of 30 takes 30 frames. Roll doesn't wait for them, so SpacingTime includes the
  // rise.
  for (float risen = 0; risen < SpacingDistance; ++risen) {
    line->SetLocalPosition(line->LocalPosition() + Vec3{0, 1, 0});
    co_await NextFrame();
  }
}
