// SetVipLevel: a VIP level in sprites, a digit each.
#pragma once

#include "engine/base/List.h"

class Sprite;

namespace SetVipLevel {

void Execute(int level, const List<Ref<Sprite>>& digits);  // those that aren't needed are hidden

}
