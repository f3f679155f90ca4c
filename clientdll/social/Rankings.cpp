// The boards on which the player and the others are ranked, each by a figure of its own.
#include "abi/CompetitionEnums.h"
#include "abi/SocialRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Raise.h"
#include "clientdll/activities/Calendar.h"
#include "clientdll/activities/Collection.h"
#include "clientdll/heroes/Heroes.h"
#include "clientdll/minigames/FishingContest.h"
#include "clientdll/social/People.h"

using namespace GameClient;

namespace {

// Ranks the player together with the people of the game and sends the client the top of the list.
// A request picks a Board by its type; Rank computes a figure for everybody with the board's two
// functions, sorts, numbers the rows and stores the player's own place in the account. Only then
// does TellTop cut the list to this length, so the player's place is right even when it lies
// beyond the rows sent. A single figure can also be asked for without any ranking.
constexpr std::size_t shown = 50;

// What the others have beside the six heroes of their team, as a share of the team's power.
constexpr double ofOtherHeroes = 0.6;
// A person of level 30 thus stands on the star board with 210.
constexpr int starsForLevel = 7;

double PowerOfAll(Game& game) {
  double power = 0;
  // Heroes with a star of 0 add nothing.
  for (const Ref<Hero>& hero : game.Of<Army>()->heroes) power += hero->star ? PowerOf(game, *hero) : 0;
  return power;
}

// Each day of the collection, a person brings one thing for each of so many levels.
int CollectedBy(Game& game, const Person& person) {
  constexpr int levels = 3;
  constexpr double secondsOfDay = 86400;
  // Before the activity begins this is negative, and the max below makes it 0. Parts of a day
  // count: 2.5 days at level 30 give 2.5 * 30 / 3 = 25.
  double days = (game.Now() - RunOf(game, ActivityType_DropRank).begin) / secondsOfDay;
  return static_cast<int>(std::max(days, 0.0) * LevelOf(game, person) / levels);
}

// Both functions must measure the same thing on the same scale, since their results are sorted
// against each other. They are plain function pointers, so a lambda in the table can't capture
// anything.
struct Board {
  EBillBoardType type;
  double (*own)(Game& game);
  double (*others)(Game& game, const Person& person);
  int SUserPlayer::*rank;  // the player's own, where the account has one
};

// The ability board raises a person's team power by ofOtherHeroes, so 100000 counts as 160000,
// while the board of six heroes takes it as it is. The fishing board names CaughtInContest twice;
// the type of each field picks the matching overload.
const Board boards[] = {
    {EBillBoardType_Ability, &PowerOfAll,
     [](Game& game, const Person& person) { return PowerOf(game, person) * (1 + ofOtherHeroes); },
     &SUserPlayer::player_ability_sort},
    {EBillBoardType_Star, [](Game& game) -> double { return getFieldHistoryScore(game.Client()); },
     [](Game& game, const Person& person) -> double { return LevelOf(game, person) * starsForLevel; },
     &SUserPlayer::player_star_sort},
    {EBillBoardType_SixFight, [](Game& game) -> double { return PowerOfTeam(game); },
     [](Game& game, const Person& person) -> double { return PowerOf(game, person); },
     &SUserPlayer::player_fight_sort},
    {EBillBoardType_DropRank, [](Game& game) -> double { return Collected(game); },
     [](Game& game, const Person& person) -> double { return CollectedBy(game, person); },
     &SUserPlayer::drop_rank_sort_},
    {EBillBoardType_FishAct, &CaughtInContest, &CaughtInContest, nullptr},
};

// Null for a type without a board; callers have to check, as the type may come straight from the
// client.
const Board* BoardOf(int type) {
  for (const Board& board : boards) {
    if (board.type == type) return &board;
  }
  return nullptr;
}

// The power in the row is that of the team on every board; the figure ranked by is added in Rank.
Ref<SBillBoardData> Describe(Game& game, const Person& person) {
  auto row = New<SBillBoardData>();
  row->db_player_id_ = person.id;
  row->playerName_ = person.name;
  row->head_icon_id = row->player_pro_id = person.profession;
  row->player_level = LevelOf(game, person);
  row->player_vip_level = person.vip;
  row->player_fight_ = PowerOf(game, person);
  row->family_id_ = person.family;
  row->family_name_ = FamilyNameOf(person);
  return row;
}

Ref<SBillBoardData> DescribePlayer(Game& game) {
  auto player = game.Player();
  auto row = New<SBillBoardData>();
  row->db_player_id_ = getPlayerDBId(game.Client());
  row->playerName_ = player->playerName_;
  row->head_icon_id = player->headIcon_id_;
  row->player_pro_id = player->player_pro_id_;
  row->player_level = player->player_level_;
  row->player_vip_level = player->player_vip_level_;
  row->player_fight_ = PowerOfTeam(game);
  return row;
}

// Everybody, the best first.
std::vector<Ref<SBillBoardData>> Rank(Game& game, const Board& board) {
  std::vector<Ref<SBillBoardData>> rows;
  // The figure loses its fraction here, before sorting, so two that differ only behind the point
  // count as equal.
  auto add = [&](const Ref<SBillBoardData>& row, double figure) {
    row->billboard_type_ = board.type;
    row->billboard_prop1_ = static_cast<int>(figure);
    row->billboard_prop2_ = -1;
    rows.push_back(row);
  };
  // Kept beside the list, because after sorting it is the way to find the player's place again.
  Ref<SBillBoardData> own = DescribePlayer(game);
  add(own, board.own(game));
  for (const Ref<Person>& person : People()) add(Describe(game, *person), board.others(game, *person));
  // Stable, and the player was added first, so the player stands ahead of anybody with an equal
  // figure.
  std::stable_sort(rows.begin(), rows.end(),
                   [](auto& one, auto& other) { return one->billboard_prop1_ > other->billboard_prop1_; });
  int place = 0;
  // Places start at 1 and are never shared, even between equal figures.
  for (auto& row : rows) row->sort_index = ++place;
  // Writes through the member pointer into the player's record; a board without one, such as
  // fishing, skips this.
  if (board.rank) (*game.Player()).*board.rank = own->sort_index;
  return rows;
}

// An unknown type is still answered, with an empty list.
void TellTop(Game& game, int type) {
  const Board* board = BoardOf(type);
  std::vector<Ref<SBillBoardData>> rows;
  if (board) rows = Rank(game, *board);
  game.Show();
  // The min keeps resize from growing a short list with empty rows.
  rows.resize(std::min(rows.size(), shown));
  Raise::handleBillBoardTop(game.Client(), static_cast<int>(rows.size()), rows);
}

Verb getAbilityTop("getAbilityTop", [](Game& game, Words&) { TellTop(game, EBillBoardType_Ability); });
Verb getStarTop("getStarTop", [](Game& game, Words&) { TellTop(game, EBillBoardType_Star); });
Verb getSixFightRankTop("getSixFightRankTop",
                        [](Game& game, Words&) { TellTop(game, EBillBoardType_SixFight); });
// The only one of these requests whose type comes from the client.
Verb getSortTop("getSortTop", [](Game& game, Words& words) { TellTop(game, words.Int()); });

}  // namespace

// Cuts off the fraction just as Rank does, so it agrees with the figure in the player's row. It
// leaves the stored rank alone and gives 0 for an unknown type.
int getUserBillBoardProp(int local_client_id, int billboard_type) {
  return Ask(local_client_id, [=](Game& game) {
    const Board* board = BoardOf(billboard_type);
    return board ? static_cast<int>(board->own(game)) : 0;
  });
}
