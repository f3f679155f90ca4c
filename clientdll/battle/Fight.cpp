/*
 * Settles a battle by its rules without showing anything, and hands back blows and states that say
 * what has changed. Enter turns a fighter into a unit. A round starts with BeginRound; then Next
 * picks who acts, Suffer hurts it, Cast carries out its skill, Bleed hurts it again and Recover
 * counts its states down. Cast goes through Reach and Strike to Heal or Harm, and on to Bring for
 * states. Play runs all this by itself, while Battle calls the parts one at a time. They share the
 * units, the rage of both sides and m_acting, which is set from Next to Recover.
 */
#include "clientdll/battle/Fight.h"

#include <algorithm>

#include "abi/BattleEnums.h"

#include "engine/base/RecordTables.h"

#include "clientdll/battle/Fight.inc"

using namespace GameClient;

namespace {

constexpr int rageOfAttack = 1, rageOfRound = 1;
// Who has the better element strikes 1.2 times as hard, and who has the worse one is divided by
// it, to about 0.83.
constexpr double criticalShare = 1.5, advantage = 1.2;
constexpr double surely = 100;  // hits everybody who doesn't dodge
constexpr double luckLow = 0.95, luckHigh = 1.05;
constexpr double savingPercent = 40;
constexpr double healEnough = 0.7;  // who has lost less needs no healer
constexpr double parriedShare = 0.5;
constexpr double coveredShare = 0.5;
constexpr double misplacedShare = 0.3, exposedShare = 2.8;  // of what is given and taken in the wrong row
constexpr int strikesBack = 4;                              // a skill
constexpr int inspires = 4, makesWise = 8, ragingRounds = 3;

Table<StateRow> states("states", {"state_sid_"}, {NamesIn<StateEffect>("effect")});

// The first digit is the row and the last the column: slot 2 stands in front, and slot 12 right
// behind it.
bool IsInFront(const Unit& unit) {
  return unit.fighter.slot < 10;
}

std::unique_ptr<Unit> Enter(const Fighter& fighter, int id, int side) {
  auto unit = std::make_unique<Unit>();
  unit->id = id;
  unit->side = side;
  unit->fighter = fighter;
  // These are the unit's own copy, so what the passive skills add to them stays in this battle.
  Figures& figures = unit->fighter.figures;
  Ref<HeroRow> hero = heroes.Get(fighter.hero);
  // The plain attack has to be the first. Ask, Cast and Choose know it by that place.
  unit->skills.push_back({skills.Get(hero->skills[0])});
  for (std::size_t slot = 0; slot < fighter.skills.size(); ++slot) {
    // A lent skill takes the place of the hero's own. Those are one further on in the row, as the
    // plain attack is at 0: slot 0 is skill 1.
    int id = fighter.lent[slot] ? fighter.lent[slot] : hero->skills[slot + 1];
    Skill skill = {skills.Get(id), fighter.skills[slot]};
    // Level 0 means that the unit doesn't have this skill.
    if (!skill.row || !skill.level) continue;
    if (skill.row->isActive_) {
      unit->skills.push_back(skill);
    } else {
      if (skill.row->parries) unit->guard = skill;
      // A power of 15 adds 15 points, or 15 percent: 200 becomes 230. Percentages build on what
      // earlier skills have already added.
      figures[skill.row->property] +=
          skill.row->adds ? SkillPower(skill.row, skill.level - 1)
                          : figures[skill.row->property] * SkillPower(skill.row, skill.level - 1) / 100;
    }
  }
  // Comes after the passive skills, which may have raised HpMax. At least one point is left, so
  // nobody enters dead.
  unit->hp = std::max(std::round(figures[HpMax] * fighter.health), 1.0);
  return unit;
}

// Negative damage heals.
void Lose(Unit& unit, double damage) {
  // The limit is the fighter's own HpMax without any states, so one that raises HpMax makes no
  // room for more healing.
  unit.hp = std::clamp(unit.hp - damage, 0.0, std::round(unit.fighter.figures[HpMax]));
}

// The fastest first; among equals the player's heroes, from the first slot on.
std::tuple<bool, double, int, int> PlaceInTurn(const Unit& unit) {
  // The tuple is compared from the left and the smallest goes first. So strikesNow is turned
  // round, as false comes before true, and the speed is made negative.
  return {!unit.strikesNow, -unit.Get(Speed), unit.side, unit.fighter.slot};
}

// A chance of 0 or less doesn't come true, so callers may subtract without checking the sign.
bool Happens(double percent) {
  return RandomFloat(0, 100) < percent;
}

}  // namespace

