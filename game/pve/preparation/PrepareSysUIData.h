// All that the screen shows of a stage.
#pragma once

#include "game/battle/formation/FormationInfo.h"
#include "game/ui/dialogs/ItemDialogData.h"

struct PrepareSysUIData : Shared {
  List<Ref<FormationInfo>> FormationInfoList;  // the enemies but for the first
  Ref<FormationInfo> FirstInfo;                // the boss, or the first enemy; none without enemies
  List<Ref<DropTipsInfoData>> DropDataList;
  int StarCount = 0;
  Text FieldName, FieldDesc, FieldPicture;
  int PlayerPoint = 0;         // the stamina that a challenge costs
  bool ShowCostPanel = false;  // today's challenges
  Text ChallengeCount = "";
  bool ShowBuyBtn = false;   // they can be bought back
  bool CanCleanOut = false;  // sweeping is offered
  bool SweepsAreOpen = false;  // at this level
  bool CleanOutMax = false;  // also the most at once
  Text CleanTimesContent;    // on the button of several sweeps
  Text CleanItemCount;       // vouchers
  bool ShowStar = true;
};
