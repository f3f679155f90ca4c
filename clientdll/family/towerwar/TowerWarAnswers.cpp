// What the client hears of the war for the towers: each answer is a message of bytes.
#include <algorithm>

#include "abi/FamilyEnums.h"
#include "abi/PlayerRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Message.h"
#include "clientdll/battle/Strength.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/family/towerwar/TowerWar.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/raise/FamilyWar.h"
#include "clientdll/social/players/Profile.h"

using namespace GameClient;
using namespace tower_war;

// Eight numbers in a fixed order, with no count before them, so the order here is the format. The
// weapon is sent as zero.
void tower_war::WriteLooks(Game& game, std::int64_t player, ByteWriter& bytes) {
  Profile profile = ProfileOf(game, player);
  const Attire& attire = profile.attire;
  constexpr int weapon = 0;
  for (int look : {attire.clothes, attire.wings, attire.hairPlan, attire.hairColor, attire.bodyPlan,
                   attire.bodyColor, profile.profession, weapon}) {
    bytes.Write(look);
  }
}

// Every answer ends here. The length goes along because the bytes may contain zeros, which would
// cut a plain C string short.
void tower_war::TellMessage(Game& game, const std::string& message) {
  Raise::handleFamilyWarMessage(game.Client(), message.data(), static_cast<int>(message.size()));
}

