// Ready-made prompts that several features show.
#pragma once

#include "abi/CommonRecords.h"
#include "abi/RecordNames.h"
#include "engine/base/Callback.h"
#include "engine/base/List.h"
#include "game/core/GameEvent.h"
#include "game/scene/sound/AudioType.h"

struct PlayerVSDialogData;

namespace PubMethod {

void ShowAppRateMsgBox();  // asks for a rating, when the native library wants one
void ShowAppRateMsgBox(Text title, Text content, Text url);  // leads to the page, if the player agrees
void ShowAppRateMsgBoxWithSDK();                             // once, in the platform's own box if it has one

// The player's new level; onToLobby(true) when the player wants to see in the lobby what it opened.
void ShowPlayerLevelUp(Ref<FromServerData> serverData, Callback<bool> onToLobby);

// Both players before a duel; the local one stands at the left.
Ref<PlayerVSDialogData> GetVSDialogData(const Ref<GameClient::Locate_PlayerInfo_Pack>& playerInfo);
void ShowVSDialog(Ref<PlayerVSDialogData> right, Callback<> overCall);
void ShowPvpVSDialog(Callback<> overCall);  // against the present opponent

void PlaySound(AudioType audio);
void PlaySound(Text audioPath);
void CloseSound(const List<AudioType>& audios);

Text GetTlGroupId();  // of the family's group in the chat app; "" without a family
// The chat apps themselves are served no more.
inline void CreateTlGroup(Text /*groupId*/) {}
inline void JoinTlGroup(Text /*groupId*/) {}
inline void SendMsgToTlGroup(Text /*groupId*/) {}
inline void CreateLumoGroup() {}
inline void JoinLumoGroup(Text /*lumoGroupKey*/) {}
inline void UnBindLumoGroup(Text /*openID*/) {}

}  // namespace PubMethod
