// NoLeaderBattleLosePanel: a defeat of heroes without their lord. One button leads to where they can grow.
#pragma once

#include "game/battle/results/BattleResultBase.h"

class NoLeaderBattleLosePanel : public BattleResultBase {
 public:
  NoLeaderBattleLosePanel(Callback<> statisticsCall, Callback<> continueCall, Callback<> upgradeCall);
  void Show(bool showUpgrade);

 protected:
  NoLeaderBattleLosePanel(Text path, Callback<> statisticsCall, Callback<> continueCall,
                          Callback<> upgradeCall);
};
