// The battles of the towns. While they are fought, they come one after another by the server's clock, as if
// one looked on.
#pragma once

#include "abi/Types.h"
#include "game/family/citywar/FamilyBigWarRecords.h"
#include "game/family/citywar/reports/FamilyBigWarReportItem.h"
#include "game/family/citywar/reports/FamilyBigWarReportMeritUI.h"
#include "game/family/citywar/reports/FamilyBigWarReportTitleItem.h"

// A town to choose.
class FamilyBigWarReportBtnItem : public UIBase {
 public:
  using UIBase::UIBase;
  void SetData(const Ref<FamWarBattleReportInfo>& info);
  void CheckFighting();
  void ShowSelect(int townID);
  Ref<FamWarBattleReportInfo> Info() const { return m_battleReportBtnInfo; }

 private:
  Ref<FamWarBattleReportInfo> m_battleReportBtnInfo;
};

class FamilyBigWarReportUI : public UIWarBase {
 public:
  FamilyBigWarReportUI(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback);
  void RefreshBtnInfos(const List<Ref<FamWarBattleReportInfo>>& battleSimpleInfoList, int curSelectTown);
  void RefreshDetailBattle(int townID, const List<Ref<PFamWarFamilyBattle>>& familyBattles);
  void ShowMeritMemberInfos(const List<Ref<PFamWarMeritPoint>>& team, bool isAttacker);

  void Enable(bool enable) override;
  void Destroy() override;
  void UpdateSec() override;

 protected:
  virtual Ref<FamilyBigWarReportMeritUI> MakeMeritUI(Ref<GameObject> go);

 private:
  using Battles = List<Ref<PFamWarFamilyBattle>>;

  void ChooseBattleInfo(const Ref<FamWarBattleReportInfo>& info);
  void RefreshBattleInfos(const Battles& battleInfos, bool needClearTable);
  void ShowNoBattle(int index);
  void ShowWinner();
  bool IsOver(const Battles& shown) const;
  void ClearTable();
  void Advance();
  Ref<GameObject> AddRow(const char* name);

  Ref<IFamilyBigWarSys> m_callback;
  CellPool<FamilyBigWarReportBtnItem> m_reportBtnItemList;
  List<Ref<FamilyBigWarReportTitleItem>> m_reportTitleItemList = m_reportTitleItemList.New();
  List<Ref<FamilyBigWarReportItem>> m_reportItemList = m_reportItemList.New();
  List<Ref<GameObject>> m_noBattleItemList = m_noBattleItemList.New();
  Ref<GameObject> m_resultBoard;
  Ref<FamilyBigWarReportMeritUI> m_reportMeritUI;

  Battles m_famBattles, m_pastBattles;  // all of a town, the data holder's own list; and those to be seen yet
  int m_totalBattleCount = 0;
  int m_curBattleIdx = -1;  // of all duels of the town; the total when they are over
  bool m_curBatRunning = false, m_battleInit = false;
  float m_timer = 5;  // the marks of towns that fight come with the first second
};
