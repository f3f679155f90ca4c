// The screen of the prayer lots: the digits turn up one after the other.
#pragma once

#include "game/activities/SortitionSys.h"
#include "game/activities/common/RewardIcons.h"

class SortitionPrizeRow : public Shared {
 public:
  explicit SortitionPrizeRow(Ref<GameObject> row) : m_row(row), m_rewards(row->Find("Con_Item")) {}
  void Show(const Text& place, const Ref<GameClient::PlayerReward>& reward);

 private:
  Ref<GameObject> m_row;
  RewardIcons m_rewards;
};

class SortitionSysUI : public Shared {
 public:
  explicit SortitionSysUI(SortitionSys* owner);
  void Destroy();

  void Show(const SortitionSys::Lots& lots);
  void ShowDraw(const SortitionSys::Lots& lots);
  void ShowRanking(int luckyDigit, const SortitionSys::Ranking& ranking);
  void ShowPrizes();
  void ShowTime(int secondsLeft);

 private:
  void TurnNext();
  void SetText(const char* label, const Text& text);

  SortitionSys* m_owner;
  Ref<GameObject> m_root;
  CellPool<SortitionPrizeRow> m_prizes;
  SortitionSys::Lots m_lots;
  int m_turned = 0;  // digits of a draw
  int m_timer = -1;  // -1 while nothing turns
};
