// Turns master fragments into those of a hero.
#pragma once

#include "engine/scene/GameObject.h"

class ICardInfoSystem;

class CardMasterFragmentUI : public Shared {
 public:
  CardMasterFragmentUI(Ref<GameObject> /*dialog*/, ICardInfoSystem* /*callBack*/) {
    NotBuilt("CardMasterFragmentUI");
  }
  void SetData(int /*cardID*/, bool /*playAnim*/) { NotBuilt("CardMasterFragmentUI::SetData"); }
  void SetActive(bool /*active*/, bool /*playAnim*/) { NotBuilt("CardMasterFragmentUI::SetActive"); }
  void Destroy() { NotBuilt("CardMasterFragmentUI::Destroy"); }
};
