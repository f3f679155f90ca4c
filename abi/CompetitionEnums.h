// Enumerations of rankings, PVP, mines and the cross-server tournament, shared with the native library:
// names and numbers are its own.
#pragma once

#include "engine/base/Enum.h"

namespace GameClient {

// The ranking lists.
OPEN_ENUM(EBillBoardType, std::int32_t, EBillBoardType_Challege = 0, EBillBoardType_Ability = 1,
          EBillBoardType_Star = 2, EBillBoardType_Pvp = 3, EBillBoardType_SixFight = 4,
          EBillBoardType_DropRank = 5, EBillBoardType_Fashion = 6, EBillBoardType_Wing = 7,
          EBillBoardType_Rune = 8, EBillBoardType_Family = 9, EBillBoardType_SouthMember = 10,
          EBillBoardType_SouthFamily = 11, EBillBoardType_Conquer = 12, EBillBoardType_FishAct = 13,
          EBillBoardType_All = 14, ENewBillBoardType_None = 100, ENewBillBoardType_FamInspireMerit = 101,
          ENewBillBoardType_CrossFamInspireMerit = 102, ENewBillBoardType_All = 103)
// The tiers of the pass battle.
OPEN_ENUM(EHuLaoType, std::int32_t, EHuLaoType_Low = 1, EHuLaoType_Mid = 2, EHuLaoType_High = 3)
// The camps of the pass battle.
OPEN_ENUM(EHuLaoCamp, std::int32_t, EHuLaoCamp_None = 0, EHuLaoCamp_Qun = 1, EHuLaoCamp_Lv = 2)
// The steps of a live match, from its opening to its closing.
OPEN_ENUM(EPvpFightType, std::int32_t, EPvpFightType_Init = 0, EPvpFightType_AnimationWating1 = 1,
          EPvpFightType_AnimationWating2 = 2, EPvpFightType_Pick = 3, EPvpFightType_InPick1 = 4,
          EPvpFightType_InPickAll = 5, EPvpFightType_PReady = 6, EPvpFightType_PReadyAll = 7,
          EPvpFightType_WaitRival1 = 8, EPvpFightType_WaitRival2 = 9, EPvpFightType_AllReady = 10,
          EPvpFightType_Fight = 11, EPvpFightType_WaitClose = 12)
OPEN_ENUM(EPvpType, std::int32_t, EPvpType_None = 0, EPvpType_HuLao = 1, EPvpType_KaoShang = 2,
          EPvpType_DianFeng = 3, EPvpType_MatchPvp = 4, EPvpType_Arena = 5)
// An entry of the PVP record.
OPEN_ENUM(EPvpRecordType, std::int32_t, EPvpRecordType_Win = 0, EPvpRecordType_Lose = 1,
          EPvpRecordType_Meat = 2, EPvpRecordType_SerialWin = 3, EPvpRecordType_ShutDownSerial = 4,
          EPvpRecordType_HuLao_FirstBlood = 5, EPvpRecordType_HuLao_Finish = 6,
          EPvpRecordType_KaoShang_FirstBlood = 7, EPvpRecordType_KaoShang_Finish = 8,
          EPvpRecordType_DianFeng_FirstBlood = 9, EPvpRecordType_DianFeng_Finish = 10)
// Why a PVP match drops something.
OPEN_ENUM(EPvpDropType, std::int32_t, EPvpDropType_HuLao_Fight = 0, EPvpDropType_HuLao_Fb = 1,
          EPvpDropType_HuLao_Finish = 2, EPvpDropType_KaoShang_Meat = 3, EPvpDropType_KaoShang_Fight = 4,
          EPvpDropType_KaoShang_Fb = 5, EPvpDropType_KaoShang_Finish = 6, EPvpDropType_DianFeng_Fight = 7,
          EPvpDropType_DianFeng_Fb = 8, EPvpDropType_DianFeng_Finish = 9, EPvpDropType_CampWin = 10)
ENUM(EMineAreaType, std::int32_t, EMineAreaType_Clash = 0, MinePlunderPlace = 1, EMineAreaType_Max = 2)
OPEN_ENUM(EMinePlayerStatus, std::int32_t, EMinePlayerStatus_None = 0, EMinePlayerStatus_Mining = 1,
          EMinePlayerStatus_Done = 2)
OPEN_ENUM(EMineralType, std::int32_t, EMineralType_None = 0, EMineralType_Mushroom = 1,
          EMineralType_Crystal = 2, EMineralType_SkillStone = 3, EMineralType_RuneStone = 4,
          EMineralType_Max = 5)
// What handleDungeonMsg tells of a team dungeon.
OPEN_ENUM(EGC_DUNGEON_MSG, std::int32_t, EGCDungeonMsg_MatchWaiting = 0, EGCDungeonMsg_DungeonInfo = 1,
          EGCDungeonMsg_StartGame = 2, EGCDungeonMsg_WarrirosSync = 3, EGCDungeonMsg_RuneUseRsp = 4,
          EGCDungeonMsg_RuneUseShow = 5, EGCDungeonMsg_CancelMatchRsp = 6, EGCDungeonMsg_LockMonsterRsp = 7,
          EGCDungeonMsg_FightMonsterRsp = 8, EGCDungeonMsg_MonstersSync = 9, EGCDungeonMsg_FightBossRsp = 10,
          EGCDungeonMsg_FightMonsterResult = 11, EGCDungeonMsg_FightBossResult = 12,
          EGCDungeonMsg_QueryRsp = 13, EGCDungeonMsg_LotteryCoinChange = 14,
          EGCDungeonMsg_CancelMatchReason = 15)
// The runes of team dungeons, by their items.
OPEN_ENUM(DUNGEON_RUNES_TYPE, std::int32_t, DRUNES_TYPE_FIRE = 30160, DRUNES_TYPE_WATER = 30161,
          DRUNES_TYPE_WIND = 30162)

}  // namespace GameClient

