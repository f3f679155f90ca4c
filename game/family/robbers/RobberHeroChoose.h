// RobberHeroChoose: the choice of heroes against a robber of the family hall, which the player has twenty
// seconds for.
#pragma once

#include "abi/RecordNames.h"
#include "game/battle/formation/FormationSysBase.h"
#include "game/core/TimerHelper.h"

class RobberHeroChoose : public FormationSysBase {
 public:
  RobberHeroChoose() : FormationSysBase(ESubSys::RobberHeroChooseSys) {}

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void ExitSys() override;

 protected:
  void RegisterInfo(Ref<ChangeSysPara> para) override;
  void StartBattleImpl() override;
  void BackToLastSysImpl() override;

 private:
  void ChooseInit();
  void SetEnemyHeroPanel(const Ref<GameClient::SFamily_RobberInfo>& robber);
  void RepearTimer();  // each second

  Timer m_timerId;
  double m_timeMark = 0;  // when the player came here, in whole seconds of real time
};
