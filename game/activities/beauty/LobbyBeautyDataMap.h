// The table "LobbyBeautyDataMap": the beauties who visit the lobby, their pictures and what they say.
#pragma once

#include "game/config/LocalDataMapBase.h"

struct LobbyBeautyData : Shared {
  int beautyId = 0;
  Text beautyRes;   // a sprite, and its atlas behind "|"
  Text beautyRes2;  // her picture, a material
  Text beautyRes3;  // and that when she has given something
  Text beautySay;
  Text beautyShakeSay;  // replies with "|" between them
  Text beautyNoShakeSay;
  Text name;
};

class LobbyBeautyDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  List<int> GetBeautyIds() const;
  Ref<LobbyBeautyData> GetDataById(int id) const;  // none for an unknown one

 private:
  List<Ref<LobbyBeautyData>> m_rows;
};
