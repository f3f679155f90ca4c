// The page of a hero's awakening.
#pragma once

#include "engine/scene/GameObject.h"

class ICardInfoSystem;
struct GameCard;

class CardAwakePanelUI : public Shared {
 public:
  CardAwakePanelUI(Ref<GameObject> /*page*/, ICardInfoSystem* /*callBack*/) { NotBuilt("CardAwakePanelUI"); }
  void Updata(Ref<GameCard> /*card*/, int /*showAwaken_id*/) {
    NotBuilt("CardAwakePanelUI::Updata");
  }  // the slot just awakened, 0 for none
  void SetActive(bool /*active*/) { NotBuilt("CardAwakePanelUI::SetActive"); }
  static bool GetCardAwakePoint(int /*awakeID*/, int /*level*/, List<int> /*levels*/, int /*fragmentId*/) {
    return NotBuilt("CardAwakePanelUI::GetCardAwakePoint");
  }
  void Destroy() { NotBuilt("CardAwakePanelUI::Destroy"); }
};
