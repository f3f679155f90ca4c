// Labels and buttons that developers see over everything else, placed from the screen's upper left corner.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Math.h"
#include "engine/scene/GameObject.h"

class Label;

class DebugOverlay : public Shared {
 public:
  DebugOverlay();
  ~DebugOverlay() override { Destroy(m_panel); }
  Ref<Label> AddLabel(Vec2 place);
  void AddButton(Vec2 place, Text text, Callback<Ref<GameObject>> pressed);

 private:
  Ref<GameObject> m_panel;
};
