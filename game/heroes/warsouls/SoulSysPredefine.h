// What the war souls' screens share: what happened there last, and what the player has seen of them already.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Map.h"
#include "engine/base/Text.h"

namespace SoulSysPredefine {

enum Operation { SoulChosen = 1, TabChosen = 2, Result = 3, Entered = 4 };

inline int m_curOperation = 0;
inline int m_operationCount = 0;  // how often the next repeated step is asked for
inline List<int>& m_uLockList = *new List<int>(List<int>::New());  // souls seen unlocked
// Conditions of each soul that were shown already.
inline Map<int, List<bool>>& m_ActiveStateDic = *new Map<int, List<bool>>(Map<int, List<bool>>::New());
inline constexpr float m_oneKeyUpLveFrequency = 0.05f;

}  // namespace SoulSysPredefine
