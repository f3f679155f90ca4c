/*
 * Opens the game's window where it last lay and keeps its place in the settings as five numbers.
 * Connect starts SDL's video and has to come first, since LastPlace asks SDL about the screens.
 * Open creates the window at its ordinary size, or full screen if it was so; Maximise is a call of
 * its own. Remember writes what LastPlace reads, and TakeKey switches full screen on and off.
 */
#include "engine/draw/Desktop.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <cmath>
#include <string_view>

#include "engine/base/List.h"
#include "engine/base/Numbers.h"
#include "engine/device/Settings.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Theme.h"

namespace {

constexpr const char* kPlace = "Window";  // where its place is kept: x y width height flags
constexpr int kWidth = 1280, kHeight = 720;
constexpr int kTitleBar = 40;  // at most
constexpr Uint32 kFilling = SDL_WINDOW_FULLSCREEN_DESKTOP | SDL_WINDOW_MAXIMIZED;

struct Place {
  SDL_Rect at;
  Uint32 flags = 0;
};

// In the middle; on a screen with many pixels larger, so that letters are no smaller than elsewhere.
Place FirstPlace() {
  constexpr float share = 0.75f;  // of the screen
  SDL_Rect room = {0, 0, kWidth, kHeight};
  SDL_GetDisplayUsableBounds(0, &room);
  float most = std::min(room.w * 1.f / kWidth, room.h * 1.f / kHeight);
  // Grows in halves: a room of 3840 by 2160 holds the size 3 times, three quarters of that is
  // 2.25, and the window becomes 2 times as large, 2560 by 1440.
  float scale = std::max(1.f, std::floor(most * share * 2) / 2);
  scale = std::min({scale, most, (room.h - kTitleBar) * 1.f / kHeight});
  return {{SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, static_cast<int>(kWidth * scale),
           static_cast<int>(kHeight * scale)}};
}

// The screen on which it lay may be gone by now, or smaller.
Place LastPlace() {
  int numbers[5];
  Place place = FirstPlace();
  List<Text> words = Settings::GetText(kPlace).Split(" ");
  if (words.Count() != 5) return place;
  for (int i = 0; i < 5; ++i) numbers[i] = ParseInt32(words[i]).value_or(0);
  // Set before the checks below, so a window that filled the screen does so again even if its
  // place is refused.
  place.flags = numbers[4] & kFilling;
  SDL_Rect at = {numbers[0], numbers[1], numbers[2], numbers[3]}, room;
  int display = std::max(SDL_GetRectDisplayIndex(&at), 0);
  if (SDL_GetDisplayUsableBounds(display, &room) != 0 || at.w > room.w || at.h > room.h) return place;
  int lowest = room.y + room.h - at.h;
  // In a room 1080 high a window of 720 may begin at 360 at the lowest; one at 500 moves to 320.
  // For a window nearly as tall as the room this goes too high, and the last step brings it back.
  if (at.y > lowest) at.y = lowest - kTitleBar;
  // clamp needs its bounds in order, which the test of the width above ensures.
  at.x = std::clamp(at.x, room.x, room.x + room.w - at.w);
  at.y = std::max(at.y, room.y);
  place.at = at;
  return place;
}

// A banner on lacquer.
void SetIcon(SDL_Window* window) {
  constexpr float size = 128;
  Canvas canvas({size, size}, 1);
  Shape plate = Shapes::Box(canvas.GetArea(4), 24);
  canvas.Fill(plate, Lighter(Theme::vermilion, 0.15f), Toned(Theme::vermilion));
  canvas.Fill(Shapes::Edge(plate, 7), Theme::gold, Toned(Theme::gold, 0.7f));
  canvas.Write(U'旗', {size / 2, size / 2}, 88, Theme::parchment, Theme::gold, 2);
  Ref<Picture> picture = canvas.GetPicture();
  int width = picture->GetWidth();
  // Borrows the picture's pixels, so picture has to live until the icon is set. SDL keeps a copy
  // of its own, and freeing the surface leaves the pixels alone.
  SDL_Surface* icon =
      SDL_CreateRGBSurfaceWithFormatFrom(picture->Change().data(), width, picture->GetHeight(), 32,
                                         width * static_cast<int>(sizeof(Pixel)), SDL_PIXELFORMAT_RGBA32);
  if (icon) SDL_SetWindowIcon(window, icon);
  SDL_FreeSurface(icon);
}

void Connect(const Text& title) {
  SDL_SetHint(SDL_HINT_APP_NAME, title.CStr());  // in the mixer, too
  SDL_setenv("SDL_VIDEO_X11_WMCLASS", "three-kingdoms", false);
  // Fingers and the mouse each send only their own events; otherwise one touch would arrive twice.
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");   // who clicks a button means it
  SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // else of ten kana and more only the last are told
  // Asked before SDL starts. Whoever named a driver may want one that shows nothing; otherwise
  // such a driver counts as having no display.
  bool isChosen = SDL_GetHint(SDL_HINT_VIDEODRIVER);
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Throw(Str("can't open the screen: ", SDL_GetError()).String());
  if (!isChosen && !Desktop::IsSeen()) {
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    Throw("ゲームを映す画面がありません。\nThere is no display to show the game on.");
  }
}

SDL_Window* Open(const Text& title, const Place& place) {
  const SDL_Rect& at = place.at;
  SDL_Window* window = SDL_CreateWindow(title.CStr(), at.x, at.y, at.w, at.h,
                                        SDL_WINDOW_RESIZABLE | (place.flags & SDL_WINDOW_FULLSCREEN_DESKTOP));
  if (!window) Throw(Str("can't open the screen: ", SDL_GetError()).String());
  SetIcon(window);
  return window;
}

}  // namespace

