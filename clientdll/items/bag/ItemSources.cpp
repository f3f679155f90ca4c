// Where things can be had, besides stages, by a player of the present level.
#include <map>

#include "abi/ItemEnums.h"
#include "clientdll/Exports.h"
#include "clientdll/Levels.h"
#include "clientdll/Rows.h"

using namespace GameClient;

namespace {

auto& Sources() {
  static auto* sources = new std::vector<void (*)(ItemSource::Systems&)>;
  return *sources;
}
const std::set<int>& SystemsThatHave(int item) {
  static std::map<int, ItemSource::Systems> ofLevels;
  auto [at, isNew] = ofLevels.try_emplace(LevelNow());
  if (isNew) {
    for (auto tell : Sources()) tell(at->second);
  }
  return at->second[item];
}

}  // namespace

void ItemSource::Systems::Add(int system, const List<Ref<PlayerReward>>& rewards) {
  for (const Ref<PlayerReward>& reward : rewards) {
    if (reward->reward_type_ == ERewardType_Item) (*this)[reward->reward_id_].insert(system);
  }
}
ItemSource::ItemSource(void (*tell)(Systems& systemsOf)) {
  Sources().push_back(tell);
}

// The row as it is for the player's level, which is made when it is first asked for.
Address getSItemData(int item_sid) {
  static std::map<std::pair<Address, int>, Address> made;
  Address row = items.At(item_sid);
  if (!row) return row;
  auto [at, isNew] = made.try_emplace({row, LevelNow()}, row);
  const std::set<int>& systems = SystemsThatHave(item_sid);
  if (!isNew || systems.empty()) return at->second;
  auto item = CopyRecord(items.Get(item_sid));
  std::size_t place = 0;
  for (int system : systems) {
    if (place < item->drop_sys_.size()) item->drop_sys_[place++] = static_cast<std::uint8_t>(system);
  }
  return at->second = Keep(item);
}
