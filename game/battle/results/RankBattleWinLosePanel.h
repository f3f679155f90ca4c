// RankBattleWinLosePanel: the result of an arena battle: both players, and the rank that it led to.
#pragma once

#include "engine/scene/GameObject.h"

struct RankResultInfo;

struct BattleResultHeadInfo {
  Text PlayerName = "", HeadIcon = "";  // the second: its picture
  int Level = 1, BattleValue = 0, HeadIconId = 0;
};

class RankBattleWinLosePanel : public Shared {
 public:
  explicit RankBattleWinLosePanel(Ref<GameObject> panel);
  void Show(const BattleResultHeadInfo& myself, const BattleResultHeadInfo& others,
            const Ref<RankResultInfo>& rank, bool win);

 private:
  void ShowHead(const char* name, const BattleResultHeadInfo& info);
  void ShowRank(int no, int changeCount, bool win);

  Ref<GameObject> m_gameObject;
};
