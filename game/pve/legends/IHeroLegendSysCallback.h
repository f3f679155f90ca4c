// What the player does on the screens of the heroes' legends.
#pragma once

#include "abi/CommonRecords.h"
#include "abi/PveRecords.h"
#include "engine/base/List.h"

class IHeroLegendSysCallback {
 public:
  virtual ~IHeroLegendSysCallback() = default;
  virtual void OnSysBack() = 0;
  virtual void OnShowAllBox() = 0;
  virtual void OnShowSigleBox(int index) = 0;
  virtual void OnSelectEnemy(int index) = 0;
  virtual void OnMopUp() = 0;
  virtual void OnChallenge() = 0;
  virtual void OnOpenBox(int times, int index) = 0;  // index -1: all chests
  virtual void OnAddDiamond() = 0;
  virtual void OnLevelRewardNext() = 0;
  virtual void OnBackToCurStep() = 0;
  virtual void OnModeTab(int index) = 0;
};
