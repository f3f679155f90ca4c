// The player's war souls. One arrives in pieces, like a fashion: it is out of the bag until it is whole.
#include "abi/CommonRecords.h"
#include "abi/GrowthRecords.h"
#include "abi/HeroResults.h"
#include "game/native/Client.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/events/HeroEvents.h"
#include "game/native/model/WarSoulBag.h"

using namespace GameClient;

namespace {

// Puts a war soul together over several calls and files it in war_soul_bag_.
// HandleBeginAcceptPlayerWarSoulCmd starts a new one in receivedSoul,
// HandleSetPlayerWarSoulAttriCmd adds its attributes, and one of three closing calls files it
// through Keep. receivedSoul isn't cleared afterwards, so it and the bag share one record until
// the next beginning. The resonance calls stand apart and only set two ids in the bag.
Ref<playerWarSoul>& receivedSoul = *new Ref<playerWarSoul>;  // the native library may call until the very end

// False if no soul was ever begun; the bag is then left alone and the callers raise no event.
bool Keep(int id) {
  if (receivedSoul) game_client_->war_soul_bag_->all_war_soul_.Set(id, receivedSoul);
  return static_cast<bool>(receivedSoul);
}

}  // namespace

namespace GameClientAdapter {

void HandleBeginAcceptPlayerWarSoulCmd(int id, std::uint8_t star_level, std::uint8_t strengthen_level,
                                       std::uint8_t awaken_level, std::uint8_t star_full,
                                       std::uint8_t strengthen_full, std::uint8_t awaken_full) {
  game_client_->war_soul_bag_->all_war_soul_.Remove(id);
  auto soul = receivedSoul = New<playerWarSoul>();
  soul->id_ = id;
  soul->star_level_ = star_level;
  soul->strengthen_level_ = strengthen_level;
  soul->awaken_level_ = awaken_level;
  soul->star_full_ = star_full;
  soul->strengthen_full_ = strengthen_full;
  soul->awaken_full_ = awaken_full;
}

void HandleSetPlayerWarSoulAttriCmd(int attri_index, int attri_value, std::uint8_t value_type,
                                    std::uint8_t type) {
  if (!receivedSoul) return;
  auto attribute = New<SAttriPair>();
  attribute->attri_index_ = attri_index;
  attribute->attri_value_ = attri_value;
  attribute->value_type_ = value_type;
  // Each track has its own map, so one attri_index can occur in several of them. A type not listed
  // here is dropped silently.
  switch (type) {
    case SoulTrack::Stars:
      return receivedSoul->star_attri_map_.Set(attri_index, attribute);
    case SoulTrack::Levels:
      return receivedSoul->strengthen_attri_map_.Set(attri_index, attribute);
    case SoulTrack::AwakenedStars:
      return receivedSoul->star_awaken_attri_map_.Set(attri_index, attribute);
    case SoulTrack::AwakenedLevels:
      return receivedSoul->strengthen_awaken_attri_map_.Set(attri_index, attribute);
  }
}

void handleSetOneWarSoul(int id, std::uint8_t type, int suc_time, int fail_time) {
  if (Keep(id)) ServerEvents::handleSetOneWarSoul(id, type, suc_time, fail_time);
}
// Files the soul like its neighbours but raises no event.
void handleSetOneWarSoulState(int id) {
  Keep(id);
}
void handleActiveWarSoulSuc(int id) {
  if (Keep(id)) ServerEvents::handleActiveWarSoulSuc(id);
}

// --- Their resonances.

void handleAllWarSoulState(int strengthen_resonance_id, int star_resonance_id) {
  auto bag = game_client_->war_soul_bag_;
  bag->strengthen_resonance_id_ = strengthen_resonance_id;
  bag->star_resonance_id_ = star_resonance_id;
  ServerEvents::handleAllWarSoulState();
}
void handleResonanceWarSoul(std::uint8_t type, int index) {
  // Other types neither touch the bag nor raise an event.
  if (type != EWarSoulAttriType_StrengthenResonance && type != EWarSoulAttriType_StarUpResonance) return;
  // The type picks which id is overwritten: EWarSoulAttriType_StarUpResonance with index 3 sets
  // star_resonance_id_ to 3 and leaves the other as it was.
  auto bag = game_client_->war_soul_bag_;
  (type == EWarSoulAttriType_StarUpResonance ? bag->star_resonance_id_ : bag->strengthen_resonance_id_) =
      index;
  ServerEvents::handleResonanceWarSoul(type, index);
}

}  // namespace GameClientAdapter
