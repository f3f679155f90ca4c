// The team at the side of the lobby.
#pragma once

#include "engine/base/Ref.h"

class UILobbyTeamPanel : public Shared {
 public:
  static Ref<UILobbyTeamPanel> GetInstance() {
    static auto* instance = new Ref<UILobbyTeamPanel>(New<UILobbyTeamPanel>());
    return *instance;
  }
  void ItemPoppDestroy() { NotBuilt("UILobbyTeamPanel::ItemPoppDestroy"); }
};
