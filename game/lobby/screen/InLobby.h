// InLobby: what a feature has in the lobby: its button, and what else it does while the player is there. Each
// feature says so itself, in the file Entrance.cpp of its folder:
//
//   const InLobby tickets({.button = "Button_Scratch",
//                          .opens = [] { ScratchSys::GetInstance()->Enter(); },
//                          .isShown = [] { return ScratchSys::GetInstance()->CheckSysStateOpen(); },
//                          .waits = [] { return ScratchSys::GetInstance()->CheckRedPoint(); },
//                          .atLogin = [] { VornCore::HandleGMCmd("getScratchInfo"); }});
//
// The button itself, with its picture and its name, is one line of the lobby's tree
// (content/objects/LobbySys/LobbySystem.xml). Whatever isn't said goes by the system that the button stands
// for: a touch leads there, the button comes once it is open, and its RedTip tells whether something waits.
// All of these are questions: the lobby asks them again soon after every change, and each minute.
#pragma once

#include <functional>
#include <vector>

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "game/scene/LevelIdx.h"

struct FromServerData;

struct LobbyTraits {
  // What follows from an event of the server, or from a message of a feature (SystemMessageEvent), such as a
  // screen that opens with its answer; also while the player is elsewhere.
  struct News {
    const char* name;
    void (*take)(const FromServerData& told);
  };

  const char* button = "";
  // For which it stands, where the row of systems.txt names somebody else.
  GameClient::ELimitSystemType system{};
  std::function<void()> opens = nullptr;
  std::function<bool()> isShown = nullptr;
  std::function<bool()> waits = nullptr;      // its red dot
  std::function<bool()> canTake = nullptr;    // a calm dot stays while something can be taken
  std::function<bool()> isNew = nullptr;      // its mark "new"
  std::function<bool()> hasBubble = nullptr;  // it announces a double gain
  std::function<Text()> countdown = nullptr;  // below it, asked each second; "" for none
  bool toldByMenu = false;  // while the menu is closed, the menu's button has the red dot as well
  std::vector<News> hears = {};

  std::function<void()> atLogin = nullptr;  // asks the server, at the first visit after each login
  std::function<void()> arrives = nullptr;  // with each visit, before the buttons are shown
  std::function<void()> updates = nullptr;  // with each frame
  std::function<void()> closes = nullptr;   // its windows over the lobby, which the player leaves
  // Opens its window again at the page that is open now, for who steps back; left out, `opens` does so.
  std::function<std::function<void()>()> place = nullptr;
};

class InLobby : public LobbyTraits {
 public:
  explicit InLobby(LobbyTraits traits);
  static const std::vector<const InLobby*>& All();
  static const InLobby* Of(
      const GameClient::SLimitSystemData& system);  // whose button stands for it, or none
  static void Arrive();

  bool HasButton() const { return *button; }
  Ref<GameClient::SLimitSystemData> System() const;  // none for a button that no row unlocks
  bool IsShown() const;
  bool Waits() const;

  static void Listen();  // from now on all of them hear their news
};

// To whom a feature leads in the lobby: he walks there, and is asked what he wants.
void WalkTo(Text npcName, LevelIdx level = LevelIdx::LOBBY);
void WalkToHostOf(GameClient::ELimitSystemType system);
