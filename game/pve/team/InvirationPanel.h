// Inviting somebody to the team: first from where, then who.
#pragma once

#include "abi/Types.h"
#include "engine/base/Enum.h"

class MyTeamSysUI;

// None is no source: the background button passes it to close the panel.
ENUM(InvirationFriendType, std::int32_t, Friend = 0, family = 1, Nearby = 2, None = 3)

class InvirationItemUI : public Shared {
 public:
  explicit InvirationItemUI(Ref<GameObject> go);
  // One of the two Show methods must run before a touch, since they set the name that buttonClick
  // sends.
  void ShowFriend(Ref<GameClient::SPlayerFriendInfo> info);
  void ShowFamily(Ref<GameClient::SFamilyPlayer_Pack> info);

 private:
  void buttonClick(Ref<GameObject>);

  Ref<GameObject> m_gameObject;
  Text m_name;
  int m_invited = 0;  // the text that says so
};

class InvirationFriendPanel : public Shared {
 public:
  explicit InvirationFriendPanel(Ref<GameObject> go);
  void ShowFriendItem(List<Ref<GameClient::SPlayerFriendInfo>> list);
  void ShowFamilyItem(List<Ref<GameClient::SFamilyPlayer_Pack>> list);

 private:
  // Defined in the .cpp, where both its uses are; a use elsewhere would not link.
  template <class Player>
  void ShowRows(const List<Ref<Player>>& list, void (InvirationItemUI::*show)(Ref<Player>));

  Ref<GameObject> m_gameObject;
};

// Within the team's screen.
class InvirationPanel : public Shared {
 public:
  explicit InvirationPanel(Ref<GameObject> go);
  void Show(Ref<MyTeamSysUI> ui);

 private:
  void ChangeInvirationType(InvirationFriendType type);
  void FriendList();
  void FamilyList();
  void OnDestyoy();

  Ref<GameObject> m_gameObject;
  // Unset until Show. The screen in turn holds this panel in m_invitationButtons.
  Back<MyTeamSysUI> m_teamUI;
};
