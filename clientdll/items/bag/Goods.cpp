/*
 * Keeps a register of the kinds of goods and gives, counts and charges them through it. Each Kind
 * enters itself under its reward number, its cost number or both when it is constructed, and Give,
 * Owned, CanPay and Charge find it there and call its two functions. The plain currencies, which
 * are no more than a field of the player's record, are registered here by one macro; other files
 * add their own kinds. Reward and cost numbers are separate numberings, so a number must be looked
 * up in the map that it belongs to.
 */
#include "clientdll/items/bag/Goods.h"

#include <algorithm>
#include <map>

#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Game.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/raise/Player.h"
#include "engine/base/Enlist.h"

using namespace GameClient;

namespace {

// Made on first use, because the static Kinds of other files may be constructed before anything in
// this one. It is not destroyed, so it also outlasts them.
auto& KindsByReward() {
  static auto* kinds = new std::map<int, const Kind*>;
  return *kinds;
}
auto& KindsByCost() {
  static auto* kinds = new std::map<int, const Kind*>;
  return *kinds;
}

// Throws for a kind that nobody has registered, so a missing Kind shows itself when it is first
// used and not as goods that vanish.
const Kind& Find(const std::map<int, const Kind*>& kinds, int kind) {
  auto at = kinds.find(kind);
  if (at == kinds.end()) Throw(Str("nobody knows goods of the kind ", kind).String());
  return *at->second;
}

// --- What is no more than a number of the player's record.

template <auto field>
double AmountOf(Game& game, int) {
  return static_cast<double>((*game.Player()).*field);
}
// The change is stored first, and only then is the client told, so that the callback reads the new
// amount from the player.
template <auto field, auto tell>
void ChangeAmount(Game& game, int, double by) {
  auto player = game.Player();
  auto& amount = (*player).*field;
  // The sum is made in double and then cast back to the type of the field, so a negative change
  // also works on unsigned fields: 500 and -200 give 300. A fraction is cut off in whole-number
  // fields.
  amount = static_cast<std::remove_reference_t<decltype(amount)>>(static_cast<double>(amount) + by);
  game.Show();
  tell(game.Client(), *player);
}

// The last arguments are put inside the lambda, which is why they can name its player. They are
// evaluated after the change.
#define CURRENCY(name, reward, cost, field, callback, ...)                                                  \
  Kind name(reward, cost, &AmountOf<&SUserPlayer::field>,                                                   \
            &ChangeAmount<&SUserPlayer::field, [](int client, [[maybe_unused]] const SUserPlayer& player) { \
              Raise::callback(client, __VA_ARGS__);                                                         \
            }>)

CURRENCY(money, ERewardType_Money, ECostType_Money, money_, handleMoneyChange,
         static_cast<std::int64_t>(player.money_), player.charge_total_money_);
CURRENCY(coin, ERewardType_Coin, ECostType_Coin, coin_, handleCoinChange,
         static_cast<std::int64_t>(player.coin_));
CURRENCY(soul, ERewardType_Soul, Kind::none, soul_, handleSoulChange, player.soul_);
CURRENCY(credit, ERewardType_Credit, ECostType_Credit, credit_, handleCreditChange, player.credit_);
CURRENCY(hunshi, Kind::none, ECostType_HunShi, hunshi_, handleHunShiChange, player.hunshi_);
CURRENCY(riskCoin, ERewardType_RiskCoin, ECostType_RiskCoin, risk_coin_, handleRiskCoinChange,
         player.risk_coin_);
CURRENCY(pvpCoin, ERewardType_PvpCoin, ECostType_PvpCoin, pvp_coin_, handlePvpCoinChange, player.pvp_coin_);
CURRENCY(actPoint, ERewardType_ActPoint, Kind::none, act_point_, handleActPointChange, player.act_point_);
CURRENCY(treasureCoin, Kind::none, ECostType_TreasureCoin, treasure_coin_, handleTreasureCoinChange,
         player.treasure_coin_);
CURRENCY(prayCoin, ERewardType_FamilyPrayCoin, Kind::none, family_pray_coin_, handleFamilyPrayCoinChange,
         player.family_pray_coin_);
CURRENCY(inspectCoin, ERewardType_InspectCoin, ECostType_InspectCoin, inspect_coin_, handleInspectCoinChange,
         player.inspect_coin_);
CURRENCY(inspectSeniorCoin, ERewardType_InspectSeniorCoin, ECostType_InspectSeniorCoin, inspect_seniorcoin_,
         handleInspectSeniorCoinChange, player.inspect_seniorcoin_);
CURRENCY(appearanceCoin, ERewardType_AppearanceCoin, Kind::none, appearace_ticket_num_,
         handleAppearaceTicketChange, static_cast<std::int64_t>(player.appearace_ticket_num_));
// The callback takes the numbers of both tickets, so this kind and the next one each send the two,
// though only one has changed.
CURRENCY(lotteryTicket, ERewardType_Lottery1Ticket, ECostType_Lottery1Ticket, lottery_ticket1_,
         handleLotteryTicketChange, player.lottery_ticket1_, player.lottery_ticket10_);
CURRENCY(lotteryTicket10, ERewardType_Lottery10Ticket, ECostType_Lottery10Ticket, lottery_ticket10_,
         handleLotteryTicketChange, player.lottery_ticket1_, player.lottery_ticket10_);
CURRENCY(petSoul, ERewardType_PetSoul, ECostType_PetSoul, m_uPetSoulNum, handlePetSoulNumChange,
         player.m_uPetSoulNum);

}  // namespace

