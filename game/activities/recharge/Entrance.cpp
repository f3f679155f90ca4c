// How one comes to what is paid for, and to the gifts for it.
#include "abi/ActivityEnums.h"
#include "abi/ActivityResults.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Math.h"
#include "game/activities/common/RunningActivity.h"
#include "game/activities/recharge/ChargeSignSys.h"
#include "game/activities/recharge/FirstChargeSysManager.h"
#include "game/activities/recharge/RedPacketRebateSysManager.h"
#include "game/lobby/screen/InLobby.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

constexpr int privileges = 1;  // a page

// Like the InLobby constants below, this is built during static initialisation. The player and the
// managers are therefore reached inside functions that are handed over, not while these objects
// are being set up.
const SystemEntry entry(ELimitSystemType_Charge, ESubSys::ChargeSys);

// For whoever has neither risen nor paid as far as the rules say: as long as a level may bring a new pack.
bool ArePrivilegesShown() {
  auto player = game_client_->player_;
  auto limit = [](const char* name) { return TruncateToInt(getGlobalVar(name)); };
  // Reaching either limit hides the button. With limits of 30 and 5, a player of level 29 and VIP
  // 4 sees it, but one of level 30 and VIP 0 does not. Without a player record it is shown.
  return !player || (player->player_level_ < limit("GV_VipPrivileteBtnLvLimit") &&
                     player->player_vip_level_ < limit("GV_VipPrivileteBtnVipLimit"));
}
const InLobby vip({.button = "Button_vipPrivelege",
                   .opens = [] { GoTo(New<ChangeSysPara>(true, ESubSys::ChargeSys, privileges)); },
                   .isShown = &ArePrivilegesShown,
                   .waits = [] { return PubMethod::CheckRetTips(ELimitSystemType_Charge); }});

bool IsFirstGiftShown() {
  auto player = game_client_->player_;
  // Without a player record the state counts as None, which keeps the button hidden. The braces
  // turn the enumerator into an int, so that both branches have one type.
  int state = player ? player->first_charge_state_ : int{EFirstChargeStatus_None};
  return state != EFirstChargeStatus_None && state != EFirstChargeStatus_Over;
}
// Closing goes through destroy and not Hide, which would keep the built window for another time.
const InLobby firstGift({.button = "Button_FirstCharge",
                         .opens = [] { FirstChargeSysManager::GetInstance()->show(); },
                         .isShown = &IsFirstGiftShown,
                         .waits = [] { return FirstChargeSysManager::GetInstance()->CheckShowRedTips(); },
                         .closes = [] { FirstChargeSysManager::GetInstance()->destroy(); }});

bool IsRebateShown() {
  // The stage is the one the server told last. Until the answer to Init arrives it is the
  // manager's initial 0.
  int stage = RedPacketRebateSysManager::GetInstance()->stage;
  return stage == Rebate::Collecting || stage == Rebate::Opening;
}
// A press on the button does not open the page at once: show asks the server, and the answer opens
// it. Init asks as well, but without opening anything, so that the button and its red point have
// data.
const InLobby rebate({.button = "Button_RedPacketRebate",
                      .opens = [] { RedPacketRebateSysManager::GetInstance()->show(); },
                      .isShown = &IsRebateShown,
                      .waits = [] { return RedPacketRebateSysManager::GetInstance()->haveRedPoint(); },
                      .isNew = [] { return IsNew(ActivityType_RedPacketRebate); },
                      .countdown = [] { return TimeLeft(ActivityType_RedPacketRebate); },
                      .atLogin = [] { RedPacketRebateSysManager::GetInstance()->Init(); },
                      .closes = [] { RedPacketRebateSysManager::GetInstance()->hide(); }});

const InLobby dailyGift({.button = "Button_ChargeSign",
                         .opens = [] { ChargeSignSys::GetInstance()->Enter(); },
                         .isShown = [] { return ChargeSignSys::GetInstance()->m_open; },
                         .waits = [] { return ChargeSignSys::GetInstance()->CheckRedPoint(); },
                         .atLogin = [] { ChargeSignSys::GetInstance()->GetStatus(); },
                         .closes = [] { ChargeSignSys::GetInstance()->Close(); }});

}  // namespace
