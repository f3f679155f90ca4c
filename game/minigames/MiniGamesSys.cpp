/*
 * Holds the campaign's callback from EnterSys until the game is left, then gives the campaign its
 * place back. A set callback is what marks a game as entered.
 */
#include "game/minigames/MiniGamesSys.h"

#include "abi/ActivityEnums.h"
#include "game/core/StillToCome.h"
#include "game/core/VornCore.h"
#include "game/pve/campaign/UIFightFieldChapterPanelScript.h"

Ref<MiniGamesSys> MiniGamesSys::GetInstance() {
  static auto* instance = new Ref<MiniGamesSys>(New<MiniGamesSys>());
  return *instance;
}

void MiniGamesSys::EnterSys(int, Callback<bool> hideFightUI) {
  callBack = hideFightUI;
  StillToCome("MiniGamesSys::EnterSys");
}

// A game that isn't there is over at once.
void MiniGamesSys::UpdateSys(double) {
  ExitSys();
}

void MiniGamesSys::ExitSys() {
  // UpdateSys comes here each time, so leaving twice must do nothing.
  if (!callBack) return;
  UIFightFieldChapterPanelScript::isStartRandomEvent = false;
  VornCore::EnterCheckSys(GameClient::ELimitSystemType_FieldNormal);
  // Emptied before it is called, so a callback that enters a new game doesn't have its own
  // callback wiped.
  std::exchange(callBack, nullptr)(true);
}
