// The picker of the family's badge. It answers the badge that was touched; whoever shows it closes it.
#pragma once

#include "engine/base/Callback.h"
#include "game/family/hall/FamilyTables.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

class FamilyBadgeInfo;

class FamilyBadgeDialog : public UIBase {
 public:
  // There is one; whom it answers is settled when it is made.
  static Ref<FamilyBadgeDialog> GetInstance(Callback<int> badgeIDCall);
  explicit FamilyBadgeDialog(Callback<int> badgeIDCall);
  void Destroy() override;

  void SetBadgeUIActive(bool active) { Enable(active); }
  void SetBadgeList(const List<Ref<FamilySysBadgeData>>& badges);  // and shows it

 private:
  Callback<int> m_callBack;
  CellPool<FamilyBadgeInfo> m_badges;
};
