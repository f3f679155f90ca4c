// Which systems of the game the player has unlocked, by level, campaign and the server's age.
#pragma once

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "engine/base/Callback.h"
#include "engine/base/List.h"
#include "engine/base/Text.h"

namespace NewSysOpenDialog {

using GameClient::ELimitSystemType;

// The system's row while it is locked; none once it is open, and for a system without a row.
Ref<GameClient::SLimitSystemData> CheckOpen(ELimitSystemType limitType);
bool IsLocked(const Ref<GameClient::SLimitSystemData>& row);
// False while the system is still to come: then nobody is told of it, and no lesson leads there.
Ref<GameClient::SLimitSystemData> GetSysInfo(ELimitSystemType limitType);
List<Ref<GameClient::SLimitSystemData>> GetSysOpenInfoByColliderName(Text npcName);  // hosted by that person

// Systems opened since the last call, for the lobby to present.
List<Ref<GameClient::SLimitSystemData>> GetRemoveOpenInfo();
bool HasNews();  // the lobby has some to present
// The shop that has come for a while and that the lobby's button leads to; else the common one.
GameClient::EShopType GetLobbyButtonShowType();
void ResetLobbyBtnShopType();

// These announce a system that a new level, or the first win of a stage, has opened, or a shop that has come
// for a while. The answer tells whether the player goes to the lobby for it. False, and no answer, when there
// is none.
bool CheckLevelNeedShow(int oldLevel, int nowLevel, Callback<bool> answer);
bool CheckFieldNeedShow(int fieldSId, Callback<bool> answer);
bool CheckFieldNeedShow(int sceneId, int nodeId, Callback<bool> answer);
bool CheckLobbyShopDialog(Callback<bool> answer);
bool IsAnnouncing();  // one of them is on the screen

void RelogInit();  // nothing is new to another account

}  // namespace NewSysOpenDialog
