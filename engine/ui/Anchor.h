// Anchor: keeps its object beside a widget, whatever size that takes: a value behind a label of any length.
// It follows once a frame; Widget::UpdateAnchors does it at once.
#pragma once

#include "engine/ui/Widget.h"

class Anchor : public Component {
 public:
  Ref<Widget> GetTarget() const { return m_target; }
  void SetTarget(Ref<Widget> target) { m_target = target; }
  Vec2 GetOffset() const { return m_offset; }  // from there, in the target's units
  void SetOffset(Vec2 offset) { m_offset = offset; }

  void Update();

  void OnLateFrame() override { Update(); }

 private:
  FIELDS(Anchor);

  Ref<Widget> m_target;
  Pivot m_side = Pivot::Right;  // the point of the target that it keeps to
  Vec2 m_offset;
};
