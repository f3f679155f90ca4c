// PriceIcon: what a price is paid in. It shows only while the label names a number, not while it says "free".
// That stands in its place, where the label begins beside it:
//
//   <Sprite name="Sprite_Cost" sprite="diamond"><PriceIcon label="/Label_Cost"/></Sprite>
#pragma once

#include "engine/scene/Listed.h"

class Label;

class PriceIcon : public Listed<PriceIcon> {
 public:
  Ref<Label> label;

  void Follow();  // the label, each time before lists and lines are laid out

 private:
  Text m_told = nullptr;  // by the label, when it was looked at
  float m_moved = 0;      // so far the label stands from where a price does
};
