/*
 * Offers a chest that can be opened a limited number of times before its time runs out. Enter asks
 * the server for the offer, and OnData stores the price id, the openings left and the end time,
 * which the drawing and the checks then read. Open puts its conditions to AskToSpend before it
 * sends the purchase, and OnReward shows what was won and takes one opening off.
 */
#include "game/activities/lots/ChestSysMgr.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityResults.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/Seen.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/config/ItemData.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/events/RechargeEvents.h"
#include "game/ui/Countdown.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Numbers.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

const WelfareTab chestTab({ActivityType_SeniorChest}, &ChestSysMgr::GetInstance);
constexpr char seen[] = "SeniorChestSeen";

// What may be in the chest of that price.
List<Ref<PlayerReward>> PoolOf(int group) {
  auto pool = List<Ref<PlayerReward>>::New();
  for (int id : getSeniorChestItemIds()) {
    auto row = getSeniorChestItem(id);
    // The group of a row is the id of the price, so m_costID selects both the price and the pool.
    if (!row || row->group_id_ != group) continue;
    pool.Add(PlayerReward::Of(row->item_type_, row->item_id_, row->item_count_));
  }
  return pool;
}

}  // namespace

ChestSysMgr::ChestSysMgr() : WelfarePage("ChestSys/ChestSys") {
  On(ServerEvents::handleSeniorChestData, &ChestSysMgr::OnData);
  On(ServerEvents::handleSeniorChestRequest, &ChestSysMgr::OnReward);
}

int ChestSysMgr::Left() const {
  // m_endTime is 0 until the first OnData, which gives 0 here, and so the page counts as closed
  // until then.
  return std::max(static_cast<int>(m_endTime - Clock::UnscaledTime()), 0);
}

bool ChestSysMgr::Opened(ActivityType) {
  return Left() > 0;
}
bool ChestSysMgr::HaveReward(ActivityType) {
  auto cost = getSeniorChestCostData(m_costID);
  // The hint appears only on a day without a visit so far, since Enter notes the day, and only if
  // an opening is left that the player can pay for.
  return !Seen::Has(seen, Seen::Today()) && cost && m_openNum > 0 &&
         CanPay(static_cast<ECostType>(cost->cost_type_), cost->cost_count_);
}

void ChestSysMgr::Enter(ActivityType type) {
  VornCore::HandleGMCmd("getSeniorChestData");
  Seen::Note(seen, Seen::Today());
  WelfarePage::Enter(type);
}

void ChestSysMgr::Build() {
  m_pool = RewardIcons(m_root->Find("Con_Item"));
  AddBtnMsg(m_root, "Button_Open", {this, [this](Ref<GameObject>) { Open(); }});
}

void ChestSysMgr::Draw() {
  auto cost = getSeniorChestCostData(m_costID);
  // Before the server's data arrives there is no price row, and the page is left as it was.
  if (!cost) return;
  m_pool.Show(PoolOf(m_costID));
  auto price = m_root->Find("Currency");
  GetComponentByName<Sprite>(price, "Sprite")
      ->SetSpriteName(cost->cost_type_ == ECostType_Coin ? "coin" : "diamond");
  Widgets::SetPrice(price, "Label", static_cast<ECostType>(cost->cost_type_), cost->cost_count_);
  auto count = GetComponentByName<Label>(m_root, "NumLabel");
  count->SetText(Str(m_openNum, "/", m_maxNum));
  count->SetColor(m_openNum ? Color{0.61f, 0.94f, 0.55f, 1} : Color{1, 0.6f, 0.5f, 1});
}

void ChestSysMgr::ShowTime() {
  Widgets::SetText(m_root, "Label_TimeCountDown", PubMethod::TimeLeft(Left()));
}

void ChestSysMgr::Open() {
  auto cost = getSeniorChestCostData(m_costID);
  if (!cost || !Left()) return Toast(459);  // "The time of the chest is over"
  // base_buy_count_ is compared with the VIP level here. With no openings left and a bound of 5, a
  // player of level 5 fails the first condition and reads that none are left, while one of level 3
  // passes it and fails the second, which speaks of VIP.
  bool hasHighestVip = game_client_->player_->player_vip_level_ >= cost->base_buy_count_;
  auto terms = Terms()
                   .Need(m_openNum || !hasHighestVip, Lang(460))  // "No openings left"
                   .Need(m_openNum, ETipWindownType::VipLack)
                   .Take(static_cast<ECostType>(cost->cost_type_), cost->cost_count_);
  // Open is its own callback, so when it is called back the time, the openings and the price are
  // checked afresh.
  if (AskToSpend({"chest", Lang(cost->cost_type_ == ECostType_Coin ? 462 : 461)}, terms,
                 {this, &ChestSysMgr::Open}))
    VornCore::HandleGMCmd("buySeniorChest");
}

void ChestSysMgr::OnData(int cost, int left, std::int64_t seconds, int most) {
  m_costID = cost;
  m_openNum = left;
  m_maxNum = most;
  // The server sends a duration, which is turned into a moment on the local clock: 3600 seconds
  // told at 100 end at 3700.
  m_endTime = Clock::UnscaledTime() + static_cast<double>(seconds);
}
void ChestSysMgr::OnReward(int result, List<Ref<PlayerReward>> rewards) {
  if (result != SeniorChest::Refused) {
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false);
    // Counted down here without waiting for new data, and never below 0. A refusal leaves the
    // count alone.
    m_openNum = std::max(m_openNum - 1, 0);
  }
}
