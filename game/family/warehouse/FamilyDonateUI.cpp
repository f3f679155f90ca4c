/*
 * Runs the donation screen: the stores, three ways to donate, a row of chests and the log. Fill
 * rebuilds the figures from the client's state, while the chests and the log are handed in from
 * outside through SetChestData and SetDonateLog. A press on a donate button keeps that card's
 * figures in m_given before the owner is asked to donate, and ShowRewardDialog later reads them
 * from there.
 */
#include "game/family/warehouse/FamilyDonateUI.h"

#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/Slider.h"
#include "game/activities/common/ChestItemData.h"
#include "game/activities/common/TaskRewardsPanel.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/family/warehouse/FamilyWareHouseSys.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using VNCommonFunc::AddBtnMsg;
using Widgets::SetText;

// --- A way to donate.

void FamilyDonateItem::SetData(const Ref<FamilyDonateItemData>& data) {
  // Kept for the donate button, whose handler takes the kind and the figures from it.
  m_data = data;
  SetText(m_root, "Label_Coin", data->m_cost);
  SetText(m_root, "Contrib", Str(data->m_contr_count));
  SetText(m_root, "HuFu", Str(data->m_hufu_count));
  SetText(m_root, "Coin", Str(data->m_coin_count));
  SetText(m_root, "FeteCoin", Str(data->m_feteCoin_count));
  LookUsable(m_root->Find("Button_Donate"), !data->m_noTime, "button4");
}

// --- The screen.

FamilyDonateUI::FamilyDonateUI(FamilyWareHouseSys* owner)
    : UIBase(Text("FamilyWareHouseSys/FamilyDonateSys")),
      m_owner(owner),
      m_logGo(PubMethod::GetInstanceGObyPath("FamilyWareHouseSys/DonateLog", m_root)),
      m_logRows(CellsOf<UIBase>(m_logGo->Find("Grid"), "FamilyWareHouseSys/DonateLogItem")) {
  // Sends the version of the log that was last shown, or -1 if there was none yet.
  AddBtnMsg(m_root, "Button_ShowDonateLog", {this, [this] { m_owner->ClickLog(m_logVer); }});
  AddBtnMsg(m_root->Find("Button_Close"), {owner, [=] { owner->Close(); }});
  AddBtnMsg(m_root, "Btn_AddGod", {owner, [=] { owner->AddCoin(); }});
  AddBtnMsg(m_root, "Btn_AddDiamond", {owner, [=] { owner->AddDiamond(); }});
  AddBtnMsg(m_root, "Button_GoUpLev", {this, [this] { GoUpLevel(); }});
  BindHelp(m_root, "IntroduceBtn", "Sys_Donate");
  for (const char* name : {"Button_Close", "Button_Background"})
    AddBtnMsg(m_logGo, name, {this, [this] { m_logGo->SetActive(false); }});
  m_logGo->SetActive(false);

  // The order is part of the meaning: Fill turns a card's index into its FamilyDonateItemType, so
  // the first name must be the card of the first kind.
  for (const char* name : {"CoinDonate_Coin", "CoinDonate_Money", "CoinDonate_Super"}) {
    auto kind = New<FamilyDonateItem>(m_root->Find(name));
    m_kinds.Add(kind);
    AddBtnMsg(kind->GetRoot(), "Button_Donate", {this, [=, this] {
                                                   // Has to be noted before the donation is sent. Fill
                                                   // gives the cards new records for the next donation,
                                                   // and the dialog would then show the wrong gains.
                                                   m_given = kind->m_data;
                                                   m_owner->Donate(m_given->m_type);
                                                 }});
  }
  Ref<GameObject> nodes = m_root->Find("Nodes");
  for (int i = 0; i < nodes->ChildCount(); ++i) {
    auto chest = New<RewardChest>(nodes->Child(i));
    chest->WhenTouched({this, [=, this] { OnClickChest(i); }});
    m_chests.Add(chest);
  }
  // Comes last, as Fill walks the cards made above.
  Follow(m_root, {this, &FamilyDonateUI::Fill});
}

void FamilyDonateUI::Destroy() {
  m_kinds.Clear();
  m_chests.Clear();
  UIBase::Destroy();
}

void FamilyDonateUI::Fill() {
  FamilyDonateData data;
  m_root->FindComponent<Slider>("Slider_Coin")->SetValue(data.m_coinHave);
  m_root->FindComponent<Slider>("Slider_HuFu")->SetValue(data.m_hufuHave);
  SetText(m_root->Find("Slider_Coin"), "Label", data.m_curCoin);
  SetText(m_root->Find("Slider_HuFu"), "Label", data.m_curHufu);
  SetText(m_root, "Label_DonateCount", data.m_donateCount);
  // Makes a new record each time and never changes the old one, so m_given keeps its numbers.
  for (int i = 0; i < m_kinds.Count(); ++i)
    m_kinds[i]->SetData(New<FamilyDonateItemData>(static_cast<FamilyDonateItemType>(i)));
}

