// ShowLeaderBattleLosePanel: the player, in full, after a defeat or a robbery that failed.
#pragma once

#include "game/battle/results/NoLeaderBattleLosePanel.h"

class Material;

class ShowLeaderBattleLosePanel : public NoLeaderBattleLosePanel {
 public:
  ShowLeaderBattleLosePanel(Callback<> statisticsCall, Callback<> continueCall, Callback<> upgradeCall);
  void Show(bool isRob, Ref<Material> playerTexuture, bool showUpgrade);
};
