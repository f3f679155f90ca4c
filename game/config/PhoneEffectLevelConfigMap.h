// Ratings of device models that are known, in place of the measured one.
#pragma once

#include "game/config/LocalDataMapBase.h"

struct PhoneEffectLevelData : Shared {
  Text DeviceName;
  int PhonePoint = 0;
};

class PhoneEffectLevelConfigMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Ref<PhoneEffectLevelData> GetEffectData(Text deviceName) const;  // none for a model that isn't listed

 private:
  List<Ref<PhoneEffectLevelData>> m_phoneList = List<Ref<PhoneEffectLevelData>>::New();
};
