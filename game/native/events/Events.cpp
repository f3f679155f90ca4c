// All events of the native library, and how they are sent.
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
#include "engine/base/Math.h"
#include "game/core/GameEventMgr.h"
#include "game/core/VornCore.h"
#include "game/native/events/AllEvents.h"

namespace {

void SendBoxed(const char* command, Values values) {
  VornCore::GetInstance()->GetEventMgr()->SendEvent(FromServerData::CreateFromServerEvent(command, values));
}

// T is deduced from the function pointer in the ServerEvent that &Send initializes, so each value
// is boxed as its declared type and not as whatever type a caller passes.
template <class... T>
void Send(const char* command, T... values) {
  Values boxed = Values::New();
  (boxed.Add(Value(values)), ...);
  SendBoxed(command, boxed);
}

}  // namespace

#define AddressOf Ref
#define Slots ListOfSlots
#define CALLBACK(...)
#define RAISES(callback, event, ...) EVENT(event, __VA_ARGS__)
#define CHANGES RAISES
#define EVENT(name, ...) EVENT_AS(name, #name, __VA_ARGS__)
// constinit demands initialization at compile time, so other files can use an event even while
// their own static objects are being set up.
#define EVENT_AS(name, command, ...) constinit const ServerEvent<void(__VA_ARGS__)> name{command, &Send};

namespace ServerEvents {
#include "game/native/events/AllEvents.inc"
}
