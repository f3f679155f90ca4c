/*
 * Shows the holders of the towns of one quality as a strip to be dragged, with a ranking window
 * for a single town. InitUI or a tab asks the callback for the data; SetData clears the strip and
 * starts a coroutine that makes the first cells, one a frame. Dragging moves the parent object and
 * shifts a window of five cells along the town list, destroying those that leave and making those
 * that enter. The cells use five places for figures in the render manager, chosen by the town's
 * index modulo five.
 */
#include "game/family/citywar/reports/FamilyBigWarSettleTopUI.h"

#include "abi/CityWarRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/TweenAlpha.h"
#include "game/core/VornCore.h"
#include "game/family/citywar/FamilyBigWarDataHelper.h"
#include "game/family/citywar/FamilyBigWarDataHolder.h"
#include "game/family/citywar/reports/FamilyBigWarNormalRenderMgr.h"
#include "game/family/citywar/reports/FamilyBigWarSettleTopItem.h"
#include "game/family/citywar/reports/WarRanking.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/RotateViewPlayer.h"

using namespace Widgets;
using VNCommonFunc::AddBtnMsg;

constexpr int cellsAtOnce = 5;
constexpr float cellWidth = 300;

struct Tab {
  const char* name;
  ETownQuality quality;
};
static constexpr Tab tabs[] = {{"Toggle_PurpleTown", ETownQuality::ePurple},
                               {"Toggle_BlueTown", ETownQuality::eBlue}};

// --- The families that held one town.

FamilyBigWarSettleTopRank::FamilyBigWarSettleTopRank(Ref<GameObject> go)
    : UIBase(go),
      m_rankItems(CellsOf<UIBase>(m_root->Find("Grid_RankList"), "FamilyBigWar/SettleTopRankItem")) {
  for (const char* name : {"Background", "Btn_CloseRank"})
    AddBtnMsg(m_root, name, {this, [this] { Enable(false); }});
}

void FamilyBigWarSettleTopRank::SetData(const Text& townName,
                                        const List<Ref<PFamWarSettleInfo>>& settleInfoList) {
  SetText(m_root, "Label_RankTitle", Lang(10389, {townName}));  // "Ranking of {0}"
  int rank = 0;
  m_rankItems.Show(settleInfoList, [&](UIBase& cell, const Ref<PFamWarSettleInfo>& info) {
    auto row = cell.GetRoot();
    // The rank is counted before the check, so a missing entry uses up its number and those after
    // it keep theirs.
    ++rank;
    if (!info) return;
    ShowWarRank(row, rank, {"Label_FamName", "Label_PlayerName", "Label_OccTime"});
    Widgets::SetName(row, "Label_FamName", info->FamilyName);
    Widgets::SetName(row, "Label_PlayerName", info->PresidentName);
    SetText(row, "Label_OccTime", PubMethod::Span(FamilyBigWarDataHelper::GetRealOccupyTownTime(info)));
  });
}

// --- The screen.

FamilyBigWarSettleTopUI::FamilyBigWarSettleTopUI(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback)
    : UIWarBase(go),
      m_callback(callback),
      m_settleTopParent(m_root->Find("SettleTopInfoParent")),
      m_settleTopParentInitPos(m_settleTopParent->LocalPosition()) {
  for (const Tab& tab : tabs) {
    auto object = m_root->Find(tab.name);
    if (!object) continue;
    SetText(object, "Label_TabName", FamilyBigWarDataHelper::GetTownQualityName(tab.quality));
    AddBtnMsg(object, {this, [=, this] { ReqQualityTownSettleInfo(tab.quality, false); }},
              VNCommonFunc::Trigger::OnClick, AudioType::TabChange);
  }
  AddBtnMsg(m_root, "Btn_Back", {this, [this] { Enable(false); }});
  BindHelp(m_root, "Btn_Help", "FamilyBigWarSettleTop");
  m_root->Find("SettleTopInfoParent_Dragger")->GetOrAdd<RotateTexture>()->OnDragAction = {
      this, &FamilyBigWarSettleTopUI::OnDragPanel};
  Reset();
}

void FamilyBigWarSettleTopUI::Enable(bool enable) {
  if (!m_root) return;
  if (m_normalRenderMgr) m_normalRenderMgr->Show(enable);
  if (!enable) Reset();
  UIWarBase::Enable(enable);
}

