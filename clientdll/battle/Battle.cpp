#include "clientdll/battle/Battle.h"

#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Raise.h"
#include "clientdll/appearance/outfits/HeroFashions.h"
#include "clientdll/tools/GmCommands.h"

#include "engine/base/NativeHeap.h"
#include "engine/base/Numbers.h"

using namespace GameClient;

namespace {

constexpr double beforeTurn = 0.4, beforeRound = 0.6, afterDeath = 0.3, beforeWave = 1.2;  // seconds
constexpr double newOrder = 1.2;       // till the client has shown it
constexpr double attackSeconds = 1.5;  // unless the skill says more
constexpr double patience = 8;         // with a client that doesn't tell what it has shown
constexpr double reading = 3600;       // a player may take his time
constexpr double watching = 60;        // an opera ends by itself
constexpr int burns = 2, inspires = 4, changedRounds = 2;  // states, and for how long
enum Removal { OnceDead = 0, AtOnce = 1 };
enum Move { Down = 0, Up = 1, Out = 2 };  // of a unit in the order of the round

class Battle : public Shared {
 public:
  void Open(Game& game, const BattlePlan& plan);
  void Begin(Game& game);
  void Tick(Game& game);
  void Leave(Game& game, bool atOnce);
  void Skip(Game& game);

  void SetAuto(Game& game, bool isAuto);
  void SetSpeed(double speed) { m_speed = speed; }
  void Arrive() {
    if (--m_arriving == 0 && m_next == &Battle::OpenStory) m_left = 0;
  }
  void SkipShow() {
    if (m_next == &Battle::EndAttack) m_left = 0;
  }
  void Report();  // the client has shown what the battle waits for, or one part of it
  void Choose(Game& game, int unit, int skill, int target);
  void SetRage(Game& game, int rage) {
    if (!m_isOpen) Refuse();
    m_fight->GainRage(ownSide, rage - m_fight->Rage(ownSide));
    TellRage(game, 0);
  }

  Fight* Rules() { return m_fight.get(); }
  bool IsOpen() const { return m_isOpen; }
  const BattlePlan& Plan() const { return m_plan; }

 private:
  using Step = void (Battle::*)(Game& game);
  void Then(double seconds, Step step) {
    m_left = seconds;
    m_next = step;
    m_reports = 0;
  }
  void Await(int reports, Step step) {
    Then(patience, step);
    m_reports = reports;
  }

  void Meet(Game& game, const std::vector<Fighter>& enemies, Step next);
  void Warn(Game& game, const char* warning, Step next);
  void Tell(Game& game, const Text& what, Step next, EDialogType kind = EDialogType_Text);
  void OpenStory(Game& game);
  void MeetEnemies(Game& game);
  void Greet(Game& game);
  void BeginRound(Game& game);
  void CatchFire(Game& game);
  void EnrageBosses(Game& game);
  void BeginChoosing(Game& game);
  void AskNext(Game& game);
  void EndChoosing(Game& game);
  void BeginActing(Game& game);
  void BeginTurn(Game& game);
  void ActAlone(Game& game);
  void Act(Game& game, const Skill& skill, Unit* target);
  void EndAttack(Game& game);
  void GoOn(Game& game);
  const std::vector<std::vector<Fighter>>& Waves(int side) const {
    return side == ownSide ? m_plan.followers : m_plan.reinforcements;
  }
  bool HasWaves(int side) const { return m_wave[side] < Waves(side).size(); }
  void CallWave(Game& game);
  void JoinWave(Game& game);
  void CloseStory(Game& game);
  void End(Game& game);

  void TellUnit(Game& game, const Unit& unit, bool joins);
  bool TellOrder(Game& game);
  std::vector<int> Order();
  void TellRage(Game& game, int unit);
  void TellStates(Game& game, Unit& unit);
  void TellChanges(Game& game, const Blow& blow, int source);
  void TellAttack(Game& game, const std::vector<Blow>& blows);

