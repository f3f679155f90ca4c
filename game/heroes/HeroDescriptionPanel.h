// A hero's kind and its first skills, where it is presented.
#pragma once

#include "game/heroes/CardShowDialogUI.h"

class HeroDescriptionPanel : public Shared {
 public:
  explicit HeroDescriptionPanel(Ref<GameObject> /*root*/) { NotBuilt("HeroDescriptionPanel"); }
  void SetData(Ref<CardShowDialogUI::CardShowDialogData>) { NotBuilt("HeroDescriptionPanel::SetData"); }
  void Show(bool /*show*/) { NotBuilt("HeroDescriptionPanel::Show"); }
};
