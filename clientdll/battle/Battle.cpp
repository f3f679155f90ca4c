/*
 * Plays a planned fight as a chain of timed steps. A step tells the client something and names its
 * follower through Then, Await or AskClient; Tick runs that one when m_left is used up, which
 * Answer and Report can bring about early. Open sets the field, Begin starts the story, and from
 * then on rounds and turns pass through EndTurn to GoOn, which picks the next turn, a wave or the
 * end. The open result lies in OpenBattle until Settle takes it out, and m_notes, once set, marks
 * the battle as decided.
 */
#include "clientdll/battle/Battle.h"

#include "abi/BattleEnums.h"
#include "abi/BattleResults.h"
#include "abi/ClientEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Luck.h"
#include "clientdll/appearance/outfits/HeroFashions.h"
#include "clientdll/battle/BattleSteps.h"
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

// Seconds.
constexpr double beforeRound = 0.4, afterDeath = 0.15, beforeWave = 1.2, darkness = 1;
constexpr double newOrder = 0.7;     // till the client has shown it
constexpr double reading = 3600;     // a player may take his time
constexpr double watching = 60;      // operas and speeches end by themselves
constexpr double bannerSeconds = 2;  // at any speed

void Say(Game& game, const Unit& unit, const Text& line) {
  auto words = New<SDialogData>();
  words->contextStr_ = line;
  Raise::handleDialog(game.Client(), words, unit.id, 0, BattleWords::Speech);
}

// The greatest of them has something to say, as soon as it can be seen.
void Speak(Game& game, const std::vector<Unit*>& units) {
  // There must be at least one unit, since the iterator is read without a check. Among equals the
  // first in the list speaks.
  const Unit& unit = **std::max_element(units.begin(), units.end(), [](const Unit* a, const Unit* b) {
    return a->fighter.star < b->fighter.star;
  });
  Ref<HeroRow> hero = heroes.Get(unit.fighter.hero);
  if (hero->monster_type_ >= EMonsterType_Hero) Say(game, unit, Str(hero->cardRes_, "_Enter"));
}

// Who leads the enemies has a figure of its own in the client's table, by which the client knows it.
Address BossRow(int hero) {
  // One row for each hero is made at the first call and kept as long as the program runs. A new
  // entry of the map starts at 0, which stands for not made yet.
  static std::map<int, Address> made;
  Address& row = made[hero];
  if (row) return row;
  // The new name goes into a copy, so that the same hero still has his usual row when he doesn't
  // lead.
  Ref<HeroRow> boss = CopyRecord(heroes.Get(hero));
  boss->cardRes_ = Str("Boss_", boss->cardRes_);
  return row = Keep(boss);
}

// --- What comes of it.

auto& Contests() {
  // Made at the first call and never destroyed, so that it is there for contests that enlist while
  // the program's static objects are still being built, in whatever order that happens.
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
  // The share of the enemies' health that is gone. With maxima of 1000 and 500, and 300 and -20
  // left, it is 1 - 300 / 1500 = 0.8: a blow beyond zero doesn't count for more. Without enemies
  // it is 0, not a division by zero.
  result.taken = whole > 0 ? 1 - left / whole : 0;
  // If the program ends in the battle, this is the time at which it is settled on return.
  result.time = game.Now();
}

// Once, since it isn't open any more by then.
std::unique_ptr<Notes> Settle(Game& game) {
  // Taken out before anybody is told, so that nothing that runs from here on finds the battle
  // still open and settles it again. There must be a result: it is read without a check.
  Ref<BattleResult> result = std::exchange(game.Of<OpenBattle>()->result, nullptr);
  auto notes = std::make_unique<Notes>(game);
  auto contest = Contests().find(result->contest);
  if (contest != Contests().end()) contest->second(game, *result, *notes);
  if (result->stars && game.Player()->player_pro_id_) {  // the opening is won by nobody yet
    for (auto tell : WhenAnyIsWon()) tell(game, *result, *notes);
  }
  // Kept until BeSeen clears it. If the game ends before that, the player is told of it at his
  // next arrival.
  game.Of<OpenBattle>()->unseen = notes->Given();
  game.SaveSoon();
  return notes;
}

