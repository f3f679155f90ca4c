// CardDestinyItemData: destinies as the hero information shows them.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Text.h"

struct PetCommonItemUIBaseData;

struct CardDestinyItemData : Shared {
  // Comes back through the row's detail button, to say which destiny is meant.
  int destinyId = 0;
  Text name, level;
  // One icon is made for each entry, in this order.
  List<Ref<PetCommonItemUIBaseData>> iconList = List<Ref<PetCommonItemUIBaseData>>::New();
  Text description;
  bool showDetailBtn = false;
};

struct CardDestinyLevelDesData : Shared {
  Text level, description;
};

struct CardDestinyItemDetailData : Shared {
  Text name;
  // Each entry becomes a line of the detail window, in this order.
  List<Ref<CardDestinyLevelDesData>> levelDesList = List<Ref<CardDestinyLevelDesData>>::New();
};
