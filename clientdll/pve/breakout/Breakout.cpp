// The breakout against the barbarians: three teams attack one city after another, and fight by themselves
// while the player looks on. Everything begins anew on each day on which it is held.
#include "clientdll/pve/breakout/Breakout.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/BreakoutResults.h"
#include "abi/ClientEnums.h"
#include "abi/CommonRecords.h"
#include "abi/FamilyRecords.h"
#include "abi/PveRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/battle/Battle.h"
#include "clientdll/battle/Replays.h"
#include "clientdll/battle/Strength.h"
#include "clientdll/battle/Wounds.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Friends.h"
#include "clientdll/raise/Login.h"
#include "clientdll/social/mail/Mail.h"
#include "clientdll/social/players/Profile.h"
#include "engine/base/OneOf.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/pve/breakout/Breakout.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/pve/breakout/Breakout.inc"

using namespace GameClient;
using namespace BreakoutResult;

namespace {

constexpr int teams = 3;
// One factor for each team; a missing one would be 0. A stage with a share of 80 meets the third
// team at 0.8 * 0.65 = 0.52.
constexpr double ofTeam[teams] = {1, 0.8, 0.65};  // how strong those are whom it meets
constexpr double secondsOfBattle = 4;
constexpr int longestPause = 3;  // days from one beginning to the next

Table<BreakoutCity> cities("breakout-cities", {"m_nID"});
Table<SouthSecretRandom> secrets("breakout-stories", {"m_nID"});
Table<SouthAchment> deeds("breakout-deeds", {"m_nID"});
Table<BreakoutReward> rewards("breakout-rewards", {"id"}, {RecordsIn<PlayerReward>("rewards")});

List<Ref<PlayerReward>> RewardsOf(int id) {
  Ref<BreakoutReward> row = rewards.Get(id);
  // A number without a row gives an empty list, so callers can add it or hand it on without
  // asking.
  return row ? CopyUntilNull<PlayerReward>(row->rewards) : List<Ref<PlayerReward>>::New();
}

List<int> StagesOf(const BreakoutCity& city) {
  auto all = List<int>::New();
  // The row has a fixed number of places, and 0 marks an unused one.
  for (int stage : city.m_nFieldID) {
    if (stage) all.Add(stage);
  }
  return all;
}
// The next one to win; 0 once the city is taken.
int NextStage(Game& game, const BreakoutCity& city) {
  // Stages are won in the order in which the city lists them. A lost stage isn't in this list, so
  // it comes up again for the next team.
  auto won = game.Of<BreakoutRun>()->won;
  for (int stage : StagesOf(city)) {
    if (!won.Contains(stage)) return stage;
  }
  return 0;
}
// The first that isn't taken yet, since they fall in order.
Ref<BreakoutCity> OpenCity(Game& game) {
  // Rests on the order of the table. Null once every city is taken, which the attack command has
  // to check.
  return cities.GetAll().Find([&](const Ref<BreakoutCity>& city) { return NextStage(game, *city) != 0; });
}

// --- The attack.

std::vector<Fighter> TeamOf(Game& game, int team) {
  // The formations of the teams have to follow each other in the enumeration, because the team's
  // index is added to the first one. Whoever fell earlier in this attack is left out.
  return StillStanding(FightersOf(game, EArmyForm_South_TEAM_1 + team), game.Of<BreakoutRun>()->wounds);
}
// Goes on to the next team that can fight; false without any.
bool FindTeam(Game& game) {
  // A reference, so that moving on is kept in the run. Teams already passed are not tried again,
  // and the value 3 means that none is left.
  int& team = game.Of<BreakoutRun>()->team;
  while (team < teams && TeamOf(game, team).empty()) ++team;
  return team < teams;
}

// As strong as the player's level wants it; their own is only shown.
std::vector<Fighter> EnemiesOf(Game& game, const StageRow& stage, int team) {
  auto armies = CopyUntilNull<SFightFieldArmysData>(stage.armys_hint_);
  // They are built at the player's level and then scaled. The level of the stage is written last,
  // so it has no part in their strength.
  auto enemies = FightersOf(armies, game.Player()->player_level_);
  SetStrength(enemies, stage.share / 100.0 * ofTeam[team]);
  for (Fighter& enemy : enemies) enemy.level = stage.enemy_level;
  return enemies;
}

// That of those who wait for the first team, whichever fights: beside it stands the power of the player's six
// strongest.
int PowerOfEnemies(Game& game, const StageRow& stage) {
  // Once the stage has been fought, the remembered power counts, even if the player's level has
  // changed since. Before that it is worked out afresh at each call.
  Ref<BreakoutFoes> foes = game.Of<BreakoutRun>()->met.Find(
      [&](const Ref<BreakoutFoes>& foes) { return foes->stage == stage.field_id_; });
  return foes ? +foes->power : PowerOf(EnemiesOf(game, stage, 0));
}
// Reports tell how strong they were when they fought.
void Remember(Game& game, const StageRow& stage) {
  auto met = game.Of<BreakoutRun>()->met;
  // Removing the old entry first keeps one for each stage, so PowerOfEnemies finds the latest
  // fight.
  met.RemoveAll([&](const Ref<BreakoutFoes>& foes) { return foes->stage == stage.field_id_; });
  auto foes = New<BreakoutFoes>();
  foes->stage = stage.field_id_;
  foes->power = PowerOf(EnemiesOf(game, stage, 0));
  met.Add(foes);
}

// What the story of a city asks for: all its heroes took part.
bool HasTold(Game& game, int secret) {
  Ref<SouthSecretRandom> story = secrets.Get(secret);
  if (!story) return false;
  // The 0 stands for unused places in the story's list of heroes, which would otherwise never be
  // found among those sent.
  std::vector<int> sent = {0};
  for (int team = 0; team < teams; ++team) {
    // Asks for the whole formation and not for TeamOf, so heroes who have fallen count as well,
    // and so do teams that never had to fight.
    for (const Fighter& fighter : FightersOf(game, EArmyForm_South_TEAM_1 + team))
      sent.push_back(fighter.hero);
  }
  return std::ranges::all_of(story->m_nCard_id, [&](int hero) { return std::ranges::count(sent, hero) > 0; });
}

void Take(Game& game, const BreakoutCity& city) {
  auto run = game.Of<BreakoutRun>();
  // Ends the attack: the tick does nothing while city is 0.
  run->city = 0;
  // This count is kept apart from the run and stays when a new day clears it; the deeds are
  // measured by it.
  ++game.Of<BreakoutFame>()->cities;
  // Decided at the moment the city falls, by the formations as they are then. Changing them
  // afterwards doesn't bring the story.
  if (HasTold(game, city.secret)) run->told.Add(city.m_nID);
}

// Between two battles who still stands gets over half of his wounds.
void Rest(const Wounds& wounds) {
  for (const Ref<Wound>& wound : wounds) {
    // Half of what is missing comes back: 0.4 becomes 0.7. Those at 0 stay fallen and are left out
    // by TeamOf.
    if (wound->health > 0) wound->health = (1 + wound->health) / 2;
  }
}

// The last battle of each stage, to be shown again until the game is closed.
struct Recordings : Shared {
  std::map<int, BattlePlan> plans;
};

Replay ofBreakout(EServerBattleType_South, [](Game& game, Words& words) {
  auto& plans = game.Of<Recordings>()->plans;
  auto found = plans.find(words.Int());
  // The plans are kept by stage, so a stage that hasn't been fought since they were last cleared
  // has nothing to show.
  if (found == plans.end()) Refuse("この対戦の記録はもうありません");
  ShowAgain(game, found->second, game.Player()->playerName_, "蛮族");
});

// One battle of the running attack, from the line-up to what follows from it. The tick calls it
// only while city is set, and attack has made sure that the current team can fight. Each call ends
// with a next time for another battle, or with city at 0.
void DecideBattle(Game& game) {
  auto run = game.Of<BreakoutRun>();
  Ref<BreakoutCity> city = cities.Get(run->city);
  // Taken before the fight, since a win makes NextStage answer with the following one.
  int stage = NextStage(game, *city);
  BattlePlan plan;
  plan.field = stages.At(stage);
  plan.own = TeamOf(game, run->team);
  plan.enemies = EnemiesOf(game, *stages.Get(stage), run->team);
  Remember(game, *stages.Get(stage));
  plan.luck = SomeLuck();
  // Kept before it is played, together with its luck, so that the replay starts from the same
  // plan.
  game.Of<Recordings>()->plans[stage] = plan;
  Fight fight(plan);
  bool isWon = fight.Play();
  // First the wounds of this battle, then the rest, so the heroes recover from this one, too. It
  // happens after a defeat as well, which helps the survivors of other teams.
  KeepWounds(fight, ownSide, run->wounds);
  Rest(run->wounds);
  // Taken out before the result is noted: a second defeat isn't listed twice, and a win wipes out
  // the earlier defeat.
  run->lost.Remove(stage);
  (isWon ? run->won : run->lost).Add(stage);
  // The winners go on to the next stage; the losers make way for the next team, even if some of
  // them still stand.
  if (!isWon) ++run->team;
  run->next = game.Now() + secondsOfBattle;
  // The city is checked first: when its last stage has fallen, it no longer matters whether a team
  // is left. Otherwise FindTeam also skips the winners' team if nobody in it can stand.
  if (!NextStage(game, *city)) {
    Take(game, *city);
  } else if (!FindTeam(game)) {
    // The stages won so far stay won, so a new attack goes on at the stage that was lost.
    run->city = 0;
    Raise::handleHintMessage(game.Client(), EHintType_System,
                             Str(city->m_pName, "を落とせませんでした。編成を変えて、もう一度攻めましょう"));
  }
  game.SaveSoon();
  Raise::handleRefreshSouth(game.Client(), Fought);
}

During goOn(Moment::Tick, [](Game& game) {
  auto run = game.Of<BreakoutRun>();
  // At most one battle for each tick, and the next waits four seconds from this one. A long pause
  // between ticks isn't made up for.
  if (run->city && game.Now() >= run->next) DecideBattle(game);
});

// The wounded have recovered by the next attack.
Verb attack("southAttackFight", [](Game& game, Words& words) {
  auto run = game.Of<BreakoutRun>();
  int id = words.Int();
  Ref<BreakoutCity> city = OpenCity(game);
  // Refused while another attack runs, when all cities are taken, and for any city but the first
  // open one.
  if (run->city || !city || city->m_nID != id) Refuse();
  // Has to come before FindTeam, which would otherwise pass over those who fell in the last
  // attack.
  run->wounds.Clear();
  run->team = 0;
  if (!FindTeam(game)) Refuse("出陣する武将がいません");
  // Set only after a team was found, so a refusal doesn't leave an attack running without
  // fighters.
  run->city = id;
  run->next = game.Now() + secondsOfBattle;
  Note(game, Deed::Event, ELimitSystemType_FamilySouth);
  Raise::handleRefreshSouth(game.Client(), Fought);
});

// --- Rewards.

StageState BoxOf(Game& game, int stage) {
  auto run = game.Of<BreakoutRun>();
  // Asked first, because a claimed stage stays in the list of those won.
  if (run->claimed.Contains(stage)) return Claimed;
  return run->won.Contains(stage) ? Won : run->lost.Contains(stage) ? Lost : NotFought;
}

void OpenBoxes(Game& game, const List<int>& all, News news) {
  // A list of its own, drawn up before anything is claimed. Stages not won or already claimed drop
  // out, and if none remains the command is refused.
  auto ready = all.FindAll([&](int stage) { return BoxOf(game, stage) == Won; });
  if (!ready.Count()) Refuse();
  for (int stage : ready) {
    // Marked before the reward is given, so the same box can't be counted as ready again.
    game.Of<BreakoutRun>()->claimed.Add(stage);
    Give(game, RewardsOf(stage));
  }
  Raise::handleRefreshSouth(game.Client(), news);
}

Verb openBox("southGetReward", [](Game& game, Words& words) { OpenBoxes(game, {words.Int()}, OneBox); });
Verb openBoxes("southGetRewardAll", [](Game& game, Words& words) {
  Ref<BreakoutCity> city = cities.Get(words.Int());
  if (!city) Refuse();
  OpenBoxes(game, StagesOf(*city), AllBoxes);
});

RewardState StoryOfCity(Game& game, int city) {
  auto run = game.Of<BreakoutRun>();
  // Like the boxes, a city stays in told after its reward was taken, so thanked has to be asked
  // first.
  return run->thanked.Contains(city) ? Taken : run->told.Contains(city) ? Ready : NotYet;
}
Verb thank("southGetSecReward", [](Game& game, Words& words) {
  Ref<BreakoutCity> city = cities.Get(words.Int());
  if (!city || StoryOfCity(game, city->m_nID) != Ready) Refuse();
  game.Of<BreakoutRun>()->thanked.Add(city->m_nID);
  // The story is there without a check: a city becomes Ready only through Take, and HasTold says
  // yes only when it found the row.
  Give(game, RewardsOf(secrets.Get(city->secret)->m_nRewardId));
  Raise::handleRefreshSouth(game.Client(), Story);
});

RewardState StateOf(Game& game, const SouthAchment& deed) {
  auto fame = game.Of<BreakoutFame>();
  // Counts every taking of a city over all runs, so taking the same city in two runs counts as
  // two.
  return fame->rewarded.Contains(deed.m_nID) ? Taken : fame->cities >= deed.m_nTypeValue ? Ready : NotYet;
}
Verb rewardDeed("getAchmentReward", [](Game& game, Words& words) {
  Ref<SouthAchment> deed = deeds.Get(words.Int());
  if (!deed || StateOf(game, *deed) != Ready) Refuse();
  game.Of<BreakoutFame>()->rewarded.Add(deed->m_nID);
  Give(game, RewardsOf(deed->m_nRewardID));
  Raise::handleRefreshSouth(game.Client(), Deeds);
});

Verb tellMembers("southMemberRate",
                 [](Game& game, Words&) { Raise::handleRefreshSouth(game.Client(), Members); });

// What was won and not taken comes by letter.
void SendLeftovers(Game& game) {
  auto run = game.Of<BreakoutRun>();
  auto left = List<Ref<PlayerReward>>::New();
  // Goes by the same states as the buttons, so nothing that was claimed is sent a second time.
  for (int stage : run->won) {
    if (BoxOf(game, stage) == Won) left.AddRange(RewardsOf(stage));
  }
  for (int city : run->told) {
    if (StoryOfCity(game, city) == Ready)
      left.AddRange(RewardsOf(secrets.Get(cities.Get(city)->secret)->m_nRewardId));
  }
  if (!left.Count()) return;
  SendMail(game, "蛮族突破", "開け忘れた宝箱",
           "新しい突破が始まりました。前回の、まだ受け取っていない報酬をお届けします。", Gathered(left));
}

// Whoever has missed such a day begins on the next.
During newDay(Moment::NewDay, [](Game& game) {
  auto run = game.Of<BreakoutRun>();
  bool isHeld = PhaseOf(game, ELimitSystemType_FamilySouth) == Phase::Battle;
  // On a day without the event the old run stays for up to two days. If it began on day 10, days
  // 11 and 12 leave it alone and day 13 replaces it. The absolute value makes a date set back by
  // three days or more count too.
  if (!isHeld && std::abs(game.Today() - run->day) < longestPause) return;
  // Before the lists are cleared, since it reads from them what is still owed.
  SendLeftovers(game);
  run->day = game.Today();
  game.Of<Recordings>()->plans.clear();
  // A copied list still refers to the same entries, so clearing the copies empties those of the
  // run.
  for (const auto& list : {run->won, run->claimed, run->lost, run->told, run->thanked}) list.Clear();
  run->met.Clear();
  // Breaks off an attack that was still going on. Its wounds and team may stay, because the next
  // attack resets both before it uses them.
  run->city = 0;
  Raise::handleRefreshSouth(game.Client(), Begun);
});

// Setting a scene: "breakout 4" takes everything before the fourth city.
Verb setCity("breakout", [](Game& game, Words& words) {
  int to = words.Int();
  for (const Ref<BreakoutCity>& city : cities.GetAll()) {
    // Cities already taken are passed over, so they don't count for the deeds again.
    if (city->m_nID >= to || !NextStage(game, *city)) continue;
    for (int stage : StagesOf(*city)) game.Of<BreakoutRun>()->won.Add(stage);
    // Goes the same way as a real conquest: it adds to the deeds, may bring the story, and ends a
    // running attack.
    Take(game, *city);
  }
  Raise::handleRefreshSouth(game.Client(), AllData);
});

// --- What the client asks. It copies a record at once.

struct BreakoutView : Shared {
  NativeHeap memory;
};
Address Show(Game& game, const Ref<Record>& record) {
  auto view = game.Of<BreakoutView>();
  // Drops the record shown before, so an address from here holds only until the next question that
  // uses this view.
  view->memory = {};
  return KeepNative(record, view->memory);
}

}  // namespace

