#include "engine/ui/UIRoot.h"

COMPONENT(UIRoot);

static Rect s_area = {0, 0, UIRoot::Width, UIRoot::Height};

Rect UIRoot::GetArea() {
  return s_area;
}

void UIRoot::SetArea(const Rect& pixels) {
  s_area = pixels;
}
