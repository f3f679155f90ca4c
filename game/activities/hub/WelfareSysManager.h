// WelfareSysManager: the welfare hub, a screen over the lobby. At the left stand the activities that are held
// and that the player may take part in, at the right the page of the chosen one (WelfarePage.h).
#pragma once

#include "abi/ActivityEnums.h"
#include "abi/RecordNames.h"
#include "engine/base/Map.h"
#include "game/activities/hub/WelfarePage.h"
#include "game/core/TheOne.h"

class UIWelfarePanelScript;

class WelfareSysManager : public ServerListener, public Single<WelfareSysManager> {
 public:
  using ActivityType = GameClient::ActivityType;

  WelfareSysManager();
  void Destroy() override;

  static constexpr int nothing = -1;
  void show(int page = nothing);  // of that type, else the first
  void hide();
  Ref<UIWelfarePanelScript> Panel() const { return m_panel; }  // none while it isn't open
  void showRightSystem(int type);                              // its page in place of the present one
  void showLeftBtn(int type);                                  // its button as the chosen one
  void hideAllSys();
  void closeAllSys();
  int GetCurShowRightSysType() const { return m_curShowRightSysType; }

  bool systemOpened(int type);
  bool systemhaveReward(int type);
  bool haveRedPoint();           // something waits behind the lobby's button
  bool haveNew();                // and it has come only now
  bool showInWelfare(int type);  // it counts for the lobby's button
  bool showNewInWelfare(int type);
  Text GetCornerMark(int activityId);

  // Of the first listed activity of the type; -1 and none without one.
  int getActivityIDByActivityType(int type);
  Ref<GameClient::SActivityIndexItem> GetActivityIndexDataByActivityType(int type);
  void ServerSetButtonIsShow(Map<int, Ref<ActivityInfo>> activities);

  Map<int, Ref<ActivityInfo>> activitySortMap;  // those that run now; none until the server has told

 private:
  void OnConfigChanged(ActivityType type);
  template <class Condition>
  bool AnyWaits(Condition condition);

  Ref<UIWelfarePanelScript> m_panel;
  int m_curShowRightSysType = GameClient::ActivityType_Null;
};
