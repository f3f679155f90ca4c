/*
 * Fills the hall's pages of functions and activities with the same kind of row and opens what a
 * row offers. A press goes to OnOpen, which tells the reason if the row is grey and otherwise goes
 * on to OpenFunction or OpenActivity, depending on the row's page. Activities start grey:
 * ShowSystems settles those listed in Systems(), and ShowRedPoint the others. Until then their
 * buttons only answer with a toast.
 */
#include "game/family/functions/FamilyGiftListUI.h"

#include "abi/ActivityEnums.h"
#include "abi/FamilyRecords.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/family/buildings/FamilyLevelUpDataMap.h"
#include "game/family/functions/FamilySalaryUI.h"
#include "game/family/hall/FamilyExpelHandleMgr.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/family/hall/FamilySysInfoConfig.h"
#include "game/family/warehouse/FamilyWareHouseSys.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using Widgets::SetSprite;
using Widgets::SetText;
using Widgets::Show;

namespace {

// True when the family has come so far; else a toast of two texts says where it must be, if that is known.
bool IsOpenFor(FamilyFuncType type, int what, int when) {
  auto table = VNLocalDataManager::GetLocalDataMap<FamilyLevelUpDataMap>();
  auto row = table ? table->GetFamilyLevelUpData(type) : nullptr;
  auto family = GameClient::game_client_->family_data_;
  // Without the row or the family there is no level to name, so the refusal is silent.
  if (!row || !family) return false;
  // The limit itself is enough: with a limit of 5, level 5 opens and level 4 gets the toast.
  if (family->lev_ >= row->m_limitLevel) return true;
  Toast(Str(Lang(what), Lang(when, {row->m_limitLevel})));
  return false;
}

// Only the shop and the red packets are checked against the family's level here; salary and
// donation open directly. Types without a case do nothing.
void OpenFunction(FamilyGiftType type) {
  switch (type) {
    case FamilyGiftType::Shop:
      if (IsOpenFor(FamilyFuncType::Shop, 864, 865)) VornCore::HandleGMCmd("enterShop");
      return;
    case FamilyGiftType::Salary:
      return FamilySalaryUI::GetInstance()->openUI();
    case FamilyGiftType::Donate:
      return FamilyWareHouseSys::GetInstance()->Enter();
    case FamilyGiftType::FamilyRedPacket:
      if (IsOpenFor(FamilyFuncType::RedPacketCoin, 866, 867))
        GoTo(New<ChangeSysPara>(ESubSys::FamilyRedPacket));
      return;
    default:
      return;
  }
}

// What is open to whoever has come so far, whatever the family does today.
const Map<FamilyGiftType, ELimitSystemType>& Systems() {
  // A type listed here is opened by its system, refused by that system's check, and greyed by
  // ShowSystems instead of ShowRedPoint. Adding one changes all three.
  static const Map<FamilyGiftType, ELimitSystemType> systems = {
      {FamilyGiftType::South, ELimitSystemType_FamilySouth},
      {FamilyGiftType::FamilyWar, ELimitSystemType_FamilyWar},
      {FamilyGiftType::CityWar, ELimitSystemType_FamWar},
      {FamilyGiftType::CrossWar, ELimitSystemType_FamCrossWar}};
  return systems;
}

// Why it can't be opened; "" when it can.
Text RefusalOf(const FamilyGiftData& row) {
  if (!Systems().Contains(row.m_giftType)) return "";
  return PubMethod::CheckSysOpenWithWarningString(Systems()[row.m_giftType], true, true);
}

void OpenActivity(const FamilyGiftData& row) {
  auto walkTo = [&](const Text& somebody) {
    FamilySysChamber::GetInstance()->GiftBtnHandle(row.m_type, somebody);
  };
  // Asked first, so a type in the map never reaches the switch below.
  if (Systems().Contains(row.m_giftType)) {
    GoTo(Systems()[row.m_giftType]);
    return;
  }
  switch (row.m_giftType) {
    case FamilyGiftType::GodBless:
    case FamilyGiftType::GodRobber:  // all over the hall, with nobody to walk to
      return walkTo("");
    case FamilyGiftType::Fete:
      return FamilyExpelHandleMgr::GetInstance()->EnterPrayer();
    case FamilyGiftType::Slots:
      return PubMethod::ChangeSys(New<ChangeSysPara>(true, ESubSys::Slots));
    // Whatever has no case of its own is reached by walking to the one who offers it.
    default:
      return walkTo(row.m_npcName);
  }
}

// Makes the page's rows once, from the table. The methods below then change only their grey look
// and their red point.
CellPool<FamilyGiftInfo> RowsIn(const Ref<GameObject>& page, FamilyGiftData::Page kind, bool areGrey) {
  auto rows = CellsOf<FamilyGiftInfo>(page->Find("GiftList"), "FamilySys/FamilySysChamber/GiftInfo");
  rows.Show(FamilyGiftDataMap::RowsOf(kind),
            [=](FamilyGiftInfo& row, const Ref<FamilyGiftData>& data) { row.SetData(data, areGrey); });
  return rows;
}

}  // namespace

