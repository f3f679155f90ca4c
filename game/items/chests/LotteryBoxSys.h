// LotteryBoxSys: the treasure chests, which open one by one or ten at a time. Keys pay while there are enough
// of them, else diamonds. How many keys there are is known also while the screen is closed, for the red tip.
#pragma once

#include "abi/ItemEnums.h"
#include "abi/RecordNames.h"
#include "game/core/SubSysBase.h"
#include "game/items/chests/LotteryBoxSysUI.h"
#include "game/items/draws/LotteryCardRewardPanel.h"
#include "game/ui/Countdown.h"
#include "game/ui/dialogs/DialogTypes.h"

class LotteryBoxRewardPanel;
class ShowRewardCardPanel;

class LotteryBoxSys : public SubSysBase {
 public:
  LotteryBoxSys();
  static bool CheckShowRedTips();  // there is a key, and a chest that it may open
  static int GetKeyNumByKeyType(GameClient::ETreasureChestKeyType keyType);

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;

  void OnLottery(int id, bool isOne);
  void OnGoShop();
  void OnBack();
  void OnPreview(int id);

 private:
  struct CostInfo {
    GameClient::ERewardType type = GameClient::ERewardType_Max;  // nobody knows the price
    int num = 0, times = 0, limitTimes = 0;
    float discount = 1;
  };
  static CostInfo GetCostInfo(int id, bool isOne);

  void ListenWhileClosed();
  void HandleSendTreasureChestInfoCmd(Ref<GameClient::STreasureChest> info);
  void HandleTreasureSysInfoCmd(int goldKeys, int silverKeys);
  void HandleTreasureKeyChangeCmd(int type, int num);
  void HandleOpenTreasureChestCmd(List<Ref<GameClient::PlayerReward>> rewards);

  void Fill();
  bool IsFree(const LotteryBoxItemData& chest) const;
  void CountDown();
  Ref<LotteryCardRewardPanel::RewardPanelData> PriceAgain();  // what the same again costs now
  void ShowRewards(List<Ref<GameClient::PlayerReward>> rewards);
  void OnUIEvent(DialogEventType eventType);

  static inline Map<int, int> m_currentTimes = Map<int, int>::New();  // opened today, by chest
  static inline int m_goldKeyNum = 0, m_silverKeyNum = 0;

  Ref<LotteryBoxSysUI> m_lotteryBoxSysUi;
  Ref<LotteryBoxRewardPanel> m_lotteryCardRewardPanel;
  Ref<ShowRewardCardPanel> m_showRewardUI;
  List<Ref<LotteryBoxItemData>> m_lotteryBoxItemDatas = List<Ref<LotteryBoxItemData>>::New();
  Map<int, Countdown> m_freeCd = Map<int, Countdown>::New();  // until one is free, by chest
  double m_timer = 0;
  int m_curId = 0;  // the last request
  bool m_curIsOne = true;
};
