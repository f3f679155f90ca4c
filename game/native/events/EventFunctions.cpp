// The functions of all event lists but those marked HANDLER.
// Boxed enumerations tell their names where their members are known.
#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/CityWarRecords.h"
#include "abi/ClientEnums.h"
#include "abi/CompetitionEnums.h"
#include "abi/CompetitionRecords.h"
#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/HeroEnums.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/MinigameRecords.h"
#include "abi/SocialRecords.h"
#include "game/core/GameEventMgr.h"
#include "game/core/VornCore.h"
#include "game/native/events/AllEvents.h"
//
#include "game/native/events/EventBodies.h"

namespace ServerEvents {

void Send(const char* command, Values arguments) {
  VornCore::GetInstance()->GetEventMgr()->SendEvent(
      FromServerData::CreateFromServerEvent(command, arguments));
}

#include "game/native/events/AllEvents.inc"

}  // namespace ServerEvents
