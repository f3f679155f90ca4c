/*
 * Turns the log of robberies into rows with the result, the robber, the loss and a button for
 * revenge. setRecordData makes log entries into display data through Describe, and the pool hands
 * that to a MineRecordItem. The row keeps the ids it was last filled with, so a later click can
 * name the robber and the log entry to the mine system.
 */
#include "game/pvp/mines/MineRecordUI.h"

#include "abi/CommonRecords.h"
#include "abi/CompetitionRecords.h"
#include "abi/MineResults.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/native/Client.h"
#include "game/native/config/CompetitionData.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

// Gives the age in the largest whole unit, rounded down: 90000 seconds are 1500 minutes, 25 hours
// and so 1 day, while 7100 seconds are 118 minutes and shown as 1 hour. A time ahead of the
// server's clock counts as 0 minutes.
Text AgeOf(std::int64_t time) {
  double seconds = (server_time() - getDateTime(static_cast<double>(time))).TotalSeconds();
  int minutes = static_cast<int>(seconds / 60), hours = minutes / 60, days = hours / 24;
  if (days >= 1) return Str(days, Lang(1830));  // "days ago"
  // "hours ago", "minutes ago"
  return hours >= 1 ? Str(hours, Lang(1829)) : Str(std::max(minutes, 0), Lang(1831));
}

Ref<MineRecordDialogInfo> Describe(const Ref<SMineRobbedLog_Pack>& log) {
  auto info = New<MineRecordDialogInfo>();
  info->m_playerID = log->s_p_id;
  info->revangeId = log->log_id_;
  info->m_result = log->result_ == 1 ? "judge2" : "judge1";
  // Only 0 counts as held by the defenders, which later hides the reward and the revenge button.
  info->m_realResult = log->result_ == 0;
  info->m_playerLevel = Str(static_cast<int>(log->s_lev_));
  info->m_playerName = log->robber_name_;
  info->headId = log->headIcon_id_;
  info->revenge_flag = log->revenge_flag;
  info->m_info = AgeOf(log->log_time_);
  if (auto reward = getMiningReward(log->mineral_type_)) {
    // The amount is that of this robbery, not of the configured reward, and has to be in place
    // before the item data is made from it.
    reward->reward_count_ = static_cast<float>(log->profit_num_);
    info->m_rewardInfoBox.Add(PubMethod::GetItemNormalData(reward));
  }
  return info;
}

}  // namespace

MineRecordItem::MineRecordItem(Ref<GameObject> root) : m_gameObject(root) {
  AddBtnMsg(root, "Button_Revenge", {this, &MineRecordItem::OnRevengeBtn});
}

void MineRecordItem::SetRecordItem(Ref<MineRecordDialogInfo> data) {
  // Without data the row is only hidden; its former ids stay until the next filling.
  m_gameObject->SetActive(data != nullptr);
  if (!data) return;
  m_playerID = data->m_playerID;
  m_revengeId = data->revangeId;
  m_revengeFlag = data->revenge_flag;
  auto sprite = [this](const char* name) { return GetComponentByName<Sprite>(m_gameObject, name); };
  auto write = [this](const char* name, Text text) { Widgets::SetText(m_gameObject, name, text); };
  sprite("Sprite_Result")->SetSpriteName(data->m_result);
  sprite("Sprite_Result")->MakeNaturalSize();
  write("Label_Result", Lang(data->m_realResult ? 1788 : 1789));
  sprite("Sprite_Icon")->SetSpriteName("");
  auto portrait = GetComponentByName<TextureWidget>(m_gameObject, "Texture_Icon");
  portrait->SetMainTexture(nullptr);
  portrait->SetMaterial(PubMethod::GetPlayerIconMaterialById(data->headId));
  PubMethod::ShowPlayerHeadBox(data->headId, sprite("Sprite_MineHeadBox"), sprite("Sprite_MineLevelBox"),
                               nullptr);
  write("Label_PlayerLevel", data->m_playerLevel);
  write("Label_PlayerName", TextLayout::Literal(data->m_playerName));
  write("Label_Info", data->m_info);
  // Who was beaten off took nothing, and there is nothing to avenge.
  for (const char* name : {"Label_Title", "GetReward", "Button_Revenge"})
    m_gameObject->Find(name)->SetActive(!data->m_realResult);
  bool isUsed = data->revenge_flag != 0;
  auto button = m_gameObject->Find("Button_Revenge");
  LookUsable(button, !isUsed, "button2");
  button->First<Label>()->SetText(Lang(isUsed ? 1791 : 1790));
  ShowRewards(data->m_rewardInfoBox);
}

void MineRecordItem::ShowRewards(const List<Ref<ItemNormalData>>& rewards) {
  constexpr float first = -25, distance = 136, scale = 0.4f;
  auto group = m_gameObject->Find("GetReward");
  // Icons of an earlier filling must go before new ones come. The labels stay, since the amounts
  // below are written into them rather than into new ones.
  for (const auto& child : group->Children()) {
    if (!child->Name().StartsWith("Label_")) child->DestroyNow();
  }
  for (int i = 0; i < rewards.Count(); ++i) {
    auto box = PubMethod::GetInstanceGObyPath("SharePrefab/RewardItemPrefab", group);
    // The boxes stand 136 apart from -25 on: -25, 111, 247.
    box->SetLocalPosition({first + distance * static_cast<float>(i), 0, 0});
    box->SetLocalScale({scale, scale, 1});
    auto icon = New<ItemNormalUI>(box);
    icon->Show(rewards[i]);
    // The icon's own count is switched off because the amount goes into the group's label with the
    // same number, such as Label_RewardCount0.
    icon->nameAndCountShow(false);
    Widgets::SetText(group, Str("Label_RewardCount", i), Str(rewards[i]->ItemCount));
  }
}

void MineRecordItem::OnRevengeBtn(Ref<GameObject>) {
  // An avenged entry is answered here and does not reach the mine system.
  if (m_revengeFlag == MineRevenge::Avenged) return Toast(1792);  // "You took this revenge already"
  m_callBack->OnRevangePlayer(m_playerID, m_revengeId);
}

// The base class is built first and provides gameObject, under which the pool's list is then
// looked up.
MineRecordUI::MineRecordUI(Ref<GameObject> root, Ref<IMineSystem> callBack)
    : MineScreen(root, "MineRecordUI", callBack),
      m_items(CellsOf<MineRecordItem>(gameObject->Find("ScrollView_Items"), "MineSystem/RecordItem")) {
  AddBtnMsg(gameObject, "Button_Close", {this, &MineRecordUI::OnCloseUI});
  AddBtnMsg(gameObject, "Sprite_CloseBg", {this, &MineRecordUI::OnCloseUI});
}

void MineRecordUI::setRecordData(List<Ref<SMineRobbedLog_Pack>> logs) {
  constexpr int most = 20;
  Show(true);
  auto shown = List<Ref<MineRecordDialogInfo>>::New();
  for (const auto& log : logs) {
    // Entries past the first 20 are dropped in the order given; nothing is sorted here.
    if (shown.Count() < most) shown.Add(Describe(log));
  }
  m_items.Show(shown, [this](MineRecordItem& item, const Ref<MineRecordDialogInfo>& data) {
    item.SetCallBack(m_callBack);
    item.SetRecordItem(data);
  });
}

void MineRecordUI::OnCloseUI(Ref<GameObject>) {
  m_callBack->OnCloseRobList();
  Show(false);
}
