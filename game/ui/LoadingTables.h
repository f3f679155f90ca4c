// The tables of the loading screen: the heroes whose picture and description it shows, and tips, which no
// screen shows yet.
#pragma once

#include "game/config/LocalDataMapBase.h"

struct LoadingTipsData : Shared {
  int id = 0, grounpId = 0;
  Text description;
};

class LoadingTipsDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  List<Ref<LoadingTipsData>> TipsDataList = List<Ref<LoadingTipsData>>::New();
};

struct LoadingGeneralData : Shared {
  int id = 0;
  Text nameTexture;
  int starLevel = 0;
  Text description;
  Text bodyTexture;
};

class LoadingGeneralDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  List<Ref<LoadingGeneralData>> LoadingGeneralDataList = List<Ref<LoadingGeneralData>>::New();
};
