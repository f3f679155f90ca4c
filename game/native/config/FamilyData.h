// Rows and figures about the family and its message board. RowWords.h tells how the list reads.
#pragma once

#include "abi/Types.h"
#include "game/native/config/RowWords.h"

namespace GameClient {

#include "game/native/config/FamilyData.inc"

List<Ref<FamilyProcess>> getFamilyProcess();
Ref<FamilyMsgBoardItemData> GetFamilyMsgBoardItem(int idx);

// --- The city war, within a server or across them.
List<Ref<PlayerReward>> getFamWarCityReward(int rewardid, bool cross = false);
Ref<CityCsvData> getFamWarCityData(int cityid, bool cross = false);
Ref<CityInspireDataEx> getFamWarInspireDesc(int idx, int exp, bool cross = false, bool everyone = false);
int getFamWarInspireRealLevel(int idx, int exp, bool cross = false, bool everyone = false);
inline List<Ref<PlayerReward>> getFamCrossWarCityReward(int rewardid) {
  return getFamWarCityReward(rewardid, true);
}
inline Ref<CityCsvData> getFamCrossWarCityData(int cityid) {
  return getFamWarCityData(cityid, true);
}
inline Ref<CityInspireDataEx> getFamCrossWarInspireDesc(int idx, int exp, bool everyone) {
  return getFamWarInspireDesc(idx, exp, true, everyone);
}
inline int getFamCrossWarInspireRealLevel(int idx, int exp, bool everyone) {
  return getFamWarInspireRealLevel(idx, exp, true, everyone);
}
Text getFamWarInspireFightDesc(int idx, int exp);
Text getFamWarInspireFightNextDesc(int idx, int exp);

}  // namespace GameClient
