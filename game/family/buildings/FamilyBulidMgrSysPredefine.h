// FamilyBulidMgrSysPredefine: how the letters on a button tell whether it can be touched.
#pragma once

#include "engine/base/Math.h"

namespace FamilyBulidMgrSysPredefine {

constexpr Color m_canClickColor{245 / 255.f, 245 / 255.f, 245 / 255.f, 1};
constexpr Color m_noClickColor{135 / 255.f, 150 / 255.f, 162 / 255.f, 1};
constexpr Color m_lastTimeColor{50 / 255.f, 1, 209 / 255.f, 1};  // while it counts down

}  // namespace FamilyBulidMgrSysPredefine
