// Pointer: what the player's finger or mouse does in this frame, and what was typed. The input layer sets it
// once, before the UI looks; tests and scripted play set it themselves.
//
// A press that came and went between two frames is handed on in two, so that nobody misses it.
#pragma once

#include <vector>

#include "engine/base/Math.h"

// Keys that edit a text; everything else that is typed arrives as text.
enum class EditKey { Enter, Backspace, Delete, Left, Right, Home, End, Escape };

struct Pointer {
  Vec2 position;         // pixels, from the lower left corner of the screen
  bool pressed = false;  // the first finger, or the mouse's main button
  bool touch = false;    // a finger: once lifted it is nowhere, so it hovers over nothing
  float wheel = 0;       // notches since the last frame; up is above 0
  Text typed;
  std::vector<EditKey> keys;

  static Pointer& Now();
};
