// RankBattleWinLosePanel: the result of an arena battle: both players, and the rank that it led to.
#pragma once

#include "game/battle/results/BattleResultBase.h"
#include "game/battle/results/PlayerBattleResultHead.h"

struct RankResultInfo;

class RankBattleWinLosePanel : public BattleResultBase {
 public:
  // There is a tree for victories and one for defeats.
  RankBattleWinLosePanel(Text path, Callback<> statisticsCall, Callback<> continueCall,
                         Callback<> upgradeCall);
  void Show(const BattleResultHeadInfo& myself, const BattleResultHeadInfo& others,
            const Ref<RankResultInfo>& rank, bool win, bool showUpgrade);

 private:
  void ShowRank(int no, int changeCount, bool win);

  Ref<PlayerBattleResultHead> m_self, m_other;
};
