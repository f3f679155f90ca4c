// The screen of the hero information: its pages and what lies beside them.
#pragma once

#include "abi/HeroEnums.h"
#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"
#include "game/heroes/CardInfoSysFuncType.h"

// Gives callers one interface to the hero information screen: they construct it with the heroes
// and a page type, then hand over the data of each page. Each member passes only a name to
// NotBuilt and leaves its arguments unread. Much of the interface mirrors CardLeftPanelUI, with
// matching parameters for the texture, the hero list, the selected hero and the animation. Records
// arrive by Ref and the system as a plain pointer, so forward declarations stand in for their
// headers.
class ICardInfoSystem;
class Material;
class Picture;
struct CardDestinyItemDetailData;
struct CardEquipmentData;
struct CardInfoHeroData;
struct CardInfoLeftPanelData;
struct CardPropPanelData;
struct CardSkillPanelData;

class CardInfoSysMainUI : public Shared {
 public:
  CardInfoSysMainUI(Ref<GameObject> /*parent*/, ICardInfoSystem* /*callBack*/,
                    List<Ref<CardInfoHeroData>> /*heroes*/, Ref<Material> /*material*/,
                    CardInfoSysFuncType /*type*/) {
    NotBuilt("CardInfoSysMainUI");
  }
  void SetSelectPanel(CardInfoSysFuncType /*type*/) { NotBuilt("CardInfoSysMainUI::SetSelectPanel"); }
  void FlashTexture(Ref<Picture> /*texture*/) { NotBuilt("CardInfoSysMainUI::FlashTexture"); }
  // Takes in one call what CardLeftPanelUI splits in two: data and type for its SetLeftPanelData,
  // then level, show and cost for its SetLevel.
  void SetLeftPanelData(Ref<CardInfoLeftPanelData> /*data*/, CardInfoSysFuncType /*type*/, int /*level*/,
                        bool /*show*/, int /*cost*/) {
    NotBuilt("CardInfoSysMainUI::SetLeftPanelData");
  }
  void SetPetInfo(Map<GameClient::EPetSlot, Ref<CardEquipmentData>> /*data*/, int /*cardId*/) {
    NotBuilt("CardInfoSysMainUI::SetPetInfo");
  }
  void SetHeroDataList(List<Ref<CardInfoHeroData>> /*heroes*/) {
    NotBuilt("CardInfoSysMainUI::SetHeroDataList");
  }
  void SetSelectHeroInfo(int /*cardID*/) { NotBuilt("CardInfoSysMainUI::SetSelectHeroInfo"); }
  void ShowAnimationGo(Callback<> /*callBack*/) { NotBuilt("CardInfoSysMainUI::ShowAnimationGo"); }
  // One slot; the overload below takes a list of them, and both give NotBuilt the same name.
  void OnLeftPanelEquiped(GameClient::EEquipIndex /*index*/) {
    NotBuilt("CardInfoSysMainUI::OnLeftPanelEquiped");
  }
  void OnLeftPanelEquiped(List<GameClient::EEquipIndex> /*indexes*/) {
    NotBuilt("CardInfoSysMainUI::OnLeftPanelEquiped");
  }
  void OnLeftPanelStarUp() { NotBuilt("CardInfoSysMainUI::OnLeftPanelStarUp"); }
  void OnLeftPanelHideEquiped() { NotBuilt("CardInfoSysMainUI::OnLeftPanelHideEquiped"); }
  void SetDestinyDetail(Ref<CardDestinyItemDetailData> /*data*/) {
    NotBuilt("CardInfoSysMainUI::SetDestinyDetail");
  }
  void SetPropPanelData(Ref<CardPropPanelData> /*data*/) { NotBuilt("CardInfoSysMainUI::SetPropPanelData"); }
  void SetSkillPanelData(Ref<CardSkillPanelData> /*data*/) {
    NotBuilt("CardInfoSysMainUI::SetSkillPanelData");
  }
  // The cost is Text here but an int in CardStarUpCheckDialog::ShowDialog, so the number has to be
  // formatted before this call.
  void ShowCheckDialog(Callback<> /*callBack*/, Text /*cost*/) {
    NotBuilt("CardInfoSysMainUI::ShowCheckDialog");
  }
  void HideCheckDialog() { NotBuilt("CardInfoSysMainUI::HideCheckDialog"); }
  void DestroyUI() { NotBuilt("CardInfoSysMainUI::DestroyUI"); }
};
