/*
 * Runs the welfare page on which items are exchanged, and keeps the state of each exchange on the
 * client. OnInfo stores the server's list; UpdateStates derives each state from the times used and
 * from what the player can pay, and Draw sorts and shows the result. A row puts its costs to
 * AskToSpend before it sends the command, and OnExchanged counts a success locally. The list is
 * requested at construction, on entering, after a refusal and when the time runs out.
 */
#include "game/activities/exchanges/ResourceExchangeSysManager.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityResults.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/base/SortBy.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/activities/common/RewardIcons.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/TellAnswer.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalData.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

const WelfareTab tab({ActivityType_ResourceExchange}, &ResourceExchangeSysManager::GetInstance);

// The order matters: Draw sorts by these numbers, so TooPoor has to stay below UsedUp.
enum State { TooPoor, CanExchange, UsedUp };

State StateOf(const SItemExchange& exchange) {
  // The count is checked before the costs, so an exchange at 3 of 3 is used up even if the player
  // couldn't pay for it. Below the limit, an exchange without costs can always be made.
  if (exchange.exchange_times_ >= exchange.max_times_) return UsedUp;
  for (const Ref<PlayerReward>& cost : exchange.cost_items) {
    if (!CanPay(*cost)) return TooPoor;
  }
  return CanExchange;
}

void AskForExchanges() {
  VornCore::HandleGMCmd("getItemExchangeActivityInfo");
}

}  // namespace

// --- A row of the page.

class ResourceExchangeItemUI : public Shared {
 public:
  explicit ResourceExchangeItemUI(Ref<GameObject> row)
      : m_row(row), m_costs(row->Find("ItemGrid_0")), m_rewards(row->Find("ItemGrid_1")) {}
  void Show(const Ref<SItemExchange>& exchange) {
    m_costs.Show(exchange->cost_items);
    m_rewards.Show(exchange->reward_items);
    // The names are read back from the icons, so both grids must be filled before this.
    Widgets::SetText(m_row, "Label_Description_0", NamesOf(m_costs));
    Widgets::SetText(m_row, "Label_Description_2", NamesOf(m_rewards));
    Text times = Str(exchange->exchange_times_, "/", exchange->max_times_);
    Widgets::SetText(m_row, "Label_Num", exchange->state_ == UsedUp ? times : Str("[5aff7d]", times, "[-]"));
    // Exactly one of these three objects is active for a given state. The state is the one stored
    // by UpdateStates, which Draw runs before it updates the rows.
    m_row->Find("Btn")->SetActive(exchange->state_ == CanExchange);
    m_row->Find("Btn_Disabled")->SetActive(exchange->state_ == TooPoor);
    m_row->Find("Recieved")->SetActive(exchange->state_ == UsedUp);
    m_row->Get<Sprite>()->SetSpriteName(exchange->state_ == UsedUp ? "Row_Off" : "Row");
    ChangeBtnMsg(m_row->Find("Btn"), {this, [=, this](Ref<GameObject>) { Exchange(exchange); }});
  }

 private:
  void Exchange(const Ref<SItemExchange>& exchange) {
    constexpr int exchanges = 10750;
    Terms terms;
    for (const auto& cost : exchange->cost_items) terms.Take(*cost);
    // Nothing is sent unless this returns true. The callback enters Exchange again, so the terms
    // are gathered and judged anew before the command goes out.
    if (AskToSpend({"exchange", Lang(exchanges)}, terms, {this, [=, this] { Exchange(exchange); }}))
      VornCore::HandleGMCmd(Str("exchangeItemExchangeRewards ", exchange->item_sid_));
  }
  static Text NamesOf(const RewardIcons& icons) {
    // Three of Ore and five of Wood become "Ore*3 Wood*5 ", with a space at the end; no icons give
    // an empty text.
    Text names = "";
    for (const Ref<ItemNormalData>& thing : icons.Things())
      names = Str(names, thing->ItemName, "*", thing->ItemCount, " ");
    return names;
  }

