// The arena's rewards: for the points of a day, and for the best place that the player ever reached. Both are
// lists of the same rows, beginning at the first that wasn't taken yet.
#pragma once

#include "game/pvp/arena/ArenaRankData.h"
#include "game/ui/CellPool.h"

class ItemNormalUI;

class ArenaRankRewardItem : public Shared {
 public:
  explicit ArenaRankRewardItem(Ref<GameObject> row) : m_item(row) {}
  void Refresh(const ArenaRankRewardItemData& data);
  void SetState(ArenaRewardReceiveState state);

  Ref<GameObject> BoxGO() const { return m_item; }
  int Id() const { return m_rewardId; }
  ArenaRewardReceiveState State() const { return m_state; }

  bool isBound = false;  // a touch reports it

 private:
  Ref<GameObject> m_item;
  CellPool<ItemNormalUI> m_iconItems;
  int m_rewardId = -1;
  ArenaRewardReceiveState m_state = ArenaRewardReceiveState::NotAchieved;
};

class ArenaRewardPanel : public Shared {
 public:
  void Show(bool show);
  Ref<GameObject> GetRoot() const { return m_gameObject; }
  void ShowFirstOpen();  // scrolls to what can be taken
  void SetRewardState(int index, ArenaRewardReceiveState state);
  void Destroy();

 protected:
  using Rewards = List<Ref<ArenaRankRewardItemData>>;
  using Take = void (IArenaRankEventCall::*)(int guid, ArenaRewardReceiveState state);

  ArenaRewardPanel(const char* tree, const char* number, Ref<IArenaRankEventCall> callBack, Take take)
      : m_tree(tree), m_number(number), m_callback(callBack), m_take(take) {}
  virtual void Bind() {}
  void SetRewards(int number, const Rewards& rewards);

  const char *m_tree, *m_number;
  Ref<IArenaRankEventCall> m_callback;
  Take m_take;
  Ref<GameObject> m_gameObject;  // none before it was shown

 private:
  CellPool<ArenaRankRewardItem> m_rewardItems;
};

class ArenaRankDailyRewardPanel : public ArenaRewardPanel {
 public:
  explicit ArenaRankDailyRewardPanel(Ref<IArenaRankEventCall> callBack)
      : ArenaRewardPanel("ArenaRankSys/DailyRewardPanel", "Score", callBack,
                         &IArenaRankEventCall::ReceiveDailyReward) {}
  void SetDailyRewardData(int score, const Rewards& rewards);

 private:
  void Bind() override;
};

class ArenaRankRewardPanel : public ArenaRewardPanel {
 public:
  explicit ArenaRankRewardPanel(Ref<IArenaRankEventCall> callBack)
      : ArenaRewardPanel("ArenaRankSys/RankingRewardPanel", "Ranking", callBack,
                         &IArenaRankEventCall::ReceiveReward) {}
  void SetRankReward(const Rewards& rewards, int rank) { SetRewards(rank, rewards); }
  void SetReceiveReward(const List<Ref<ItemNormalData>>& items);  // all that was taken so far

 private:
  void Bind() override;

  CellPool<ItemNormalUI> m_receivedReward;
};
