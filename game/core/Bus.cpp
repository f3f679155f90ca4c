/*
 * Asks VornCore for its event manager at each call, keeping none.
 */
#include "game/core/Bus.h"

#include "game/core/VornCore.h"

Ref<GameEventMgr> Bus() {
  auto core = VornCore::GetInstance();
  return core ? core->GetEventMgr() : nullptr;
}
