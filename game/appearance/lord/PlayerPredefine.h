// PlayerPredefine: the pages of the lord's screen, and the systems that unlock them.
#pragma once

#include "abi/EnumNames.h"
#include "engine/base/Enum.h"
#include "engine/base/Map.h"

ENUM(PlayerSubState, std::int32_t, Clothes = 0, Wing = 1, Star = 2, Soul = 3, Artifact = 4, Count = 5)

enum class PlayerFashionType : std::int32_t;

namespace PlayerPredefine {

constexpr int StarMaxLevel = 25;  // the star chart is complete

const Map<PlayerSubState, GameClient::ELimitSystemType>& SubSysDic();  // in the order of the tabs
bool IsPlayerSysOpen();                                                // at least one of them is

// --- Whether something can be done there now.
bool HasTips(PlayerSubState page);
bool FashionTips(PlayerFashionType type);  // a place for clothes or wings is free
bool PlayerStarTips();
bool PlayerSoulTips();
bool CheckShowRedTips();  // on any of the pages

}  // namespace PlayerPredefine
