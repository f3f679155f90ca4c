/*
 * The chest system keeps key counts and today's openings from server events, works out prices from
 * them and sends the command to open. EnterSys builds the screen and asks for the current state;
 * Fill then writes prices into the boxes, while UpdateSys counts down to free openings. OnLottery
 * remembers the request, and the rewards that come back are shown in a panel that can repeat it.
 * Counts and keys are static, so the red tip can use them without an open screen.
 */
#include "game/items/chests/LotteryBoxSys.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/CommonRecords.h"
#include "abi/ItemRecords.h"
#include "abi/ItemResults.h"
#include "abi/PlayerRecords.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/items/chests/LotteryBoxRewardPanel.h"
#include "game/items/draws/ShowRewardCardPanel.h"
#include "game/native/config/ItemData.h"
#include "game/native/events/ItemEvents.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Rewards.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const RedTip redTip(ELimitSystemType_LotteryBox, &LotteryBoxSys::CheckShowRedTips);

// The amount is 0 because just the icon and atlas are wanted.
PubMethod::IconLook LookOf(ERewardType type) {
  return PubMethod::GetIconNameAndAtlas(PlayerReward::Of(type, 0));
}

}  // namespace

LotteryBoxSys::LotteryBoxSys() : SubSysBase(ESubSys::LotteryBoxSys) {
  // These are static and outlive the object, so they have to be emptied by hand.
  m_currentTimes.Clear();  // of the last account
  m_goldKeyNum = m_silverKeyNum = 0;
  ListenWhileClosed();
}

bool LotteryBoxSys::CheckShowRedTips() {
  if (NewSysOpenDialog::CheckOpen(ELimitSystemType_LotteryBox)) return false;
  for (auto chest : LotteryBoxItemDataMap::GetDataList()) {
    // A chest the server hasn't reported yet is passed over, since today's count is unknown. With
    // a limit of 5, 4 openings still allow the tip and 5 don't.
    if (GetKeyNumByKeyType(chest->useKeyType) < 1 || !m_currentTimes.Contains(chest->id)) continue;
    if (chest->limitTimes < 1 || m_currentTimes[chest->id] < chest->limitTimes) return true;
  }
  return false;
}

// --- Keys and prices.

int LotteryBoxSys::GetKeyNumByKeyType(ETreasureChestKeyType keyType) {
  return keyType == ETreasureChestKeyType_GoldKey     ? m_goldKeyNum
         : keyType == ETreasureChestKeyType_SilverKey ? m_silverKeyNum
                                                      : 0;
}

// Keys pay in full or not at all: at 1 key a chest, ten need 10, and with 9 held the whole price
// is in diamonds. An unknown id returns the default type ERewardType_Max, which callers test for.
LotteryBoxSys::CostInfo LotteryBoxSys::GetCostInfo(int id, bool isOne) {
  CostInfo price;
  auto chest = LotteryBoxItemDataMap::GetDataById(id);
  if (!chest) return price;
  price.times = isOne ? 1 : 10;
  price.limitTimes = chest->limitTimes;
  int keys = chest->costKeyValue * price.times;
  if (GetKeyNumByKeyType(chest->useKeyType) >= keys) {
    price.type = chest->costKeyType;
    price.num = keys;
    return price;
  }
  price.type = ERewardType_Money;
  price.num = chest->cost10Value;
  // The timed discount applies to a single chest; a lower price for ten is already in cost10Value.
  if (!isOne) return price;
  price.discount = PubMethod::GetTimeLimtActiveDiscount(chest->useKeyType == ETreasureChestKeyType_GoldKey
                                                            ? ETimeLimitDiscountType_OpenChestH
                                                            : ETimeLimitDiscountType_OpenChestL);
  // Fractions are dropped: 45 at a discount of 0.5 costs 22.
  price.num = TruncateToInt(price.discount * static_cast<float>(chest->costValue));
  return price;
}

