// What the client asks about a battle and the units in it.
#include "abi/AppearanceRecords.h"
#include "abi/BattleEnums.h"
#include "abi/BattleResults.h"
#include "abi/HeroEnums.h"
#include "abi/SocialRecords.h"
#include "clientdll/Exports.h"
#include "clientdll/battle/Battle.h"
#include "clientdll/social/players/People.h"

using namespace GameClient;

namespace {

// Answers nothing about a unit that isn't there.
template <class Question>
auto AskUnit(int client, int id, Question question) {
  using Answer = std::invoke_result_t<Question, Fight&, Unit&>;
  // Without a battle or such a unit the answer is an empty one of the question's own type: 0 for a
  // number or an address. A question whose own answer may be 0 can't be told apart from that,
  // which is why getUnitProp answers 1 for a unit that was found.
  return Ask(client, [&](Game& game) {
    Fight* fight = FightOf(game);
    Unit* unit = fight ? fight->Find(id) : nullptr;
    return unit ? question(*fight, *unit) : Answer();
  });
}

// The pointer leads into the unit's own list and not to a copy. Fight::Ask knows the first skill
// by its address, so a copy of it would count as another skill.
const Skill* FindSkill(const Unit& unit, int id) {
  for (const Skill& skill : unit.skills) {
    if (skill.row->skill_id_ == id) return &skill;
  }
  return nullptr;
}

}  // namespace

// The same soldiers fight in many stages, in each of them as well as it needs. The client asks only who,
// right after it has looked at a stage.
static int lookedAt = 0;
// There is one such number for all, and the latest look replaces it.
void LookAt(int field) {
  lookedAt = field;
}
// Answers 0 if the stage is unknown or names no such fighter. The next call writes over the record
// that this one has shown.
Address getAIExData(int card_sid) {
  static Place place;  // read at once
  Ref<StageRow> stage = stages.Get(lookedAt);
  if (!stage) return 0;
  auto fighters = CopyUntilNull<SFightFieldArmysData>(stage->armys_hint_);
  // The allies come after the enemies, so for somebody who is on both sides the entry of the
  // enemies is found first.
  fighters.AddRange(CopyUntilNull<SFightFieldArmysData>(stage->allies));
  for (auto army : fighters) {
    if (army->army_id_ != card_sid) continue;
    auto enemy = New<AIExData>();
    enemy->level_ = static_cast<std::uint8_t>(stage->enemy_level);
    enemy->star_level_ = army->card_star_level_;
    enemy->official_rank_ = army->card_official_rank_;
    return place.Show(enemy);
  }
  return 0;
}

// Levels count from 1 and rows from 0: level 3 asks for row 2.
Address RowOf(const Skill& skill) {
  return getSSkillData(skill.row->skill_id_, skill.level - 1);
}

// What would be in vain can't be chosen, unless it is for later in the round.
int canCastSkill(int local_client_id, int unit_id, int skill_raw_id) {
  bool isForLater = Ask(local_client_id, [](Game& game) { return PlanOf(game).secondsToChoose > 0; });
  return AskUnit(local_client_id, unit_id, [=](Fight& fight, Unit& unit) {
    const Skill* skill = FindSkill(unit, skill_raw_id);
    // A skill that the unit hasn't got is answered with NotNow. That also keeps the next line from
    // following a null pointer, as it looks at the skill only after CanCast.
    Fight::Answer answer = skill ? fight.Ask(unit, *skill) : Fight::NotNow;
    bool isInVain = answer == Fight::CanCast && !isForLater && !fight.IsOfUse(unit, *skill);
    return static_cast<int>(isInVain ? Fight::NotNow : answer);
  });
}
// The first skill is the plain attack, which Enter gives to every unit before any other.
Address getDefaultSkill(int local_client_id, int unit_id) {
  return AskUnit(local_client_id, unit_id, [](Fight&, Unit& unit) { return RowOf(unit.skills[0]); });
}
int getSkillTargets(int local_client_id, int unit_id, int skill_id, int& count, Slots<Address, 12> targets) {
  // Set before the unit is looked for, so that the count is right even when there is none.
  count = 0;
  return AskUnit(local_client_id, unit_id, [&](Fight& fight, Unit& unit) {
    // Each target needs a place of its own: in a shared one the next target would write over the
    // last.
    static std::array<Place, 12> places;  // read at once
    const Skill* skill = FindSkill(unit, skill_id);
    if (!skill) return 0;
    for (Unit* other : fight.Targets(unit, *skill)) {
      auto target = New<SSkillTarget>();
      target->target_id_ = other->id;
      // The mark goes by the skill and not by the side. So the friends whom a confused unit may
      // strike with a skill against enemies are marked as foes.
      target->target_type_ =
          skill->row->target_type_ == ETargetType_Enemy ? TargetMark::Foe : TargetMark::Friend;
      targets[count] = places[count].Show(target);
      ++count;
    }
    return count;
  });
}

