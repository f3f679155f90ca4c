// EffectMgr: shows the effects of skills. The battle tells what happens, and each effect that the tables have
// for it starts and ends by the battle's clock. There is one for all battles; outside of one it shows
// nothing.
//
// An effect begins with the first frame after its time and then has its full length, however late that frame
// was.
#pragma once

#include "abi/Types.h"
#include "engine/base/List.h"

class BattleCharactorMgr;
class BattleHeroEntity;
class BattleSceneMgr;
class BattleUIMgr;
class EffectBase;
class EffectFactory;
class PrefabEffectFactory;
class VNCameraMgr;
struct EffectCast;
struct EffectInfoBase;

class EffectMgr : public Shared {
 public:
  using Hero = Ref<BattleHeroEntity>;
  using Heroes = List<Ref<BattleHeroEntity>>;  // may be none
  using Skill = Ref<GameClient::SSkillData>;

  EffectMgr();

  // A battle begins. The lists name the templates and sounds that its skills use, to be made ready.
  void Initiate(Ref<BattleSceneMgr> sceneMgr, Ref<VNCameraMgr> cameraMgr,
                Ref<BattleCharactorMgr> charactorMgr, Ref<BattleUIMgr> battleUISys, List<Text> prefabEffects,
                List<Text> audioEffects);
  void UpdateEffectMgr(double time);
  void EndSince(double time);  // those that have begun since then end with this frame
  void ClearEffects();         // ends all that run
  void Uninitiate();           // the battle is over

  Ref<PrefabEffectFactory> GetPrefabFactory() const;  // none outside of battles

  void ReadAhead(const Skill& skillData);  // the pictures of what will be drawn over its blow

  // --- What happens. Times are the battle clock's.
  void SkillHappend(Hero source, Hero target, Heroes targets, Skill skillData, double skillStartTime);
  void DamageHappend(Hero source, Hero target, Heroes targets, Skill skillData,
                     List<Ref<GameClient::DamageShowData>> damages, double damageTime);
  void TeamSkillHappened(Hero attackHero, Hero target, Heroes targets, bool localAttack, Text presentID,
                         double time);
  void SkillTypeSet(Hero source, int skillType, double skillStartTime);  // a hero begins a movement
  void SetEventList(Hero source, Hero target, Heroes targets, List<Ref<EffectInfoBase>> eventList,
                    double skillStartTime);

 private:
  void Add(const Ref<EffectInfoBase>& info, const EffectCast& cast, double since);
  void Sort();

  Ref<EffectFactory> m_effectFactory;
  List<Ref<EffectBase>> m_effects = List<Ref<EffectBase>>::New();  // the earliest first
  int m_skillsShown = 0;
};
