// FamilySysInfoConfig: the table "FamilySysInfoConfig": the people of the family hall and what each of them
// offers.
#pragma once

#include "game/config/LocalDataMapBase.h"
#include "game/core/ESubSys.h"
#include "game/family/hall/FamilyTypes.h"

struct FamilySysInfo : Shared {
  int m_index = 0;
  Text m_npcName;               // the scene object's
  Text m_headIcon, m_headName;  // over its head
  Text m_dialogID;
  FamilyFuncType m_familyType = FamilyFuncType::Chamber;
  List<Text> m_btnName;
  ESubSys m_funcType = ESubSys::NONESYS;  // NONESYS: the family's own windows
};

class FamilySysInfoConfig : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Ref<FamilySysInfo> GetFamilySysInfo(Text npcName) const;
  Ref<FamilySysInfo> GetFamilySysInfo(FamilyFuncType funcType) const;

 private:
  List<Ref<FamilySysInfo>> m_familySysInfoDic = List<Ref<FamilySysInfo>>::New();
};
