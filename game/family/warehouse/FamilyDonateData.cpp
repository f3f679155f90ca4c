/*
 * Works out what the donation screen shows: the day's remaining donations, and the price and gains
 * of the next one of a given kind. The family's level picks a row of the family table, the kind
 * picks its columns, and the number of donations made today picks the entry in them. Both records
 * read the client's state once, when they are built, so a change there needs new ones.
 */
#include "game/family/warehouse/FamilyDonateData.h"

#include <algorithm>

#include "abi/FamilyRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "game/native/Client.h"
#include "game/native/config/FamilyData.h"
#include "game/native/config/ItemData.h"
#include "game/ui/Price.h"
#include "game/ui/RedUnless.h"

using namespace GameClient;
using FamilyWareHouseSysPredefine::DonateCountMax;

namespace {

using Returns = std::array<int, 10> FamilyTableCell::*;

// Each Returns points to a column of ten numbers in the family table, one for each donation of the
// day.
struct Kind {
  EBuyCurrencyType purchase;
  Returns contribution, coin, stone, prayCoin;
};
// By FamilyDonateItemType.
constexpr Kind kinds[] = {
    {EBuyCurrencyType_FamilyDonateCoin, &FamilyTableCell::donate_coin_contrib_ret,
     &FamilyTableCell::donate_coin_coin_ret, &FamilyTableCell::donate_coin_stone_ret,
     &FamilyTableCell::donate_coin_praycoin_ret},
    {EBuyCurrencyType_FamilyDonateDiamond, &FamilyTableCell::donate_diamond_contrib_ret,
     &FamilyTableCell::donate_diamond_coin_ret, &FamilyTableCell::donate_diamond_stone_ret,
     &FamilyTableCell::donate_diamond_praycoin_ret},
    {EBuyCurrencyType_FamilyDonateExtremeDiamond, &FamilyTableCell::donate_extreme_diamond_contrib_ret,
     &FamilyTableCell::donate_extreme_diamond_coin_ret, &FamilyTableCell::donate_extreme_diamond_stone_ret,
     &FamilyTableCell::donate_extreme_diamond_praycoin_ret}};

int DonationsToday() {
  auto active = game_client_->family_player_active_;
  return active ? active->donate_times_ : 0;
}

// What a full store can't take isn't given.
int Fitting(int given, std::uint32_t room, int stored) {
  // A store with room for 1000 that holds 950 takes 50 of a gift of 100. One that is already
  // overfull takes 0, not a negative amount. The gift itself must not be negative, as clamp needs
  // its bounds in order.
  return std::clamp(static_cast<int>(room) - stored, 0, given);
}

}  // namespace

FamilyDonateData::FamilyDonateData() {
  auto family = game_client_->family_data_;
  if (!family || !game_client_->family_active_) return;
  Read(family->lev_);
  int left = DonateCountMax - DonationsToday();
  isDonate = left > 0;
  // After two donations this reads 3/5, with the 3 in the first colour; at none left it takes the
  // second. "[-]" ends the colour.
  m_donateCount = Str("[", isDonate ? "e0edf3" : "ff3a68", "]", left, "[-]/", DonateCountMax);
}

FamilyDonateItemData::FamilyDonateItemData(FamilyDonateItemType type) : m_type(type) {
  auto family = game_client_->family_data_;
  if (!family) return;
  m_noTime = DonationsToday() >= DonateCountMax;
  // Used as an index from 0, so it stops at 4: after the fifth donation the entry for the fifth is
  // still read.
  m_time = std::min(DonationsToday(), DonateCountMax - 1);
  auto row = getFamilyTableCell(family->lev_);
  // Without a table row or a known kind the gains stay 0 and the cost "0".
  if (!row || ToInt(type) >= std::ssize(kinds)) return;
  const Kind& kind = kinds[ToInt(type)];
  m_contr_count = (*row.*kind.contribution)[m_time];
  auto stored = game_client_->family_active_;
  m_coin_count = Fitting((*row.*kind.coin)[m_time], row->warehouse_coin_max_, stored ? stored->coin_ : 0);
  m_hufu_count = Fitting((*row.*kind.stone)[m_time], row->warehouse_stone_max_, stored ? stored->stone_ : 0);
  // Like the contribution, and unlike coins and stone, this isn't cut to the room in the
  // warehouse.
  m_feteCoin_count = (*row.*kind.prayCoin)[m_time];
  std::uint8_t costType = 0;
  // Purchases are counted from 1 here, the table's entries from 0: after two donations entry 2 is
  // read and the price of purchase 3 is asked for.
  m_cost_count = getPlayerBuyCurrencyCost(kind.purchase, m_time + 1, 0, costType);
  auto currency = type == FamilyDonateItemType::CoinCost ? ECostType_Coin : ECostType_Money;
  m_cost = RedUnless(CanPay(currency, m_cost_count), m_cost_count);
}
