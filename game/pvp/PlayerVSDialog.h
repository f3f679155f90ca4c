// The splash that opens a duel: both players with their figures.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/ui/PlayerVSDialogData.h"

class PlayerVSDialog : public Shared {
 public:
  explicit PlayerVSDialog(Ref<GameObject> /*parent*/) {}
  void Show(Ref<PlayerVSDialogData> /*left*/, Ref<PlayerVSDialogData> /*right*/, Callback<> overCall) {
    NotBuilt("PlayerVSDialog::Show");
    overCall();
  }
  void Out(Callback<> overCall) { overCall(); }
  void DestroyRes() { NotBuilt("PlayerVSDialog::DestroyRes"); }
};
