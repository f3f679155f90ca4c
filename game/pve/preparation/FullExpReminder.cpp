/*
 * Decides whether an action goes on at once or first asks the player, who gains no experience at
 * the cap. The action runs directly when the reminder is off or the experience isn't full, else
 * from the dialog's right button.
 */
#include "game/pve/preparation/FullExpReminder.h"

#include "abi/PlayerRecords.h"
#include "engine/base/Math.h"
#include "game/config/PreserveSetting.h"
#include "game/native/Client.h"
#include "game/native/config/PlayerData.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"

namespace {

bool IsExpFull() {
  auto player = GameClient::game_client_->player_;
  // Without a player or a record for the level nothing counts as full, so the action isn't held
  // up.
  auto level = player ? GameClient::getPlayerExpData(player->player_level_) : nullptr;
  return level && TruncateToInt(player->player_exp_) >= TruncateToInt(level->next_exp_);
}

}  // namespace

void RemindOfFullExp(int text, Callback<> goOn) {
  auto settings = PreserveSetting::GetInstance();
  if (!settings->BNeedMaxLvExp || !IsExpFull()) return goOn();
  auto dialogs = PublicDialogSys::GetInstance();
  auto answer = [=](DialogEventType button, Value) {
    if (button != DialogEventType::RightBtn) return;
    // The toggle is read on agreement only; with any other button the setting stays and the action
    // is dropped.
    settings->BNeedMaxLvExp = !dialogs->GetTextToggleValue();
    goOn();
  };
  dialogs->ShowTextDialog(Lang(text), {dialogs.Get(), answer}, TextDialogType::TwoBtn, 100, false, false,
                          false, true);
}