void FamilyBigWarSettleTopUI::Destroy() {
  if (!m_root) return;
  DestoryCells();
  if (m_normalRenderMgr) m_normalRenderMgr->Destroy();
  m_normalRenderMgr = nullptr, m_callback = nullptr;
  UIWarBase::Destroy();
}

void FamilyBigWarSettleTopUI::Reset() {
  for (const char* name : {"Arrow_Left", "Arrow_Right"}) Widgets::Show(m_root, name, false);
  m_moveDelta = 0;
  m_settleTopParent->SetLocalPosition(m_settleTopParentInitPos);
  DestoryCells();
}

// --- The rankings.

void FamilyBigWarSettleTopUI::InitUI() {
  // Hiding the screen destroys the cells but keeps m_cityTopAllData, so the first tab's quality
  // may still count as shown. Without the force nothing would be asked for then, and the strip
  // would stay empty.
  ReqQualityTownSettleInfo(tabs[0].quality, true);
  for (const Tab& tab : tabs) {
    // The loop goes by reference, so the address is that of the array's own element and equals
    // tabs only for the first one.
    if (auto toggle = m_root->FindComponent<Toggle>(tab.name)) toggle->SetValue(&tab == tabs);
  }
}

void FamilyBigWarSettleTopUI::ReqQualityTownSettleInfo(ETownQuality quality, bool forceReq) {
  bool isShown = m_cityTopAllData && m_cityTopAllData->CityType == ToInt(quality);
  if (m_callback && (forceReq || !isShown)) m_callback->ReqFamwarSettleTopList(quality);
}

void FamilyBigWarSettleTopUI::SetData(const Ref<FamwarCityTopAll>& cityTopAll) {
  Reset();
  m_cityTopAllData = cityTopAll;
  if (cityTopAll) {
    m_qualityTownDataList = Holder()->GetTownCsvDataListByQuality(cityTopAll->CityType);
    GenerateCells();
    ChangeArrowStatus();
  }
}

void FamilyBigWarSettleTopUI::ShowRankList(Ref<FamwarCityTop> top) {
  if (!top->TopList) return;
  if (!m_settleTopRankUI) m_settleTopRankUI = New<FamilyBigWarSettleTopRank>(m_root->Find("SettleTopList"));
  m_settleTopRankUI->Enable(true);
  m_settleTopRankUI->SetData(Holder()->GetTownNameByTownID(top->City), top->TopList);
}

void FamilyBigWarSettleTopUI::UpdateSec() {
  if (!CheckUpdate()) return;
  for (auto cell : m_settleTopCellList) {
    // Slots outside the window, or not yet reached by the coroutine, are empty.
    if (cell) cell->UpdateSec();
  }
}

// --- The towns, of which those in the window exist. They come one by one, since figures take their time.

void FamilyBigWarSettleTopUI::GenerateCells() {
  constexpr int cellsInSight = 4;
  int count = m_qualityTownDataList.Count();
  m_settleTopCellList = m_settleTopCellList.New(count);
  m_firstDisplayCellIndex = 0;
  // Four cells fit in sight, so 10 towns can be dragged by (10 - 4) * 300 = 1800, and four or
  // fewer not at all.
  m_width = static_cast<float>(std::max(count - cellsInSight, 0)) * cellWidth;
  m_generateCellsCoroutine =
      VornCore::GetInstance()->StartMyCoroutine({this, &FamilyBigWarSettleTopUI::GenerateCellsOneByOne});
}

Task FamilyBigWarSettleTopUI::GenerateCellsOneByOne() {
  for (int i = 0; i < cellsAtOnce; ++i) {
    co_await NextFrame();
    // The first index is read again after each wait, since a drag may have moved the window. The
    // check for an empty slot keeps a cell from being made twice if StepWindow got there first.
    int index = m_firstDisplayCellIndex + i;
    if (index < m_settleTopCellList.Count() && !m_settleTopCellList[index]) GenerateCellByIdx(index);
  }
}