// --- Units.

double Unit::Get(Property property) const {
  // The shares of all states are added up, not multiplied: 0.3 more and 0.5 less leave 0.8 of the
  // figure. It doesn't sink below 0.
  double share = 1;
  for (const State& state : states) {
    if (state.row->property == property) share += state.row->share;
  }
  return fighter.figures[property] * std::max(share, 0.0);
}

// The first state with that effect, or null. The pointer leads into the unit's list and is good
// only until that changes.
const State* Unit::Find(StateEffect effect) const {
  auto state = std::find_if(states.begin(), states.end(),
                            [=](const State& state) { return state.row->effect == effect; });
  return state == states.end() ? nullptr : &*state;
}

bool IsSoldier(const Fighter& fighter) {
  return !fighter.isBoss && !heroes.Get(fighter.hero)->monster_type_;
}

Ref<StateRow> StateOf(int id) {
  return states.Get(id);
}

// Not 0, because with that DrawLuck leaves the random numbers as they are.
int SomeLuck() {
  return RandomInt(1, std::numeric_limits<int>::max());
}

// Fire beats wind, wind beats water, water beats fire.
int RelationOf(const Unit& unit, const Unit& target) {
  auto elementOf = [](const Unit& unit) -> int { return heroes.Get(unit.fighter.hero)->attribute_id_; };
  int mine = elementOf(unit), other = elementOf(target);
  // Each element beats the next number, and the remainder leads from the last one back to 1.
  auto beats = [](int element) { return element % ECardArrtibuteType_Water + 1; };
  if (mine < ECardArrtibuteType_Fire || mine > ECardArrtibuteType_Water) return EForceRelationType_None;
  if (beats(mine) == other) return EForceRelationType_Enhance;
  // The other's element has to be checked here, since even 0 would seem to beat 1.
  bool isWorse =
      other >= ECardArrtibuteType_Fire && other <= ECardArrtibuteType_Water && beats(other) == mine;
  return isWorse ? EForceRelationType_Weaken : EForceRelationType_None;
}

Fight::Fight(const FightPlan& plan)
    : m_plan(plan), m_rage(plan.rageAtStart), m_luck(static_cast<std::uint32_t>(plan.luck)) {
  Join(plan.own, ownSide);
  Join(plan.enemies, enemySide);
}

// Numbers go on from the last one of that side. The units are kept by pointer, so those handed out
// stay good when a later wave makes the list grow.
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

// If nobody at all is left, the player's side is the beaten one.
int Fight::Beaten() const {
  return !Alive(ownSide) ? ownSide : !Alive(enemySide) ? enemySide : noSide;
}

// The last round is played to its end: while somebody alive has yet to act, the time isn't up.
bool Fight::IsTimeUp() const {
  bool isRoundOver = std::all_of(m_units.begin(), m_units.end(),
                                 [](auto& unit) { return unit->hasActed || !unit->IsAlive(); });
  return Beaten() == noSide && isRoundOver && m_round >= m_plan.mostRounds;
}

// The dead of the wave before are marked as replaced, so that nobody revives them and a boss among
// them no longer counts. There has to be another wave, as its number isn't checked here.
std::vector<Unit*> Fight::CallWave(int side) {
  for (auto& unit : m_units) unit->isReplaced |= unit->side == side && !unit->IsAlive();
  return Join(Waves(side)[m_wave[side]++], side);
}

