// The functions that the native library calls, one for each line of abi/callbacks.inc. What they have in
// common is done for them: a client that was closed meanwhile hears nothing, records arrive as copies (of
// Ref<T> in the lists never none), and an error ends that one call and goes to the log. What is left to write
// is how a callback changes the client's model, and the event that it raises last:
//
//   namespace GameClientAdapter {
//   void handleFamilySetNoticeRspCmd(int ret, Text notice) {
//     if (auto family = game_client_->family_data_) family->notice_ = notice;
//     ServerEvents::handleFamilySetNoticeRsp(ret);
//   }
//   }
//
// Each is written beside this file with others of its subject. Where the event has the callback's parameters
// the list raises it: those that are CHANGES there only change the model, and RAISES need no function. None
// writes a trace: the client's log drops those of the native callbacks. Only who calls them needs their
// declarations, in Receivers.h: a function that isn't as its line has it is missed when the program is
// linked.
#pragma once

#include "abi/Types.h"
#include "game/native/callbacks/Records.h"

namespace GameClientAdapter {

// Tells the native library all of them. Calling it again changes nothing.
void registerCallbacks();

#define AGENT(Result, name, handler, ...) Result handler(__VA_ARGS__);
#include "abi/agents.inc"
#undef AGENT

// --- What several of them do.
void refreshUserPlayer();  // copies the player's record anew
// Whether the player is among them.
bool IsMyFamilyMembers(const List<Ref<GameClient::SFamilyPlayer_Pack>>& members);
bool IsMyTeam(const List<Ref<GameClient::KTeamPartner_Pack>>& members);

}  // namespace GameClientAdapter