// Answers 0 for success and -1 if there is no such unit; prop_val is then left as it was.
int getUnitProp(int local_client_id, int unit_id, const char* prop_name, double& prop_val) {
  constexpr int found = 1;
  return AskUnit(local_client_id, unit_id,
                 [&](Fight&, Unit& unit) {
                   int property = PropertyOf(prop_name);
                   // Health is what is left of it at the moment, and the level belongs to the
                   // fighter. Everything else goes through Get, which counts in the states that
                   // the unit bears.
                   if (property == Hp) {
                     prop_val = unit.hp;
                   } else if (property == Level) {
                     prop_val = unit.fighter.level;
                   } else {
                     prop_val = unit.Get(static_cast<Property>(property));
                   }
                   return found;
                 })
             ? 0
             : -1;
}

// How the order of the round marks a unit.
int isSkipUnitRound(int local_client_id, int unit_id) {
  return AskUnit(local_client_id, unit_id, [](Fight&, Unit& unit) -> int {
    // The first that fits wins: a unit both stunned and confused is marked as stunned, and a dead
    // one as left out whatever it bears.
    return !unit.IsAlive()                    ? TurnMark::LeftOut
           : unit.IsStunned()                 ? TurnMark::Stunned
           : unit.Has(StateEffect::Confusion) ? TurnMark::Confused
           : unit.Has(StateEffect::Seal)      ? TurnMark::Sealed
                                              : TurnMark::None;
  });
}
// It counts for blows, and friends are healed.
int getKindomRelation(int local_client_id, int unit_id, int target_id) {
  return AskUnit(local_client_id, unit_id, [=](Fight& fight, Unit& unit) {
    Unit* target = fight.Find(target_id);
    // A target that isn't there gives no relation, and neither does a friend, unless the unit is
    // confused and may strike him.
    bool isStruck = target && (target->side != unit.side || unit.Has(StateEffect::Confusion));
    return isStruck ? RelationOf(unit, *target) : static_cast<int>(EForceRelationType_None);
  });
}
int getShowHun(int local_cleint_id, int uint_id) {
  return AskUnit(local_cleint_id, uint_id, [](Fight&, Unit& unit) {
    return heroes.Get(unit.fighter.hero)->monster_type_ >= EMonsterType_Hero ? 1 : 0;
  });
}
// Both sides of a live duel see it at one speed.
int isFieldNeedLockAccelerate(int field_type) {
  return field_type == ESceneType_MatchPvp;
}
int getFightPointRoundMax(int) {
  return Fight::mostRage;
}

// How the other player's own hero is dressed.
Address getPveTargetData(int local_client_id) {
  return Ask(local_client_id, [](Game& game) -> Address {
    static Place place;  // read at once
    Ref<Person> rival = PersonOf(PlanOf(game).rival);
    // A battle without another player, such as one whose rival isn't found, has nobody to dress.
    if (!rival) return 0;
    auto seen = LocatedInfoOf(game, *rival);
    auto look = New<SProxyFashion>();
    look->pro_id_ = seen->prof_;
    look->wing_id_ = seen->wingId_;
    look->fashion_id_ = seen->fashioId_;
    look->hair_id_ = seen->hair_plant_id_;
    look->hair_color_ = seen->custom_hair_color_;
    look->body_id_ = seen->body_plant_id_;
    look->body_color_ = seen->custom_body_color_;
    return place.Show(look);
  });
}