  BattlePlan m_plan;
  std::unique_ptr<Fight> m_fight;
  bool m_isOpen = false, m_hasBegun = false, m_isAuto = false;
  double m_speed = 1, m_left = 0;
  Step m_next = nullptr;
  int m_arriving = 0;                   // units that the client still leads to their places
  int m_reports = 0;                    // that the next step waits for
  int m_warning = 0;                    // the number of the last one
  std::array<std::size_t, 2> m_wave{};  // the next one of each side
  int m_beaten = 0;                     // the side that had nobody left standing last
  std::vector<int> m_order;             // who acts and who is still to act, as last told
  Unit* m_acting = nullptr;
  bool m_isChoosing = false;  // the player, for who acts
  double m_toChoose = 0;      // what is left of the time, where it is limited
  int m_attack = 0;           // the number of the last one
  Address m_skill = 0;        // with which it was made
  int m_target = 0;
  std::array<int, 2> m_kills{};  // of each side so far
  std::vector<int> m_fallen;     // who still lies there
  std::array<int, 2> m_rage{};   // as last told
  int m_combo = 0;               // blows of the player's side that no enemy has answered in this round
  bool m_isBurning = false, m_areBossesEnraged = false;
};

// By which the next battle goes the same way each time; left to chance until somebody asks for it.
std::optional<std::uint32_t> luck;

Ref<SGameUnit> Named(const Unit& unit) {
  auto named = New<SGameUnit>();
  named->unit_id_ = unit.id;
  named->card_sid_ = unit.fighter.hero;
  return named;
}

// The greatest of them has something to say, as soon as it can be seen.
void Speak(Game& game, const std::vector<Unit*>& units) {
  constexpr std::uint8_t speech = 1;
  const Unit& unit = **std::max_element(units.begin(), units.end(), [](const Unit* a, const Unit* b) {
    return a->fighter.star < b->fighter.star;
  });
  Ref<HeroRow> hero = heroes.Get(unit.fighter.hero);
  if (hero->monster_type_ < EMonsterType_Hero) return;
  auto words = New<SDialogData>();
  words->contextStr_ = Str(hero->cardRes_, "_Enter");
  Raise::handleDialog(game.Client(), words, unit.id, 0, speech);
}

Ref<SSkillState> ShownState(const State& state) {
  auto shown = New<SSkillState>();
  shown->state_id_ = state.id;
  shown->source_id_ = state.source;
  shown->left_round_ = state.left;
  return shown;
}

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
  if (luck) SeedRandom((*luck)++);
  m_plan = plan;
  m_fight = std::make_unique<Fight>(plan.own, plan.enemies);
  m_fight->SetLuck(plan.luck);
  m_isAuto = plan.luck;
  m_isOpen = true;
  auto player = game.Player();
  auto field = CopyNative<SFightFieldData>(plan.field);
  player->field_id_ = field->field_id_;
  game.Show();
  Raise::handleCreateField(game.Client(), plan.field, ownSide, player->playerID_, 0);
  Raise::handleEnterField(game.Client(), player->playerID_, field->field_type_, player->playerName_);
  m_arriving = static_cast<int>(m_fight->Units().size());
  for (Unit* unit : m_fight->Units()) TellUnit(game, *unit, false);
  Raise::handleFieldOK(game.Client());
}

void Battle::TellUnit(Game& game, const Unit& unit, bool joins) {
  const Fighter& fighter = unit.fighter;
  Ref<HeroRow> hero = heroes.Get(fighter.hero);
  Address shown = fighter.look ? Dressed(fighter.hero, fighter.look) : heroes.At(fighter.hero);
  Raise::handleAddUnit(game.Client(), unit.id, shown, static_cast<std::uint8_t>(unit.side),
                       static_cast<std::uint8_t>(fighter.slot), hero->force_type_,
                       static_cast<std::uint8_t>(hero->attribute_id_),
                       static_cast<std::uint8_t>(fighter.star), static_cast<std::uint8_t>(fighter.rank), 0,
                       joins);
  std::vector<Address> skills;
  for (const Skill& skill : unit.skills) skills.push_back(RowOf(skill));
  Raise::handleUnitSkillInit(game.Client(), unit.id, static_cast<int>(skills.size()), skills);
}

void Battle::Begin(Game& game) {
  if (!m_isOpen || std::exchange(m_hasBegun, true)) return;
  if (m_arriving > 0) return Then(patience, &Battle::OpenStory);
  OpenStory(game);
}

