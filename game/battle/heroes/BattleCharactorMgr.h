// BattleCharactorMgr: every hero on the battlefield, by the id of its unit. It makes and removes them, and
// hands the battle's commands to the hero concerned. A command for somebody who isn't there is dropped.
#pragma once

#include "abi/EnumNames.h"
#include "game/battle/heroes/BattleHero.h"
#include "game/core/TheOne.h"

class AttackTargetEffectMgr;
class VNCameraMgr;

class BattleCharactorMgr : public Shared, public Single<BattleCharactorMgr> {
 public:
  BattleCharactorMgr();

  void SetUISys(Ref<BattleUIMgr> uiSysMgr);
  void SetSceneMgr(Ref<BattleSceneMgr> sceneSysMgr);
  void SetCameraMgr(Ref<VNCameraMgr> cameraMgr) { m_cameraMgr = cameraMgr; }

  Ref<BattleHero> GetHero(int heroID) const { return m_heroes.Find(heroID); }
  Map<int, Ref<BattleHero>> GetHeros() const { return m_heroes; }
  List<int> GetHeroIDList() const { return m_heroes.Keys(); }
  List<int> GetMyTeamHeroIdList() const;

  // Registers the hero when its model is there, usually at once. specialIn: it joins while the others fight.
  void CreateHero(int heroID, Ref<GameClient::SCardData> cardData, TEAM_IDX teamIdx, std::uint8_t seatID,
                  GameClient::EForceType force, GameClient::ESceneType curSceneType, bool specialIn,
                  GameClient::ECardArrtibuteType element);
  void UpdateCharactorMgr(double time);
  void DeleteHero(int heroID);   // at the end of this update
  void ForceRemove(int heroID);  // now
  void UninitiateEntities();     // the battle is over
  void ResetSpawnPositions();
  void AllHerosSetAtSpawnPosition();
  void Celebrate(bool localWin);
  void ShowOnly(const std::function<bool(int id)>& isShown);  // with the states that show on them
  void PlayAttackTargetEffect(Vec3 pos);  // where the player has tapped

  // --- Commands of the battle.
  void ShowAttackCmd(int attackHeroID, List<int> stageTargets, DamagesByHero targets,
                     Ref<GameClient::SSkillData> skillData,
                     Map<int, List<Ref<GameClient::SStateOperation>>> heroStates, double time);
  void ShowAttackBackCmd(int heroID, Ref<GameClient::SSkillData> skillData);
  void ShowAttackEndCmd(int srcID, int targetID, Ref<GameClient::SSkillData> skillData);
  void ShowAttackerEndCmd(int heroID, Ref<GameClient::SSkillData> skillData);
  void HandleUnitDeadCmd(int heroId, bool forceDead);
  void HandleUnitReviveCmd(int heroId);
  void RemoveClientUnitCmd(int heroID,
                           std::uint8_t removeType);  // 1: at once, 2: it walks off, else: once it is dead
  void HeroPropChange(int heroID, const Text& propName, double proVal);
  void HandleUnitSkillInitCmd(int unitID, List<Ref<GameClient::SSkillData>> skills);
  void HandleUnitDisplayStateCmd(int unitID, int stateID, Text bodyMaterial);
  void HandleAddStateCmd(int targetID, Ref<GameClient::SkillState> state);
  void HandleRemoveStateCmd(int targetID, int stateID);
  void SetCurAttackHero(Ref<BattleHeroEntity> attackhero);  // the others look at it
  void TeamSkill(int attackHeroID, int defendHeroID, DamagesByHero targets, Text presentID, double time);
  void TeamSkillEnd();

 private:
  struct NewHero;  // one whose model is still to come
  void AddHero(Ref<NewHero> hero, Ref<GameObject> model);

  Map<int, Ref<BattleHero>> m_heroes = Map<int, Ref<BattleHero>>::New();
  List<int> m_deadHeros = List<int>::New();  // to be removed
  Ref<BattleUIMgr> m_uiSysMgr;
  Ref<AttackTargetEffectMgr> m_attackTarget;
  Ref<VNCameraMgr> m_cameraMgr;
};
