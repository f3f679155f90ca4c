/*
 * Spells a text with one sprite per character, hides the children left over, and destroys its
 * owner after the duration of the first tween found on it.
 */
#include "game/battle/results/AddExpAnim.h"

#include "engine/ui/Sprite.h"
#include "engine/ui/Tweener.h"

COMPONENT(AddExpAnim);

void AddExpAnim::OnCreated() {
  Owner()->DestroyAfter(Tweener::AllOn(Owner()).First()->GetDuration());
}

void AddExpAnim::Show(Text str) {
  Tweener::PlayAll(Owner());
  int i = 0;
  for (auto sign : Owner()->Children()) {
    bool isUsed = i < str.Length16();
    if (isUsed) sign->Get<Sprite>()->SetSpriteName(Str("fight_", str.Sub16(i, 1)));
    sign->SetActive(isUsed);
    ++i;
  }
}
