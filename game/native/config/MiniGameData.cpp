/*
 * Reads the farm, the slot game, the journey through China and the scene games from the native
 * library. The farm lists share FarmRows, which differs only in the function asked and the player
 * it is asked about. The others fill slots or ask for one record at a time, then copy what they
 * got into records.
 */
#include "game/native/config/MiniGameData.h"

#include "abi/ActivityRecords.h"
#include "abi/CommonRecords.h"
#include "abi/GrowthRecords.h"
#include "abi/LotteryRecords.h"
#include "abi/MinigameRecords.h"
#include "game/native/config/RowBodies.h"
#include "game/native/import/Minigame.h"

namespace GameClient {

namespace {

template <class Row, class Ask>
List<Ref<Row>> FarmRows(const Ask& ask, int owner) {
  std::array<Address, 20> slots{};
  int count = 0;
  // Called on its own line because count must be filled before it is read below. When the call
  // fails, count is ignored and the list is empty.
  bool found = ask(owner, count, slots);
  return Copies<Row>(slots, found ? count : 0);
}

}  // namespace

List<Ref<FarmDataInfo>> getFarmInfo(int player_db_id) {
  // Takes any player's id, whereas the logs and buffs below are asked for with Me().
  return FarmRows<FarmDataInfo>(ClientImport::getFarmInfo, player_db_id);
}
List<Ref<StealMuckData>> getStealLog() {
  return FarmRows<StealMuckData>(ClientImport::getStealLog, Me());
}
List<Ref<StealMuckData>> getMuckLog() {
  return FarmRows<StealMuckData>(ClientImport::getMuckLog, Me());
}
List<Ref<SBuffData>> getFarmBuff() {
  return FarmRows<SBuffData>(ClientImport::getFarmBuffer, Me());
}

Ref<SFarmPetData> getFarmPetData(int player_db_id, int index) {
  // The caller provides this record and the native call fills it; the result is made from it only
  // on success.
  SFarmPetData_Adapter filled;
  return ClientImport::getFarmPetData(player_db_id, index, filled) ? New<SFarmPetData>(filled) : nullptr;
}

List<Ref<PlayerReward>> getSlotReward(int num) {
  auto rewards = List<Ref<PlayerReward>>::New();
  for (int i = 0; i < 6; ++i) {
    auto reward = CopyNative<PlayerReward>(ClientImport::getSlotReward(num, i));
    // The first missing reward ends the list, so there are 0 to 6 and none behind a gap.
    if (!reward) break;
    rewards.Add(reward);
  }
  return rewards;
}

Ref<CTravelChinaDataInfo> getTravelChinaDataInfo() {
  std::array<Address, 1> slots{};
  ClientImport::getTravelChinaDataInfo(slots);
  // The call writes an address into the single slot, which stays 0 if it writes nothing.
  return CopyNative<CTravelChinaDataInfo>(slots[0]);
}

List<Ref<CTravelChinaItems>> getTravelChinaItems(int round) {
  std::array<Address, 100> slots{};
  ClientImport::getTravelChinaItemsInfo(round, slots);
  // No count is taken from the call, so all 100 slots are handed on, with 0 in the unfilled ones.
  return Copies<CTravelChinaItems>(slots, 100);
}

Ref<SceneGameItem> getSceneGameCell(int type) {
  auto game = New<SceneGameItem>();
  std::array<Address, 10> slots{};
  // On failure the caller gets a record with its defaults, not none.
  if (!ClientImport::getSceneGameItem(type, slots)) return game;
  int next = 0;  // four numbers as they are, then five texts
  for (int* number : {&game->m_type, &game->m_duration, &game->m_moneyType, &game->m_moneyCount}) {
    *number = static_cast<int>(slots[next++]);
  }
  // `next` carries on from the numbers, which took slots 0 to 3, so the texts are read from slots
  // 4 to 8. The order of both lists must match the native layout.
  for (Text* text :
       {&game->game_name, &game->game_icon, &game->game_desc, &game->game_name_img, &game->game_desc_img}) {
    *text = CopyNative<Text>(slots[next++]);
  }
  return game;
}

List<Ref<PlayerReward>> getSceneGameRewardCell(int type, int level, int result) {
  constexpr int lastRewardType = 40;
  std::array<Address, 6> slots{};
  // The type is known only once the record is copied, so the filter comes last: type 40 is kept
  // and 41 dropped. The result can be shorter than 6.
  return Copies<PlayerReward>(slots, ClientImport::getSceneGameReward(type, level, result, slots) ? 6 : 0)
      .FindAll([](const Ref<PlayerReward>& reward) { return reward->reward_type_ <= lastRewardType; });
}

}  // namespace GameClient