// What chosen skills will cost is taken off before they are cast, so that it can't be promised
// twice: of 6, with a skill for 4 chosen, 2 are left.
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

std::vector<Blow> Fight::BeginRound() {
  ++m_round;
  // The first round begins with the rage that the plan gives.
  if (m_round > 1) {
    for (int side : {ownSide, enemySide}) GainRage(side, rageOfRound);
  }
  for (Unit* unit : Units()) {
    // Who had an extra turn in the last round, after having acted already, counts as having acted
    // in this one.
    unit->hasActed = std::exchange(unit->owesTurn, false);
    unit->chosen = nullptr;
    // A skill with a cooldown of 2 cast in round 3 has 1 left in round 4 and is free again in
    // round 5.
    for (auto& [skill, left] : unit->cooldowns) left = std::max(left - 1, 0);
  }
  std::vector<Blow> brought;
  // The ordeal comes once, in its round, and over the living of both sides.
  if (!m_plan.ordeal.state || m_round != m_plan.ordeal.round) return brought;
  for (Unit* unit : Units()) {
    if (unit->IsAlive()) brought.push_back(Change(*unit, m_plan.ordeal.state, m_plan.ordeal.rounds));
  }
  return brought;
}

// Worked out anew whenever it is asked, so a state that changes somebody's speed moves him within
// the same round.
std::vector<Unit*> Fight::Waiting() {
  std::vector<Unit*> order = Units();
  std::erase_if(order, [](Unit* unit) { return unit->hasActed || !unit->IsAlive(); });
  std::stable_sort(order.begin(), order.end(),
                   [](Unit* a, Unit* b) { return PlaceInTurn(*a) < PlaceInTurn(*b); });
  return order;
}

Unit* Fight::Next() {
  std::vector<Unit*> waiting = Waiting();
  if (waiting.empty()) return nullptr;
  // Marked as the turn begins, not as it ends. Enrage can therefore give a boss another turn right
  // after its own.
  waiting[0]->hasActed = true;
  waiting[0]->strikesNow = false;
  m_acting = waiting[0];
  return waiting[0];
}

std::vector<State> Fight::Hurt(Unit& unit, bool isBleeding) {
  std::vector<State> harmful;
  for (const State& state : unit.states) {
    // Bleeding is due after acting and everything else before it, so no state hurts twice in a
    // turn. Negative damage is healing, and is due in the same way.
    bool isDue = state.damage && (state.row->effect == StateEffect::Bleeding) == isBleeding;
    bool isInVain = state.damage < 0 && unit.Has(StateEffect::ForbidCure);
    // Asked for every state, as the one before may have killed the unit. Nothing later may heal it
    // back.
    if (!isDue || isInVain || !unit.IsAlive()) continue;
    Lose(unit, state.damage);
    harmful.push_back(state);
  }
  return harmful;
}
std::vector<State> Fight::Suffer(Unit& unit) {
  return Hurt(unit, false);
}
std::vector<State> Fight::Bleed(Unit& unit) {
  // Once the battle is decided nobody bleeds, so the result stays as it is.
  return IsDecided() ? std::vector<State>() : Hurt(unit, true);
}

std::vector<State> Fight::Recover(Unit& unit) {
  m_acting = nullptr;
  // A state brought during the bearer's own turn is new and loses no round at the end of it. One
  // for 2 rounds then lasts through the bearer's next two turns.
  for (State& state : unit.states) state.left -= !std::exchange(state.isNew, false);
  // The ended ones are moved to the back and the others keep their order, in which Hurt goes
  // through them.
  auto ended = std::stable_partition(unit.states.begin(), unit.states.end(),
                                     [](const State& state) { return state.left > 0; });
  std::vector<State> gone(ended, unit.states.end());
  unit.states.erase(ended, unit.states.end());
  return gone;
}

