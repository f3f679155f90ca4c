// The hero list of the line-up screen: a row for each hero that it is given, and buttons to ask for those of
// one attack type. Without a tip above it the list is a little higher.
#pragma once

#include "engine/base/Math.h"
#include "game/battle/formation/FormationHeroInListUI.h"
#include "game/battle/formation/HeroTypeBtn.h"
#include "game/battle/formation/IFormationBaseInterface.h"

class BoxCollider2D;

class HeroPanel : public Shared {
 public:
  HeroPanel(Ref<GameObject> screen, Ref<IFormationBaseInterface> callBack);
  // Scrolls to the row of that index, unless it is below 0; then, or at once, calls back with it.
  void SetCardInfo(List<Ref<FormationHeroInfoData>> dataList, bool resetPosition, int index,
                   Callback<int> reposFinishCall);
  void SetSelectBtns(Text name);
  void AdjustScrollView(bool hasTips);
  // What the tutorial points at: a shown row, or a part of it; none while it can't be touched.
  Ref<BoxCollider2D> GetSpecialBoxCollider(int index, Text btnName) const;
  void Destory();

 private:
  Ref<GameObject> m_panel;
  Ref<Sprite> m_panelBg;
  List<Ref<FormationHeroInListUI>> m_heroInfoList = List<Ref<FormationHeroInListUI>>::New();
  List<Ref<HeroTypeBtn>> m_heroTypeBtn = List<Ref<HeroTypeBtn>>::New();
  Vec3 m_originalPos;  // all with a tip
  Vec2 m_originalClipSize;
  int m_panelBgHeight;
  Ref<IFormationBaseInterface> m_callBack;
};
