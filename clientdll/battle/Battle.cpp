#include "clientdll/battle/Battle.h"

#include "abi/BattleEnums.h"
#include "abi/ClientEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Luck.h"
#include "clientdll/appearance/outfits/HeroFashions.h"
#include "clientdll/battle/ShownFight.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Battle.h"
#include "clientdll/raise/Cards.h"
#include "clientdll/raise/Common.h"
#include "clientdll/raise/Login.h"
#include "clientdll/social/mail/Mail.h"
#include "clientdll/tools/GmCommands.h"

#include "engine/base/Enlist.h"
#include "engine/base/Numbers.h"

#include "engine/base/RecordTables.h"

#include "clientdll/battle/Contest.inc"

using namespace GameClient;

namespace {

constexpr double beforeTurn = 0.4, beforeRound = 0.6, afterDeath = 0.3, beforeWave = 1.2;  // seconds
constexpr double newOrder = 1.2;       // till the client has shown it
constexpr double attackSeconds = 1.5;  // unless the skill says more
constexpr double patience = 8;         // with a client that doesn't tell what it has shown
constexpr double reading = 3600;       // a player may take his time
constexpr double watching = 60;        // operas and speeches end by themselves
constexpr double darkness = 1;
constexpr double bannerSeconds = 2;  // at any speed
constexpr int menacing = 1;          // how a raging boss stands
enum Removal { OnceDead = 0, AtOnce = 1 };
enum Move { Down = 0, Up = 1, Out = 2 };  // of a unit in the order of the round

// The last one of all battles: a late answer means no dialog of the next one.
int lastDialog = 0;

class Battle : public Shared {
 public:
  void Open(Game& game, const BattlePlan& plan);
  void Begin(Game& game);
  void Tick(Game& game);
  void Leave(Game& game, bool atOnce);
  void Quit(Game& game);

  void SetAuto(Game& game, bool isAuto);
  void SetSpeed(double speed) { m_speed = speed; }
  void SetStopped(bool isStopped) { m_isStopped = isStopped; }
  void Arrive() {
    if (--m_arriving == 0 && m_next == &Battle::OpenStory) m_left = 0;
  }
  void SkipShow() {
    if (m_next == &Battle::EndAttack) m_left = 0;
  }
  void Report();            // the client has shown one part of what the battle waits for
  void Answer(int dialog);  // it has shown that dialog; 0 for whichever it is
  void Choose(Game& game, int unit, int skill, int target);
  void SetRage(Game& game, int rage) {
    if (!m_isOpen) Refuse();
    m_fight->GainRage(ownSide, rage - m_fight->Rage(ownSide));
    TellRage(game, 0);
  }

  void SetState(Game& game, int unit, int state, int rounds) {
    Unit* bearer = m_isOpen ? m_fight->Find(unit) : nullptr;
    if (!bearer) Refuse();
    TellChanges(game, m_fight->Change(*bearer, state, rounds), unit);
  }

  Fight* Rules() { return m_fight.get(); }
  bool IsOpen() const { return m_isOpen; }
  const BattlePlan& Plan() const { return m_plan; }
  Notes& Outcome() { return *m_notes; }

 private:
  using Step = void (Battle::*)(Game& game);
  void Then(double seconds, Step step) {
    m_left = seconds;
    m_next = step;
    m_reports = m_asked = 0;
  }
  void Await(int reports, Step step) {
    Then(patience, step);
    m_reports = reports;
  }
  int AskClient(Step step) {  // the number of the dialog that the client is to answer
    Then(patience, step);
    return m_asked = ++lastDialog;
  }

  void Meet(Game& game, const std::vector<Fighter>& enemies, Step next);
  void Warn(Game& game, const Text& warning, Step next);
  void WarnNext(Game& game) { Warn(game, m_warning, m_afterWarning); }
  void TellStory(Game& game, int round, Step next);
  void TellNextStep(Game& game);
  void EndSpeech(Game& game);
  void TellLesson(Game& game);
  void OpenStory(Game& game);
  void MeetEnemies(Game& game);
  void Wonder(Game& game, const std::vector<Unit*>& enemies);
  void Greet(Game& game);
  void BeginRound(Game& game);
  void BringOrdeal(Game& game);
  void TellRound(Game& game);
  void BeginChoosing(Game& game);
  void AskNext(Game& game);
  void EndChoosing(Game& game);
  void BeginActing(Game& game);
  void BeginTurn(Game& game);
  void ActAlone(Game& game);
  void Act(Game& game, const Skill& skill, Unit* target);
  void StrikeBack(Game& game);
  void ShowAttack(Game& game, Unit& attacker, const Skill& skill, const std::vector<Blow>& blows);
  void EndAttack(Game& game);
  void Bleed(Game& game);
  void EndActing(Game& game);
  void EndTurn(Game& game, const std::vector<State>& harmful);
  void GoOn(Game& game);
  void CallWave(Game& game);
  void JoinWave(Game& game);
  void DecideIfOver(Game& game);
  void Decide(Game& game, Fight& fight);
  void CloseStory(Game& game);
  void End(Game& game);
  void BeSeen(Game& game);

