/*
 * Reads the player's rows from the native library. Each function lends it a fixed array, then
 * turns what was filled in into a list of records.
 */
#include "game/native/config/PlayerData.h"

#include "abi/ActivityRecords.h"
#include "abi/CommonRecords.h"
#include "abi/PlayerRecords.h"
#include "game/native/config/RowBodies.h"
#include "game/native/import/Player.h"

namespace GameClient {

#include "game/native/config/PlayerData.inc"

List<Ref<SSmartNameData>> getSmartNameList() {
  std::array<Address, 50> slots{};
  int count = ClientImport::getSmartNameList(Me(), slots);
  return CopyUntilNull<SSmartNameData>(slots.data(), Clamp(count, 0, 50));
}

int getSVipFunc(int vip_level, List<Ref<SVipFunc>>& func_list) {
  std::array<Address, 100> slots{};
  int count = ClientImport::getSVipFunc(Me(), vip_level, slots);
  // Rows whose show_ isn't 1 drop out of the list but stay in the answer: of 5 rows with 3 shown,
  // the answer is 5.
  func_list = Copies<SVipFunc>(slots, count).FindAll([](auto function) { return function->show_ == 1; });
  return count;
}

List<Ref<SLimitSystemData>> getAllLimitSystemData() {
  std::array<int, 128> ids{};
  ClientImport::getAllLimitSystemDataIds(ids);
  auto systems = List<Ref<SLimitSystemData>>::New();
  for (int id : ids) {
    // All 128 places are asked for, those left at 0 too; ids without a row are skipped.
    if (auto system = getLimitSystemData(id)) systems.Add(system);
  }
  return systems;
}

}  // namespace GameClient
