/*
 * Shows the toast about lost line-up changes, naming the button if one is given.
 */
#include "game/battle/formation/StoredLineUp.h"

#include "game/ui/Say.h"

void StoredLineUp::TellLoss(const Text& button) {
  constexpr int withBattle = 10811, withButton = 10812;
  Toast(button.IsEmpty() ? Lang(withBattle) : Lang(withButton, {button}));
}
