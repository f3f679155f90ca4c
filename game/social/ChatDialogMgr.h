// The chat window and its small form in the lobby.
#pragma once

#include "engine/base/Ref.h"

class ChatDialogMgr : public Shared {
 public:
  static Ref<ChatDialogMgr> GetInstance() {
    static auto* instance = new Ref<ChatDialogMgr>(New<ChatDialogMgr>());
    return *instance;
  }
  void RefreshMyId() { NotBuilt("ChatDialogMgr::RefreshMyId"); }
  void LinkEventJoinTeam(int /*teamId*/) { NotBuilt("ChatDialogMgr::LinkEventJoinTeam"); }
  void Update(double /*time*/) {}
};
