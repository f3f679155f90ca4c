// UILobbyTeamPanel: the team at the side of the lobby: its members, or the way to a team. Until a screen
// gives it its objects (InitData) its operations do nothing.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Enum.h"
#include "game/core/TheOne.h"

ENUM(LobbyPanelType, std::int32_t, task = 0, team = 1)

// What the leader can do about a member, beside its row.
class SeekTeamItem : public Shared {
 public:
  explicit SeekTeamItem(Ref<GameObject> go);
  void Show(float x, float y, float z, Ref<GameClient::KTeamPartner_Pack> data);
  void OnDestroy();

 private:
  void buttonClick(Ref<GameObject> btn);

  Ref<GameObject> m_gameObject;
  Ref<GameClient::KTeamPartner_Pack> m_data;
};

class LobbyteamItemUI : public Shared {
 public:
  explicit LobbyteamItemUI(Ref<GameObject> go);
  void Show(Ref<GameClient::KTeamPartner_Pack> data);

  Ref<SeekTeamItem> itemUI;

 private:
  void buttonClick(Ref<GameObject>);

  Ref<GameObject> m_gameObject;
  Ref<GameClient::KTeamPartner_Pack> m_data;
};

// For who has no team.
class TeamLobbyItmeUI : public Shared {
 public:
  explicit TeamLobbyItmeUI(Ref<GameObject> go);
};

class UILobbyTeamPanel : public Shared, public Single<UILobbyTeamPanel> {
 public:
  void InitData(Ref<GameObject> panel);
  void SwitchPanel(LobbyPanelType type);
  void ShowPanelUI();
  void ItemPoppDestroy();
  void haveRewardShow(bool boo);

 private:
  void OnTeamButton();
  void ShowPanel(LobbyPanelType type);
  void ShowTeamAndTask(bool isShowTeam);

  Ref<GameObject> m_gameObject;
  LobbyPanelType m_lobbyPanelType = LobbyPanelType::task;
  int m_openTeam = 0;  // touches of the team's tab since the tasks were shown
  List<Ref<LobbyteamItemUI>> m_itemList;
};
