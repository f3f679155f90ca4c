// How heroes come, stand, fall, rejoice and go. Who comes or goes tells the native library when that has been
// seen.
#pragma once

#include "game/battle/heroes/states/BattleHeroStateBase.h"

struct BattleHeroStateIdlePara : BattleHeroStatePara {
  static constexpr int goesOn = -1;  // with a movement that leads back to his stance
  explicit BattleHeroStateIdlePara(int idleSkillType)
      : BattleHeroStatePara(EBattleHeroStateType::IDLE), m_idleSkillType(idleSkillType) {}
  int m_idleSkillType;
};

struct BattleHeroStateDeadPara : BattleHeroStatePara {
  BattleHeroStateDeadPara(int deadSkillType, bool deadImmediate)
      : BattleHeroStatePara(EBattleHeroStateType::DEAD),
        m_deadSkillType(deadSkillType),
        m_deadImmediate(deadImmediate) {}
  int m_deadSkillType;
  bool m_deadImmediate;  // removed without a death to see
};

struct BattleHeroStateCelebratePara : BattleHeroStatePara {
  explicit BattleHeroStateCelebratePara(bool isWin)
      : BattleHeroStatePara(EBattleHeroStateType::CELEBRATE), m_isWin(isWin) {}
  bool m_isWin;
};

// Into the field at the beginning, or into and out of it while the others fight.
struct BattleHeroStatePassPara : BattleHeroStatePara {
  using BattleHeroStatePara::BattleHeroStatePara;
};

class BattleHeroStateRunIn : public HeroState<BattleHeroStatePassPara> {
 public:
  using HeroState::HeroState;
  void UpdateState(double time) override;
  void Exit() override { Report(); }

 private:
  void Begin() override;
  void Report();

  double m_birthTimeLength = 0;  // when it has arrived
  bool m_unlockCmd = false;      // the native library knows
};

class BattleHeroStateIdle : public HeroState<BattleHeroStateIdlePara> {
 public:
  using HeroState::HeroState;
  void UpdateState(double time) override;

 private:
  void Begin() override;
};

class BattleHeroStateDead : public HeroState<BattleHeroStateDeadPara> {
 public:
  using HeroState::HeroState;
  void UpdateState(double time) override;

 private:
  void Begin() override;
  bool AreCloudsOver(const char* clouds, double since);
  bool Flees();
  void ShowName();
  void Remove();

  bool m_isBodyThere = true;
  const char* m_farewell = "";  // how he goes
  double m_goes = 0,
         m_clouds = -1;  // seconds since it was entered: when the body goes, and when clouds came last
};

class BattleHeroStateCelebrate : public HeroState<BattleHeroStateCelebratePara> {
 public:
  using HeroState::HeroState;

 private:
  void Begin() override;
};

class BattleHeroStateInField : public HeroState<BattleHeroStatePassPara> {
 public:
  using HeroState::HeroState;
  void UpdateState(double time) override;
  void Exit() override { Report(); }

 private:
  void Begin() override;
  void Report();

  double m_inFieldUseTime = 0;
  bool m_reported = false;
};

class BattleHeroStateLeaveField : public HeroState<BattleHeroStatePassPara> {
 public:
  using HeroState::HeroState;
  void UpdateState(double time) override;
  void Exit() override { Report(); }

 private:
  void Begin() override;
  void Report();

  double m_leaveFieldUseTime = 0;
  bool m_reported = false;
};
