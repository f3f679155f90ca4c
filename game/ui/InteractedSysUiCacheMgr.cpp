/*
 * Keeps screens in a map of maps, by system and then by key, until HandleSysChange drops those of
 * the systems listed for the one being entered.
 */
#include "game/ui/InteractedSysUiCacheMgr.h"

void InteractedSysUiCacheMgr::AddCacheUi(ESubSys subSys, Ref<IInteractedSysUiCallback> ui, Text key) {
  m_uiCache.At(subSys).Set(key, ui);
}

Ref<IInteractedSysUiCallback> InteractedSysUiCacheMgr::GetCacheUi(ESubSys subSys, Text key) {
  Screens screens = m_uiCache.Find(subSys);
  return screens ? screens.Find(key) : nullptr;
}

void InteractedSysUiCacheMgr::HandleSysChange(ESubSys, ESubSys enterSys) {
  static const Map<ESubSys, List<ESubSys>> destroyed = {
      {ESubSys::FIELD, {ESubSys::CARDSBAG, ESubSys::CARDINFO, ESubSys::CardPreviewSys}},
      {ESubSys::LOBBY, {ESubSys::FIELD}}};
  List<ESubSys> systems = destroyed.Find(enterSys);
  if (!systems) return;
  for (ESubSys system : systems) {
    Screens screens = m_uiCache.Find(system);
    if (!screens) continue;
    // The screens are destroyed before their system's entry goes, so that GetCacheUi can't hand
    // out a destroyed one afterwards.
    for (auto screen : screens.Values()) screen->Destroy();
    m_uiCache.Remove(system);
  }
}
