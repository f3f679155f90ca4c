// The bar over the battlefield: its name, both families with their scores, and how long the stage still
// takes. It can be pulled out.
#pragma once

#include "game/ui/UIBase.h"

class TweenPosition;
struct FamilyWarFamilyScoreData;

class FamilyWarScoreInfoFamilyInfo1UI : public Shared {
 public:
  explicit FamilyWarScoreInfoFamilyInfo1UI(Ref<GameObject> block) : m_block(block) {}
  void SetData(const Ref<FamilyWarFamilyScoreData>& data);

 private:
  Ref<GameObject> m_block;
};

class FamilyWarScoreInfoUI : public UIBase {
 public:
  explicit FamilyWarScoreInfoUI(Ref<GameObject> root);
  void Pull(bool isOut, bool showAnimation);
  void SetScoreData(const Ref<FamilyWarFamilyScoreData>& data1, const Ref<FamilyWarFamilyScoreData>& data2);
  void SetBattleName(const Text& name);
  void SetBattleTips(const Text& tips);
  void ShowBottom(bool show);  // without it the bar is pushed in

 private:
  Ref<TweenPosition> m_tween;
  Ref<FamilyWarScoreInfoFamilyInfo1UI> m_family1, m_family2;
  bool m_isOut = false;
};
