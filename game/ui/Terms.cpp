/*
 * Gathers the needs and prices of a touch and keeps one lack to tell. Need, Take and the like all
 * end in Require, where the more pressing kind wins; TellLack later runs the teller that was kept.
 * Conditions are judged while the terms are written down, so build them anew after anything has
 * changed.
 */
#include "game/ui/Terms.h"

#include "abi/ItemEnums.h"
#include "game/core/VornCore.h"
#include "game/native/config/ItemData.h"
#include "game/ui/CommonSys.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;

namespace {

void TellWays(const Price& price, bool isGathered, const Lack& before) {
  Lack lack(Lang(10848), price.amount, price.owned);  // "Not enough stamina"
  auto tell = [&](ETipWindownType type) {
    ResourcesLackSys::ShowJumpOrTipWindow(type, "", lack.figures, before);
  };
  if (price.reward == ERewardType_PlayPoint) return CommonSys::GetInstance()->ShowBuyPlayPoint(lack);
  if (price.reward == ERewardType_Soul) return tell(ETipWindownType::JingPoLack);
  if (price.cost == ECostType_Money) return tell(ETipWindownType::DiamondLack);
  // Coins that are to be gathered skip the purchase window and end at the dialog of places below.
  if (price.cost == ECostType_Coin && !isGathered) return tell(ETipWindownType::GoldMoneyLack);
  PublicDialogSys::GetInstance()->ShowGetPathDialog(price);
}

}  // namespace

Terms& Terms::Require(Kind kind, bool isMet, Tell tell) {
  // A smaller kind is more pressing, and among equals the first stays: after Diamonds, a lack of
  // Coins takes over, and a second lack of Coins is ignored.
  if (isMet || kind >= m_lack) return *this;
  m_lack = kind;
  m_tell = std::move(tell);
  return *this;
}

Terms& Terms::Need(bool isMet, Text whatHelps) {
  // Must come before Require, which lowers m_lack. Only the first unmet need of kind Unbuyable can
  // leave its text here.
  if (!isMet && m_lack > Unbuyable) m_refusal = whatHelps;
  return Require(Unbuyable, isMet, [=](const Lack& before) {
    Toast(before.what.IsEmpty() ? whatHelps : Str(before.InOneLine(), "\n", whatHelps));
  });
}
// Money helps there.
Terms& Terms::Need(bool isMet, ETipWindownType lack) {
  return Require(Things, isMet,
                 [=](const Lack& before) { ResourcesLackSys::ShowJumpOrTipWindow(lack, "", "", before); });
}
Terms& Terms::Need(bool isMet, std::function<void()> tell) {
  return Require(Unbuyable, isMet, [tell = std::move(tell)](const Lack&) { tell(); });
}

Terms& Terms::NeedLeftToday(EBuyCurrencyType sold, EVipFuncType allowed) {
  // With 3 allowed, 2 bought still passes and 3 bought leads to the VIP window.
  return Need(getPlayerBuyCurrencyTime(sold) < getAllBuyCurrencyTime(allowed), ETipWindownType::VipLack);
}

Terms& Terms::Add(Price least, double most, bool isGathered) {
  Price taken = least;
  // For least 100 and most 1000, owning 350.7 takes 350; owning 40 keeps 100, which CanPay then
  // judges. A most below least changes nothing.
  taken.amount = std::max(least.amount, std::min(most, std::floor(least.owned)));
  if (taken.amount > 0 && taken.cost != ECostType_Item) m_prices.push_back(taken);
  Kind kind = least.cost == ECostType_Coin ? Coins : least.cost == ECostType_Money ? Diamonds : Things;
  return Require(kind, CanPay(least), [=](const Lack& before) { TellWays(least, isGathered, before); });
}

Terms& Terms::For(const Lack& lack) {
  m_before = lack;
  return *this;
}

bool Terms::TellLack() const {
  if (AreMet()) return false;
  PubMethod::PlaySound(AudioType::BtnClickFailed);
  m_tell(m_before);
  return true;
}
