/*
 * Plays a fight step by step and tells the client what to show. The rules are in Fight; Battle
 * asks it for turns, targets and blows, and passes the outcome on through the Raise calls. Each
 * step names the next one and the wait before it, and the game's tick runs it when the time is up:
 * a round begins, units take their turns, an attack is shown and ends, the fallen are removed, and
 * so on until one side is gone or the rounds run out. Commands from the client begin a battle,
 * choose skills, change the pace or leave.
 */
#include "clientdll/Battle.h"

#include "abi/BattleEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/LineUp.h"
#include "clientdll/Raise.h"

using namespace GameClient;

namespace {

// Measured at speed 1; Tick lets them pass faster or slower.
constexpr double beforeTurn = 0.4, beforeRound = 0.6, afterDeath = 0.3;  // seconds
constexpr double attackSeconds = 1.5;                                    // unless the skill says more

// At most one step is pending, in m_next. Without one the battle waits for Begin or for the
// player's choice, or it is over. A new battle gets a new object, so nothing here is ever reset
// for a second one.
class Battle : public Shared {
 public:
  void Open(Game& game, const BattlePlan& plan);
  void Begin(Game& game);
  void Tick(Game& game);
  void Leave(Game& game, bool atOnce);

  void SetAuto(Game& game, bool isAuto);
  void SetSpeed(double speed) { m_speed = speed; }
  // Cuts short only the wait for the end of an attack; the next Tick then runs EndAttack. The
  // other pauses stay as they are.
  void SkipShow() {
    if (m_next == &Battle::EndAttack) m_left = 0;
  }
  void Choose(Game& game, int unit, int skill, int target);

  // Null until Open has made the fight; it stays there after Leave.
  Fight* Rules() { return m_fight.get(); }
  bool IsOpen() const { return m_isOpen; }
  const BattlePlan& Plan() const { return m_plan; }

 private:
  using Step = void (Battle::*)(Game& game);
  // Replaces whatever was pending, so a step should call it once, as the last thing it does.
  void Then(double seconds, Step step) {
    m_left = seconds;
    m_next = step;
  }

  void BeginRound(Game& game);
  void BeginTurn(Game& game);
  void ActAlone(Game& game);
  void Act(Game& game, const Skill& skill, Unit* target);
  void EndAttack(Game& game);
  void GoOn(Game& game);
  void End(Game& game);

  void TellUnits(Game& game);
  void TellRage(Game& game, int unit);
  void TellStates(Game& game, Unit& unit);
  void TellAttack(Game& game, const std::vector<Blow>& blows);

