// Live duels: one kind at a time is held. An opponent is found within seconds; both choose their heroes in
// turns, or at the same time, and fight. The opponent does it all by himself. At any time players also offer
// each other duels, in which nothing is at stake.
#include "clientdll/pvp/liveduels/LiveDuels.h"

#include <cmath>

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/CompetitionEnums.h"
#include "abi/CompetitionRecords.h"
#include "abi/DuelResults.h"
#include "abi/ItemEnums.h"
#include "abi/SocialRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Place.h"
#include "clientdll/Vip.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/activities/common/Forgotten.h"
#include "clientdll/activities/quests/Daily.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/battle/Battle.h"
#include "clientdll/battle/LineUp.h"
#include "clientdll/battle/Notes.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/pve/campaign/Scenes.h"
#include "clientdll/raise/Battle.h"
#include "clientdll/raise/Competition.h"
#include "clientdll/social/players/Profile.h"
#include "engine/base/Numbers.h"
#include "engine/base/OneOf.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/pvp/liveduels/LiveDuels.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/pvp/liveduels/LiveDuels.inc"

using namespace GameClient;

namespace {

// Runs a duel from the search to the reward as a chain of steps kept in Match. Commands of the
// client move it on, and the tick does so where the opponent has to act. Held finds the kind that
// is running, and DuelsOf yields the player's record for that run, starting it afresh when another
// run has begun; counts, gifts and rankings go through it. Offered duels enter the same chain at
// Meet but end in a contest that counts nothing. The functions at the end hand the state to the
// client as native copies.
constexpr int duelField = 360011, offeredField = 360012, mostRounds = 30, secondsToChoose = 40;
// Turns 0 and 2 belong to whoever begins, 1 and 3 to the other, so each side gets six: 2 + 4 or 4
// + 2.
constexpr int picks[] = {2, 4, 4, 2};  // in turns
constexpr double secondsToPick = 40, secondsForAll = 60;
constexpr int meatChance = 30, mostCounted = 5;  // victories in a row
constexpr int recordsKept = 50, rowsOfPage = duelRanksOfPage;
constexpr double secondsOfHour = 3600;

Table<SPvpData> modes("live-duels", {"pvp_type_"});

// One step follows the other; those of the opponent take some seconds.
enum class Step { None, Searching, Found, RivalPicks, PlayerPicks, LiningUp };

struct Match : Shared {
  Step step = Step::None;
  // Read by the tick while searching and while the opponent picks; in the other steps it has no
  // effect.
  double due = 0;
  std::int64_t rival = 0;
  bool isOffered = false;  // by one of both to the other
  Duel::Picks flag = Duel::RivalFirst;
  // The number of turns done, and how many of the opponent's heroes the client has been shown so
  // far.
  int turn = 0, shown = 0;
  Place target;
};

struct News : Shared {
  List<Ref<SPvpRollRecord>> records = List<Ref<SPvpRollRecord>>::New();
  // Holds the native copies behind the last list handed out, apart from PlayerView, so that other
  // questions of the client don't replace them.
  NativeHeap memory;
  double next = 0;
};

// --- What is held.

int Held(Game& game, Run& run) {
  constexpr std::pair<int, ELimitSystemType> systems[] = {
      {EPvpType_HuLao, ELimitSystemType_HuLao},
      {EPvpType_KaoShang, ELimitSystemType_KaoShangSanJun},
      {EPvpType_DianFeng, ELimitSystemType_DianFeng}};
  for (auto [type, system] : systems) {
    run = RunOf(game, system);
    if (PhaseOf(game, system) == Phase::Battle) return type;
  }
  return EPvpType_None;
}
int Held(Game& game) {
  Run run;
  return Held(game, run);
}

Rewards GiftOf(int drop) {
  Ref<ValueRow> row = values.Get(Str("DuelGift", drop));
  return row ? CopyUntilNull<PlayerReward>(row->rewards) : Rewards::New();
}

// One gift is for the first victory, the other for some duels more, at the feast for meat. Some VIPs have
// that at once.
bool Waits(Game& game, const LiveDuels& duels, const SPvpData& mode, int drop) {
  if (drop == mode.drop_type1_) return !duels.firstTaken && duels.wins > 0;
  if (drop != mode.drop_type2_ || duels.secondTaken) return false;
  int done = mode.pvp_type_ == EPvpType_KaoShang ? duels.meat : duels.wins + duels.losses;
  return done >= mode.ex_win_ || Privilege(game, EVipFuncType_MatchPvpExReward) > 0;
}

// Whoever has fought has seen them, though earlier releases noted nothing of it.
void SendForgottenGifts(Game& game, const LiveDuels& last) {
  Ref<SPvpData> mode = modes.Get(last.kind);
  bool isSeen = last.isSeen || last.wins + last.losses + last.meat;
  if (!mode || !isSeen) return;
  auto forgotten = Rewards::New();
  for (int drop : {mode->drop_type1_, mode->drop_type2_}) {
    if (Waits(game, last, *mode, drop)) forgotten.AddRange(GiftOf(drop));
  }
  SendForgotten(game, "対戦", forgotten);
}

// Every access to the counts should go through here, because this is where a new run is noticed.
// While nothing is held, the last record stays as it is. When another run is held, the old record
// is copied, the live one reset, and the gifts still waiting in the copy are sent. bannedUntil is
// not reset, so a ban outlasts the run in which it was earned.
Ref<LiveDuels> DuelsOf(Game& game) {
  Run run;
  auto duels = game.Of<LiveDuels>();
  int held = Held(game, run);
  bool isSame = duels->kind == held && IsSameRun(duels->begin, run.begin, run.end - run.begin);
  // A run taken for the same one may have a slightly different begin; taking it over keeps the
  // comparison below from resetting the counts.
  if (isSame) duels->begin = run.begin;
  if (!held || duels->begin == run.begin) return duels;
  Ref<LiveDuels> last = CopyRecord(duels);
  duels->begin = run.begin;
  duels->kind = held;
  duels->wins = duels->losses = duels->streak = duels->bestStreak = duels->meat = 0;
  duels->firstTaken = duels->secondTaken = duels->isSeen = false;
  duels->records.Clear();
  SendForgottenGifts(game, *last);
  return duels;
}
// Called for its side effect: if another run is held by now, the last one is closed and its gifts
// are sent without the player opening anything.
During newDay(Moment::NewDay, [](Game& game) { DuelsOf(game); });

// Odd ids belong to one camp and even ones to the other, so a camp needs no storing and never
// changes for a player.
int CampOf(std::int64_t id) {
  return id % 2 ? EHuLaoCamp_Qun : EHuLaoCamp_Lv;
}

// The others fight all the time, each at a pace of its own.
int WinsOf(Game& game, const Person& person) {
  constexpr int paces = 7;
  double hours = (game.Now() - DuelsOf(game)->begin) / secondsOfHour;
  return static_cast<int>(std::max(hours, 0.0) * (person.id * 31 % paces + 1) * person.luck / 200);
}

// --- Looking for an opponent.

void Note(Game& game, int kind, const Text& name, int count = 0) {
  // The newest record comes first and the 51st is dropped, which keeps the list within the 50
  // slots of getPvpFightRecord.
  auto record = New<SPvpRecord>();
  record->record_time_ = static_cast<std::int64_t>(game.Now());
  record->record_type_ = static_cast<std::uint8_t>(kind);
  record->record_str_ = name;
  record->record_parama_ = count;
  auto records = DuelsOf(game)->records;
  records.Insert(0, record);
  if (records.Count() > recordsKept) records.RemoveAt(recordsKept);
}

// A search at the feast can end in meat instead of an opponent. The failed match at the end closes
// the search in the client, though the gift has been given.
void FindMeat(Game& game) {
  ++DuelsOf(game)->meat;
  Rewards meat = GiftOf(EPvpDropType_KaoShang_Meat);
  Give(game, meat);
  Note(game, EPvpRecordType_Meat, game.Player()->playerName_);
  Raise::handlePvpExReward(game.Client(), EPvpDropType_KaoShang_Meat, meat.Count(), meat);
  Raise::handleFailedMatch(game.Client());
}

// Both ways into a duel meet here, the search and the offer. The target is put in place before the
// client is told, as it may ask for it with getPvpTargetData, and the old line-up is cleared so
// that heroes are posted anew for this duel.
void Meet(Game& game, const Person& rival, bool isOffered, bool isTogether) {
  auto match = game.Of<Match>();
  match->step = Step::Found;
  match->rival = rival.id;
  match->isOffered = isOffered;
  match->target.Show(LocatedInfoOf(game, rival));
  PostsOf(game, EArmyForm_PVP).Clear();
  match->flag = isTogether ? Duel::Together : RandomInt(0, 2) ? Duel::PlayerFirst : Duel::RivalFirst;
  Raise::handleStartPvp(game.Client(), static_cast<int>(rival.id), match->flag);
}

void FindRival(Game& game) {
  // Set first, so that the two early returns leave no search open; Meet sets the next step itself.
  game.Of<Match>()->step = Step::None;
  int held = Held(game);
  if (!held) return Raise::handleFailedMatch(game.Client());  // over meanwhile
  if (held == EPvpType_KaoShang && RandomInt(0, 100) < meatChance) return FindMeat(game);
  Meet(game, *AnyOf(Peers(game)), false, modes.Get(held)->pick_flag_ == Duel::Together);
}

Verb startPvpMatch("startPvpMatch", [](Game& game, Words&) {
  // The client is already showing its search, so it gets a failed match before the command is
  // refused.
  if (!Held(game) || game.Now() < DuelsOf(game)->bannedUntil) {
    Raise::handleFailedMatch(game.Client());  // nobody waits for an opponent who won't come
    Refuse("いまは対戦を始められません");
  }
  auto match = game.Of<Match>();
  match->step = Step::Searching;
  match->due = game.Now() + RandomInt(3, 7);
});

// Also when somebody was found in the same moment.
Verb cancelMatch("cancelMatch", [](Game& game, Words&) {
  auto match = game.Of<Match>();
  // Once heroes are being chosen this does nothing; leaving then takes giveUpPvp, which can bring
  // a ban.
  if (match->step != Step::Searching && match->step != Step::Found) return;
  match->step = Step::None;
  Raise::handleFailedMatch(game.Client());
});

Verb endPvpAnimation("endPvpAnimation", [](Game& game, Words&) {
  // The step stays at Found, since inPvpPick, which really begins the choosing, asks for it.
  if (game.Of<Match>()->step == Step::Found) Raise::handleEnterPvpPick(game.Client(), Duel::BeginPicking);
});

// --- Choosing heroes.

void LetPick(Game& game, Step who, double seconds) {
  auto match = game.Of<Match>();
  match->step = who;
  match->due = game.Now() + RandomInt(3, 7);
  Raise::handlePickEndTime(game.Client(), static_cast<std::int64_t>(game.Now() + seconds));
}

// Called after each pick and at the start of choosing in turns. It goes on to the line-up when all
// four turns are done, or after the player's single pick if both choose together.
void NextTurn(Game& game) {
  auto match = game.Of<Match>();
  if (match->flag == Duel::Together || match->turn == std::ssize(picks)) {
    match->step = Step::LiningUp;
    return Raise::handleEnterFormation(game.Client());
  }
  // Even turns are those of whoever begins. If the player is first, turn 0 is his and turn 1 the
  // opponent's; if the opponent is first, it is the other way round.
  bool isPlayer = (match->turn % 2 == 0) == (match->flag == Duel::PlayerFirst);
  LetPick(game, isPlayer ? Step::PlayerPicks : Step::RivalPicks, secondsToPick);
}

// Sends the list from its beginning each time, not just the new heroes: an opponent who begins
// shows 2 in turn 0 and 6 in turn 2. The list ends early if he has fewer. NextTurn then changes
// the step, so the tick doesn't pick for him twice.
void RivalPicks(Game& game) {
  auto match = game.Of<Match>();
  match->shown += picks[match->turn++];
  std::vector<Ref<SCardDisplayInfo>> shown;
  for (const Fighter& fighter : FightersOf(game, *PersonOf(match->rival))) {
    if (std::ssize(shown) == match->shown) break;
    shown.push_back(DisplayOf(fighter));
  }
  Raise::handleShowPvpPickList(game.Client(), 0, static_cast<int>(shown.size()), shown);
  NextTurn(game);
}

Verb inPvpPick("inPvpPick", [](Game& game, Words&) {
  auto match = game.Of<Match>();
  if (match->step != Step::Found) Refuse();
  match->turn = match->shown = 0;
  // Choosing together must not go through NextTurn here, which would skip straight to the line-up.
  match->flag == Duel::Together ? LetPick(game, Step::PlayerPicks, secondsForAll) : NextTurn(game);
});

Verb pickPvpCard("PickPvpCard", [](Game& game, Words& words) {
  auto match = game.Of<Match>();
  if (match->step != Step::PlayerPicks) Refuse();
  // The heroes are looked up but not kept: who fights is read from the PVP line-up when the battle
  // begins.
  for (int left = words.Int(); left > 0; --left) HeroOf(game, words.Int());
  ++match->turn;
  NextTurn(game);
});

Verb readyFormation("readyFormation", [](Game& game, Words&) {
  // The step stays as it is, because attackUser still needs LiningUp.
  if (game.Of<Match>()->step != Step::LiningUp) Refuse();
  Raise::handleShowFormationReady(game.Client(), Duel::RivalIsReady, Duel::PlayerAttacks);
});

// Nobody leaves a duel and begins another at once, unless it was among friends.
void Forfeit(Game& game) {
  DuelsOf(game)->bannedUntil = game.Now() + getGlobalVar("GV_BlackTime");
  DuelsOf(game)->streak = 0;
}

Verb giveUpPvp("giveUpPvp", [](Game& game, Words&) {
  if (game.Of<Match>()->step == Step::None) Refuse();
  game.Of<Match>()->step = Step::None;
  if (!game.Of<Match>()->isOffered) Forfeit(game);
  Raise::handleRivalLeave(game.Client(), 0);
});

// --- The duel itself.

int FirstVictory(int duels) {
  return duels == EPvpType_HuLao      ? EPvpRecordType_HuLao_FirstBlood
         : duels == EPvpType_KaoShang ? EPvpRecordType_KaoShang_FirstBlood
                                      : EPvpRecordType_DianFeng_FirstBlood;
}

// There may be forty duels in an hour: the first victories of a day are worth the time, the others count for
// the ranking.
double CoinsOfWin(int wins) {
  return wins > Figure("DuelWinsOfDay") ? 1000 : 10'000;
}

// Several victories one after the other bring more, and so does whoever ends those of another.
double CoinsFor(int streak) {
  constexpr double coinsOfEach = 500;
  return streak > 1 ? coinsOfEach * std::min(streak, mostCounted) : 0;
}

// Expects the player's streak to include this victory. Both lists are sent to the client even when
// empty, which they are for a streak of 0 or 1.
void RewardStreaks(Game& game, const Person& rival, Notes& notes) {
  auto rewardFor = [](int streak) {
    auto rewards = Rewards::New();
    if (double coins = CoinsFor(streak)) rewards.Add(RewardOf({ERewardType_Coin, 0, coins}));
    return rewards;
  };
  // The opponent's streak is made up from his victories: 13 of them leave 13 % 5 = 3, worth 1,500
  // coins to whoever ends it. It can't be more than 4.
  int own = DuelsOf(game)->streak, ended = WinsOf(game, rival) % mostCounted;
  if (own > 1) Note(game, EPvpRecordType_SerialWin, rival.name, own);
  if (ended > 1) Note(game, EPvpRecordType_ShutDownSerial, rival.name, ended);
  Rewards forOwn = rewardFor(own), forEnded = rewardFor(ended);
  notes.GainApart(forOwn);
  notes.GainApart(forEnded);
  Raise::handlePvpSerialResult(game.Client(), forOwn, forEnded);
}

// All who look on hear of it.
void Report(Game& game, int kind, std::int64_t id, const Text& name, const Text& rival, int count = 0) {
  auto record = New<SPvpRollRecord>();
  record->src_id_ = id;
  record->src_name_ = name;
  record->target_name_ = rival;
  record->camp_flag_ = static_cast<std::uint8_t>(CampOf(id));
  record->record_type_ = static_cast<std::uint8_t>(kind);
  record->record_parama_ = count;
  // Replaces the list instead of adding to it, so the client finds only the latest report.
  game.Of<News>()->records = {record};
}

// Does nothing on purpose: no counts, coins or ban come from an offered duel, whether it is won,
// lost or left.
const Contest offered("offered duel", [](Game&, const BattleResult&, Notes&) {});

// A duel that was left ends in the ban alone and isn't counted as lost. Otherwise the counts come
// first, since the streak rewards and the coins below are worked out from numbers that include
// this duel.
const Contest duel("duel", [](Game& game, const BattleResult& result, Notes& notes) {
  if (result.isLeft) return Forfeit(game);
  auto duels = DuelsOf(game);
  Ref<Person> rival = PersonOf(result.subject);
  ::Note(game, Deed::Duel);
  if (result.stars) {
    // The old number is tested while it is raised, so the first victory of the run is noted once.
    if (!duels->wins++) Note(game, FirstVictory(Held(game)), game.Player()->playerName_);
    duels->bestStreak = std::max(duels->bestStreak, ++duels->streak);
    // At the feast a victory counts as meat too, besides what is found while searching.
    if (Held(game) == EPvpType_KaoShang) ++duels->meat;
    Note(game, EPvpRecordType_Win, rival->name);
    RewardStreaks(game, *rival, notes);
  } else {
    ++duels->losses;
    duels->streak = 0;
    Note(game, EPvpRecordType_Lose, rival->name);
  }
  Report(game, result.stars ? EPvpRecordType_Win : EPvpRecordType_Lose, getPlayerDBId(game.Client()),
         game.Player()->playerName_, rival->name);
  if (result.stars) notes.Gain({RewardOf({ERewardType_Coin, 0, CoinsOfWin(duels->wins)})});
});

Verb attackUser("attackUser", [](Game& game, Words& words) {
  auto match = game.Of<Match>();
  // The id must be that of the opponent met, so the client can't begin a battle with somebody
  // else.
  if (match->step != Step::LiningUp || words.Long() != match->rival) Refuse();
  match->step = Step::None;
  BattlePlan plan;
  plan.field = stages.At(match->isOffered ? offeredField : duelField);
  plan.own = FightersOf(game, EArmyForm_PVP);
  // The same source as in RivalPicks, so the heroes shown while choosing are among those who
  // fight.
  plan.enemies = FightersOf(game, *PersonOf(match->rival));
  plan.rival = match->rival;
  plan.mostRounds = mostRounds;
  plan.secondsToChoose = secondsToChoose;
  (match->isOffered ? offered : duel).Begin(game, plan, match->rival);
  Run run;
  // One second before the end still lies within the run, so the result finds it held and DuelsOf
  // doesn't go on to another.
  if (Held(game, run)) game.HoldUntil(run.end - 1);  // it counts for those in which it began
});

Verb clearDead("clearPvpDeadFlag", [](Game& game, Words&) {
  // Without a running ban there is nothing to buy, so the command is refused before anything is
  // charged.
  if (game.Now() >= DuelsOf(game)->bannedUntil) Refuse();
  Buy(game, EBuyCurrenCyType_HuLaoRebornTime);
  DuelsOf(game)->bannedUntil = 0;
  Raise::handleClearPvpDead(game.Client());
});

// --- Duels that players offer each other.

struct Offers : Shared {
  std::int64_t asked = 0, asks = 0;  // by the player, and the player
  double answer = 0, end = 0, next = 0;
};

int OpeningLevel() {
  return systems.Get(+ELimitSystemType_ApplyPvp)->limit_level_;
}
bool AreOpen(Game& game) {
  return game.Player()->player_level_ >= OpeningLevel();
}

// Whoever is there takes it up after some seconds.
Verb offerDuel("requestApplyPvp", [](Game& game, Words& words) {
  Ref<Person> rival = PersonOf(words.Long());
  if (!rival) Refuse();
  if (!AreOpen(game)) Refuse(Str("対戦の申し込みは君主レベル", OpeningLevel(), "からです"));
  if (HoursAway(game, *rival)) Refuse(Str(rival->name, "さんはいま不在です"));
  game.Of<Offers>()->asked = rival->id;
  game.Of<Offers>()->answer = game.Now() + RandomInt(2, 6);
});

// The two lists belong together by position. With no offer both are empty, which clears the list
// in the client.
void TellOffer(Game& game) {
  auto offers = game.Of<Offers>();
  std::vector<std::int64_t> ends;
  std::vector<Ref<Locate_PlayerInfo_Pack>> players;
  if (offers->asks) {
    ends.push_back(static_cast<std::int64_t>(offers->end));
    players.push_back(LocatedInfoOf(game, *PersonOf(offers->asks)));
  }
  Raise::handleUpdatePvpReceiveList(game.Client(), ends, players);
}

Verb answerDuel("responseApplyPvp", [](Game& game, Words& words) {
  auto offers = game.Of<Offers>();
  std::int64_t id = words.Long();
  words.Long();  // the end of the offer, by which the client knows it
  // The test for 0 is needed because asks is 0 when nobody is asking, and an id of 0 would match
  // it.
  if (!id || id != offers->asks || game.Now() >= offers->end) Refuse("挑戦の期限が過ぎました");
  // Cleared before TellOffer, so the client gets an empty list and the offer can't be answered
  // twice.
  offers->asks = 0;
  TellOffer(game);
  if (words.Int()) Meet(game, *PersonOf(id), true, false);
});

// Whoever fights meanwhile, or looks for somebody else, is left alone.
bool IsBusy(Game& game) {
  return IsFighting(game) || game.Of<Match>()->step != Step::None;
}

// Now and then a companion would like to fight the player, who can forbid it.
void OfferDuels(Game& game) {
  constexpr int pause = 1200, longestPause = 2400, patience = 60;
  auto offers = game.Of<Offers>();
  if (offers->asked && game.Now() >= offers->answer) {
    // The offer is used up even if the player is busy by now; it then lapses and isn't kept for
    // later.
    Ref<Person> rival = PersonOf(std::exchange(offers->asked, 0));
    if (!IsBusy(game)) Meet(game, *rival, true, false);
  }
  if (game.Now() < offers->next) return;
  // The first tick only sets the time, so a companion asks after 20 minutes at the earliest. The
  // time is also drawn anew before the other checks, so a chance that falls away costs the whole
  // pause.
  bool isFirst = !offers->next;
  offers->next = game.Now() + RandomInt(pause, longestPause);
  if (isFirst || !AreOpen(game) || !game.Player()->apply_pvp_setting_) return;
  offers->asks = People()[RandomInt(0, companions)]->id;
  offers->end = game.Now() + patience;
  TellOffer(game);
}

// --- Gifts.

Verb getExReward("getPvpExReward", [](Game& game, Words& words) {
  int drop = words.Int();
  Ref<SPvpData> mode = modes.Get(Held(game));
  if (!mode || !Waits(game, *DuelsOf(game), *mode, drop)) Refuse();
  (drop == mode->drop_type1_ ? DuelsOf(game)->firstTaken : DuelsOf(game)->secondTaken) = true;
  Rewards gift = GiftOf(drop);
  Give(game, gift);
  Raise::handlePvpExReward(game.Client(), static_cast<std::uint8_t>(drop), gift.Count(), gift);
});

// --- The others.

Verb campScore("requestCampScore", [](Game& game, Words&) {
  // Indexed by the camp's own value, so both camps have to stay below 3.
  int score[3] = {};
  for (const Ref<Person>& person : People()) score[CampOf(person->id)] += WinsOf(game, *person);
  score[CampOf(getPlayerDBId(game.Client()))] += DuelsOf(game)->wins;
  Raise::handleReportPvpCampScore(
      game.Client(), 2, {EHuLaoCamp_Qun, score[EHuLaoCamp_Qun], EHuLaoCamp_Lv, score[EHuLaoCamp_Lv]});
});

// Meat decides and victories only break ties: they are capped just below meatFactor, so no number
// of them is worth one more piece of meat.
int ScoreOf(int meat, int wins) {
  return meat * meatFactor + std::min(wins, meatFactor - 1);
}

Ref<SArena> Describe(Game& game, const Person& person) {
  auto row = Describe<SArena>(ProfileOf(game, person));
  row->camp_flag_ = static_cast<std::uint8_t>(CampOf(person.id));
  row->win_count_ = WinsOf(game, person);
  // Losses follow from luck: 10 wins at a luck of 150 go with 10 * 50 / 100 = 5 losses, at 100
  // with 10.
  row->fail_count_ = row->win_count_ * (200 - person.luck) / 100;
  row->arena_score_ = ScoreOf(row->win_count_, row->fail_count_);
  return row;
}

Ref<SArena> DescribePlayer(Game& game) {
  auto duels = DuelsOf(game);
  auto row = Describe<SArena>(ProfileOf(game));
  row->camp_flag_ = static_cast<std::uint8_t>(CampOf(row->db_player_id));
  row->win_count_ = duels->wins;
  row->fail_count_ = duels->losses;
  row->arena_score_ = ScoreOf(duels->meat, duels->wins);
  return row;
}

Verb board("getPvpboard", [](Game& game, Words& words) {
  int first = words.Int();
  // The player goes in first, and the stable sort keeps him ahead of others with equal merit.
  std::vector<Ref<SArena>> all = {DescribePlayer(game)};
  int own = all[0]->player_id_;
  for (const Ref<Person>& person : People()) all.push_back(Describe(game, *person));
  bool isFeast = Held(game) == EPvpType_KaoShang;  // where meat counts first
  auto merit = [=](const Ref<SArena>& row) { return isFeast ? row->arena_score_ : row->win_count_; };
  std::stable_sort(all.begin(), all.end(), [&](auto& one, auto& other) { return merit(one) > merit(other); });
  int place = 0, ownPlace = 0;
  for (auto& row : all) {
    row->sort_index_ = ++place;
    if (row->player_id_ == own) ownPlace = place;
  }
  // A start beyond the last row gives an empty page instead of reading past the end.
  first = std::clamp(first, 0, place);
  std::vector<Ref<SArena>> page(all.begin() + first, all.begin() + std::min(first + rowsOfPage, place));
  Raise::handleShowPvpBoardList(game.Client(), ownPlace, first, static_cast<int>(page.size()), page);
});

// Whoever looks on hears how the others fare.
void TellNews(Game& game) {
  auto people = People();
  Ref<Person> winner = AnyOf(people), loser = AnyOf(people);
  // Nobody beats himself; this round is skipped and the tick tries again after its next pause.
  if (winner == loser) return;
  // A plain victory is listed twice, so it makes up half of the reports.
  constexpr int kinds[] = {EPvpRecordType_Win, EPvpRecordType_Win, EPvpRecordType_SerialWin,
                           EPvpRecordType_ShutDownSerial};
  int kind = kinds[RandomInt(0, std::size(kinds))], count = RandomInt(2, 9);
  Report(game, kind, winner->id, winner->name, loser->name, count);
  Raise::handleReportPvpRollRecord(game.Client());
}

struct Told : Shared {
  int held = EPvpType_None;
  double begin = 0;
  double next = 0;  // 0 until the player is there
};

constexpr double secondsToNext = 5;

// Whoever plays hears which are held, and when others begin.
void TellHeld(Game& game) {
  // Compares the begin as well as the kind, so a second run of the same kind is told too. If
  // nothing is held at the first call, nothing is sent.
  auto told = game.Of<Told>();
  told->next = game.Now() + secondsToNext;
  Run run;
  int held = Held(game, run);
  bool isSame = told->held == held && (!held || told->begin == run.begin);
  told->held = held;
  told->begin = run.begin;
  if (!isSame) Raise::handleReportPvpMatch(game.Client(), static_cast<std::uint8_t>(held));
}
During arrival(Moment::Arrival, &TellHeld);
During change(Moment::Tick, [](Game& game) {
  double next = game.Of<Told>()->next;
  // Normally the time lies within the five seconds before next. With next at 105, a clock set back
  // to 40 is below 100 and leads to a check at once, instead of a wait until 105 comes round
  // again.
  if (next && (game.Now() >= next || game.Now() < next - secondsToNext))
    TellHeld(game);  // the clock may be set back
});

// Does what no command of the client sets off: ends the search, plays the opponent's turns and
// handles offers. News is made up only while the player is in the duel scene.
During tick(Moment::Tick, [](Game& game) {
  auto match = game.Of<Match>();
  if (match->step == Step::Searching && game.Now() >= match->due) FindRival(game);
  if (match->step == Step::RivalPicks && game.Now() >= match->due) RivalPicks(game);
  OfferDuels(game);
  auto scene = game.Of<CurrentScene>()->scene;
  auto news = game.Of<News>();
  if (!scene || !(scene->sceneName_ == "MatchPkScene") || game.Now() < news->next) return;
  news->next = game.Now() + RandomInt(6, 15);
  TellNews(game);
});

During nameRivals(Moment::Return, [](Game& game) {
  for (const Ref<SPvpRecord>& record : game.Of<LiveDuels>()->records)
    record->record_str_ = NameNow(record->record_str_);
});

struct PlayerView : Shared {
  Place record;
  NativeHeap memory;
};

// Starts the memory afresh, so the addresses handed out last only until the next call with the
// same memory. Records beyond the slots are left out, and the number written is returned.
template <class T, int size>
int CopyOut(const List<Ref<T>>& records, Slots<Address, size>& slots, NativeHeap& memory) {
  int count = 0;
  memory = {};
  for (const auto& record : records) {
    if (count < size) slots[count++] = KeepNative(record, memory);
  }
  return count;
}

}  // namespace

