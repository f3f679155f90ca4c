// What lies behind the cards of the hero draw: the panels with the buttons that draw, their
// prices and times, the rules, and the way back.
#pragma once

#include "abi/EnumNames.h"
#include "engine/scene/Task.h"
#include "game/items/draws/LotteryEvents.h"
#include "game/items/draws/MainPanelData.h"
#include "game/items/draws/ShowRewardCardPanel.h"

class GameObject;
class Panel;
class UISoulBoxPanel;

class LotteryCardSysUI : public Shared {
 public:
  LotteryCardSysUI(Ref<GameObject> lotterySysGO, Callback<LotteryCardUIEvent> uiEventCall);

  void ShowMain(Ref<MainPanelData> data);
  void HideMain();
  void ShowDianBingPanel(Ref<MainPanelData> data);  // for coins
  void ShowBaiJiangPanel(Ref<MainPanelData> data);  // for diamonds
  void SHowDianBingPanel(bool show) { m_DianBingPanel->SetActive(show); }
  void ShowBaiJiangPanel(bool show) { m_BaiJiangPanel->SetActive(show); }
  void ShowSoulBoxPanel();
  Ref<GameObject> DianBingPanel() const { return m_DianBingPanel; }
  Ref<GameObject> BaiJiangPanel() const { return m_BaiJiangPanel; }
  bool SoulBoxActive() const;

  void Turn(LotteryNewUIEvent card, bool intoSight);  // the panel behind the card; else away

  void RefreshMoneyBottomTime(Text text, bool isFree);  // the price says "free" already
  void RefreshCoinBottomTime(Text text);
  void RefreshFreeCount(Text text);

  void ShowRewardPanel(ShowRewardPanelType type);
  void CloseRewardPanel();
  void ShowLaws(LotteryCardUIEvent law);
  void CloseLaw();

  void StartTask(const TaskMaker& routine);  // ends with the screen

  Ref<UISoulBoxPanel> m_SoulBoxPanel;  // while there is a soul box

 private:
  Ref<GameObject> SoulBoxObject() const;
  void OnClick(Ref<GameObject> button);
  void ShowPrice(const char* name, GameClient::ECostType type, Text price, float discount);

  Ref<GameObject> m_lotterySysGO, m_mainPanelGO, m_DianBingPanel, m_BaiJiangPanel, m_lawBox;
  Ref<Panel> m_panel;
  Callback<LotteryCardUIEvent> m_uiEventCall;
  Ref<ShowRewardCardPanel> m_showRewardUI;
};
