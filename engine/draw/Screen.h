// Screen: where lists become pixels: a window, or none at all, which draws just the same and needs no
// display. The lists' 1280 x 720 units fill the largest area of that shape, with black bars beside it.
//
// It also hands on what the player does there; the input layer makes the game's input of it.
#pragma once

#include <memory>

#include "engine/draw/DrawList.h"
#include "engine/input/InputEvent.h"

struct SDL_Window;

class Screen : public Shared {
 public:
  static Ref<Screen> Open(const Text& title);  // where the player left it
  static Ref<Screen> Open(const Text& title, int width, int height);
  static Ref<Screen> Headless(int width = 1280, int height = 720);
  ~Screen() override;
  // In a small window of its own, for who can't open a screen.
  static void Tell(const Text& title, const Text& message);

  bool HasWindow() const;
  Vec2 GetSize() const;  // in pixels
  Rect GetArea() const { return AreaOf(GetSize()); }
  static Rect AreaOf(Vec2 size);  // the part that the lists fill, in pixels from the lower left

  // Without a window this costs nothing: only Paint() draws then. The list is kept until the next one.
  void Show(const Ref<DrawList>& list);
  Ref<Picture> Paint() const;  // what is shown

  // What happened since the last call. While nobody can see the window, this takes up to a second. In the
  // bars nobody presses anything: whatever lies there isn't seen.
  std::vector<InputEvent> TakeInput();
  // While a text is being entered; the input method opens its own window beside that rectangle (UI units).
  void StartTyping(const Rect& beside);
  void StopTyping();

 private:
  template <class T, class... Args>
  friend Ref<T> New(Args&&... args);
  Screen(int width, int height);
  explicit Screen(SDL_Window* window);
  bool IsOnPicture(Vec2 pixel) const;
  Vec2 GetPaintedSize() const;
  void NotePainting(double seconds);
  Ref<DrawList> GetFrame(Vec2 size) const;

  std::unique_ptr<class Window> m_window;
  Ref<DrawList> m_shown;
  int m_width, m_height;
  Vec2 m_place;  // of the window
  bool m_isUnseen = false;
  float m_finest = 1920;  // so wide it is painted at most
  float m_late = 0;       // frames that took too long lately
  double m_shownAt = 0;   // how much time was used when the last frame was done
};
