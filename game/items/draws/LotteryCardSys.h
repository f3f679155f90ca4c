// LotteryCardSys: drawing heroes. The player turns over one of three cards, for draws with coins, with
// diamonds and, while it is there, from the soul box; draws once or several times, and is shown what came,
// hero by hero.
//
// A draw is asked for only while nothing is being presented. What pays for it (a free draw, a ticket, inspect
// coins or the currency) is the native library's affair; here is only checked that something can.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Task.h"
#include "game/core/SubSysBase.h"
#include "game/core/TimerHelper.h"
#include "game/items/draws/LotteryCardRewardPanel.h"
#include "game/items/draws/LotteryEvents.h"
#include "game/ui/dialogs/DialogTypes.h"

class DrawShow;
class LotteryCardNewUI;
class LotteryCardRewardPaneForSoulbox;
class LotteryCardSysUI;
class SoulBoxShowItem;
class TavernRoom;
struct MainPanelData;

class LotteryCardSys : public SubSysBase {
 public:
  using Results = List<Ref<GameClient::SLotteryResultItem>>;

  LotteryCardSys();
  static bool CheckShowRedTips();  // something can be drawn for free
  bool HotUpdate();                // true: it was open and asked anew

  void EnterSys(double time, Ref<ChangeSysPara> changeSysPara) override;
  void ExitSys() override;
  void RegisterHandler() override;

 private:
  enum class LotteryCardType { CoinOne, CoinTen, MoneyOne, MoneyTen };

  // --- What the screens report.
  void OnUIEvent(LotteryCardUIEvent event);
  void OnResultEvent(DialogEventType event);
  void OnClickEvent(LotteryNewUIEvent event);
  void OnSoulBoxUIEvent(SoulBoxUIEvent event);
  void Draw(LotteryCardType type);
  void OnLottery();
  void DrawForCoins(int times, int price);
  void DrawForDiamonds(int times, int price);  // 0 with a ticket, or when it is free
  void DrawSoulBox(int times);

  // --- Cards that turn over.
  void TurnBack(LotteryNewUIEvent card);
  Task TurnToPanel(LotteryNewUIEvent card);
  Task TurnToCard(LotteryNewUIEvent card);
  void Close();

  // --- Prices and texts.
  Ref<MainPanelData> GetMainData() const;
  void Fill();
  void MoneyTimer();
  void CoinTimer();
  void Chat();
  void ChatLater();
  bool IsForMoney() const;
  void RefreshRewardPanelCost();
  void RefreshSoulBoxTime();
  void RefreshFreeCount(int count);
  void RefreshDailyGodCardInfo();
  void RefreshAllTexts();
  void MakeFrontView();
  void SetNormalPos();

  // --- Server events.
  void OnResult(Results results, int drawsToHero, std::uint8_t type);
  void OnSoulBoxData(Ref<FromServerData> fsData);
  void OnSoulBoxAtlas(Ref<Shared> atlas);
  void ShowSoulBoxOffer();

  // --- What a draw has brought.
  Ref<LotteryCardRewardPanel::RewardPanelData> PriceAgain() const;  // what the same draw costs now
  void ShowReward(Results results);
  void EndPresentation();
  void ShowRewardForSoulbox();

  Ref<GameObject> m_sysGO;
  Ref<LotteryCardSysUI> m_sysUI;
  Ref<LotteryCardNewUI> m_LotteryCardNewUI;
  Ref<TavernRoom> m_room;
  Ref<LotteryCardRewardPanel> m_lotteryCardRewardPanel;
  Ref<LotteryCardRewardPaneForSoulbox> m_sblotteryCardRewardPanel;
  List<Ref<SoulBoxShowItem>> m_showItems = List<Ref<SoulBoxShowItem>>::New();

  LotteryCardType m_curLotteryType = LotteryCardType::CoinOne;
  Timer m_coinTimerId, m_moneyTimerId, m_chatTimer, m_tiesTimer;
  Text m_drawsToHero = "";
  float m_nearHero = 0;  // up to 1

  Ref<DrawShow> m_show;
  List<int> m_joined = List<int>::New();  // heroes, since it was closed last

  // Of the soul box, as it was told last.
  Map<std::int32_t, Results> m_soulBoxGroups;
  int m_soulBoxRestTime = 0, m_msgType = 0, m_opCode = 0, m_costType = 0, m_costNum = 0,
      m_soulBoxActivityID = 0;
  bool m_isActivityOpen = false;
  SoulBoxActivities m_soulBoxActivities = SoulBoxActivities::Wei;
};
