/*
 * Tells the player that the level cap is reached, with the flag BAttainMaxLvExp in the settings
 * deciding whether a call tells or rearms.
 */
#include "game/ui/LevelCap.h"

#include "abi/PlayerRecords.h"
#include "engine/base/Math.h"
#include "game/config/PreserveSetting.h"
#include "game/core/ChangeSysPara.h"
#include "game/core/VornCore.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/PlayerData.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"

using namespace GameClient;

namespace {

void OnAnswer(DialogEventType button, Value) {
  if (button == DialogEventType::RightBtn) {
    GoTo(New<ChangeSysPara>(ESubSys::SettingSys));
  } else {
    PublicDialogSys::GetInstance()->HideTextDialog();
  }
}

}  // namespace

void TellLevelCap() {
  constexpr int askToExchange = 10458, canBeExchanged = 10743;
  auto settings = PreserveSetting::GetInstance();
  auto player = VornCore::GetInstance()->player_;
  bool isAtCap = player && player->player_level_ >= TruncateToInt(getGlobalVar("GV_PlayerMaxOpenLevel"));
  // Already told: nothing changes while there is no player or he is still at the cap. When a cap
  // of 60 becomes 70, a player of level 60 is below it, and clearing the flag lets a later call
  // tell him again.
  if (settings->BAttainMaxLvExp) {
    if (!player || isAtCap) return;
    settings->IMaxLvExp_LV = 0;
    settings->BAttainMaxLvExp = false;
    settings->BNeedMaxLvExp = true;
  } else if (isAtCap) {
    auto dialogs = PublicDialogSys::GetInstance();
    if (VornCore::GetInstance()->CurSubSys() == ESubSys::FIELD) {  // whose results nobody should leave for it
      dialogs->ShowTextDialog(Lang(canBeExchanged), nullptr, TextDialogType::OneBtn);
    } else {
      dialogs->ShowTextDialog(Lang(askToExchange), &OnAnswer);
    }
    // Set once the dialog is shown, whatever the answer will be, so that the next calls stay
    // silent.
    settings->BAttainMaxLvExp = true;
    settings->IMaxLvExp_LV = player->player_level_;
  }
}