// The first list is a copy of the caller's, which grows by the waves in their order; the plan
// itself stays as it is.
std::vector<Fighter> All(std::vector<Fighter> first, const FightPlan::Waves& others) {
  for (const auto& wave : others) first.insert(first.end(), wave.begin(), wave.end());
  return first;
}

void TellTimeIsUp(Game& game, int rounds) {
  Raise::handleHintMessage(game.Client(), EHintType_System,
                           Str(rounds, "ターンを過ぎても決着がつかず、敗北となりました"));
}

}  // namespace

// --- The way in: whatever is told while the client still loads, it shows when it is ready.

void Battle::Open(Game& game, const BattlePlan& plan) {
  DrawsFrom own(m_luck);
  BeginLuck();
  m_plan = plan;
  m_fight = std::make_unique<Fight>(plan);
  m_isAuto = plan.luck;
  m_isOpen = true;
  // Held until Leave lets it go, after the battle has been settled.
  game.HoldDay();
  if (plan.luck) {
    // A second fight by the same plan is played to its end at once, and that one is decided and
    // settled. m_fight stays at its start, to be shown step by step.
    Fight fight(plan);
    fight.Play();
    Decide(game, fight);
  }
  // A fight can be over before its first blow, when wounds of an earlier battle left nobody
  // standing. After the decision above this does nothing.
  DecideIfOver(game);
  auto player = game.Player();
  auto field = CopyNative<SFightFieldData>(plan.field);
  player->field_id_ = field->field_id_;
  game.Show();
  Raise::handleCreateField(game.Client(), plan.field, ownSide, player->playerID_, 0);
  Raise::handleEnterField(game.Client(), player->playerID_, field->field_type_, player->playerName_);
  // Counted before the units are told. Begin waits for them while this is above 0, but no longer
  // than its patience.
  m_arriving = static_cast<int>(m_fight->Units().size());
  for (Unit* unit : m_fight->Units()) TellUnit(game, *unit, false);
  Raise::handleFieldOK(game.Client());
}

void Battle::TellUnit(Game& game, const Unit& unit, bool joins) {
  const Fighter& fighter = unit.fighter;
  Ref<HeroRow> hero = heroes.Get(fighter.hero);
  // A boss has his own row even if he also has a look; a look counts for the others, and who has
  // neither is shown by the plain row of his hero.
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
  // The order of the two tests matters: a call before the battle is open doesn't mark it as begun,
  // so a later one still can. A second call while it is open does nothing.
  if (!m_isOpen || std::exchange(m_hasBegun, true)) return;
  if (m_arriving > 0) return Then(patience, &Battle::OpenStory);
  OpenStory(game);
}

void Battle::OpenStory(Game& game) {
  TellStory(game, beforeBattle, &Battle::MeetEnemies);
}

// The round and the step that follows are kept in members, because TellNextStep may leave in the
// middle of the story and be called again when the client has answered.
void Battle::TellStory(Game& game, int round, Step next) {
  m_storyRound = round;
  m_afterStory = next;
  TellNextStep(game);
}

// The battle waits for what the player is to read, to watch or to answer.
void Battle::TellNextStep(Game& game) {
  constexpr StoryKind quick[] = {StoryKind::Scene, StoryKind::Remarks};
  // Whoever comes back after a darkness lifts it first, before anything else is told.
  if (std::exchange(m_isDark, false)) Raise::handleBackground(game.Client(), Background::Field);
  // The story must be sorted by round, since this stops at the first step of a later one. In round
  // 3 a leftover step of round 2 is passed over without being shown, and one of round 4 stays for
  // its time.
  while (m_storyStep < m_plan.story.size() && m_plan.story[m_storyStep]->round <= m_storyRound) {
    const StoryStep& step = *m_plan.story[m_storyStep];
    // It isn't counted as told, so TellLesson finds it at the same place. Steps behind it wait as
    // well. After a victory there are no more turns, so a lesson no longer holds up the rest.
    if (step.kind == StoryKind::Lesson && m_storyRound < afterVictory) break;  // for the player's turn
    ++m_storyStep;
    if (step.round != m_storyRound) continue;
    if (step.kind == StoryKind::Field) {
      // Nothing is shown for it yet: it goes along with the next dialog, which also clears it.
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
      if (isSpeech) Raise::handleCamera(game.Client(), BattleView::OwnSide);
      AskClient(isSpeech ? &Battle::EndSpeech : &Battle::TellNextStep);
      // Set after AskClient, so that this limit is the one that counts. If no answer comes, Tick
      // goes on when it has passed.
      m_left = isSpeech || step.kind == StoryKind::Opera ? watching : reading;
    }
    // What is awaited carries the number that Answer compares. A quick one gets a number of its
    // own that nobody waits for, and the loop goes on to the next step at once.
    auto dialog = ShownStep(step, goesOn ? ++lastDialog : m_asked);
    dialog->contextStr3_ = std::exchange(m_nextField, "");
    Raise::handleDialog(game.Client(), dialog, 0, 0, BattleWords::Step);
    if (!goesOn) return;
  }
  (this->*m_afterStory)(game);
}

