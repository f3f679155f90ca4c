/*
 * Draws the month's sign-in as a grid of days and takes the day that is due. Draw builds a
 * SignRewardData for each day of the month from the player's record and that day's row, and the
 * cell pool hands them to SignRewardUI cells. A click on a cell comes back to SignReward, which
 * sends the request. The answer arrives in HandleSignInCmd, which shows the reward; that dialog's
 * callback sets m_showCheck, so that the next Draw plays the check mark once.
 */
#include "game/activities/logins/SignSys.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tweener.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/native/Client.h"
#include "game/native/config/ActivityData.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

const WelfareTab signTab({ActivityType_DailySign}, &SignSys::GetInstance);

const Theme::Names looks{{"10", "num_10"}};

// The first kind that the day has.
Ref<PlayerReward> RewardOf(const SSignInData& row) {
  // The order of the table decides when a row fills several kinds: a row with both a card and
  // coins gives only the card. A card has no count of its own, so the comparison makes it 1. The
  // -1 stands for kinds without an id and passes the test for a nonzero id, while an item with a
  // count but id 0 is skipped.
  const std::tuple<int, int, int> kinds[] = {{ERewardType_Card, row.card_sid_, row.card_sid_ > 0},
                                             {ERewardType_Item, row.item_id_, row.item_num_},
                                             {ERewardType_Money, -1, row.money_num_},
                                             {ERewardType_Coin, -1, row.coin_},
                                             {ERewardType_GoldKey, -1, row.gold_key_},
                                             {ERewardType_SilverKey, -1, row.silver_key_}};
  for (auto [type, id, count] : kinds) {
    if (count > 0 && id != 0) return PlayerReward::Of(type, id, count);
  }
  // A day with nothing to give yields an empty reward, not null, which lets the callers use the
  // result unchecked.
  return New<PlayerReward>();
}

Text CaptionOf(int times) {  // "twice" to "ten times"
  constexpr int twice = 3052, other = 3064;
  // The captions for 2 to 10 have consecutive ids, so 2 gives 3052, 3 gives 3053 and 10 gives
  // 3060. Other numbers, such as 0 or 11, take 3064.
  return Lang(times >= 2 && times <= 10 ? twice + times - 2 : other);
}

// Today's multiple was not fetched yet.
bool VipExtraWaits(const SUserPlayer& player) {
  // Once today is signed, sign_num_ is today's place in the month, so this is the row whose
  // multiple may still be due.
  auto row = getSignInData(player.sign_num_);
  return player.sign_today_ && row && !player.sign_vip_reward_ && player.player_vip_level_ >= row->vip_level_;
}

}  // namespace

// --- A day.

SignRewardUI::SignRewardUI(Ref<GameObject> cell)
    : m_cell(cell), m_itemNormalBox(New<ItemNormalUI>(cell->Find("RewardItemPrefabPos"))) {
  AddBtnMsg(m_cell, {this, &SignRewardUI::ShowTips}, Trigger::OnPress);
  AddBtnMsg(m_cell, {this, [](Ref<GameObject>) { CommonTipsManager::GetInstance()->LetGo(); }},
            Trigger::OnRelease);
  // m_data is read at the click, not when the handler is set, so a cell that was given another day
  // signs the day it shows now.
  AddBtnMsg(m_cell, {this, [this](Ref<GameObject>) { SignSys::GetInstance()->SignReward(m_data->m_day); }});
}

void SignRewardUI::Show(Ref<SignRewardData> data) {
  m_data = data;
  m_itemNormalBox->Show(data->ItemNormalData);
  m_itemNormalBox->HideItemName();
  // The cell itself carries the handlers for press, release and click, so the box inside it must
  // not catch the touch.
  m_itemNormalBox->EnableBoxCollider(false);
  m_cell->SetName(Str(data->m_day));
  Widgets::SetText(m_cell, "Label_SignNum", Str(data->m_day));
  m_cell->Find("VipInfo")->SetActive(data->m_vipLevel > 0);
  // "VIP"
  Widgets::SetText(m_cell, "Label_VipLevel", Str(Lang(3063), data->m_vipLevel, CaptionOf(data->m_vipTimes)));
  m_cell->Find("RewardActive")->SetActive(data->m_curSign);
  m_cell->Find("Singed")->SetActive(data->m_signed);
  if (data->m_signed) m_itemNormalBox->HideParticleGo();
  if (data->m_showCheckAnimation) Tweener::PlayAll(m_cell->Find("Sprite_Check"));
}

void SignRewardUI::ShowTips(Ref<GameObject> cell) {
  if (m_data->m_curSign) return;  // which the touch takes
  // "Reward of login day", "of this month"
  CommonTipsManager::GetInstance()->showTips(VornCore::GetInstance()->GetUICameraGO(), m_data->ItemNormalData,
                                             cell, 0, Str(Lang(3065), m_data->m_day, Lang(3066)));
}

