// Other players in the scenes that one walks through. They stroll near the place where they were met; two are
// always about, the others come and go.
#include <set>

#include "abi/SocialRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Game.h"
#include "clientdll/Raise.h"
#include "engine/base/Numbers.h"

using namespace GameClient;

namespace {

// Fills shared scenes with made-up players from a fixed table. Entering such a scene stores it and
// the player's position in PlayersAround, puts the first few strollers there and shows them. From
// then on the tick lets one come or go and one walk, each by its own countdown, while a refresh
// shows again whoever is here. A stored scene of 0 switches all of this off.
struct Stroller {
  const char* name;
  int profession, level, ability;
  float x, z;  // from where the player came in
};
constexpr Stroller strollers[] = {{"風来の竜", 1, 32, 41200, 4, 0},    {"さくら姫", 2, 27, 33800, -5, 1},
                                  {"無名の剣士", 3, 45, 76100, 6, 2},  {"月下美人", 4, 18, 15900, -7.5f, 2},
                                  {"荊州の旅人", 3, 9, 5200, -2, 4},   {"白銀の弓", 4, 38, 52000, -4, 4},
                                  {"臥竜の弟子", 3, 24, 28800, 8, -1}, {"春風", 2, 14, 9800, -8, -1}};
constexpr int count = static_cast<int>(std::size(strollers)), alwaysHere = 2, firstHere = 5;
constexpr std::int64_t firstId = 700001;
constexpr int lobby = 1, familyHall = 2, teamHall = 7;  // where the client shows whoever is near

struct PlayersAround : Shared {
  int scene = 0;
  float x = 0, z = 0;
  double untilWalk = 0, untilChange = 0;
  std::set<int> here;
};

// The id is firstId plus the index in the table, the same that Show and the walks send, so the
// client can match them.
Ref<Locate_PlayerInfo_Pack> Describe(int index) {
  const Stroller& who = strollers[index];
  auto player = New<Locate_PlayerInfo_Pack>();
  player->id_ = firstId + index;
  player->name_ = who.name;
  player->prof_ = static_cast<std::uint8_t>(who.profession);
  player->lev_ = who.level;
  player->com_fight_ability_ = who.ability;
  player->headIcon_id_ = who.profession;
  return player;
}

// One who is no longer here goes to no scene.
void Show(Game& game, int index) {
  auto around = game.Of<PlayersAround>();
  const Stroller& who = strollers[index];
  Raise::handleLocatePlayerGotoInfo(game.Client(), firstId + index,
                                    around->here.contains(index) ? around->scene : 0, around->x + who.x,
                                    around->z + who.z, Describe(index));
}

// Goes only through those who are here; a departure is told by ComeOrGo at the moment it happens.
void ShowAll(Game& game) {
  for (int index : game.Of<PlayersAround>()->here) Show(game, index);
}

void ComeOrGo(Game& game) {
  auto around = game.Of<PlayersAround>();
  // Starts at alwaysHere, so indices 0 and 1 are never drawn and the set never runs empty.
  int index = RandomInt(alwaysHere, count);
  // erase returns how many it removed: 0 means the stroller was away, and so comes in now.
  if (!around->here.erase(index)) around->here.insert(index);
  Show(game, index);
}

Verb locatePlayerGoto(
    "locatePlayerGoto",
    [](Game& game, Words& words) {
      // A name doesn't parse and becomes 0, which is no shared scene, so nobody strolls there.
      int scene = ParseInt32(words.Word()).value_or(0);  // the mine comes by its name
      auto x = static_cast<float>(words.Number()), z = static_cast<float>(words.Number());
      Raise::handleLocatePlayerGotoRsp(game.Client(), 0, scene, x, z);
      auto around = game.Of<PlayersAround>();
      // Moving about within the same scene keeps the strollers and the point their places are
      // measured from.
      if (around->scene == scene) return;
      bool isShared = scene == lobby || scene == familyHall || scene == teamHall;
      around->scene = isShared ? scene : 0;
      if (!isShared) return;
      around->x = x;
      around->z = z;
      around->untilChange = 20;
      around->here.clear();
      for (int i = 0; i < firstHere; ++i) around->here.insert(i);
      ShowAll(game);
    },
    false);

Verb locateFreshNearby(
    "locateFreshNearby",
    [](Game& game, Words&) {
      if (game.Of<PlayersAround>()->scene != 0) ShowAll(game);
      Raise::handleLocateFreshNearbyRsp(game.Client(), 0);
    },
    false);

During stroll(Moment::Tick, [](Game& game) {
  auto around = game.Of<PlayersAround>();
  if (around->scene == 0) return;
  // Runs before the walk, so that whoever has just left isn't picked to walk.
  if ((around->untilChange -= game.Elapsed()) <= 0) {
    around->untilChange = RandomFloat(8, 20);
    ComeOrGo(game);
  }
  if ((around->untilWalk -= game.Elapsed()) > 0) return;
  around->untilWalk = RandomFloat(2, 5);
  // Relies on RandomInt leaving out its upper bound, and on the set not being empty.
  int index = *std::next(around->here.begin(), RandomInt(0, static_cast<int>(around->here.size())));
  auto walk = New<Locate_PlayerSync>();
  walk->id_ = firstId + index;
  // Measured from the stroller's fixed place, not from the last walk, so nobody drifts away. With
  // the player's entry at x 10, index 1 (offset -5) walks between 2 and 8.
  walk->x_ = around->x + strollers[index].x + RandomFloat(-3, 3);
  walk->y_ = around->z + strollers[index].z + RandomFloat(-1.5f, 1.5f);
  Raise::handleLocatePlayerSync(game.Client(), walk);
});

}  // namespace
