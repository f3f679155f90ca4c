// What a hero's equipment is made of, down to the last part, and the buttons that make it. PublicDialogSys
// owns the one.
#pragma once

#include "engine/base/Callback.h"
#include "game/core/StillToCome.h"
#include "game/ui/DialogTypes.h"

class GameObject;

class EquipSynthesisDialog : public Shared {
 public:
  EquipSynthesisDialog(Ref<GameObject> /*parent*/, DialogReport, bool /*isShowLable*/) {}
  void ShowDialog(std::uint16_t /*itemSId*/, int /*needItemCount*/, int /*cardSId*/, Text /*centerBtnName*/) {
    StillToCome("EquipSynthesisDialog::ShowDialog");
  }
  void ShowDialog() { NotBuilt("EquipSynthesisDialog::ShowDialog"); }  // with what it showed last
  void RefreshDialog() { NotBuilt("EquipSynthesisDialog::RefreshDialog"); }
  void HideUI() { NotBuilt("EquipSynthesisDialog::HideUI"); }
  void ShowParticle(Callback<> /*atItsEnd*/) { NotBuilt("EquipSynthesisDialog::ShowParticle"); }
  void OneKeySynthHandle(int /*itemID*/) { NotBuilt("EquipSynthesisDialog::OneKeySynthHandle"); }
  bool IsOneKeySynth() const { return false; }  // all levels at once are being made
};