double CitiesTaken(Game& game) {
  return cities.GetAll()
      .FindAll([&](const Ref<BreakoutCity>& city) { return !NextStage(game, *city); })
      .Count();
}
double CitiesTaken(Game& game, const Person& person) {
  constexpr int most = 10, level = 42;
  // Made up from the number and the day, so it stays the same all day: person 5 on day 100 has (35
  // + 100) % 11 = 3 cities. The result runs from 0 to 10, and below level 42 it is 0.
  return LevelOf(game, person) < level ? 0 : static_cast<double>((person.id * 7 + game.Today()) % (most + 1));
}

int getCurFightingStatus(int local_client_id) {
  return Ask(local_client_id, [](Game& game) { return +game.Of<BreakoutRun>()->city; });
}
int getSouthArmyForm(int local_client_id) {
  return Ask(local_client_id, [](Game& game) -> int {
    auto run = game.Of<BreakoutRun>();
    // Without an attack it is the first team's formation. The minimum keeps a team number of 3,
    // which means none is left, from pointing past the last formation.
    return EArmyForm_South_TEAM_1 + (run->city ? std::min(+run->team, teams - 1) : 0);
  });
}
float getSouthCardHPRate(int local_client_id, int card_sid, int) {
  return Ask(local_client_id, [=](Game& game) {
    auto run = game.Of<BreakoutRun>();
    // The wounds stay in the run after an attack until the next one clears them, so outside an
    // attack everybody is shown in full health.
    return run->city ? static_cast<float>(HealthOf(run->wounds, getOriginCardSid(card_sid))) : 1;
  });
}
int getSouthAttackSize() {
  return cities.GetAll().Count();
}
Address getSouthAttackData(int nID) {
  return cities.At(nID);
}
// A stage is asked for without the client's number, after that client has asked how it stands there.
static int lastToAsk = 0;
Address getSouthField(int field_sid) {
  static Place place;  // read at once
  LookAt(field_sid);
  Ref<StageRow> stage = stages.Get(field_sid);
  if (!stage) return 0;
  // A copy, so that the power worked out for this player isn't written into the table's own
  // record.
  auto field = CopyNative<SFightFieldData>(stages.At(field_sid));
  // Uses the client remembered by getSouthData; asked in another order, it would answer for
  // whoever asked last.
  field->fight_ablity = Ask(lastToAsk, [&](Game& game) { return PowerOfEnemies(game, *stage); });
  return place.Show(field);
}
int getSouthAttackReward(int field_id, int& reward_time, int& once_flag, Slots<Address, 10> objs) {
  reward_time = 0;
  once_flag = 1;
  Ref<BreakoutReward> row = rewards.Get(field_id);
  int count = 0;
  // Stops at the first empty place or at the end of the row, and gives 0 for a stage without
  // rewards.
  while (row && count < static_cast<int>(row->rewards.size()) && row->rewards[count]) {
    objs[count] = row->rewards[count];
    ++count;
  }
  return count;
}
Address getSouthData(int client_id, int nBattleId) {
  lastToAsk = client_id;
  return Ask(client_id, [=](Game& game) {
    auto data = New<SouthData>();
    data->m_nID = nBattleId;
    data->m_ucState = static_cast<std::uint8_t>(BoxOf(game, nBattleId));
    // Filled only when a plan is kept. The text is the number of the stage, under which the plan
    // is stored.
    if (game.Of<Recordings>()->plans.contains(nBattleId)) data->m_pReplaye = Str(nBattleId);
    return Show(game, data);
  });
}
// Who took the city first: somebody of another family, days ago.
Address getSouthTrunkData(int client_id, int nBattleId) {
  return Ask(client_id, [=](Game& game) {
    auto data = New<SouthTrunkData>();
    auto all = People();
    data->m_nID = nBattleId;
    data->m_pFirstBoold = OneOf(all, companions + nBattleId * 7)->name;
    return Show(game, data);
  });
}
float getSouthSecret(int local_client_id, int nBattleIndex, int& nSecectRandom, std::uint8_t& status) {
  // Set before asking, so that a city that doesn't exist still leaves the client with defined
  // values.
  nSecectRandom = 0;
  status = NotYet;
  Ask(local_client_id, [&](Game& game) {
    Ref<BreakoutCity> city = cities.Get(nBattleIndex);
    if (!city) return;
    nSecectRandom = city->secret;
    status = static_cast<std::uint8_t>(StoryOfCity(game, nBattleIndex));
  });
  return 0;
}
Address getSouthSecretRandom(int nID) {
  return secrets.At(nID);
}
int getSouthAchmentSize() {
  return deeds.GetAll().Count();
}
Address getSouthAchmentData(int nID) {
  return deeds.At(nID);
}
Address getSouthArchData(int local_client_id, int nID) {
  return Ask(local_client_id, [=](Game& game) -> Address {
    Ref<SouthAchment> deed = deeds.Get(nID);
    if (!deed) return 0;
    auto data = New<SouthArchData>();
    data->m_nID = nID;
    data->m_nCount = game.Of<BreakoutFame>()->cities;
    data->m_nTgtcnt = deed->m_nTypeValue;
    data->m_status = static_cast<std::uint8_t>(StateOf(game, *deed));
    return Show(game, data);
  });
}
Address getFamilyProcess(int client_id, int& count, Slots<Address, 40> objs) {
  count = 0;
  return Ask(client_id, [&](Game& game) -> Address {
    auto view = game.Of<BreakoutView>();
    // Emptied once for the whole list. Calling Show for each member would drop the ones before, so
    // the records go straight into the memory.
    view->memory = {};
    for (const Ref<FamilyMate>& mate : HomeOf(game)->mates) {
      Ref<Person> person = PersonOf(mate->id);
      // No more than the 40 slots are filled. Mates without a person behind them are left out and
      // leave no gap, since count moves only with an entry.
      if (!person || count == 40) continue;
      auto member = Describe<FamilyProcess>(ProfileOf(game, *person));
      member->m_nBattleRate = static_cast<int>(CitiesTaken(game, *person));
      objs[count++] = KeepNative(member, view->memory);
    }
    return 0;
  });
}
