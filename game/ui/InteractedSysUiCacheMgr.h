// Screens that outlive their feature system, since they are costly to build: kept by system and key, shown
// again when the system is entered anew, and destroyed when one enters a battle (the heroes' screens) or the
// lobby (the battle's).
#pragma once

#include "engine/base/Map.h"
#include "game/core/ESubSys.h"
#include "game/core/TheOne.h"

class IInteractedSysUiCallback {
 public:
  virtual ~IInteractedSysUiCallback() = default;
  virtual void Enable(bool enable) = 0;
  virtual void Destroy() = 0;
};

class InteractedSysUiCacheMgr : public Shared, public Single<InteractedSysUiCacheMgr> {
 public:
  void AddCacheUi(ESubSys subSys, Ref<IInteractedSysUiCallback> ui, Text key);
  Ref<IInteractedSysUiCallback> GetCacheUi(ESubSys subSys, Text key);
  void HandleSysChange(ESubSys endSys, ESubSys enterSys);

 private:
  using Screens = Map<Text, Ref<IInteractedSysUiCallback>>;
  Map<ESubSys, Screens> m_uiCache = Map<ESubSys, Screens>::New();
};
