#include "game/ui/Terms.h"

#include "abi/ItemEnums.h"
#include "game/core/VornCore.h"
#include "game/ui/CommonSys.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/pubmethod/Items.h"

using namespace GameClient;

namespace {

void TellWays(const Price& price) {
  auto dialogs = PublicDialogSys::GetInstance();
  if (price.cost == ECostType_Item) {
    dialogs->ShowGetPathDialog(static_cast<std::uint16_t>(price.item), TruncateToInt(price.amount));
  } else if (price.reward == ERewardType_PlayPoint) {
    CommonSys::GetInstance()->OnUIEvent(CommonUIEventType::AddPlayerPoint);
  } else if (price.reward == ERewardType_Soul) {
    ResourcesLackSys::ShowJumpOrTipWindow(ETipWindownType::JingPoLack);
  } else if (price.reward != ERewardType_Max) {
    dialogs->ShowGetPathDialog(price.reward);
  } else {
    dialogs->ShowGetPathDialog(price.cost);
  }
}

}  // namespace

Terms& Terms::Require(Kind kind, bool isMet, std::function<void()> tell) {
  if (isMet || kind >= m_lack) return *this;
  m_lack = kind;
  m_tell = std::move(tell);
  return *this;
}

Terms& Terms::Need(bool isMet, Text whatHelps) {
  if (!isMet && m_lack > Unbuyable) m_refusal = whatHelps;
  return Require(Unbuyable, isMet, [=] { Toast(whatHelps); });
}
// Money helps there.
Terms& Terms::Need(bool isMet, ETipWindownType lack) {
  return Require(Things, isMet, [=] { ResourcesLackSys::ShowJumpOrTipWindow(lack); });
}
Terms& Terms::Need(bool isMet, std::function<void()> tell) {
  return Require(Unbuyable, isMet, std::move(tell));
}

Terms& Terms::Add(Price least, double most, bool isGathered) {
  Price taken = least;
  taken.amount = std::max(least.amount, std::min(most, std::floor(least.owned)));
  if (taken.amount > 0 && taken.cost != ECostType_Item) m_prices.push_back(taken);
  Kind kind = least.cost == ECostType_Coin ? Coins : least.cost == ECostType_Money ? Diamonds : Things;
  return Require(kind, CanPay(least), [=] {
    if (kind == Things || (kind == Coins && isGathered)) return TellWays(least);
    (void)PubMethod::CheckCanCost(least.cost, least.amount);
  });
}

bool Terms::TellLack() const {
  if (m_tell) m_tell();
  return !AreMet();
}
