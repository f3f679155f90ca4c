// BattleHeroSkillStateMgr: shows the buffs and states that are on a hero. Several may want the same: the last
// one that came wins, and when it ends the one before shows again. It also tells the native library when an
// attack's hit has landed, so that its states take hold.
#pragma once

#include <vector>

#include "abi/Types.h"
#include "engine/base/Map.h"

class BattleHeroEntity;
class IdleStateEffect;
struct StateEffectInfoBase;

class BattleHeroSkillStateMgr : public Shared {
 public:
  explicit BattleHeroSkillStateMgr(Ref<BattleHeroEntity> entity);
  ~BattleHeroSkillStateMgr() override;

  void HandleAddStateCmd(int srcID, Ref<GameClient::SkillState> state);
  void HandleRemoveStateCmd(int stateID);  // the state's sid
  void DamageState(List<Ref<GameClient::SStateOperation>> states, Ref<GameClient::SSkillData> skillData,
                   double time);
  void Update(double time);
  void StateAppear(bool appear);
  void ChangeStateResetIdleState();  // the hero stands again
  void RemoveClientUnitCmd();

 private:
  struct Waiting {
    double time;
    Ref<GameClient::SStateOperation> state;
  };
  struct Effect;  // one that runs, with the records of all states that want it

  Ref<BattleHeroEntity> m_entity;
  Map<int, List<Ref<StateEffectInfoBase>>> m_skillStateEffectMap =
      Map<int, List<Ref<StateEffectInfoBase>>>::New();
  Map<Text, Ref<Effect>> m_effects = Map<Text, Ref<Effect>>::New();
  std::vector<Waiting> m_damageStates;
};