SDL_Window* Desktop::OpenWindow(const Text& title) {
  Connect(title);
  return Open(title, LastPlace());
}

SDL_Window* Desktop::OpenWindow(const Text& title, int width, int height) {
  Connect(title);
  return Open(title, {{SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height}});
}

void Desktop::Maximise(SDL_Window* window) {
  if (LastPlace().flags & SDL_WINDOW_MAXIMIZED) SDL_MaximizeWindow(window);
}

bool Desktop::IsSeen() {
  // SDL names a driver only once video has started, so Connect has to have run.
  std::string_view driver = SDL_GetCurrentVideoDriver();
  return driver != "offscreen" && driver != "dummy";
}

bool Desktop::IsMinimised(SDL_Window* window) {
  return SDL_GetWindowFlags(window) & SDL_WINDOW_MINIMIZED;
}

// One that fills the screen will lie, once it doesn't, where it lay before.
void Desktop::Remember(SDL_Window* window) {
  Uint32 flags = SDL_GetWindowFlags(window);
  if (flags & SDL_WINDOW_MINIMIZED) return;
  // Starts from what is stored, so a window that fills the screen gets new flags but keeps its
  // ordinary place.
  Place place = LastPlace();
  place.flags = flags & kFilling;
  if (!place.flags) {
    int left = 0, top = 0;
    SDL_GetWindowPosition(window, &place.at.x, &place.at.y);
    SDL_GetWindowSize(window, &place.at.w, &place.at.h);
    SDL_GetWindowBordersSize(window, &top, &left, nullptr, nullptr);
    place.at.x -= left;  // a new one counts from its frame
    place.at.y -= top;
  }
  const SDL_Rect& at = place.at;
  Settings::SetText(kPlace, Str(at.x, " ", at.y, " ", at.w, " ", at.h, " ", place.flags));
}

bool Desktop::TakeKey(SDL_Window* window, const SDL_Event& event) {
  if (event.type != SDL_KEYDOWN) return false;
  const SDL_Keysym& key = event.key.keysym;
  bool isEnter = key.sym == SDLK_RETURN || key.sym == SDLK_KP_ENTER;
  if (key.sym != SDLK_F11 && !(isEnter && key.mod & KMOD_ALT)) return false;
  bool isFull = SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN;
  // A held key repeats: it is still taken, but doesn't switch back and forth.
  if (!event.key.repeat) SDL_SetWindowFullscreen(window, isFull ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
  return true;
}
