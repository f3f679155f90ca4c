/*
 * Leads the player through one hero's turn, from the skills on offer to the order to strike. Begin
 * offers the skills and chooses one, and each choice looks up its targets anew; Aim then names who
 * is meant, and Strike hands hero, skill, target and part to VornCore. The rests of all heroes are
 * kept beside this and shown again when they are set. Without a hud no turn begins, but the rests
 * are still kept.
 */
#include "game/battle/flow/PlayersTurn.h"

#include "abi/BattleRecords.h"
#include "abi/BattleResults.h"
#include "abi/HeroRecords.h"
#include "engine/base/Math.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/battle/hud/BattleUIMgr.h"
#include "game/core/VornCore.h"
#include "game/native/config/BattleData.h"
#include "game/native/model/BattleUnits.h"

using namespace GameClient;

PlayersTurn::PlayersTurn(Ref<BattleCharactorMgr> heroes)
    : m_heroes(heroes), m_skills(m_skills.New()), m_rests(m_rests.New()), m_targets(m_targets.New()) {}

void PlayersTurn::SetHud(Ref<BattleUIMgr> hud) {
  m_hud = hud;
}

// --- The skills.

void PlayersTurn::AddHero(int hero) {
  // This empty entry has to be there before SetSkills, which sets rests only for a hero it finds
  // here.
  m_rests.Set(hero, Map<int, int>::New());
  ShowRests();
}

void PlayersTurn::RemoveHero(int hero) {
  m_rests.Remove(hero);
  m_skills.Remove(hero);
}

void PlayersTurn::SetSkills(int hero, List<Skill> skills) {
  m_skills.Set(hero, skills);
  if (auto rests = m_rests.Find(hero)) {
    // All start at 0 again, so a rest that is still running has to be told by SetRest afterwards.
    rests.Clear();
    for (auto skill : skills) {
      if (skill) rests.Set(skill->skill_id_, 0);
    }
  }
  ShowRests();
}

void PlayersTurn::SetRest(int hero, int skill, int rounds) {
  m_rests.At(hero).Set(skill, rounds);
  ShowRests();
}

void PlayersTurn::CountRound() {
  constexpr int mostRounds = 99;
  for (auto [hero, skills] : m_rests) {
    // From 3 to 2, while 0 stays 0. Nothing is shown here; the hud learns of it with the next
    // ShowRests, as in Begin.
    for (auto [skill, left] : skills) skills.Set(skill, Clamp(left - 1, 0, mostRounds));
  }
}

void PlayersTurn::ShowRests() {
  if (m_hud) m_hud->HandleCoolDownCmd(m_rests);
}

// --- The turn.

bool PlayersTurn::Begin(int hero) {
  m_hero = hero;
  if (!m_hud) return false;
  m_hud->SetCurSkillHeroID(hero);
  // False, too, when the hero has neither a usual skill nor any other to offer.
  if (m_skills.Contains(hero) && !Offer()) return false;
  ShowRests();
  return true;
}

// Friends are helped first only when one of them has lost much, or whoever touches an enemy would do so in
// vain.
bool PlayersTurn::IsNeeded(const Skill& skill) const {
  constexpr double much = 0.3;
  if (skill->target_type_ != ETargetType_Friend) return true;
  return m_heroes->GetMyTeamHeroIdList().FindIndex([this](int id) {
    auto properties = m_heroes->GetHero(id)->GetHeroEntity()->GetHeroProperty();
    // Of 1000 points, 650 left call for help, 750 do not.
    return properties->Get(BattleHeroPropertyType::hp_) <
           (1 - much) * properties->Get(BattleHeroPropertyType::hp_max_);
  }) >= 0;
}

// The last one that can be cast is chosen at first, else the usual one.
bool PlayersTurn::Offer() {
  auto skills = m_skills[m_hero];
  m_skill = getDefaultSkill(m_hero);
  m_hud->ShowSkillIcons(true);
  if (!m_skill && !skills.Count()) return false;
  if (!m_skill) m_skill = skills.First();
  m_hud->SetSkils(skills, m_skill);
  int chosen = m_skill->skill_id_;
  for (auto skill : skills) {
    int refusal = canCastSkill(m_hero, skill->skill_id_);
    m_hud->SkillAvailable(skill, refusal);
    // Later ones overwrite earlier ones: if the second and third can be cast, but the third would
    // help friends who are well, the second is chosen.
    if (!refusal && IsNeeded(skill)) chosen = skill->skill_id_;
  }
  Choose(chosen);
  // Choose leaves everything as it was when it refuses, so the targets of the skill that stays are
  // looked up here.
  FindTargets(m_skill->skill_id_);
  return true;
}

void PlayersTurn::Choose(int skill) {
  // What cannot be cast, or is not among the hero's skills, changes neither the skill nor the
  // targets.
  if (canCastSkill(m_hero, skill) != SkillAnswer::CanCast) return;
  auto skills = m_skills.Find(m_hero);
  auto chosen = skills ? skills.Find([=](const Skill& known) { return known->skill_id_ == skill; }) : nullptr;
  if (!chosen) return;
  m_skill = chosen;
  if (m_hud) m_hud->SkillSelected(chosen);
  FindTargets(skill);
}

// --- The targets.

void PlayersTurn::FindTargets(int skill) {
  // Whoever was aimed at belonged to the former targets; until Aim is called again, CanStrike says
  // no.
  m_aimed = nullptr;
  m_targets = getSkillTargets(m_hero, skill);
  if (!m_hud) return;
  m_hud->SetSkillTarget(m_hero, skill, m_targets);
  auto first = m_targets.Count() ? m_heroes->GetHero(m_targets.First()->target_id_) : nullptr;
  if (first) m_hud->SetGuideTarget(first);
}

void PlayersTurn::ClearTargets() {
  m_targets.Clear();
  if (m_hud) m_hud->ClearTarget();
}

void PlayersTurn::Aim(Ref<BattleHero> hero, int part) {
  m_aimed = hero;
  m_aimedId = hero ? hero->GetHeroEntity()->m_heroID : -1;
  m_part = part;
}
void PlayersTurn::ForgetAim() {
  m_aimed = nullptr;
}
Ref<BattleHero> PlayersTurn::Aimed() const {
  return m_aimed;
}

bool PlayersTurn::CanStrike() const {
  return m_aimed && m_skill;
}

// Ask CanStrike first, as both the aim and the skill are used unchecked. False means that there
// are targets, but not this one; with no targets at all it is true, though no attack is sent.
bool PlayersTurn::Strike() {
  auto entity = m_aimed->GetHeroEntity();
  auto isAimed = [&](const auto& target) { return target->target_id_ == entity->m_heroID; };
  if (m_targets.FindIndex(isAimed) < 0) return m_targets.Count() == 0;
  if (m_part == wholeBody) m_heroes->PlayAttackTargetEffect(entity->GetPosition());
  VornCore::SkillAttack(m_hero, m_skill->skill_id_, m_aimedId, m_part);
  return true;
}

// Goes past aim and targets: the hero named is struck with the present skill, or with 0 if there
// is none.
void PlayersTurn::Strike(int hero) {
  VornCore::SkillAttack(m_hero, m_skill ? m_skill->skill_id_ : 0, hero, 0);
}
