// The phase before the war: families gather liveness, which decides on which battlefield they fight, opens
// chests, and makes them stronger.
#pragma once

#include "game/family/towerwar/FamilyWarBattleBuffPanelUI.h"
#include "game/family/towerwar/FamilyWarPreparePanelUI.h"
#include "game/social/rankings/RankingDialogUI.h"

class FamilyWarSys;
class TaskRewardsPanel;

class FamilyWarPrepareMgr : public Shared, public IRankingDialogCallback {
 public:
  explicit FamilyWarPrepareMgr(Back<FamilyWarSys> system);
  void ShowEmptyPanel();  // until the server has told of the war
  void ShowPreparePanel();
  void Destroy();

  // --- What the server has answered.
  void handleFamilyWar_ToplistGet();
  void handleFamilyWar_LivenessBuffData();
  void handleFamilyWar_LivenessTreasure();
  void handleFamilyWar_LivenessPurchase(int tCurLevel);

  void OnBack();
  void OnLeftArrow() { Select(m_curSelectIndex - 1); }
  void OnRightArrow() { Select(m_curSelectIndex + 1); }
  void OnActiveRank();
  void OnBadgeExchange();
  void OnBattleBuff();
  void OnBattleListItem(int index) { Select(index); }
  void OnQuestion();
  void OnPressBattleQuestion();
  void OnExit() override;
  void OverBoundaryRankList(int) override {}
  void OnBackFromBuffs();
  void OnActiveBox(int index);
  void OnBuffLvUp(int index);

  // How full the bar of chests is: each has an equal part of it.
  static float GetSliderVaule(int liveness, const List<Ref<FamilyWarActiveBoxData>>& boxes);

 private:
  void MakePanel();
  void Select(int index);
  int PlaceOf(int battleId) const;  // the last one for an unknown one
  Text RivalAt(int place) const;    // in liveness, from 0; empty while nobody else takes part
  void RefreshRanking();
  void SetBoxStates();
  void SetBuffLevels();
  static bool IsOfficer();

  Back<FamilyWarSys> m_familyWarSys;
  Ref<FamilyWarPreparePanelUI> m_preparePanelUI;
  int m_curSelectIndex = 0;
  List<Ref<FamilyWarBattleData>> m_familyWarBattleDataList = m_familyWarBattleDataList.New();
  Ref<RankingDialogUI> m_rankingDialogUI;
  Ref<FamilyWarBattleBuffPanelUI> m_familyWarBattleBuffPanelUI;
  List<Ref<FamilyWarActiveBoxData>> m_familyWarActiveBoxDataList;
  List<Ref<FamilyWarBattleBuffItemData>> m_familyWarBattleBuffItemDataList;
  bool m_needSendBuffReq = false;                               // once the ranking has come
  int m_getLivenessTreasureIndex = 0, m_purchaseBuffIndex = 0;  // the last that were asked for
  Ref<TaskRewardsPanel> m_taskRewardsPanel;
};
