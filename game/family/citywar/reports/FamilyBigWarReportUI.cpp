/*
 * Shows the battle report of one town at a time and plays it on while the town is fought over.
 * RefreshBtnInfos fills the town buttons and chooses one, which either asks the callback for its
 * battles or shows at once that there are none. RefreshDetailBattle keeps the full list, finds out
 * how far the fighting has come and builds rows from the part to be seen. UpdateSec then checks
 * that position again and redraws when it has changed. Rows are found by their position in the
 * lists, so they have to be made in the order of the battles.
 */
#include "game/family/citywar/reports/FamilyBigWarReportUI.h"

#include "abi/CityWarRecords.h"
#include "game/core/VornCore.h"
#include "game/family/citywar/FamilyBigWarDataHelper.h"
#include "game/family/citywar/FamilyBigWarSys.h"
#include "game/ui/CellsOf.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace Widgets;

// --- A town to choose.

void FamilyBigWarReportBtnItem::SetData(const Ref<FamWarBattleReportInfo>& info) {
  if (!info) return;
  m_battleReportBtnInfo = info;
  SetText(m_root, "Label_Name", info->townName);
  Widgets::Show(m_root, "Fighting_Icon", info->isFighting);
}
void FamilyBigWarReportBtnItem::CheckFighting() {
  // SetData shows the flag that came with the info, which may be out of date by now; here the
  // helper is asked anew. A cell without info shows no mark.
  Widgets::Show(
      m_root, "Fighting_Icon",
      m_battleReportBtnInfo && FamilyBigWarDataHelper::CheckTownIsFighingByID(m_battleReportBtnInfo->townID));
}
void FamilyBigWarReportBtnItem::ShowSelect(int townID) {
  Widgets::Show(m_root, "Sprite_Choose", m_battleReportBtnInfo && m_battleReportBtnInfo->townID == townID);
}

// --- The screen.

FamilyBigWarReportUI::FamilyBigWarReportUI(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback)
    : UIWarBase(go),
      m_callback(callback),
      m_reportBtnItemList(CellsOf<FamilyBigWarReportBtnItem>(m_root->Find("Grid_Btns"),
                                                             "FamilyBigWar/FamilyBigWarReportBtnItem")) {
  VNCommonFunc::AddBtnMsg(m_root, "Btn_Back", {this, [this] { Enable(false); }});
  Widgets::Show(m_root, "Go_NoReport", false);
  Widgets::Show(m_root, "ReportInfo", false);
}

void FamilyBigWarReportUI::Enable(bool enable) {
  if (!m_root) return;
  if (!enable) {
    // What the data holder keeps of the town goes, too: it is asked for anew.
    if (m_famBattles) m_famBattles.Clear();
    // Without a list Advance returns at once, so nothing is played on until RefreshDetailBattle
    // brings a new one.
    m_famBattles = nullptr;
    Widgets::Show(m_root, "ReportInfo", false);
    Widgets::Show(m_root, "Go_NoReport", false);
  }
  UIWarBase::Enable(enable);
}

void FamilyBigWarReportUI::Destroy() {
  m_callback = nullptr;
  ClearTable();
  if (m_reportMeritUI) m_reportMeritUI->Destroy();
  UIWarBase::Destroy();
}

Ref<FamilyBigWarReportMeritUI> FamilyBigWarReportUI::MakeMeritUI(Ref<GameObject> go) {
  return New<FamilyBigWarReportMeritUI>(go);
}
void FamilyBigWarReportUI::ShowMeritMemberInfos(const List<Ref<PFamWarMeritPoint>>& team, bool isAttacker) {
  if (!m_reportMeritUI) m_reportMeritUI = MakeMeritUI(m_root->Find("FamilyMeritMemberList"));
  m_reportMeritUI->Enable(true);
  m_reportMeritUI->SetData(team, isAttacker);
}

// --- The towns.

