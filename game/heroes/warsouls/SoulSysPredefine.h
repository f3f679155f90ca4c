// What the player has seen of the war souls already.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Map.h"
#include "engine/base/Text.h"

namespace SoulSysPredefine {

inline List<int>& m_uLockList = *new List<int>(List<int>::New());  // souls seen unlocked
// Conditions of each soul that were shown already.
inline Map<int, List<bool>>& m_ActiveStateDic = *new Map<int, List<bool>>(Map<int, List<bool>>::New());
inline constexpr float m_oneKeyUpLveFrequency = 0.05f;

}  // namespace SoulSysPredefine
