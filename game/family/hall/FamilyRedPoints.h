// FamilyRedPoints: what waits for the player in his family's hall. Its pages ask, and its button in the
// lobby.
#pragma once

#include "game/family/functions/FamilyGiftDataMap.h"
#include "game/family/hall/FamilyTypes.h"

namespace FamilyRedPoints {

inline constexpr FamilyFuncType activities[] = {
    FamilyFuncType::FeteSys, FamilyFuncType::GodRobber, FamilyFuncType::GodBless, FamilyFuncType::Slots,
    FamilyFuncType::WenDou,  FamilyFuncType::South,     FamilyFuncType::FamilyWar};
inline constexpr FamilyGiftType gifts[] = {FamilyGiftType::Salary, FamilyGiftType::Shop,
                                           FamilyGiftType::Donate, FamilyGiftType::FamilyRedPacket};

bool IsOpen(FamilyFuncType activity);  // one can go there now
bool IsOpen(FamilyGiftType gift);
bool Waits(FamilyFuncType activity);  // there is something to do or to take
bool Waits(FamilyGiftType gift);
bool HaveApplicants();  // whom the player may take in
bool CanBuild();
bool CanTake();  // the salary, or a packet
bool InHall();   // any of these, or an unread post

}  // namespace FamilyRedPoints