// For states that come from no attack. The bearer counts as their source, so their damage goes by
// its own attack or magic.
Blow Fight::Change(Unit& unit, int state, int rounds) {
  Blow blow(unit);
  Bring(unit, blow, state, rounds);
  return blow;
}

std::vector<Blow> Fight::Enrage() {
  std::vector<Blow> enraged;
  for (Unit* unit : Units()) {
    bool isWeakened = unit->IsAlive() && unit->hp < unit->Get(HpMax) * unit->fighter.ragesBelow;
    // The exchange stands last, so a boss is marked as enraged only when the rest holds, and that
    // happens once in a battle.
    if (!unit->fighter.isBoss || !isWeakened || std::exchange(unit->isEnraged, true)) continue;
    unit->strikesNow = true;
    // If it has acted in this round already, it acts again at once and pays with its turn in the
    // next. If not, it only moves to the front and owes nothing.
    unit->owesTurn = std::exchange(unit->hasActed, false);
    bool isWise = unit->fighter.figures[Magic] > unit->fighter.figures[Attack];
    enraged.push_back(Change(*unit, isWise ? makesWise : inspires, ragingRounds));
  }
  return enraged;
}

// The order within a turn matters: what hurts comes first and may kill or leave nothing to do, and
// the states are counted down only after they have had their effect.
bool Fight::Play() {
  while (!IsOver()) {
    if (Beaten() != noSide) CallWave(Beaten());
    if (!m_round || Waiting().empty()) BeginRound();
    Unit& unit = *Next();
    Suffer(unit);
    // Who is stunned neither acts nor bleeds, but its states still run on.
    if (unit.IsAlive() && !unit.IsStunned()) {
      const Skill& skill = Choose(unit);
      if (Unit* target = ChooseTarget(unit, skill)) {
        std::vector<Blow> blows = Cast(unit, skill, target);
        for (Unit* other : StrikingBack(unit, skill, blows)) {
          // The first counter-blow may have killed it, and then the others have nobody to strike.
          if (unit.IsAlive()) Cast(*other, Counter(), &unit);
        }
      }
      Bleed(unit);
    }
    Recover(unit);
    Enrage();
  }
  return IsWon();
}

// --- Skills.

Fight::Answer Fight::Ask(const Unit& unit, const Skill& skill) const {
  // The seal leaves the plain attack alone. It is told by its address, so the skill has to be the
  // one in the unit's own list.
  bool isSealed = unit.Has(StateEffect::Seal) && &skill != &unit.skills[0];
  if (!unit.IsAlive() || !unit.MayChoose() || isSealed) return NotNow;
  auto cooldown = unit.cooldowns.find(skill.row->skill_id_);
  if (cooldown != unit.cooldowns.end() && cooldown->second > 0) return CoolsDown;
  // Rage is asked about last, so NoRage means that nothing else is in the way. Choose relies on
  // this when it saves.
  return Rage(unit.side) < skill.row->cost_angry_ ? NoRage : CanCast;
}

bool Fight::IsOfUse(const Unit& unit, const Skill& skill) const {
  const SkillRow& row = *skill.row;
  // A skill that isn't for friends, or that brings a state, has its use even when everybody is
  // whole.
  if (row.target_type_ != ETargetType_Friend || row.help || row.state) return true;
  return std::any_of(m_units.begin(), m_units.end(), [&](auto& friendly) {
    if (friendly->side != unit.side || friendly->isReplaced) return false;
    // A dead friend gives a use only to a skill that revives.
    if (!friendly->IsAlive()) return row.revives > 0;
    bool isIll = std::any_of(friendly->states.begin(), friendly->states.end(),
                             [](const State& state) { return state.row->isBad; });
    return friendly->hp < std::round(friendly->fighter.figures[HpMax]) || (row.cures && isIll);
  });
}

