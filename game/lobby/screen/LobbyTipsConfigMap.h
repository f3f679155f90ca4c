// The table "LobbyTipsConfig": what the lobby tells players of each level beside its battle button.
#pragma once

#include "game/config/LocalDataMapBase.h"

struct LobbyTipsConfigData : Shared {
  int MinLevel = 0, MaxLevel = 0;  // from the first on, below the second
  List<Text> TipsList;

  void initWithStr(Text strData, char splitChar);
};

class LobbyTipsConfigMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  List<Text> GetTipsList(int curLevel) const;  // of the last row for that level

 private:
  List<Ref<LobbyTipsConfigData>> m_lobbyTipsData = List<Ref<LobbyTipsConfigData>>::New();
};
