// One slot of the hero information.
#pragma once

#include "engine/scene/GameObject.h"

struct CardEquipmentData;

class CardInfoEquipmentUI : public Shared {
 public:
  CardInfoEquipmentUI(Text /*goName*/, Vec3 /*localpos*/, Ref<GameObject> /*parent*/,
                      Callback<Ref<GameObject>> /*callBack*/) {
    NotBuilt("CardInfoEquipmentUI");
  }
  void SetEquipmentData(Ref<CardEquipmentData> /*data*/) {
    NotBuilt("CardInfoEquipmentUI::SetEquipmentData");
  }  // none hides it
  void ShowEquipParticle(bool /*show*/) { NotBuilt("CardInfoEquipmentUI::ShowEquipParticle"); }
  void HideEquipParticle() { NotBuilt("CardInfoEquipmentUI::HideEquipParticle"); }
  void Destroy() { NotBuilt("CardInfoEquipmentUI::Destroy"); }
};
