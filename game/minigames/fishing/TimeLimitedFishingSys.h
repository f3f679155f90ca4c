// TimeLimitedFishingSys: the fishing contest, at the pond of the farm's scene. Each cast takes a rod, which
// is bought; whoever catches most is the first of the day.
#pragma once

#include "abi/ItemEnums.h"
#include "abi/KnownRows.h"
#include "abi/MinigameResults.h"
#include "abi/RecordNames.h"
#include "game/core/SubSysBase.h"
#include "game/core/TimerHelper.h"

class TimeLimitedFishingSysUI;
enum class FishingBtnEvent : std::int32_t;

// A rod that can be bought; of each further one the price rises.
struct TimeLimitedFishingInfo {
  int guid = -1, rodId = 0;
  int priceBase = 0, priceAdd = 0;
  GameClient::ECostType priceType = GameClient::ECostType_None;
};

struct TimeLimitedFishingData : Shared {
  static constexpr int MIN_BUY_COUNT = 1, MAX_BUY_COUNT = mostContestRods;

  std::array<int, 3> fish = {GameClient::firstContestFish, GameClient::firstContestFish + 1,
                             GameClient::firstContestFish + 2};
  std::array<TimeLimitedFishingInfo, 2> rods;  // the plain one and the better one
};

// A place in the ranking, with what was caught.
struct TimeLimitedFishingRankItemData : Shared {
  std::int64_t m_ID = 0;
  int m_ranking = 0, m_level = 0, m_vip = 0;  // the first: 0 for none
  Text m_name = "";
  std::array<int, 3> fish{};
};

class TimeLimitedFishingSys : public SubSysBase {
 public:
  using Ranks = List<Ref<TimeLimitedFishingRankItemData>>;

  TimeLimitedFishingSys();
  static bool CheckOpen();
  static ETimeLimitFishingState GetTimeLimitFishingState();

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;

  // --- Buying rods.
  void RefreshBuyDialog();
  void OnPressAddBuyCount(int add);
  void OnReleaseAddBuyCount();
  void OnBuyRod();

  static std::array<int, 3> Caught();  // of each kind, in this contest

 private:
  void OnSceneLoaded();
  void RefreshData();
  void ButtonClick(FishingBtnEvent event);
  void SendHome();
  void StartFishing(int rod);
  void BuyRod(int rod);
  int ComputeRodPrice() const;
  void OnGetFishReward(bool isHit);
  void OnFished(std::int32_t rod, std::int32_t result, const List<Ref<GameClient::PlayerReward>>& rewards);
  void handleBillBoardTop(List<Ref<GameClient::SBillBoardData>> rows);
  Ref<TimeLimitedFishingRankItemData> OwnRank(const Ranks& ranks) const;

  Ref<TimeLimitedFishingSysUI> m_timeLimitedFishingSysUI;
  Ref<TimeLimitedFishingData> m_timeLimitedFishingData;  // these two only while it is entered
  int m_curRod = 0;                                      // of the rods: that of the cast, or of the purchase
  int m_buyRodCount = 1;
  Timer m_addCountId;
};
