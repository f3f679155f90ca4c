// The battles of the expedition, each with its place on the way: which pass, and who keeps it.
#pragma once

#include "engine/base/Text.h"

namespace ExpeditionDegrees {

constexpr int count = 15;

Text LabelOf(int node);  // "" for a node without a name
Text NameOf(int node);
int NodeCount();  // as many battles as the ladder has

}  // namespace ExpeditionDegrees
