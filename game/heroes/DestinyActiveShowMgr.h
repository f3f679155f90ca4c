// Presents destiny links that have become active.
#pragma once

#include "engine/base/Callback.h"

class DestinyActiveShowMgr : public Shared {
 public:
  static Ref<DestinyActiveShowMgr> GetInstance() {
    static auto* instance = new Ref<DestinyActiveShowMgr>(New<DestinyActiveShowMgr>());
    return *instance;
  }
  // Those of a hero and a pet, -1 for any. Calls back when they are closed, at once without any.
  void Show(Callback<> closeCall, int /*cardId*/, int /*petSid*/) {
    NotBuilt("DestinyActiveShowMgr::Show");
    closeCall();
  }
  void ClearData() { NotBuilt("DestinyActiveShowMgr::ClearData"); }
  void DestroyRes() { NotBuilt("DestinyActiveShowMgr::DestroyRes"); }
};
