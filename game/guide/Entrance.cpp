// Where the player is led on: to what makes him stronger, and to all kinds of battles.
#include "engine/scene/Clock.h"
#include "game/core/GameEvent.h"
#include "game/core/VornCore.h"
#include "game/guide/LazyUpMgr.h"
#include "game/guide/SecretarySysDialog.h"
#include "game/guide/SpecialEnterSysDialog.h"
#include "game/lobby/screen/InLobby.h"

namespace {

// These objects are built when the program starts, but the lambdas put off each GetInstance until
// they are called. The search for advice runs on arrival, and the button's visibility depends on
// what HasFound then says.
const InLobby advice({.button = "Button_Upgrade",
                      .opens = [] { SecretarySysDialog::GetInstance()->Show(); },
                      .isShown = [] { return LazyUpMgr::GetInstance()->HasFound(); },
                      .waits = [] { return false; },
                      .arrives = [] { LazyUpMgr::GetInstance()->CheckLazyUpEvent(); },
                      .updates = [] { LazyUpMgr::GetInstance()->UpdateSys(Clock::GameTime()); },
                      .closes = [] { SecretarySysDialog::GetInstance()->Destroy(); }});
const InLobby hints({.closes = [] { LazyUpMgr::GetInstance()->DestoryRes(); }});  // which come by themselves

// One dialog serves both kinds of battles; the type tells it which to offer, and WalkTo is handed
// along as its callback.
void ShowWays(const Text& type) {
  SpecialEnterSysDialog::GetInstance()->Show(type, &WalkTo);
}
const InLobby adventures(
    {.button = "Button_PvE",
     .opens = [] { ShowWays("pve"); },
     .waits = [] { return SpecialEnterSysDialog::GetInstance()->CheckShowRedTips("pve"); },
     .toldByMenu = true,
     .hears = {{"LobbyOnPveEnterBtn",
                [](const FromServerData&) {
                  // The server's event may come while the player is on another screen, and it is
                  // ignored then.
                  if (VornCore::GetInstance()->CurSubSys() == ESubSys::LOBBY) ShowWays("pve");
                }}},
     .closes = [] { SpecialEnterSysDialog::GetInstance()->Close(); },
     .place = [] { return [type = SpecialEnterSysDialog::GetInstance()->Type()] { ShowWays(type); }; }});
// Has no closes or place of its own: the dialog is shared, and those given for adventures cover it
// whichever type it shows. There, place reads the type when it is called and keeps it in the
// function it returns, so "pvp" comes back as "pvp" even if the dialog has changed since.
const InLobby duels({.button = "Button_PvP",
                     .opens = [] { ShowWays("pvp"); },
                     .waits = [] { return SpecialEnterSysDialog::GetInstance()->CheckShowRedTips("pvp"); },
                     .toldByMenu = true});

}  // namespace
