// IFamCrossBigWarSys: what the screens of the war across servers tell their system besides: there all
// families inspire all.
#pragma once

#include "game/family/citywar/FamilyBigWarTypes.h"

class IFamCrossBigWarSys {
 public:
  virtual ~IFamCrossBigWarSys() = default;
  virtual void ShowCrossInspireAllServerUI() = 0;
  virtual void OnBuyAllServerBuff(int inspireIdx, EfamilyBigWarBuyBuff buffType) = 0;
  virtual void SkipOp() = 0;  // what is shown before the war
};
