/*
 * Keeps a player's login values as texts in one array, where numbers are turned into text and pass
 * the same bounds check.
 */
#include "abi/PlayerRecords.h"

#include "abi/ClientEnums.h"

#include "engine/base/RecordTables.h"

#include "abi/records/player.inc"

namespace GameClient {

void SPlayerLoginData::SetValueStr(int type, const Text& value) {
  if (type >= 0 && type < ELoginDataType_Count) _LoginData[type] = value;
}

void SPlayerLoginData::SetValueInt(int type, int value) {
  SetValueStr(type, Str(value));
}

Text SPlayerLoginData::GetValueStr(int type) const {
  return type >= 0 && type < ELoginDataType_Count ? _LoginData[type] : "";
}

// Values a, b and c give "a|b|c"; an empty value still keeps its bar, so positions hold.
Text SPlayerLoginData::serialData() const {
  Text data = _LoginData[0];
  for (int type = 1; type < ELoginDataType_Count; ++type) data = Str(data, "|", _LoginData[type]);
  return data;
}

}  // namespace GameClient