// The key handlers merely store numbers; they reach the boxes through here, as EnterSys hands this
// method to Follow.
void LotteryBoxSys::Fill() {
  m_lotteryBoxSysUi->RefreshTCoin(Str(game_client_->player_->treasure_coin_));
  m_lotteryBoxSysUi->ShowBackflowTips(LotteryBoxItemDataMap::IsLowerForReturning());
  for (auto chest : m_lotteryBoxItemDatas) {
    auto box = m_lotteryBoxSysUi->BoxOf(chest->id);
    if (!box) continue;
    int keys = GetKeyNumByKeyType(chest->useKeyType);
    auto textOf = [&](const CostInfo& price) {
      // Keys read as held and needed, such as "12/10", diamonds as a plain number.
      // LotteryBoxItemUI tells them apart by whether the text parses as a number.
      return price.type == chest->costKeyType ? Str(keys, "/", price.num) : Str(price.num);
    };
    CostInfo one = GetCostInfo(chest->id, true), ten = GetCostInfo(chest->id, false);
    auto oneLook = LookOf(one.type), tenLook = LookOf(ten.type);
    LotteryBoxItemRefreshData change;
    change.cost1Icon = oneLook.icon;
    change.cost1Atlas = oneLook.atlas;
    change.cost1Str = textOf(one);
    change.discount = one.discount;
    change.cost10Icon = tenLook.icon;
    change.cost10Atlas = tenLook.atlas;
    change.cost10Str = textOf(ten);
    box->Refresh(change);
    // This must follow Refresh, which writes the price and hides the free sign again.
    if (IsFree(*chest)) box->RefreshForFree();
  }
  // Paying may have used up the keys, so an open reward panel gets the price anew.
  if (m_lotteryCardRewardPanel) m_lotteryCardRewardPanel->ShowAgainCost(*PriceAgain());
}

Ref<LotteryCardRewardPanel::RewardPanelData> LotteryBoxSys::PriceAgain() {
  auto data = New<LotteryCardRewardPanel::RewardPanelData>();
  CostInfo price = GetCostInfo(m_curId, m_curIsOne);
  // Without a known price the panel data keeps its defaults.
  if (price.type == ERewardType_Max) return data;
  auto look = LookOf(price.type);
  data->UseAtlas = look.atlas;
  data->AgainCostSprite = look.icon;
  data->AgainCost = Str(price.num);
  if (price.type == ERewardType_Money) data->AgainCostType = ECostType_Money;
  return data;
}

// A free opening needs a countdown that has been reported and has run out, and an opening left
// today. A chest without a report isn't free.
bool LotteryBoxSys::IsFree(const LotteryBoxItemData& chest) const {
  bool isLeft = chest.limitTimes < 1 || m_currentTimes.Find(chest.id) < chest.limitTimes;
  return chest.useFreeCd && isLeft && m_freeCd.Contains(chest.id) && !m_freeCd[chest.id].Left();
}

// --- Coming and leaving.

void LotteryBoxSys::ListenWhileClosed() {
  // Key counts and chest states are needed for the red tip even while closed; the answer to an
  // opening is added in RegisterHandler.
  SubSysBase::RegisterHandler();
  On(ServerEvents::HandleSendTreasureChestInfoCmd, &LotteryBoxSys::HandleSendTreasureChestInfoCmd);
  On(ServerEvents::HandleTreasureSysInfoCmd, &LotteryBoxSys::HandleTreasureSysInfoCmd);
  On(ServerEvents::HandleTreasureKeyChangeCmd, &LotteryBoxSys::HandleTreasureKeyChangeCmd);
}

void LotteryBoxSys::RegisterHandler() {
  ListenWhileClosed();
  On(ServerEvents::HandleOpenTreasureChestCmd, &LotteryBoxSys::HandleOpenTreasureChestCmd);
}

void LotteryBoxSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  auto table = VNLocalDataManager::GetLocalDataMap<LotteryBoxConfigDataMap>();
  // If the target is another system or the table isn't loaded, no screen is built, which is why
  // other methods test m_lotteryBoxSysUi.
  if (para && para->m_targetSys == ESubSys::LotteryBoxSys && table) {
    m_lotteryBoxSysUi = New<LotteryBoxSysUI>(this);
    m_lotteryBoxSysUi->InitData(table->GetData());
    m_lotteryBoxItemDatas = LotteryBoxItemDataMap::GetDataList();
    m_lotteryBoxSysUi->InitBoxData(m_lotteryBoxItemDatas);
    // Fill goes through the chest list and the boxes, so both are set up before it is handed over.
    Follow(m_lotteryBoxSysUi->gameObject, {this, &LotteryBoxSys::Fill});
    VornCore::HandleGMCmd("getTreasureSysInfo");
  }
  VornCore::EnterCheckSys(ELimitSystemType_LotteryBox);
  GuideSys::CheckGuide(ESubSys::LotteryBoxSys, nullptr, false);
}

