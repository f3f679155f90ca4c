// The window of the race for the greatest power.
#pragma once

#include "game/activities/FightRankDialogMgr.h"
#include "game/activities/common/GoalRow.h"

namespace GameClient {
struct SBillBoardData;
}

// A place of the ranking, and what it brings or who holds it.
class FightRankPlaceRow : public Shared {
 public:
  explicit FightRankPlaceRow(Ref<GameObject> row);
  void Show(int place, const List<Ref<GameClient::PlayerReward>>& rewards);
  void Show(const Ref<GameClient::SBillBoardData>& player);

 private:
  void ShowPlace(int place);
  void SetText(const char* label, const Text& text);

  Ref<GameObject> m_row;
  RewardIcons m_rewards;
};

class FightRankDialogUI : public Shared {
 public:
  using Type = EFightRankDialogType;

  explicit FightRankDialogUI(FightRankDialogMgr* manager);
  void Destroy();

  void ChangeTab(Type type);
  void ShowRanking(const List<Ref<GameClient::SBillBoardData>>& players);
  void RefreshFightRewardState(
      const Map<std::int32_t, std::uint8_t>& states);  // of the goals, in their order
  void ShowRedTips(Type type, bool show);
  void RefreshBottom(const Text& power, const Text& place);
  void RefreshLeftTime(int secondsLeft);

 private:
  Ref<GameObject> Tab(Type type) const;
  void ShowHero(int cardId);

  FightRankDialogMgr* m_manager;
  Ref<GameObject> m_root;
  Type m_tab = Type::None;
  CellPool<GoalRow> m_goals;
  CellPool<FightRankPlaceRow> m_places, m_ranking;
};