// Who fights hand to hand doesn't get past the front. Who is confused strikes anybody.
std::vector<Unit*> Fight::Targets(const Unit& unit, const Skill& skill) {
  if (unit.Has(StateEffect::Confusion)) {
    std::vector<Unit*> others = Units();
    std::erase_if(others, [&](Unit* other) { return other == &unit || !other->IsAlive(); });
    return others;
  }
  bool isFriendly = skill.row->target_type_ != ETargetType_Enemy;
  std::vector<Unit*> targets;
  for (Unit* other : Units()) {
    // A skill for friends may also be meant for the unit itself, as it is on its own side.
    bool isMeant = skill.row->target_type_ == ETargetType_Self ? other == &unit
                                                               : (other->side == unit.side) == isFriendly;
    if (isMeant && other->IsAlive()) targets.push_back(other);
  }
  // Only living targets are in the list, so the row behind opens when the last one in front has
  // fallen.
  bool isFrontOpen =
      std::none_of(targets.begin(), targets.end(), [](Unit* unit) { return IsInFront(*unit); });
  if (!isFriendly && skill.row->isClose && !isFrontOpen) {
    std::erase_if(targets, [](Unit* unit) { return !IsInFront(*unit); });
  }
  return targets;
}

void Fight::DrawLuck() {
  // Each choice and each cast starts from the next number. So the same plan with the same luck
  // runs the same way, however many random numbers were drawn in between.
  if (m_luck) SeedRandom(m_luck++);
}

// Whoever can bring a friend back does. Else it is the strongest skill that can be cast; now and then the
// rage is saved for a stronger one.
const Skill& Fight::Choose(Unit& unit) {
  DrawLuck();
  if (unit.Has(StateEffect::Confusion)) return unit.skills[0];
  for (const Skill& skill : unit.skills) {
    if (skill.row->revives > 0 && Fallen(unit.side) && Ask(unit, skill) == CanCast) return skill;
  }
  // From the last skill down to the second. The plain attack is what remains if none of them will
  // do.
  for (std::size_t i = unit.skills.size(); i-- > 1;) {
    const Skill& skill = unit.skills[i];
    Answer answer = Ask(unit, skill);
    // Drawn again for each skill that lacks rage. Whoever saves makes the plain attack, which
    // brings a point more.
    if (answer == NoRage && Happens(savingPercent)) break;
    if (answer != CanCast) continue;
    bool heals = skill.row->target_type_ == ETargetType_Friend;
    Unit* target = ChooseTarget(unit, skill);
    // A healing skill waits until its weakest target is below 70 percent. Otherwise the next
    // weaker skill is looked at.
    if (!heals || (target && target->hp < healEnough * target->fighter.figures[HpMax])) return skill;
  }
  return unit.skills[0];
}

// The weakest.
Unit* Fight::ChooseTarget(Unit& unit, const Skill& skill) {
  auto targets = Targets(unit, skill);
  // Confusion leaves it to chance instead, among friends and enemies alike.
  if (unit.Has(StateEffect::Confusion) && !targets.empty())
    return targets[static_cast<std::size_t>(RandomInt(0, static_cast<int>(targets.size())))];
  // The share counts and not the points: 300 of 1000 is weaker than 200 of 400.
  auto shareOf = [](Unit* unit) { return unit->hp / unit->fighter.figures[HpMax]; };
  auto weakest = std::min_element(targets.begin(), targets.end(),
                                  [&](Unit* a, Unit* b) { return shareOf(a) < shareOf(b); });
  return weakest == targets.end() ? nullptr : *weakest;
}

std::vector<Unit*> Fight::Reach(const Skill& skill, Unit* target) {
  // The target comes first and is there in any case, so there is at least one blow. The others are
  // looked for on its side, which for a confused unit may be its own.
  std::vector<Unit*> reached = {target};
  for (Unit* other : Units()) {
    if (other == target || other->side != target->side || !other->IsAlive()) continue;
    bool isSameRow = IsInFront(*other) == IsInFront(*target);
    // With the target in slot 2, a skill for the row also reaches the others in front, and one for
    // the column reaches slot 12.
    bool isSameColumn = other->fighter.slot % 10 == target->fighter.slot % 10;
    if (skill.row->reach == SkillReach::All || (skill.row->reach == SkillReach::Row && isSameRow) ||
        (skill.row->reach == SkillReach::Column && isSameColumn)) {
      reached.push_back(other);
    }
  }
  return reached;
}

