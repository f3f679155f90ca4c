// A hero's role and his first two skills, where he is presented.
#pragma once

#include "game/heroes/preview/CardShowDialogUI.h"

class HeroDescriptionPanel : public Shared {
 public:
  explicit HeroDescriptionPanel(Ref<GameObject> root) : m_root(root) {}
  void SetData(Ref<CardShowDialogUI::CardShowDialogData> data);
  void Show(bool show);

 private:
  void ShowRole(int attackType);

  Ref<GameObject> m_root;
};
