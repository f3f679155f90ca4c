// Callbacks that interest nobody here.
#include "game/native/callbacks/Receivers.h"

namespace GameClientAdapter {

// Empty handlers for commands that need no reaction: the parameters are left unnamed, and a call
// changes no client state and tells no event. The signatures alone matter, since a caller has to
// match them.
void handlePingRspCmd(double) {}
void HandleArriveAccountCmd(int) {}
void HandleResetFrameIconCmd() {}
void handleDailyExtendCountCmd(int, std::uint8_t) {}
void HandleLearnTeamSkillCmd(Ref<GameClient::SSkillData>) {}
void handleSceneGroupCmd(Ref<GameClient::SSceneData>, int) {}
void HandlePracticedSysInfoCmd() {}
void HandleUnlcokPlatformCmd(int) {}
void HandleSettlePracticeCmd(int) {}
void HandleSetCardCmd() {}
void handleLinkMessageCmd(int, Text, Text, Text, Text, std::int64_t, std::int64_t) {}
void handleRivalReadyCmd() {}
void handleTimeOutAttackAiCmd() {}
void handleMinePlayerRobedCmd(std::int64_t) {}

}  // namespace GameClientAdapter
