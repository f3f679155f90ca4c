// BubbleText: the text in a speech bubble: short ones keep their width, long ones wrap at the width that the
// label has in its tree, where it has overflow="GrowHeight". The bubble has its size at once, so that lists
// can place it.
#pragma once

#include "engine/ui/Label.h"
#include "game/ui/widgets/AdaptiveWindow.h"

inline void SetBubbleText(const Ref<Label>& label, const Text& text) {
  label->SetText(text);
  int widest = label->GetWidth();
  Vec2 printed = label->GetPrintedSize();
  label->SetWidth(static_cast<int>(std::ceil(printed.x)) + 1);
  if (label->GetPrintedSize() != printed) label->SetWidth(widest);  // there it would wrap otherwise
  if (auto bubble = label->Owner()->InParents<ResizeUIWidget>()) bubble->Fit();
}
