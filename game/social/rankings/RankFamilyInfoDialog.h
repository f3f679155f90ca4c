// What the rankings tell of a family.
#pragma once

#include "game/social/rankings/RankingListItemData.h"
#include "game/ui/UIBase.h"

class RankFamilyInfoDialog : public UIBase {
 public:
  explicit RankFamilyInfoDialog(Ref<GameObject> parent);
  void Show(const RankingListItemData& family);
};
