/*
 * Asks the core on each call and keeps no reference itself.
 */
#include "game/resources/Resources.h"

#include "game/core/VornCore.h"

Ref<GameResourceMgr> Resources() {
  return VornCore::GetInstance()->GetResourceMgr();
}
