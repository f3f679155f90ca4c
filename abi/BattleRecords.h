// Records of scenes and stages, battles, quests and story dialogs, shared with the native library.
#pragma once

namespace GameClient {
struct PlayerReward;
struct QuestCounter;
struct SActivityFieldFirstItem;
struct SActivityFieldRandItem;
struct SCardExpReward;
struct SGamePlayer;
struct SRaiseSkillShow;
struct SSkillEffectShow;
struct SkillState;
}  // namespace GameClient

#include "engine/base/RecordStructs.h"

#include "abi/records/battle.inc"
