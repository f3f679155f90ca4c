// How one comes to the tavern.
#include "abi/ActivityEnums.h"
#include "abi/PlayerRecords.h"
#include "game/items/draws/Untold.h"
#include "game/lobby/screen/InLobby.h"
#include "game/native/Client.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

// Without a player there is no free draw to tell of, and CheckRetTips alone decides; with one, a
// single count above 0 is enough.
bool Waits() {
  auto player = game_client_->player_;
  bool hasFreeDraw = player && (player->inspect_seniorcoin_ > 0 || player->inspect_coin_ > 0);
  return hasFreeDraw || PubMethod::CheckRetTips(ELimitSystemType_Lottery);
}

const SystemEntry entry(ELimitSystemType_Lottery, ESubSys::LotteryCardSys);
// Waits and Untold::Tell are handed over as pointers, not called here.
const InLobby button({.button = "Button_Lottery",
                      .system = ELimitSystemType_Lottery,
                      .waits = &Waits,
                      .atLogin = &Untold::Tell});

}  // namespace
