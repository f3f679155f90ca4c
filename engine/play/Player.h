// Player: does what a player does, through the same input, and sees what a player sees. Names stand for what
// is on the screen (Sight.h). What is to be touched or read is waited for a little; when it doesn't come, an
// error tells what is there instead.
#pragma once

#include <functional>

#include "engine/base/Math.h"

class Player {
 public:
  // Where pictures are kept; without a folder none are made.
  explicit Player(const ::Text& pictures = nullptr) : m_pictures(pictures) {}

  void Tap(std::string_view name) { Hold(name, 0); }
  void DoubleClick(std::string_view name);
  void Hold(std::string_view name, double seconds);
  void Drag(std::string_view name, Vec2 way);               // UI units
  void Type(std::string_view name, std::string_view text);  // in place of what is there
  void Key(std::string_view name, double seconds = 0);      // one of Input.h; "ESCAPE" will do

  void Wait(double seconds);  // of game time, as everywhere here
  void Until(std::string_view name, double seconds = 30);
  void Gone(std::string_view name, double seconds = 30);
  void Expect(std::string_view name, std::string_view text);  // * stands for any part of it
  void Hear(std::string_view name);  // the music or a sound, by the name of its source; * as above

  // As they are now.
  ::Text Text(std::string_view name);  // none when it isn't there
  bool Shown(std::string_view name);

  // A tree by itself: what else there is on the screen is hidden.
  void Show(std::string_view tree);
  void Picture(std::string_view name);
  // Saves each frame of the next seconds, whatever is played meanwhile.
  void Film(std::string_view name, double seconds);
  void EndFilm();  // waits for the last of them
  // What is on the screen, what is heard, and what was asked of the game last.
  static ::Text Situation();

  // Told when a touch had to wait for what it is meant for: of what is on the screen by then.
  static void OnWaited(std::function<void()> call);

  // Commands that set the scene. Whoever takes them notes in the diary how each ended; a refused one throws.
  void Do(const ::Text& command);
  static void OnDo(std::function<void(const ::Text& command)> call);
  // Who ends the program, and has a new one play the script with what this one kept; false when that failed.
  static void OnRestart(std::function<bool(const ::Text& script)> call);
  static bool Restart(const ::Text& script);

 private:
  ::Text m_pictures;
};
