// NormalBattleLosePanel: a defeat, and where to grow before the next try.
#pragma once

#include "game/battle/results/BattleResultBase.h"
#include "game/battle/results/UpgradeSelfBoxUI.h"

class NormalBattleLosePanel : public BattleResultBase {
 public:
  NormalBattleLosePanel(Callback<> statisticsCall, Callback<> continueCall,
                        Callback<UpgradeSelfBtnType> btnCall);
  void Show(bool showRune, bool showPlayer, bool showUpgrade);  // the last one: any of them
  void SetHint(const Text& hint);  // what would help most, or who has won; "" consoles

 private:
  Ref<UpgradeSelfBoxUI> m_upgradeBoxUI;
};
