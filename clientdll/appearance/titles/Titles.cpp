// Titles: earned by what the player has achieved; one of them is worn.
#include "clientdll/appearance/titles/Titles.h"

#include <map>

#include "abi/HeroEnums.h"
#include "abi/PlayerRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Every.h"
#include "clientdll/Exports.h"
#include "clientdll/Tables.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/pve/campaign/Campaign.h"
#include "clientdll/raise/Welfare.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/appearance/titles/Titles.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/appearance/titles/Titles.inc"

using namespace GameClient;

namespace {

// Compares what the player has achieved with the least that each title asks for. That comparison
// decides whenever a title is put on or shown; the stored set of earned ones only remembers what
// the client was told, so that the watch can report changes. The worn title is kept by id even
// while hidden or no longer earned.
Table<TitleRow> titles("titles", {"name_id_"});

// The word comes from the table of titles; an unknown one throws, so a new kind of title needs a
// branch here.
double Achieved(Game& game, const Text& what) {
  if (what == "level") return game.Player()->player_level_;
  if (what == "stages") return CampaignStagesWon(game);
  if (what == "heroes")
    return game.Of<Army>()->heroes.FindAll([](auto& hero) { return hero->star > 0; }).Count();
  if (what == "power") return PowerOfTeam(game);
  Throw(Str("no title is earned by ", what).String());
}
// An id without a row arrives as null and counts as not earned.
bool IsEarned(Game& game, const Ref<TitleRow>& title) {
  return title && Achieved(game, title->of) >= title->least;
}

Verb wear("equipSmartName", [](Game& game, Words& words) {
  int id = words.Int();
  if (!IsEarned(game, titles.Get(id))) Refuse();
  auto own = game.Of<Titles>();
  own->worn = id;
  // Putting on a title also ends hiding, or TitleOf would go on giving 0.
  own->isHidden = false;
  Raise::handleEuipSmartName(game.Client(), id);
  Raise::handleChangeActiveState(game.Client(), id, NameActiveType_Equip);
});
Verb hide("hideSmartName", [](Game& game, Words&) {
  auto own = game.Of<Titles>();
  // Only the flag changes; the worn id stays.
  own->isHidden = true;
  if (own->worn) Raise::handleChangeActiveState(game.Client(), own->worn, NameActiveType_EquipHide);
});

// What earns them is done everywhere. Power may fall again.
Every watch(2, [](Game& game) {
  auto own = game.Of<Titles>();
  std::map<Text, double> achieved;  // each is counted once for all its titles
  for (auto title : titles.GetAll()) {
    // An entry that is there already is left as it is, so something like the power of the team is
    // worked out once a round.
    auto [known, isNew] = achieved.try_emplace(title->of);
    if (isNew) known->second = Achieved(game, title->of);
    bool isEarned = known->second >= title->least;
    // Goes on only where the set and the present state differ, so each gain or loss is told once.
    if (isEarned == own->earned.Contains(title->name_id_)) continue;
    if (isEarned) {
      own->earned.Add(title->name_id_);
      Raise::handleAddSmartName(game.Client());
    } else {
      own->earned.Remove(title->name_id_);
      Raise::handleRemoveSmartName(game.Client(), static_cast<std::uint8_t>(title->group_type_));
    }
  }
});

}  // namespace

// One that was lost, as with power while runes are changed, is worn again once it is regained.
int TitleOf(Game& game) {
  auto own = game.Of<Titles>();
  return own->isHidden || !IsEarned(game, titles.Get(own->worn)) ? 0 : own->worn;
}
int TitleAt(int level) {
  int best = 0;
  double least = 0;
  for (const Ref<TitleRow>& title : titles.GetAll()) {
    // Finds the highest title for levels that is within reach: with titles at 10, 30 and 50, level
    // 40 gets that of 30. Of two with the same least the later row wins, and 0 stays if none fits.
    if (title->of != "level" || title->least > level || title->least < least) continue;
    best = title->name_id_;
    least = title->least;
  }
  return best;
}

Address getSmartNameData(int name_id) {
  return titles.At(name_id);
}
Address getEuipSmartName(int local_client_id) {
  return Ask(local_client_id, [](Game& game) {
    int worn = TitleOf(game);
    return worn ? titles.At(worn) : 0;
  });
}
int getSmartNameList(int local_client_id, Slots<Address, 50> name_list) {
  return Ask(local_client_id, [&](Game& game) {
    int count = 0;
    for (auto title : titles.GetAll()) {
      // No more than 50 are listed, which is the room in the array.
      if (count < 50 && IsEarned(game, title)) name_list[count++] = titles.At(title->name_id_);
    }
    return count;
  });
}
