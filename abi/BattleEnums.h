// Enumerations of scenes, stages and battle, shared with the native library:
// names and numbers are its own.
#pragma once

#include "engine/base/Enum.h"

namespace GameClient {

// Campaign stages below 100, the modes' battles from there, PVP from 200.
OPEN_ENUM(ESceneType, std::int32_t, ESceneType_Normal = 0, ESceneType_Hard = 1, ESceneType_Test = 2,
          ESceneType_Show = 3, ESceneType_Activity = 4, ESceneType_Stone = 5, ESceneType_GeneralStore = 6,
          ESceneType_FriendActivity = 7, ESceneType_SkillActivity = 8, ESceneType_GeneralStory = 9,
          ESceneType_HardGeneralStory = 10, ESceneType_FamilyRobber = 11, ESceneType_Dungeon = 12,
          ESceneType_PVE = 100, ESceneType_Challege = 101, ESceneType_Mine = 102, ESceneType_Expedition = 103,
          ESceneType_FamilyGodBless = 104, ESceneType_Conquer = 105, ESceneType_South = 106,
          ESceneType_FamilyWar = 107, ESceneType_FamBigWar = 108, ESceneType_PVP = 200,
          ESceneType_MatchPvp = 201, ESceneType_ApplyPvp = 202, ESceneType_NodePVP = 203,
          ESceneType_NightmareGeneralStory = 2003, ESceneType_Max = 2004)
// Whether a stage can be entered, and why not.
OPEN_ENUM(EFieldOpenState, std::int32_t, EFieldOpenState_Error = -1, EFieldOpenState_CanAttack = 0,
          EFieldOpenState_lackTime = 1, EFieldOpenState_lackPoint = 2, EFieldOpenState_NotOpen = 3,
          EFieldOpenState_NotAvaliable = 4, EFieldOpenState_lackLevel = 5)
OPEN_ENUM(EWeatherSkill, std::int32_t, EWeatherSkill_Dark = 0, EWeatherSkill_Rain = 1,
          EWeatherSkill_Moonlight = 2, EWeatherSkill_Sand = 3, EWeatherSkill_Lightning = 4,
          EWeatherSkill_Sunny = 5, EWeatherSkill_Default = 6)
OPEN_ENUM(EMonsterType, std::int32_t, EMonsterType_Normal = 0, EMonsterType_Elite = 1, EMonsterType_Hero = 2,
          EMonsterType_Leader = 3, EMonsterType_Boss = 4)
OPEN_ENUM(EBattleType, std::int32_t, EBattleType_Invalid = 0, EBattleType_Normal = 1,
          EBattleType_KillTarget = 2, EBattleType_Guard = 3, EBattleType_KillCount = 4)
// Battles that the server runs.
OPEN_ENUM(EServerBattleType, std::int32_t, EServerBattleType_None = 0, EServerBattleType_Conquer = 1,
          EServerBattleType_South = 2, EServerBattleType_FamilyWar = 3, EServerBattleType_FamWar = 4,
          EServerBattleType_Challege = 5, EServerBattleType_CrossFamWar = 6, EServerBattleType_Max = 7)
// The line-up that is kept for each mode.
OPEN_ENUM(EArmyForm, std::int32_t, EArmyForm_Normal = 0, EArmyForm_Challege = 100, EArmyForm_Challege0 = 101,
          EArmyForm_Expedition = 102, EArmyForm_PVP = 103, EArmyForm_Mine = 104, EArmyForm_Mine0 = 105,
          EArmyForm_NodePVP = 106, EArmyForm_PVPAI = 107, EArmyForm_South_TEAM_1 = 108,
          EArmyForm_South_TEAM_2 = 109, EArmyForm_South_TEAM_3 = 110)
// Front and back positions of a line-up.
OPEN_ENUM(EFightCardSlot, std::uint8_t, EFightCardSlot_1 = 1, EFightCardSlot_2 = 2, EFightCardSlot_3 = 3,
          EFightCardSlot_4 = 4, EFightCardSlot_11 = 11, EFightCardSlot_12 = 12, EFightCardSlot_13 = 13,
          EFightCardSlot_14 = 14)
// The force of a unit in battle. None is 6, not 0.
OPEN_ENUM(EForceType, std::int32_t, EForceType_Wei = 1, EForceType_Shu = 2, EForceType_Wu = 3,
          EForceType_EastHan = 4, EForceType_ReverseHan = 5, EForceType_None = 6)
// The kingdom of a hero. None is 6, not 0.
OPEN_ENUM(EKingdomType, std::int32_t, EKingdomType_Wei = 1, EKingdomType_Shu = 2, EKingdomType_Wu = 3,
          EKingdomType_EastHan = 4, EKingdomType_ReverseHan = 5, EKingdomType_None = 6, EKingdomType_Max = 7)
OPEN_ENUM(EForceRelationType, std::int32_t, EForceRelationType_None = 0, EForceRelationType_Enhance = 1,
          EForceRelationType_Weaken = 2)
// The combat role of a hero.
OPEN_ENUM(ECardAttackType, std::int32_t, ECardAttackType_None = 0, ECardAttackType_Tank = 1,
          ECardAttackType_BanRou = 2, ECardAttackType_AD = 3, ECardAttackType_AP = 4,
          ECardAttackType_FuZhu = 5, ECardAttackType_Max = 6)
// The element of a hero.
OPEN_ENUM(ECardArrtibuteType, std::int32_t, ECardArrtibuteType_None = 0, ECardArrtibuteType_Fire = 1,
          ECardArrtibuteType_Wind = 2, ECardArrtibuteType_Water = 3, ECardArrtibuteType_Magic = 4,
          ECardArrtibuteType_Max = 5)
// A name counts from 1, its value from 0; a fifth slot follows the four normal ones.
OPEN_ENUM(ESkillSlot, std::int32_t, ESkillSlot_1 = 0, ESkillSlot_2 = 1, ESkillSlot_3 = 2, ESkillSlot_4 = 3,
          ESkillSlot_MaxNormal = 4, ESkillSlot_5 = 4, ESkillSlot_Max = 5)
OPEN_ENUM(ESkillActType, std::int32_t, ESkillActType_None = -1, ESkillActType_Physical = 0,
          ESkillActType_Magic = 1, ESkillActType_Female = 2, ESkillActType_Man = 3)
OPEN_ENUM(ESkillResult, std::int32_t, ESkillResult_NORMAL = 0, ESkillResult_MISSING = 1,
          ESkillResult_CRITICAL = 2, ESkillResult_IMMUNE = 3, ESkillResult_BLOCK = 4)
OPEN_ENUM(ESkillParamType, std::int32_t, ESkillParamType_Damage = 1, ESkillParamType_Rate = 2,
          ESkillParamType_Round = 3)
OPEN_ENUM(ETargetType, std::int32_t, ETargetType_Unit = 0, ETargetType_Self = 1, ETargetType_Enemy = 2,
          ETargetType_Friend = 3, ETargetType_FriendNoSelf = 4, ETargetType_Loc = 5, ETargetType_SelfLoc = 6,
          ETargetType_RandUnit = 7, ETargetType_Targets = 8, ETargetType_AITarget = 9,
          ETargetType_FriendDead = 10)
OPEN_ENUM(EFieldTokenType, std::int32_t, EFieldTokenType_None = 0, EFieldTokenType_AddUnit = 7,
          EFieldTokenType_RemoveUnit = 8)
// A step of a story dialog.
OPEN_ENUM(EDialogType, std::int32_t, EDialogType_Text = 0, EDialogType_Animation = 1, EDialogType_Script = 2,
          EDialogType_Guide = 3, EDialogType_Prefab = 4, EDialogType_ChangeLevel = 5,
          EDialogType_Prefab_Text = 6, EDialogType_RoleSpeak = 7, EDialogType_BubbleWait = 8,
          EDialogType_ScriptWait = 9, EDialogType_FightImage = 10, EDialogType_EnvSkill = 11,
          EDialogType_EnvSkillAni = 12, EDialogType_EnvSkillNW = 13, EDialogType_CardImmediately = 14,
          EDialogType_CardWait = 15)
OPEN_ENUM(EDialogOwner, std::int32_t, EDialogOwner_Drama = 0, EDialogOwner_Card = 1, EDialogOwner_Max = 2)
// A player, or the computer player of a challenge or a mine.
OPEN_ENUM(Personal_Class, std::int32_t, personal_normal = 1, personal_challegeAI = 2, personal_minerAI = 3)

}  // namespace GameClient
