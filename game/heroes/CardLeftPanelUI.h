// The left side of the hero information: the model, its slots and the other heroes.
#pragma once

#include "abi/HeroEnums.h"
#include "engine/scene/GameObject.h"
#include "game/heroes/CardInfoSysFuncType.h"

class ICardInfoSystem;
class Picture;
struct CardInfoHeroData;
struct CardInfoLeftPanelData;

class CardLeftPanelUI : public Shared {
 public:
  CardLeftPanelUI(Ref<GameObject> /*parent*/, ICardInfoSystem* /*callBack*/,
                  List<Ref<CardInfoHeroData>> /*heroes*/, CardInfoSysFuncType /*type*/) {
    NotBuilt("CardLeftPanelUI");
  }
  void FlashTexture(Ref<Picture> /*texture*/) { NotBuilt("CardLeftPanelUI::FlashTexture"); }
  void SetLeftPanelData(Ref<CardInfoLeftPanelData> /*data*/, CardInfoSysFuncType /*type*/) {
    NotBuilt("CardLeftPanelUI::SetLeftPanelData");
  }
  void SetLevel(int /*level*/, bool /*show*/, int /*cost*/) { NotBuilt("CardLeftPanelUI::SetLevel"); }
  void SetHeroDataList(List<Ref<CardInfoHeroData>> /*heroes*/) {
    NotBuilt("CardLeftPanelUI::SetHeroDataList");
  }
  void SetSelectHeroInfo(int /*cardID*/) { NotBuilt("CardLeftPanelUI::SetSelectHeroInfo"); }
  void ShowAnimationGo(Callback<> /*callBack*/) { NotBuilt("CardLeftPanelUI::ShowAnimationGo"); }
  void OnEquiped(GameClient::EEquipIndex /*index*/) { NotBuilt("CardLeftPanelUI::OnEquiped"); }
  void OnEquiped(List<GameClient::EEquipIndex> /*indexes*/) { NotBuilt("CardLeftPanelUI::OnEquiped"); }
  void OnStarUp() { NotBuilt("CardLeftPanelUI::OnStarUp"); }
  void HideEquiped() { NotBuilt("CardLeftPanelUI::HideEquiped"); }
  void DestroyUI() { NotBuilt("CardLeftPanelUI::DestroyUI"); }
  void Destroy() { NotBuilt("CardLeftPanelUI::Destroy"); }
};
