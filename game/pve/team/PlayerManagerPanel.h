// What can be done about another member of the team. The leader can do more.
#pragma once

#include "abi/RecordNames.h"

class MyTeamItemUI;

class PlayerManagerPanel : public Shared {
 public:
  PlayerManagerPanel(Ref<GameObject> go, Ref<GameClient::KTeamPartner_Pack> data);
  void Show(Ref<MyTeamItemUI> itemUI);

 private:
  void BtnEnable();
  void SendMsg(Ref<GameObject>);
  void AskForFriend(Ref<GameObject>);
  void Command(const char* verb, int done, int refusal);  // the leader's, about the member
  void OnDestroy();

  Ref<GameObject> m_gameObject;
  Ref<GameClient::KTeamPartner_Pack> m_data;
  Ref<MyTeamItemUI> m_itemUI;
};