  void TellUnit(Game& game, const Unit& unit, bool joins);
  bool TellOrder(Game& game);
  std::vector<int> Order();
  void TellRage(Game& game, int unit);
  void TellSuffering(Game& game, const Unit& unit, const std::vector<State>& harmful);
  void TellChanges(Game& game, const Blow& blow, int source);
  void TellAttack(Game& game, const std::vector<Blow>& blows);
  void TellHealth(Game& game, const Unit& unit);
  void TellDeath(Game& game, const Unit& unit);

  BattlePlan m_plan;
  Random m_luck;
  std::unique_ptr<Fight> m_fight;
  std::unique_ptr<Notes> m_notes;  // once it is decided
  int m_stars = 0;                 // likewise
  bool m_isOpen = false, m_hasBegun = false, m_isAuto = false;
  bool m_isStopped = false;  // nobody looks
  double m_speed = 1, m_left = 0;
  Step m_next = nullptr;
  int m_arriving = 0;           // units that the client still leads to their places
  int m_reports = 0;            // that the next step waits for
  int m_asked = 0;              // or the dialog for whose answer it does
  std::size_t m_storyStep = 0;  // the next one
  int m_storyRound = 0;         // whose steps are told
  Text m_nextField;             // to which an opera leads
  bool m_isDark = false;        // nothing of it is shown
  Step m_afterStory = nullptr;
  double m_banner = 0;  // how long the one is still shown for which the battle didn't wait
  Text m_warning;       // that comes after it
  Step m_afterWarning = nullptr;
  std::vector<Blow> m_ordeal;  // what the field has just brought
  std::vector<int> m_order;    // who acts and who is still to act, as last told
  Unit* m_acting = nullptr;
  Unit* m_attacker = nullptr;      // the one who acts, or who strikes back
  Unit* m_strikingBack = nullptr;  // who will, when the attack is over
  std::vector<State> m_bleeding;   // what hurts who acts when it has acted
  bool m_isChoosing = false;       // the player, for who acts
  double m_toChoose = 0;           // what is left of the time, where it is limited
  int m_attack = 0;                // the number of the last one
  Address m_skill = 0;             // with which it was made
  int m_target = 0;
  std::array<int, 2> m_kills{};  // of each side so far
  std::vector<int> m_fallen;     // who still lies there
  std::array<int, 2> m_rage{};   // as last told
  int m_combo = 0;               // blows of the player's side that no enemy has answered in this round
};

// From where the client looks on: the rows of its table of view points. It finds the last one by itself.
namespace View {
constexpr std::uint8_t Usual = 0, OwnSide = 1;
}

// What the client shows behind what is told.
namespace Background {
constexpr int Field = 0, Darkness = 1;
}

void Say(Game& game, const Unit& unit, const Text& line) {
  constexpr std::uint8_t speech = 1;
  auto words = New<SDialogData>();
  words->contextStr_ = line;
  Raise::handleDialog(game.Client(), words, unit.id, 0, speech);
}

// The greatest of them has something to say, as soon as it can be seen.
void Speak(Game& game, const std::vector<Unit*>& units) {
  const Unit& unit = **std::max_element(units.begin(), units.end(), [](const Unit* a, const Unit* b) {
    return a->fighter.star < b->fighter.star;
  });
  Ref<HeroRow> hero = heroes.Get(unit.fighter.hero);
  if (hero->monster_type_ >= EMonsterType_Hero) Say(game, unit, Str(hero->cardRes_, "_Enter"));
}

// Who leads the enemies has a figure of its own in the client's table, by which the client knows it.
Address BossRow(int hero) {
  static std::map<int, Address> made;
  Address& row = made[hero];
  if (row) return row;
  Ref<HeroRow> boss = CopyRecord(heroes.Get(hero));
  boss->cardRes_ = Str("Boss_", boss->cardRes_);
  return row = Keep(boss);
}

// --- What comes of it.

auto& Contests() {
  static auto* all = new std::map<Text, Contest::Settle>;
  return *all;
}

auto& WhenAnyIsWon() {
  static auto* all = new std::vector<Contest::Settle>;
  return *all;
}

// As it stands now.
void Keep(Game& game, BattleResult& result, Fight& fight) {
  KeepWounds(fight, ownSide, result.wounds);
  KeepWounds(fight, enemySide, result.rivalWounds);
  double whole = 0, left = 0;
  for (const Unit* unit : fight.Units()) {
    if (unit->side == ownSide) continue;
    whole += unit->Get(HpMax);
    left += std::max(unit->hp, 0.0);
  }
  result.taken = whole > 0 ? 1 - left / whole : 0;
  result.time = game.Now();
}

// Once, since it isn't open any more by then.
std::unique_ptr<Notes> Settle(Game& game) {
  Ref<BattleResult> result = std::exchange(game.Of<OpenBattle>()->result, nullptr);
  auto notes = std::make_unique<Notes>(game);
  auto contest = Contests().find(result->contest);
  if (contest != Contests().end()) contest->second(game, *result, *notes);
  if (result->stars && game.Player()->player_pro_id_) {  // the opening is won by nobody yet
    for (auto tell : WhenAnyIsWon()) tell(game, *result, *notes);
  }
  game.Of<OpenBattle>()->unseen = notes->Given();
  game.SaveSoon();
  return notes;
}

std::vector<Fighter> All(std::vector<Fighter> first, const FightPlan::Waves& others) {
  for (const auto& wave : others) first.insert(first.end(), wave.begin(), wave.end());
  return first;
}

void TellTimeIsUp(Game& game, int rounds) {
  Raise::handleHintMessage(game.Client(), EHintType_System,
                           Str(rounds, "ターンを過ぎても決着がつかず、敗北となりました"));
}

// --- The way in: whatever is told while the client still loads, it shows when it is ready.

void Battle::Open(Game& game, const BattlePlan& plan) {
  DrawsFrom own(m_luck);
  BeginLuck();
  m_plan = plan;
  m_fight = std::make_unique<Fight>(plan);
  m_isAuto = plan.luck;
  m_isOpen = true;
  game.HoldDay();
  if (plan.luck) {
    Fight fight(plan);
    fight.Play();
    Decide(game, fight);
  }
  DecideIfOver(game);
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
  Address shown = fighter.isBoss ? BossRow(fighter.hero)
                  : fighter.look ? Dressed(fighter.hero, fighter.look)
                                 : heroes.At(fighter.hero);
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
  TellStory(game, beforeBattle, &Battle::MeetEnemies);
}

void Battle::TellStory(Game& game, int round, Step next) {
  m_storyRound = round;
  m_afterStory = next;
  TellNextStep(game);
}

// The battle waits for what the player is to read, to watch or to answer.
void Battle::TellNextStep(Game& game) {
  constexpr StoryKind quick[] = {StoryKind::Scene, StoryKind::Remarks};
  if (std::exchange(m_isDark, false)) Raise::handleBackground(game.Client(), Background::Field);
  while (m_storyStep < m_plan.story.size() && m_plan.story[m_storyStep]->round <= m_storyRound) {
    const StoryStep& step = *m_plan.story[m_storyStep];
    if (step.kind == StoryKind::Lesson && m_storyRound < afterVictory) break;  // for the player's turn
    ++m_storyStep;
    if (step.round != m_storyRound) continue;
    if (step.kind == StoryKind::Field) {
      m_nextField = step.what;
      continue;
    }
    if (step.kind == StoryKind::Darkness) {
      m_isDark = true;
      Raise::handleBackground(game.Client(), Background::Darkness);
      return Then(darkness, &Battle::TellNextStep);
    }
    bool goesOn = std::find(std::begin(quick), std::end(quick), step.kind) != std::end(quick);
    if (!goesOn) {
      bool isSpeech = step.kind == StoryKind::Speech;
      if (isSpeech) Raise::handleCamera(game.Client(), View::OwnSide);
      AskClient(isSpeech ? &Battle::EndSpeech : &Battle::TellNextStep);
      m_left = isSpeech || step.kind == StoryKind::Opera ? watching : reading;
    }
    auto dialog = ShownStep(step, goesOn ? ++lastDialog : m_asked);
    dialog->contextStr3_ = std::exchange(m_nextField, "");
    Raise::handleDialog(game.Client(), dialog, 0, 0, 0);
    if (!goesOn) return;
  }
  (this->*m_afterStory)(game);
}

void Battle::EndSpeech(Game& game) {
  Raise::handleCamera(game.Client(), View::Usual);
  TellNextStep(game);
}

// The player has a turn, and learns what to do with it.
void Battle::TellLesson(Game& game) {
  if (m_storyStep == m_plan.story.size()) return;
  const StoryStep& step = *m_plan.story[m_storyStep];
  if (step.kind != StoryKind::Lesson || step.round > m_fight->Round()) return;
  const auto& skills = m_acting->skills;
  bool canCast = skills.size() > 1 && m_fight->Ask(*m_acting, skills[1]) == Fight::CanCast;
  if (step.waitsFor == LessonMoment::Skill && !canCast) return;
  ++m_storyStep;
  Raise::handleDialog(game.Client(), ShownStep(step, ++lastDialog), m_acting->id, 0, 0);
}

void Battle::MeetEnemies(Game& game) {
  Meet(game, m_plan.enemies, &Battle::Greet);
}

void Battle::Greet(Game& game) {
  if (m_fight->IsOver()) return GoOn(game);  // all had fallen in an earlier battle
  std::vector<Unit*> enemies = m_fight->Units();
  std::erase_if(enemies, [](Unit* unit) { return unit->side == ownSide; });
  Speak(game, enemies);
  Wonder(game, enemies);
  BeginRound(game);
}

// A hero meets himself, or somebody who is known to all.
void Battle::Wonder(Game& game, const std::vector<Unit*>& enemies) {
  if (!m_plan.isOfStory) return;
  const Unit *anybody = nullptr, *himself = nullptr;
  bool isKnown = false;
  for (const Unit* enemy : enemies) {
    isKnown |= static_cast<bool>(FindHero(game, enemy->fighter.hero));
    for (const Unit* own : m_fight->Units()) {
      if (own->side != ownSide || !own->IsAlive()) continue;
      anybody = own;
      if (own->fighter.hero == enemy->fighter.hero) himself = own;
    }
  }
  if (himself) return Say(game, *himself, "Battle_Double");
  if (isKnown && anybody) Say(game, *anybody, "Battle_Known");
}

// The player is warned of a boss, and sees that first.
void Battle::Meet(Game& game, const std::vector<Fighter>& enemies, Step next) {
  bool hasBoss =
      std::any_of(enemies.begin(), enemies.end(), [](const Fighter& enemy) { return enemy.isBoss; });
  if (!hasBoss) return (this->*next)(game);
  Warn(game, "BossComing", next);
}

// A banner. With a next step the battle waits until the client has shown it. None cuts another one off: it
// waits, or isn't shown, since the battle goes on under one warning only, that of a raging boss.
void Battle::Warn(Game& game, const Text& warning, Step next) {
  if (m_banner > 0) {
    if (!next) return;
    m_warning = warning;
    m_afterWarning = next;
    return Then(m_banner * m_speed, &Battle::WarnNext);
  }
  if (!next) m_banner = bannerSeconds;
  auto banner = New<SDialogData>();
  banner->dialog_sid_ = next ? AskClient(next) : ++lastDialog;
  banner->dialog_type_ = static_cast<std::uint8_t>(next ? EDialogType_EnvSkill : EDialogType_EnvSkillNW);
  banner->contextStr_ = warning;
  Raise::handleDialog(game.Client(), banner, 0, 0, 0);
}

void Battle::Report() {
  if (m_reports && --m_reports == 0) m_left = 0;
}

void Battle::Answer(int dialog) {
  if (m_asked && (!dialog || dialog == m_asked)) m_left = m_asked = 0;
}

// At great speed one frame has several steps.
void Battle::Tick(Game& game) {
  bool isAwaited = m_plan.secondsToChoose;  // by a rival, who waits for nobody
  if (m_isStopped && !isAwaited) return;
  DrawsFrom own(m_luck);
  m_banner -= game.Elapsed();
  double time = game.Elapsed() * m_speed;
  while (m_next && time >= m_left) {
    time -= m_left;
    (this->*std::exchange(m_next, nullptr))(game);
  }
  m_left -= time;
}

// --- Rounds and turns.

void Battle::BeginRound(Game& game) {
  TellStory(game, m_fight->Round() + 1, &Battle::BringOrdeal);
}

void Battle::BringOrdeal(Game& game) {
  m_combo = 0;
  m_ordeal = m_fight->BeginRound();
  for (const Blow& blow : m_ordeal) {
    if (!blow.brought.empty()) return Warn(game, blow.brought[0].row->warning, &Battle::TellRound);
  }
  TellRound(game);
}

void Battle::TellRound(Game& game) {
  for (const Blow& blow : std::exchange(m_ordeal, {})) TellChanges(game, blow, blow.target->id);
  std::vector<Ref<SGameUnit>> order;
  for (Unit* unit : m_fight->Waiting()) order.push_back(Named(*unit));
  Raise::handleRoundBegin(game.Client(), m_fight->Round(), m_isAuto ? 0 : m_plan.secondsToChoose,
                          static_cast<int>(order.size()), order);
  TellRage(game, 0);
  // Who wasn't told how long he has isn't asked before the next round.
  Then(beforeRound, !m_plan.secondsToChoose ? &Battle::BeginTurn
                    : m_isAuto              ? &Battle::BeginActing
                                            : &Battle::BeginChoosing);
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
    return unit->side == ownSide && unit->MayChoose() && !unit->chosen;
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
  std::vector<State> harmful = m_fight->Suffer(*m_acting);
  if (!m_acting->IsAlive() || m_acting->IsStunned()) {
    DecideIfOver(game);
    return EndTurn(game, harmful);
  }
  TellSuffering(game, *m_acting, harmful);
  if (m_acting->side == ownSide && m_acting->MayChoose() && !m_isAuto && !m_plan.secondsToChoose) {
    m_isChoosing = true;
    Raise::handleUnitSkillBegin(game.Client(), m_acting->id, 0);
    TellLesson(game);
  } else {
    Then(beforeTurn, &Battle::ActAlone);
  }
}

void Battle::TellSuffering(Game& game, const Unit& unit, const std::vector<State>& harmful) {
  for (const State& state : harmful) {
    TellHealth(game, unit);
    Raise::showStateDamage(game.Client(), state.source, state.row, ShownDamage(unit, state.damage, 0, true));
  }
  if (!unit.IsAlive()) TellDeath(game, unit);
}

void Battle::TellHealth(Game& game, const Unit& unit) {
  Raise::handleUnitPropChange(game.Client(), unit.id, "hp_", unit.hp);
}

void Battle::TellDeath(Game& game, const Unit& unit) {
  Raise::handleUnitDead(game.Client(), unit.id);
  m_fallen.push_back(unit.id);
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
  m_isAuto = isAuto || m_plan.luck;  // what was decided isn't changed
  Raise::handleAutoFight(game.Client(), m_isAuto);
  if (m_isAuto && std::exchange(m_isChoosing, false))
    Then(0, m_plan.secondsToChoose ? &Battle::EndChoosing : &Battle::ActAlone);
}

// --- Attacks. What they change is told before they are shown: the client waits with it until the blows land.

void Battle::Act(Game& game, const Skill& skill, Unit* target) {
  m_isChoosing = false;
  if (!target) {
    Bleed(game);
    return Then(beforeTurn, &Battle::EndActing);
  }
  bool coolsDown = skill.row->cooldown_round_;
  std::vector<Blow> blows = m_fight->Cast(*m_acting, skill, target);
  m_strikingBack = m_fight->StrikingBack(*m_acting, skill, blows);
  Raise::handleCastOK(game.Client(), m_acting->id, RowOf(skill));
  ShowAttack(game, *m_acting, skill, blows);
  if (coolsDown) Raise::handleCoolDown(game.Client(), m_acting->id, m_skill, skill.row->cooldown_round_);
  TellRage(game, m_acting->id);
}

void Battle::StrikeBack(Game& game) {
  Unit& other = *std::exchange(m_strikingBack, nullptr);
  ShowAttack(game, other, Fight::Counter(), m_fight->Cast(other, Fight::Counter(), m_acting));
}

void Battle::ShowAttack(Game& game, Unit& attacker, const Skill& skill, const std::vector<Blow>& blows) {
  m_attacker = &attacker;
  m_skill = RowOf(skill);
  m_target = blows[0].target->id;
  TellAttack(game, blows);
  if (!m_strikingBack) Bleed(game);
  Then(skill.row->seconds ? skill.row->seconds : attackSeconds, &Battle::EndAttack);
}

void Battle::TellAttack(Game& game, const std::vector<Blow>& blows) {
  int client = game.Client(), attacker = m_attacker->id;
  bool isMagic = CopyNative<SkillRow>(m_skill)->isMagic;
  std::vector<Ref<SDamageInfo>> damages;
  std::vector<Ref<SStateOperation>> operations;
  std::vector<Ref<SSkillEffectShow>> words;
  std::vector<Ref<SRaiseSkillShow>> guards;
  if (m_attacker->side == enemySide) m_combo = 0;
  Raise::showAttackBegin(client, ++m_attack, attacker, m_skill);
  for (const Blow& blow : blows) {
    Unit& target = *blow.target;
    if (blow.isBack) {
      std::erase(m_fallen, target.id);
      Raise::handleUnitRevive(client, target.id);
      TellHealth(game, target);
      Raise::handleRefreshHp(client, target.id, static_cast<int>(target.hp),
                             static_cast<int>(target.Get(HpMax)));  // it stands there at once
    }
    if (blow.damage || blow.result) {
      damages.push_back(ShownDamage(target, blow.damage, blow.result, isMagic));
      damages.back()->damage_back_ = static_cast<int>(blow.reflected);
      damages.back()->absorb_hp_ = static_cast<int>(blow.drained);
      bool isCombo = m_attacker->side == ownSide && target.side == enemySide && blow.damage > 0;
      if (isCombo) damages.back()->combo_count_ = ++m_combo;
      if (blow.damage) TellHealth(game, target);
      if (blow.reflected || blow.drained) TellHealth(game, *m_attacker);
    }
    TellChanges(game, blow, attacker);
    for (const State& state : blow.removed) operations.push_back(ShownOperation(target, state, removes));
    for (const State& state : blow.brought) {
      operations.push_back(ShownOperation(target, state, adds));
      if (!state.row->change.IsEmpty()) words.push_back(ShownWords(target, state.row->change));
    }
    if (blow.guard) guards.push_back(ShownGuard(target, blow.guard, attacker));
    if (target.IsAlive()) continue;
    TellDeath(game, target);
    if (target.side != m_attacker->side) ++m_kills[m_attacker->side];
  }
  Raise::showAttack(client, attacker, m_skill, static_cast<int>(damages.size()), damages,
                    static_cast<int>(operations.size()), operations, static_cast<int>(words.size()), words,
                    static_cast<int>(guards.size()), guards);
}

void Battle::TellChanges(Game& game, const Blow& blow, int source) {
  for (const State& state : blow.removed) Raise::handleRemoveState(game.Client(), blow.target->id, state.id);
  for (const State& state : blow.brought)
    Raise::handleAddState(game.Client(), source, blow.target->id, ShownState(state), state.row);
}

void Battle::EndAttack(Game& game) {
  constexpr double beforeAnswer = 0.2;
  int client = game.Client(), attacker = m_attacker->id;
  Raise::showAttackerEnd(client, m_attack, attacker, m_skill);
  Raise::showAttackBack(client, attacker, m_skill);
  Raise::showAttackEnd(client, m_attack, attacker, m_target, m_kills[0], m_kills[1], m_skill);
  m_strikingBack ? Then(beforeAnswer, &Battle::StrikeBack) : EndActing(game);
}

// Nothing more happens in this turn: the rest of it is only shown.
void Battle::Bleed(Game& game) {
  m_bleeding = m_fight->Bleed(*m_acting);
  DecideIfOver(game);
}

void Battle::EndActing(Game& game) {
  EndTurn(game, m_bleeding);
}

// With it the client puts away what has risen over the units: what hurts this one now is told after that.
void Battle::EndTurn(Game& game, const std::vector<State>& harmful) {
  int client = game.Client(), unit = m_acting->id;
  Raise::handleUnitAttackEnd(client, unit);
  if (!harmful.empty()) TellSuffering(game, *m_acting, harmful);
  for (const State& state : m_fight->Recover(*m_acting)) Raise::handleRemoveState(client, unit, state.id);
  for (const State& state : m_acting->states)
    Raise::handleStateRoundChange(client, unit, state.id, state.left);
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
    bool stays = m_fight->CanReturn(fallen) || m_fight->HasWave(fallen.side);
    if (!stays) Raise::handleDelUnit(game.Client(), unit, OnceDead);
    return !stays;
  });
  std::vector<Blow> enraged = m_fight->Enrage();
  if (!enraged.empty()) Warn(game, "Upgrade", nullptr);
  for (const Blow& blow : enraged) {
    TellChanges(game, blow, blow.target->id);
    Raise::handleUnitDisplayState(game.Client(), blow.target->id, menacing, "");
  }
  int beaten = m_fight->Beaten();
  if (beaten != noSide) Raise::handleFighterRoundFailed(game.Client(), beaten);
  if (m_fight->IsOver()) {
    if (beaten == noSide) TellTimeIsUp(game, m_plan.mostRounds);
    return CloseStory(game);
  }
  if (!m_notes) Keep(game, *game.Of<OpenBattle>()->result, *m_fight);
  if (beaten != noSide) return Then(beforeWave, &Battle::CallWave);
  // A boss who rages often strikes next, and his great skill would cover the banner.
  enraged.empty() ? BeginTurn(game) : Then(bannerSeconds * m_speed, &Battle::BeginTurn);
}