// The stages of the cross-server tournament.
OPEN_ENUM(EConquerStage, std::uint8_t, EConquerStage_Init = 0, EConquerStage_End = 1, EConquerStage_Idle = 2,
          EConquerStage_Join = 3, EConquerStage_Elimination = 4, EConquerStage_Peak = 5)
OPEN_ENUM(EConquerBattleStatus, std::uint8_t, EConquerBattleStatus_Prepare = 0,
          EConquerBattleStatus_Battling = 1, EConquerBattleStatus_Over = 2)
// How a participant of the tournament came out.
OPEN_ENUM(EConquerUnitStatus, std::uint8_t, EConquerUnitStatus_Default = 0, EConquerUnitStatus_Victory = 1,
          EConquerUnitStatus_Defeat = 2)
// What the tournament answers a request with.
OPEN_ENUM(EConquerErrorCode, std::int32_t, EConquerErrorCode_OK = 0, EConquerErrorCode_System = 1,
          EConquerErrorCode_SystemLimit = 2, EConquerErrorCode_IllegalOperator = 3,
          EConquerErrorCode_AlreadyJoined = 4, EConquerErrorCode_NotJoined = 5,
          EConquerErrorCode_ConquerorCountLimit = 6, EConquerErrorCode_NotJoinStage = 7,
          EConquerErrorCode_InvalidCard = 8, EConquerErrorCode_Over = 9, EConquerErrorCode_NoBattle = 10,
          EConquerErrorCode_NoRank = 11, EConquerErrorCode_Error = 12, EConquerErrorCode_AlreadyBet = 13,
          EConquerErrorCode_NotEnoughMoney = 14, EConquerErrorCode_CanNotBet = 15,
          EConquerErrorCode_NoHistory = 16, EConquerErrorCode_RewardSendOver = 17,
          EConquerErrorCode_NotEnoughExchangeItems = 18, EConquerErrorCode_NoMyRank = 19,
          EConquerErrorCode_RoundRewardSended = 20, EConquerErrorCode_NoFightHistory = 21,
          EConquerErrorCode_ConquerClosed = 22, EConquerErrorCode_BagFull = 23)
// The eliminations, then the last four, the last two and the final.
OPEN_ENUM(EConquerRound, std::uint8_t, EConquerRound_Invalid = 0, EConquerElimRound_1 = 1,
          EConquerPeakRound_4 = 11, EConquerPeakRound_2 = 12, EConquerPeakRound_Final = 13)
