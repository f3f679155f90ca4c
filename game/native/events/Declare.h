// Declares the events of the list that EVENTS names, in ServerEvents. A callback that tells its event what it
// was told is that event's line, so a list begins with those of its subject; what others make of their
// arguments follows:
//
//   RAISES(handleUseItem, HandleUseItem, int item_sid, int item_count)   in abi/callbacks/
//   CHANGES(handleDelItem, HandleDelItemCmd, int item_id)                there, too
//   EVENT(HandleChangeItemCmd, int item_id, int count)                   sent by a function of callbacks/
//   EVENT_AS(HandleCardAwakenCmd, "handleCardAwakenCmd", int ret)        under another command
//
// No include guard: each list is declared by a header of its own.
#include <cstdint>

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "engine/base/Map.h"
#include "engine/base/Text.h"
#include "game/native/events/ServerEvent.h"

#define AddressOf Ref
#define Slots ListOfSlots
#define CALLBACK(...)
#define RAISES(callback, event, ...) EVENT(event, __VA_ARGS__)
#define CHANGES RAISES
#define EVENT(name, ...) extern const ServerEvent<void(__VA_ARGS__)> name;
#define EVENT_AS(name, command, ...) EVENT(name, __VA_ARGS__)

namespace ServerEvents {

#include EVENTS

}  // namespace ServerEvents

#undef AddressOf
#undef Slots
#undef CALLBACK
#undef RAISES
#undef CHANGES
#undef EVENT
#undef EVENT_AS
#undef EVENTS
