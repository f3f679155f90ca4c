// OnScreen: the fixture for whatever shows. It taps, drags and types by the names on the screen, and sees
// what is there; a test that fails also tells what that was. Nothing is started: the game's own tests want
// Play.
//
// In such a test the type Text is written ::Text. With PICTURES=FOLDER in the environment it also saves
// pictures.
#pragma once

#include <gtest/gtest.h>

#include <vector>

#include "engine/base/List.h"
#include "engine/play/Player.h"

class OnScreen : public testing::Test, protected Player {
 protected:
  OnScreen();
  void TearDown() override;

  // An error in the log fails the test, but for those with this text in them, which it brings about itself.
  void Expects(const char* error) { m_expected.push_back(error); }

  // Touches the same place again and again, whatever lies there by then.
  void GoOnTouching(int times, double seconds);

  // Plays a few rounds; what they made is gone after each, but for what is kept for the next. Counted are the
  // types with the word in their name: others come and go by themselves.
  void LeavesNothing(const std::string& word, const std::function<void()>& round);

  // Messages that come and go by themselves: all since the last question.
  List<::Text> Toasts() { return std::exchange(m_toasts, List<::Text>::New()); }

 private:
  void NoteToasts();

  List<::Text> m_toasts = List<::Text>::New();
  ::Text m_lastToast;
  int m_noted;  // in the diary, before the test
  std::vector<const char*> m_expected;
};
