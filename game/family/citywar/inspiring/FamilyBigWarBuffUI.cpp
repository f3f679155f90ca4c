/*
 * Shows how far a town's team has been inspired, its power, and this week's ranking. Items are
 * made one by one over the places that Grid_Buffs already holds, and are kept from then on;
 * InitBuffs fills them and stores the town. While that town is set, UpdateSec keeps asking the
 * system for news of it, until OnBack sets it to 0. Update only drives the counting number, which
 * exists from the first ShowFightValueChange until OnBack or Destroy.
 */
#include "game/family/citywar/inspiring/FamilyBigWarBuffUI.h"

#include "abi/ActivityEnums.h"
#include "abi/CityWarRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "game/family/citywar/reports/WarRanking.h"
#include "game/guide/GuideSys.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/native/Client.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/FightingValueChangeUI.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/SystemWindowTypes.h"
#include "game/ui/widgets/UISpriteLabel.h"

using namespace Widgets;

void FamilyBigWarBuffRecordItem::SetData(const Text& recordLog) {
  if (m_root) m_root->Get<Label>()->SetText(recordLog);
}

FamilyBigWarBuffUI::FamilyBigWarBuffUI(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback)
    : UIWarBase(go),
      m_callback(callback),
      m_weekRankItems(
          CellsOf<UIBase>(m_root->Find("Grid_WeekRank"), "FamilyBigWar/FamilyBigWarInspireWeekRankItem")) {
  // The action is copied into the handler, since the parameter of bind is gone long before a
  // button is pressed.
  auto bind = [this](const char* name, auto action) {
    VNCommonFunc::AddBtnMsg(m_root, name, {this, [action] { action(); }});
  };
  bind("Btn_Back", [this] { OnBack(); });
  bind("Btn_Help", [this] { OnHelp(); });
  bind("Btn_AddGod", [] {
    PublicDialogSys::GetInstance()->ShowSysTypeDialog(ESysTypeDialog::MoneyToCoin);
    GuideSys::ExcuteNextGuide();
  });
  bind("Btn_AddDiamond", [] { GoTo(GameClient::ELimitSystemType_Charge); });
}

void FamilyBigWarBuffUI::OnBack() {
  if (m_fightNumValueChange) m_fightNumValueChange->Destroy();
  m_fightNumValueChange = nullptr;
  // With 0 here UpdateSec asks for nothing more until InitBuffs names a town again.
  m_townID = 0;  // the team may have changed when one comes back
  Enable(false);
}

void FamilyBigWarBuffUI::OnHelp() {
  NPCWordInstructionDialog::GetInstance()->ShowExplain("FamilyBigWarBuff", nullptr);
}

void FamilyBigWarBuffUI::Destroy() {
  if (m_fightNumValueChange) m_fightNumValueChange->Destroy();
  m_fightNumValueChange = nullptr, m_callback = nullptr;
  m_buffItems.Clear();
  UIWarBase::Destroy();
}

// --- What is inspired. The tree holds the places already.

Ref<FamilyBigWarBuffItem> FamilyBigWarBuffUI::MakeItem(Ref<GameObject> go) {
  return New<FamilyBigWarBuffItem>(go, m_callback);
}

// The list grows only at its end, so callers must go up from 0: with two items, 2 makes the third,
// but 3 would reach past the list. The index must also have a child in the grid. An item that
// LayOut had hidden is switched on again.
Ref<FamilyBigWarBuffItem> FamilyBigWarBuffUI::ItemAt(int index) {
  if (index == m_buffItems.Count()) {
    m_buffItems.Add(MakeItem(m_root->Find("Grid_Buffs")->Child(index)));
    m_buffItems[index]->InitUI(index);
  }
  m_buffItems[index]->Enable(true);
  return m_buffItems[index];
}

// With four items made and a count of 3, only the item at index 3 is hidden. The list also scrolls
// back to its start each time.
void FamilyBigWarBuffUI::LayOut(int count) {
  for (int i = count; i < m_buffItems.Count(); ++i) m_buffItems[i]->Enable(false);
  m_root->FindComponent<Grid>("Grid_Buffs")->Reposition();
  m_root->FindComponent<ScrollView>("ScrollView_Buffs")->ResetPosition();
}