void FamilyBigWarSettleTopUI::GenerateCellByIdx(int index) {
  constexpr float firstX = -448;
  auto town = m_qualityTownDataList[index];
  // Five neighbouring indices give five different places, so no two cells in the window share a
  // figure. Index 7 gets place 2, as index 2 did, and stands at x = 7 * 300 - 448 = 1652.
  int place = index % cellsAtOnce;
  if (!m_normalRenderMgr) m_normalRenderMgr = New<FamilyBigWarNormalRenderMgr>();
  auto go = PubMethod::GetInstanceGObyPath("FamilyBigWar/SettleTopItem", m_settleTopParent);
  go->SetLocalPosition({static_cast<float>(index) * cellWidth + firstX, 0, 0});
  go->SetName(Str("SettleTopItem", place));
  auto top = Holder()->GetCityTopInfo(town->townID);
  // A town without a ranking gets no figure. Its item hides the picture, so whatever this place
  // held before isn't seen.
  if (top) m_normalRenderMgr->CreatePlayer(place, top->PresidentInfo[0], town->quality);
  auto cell = New<FamilyBigWarSettleTopItem>(
      go, Callback<Ref<FamwarCityTop>>{this, &FamilyBigWarSettleTopUI::ShowRankList});
  cell->SetData(town, top);
  cell->SetRoleRenderTex(m_normalRenderMgr->GetRenderTexByIdx(place));
  m_settleTopCellList[index] = cell;
}

void FamilyBigWarSettleTopUI::DestoryCells() {
  // The coroutine is stopped first, or one begun for the old list could run on and fill slots of
  // the next.
  VornCore::GetInstance()->StopCoroutine(std::exchange(m_generateCellsCoroutine, 0));
  for (auto cell : m_settleTopCellList) {
    if (cell) cell->Destroy();
  }
  m_settleTopCellList.Clear();
}

// --- Dragging.

void FamilyBigWarSettleTopUI::OnDragPanel(float deltaX) {
  Vec3 position = m_settleTopParent->LocalPosition();
  float start = m_settleTopParentInitPos.x;
  float x = std::clamp(position.x + deltaX, start - m_width, start);
  // Only the distance really moved is counted, so pulling against either end doesn't shift the
  // window.
  m_moveDelta += x - position.x;
  position.x = x;
  m_settleTopParent->SetLocalPosition(position);
  // m_moveDelta is the strip's offset from its start plus 300 for each town the window has
  // advanced. Dragged 310 to the left from the start, it is -310: the window goes to index 1 and
  // -10 is left. Dragged 20 back, it becomes 10, so the window returns to index 0 and -290 is
  // left.
  if (m_moveDelta > 0) {
    StepWindow(-1);
  } else if (m_moveDelta <= -cellWidth) {
    StepWindow(1);
  }
  ChangeArrowStatus();
}

void FamilyBigWarSettleTopUI::StepWindow(int step) {
  m_firstDisplayCellIndex += step;
  m_moveDelta += cellWidth * static_cast<float>(step);
  // Those that leave go first: who comes takes the place of their figure.
  for (int i = 0; i < m_settleTopCellList.Count(); ++i) {
    bool isInside = i >= m_firstDisplayCellIndex && i < m_firstDisplayCellIndex + cellsAtOnce;
    if (isInside || !m_settleTopCellList[i]) continue;
    m_settleTopCellList[i]->Destroy();
    m_settleTopCellList[i] = nullptr;
  }
  // Near the end the window reaches past the list and is cut off. With 10 towns and the window at
  // 6 it covers 6 to 10, but only 6 to 9 exist.
  for (int i = std::max(m_firstDisplayCellIndex, 0);
       i < std::min(m_firstDisplayCellIndex + cellsAtOnce, m_settleTopCellList.Count()); ++i) {
    if (!m_settleTopCellList[i]) GenerateCellByIdx(i);
  }
}

void FamilyBigWarSettleTopUI::ChangeArrowStatus() {
  auto left = m_root->Find("Arrow_Left"), right = m_root->Find("Arrow_Right");
  if (!left || !right) return;
  float x = m_settleTopParent->LocalPosition().x, start = m_settleTopParentInitPos.x;
  bool appears = false;
  auto show = [&](const Ref<GameObject>& arrow, bool isShown) {
    appears = appears || (isShown && !arrow->IsActive());
    arrow->SetActive(isShown);
  };
  // The left arrow shows while the strip can still move left, the right one once it has left its
  // start. With a width of 0 neither does.
  show(left, x > start - m_width);
  show(right, x < start);
  // When an arrow newly appears, the fades of both start over together; otherwise a drag leaves
  // them running.
  if (!appears) return;
  for (const auto& arrow : {left, right}) {
    if (auto tween = arrow->Get<TweenAlpha>()) tween->PlayForward(), tween->ResetToBeginning();
  }
}