void LotteryBoxSys::ExitSys() {
  // The countdowns are dropped, while keys and today's counts stay for the red tip.
  m_freeCd.Clear();
  if (m_lotteryCardRewardPanel) std::exchange(m_lotteryCardRewardPanel, nullptr)->Destroy();
  if (m_showRewardUI) m_showRewardUI->ExitSys();
  if (m_lotteryBoxSysUi) std::exchange(m_lotteryBoxSysUi, nullptr)->Destroy();
  VornCore::LeaveCheckSys(ELimitSystemType_LotteryBox);
  SubSysBase::ExitSys();
  // Listening starts again after the base has left, so that key changes still arrive.
  ListenWhileClosed();
}

// --- What is free now and then.

void LotteryBoxSys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  // Frame times add up until a second has passed, which spares the labels an update in each frame.
  m_timer += m_deltaTime;
  if (m_timer < 1) return;
  m_timer = 0;
  if (m_lotteryBoxSysUi) CountDown();
}

void LotteryBoxSys::CountDown() {
  for (auto chest : m_lotteryBoxItemDatas) {
    auto box = m_lotteryBoxSysUi->BoxOf(chest->id);
    if (!box || !chest->useFreeCd || !m_freeCd.Contains(chest->id)) continue;
    if (int seconds = m_freeCd[chest->id].Left()) {
      box->RefreshTime(Str("[00ffff]", PubMethod::Span(seconds), "[-]", Lang(1726)));  // "until the free one"
    } else {
      // A finished countdown isn't enough: if today's limit is reached, the time vanishes but the
      // price stays.
      if (IsFree(*chest)) box->RefreshForFree();
      box->RefreshTime("");
    }
  }
}

// --- Server events.

void LotteryBoxSys::HandleSendTreasureChestInfoCmd(Ref<STreasureChest> info) {
  if (!info) return;
  Countdown untilFree;
  untilFree.Start(static_cast<double>(info->remain_free_time_));
  m_freeCd.Set(info->chest_sid_, untilFree);
  m_currentTimes.Set(info->chest_sid_, info->currnt_times_);
  auto box = m_lotteryBoxSysUi ? m_lotteryBoxSysUi->BoxOf(info->chest_sid_) : nullptr;
  if (!box) return;
  LotteryBoxItemRefreshData change;
  change.currentTimes = Str(info->currnt_times_);
  // The text counts the chests before the precious one: 5 remaining reads as 4. At 0 the
  // description stays empty, and Refresh leaves the label alone.
  if (info->remain_ >= 2) change.description = Lang(1727, {info->remain_ - 1});  // "After {0} more the..."
  if (info->remain_ == 1) change.description = Lang(1728);  // "The next one is sure to be precious!"
  box->Refresh(change);
}

void LotteryBoxSys::HandleTreasureSysInfoCmd(int goldKeys, int silverKeys) {
  m_goldKeyNum = goldKeys;
  m_silverKeyNum = silverKeys;
}

// The number replaces the old count; it is no difference to add.
void LotteryBoxSys::HandleTreasureKeyChangeCmd(int type, int num) {
  if (type == ETreasureChestKeyType_GoldKey) m_goldKeyNum = num;
  if (type == ETreasureChestKeyType_SilverKey) m_silverKeyNum = num;
}

void LotteryBoxSys::HandleOpenTreasureChestCmd(List<Ref<PlayerReward>> rewards) {
  // The reward panel hangs on the screen, so rewards that arrive without one aren't shown.
  if (m_lotteryBoxSysUi && rewards && rewards.Count()) ShowRewards(rewards);
}

// --- Opening.

