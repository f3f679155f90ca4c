// TeamInviteShowDialog: a question with a title and two lines: whether one is ready for the team's dungeon,
// or wants to find a team.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/core/TheOne.h"

class TeamInviteShowDialog : public Shared, public Single<TeamInviteShowDialog> {
 public:
  // A new question takes the place of the one that is shown, whose callback is dropped.
  void Show(Text title, Text content0, Text content1, Callback<bool> callBack);
  void ShowTeamPveInvite(Callback<bool> callBack);
  void Destroy();

 private:
  void OnBtnClick(bool isOk);

  Ref<GameObject> m_dialogGO;
  Callback<bool> m_callBack;
};