namespace {

constexpr int ranksShown = 20, withLooks = 3;

// Turns seconds since the war's beginning into a point on the clock, cut to whole seconds: a war
// begun at 1000 and a time of 90.5 give 1090.
std::int64_t TimeAt(const TowerWar& war, double time) {
  return static_cast<std::int64_t>(war.begin + time);
}

// --- Towers and troops.

ByteWriter Describe(const WarTower& tower) {
  ByteWriter bytes;
  bytes.Write(tower.id).Write(tower.owner).Write(TroopsIn(tower)).Write(tower.troops.Count());
  return bytes;
}

// The client puts the first into the first place, and so on: the fallen leave theirs empty.
std::vector<Fighter> InTheirPlaces(const std::vector<Fighter>& fighters) {
  std::vector<Fighter> places(lineUpSlots.size());
  // The index is where the slot stands in lineUpSlots, not the slot itself: were the slots 2, 5
  // and 7, a fighter in slot 5 would get index 1. A slot that isn't listed gives the index past
  // the end, and at() throws.
  for (const Fighter& fighter : fighters)
    places.at(std::ranges::find(lineUpSlots, fighter.slot) - lineUpSlots.begin()) = fighter;
  return places;
}

// The place is an index into the tower's troops and must exist. The war is taken as it stands, so
// callers bring it up to now first.
ByteWriter Describe(Game& game, const WarTower& tower, int place) {
  auto war = game.Of<TowerWar>();
  const TowerTroop& troop = *tower.troops[place];
  ByteWriter bytes;
  bytes.Write(place).Write(tower.id).Write(troop.player).WriteText(NameOfPlayer(game, troop.player));
  // Zero means no protection. It must not go through TimeAt, which would turn it into the war's
  // beginning.
  bytes.Write(troop.safeUntil ? TimeAt(*war, troop.safeUntil) : std::int64_t{0});
  auto fighters = FightersOf(game, tower, troop);
  // Only the player's own troop is spread over the places of the line-up; the empty ones are sent
  // as default fighters and count as entries.
  if (troop.player == Me(game)) fighters = InTheirPlaces(fighters);
  // A negative player marks guards. With three fighters and two wounds at zero health, five
  // entries go out, the last two of them empty.
  if (troop.player < 0) {  // one bar shows the health of all guards, to whom the fallen belong
    auto fallen = troop.wounds.FindAll([](const Ref<Wound>& wound) { return wound->health <= 0; });
    fighters.resize(fighters.size() + fallen.Count());
  }
  // Written only after the list has its final length, since it says how many entries follow.
  bytes.Write(static_cast<int>(fighters.size()));
  for (const Fighter& fighter : fighters) {
    bytes.Write(fighter.hero);
    for (int small : {fighter.level, fighter.rank, fighter.star})
      bytes.Write(static_cast<std::uint8_t>(small));
    bytes.Write(PowerOf(fighter)).Write(static_cast<float>(fighter.health));
  }
  return bytes;
}

// --- The whole war.

std::vector<Ref<TowerFame>> Best(Game& game, int TowerFame::*value) {
  // Ranks by whichever member is passed. Those with zero are left out, and equals keep the order
  // of the fame list: 40, 0, 60, 40 becomes 60, 40, 40. The list is returned uncut, as warRanking
  // looks for the player in all of it.
  std::vector<Ref<TowerFame>> all;
  for (const Ref<TowerFame>& fame : game.Of<TowerWar>()->fame) {
    if ((*fame).*value) all.push_back(fame);
  }
  std::stable_sort(all.begin(), all.end(),
                   [=](const auto& one, const auto& other) { return (*one).*value > (*other).*value; });
  return all;
}

void WriteBest(Game& game, ByteWriter& bytes) {
  auto best = Best(game, &TowerFame::score);
  // The smaller of the two, for resize would otherwise lengthen a short list with empty
  // references, which the loop dereferences.
  best.resize(std::min<std::size_t>(best.size(), withLooks));
  bytes.Write(static_cast<int>(best.size()));
  for (int place = 0; place < std::ssize(best); ++place) {
    const TowerFame& fame = *best[place];
    bytes.Write(place);
    WriteLooks(game, fame.player, bytes);
    bytes.Write(fame.score).WriteText(NameOfPlayer(game, fame.player)).WriteText(FamilyName(game, fame.family));
  }
}

ByteWriter DescribeField(Game& game) {
  // Not through WarOf: after LastWarOf this may be a war that has ended, and its result is what
  // must be described.
  auto war = game.Of<TowerWar>();
  ByteWriter bytes;
  const auto& buffs = StrengthOf(*WeekOf(game), OwnFamily(game))->buffs;
  bytes.Write(static_cast<int>(buffs.size()));
  // Buffs are numbered from one for the client, though they are stored from zero.
  for (int i = 0; i < std::ssize(buffs); ++i) bytes.Write(i + 1).Write(buffs[i]);
  std::vector<int> gains;
  for (const Ref<WarTower>& tower : war->towers) {
    // Only towers held by the player's family count, and of these only the ones whose
    // configuration names a buff.
    int gain = towers.Get(tower->id)->prop_buff_;
    if (gain && tower->owner == OwnFamily(game)) gains.push_back(gain);
  }
  message_detail::Write(bytes, gains);
  bytes.Write(war->towers.Count());
  for (const Ref<WarTower>& tower : war->towers) bytes.WriteBytes(Describe(*tower).Bytes());
  for (double points : war->points) bytes.Write(static_cast<int>(points));
  // Whoever has done nothing in this war yet may have no entry, and is told a score of zero.
  auto own = war->fame.Find([&](const Ref<TowerFame>& fame) { return fame->player == Me(game); });
  bytes.Write(own ? own->score : 0).Write(war->relives);
  bytes.Write(static_cast<std::uint8_t>(war->isOver)).Write(war->winner);
  // The best follow only a finished war; the client can tell from the isOver byte written just
  // before.
  if (war->isOver) WriteBest(game, bytes);
  return bytes;
}

// Whether the client was last told of a war that goes on.
struct Told : Shared {
  // True from the start, so ShowWarToWhoWaits stays silent until an answer has first set it.
  bool isOn = true;
};

// Relies on the order of the stages in the enum. A war decided early no longer goes on, even while
// the clock still shows a battle.
bool GoesOn(int stage, const TowerWar& war) {
  return stage > EFamilyWarStage_Prewar && stage < EFamilyWarStage_Ending && !war.isOver;
}

void TellWar(Game& game) {
  // Must come before WarOf, which has no war to give without a family.
  if (!OwnFamily(game)) return Tell(game, SyncInfo, EFamilyWarErrorCode_NoFamily_1);
  auto war = WarOf(game);
  int stage = StageOf(game);
  // Set before the early return below, so that a client told of the preparation counts as waiting.
  game.Of<Told>()->isOn = GoesOn(stage, *war);
  if (stage == EFamilyWarStage_Prewar)
    return Tell(game, SyncInfo, EFamilyWarErrorCode_OK, stage, PlaceOf(game, OwnFamily(game)));
  ByteWriter bytes;
  // All ids first, then all names, then the times at which the three battles and the ending begin.
  for (std::int64_t family : war->families) bytes.Write(family);
  for (std::int64_t family : war->families) bytes.WriteText(FamilyName(game, family));
  for (auto next : {EFamilyWarStage_Battle_1, EFamilyWarStage_Battle_2, EFamilyWarStage_Battle_3,
                    EFamilyWarStage_Ending}) {
    bytes.Write(TimeAt(*war, BeginOf(next)));
  }
  // The place by which it rewards: liveness goes on changing.
  Tell(game, SyncInfo, EFamilyWarErrorCode_OK, stage, war->place, bytes, DescribeField(game));
}
Verb syncInfo("familyWarSyncInfo", [](Game& game, Words&) { TellWar(game); });

// Whether there is a war to ask about; else the answer says so.
bool CheckWar(Game& game, Code code) {
  // OK has to be zero, as the reason itself is tested. The refusal is already sent here, so
  // callers just return.
  auto why = !OwnFamily(game) ? EFamilyWarErrorCode_NoFamily_1
             : !IsWarOn(game) ? EFamilyWarErrorCode_Not_Battling_Stage
                              : EFamilyWarErrorCode_OK;
  if (why) Tell(game, code, why);
  return !why;
}

// It is asked for again and again.
Verb syncFieldInfo("familyWarSyncFieldInfo", [](Game& game, Words&) {
  auto war = LastWarOf(game);  // whoever was away for long sees first how it ended
  if (!war->towers.Count()) return Tell(game, SyncFieldInfo, EFamilyWarErrorCode_Not_Battling_Stage);
  // Counted from this war's own beginning; StageOf knows only the game's clock, which may already
  // have reached the next war.
  EFamilyWarStage stage = StageAt(game.Now() - war->begin);
  game.Of<Told>()->isOn = GoesOn(stage, *war);
  Tell(game, SyncFieldInfo, EFamilyWarErrorCode_OK, stage, DescribeField(game));
}, false);

Verb towerInfo("familyWarGetTowerInfo", [](Game& game, Words& words) {
  if (!CheckWar(game, GetTowerInfo)) return;
  Ref<WarTower> tower = TowerOf(*WarOf(game), words.Int());
  if (!tower) return Tell(game, GetTowerInfo, EFamilyWarErrorCode_InvalidTowerID);
  ByteWriter troops;
  for (int i = 0; i < tower->troops.Count(); ++i) {
    troops.WriteBytes(Describe(game, *tower, i).Bytes());
    // Remembers whose troop the client was shown at this place, so that a later change of player
    // can be noticed.
    tower->troops[i]->seen = tower->troops[i]->player;
  }
  Tell(game, GetTowerInfo, EFamilyWarErrorCode_OK, Describe(*tower), tower->troops.Count(), troops);
});

// --- What the player does.

Order ReadOrder(Words& words) {
  // The words are tower, troop, number of posts, then slot and hero for each: "2 0 2 1 501 4 502"
  // is tower 2, troop 0, with hero 501 in slot 1 and hero 502 in slot 4.
  Order order;
  order.tower = words.Int();
  order.troop = words.Int();
  for (int left = words.Int(); left > 0; --left) {
    auto post = New<Post>();
    post->slot = words.Int();
    post->hero = words.Int();
    order.posts.Add(post);
  }
  return order;
}

Verb station("familyWarStationTower", [](Game& game, Words& words) {
  Order order = ReadOrder(words);
  if (!CheckWar(game, StationTower)) return;
  if (auto why = Station(game, order)) return Tell(game, StationTower, why);
  // An OK from Station has to mean that tower and troop exist: the one is dereferenced here, the
  // other used as an index.
  Tell(game, StationTower, EFamilyWarErrorCode_OK,
       Describe(game, *TowerOf(*WarOf(game), order.tower), order.troop));
});

ByteWriter Describe(Game& game, const TowerBattle& battle) {
  auto war = game.Of<TowerWar>();
  bool isAttack = battle.attacker == Me(game);
  // The comparison serves as the index: with families 7 and 9, own 7 gives index 1 and so 9, while
  // own 9 gives index 0 and so 7.
  std::int64_t own = OwnFamily(game), other = war->families[war->families[0] == own];
  ByteWriter bytes;
  bytes.Write(battle.id).Write(0).Write(battle.tower).Write(battle.troop);
  // The attacking family comes first. A battle the player did not begin is written as a defence by
  // the own family.
  bytes.Write(isAttack ? own : other).Write(isAttack ? other : own);
  bytes.Write(battle.attacker).Write(battle.defender).Write(TimeAt(*war, battle.time));
  bytes.Write(static_cast<int>(battle.isWon)).Write(battle.attackScore).Write(battle.defenceScore);
  bytes.WriteText(Str(battle.id));
  return bytes;
}

Verb attack("familyWarAttackTower", [](Game& game, Words& words) {
  Order order = ReadOrder(words);
  if (!CheckWar(game, AttackTower)) return;
  if (auto why = AttackTroop(game, order)) return Tell(game, AttackTower, why);
  auto war = game.Of<TowerWar>();
  Ref<WarTower> tower = TowerOf(*war, order.tower);
  // The battle just fought is expected at the front of the list. Tower and troop are described
  // after it, so they show its outcome.
  Tell(game, AttackTower, EFamilyWarErrorCode_OK, FameOf(game, Me(game))->score, Describe(*tower),
       Describe(game, *tower, order.troop), Describe(game, *war->battles[0]));
});

Verb myTroops("familyWarGetMyTroops", [](Game& game, Words&) {
  if (!CheckWar(game, GetMyTroops)) return;
  ByteWriter troops;
  int count = 0;
  for (const Ref<WarTower>& tower : WarOf(game)->towers) {
    for (int i = 0; i < tower->troops.Count(); ++i) {
      if (tower->troops[i]->player != Me(game)) continue;
      // Takes the index in the whole tower, not a running number among the player's troops,
      // because the client gets it as the troop's place.
      troops.WriteBytes(Describe(game, *tower, i).Bytes());
      ++count;
    }
  }
  Tell(game, GetMyTroops, EFamilyWarErrorCode_OK, count, troops);
});

Verb myCards("familyWarGetMyCards", [](Game& game, Words&) {
  if (!CheckWar(game, GetMyCards)) return;
  auto war = WarOf(game);
  std::vector<std::tuple<int, std::uint8_t, float>> cards;
  for (const Ref<Hero>& hero : game.Of<Army>()->heroes) {
    // Heroes without a star are left out.
    if (!hero->star) continue;
    cards.emplace_back(hero->sid, IsStationed(*war, game, hero->sid),
                       static_cast<float>(HealthOf(war->wounds, hero->sid)));
  }
  Tell(game, GetMyCards, EFamilyWarErrorCode_OK, cards);
});

Verb relive("familyWarRelive", [](Game& game, Words&) {
  if (!CheckWar(game, ReliveHeroes)) return;
  auto why = Relive(game);
  why ? Tell(game, ReliveHeroes, why)
      : Tell(game, ReliveHeroes, EFamilyWarErrorCode_OK, game.Of<TowerWar>()->relives);
});

Verb myBattles("familyWarGetMyBattleLogs", [](Game& game, Words&) {
  if (!CheckWar(game, GetMyBattleLogs)) return;
  auto battles = WarOf(game)->battles;
  ByteWriter logs;
  for (const Ref<TowerBattle>& battle : battles) logs.WriteBytes(Describe(game, *battle).Bytes());
  Tell(game, GetMyBattleLogs, EFamilyWarErrorCode_OK, battles.Count(), logs);
});

// By the score, by attacks and by defences that were won.
Verb warRanking("familyWar_wartoplistreq", [](Game& game, Words& words) {
  int tab = words.Int();
  constexpr int invalid = -10000;
  constexpr int TowerFame::*values[] = {&TowerFame::score, &TowerFame::attacks, &TowerFame::defences};
  // Checked before the tab is used as an index. The refusal keeps the usual fields up to the
  // count, with zeros for place, score and count.
  if (tab < 1 || tab > std::ssize(values)) return Tell(game, WarRanks, invalid, tab, 0, 0, 0);
  // Called only to bring the war up to date, as Best reads it without doing so.
  LastWarOf(game);  // the one whose result is still on the screen
  auto value = values[tab - 1];
  auto best = Best(game, value);
  // Searched in the full ranking, so a player in 25th place is told place 24, counted from zero,
  // though only 20 rows follow. Without an entry the place is -1 and the score zero.
  auto own =
      std::find_if(best.begin(), best.end(), [&](const auto& fame) { return fame->player == Me(game); });
  int place = own == best.end() ? -1 : static_cast<int>(own - best.begin());
  int count = std::min<int>(std::ssize(best), ranksShown), score = place < 0 ? 0 : (**own).*value;
  ByteWriter rows;
  for (int i = 0; i < count; ++i) {
    const TowerFame& fame = *best[i];
    rows.Write(i).WriteText(NameOfPlayer(game, fame.player)).WriteText(FamilyName(game, fame.family));
    rows.Write(fame.*value);
    // The first three rows are longer than the rest, so a reader has to go by the row number.
    if (i < withLooks) WriteLooks(game, fame.player, rows);
  }
  Tell(game, WarRanks, 0, tab, place, score, count, rows);
});

}  // namespace

// Once TellWar has reported a war that goes on, further calls do nothing; until then each call
// tells the client again.
void tower_war::ShowWarToWhoWaits(Game& game) {
  if (!game.Of<Told>()->isOn) TellWar(game);
}
