/*
 * Reads device models with their ratings and looks one up by its exact name; blanks in the name's
 * cell are kept.
 */
#include "game/config/PhoneEffectLevelConfigMap.h"

CLIENT_TABLE(PhoneEffectLevelConfigMap);

void PhoneEffectLevelConfigMap::SetMapCsv(List<Text> rows) {
  using Row = PhoneEffectLevelData;
  m_phoneList = ReadRows<Row>(rows, &Row::DeviceName, &Row::PhonePoint);
}

Ref<PhoneEffectLevelData> PhoneEffectLevelConfigMap::GetEffectData(Text deviceName) const {
  return m_phoneList.Find([&](auto& phone) { return phone->DeviceName == deviceName; });
}