// --- Reinforcements.

void Battle::CallWave(Game& game) {
  int beaten = m_fight->Beaten();
  std::erase_if(m_fallen, [&](int unit) {
    bool isReplaced = m_fight->Find(unit)->side == beaten;
    if (isReplaced) Raise::handleDelUnit(game.Client(), unit, AtOnce);
    return isReplaced;
  });
  Meet(game, m_fight->NextWave(beaten), &Battle::JoinWave);
}

void Battle::JoinWave(Game& game) {
  std::vector<Unit*> joined = m_fight->CallWave(m_fight->Beaten());
  Await(static_cast<int>(joined.size()), &Battle::BeginTurn);
  for (Unit* unit : joined) TellUnit(game, *unit, true);
  Speak(game, joined);
  if (joined[0]->side == enemySide) Wonder(game, joined);
  int next = 0;
  std::vector<Unit*> order = m_fight->Waiting();
  for (auto unit = order.rbegin(); unit != order.rend(); next = (*unit++)->id) {
    if (std::find(joined.begin(), joined.end(), *unit) != joined.end())
      Raise::handleAddRoundUnit(game.Client(), next, Named(**unit));
  }
}

// --- The way out.

// As soon as the last blow is struck.
void Battle::DecideIfOver(Game& game) {
  if (!m_notes && m_fight->IsOver()) Decide(game, *m_fight);
}

