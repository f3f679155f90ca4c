// The widgets in which a hero or a fashion is presented.
#pragma once

#include "engine/scene/GameObject.h"

class Picture;

class CardShowDialogUI : public Shared {
 public:
  struct SkillBaseData : Shared {
    Text icon, name, desc;
  };
  struct CardShowDialogData : Shared {
    Text ShiliBg, CardName;
    Text BottomContent;  // how many fragments; "" for a whole hero
    Text StarIcon;
    int StarCount = 0;
    Text HeroType;
    List<Ref<SkillBaseData>> SkillBaseDatas = List<Ref<SkillBaseData>>::New();
    Text HeroWord;
    int Atitudes = 0;
  };

  CardShowDialogUI(Ref<GameObject> /*dialogGO*/, Callback<> /*closeCall*/) { NotBuilt("CardShowDialogUI"); }
  void Show(Ref<CardShowDialogData> /*data*/) { NotBuilt("CardShowDialogUI::Show"); }
  void Hide() { NotBuilt("CardShowDialogUI::Hide"); }
  void SetRenderTexture(bool /*show*/) { NotBuilt("CardShowDialogUI::SetRenderTexture"); }
  void ShowHeroDescription(bool /*show*/) { NotBuilt("CardShowDialogUI::ShowHeroDescription"); }
  void FlashTexture(Ref<Picture> /*texture*/) { NotBuilt("CardShowDialogUI::FlashTexture"); }
  void ShowFashionInfo(Text /*fashionName*/) {
    NotBuilt("CardShowDialogUI::ShowFashionInfo");
  }  // a fashion in place of a hero
  void ShowHeroWord(Text /*heroWord*/) { NotBuilt("CardShowDialogUI::ShowHeroWord"); }
  void HideFXU() { NotBuilt("CardShowDialogUI::HideFXU"); }
};
