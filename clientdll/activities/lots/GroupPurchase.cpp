// Buying together: the other players buy all day long, so that the prices fall until the evening.
#include "abi/ActivityEnums.h"
#include "abi/ActivityResults.h"
#include "abi/ItemEnums.h"
#include "abi/LotteryRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/KeptNumbers.h"
#include "clientdll/Message.h"
#include "clientdll/activities/common/Runs.h"
#include "clientdll/activities/goals/Goals.h"
#include "clientdll/items/bag/Goods.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/lots/GroupPurchase.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/lots/GroupPurchase.inc"

using namespace GameClient;

namespace {

// Sells bundles that get cheaper as the run goes on, by a count of buyers that is worked out from
// the clock. getInfo and buy check that the activity is held, then build their answers with
// StateOf, which rests on Buyers, TimesBought and PriceOf. The only state kept is the list in
// GroupLog, where each purchase leaves the bundle's label.
constexpr int group = 1, buyersAtNight = 260;

Table<SGroupPurchaseConfigInfo> bundles("group-purchase", {"label_id_"},
                                        {NumbersIn<int>("numbers_"), NumbersIn<float>("discounts_"),
                                         RecordsIn<PlayerReward>("rewards_")});

const LogOf<GroupLog> GroupOf(ActivityType_GroupPurchase, owesNothing);

int TimesBought(Game& game, const SGroupPurchaseConfigInfo& bundle) {
  return GroupOf(game)->bought.FindAll([&](int sid) { return sid == bundle.label_id_; }).Count();
}

int Buyers(Game& game, const SGroupPurchaseConfigInfo& bundle) {
  Run run = RunOf(game, ActivityType_GroupPurchase);
  // The part of the run that is gone, from 0 to 1, times the 260 buyers of the evening: halfway
  // there are 130, and two purchases of one's own make 132. Callers check IsHeld first, so the run
  // is under way.
  double day = (game.Now() - run.begin) / (run.end - run.begin);
  return static_cast<int>(day * buyersAtNight) + TimesBought(game, bundle);
}

int PriceOf(Game& game, const SGroupPurchaseConfigInfo& bundle) {
  constexpr float whole = 10;
  float discount = whole;
  // The last pair that is reached wins, so the pairs must stand by rising buyers. The discount is
  // in tenths of the full price: 7 turns 200 into 140, and 10, the start, leaves it whole.
  for (auto [buyers, price] : bundle.getNumberDiscounts()) {
    if (Buyers(game, bundle) >= buyers) discount = price;
  }
  return static_cast<int>(static_cast<float>(bundle.purchase_price_) * discount / whole);
}

using Bundle = std::tuple<int, int, int, int, int>;
Bundle StateOf(Game& game, const SGroupPurchaseConfigInfo& bundle) {
  return {Buyers(game, bundle), bundle.purchase_times_ - TimesBought(game, bundle), PriceOf(game, bundle),
          bundle.purchase_price_, bundle.purchase_times_};
}

void TellState(Game& game) {
  SendMessage(game, MessageCode::GroupPurchaseTimes, group,
              static_cast<int>(IsHeld(game, ActivityType_GroupPurchase)));
}

Verb getActivity("getGroupPurchaseActivity", [](Game& game, Words&) { TellState(game); });

Verb getInfo("getGroupPurchaseInfo", [](Game& game, Words&) {
  if (!IsHeld(game, ActivityType_GroupPurchase)) Refuse("今は開かれていません");
  std::vector<Bundle> records;
  for (const Ref<SGroupPurchaseConfigInfo>& bundle : bundles.GetAll())
    records.push_back(StateOf(game, *bundle));
  double left = RunOf(game, ActivityType_GroupPurchase).end - game.Now();
  SendMessage(game, MessageCode::GroupPurchase, static_cast<std::int64_t>(left), records);
});

Verb buy("buyGroupPurchaseItem", [](Game& game, Words& words) {
  Ref<SGroupPurchaseConfigInfo> bundle = bundles.Get(words.Int());
  if (!bundle || !IsHeld(game, ActivityType_GroupPurchase)) Refuse();
  if (TimesBought(game, *bundle) >= bundle->purchase_times_) Refuse();
  // Worked out before the purchase is noted, since one's own purchase counts as a buyer and could
  // lower the price that is being paid.
  Good price{bundle->purchase_type_, 0, static_cast<double>(PriceOf(game, *bundle))};
  if (!CanPay(game, {price})) {
    return SendMessage(
        game, MessageCode::GroupPurchaseBought,
        price.kind == ECostType_Coin ? GroupPurchaseResult::TooFewCoins : GroupPurchaseResult::TooFewDiamonds,
        StateOf(game, *bundle));
  }
  Charge(game, {price});
  GroupOf(game)->bought.Add(bundle->label_id_);
  Give(game, RewardsAt(bundle->rewards_));
  // The first field is the label here, but a result code when the money was lacking. The state is
  // new, so its price may already be below the one paid.
  SendMessage(game, MessageCode::GroupPurchaseBought, bundle->label_id_, StateOf(game, *bundle));
});

During groupStart(Moment::NewProgram, &TellState);

}  // namespace

int getGroupPurchaseDatas(Slots<Address, 500> datas) {
  return bundles.Fill(datas);
}