  BattlePlan m_plan;
  std::unique_ptr<Fight> m_fight;
  bool m_isOpen = false, m_hasBegun = false, m_isAuto = false;
  double m_speed = 1, m_left = 0;
  Step m_next = nullptr;
  // Points to a unit that m_fight owns. It is null after a round's last turn.
  Unit* m_acting = nullptr;
  bool m_isChoosing = false;  // the player, for who acts
  int m_attack = 0;           // the number of the last one
  Address m_skill = 0;        // with which it was made
  int m_target = 0;
  // Indexed by side, as m_rage is, so ownSide and enemySide have to be 0 and 1.
  std::array<int, 2> m_kills{};  // of each side in it
  std::vector<int> m_fallen;     // who still lies there
  std::array<int, 2> m_rage{};   // as last told
};

Ref<SGameUnit> Named(const Unit& unit) {
  auto named = New<SGameUnit>();
  named->unit_id_ = unit.id;
  named->card_sid_ = unit.fighter.hero;
  return named;
}

Ref<SSkillState> ShownState(const State& state) {
  auto shown = New<SSkillState>();
  shown->state_id_ = state.id;
  shown->source_id_ = state.source;
  shown->left_round_ = state.left;
  return shown;
}

// The damage loses its fraction: 12.9 is shown as 12. It goes into the sum and into either the
// magic or the physical part, while the other part isn't touched.
Ref<SDamageInfo> ShownDamage(const Unit& target, double damage, int result, bool isMagic) {
  auto shown = New<SDamageInfo>();
  shown->stage_id_ = 1;
  shown->damage_result_ = static_cast<std::uint8_t>(result);
  shown->target_id_ = target.id;
  shown->damage_sum_ = static_cast<int>(damage);
  (isMagic ? shown->damage_m_ : shown->damage_p_) = shown->damage_sum_;
  return shown;
}

enum OperationKind { removes = 0, adds = 1 };

Ref<SStateOperation> ShownOperation(const Unit& target, const State& state, OperationKind kind) {
  auto shown = New<SStateOperation>();
  shown->stage_id_ = 1;
  shown->op_ = kind;
  shown->unit_id_ = target.id;
  shown->state_id_ = state.id;
  return shown;
}

// --- The way in: whatever is told while the client still loads, it shows when it is ready.

void Battle::Open(Game& game, const BattlePlan& plan) {
  m_plan = plan;
  m_fight = std::make_unique<Fight>(plan.own, plan.enemies);
  m_isOpen = true;
  auto player = game.Player();
  auto field = CopyNative<SFightFieldData>(plan.field);
  player->field_id_ = field->field_id_;
  game.Show();
  Raise::handleCreateField(game.Client(), plan.field, ownSide, player->playerID_, 0);
  Raise::handleEnterField(game.Client(), player->playerID_, field->field_type_, player->playerName_);
  TellUnits(game);
  Raise::handleFieldOK(game.Client());
}

// Each fighter's hero must have a row in heroes, as its force and attribute are read from there.
void Battle::TellUnits(Game& game) {
  for (Unit* unit : m_fight->Units()) {
    const Fighter& fighter = unit->fighter;
    Ref<HeroRow> hero = heroes.Get(fighter.hero);
    Raise::handleAddUnit(game.Client(), unit->id, heroes.At(fighter.hero),
                         static_cast<std::uint8_t>(unit->side), static_cast<std::uint8_t>(fighter.slot),
                         hero->force_type_, static_cast<std::uint8_t>(hero->attribute_id_),
                         static_cast<std::uint8_t>(fighter.star), static_cast<std::uint8_t>(fighter.rank), 0,
                         0);
    std::vector<Address> skills;
    for (const Skill& skill : unit->skills) skills.push_back(RowOf(skill));
    Raise::handleUnitSkillInit(game.Client(), unit->id, static_cast<int>(skills.size()), skills);
  }
}

void Battle::Begin(Game& game) {
  // A second "start" does nothing. One that comes before the battle is open isn't counted, since
  // m_hasBegun is then left alone.
  if (!m_isOpen || std::exchange(m_hasBegun, true)) return;
  BeginRound(game);
}

void Battle::Tick(Game& game) {
  if (!m_next) return;
  // At speed 2 a wait of 0.4 seconds is over after 0.2.
  m_left -= game.Elapsed() * m_speed;
  // The step is taken out of m_next before it runs, because it usually sets the next one itself;
  // clearing it afterwards would lose that. So one tick runs one step at most, and time left over
  // isn't carried on.
  if (m_left > 0) return;
  (this->*std::exchange(m_next, nullptr))(game);
}

// --- Rounds and turns.

void Battle::BeginRound(Game& game) {
  // Running out of rounds ends the battle with enemies still standing, so End gives no stars for
  // it.
  if (m_fight->Round() >= m_plan.mostRounds) return End(game);
  std::vector<Ref<SGameUnit>> order;
  for (Unit* unit : m_fight->BeginRound()) order.push_back(Named(*unit));
  Raise::handleRoundBegin(game.Client(), m_fight->Round(), 0, static_cast<int>(order.size()), order);
  TellRage(game, 0);
  Then(beforeRound, &Battle::BeginTurn);
}

// Tells only what has changed since the last time: from 3 to 5 it sends 5 and a gain of 2, and a
// loss is a negative gain. The unit is the one that caused it, or 0 at the start of a round.
void Battle::TellRage(Game& game, int unit) {
  for (int side : {ownSide, enemySide}) {
    int rage = m_fight->Rage(side), gained = rage - std::exchange(m_rage[side], rage);
    if (gained) Raise::handleFightPoint(game.Client(), side, rage, gained, unit);
  }
}

void Battle::BeginTurn(Game& game) {
  m_acting = m_fight->Next();
  // Nobody is left to act in this round.
  if (!m_acting) return Then(beforeRound, &Battle::BeginRound);
  Raise::handleUnitBegin(game.Client(), m_acting->id);
  // Asked before TellStates, where Recover may take the stun away; otherwise a stun in its last
  // round would no longer cost the turn.
  bool isStunned = m_acting->IsStunned();
  TellStates(game, *m_acting);
  // Who died of a state or is stunned does nothing. GoOn still has to follow, to remove the dead
  // and see whether the fight is over.
  if (!m_acting->IsAlive() || isStunned) {
    Raise::handleUnitAttackEnd(game.Client(), m_acting->id);
    return Then(afterDeath, &Battle::GoOn);
  }
  if (m_acting->side == ownSide && !m_isAuto) {
    // No step is set here, so the battle waits as long as the player likes, until Choose or
    // SetAuto moves it on.
    m_isChoosing = true;
    Raise::handleUnitSkillBegin(game.Client(), m_acting->id, 0);
  } else {
    Then(beforeTurn, &Battle::ActAlone);
  }
}

// Works through the unit's states at the start of its turn: damage first, then the rounds left,
// then those that end, and death last. The rounds must be told before Recover, which ends states
// that are still in the list.
void Battle::TellStates(Game& game, Unit& unit) {
  for (const State& state : m_fight->Suffer(unit)) {
    Raise::showStateDamage(game.Client(), state.source, state.row, ShownDamage(unit, state.damage, 0, true));
    Raise::handleUnitPropChange(game.Client(), unit.id, "hp_", unit.hp);
  }
  for (const State& state : unit.states) {
    Raise::handleStateRoundChange(game.Client(), unit.id, state.id, state.left);
  }
  for (const State& state : m_fight->Recover(unit)) {
    Raise::handleRemoveState(game.Client(), unit.id, state.id);
  }
  if (!unit.IsAlive()) {
    Raise::handleUnitDead(game.Client(), unit.id);
    m_fallen.push_back(unit.id);
  }
}

void Battle::ActAlone(Game& game) {
  const Skill& skill = m_fight->Choose(*m_acting);
  Act(game, skill, m_fight->ChooseTarget(*m_acting, skill));
}

// A choice for another unit, or one that comes when none is awaited, is ignored. So is a skill or
// target that isn't possible; the player can then simply choose again.
void Battle::Choose(Game& game, int unit, int skill, int target) {
  if (!m_isChoosing || m_acting->id != unit) return;
  for (const Skill& known : m_acting->skills) {
    // Anything but zero from Ask rules the skill out for now.
    if (known.row->skill_id_ != skill || m_fight->Ask(*m_acting, known)) continue;
    for (Unit* possible : m_fight->Targets(*m_acting, known)) {
      // Target 0 leaves the choice open and takes the first possible one.
      if (!target || possible->id == target) return Act(game, known, possible);
    }
  }
}

void Battle::SetAuto(Game& game, bool isAuto) {
  m_isAuto = isAuto;
  Raise::handleAutoFight(game.Client(), isAuto);
  // If the player was just being asked, the unit now acts by itself at the next tick. Turning it
  // off counts from the next turn on: an ActAlone already pending still runs.
  if (isAuto && std::exchange(m_isChoosing, false)) Then(0, &Battle::ActAlone);
}

// --- Attacks. What they change is told before they are shown: the client waits with it until the blows land.

void Battle::Act(Game& game, const Skill& skill, Unit* target) {
  m_isChoosing = false;
  // Without a target the turn passes with no attack.
  if (!target) return Then(beforeTurn, &Battle::GoOn);
  m_skill = RowOf(skill);
  m_target = target->id;
  m_kills = {};
  // A skill whose row says 0 seconds gets the usual 1.5.
  double seconds = skill.row->seconds ? skill.row->seconds : attackSeconds;
  bool coolsDown = skill.row->cooldown_round_;
  Raise::handleCastOK(game.Client(), m_acting->id, m_skill);
  // Cast has dealt all blows by the time TellAttack runs, so the health told there is already the
  // final one.
  TellAttack(game, m_fight->Cast(*m_acting, skill, target));
  if (coolsDown) Raise::handleCoolDown(game.Client(), m_acting->id, m_skill, skill.row->cooldown_round_);
  TellRage(game, m_acting->id);
  Then(seconds, &Battle::EndAttack);
}

// Tells each change as it goes through the blows and gathers the same damage and states into lists
// for the one showAttack at the end. Needs m_acting and m_skill, which Act has set.
void Battle::TellAttack(Game& game, const std::vector<Blow>& blows) {
  int client = game.Client(), attacker = m_acting->id;
  bool isMagic = CopyNative<SkillRow>(m_skill)->isMagic;
  std::vector<Ref<SDamageInfo>> damages;
  std::vector<Ref<SStateOperation>> operations;
  Raise::showAttackBegin(client, ++m_attack, attacker, m_skill);
  for (const Blow& blow : blows) {
    Unit& target = *blow.target;
    // A blow that only brings or removes states has neither damage nor result and gets no damage
    // entry. A result without damage is shown, but the health isn't told again.
    if (blow.damage || blow.result) {
      damages.push_back(ShownDamage(target, blow.damage, blow.result, isMagic));
      if (blow.damage) Raise::handleUnitPropChange(client, target.id, "hp_", target.hp);
    }
    for (const State& state : blow.removed) {
      Raise::handleRemoveState(client, target.id, state.id);
      operations.push_back(ShownOperation(target, state, removes));
    }
    for (const State& state : blow.brought) {
      Raise::handleAddState(client, attacker, target.id, ShownState(state), state.row);
      operations.push_back(ShownOperation(target, state, adds));
    }
    if (target.IsAlive()) continue;
    Raise::handleUnitDead(client, target.id);
    m_fallen.push_back(target.id);
    // Counted for the side that attacks, not for the one that lost the unit.
    ++m_kills[m_acting->side];
  }
  Raise::showAttack(client, attacker, m_skill, static_cast<int>(damages.size()), damages,
                    static_cast<int>(operations.size()), operations, 0, {}, 0, {});
}

// Closes the attack with the number, skill, target and kills kept since Act, so none of these may
// change while it is shown.
void Battle::EndAttack(Game& game) {
  int client = game.Client(), attacker = m_acting->id;
  Raise::showAttackerEnd(client, m_attack, attacker, m_skill);
  Raise::showAttackEnd(client, m_attack, attacker, m_target, m_kills[0], m_kills[1], m_skill);
  Raise::handleUnitAttackEnd(client, attacker);
  Then(afterDeath, &Battle::GoOn);
}

// The client has seen by now who fell.
void Battle::GoOn(Game& game) {
  // The list is emptied as it is read, so each unit is removed once.
  for (int unit : std::exchange(m_fallen, {})) Raise::handleDelUnit(game.Client(), unit, 0);
  if (m_fight->IsOver()) {
    End(game);
  } else {
    BeginTurn(game);
  }
}

// --- The way out.

void Battle::End(Game& game) {
  BattleResult result;
  int fighting = static_cast<int>(m_plan.own.size()), fallen = fighting - m_fight->Alive(ownSide);
  // Three stars for a win without losses, one less for each of the own who fell, but at least one:
  // with 1 fallen 3 - 1 = 2, with 4 fallen still 1. Otherwise the stars stay as BattleResult has
  // them.
  if (m_fight->Alive(ownSide) && !m_fight->Alive(enemySide)) result.stars = std::max(3 - fallen, 1);
  for (const Fighter& fighter : m_plan.own) result.heroes.push_back(fighter.hero);
  // The result is handed over while the field is still open. Leaving early with "closeField" goes
  // straight to Leave, so the plan's end isn't called then.
  m_plan.end(game, result);
  Leave(game, false);
}

void Battle::Leave(Game& game, bool atOnce) {
  // Only the first call does anything, so it doesn't matter if the client closes a battle that End
  // has already left.
  if (!std::exchange(m_isOpen, false)) return;
  // Stops the clock, so no step runs after the field is closed.
  m_next = nullptr;
  m_isChoosing = false;
  auto player = game.Player();
  Raise::handleCloseFieldBegin(game.Client());
  Raise::handleLeaveField(game.Client(), player->playerID_, player->playerName_, atOnce);
}

// --- Commands.

struct BattleField : Shared {
  Ref<Battle> battle = New<Battle>();  // the last one
};

Ref<Battle> BattleOf(Game& game) {
  return game.Of<BattleField>()->battle;
}

Verb start("start", [](Game& game, Words&) { BattleOf(game)->Begin(game); });
Verb autoFight("autoFight", [](Game& game, Words& words) { BattleOf(game)->SetAuto(game, words.Int()); });
Verb accelerate("accelerate", [](Game& game, Words& words) { BattleOf(game)->SetSpeed(words.Number()); });
Verb skipShowAttack("skipShowAttack", [](Game& game, Words&) { BattleOf(game)->SkipShow(); });
Verb closeField("closeField", [](Game& game, Words&) { BattleOf(game)->Leave(game, true); });

// The battle that the very first start opens with. Nobody gains by it.
Verb startShowField("startShowField", [](Game& game, Words&) {
  Ref<StageRow> stage =
      stages.GetAll().Find([](const Ref<StageRow>& stage) { return stage->field_type_ == ESceneType_Show; });
  Raise::handleCreateScene(game.Client(), stage->scene_data_id_, scenes.At(stage->scene_data_id_));
  // Both sides fight at the stage's enemy_level. The end only reports the stars, with an empty
  // reward.
  StartBattle(
      game,
      {.field = stages.At(stage->field_id_),
       .own = FightersOf(CopyUntilNull<SFightFieldArmysData>(stage->allies), stage->enemy_level),
       .enemies = FightersOf(CopyUntilNull<SFightFieldArmysData>(stage->armys_hint_), stage->enemy_level),
       .end = [](Game& game, const BattleResult& result) {
         Raise::handleFieldResults(game.Client(), static_cast<std::uint8_t>(result.stars), 0,
                                   New<SFieldReward>(), 0, 0);
       }});
});

During tick(Moment::Tick, [](Game& game) { BattleOf(game)->Tick(game); });

}  // namespace