// The record holds the addresses of its states, so each of these has a place of its own beside the
// one of the record.
Address getBuffInfo(int local_cleint_id, int uint_id) {
  return AskUnit(local_cleint_id, uint_id, [](Fight& fight, Unit& unit) {
    static Place place;  // read at once
    static std::array<Place, 10> states;
    auto info = New<SkillBuffData>();
    double most = unit.Get(HpMax);  // it may have a part of a point, which health hasn't
    // With an HpMax of 1000.6 a whole unit has 1001 points. The smaller of the two is taken and
    // both are cut to 1000, so the bar isn't more than full. The same holds while a state lowers
    // HpMax.
    info->m_nCurHP = static_cast<int>(std::min(unit.hp, most));
    info->m_nMaxHP = static_cast<int>(most);
    // What is set aside for skills already chosen is taken off.
    info->m_nCurEnergy = fight.Rage(unit.side);
    info->m_nMaxEnergy = Fight::mostRage;
    // The record is filled with the first ten states at most; further ones aren't shown.
    for (std::size_t i = 0; i < std::min(unit.states.size(), states.size()); ++i) {
      auto state = New<BuffStateData>();
      const StateRow& row = *unit.states[i].row;
      state->m_strName = row.stateName_;
      state->m_strDesc = row.desc;
      state->m_strIcon = row.icon_;
      state->m_isDebuff = row.isBad;
      state->m_nRound = unit.states[i].left;
      info->m_buffSate[i] = states[i].Show(state);
    }
    return place.Show(info);
  });
}

// --- What the client loads beforehand.

int getFieldUnits(int local_client_id, int field_sid, Slots<int, 32> src_units, Slots<int, 32> tar_units) {
  return Ask(local_client_id, [&](Game& game) {
    const BattlePlan& plan = PlanOf(game);
    auto field = CopyNative<SFightFieldData>(plan.field);
    // The plan may be for another field than the one asked about. Then nothing is written.
    if (!field || field->field_id_ != field_sid) return 0;
    int count = 0, enemies = 0;
    for (const Fighter& fighter : plan.own) src_units[count++] = fighter.hero;
    for (const Fighter& fighter : plan.enemies) tar_units[enemies++] = fighter.hero;
    // The later waves are listed right behind the first, so that they are loaded before they are
    // called.
    for (const auto& wave : plan.reinforcements) {
      for (const Fighter& fighter : wave) tar_units[enemies++] = fighter.hero;
    }
    // Only the player's own are counted in the answer, not the enemies.
    return count;
  });
}
int getFieldSkills(int local_client_id, int field_sid, Slots<int, 10> skills) {
  return Ask(local_client_id, [&](Game& game) {
    auto field = CopyNative<SFightFieldData>(PlanOf(game).field);
    Fight* fight = FightOf(game);
    if (!fight || !field || field->field_id_ != field_sid) return 0;
    int count = 0;
    for (Unit* unit : fight->Units()) {
      for (const Skill& skill : unit->skills) {
        // Goes through the units in the order they joined and stops filling at ten. A skill that
        // two heroes share is listed twice.
        if (unit->side == ownSide && count < 10) skills[count++] = skill.row->skill_id_;
      }
    }
    return count;
  });
}
// Answers 0 if the stage has a boss and -1 if not, and then leaves both numbers alone. Of several
// bosses the first counts.
int getFieldBossId(int field_sid, int& boss_id, int& stage_num) {
  Ref<StageRow> stage = stages.Get(field_sid);
  if (!stage) return -1;
  for (auto army : CopyUntilNull<SFightFieldArmysData>(stage->armys_hint_)) {
    if (!army->boss_flag_) continue;
    boss_id = army->army_id_;
    stage_num = 1;
    return 0;
  }
  return -1;
}
int getFieldBossSkills(int field_sid, int, Slots<int, 5> skills) {
  int boss = 0, bossStages = 0, count = 0;
  // Success is 0, so this is the way out for a stage without a boss.
  if (getFieldBossId(field_sid, boss, bossStages)) return -1;
  for (int skill : heroes.Get(boss)->skills) {
    // Empty slots are passed over and leave no gap: 11, 0, 13 is told as 11, 13.
    if (skill) skills[count++] = skill;
  }
  return 0;
}