// A kind with none on one side is not entered there: it can then be given but not charged, or
// charged but not given.
Kind::Kind(int reward, int cost, double (*owned)(Game& game, int id),
           void (*change)(Game& game, int id, double by))
    : owned(owned), change(change) {
  if (reward != none) Enlist(KindsByReward(), "kind of reward", reward, this);
  if (cost != none) Enlist(KindsByCost(), "kind of cost", cost, this);
}

void Give(Game& game, const Good& reward) {
  // Nothing is looked up for a count of 0, so even an unknown kind passes. A negative count takes
  // away, and unlike Charge this does not check that there is enough.
  if (!reward.count) return;
  Find(KindsByReward(), reward.kind).change(game, reward.id, reward.count);
  game.SaveSoon();
}

// A hero who is there already comes as fragments, and the list, which is told next, says so.
void Give(Game& game, const List<Ref<PlayerReward>>& rewards) {
  for (auto reward : rewards) {
    // Must be asked before Give, since afterwards a new hero would count as one who was there
    // already.
    bool isThere =
        reward->reward_type_ == ERewardType_Card && Owned(game, ERewardType_Card, reward->reward_id_) > 0;
    Give(game, {reward->reward_type_, reward->reward_id_, reward->reward_count_});
    if (!isThere) continue;
    reward->reward_type_ = ERewardType_CardToFrag;
    reward->reward_count_ = static_cast<float>(FragmentsFor(reward->reward_id_));
  }
}

// Sums up the costs before it compares them: with 500 coins, two costs of 300 would each pass
// alone, but together they need 600 and fail. An empty list can be paid.
bool CanPay(Game& game, const std::vector<Good>& costs) {
  std::map<std::pair<int, int>, double> needed;  // the same thing may be asked for twice
  for (const Good& cost : costs) {
    // A negative cost would give instead of take, and could hide another cost of the same kind in
    // the sum.
    if (cost.count < 0) return false;
    needed[{cost.kind, cost.id}] += cost.count;
  }
  return std::all_of(needed.begin(), needed.end(), [&](auto& cost) {
    auto& [what, count] = cost;
    // A sum of 0 passes without a lookup, so its kind need not be registered.
    return !count || Find(KindsByCost(), what.first).owned(game, what.second) >= count;
  });
}

