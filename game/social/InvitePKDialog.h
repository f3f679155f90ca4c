// Somebody's challenge to a duel.
#pragma once

#include "engine/base/Callback.h"
#include "game/core/StillToCome.h"

// Hands out one shared dialog, made on first request and kept from then on; Show ignores its
// arguments and calls StillToCome.
struct NormalPlayerHeadData;

class InvitePKDialog : public Shared {
 public:
  static Ref<InvitePKDialog> GetInstance() {
    static auto* instance = new Ref<InvitePKDialog>(New<InvitePKDialog>());
    return *instance;
  }
  void Show(Ref<NormalPlayerHeadData> /*head*/, int /*remainTime*/, Callback<bool> /*clickCall*/) {
    StillToCome("InvitePKDialog::Show");
  }
};
