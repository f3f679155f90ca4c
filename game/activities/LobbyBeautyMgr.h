// The beauty who visits the lobby.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

// Hands out one shared object, built at the first GetInstance and kept until the process ends;
// m_isActive is false until someone sets it.
class LobbyBeautyMgr : public Shared {
 public:
  static Ref<LobbyBeautyMgr> GetInstance() {
    static auto* instance = new Ref<LobbyBeautyMgr>(New<LobbyBeautyMgr>());
    return *instance;
  }
  void ShowLobbyBeautyDialog() { StillToCome("LobbyBeautyMgr::ShowLobbyBeautyDialog"); }
  void DestroyRes() { NotBuilt("LobbyBeautyMgr::DestroyRes"); }
  bool m_isActive = false;
};
