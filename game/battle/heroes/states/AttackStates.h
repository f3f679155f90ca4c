// An attack as one sees it: who attacks winds up, rushes forward, strikes and comes back; who is hit flinches
// when the blow lands. The native library has decided all of it: here it only gets its time.
#pragma once

#include "game/battle/heroes/states/BattleHeroStateBase.h"

struct VNPresentInfo;

// One attack; it goes from state to state.
struct BattleHeroStateAttackPara : BattleHeroStatePara {
  BattleHeroStateAttackPara(List<int> stageTargets, DamagesByHero targets,
                            Ref<GameClient::SSkillData> skillData)
      : BattleHeroStatePara(EBattleHeroStateType::PREPARE),
        m_stageTargets(stageTargets),
        m_targets(targets),
        m_skillData(skillData) {}
  List<int> m_stageTargets;  // whom the stages still to come aim at
  DamagesByHero m_targets;   // everybody who is hit
  Ref<GameClient::SSkillData> m_skillData;
};

struct BattleHeroStateBackPara : BattleHeroStatePara {
  explicit BattleHeroStateBackPara(Ref<GameClient::SSkillData> skillData)
      : BattleHeroStatePara(EBattleHeroStateType::MOVE_BACK), m_skillData(skillData) {}
  Ref<GameClient::SSkillData> m_skillData;
};

struct BattleHeroStateBeAttackedPara : BattleHeroStatePara {
  BattleHeroStateBeAttackedPara(Ref<GameClient::SSkillData> skillData,
                                List<Ref<GameClient::DamageShowData>> damages)
      : BattleHeroStatePara(EBattleHeroStateType::BE_ATTACKED), m_skillData(skillData), m_damages(damages) {}
  Ref<GameClient::SSkillData> m_skillData;
  List<Ref<GameClient::DamageShowData>> m_damages;
};

struct BattleHeroStateTeamSkillPara : BattleHeroStatePara {
  explicit BattleHeroStateTeamSkillPara(Ref<VNTeamSkillCharInfo> info)
      : BattleHeroStatePara(EBattleHeroStateType::TEAM_SKILL), m_teamSkillCharInfo(info) {}
  Ref<VNTeamSkillCharInfo> m_teamSkillCharInfo;
};

class BattleHeroStatePrepare : public HeroState<BattleHeroStateAttackPara> {
 public:
  using HeroState::HeroState;
  void UpdateState(double time) override;
  void Exit() override;

 private:
  void Begin() override;
  void ShowCaster();
  void GoForward();

  double m_prepareLength = -1;  // -1: it doesn't wait
};

class BattleHeroStateMoveForward : public HeroState<BattleHeroStateAttackPara> {
 public:
  using HeroState::HeroState;
  void UpdateState(double time) override;
  void Exit() override;

 private:
  void Begin() override;
  void DarkenField(const VNPresentInfo& show);
  void BeginScene();
  List<Ref<BattleHeroEntity>> Struck() const;
  void ShowSkill(double strike);
  Vec3 FindTarget();
  void Strike();

  Vec3 m_startPos, m_targetPos;
  float m_forwardTimeLength = 0.3f;  // seconds
};

class BattleHeroStateAttack : public HeroState<BattleHeroStateAttackPara> {
 public:
  using HeroState::HeroState;
  void UpdateState(double time) override;
  void Exit() override;
  void ShowAttackerEndCmd(const Ref<GameClient::SSkillData>& skillData) override;

 private:
  void Begin() override;
  void LookAt(const Ref<BattleHeroEntity>& target, const VNPresentInfo& show);
  bool HasStruck() const;

  bool m_slays = false;
  double m_remainAttackTime = -1;  // till a show without its wind-up is cut short; -1: it isn't
};

class BattleHeroStateMoveBack : public HeroState<BattleHeroStateBackPara> {
 public:
  using HeroState::HeroState;
  void UpdateState(double time) override;
  void Exit() override;

 private:
  void Begin() override;
  void Arrive();

  Vec3 m_startPos;
};

class BattleHeroStateBeAttacked : public HeroState<BattleHeroStateBeAttackedPara> {
 public:
  using HeroState::HeroState;
  void Exit() override;
  void HandleAttackEndCmd(const Ref<GameClient::SSkillData>& skillData) override;

 private:
  void Begin() override;
  void Meet(const Ref<GameClient::DamageShowData>& damage, double landing);
  Text HowStruck() const;

  bool m_isSlain = false;
  int m_meets = -1;  // the movement with which he meets the blow
};

class BattleHeroStateTeamSkill : public HeroState<BattleHeroStateTeamSkillPara> {
 public:
  using HeroState::HeroState;
  void UpdateState(double time) override;
  void Exit() override { SetHeroAtSpawnPos(); }

 private:
  void Begin() override;

  bool m_skillSet = false;
};
