// How one comes to the wishing tree, a place of the farm.
#include "abi/ActivityEnums.h"
#include "game/core/VornCore.h"
#include "game/lobby/screen/InLobby.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_WishTree, ESubSys::Farm, ELimitSystemType_WishTree);

// The farm's button tells what waits there.
void OnArrival() {
  bool isOpen = PubMethod::CheckSysOpenWithWarningString(ELimitSystemType_WishTree, true, true).IsEmpty();
  if (isOpen && !game_client_->m_homeWishTreeInfo) VornCore::HandleGMCmd("getWishingTreeInfo 0");
}
const InLobby tree({.arrives = &OnArrival});

}  // namespace
