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
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/AppearanceEvents.h"
#include "game/native/events/BattleEvents.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/native/events/FamilyEvents.h"
#include "game/native/events/HeroEvents.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/events/MiniGameEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/events/SocialEvents.h"
//
#include "game/native/events/EventBodies.h"

namespace ServerEvents {

void Send(const char* command, Values arguments) {
  VornCore::GetIntance()->GetEventMgr()->SendEvent(FromServerData::CreateFromServerEvent(command, arguments));
}

#include "game/native/events/ActivityEvents.inc"
#include "game/native/events/AppearanceEvents.inc"
#include "game/native/events/BattleEvents.inc"
#include "game/native/events/CompetitionEvents.inc"
#include "game/native/events/ConnectionEvents.inc"
#include "game/native/events/FamilyEvents.inc"
#include "game/native/events/HeroEvents.inc"
#include "game/native/events/ItemEvents.inc"
#include "game/native/events/MiniGameEvents.inc"
#include "game/native/events/PlayerEvents.inc"
#include "game/native/events/SocialEvents.inc"

}  // namespace ServerEvents
