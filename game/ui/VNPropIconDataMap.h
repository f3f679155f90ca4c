// The table of attributes: the icon shown beside each, what it means, and whether the list of attributes
// tells it.
#pragma once

#include "game/config/LocalDataMapBase.h"

struct VNPropIconData : Shared {
  int id = 0;
  Text m_propName;  // "hp_max_"
  Text m_icon, m_des;
  int m_sortIndex = 0;  // a group
  Text m_show;          // "1": the list of attributes tells it
};

class VNPropIconDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Ref<VNPropIconData> GetPropIconData(Text propName) const;  // the first one of that name, or none
  List<Ref<VNPropIconData>> GetPropDesList() const;
  static Text IconOf(Text propName);  // "" for none

 private:
  Map<int, Ref<VNPropIconData>> m_propIconDic =
      Map<int, Ref<VNPropIconData>>::New();  // by id, as in the file
};
