// PlayersTurn: what each hero can cast and when, what the player chooses for the one whose turn it is, and
// whom it hits. The battle tells it what the native library says, and on whom the finger is.
#pragma once

#include "abi/Types.h"
#include "engine/base/Map.h"

class BattleCharactorMgr;
class BattleHero;
class BattleUIMgr;

class PlayersTurn : public Shared {
 public:
  using Skill = Ref<GameClient::SSkillData>;
  static constexpr int wholeBody = -1;

  explicit PlayersTurn(Ref<BattleCharactorMgr> heroes);
  void SetHud(Ref<BattleUIMgr> hud);  // none while there are no screens

  // --- The heroes' skills, and for how many rounds each still rests.
  void AddHero(int hero);
  void RemoveHero(int hero);
  void SetSkills(int hero, List<Skill> skills);
  void SetRest(int hero, int skill, int rounds);
  void CountRound();
  void ShowRests();

  // --- The turn.
  bool Begin(int hero);  // false when there is nothing to choose from, or nowhere to choose it
  void Choose(int skill);
  void ForgetSkill() { m_skill = nullptr; }
  void ClearTargets();

  // --- Whom the finger is on, or none. A boss may be hit at one of its parts.
  void Aim(Ref<BattleHero> hero, int part = wholeBody);
  void ForgetAim();
  Ref<BattleHero> Aimed() const;
  int LastAimed() const { return m_aimedId; }  // also when the next turn has begun
  bool CanStrike() const;
  bool Strike();  // false when the skill hits only others
  void Strike(int hero);

 private:
  bool Offer();
  bool IsNeeded(const Skill& skill) const;
  void FindTargets(int skill);

  Ref<BattleCharactorMgr> m_heroes;
  Ref<BattleUIMgr> m_hud;
  Map<int, List<Skill>> m_skills;
  Map<int, Map<int, int>> m_rests;  // rounds by skill

  int m_hero = 0;
  Skill m_skill;
  List<Ref<GameClient::SSkillTarget>> m_targets;
  Ref<BattleHero> m_aimed;
  int m_aimedId = -1, m_part = wholeBody;
};
