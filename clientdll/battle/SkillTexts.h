// What the pages say of each skill that is cast: made of its row, by which it also fights.
#pragma once

#include "engine/base/Text.h"

struct SkillRow;

Text DescriptionOf(const SkillRow& skill);