// Needs m_given, so a donate button must have been touched before.
void FamilyDonateUI::ShowRewardDialog() {
  auto rewards = List<Ref<ItemNormalData>>::New();
  const std::pair<ERewardType, int> gains[] = {{ERewardType_FamilyCoin, m_given->m_coin_count},
                                               {ERewardType_Stone, m_given->m_hufu_count},
                                               {ERewardType_FamilyContr, m_given->m_contr_count},
                                               {ERewardType_FamilyPrayCoin, m_given->m_feteCoin_count}};
  for (auto [type, count] : gains) {
    // Gains of nothing are left out. If the coin store was full, for example, m_coin_count is 0
    // and the dialog lists no family coins.
    if (count <= 0) continue;
    rewards.Add(PubMethod::GetItemNormalData(PlayerReward::Of(type, 0, count)));
  }
  if (!rewards.Count()) return;
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(
      rewards, true, {this, [] { VornCore::HandleGMCmd("familyDonateChestInfo"); }});
}

// --- Chests.

void FamilyDonateUI::SetChestData(const List<Ref<ChestItemData>>& chests, int value, int most) {
  // Stored even when the list is empty, since the preview counts the missing points from it. The
  // chests shown before stay in that case.
  m_curAccumulate = value;
  if (!chests.Count()) return;
  m_chestDatas = chests;
  // With 30 of 120 the bar stands at 0.25; a limit of 0 gives an empty bar in place of a division
  // by zero.
  m_root->FindComponent<Slider>("Slider_Box")
      ->SetValue(most ? static_cast<float>(value) / static_cast<float>(most) : 0);
  SetText(m_root, "BoxValue", Str(value, "/", most));
  // The screen has a fixed number of chest nodes, so the shorter of the two lists sets the end.
  for (int i = 0; i < std::min(chests.Count(), m_chests.Count()); ++i) {
    constexpr GiftState states[] = {GiftState::Close, GiftState::Open, GiftState::Empty};
    // m_getReward is used as the index and must be 0, 1 or 2: not reached, ready to take, taken.
    m_chests[i]->SetState(states[chests[i]->m_getReward]);
    m_chests[i]->SetValue(static_cast<int>(chests[i]->m_curChestSliderPos));
  }
}

void FamilyDonateUI::OnClickChest(int index) {
  // Nodes can be touched before any chest data has come, and there may be more nodes than chests.
  if (!m_chestDatas || index >= m_chestDatas.Count()) return;
  Ref<ChestItemData> chest = m_chestDatas[index];
  if (chest->m_getReward == 2) return Toast(1076);  // "Taken already"
  // A chest that is ready is asked for by its id, not by its place in the row. What is left below
  // is a chest still closed, which gets a preview.
  if (chest->m_getReward == 1) return VornCore::HandleGMCmd(Str("familyDonateChest ", chest->id));
  if (!m_preview) m_preview = New<TaskRewardsPanel>(m_root);
  auto content = New<TaskRewardsPanelData>();
  // The points still missing: a chest at 60 with 45 gathered says 15.
  content->actPoint = static_cast<int>(chest->m_curChestSliderPos) - m_curAccumulate;
  content->rewards = PubMethod::GetItemNormalDataList(chest->rewards);
  // "Another (before the number and 1082)", "points", "opens it (behind the number and 1082)"
  m_preview->ShowTaskRewardsPanel(content, Lang(1081),  // "Inside the chest"
                                  Str(Lang(1079), content->actPoint, Lang(1082), Lang(1080)));
}

// --- The log.

void FamilyDonateUI::SetDonateLog(int version, const List<Text>& lines) {
  m_logVer = version;
  // New lines also open the log, so the panel needs no separate call.
  SetDonateLog(true);
  m_logRows.Show(lines, [](UIBase& row, const Text& line) { SetText(row.GetRoot(), "Label", line); });
}
void FamilyDonateUI::SetDonateLog(bool active) {
  m_logGo->SetActive(active);
}

// The hall lies over the town; one can also donate from a shop.
void FamilyDonateUI::GoUpLevel() {
  // Closing may drop the owner's hold on this screen while its own method is still running; this
  // reference keeps it until the end.
  Ref<FamilyDonateUI> alive = this;
  m_owner->Close();
  // The hall is entered from the lobby, so the way there is taken first unless the player is in it
  // already.
  if (VornCore::GetInstance()->CurSubSys() != ESubSys::LOBBY) PubMethod::ToLobby(true);
  FamilySysChamber::GetInstance()->EnterSys(0, FalimyChamberFuncType::UpLevel);
}