// Nothing changes it any more, however long the client still shows it.
void Battle::Decide(Game& game, Fight& fight) {
  int fallen = static_cast<int>(m_plan.own.size()) - fight.Alive(ownSide);
  if (fight.IsWon()) m_stars = std::clamp(3 - fallen, 1, 3);
  if (Ref<BattleResult> result = game.Of<OpenBattle>()->result) {
    Keep(game, *result, fight);
    result->isLeft = false;
    result->stars = m_stars;
    m_notes = Settle(game);
  } else {
    m_notes = std::make_unique<Notes>(game);
    m_notes->Show(m_stars ? All(m_plan.own, m_plan.followers) : All(m_plan.enemies, m_plan.reinforcements));
  }
}

void Battle::CloseStory(Game& game) {
  m_stars ? TellStory(game, afterVictory, &Battle::End) : End(game);
}

void Battle::End(Game& game) {
  constexpr double untilResults = 8;
  m_notes->Tell(m_stars);
  Leave(game, false);
  Then(untilResults * m_speed, &Battle::BeSeen);
}

// No letter has to tell any more what it brought.
void Battle::BeSeen(Game& game) {
  game.Of<OpenBattle>()->unseen.Clear();
  game.SaveSoon();
}

void Battle::Leave(Game& game, bool atOnce) {
  if (!std::exchange(m_isOpen, false)) return;
  if (!m_notes) {
    Keep(game, *game.Of<OpenBattle>()->result, *m_fight);
    Settle(game);
  }
  game.LetTimeGo();
  m_next = nullptr;
  m_isChoosing = false;
  auto player = game.Player();
  Raise::handleCloseFieldBegin(game.Client());
  Raise::handleLeaveField(game.Client(), player->playerID_, player->playerName_, atOnce);
}

