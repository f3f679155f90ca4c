// How one comes to the tournament. Its state is asked for with each visit of the lobby.
#include "abi/ActivityEnums.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/lobby/screen/InLobby.h"
#include "game/native/Client.h"
#include "game/pvp/tournament/ConquerSystem.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_Conquer, ESubSys::Conquer);

void Synchronize() {
  auto tournament = game_client_->conquer_system_;
  if (!tournament || NewSysOpenDialog::CheckOpen(ELimitSystemType_Conquer)) return;
  tournament->sendSyncInfoMessage(tournament->sys_token_, tournament->getStage());
}
const InLobby tournament({.arrives = &Synchronize});

}  // namespace
