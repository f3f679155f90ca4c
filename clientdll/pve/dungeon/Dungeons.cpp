// A dungeon for two teams. Who beats monsters gets runes; one of them is the way to the boss, whose health
// both teams take down. Who has dealt more damage when it falls, or when the time is over, has won.
#include "clientdll/pve/dungeon/Dungeons.h"

#include <algorithm>
#include <map>

#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/CompetitionEnums.h"
#include "abi/ItemEnums.h"
#include "abi/KnownRows.h"
#include "abi/TeamResults.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Place.h"
#include "clientdll/Rows.h"
#include "clientdll/battle/Battle.h"
#include "clientdll/battle/Notes.h"
#include "clientdll/battle/Strength.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/pve/campaign/Scenes.h"
#include "clientdll/pve/team/Teams.h"
#include "clientdll/raise/Dungeon.h"
#include "clientdll/social/mail/Mail.h"
#include "clientdll/social/players/People.h"
#include "engine/base/Numbers.h"
#include "engine/base/OneOf.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/pve/dungeon/Dungeons.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/pve/dungeon/Dungeons.inc"

using namespace GameClient;

namespace {

// Fire is spent on a blow at the boss, Water raises a fallen teammate, and Wind makes an opponent
// lose the monster he holds. The values are indices into itemOf, held and used, so their order has
// to match.
enum Rune { Fire, Water, Wind, kindsOfRunes };
constexpr int itemOf[kindsOfRunes] = {DRUNES_TYPE_FIRE, DRUNES_TYPE_WATER, DRUNES_TYPE_WIND};

constexpr int scene = dungeonScene, firstStage = 200101, kindsOfFoes = 3, bossStage = 200111;
constexpr int places = 8, lineUp = EArmyForm_Normal;
constexpr double secondsOfDungeon = 600, secondsOfFight = 9, secondsUntilBack = 40, secondsOfLock = 180;
constexpr double secondsUntilRevival = 20, healthOfBoss = 16;    // as often as the player's power
constexpr double strengthOfOpponents = 0.8, weightOfPlayer = 2;  // who really fights counts more
constexpr double coinsOfBattle = 500;
constexpr int winDrop = 650001, killDrop = 650002, laterDrop = 650003, rankDrop = 650004,
              highRankDrop = 650005, highLevel = 50;

struct DungeonLife : Shared {
  // Seconds until one of the other guests does something; live counts them down.
  double untilDeed = 6;
};

// Null if nobody has this id, as with a lastHit of 0 before the first blow at the boss.
Ref<DungeonGuest> GuestOf(Game& game, std::int64_t id) {
  return game.Of<Dungeon>()->guests.Find([=](const Ref<DungeonGuest>& guest) { return guest->id == id; });
}
Ref<DungeonFoe> FoeAt(Game& game, int place) {
  return game.Of<Dungeon>()->foes.Find([=](const Ref<DungeonFoe>& foe) { return foe->place == place; });
}

bool Stands(Game& game, const DungeonGuest& guest) {
  // back is the moment of revival. 0 means that the guest isn't down, and passes this test as
  // well.
  return game.Now() >= guest.back;
}
bool MayAct(Game& game) {
  auto self = GuestOf(game, OwnId(game));
  return IsInDungeon(game) && self && Stands(game, *self);
}
void MustStand(Game& game) {
  // Asked first, since MayAct also fails when the dungeon is over and the player would be told to
  // wait for a revival.
  if (!IsInDungeon(game)) Refuse("この討伐は終わりました");
  if (!MayAct(game)) Refuse("倒れています。復活までお待ちください");
}

double ScoreOf(Game& game, int team) {
  double score = 0;
  for (const Ref<DungeonGuest>& guest : game.Of<Dungeon>()->guests)
    score += guest->team == team ? guest->score : 0;
  return score;
}

void Tell(Game& game, int message, int result = 0, std::int64_t first = 0, std::int64_t second = 0,
          std::int64_t third = 0) {
  Raise::handleDungeonMsg(game.Client(), message, result, first, second, third, 0);
}
void TellFoes(Game& game) {
  // The message has no details; getDungeonMonster gives the state of each monster.
  Tell(game, EGCDungeonMsg_MonstersSync);
}
void TellGuests(Game& game) {
  Tell(game, EGCDungeonMsg_WarrirosSync);
}

// --- The end.

Ref<Dungeon_Stats> DescribeEnd(Game& game) {
  // Changes nothing, as getDungeonStats asks for it again after End has. It needs at least one
  // guest.
  auto dungeon = game.Of<Dungeon>();
  auto stats = New<Dungeon_Stats>();
  double own = ScoreOf(game, ownTeam), others = ScoreOf(game, opponentsTeam);
  stats->red_score_ = static_cast<float>(own);
  stats->blue_score_ = static_cast<float>(others);
  stats->last_hit_ = dungeon->lastHit;
  auto last = GuestOf(game, dungeon->lastHit);
  stats->last_hit_team_ = last ? last->team : 0;
  auto best = dungeon->guests[0];
  // On equal scores the earlier guest stays the best, and the player's team was added first.
  for (const Ref<DungeonGuest>& guest : dungeon->guests) best = guest->score > best->score ? guest : best;
  stats->mvp_ = best->id;
  // A draw isn't a win.
  stats->win_flag_ = own > others;
  return stats;
}

Rewards RewardsFor(Game& game) {
  auto days = game.Of<DungeonDays>();
  if (days->day != game.Today()) days->won = 0;
  days->day = game.Today();
  // Each call counts as a win, so End calls this just once and only after one. If the figure were
  // 3, the fourth win of a day would bring laterDrop alone.
  if (++days->won > Figure("DungeonWinsOfDay")) return Draw(laterDrop);
  Rewards rewards = Draw(winDrop);
  for (const auto& thing : Draw(game.Player()->player_level_ < highLevel ? rankDrop : highRankDrop))
    rewards.Add(thing);
  return rewards;
}

bool IsThere(Game& game) {
  auto scene = game.Of<CurrentScene>()->scene;
  return scene && scene->sceneName_.Contains("dungeon_");
}

// Who isn't there hears of it by letter.
void End(Game& game) {
  auto dungeon = game.Of<Dungeon>();
  // Set before all else: from here IsInDungeon is false, so live doesn't end the dungeon twice,
  // and getDungeonStats begins to answer.
  dungeon->status = DungeonState::Over;
  auto stats = DescribeEnd(game);
  Rewards won = stats->win_flag_ ? RewardsFor(game) : Rewards::New();
  Rewards killed = stats->win_flag_ && dungeon->lastHit == OwnId(game) ? Draw(killDrop) : Rewards::New();
  if (!IsThere(game)) {
    // One letter carries both lots of rewards. Afterwards the dungeon is left at once, while for a
    // player who is there it keeps its id, so that the client can still ask for the stats.
    won.AddRange(killed);
    SendMail(game, "討伐隊", "官渡の砦の戦果",
             stats->win_flag_ ? "君主が離れている間に、隊が勝ちました。報酬をお届けします。"
                              : "君主が離れている間に、相手の隊が勝ちました。",
             Gathered(won));
    return LeaveDungeon(game);
  }
  Give(game, won);
  Give(game, killed);
  game.SaveSoon();
  Raise::handleDungeonReward(game.Client(), stats, won.Count(), won, killed.Count(), killed);
}

// --- What happens to the boss and the monsters, whoever does it.

void HitBoss(Game& game, DungeonGuest& guest, double damage) {
  auto dungeon = game.Of<Dungeon>();
  // Whole points, and no more than the boss has left: a blow of 820.7 against 500 scores 500. So
  // nobody gains score from health that wasn't there.
  damage = std::min(std::floor(damage), dungeon->health);
  // The callers have made sure that there is a rune to take; nothing is checked here.
  --guest.held[Fire];
  ++guest.used[Fire];
  guest.score += damage;
  dungeon->health -= damage;
  // A blow of 0 costs the rune but doesn't make its owner the last to hit.
  if (damage > 0) dungeon->lastHit = guest.id;
  Tell(game, EGCDungeonMsg_FightBossResult, 0, dungeon->id, guest.id, static_cast<std::int64_t>(damage));
  // End comes after the message, so the client hears of the blow before the rewards.
  if (dungeon->health < 1) End(game);
}

void Fell(Game& game, DungeonFoe& foe, DungeonGuest& by) {
  foe.fighter = 0;
  foe.hasBegun = false;
  foe.hasFallen = true;
  // From now on until is the time at which GoOn sets the monster up again.
  foe.until = game.Now() + secondsUntilBack;
  ++by.held[Fire];
  // One time in three there is a second rune, Water or Wind, as the draw stops short of
  // kindsOfRunes.
  if (RandomInt(0, 3) == 0) ++by.held[RandomInt(Water, kindsOfRunes)];
  Tell(game, EGCDungeonMsg_FightMonsterResult, 0, game.Of<Dungeon>()->id, by.id, foe.place);
  TellGuests(game);
}

void LetGo(Game& game, std::int64_t fighter) {
  for (const Ref<DungeonFoe>& foe : game.Of<Dungeon>()->foes) {
    if (foe->fighter != fighter) continue;
    // until keeps its old value, which does no harm: GoOn passes over a standing monster that
    // nobody fights.
    foe->fighter = 0;
    foe->hasBegun = false;
  }
}

void Fall(Game& game, DungeonGuest& guest) {
  guest.back = game.Now() + secondsUntilRevival;
  // Whoever falls gives up the monster too, so that others can take it before the 20 seconds are
  // over.
  LetGo(game, guest.id);
  TellFoes(game);
  TellGuests(game);
}

// --- Runes.

bool Use(Game& game, DungeonGuest& guest, Rune rune) {
  auto dungeon = game.Of<Dungeon>();
  auto target = dungeon->guests.Find([&](const Ref<DungeonGuest>& other) {
    // The user isn't left out, so a fallen player can raise himself with Water.
    if (rune == Water) return other->team == guest.team && !Stands(game, *other);
    auto foe = dungeon->foes.Find([&](const Ref<DungeonFoe>& foe) { return foe->fighter == other->id; });
    // Only fightFoe sets hasBegun. Wind can't break off a battle that the player has begun, but it
    // can take a monster from the other guests for as long as they hold it.
    return rune == Wind && other->team != guest.team && foe && !foe->hasBegun;
  });
  // Without a target nothing is spent.
  if (!target || guest.held[rune] < 1) return false;
  --guest.held[rune];
  ++guest.used[rune];
  // With back at 0 the target stands at once, and GoOn has no revival left to announce.
  if (rune == Water) target->back = 0;
  if (rune == Wind) LetGo(game, target->id);
  Tell(game, EGCDungeonMsg_RuneUseShow, 0, guest.id, target->id, itemOf[rune]);
  TellFoes(game);
  TellGuests(game);
  return true;
}

Verb useRune("dungeon_runes_used", [](Game& game, Words& words) {
  // The first number isn't needed, but has to be read to get to the item.
  words.Int();
  int item = words.Int();
  auto self = GuestOf(game, OwnId(game));
  // Wind asks for a player who stands, Water doesn't. Whatever fails is answered with NotNow below
  // instead of being refused.
  bool isUsed = IsInDungeon(game) && self &&
                ((item == itemOf[Water] && Use(game, *self, Water)) ||
                 (item == itemOf[Wind] && Stands(game, *self) && Use(game, *self, Wind)));
  Tell(game, EGCDungeonMsg_RuneUseRsp, isUsed ? DungeonResult::Done : DungeonResult::NotNow, item);
});

// --- The player's battles.

BattlePlan PlanFor(Game& game, int stage) {
  BattlePlan plan;
  plan.field = stages.At(stage);
  plan.own = FightersOf(game, lineUp);
  if (plan.own.empty()) Refuse("出陣する武将がいません");
  Ref<StageRow> row = stages.Get(stage);
  plan.enemies =
      FightersOf(CopyUntilNull<SFightFieldArmysData>(row->armys_hint_), game.Player()->player_level_);
  // share is in percent: 80 sets a strength of 0.8.
  SetStrength(plan.enemies, row->share / 100.0);
  return plan;
}

void GainCoins(const BattleResult& result, Notes& notes) {
  // Both contests call this before they look at the dungeon, so a won battle pays even if the
  // dungeon ended meanwhile.
  if (result.stars) notes.Gain({RewardOf({ERewardType_Coin, 0, coinsOfBattle})});
}

// Who runs away has lost.
const Contest monsters("monsters", [](Game& game, const BattleResult& result, Notes& notes) {
  GainCoins(result, notes);
  // subject is the place that fightFoe gave to Begin.
  auto foe = FoeAt(game, static_cast<int>(result.subject));
  auto self = GuestOf(game, OwnId(game));
  // Time went on during the battle. If the dungeon is over or the monster is no longer the
  // player's, the result changes nothing there.
  if (!IsInDungeon(game) || foe->fighter != self->id) return;
  result.stars ? Fell(game, *foe, *self) : Fall(game, *self);
});

const Contest fort("fort", [](Game& game, const BattleResult& result, Notes& notes) {
  GainCoins(result, notes);
  auto self = GuestOf(game, OwnId(game));
  // The id keeps a battle begun in one dungeon from striking the boss of the next. The rune is
  // checked again because HitBoss takes it without asking.
  if (!IsInDungeon(game) || game.Of<Dungeon>()->id != result.subject || self->held[Fire] < 1) return;
  if (!result.stars) self->back = game.Now() + secondsUntilRevival;
  // A lost battle strikes too. If taken is 1, the blow is worth 2 powers of the team, an eighth of
  // the 16 that the boss starts with.
  HitBoss(game, *self, result.taken * PowerOfTeam(game) * weightOfPlayer);
});

Verb lock("dungeon_lock_monster", [](Game& game, Words& words) {
  int id = words.Int(), place = words.Int();
  MustStand(game);
  auto foe = FoeAt(game, place);
  if (!foe || foe->hasFallen) Refuse("この敵はもう倒されました");
  // The player may lock his own monster again, which renews the time.
  bool isFree = !foe->fighter || foe->fighter == OwnId(game);
  if (isFree) {
    // Frees the one he held before, so that he has one at a time. It has to come before the next
    // line, or it would free the new one as well.
    LetGo(game, OwnId(game));
    foe->fighter = OwnId(game);
    // If no fight begins within 180 seconds, GoOn takes the monster away from him.
    foe->until = game.Now() + secondsOfLock;
    LookAt(foe->stage);
    TellFoes(game);
  }
  Tell(game, EGCDungeonMsg_LockMonsterRsp, isFree ? DungeonResult::Done : DungeonResult::TooLate, id, place);
});

Verb fightFoe("dungeon_fight_monster", [](Game& game, Words& words) {
  words.Int();
  auto foe = FoeAt(game, words.Int());
  MustStand(game);
  if (!foe || foe->fighter != OwnId(game)) Refuse("この敵とはもう戦えません");
  // Made before the monster is marked, so a refusal for want of heroes leaves the lock as it was.
  BattlePlan plan = PlanFor(game, foe->stage);
  foe->hasBegun = true;
  // The lock must not run out during the battle. live looks at the end of the dungeon before it
  // calls GoOn, so GoOn doesn't see this time pass.
  foe->until = game.Of<Dungeon>()->end;
  monsters.Begin(game, plan, foe->place);
});

Verb fightBoss("dungeon_fight_boss", [](Game& game, Words&) {
  MustStand(game);
  // Only looked at here; the rune is spent in HitBoss once the battle is over.
  if (GuestOf(game, OwnId(game))->held[Fire] < 1) Refuse("火の符がないと、敵将に挑めません");
  fort.Begin(game, PlanFor(game, bossStage), game.Of<Dungeon>()->id);
});

// Setting a scene: the player strikes the last blow.
Verb setFort("fort", [](Game& game, Words&) {
  auto self = GuestOf(game, OwnId(game));
  if (!MayAct(game)) Refuse();
  // The blow below takes a rune, so one is added for it.
  ++self->held[Fire];
  // Brings the player's team level with the other at least; the rest of the boss's health then
  // puts it ahead. HitBoss cuts the full health down to that rest.
  self->score += ScoreOf(game, opponentsTeam);
  HitBoss(game, *self, game.Of<Dungeon>()->fullHealth);
});

// --- The others.

double PowerOf(Game& game, const DungeonGuest& guest) {
  return PowerOf(game, *PersonOf(guest.id)) * (guest.team == ownTeam ? 1 : strengthOfOpponents);
}

void Act(Game& game, DungeonGuest& guest) {
  constexpr double falls = 0.08, usesRune = 0.3;
  auto dungeon = game.Of<Dungeon>();
  if (!Stands(game, guest)) return;
  // Three times in ten a rune is tried, Water before Wind. If neither finds a target or is in
  // stock, the guest goes on to the next choice.
  if (RandomFloat(0, 1) < usesRune && (Use(game, guest, Water) || Use(game, guest, Wind))) return;
  if (RandomFloat(0, 1) < falls) return Fall(game, guest);
  // A blow at the boss goes before a new monster, so Fire runes aren't saved up.
  if (guest.held[Fire] > 0) return HitBoss(game, guest, PowerOf(game, guest) * RandomFloat(0.5f, 1));
  auto free =
      dungeon->foes.FindAll([](const Ref<DungeonFoe>& foe) { return !foe->hasFallen && !foe->fighter; });
  // A guest holds one monster at a time; with one in hand he does nothing here.
  bool isBusy = dungeon->foes.FindIndex([&](auto& foe) { return foe->fighter == guest.id; }) >= 0;
  if (isBusy || free.Count() < 2) return;  // one is left for the player
  auto foe = AnyOf(free);
  foe->fighter = guest.id;
  // After these 9 seconds GoOn counts the monster as beaten.
  foe->until = game.Now() + secondsOfFight;
  TellFoes(game);
}

void GoOn(Game& game) {
  auto dungeon = game.Of<Dungeon>();
  for (const Ref<DungeonFoe>& foe : dungeon->foes) {
    // until has three meanings: the return of a fallen monster, the end of the player's lock, or
    // the end of another guest's fight.
    if (game.Now() < foe->until) continue;
    if (foe->hasFallen) {
      foe->hasFallen = false;
      TellFoes(game);
    } else if (auto guest = foe->fighter ? GuestOf(game, foe->fighter) : nullptr) {
      // The player has to win by a battle of his own, so his time running out just frees the
      // monster. The others win by waiting.
      guest->id == OwnId(game) ? LetGo(game, guest->id) : Fell(game, *foe, *guest);
    }
  }
  for (const Ref<DungeonGuest>& guest : dungeon->guests) {
    if (guest->back && Stands(game, *guest)) {
      // Cleared so that the revival is told once and not on each tick.
      guest->back = 0;
      TellGuests(game);
    }
  }
}

During live(Moment::Tick, [](Game& game) {
  if (!IsInDungeon(game)) return;
  // Comes first and returns, so nobody acts after the time is over.
  if (game.Now() >= game.Of<Dungeon>()->end) return End(game);
  GoOn(game);
  auto life = game.Of<DungeonLife>();
  if ((life->untilDeed -= game.Elapsed()) > 0) return;
  // One deed every 2 to 3.5 seconds for the whole crowd, done by a guest of either team drawn
  // below.
  life->untilDeed = RandomFloat(2, 3.5f);
  auto others = game.Of<Dungeon>()->guests.FindAll(
      [&](const Ref<DungeonGuest>& guest) { return guest->id != OwnId(game); });
  Act(game, *AnyOf(others));
});

// --- Coming back, and leaving.

Verb query("dungeon_query", [](Game& game, Words&) {
  // A dungeon that is over is left here, so the answer to the query is TooLate.
  if (game.Of<Dungeon>()->status != DungeonState::Running) LeaveDungeon(game);
  bool goesOn = IsInDungeon(game) && IsInTeam(game);
  if (goesOn) {
    // The client gets the team and the dungeon before the answer that lets it go on.
    TellTeam(game);
    Tell(game, EGCDungeonMsg_DungeonInfo, 0, game.Of<Dungeon>()->id);
  }
  Tell(game, EGCDungeonMsg_QueryRsp, goesOn ? DungeonResult::Done : DungeonResult::TooLate);
});
Verb leave("dungeon_player_end", [](Game& game, Words&) { LeaveDungeon(game); });

// --- What the client asks.

struct DungeonView : Shared {
  Place info, boss, stats;
  std::map<int, Place> foes, guests;
};

Address AskDungeon(int id, Address (*show)(Game& game, Dungeon& dungeon, DungeonView& view, int index),
                   int index = 0) {
  // The client's questions bring no Game, so they go to the one that BeginDungeon set.
  return Ask(GameWithTeams(), [=](Game& game) -> Address {
    auto dungeon = game.Of<Dungeon>();
    // LeaveDungeon sets the id to 0, so without the first test a question for 0 would match a
    // dungeon that has been left. show is a plain function pointer and can't capture, which is why
    // index is handed through.
    return id && dungeon->id == id ? show(game, *dungeon, *game.Of<DungeonView>(), index) : 0;
  });
}

Ref<Dungeon_Warrior> Describe(Game& game, const DungeonGuest& guest) {
  auto warrior = New<Dungeon_Warrior>();
  warrior->p_id_ = guest.id;
  warrior->team_id_ = guest.team;
  warrior->revive_at_ = static_cast<std::int64_t>(guest.back);
  warrior->alive_ = Stands(game, guest);
  warrior->score_ = static_cast<float>(guest.score);
  for (int rune = 0; rune < kindsOfRunes; ++rune) {
    warrior->item_[rune] = itemOf[rune];
    // The client's record has one byte for each count.
    warrior->item_count_[rune] = static_cast<std::uint8_t>(guest.held[rune]);
    warrior->item_used_[rune] = static_cast<std::uint8_t>(guest.used[rune]);
  }
  return warrior;
}

}  // namespace