// Whoever doesn't want to see all of what is decided still sees how it ends.
void Battle::Quit(Game& game) {
  if (!m_isOpen || !m_notes) return Leave(game, true);
  if (!m_hasBegun) return End(game);
  m_storyStep = m_plan.story.size();
  while (m_isOpen && m_next) {
    m_banner = 0;  // nobody waits for one any more
    (this->*std::exchange(m_next, nullptr))(game);
  }
}

// --- Commands.

struct BattleField : Shared {
  Ref<Battle> battle = New<Battle>();  // the last one
  bool isShown = false;                // by the client, with what came of it
};

Ref<Battle> BattleOf(Game& game) {
  return game.Of<BattleField>()->battle;
}

Verb start("start", [](Game& game, Words&) { BattleOf(game)->Begin(game); });
Verb autoFight("autoFight", [](Game& game, Words& words) { BattleOf(game)->SetAuto(game, words.Int()); });
Verb accelerate("accelerate", [](Game& game, Words& words) { BattleOf(game)->SetSpeed(words.Number()); });
Verb skipShowAttack("skipShowAttack", [](Game& game, Words&) { BattleOf(game)->SkipShow(); });
Verb dialogResponse(
    "dialogResponse", [](Game& game, Words& words) { BattleOf(game)->Answer(words.IntOr(0)); }, false);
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

