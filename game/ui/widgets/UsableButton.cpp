/*
 * Sets a button's sprite by whether it can be used. It needs a Sprite, and for SetUsable a
 * BoxCollider2D too.
 */
#include "game/ui/widgets/UsableButton.h"

#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Sprite.h"

void SetUsable(const Ref<GameObject>& button, bool isUsable, const Text& look) {
  LookUsable(button, isUsable, look);
  button->Get<BoxCollider2D>()->SetEnabled(isUsable);
}

void LookUsable(const Ref<GameObject>& button, bool isUsable, const Text& look) {
  button->Get<Sprite>()->SetSpriteName(isUsable ? look : "button1_0");
}
