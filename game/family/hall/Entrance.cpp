// How one comes to the family and its hall.
#include "abi/ActivityEnums.h"
#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "game/core/GameEvent.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/family/hall/FamilyExpelHandleMgr.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/family/list/FamilyListSys.h"
#include "game/guide/GuideSys.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/screen/InLobby.h"
#include "game/native/config/MiniGameData.h"
#include "game/native/model/Player.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

// Both screens lie over the town: whoever comes from another one leaves it.
void Open() {
  if (!game_client_->family_player_) return;
  if (VornCore::GetIntance()->CurSubSys() != ESubSys::LOBBY) PubMethod::ToLobby(true);
  if (!IsInFamily()) return FamilyListSys::GetInstance()->SetActive(true, 1);
  FamilySysChamber::Getinstance()->EnterSys(0, FalimyChamberFuncType::FamilyInfo);
}
const SystemWindow window(ESysTypeDialog::Family, ELimitSystemType_Family, &Open, [] {
  FamilyListSys::GetInstance()->DestroySys();
  FamilySysChamber::Getinstance()->HideUI();
});

void OnTouch() {
  Text closed = PubMethod::IsServerCloseSys(ELimitSystemType_Family, false);
  if (!closed.IsEmpty()) return Toast(closed);
  Open();
  GuideSys::ExcuteNextGuide();
}

// Plays are left at the family's slot machine.
void OnSlots(const FromServerData&) {
  auto active = game_client_->family_active_;
  if (!active || !PubMethod::CheckSysOpen(ELimitSystemType_Slot, true)) return;
  int allowed = 0, resets = 0, played = 0, usedResets = 0;
  getSlotMaxNum(active->GetBuildLev(enum_family_build_slot), allowed, resets);
  getSlotNum(played, usedResets);
  if (played < allowed) FamilySysChamber::Getinstance()->m_familyRed = true;
}
void OnBoard(const FromServerData& told) {
  if (told.Get<bool>(0)) FamilySysChamber::Getinstance()->m_familyRed = true;
}

void OnArrival() {
  if (!game_client_->family_player_) VornCore::HandleGMCmd("familyPlayerInfoRequest 0");
  VornCore::HandleGMCmd("familyRequestMsgBoardRed");
  FamilySysChamber::Getinstance()->CheckFamilyInvite();
}

const InLobby button({.button = "Button_Family",
                      .system = ELimitSystemType_Family,
                      .opens = &OnTouch,
                      .waits = [] { return FamilySysChamber::Getinstance()->m_familyRed; },
                      .hears = {{"handleFamilyActiveData", &OnSlots},
                                {"handleRequestMsgBoardRedResp", &OnBoard},
                                {"handleFamilyActiveOrder",
                                 [](const FromServerData& told) {
                                   FamilySysChamber::Getinstance()->m_orderList =
                                       told.Get<List<Ref<FamilyActiveOrder>>>(0);
                                 }}},
                      .atLogin = [] { FamilyExpelHandleMgr::GetInstance(); },
                      .arrives = &OnArrival});

const InLobby wayBack({.button = "Btn_ExitFamily",
                       .opens = [] { FamilySysChamber::Getinstance()->ExitToLobby(LevelIdx::LOBBY); },
                       .isShown =
                           [] { return IsInFamily() && LobbySceneMgr::m_curIdx == LevelIdx::FAMILY; }});

// It would write to the family in the chat app, which there is none of here.
const InLobby meeting({.button = "Button_FamilyActiveElement",
                       .opens = [] {},
                       .isShown = [] { return false; }});

}  // namespace