bool IsInDungeon(Game& game) {
  auto dungeon = game.Of<Dungeon>();
  // Both are needed: leaving clears the id but not the status, and End changes the status but not
  // the id.
  return dungeon->id != 0 && dungeon->status == DungeonState::Running;
}

void BeginDungeon(Game& game, const List<std::int64_t>& opponents) {
  auto dungeon = game.Of<Dungeon>();
  dungeon->id = ++game.Of<DungeonDays>()->last;
  dungeon->end = game.Now() + secondsOfDungeon;
  dungeon->status = DungeonState::Running;
  // Rounded down, as blows are, so the health stays whole and reaches 0 exactly.
  dungeon->health = dungeon->fullHealth = std::floor(PowerOfTeam(game) * healthOfBoss);
  dungeon->lastHit = 0;
  dungeon->foes.Clear(), dungeon->guests.Clear();
  for (int i = 0; i < places; ++i) {
    auto foe = New<DungeonFoe>();
    foe->place = i;
    // The stages repeat over the 8 places: place 5 gets 200101 + 5 % 3 = 200103.
    foe->stage = firstStage + i % kindsOfFoes;
    dungeon->foes.Add(foe);
  }
  for (const auto& team : {game.Of<Team>()->members, opponents}) {
    for (std::int64_t id : team) {
      auto guest = New<DungeonGuest>();
      guest->id = id;
      // Goes by the count so far, so the player's team has to come first and be full; otherwise
      // the first opponents would be put into it.
      guest->team = dungeon->guests.Count() < membersOfTeam ? ownTeam : opponentsTeam;
      dungeon->guests.Add(guest);
    }
  }
  // Has to come before the messages, so that getDungeonInfo finds the game when the client asks
  // about the new id.
  SetGameWithTeams(game);
  game.SaveSoon();
  Tell(game, EGCDungeonMsg_DungeonInfo, 0, dungeon->id);
  Tell(game, EGCDungeonMsg_StartGame);
}

