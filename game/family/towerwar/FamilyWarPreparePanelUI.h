// Before the war: all battlefields with what their first places bring, and the family's liveness.
#pragma once

#include "game/activities/common/RewardIcons.h"
#include "game/family/towerwar/FamilyWarBattleData.h"

class ExhibitionView;
class FamilyWarPrepareMgr;

class FamilyWarRankRewardItemUI : public UIBase {
 public:
  explicit FamilyWarRankRewardItemUI(Ref<GameObject> row);
  void SetData(int rank, const TowerWarRewards& rewards);

 private:
  // Icons under the row's RewardsPanel.
  RewardIcons m_rewards;
};

class FamilyWarPreparePanelUI : public UIBase {
 public:
  // Binds all buttons to the callback and starts with the tips hidden.
  FamilyWarPreparePanelUI(Ref<GameObject> root, Ref<FamilyWarPrepareMgr> callback);
  void Destroy() override;
  void ShowEmpty(bool empty);
  void SetBattleList(const List<Ref<FamilyWarBattleData>>& battlefields);
  // Needs the cards of SetBattleList, as the last index decides about the right arrow.
  void ChangeBattleListSelect(int index, const Ref<FamilyWarBattleData>& data);
  void SetRankReward(const Ref<FamilyWarBattleData>& data);
  void SetPoint4BattleList(int index);
  // An index without a card removes the marker everywhere.
  void SetCur(int index);
  void SetDesc(const Text& text);
  void ShowBattleQuestionTips(const Text& tips);
  void EnableBattleQuestionTips(bool show);

 private:
  // Cards look this up when pressed, so it must stay set while they exist.
  Ref<FamilyWarPrepareMgr> m_callback;
  Ref<ExhibitionView> m_battleList;
  // Grows to the longest list shown and is emptied by Destroy; an index here is the battlefield's
  // index in the manager.
  List<Ref<FamilyWarBattleItemUI>> m_battlefields = m_battlefields.New();
  CellPool<FamilyWarRankRewardItemUI> m_rewardRows;
};
