// Enumerations of appearance, shared with the native library:
// names and numbers are its own.
#pragma once

#include "engine/base/Enum.h"

namespace GameClient {

// Gives number codes to the states, kinds, qualities and results of fashion, wings, hero fashion
// and weapons. Like names don't share numbers, so a value mustn't be cast from one enumeration to
// another: Fashion is 2 in EAppearaceType and EDisplayType but 1 in EDisplayWearType, and Green is
// 2 in EAppearQualityType but 1 in E_GeneralFashionQuality. In EDyeingState and EDisplayWearType
// the two parts are 1 and 2, and both together are their sum, 3. Zero isn't always empty: it is
// hair in EColorStyleType, Attri in EAppearanceAddType and Quality in EWeaponUpgrade. Where a Max
// is given, it lies one past the last real value.
OPEN_ENUM(EFashionState, std::int32_t, EFashionState_None = 0, EFashionState_Own = 1, EFashionState_On = 2)
OPEN_ENUM(EWingsState, std::int32_t, EWingsState_None = 0, EWingsState_Own = 1, EWingsState_On = 2,
          EWingsState_active = 3)
OPEN_ENUM(EActiveCondition, std::int32_t, EActiveCondition_None = 0, EActiveCondition_rank = 1,
          EActiveCondition_Max = 2)
// How an appearance is obtained.
OPEN_ENUM(EDisplayGetType, std::int32_t, EDisplayGetType_None = 0, EDisplayGetType_Buy = 1,
          EDisplayGetType_Fuse = 2, EDisplayGetType_Activity = 3, EDisplayGetType_Achievement = 4,
          EDisplayGetType_Reward = 5, EDisplayGetType_Max = 6)
OPEN_ENUM(EAppearQualityType, std::int32_t, EAppearQualityType_None = 0, EAppearQualityType_White = 1,
          EAppearQualityType_Green = 2, EAppearQualityType_Blue = 3, EAppearQualityType_Purple = 4,
          EAppearQualityType_Orange = 5, EAppearQualityType_Red = 6, EAppearQualityType_Max = 7)
OPEN_ENUM(EQualityType, std::int32_t, EQualityType_None = 0, EQualityType_Lower = 1, EQualityType_High = 2,
          EQualityType_Max = 3)
OPEN_ENUM(EAppearaceType, std::int32_t, EAppearaceType_None = 0, EAppearaceType_Wing = 1,
          EAppearaceType_Fashion = 2, EAppearaceType_Item = 3, EAppearaceType_Max = 4)
// How an appearance fuses.
OPEN_ENUM(EAppearaceFuseType, std::int32_t, EAppearaceFuseType_None = 0, EAppearaceFuseType_Nothing = 1,
          EAppearaceFuseType_Fix = 2, EAppearaceFuseType_Odds = 3, EAppearaceFuseType_Max = 4)
OPEN_ENUM(EDisplayEffectSpecificType, std::int32_t, EDisplayEffectSpecificType_None = 0,
          EDisplayEffectSpecificType_AttriAdd = 1, EDisplayEffectSpecificType_SkillAdd = 2,
          EDisplayEffectSpecificType_WarSoul = 3, EDisplayEffectSpecificType_LeaderOneAttri = 4,
          EDisplayEffectSpecificType_OneSkill = 5, EDisplayEffectSpecificType_Max = 6)
OPEN_ENUM(EDisplayEffectCategoryType, std::int32_t, EDisplayEffectCategoryType_None = 0,
          EDisplayEffectCategoryType_FullCard = 1, EDisplayEffectCategoryType_Power = 2,
          EDisplayEffectCategoryType_element = 3, EDisplayEffectCategoryType_Profession = 4,
          EDisplayEffectCategoryType_Ods = 5, EDisplayEffectCategoryType_Max = 6)
OPEN_ENUM(EDisplayType, std::int32_t, EDisplayType_None = 0, EDisplayType_Defualt = 1,
          EDisplayType_Fashion = 2, EDisplayType_Wings = 3, EDisplayType_Max = 4)
OPEN_ENUM(EDisplayWearType, std::int32_t, EDisplayWearType_None = 0, EDisplayWearType_Fashion = 1,
          EDisplayWearType_Wings = 2, EDisplayWearType_Wings_Fashion = 3, EDisplayWearType_Max = 4)
// Which parts are dyed.
OPEN_ENUM(EDyeingState, std::int32_t, EDyeingState_All_None = 0, EDyeingState_Hair_Dye = 1,
          EDyeingState_Body_Dye = 2, EDyeingState_All_Dye = 3)
// The part that a colour applies to.
OPEN_ENUM(EColorStyleType, std::int32_t, EColorStyleType_Hair = 0, EColorStyleType_Body = 1)
OPEN_ENUM(EAppearanceAddType, std::int32_t, EAppearanceAddType_Attri = 0, EAppearanceAddType_Effect = 1)
OPEN_ENUM(EWingsCostType, std::int32_t, EWingsCostType_None = 0, EWingsCostType_Coin = 1,
          EWingsCostType_Money = 2, EWingsCostType_Max = 3)
OPEN_ENUM(E_GeneralFashionQuality, std::int32_t, E_GeneralFashionQuality_None = 0,
          E_GeneralFashionQuality_Green = 1, E_GeneralFashionQuality_Blue = 2,
          E_GeneralFashionQuality_Purple = 3, E_GeneralFashionQuality_Orange = 4)
OPEN_ENUM(E_GeneralFashionAwakeLevel, std::int32_t, E_GeneralFashionAwakeLevel_None = 0,
          E_GeneralFashionAwakeLevel_Junior = 1, E_GeneralFashionAwakeLevel_Senior = 2,
          E_GeneralFashionAwakeLevel_Ultimate = 3, E_GeneralFashionAwakeLevel_4 = 4,
          E_GeneralFashionAwakeLevel_5 = 5, E_GeneralFashionAwakeLevel_6 = 6,
          E_GeneralFashionAwakeLevel_7 = 7, E_GeneralFashionAwakeLevel_8 = 8,
          E_GeneralFashionAwakeLevel_9 = 9, E_GeneralFashionAwakeLevel_10 = 10,
          E_GeneralFashionAwakeLevel_Max = 11)
OPEN_ENUM(E_GeneralFashionAwakeItemType, std::int32_t, E_GeneralFashionAwakeItemType_Begin = 0,
          E_GeneralFashionAwakeItemType_Prop = 1, E_GeneralFashionAwakeItemType_Skill = 2,
          E_GeneralFashionAwakeItemType_Talent = 3, E_GeneralFashionAwakeItemType_End = 4)
OPEN_ENUM(E_GeneralFashionErrCode, std::int32_t, E_GeneralFashionErrCode_None = 0,
          E_GeneralFashionErrCode_System = 1, E_GeneralFashionErrCode_FragmentChip = 2,
          E_GeneralFashionErrCode_CardStarLimit = 3)
OPEN_ENUM(EWeaponUpgrade, std::int32_t, EWeaponUpgrade_Quality = 0, EWeaponUpgrade_Talent = 1,
          EWeaponUpgrade_Reset = 2, EWeaponUpgrade_Visible = 3)
// Results run downward from success.
OPEN_ENUM(EWeaponMsgResult, std::int32_t, EWeaponMsgResult_Success = 0, EWeaponMsgResult_LackCoin = -1,
          EWeaponMsgResult_LackMoney = -2, EWeaponMsgResult_LackItem = -3)

}  // namespace GameClient
