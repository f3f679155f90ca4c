// Picks a colour from the picture on its object, at the marker that is its first child. A press
// or a drag brings the marker there.
#pragma once

#include <optional>

#include "engine/scene/Component.h"

class ColorSelect : public Component {
 public:
  Vec2 Delta{5, 5};  // the marker keeps away from the edge
  Listeners<> ColorChange;

  Color GetColor() const { return m_color; }
  std::optional<Vec2> Place() const;  // of the marker, as seen from the middle; none while it is white
  void SetPosition();                 // of the marker, to the pointer
  void SetColor(float x, float y);    // from there, where the marker goes, too
  void Reset();                       // to white, without telling

  void OnPress(bool down) override;
  void OnDrag(Vec2) override { SetPosition(); }
  bool TakesDrags() const override { return true; }

 protected:
  void DropReferences() override { ColorChange.Clear(); }

 private:
  Color m_color;
};
