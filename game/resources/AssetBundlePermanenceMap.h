// The names of the bundles that stay open once they were opened.
#pragma once

#include "game/config/LocalDataMapBase.h"

class AssetBundlePermanenceMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  bool CheckPerceAB(Text abName) const { return dataList.Contains(abName); }

 private:
  List<Text> dataList = List<Text>::New();
};
