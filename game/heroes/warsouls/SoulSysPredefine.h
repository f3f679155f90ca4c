// What the player has seen of the war souls already.
#pragma once

#include "engine/base/List.h"

namespace SoulSysPredefine {

inline List<int>& m_uLockList = *new List<int>(List<int>::New());  // souls seen unlocked
inline constexpr float m_oneKeyUpLveFrequency = 0.05f;

}  // namespace SoulSysPredefine
