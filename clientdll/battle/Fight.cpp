#include "clientdll/battle/Fight.h"

#include <algorithm>

#include "abi/BattleEnums.h"

#include "engine/base/RecordTables.h"

#include "clientdll/battle/Fight.inc"

using namespace GameClient;

namespace {

constexpr int rageAtStart = 2, rageOfAttack = 1, rageOfRound = 1;
constexpr double criticalShare = 1.5, advantage = 1.2;
constexpr double luckLow = 0.95, luckHigh = 1.05;
constexpr double savingPercent = 40;
constexpr double healEnough = 0.7;  // who has lost less needs no healer

Table<StateRow> states("states", {"state_sid_"});

bool IsInFront(const Unit& unit) {
  return unit.fighter.slot < 10;
}

std::unique_ptr<Unit> Enter(const Fighter& fighter, int id, int side) {
  auto unit = std::make_unique<Unit>();
  unit->id = id;
  unit->side = side;
  unit->fighter = fighter;
  Figures& figures = unit->fighter.figures;
  Ref<HeroRow> hero = heroes.Get(fighter.hero);
  unit->skills.push_back({skills.Get(hero->skills[0])});
  for (std::size_t slot = 0; slot < fighter.skills.size(); ++slot) {
    int id = fighter.lent[slot] ? fighter.lent[slot] : hero->skills[slot + 1];
    Skill skill = {skills.Get(id), fighter.skills[slot]};
    if (!skill.row || !skill.level) continue;
    if (skill.row->isActive_) {
      unit->skills.push_back(skill);
    } else {
      figures[skill.row->property] +=
          skill.row->adds ? SkillPower(skill.row, skill.level - 1)
                          : figures[skill.row->property] * SkillPower(skill.row, skill.level - 1) / 100;
    }
  }
  unit->hp = std::max(std::round(figures[HpMax] * fighter.health), 1.0);
  return unit;
}

bool Happens(double percent) {
  return RandomFloat(0, 100) < percent;
}

}  // namespace

// --- Units.

double Unit::Get(Property property) const {
  double share = 1;
  for (const State& state : states) {
    if (state.row->property == property) share += state.row->share;
  }
  return fighter.figures[property] * std::max(share, 0.0);
}

bool Unit::IsStunned() const {
  return std::any_of(states.begin(), states.end(), [](const State& state) { return state.row->stuns; });
}

// Fire beats wind, wind beats water, water beats fire.
int RelationOf(const Unit& unit, const Unit& target) {
  auto elementOf = [](const Unit& unit) -> int { return heroes.Get(unit.fighter.hero)->attribute_id_; };
  int mine = elementOf(unit), other = elementOf(target);
  auto beats = [](int element) { return element % ECardArrtibuteType_Water + 1; };
  if (mine < ECardArrtibuteType_Fire || mine > ECardArrtibuteType_Water) return EForceRelationType_None;
  if (beats(mine) == other) return EForceRelationType_Enhance;
  bool isWorse =
      other >= ECardArrtibuteType_Fire && other <= ECardArrtibuteType_Water && beats(other) == mine;
  return isWorse ? EForceRelationType_Weaken : EForceRelationType_None;
}

Fight::Fight(const std::vector<Fighter>& own, const std::vector<Fighter>& enemies) {
  m_rage.fill(rageAtStart);
  Join(own, ownSide);
  Join(enemies, enemySide);
}

std::vector<Unit*> Fight::Join(const std::vector<Fighter>& fighters, int side) {
  std::vector<Unit*> joined;
  for (const Fighter& fighter : fighters) {
    m_units.push_back(Enter(fighter, ++m_lastUnit[side], side));
    joined.push_back(m_units.back().get());
  }
  return joined;
}

std::vector<Unit*> Fight::Units() {
  std::vector<Unit*> units;
  for (auto& unit : m_units) units.push_back(unit.get());
  return units;
}

Unit* Fight::Find(int id) {
  for (auto& unit : m_units) {
    if (unit->id == id) return unit.get();
  }
  return nullptr;
}

int Fight::Alive(int side) const {
  return static_cast<int>(std::count_if(m_units.begin(), m_units.end(),
                                        [=](auto& unit) { return unit->side == side && unit->IsAlive(); }));
}

int Fight::Rage(int side) const {
  int rage = m_rage[side];
  for (auto& unit : m_units) {
    if (unit->side == side && unit->IsAlive() && unit->chosen) rage -= unit->chosen->row->cost_angry_;
  }
  return rage;
}

void Fight::GainRage(int side, int by) {
  m_rage[side] = std::clamp(m_rage[side] + by, 0, mostRage);
}

// --- Rounds.

void Fight::BeginRound() {
  ++m_round;
  if (m_round > 1) {
    for (int side : {ownSide, enemySide}) GainRage(side, rageOfRound);
  }
  for (Unit* unit : Units()) {
    unit->hasActed = false;
    unit->chosen = nullptr;
    for (auto& [skill, left] : unit->cooldowns) left = std::max(left - 1, 0);
  }
}