// --- The month.

SignSys::SignSys() : WelfarePage("SignSys/SignSys") {
  On(ServerEvents::HandleSignInCmd, &SignSys::HandleSignInCmd);
}

bool SignSys::Opened(ActivityType) {
  return PubMethod::CheckSysOpenWithWarningString(ELimitSystemType_SignIn, true, true).IsEmpty();
}
// True until today is signed, and after that only while the VIP multiple of today's reward still
// waits. Without a player there is nothing to take yet.
bool SignSys::HaveReward(ActivityType) {
  auto player = game_client_->player_;
  return player && (!player->sign_today_ || VipExtraWaits(*player));
}

void SignSys::Enter(ActivityType type) {
  // Cleared before the base class enters the page, so a mark left over from an earlier visit isn't
  // played.
  m_showCheck = false;
  WelfarePage::Enter(type);
  GuideSys::ExcuteNextGuide();
}

void SignSys::Build() {
  m_cells = {m_root->Find("Panel_Rewards"), PubMethod::Template("SignSys/SignReward")};
}

void SignSys::Draw() {
  auto player = game_client_->player_;
  // GetRewardData uses the player without a check and relies on this one.
  if (!player) return;
  DateTime today = getLocalDateTime();
  ShowMonth(today.Month());
  // "Taken on:", "days"
  Widgets::SetText(m_root, "Label_SignNumTips", Str(Lang(3061), player->sign_num_, Lang(3062)));
  auto days = List<Ref<SignRewardData>>::New();
  for (int day = 1; day <= DateTime::DaysInMonth(today.Year(), today.Month()); ++day) {
    if (auto data = GetRewardData(day)) days.Add(data);
  }
  m_cells.Update(days);
  // GetRewardData reads the flag for each day, so it may only be cleared after the list is built.
  m_showCheck = false;  // once
}

// October has a picture of its own.
void SignSys::ShowMonth(int month) {
  constexpr int ten = 10;
  // Months up to 10 need one sprite, and 10 goes by the single name "10". For 12 the first sprite
  // appears and the second shows "2".
  m_root->Find("Sprite_SignMonth0")->SetActive(month > ten);
  GetComponentByName<Sprite>(m_root, "Sprite_SignMonth1")
      ->SetSpriteName(Str(month > ten ? month % ten : month));
}

Ref<SignRewardData> SignSys::GetRewardData(int day) const {
  auto row = getSignInData(day);
  if (!row) return nullptr;
  const SUserPlayer& player = *game_client_->player_;
  auto data = New<SignRewardData>();
  data->m_day = day;
  data->m_vipLevel = row->vip_level_;
  data->m_vipTimes = row->vip_times_;
  bool extraWaits = day == player.sign_num_ && VipExtraWaits(player);
  data->m_signed = player.sign_num_ >= day && !extraWaits;
  // With sign_num_ 5 and today not signed, day 6 is the one to take. Once day 6 is signed,
  // sign_num_ is 6 and no day is due, unless the VIP multiple waits: then day 6 counts as due
  // again and not as signed.
  data->m_curSign = extraWaits || (!player.sign_today_ && day == player.sign_num_ + 1);
  data->m_showCheckAnimation = day == player.sign_num_ && data->m_signed && m_showCheck;
  data->ItemNormalData = PubMethod::GetItemNormalData(RewardOf(*row));
  return data;
}

void SignSys::SignReward(int day) {
  auto data = GetRewardData(day);
  if (!data || !data->m_curSign) return GuideSys::ExcuteNextGuide();
  // Kept from before the request, because the answer alone doesn't tell a first sign-in from a
  // later claim of the multiple.
  m_signTodayBeforeReward = game_client_->player_->sign_today_;
  VornCore::HandleGMCmd("signIn");
}

// Whoever signs with a VIP level gets the multiple at once; who reaches it later gets the rest.
void SignSys::HandleSignInCmd(int signToday, int vipReward, int signNum) {
  if (auto row = getSignInData(signNum)) {
    auto reward = RewardOf(*row);
    if (row->vip_times_ > 0 && signToday == 1 && vipReward == 1) {
      // With a reward of 100 and a multiple of 3, signing in with the VIP level gives 300. Whoever
      // had signed in before already has 100 and is shown the other 200.
      int times = m_signTodayBeforeReward == 1 ? row->vip_times_ - 1 : row->vip_times_;
      reward->reward_count_ *= static_cast<float>(times);
    }
    RewardBoxDialogUIMgr::GetInstance()->ShowDialogLumoSpecial(PubMethod::GetItemNormalData(reward), false,
                                                               {this, [this] {
                                                                  // Set before the change is told, so that a redraw
                                                                  // caused by it already finds the flag.
                                                                  m_showCheck = true;
                                                                  Changes::Tell();
                                                                }});
  }
  GuideSys::ExcuteNextGuide();
}
