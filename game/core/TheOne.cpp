/*
 * Takes a listener off the event bus, so that the header's templates need no VornCore.
 */
#include "game/core/TheOne.h"

#include "game/core/GameEventMgr.h"
#include "game/core/VornCore.h"

void LeaveBus(const Ref<IEventHandler>& listener) {
  VornCore::GetInstance()->GetEventMgr()->UnregisterHandler(listener);
}