void FamilyBigWarBuffUI::InitUI() {
  int count = m_root->Find("Grid_Buffs")->ChildCount();
  // ItemAt sets up only an item that it has just made; the call here also sets up those that were
  // there before.
  for (int i = 0; i < count; ++i) ItemAt(i)->InitUI(i);
  LayOut(count);
}

void FamilyBigWarBuffUI::InitBuffs(const List<int>& buffDataList, int townID) {
  // Kept even when no list comes, so that UpdateSec can ask for this town.
  m_townID = townID;
  if (!buffDataList) return;
  // Values without a place in the tree are left out: five values for four places fill four.
  int count = std::min(buffDataList.Count(), m_root->Find("Grid_Buffs")->ChildCount());
  for (int i = 0; i < count; ++i) ItemAt(i)->RefreshData(buffDataList[i]);
  LayOut(count);
}

void FamilyBigWarBuffUI::UpdateSec() {
  constexpr float interval = 10;
  // Calls are counted only while CheckUpdate agrees. The first ten return here, the eleventh gets
  // through and starts the count again.
  if (!CheckUpdate() || ++m_reqTimer <= interval) return;
  m_reqTimer = 0;
  if (m_townID >= 1 && m_callback) m_callback->ReqInspireInfo(m_townID);
}

// --- The team's power.

void FamilyBigWarBuffUI::RefreshFightValue(std::int64_t fightValue) {
  m_root->FindComponent<UISpriteLabel>("Label_FightValue")->SetText(Str(fightValue));
}
Text FamilyBigWarBuffUI::GetFightValue() const {
  return m_root->FindComponent<UISpriteLabel>("Label_FightValue")->GetText();
}

void FamilyBigWarBuffUI::ShowFightValueChange(std::int64_t last, std::int64_t now, float seconds) {
  // The animation takes int, so a larger power is cut: 3,000,000,000 is shown as 2,147,483,647.
  constexpr std::int64_t most = std::numeric_limits<int>::max();
  if (!m_fightNumValueChange) m_fightNumValueChange = New<FightingValueChangeUI>();
  int from = static_cast<int>(std::min(last, most));
  m_fightNumValueChange->PlayerLerper(from, static_cast<int>(std::min(now, most)), seconds, from);
}

void FamilyBigWarBuffUI::Update(double time) {
  if (m_fightNumValueChange && CheckUpdate()) m_fightNumValueChange->Update(time);
}

// --- Who inspired most this week.

void FamilyBigWarBuffUI::RefreshWeekRank(const Ref<PFamwarFamilyInspireRank>& inspireRank) {
  // An answer without a list leaves the ranking that is on show as it is.
  if (!inspireRank || !inspireRank->AllList) return;
  auto inspirers = List<Inspirer>::New();
  for (const auto& one : inspireRank->AllList) inspirers.Add({one->PlayerName, one->Merit});
  ShowWeekRank(inspirers);
}

void FamilyBigWarBuffUI::ShowWeekRank(const List<Inspirer>& inspirers, bool hasServers) {
  constexpr float besideServers = 72;
  // Places follow the order in which the rows are filled; nothing is sorted here, and equal merits
  // still get different places.
  int rank = 0;
  auto fill = [&](UIBase& row, const Inspirer& inspirer) {
    ShowWarRank(row.GetRoot(), ++rank, {"Label_PlayerName", "Label_Cont"});
    Widgets::SetName(row.GetRoot(), "Label_PlayerName", inspirer.name);
    SetText(row.GetRoot(), "Label_Cont", Str(inspirer.merit));
    auto merit = row.GetRoot()->Find("Label_Cont");
    // Only x is moved to make room for the longer names; the height stays as the tree has it.
    if (hasServers) merit->SetLocalPosition({besideServers, merit->LocalPosition().y, 0});
  };
  // It comes again every few seconds, and stays where one reads it.
  m_weekRankItems.Count() ? m_weekRankItems.Update(inspirers, fill) : m_weekRankItems.Show(inspirers, fill);
}