  Ref<GameObject> m_row;
  RewardIcons m_costs, m_rewards;
};

// --- The page.

ResourceExchangeSysManager::ResourceExchangeSysManager()
    : WelfarePage("ResourceExchangeSys/ResourceExchangePanel") {
  On(ServerEvents::handleItemExchangeActivityInfo, &ResourceExchangeSysManager::OnInfo);
  On(ServerEvents::handleItemExchangeActivityReward, &ResourceExchangeSysManager::OnExchanged);
  // Comes after both handlers are registered, so that the answer finds OnInfo listening.
  AskForExchanges();
}

void ResourceExchangeSysManager::UpdateStates() {
  for (const Ref<SItemExchange>& exchange : m_exchanges) exchange->state_ = StateOf(*exchange);
}

bool ResourceExchangeSysManager::HaveReward(ActivityType) {
  // What the player can pay may have changed since the page was last drawn, so the stored states
  // are worked out again first.
  UpdateStates();
  return m_exchanges.FindIndex([](auto& exchange) { return exchange->state_ == CanExchange; }) >= 0;
}

void ResourceExchangeSysManager::OnInfo(std::int64_t secondsLeft, Exchanges exchanges) {
  m_timeLeft.Start(static_cast<double>(secondsLeft));
  m_isOpen = secondsLeft > 0;
  m_exchanges = exchanges;
}

void ResourceExchangeSysManager::OnExchanged(std::int32_t id, std::int32_t result) {
  static const Map<int, int> refusals = {
      {ActivityResult::Refused, 2914},  // "The exchange failed"
      {ActivityResult::TooPoor, 2915},  // "Something that it takes is missing"
      {ActivityResult::UsedUp, 2916}};  // "No exchanges left"
  // An answer that was told as a refusal counts nothing; the list is fetched afresh instead.
  if (TellAnswer(result, refusals)) return AskForExchanges();
  auto exchange = m_exchanges.Find([=](auto& known) { return known->item_sid_ == id; });
  // The count is raised here without asking for the list again, and the limit keeps it from
  // passing the maximum. At 2 of 3 it becomes 3, and the next UpdateStates makes the exchange
  // UsedUp.
  if (result == ActivityResult::Done && exchange && exchange->exchange_times_ < exchange->max_times_) {
    ++exchange->exchange_times_;
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(exchange->reward_items, false);
  }
}

void ResourceExchangeSysManager::Enter(ActivityType type) {
  if (!Opened(type)) return Toast(2917);  // "The exchange hasn't begun"
  AskForExchanges();
  WelfarePage::Enter(type);
}

void ResourceExchangeSysManager::Build() {
  m_rows = {m_root->Find("RewardList"), PubMethod::Template("ResourceExchangeSys/ResourceExchangeItem")};
  Follow(m_root, {this, &ResourceExchangeSysManager::Draw});
}

// What can be exchanged goes first, then what is too dear, then the rest.
void ResourceExchangeSysManager::Draw() {
  ShowIndexTexts("Label_Title", "Label_Description");
  UpdateStates();
  // CanExchange gives (false, 1), TooPoor (true, 0) and UsedUp (true, 2), which sort in that
  // order. Without the first key TooPoor would lead. The id keeps equal states in a steady order.
  SortBy(m_exchanges, [](auto& exchange) {
    return std::tuple(exchange->state_ != CanExchange, exchange->state_, exchange->item_sid_);
  });
  m_rows.Update(m_exchanges);
}

void ResourceExchangeSysManager::ShowTime() {
  Widgets::SetText(m_root, "Label_Time", PubMethod::TimeLeft(m_timeLeft.Left()));
  // The flag is read and cleared only once no time is left, so the end causes one request and not
  // one at each call. OnInfo sets it again if the server reports more time.
  if (!m_timeLeft.Left() && std::exchange(m_isOpen, false)) AskForExchanges();
}
