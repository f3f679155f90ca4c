// BubbleText: the text in a speech bubble: short ones keep their width, long ones wrap at the width that the
// label has in its tree, where it has overflow="GrowHeight".
#pragma once

#include "engine/ui/Label.h"

inline void SetBubbleText(const Ref<Label>& label, const Text& text) {
  label->SetText(text);
  int widest = label->GetWidth();
  Vec2 printed = label->GetPrintedSize();
  label->SetWidth(static_cast<int>(std::ceil(printed.x)) + 1);
  if (label->GetPrintedSize() != printed) label->SetWidth(widest);  // there it would wrap otherwise
}
