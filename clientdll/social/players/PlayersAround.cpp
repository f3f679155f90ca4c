// Other players in the scenes that one walks through. Each strolls near a place of its own; two are always
// about, the others come and go.
#include <algorithm>
#include <map>
#include <optional>
#include <span>
#include <vector>

#include "abi/SocialRecords.h"
#include "abi/SocialResults.h"
#include "clientdll/Commands.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/pve/dungeon/Dungeons.h"
#include "clientdll/raise/Activity.h"
#include "clientdll/social/players/Profile.h"
#include "engine/base/Numbers.h"
#include "engine/base/OneOf.h"

using namespace GameClient;

namespace {

// Where somebody can stand, each place for one: all these scenes have their ground round the middle. They lie
// between the people who offer something, as who arrives sees them, so that these and their signs stay in
// sight.
struct Spot {
  float x, z;
};
constexpr Spot spots[] = {{-4.5f, 0.6f}, {2.9f, 0.6f}, {-7, 0.6f}, {-16.6f, 0.6f}};
constexpr Spot spotsInHall[] = {{-3.8f, -0.2f}, {4.9f, 0.8f}};
// Companions first. None stands below a place from which one fights, where the fighter's name lies.
constexpr Spot spotsInFort[] = {{2, 2.1f}, {-2.9f, 2.1f}, {8.4f, 2.1f}, {-4.8f, 2.1f}};
constexpr int lobby = 1, familyHall = 2, teamHall = 7;  // where the client shows whoever is near

struct PlayersAround : Shared {
  int scene = 0;
  float playerAt = 0;  // along x
  double untilWalk = 0, untilChange = 0;
  std::map<int, int> here;      // and the place of each
  std::map<int, int> arriving;  // who takes which place, in the order of these
  std::map<int, double> going;  // who comes or leaves on foot, and the seconds until the next step

