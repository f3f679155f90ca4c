// How one comes to the war of towers: with a family that has grown so far.
#include "abi/ActivityEnums.h"
#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyWarRecords.h"
#include "game/native/Client.h"
#include "game/native/model/FamilyWarSystem.h"
#include "game/native/model/Player.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_FamilyWar, ESubSys::FamilyWar);
const OpenRule rule(ELimitSystemType_FamilyWar, [] {
  if (!IsInFamily()) return Lang(3601);  // "Join a family first"
  auto conf = FamilyWarSystem::getConf();
  auto family = game_client_->family_data_;
  bool isTooLow = conf && family && family->lev_ < conf->family_level_;
  return isTooLow ? Lang(3600, {conf->family_level_}) : Text("");  // "The family war opens at family..."
});

}  // namespace
