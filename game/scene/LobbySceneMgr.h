// The scene behind the lobby, with the player and others walking in it.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Enum.h"

ENUM(LevelIdx, std::int32_t, LOBBY = 0, FAMILY = 1)

class LobbySceneMgr : public Shared {
 public:
  static Ref<LobbySceneMgr> GetInstance();
  void LoadLobbyLevel(bool showLoading, LevelIdx level, Callback<> loaded);
};