void Battle::OpenStory(Game& game) {
  Tell(game, m_plan.story ? m_plan.story->before : "", &Battle::MeetEnemies);
}

// People of the story speak, until the player has read it all; or an opera plays.
void Battle::Tell(Game& game, const Text& what, Step next, EDialogType kind) {
  if (what.IsEmpty()) return (this->*next)(game);
  auto story = New<SDialogData>();
  story->dialog_sid_ = ++m_warning;
  story->dialog_type_ = static_cast<std::uint8_t>(kind);
  story->contextStr_ = what;
  Await(1, next);
  m_left = kind == EDialogType_Text ? reading : watching;
  Raise::handleDialog(game.Client(), story, 0, 0, 0);
}

void Battle::MeetEnemies(Game& game) {
  Meet(game, m_plan.enemies, &Battle::Greet);
}

void Battle::Greet(Game& game) {
  std::vector<Unit*> enemies = m_fight->Units();
  std::erase_if(enemies, [](Unit* unit) { return unit->side == ownSide; });
  Speak(game, enemies);
  BeginRound(game);
}

// The player is warned of a boss, and sees that first.
void Battle::Meet(Game& game, const std::vector<Fighter>& enemies, Step next) {
  bool hasBoss =
      std::any_of(enemies.begin(), enemies.end(), [](const Fighter& enemy) { return enemy.isBoss; });
  if (!hasBoss) return (this->*next)(game);
  Warn(game, "BossComing", next);
}

// A banner. With a next step the battle waits until the client has shown it.
void Battle::Warn(Game& game, const char* warning, Step next) {
  auto banner = New<SDialogData>();
  banner->dialog_sid_ = ++m_warning;
  banner->dialog_type_ = static_cast<std::uint8_t>(next ? EDialogType_EnvSkill : EDialogType_EnvSkillNW);
  banner->contextStr_ = warning;
  if (next) Await(1, next);
  Raise::handleDialog(game.Client(), banner, 0, 0, 0);
}

void Battle::Report() {
  if (m_reports && --m_reports == 0) m_left = 0;
}

// At great speed one frame has several steps.
void Battle::Tick(Game& game) {
  double time = game.Elapsed() * m_speed;
  while (m_next && time >= m_left) {
    time -= m_left;
    (this->*std::exchange(m_next, nullptr))(game);
  }
  m_left -= time;
}

// --- Rounds and turns.

void Battle::BeginRound(Game& game) {
  if (m_fight->Round() >= m_plan.mostRounds) return CloseStory(game);
  if (m_fight->Round() + 1 == m_plan.fireRound && !std::exchange(m_isBurning, true))
    return Warn(game, "Burning", &Battle::CatchFire);
  m_combo = 0;
  m_fight->BeginRound();
  std::vector<Ref<SGameUnit>> order;
  for (Unit* unit : m_fight->Waiting()) order.push_back(Named(*unit));
  Raise::handleRoundBegin(game.Client(), m_fight->Round(), m_isAuto ? 0 : m_plan.secondsToChoose,
                          static_cast<int>(order.size()), order);
  TellRage(game, 0);
  Then(beforeRound, m_plan.secondsToChoose ? &Battle::BeginChoosing : &Battle::BeginTurn);
}

void Battle::CatchFire(Game& game) {
  for (Unit* unit : m_fight->Units()) {
    if (unit->IsAlive()) TellChanges(game, m_fight->Change(*unit, burns, changedRounds), unit->id);
  }
  BeginRound(game);
}

// Once, when half of their strength is gone.
void Battle::EnrageBosses(Game& game) {
  for (Unit* unit : m_fight->Units()) {
    bool isWeakened = unit->fighter.isBoss && unit->IsAlive() && unit->hp < unit->Get(HpMax) / 2;
    if (!isWeakened || std::exchange(m_areBossesEnraged, true)) continue;
    Warn(game, "Upgrade", nullptr);
    TellChanges(game, m_fight->Change(*unit, inspires, changedRounds), unit->id);
  }
}

