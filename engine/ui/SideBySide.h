// SideBySide: keeps the widgets right below its object in one line, whatever their sizes and texts become: a
// sign and its number, say. Those that show nothing take no place. It is as large as its line, so that lines
// can lie in lines.
#pragma once

#include "engine/ui/Widget.h"

class SideBySide : public Widget {
 public:
  void OnLateFrame() override;

 protected:
  Vec2 GetNaturalSize() const override;

 private:
  FIELDS(SideBySide);

  std::vector<Ref<Widget>> Parts() const;

  float m_gap = 6;
};
