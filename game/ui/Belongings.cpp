#include "game/ui/Belongings.h"

#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "engine/draw/TextLayout.h"
#include "game/core/VornCore.h"
#include "game/native/model/GameItemBag.h"

std::map<std::string, double> Belongings() {
  auto core = VornCore::GetInstance();
  auto player = core ? core->player_ : nullptr;
  if (!player) return {};
  std::map<std::string, double> all = {{"coins", player->coin_},
                                       {"diamonds", player->money_},
                                       {"credits", player->credit_},
                                       {"souls", player->soul_},
                                       {"treasure coins", player->treasure_coin_},
                                       {"risk coins", player->risk_coin_},
                                       {"pvp coins", player->pvp_coin_},
                                       {"contributions", player->family_contrib_}};
  for (auto [id, item] : core->item_bag_->items_) {
    if (item->item_data_) all[item->item_data_->sitem_data_->itemName_.String()] += item->count_;
  }
  return all;
}

double TrifleOf(const std::string& name) {
  return name == "coins" ? 3000 : name == "diamonds" ? 0 : 1;
}

std::set<double> NumbersIn(const Text& text) {
  std::set<double> numbers;
  Text plain = TextLayout::Plain(text).Replace(",", "");
  for (std::size_t at = 0; (at = plain.View().find_first_of("0123456789", at)) != std::string_view::npos;) {
    std::size_t end = std::min(plain.View().find_first_not_of("0123456789.", at), plain.Size());
    double number = ParseDouble(plain.View().substr(at, end - at)).value_or(0);
    numbers.insert(plain.View().substr(end).starts_with("万") ? number * 10'000 : number);
    at = end;
  }
  return numbers;
}
