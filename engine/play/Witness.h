// Witness: notes what changes for a player, one thing a line, so that somebody notices what nobody expected:
// texts, red dots, buttons that are lit or dark, what is heard, and what was asked of the game. Places,
// pictures and movement are left out.
//
//   Button_Farm's tap:    > enterFarm               a command; "refused" when it was
//                         FarmPanel opens           a screen, as it was when it was closed, but for:
//                           Label_Coin 900          what is new, or reads otherwise now
//                           - Btn_Tips              what is gone
#pragma once

#include <map>

#include "engine/play/Diary.h"
#include "engine/play/Differences.h"

class Witness {
 public:
  Lines Look();  // what has changed since the last time
  // Screens and commands that come and go by themselves, by how their names begin.
  static void LeaveOut(std::vector<std::string> names);
  static Lines Heard();  // what goes on until somebody stops it: music, above all

 private:
  struct Screen {
    Lines lines;  // as it was seen last
    bool isOpen = false;
  };

  std::map<std::string, Screen> m_screens;
  int m_asked = Diary::Count();
};
