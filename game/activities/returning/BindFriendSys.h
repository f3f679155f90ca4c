// A bond with one friend from the messenger, who is found by a code.
#pragma once

#include "abi/RecordNames.h"
#include "game/core/ServerListener.h"

class BindFriendSysUI;

class BindFriendSys : public ServerListener {
 public:
  static Ref<BindFriendSys> GetIns();
  BindFriendSys();
  void Destroy() override;

  void OpenUI();
  void Close();

  static Ref<GameClient::SPlayerFriendInfo> GetFriend(const Text& friendId);  // none for a stranger
  static Text NameOf(const Text& friendId);  // on the platform, or here; "" for a stranger

 private:
  void OnFound(Text friendId, Text name, std::int32_t level, std::int32_t head);
  void OnBound(std::int32_t result, Text friendId);

  Ref<BindFriendSysUI> m_ui;
};