void LeaveDungeon(Game& game) {
  // Guests and scores stay until the next BeginDungeon, so GuestsOf and OpponentsOf still answer
  // afterwards.
  game.Of<Dungeon>()->id = 0;
}

List<std::int64_t> OpponentsOf(Game& game) {
  // The ids come from the guests themselves, so GuestOf finds each of them.
  return GuestsOf(game).FindAll([&](std::int64_t id) { return GuestOf(game, id)->team == opponentsTeam; });
}
List<std::int64_t> GuestsOf(Game& game) {
  // A new list, so a caller can change it without touching the dungeon.
  auto all = List<std::int64_t>::New();
  for (const Ref<DungeonGuest>& guest : game.Of<Dungeon>()->guests) all.Add(guest->id);
  return all;
}

Address getDungeonInfo(int id) {
  return AskDungeon(id, [](Game&, Dungeon& dungeon, DungeonView& view, int) {
    auto info = New<Dungeon_Info>();
    info->id_ = dungeon.id;
    info->sceneId_ = scene;
    info->red_team_id_ = ownTeam;
    info->blue_team_id_ = opponentsTeam;
    // Only the end is stored; the beginning is 600 seconds before it.
    info->begin_time_ = static_cast<std::int64_t>(dungeon.end - secondsOfDungeon);
    info->close_at_ = static_cast<std::int64_t>(dungeon.end);
    info->status_ = static_cast<std::uint8_t>(dungeon.status);
    return view.info.Show(info);
  });
}
Address getDungeonBoss(int dungeonId) {
  return AskDungeon(dungeonId, [](Game&, Dungeon& dungeon, DungeonView& view, int) {
    auto boss = New<Dungeon_Boss>();
    boss->field_id_ = bossStage;
    boss->cur_hp_ = static_cast<float>(dungeon.health);
    boss->max_hp_ = static_cast<float>(dungeon.fullHealth);
    return view.boss.Show(boss);
  });
}
Address getDungeonStats(int dungeonId) {
  return AskDungeon(dungeonId, [](Game& game, Dungeon& dungeon, DungeonView& view, int) -> Address {
    // While the dungeon runs there is no result, and the client gets 0.
    return dungeon.status == DungeonState::Running ? 0 : view.stats.Show(DescribeEnd(game));
  });
}
Address getDungeonMonster(int dungeonId, int index) {
  return AskDungeon(
      dungeonId,
      [](Game&, Dungeon& dungeon, DungeonView& view, int index) -> Address {
        if (index < 0 || index >= dungeon.foes.Count()) return 0;
        // The index is also the place, since BeginDungeon adds the monsters in that order.
        auto foe = dungeon.foes[index];
        auto monster = New<Dungeon_Monster>();
        monster->pos_ = foe->place;
        monster->field_id_ = foe->stage;
        monster->status_ = foe->hasFallen ? DungeonState::Fallen
                           : foe->fighter ? DungeonState::Fought
                                          : DungeonState::Free;
        return view.foes[index].Show(monster);
      },
      index);
}
int getDungeonWarriorCount(int dungeonId) {
  return Ask(GameWithTeams(), [=](Game& game) {
    auto dungeon = game.Of<Dungeon>();
    return dungeon->id == dungeonId ? dungeon->guests.Count() : 0;
  });
}
Address getDungeonWarrior(int dungeonId, int index) {
  return AskDungeon(
      dungeonId,
      [](Game& game, Dungeon& dungeon, DungeonView& view, int index) -> Address {
        // getDungeonWarriorCount gives the limit for index; beyond it the answer is 0.
        if (index < 0 || index >= dungeon.guests.Count()) return 0;
        return view.guests[index].Show(Describe(game, *dungeon.guests[index]));
      },
      index);
}