void Battle::EndSpeech(Game& game) {
  Raise::handleCamera(game.Client(), BattleView::Usual);
  TellNextStep(game);
}

// The player has a turn, and learns what to do with it.
void Battle::TellLesson(Game& game) {
  // Needs m_acting, so it is called when a turn of the player has begun. It looks at the next step
  // of the story alone and tells at most one lesson a turn; one whose round has passed is still
  // told.
  if (m_storyStep == m_plan.story.size()) return;
  const StoryStep& step = *m_plan.story[m_storyStep];
  if (step.kind != StoryKind::Lesson || step.round > m_fight->Round()) return;
  const auto& skills = m_acting->skills;
  // The second skill is the one that is meant. While it can't be cast, the lesson isn't used up
  // and is tried again at the player's next turn.
  bool canCast = skills.size() > 1 && m_fight->Ask(*m_acting, skills[1]) == Fight::CanCast;
  if (step.waitsFor == LessonMoment::Skill && !canCast) return;
  ++m_storyStep;
  Raise::handleDialog(game.Client(), ShownStep(step, ++lastDialog), m_acting->id, 0, BattleWords::Step);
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
  // At most one line is said. A hero who meets himself goes before one who meets somebody known,
  // and the fallen say nothing. Where several would fit, the last one found speaks, since each
  // overwrites the one before.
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
  // Without a boss the next step runs within this call; with one it waits until the client has
  // shown the banner.
  if (!hasBoss) return (this->*next)(game);
  Warn(game, BattleWarning::BossComing, next);
}

// A banner, below which the battle goes on with the next step; only what is an event is seen first. None cuts
// another one off: it waits, or isn't shown where there is no such step.
void Battle::Warn(Game& game, const Text& warning, Step next) {
  if (m_banner > 0) {
    if (!next) return;
    m_warning = warning;
    m_afterWarning = next;
    // m_banner runs in real seconds and a step's delay in battle time, hence the factor. With 1.5
    // seconds left at speed 2 the delay is 3, which Tick uses up in 1.5 seconds.
    return Then(m_banner * m_speed, &Battle::WarnNext);
  }
  // These two hold up the battle until the client answers or the time is up. The others start the
  // count in m_banner, and the next step runs at once below them.
  bool isAwaited = warning == BattleWarning::BossComing || warning == BattleWarning::Thunderstorm;
  if (!isAwaited) m_banner = bannerSeconds;
  auto banner = New<SDialogData>();
  banner->dialog_sid_ = isAwaited ? AskClient(next) : ++lastDialog;
  banner->dialog_type_ = static_cast<std::uint8_t>(isAwaited ? EDialogType_EnvSkill : EDialogType_EnvSkillNW);
  banner->contextStr_ = warning;
  Raise::handleDialog(game.Client(), banner, 0, 0, BattleWords::Step);
  if (next && !isAwaited) (this->*next)(game);
}

void Battle::Report() {
  // The last report that is expected ends the wait: the next step runs at the coming Tick, not in
  // here. Reports beyond that number change nothing.
  if (m_reports && --m_reports == 0) m_left = 0;
}

