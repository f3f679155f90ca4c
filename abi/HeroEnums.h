// Enumerations of the player, heroes and their growth, shared with the native library:
// names and numbers are its own.
#pragma once

#include "engine/base/Enum.h"

namespace GameClient {

// Numbers that cross the border as they are, so a new enumerator takes a free number and none is
// renumbered. Enumerators that end in a digit may count from one while their values count from
// zero: EEquipIndex_1 is 0 and EPetSlot_3 is 2. Where there is a Max it is one above the highest
// value, and so can size an array indexed by the enumeration: EQualityLevel_Max is 24 after Red6
// at 23. EDailyCount is the exception, with ids such as 4001 and 514101 beyond its Max of 1000. A
// profession also leads to a hero's row: 3 gives LEADER_CARD_BEGIN + 3 = 1992.
OPEN_ENUM(EPlayerProfession, std::int32_t, EPlayerProfession_None = 0, EPlayerProfession_1 = 1,
          EPlayerProfession_2 = 2, EPlayerProfession_3 = 3, EPlayerProfession_4 = 4, EPlayerProfession_5 = 5,
          EPlayerProfession_Max = 6)
OPEN_ENUM(ESexType, std::int32_t, ESexType_None = 0, ESexType_Male = 1, ESexType_Female = 2)
// The quality of a hero, from white to the sixth red step.
OPEN_ENUM(EQualityLevel, std::int32_t, EQualityLevel_White = 1, EQualityLevel_Green = 2,
          EQualityLevel_Green1 = 3, EQualityLevel_Blue = 4, EQualityLevel_Blue1 = 5, EQualityLevel_Blue2 = 6,
          EQualityLevel_Purple = 7, EQualityLevel_Purple1 = 8, EQualityLevel_Purple2 = 9,
          EQualityLevel_Purple3 = 10, EQualityLevel_Purple4 = 11, EQualityLevel_Gold = 12,
          EQualityLevel_Gold1 = 13, EQualityLevel_Gold2 = 14, EQualityLevel_Gold3 = 15,
          EQualityLevel_Gold4 = 16, EQualityLevel_Red = 17, EQualityLevel_Red1 = 18, EQualityLevel_Red2 = 19,
          EQualityLevel_Red3 = 20, EQualityLevel_Red4 = 21, EQualityLevel_Red5 = 22, EQualityLevel_Red6 = 23,
          EQualityLevel_Max = 24)
OPEN_ENUM(EEquipIndex, std::int32_t, EEquipIndex_1 = 0, EEquipIndex_2 = 1, EEquipIndex_3 = 2,
          EEquipIndex_4 = 3, EEquipIndex_5 = 4, EEquipIndex_6 = 5, EEquipIndex_MAX = 6)
// What a hero's equipment slot can do next.
ENUM(EquipmentState, std::int32_t, StateError = 0, CanEquip = 1, Equiped = 2, UnEquiped = 3, CanFuse = 4,
     NoEquip = 5, NoNeedEquip = 6, MaxState = 7)
OPEN_ENUM(ERuneSlot, std::int32_t, ERuneSlot_1 = 0, ERuneSlot_2 = 1, ERuneSlot_3 = 2, ERuneSlot_4 = 3,
          ERuneSlot_5 = 4, ERuneSlot_6 = 5, ERuneSlot_Max = 6)
OPEN_ENUM(ERuneQuality, std::int32_t, ERuneQuality_White = 0, ERuneQuality_Green = 1, ERuneQuality_Blue = 2,
          ERuneQuality_Purple = 3, ERuneQuality_Gold = 4, ERuneQuality_Max = 5)
OPEN_ENUM(ERunePropType, std::int32_t, ERunePropType_Main = 0, ERunePropType_Prefix = 1,
          ERunePropType_Append = 2, ERunePropType_Max = 3)
// How a property value applies: a difference or a percentage, of the value or of its base.
OPEN_ENUM(EPropOpType, std::int32_t, EPropOpType_Diff = 0, EPropOpType_Per = 1, EPropOpType_BaseDiff = 2,
          EPropOpType_BasePer = 3)
OPEN_ENUM(EPetSlot, std::int32_t, EPetSlot_1 = 0, EPetSlot_2 = 1, EPetSlot_3 = 2, EPetSlot_Max = 3)
OPEN_ENUM(EPetType, std::int32_t, EPetType_Defense = 1, EPetType_Physical = 2, EPetType_Magic = 3,
          EPetType_Seal = 4, EPetType_Heal = 5)
OPEN_ENUM(EPetArrtibuteType, std::int32_t, EPetArrtibuteType_None = 0, EPetArrtibuteType_Fire = 1,
          EPetArrtibuteType_Wind = 2, EPetArrtibuteType_Water = 3, EPetArrtibuteType_Magic = 4,
          EPetArrtibuteType_Max = 5)
// What a war soul's attributes come from.
OPEN_ENUM(EWarSoulAttriType, std::int32_t, EWarSoulAttriType_None = 0, EWarSoulAttriType_StarUp = 1,
          EWarSoulAttriType_Strengthen = 2, EWarSoulAttriType_Awaken = 3, EWarSoulAttriType_StarAwaken = 4,
          EWarSoulAttriType_StrengthenAwaken = 5, EWarSoulAttriType_StarUpBreak = 6,
          EWarSoulAttriType_StrengthenBreak = 7, EWarSoulAttriType_StrengthenResonance = 8,
          EWarSoulAttriType_StarUpResonance = 9, EWarSoulAttriType_Max = 10)
// What a hero's rebirth gives back.
OPEN_ENUM(ECardRebornType, std::int32_t, ECardRebornType_Init = 0, ECardRebornType_Level = 1,
          ECardRebornType_Skill = 2, ECardRebornType_Official = 3, ECardRebornType_Equip = 4,
          ECardRebornType_WakeUpStar = 5, ECardRebornType_Max = 6)
// A destiny link.
OPEN_ENUM(EFateType, std::int32_t, EFateType_Gather = 0, EFateType_Update = 1, EFateType_Horse = 2,
          EFateType_Pet = 3)
// The state of a hero story stage.
OPEN_ENUM(EGeneralStoryStateType, std::int32_t, EGeneralStoryType_Lock = 0, EGeneralStoryType_Open = 1,
          EGeneralStoryType_Passed = 2)
OPEN_ENUM(NameType, std::int32_t, NameType_Begin = 0, NameType_ArmyGroup = 1)
// The state of a title.
OPEN_ENUM(NameActiveType, std::int32_t, NameActiveType_NoActive = 0, NameActiveType_Active = 1,
          NameActiveType_Equip = 2, NameActiveType_EquipHide = 3)
OPEN_ENUM(EAchievement, std::int32_t, EAchievement_Level = 1, EAchievement_Ability = 2, EAchievement_Pass = 3,
          EAchievement_PassHard = 4, EAchievement_PassNew = 5, EAchievement_Card = 6, EAchievement_Friend = 7,
          EAchievement_ChallengeNum = 8, EAchievement_ChallengeWinNum = 9, EAchievement_ChallengeTop100 = 10,
          EAchievement_PlayerStar = 11, EAchievement_RuneInstNum = 12, EAchievement_RuneInstSuitNum = 13,
          EAchievement_RuneInstSuitDone = 14, EAchievement_RuneStrengthen = 15, EAchievement_SkillLevel = 16,
          EAchievement_SkillFullLevelNum = 17, EAchievement_StarImageNum = 18, EAchievement_CardLevel = 19,
          EAchievement_CardRank = 20, EAchievement_PlayerStarLevel = 21, EAchievement_BuyCoin = 22,
          EAchievement_GetCard = 23, EAchievement_CardNumRank = 24, EQuestSubType_GeneralStory = 25)
OPEN_ENUM(EQuestType, std::int32_t, EQuestType_Trunk = 0, EQuestType_Daily = 1, EQuestType_Achievement = 2,
          EQuestType_Branch = 3)
// The ids of the daily counters.
OPEN_ENUM(EDailyCount, std::int32_t, EDailyCount_KaoShang = 1, EDailyCount_GeneralReset = 2,
          EDailyCount_Max = 1000, EDailyCount_GuoGuanZhanJiang = 4001, EDailyCount_GuoShiWuShuang = 514101,
          EDailyCount_YunChouWeiWo = 514201, EDailyCount_GuoSeTianXiang = 514301,
          EDailyCount_ZhuangBeiHuanJing = 120101)
// Whether an activity point was used.
OPEN_ENUM(EActPointFlag, std::int32_t, EActPointFlag_Invalid = -1, EActPointFlag_NoUse = 0,
          EActPointFlag_Used = 1)

}  // namespace GameClient