// So does "state 101 10 2": a unit, a state, its rounds.
Verb state("state", [](Game& game, Words& words) {
  int unit = words.Int(), state = words.Int(), rounds = words.Int();
  BattleOf(game)->SetState(game, unit, state, rounds);
});

void Quit(Game& game, Words&) {
  BattleOf(game)->Quit(game);
}
Verb closeField("closeField", &Quit);
GmCommand closeByGm("closeField", &Quit);

// The client tells its clock as it begins to show a battle, and when the player has seen what came of it.
Verb clientDatetime(
    "clientDatetime",
    [](Game& game, Words& words) {
      constexpr int begins = 1;
      game.Of<BattleField>()->isShown = words.Int() == begins;
      if (game.Of<BattleField>()->isShown) return;
      game.Of<OpenBattle>()->unseen.Clear();
      game.SaveSoon();
    },
    false);

// The battle that the very first start opens with. Nobody gains by it: its legends rise by a level, and the
// player sees already what waits for every newcomer.
const Contest opening("opening", [](Game& game, const BattleResult& result, Notes& notes) {
  if (!result.stars) return;
  notes.Show(PlanOf(game).own, 1);
  notes.Promise(CopyUntilNull<PlayerReward>(values.Get("Newcomer")->rewards).FindAll([](auto& gift) {
    return gift->reward_type_ != ERewardType_Card;
  }));
});