void Battle::TellRage(Game& game, int unit) {
  for (int side : {ownSide, enemySide}) {
    int rage = m_fight->Rage(side), gained = rage - std::exchange(m_rage[side], rage);
    if (gained) Raise::handleFightPoint(game.Client(), side, rage, gained, unit);
  }
}

// The player chooses for all heroes before any of them acts. Who isn't told in time chooses by itself.
void Battle::BeginChoosing(Game& game) {
  if (m_isAuto) return BeginActing(game);
  m_toChoose = m_plan.secondsToChoose * m_speed;  // real ones
  m_acting = nullptr;
  AskNext(game);
}

void Battle::AskNext(Game& game) {
  std::vector<Unit*> waiting = m_fight->Waiting();
  auto next = std::find_if(waiting.begin(), waiting.end(), [](Unit* unit) {
    return unit->side == ownSide && !unit->IsStunned() && !unit->chosen;
  });
  if (next == waiting.end() || m_isAuto) return EndChoosing(game);
  Unit* last = std::exchange(m_acting, *next);
  m_isChoosing = true;
  Then(m_toChoose, &Battle::EndChoosing);
  Raise::handlePrepareSkillOK(game.Client(), last ? last->id : 0, m_acting->id);
}

void Battle::EndChoosing(Game& game) {
  m_isChoosing = false;
  Raise::handleFinishSelectSkill(game.Client());
  Then(beforeRound, &Battle::BeginActing);
}

void Battle::BeginActing(Game& game) {
  Raise::handleRoundActionOK(game.Client());
  BeginTurn(game);
}

void Battle::BeginTurn(Game& game) {
  m_acting = m_fight->Next();
  if (!m_acting) return Then(beforeRound, &Battle::BeginRound);
  m_order = Order();
  Raise::handleUnitBegin(game.Client(), m_acting->id);
  bool isStunned = m_acting->IsStunned();
  TellStates(game, *m_acting);
  if (!m_acting->IsAlive() || isStunned) {
    Raise::handleUnitAttackEnd(game.Client(), m_acting->id);
    return Then(afterDeath, &Battle::GoOn);
  }
  if (m_acting->side == ownSide && !m_isAuto && !m_plan.secondsToChoose) {
    m_isChoosing = true;
    Raise::handleUnitSkillBegin(game.Client(), m_acting->id, 0);
  } else {
    Then(beforeTurn, &Battle::ActAlone);
  }
}

