// Fighters as they were on the day of their fight, so that it can be shown again: also after a restart, when
// they have long grown.
//
//   fight->own = Keep(plan.own);
//   plan.own = Again(fight->own);
#pragma once

#include "clientdll/battle/Fight.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/battle/PastFighters.inc"

List<Ref<PastFighter>> Keep(const std::vector<Fighter>& fighters);
std::vector<Fighter> Again(const List<Ref<PastFighter>>& kept);
