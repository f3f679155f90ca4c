#include "game/config/PhoneEffectLevelConfigMap.h"

CLIENT_TABLE(PhoneEffectLevelConfigMap);

void PhoneEffectLevelConfigMap::SetMapCsv(List<Text> rows) {
  for (int i = 1; i < rows.Count(); ++i) {
    Cells cells(rows[i]);
    auto phone = New<PhoneEffectLevelData>();
    phone->DeviceName = cells.GetText(0);
    phone->PhonePoint = cells.GetInt(1);
    PhoneList.Add(phone);
  }
}

Ref<PhoneEffectLevelData> PhoneEffectLevelConfigMap::GetEffectData(Text deviceName) const {
  return PhoneList.Find([&](auto& phone) { return phone->DeviceName == deviceName; });
}
