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
  Ref<Grid> m_gridCards;
  Ref<Sprite> m_spriteBg;  // as wide as the heroes need
  int m_noneCardBgWidth;
  List<Ref<RecommendFormationCardUI>> m_cardUiList = List<Ref<RecommendFormationCardUI>>::New();
};