void FamilyBigWarReportUI::RefreshBtnInfos(const List<Ref<FamWarBattleReportInfo>>& battleSimpleInfoList,
                                           int curSelectTown) {
  if (!battleSimpleInfoList) return;
  m_reportBtnItemList.Show(
      battleSimpleInfoList, [this](FamilyBigWarReportBtnItem& item, const Ref<FamWarBattleReportInfo>& info) {
        item.SetData(info);
        VNCommonFunc::ChangeBtnMsg(item.GetRoot(), {this, [=, this] { ChooseBattleInfo(info); }});
      });
  // Once after a battle was shown again, its town comes before the chosen one.
  int replayed = std::exchange(FamilyBigWarSys::FamBigWarReplayTownID, -1);
  int town = replayed != -1 ? replayed : curSelectTown;
  // A town that isn't found gives an index below 0, which max turns into the first town. With an
  // empty list 0 is not below the count, and the next line returns before anything is read.
  int index =
      std::max(battleSimpleInfoList.FindIndex([=](const auto& info) { return info->townID == town; }), 0);
  if (index >= m_reportBtnItemList.Count()) return;
  if (index > 0)
    m_root->FindComponent<ScrollView>("ScrollView_Btns")
        ->ShowSpecialOne(m_reportBtnItemList[index]->GetRoot());
  ChooseBattleInfo(battleSimpleInfoList[index]);
}

void FamilyBigWarReportUI::ChooseBattleInfo(const Ref<FamWarBattleReportInfo>& info) {
  if (!m_callback || !info) return;
  if (info->hasBattle) {
    m_callback->ReqTownDetailBattleInfo(info->townID);
  } else {
    RefreshDetailBattle(info->townID, nullptr);
  }
}

// --- The battles of the chosen one.

void FamilyBigWarReportUI::RefreshDetailBattle(int townID, const Battles& familyBattles) {
  using namespace FamilyBigWarDataHelper;
  bool hasBattles = familyBattles && familyBattles.Count() > 0;
  // This stays off for a town without battles. m_famBattles may then still hold those of the town
  // before, and Advance must not draw them.
  m_battleInit = false;
  Widgets::Show(m_root, "Go_NoReport", !hasBattles);
  Widgets::Show(m_root, "ReportInfo", hasBattles);
  if (hasBattles) {
    m_famBattles = familyBattles;
    m_totalBattleCount = GetTotalBattleCount(m_famBattles);
    // The call also fills m_curBatRunning. RefreshBattleInfos reads both values, so this has to
    // come before it.
    m_curBattleIdx = GetCurrentFightingBatIdx(m_totalBattleCount, m_curBatRunning);
    GenerateCurFighingInfos(m_curBattleIdx, m_famBattles, m_pastBattles);
    RefreshBattleInfos(m_pastBattles, true);
    m_battleInit = true;
  }
  for (int i = 0; i < m_reportBtnItemList.Count(); ++i) m_reportBtnItemList[i]->ShowSelect(townID);
}

void FamilyBigWarReportUI::UpdateSec() {
  constexpr float interval = 5;
  if (!CheckUpdate()) return;
  Advance();
  if (++m_timer < interval) return;
  m_timer = 0;
  for (int i = 0; i < m_reportBtnItemList.Count(); ++i) m_reportBtnItemList[i]->CheckFighting();
}

void FamilyBigWarReportUI::Advance() {
  using namespace FamilyBigWarDataHelper;
  if (!m_battleInit || m_curBattleIdx < 0 || !m_famBattles || !m_famBattles.Count()) return;
  bool isRunning = false;
  int index = GetCurrentFightingBatIdx(m_totalBattleCount, isRunning);
  // Only another duel, or a change between running and not running, is worth a redraw.
  if (index == m_curBattleIdx && isRunning == m_curBatRunning) return;
  m_curBattleIdx = index, m_curBatRunning = isRunning;
  GenerateCurFighingInfos(m_curBattleIdx, m_famBattles, m_pastBattles);
  RefreshBattleInfos(m_pastBattles, false);
}

// --- Their rows, in the order in which they are made.

Ref<GameObject> FamilyBigWarReportUI::AddRow(const char* name) {
  return PubMethod::GetInstanceGObyPath(Str("FamilyBigWar/", name), m_root->Find("Grid_Reports"));
}

void FamilyBigWarReportUI::ClearTable() {
  for (auto row : m_reportTitleItemList) row->Destroy();
  for (auto row : m_reportItemList) row->Destroy();
  // Bare objects need the global Destroy; without the colons the name would mean this class's own
  // method.
  for (auto row : m_noBattleItemList) ::Destroy(row);
  if (m_resultBoard) ::Destroy(m_resultBoard);
  m_reportTitleItemList.Clear();
  m_reportItemList.Clear();
  m_noBattleItemList.Clear();
  m_resultBoard = nullptr;
}

