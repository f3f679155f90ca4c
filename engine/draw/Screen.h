// Screen: where lists become pixels: a window, or none at all, which draws just the same and needs no
// display. The lists' 1280 x 720 units fill the largest area of that shape, with black bars beside it.
//
// It also hands on what the player does there; the input layer makes the game's input of it.
#pragma once

#include <memory>

#include "engine/draw/DrawList.h"

struct InputEvent {
  enum class Kind {
    PointerDown,
    PointerMove,
    PointerUp,
    Wheel,
    KeyDown,
    KeyUp,
    Typed,      // finished text
    Composing,  // text that the input method still works on; "" when it is done
    Resized,
    Paused,
    Resumed,
    Close
  };
  Kind kind;
  Vec2 position;  // pixels, from the lower left corner of the screen
  // 0: the mouse's main button, 1 and up its others; fingers have any number.
  std::int64_t button = 0;
  bool touch = false;
  float wheel = 0;  // notches; up is above 0
  Text text;        // what was typed, or the key's name: "A", "Escape", "Left", "Return", "Backspace"
};

class Screen : public Shared {
 public:
  static Ref<Screen> Open(const Text& title, int width, int height);
  static Ref<Screen> Headless(int width = 1280, int height = 720);
  ~Screen() override;

  Vec2 GetSize() const;  // in pixels
  Rect GetArea() const;  // the part that the lists fill, in pixels from the lower left

  void Show(const DrawList& list);
  void Save(const Text& path);  // what was shown last, as PNG

  // Draws into a picture, on a clear ground. Here one unit is one pixel, with the origin in its centre.
  void RenderInto(const Ref<Picture>& picture, const DrawList& list);

  // What happened since the last call.
  std::vector<InputEvent> TakeInput();
  // While a text is being entered; the input method opens its own window beside that rectangle (UI units).
  void StartTyping(const Rect& beside);
  void StopTyping();

 private:
  friend Ref<Screen> New<Screen>();
  Screen();

  struct Inner;
  std::unique_ptr<Inner> m_inner;
};
