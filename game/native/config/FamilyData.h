// Rows and figures about the family and its message board.
#pragma once

// Must come before Declare.h, which includes the list named here and undefines ENTRIES at its end,
// so that the next header can name its own.
#define ENTRIES "abi/entries/family.inc"
#include "game/native/config/Declare.h"

namespace GameClient {

List<Ref<FamilyProcess>> getFamilyProcess();
// None when the native library has no entry at idx.
Ref<FamilyMsgBoardItemData> GetFamilyMsgBoardItem(int idx);

// --- The city war, within a server or across them.
List<Ref<PlayerReward>> getFamWarCityReward(int rewardid, bool cross = false);
Ref<CityCsvData> getFamWarCityData(int cityid, bool cross = false);
// `everyone` matters only together with `cross`.
Ref<CityInspireDataEx> getFamWarInspireDesc(int idx, int exp, bool cross = false, bool everyone = false);
// One below the row's level while exp is still short of what that level needs; 0 when nothing is
// found.
int getFamWarInspireRealLevel(int idx, int exp, bool cross = false, bool everyone = false);
inline List<Ref<PlayerReward>> getFamCrossWarCityReward(int rewardid) {
  return getFamWarCityReward(rewardid, true);
}
inline Ref<CityCsvData> getFamCrossWarCityData(int cityid) {
  return getFamWarCityData(cityid, true);
}
// Has no default for `everyone`, so a caller across servers must choose.
inline Ref<CityInspireDataEx> getFamCrossWarInspireDesc(int idx, int exp, bool everyone) {
  return getFamWarInspireDesc(idx, exp, true, everyone);
}
inline int getFamCrossWarInspireRealLevel(int idx, int exp, bool everyone) {
  return getFamWarInspireRealLevel(idx, exp, true, everyone);
}
// This and the next give an empty text when nothing is found.
Text getFamWarInspireFightDesc(int idx, int exp);
Text getFamWarInspireFightNextDesc(int idx, int exp);

}  // namespace GameClient