std::vector<Unit*> Fight::Waiting() {
  std::vector<Unit*> order = Units();
  std::erase_if(order, [](Unit* unit) { return unit->hasActed || !unit->IsAlive(); });
  std::stable_sort(order.begin(), order.end(),
                   [](Unit* a, Unit* b) { return a->Get(Speed) > b->Get(Speed); });
  return order;
}

Unit* Fight::Next() {
  std::vector<Unit*> waiting = Waiting();
  if (waiting.empty()) return nullptr;
  waiting[0]->hasActed = true;
  return waiting[0];
}

std::vector<State> Fight::Suffer(Unit& unit) {
  std::vector<State> harmful;
  for (State& state : unit.states) {
    --state.left;
    if (!state.damage) continue;
    unit.hp = std::clamp(unit.hp - state.damage, 0.0, std::round(unit.fighter.figures[HpMax]));
    harmful.push_back(state);
  }
  return harmful;
}

std::vector<State> Fight::Recover(Unit& unit) {
  auto ended = std::stable_partition(unit.states.begin(), unit.states.end(),
                                     [](const State& state) { return state.left > 0; });
  std::vector<State> gone(ended, unit.states.end());
  unit.states.erase(ended, unit.states.end());
  return gone;
}

bool Fight::Play(int mostRounds) {
  while (!IsOver()) {
    bool isRoundOver = !m_round || Waiting().empty();
    if (isRoundOver && m_round >= mostRounds) break;
    if (isRoundOver) BeginRound();
    Unit* unit = Next();
    bool isStunned = unit->IsStunned();
    Suffer(*unit);
    Recover(*unit);
    if (!unit->IsAlive() || isStunned) continue;
    const Skill& skill = Choose(*unit);
    if (Unit* target = ChooseTarget(*unit, skill)) Cast(*unit, skill, target);
  }
  return Alive(ownSide) && !Alive(enemySide);
}

// --- Skills.

Fight::Answer Fight::Ask(const Unit& unit, const Skill& skill) const {
  if (!unit.IsAlive() || unit.IsStunned()) return NotNow;
  auto cooldown = unit.cooldowns.find(skill.row->skill_id_);
  if (cooldown != unit.cooldowns.end() && cooldown->second > 0) return CoolsDown;
  return Rage(unit.side) < skill.row->cost_angry_ ? NoRage : CanCast;
}

// Who fights hand to hand doesn't get past the front.
std::vector<Unit*> Fight::Targets(const Unit& unit, const Skill& skill) {
  bool isFriendly = skill.row->target_type_ != ETargetType_Enemy;
  std::vector<Unit*> targets;
  for (Unit* other : Units()) {
    bool isMeant = skill.row->target_type_ == ETargetType_Self ? other == &unit
                                                               : (other->side == unit.side) == isFriendly;
    if (isMeant && other->IsAlive()) targets.push_back(other);
  }
  bool isFrontOpen =
      std::none_of(targets.begin(), targets.end(), [](Unit* unit) { return IsInFront(*unit); });
  if (!isFriendly && skill.row->isClose && !isFrontOpen) {
    std::erase_if(targets, [](Unit* unit) { return !IsInFront(*unit); });
  }
  return targets;
}

// Whoever can bring a friend back does. Else it is the strongest skill that can be cast; now and then the
// rage is saved for a stronger one.
const Skill& Fight::Choose(Unit& unit) {
  if (m_luck) SeedRandom(m_luck++);
  for (const Skill& skill : unit.skills) {
    if (skill.row->revives > 0 && HasFallen(unit.side) && Ask(unit, skill) == CanCast) return skill;
  }
  for (std::size_t i = unit.skills.size(); i-- > 1;) {
    const Skill& skill = unit.skills[i];
    Answer answer = Ask(unit, skill);
    if (answer == NoRage && Happens(savingPercent)) break;
    if (answer != CanCast) continue;
    bool heals = skill.row->target_type_ == ETargetType_Friend;
    Unit* target = ChooseTarget(unit, skill);
    if (!heals || (target && target->hp < healEnough * target->fighter.figures[HpMax])) return skill;
  }
  return unit.skills[0];
}

// The weakest.
Unit* Fight::ChooseTarget(Unit& unit, const Skill& skill) {
  auto targets = Targets(unit, skill);
  auto shareOf = [](Unit* unit) { return unit->hp / unit->fighter.figures[HpMax]; };
  auto weakest = std::min_element(targets.begin(), targets.end(),
                                  [&](Unit* a, Unit* b) { return shareOf(a) < shareOf(b); });
  return weakest == targets.end() ? nullptr : *weakest;
}

std::vector<Unit*> Fight::Reach(const Skill& skill, Unit* target) {
  std::vector<Unit*> reached = {target};
  for (Unit* other : Units()) {
    if (other == target || other->side != target->side || !other->IsAlive()) continue;
    bool isSameRow = IsInFront(*other) == IsInFront(*target);
    bool isSameColumn = other->fighter.slot % 10 == target->fighter.slot % 10;
    if (skill.row->reach == SkillReach::All || (skill.row->reach == SkillReach::Row && isSameRow) ||
        (skill.row->reach == SkillReach::Column && isSameColumn)) {
      reached.push_back(other);
    }
  }
  return reached;
}

