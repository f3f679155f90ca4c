// The window of RecommendFormationDialogMgr.
#pragma once

#include "game/ui/UIBase.h"

class Grid;
class RecommendFormationCardUI;
class Sprite;
struct RecommendFormationData;

class RecommendFormationDialogUI : public UIBase {
 public:
  RecommendFormationDialogUI();
  void SetData(Ref<RecommendFormationData> data);  // none hides it

 private:
  Ref<Grid> Grid_Cards;
  Ref<Sprite> Sprite_Bg;  // as wide as the heroes need
  int noneCardBgWidth;
  List<Ref<RecommendFormationCardUI>> m_cardUiList = List<Ref<RecommendFormationCardUI>>::New();
};