namespace {

// The names for messages. This table is apart from the register, and a kind that is missing here
// can still be given and charged but has no name.
struct Currency {
  int reward, cost;
  const char* name;
};
constexpr Currency currencies[] = {{ERewardType_Coin, ECostType_Coin, "銅銭"},
                                   {ERewardType_Money, ECostType_Money, "宝玉"},
                                   {ERewardType_Soul, Kind::none, "魂石"},
                                   {ERewardType_Credit, ECostType_Credit, "闘技点"},
                                   {ERewardType_RiskCoin, ECostType_RiskCoin, "冒険貨"},
                                   {ERewardType_FamilyContr, ECostType_FamilyContrib, "軍団貢献"},
                                   {ERewardType_MineFood, Kind::none, "兵糧"},
                                   {Kind::none, ECostType_TreasureCoin, "秘宝貨"},
                                   {ERewardType_PetSoul, ECostType_PetSoul, "霊獣貨"},
                                   {ERewardType_PvpCoin, ECostType_PvpCoin, "対戦貨"},
                                   {ERewardType_DungeonCoin, Kind::none, "討伐点"},
                                   {ERewardType_AppearanceCoin, Kind::none, "衣装貨"},
                                   {ERewardType_GoldKey, Kind::none, "金の鍵"},
                                   {ERewardType_SilverKey, Kind::none, "銀の鍵"},
                                   {ERewardType_Lottery1Ticket, ECostType_Lottery1Ticket, "登用札"},
                                   {ERewardType_Lottery10Ticket, ECostType_Lottery10Ticket, "十連登用札"}};

// The member pointer picks the column to search, reward or cost, and itemKind must be the item
// number of that same numbering. Items are named by their own row, and what is unknown gets an
// empty text.
Text NameOf(int kind, int Currency::*as, int itemKind, int id) {
  Ref<SItemData> item = kind == itemKind ? items.Get(id) : nullptr;
  if (item) return item->itemName_;
  auto at = std::ranges::find(currencies, kind, as);
  return at == std::end(currencies) ? Text("") : Text(at->name);
}

}  // namespace

// Names the first thing that there is too little of.
static Text Lacking(Game& game, const std::vector<Good>& costs) {
  for (const Good& cost : costs) {
    Text name = NameOf(cost.kind, &Currency::cost, ECostType_Item, cost.id);
    if (!name.IsEmpty() && !CanPay(game, {cost})) return Str(name, "が足りません");
  }
  // Reached when what is lacking has no name, or when each cost could be paid alone but not all of
  // them together.
  return "足りないものがあります";
}

Text InWords(const List<Ref<PlayerReward>>& rewards) {
  Text all = "";
  for (auto reward : rewards) {
    // Heroes have their own table, so they are looked up before NameOf is asked. What has no name
    // is left out of the text, with no empty line for it.
    Ref<HeroRow> hero = reward->reward_type_ == ERewardType_Card ? heroes.Get(reward->reward_id_) : nullptr;
    Text name = hero ? hero->cardName_
                     : NameOf(reward->reward_type_, &Currency::reward, ERewardType_Item, reward->reward_id_);
    if (!name.IsEmpty())
      all = Str(all, all.IsEmpty() ? "" : "\n", name, " ×", static_cast<std::int64_t>(reward->reward_count_));
  }
  return all;
}

void Charge(Game& game, const std::vector<Good>& costs) {
  // Everything is checked before the first change, so a refused charge takes nothing. Refuse does
  // not return.
  if (!CanPay(game, costs)) Refuse(Lacking(game, costs));
  for (const Good& cost : costs) {
    // The check comes before Find, as in CanPay: a cost of 0 may have a kind that is not
    // registered.
    if (cost.count) Find(KindsByCost(), cost.kind).change(game, cost.id, -cost.count);
    // Only spent diamonds count as deeds for the quests; other costs end here.
    if (cost.kind != ECostType_Money) continue;
    Note(game, Deed::Diamonds, 0, static_cast<int>(cost.count));
    Reach(game, Deed::Spending, static_cast<int>(cost.count));
  }
}

// Takes the number of a reward, not of a cost, and throws for a kind that is registered only as a
// cost.
double Owned(Game& game, int rewardKind, int id) {
  return Find(KindsByReward(), rewardKind).owned(game, id);
}

Ref<PlayerReward> RewardOf(const Good& good) {
  return PlayerReward::Of(good.kind, good.id, good.count);
}
