// The window of the race for the greatest power.
#pragma once

#include "abi/RecordNames.h"
#include "game/activities/common/GoalRow.h"
#include "game/activities/race/FightRankDialogMgr.h"

// Declares the window of the power race and the two kinds of row that it fills. The manager owns
// the window and drives it through the public methods, while the window calls back through
// m_manager on clicks. Goals, places and ranking each have their own pool of rows.
class HeroFigure;

// What a place brings.
class FightRankRewardActivity : public Shared {
 public:
  explicit FightRankRewardActivity(Ref<GameObject> row);
  void Show(int place);

 private:
  Ref<GameObject> m_row;
  RewardIcons m_rewards;
};

// Who holds a place.
class FightRankRankInfoBox : public Shared {
 public:
  explicit FightRankRankInfoBox(Ref<GameObject> row) : m_row(row) {}
  void Show(const Ref<GameClient::SBillBoardData>& player);

 private:
  Ref<GameObject> m_row;
};

class FightRankDialogUI : public Shared {
 public:
  using Type = EFightRankDialogType;

  explicit FightRankDialogUI(Back<FightRankDialogMgr> manager);
  void Destroy();
  const Ref<GameObject>& Root() const { return m_root; }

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

  Back<FightRankDialogMgr> m_manager;
  // Stands before the pools because members are initialised in the order of declaration, and each
  // pool looks up its panel in this root.
  Ref<GameObject> m_root;
  // None until the first ChangeTab; goal states handed in before that are dropped.
  Type m_tab = Type::None;
  Ref<HeroFigure> m_hero;  // on his page
  CellPool<GoalRow> m_goals;
  CellPool<FightRankRewardActivity> m_places;
  CellPool<FightRankRankInfoBox> m_ranking;
};
