// What is loaded for a feature system before it is entered, as which kind of asset, and for how many seconds
// it is kept.
#pragma once

#include "game/config/LocalDataMapBase.h"

struct AssetBundleLoadPathNode : Shared {
  int id = 0;
  Text m_Des, m_AbPath;
  List<int> m_otherList;
  int m_level = 0, m_eSubSys = 0, m_type = 0;
  int m_waitSec = -1;  // -1: until the next change of feature system
};

class AssetBundleLoadPathMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;

  int GetCount() const { return m_dataList.Count(); }
  Ref<AssetBundleLoadPathNode> GetDataById(int id) const;
  Ref<AssetBundleLoadPathNode> GetDataByPath(Text path) const;
  List<Text> GetPathListBySubSys(int SubSys) const;  // each path once
  int GetTpyeByPath(Text path) const;                // -1 for one that isn't listed

 private:
  List<Ref<AssetBundleLoadPathNode>> m_dataList = List<Ref<AssetBundleLoadPathNode>>::New();
};
