// BattleHeroSkillStateMgr: shows the buffs and states that are on a hero. Several may want the same: the last
// one that came wins, and when it ends the one before shows again. It also tells the native library when an
// attack's hit has landed, so that its states take hold.
#pragma once

#include <vector>

#include "abi/Types.h"
#include "engine/base/Map.h"
#include "game/battle/effects/StateEffectMap.h"

class BattleHeroEntity;
class GameObject;

class BattleHeroSkillStateMgr : public Shared {
 public:
  explicit BattleHeroSkillStateMgr(Ref<BattleHeroEntity> entity) : m_entity(entity) {}

  void HandleAddStateCmd(Ref<GameClient::SkillState> state);
  void HandleRemoveStateCmd(int stateID);  // the state's sid
  void DamageState(List<Ref<GameClient::SStateOperation>> states, Ref<GameClient::SSkillData> skillData,
                   double time);
  void Update(double time);
  void StateAppear(bool appear);
  void ChangeStateResetIdleState();  // the hero stands again
  void RemoveClientUnitCmd();

 private:
  using Info = Ref<StateEffectInfoBase>;
  struct State {
    int sid;
    StateEffectMap::Effects effects;
  };
  // What shows now, with the wishes of all states for it; the last one counts.
  struct Shown : Shared {
    List<Info> wishes = List<Info>::New();
    Ref<GameObject> object;  // of a template
  };
  struct Waiting {
    double time;
    Ref<GameClient::SStateOperation> state;
  };

  static Text KeyOf(const Info& info);
  void Add(const Info& info);
  void Remove(const Info& info);
  void Show(const Info& info, Shown& shown);
  void End(const Info& info, Shown& shown);

  Ref<BattleHeroEntity> m_entity;
  std::vector<State> m_states;
  Map<Text, Ref<Shown>> m_shown = Map<Text, Ref<Shown>>::New();
  std::vector<Waiting> m_damageStates;
};
