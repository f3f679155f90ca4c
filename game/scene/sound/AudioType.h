// Sounds and music by name. Names are data: sources in the scene are named after them, and tables name them.
#pragma once

#include "engine/base/Enum.h"

ENUM(AudioType, std::uint8_t, LoginBG = 0, LobbyBG = 1, FightBG = 2, CreateRoleBG = 3, RewardArmyBG = 4,
     MineBG = 5, FightBG_Hard = 6, FightBG_Boss = 7, PVPSystemBG = 8, PeakedRingBG = 9, ExpeditionBG = 10,
     WDBG = 11, BarbarianbreakOutBG = 12, EBW_Pre = 13, EBW_Prepare = 14, EBW_Battle = 15, EBW_Idle = 16,
     BtnClick = 30, TabChange = 31, BtnClickFailed = 32, UIPress = 33, UIDragFinish = 35, FightWin = 50,
     FightLose = 51, LevelUp = 52, DressUpDefault = 53, SkillUp = 54, Wing_Default = 55, Horse_Default = 56,
     SkillWait = 57, CardShow = 58, CostDefault = 59, CostMoney = 60, GetReward = 61, GoForFight = 62,
     JobDone = 63, Strengthen_Succ = 64, Strengthen_Fail = 65, LotteryCard_Op = 66, LotteryCard_End = 69,
     LotteryCard_Fall = 70, Card_LevelUp = 71, Card_RankUp = 72, Card_StarUp = 73, Card_GetExp = 74,
     Player_StarUp = 75, Player_Star = 76, EquipComposite = 77, Sound_Drum = 78, Sound_RichRun = 79,
     Sound_LuckyCat = 80, Sound_FeteStart = 81, Sound_Shake = 82, MaxCount = 255)

namespace AudioTypeConvert {

// What sounds for a feature system (its name and the number of its sub-mode), a battle scene's type, a cost
// or a button's trigger, each by the name of its enumeration's member; MaxCount, no sound, for every other
// name.
AudioType GetAudioTyep(Text str);
AudioType GetAudioTyepByEnumName(Text str);  // by its own name; blanks around it are harmless
bool IsClearForce(AudioType audioType);      // ends at once when sounds are cleared, even while it plays

}  // namespace AudioTypeConvert