Verb startShowField("startShowField", [](Game& game, Words&) {
  constexpr double healthOfLegend = 6;
  Ref<StageRow> stage =
      stages.GetAll().Find([](const Ref<StageRow>& stage) { return stage->field_type_ == ESceneType_Show; });
  Raise::handleCreateScene(game.Client(), stage->scene_data_id_, scenes.At(stage->scene_data_id_));
  BattlePlan plan;
  plan.field = stages.At(stage->field_id_);
  plan.own = FightersOf(CopyUntilNull<SFightFieldArmysData>(stage->allies), stage->enemy_level);
  SetEnemies(plan, *stage);
  for (Fighter& enemy : plan.enemies) {  // else he falls to the first two who strike him
    if (enemy.isBoss) enemy.figures[HpMax] *= healthOfLegend;
  }
  plan.story = StoryOf(game, stage->field_id_);
  if (game.Player()->playerName_.IsEmpty()) return opening.Begin(game, plan);
  plan.luck = 1;  // who has a name already only looks on
  ShowFilm(game, plan);
});

During tick(Moment::Tick, [](Game& game) { BattleOf(game)->Tick(game); });

Ref<Battle> Start(Game& game, const BattlePlan& plan) {
  LookAt(CopyNative<SFightFieldData>(plan.field)->field_id_);
  Ref<Battle> battle = game.Of<BattleField>()->battle = New<Battle>();
  battle->Open(game, plan);
  return battle;
}

}  // namespace

