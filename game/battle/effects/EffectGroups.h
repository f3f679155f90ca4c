// The groups of cells that describe effects in the tables of effects: kind, start, end, one that nobody
// reads, parameters. Groups that can't be read are logged and left out.
#pragma once

#include "game/battle/effects/EffectInfoBase.h"

struct EffectGroupLabels {
  const char *kind, *start, *end;
};

// Calls take(effect) for each group from the column `first` on; the effect is none for a number that is no
// kind.
void ReadEffectGroups(const List<Text>& cells, int first, const EffectGroupLabels& labels,
                      const std::function<void(const Ref<EffectInfoBase>&)>& take);
