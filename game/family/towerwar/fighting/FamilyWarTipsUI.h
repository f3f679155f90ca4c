// Two lists that open over the battlefield: the stages of the war, and what strengthens the player's family.
#pragma once

#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

struct FamilyWarFightingStageData;

// One stage's row. The sprite's alpha follows check, and the text colour follows whichever of
// SetCheck and SetCur was called last.
class FamilyWarStageInfoTipsItemUI : public UIBase {
 public:
  explicit FamilyWarStageInfoTipsItemUI(Ref<GameObject> row) : UIBase(row) {}
  void Show(const Ref<FamilyWarFightingStageData>& stage);
  void SetTips(const Text& tips);
  // Also colours the text as SetCur(check) would, so call SetCur afterwards if the two differ.
  void SetCheck(bool check);  // the war has come so far
  void SetCur(bool cur);
};

class FamilyWarStageInfoTipsUI : public UIBase {
 public:
  explicit FamilyWarStageInfoTipsUI(Ref<GameObject> root);
  // Null is ignored, so the stages shown before remain.
  void SetStageInfo(const List<Ref<FamilyWarFightingStageData>>& stages);

 private:
  CellPool<FamilyWarStageInfoTipsItemUI> m_rows;
};

// What one buff row shows: both texts are ready to display and are written to the labels
// unchanged.
struct FamilyWarFightingBuffInfo : Shared {
  FamilyWarFightingBuffInfo(Text name, Text desc) : name(name), desc(desc) {}
  Text name, desc;
};

class FamilyWarBuffInfoTipsItemUI : public UIBase {
 public:
  explicit FamilyWarBuffInfoTipsItemUI(Ref<GameObject> row) : UIBase(row) {}
  void Show(const Ref<FamilyWarFightingBuffInfo>& info);
};

class FamilyWarBuffInfoTipsUI : public UIBase {
 public:
  explicit FamilyWarBuffInfoTipsUI(Ref<GameObject> root);
  void SetBuffInfo(const List<Ref<FamilyWarFightingBuffInfo>>& infos);

 private:
  // Bound to the "Items" node in the constructor, so that node must exist under the root by then.
  CellPool<FamilyWarBuffInfoTipsItemUI> m_rows;
};