// Who comes back to a battle that isn't there any more has left it.
static During back(Moment::Return, [](Game& game) {
  Ref<BattleResult> open = game.Of<OpenBattle>()->result;
  if (!open || BattleOf(game)->IsOpen()) return;
  game.HoldUntil(open->time);
  Settle(game);
  game.LetTimeGo();
});

static During tellUnseen(Moment::Arrival, [](Game& game) {
  auto unseen = game.Of<OpenBattle>()->unseen;
  if (IsFighting(game)) return;
  TellUnseen(game, "軍師", "先の戦いの戦果", "先の戦いは、結果をご覧になる前に終わりました。", unseen);
  unseen.Clear();
});

Contest::Contest(const char* name, Settle settle) : m_name(name) {
  Enlist(Contests(), "contests", Text(name), settle);
}

WhenWon::WhenWon(Contest::Settle what) {
  WhenAnyIsWon().push_back(what);
}

void Contest::Begin(Game& game, const BattlePlan& plan, std::int64_t subject) const {
  BattleOf(game)->Leave(game, true);
  auto result = game.Of<OpenBattle>()->result = New<BattleResult>();
  result->contest = m_name;
  result->stage = CopyNative<SFightFieldData>(plan.field)->field_id_;
  result->subject = subject;
  result->time = game.Now();
  for (const Fighter& fighter : plan.own) result->heroes.Add(fighter.hero);
  Start(game, plan);
}

Notes& ShowFilm(Game& game, const BattlePlan& plan) {
  BattleOf(game)->Leave(game, true);
  return Start(game, plan)->Outcome();
}

// The program is in the background, or the player has paused the battle.
void beginStopGame(int local_client_id, double) {
  Ask(local_client_id, [](Game& game) { BattleOf(game)->SetStopped(true); });
}
void endStopGame(int local_client_id, double) {
  Ask(local_client_id, [](Game& game) { BattleOf(game)->SetStopped(false); });
}

bool IsFighting(Game& game) {
  return BattleOf(game)->IsOpen() || game.Of<BattleField>()->isShown;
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