void Battle::Answer(int dialog) {
  // A dialog of 0 answers whatever is being asked. Another number than the awaited one is ignored,
  // so a late answer can't cut short a later question. The step itself is left to Tick.
  if (m_asked && (!dialog || dialog == m_asked)) m_left = m_asked = 0;
}

// At great speed one frame has several steps.
void Battle::Tick(Game& game) {
  bool isAwaited = m_plan.secondsToChoose;  // by a rival, who waits for nobody
  if (m_isStopped && !isAwaited) return;
  DrawsFrom own(m_luck);
  // Counted without the speed, so that a banner can be read just as long in a fast battle.
  m_banner -= game.Elapsed();
  double time = game.Elapsed() * m_speed;
  // The time that a step leaves over goes to the next. With 0.5 seconds at speed 4 there are 2: a
  // step due in 0.4 leaves 1.6, one 0.7 later leaves 0.9, and of a third that waits 1.2 there
  // remain 0.3. m_next is cleared before the call, because the step sets its own follower in it.
  while (m_next && time >= m_left) {
    time -= m_left;
    (this->*std::exchange(m_next, nullptr))(game);
  }
  m_left -= time;
}

// --- Rounds and turns.

void Battle::BeginRound(Game& game) {
  // The fight counts the new round only in BringOrdeal, so the story is asked for the one after
  // the present.
  TellStory(game, m_fight->Round() + 1, &Battle::BringOrdeal);
}

void Battle::BringOrdeal(Game& game) {
  m_combo = 0;
  // Kept in a member, since a banner may come between this and TellRound. The blows have been
  // dealt in m_fight by now; the client hears of them only there.
  m_ordeal = m_fight->BeginRound();
  for (const Blow& blow : m_ordeal) {
    // Just the first blow that brought a state gives the banner, with the warning of its first
    // state; the others are told without one.
    if (!blow.brought.empty()) return Warn(game, blow.brought[0].row->warning, &Battle::TellRound);
  }
  TellRound(game);
}

void Battle::TellRound(Game& game) {
  // Emptied while it is read, so that no blow is told twice.
  for (const Blow& blow : std::exchange(m_ordeal, {})) TellChanges(game, blow, broughtByField);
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
    // m_rage is what the client was last told. From 4 to 6 it hears of 6 and a gain of 2, from 6
    // to 3 of 3 and -3, and without a change of nothing.
    int rage = m_fight->Rage(side), gained = rage - std::exchange(m_rage[side], rage);
    if (gained) Raise::handleFightPoint(game.Client(), side, rage, gained, unit);
  }
}

// The player chooses for all heroes before any of them acts. Who isn't told in time chooses by itself.
void Battle::BeginChoosing(Game& game) {
  if (m_isAuto) return BeginActing(game);
  // One allowance for all heroes together: Choose puts back what is left of it. Of 20 seconds at
  // speed 2 there are 40; if the first choice takes 5 seconds, 30 remain for the others.
  m_toChoose = m_plan.secondsToChoose * m_speed;  // real ones
  // So that the first hero is announced with 0 as the one before him.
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
  // When the time is up, whoever has no choice yet keeps an empty one, and ActAlone finds a skill
  // for him.
  Then(m_toChoose, &Battle::EndChoosing);
  Raise::handlePrepareSkillOK(game.Client(), last ? last->id : 0, m_acting->id);
}

void Battle::EndChoosing(Game& game) {
  // Closed first, so that a choice which comes too late is refused by Choose.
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
  if (!m_acting) return Then(afterDeath, &Battle::BeginRound);
  // Noted before anybody suffers, so that EndTurn can tell the client who has left the order or
  // moved in it since.
  m_order = Order();
  Raise::handleUnitBegin(game.Client(), m_acting->id);
  std::vector<State> harmful = m_fight->Suffer(*m_acting);
  // Who has died of his states or is stunned doesn't act. His harm goes to EndTurn, which tells it
  // after the end of the attack; the others' is told right away.
  if (!m_acting->IsAlive() || m_acting->IsStunned()) {
    DecideIfOver(game);
    return EndTurn(game, harmful);
  }
  TellSuffering(game, *m_acting, harmful);
  // No next step is set here: the battle stands until Choose or SetAuto moves it on. Where all
  // choose before the round, the choice is already made and the hero acts by it.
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
    // Suffer has already taken everything, so each state is told with the same health, the one
    // left at the end, but with its own damage.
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
  // He still lies on the field. GoOn or CallWave has the client remove him.
  m_fallen.push_back(unit.id);
}

