// Other players in the scenes that one walks through: a few who are always about, and stroll near the place
// where they were met.
#include "abi/SocialRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Game.h"
#include "clientdll/Raise.h"
#include "engine/base/Numbers.h"

using namespace GameClient;

namespace {

struct Stroller {
  const char* name;
  int profession, level, ability;
  float x, z;  // from where the player came in
};
constexpr Stroller strollers[] = {{"風来の竜", 1, 32, 41200, 4, 0},
                                  {"さくら姫", 2, 27, 33800, -5, 1},
                                  {"無名の剣士", 3, 45, 76100, 6, 2},
                                  {"月下美人", 4, 18, 15900, -7.5f, 2},
                                  {"荊州の旅人", 1, 9, 5200, 2, 4}};
// Index i in strollers is id firstId + i wherever one is shown, described or moved, so index 2 is
// 700003 throughout.
constexpr std::int64_t firstId = 700001;
constexpr int lobby = 1, familyHall = 2, teamHall = 7;  // where the client shows whoever is near

// Where the strollers are about: scene is 0 while none are to be seen, and x and z are where the
// player entered, not where the player is now.
struct PlayersAround : Shared {
  int scene = 0;
  float x = 0, z = 0;
  double untilWalk = 0;
};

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

void ShowAll(Game& game) {
  auto around = game.Of<PlayersAround>();
  for (int i = 0; i < static_cast<int>(std::size(strollers)); ++i) {
    Raise::handleLocatePlayerGotoInfo(game.Client(), firstId + i, around->scene, around->x + strollers[i].x,
                                      around->z + strollers[i].z, Describe(i));
  }
}

Verb locatePlayerGoto(
    "locatePlayerGoto",
    [](Game& game, Words& words) {
      int scene = ParseInt32(words.Word()).value_or(0);  // the mine comes by its name
      auto x = static_cast<float>(words.Number()), z = static_cast<float>(words.Number());
      Raise::handleLocatePlayerGotoRsp(game.Client(), 0, scene, x, z);
      auto around = game.Of<PlayersAround>();
      // Further steps in the same scene end here, so x and z stay those of the entrance and the
      // strollers aren't announced again at each step.
      if (around->scene == scene) return;
      bool isShared = scene == lobby || scene == familyHall || scene == teamHall;
      // A scene without strollers is stored as 0, which stops stroll and locateFreshNearby. It
      // also makes a return to the lobby count as a new entry, with a new place to stand around.
      around->scene = isShared ? scene : 0;
      if (!isShared) return;
      around->x = x;
      around->z = z;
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
  // The countdown runs only while a scene has strollers, as the first condition ends the test
  // before the time is taken off.
  if (around->scene == 0 || (around->untilWalk -= game.Elapsed()) > 0) return;
  around->untilWalk = RandomFloat(2, 5);
  int index = RandomInt(0, static_cast<int>(std::size(strollers)));
  auto walk = New<Locate_PlayerSync>();
  walk->id_ = firstId + index;
  // Each walk starts from the stroller's own spot and not from where the last one ended, so nobody
  // drifts away: an offset of 4 stays between 1 and 7.
  walk->x_ = around->x + strollers[index].x + RandomFloat(-3, 3);
  // The record's y_ takes what is z everywhere else here.
  walk->y_ = around->z + strollers[index].z + RandomFloat(-1.5f, 1.5f);
  Raise::handleLocatePlayerSync(game.Client(), walk);
});

}  // namespace
