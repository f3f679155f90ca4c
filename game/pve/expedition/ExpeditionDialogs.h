// The expedition's windows that stand by themselves: the reward for many passes, and what it is all about.
#pragma once

#include "game/activities/common/RewardIcons.h"
#include "game/ui/UIBase.h"

struct ExpeditionPassRewardData : Shared {
  List<Ref<ItemNormalData>> rewardDatas;
  Text progress = "";
  bool canGet = false;
};

class ExpeditionPassRewardUI : public UIBase {
 public:
  ExpeditionPassRewardUI();
  void SetData(Ref<ExpeditionPassRewardData> data);
  void ShowReward();

 private:
  void EnableGetBtn(bool enable);

  RewardIcons m_icons;
  Ref<ExpeditionPassRewardData> m_data;
};

struct ExpeditionDegreeRewardsData {
  int m_degree = 0;
  Text m_degreeLabel, m_degreeName;
  int m_coinCount = 0, m_riskCoinCount = 0;
};

class ExpeditionRewardItem : public Shared {
 public:
  explicit ExpeditionRewardItem(Ref<GameObject> row) : m_root(row) {}
  void Show(const ExpeditionDegreeRewardsData& data);

 private:
  Ref<GameObject> m_root;
};

// Made anew for each time.
class ExpeditionIntroductionDialog : public UIBase {
 public:
  ExpeditionIntroductionDialog();
  void Show(const List<ExpeditionDegreeRewardsData>& datas);

 private:
  CellPool<ExpeditionRewardItem> m_rows;
};
