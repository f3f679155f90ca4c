// InputEvent: one thing that the player or the system did, as the screen tells it, or a script.
#pragma once

#include "engine/base/Math.h"

struct InputEvent {
  enum class Kind {
    PointerDown,
    PointerMove,
    PointerUp,
    Wheel,
    KeyDown,  // again and again while it is held
    KeyUp,
    Typed,      // finished text
    Composing,  // text that the input method still works on; "" when it is done
    Shaken,     // the device was moved; a window counts as one
    Resized,
    Unfocused,  // the player goes on in another window, and lets go there of what he holds
    Paused,
    Resumed,
    Close
  };
  Kind kind;
  Vec2 position =
      {};  // pixels, from the lower left corner of the screen; the way of a shake, or the new size
  // 0: the mouse's main button, 1 and up its others; fingers have any number.
  std::int64_t button = 0;
  bool touch = false;
  float wheel = 0;   // notches; up is above 0
  float across = 0;  // the same sideways; to the left is above 0
  Text text = {};    // what was typed, or the key's name: "A", "Escape", "Left", "Return", "Backspace"
};
