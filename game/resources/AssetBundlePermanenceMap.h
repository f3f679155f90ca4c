// The names of the bundles that stay open once they were opened.
#pragma once

#include "game/config/LocalDataMapBase.h"

class AssetBundlePermanenceMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  bool CheckPerceAB(Text abName) const { return m_dataList.Contains(abName); }

 private:
  List<Text> m_dataList = List<Text>::New();
};
