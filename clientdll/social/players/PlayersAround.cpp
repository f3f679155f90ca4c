// Other players in the scenes that one walks through. Each strolls near a place of its own; two are always
// about, the others come and go.
#include <algorithm>
#include <set>
#include <vector>

#include "abi/SocialRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/pve/dungeon/Dungeons.h"
#include "clientdll/raise/Activity.h"
#include "clientdll/social/players/Profile.h"
#include "engine/base/Numbers.h"

using namespace GameClient;

namespace {

// Where the companions walk: all these scenes have their ground round the middle. In the town that is between
// the people who offer something and the buttons, for who stands where one arrives.
struct Spot {
  float x, z;
};
constexpr Spot spots[companions] = {{7.5f, 1.25f},  {-7.4f, -0.25f}, {4, -1},      {-2, 2},
                                    {-5.5f, -0.5f}, {2, 2.25f},      {-3.25f, -1}, {6.25f, -1}};
// In the family's hall there is room for two of its members, between those who have their places there.
constexpr Spot spotsInHall[] = {{-2.9f, -3}, {-3.3f, -0.8f}};
constexpr int mostInHall = 2;
// How far somebody may stand in front of the player outdoors: further on lie the buttons.
constexpr float mostInFront = 1.75f, everywhere = 100;
constexpr int alwaysHere = 2, firstHere = 5;
constexpr int lobby = 1, familyHall = 2, teamHall = 7;  // where the client shows whoever is near

struct PlayersAround : Shared {
  int scene = 0;
  double untilWalk = 0, untilChange = 0;
  float front = 0;  // nobody stands nearer to who looks on
  std::set<int> here, arriving;

  Spot SpotOf(int index) const {
    Spot spot = scene == familyHall ? spotsInHall[index % mostInHall] : spots[index % companions];
    return {spot.x, std::min(spot.z, front)};
  }
};

int IndexOf(std::int64_t id) {
  return People().FindIndex([=](const Ref<Person>& person) { return person->id == id; });
}

// Those of the player's family who are logged in.
std::vector<int> MembersAbout(Game& game) {
  std::vector<int> members;
  for (const Ref<Person>& mate : MatesOf(game)) {
    if (HoursAway(game, *mate) == 0) members.push_back(IndexOf(mate->id));
  }
  return members;
}

bool HasRoomInHall(const std::set<int>& here, int index) {
  return std::ranges::none_of(here, [=](int other) { return other % mostInHall == index % mostInHall; });
}

// Whoever storms the fort with the player, or against him; elsewhere members or companions, some at a time.
std::set<int> FirstHere(Game& game, int scene) {
  std::set<int> here;
  if (scene == familyHall) {
    for (int index : MembersAbout(game)) {
      if (HasRoomInHall(here, index)) here.insert(index);
    }
  } else if (scene == teamHall) {
    for (std::int64_t id : GuestsOf(game)) {
      if (int index = IndexOf(id); index >= 0) here.insert(index);
    }
  } else {
    for (int i = 0; i < firstHere; ++i) here.insert(i);
  }
  return here;
}

// One who is no longer here goes to no scene.
void Show(Game& game, int index) {
  auto around = game.Of<PlayersAround>();
  Ref<Person> who = People()[index];
  Raise::handleLocatePlayerGotoInfo(game.Client(), who->id, around->here.contains(index) ? around->scene : 0,
                                    around->SpotOf(index).x, around->SpotOf(index).z,
                                    LocatedInfoOf(game, *who));
}

// One after another: making a figure takes time.
void ShowAll(Game& game) {
  auto around = game.Of<PlayersAround>();
  around->arriving = around->here;
}

void ComeOrGo(Game& game) {
  auto around = game.Of<PlayersAround>();
  int index = RandomInt(alwaysHere, companions);
  if (around->scene == familyHall) {
    std::vector<int> members = MembersAbout(game);
    if (members.empty()) return;
    index = members[RandomInt(0, static_cast<int>(members.size()))];
    if (!around->here.contains(index) && !HasRoomInHall(around->here, index)) return;
  }
  if (!around->here.erase(index)) around->here.insert(index);
  Show(game, index);
}

void Walk(Game& game, int index, Spot to) {
  auto walk = New<Locate_PlayerSync>();
  walk->id_ = People()[index]->id;
  walk->x_ = to.x;
  walk->y_ = std::min(to.z, game.Of<PlayersAround>()->front);
  Raise::handleLocatePlayerSync(game.Client(), walk);
}

// Whoever would come to stand under the buttons steps back with the player.
void KeepClearOfButtons(Game& game, float playerZ) {
  auto around = game.Of<PlayersAround>();
  around->front = around->scene == familyHall ? everywhere : playerZ + mostInFront;
  for (int index : around->here) {
    Spot spot = around->SpotOf(index);
    if (spot.z == around->front) Walk(game, index, spot);
  }
}

Verb locatePlayerGoto(
    "locatePlayerGoto",
    [](Game& game, Words& words) {
      int scene = ParseInt32(words.Word()).value_or(0);  // the mine comes by its name
      auto x = static_cast<float>(words.Number()), z = static_cast<float>(words.Number());
      Raise::handleLocatePlayerGotoRsp(game.Client(), 0, scene, x, z);
      auto around = game.Of<PlayersAround>();
      if (around->scene == scene) return KeepClearOfButtons(game, z);
      bool isShared = scene == lobby || scene == familyHall || scene == teamHall;
      around->scene = isShared ? scene : 0;
      if (!isShared) return;
      around->untilChange = 20;
      around->here.clear();
      KeepClearOfButtons(game, z);
      around->here = FirstHere(game, scene);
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
  if (!around->arriving.empty()) Show(game, around->arriving.extract(around->arriving.begin()).value());
  if (around->scene != teamHall && (around->untilChange -= game.Elapsed()) <= 0) {
    around->untilChange = RandomFloat(8, 20);
    ComeOrGo(game);
  }
  if ((around->untilWalk -= game.Elapsed()) > 0 || around->here.empty()) return;
  around->untilWalk = RandomFloat(2, 5);
  int index = *std::next(around->here.begin(), RandomInt(0, static_cast<int>(around->here.size())));
  // So near that nobody's name comes to lie over that of the player, who arrives in the middle.
  float way = around->scene == familyHall ? 0.3f : 0.4f;
  Spot spot = around->SpotOf(index);
  float x = spot.x + way * RandomFloat(-2, 2);
  Walk(game, index, {x, spot.z + way * RandomFloat(-1, 1)});
});

}  // namespace

Ref<Locate_PlayerInfo_Pack> LocatedInfoOf(Game& game, const Person& person) {
  return Describe<Locate_PlayerInfo_Pack>(ProfileOf(game, person));
}
