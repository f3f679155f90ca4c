// One slot beside the hero: a thing that its next rank takes, or a pet.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

struct CardEquipmentData;

class CardInfoEquipmentUI : public Shared {
 public:
  CardInfoEquipmentUI(Text goName, Vec3 localpos, Ref<GameObject> parent, Callback<Ref<GameObject>> callBack);
  void SetEquipmentData(Ref<CardEquipmentData> data);  // none hides it
  void ShowEquipParticle(bool show);
  void HideEquipParticle() { ShowEquipParticle(false); }
  void Destroy() { ::Destroy(m_equipmentGo); }

 private:
  Ref<GameObject> m_equipmentGo;
};
