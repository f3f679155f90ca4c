// Events of the native library about the family and its wars.
#pragma once

#include "game/native/events/EventList.h"

struct FamilyWarAttackInfo;
struct FamilyWarFieldInfo;
struct FamilyWarInfo;
struct FamilyWarMyBattLogsInfo;
struct FamilyWarMyCardsInfo;
struct FamilyWarMyTroopsInfo;
struct FamilyWarTowerInfo;
struct FamilyWarTroopInfo;
struct LivenessToplistDetail;
struct WarToplistDetail;
namespace GameClient {
struct FamilyActiveOrder;
struct FamilyPersonPacketState;
struct FamilyPersonRedpacketData;
struct FamilyPray_Active;
struct FamilyRedpacketPersonItem;
struct FamilyRedpacketRankItem;
struct FamilyRedpacketSystemItem;
struct FamilySinglePackRankItem;
struct PlayerReward;
struct SCardDisplayInfo;
struct SFamilyPlayer_Active;
struct SFamilyPlayer_Pack;
struct SFamily_Active;
struct SFamily_FamilyBase;
struct SFamily_FamilyInfo_Pack;
struct SFamily_Impeachment_Member;
struct SFamily_Log_Pack;
struct SFamily_RobberInfo;
struct SPrayLotsRankInfo;
}  // namespace GameClient

namespace ServerEvents {
#include "game/native/events/FamilyEvents.inc"
}
