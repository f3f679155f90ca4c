#include "game/config/PhoneEffectLevelConfigMap.h"

CLIENT_TABLE(PhoneEffectLevelConfigMap);

void PhoneEffectLevelConfigMap::SetMapCsv(List<Text> rows) {
  using Row = PhoneEffectLevelData;
  PhoneList = ReadRows<Row>(rows, &Row::DeviceName, &Row::PhonePoint);
}

Ref<PhoneEffectLevelData> PhoneEffectLevelConfigMap::GetEffectData(Text deviceName) const {
  return PhoneList.Find([&](auto& phone) { return phone->DeviceName == deviceName; });
}
