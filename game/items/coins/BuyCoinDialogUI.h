// What the window for buying coins shows: prices, what came of each purchase, and how often
// one can still buy today.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/core/TimerHelper.h"
#include "game/items/coins/BuyCoinDialogSys.h"

class BuyRecordsRollDialog;

struct BuyCoinPara {
  int m_leavedTimes = 0, m_totalTimes = 0;
  int m_costGoldNum = 0, m_gainCoinNum = 0;                           // of one purchase
  int m_useMulTimes = 0, m_costGoldNumMul = 0, m_gainCoinNumMul = 0;  // of several at once
  double m_hasCoinNum = 0;
};

class BuyCoinDialogUI : public Shared {
 public:
  using Rewards = List<Ref<GameClient::BuyCoinReward>>;

  explicit BuyCoinDialogUI(Callback<EBuyCoinEventType> callback);
  Ref<GameObject> GetRoot() const { return m_go; }
  void SetDialogContent(const BuyCoinPara& para);
  void ShowNoTimesDialogUI(const BuyCoinPara& para);
  void ShowRecords(Rewards rewards, bool several);
  void SkipAnimation();
  void DestroyDialog();

  static constexpr const char* CritName(int rate) {  // "" for a common one
    return rate == 2 ? "crit2" : rate == 3 ? "crit3" : rate == 5 ? "crit5" : rate == 10 ? "crit10" : "";
  }

 private:
  void Bind(const Ref<GameObject>& root, const char* button, EBuyCoinEventType event);
  void AddToList(const Rewards& rewards);

  Ref<GameObject> m_go, m_ConfirmDialogGo, m_noTimes, m_records;
  Ref<BuyRecordsRollDialog> m_buyRecordsRollDialog;
  Callback<EBuyCoinEventType> m_callback;
  Timer m_timerId;
};
