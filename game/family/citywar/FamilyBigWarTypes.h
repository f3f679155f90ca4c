// FamilyBigWarTypes: the words of the families' city war.
#pragma once

#include "abi/FamilyResults.h"

enum class ETownState : std::int32_t {  // what the player's family has to do with a town
  eOccupy = 0,
  eDeclare = 1,
  eDefense = 2,  // it holds the town, and is attacked
  eDeclareFail = 3,
  eIneutral = 4,
  eHostile = 5  // a neutral one that another family holds, where it is shown
};

enum class ETownQuality : std::int32_t { eWhite = 1, eGreen = 2, eBlue = 3, ePurple = 4, eGold = 5 };

enum class EFamilyBigWarTownFunctions : std::int32_t {
  eWar = 0,
  eSend = 1,
  eFallBack = 2,
  eDefend = 3,
  eReport = 4,
  eAppoint = 5,
  eReward = 6,
  eVisit = 7,
  eInspire = 8,
  eMax = 9
};

enum class EfamilyBigWarBuyBuff : std::int32_t { eNormal = 0, eAdvanced = 1 };

enum class EDecalreRet : std::int32_t { eNone = 0, eSuc = 1, eFail = 2 };

enum class EInspireType : std::int32_t {
  EIt_None = -1,
  EIt_Attack = 0,
  EIt_Defend = 1,
  EIt_Hp = 2,
  EIt_Person = 3,
  EIt_Max = 4
};

enum class FamilyBigWarReportUIChildType : std::int32_t { eLeftBtns = 0, eRightDetail = 1 };
