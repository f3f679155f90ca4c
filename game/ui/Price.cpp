/*
 * Works out how much of a cost or reward type the player has, and colours labels by whether that
 * is enough. The Price constructors look up the matching type of the other list and then read the
 * owned amount, which stays as it was at that moment. SetPrice puts a PriceLabel beside the Label,
 * and that asks its canPay again when the count of Changes has moved.
 */
#include "game/ui/Price.h"

#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "engine/scene/Component.h"
#include "engine/ui/Label.h"
#include "game/core/Changes.h"
#include "game/native/Client.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"

using namespace GameClient;

namespace {

class PriceLabel : public Component {
 public:
  void Show(const Text& text, const std::function<bool()>& canPay) {
    auto label = Owner()->Get<Label>();
    // Read at the first price only: later the label may already wear the lacking colour, which
    // would then be taken for its own.
    if (!m_canPay) m_own = label->GetColor();
    m_canPay = canPay;
    label->SetText(text);
    Colour();
  }
  void OnEnabled() override { Colour(); }
  void OnFrame() override {
    if (m_seen != Changes::Count()) Colour();
  }

 private:
  void Colour() {
    constexpr Color lacking{1, 0.6f, 0.5f, 1};
    if (!m_canPay) return;  // a copy
    m_seen = Changes::Count();
    Owner()->Get<Label>()->SetColor(m_canPay() ? m_own : lacking);
  }

  std::function<bool()> m_canPay;
  Color m_own;  // of the tree
  int m_seen = 0;
};
COMPONENT(PriceLabel);

}  // namespace

namespace {

double OwnedOf(const Price& price) {
  if (price.cost == ECostType_Item) return PubMethod::Owned(price.item);
  auto player = game_client_->player_;
  // Only whole points count: 4.9 pays for 4, not for 5.
  if (player && price.reward == ERewardType_PlayPoint) return std::floor(player->play_point_);
  if (player && price.reward == ERewardType_Soul) return player->soul_;
  return PubMethod::GetCountByType(price.reward, price.cost);
}

}  // namespace

Price::Price(ECostType type, double amount, int item)
    : amount(amount), reward(ERewardType_Max), cost(type), item(item) {
  auto info = type == ECostType_None ? nullptr : PubMethod::GetSpecialItemInfo(type);
  if (info && info->RewardType != ERewardType_Invalid) reward = info->RewardType;  // it is never won
  // Comes last, since OwnedOf goes by the cost, reward and item settled above.
  owned = OwnedOf(*this);
}
Price::Price(ERewardType type, double amount, int item)
    : amount(amount),
      reward(type),
      cost(type == ERewardType_Item ? ECostType_Item : ECostType_Max),
      item(item) {
  auto info = PubMethod::GetSpecialItemInfo(type);
  if (info && info->CostType) cost = info->CostType;
  owned = OwnedOf(*this);
}
Price::Price(const SCostEntity& cost) : Price(static_cast<ECostType>(cost.type_), cost.value_, cost.id_) {}
Price::Price(const SCostItem& cost)
    : Price(static_cast<ECostType>(cost.cost_type_), cost.cost_item_num_, cost.cost_item_id_) {}
Price::Price(const PlayerReward& cost)
    : Price(static_cast<ERewardType>(cost.reward_type_), cost.reward_count_, cost.reward_id_) {}

// The owned amount is rounded down, so 7.8 is told as 7.
Lack::Lack(Text what, double asked, double owned)
    : what(what), figures(Lang(10846, {asked, std::floor(owned)})) {}  // "Asked: {0}; owned: {1}"

Text Lack::InOneLine() const {
  return figures.IsEmpty() ? what : Str(what, "（", figures, "）");
}

void Widgets::SetPrice(const Ref<GameObject>& root, std::string_view label, const Text& text,
                       const std::function<bool()>& canPay) {
  if (auto found = root->FindComponent<Label>(label))
    found->Owner()->GetOrAdd<PriceLabel>()->Show(text, canPay);
}

void Widgets::SetPrice(const Ref<GameObject>& root, std::string_view label, ECostType type,
                       const Text& told) {
  // A text such as "3/1" gives a price of 0, so an empty purse still covers it. The price is fixed
  // here, but the lambda builds a new Price at each check and so reads the owned amount anew.
  double price = type == ECostType_None ? 0 : ParseDouble(told).value_or(0);
  SetPrice(root, label, told, [=] { return CanPay(type, price); });
}