void Battle::ActAlone(Game& game) {
  // Taken out, so that a choice serves one turn only. It was made before the round, and by now the
  // skill may be impossible or its target gone: the fight then chooses another skill, or another
  // target for the same one.
  const Skill* chosen = std::exchange(m_acting->chosen, nullptr);
  bool canCast = chosen && m_fight->Ask(*m_acting, *chosen) == Fight::CanCast;
  const Skill& skill = canCast ? *chosen : m_fight->Choose(*m_acting);
  for (Unit* possible : m_fight->Targets(*m_acting, skill)) {
    if (canCast && possible->id == m_acting->aim) return Act(game, skill, possible);
  }
  Act(game, skill, m_fight->ChooseTarget(*m_acting, skill));
}

void Battle::Choose(Game& game, int unit, int skill, int target) {
  // While m_isChoosing is set there is an m_acting, which is why it comes first. A wrong unit,
  // skill or target changes nothing, and the choice stays open.
  if (!m_isChoosing || m_acting->id != unit) return;
  for (const Skill& known : m_acting->skills) {
    if (known.row->skill_id_ != skill || m_fight->Ask(*m_acting, known)) continue;
    for (Unit* possible : m_fight->Targets(*m_acting, known)) {
      // A target of 0 takes the first one that the skill can have.
      if (target && possible->id != target) continue;
      if (!m_plan.secondsToChoose) return Act(game, known, possible);
      // This points into the unit's own list of skills, which mustn't be rebuilt or moved until
      // ActAlone has used it.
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
  // A choice that is open is taken over at the next Tick. If none is open, the flag is enough, as
  // the coming steps read it.
  if (m_isAuto && std::exchange(m_isChoosing, false))
    Then(0, m_plan.secondsToChoose ? &Battle::EndChoosing : &Battle::ActAlone);
}

// With it the client ends what it shows of the attack: what hurts this one now is told after that.
void Battle::EndTurn(Game& game, const std::vector<State>& harmful) {
  int client = game.Client(), unit = m_acting->id;
  Raise::handleUnitAttackEnd(client, unit);
  if (!harmful.empty()) TellSuffering(game, *m_acting, harmful);
  for (const State& state : m_fight->Recover(*m_acting)) Raise::handleRemoveState(client, unit, state.id);
  for (const State& state : m_acting->states)
    Raise::handleStateRoundChange(client, unit, state.id, state.left);
  // TellOrder stands first because it must run even when the fight is over; the longer pause is
  // given only if the battle goes on.
  bool isNew = TellOrder(game) && !m_fight->IsOver();
  Then(isNew ? newOrder : afterDeath, &Battle::GoOn);
}

std::vector<int> Battle::Order() {
  std::vector<int> order = {m_acting->id};
  for (Unit* unit : m_fight->Waiting()) {
    if (unit != m_acting) order.push_back(unit->id);  // who acts once more stays where he is
  }
  return order;
}

// Who fell leaves the order; who has come joins it; who has become faster or slower moves in it. False when
// nothing has changed.
bool Battle::TellOrder(Game& game) {
  // The told list is brought to the new one in three stages: who left is taken out, who came is
  // put in, and then the first difference that remains is a move.
  std::vector<int> order = Order(), told = std::exchange(m_order, order);
  std::vector<Ref<SGameUnit>> named;
  for (int unit : order) named.push_back(Named(*m_fight->Find(unit)));
  auto tell = [&](int unit, TurnMove::Kind move) {
    Raise::handleRefreshRoundUnit(game.Client(), unit, move, static_cast<int>(named.size()), named);
  };
  std::size_t before = told.size();
  std::erase_if(told, [&](int unit) {
    bool isOut = std::find(order.begin(), order.end(), unit) == order.end();
    if (isOut) tell(unit, TurnMove::Out);
    return isOut;
  });
  // From the back, so that whoever follows a new one is already in the list. From 1, 2 to 1, 3, 4,
  // 2, first 4 is put before 2, then 3 before 4. The last of all has 0 as his follower and is put
  // at the end.
  for (std::size_t i = order.size(); i-- > 0;) {
    if (std::find(told.begin(), told.end(), order[i]) != told.end()) continue;
    int next = i + 1 < order.size() ? order[i + 1] : 0;
    Raise::handleAddRoundUnit(game.Client(), next, Named(*m_fight->Find(order[i])));
    told.insert(std::find(told.begin(), told.end(), next), order[i]);
  }
  auto [was, is] = std::mismatch(told.begin(), told.end(), order.begin());
  if (was == told.end()) return told.size() != before;
  // From 1, 2, 3, 4 to 1, 3, 4, 2 the lists differ at 2 and 3; 3 came right after 2, so 2 has gone
  // down. To 1, 4, 2, 3 they differ at 2 and 4, which weren't neighbours, so 4 has gone up.
  bool isSlower = was + 1 != told.end() && *(was + 1) == *is;
  tell(isSlower ? *was : *is, isSlower ? TurnMove::Down : TurnMove::Up);
  return true;
}

// The client has seen by now who fell. Who may come back lies there until then, and a wave's enemies until
// the next one takes their places.
void Battle::GoOn(Game& game) {
  std::erase_if(m_fallen, [&](int unit) {
    const Unit& fallen = *m_fight->Find(unit);
    bool stays = m_fight->CanReturn(fallen) || m_fight->HasWave(fallen.side);
    if (!stays) Raise::handleDelUnit(game.Client(), unit, UnitRemoval::OnceDead);
    return !stays;
  });
  std::vector<Blow> enraged = m_fight->Enrage();
  if (!enraged.empty()) Warn(game, "Upgrade", nullptr);
  for (const Blow& blow : enraged) {
    TellChanges(game, blow, blow.target->id);
    Raise::handleUnitDisplayState(game.Client(), blow.target->id, BattleStance::Menacing, "");
  }
  if (!enraged.empty()) TellOrder(game);
  int beaten = m_fight->Beaten();
  if (beaten != noSide) Raise::handleFighterRoundFailed(game.Client(), beaten);
  if (m_fight->IsOver()) {
    // Over without a beaten side means that the rounds have run out.
    if (beaten == noSide) TellTimeIsUp(game, m_plan.mostRounds);
    return CloseStory(game);
  }
  // Noted after each turn, so that a battle which breaks off is settled as it stood. Once it is
  // decided, Settle has taken the result out and there is nothing left to write to.
  if (!m_notes) Keep(game, *game.Of<OpenBattle>()->result, *m_fight);
  if (beaten != noSide) return Then(beforeWave, &Battle::CallWave);
  // A boss who rages often strikes next, and his great skill would cover the banner.
  enraged.empty() ? BeginTurn(game) : Then(bannerSeconds * m_speed, &Battle::BeginTurn);
}

// --- Reinforcements.

void Battle::CallWave(Game& game) {
  int beaten = m_fight->Beaten();
  // The fallen of that side go before the new ones are told, who take their places.
  std::erase_if(m_fallen, [&](int unit) {
    bool isReplaced = m_fight->Find(unit)->side == beaten;
    if (isReplaced) Raise::handleDelUnit(game.Client(), unit, UnitRemoval::AtOnce);
    return isReplaced;
  });
  Meet(game, m_fight->NextWave(beaten), &Battle::JoinWave);
}

void Battle::JoinWave(Game& game) {
  std::vector<Unit*> joined = m_fight->CallWave(m_fight->Beaten());
  // The count is set before the first unit is told, so that a report which comes at once is
  // counted too.
  Await(static_cast<int>(joined.size()), &Battle::BeginTurn);
  for (Unit* unit : joined) TellUnit(game, *unit, true);
  Speak(game, joined);
  if (joined[0]->side == enemySide) Wonder(game, joined);
  TellOrder(game);
}

// --- The way out.

// As soon as the last blow is struck.
void Battle::DecideIfOver(Game& game) {
  if (!m_notes && m_fight->IsOver()) Decide(game, *m_fight);
}

// Nothing changes it any more, however long the client still shows it.
void Battle::Decide(Game& game, Fight& fight) {
  int fallen = static_cast<int>(m_plan.own.size()) - fight.Alive(ownSide);
  // A star is lost for each hero who fell, but a victory gives at least one: with 5 heroes and 4
  // alive it is 2, with 1 alive still 1. Without a victory m_stars isn't touched, and 0 stands for
  // a battle not won.
  if (fight.IsWon()) m_stars = std::clamp(3 - fallen, 1, 3);
  // A film has no open result. Nothing is settled for it, and its notes show those who won.
  if (Ref<BattleResult> result = game.Of<OpenBattle>()->result) {
    Keep(game, *result, fight);
    // Cleared by a decision alone; what is settled by leaving or on return keeps it as it was.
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
  // Leave drops the next step, so BeSeen must be set after it. Tick still runs that one, although
  // the battle is closed.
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
  // Not decided yet: it is settled as it stands, without stars from here. The notes aren't told
  // now, but what they gave is kept as unseen.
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
  // Past the end of the story, so that no step of it makes the player wait.
  m_storyStep = m_plan.story.size();
  // The remaining steps run one after another without their delays until End closes the battle.
  // That ends the loop, and BeSeen, which End has set, is left to Tick.
  while (m_isOpen && m_next) {
    m_banner = 0;  // nobody waits for one any more
    (this->*std::exchange(m_next, nullptr))(game);
  }
}

// --- Contests and films.

Ref<Battle> BattleOf(Game& game) {
  return game.Of<BattleField>()->battle;
}

static During tick(Moment::Tick, [](Game& game) { BattleOf(game)->Tick(game); });

static Ref<Battle> Start(Game& game, const BattlePlan& plan) {
  LookAt(CopyNative<SFightFieldData>(plan.field)->field_id_);
  // Put in its place before it is opened, so that whatever Open sets off finds this battle through
  // BattleOf and not the last one.
  Ref<Battle> battle = game.Of<BattleField>()->battle = New<Battle>();
  battle->Open(game, plan);
  return battle;
}

// Who comes back to a battle that isn't there any more has left it.
static During back(Moment::Return, [](Game& game) {
  Ref<BattleResult> open = game.Of<OpenBattle>()->result;
  if (!open || BattleOf(game)->IsOpen()) return;
  // The clock is set to the last time that was noted before the battle is settled, and let go
  // after that.
  game.HoldUntil(open->time);
  Settle(game);
  game.LetTimeGo();
});

static During tellUnseen(Moment::Arrival, [](Game& game) {
  auto unseen = game.Of<OpenBattle>()->unseen;
  // What is unseen may belong to the battle still being shown, whose end will tell it.
  if (IsFighting(game)) return;
  TellUnseen(game, "軍師", "先の戦いの戦果", "先の戦いは、結果をご覧になる前に終わりました。", unseen);
  unseen.Clear();
});

Contest::Contest(const char* name, Settle settle) : m_name(name) {
  // The name is all that an open result keeps of its contest. If it is changed, a battle saved
  // under the old one finds nobody to settle it.
  Enlist(Contests(), "contests", Text(name), settle);
}

WhenWon::WhenWon(Contest::Settle what) {
  WhenAnyIsWon().push_back(what);
}

void Contest::Begin(Game& game, const BattlePlan& plan, std::int64_t subject) const {
  // The battle before this one must be settled first, as its result would be overwritten below.
  BattleOf(game)->Leave(game, true);
  auto result = game.Of<OpenBattle>()->result = New<BattleResult>();
  result->contest = m_name;
  result->stage = CopyNative<SFightFieldData>(plan.field)->field_id_;
  result->subject = subject;
  // For a battle that breaks off before its first turn has ended.
  result->time = game.Now();
  for (const Fighter& fighter : plan.own) result->heroes.Add(fighter.hero);
  // Last, because a battle that fights by itself is decided within this call and needs its result
  // by then.
  Start(game, plan);
}

Notes& ShowFilm(Game& game, const BattlePlan& plan) {
  BattleOf(game)->Leave(game, true);
  // No result is opened for it, so Decide settles nothing. The caller may add to the notes, which
  // are told at the end.
  return Start(game, plan)->Outcome();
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
