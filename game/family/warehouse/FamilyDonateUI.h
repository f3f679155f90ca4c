// The warehouse's screen: what it holds, the three ways to donate, the chests that the day's donations open,
// and who gave what.
#pragma once

#include "game/activities/common/RewardChest.h"
#include "game/family/warehouse/FamilyDonateData.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

class FamilyWareHouseSys;
class TaskRewardsPanel;
struct ChestItemData;

class FamilyDonateItem : public UIBase {
 public:
  explicit FamilyDonateItem(Ref<GameObject> card) : UIBase(card) {}
  void SetData(const Ref<FamilyDonateItemData>& data);
  Ref<FamilyDonateItemData> m_data;
};

class FamilyDonateUI : public UIBase {
 public:
  explicit FamilyDonateUI(FamilyWareHouseSys* owner);
  void Destroy() override;

  void ShowRewardDialog();  // what the last donation brought
  void SetChestData(const List<Ref<ChestItemData>>& chests, int value, int most);
  void SetDonateLog(int version, const List<Text>& lines);
  void SetDonateLog(bool active);

 private:
  void Fill();
  void OnClickChest(int index);
  void GoUpLevel();

  Back<FamilyWareHouseSys> m_owner;
  List<Ref<FamilyDonateItem>> m_kinds = List<Ref<FamilyDonateItem>>::New();
  Ref<FamilyDonateItemData> m_given;  // as it was when it was touched
  List<Ref<RewardChest>> m_chests = List<Ref<RewardChest>>::New();
  List<Ref<ChestItemData>> m_chestDatas;
  int m_curAccumulate = 0;
  Ref<TaskRewardsPanel> m_preview;
  Ref<GameObject> m_logGo;
  CellPool<UIBase> m_logRows;
  int m_logVer = -1;
};
