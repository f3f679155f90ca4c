// How one comes to the family and its hall.
#include "abi/ActivityEnums.h"
#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/family/hall/FamilyExpelHandleMgr.h"
#include "game/family/hall/FamilyRedPoints.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/family/list/FamilyListSys.h"
#include "game/guide/GuideSys.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/screen/InLobby.h"
#include "game/native/config/MiniGameData.h"
#include "game/native/model/Player.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/SystemWindowTypes.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

// Both screens lie over the town: whoever comes from another one leaves it.
void Open() {
  // Nothing opens before the player's family record is there; OnArrival asks for it.
  if (!game_client_->family_player_) return;
  if (VornCore::GetInstance()->CurSubSys() != ESubSys::LOBBY) PubMethod::ToLobby(true);
  // A player without a family gets the list of families in place of the hall.
  if (!IsInFamily()) return FamilyListSys::GetInstance()->SetActive(true, 1);
  FamilySysChamber::GetInstance()->EnterSys(0, FalimyChamberFuncType::FamilyInfo);
}
// Shares Open with the button, but not the check for a closed system nor the guide's step, which
// are in OnTouch.
const SystemWindow window(ESysTypeDialog::Family, ELimitSystemType_Family, &Open, nullptr);

void OnTouch() {
  // The text is also the flag: empty means that the system is open, anything else is shown as the
  // reason and ends the touch before the guide moves on.
  Text closed = PubMethod::IsServerCloseSys(ELimitSystemType_Family, false);
  if (!closed.IsEmpty()) return Toast(closed);
  Open();
  GuideSys::ExcuteNextGuide();
}

void OnArrival() {
  // Asked for only while it is missing. FamilyExpelHandleMgr::OnPlayerInfo takes the answer and
  // asks for the family itself.
  if (!game_client_->family_player_) VornCore::HandleGMCmd("familyPlayerInfoRequest 0");
  VornCore::HandleGMCmd("familyRequestMsgBoardRed");
  FamilySysChamber::GetInstance()->CheckFamilyInvite();
}

// atLogin calls GetInstance only for its effect: the manager binds its server events as it is
// constructed, so it hears them before the hall is ever opened.
const InLobby button({.button = "Button_Family",
                      .system = ELimitSystemType_Family,
                      .opens = &OnTouch,
                      .waits = &FamilyRedPoints::InHall,
                      .canTake = &FamilyRedPoints::CanTake,
                      .toldByMenu = true,
                      .atLogin = [] { FamilyExpelHandleMgr::GetInstance(); },
                      .arrives = &OnArrival,
                      .closes = [] { FamilySysChamber::GetInstance()->HideUI(); },
                      .place =
                          [] {
                            // The page is copied when the place is noted, because the hall may
                            // show another one or none later. The inner function runs afterwards
                            // and asks for membership again, as the player may have lost his
                            // family in between.
                            return [page = FamilySysChamber::GetInstance()->Page()] {
                              if (IsInFamily()) FamilySysChamber::GetInstance()->EnterSys(0, page);
                            };
                          }});
// Has no button of its own; it is here so that the list of families is destroyed when the town
// closes.
const InLobby families({.opens = [] { FamilyListSys::GetInstance()->SetActive(true, 1); },
                        .closes = [] { FamilyListSys::GetInstance()->DestroySys(); }});

// Both conditions count: the button belongs to the hall's scene, not to the town's, and is meant
// for members.
const InLobby wayOut({.button = "Btn_ExitFamily",
                      .opens = [] { FamilySysChamber::GetInstance()->ExitToLobby(LevelIdx::LOBBY); },
                      .isShown = [] { return IsInFamily() && LobbySceneMgr::m_curIdx == LevelIdx::FAMILY; }});

// It would write to the family in the chat app, which there is none of here.
const InLobby meeting({.button = "Button_FamilyActiveElement",
                       .opens = [] {},
                       .isShown = [] { return false; }});

}  // namespace
