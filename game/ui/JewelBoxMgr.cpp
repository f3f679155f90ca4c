#include "game/ui/JewelBoxMgr.h"

#include "game/core/VornCore.h"

Ref<JewelBoxMgr> JewelBoxMgr::GetInstance() {
  static auto* instance = [] {
    auto* made = new Ref<JewelBoxMgr>(New<JewelBoxMgr>());
    VornCore::GetIntance()->GetEventMgr()->RegisterHandler(EventMainType::FromServer, *made);
    return made;
  }();
  return *instance;
}

bool JewelBoxMgr::IsHasHandler(Ref<GameEvent> evt) {
  return evt->EvtType == EventMainType::FromServer &&
         evt->Para.As<Ref<FromServerData>>()->m_cmd == "HandleDropItmeInfoCmd";
}
