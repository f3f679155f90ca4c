/*
 * Gathers family records, message board entries and city war data from the native library. The war
 * getters choose between the functions for one server and those across servers by `cross`, then
 * share the rest of the work. Native calls fill local slots first, and records are built from
 * these only after the call reports success. getFamWarInspireRealLevel builds on
 * getFamWarInspireDesc.
 */
#include "game/native/config/FamilyData.h"

#include "abi/CommonRecords.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyWarRecords.h"
#include "game/native/config/RowBodies.h"
#include "game/native/import/Family.h"
#include "game/native/import/FamilyWar.h"

namespace GameClient {

List<Ref<FamilyProcess>> getFamilyProcess() {
  std::array<Address, 40> slots{};
  int count = 0;
  // A statement of its own, since count has to be filled before Copies reads it.
  ClientImport::getFamilyProcess(Me(), count, slots);
  return Copies<FamilyProcess>(slots, count);
}

Ref<FamilyMsgBoardItemData> GetFamilyMsgBoardItem(int idx) {
  auto item = New<FamilyMsgBoardItemData>();
  int headFrame = 0, level = 0, vip = 0;
  // The item is filled in place and dropped when the call fails. Content and name come from
  // separate calls with the same idx.
  if (!ClientImport::getMsgBoard(idx, item->guid, item->sendTime, item->dbId, item->headIconid, headFrame,
                                 level, vip)) {
    return nullptr;
  }
  item->content = ClientImport::getMsgBoardPlayerContent(idx);
  item->name = ClientImport::getMsgBoardPlayerName(idx);
  item->vip = Str(vip);
  return item;
}

List<Ref<PlayerReward>> getFamWarCityReward(int rewardid, bool cross) {
  std::array<Address, 10> slots{};
  // Both functions must keep the same signature, or the choice can't bind to one reference.
  auto& ask = cross ? ClientImport::getFamCrossWarCityReward : ClientImport::getFamWarCityReward;
  return Copies<PlayerReward>(slots, ask(rewardid, slots));
}

Ref<CityCsvData> getFamWarCityData(int cityid, bool cross) {
  auto& ask = cross ? ClientImport::getFamCrossWarCityCsvData : ClientImport::getFamWarCityCsvData;
  Address row = 0;
  std::array<Address, 8> texts{};
  if (!ask(cityid, row, texts[0], texts[1], texts[2], texts[3], texts[4], texts[5], texts[6], texts[7]))
    return nullptr;
  auto city = New<CityCsvData>();
  // The row fills only the SCityCsvData part of the city. It may be missing although the call
  // succeeded; the texts are still copied then.
  if (row)
    ReadNative(SCityCsvData::StaticType(), static_cast<SCityCsvData*>(city.Get()),
               reinterpret_cast<void*>(row));
  int next = 0;
  // The order must match that of the texts in the call above: texts[0] is CityName, texts[7] is
  // ZhouName.
  for (Text* text : {&city->CityName, &city->CityMesh, &city->Desc, &city->SkillDesc, &city->MeshParent,
                     &city->Icon, &city->shader_offset, &city->ZhouName}) {
    *text = CopyNative<Text>(texts[next++]);
  }
  // The table marks a line break as [Enter], which has to become a real one before it is shown.
  city->SkillDesc = city->SkillDesc.Replace("[Enter]", "\n");
  return city;
}

Ref<CityInspireDataEx> getFamWarInspireDesc(int idx, int exp, bool cross, bool everyone) {
  Address desc = 0, row = 0;
  int most = 0, lastLevelExp = 0;
  // `everyone` reaches only the call across servers; within one server it has no effect.
  bool found =
      cross ? ClientImport::getFamCrossWarInspireDesc(everyone, idx, exp, desc, most, row, lastLevelExp)
            : ClientImport::getFamWarInspireDesc(idx, exp, desc, most, row, lastLevelExp);
  if (!found) return nullptr;
  auto data = New<CityInspireDataEx>();
  // Without a row these six fields keep their defaults, while the description, type and limits
  // below are still set.
  if (auto csv = CopyNative<SCityInspireData>(row)) {
    data->Level = csv->Level;
    data->LevelExp = csv->LevelExp;
    data->NormalCost = csv->NormalCost;
    data->HighCost = csv->HighCost;
    data->NormalCostType = csv->NormalCostType;
    data->HighCostType = csv->HighCostType;
  }
  data->Desc = CopyNative<Text>(desc);
  data->Type = idx;
  data->MaxLevel = most;
  data->LastLevelExp = lastLevelExp;
  return data;
}

int getFamWarInspireRealLevel(int idx, int exp, bool cross, bool everyone) {
  auto data = getFamWarInspireDesc(idx, exp, cross, everyone);
  // The row's level counts only once its LevelExp is reached. With Level 3 and LevelExp 500, an
  // exp of 400 gives 2 and 500 gives 3. No data gives 0.
  return data ? data->Level - (exp < data->LevelExp) : 0;
}

Text getFamWarInspireFightDesc(int idx, int exp) {
  // desc is read only after the call reports success; otherwise the answer is an empty text, not
  // none.
  Address desc = 0;
  return ClientImport::getFamWarInspireFightDesc(idx, exp, desc) ? CopyNative<Text>(desc) : "";
}
Text getFamWarInspireFightNextDesc(int idx, int exp) {
  Address desc = 0;
  return ClientImport::getFamWarInspireFightNextDesc(idx, exp, desc) ? CopyNative<Text>(desc) : "";
}

}  // namespace GameClient