bool IsLiningUp(Game& game) {
  return game.Of<Match>()->step > Step::Found;
}

// --- What the client asks.

int getNowMatchPvpData(int local_client_id, std::uint8_t& pvp_type, std::int64_t& begin_time,
                       std::int64_t& end_time) {
  return Ask(local_client_id, [&](Game& game) -> int {
    Run run;
    pvp_type = static_cast<std::uint8_t>(Held(game, run));
    begin_time = static_cast<std::int64_t>(run.begin);
    end_time = static_cast<std::int64_t>(run.end);
    return pvp_type;
  });
}
Address getPvpData(int, int type, int) {
  return modes.At(type);
}
Address getPvpTargetData(int local_client_id) {
  return Ask(local_client_id, [](Game& game) { return game.Of<Match>()->target.Shown(); });
}
Address getHuLaoPvpInfo(int local_client_id) {
  return Ask(local_client_id, [](Game& game) {
    auto duels = DuelsOf(game);
    // Having looked at the duels is enough for gifts left untaken to be sent when the next run
    // begins.
    duels->isSeen = true;
    auto own = New<SPlayerArena>();
    own->camp_flag_ = static_cast<std::uint8_t>(CampOf(getPlayerDBId(game.Client())));
    own->arena_score_ = ScoreOf(duels->meat, duels->wins);
    own->win_count_ = duels->wins;
    own->fail_count_ = duels->losses;
    own->serial_win_count_ = duels->streak;
    own->max_serial_win_count_ = static_cast<std::uint8_t>(duels->bestStreak);
    own->get_fb_flag_ = duels->firstTaken;
    own->finish_flag_ = duels->secondTaken;
    // Rounded up, so the client doesn't show the ban as over while startPvpMatch still refuses.
    own->black_time_ = static_cast<std::int64_t>(std::ceil(duels->bannedUntil));
    return game.Of<PlayerView>()->record.Show(own);
  });
}
// What the next victory brings on top, after those that went before.
float getEnhanceParama(int local_client_id, int scene_type) {
  return Ask(local_client_id, [=](Game& game) {
    if (scene_type != ESceneType_MatchPvp) return 0.0f;
    auto duels = DuelsOf(game);
    // The share of the streak's coins in those of the victory: after one victory in a row the next
    // brings 1,000 on top of 10,000, so 0.1, or 1.0 once a victory is worth 1,000.
    return static_cast<float>(CoinsFor(duels->streak + 1) / CoinsOfWin(duels->wins + 1));
  });
}
int getPvpFightRecord(int local_client_id, Slots<Address, 50> record_list) {
  return Ask(local_client_id, [&](Game& game) {
    return CopyOut(DuelsOf(game)->records, record_list, game.Of<PlayerView>()->memory);
  });
}
int getNowMatchPvpRollRecord(int local_client_id, Slots<Address, 10> roll_list) {
  return Ask(local_client_id, [&](Game& game) {
    auto news = game.Of<News>();
    return CopyOut(news->records, roll_list, news->memory);
  });
}
int showHuLaoExReward(int local_client_id, int type, Slots<Address, 10> reward_list) {
  return Ask(local_client_id,
             [&](Game& game) { return CopyOut(GiftOf(type), reward_list, game.Of<PlayerView>()->memory); });
}
