// How one comes to the dungeon: he who leads there, or an answer of the server, takes the team in.
#include "abi/ActivityEnums.h"
#include "abi/TeamResults.h"
#include "game/core/GameEvent.h"
#include "game/core/VornCore.h"
#include "game/lobby/screen/InLobby.h"
#include "game/pve/dungeon/PointLotteryDialog.h"
#include "game/pve/dungeon/TeamMatchDialog.h"
#include "game/pve/dungeon/TeamMatchPveSys.h"
#include "game/pve/team/TeamSysMgr.h"
#include "game/ui/dialogs/SystemWindowTypes.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_Dungeon, ESubSys::TeamMatchPveSys);
const SystemWindow draw(
    ESysTypeDialog::PointLottery, ELimitSystemType_DungeonLottery,
    [] { PointLotteryDialog::GetInstance()->Show(); }, [] { PointLotteryDialog::GetInstance()->Destroy(); });
const SystemWindow match(
    ESysTypeDialog::TeamPveEnterDialog, ELimitSystemType_None,
    [] { TeamMatchDialog::GetInstance()->InviteToMatchTeamPvE(); },
    [] { TeamMatchDialog::GetInstance()->Destroy(); });

// One that was begun before the login goes on.
void GoOn(const FromServerData& told) {
  auto core = VornCore::GetInstance();
  if (told.Get<int>(0) != DungeonResult::Done || core->CurSubSys() != ESubSys::LOBBY) return;
  if (core->team_info_) return TeamMatchPveSys::ChangeToMatchPveSys();
  EngineLog(LogLevel::Error, "Debug : teamInfoが空です");
}

// Whoever waits for the player comes first: without a whole team nobody sets out.
void Open() {
  auto teams = TeamSysMgr::GetInstance();
  teams->SomebodyWaits() ? teams->Show() : WalkToHostOf(ELimitSystemType_Dungeon);
}

const InLobby button({.button = "Button_TeamPve",
                      .opens = &Open,
                      .isShown = [] { return PubMethod::CheckSysOpen(ELimitSystemType_Dungeon, true); },
                      .waits = [] { return TeamSysMgr::GetInstance()->SomebodyWaits(); },
                      .hears = {{"handleDungeonQueryRsp", &GoOn}},
                      .atLogin = [] { VornCore::HandleGMCmd("dungeon_query"); }});

}  // namespace
