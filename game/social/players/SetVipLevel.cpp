/*
 * Spells a level from the left: 12 on three sprites gives vip_1, vip_2 and a hidden third; surplus
 * digits are dropped.
 */
#include "game/social/players/SetVipLevel.h"

#include "engine/ui/Sprite.h"

void SetVipLevel::Execute(int level, const List<Ref<Sprite>>& digits) {
  Text text = Str(level);
  for (int i = 0; i < digits.Count(); ++i) {
    bool isShown = i < static_cast<int>(text.Size());
    digits[i]->Owner()->SetActive(isShown);
    if (isShown) digits[i]->SetSpriteName(Str("vip_", text.Sub(i, 1)));
  }
}
