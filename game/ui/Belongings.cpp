/*
 * Gathers what the player owns into one map from name to amount, and reads the numbers out of a
 * displayed text. Currencies and keys stand under the names of their enum values, things from the
 * bag under their item names, so IsPoints can tell currencies by the prefix alone.
 */
#include "game/ui/Belongings.h"

#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "engine/draw/TextLayout.h"
#include "game/core/VornCore.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/pubmethod/Items.h"

using namespace GameClient;

std::map<std::string, double> Belongings() {
  auto core = VornCore::GetInstance();
  auto player = core ? core->player_ : nullptr;
  // Without a core or a player the map is empty, not filled with zeros.
  if (!player) return {};
  std::map<std::string, double> all = {{"souls", player->soul_}};
  for (auto& [name, type] : TableOf(ECostType()).Members()) {
    all[name.String()] = PubMethod::GetCountByType(ERewardType_Max, static_cast<ECostType>(type));
  }
  for (ERewardType key : {ERewardType_GoldKey, ERewardType_SilverKey}) {
    all[NameOf(key).String()] = PubMethod::GetCountByType(key, ECostType_Max);
  }
  for (auto [id, item] : core->item_bag_->items_) {
    // Stacks with the same item name add up, even under different ids: 3 and 5 give 8.
    if (item->item_data_) all[item->item_data_->sitem_data_->itemName_.String()] += item->count_;
  }
  return all;
}

// Diamonds, and what opens or draws something by luck, are looked at each time.
double TrifleOf(const std::string& name) {
  static const std::map<std::string, double> trifles = {
      {"ECostType_Coin", 3000},         {"ECostType_Money", 0},     {"ECostType_Lottery1Ticket", 0},
      {"ECostType_Lottery10Ticket", 0}, {"ERewardType_GoldKey", 0}, {"ERewardType_SilverKey", 0}};
  auto known = trifles.find(name);
  // Names that aren't listed, such as souls and things from the bag, have a limit of one.
  return known == trifles.end() ? 1 : known->second;
}

bool IsPoints(const std::string& name) {
  return name.starts_with("ECostType_");
}

std::set<double> NumbersIn(const Text& text) {
  std::set<double> numbers;
  // Without its comma 12,500 is read as one number, not as 12 and 500.
  Text plain = TextLayout::Plain(text).Replace(",", "");
  for (std::size_t at = 0; (at = plain.View().find_first_of("0123456789", at)) != std::string_view::npos;) {
    std::size_t end = std::min(plain.View().find_first_not_of("0123456789.", at), plain.Size());
    double number = ParseDouble(plain.View().substr(at, end - at)).value_or(0);
    // Only the multiplied number is kept: 1.5万 gives 15000 and no 1.5.
    numbers.insert(plain.View().substr(end).starts_with("万") ? number * 10'000 : number);
    at = end;
  }
  return numbers;
}