void StartBattle(Game& game, const BattlePlan& plan) {
  // A battle still open is left at once, without a result. The new object also starts at normal
  // speed and without automatic fighting.
  BattleOf(game)->Leave(game, true);
  Ref<Battle> battle = game.Of<BattleField>()->battle = New<Battle>();
  battle->Open(game, plan);
}

std::vector<Fighter> FightersOf(Game& game, int lineUp) {
  std::vector<Fighter> fighters;
  for (Ref<Post> post : PostsOf(game, lineUp)) {
    Ref<Hero> hero = FindHero(game, post->hero);
    // A post whose hero can't be found is left out, so there may be fewer fighters than posts.
    if (!hero) continue;
    Fighter fighter{hero->sid, hero->star, hero->level, hero->rank, post->slot};
    fighter.figures = FiguresOf(game, *hero);
    // A skill that isn't open yet goes in with level 0.
    for (int i = 0; i < std::ssize(hero->skills); ++i)
      fighter.skills[i] = IsOpen(*hero, i) ? hero->skills[i] : 0;
    fighters.push_back(fighter);
  }
  return fighters;
}

std::vector<Fighter> FightersOf(const List<Ref<SFightFieldArmysData>>& armies, int level) {
  std::vector<Fighter> fighters;
  std::vector<int> taken;
  for (auto army : armies) {
    Ref<HeroRow> hero = heroes.Get(army->army_id_);
    Fighter fighter{hero->card_sid_, army->card_star_level_, level, army->card_official_rank_};
    // The slots already given are passed along, so that SlotFor can keep two fighters from sharing
    // one.
    fighter.slot = SlotFor(*hero, taken);
    taken.push_back(fighter.slot);
    fighter.isBoss = army->boss_flag_;
    fighter.figures = FiguresOf(*hero, fighter.star, level, fighter.rank);
    // Enemies have no skill levels of their own; each skill gets the level of the unit.
    fighter.skills.fill(level);
    fighters.push_back(fighter);
  }
  return fighters;
}

// Null as long as no battle has been opened.
Fight* FightOf(Game& game) {
  return BattleOf(game)->Rules();
}
const BattlePlan& PlanOf(Game& game) {
  return BattleOf(game)->Plan();
}

// Choose checks whether this unit is being asked at all, so a late or repeated tap has no effect.
void skillAttack(int local_client_id, int unit_id, int skill_id, int target_id, int) {
  Ask(local_client_id, [=](Game& game) { BattleOf(game)->Choose(game, unit_id, skill_id, target_id); });
}
// Gives 1 from the moment the field is opened, even before "start", until the battle is left.
int getCurFightingStatus(int local_client_id) {
  return Ask(local_client_id, [](Game& game) { return BattleOf(game)->IsOpen() ? 1 : 0; });
}