void LotteryBoxSys::OnLottery(int id, bool isOne) {
  // The server's rewards name no chest, so ShowRewards and PriceAgain rely on what is remembered
  // here.
  m_curId = id;
  m_curIsOne = isOne;
  CostInfo price = GetCostInfo(id, isOne);
  auto chest = LotteryBoxItemDataMap::GetDataById(id);
  bool isFree = isOne && chest && IsFree(*chest);
  if (!isFree && price.type == ERewardType_Max) return;
  // Zero diamonds are asked for when the opening is free or keys pay, as GetCostInfo has already
  // checked the keys.
  double diamonds = !isFree && price.type == ERewardType_Money ? price.num : 0;
  // All the openings must fit: with a limit of 10 and 3 opened, one is allowed but ten are not,
  // since 7 is less than 10.
  bool isLeft = price.limitTimes < 1 || price.limitTimes - m_currentTimes.Find(id) >= price.times;
  // The callback runs the whole method again, so price, keys and limit are worked out afresh and
  // not taken from before the question.
  if (AskToSpend({"treasure", Lang(10707, {price.times})},  // "Chests are opened {0} times"
                 Terms().Need(isLeft, Lang(1731)).Take(ECostType_Money, diamonds),  // "Not enough left..."
                 {this, [=, this] { OnLottery(id, isOne); }}))
    VornCore::HandleGMCmd(Str("openTreasureChest ", id, " ", price.times));
}

void LotteryBoxSys::ShowRewards(List<Ref<PlayerReward>> rewards) {
  // An open panel is reused when the player opens the same again.
  if (!m_lotteryCardRewardPanel) {
    m_lotteryCardRewardPanel = New<LotteryBoxRewardPanel>(
        m_lotteryBoxSysUi->gameObject, Callback<DialogEventType>{this, &LotteryBoxSys::OnUIEvent},
        "LotteryBoxSys/LotteryBoxRewardPanel");
  }
  auto data = PriceAgain();
  for (auto reward : rewards) {
    auto box = New<RewardBoxData>();
    box->ItemNormalData = PubMethod::GetItemNormalData(reward);
    // Items stand out by their quality, cards in any case, and other rewards not at all.
    auto item = reward->reward_type_ == ERewardType_Item ? getItemData(reward->reward_id_) : nullptr;
    box->IsNeedSpecialShow = item ? PubMethod::IsNeedSpecialShow(item->sitem_data_->quality_level_)
                                  : reward->reward_type_ == ERewardType_Card;
    data->rewardBoxList.Add(box);
  }
  // Noting this locally makes IsLowerForReturning false for the next price.
  if (m_curId == goldChest && !m_curIsOne) game_client_->backflow_info->goldexplore = 1;
  data->AgainText = Lang(m_curIsOne ? 1729 : 1730);
  // A chest missing from the list gives -1, which becomes the first place.
  m_lotteryCardRewardPanel->SetBox(std::max(
      0, m_lotteryBoxItemDatas.FindIndex([this](const auto& chest) { return chest->id == m_curId; })));
  m_lotteryCardRewardPanel->ShowReward(data);
  PubMethod::PlaySound(m_curIsOne ? "Sound_LotteryBox_One" : "Sound_LotteryBox_Ten");
}

void LotteryBoxSys::OnUIEvent(DialogEventType eventType) {
  // The left button repeats the last request with all its checks; the panel stays open for the new
  // rewards.
  if (eventType == DialogEventType::LeftBtn) return OnLottery(m_curId, m_curIsOne);
  if (eventType != DialogEventType::CloseBtn || !m_lotteryCardRewardPanel) return;
  std::exchange(m_lotteryCardRewardPanel, nullptr)->Destroy();
}

// --- Ways from here.

void LotteryBoxSys::OnGoShop() {
  PubMethod::ChangeSys(New<ChangeSysPara>(true, ESubSys::Shop, EShopType_TreasureSys));
}
void LotteryBoxSys::OnBack() {
  PubMethod::NormalBackToLastSysCall();
}
void LotteryBoxSys::OnPreview(int id) {
  int place = m_lotteryBoxItemDatas.FindIndex([=](const auto& chest) { return chest->id == id; });
  if (place < 0) return;
  if (!m_showRewardUI) m_showRewardUI = New<ShowRewardCardPanel>();
  // The panel type is found by adding the chest's place to LotteryBoxTop, so the enumerators from
  // there on must follow the order of the chest list.
  m_showRewardUI->showUI(static_cast<ShowRewardPanelType>(ToInt(ShowRewardPanelType::LotteryBoxTop) + place),
                         false);
}