// Those behind are covered by whoever stands in front, and get in no good blow past him.
bool Fight::IsCovered(const Unit& unit) const {
  return !IsInFront(unit) && std::any_of(m_units.begin(), m_units.end(), [&](auto& other) {
    return other->side == unit.side && other->IsAlive() && IsInFront(*other);
  });
}

// Mages and healers who stand before a sturdier shield or blade, and whoever hides behind them.
bool Fight::IsMisplaced(const Unit& unit) const {
  // Both must hold: the types are in the wrong order, and the one behind has the greater HpMax of
  // its own, without states.
  auto hides = [](const Unit& behind, const Unit& before) {
    auto typeOf = [](const Unit& unit) { return heroes.Get(unit.fighter.hero)->attack_type_; };
    return typeOf(behind) <= ECardAttackType_BanRou && typeOf(before) >= ECardAttackType_AP &&
           behind.fighter.figures[HpMax] > before.fighter.figures[HpMax];
  };
  return std::any_of(m_units.begin(), m_units.end(), [&](auto& other) {
    // A single living friend in the other row is enough. Who stands in front is compared as the
    // one before, who stands behind as the one that hides.
    bool isInOtherRow = other->side == unit.side && other->IsAlive() && IsInFront(*other) != IsInFront(unit);
    return isInOtherRow && (IsInFront(unit) ? hides(*other, unit) : hides(unit, *other));
  });
}

// What gets past the defence.
double Fight::Damage(const Unit& unit, const Skill& skill, const Unit& target, double strength) {
  bool isMagic = skill.row->isMagic;
  double attack = unit.Get(isMagic ? Magic : Attack);
  double pierced = 1 - std::min(unit.Get(isMagic ? MagicPierce : Pierce) / 100, 1.0);
  double defence = target.Get(isMagic ? MagicDefence : Defence) * pierced;
  // With an attack of 300 and a defence of 200, half of it pierced, 300 of 400 gets through: three
  // quarters. Without any defence it is everything.
  strength *= attack / (attack + defence);
  // Hand to hand the cover doesn't count, even if a skill reaches the row behind by way of its
  // column.
  if (!skill.row->isClose && IsCovered(target)) strength *= coveredShare;
  if (IsMisplaced(unit)) strength *= misplacedShare;
  if (IsMisplaced(target)) strength *= exposedShare;
  if (int relation = RelationOf(unit, target)) {
    strength *= relation == EForceRelationType_Enhance ? advantage : 1 / advantage;
  }
  // The difference is in percent: 20 more against 50 less leaves 0.7. A tenth gets through at
  // least.
  return strength * std::max(1 + (unit.Get(MoreDamage) - target.Get(LessDamage)) / 100, 0.1);
}

void Fight::Heal(const Unit& unit, double strength, Blow& blow) {
  if (blow.target->Has(StateEffect::ForbidCure)) {
    blow.result = ESkillResult_IMMUNE;
  } else {
    // Negative, because Strike passes it to Lose, which then heals.
    blow.damage = -std::round(strength * (1 + unit.Get(HealEffect) / 100));
  }
}

