/*
 * Connects the buildings page with the server: it opens the page, refills it, sends requests to
 * raise a level and shows their outcome. Fill builds new data for the chosen page and then sets
 * the red points on tabs and items. The hall and the other buildings share one answer event, so
 * m_elementType remembers whether a building's request is pending. The queries CanBuild and
 * GetItemDates read only client data and tables.
 */
#include "game/family/buildings/FamilyBulidMgrSys.h"

#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/family/buildings/FamilyBulidMgrSysUI.h"
#include "game/family/buildings/FamilyLevelUpDataMap.h"
#include "game/family/hall/FamilySysChamberUI.h"
#include "game/family/hall/FamilyTables.h"
#include "game/native/config/FamilyData.h"
#include "game/native/events/FamilyEvents.h"
#include "game/ui/Say.h"

using GameClient::game_client_;

FamilyBulidMgrSys::FamilyBulidMgrSys() {
  On(ServerEvents::handleFamilyLevUpRsp, &FamilyBulidMgrSys::OnLevelUp);
}

void FamilyBulidMgrSys::Destroy() {
  ServerListener::Destroy();
  Leave();
}

void FamilyBulidMgrSys::Leave() {
  if (m_ui) std::exchange(m_ui, nullptr)->Destroy();
  // Forgets a pending request, so that after the page is opened again an answer about the hall is
  // not taken for that building's.
  m_elementType = FamilyFuncType::Max;
}

void FamilyBulidMgrSys::Enter() {
  if (m_ui) return;
  m_ui = New<FamilyBulidMgrSysUI>(this);
  // The page and its type are set before Fill is registered, because Fill reads both.
  m_type = FamilyFuncType::Chamber;
  Follow(m_ui->GetRoot(), {this, &FamilyBulidMgrSys::Fill});
  VornCore::HandleGMCmd("familyActiveData");
}

void FamilyBulidMgrSys::ShowUI(bool active) {
  if (m_ui) m_ui->Enable(active);
}

void FamilyBulidMgrSys::Fill() {
  // SetData comes first, as it fills the list whose items get their red points below.
  m_ui->SetData(New<FamilyBulidMgrData>(m_type));
  for (FamilyFuncType page : {FamilyFuncType::WorkShop, FamilyFuncType::Welfare}) {
    for (const auto& item : GetItemDates(page)) m_ui->SetRetPoint(item->m_giftType, item->m_redActive);
    m_ui->SetRetPoint(page, CanBuild(page));
  }
  m_ui->SetRetPoint(FamilyFuncType::Chamber, CanBuild(FamilyFuncType::Chamber));
}

List<Ref<WorkShopItemData>> FamilyBulidMgrSys::GetItemDates(FamilyFuncType page) {
  // Welfare buildings carry 1 in m_count and workshop ones 2; any other page stays at 0 and gets
  // an empty list.
  int group = page == FamilyFuncType::Welfare ? 1 : page == FamilyFuncType::WorkShop ? 2 : 0;
  auto items = List<Ref<WorkShopItemData>>::New();
  auto table = VNLocalDataManager::GetLocalDataMap<FamilyLevelUpDataMap>();
  if (!table || !group) return items;
  for (auto [type, row] : table->GetAllFamilyActive()) {
    if (row->m_count == group) items.Add(New<WorkShopItemData>(type));
  }
  return items;
}

bool FamilyBulidMgrSys::CanBuild(FamilyFuncType page) {
  if (page == FamilyFuncType::Chamber) return New<FamilyBulidMgrData>(page)->m_canLevelUp;
  // One building that can be raised is enough to mark its whole page.
  return static_cast<bool>(GetItemDates(page).Find([](const auto& item) { return item->m_redActive; }));
}

// --- What the screen asks for.

void FamilyBulidMgrSys::FamilyBuildType(FamilyFuncType page) {
  m_type = page;
  Fill();
}

void FamilyBulidMgrSys::BuildLevelUp(bool canLevelUp, int coinCost, int stoneCost) {
  int highest = GameClient::getFamilyBuildMaxLev(GameClient::enum_family_build_main);
  if (canLevelUp) return m_ui->ShowDialog({this, &FamilyBulidMgrSys::SubmitBtnCall}, coinCost, stoneCost);
  // The reasons are tried in order: highest level first, then 681 if the post has the right and
  // something else is lacking, or 680 if it has not. A player without a post is told nothing.
  auto family = game_client_->family_data_;
  if (family && family->lev_ >= highest) return Toast(679);  // "The hall is at its highest level"
  if (auto post = FamilySysRankLimitDataMap::OfPlayer()) Toast(post->m_chamberLevUp ? 681 : 680);
}

void FamilyBulidMgrSys::SubmitBtnCall() {
  VornCore::HandleGMCmd(Str("familyLevUp ", ToInt(m_type)));
}

void FamilyBulidMgrSys::ElementLevelUp(FamilyFuncType elementType, BuildDef type) {
  // Noted before sending, so that OnLevelUp knows which building the answer concerns.
  m_elementType = elementType;
  VornCore::HandleGMCmd(Str("familyLevUp ", ToInt(type)));
}

// What was refused only brings the figures up to date.
void FamilyBulidMgrSys::OnLevelUp(std::int32_t ret) {
  if (!m_ui) return;
  // Read and reset in one step, so each note serves a single answer; Max means that the hall was
  // raised.
  auto element = std::exchange(m_elementType, FamilyFuncType::Max);
  if (element != FamilyFuncType::Max) {
    auto data = New<WorkShopItemData>(element);
    m_ui->SucShowItemUI(data);
    // An answer of 0 is success. The client's data is taken to hold the new level already, so a
    // level of 5 is shown as a rise from 4 to 5.
    if (!ret) m_ui->ShowResult(694, data->m_curLev - 1, 695, data->m_curLev);
    return;
  }
  // Must come before ShowResult, since HideDialog closes the result panel too.
  m_ui->HideDialog();
  if (ret) return;
  int level = game_client_->family_data_->lev_;
  m_ui->ShowResult(692, level - 1, 693, level);
}