  std::span<const Spot> Places() const {
    if (scene == familyHall) return spotsInHall;
    if (scene == teamHall) return spotsInFort;
    return spots;
  }
  Spot SpotOf(int index) const {
    auto known = here.find(index);
    return Places()[known == here.end() ? 0 : known->second];
  }
  bool TakesPlace(int index) {
    auto isTaken = [this](int place) {
      return std::ranges::any_of(here, [=](const auto& other) { return other.second == place; });
    };
    int place = 0, all = static_cast<int>(Places().size());
    while (place < all && isTaken(place)) ++place;
    return place < all && here.emplace(index, place).second;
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

// Whoever storms the fort with the player, or against him; elsewhere as many members or companions as have
// room.
void Gather(Game& game) {
  auto around = game.Of<PlayersAround>();
  if (around->scene == familyHall) {
    for (int index : MembersAbout(game)) around->TakesPlace(index);
  } else if (around->scene == teamHall) {
    for (std::int64_t id : GuestsOf(game)) {
      if (int index = IndexOf(id); index >= 0) around->TakesPlace(index);
    }
  } else {
    for (int i = 0; i < companions; ++i) around->TakesPlace(i);
  }
}

// One who is no longer here goes to no scene.
void Show(Game& game, int index, std::optional<Spot> at = std::nullopt) {
  auto around = game.Of<PlayersAround>();
  Spot spot = at.value_or(around->SpotOf(index));
  Ref<Person> who = People()[index];
  auto look = LocatedInfoOf(game, *who);
  look->pet_sid_ = 0;  // their pets stay at home: nobody would know whose they are
  Raise::handleLocatePlayerGotoInfo(game.Client(), who->id, around->here.contains(index) ? around->scene : 0,
                                    spot.x, spot.z, look);
}

// One after another: making a figure takes time.
void ShowAll(Game& game) {
  auto around = game.Of<PlayersAround>();
  around->arriving.clear();
  for (auto [index, place] : around->here) around->arriving.emplace(place, index);
}

void Walk(Game& game, int index, Spot to) {
  auto walk = New<Locate_PlayerSync>();
  walk->id_ = People()[index]->id;
  walk->x_ = to.x;
  walk->y_ = to.z;
  Raise::handleLocatePlayerSync(game.Client(), walk);
}

// Where the way to a spot begins: at the door of a hall, elsewhere out of the player's sight.
Spot WayTo(const PlayersAround& around, Spot spot) {
  constexpr Spot door = {0, -10};
  constexpr float outOfSight = 16, end = 28;
  if (around.scene == familyHall) return door;
  float side = spot.x < around.playerAt ? -outOfSight : outOfSight;
  return {std::clamp(around.playerAt + side, -end, end), spot.z};
}

void ComeOrGo(Game& game) {
  constexpr int alwaysHere = 2;         // of the companions
  constexpr double secondsOutside = 2;  // before he comes in, and until he is gone
  auto around = game.Of<PlayersAround>();
  int index = RandomInt(alwaysHere, companions);
  if (around->scene == familyHall) {
    std::vector<int> members = MembersAbout(game);
    if (members.empty()) return;
    index = AnyOf(members);
  }
  if (around->here.contains(index)) {
    Walk(game, index, WayTo(*around, around->SpotOf(index)));
    around->here.erase(index);
  } else if (around->TakesPlace(index)) {
    Show(game, index, WayTo(*around, around->SpotOf(index)));
  } else {
    return;
  }
  around->going[index] = secondsOutside;
}

// Who has come walks to his place, and who has left is gone.
void GoOn(Game& game) {
  auto around = game.Of<PlayersAround>();
  for (auto one = around->going.begin(); one != around->going.end();) {
    auto& [index, seconds] = *one++;
    if ((seconds -= game.Elapsed()) > 0) continue;
    around->here.contains(index) ? Walk(game, index, around->SpotOf(index)) : Show(game, index);
    around->going.erase(index);
  }
}

Verb locatePlayerGoto(
    "locatePlayerGoto",
    [](Game& game, Words& words) {
      int scene = ParseInt32(words.Word()).value_or(0);  // the mine comes by its name
      auto x = static_cast<float>(words.Number()), z = static_cast<float>(words.Number());
      Raise::handleLocatePlayerGotoRsp(game.Client(), OwnPlace::Confirmed, scene, x, z);
      auto around = game.Of<PlayersAround>();
      around->playerAt = x;
      if (around->scene == scene) return;
      bool isShared = scene == lobby || scene == familyHall || scene == teamHall;
      around->scene = isShared ? scene : 0;
      if (!isShared) return;
      around->untilChange = 20;
      around->here.clear();
      around->going.clear();
      Gather(game);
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
  if (!around->arriving.empty()) Show(game, around->arriving.extract(around->arriving.begin()).mapped());
  GoOn(game);
  if (around->scene != teamHall && (around->untilChange -= game.Elapsed()) <= 0) {
    around->untilChange = RandomFloat(8, 20);
    ComeOrGo(game);
  }
  if ((around->untilWalk -= game.Elapsed()) > 0 || around->here.empty()) return;
  around->untilWalk = RandomFloat(2, 5);
  int index = std::next(around->here.begin(), RandomInt(0, static_cast<int>(around->here.size())))->first;
  // Towards who looks on and away again, so that those behind stay in sight.
  constexpr float viewer = 12, aside = 0.1f;
  float way = around->scene == familyHall ? 0.2f : 0.6f;
  Spot spot = around->SpotOf(index);
  float z = spot.z + RandomFloat(-way, way);
  Walk(game, index, {spot.x * (viewer - z) / (viewer - spot.z) + RandomFloat(-aside, aside), z});
});

}  // namespace

Ref<Locate_PlayerInfo_Pack> LocatedInfoOf(Game& game, const Person& person) {
  return Describe<Locate_PlayerInfo_Pack>(ProfileOf(game, person));
}