void Fight::Harm(Unit& unit, const Skill& skill, double strength, Blow& blow) {
  Unit& target = *blow.target;
  // Tried before the parry, so a critical blow can't be parried.
  if (Happens(unit.Get(Critical) + skill.row->critical - target.Get(AntiCritical))) {
    blow.result = ESkillResult_CRITICAL;
    strength *= criticalShare;
  } else if (target.guard.row && !target.IsStunned() && Happens(target.guard.row->parries)) {
    blow.result = ESkillResult_BLOCK;
    blow.guard = target.guard.row->skill_id_;
    strength *= parriedShare;
  }
  // A blow that hits takes one point at least, however strong the defence.
  blow.damage = std::max(std::round(Damage(unit, skill, target, strength)), 1.0);
  const State* mirror = target.Find(StateEffect::Reflection);
  // Leaves the attacker at least one point, so nobody dies of his own blow thrown back.
  if (mirror) blow.reflected = std::min(std::round(blow.damage * mirror->row->share), unit.hp - 1);
  // The target hasn't lost its health yet, and no more is drained than it has: 500 damage to one
  // with 200 points, at 50 percent, drains 100.
  if (!unit.Has(StateEffect::ForbidCure))
    blow.drained =
        std::round(std::min(blow.damage, target.hp) * (skill.row->drains + unit.Get(Vampire)) / 100);
  // Only the attacker's own health changes here. Strike takes the damage from the target
  // afterwards.
  Lose(unit, blow.reflected - blow.drained);
}

Blow Fight::Strike(Unit& unit, const Skill& skill, Unit& target) {
  Blow blow(target);
  double attack = unit.Get(skill.row->isMagic ? Magic : Attack);
  // An attack of 200 with a power of 150 percent makes 300, and luck turns that into 285 to 315.
  double strength = attack * SkillPower(skill.row, skill.level - 1) / 100 * RandomFloat(luckLow, luckHigh);
  if (skill.row->target_type_ != ETargetType_Enemy) {
    Heal(unit, strength * (IsMisplaced(unit) ? misplacedShare : 1), blow);
  } else if (Happens(target.Get(Dodge) - (unit.Get(Hit) - surely))) {
    blow.result = ESkillResult_MISSING;
    return blow;
  } else {
    Harm(unit, skill, strength, blow);
  }
  Lose(target, blow.damage);
  // Cured before the skill brings its own state, which would otherwise be removed with the others
  // if it is a bad one.
  if (skill.row->cures) Remove(blow, [](const State& state) { return state.row->isBad; });
  if (Happens(skill.row->state_chance)) Bring(unit, blow, skill.row->state, skill.row->state_rounds);
  return blow;
}

// Once brought again, a state starts anew.
void Fight::Bring(const Unit& unit, Blow& blow, int state, int rounds) {
  Ref<StateRow> row = states.Get(state);
  // A number without a row brings nothing, so skills without a state need no check before the
  // call. The dead take on no states.
  if (!row || !blow.target->IsAlive()) return;
  if (row->isBad && blow.target->Has(StateEffect::Immunity)) {
    // A result that the blow has already, such as a critical one, is kept.
    if (!blow.result) blow.result = ESkillResult_IMMUNE;
    return;
  }
  // The old one goes into the list of the blow, so that the client is told to take it away.
  Remove(blow, [&](const State& old) { return old.row == row; });
  // Settled now by the stronger of both figures, and later changes of the attacker don't matter:
  // 500 magic at 0.2 hurts by 100 each time. A negative share heals.
  double damage = std::round(std::max(unit.Get(Attack), unit.Get(Magic)) * row->damage);
  // New for Recover only if the bearer is the one who acts, whose turn is about to end.
  blow.brought.push_back({++m_lastState, row, unit.id, rounds, damage, blow.target == m_acting});
  blow.target->states.push_back(blow.brought.back());
}

template <class Test>
void Fight::Remove(Blow& blow, Test test) {
  // Copied first, as nothing of them is left after the erasing.
  std::copy_if(blow.target->states.begin(), blow.target->states.end(), std::back_inserter(blow.removed),
               test);
  std::erase_if(blow.target->states, test);
}

// The first who joined, if several have fallen. The dead of earlier waves are past reviving.
Unit* Fight::Fallen(int side) {
  for (auto& unit : m_units) {
    if (unit->side == side && !unit->IsAlive() && !unit->isReplaced) return unit.get();
  }
  return nullptr;
}

