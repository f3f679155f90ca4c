// Enumerations of the family and its wars, shared with the native library:
// names and numbers are its own.
#pragma once

#include "engine/base/Enum.h"

namespace GameClient {

// Among the posts from RankLeader to RankBase a smaller number is the higher post, so "elder or
// above" means a level of at most 3. Such a test must also rule out NoFamily: its 0 is below
// RankLeader's 1 and would otherwise pass as the highest post of all. RankMax is no post but the
// end of the range, so a loop over the posts runs from 1 while the level is below 6. The values
// take one byte each, and as they are shared with the native library, a new post can't be put in
// between without renumbering both sides.
ENUM(FamilyMemberLevel, std::uint8_t, NoFamily = 0, RankLeader = 1, RankAssist = 2, RankElder = 3,
     RankElite = 4, RankBase = 5, RankMax = 6)
// The buildings of a family (SFamily_Active).
OPEN_ENUM(Family_Build_Def, std::int32_t, enum_family_build_main = 0, enum_family_build_salary = 1,
          enum_family_build_shop = 2, enum_family_build_bless = 3, enum_family_build_robber = 4,
          enum_family_build_pray = 5, enum_family_build_slot = 6, enum_family_build_swear = 7,
          enum_family_build_goldpacket = 8, enum_family_build_dndpacket = 9,
          enum_family_build_artifactpacket = 10, enum_family_build_max = 11)
// What applying to a family asks for (SFamily_Active).
OPEN_ENUM(Family_Apply_Limit, std::int32_t, enum_family_no_limit = 0, enum_family_lev_limit = 1,
          enum_family_fight_ability_limit = 2)
OPEN_ENUM(E_FamilyRedpacketType, std::int32_t, E_FamilyRedpacketType_coin = 1,
          E_FamilyRedpacketType_dialmond = 2, E_FamilyRedpacketType_artifact = 3,
          E_FamilyRedpacketType_max = 4)
OPEN_ENUM(E_FamilyRedpacketUIRequest, std::int32_t, E_FamilyRedpacketUIRequest_begin = 0,
          E_FamilyRedpacketUIRequest_sys = 1, E_FamilyRedpacketUIRequest_send = 2,
          E_FamilyRedpacketUIRequest_get = 3, E_FamilyRedpacketUIRequest_personDailySend = 4,
          E_FamilyRedpacketUIRequest_personDailyGet = 5, E_FamilyRedpacketUIRequest_viewSendRank = 6,
          E_FamilyRedpacketUIRequest_viewGetRank = 7, E_FamilyRedpacketUIRequest_max = 8)
OPEN_ENUM(E_FamilyRedpacketOperateType, std::int32_t, E_FamilyRedpacketOperateType_begin = 0,
          E_FamilyRedpacketOperateType_getSys = 1, E_FamilyRedpacketOperateType_sendPerson = 2,
          E_FamilyRedpacketOperateType_getPerson = 3, E_FamilyRedpacketOperateType_viewPerson = 4,
          E_FamilyRedpacketOperateType_max = 5)
OPEN_ENUM(E_FamilyRedpacketDataErrCode, std::int32_t, E_FamilyRedpacketDataErrCode_None = 0,
          E_FamilyRedpacketDataErrCode_System = 1, E_FamilyRedpacketDataErrCode_NoFamily = 2,
          E_FamilyRedpacketDataErrCode_Vip = 3, E_FamilyRedpacketDataErrCode_SendCnt = 4,
          E_FamilyRedpacketDataErrCode_GetCnt = 5, E_FamilyRedpacketDataErrCode_Cost = 6,
          E_FamilyRedpacketDataErrCode_BagSize = 7, E_FamilyRedpacketDataErrCode_Pay = 8,
          E_FamilyRedpacketDataErrCode_Failed = 9, E_FamilyRedpacketDataErrCode_DataExpired = 10)

}  // namespace GameClient

// The stages of the family tower war.
OPEN_ENUM(EFamilyWarStage, std::int32_t, EFamilyWarStage_Invalid = -1, EFamilyWarStage_Init = 0,
          EFamilyWarStage_Prewar = 1, EFamilyWarStage_Prepare = 2, EFamilyWarStage_Battle_1 = 3,
          EFamilyWarStage_Battle_2 = 4, EFamilyWarStage_Battle_3 = 5, EFamilyWarStage_Ending = 6)
// The result of a request of the family tower war.
OPEN_ENUM(EFamilyWarErrorCode, std::int32_t, EFamilyWarErrorCode_OK = 0, EFamilyWarErrorCode_System = 1,
          EFamilyWarErrorCode_SystemLimit = 2, EFamilyWarErrorCode_NoFamily_1 = 3,
          EFamilyWarErrorCode_NoFamily_2 = 4, EFamilyWarErrorCode_NoFamily_3 = 5,
          EFamilyWarErrorCode_FamilyLevel = 6, EFamilyWarErrorCode_Family_NotInBattling = 7,
          EFamilyWarErrorCode_Forbit_Station_InStage = 8, EFamilyWarErrorCode_Forbit_Attack_InStage = 9,
          EFamilyWarErrorCode_Forbit_Operator_InStage = 10, EFamilyWarErrorCode_InvalidTowerID = 11,
          EFamilyWarErrorCode_InvalidTroopID = 12, EFamilyWarErrorCode_Troop_Already_Stationed = 13,
          EFamilyWarErrorCode_PostBattle = 14, EFamilyWarErrorCode_BattleOverData = 15,
          EFamilyWarErrorCode_BattleResultError = 16, EFamilyWarErrorCode_LackMoney = 17,
          EFamilyWarErrorCode_Tower_NotOccupied = 18, EFamilyWarErrorCode_StationOpponent = 19,
          EFamilyWarErrorCode_Tower_NotOpened = 20, EFamilyWarErrorCode_PrevTower_NotOccupied = 21,
          EFamilyWarErrorCode_Attack_Self_Tower = 22, EFamilyWarErrorCode_Troop_Not_Stationed = 23,
          EFamilyWarErrorCode_Troop_Be_Attacking = 24, EFamilyWarErrorCode_Troop_In_Defence_CD = 25,
          EFamilyWarErrorCode_Not_Battling_Stage = 26, EFamilyWarErrorCode_Player_NotInBattling = 27,
          EFamilyWarErrorCode_Player_Relive_Full = 28, EFamilyWarErrorCode_WaitPay = 29,
          EFamilyWarErrorCode_PayFailed = 30, EFamilyWarErrorCode_GameOver = 31,
          EFamilyWarErrorCode_Invalid_Station_Card = 32, EFamilyWarErrorCode_Station_Lack_Card = 33,
          EFamilyWarErrorCode_JoinArmyLessThanDay = 34, EFamilyWarErrorCode_Relive_AllCardHealth = 35)
