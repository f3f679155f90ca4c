// A tour through the game: into every system that is open to the player, a look round, and out again the way
// that a player takes. For who asks what is left behind, and where it stutters.
#pragma once

#include "abi/ActivityEnums.h"
#include "app/WayOut.h"
#include "engine/play/Player.h"
#include "engine/play/Touchable.h"
#include "game/core/VornCore.h"
#include "game/lobby/screen/InLobby.h"
#include "game/ui/pubmethod/Navigation.h"

class Tour {
 public:
  // Told of each place as the player enters it.
  explicit Tour(Player& player, std::function<void(const Text& place)> enters = nullptr)
      : m_player(player), m_enters(std::move(enters)) {
    Touchable::Know({"Button", "UIButtonMsg", "Toggle", "TextInput", "PopupList"});
  }

  void Go() {
    for (auto& [name, system] : TableOf(GameClient::ELimitSystemType()).Members()) {
      auto type = static_cast<GameClient::ELimitSystemType>(system);
      if (PubMethod::CheckSysOpen(type) && IsPlace(type)) Visit(name, [type] { GoTo(type); });
    }
    for (const InLobby* feature : InLobby::All()) {
      if (feature->opens && feature->IsShown()) Visit(feature->button, feature->opens);
    }
  }

 private:
  static bool IsPlace(GameClient::ELimitSystemType type) {
    return PubMethod::IsDialogType(type) || PubMethod::GetChangeSysPara(type);
  }

  void Visit(const Text& place, const std::function<void()>& enter) {
    if (m_enters) m_enters(place);
    enter();
    m_player.Wait(1.5);
    for (int steps = 0;; ++steps) {
      Text way = WayOut();
      if (way.IsNone() && VornCore::GetInstance()->CurSubSys() == ESubSys::LOBBY) break;
      if (steps == 40) Throw(Str("there is no way out of ", place).String());
      way.IsNone() ? m_player.Wait(1) : m_player.Tap(way);
      m_player.Wait(0.5);
    }
  }

  Player& m_player;
  std::function<void(const Text& place)> m_enters;
};