void Battle::TellStates(Game& game, Unit& unit) {
  for (const State& state : m_fight->Suffer(unit)) {
    Raise::handleUnitPropChange(game.Client(), unit.id, "hp_", unit.hp);
    Raise::showStateDamage(game.Client(), state.source, state.row, ShownDamage(unit, state.damage, 0, true));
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
  const Skill* chosen = std::exchange(m_acting->chosen, nullptr);
  bool canCast = chosen && m_fight->Ask(*m_acting, *chosen) == Fight::CanCast;
  const Skill& skill = canCast ? *chosen : m_fight->Choose(*m_acting);
  for (Unit* possible : m_fight->Targets(*m_acting, skill)) {
    if (canCast && possible->id == m_acting->aim) return Act(game, skill, possible);
  }
  Act(game, skill, m_fight->ChooseTarget(*m_acting, skill));
}

void Battle::Choose(Game& game, int unit, int skill, int target) {
  if (!m_isChoosing || m_acting->id != unit) return;
  for (const Skill& known : m_acting->skills) {
    if (known.row->skill_id_ != skill || m_fight->Ask(*m_acting, known)) continue;
    for (Unit* possible : m_fight->Targets(*m_acting, known)) {
      if (target && possible->id != target) continue;
      if (!m_plan.secondsToChoose) return Act(game, known, possible);
      m_acting->chosen = &known;
      m_acting->aim = possible->id;
      TellRage(game, unit);
      m_isChoosing = false;
      m_toChoose = m_left;
      return Then(0, &Battle::AskNext);  // the client puts the skills away first
    }
  }
}

void Battle::SetAuto(Game& game, bool isAuto) {
  m_isAuto = isAuto;
  Raise::handleAutoFight(game.Client(), isAuto);
  if (isAuto && std::exchange(m_isChoosing, false))
    Then(0, m_plan.secondsToChoose ? &Battle::EndChoosing : &Battle::ActAlone);
}

// --- Attacks. What they change is told before they are shown: the client waits with it until the blows land.

void Battle::Act(Game& game, const Skill& skill, Unit* target) {
  m_isChoosing = false;
  if (!target) return Then(beforeTurn, &Battle::GoOn);
  m_skill = RowOf(skill);
  m_target = target->id;
  double seconds = skill.row->seconds ? skill.row->seconds : attackSeconds;
  bool coolsDown = skill.row->cooldown_round_;
  Raise::handleCastOK(game.Client(), m_acting->id, m_skill);
  TellAttack(game, m_fight->Cast(*m_acting, skill, target));
  if (coolsDown) Raise::handleCoolDown(game.Client(), m_acting->id, m_skill, skill.row->cooldown_round_);
  TellRage(game, m_acting->id);
  Then(seconds, &Battle::EndAttack);
}

void Battle::TellAttack(Game& game, const std::vector<Blow>& blows) {
  int client = game.Client(), attacker = m_acting->id;
  bool isMagic = CopyNative<SkillRow>(m_skill)->isMagic;
  std::vector<Ref<SDamageInfo>> damages;
  std::vector<Ref<SStateOperation>> operations;
  if (m_acting->side == enemySide) m_combo = 0;
  Raise::showAttackBegin(client, ++m_attack, attacker, m_skill);
  for (const Blow& blow : blows) {
    Unit& target = *blow.target;
    if (blow.isBack) {
      std::erase(m_fallen, target.id);
      Raise::handleUnitRevive(client, target.id);
      Raise::handleUnitPropChange(client, target.id, "hp_", target.hp);
    }
    if (blow.damage || blow.result) {
      damages.push_back(ShownDamage(target, blow.damage, blow.result, isMagic));
      if (m_acting->side == ownSide && blow.damage > 0) damages.back()->combo_count_ = ++m_combo;
      if (blow.damage) Raise::handleUnitPropChange(client, target.id, "hp_", target.hp);
    }
    TellChanges(game, blow, attacker);
    for (const State& state : blow.removed) operations.push_back(ShownOperation(target, state, removes));
    for (const State& state : blow.brought) operations.push_back(ShownOperation(target, state, adds));
    if (target.IsAlive()) continue;
    Raise::handleUnitDead(client, target.id);
    m_fallen.push_back(target.id);
    ++m_kills[m_acting->side];
  }
  Raise::showAttack(client, attacker, m_skill, static_cast<int>(damages.size()), damages,
                    static_cast<int>(operations.size()), operations, 0, {}, 0, {});
}

void Battle::TellChanges(Game& game, const Blow& blow, int source) {
  for (const State& state : blow.removed) Raise::handleRemoveState(game.Client(), blow.target->id, state.id);
  for (const State& state : blow.brought)
    Raise::handleAddState(game.Client(), source, blow.target->id, ShownState(state), state.row);
}

void Battle::EndAttack(Game& game) {
  int client = game.Client(), attacker = m_acting->id;
  Raise::showAttackerEnd(client, m_attack, attacker, m_skill);
  Raise::showAttackEnd(client, m_attack, attacker, m_target, m_kills[0], m_kills[1], m_skill);
  Raise::handleUnitAttackEnd(client, attacker);
  Then(TellOrder(game) ? newOrder : afterDeath, &Battle::GoOn);
}

std::vector<int> Battle::Order() {
  std::vector<int> order = {m_acting->id};
  for (Unit* unit : m_fight->Waiting()) order.push_back(unit->id);
  return order;
}

// Who fell leaves the order; who has become faster or slower moves in it. False when nothing has changed.
bool Battle::TellOrder(Game& game) {
  std::vector<int> order = Order(), told = std::exchange(m_order, order);
  std::vector<Ref<SGameUnit>> named;
  for (int unit : order) named.push_back(Named(*m_fight->Find(unit)));
  auto tell = [&](int unit, Move move) {
    Raise::handleRefreshRoundUnit(game.Client(), unit, move, static_cast<int>(named.size()), named);
  };
  std::size_t before = told.size();
  std::erase_if(told, [&](int unit) {
    bool isOut = std::find(order.begin(), order.end(), unit) == order.end();
    if (isOut) tell(unit, Out);
    return isOut;
  });
  auto [was, is] = std::mismatch(told.begin(), told.end(), order.begin());
  if (was == told.end()) return told.size() != before;
  bool isSlower = was + 1 != told.end() && *(was + 1) == *is;
  tell(isSlower ? *was : *is, isSlower ? Down : Up);
  return true;
}

// The client has seen by now who fell. Who may come back lies there until then, and a wave's enemies until
// the next one takes their places.
void Battle::GoOn(Game& game) {
  std::erase_if(m_fallen, [&](int unit) {
    const Unit& fallen = *m_fight->Find(unit);
    bool stays = m_fight->CanReturn(fallen) || HasWaves(fallen.side);
    if (!stays) Raise::handleDelUnit(game.Client(), unit, OnceDead);
    return !stays;
  });
  if (!m_fight->IsOver()) {
    EnrageBosses(game);
    return BeginTurn(game);
  }
  m_beaten = m_fight->Alive(ownSide) ? enemySide : ownSide;
  Raise::handleFighterRoundFailed(game.Client(), m_beaten);
  HasWaves(m_beaten) ? Then(beforeWave, &Battle::CallWave) : CloseStory(game);
}

// --- Reinforcements.

void Battle::CallWave(Game& game) {
  std::erase_if(m_fallen, [&](int unit) {
    bool isReplaced = m_fight->Find(unit)->side == m_beaten;
    if (isReplaced) Raise::handleDelUnit(game.Client(), unit, AtOnce);
    return isReplaced;
  });
  Meet(game, Waves(m_beaten)[m_wave[m_beaten]], &Battle::JoinWave);
}

// They act in this round too.
void Battle::JoinWave(Game& game) {
  std::vector<Unit*> joined = m_fight->Join(Waves(m_beaten)[m_wave[m_beaten]++], m_beaten);
  Await(static_cast<int>(joined.size()), &Battle::BeginTurn);
  for (Unit* unit : joined) TellUnit(game, *unit, true);
  Speak(game, joined);
  int next = 0;
  std::vector<Unit*> order = m_fight->Waiting();
  for (auto unit = order.rbegin(); unit != order.rend(); next = (*unit++)->id) {
    if (std::find(joined.begin(), joined.end(), *unit) != joined.end())
      Raise::handleAddRoundUnit(game.Client(), next, Named(**unit));
  }
}

// --- The way out.

void Battle::CloseStory(Game& game) {
  bool isWon = m_fight->Alive(ownSide) && !m_fight->Alive(enemySide);
  auto story = isWon ? m_plan.story : nullptr;
  if (story && !story->opera.IsEmpty()) return Tell(game, story->opera, &Battle::End, EDialogType_Prefab);
  Tell(game, story ? story->after : "", &Battle::End);
}

void Battle::End(Game& game) {
  BattleResult result;
  int fighting = static_cast<int>(m_plan.own.size()), fallen = fighting - m_fight->Alive(ownSide);
  if (m_fight->Alive(ownSide) && !m_fight->Alive(enemySide)) result.stars = std::max(3 - fallen, 1);
  for (const Fighter& fighter : m_plan.own) result.heroes.push_back(fighter.hero);
  m_plan.end(game, result);
  Leave(game, false);
}

void Battle::Leave(Game& game, bool atOnce) {
  if (!std::exchange(m_isOpen, false)) return;
  m_next = nullptr;
  m_isChoosing = false;
  auto player = game.Player();
  Raise::handleCloseFieldBegin(game.Client());
  Raise::handleLeaveField(game.Client(), player->playerID_, player->playerName_, atOnce);
}

void Battle::Skip(Game& game) {
  m_fight = std::make_unique<Fight>(m_plan.own, m_plan.enemies);
  m_fight->SetLuck(m_plan.luck);
  m_fight->Play(m_plan.mostRounds);
  End(game);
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
Verb dialogResponse(
    "dialogResponse", [](Game& game, Words&) { BattleOf(game)->Report(); }, false);
Verb unlockAddUnit(
    "unlockAddUnit", [](Game& game, Words&) { BattleOf(game)->Arrive(); }, false);
Verb releaseToken(
    "releaseTokenFiled",
    [](Game& game, Words& words) {
      if (words.Int() == EFieldTokenType_AddUnit) BattleOf(game)->Report();
    },
    false);
Verb rage("rage",
          [](Game& game, Words& words) { BattleOf(game)->SetRage(game, words.Int()); });  // sets a scene

void Quit(Game& game, Words&) {
  Ref<Battle> battle = BattleOf(game);
  if (battle->IsOpen() && battle->Plan().isKnown) return battle->Skip(game);
  bool hasQuit = battle->IsOpen() && battle->Plan().quit;
  if (hasQuit) battle->Plan().quit(game);
  battle->Leave(game, true);
}
Verb closeField("closeField", &Quit);
GmCommand closeByGm("closeField", &Quit);

// The legends of the opening battle rise by a level, and the player sees already what waits for every
// newcomer.
void TellFirstVictory(Game& game, const BattlePlan& plan, int stars) {
  NativeHeap memory;
  auto reward = New<SFieldReward>();
  for (std::size_t i = 0; i < plan.own.size(); ++i) {
    const Fighter& fighter = plan.own[i];
    auto gained = New<SCardExpReward>();
    gained->card_sid_ = fighter.hero;
    gained->old_level_ = static_cast<std::uint8_t>(fighter.level);
    gained->new_level_ = static_cast<std::uint8_t>(fighter.level + 1);
    gained->star_level_ = static_cast<std::uint8_t>(fighter.star);
    gained->official_rank_ = static_cast<std::uint8_t>(fighter.rank);
    reward->card_inc_exp_ = static_cast<float>(heroLevels.Get(fighter.level)->next_exp_);
    reward->m_card_exp_[i] = KeepNative(gained, memory);
  }
  int gifts = 0;
  for (auto gift : CopyUntilNull<PlayerReward>(values.Get("Newcomer")->rewards)) {
    if (gift->reward_type_ != ERewardType_Card) reward->m_other_reward_[gifts++] = KeepNative(gift, memory);
  }
  Raise::handleFieldResults(game.Client(), static_cast<std::uint8_t>(stars), gifts, reward, 0, 0);
}

// The battle that the very first start opens with. Nobody gains by it.
Verb startShowField("startShowField", [](Game& game, Words&) {
  Ref<StageRow> stage =
      stages.GetAll().Find([](const Ref<StageRow>& stage) { return stage->field_type_ == ESceneType_Show; });
  Raise::handleCreateScene(game.Client(), stage->scene_data_id_, scenes.At(stage->scene_data_id_));
  BattlePlan plan;
  plan.field = stages.At(stage->field_id_);
  plan.own = FightersOf(CopyUntilNull<SFightFieldArmysData>(stage->allies), stage->enemy_level);
  SetEnemies(plan, *stage);
  plan.story = StoryOf(game, stage->field_id_);
  plan.end = [plan](Game& game, const BattleResult& result) {
    if (result.stars) return TellFirstVictory(game, plan, result.stars);
    Raise::handleFieldResults(game.Client(), 0, 0, New<SFieldReward>(), 0, 0);
  };
  StartBattle(game, plan);
});

During tick(Moment::Tick, [](Game& game) { BattleOf(game)->Tick(game); });

}  // namespace

int gmSetFightRandSeed(int client_id) {
  luck = client_id;
  return 0;
}

void StartBattle(Game& game, const BattlePlan& plan) {
  BattleOf(game)->Leave(game, true);
  LookAt(CopyNative<SFightFieldData>(plan.field)->field_id_);
  Ref<Battle> battle = game.Of<BattleField>()->battle = New<Battle>();
  battle->Open(game, plan);
}

bool IsFighting(Game& game) {
  return BattleOf(game)->IsOpen();
}
Fight* FightOf(Game& game) {
  return BattleOf(game)->Rules();
}
const BattlePlan& PlanOf(Game& game) {
  return BattleOf(game)->Plan();
}

void skillAttack(int local_client_id, int unit_id, int skill_id, int target_id, int) {
  Ask(local_client_id, [=](Game& game) { BattleOf(game)->Choose(game, unit_id, skill_id, target_id); });
}
