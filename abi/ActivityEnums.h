// Enumerations of feature systems and activities, shared with the native library:
// names and numbers are its own.
#pragma once

#include "engine/base/Enum.h"

namespace GameClient {

// The features whose opening is gated, in the order of their unlock rows.
OPEN_ENUM(
    ELimitSystemType, std::int32_t, ELimitSystemType_None = 0, ELimitSystemType_ShopCommon = 1,
    ELimitSystemType_ShopMystic = 2, ELimitSystemType_ShopMoney = 3, ELimitSystemType_Friend = 4,
    ELimitSystemType_Chat = 5, ELimitSystemType_ChatSpeak = 6, ELimitSystemType_Family = 7,
    ELimitSystemType_FamilyPray = 8, ELimitSystemType_FamilyBless = 9, ELimitSystemType_FamilyRobber = 10,
    ELimitSystemType_Fashion = 11, ELimitSystemType_FashionFuse = 12, ELimitSystemType_FashionBaptize = 13,
    ELimitSystemType_FashionRefine = 14, ELimitSystemType_FashionTrain = 15, ELimitSystemType_Wing = 16,
    ELimitSystemType_WingFuse = 17, ELimitSystemType_WingBaptize = 18, ELimitSystemType_WingRefine = 19,
    ELimitSystemType_WingTrain = 20, ELimitSystemType_FieldNormal = 21, ELimitSystemType_FieldHard = 22,
    ELimitSystemType_StarImage = 23, ELimitSystemType_BuyCoin = 24, ELimitSystemType_SkillLevelUp = 25,
    ELimitSystemType_MopUp = 26, ELimitSystemType_LuckReward = 27, ELimitSystemType_SignReward = 28,
    ELimitSystemType_Rune = 29, ELimitSystemType_RuneMerge = 30, ELimitSystemType_RuneNewMerge = 31,
    ELimitSystemType_SignIn = 32, ELimitSystemType_Mine = 33, ELimitSystemType_PvpBottom = 34,
    ELimitSystemType_HuLao = 35, ELimitSystemType_KaoShangSanJun = 36, ELimitSystemType_DianFeng = 37,
    ELimitSystemType_Mail = 38, ELimitSystemType_Lottery = 39, ELimitSystemType_BillBoard = 40,
    ELimitSystemType_Challege = 41, ELimitSystemType_Expedition = 42, ELimitSystemType_SkillActivity = 43,
    ELimitSystemType_SkillActivityNoPhysic = 44, ELimitSystemType_SkillActivityNoMgic = 45,
    ELimitSystemType_SkillActivityNoMan = 46, ELimitSystemType_EquipActivity = 47,
    ELimitSystemType_RuneActivity = 48, ELimitSystemType_PlayerSystem = 49, ELimitSystemType_QuestSystem = 50,
    ELimitSystemType_CardSystem = 51, ELimitSystemType_BagSystem = 52, ELimitSystemType_AutoFight = 53,
    ELimitSystemType_FightSpeed2 = 54, ELimitSystemType_FightSpeed3 = 55, ELimitSystemType_Schedule = 56,
    ELimitSystemType_LazyUp = 57, ELimitSystemType_DisplayColor = 58, ELimitSystemType_GeneralStory = 59,
    ELimitSystemType_WarSoul = 60, ELimitSystemType_LotteryActivity = 61, ELimitSystemType_Charge = 62,
    ELimitSystemType_LotteryBox = 63, ELimitSystemType_Slot = 64, ELimitSystemType_Dungeon = 65,
    ELimitSystemType_DungeonLottery = 66, ELimitSystemType_GeneralSystem = 67,
    ELimitSystemType_Practiced = 68, ELimitSystemType_WantedQuest = 69, ELimitSystemType_Team = 70,
    ELimitSystemType_LectureField = 71, ELimitSystemType_Welfare = 72,
    ELimitSystemType_TimeLimitedGodCard = 73, ELimitSystemType_SceneGame = 74,
    ELimitSystemType_SpecialWeapon = 75, ELimitSystemType_Monthcard = 76, ELimitSystemType_AddTimes = 77,
    ELimitSystemType_FortuneCat = 78, ELimitSystemType_ActPoint = 79, ELimitSystemType_Snatch = 80,
    ELimitSystemType_GroupPurchase = 81, ELimitSystemType_Carnival = 82, ELimitSystemType_TravelChina = 83,
    ELimitSystemType_Pet = 84, ELimitSystemType_RuneExplode = 85, ELimitSystemType_RuneStrengthen = 86,
    ELimitSystemType_RuneRecast = 87, ELimitSystemType_Farm = 88, ELimitSystemType_Equip = 89,
    ELimitSystemType_FamilyDonate = 90, ELimitSystemType_WishTree = 91, ELimitSystemType_Fishing = 92,
    ELimitSystemType_Sortition = 93, ELimitSystemType_BuyPlayerPoint = 94, ELimitSystemType_ApplyPvp = 95,
    ELimitSystemType_Conquer = 96, ELimitSystemType_ALL = 97, ELimitSystemType_BackflowShop = 98,
    ELimitSystemType_FamilySouth = 99, ELimitSystemType_CardReborn = 100,
    ELimitSystemType_FamilyRedpacket = 101, ELimitSystemType_FamilyWar = 102,
    ELimitSystemType_CardLevelUpByGem = 103, ELimitSystemType_PlayerExpChange = 104,
    ELimitSystemType_NightMareState = 105, ELimitSystemType_GeneralAwake = 106,
    ELimitSystemType_GeneralFashion = 107, ELimitSystemType_LumoFormPrivilege = 108,
    ELimitSystemType_TimeLimitedFishing = 109, ELimitSystemType_TimeLimitLogin = 110,
    ELimitSystemType_ShopChallege = 111, ELimitSystemType_ShopExpedition = 112,
    ELimitSystemType_ShopFamily = 113, ELimitSystemType_ShopTreasureSys = 114,
    ELimitSystemType_UniqueSkillSys = 115, ELimitSystemType_FamilyMsgBoard = 116,
    ELimitSystemType_FarmPet = 117, ELimitSystemType_FamilyBlessAdd = 118, ELimitSystemType_FamWar = 119,
    ELimitSystemType_FamWar_Top = 120, ELimitSystemType_FamWar_Meet = 121,
    ELimitSystemType_ServerChallenge = 122, ELimitSystemType_FamCrossWar = 123, ELimitSystemType_Max = 124)
// 60 is no activity.
OPEN_ENUM(ActivityType, std::int32_t, ActivityType_Null = 0, ActivityType_Carnival = 1,
          ActivityType_Lottery = 2, ActivityType_LargeCharge = 3, ActivityType_DoubleDrop = 4,
          ActivityType_PhysicalPreferential = 5, ActivityType_GrandGift = 6,
          ActivityType_ConsumeAccumulated = 7, ActivityType_DailyDiscount = 8, ActivityType_HomePage = 9,
          ActivityType_FirstCharge = 10, ActivityType_PennyCharge = 11, ActivityType_OnlineRewards = 12,
          ActivityType_WelfareMonday = 13, ActivityType_DailyActivity = 14, ActivityType_TimeLimit = 15,
          ActivityType_NextActivity = 16, ActivityType_DailySign = 17, ActivityType_LuckyDay1 = 18,
          ActivityType_LuckyDay2 = 19, ActivityType_DailyReward = 20, ActivityType_WeekendReward = 21,
          ActivityType_TimeLimitedLogin = 22, ActivityType_GatherItem = 23, ActivityType_FightRank = 24,
          ActivityType_TimeLimitedGodCard = 25, ActivityType_ActivityShow = 26, ActivityType_Monthcard = 27,
          ActivityType_AddTimes = 28, ActivityType_FortuneCat = 29, ActivityType_ShopGoodsRefresh = 30,
          ActivityType_SportsGift = 31, ActivityType_BattleTrials = 32, ActivityType_EnhancePromotion = 33,
          ActivityType_ShareGift = 34, ActivityType_TimeLimitDiscount = 35, ActivityType_RedPacketRebate = 36,
          ActivityType_Snatch = 37, ActivityType_GroupPurchase = 38, ActivityType_DropRank = 39,
          ActivityType_SeniorChest = 40, ActivityType_ResourceExchange = 41, ActivityType_FishPond = 42,
          ActivityType_SoulBox = 43, ActivityType_ExpendedPlayerPoint = 44, ActivityType_Spurt = 45,
          ActivityType_FortuneGift = 46, ActivityType_ConsumeGift = 47, ActivityType_RechargeGift = 48,
          ActivityType_SingleConsume = 49, ActivityType_DoubleDropActivity = 50, ActivityType_DailyVip = 51,
          ActivityType_ShopDiscount = 52, ActivityType_DropItemsExchange = 53, ActivityType_PrayLots = 54,
          ActivityType_HolidayCarnival = 55, ActivityType_SelectGive = 56, ActivityType_BackFlow = 57,
          ActivityType_PlatformComment = 58, ActivityType_FightSprint = 59, ActivityType_Mine = 61,
          ActivityType_Farm = 62, ActivityType_GodLottery = 63, ActivityType_Roulette = 64,
          ActivityType_WelfareLottery = 65, ActivityType_TimeLimitFish = 101, ActivityType_ChargeSign = 102,
          ActivityType_Max = 103)
OPEN_ENUM(E_ActivityStat, std::int32_t, enum_closed = 0, enum_running = 1, enum_expire = 2)
// Messages of a target activity (TargetActStatData).
OPEN_ENUM(E_OperateCodeFromServer, std::uint8_t, enum_updateAll = 0, enum_updateUnit = 1, enum_getReward = 2)
OPEN_ENUM(E_OperateCodeFromClient, std::uint8_t, enum_reqStat = 0, enum_reqReward = 1)
// The goal of a carnival task.
OPEN_ENUM(ECarnivalTaskType, std::int32_t, ECarnivalTaskType_None = 0, ECarnivalTaskType_PlayerLevel = 1,
          ECarnivalTaskType_FieldNormal = 2, ECarnivalTaskType_FieldHard = 3,
          ECarnivalTaskType_CardNumQuality = 4, ECarnivalTaskType_CardNumStar = 5,
          ECarnivalTaskType_SkillNumLevel = 6, ECarnivalTaskType_ChallengeNum = 7,
          ECarnivalTaskType_ExpeditionNum = 8, ECarnivalTaskType_PvPWinNum = 9,
          ECarnivalTaskType_EquipActivityNum = 10, ECarnivalTaskType_MineRobNum = 11,
          ECarnivalTaskType_StarImageIndex = 12, ECarnivalTaskType_WarSoulLevel = 13,
          ECarnivalTaskType_LotteryMoneyNum = 14, ECarnivalTaskType_LotteryCoinNum = 15,
          ECarnivalTaskType_RuneActivityNum = 16, ECarnivalTaskType_ResetFieldHardNum = 17,
          ECarnivalTaskType_ResetChallengeNum = 18, ECarnivalTaskType_ChargeMoneyNum = 19,
          ECarnivalTaskType_HighestGeneralField = 20, ECarnivalTaskType_GeneralFieldTimes = 21,
          ECarnivalTaskType_WarSoulUpdateNum = 22, ECarnivalTaskType_FieldHardNum = 23,
          ECarnivalTaskType_CardStarUpdateNum = 24, ECarnivalTaskType_CardQualityUpdateNum = 25,
          ECarnivalTaskType_CardLevelUpdateNum = 26, ECarnivalTaskType_PlayerVipNum = 27,
          ECarnivalTaskType_BuyPlayPointNum = 28, ECarnivalTaskType_ExchangeCoin = 29,
          ECarnivalTaskType_UserCharge = 30, ECarnivalTaskType_UserCoinNum = 31,
          ECarnivalTaskType_UserMoneyNum = 32, ECarnivalTaskType_PlayerLevelTwo = 33,
          ECarnivalTaskType_FieldNum = 34, ECarnivalTaskType_ExpeditionStarts = 35,
          ECarnivalTaskType_SkillActivityNum = 36, ECarnivalTaskType_FriendActivityTimes = 37,
          ECarnivalTaskType_GeneralStoryTimes = 38, ECarnivalTaskType_FamilyDonateTimes = 39,
          ECarnivalTaskType_TreasureChestTimes = 40, ECarnivalTaskType_UsePowerNum = 41,
          ECarnivalTaskType_WarSoulWakeNum = 42, ECarnivalTaskType_TreasureStrengNum = 43,
          ECarnivalTaskType_CollectGreensNum = 44, ECarnivalTaskType_EArmyFormFiveWar = 45,
          ECarnivalTaskType_GrowPlantNum = 46, ECarnivalTaskType_VowOrGainNum = 47,
          ECarnivalTaskType_FrendVowNum = 48, ECarnivalTaskType_GoFlashingNum = 49,
          ECarnivalTaskType_TreasureStarNum = 50, ECarnivalTaskType_SystemRedpacketTimes = 51,
          ECarnivalTaskType_PersonRedpacketTimes = 52, ECarnivalTaskType_SendRedpacketTimes = 53,
          ECarnivalTaskType_SettlePracticeTimes = 54, ECarnivalTaskType_FamilyPrayTimes = 55,
          ECarnivalTaskType_LLoveDTimes = 56, ECarnivalTaskType_TravelChinaTimes = 57,
          ECarnivalTaskType_LectureSysTimes = 58, ECarnivalTaskType_CelebrityRecordTimes = 59,
          ECarnivalTaskType_ThreeKingdomsEnlist = 60, ECarnivalTaskType_ThreeKingdomsWin = 61,
          ECarnivalTaskType_CompareNotes = 62, ECarnivalTaskType_MakeAVowForFriend = 63,
          ECarnivalTaskType_Max = 64)
OPEN_ENUM(ECarnivalSystemStatus, std::int32_t, ECarnivalSystemStatus_None = 0,
          ECarnivalSystemStatus_Running = 1, ECarnivalSystemStatus_Awarding = 2,
          ECarnivalSystemStatus_Over = 3)
OPEN_ENUM(ECarnivalTaskStatus, std::int32_t, ECarnivalTaskStatus_None = 0, ECarnivalTaskStatus_Running = 1,
          ECarnivalTaskStatus_Awarding = 2, ECarnivalTaskStatus_Over = 3)
OPEN_ENUM(EBusinessActivityStatus, std::int32_t, EBusinessActivityStatus_None = 0,
          EBusinessActivityStatus_Running = 1, EBusinessActivityStatus_Awarding = 2,
          EBusinessActivityStatus_Over = 3)
OPEN_ENUM(EActType, std::int32_t, EActType_SignReward = 0, EActType_PointReward = 1)
// The parts of the returning-player feature.
OPEN_ENUM(EBackflowType, std::int32_t, EBackflowType_Exp = 0, EBackflowType_Welfare = 1,
          EBackflowType_Privilege = 2, EBackflowType_CheapSale = 3)
// The entries of the returning-player feature.
OPEN_ENUM(EBackflowItem, std::int32_t, EBackflowItem_Exp = 0, EBackflowItem_Surprise = 1,
          EBackflowItem_Restart = 2, EBackflowItem_Family = 3, EBackflowItem_CardTrain = 4,
          EBackflowItem_SlotMachine = 5, EBackflowItem_TrainValley = 6, EBackflowItem_BuyPoint = 7,
          EBackflowItem_Explore = 8, EBackflowItem_Recharge = 9)
// The result of a gift-code exchange.
OPEN_ENUM(E_ActivateCodeExchangeErrorType, std::uint8_t, E_ActivateCodeError_None = 0,
          E_ActivateCodeError_WrongCode = 1, E_ActivateCodeError_Expire = 2, E_ActivateCodeError_Used = 3,
          E_ActivateCodeError_SysError = 4, E_ActivateCodeError_BagFull = 5, E_ActivateCodeError_Gifted = 6)
OPEN_ENUM(E_ExpExchangeErrorCode, std::int32_t, E_ExpExchangeErrorCode_None = 0,
          E_ExpExchangeErrorCode_SysError = 1, E_ExpExchangeErrorCode_Lvl = 2,
          E_ExpExchangeErrorCode_BagFull = 3, E_ExpExchangeErrorCode_NoExp = 4)
// The steps of the scratch-card screen.
OPEN_ENUM(EWelfareLotteryStage, std::int32_t, EWelfareLotStage_None = 0, EWelfareLotStage_Init = 1,
          EWelfareLotStage_Loaded = 2, EWelfareLotStage_Buy = 3, EWelfareLotStage_Buy10 = 4,
          EWelfareLotStage_Open = 5, EWelfareLotStage_Empty = 6)
// A slot of the pet pound.
ENUM(EFarmPetSlotStatus, std::int32_t, E_LOCKED = 1, E_UNLOCKED = 2)
ENUM(SnatchFuncType, std::int32_t, fun_roulette = 0, extra_award_5s = 1, extra_award_20s = 2,
     extra_award_50s = 3, extra_award_100s = 4, extra_award_200s = 5)
// How many snatches are bought at once.
ENUM(SnatchBugType, std::int32_t, buy_1 = 1, buy_10 = 10)
// What the board game gives or takes.
OPEN_ENUM(ETravelChinaItemsType, std::int32_t, ETravelChinaType_None = 0, ETravelChinaType_IncreaseItem = 1,
          ETravelChinaType_ReduceItem = 2, ETravelChinaType_Max = 3)
// Rock, paper and scissors.
OPEN_ENUM(EFingerGuessType, std::int32_t, EFingerGuessType_None = 0, EFingerGuessType_ShiTou = 1,
          EFingerGuessType_Bu = 2, EFingerGuessType_JianDao = 3, EFingerGuessType_Max = 4)
OPEN_ENUM(EDicingType, std::int32_t, EDicingType_None = 0, EDicingType_One = 1, EDicingType_Two = 2,
          EDicingType_Three = 3, EDicingType_Four = 4, EDicingType_Five = 5, EDicingType_Six = 6,
          EDicingType_Max = 7)
OPEN_ENUM(ELectureRewardType, std::int32_t, ELectureRewardType_Normal = 0, ELectureRewardType_Extra = 1)
OPEN_ENUM(ELectureResult, std::int32_t, ELectureResult_None = 0, ELectureResult_Win = 1,
          ELectureResult_Lose = 2)

}  // namespace GameClient
