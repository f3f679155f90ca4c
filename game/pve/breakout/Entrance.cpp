// How one comes to the breakout: with a family that has grown so far.
#include "abi/ActivityEnums.h"
#include "abi/FamilyRecords.h"
#include "engine/base/Math.h"
#include "game/lobby/screen/InLobby.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_FamilySouth, ESubSys::Barbarianbreakout);
const OpenRule rule(ELimitSystemType_FamilySouth, [] {
  auto family = game_client_->family_data_;
  int needed = TruncateToInt(getGlobalVar("GV_SouthOpenLv"));
  return family && family->lev_ < needed ? Lang(3599, {needed}) : "";  // "The southern campaign opens at..."
});

}  // namespace
