// RiskActivitySys: eight boxes, behind which adventures wait. The first leads to the duels while they are
// held; most are still closed.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/core/SubSysBase.h"

class RiskActivitySys : public SubSysBase {
 public:
  RiskActivitySys() : SubSysBase(ESubSys::RiskActivity) {}
  void EnterSys(double time, Ref<ChangeSysPara> changeSysPara) override;
  void ExitSys() override;

 private:
  enum State { Closed = 0, Open = 1, ToCome = 2 };
  static State CheckOpen(int box);
  void SetBtnType(int box, State state);
  void OnBtnClick(int box);

  Ref<GameObject> m_sysGO;
};
