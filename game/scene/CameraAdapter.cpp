/*
 * Sends the ChangeCameraEffect event without data, or nothing when there is no event manager.
 */
#include "game/scene/CameraAdapter.h"

#include "game/core/GameEventMgr.h"
#include "game/core/VornCore.h"

void CameraAdapter::ChangeCameraEffectEvent() {
  auto bus = VornCore::GetIntance()->GetEventMgr();
  if (bus) bus->SendEvent(New<GameEvent>(EventMainType::ChangeCameraEffect, nullptr));
}
