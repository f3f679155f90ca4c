// GeneralSys: the famous generals: gifts win the loyalty of heroes, which makes them stronger and the whole
// army faster. First all teams of three, then one of them.
#pragma once

#include "game/core/SubSysBase.h"
#include "game/core/TimerHelper.h"

class GeneralSysUI;
class GeneralTeamUI;
struct GeneralTeamData;

class GeneralSys : public SubSysBase {
 public:
  GeneralSys();
  ~GeneralSys() override;
  static bool ChekShowRedTips();  // a general would take a gift that the player has

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;

 private:
  void ShowTeamPanelClick(Ref<GeneralTeamData> data, bool isPlayer, int generalID);
  void ShowTeam(const Ref<GeneralTeamData>& data, int generalID);
  void ShowAll(int general);
  void OnUpdate(Ref<FromServerData> fsData);
  void OnRefresh(Ref<FromServerData> fsData);
  void OnResult(Ref<FromServerData> fsData);
  void OnAutoResult(Ref<FromServerData> fsData);

  Ref<GeneralSysUI> m_generalUI;
  Ref<GeneralTeamUI> m_teamUI;
  Timer m_openTimer;
};