// --- A row.

FamilyGiftInfo::FamilyGiftInfo(Ref<GameObject> row) : UIBase(row) {
  VNCommonFunc::AddBtnMsg(row, "Button_Open", {this, [this] { OnOpen(); }});
  ShowRedPoint(false);
}

void FamilyGiftInfo::SetData(const Ref<FamilyGiftData>& data, bool grayBg) {
  m_data = data;
  Show(m_root, "Button_Open", data->m_showBtn);
  SetSprite(m_root, "Sprite_Icon", data->m_icon);
  SetText(m_root, "Label_Name", data->m_name);
  SetText(m_root, "Label_Content", data->m_content);
  SetText(m_root->Find("Button_Open"), "Label", data->m_btnName);
  // Donate is exempt from the grey start, though a later SetBtnBgActive can still grey it.
  SetBtnBgActive(grayBg && data->m_giftType != FamilyGiftType::Donate);
}

void FamilyGiftInfo::SetBtnBgActive(bool grayBg) {
  // More than a look: OnOpen reads this flag to decide between opening and refusing.
  m_grayBg = grayBg;
  LookUsable(m_root->Find("Button_Open")->Find("Sprite"), !grayBg, "button4");
}

void FamilyGiftInfo::ShowRedPoint(bool active) {
  Show(m_root, "Sprite_Point", active);
}

void FamilyGiftInfo::OnOpen() {
  // The table's own tip goes first; only when it is empty is the system asked for its reason.
  if (m_grayBg) return Toast(m_data->m_grayTips.IsEmpty() ? RefusalOf(*m_data) : m_data->m_grayTips);
  // A reference of its own keeps the record alive while it is being opened, even if the row is
  // given other data or goes away.
  Ref<FamilyGiftData> data = m_data;
  bool isActivity = data->m_toggleType == FamilyGiftData::Activities;
  isActivity ? OpenActivity(*data) : OpenFunction(data->m_giftType);
}

// --- The pages.

FamilyGiftListUI::FamilyGiftListUI(Ref<GameObject> page)
    : UIBase(page), m_list(RowsIn(page, FamilyGiftData::Functions, false)) {}

// Grey and red point are set separately, so a row can be closed and still bear a point. A type
// without a row on this page changes nothing.
void FamilyGiftListUI::ShowItemPoint(bool waits, FamilyGiftType type, bool isOpen) {
  for (int i = 0; i < m_list.Count(); ++i) {
    if (m_list[i]->Data()->m_giftType != type) continue;
    m_list[i]->SetBtnBgActive(!isOpen);
    m_list[i]->ShowRedPoint(waits);
  }
}

FamilyActivityListUI::FamilyActivityListUI(Ref<GameObject> page)
    : UIBase(page), m_list(RowsIn(page, FamilyGiftData::Activities, true)) {}

// Both tables know an activity by who offers it.
void FamilyActivityListUI::ShowRedPoint(bool waits, FamilyFuncType type, bool isOpen) {
  // Leads from the type to a name and from the name to the row. If the type isn't in the table,
  // the loop doesn't run at all.
  auto table = VNLocalDataManager::GetLocalDataMap<FamilySysInfoConfig>();
  auto info = table ? table->GetFamilySysInfo(type) : nullptr;
  for (int i = 0; info && i < m_list.Count(); ++i) {
    if (m_list[i]->Data()->m_npcName != info->m_npcName) continue;
    m_list[i]->ShowRedPoint(waits);
    // The rows of Systems() keep the grey that ShowSystems gave them; only their red point changes
    // here.
    if (!Systems().Contains(m_list[i]->Data()->m_giftType)) m_list[i]->SetBtnBgActive(!isOpen);
    // Stops at the first match, so a second row with the same name would stay as it is.
    return;
  }
}

void FamilyActivityListUI::ShowSystems() {
  for (int i = 0; i < m_list.Count(); ++i) {
    const FamilyGiftData& row = *m_list[i]->Data();
    // Any text of refusal makes the row grey, and an empty one frees it. The check is made afresh
    // at each call, so this must be called again for a newly opened system to show.
    if (Systems().Contains(row.m_giftType)) m_list[i]->SetBtnBgActive(!RefusalOf(row).IsEmpty());
  }
}
