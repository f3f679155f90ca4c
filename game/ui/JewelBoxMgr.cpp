/*
 * Registers itself for server events when constructed and claims a single command, for which
 * HandleMessage then returns false.
 */
#include "game/ui/JewelBoxMgr.h"

#include "game/core/VornCore.h"

JewelBoxMgr::JewelBoxMgr() {
  VornCore::GetInstance()->GetEventMgr()->RegisterHandler(EventMainType::FromServer, this);
}

bool JewelBoxMgr::IsHasHandler(Ref<GameEvent> evt) {
  return evt->EvtType == EventMainType::FromServer &&
         evt->Para.As<Ref<FromServerData>>()->m_cmd == "HandleDropItmeInfoCmd";
}
