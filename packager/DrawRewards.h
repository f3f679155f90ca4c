// The client's list of all that draws can bring, made of the tables by which they are drawn.
#pragma once

#include "engine/base/Text.h"

std::string ListDrawRewards(const Text& sharedata);
