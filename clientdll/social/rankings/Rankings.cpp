// The boards on which the player and the others are ranked, each by a figure of its own.
#include "abi/ActivityEnums.h"
#include "abi/CompetitionEnums.h"
#include "abi/SocialRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/activities/collection/Collection.h"
#include "clientdll/activities/race/FightRank.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/runes/Runes.h"
#include "clientdll/minigames/fishing/FishingContest.h"
#include "clientdll/pve/breakout/Breakout.h"
#include "clientdll/raise/Competition.h"
#include "clientdll/social/players/Profile.h"

using namespace GameClient;

namespace {

// The most rows that one answer carries. Ranking itself goes over everybody, so the player's own
// place can lie beyond it.
constexpr std::size_t shown = 50;

// Heroes with star 0 add nothing.
double PowerOfAll(Game& game) {
  double power = 0;
  for (const Ref<Hero>& hero : game.Of<Army>()->heroes) power += hero->star ? PowerOf(game, *hero) : 0;
  return power;
}

// Equally strong people care for different things, so that each board has an order of its own: 0.7 to 1.
double CareOf(const Person& person, EBillBoardType board) {
  // A taste of 0 gives 1, one of 300 gives 0.7. The divisor has to be a floating-point number, or
  // the fraction would be lost.
  constexpr int apart = 301;
  return 1 - TasteOf(person, board, apart) / 1000.0;
}

// Whoever has reached a level has most of its stars.
double StarsOf(Game& game, const Person& person) {
  // At level 20 this gives 140 stars at most, and 98 for whoever cares least.
  constexpr int starsForLevel = 7;
  return LevelOf(game, person) * starsForLevel * CareOf(person, EBillBoardType_Star);
}

// Beside the six heroes of their team they have others.
double PowerOfAll(Game& game, const Person& person) {
  // A team's power of 10000 becomes 11500 at full care and 11050 at a care of 0.7.
  constexpr double ofOthers = 0.15;
  return PowerOf(game, person) * (1 + ofOthers * CareOf(person, EBillBoardType_Ability));
}

// What a way of growing gives the others: nothing until it opens, and then more with each level, up to so
// many hundredths of their power.
template <EBillBoardType board, int opensAt, int most>
double PartOf(Game& game, const Person& person) {
  // With opensAt 25 and most 10, somebody of level 46 has come 21 of 35 levels, which is 0.6. A
  // power of 10000 and full care then give 10000 * 0.6 * 10 / 100 = 600. Below opensAt the maximum
  // keeps progress at 0 rather than negative, and such people drop off the board in Rank.
  constexpr double highestLevel = 60;
  double progress = std::max(LevelOf(game, person) - opensAt, 0) / (highestLevel - opensAt);
  return PowerOf(game, person) * CareOf(person, board) * progress * most / 100;
}

// How one board gets its figures: own for the player, others for everybody else. Both must measure
// the same thing, since Rank sorts them against each other. On a board of families they are summed
// over the members, and rank then holds the place of the player's family.
struct Board {
  EBillBoardType type;
  double (*own)(Game& game);
  double (*others)(Game& game, const Person& person);
  int SUserPlayer::*rank;     // the player's own, where the account has one
  bool isOfFamilies = false;  // with the figures of all members
};

// BoardOf searches this by type, so each type stands here once. Where a function has two
// overloads, such as PowerOfAll, the type of the member it initialises picks the right one.
const Board boards[] = {
    {EBillBoardType_Ability, &PowerOfAll, &PowerOfAll, &SUserPlayer::player_ability_sort},
    {EBillBoardType_Star, [](Game& game) -> double { return getFieldHistoryScore(game.Client()); }, &StarsOf,
     &SUserPlayer::player_star_sort},
    {EBillBoardType_SixFight, [](Game& game) -> double { return PowerOfTeam(game); },
     [](Game& game, const Person& person) -> double { return PowerOf(game, person); },
     &SUserPlayer::player_fight_sort},
    {EBillBoardType_DropRank, &Collected, &Collected, &SUserPlayer::drop_rank_sort_},
    {EBillBoardType_Fashion, &PowerByClothes, &PartOf<EBillBoardType_Fashion, 13, 3>,
     &SUserPlayer::fight_by_fashion_sort_},
    {EBillBoardType_Wing, &PowerByWings, &PartOf<EBillBoardType_Wing, 29, 3>,
     &SUserPlayer::fight_by_wing_sort_},
    {EBillBoardType_Rune, &PowerByRunes, &PartOf<EBillBoardType_Rune, 25, 10>,
     &SUserPlayer::fight_by_rune_sort_},
    {EBillBoardType_Family, [](Game& game) -> double { return PowerOfTeam(game); },
     [](Game& game, const Person& person) -> double { return PowerOf(game, person); },
     &SUserPlayer::family_sort_, true},
    {EBillBoardType_SouthMember, &CitiesTaken, &CitiesTaken, &SUserPlayer::south_member_sort_},
    {EBillBoardType_SouthFamily, &CitiesTaken, &CitiesTaken, &SUserPlayer::south_family_sort_, true},
    {EBillBoardType_FishAct, &CaughtInContest, &CaughtInContest, nullptr},
};

// That of the first week's race: the same figure, of whoever takes part.
const Board boardOfRace{EBillBoardType_SixFight, [](Game& game) -> double { return PowerOfTeam(game); },
                        [](Game& game, const Person& person) -> double {
                          // A figure of 0 keeps those who don't take part off the board, as Rank
                          // drops whatever is below 1. This board stays out of the table above
                          // because its type is already taken there.
                          return RacesWithPlayer(person) ? PowerOf(game, person) : 0;
                        },
                        nullptr};

// Null for a type without a board; TellTop then answers with an empty list and
// getUserBillBoardProp with 0.
const Board* BoardOf(int type) {
  for (const Board& board : boards) {
    if (board.type == type) return &board;
  }
  return nullptr;
}

// A row on its way to the client, with the exact figure it is sorted by. The row itself only gets
// the figure cut to a whole number.
struct Ranked {
  double figure;
  Ref<SBillBoardData> row;
  bool isOwn = false;
};

// --- Players.

std::vector<Ranked> Players(Game& game, const Board& board) {
  // The player comes first, and since Rank sorts stably, he stays ahead of others with exactly the
  // same figure.
  std::vector<Ranked> places = {{board.own(game), Describe<SBillBoardData>(ProfileOf(game)), true}};
  for (const Ref<Person>& person : People())
    places.push_back({board.others(game, *person), Describe<SBillBoardData>(ProfileOf(game, *person))});
  // This overwrites whatever Describe left in these two fields, so it has to come after the rows
  // are made.
  for (Ranked& place : places) {
    place.row->billboard_prop1_ = static_cast<int>(place.figure);
    place.row->billboard_prop2_ = -1;
  }
  return places;
}

// --- Families, each with its leader's figure. Their numbers, names and levels stand where a player's do.

Ranked PlaceOf(Game& game, const Board& board, const House& house) {
  auto members = MembersOf(game, house.id);
  // The first member's profile fills the row, and the lines at the end put the family's own data
  // over part of it. What they leave alone, such as the picture of the head, remains that of this
  // member.
  Ranked place{0, Describe<SBillBoardData>(ProfileOf(game, members[0]))};
  for (std::int64_t id : members) {
    Ref<Person> person = PersonOf(id);
    // PersonOf finds nobody for the player's own id, so a null person means the player. Members
    // with 5000 and 3000 and a player with 2000 make 10000, and the row is marked as his own.
    place.figure += person ? board.others(game, *person) : board.own(game);
    place.isOwn |= !person;
  }
  // These must follow Describe, which has put the first member's id and level into the same
  // fields.
  place.row->db_player_id_ = house.id;
  place.row->family_name_ = house.name;
  place.row->family_notice_ = house.notice;
  place.row->player_level = house.level;
  // The number of members, not a figure of strength; AllFamilies may move it.
  place.row->billboard_prop1_ = static_cast<int>(members.size());
  return place;
}

std::vector<Ranked> AllFamilies(Game& game, const Board& board) {
  std::vector<Ranked> places;
  for (const House& house : Houses(game)) places.push_back(PlaceOf(game, board, house));
  for (Ranked& place : places) {
    int figure = static_cast<int>(place.figure);
    place.row->player_fight_ = figure;
    // On this board the figure goes first and the number of members second: with 12 members and 5
    // cities, billboard_prop1_ turns from 12 to 5 and billboard_prop2_ becomes 12.
    if (board.type == EBillBoardType_SouthFamily)
      place.row->billboard_prop2_ = std::exchange(place.row->billboard_prop1_, figure);
  }
  return places;
}

// --- The best first. Who has nothing to show has no place.

std::vector<Ref<SBillBoardData>> Rank(Game& game, const Board& board) {
  // Makes all rows, drops those below 1, sorts from the highest figure down and numbers them from
  // 1. It also stores the player's place in his account, so calling it changes state even if the
  // rows go unused.
  auto places = board.isOfFamilies ? AllFamilies(game, board) : Players(game, board);
  std::erase_if(places, [](const Ranked& place) { return place.figure < 1; });
  std::ranges::stable_sort(places, std::greater(), &Ranked::figure);
  std::vector<Ref<SBillBoardData>> rows;
  // Stays 0 when the player, or his family, has no place on the board.
  int own = 0;
  for (const Ranked& place : places) {
    rows.push_back(place.row);
    place.row->billboard_type_ = board.type;
    place.row->sort_index = static_cast<int>(rows.size());
    if (place.isOwn) own = place.row->sort_index;
  }
  // Boards without a field in the account, those of the race and of the fishing contest, leave the
  // account as it is.
  if (board.rank) (*game.Player()).*board.rank = own;
  return rows;
}

// Reads the place that Rank has stored, so Rank must have run for this board before.
void TellOwnPlace(Game& game, const Board& board) {
  if (!board.rank) return;
  const auto player = game.Player();
  int place = (*player).*board.rank;
  Raise::handlePlayerSortChange(game.Client(), board.type, place, place);
  Raise::handleSetBillBoardSort(game.Client(), player->player_ability_sort, player->player_star_sort,
                                player->player_pvp_sort, player->player_fight_sort, player->old_ability_sort,
                                player->old_star_sort, player->old_pvp_sort, player->old_six_fight_sort);
}

void TellTop(Game& game, const Board* board) {
  std::vector<Ref<SBillBoardData>> rows;
  if (board) {
    // Rank has to come first: both TellOwnPlace and the collectors' case below read the place it
    // stores.
    rows = Rank(game, *board);
    game.Show();
    TellOwnPlace(game, *board);
  }
  // Collectors also see how much they have themselves; there is room for no more, so the last makes way.
  std::size_t own = board && board->type == EBillBoardType_DropRank ? game.Player()->drop_rank_sort_ : 0;
  // Must come before the cut, while the own row is still there. A collector in place 73 has
  // rows[72] copied to rows[49], and its sort_index still says 73. Places up to 50 are shown
  // anyway, and 0 means no place at all. As the place was counted from these same rows, both
  // indices exist.
  if (own > shown) rows[shown - 1] = rows[own - 1];
  // The minimum keeps a short list short; without it, resize would fill it up with null rows.
  rows.resize(std::min(rows.size(), shown));
  Raise::handleBillBoardTop(game.Client(), static_cast<int>(rows.size()), rows);
}
void TellTop(Game& game, int type) {
  TellTop(game, BoardOf(type));
}

Verb getAbilityTop("getAbilityTop", [](Game& game, Words&) { TellTop(game, EBillBoardType_Ability); });
Verb getStarTop("getStarTop", [](Game& game, Words&) { TellTop(game, EBillBoardType_Star); });
Verb getSixFightRankTop("getSixFightRankTop", [](Game& game, Words& words) {
  // Any number but 0 asks for the board of the race; without a word it is the usual one.
  bool isForRace = words.IntOr(0);
  TellTop(game, isForRace ? &boardOfRace : BoardOf(EBillBoardType_SixFight));
});
Verb getSortTop("getSortTop", [](Game& game, Words& words) { TellTop(game, words.Int()); });
Verb getDropRankTop("getDropRankTop", [](Game& game, Words&) { TellTop(game, EBillBoardType_DropRank); });

}  // namespace

// Works the figure out afresh, without ranking anybody or touching the stored places. For a board
// of families it is the sum over the player's own family, and 0 if he has none.
int getUserBillBoardProp(int local_client_id, int billboard_type) {
  return Ask(local_client_id, [=](Game& game) {
    const Board* board = BoardOf(billboard_type);
    if (!board) return 0;
    if (!board->isOfFamilies) return static_cast<int>(board->own(game));
    auto house = HouseOf(game, HomeOf(game)->id);
    return house ? static_cast<int>(PlaceOf(game, *board, *house).figure) : 0;
  });
}
