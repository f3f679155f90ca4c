// What a stage of the campaign needs to have loaded for its story: operas, and units that join the enemy.
#pragma once

#include "game/config/LocalDataMapBase.h"

struct LuaModelData : Shared {
  int id = 0;
  List<Text> opList = List<Text>::New();
  List<int> lua_modelList = List<int>::New();
};

class LuaModelMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Ref<LuaModelData> getDataById(int _id) const;  // the first of that id, or none

  List<Ref<LuaModelData>> datas = List<Ref<LuaModelData>>::New();
};
