// Texts that rise when properties have grown.
#pragma once

#include "engine/scene/GameObject.h"

class CardPropValueEffectUI : public Shared {
 public:
  explicit CardPropValueEffectUI(Ref<GameObject> /*parent*/) { NotBuilt("CardPropValueEffectUI"); }
  void SetTextList(List<Text> /*texts*/, Callback<> /*callBack*/) {
    NotBuilt("CardPropValueEffectUI::SetTextList");
  }
  void End() { NotBuilt("CardPropValueEffectUI::End"); }
  void Destroy() { NotBuilt("CardPropValueEffectUI::Destroy"); }
};
