// VerticalRollLabel: lines that roll upwards through a list of texts; what fits stands still.
#pragma once

#include "engine/ui/Label.h"

class VerticalRollLabel : public Component {
 public:
  float SpacingDistance = 0;  // between two lines
  float SpacingTime = 3;      // between two rolls, in seconds
  List<Ref<Label>> lb_des;
  int showLbCount = 2;  // texts that fit

  void SetValue(List<Text> des);

 private:
  void PlaceLines();
  Task Roll();
  Task Rise(Ref<GameObject> line);

  List<Text> m_description;
  std::vector<Vec3> m_places;  // of the lines before they rolled
};
