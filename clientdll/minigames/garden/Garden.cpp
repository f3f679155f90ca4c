// The garden of pets at the farm: those that live there gain experience for every minute.
#include "abi/ActivityEnums.h"
#include "abi/ItemEnums.h"
#include "abi/KnownRows.h"
#include "abi/MinigameRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Tables.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/pets/keeping/Pets.h"
#include "clientdll/raise/Items.h"
#include "clientdll/social/players/People.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/minigames/garden/Garden.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/minigames/garden/Garden.inc"

using namespace GameClient;

namespace {

constexpr int expOfMinute = 1, secondsOfMinute = 60;

Table<SFarmPetSlotData> placeRows("garden-places", {"index"});

// Finds the player's record of a place, or makes it at the first asking if the table has such a
// place. An id that is in neither gives null, which callers must test when the id comes from the
// client.
Ref<GardenPlace> PlaceOf(Game& game, int id) {
  auto places = game.Of<PetGarden>()->places;
  auto place = places.Find([=](auto& place) { return place->id == id; });
  if (place || !placeRows.Get(id)) return place;
  place = New<GardenPlace>();
  place->id = id;
  places.Add(place);
  return place;
}

Ref<GardenPlace> OpenPlace(Game& game, Words& words) {
  Ref<GardenPlace> place = PlaceOf(game, words.Int());
  if (!place || !place->isOpen) Refuse();
  return place;
}

// Also tidies up: a pet that has no kind any more is taken out of the place before its id is
// copied into the state. That is why the place comes as a reference that can be changed.
void Tell(Game& game, GardenPlace& place) {
  auto state = New<SFarmPetData>();
  state->slot_index = place.id;
  state->state = place.isOpen ? EFarmPetSlotStatus::E_UNLOCKED : EFarmPetSlotStatus::E_LOCKED;
  state->pet_sid = KindOfPet(game, place.pet);
  if (!state->pet_sid) place.pet = 0;  // it was set free
  state->pet_pid = place.pet;
  state->begin_time = static_cast<std::int64_t>(place.begin);
  state->minute_exp = expOfMinute;
  Raise::handleSendFarmPetSlotInfo(game.Client(), state);
}

// The pet takes what the whole minutes have brought, and goes on. What it can't take yet stays for later.
int Settle(Game& game, GardenPlace& place) {
  double minutes = std::floor((game.Now() - place.begin) / secondsOfMinute);
  double eaten = minutes < 1 ? 0 : FeedPet(game, place.pet, minutes * expOfMinute);
  // Begin moves on only by the minutes that were eaten. After 150 seconds there are 2 whole
  // minutes: if the pet takes both, begin moves by 120 and 30 seconds stay; if it takes 1, begin
  // moves by 60 and 90 seconds stay.
  place.begin += eaten / expOfMinute * secondsOfMinute;
  return static_cast<int>(eaten);
}

// A place that costs nothing opens by itself.
Verb getInfo("getFarmPetSysInfo", [](Game& game, Words&) {
  for (const Ref<SFarmPetSlotData>& row : placeRows.GetAll()) {
    // Never null here, as the ids come from the very table that PlaceOf looks in.
    Ref<GardenPlace> place = PlaceOf(game, row->index);
    if (!row->unlcok_money && game.Player()->player_level_ >= row->unlcok_level) place->isOpen = true;
    Tell(game, *place);
  }
  Raise::handleFarmPetSysInfo(game.Client());
});

Verb unlock("unlcokFarmPetSlot", [](Game& game, Words& words) {
  int id = words.Int();
  Ref<GardenPlace> place = PlaceOf(game, id);
  Ref<SFarmPetSlotData> row = placeRows.Get(id);
  // The place is tested first: without one there may be no row to read the level from.
  if (!place || place->isOpen || game.Player()->player_level_ < row->unlcok_level) Refuse();
  Charge(game, {{ECostType_Money, 0, static_cast<double>(row->unlcok_money)}});
  place->isOpen = true;
  Tell(game, *place);
  Raise::handleUnlockFarmPetSlot(game.Client(), id);
});

Verb setPet("setFarmPet", [](Game& game, Words& words) {
  Ref<GardenPlace> place = OpenPlace(game, words);
  int pet = words.Int();
  auto places = game.Of<PetGarden>()->places;
  // Looks through all places, this one too, so that no pet gains in two of them for the same
  // minutes.
  bool livesHere = places.FindIndex([=](auto& other) { return other->pet == pet; }) >= 0;
  if (livesHere || !KindOfPet(game, pet)) Refuse();
  // The former pet is fed before the new one moves in, because Settle feeds whichever pet the
  // place names. Setting begin to now then drops the odd seconds and whatever the former pet could
  // not take, so the new one starts from nothing.
  if (place->pet) Settle(game, *place);
  place->pet = pet;
  place->begin = game.Now();
  Tell(game, *place);
  Raise::handleFarmPetSet(game.Client());
});

Verb settle("settleFarmPet", [](Game& game, Words& words) {
  Ref<GardenPlace> place = OpenPlace(game, words);
  // Asked before settling, since a pet that is gone can't be fed. Within the first minute the
  // settling goes through with 0 and leaves begin alone.
  if (!KindOfPet(game, place->pet)) Refuse();
  int exp = Settle(game, *place);
  Tell(game, *place);
  Raise::handleSettleFarmPet(game.Client(), exp);
});

}  // namespace

// --- What the client asks.

Address getFarmPetSlotData(int index) {
  return placeRows.At(index);
}

// Others have one to three pets, always the same ones.
int getFarmPetData(int player_db_id, int index, Address farmpetinfo) {
  constexpr int kinds = 8, most = 3;
  // Player 7 has 1 + 7 % 3 = 2 pets, so index 3 gives 0. Their kinds are (7 + 3) % 8 = 2 and (7 +
  // 6) % 8 = 5, counted from firstPet. Steps of 3 within 8 kinds keep up to three pets different.
  if (!PersonOf(player_db_id) || index < 1 || index > 1 + player_db_id % most) return 0;
  SFarmPetData_Adapter pet;
  pet.slot_index = pet.pet_pid = index;
  pet.pet_sid = firstPet + (player_db_id + index * 3) % kinds;
  pet.minute_exp = expOfMinute;
  pet.state = EFarmPetSlotStatus::E_UNLOCKED;
  NativeHeap texts;
  WriteNative(pet.StaticType(), &pet, reinterpret_cast<void*>(farmpetinfo), texts);
  return 1;
}
