// How one comes to the family's red packets.
#include "abi/ActivityEnums.h"
#include "game/family/packets/FamilyRedPacketPara.h"
#include "game/family/packets/FamilyRedpacketDataHelp.h"
#include "game/lobby/screen/InLobby.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

// The entry opens the red packets without naming a page, so childType keeps its default of 0.
const SystemEntry entry(ELimitSystemType_FamilyRedpacket, ESubSys::FamilyRedPacket, 0,
                        [] { return New<FamilyRedPacketPara>(true); });

void OnArrival() {
  auto packets = FamilyRedpacketDataHelp::GetInstance();
  // One missing page is enough to ask for fresh data; with all three held, arriving in the lobby
  // asks for nothing.
  if (!packets->m_getPanelData || !packets->m_sendPanelData || !packets->m_systenPanelData)
    packets->RefreshSysInfo();
}
const InLobby packets({.arrives = &OnArrival});

}  // namespace
