// The table "SpecialSysEnterConfig": ways into the battles against the game ("pve") and against players
// ("pvp").
#pragma once

#include "abi/ActivityEnums.h"
#include "abi/RecordNames.h"
#include "game/config/LocalDataMapBase.h"

struct SpecailSysEnterConfigData : Shared {
  int Id = 0;
  Text Type, TexturePath;
  GameClient::ELimitSystemType LimitType = GameClient::ELimitSystemType_None;
  Text NpcName;     // who leads there; "": one goes at once
  Text UnOpenWord;  // while it is locked
  Text Decrip;
  List<Ref<GameClient::PlayerReward>> ItemList = List<Ref<GameClient::PlayerReward>>::New();
};

class SpecialSysEnterConfigMap : public LocalDataMapBase {
 public:
  using Rows = List<Ref<SpecailSysEnterConfigData>>;

  void SetMapCsv(List<Text> rows) override;  // leaves out rows that it can't read
  Rows GetTypeList(Text type) const;
  Ref<SpecailSysEnterConfigData> GetDataById(int id) const { return m_dataDic.Find(id); }

 private:
  Map<int, Ref<SpecailSysEnterConfigData>> m_dataDic = Map<int, Ref<SpecailSysEnterConfigData>>::New();
};