// What gets past the defence.
double Fight::Damage(const Unit& unit, const Skill& skill, const Unit& target, double strength) {
  bool isMagic = skill.row->isMagic;
  double attack = unit.Get(isMagic ? Magic : Attack);
  double pierced = 1 - std::min(unit.Get(isMagic ? MagicPierce : Pierce) / 100, 1.0);
  double defence = target.Get(isMagic ? MagicDefence : Defence) * pierced;
  strength *= attack / (attack + defence);
  if (int relation = RelationOf(unit, target)) {
    strength *= relation == EForceRelationType_Enhance ? advantage : 1 / advantage;
  }
  return strength * std::max(1 + (unit.Get(MoreDamage) - target.Get(LessDamage)) / 100, 0.1);
}

Blow Fight::Strike(const Unit& unit, const Skill& skill, Unit& target) {
  Blow blow(target);
  double attack = unit.Get(skill.row->isMagic ? Magic : Attack);
  double strength = attack * SkillPower(skill.row, skill.level - 1) / 100 * RandomFloat(luckLow, luckHigh);
  if (skill.row->target_type_ != ETargetType_Enemy) {
    blow.damage = -std::round(strength * (1 + unit.Get(HealEffect) / 100));
  } else if (Happens(target.Get(Dodge) - std::max(unit.Get(Hit) - 100, 0.0))) {
    blow.result = ESkillResult_MISSING;
    return blow;
  } else {
    if (Happens(unit.Get(Critical) + skill.row->critical - target.Get(AntiCritical) / 2)) {
      blow.result = ESkillResult_CRITICAL;
      strength *= criticalShare;
    }
    blow.damage = std::max(std::round(Damage(unit, skill, target, strength)), 1.0);
  }
  target.hp = std::clamp(target.hp - blow.damage, 0.0, std::round(target.fighter.figures[HpMax]));
  if (skill.row->cures) Remove(blow, [](const State& state) { return state.row->isBad; });
  if (Happens(skill.row->state_chance)) Bring(unit, blow, skill.row->state, skill.row->state_rounds);
  return blow;
}

// Once brought again, a state starts anew.
void Fight::Bring(const Unit& unit, Blow& blow, int state, int rounds) {
  Ref<StateRow> row = states.Get(state);
  if (!row || !blow.target->IsAlive()) return;
  Remove(blow, [&](const State& old) { return old.row == row; });
  double damage = std::round(std::max(unit.Get(Attack), unit.Get(Magic)) * row->damage);
  blow.brought.push_back({++m_lastState, row, unit.id, rounds, damage});
  blow.target->states.push_back(blow.brought.back());
}

Blow Fight::Change(Unit& unit, int state, int rounds) {
  Blow blow(unit);
  Bring(unit, blow, state, rounds);
  return blow;
}

template <class Test>
void Fight::Remove(Blow& blow, Test test) {
  std::copy_if(blow.target->states.begin(), blow.target->states.end(), std::back_inserter(blow.removed),
               test);
  std::erase_if(blow.target->states, test);
}

bool Fight::HasFallen(int side) const {
  return std::any_of(m_units.begin(), m_units.end(),
                     [=](auto& unit) { return unit->side == side && !unit->IsAlive(); });
}

bool Fight::CanReturn(const Unit& fallen) {
  return std::any_of(m_units.begin(), m_units.end(), [&](auto& unit) {
    return unit->side == fallen.side &&
           std::any_of(unit->skills.begin(), unit->skills.end(),
                       [](const Skill& skill) { return skill.row->revives > 0; });
  });
}

// Who fell first; it acts again in the next round.
void Fight::Revive(const Unit& unit, const Skill& skill, std::vector<Blow>& blows) {
  for (Unit* fallen : Units()) {
    if (fallen->side != unit.side || fallen->IsAlive()) continue;
    fallen->hp = std::round(fallen->fighter.figures[HpMax] * skill.row->revives);
    fallen->hasActed = true;
    blows.emplace_back(*fallen);
    blows.back().isBack = true;
    return;
  }
}

std::vector<Blow> Fight::Cast(Unit& unit, const Skill& skill, Unit* target) {
  GainRage(unit.side, &skill == &unit.skills[0] ? rageOfAttack : -skill.row->cost_angry_);
  if (skill.row->cooldown_round_) unit.cooldowns[skill.row->skill_id_] = skill.row->cooldown_round_;
  std::vector<Blow> blows;
  for (Unit* reached : Reach(skill, target)) {
    blows.push_back(Strike(unit, skill, *reached));
    if (!reached->IsAlive()) GainRage(unit.side, skill.row->rage);
  }
  if (skill.row->revives > 0) Revive(unit, skill, blows);
  for (Unit* friendly : Units()) {
    if (!skill.row->help || friendly->side != unit.side || !friendly->IsAlive()) continue;
    blows.emplace_back(*friendly);
    Bring(unit, blows.back(), skill.row->help, skill.row->state_rounds);
  }
  return blows;
}
