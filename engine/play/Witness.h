// Witness: notes what changes for a player, one thing a line, so that somebody notices what nobody expected:
// texts, red dots, buttons that are lit or dark, pictures that tell something, such as stars, locks, heroes
// and goods, what is heard, and what was asked of the game. Places and movement are left out, and so are
// windows, frames and their like, unless one changes on something that reads the same as before.
//
//   Button_Farm's tap:    > enterFarm               a command; "refused" when it was
//                         FarmPanel opens           a screen, as it was when it was closed, but for:
//                           Label_Coin 900          what is new, or reads otherwise now
//                           Btn_Hero 12 [star*3]    with its pictures
//                           Con_Stars [star*3]      pictures that belong to nothing, by what they lie in
//                           - Btn_Tips              what is gone
//                           MailItem A gift         what has another frame now
//                             Sprite_Frame Row_Off
#pragma once

#include <map>
#include <set>

#include "engine/play/Diary.h"
#include "engine/play/Differences.h"
#include "engine/scene/GameObject.h"

class Witness {
 public:
  // What has changed since the last time, be it by a touch or by itself.
  Lines Look(bool isTouch = true);
  // Screens, things on them and commands that come and go by themselves, or that many features add to, by
  // patterns of their lines. Where everything starts, every feature has a button and asks for something: of
  // those only the buttons that were touched are noted. Somebody may want a whole screen.
  static void LeaveOut(std::vector<std::string> patterns, std::string home);
  void LookAtAllOf(std::string_view screen) { m_whole.emplace(screen); }
  // All that a screen shows now, a line for each thing; nothing while it isn't open.
  static Lines Read(std::string_view screen);
  static Lines Heard();  // what goes on until somebody stops it: music, above all

 private:
  struct Thing {
    Ref<GameObject> object;
    std::string line;
    Lines pictures;
  };
  struct Screen {
    Lines lines;  // as it was seen last
    std::map<const Shared*, Thing> things;
    bool isOpen = false;
  };

  static Lines CompareLooks(Screen& screen, std::vector<Thing> now);

  std::map<std::string, Screen> m_screens;
  std::set<std::string> m_whole;  // screens of which nothing is left out
  bool m_isAtHome = false;
  int m_asked = Diary::Count();
};
