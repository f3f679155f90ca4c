// The gate through which every feature sends the player to another one. Systems are known by the row that
// unlocks them (ELimitSystemType). The answer is empty when the system opens, else the refusal to show as a
// toast:
//
//   Text refusal = PubMethod::ChangeSysCheckOpen(GameClient::ELimitSystemType_Rune);
//   if (!refusal.IsEmpty()) Toast(refusal);
//
// Refusals come in this order: closed by the server or banned, not unlocked yet, closed at this hour.
#pragma once

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "engine/base/Callback.h"
#include "game/core/ChangeSysPara.h"
#include "game/login/LoginType.h"
#include "game/ui/Say.h"

enum class ESysTypeDialog : std::int32_t;

namespace PubMethod {

using GameClient::ELimitSystemType;

// --- Check, and open.
[[nodiscard]] Text ChangeSysCheckOpen(ELimitSystemType limitType, Ref<ChangeSysPara> specialPara = nullptr,
                                      Callback<> beforeChange = nullptr);
[[nodiscard]] Text ChangeSysCheckOpen(Ref<ChangeSysPara> para);
[[nodiscard]] Text ChangeSysCheckOpen(ESysTypeDialog type);  // a small window that counts as a system

// --- Check only.
Text CheckSysIsOpen(Ref<ChangeSysPara> para);
bool CheckSysOpen(ELimitSystemType limitType, bool checkSpecialOpen = true);
Text CheckSysOpenWithWarningString(ELimitSystemType limitType, bool checkSpecialOpen, bool checkServer);
Text GetUnOpenWarningString(Ref<GameClient::SLimitSystemData> openInfo);
Text GetUnOpenWarningString(ELimitSystemType limitType, bool checkSpecial);
Text CheckSpecialOpen(ELimitSystemType limitType, Ref<GameClient::SLimitSystemData> openInfo);
Text IsServerCloseSys(ELimitSystemType limitType, bool inSys);  // inSys: the player is in it now

// --- Systems, their requests and their windows.
Ref<ChangeSysPara> GetChangeSysPara(
    ELimitSystemType limitType);  // a new one; none for a system that has none
ELimitSystemType GetELimitSystemType(Ref<ChangeSysPara> para);
bool IsDialogType(ELimitSystemType limitType);
int GetDialogType(ELimitSystemType limitType);     // -1 when it has none
int GetDialogLimitType(ESysTypeDialog dialog);     // likewise
bool CheckRetTips(ELimitSystemType limitSysType);  // its button shows a red tip

// --- Go there without asking.
void ChangeSys(Ref<ChangeSysPara> para);
// By the system that the request means: with the request that it is always entered with, or the special one.
void ChangeSys(Ref<ChangeSysPara> para, Ref<ChangeSysPara> specialPara);
void ToLobby(bool forward = true);
void NormalBackToLastSysCall();
void ToLoginCall(LoginType type);
void ChangeToSceneSys(int sceneId, int nodeId, int itemId);  // the campaign map at a stage
void OprTaskGoSys(int taskId, bool changeSys);               // a quest's button

bool CheckFamilyEnter();  // false, with a toast, for a player without a family
// Shops that come for a while, until they are there for good.
bool CheckSpecialShopOpen(GameClient::EShopType shopType);
bool CheckSpecialShopOpenForever(GameClient::EShopType shopType);

}  // namespace PubMethod
