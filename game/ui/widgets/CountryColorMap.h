// The colours of the forces, as heroes wear them in battle.
#pragma once

#include <map>

#include "abi/BattleEnums.h"
#include "engine/base/Math.h"

// Gives a force's colour by its number. The parts are 256ths: 0.32421875 is 83/256. The map is
// const, so it is read with find() or at(), not with [].
struct CountryColorMap {
  static inline const std::map<int, Color> m_countryColorMap = {
      {GameClient::EForceType_Wei, {0.32421875f, 0.390625f, 0.6796875f, 1}},
      {GameClient::EForceType_Shu, {0.32421875f, 0.51953125f, 0.33203125f, 1}},
      {GameClient::EForceType_Wu, {0.76171875f, 0.1953125f, 0.28515625f, 1}},
      {GameClient::EForceType_EastHan, {0.4375f, 0.359375f, 0.6015625f, 1}},
      {GameClient::EForceType_ReverseHan, {0.23046875f, 0.23046875f, 0.2578125f, 1}}};
};