// Asks only whether somebody alive has such a skill, not whether its cooldown or the rage allows
// it now.
bool Fight::CanReturn(const Unit& fallen) {
  return !fallen.isReplaced && std::any_of(m_units.begin(), m_units.end(), [&](auto& unit) {
    return unit->side == fallen.side && unit->IsAlive() &&
           std::any_of(unit->skills.begin(), unit->skills.end(),
                       [](const Skill& skill) { return skill.row->revives > 0; });
  });
}

// It acts again in the next round.
void Fight::Revive(const Unit& unit, const Skill& skill, std::vector<Blow>& blows) {
  Unit* fallen = Fallen(unit.side);
  if (!fallen) return;
  // The skill gives a share of the whole health: 0.3 of 1000 is 300.
  fallen->hp = std::round(fallen->fighter.figures[HpMax] * skill.row->revives);
  fallen->hasActed = true;
  blows.emplace_back(*fallen);
  blows.back().isBack = true;
}

std::vector<Blow> Fight::Cast(Unit& unit, const Skill& skill, Unit* target) {
  DrawLuck();
  // The plain attack brings rage and every other skill costs what its row says. Counter isn't in
  // the unit's list, so striking back brings none.
  GainRage(unit.side, &skill == &unit.skills[0] ? rageOfAttack : -skill.row->cost_angry_);
  if (skill.row->cooldown_round_) unit.cooldowns[skill.row->skill_id_] = skill.row->cooldown_round_;
  std::vector<Blow> blows;
  for (Unit* reached : Reach(skill, target)) {
    blows.push_back(Strike(unit, skill, *reached));
    // Counted for each one who falls, so a skill that reaches many can pay for itself.
    if (!reached->IsAlive()) GainRage(unit.side, skill.row->rage);
  }
  // Comes before the help, so that who has just been brought back gets its state as well.
  if (skill.row->revives > 0) Revive(unit, skill, blows);
  for (Unit* friendly : Units()) {
    if (!skill.row->help || friendly->side != unit.side || !friendly->IsAlive()) continue;
    blows.emplace_back(*friendly);
    Bring(unit, blows.back(), skill.row->help, skill.row->state_rounds);
  }
  // Can be asked only after all blows, when it is settled whether the boss has fallen.
  for (Unit* soldier : Leaderless()) {
    Lose(*soldier, soldier->hp);
    bool isStruck =
        std::any_of(blows.begin(), blows.end(), [=](const Blow& blow) { return blow.target == soldier; });
    // Who was struck has a blow already. A second one would have the death told and counted twice.
    if (!isStruck) blows.emplace_back(*soldier);
  }
  return blows;
}

// Soldiers whose boss has fallen give up unless a hero is still with them.
std::vector<Unit*> Fight::Leaderless() {
  std::vector<Unit*> soldiers;
  bool hasBossFallen = false;
  for (Unit* unit : Units()) {
    if (unit->side != enemySide || unit->isReplaced) continue;
    // Looked at before the dead are passed over, since it is a dead boss that matters.
    hasBossFallen |= unit->fighter.isBoss && !unit->IsAlive();
    if (!unit->IsAlive()) continue;
    // One living hero or boss is enough for all to fight on, whatever was found before.
    if (!IsSoldier(unit->fighter)) return {};
    soldiers.push_back(unit);
  }
  return hasBossFallen ? soldiers : std::vector<Unit*>();
}

// Whoever was struck hand to hand, and is ready for it.
std::vector<Unit*> Fight::StrikingBack(const Unit& unit, const Skill& skill, const std::vector<Blow>& blows) {
  std::vector<Unit*> ready;
  for (const Blow& blow : blows) {
    const Unit& struck = *blow.target;
    bool isReady = struck.IsAlive() && struck.Has(StateEffect::Counter) && struck.MayChoose();
    if (skill.row->isClose && struck.side != unit.side && isReady) ready.push_back(blow.target);
  }
  return ready;
}

const Skill& Fight::Counter() {
  // Made at the first call and then kept, so that the references to it stay good.
  static const Skill counter = {skills.Get(strikesBack)};
  return counter;
}