// Rows that exist are filled again by position, and only missing ones are added, which is why
// Advance can leave the table standing. The row number runs on across family battles while j
// starts anew in each. With 3 duels in the first and 2 in the second, the second's opening duel
// has j 0 but row 3, and it is shown as fighting when m_curBattleIdx is 3 and that duel is
// running.
void FamilyBigWarReportUI::RefreshBattleInfos(const Battles& battleInfos, bool needClearTable) {
  if (needClearTable) ClearTable();
  int withoutBattle = 0, row = 0;
  for (int i = 0; i < battleInfos.Count(); ++i) {
    const auto& families = battleInfos[i];
    if (i == m_reportTitleItemList.Count())
      m_reportTitleItemList.Add(
          New<FamilyBigWarReportTitleItem>(AddRow("FamilyBigWarReportTitleItem"), this));
    auto title = m_reportTitleItemList[i];
    title->SetData(families);
    int count = families->AllBattles ? families->AllBattles.Count() : 0;
    // A pairing without duels has nothing to wait for, so its result comes at once, with a row
    // that says there was no battle.
    if (!count) {
      title->ShowResult();
      ShowNoBattle(withoutBattle++);
    }
    for (int j = 0; j < count; ++j, ++row) {
      if (row == m_reportItemList.Count())
        m_reportItemList.Add(New<FamilyBigWarReportItem>(AddRow("FamilyBigWarReportItem"), m_callback));
      bool isFighting = row == m_curBattleIdx && m_curBatRunning;
      m_reportItemList[row]->SetData(families->AllBattles[j], j, isFighting, families->CityId);
      // The list may still be short of the full number. With a BattleMaxCnt of 3 and 2 duels
      // listed, the title holds its result back, and it also waits while the third is being
      // fought.
      if (j + 1 == families->BattleMaxCnt && !isFighting) title->ShowResult();
    }
  }
  if (IsOver(battleInfos)) ShowWinner();
  // The layout is done a frame later. The screen may be destroyed in the meantime, hence the check
  // of m_root before the grid is touched.
  VornCore::GetInstance()->StartMyCoroutine({this, [this]() -> Task {
                                               co_await NextFrame();
                                               if (!m_root) co_return;
                                               m_root->Find("Grid_Reports")->Get<Layout>()->Reposition();
                                               auto view =
                                                   m_root->FindComponent<ScrollView>("ScrollView_Reports");
                                               view->ResetPosition();
                                               // While duels are left the view goes to the last
                                               // row; once the index has reached the total it stays
                                               // where the reset put it.
                                               if (m_curBattleIdx < m_totalBattleCount)
                                                 view->ShowLastOne(false);
                                             }});
}

void FamilyBigWarReportUI::ShowNoBattle(int index) {
  // The count starts at 0 on each refresh, so an index below the list's size means that this row
  // already stands.
  if (index == m_noBattleItemList.Count()) m_noBattleItemList.Add(AddRow("FamilyBigWarReportNoBattleItem"));
}

// The rows shown must hold all duels, and the last duel must have ended. With 5 duels that means
// index 5, or index 4 with nothing running.
bool FamilyBigWarReportUI::IsOver(const Battles& shown) const {
  if (FamilyBigWarDataHelper::GetTotalBattleCount(shown) != m_totalBattleCount) return false;
  return m_curBattleIdx == m_totalBattleCount ||
         (m_curBattleIdx == m_totalBattleCount - 1 && !m_curBatRunning);
}

void FamilyBigWarReportUI::ShowWinner() {
  if (!m_resultBoard) m_resultBoard = AddRow("FamilyBigWarReportResultItem");
  if (!m_famBattles || !m_famBattles.Count()) return;
  // The last family battle of the full list decides who is named: family 1 if its winner index
  // isn't 0, otherwise family 0.
  const auto& last = m_famBattles.Last();
  SetText(m_resultBoard, "Label_WinPlayer",
          last->WinnerIdx ? FamilyBigWarDataHelper::GetNameWithServer(last->FamilyName1, last->ServerId1)
                          : FamilyBigWarDataHelper::GetNameWithServer(last->FamilyName0, last->ServerId0));
}
