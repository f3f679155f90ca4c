// Input: what the player does, fixed for the frame: fingers, the pointer, keys and what was typed. The
// pointer is the mouse, which is also a finger while its main button is down, or else the first finger.
//
// All of it comes as events, from the screen or from a script. What happens faster than frames follow each
// other is handed on in several of them, so that nobody misses a short press.
#pragma once

#include <functional>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/input/InputEvent.h"

// Those from Escape on edit texts, and those from SelectAll on do nothing else: nobody holds them.
ENUM(Key, std::uint8_t, Mouse0, Mouse1, W, A, S, D, H, R, Space, Shift, Escape, Return, Backspace, Delete,
     Left, Right, Up, Down, Home, End, PageUp, PageDown, SelectAll, Copy, Cut, Paste, Hiragana, Katakana, Tab)
ENUM(TouchPhase, std::uint8_t, Began, Moved, Still, Ended)

// A key that was struck, or repeats, where texts are entered.
struct EditKey {
  EditKey(Key key, bool selects = false) : key(key), selects(selects) {}
  Key key;
  bool selects;  // whatever it moves over: Shift was held
};

struct Touch {
  Vec2 position;  // pixels, from the lower left corner of the screen
  TouchPhase phase;
  std::int64_t finger;
};

namespace Input {

int TouchCount();
Touch GetTouch(int index);  // throws outside

Vec3 PointerPosition();  // pixels; z is 0
bool PrimaryDown();      // the mouse's main button, or the first finger, in this frame
bool PrimaryHeld();
bool PrimaryUp();        // not when the player only went to another window
bool PointerHovers();    // a mouse, which is somewhere also while nothing is pressed
float HorizontalMove();  // of the pointer in this frame; 1 is ten pixels
float Wheel();           // notches in this frame; up is above 0
float WheelAcross();     // the same sideways, as of two fingers on a pad; to the left is above 0

bool KeyDown(Key key);  // in this frame
bool KeyHeld(Key key);
bool KeyUp(Key key);
void Forget(Key key);  // for who has used it: it counts as let go until it is struck again

// For who takes text: what was typed in this frame, and after it the keys that edit, repeated while held.
Text Typed();
Text Composing();  // what the input method still works on
const std::vector<EditKey>& EditKeys();

// Of the device, which at rest feels its weight: (0, -1, 0). What the pointer pulls counts as well, since not
// every window can be shaken.
Vec3 Acceleration();
void Vibrate();

// Where events come from. Each is taken in a later frame; the source is asked once a frame.
void Add(const InputEvent& event);
void SetSource(std::function<std::vector<InputEvent>()> source);
bool IsWaiting();  // for a frame that takes what was added

}  // namespace Input
