// Events of the native library about scenes and battles.
#pragma once

#include "game/native/events/EventList.h"

class GameClientUnit;
namespace GameClient {
struct DamageShowData;
struct PlayerReward;
struct SCardData;
struct SDamageInfo;
struct SFightFieldData;
struct SGamePlayer;
struct SSceneData;
struct SSkillData;
struct SStateOperation;
struct SkillState;
}  // namespace GameClient

namespace ServerEvents {
#include "game/native/events/BattleEvents.inc"
}
