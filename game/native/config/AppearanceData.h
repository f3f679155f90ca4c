// Rows and figures about fashion, wings and the fashion of heroes. RowWords.h tells how the list reads.
#pragma once

#include "game/native/config/RowWords.h"

#define ENTRIES "abi/entries/appearance.inc"
#include "game/native/config/Declare.h"

namespace GameClient {

#include "game/native/config/AppearanceData.inc"

Ref<SAppearaceEffects> getAppearaceEffects(int guid, int& quality_num, std::array<int, 10>& quality,
                                           std::array<int, 2>& param_x, std::array<int, 2>& param_i);
List<Ref<SAppearaceFuseStone>> getAppearaceFuseStoneAll();
// What an appearance item gives. False when there is no such item.
struct AppearanceItemInfo {
  Ref<SAppearanceItems> item;
  List<Ref<SAppearanceEffectData>> effects;
  std::array<int, 20> propTypes{};
  std::array<double, 20> propValues{};
  int propNum = 0;
};
bool getAppearanceItems(int guid, AppearanceItemInfo& info);

List<Ref<GeneralFashionProp>> getGeneralFashionDataAwakeProp(int fashionId, int awakeIdx);
Map<int, int> getGeneralFashionDataAwakeSkill(int fashionId, int awakeIdx);      // skill by skill slot
Map<int, Map<int, Ref<SGeneralFashionAwakeData>>> getGeneralFashionAwakeCost();  // by fashion and level
List<Ref<GeneralFashionProp>> getGeneralFashionExtralProp();
List<Ref<GeneralFashionProp>> getGeneralFashionAwakeProp(int fashionId);

}  // namespace GameClient
