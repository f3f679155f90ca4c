// SummonFriendsSys: friends from the messenger who haven't played for long are asked to come back.
#pragma once

#include "engine/base/Map.h"
#include "game/core/ServerListener.h"

class SummonFriendsSysUI;

class SummonFriendsSys : public ServerListener {
 public:
  static Ref<SummonFriendsSys> GetIns();
  SummonFriendsSys();
  void Destroy() override;

  void OpenUI();
  void Close();

 private:
  void OnAnswer(std::int32_t result, Text friendId, Text key);

  Ref<SummonFriendsSysUI> m_ui;
  Map<Text, Text> m_keys = m_keys.New();  // of friends who were called, by their ids
};
