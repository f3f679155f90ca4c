// The screen of the great heroes: one of them as it stands, what draws cost, the chests that
// points open, who has most of these, and what places bring.
#pragma once

#include "abi/RecordNames.h"
#include "game/activities/common/RewardChest.h"
#include "game/activities/common/RewardIcons.h"
#include "game/activities/lots/TimeGodSys.h"
#include "game/core/Chosen.h"

class HeroFigure;
class TaskRewardsPanel;

// What the places from one to another bring, to whoever has so many points.
struct GodCardTier {
  int first = 0, last = 0, neededPoints = 0;
  List<Ref<GameClient::PlayerReward>> rewards = rewards.New();

  Text Places() const { return first == last ? Str(first) : Str(first, "～", last); }
};

class TimeGodUI : public Shared {
 public:
  using Rewards = List<Ref<GameClient::PlayerReward>>;

  class RankItem : public Shared {
   public:
    explicit RankItem(Ref<GameObject> row) : m_row(row) {}
    void Show(const Ref<GameClient::PlayerGodCardActTopItem>& player);

   private:
    Ref<GameObject> m_row;
  };
  class RewardListItem : public Shared {
   public:
    explicit RewardListItem(Ref<GameObject> row);
    void Show(const GodCardTier& tier, bool isOwn);
    Ref<GameObject> Object() const { return m_row; }

   private:
    Ref<GameObject> m_row;
    RewardIcons m_rewards;
  };

  explicit TimeGodUI(Back<TimeGodSys> owner);
  void Destroy();
  void Enter(const Ref<GameClient::STimeLimitGodCardInfo>& info);
  void SetTotaltimeData(int secondsLeft);
  void SetTitle(bool isFree, int secondsToFree);
  void SetLimitBuyCount();
  void ShowRewardTips(int score);  // what is in it, and how many points it still wants

  static int PriceOf(int times);
  static Rewards RewardsOf(int activity, int score);  // of a chest

 private:
  void SetRankData(const List<Ref<GameClient::PlayerGodCardActTopItem>>& players);
  void SetRewardListData(int place);
  void SetRewardData();
  void TurnTo(int hero);

  Back<TimeGodSys> m_owner;
  Ref<GameObject> m_root;
  Ref<HeroFigure> m_figure;
  Ref<GameClient::STimeLimitGodCardInfo> m_info;
  List<int> m_heroes = m_heroes.New();
  Chosen<int> m_hero{"great hero"};  // that is shown
  int m_ownTier = -1;                // that was brought into view
  std::vector<Ref<RewardChest>> m_chests;
  CellPool<RankItem> m_ranking;
  CellPool<RewardListItem> m_tiers;
  Ref<TaskRewardsPanel> m_chestRewards;
};
