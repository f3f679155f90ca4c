// A team that has invited the player.
#pragma once

#include "abi/RecordNames.h"

class InvirationTeamItemUI : public Shared {
 public:
  explicit InvirationTeamItemUI(Ref<GameObject> go);
  void Show(Ref<GameClient::KTeamInfo_Pack> team);

 private:
  void Accept(Ref<GameObject>);
  void Decline(Ref<GameObject>);

  Ref<GameObject> m_gameObject;
  Ref<GameClient::KTeamInfo_Pack> m_info;
};
