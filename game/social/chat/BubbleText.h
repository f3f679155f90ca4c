// BubbleText: the text in a speech bubble: short ones keep their width, long ones wrap at the width that the
// label has in its tree, where it has overflow="GrowHeight".
#pragma once

#include "engine/ui/Label.h"

inline void SetBubbleText(const Ref<Label>& label, const Text& text) {
  label->SetText(text);
  label->SetWidth(static_cast<int>(std::ceil(label->GetPrintedSize().x)) + 1);
}
