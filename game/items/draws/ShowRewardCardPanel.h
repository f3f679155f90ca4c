// ShowRewardCardPanel: a window that lists what a draw can bring, with what is open first and then in
// sections by the level that opens them. Its pages are heroes and other things, or, classified, a page for
// each way in which heroes fight and one for things.
#pragma once

#include "abi/RecordNames.h"
#include "engine/scene/GameObject.h"
#include "game/items/draws/ShowRewardPanelType.h"

class LotteryCardRewardMap;
class LotteryRewardShowItem;

class ShowRewardCardPanel : public Shared {
 public:
  void showUI(ShowRewardPanelType type, bool cardClassify);  // nothing while it is open
  void ExitSys();

 private:
  using Rewards = List<Ref<GameClient::PlayerReward>>;

  // Which rewards a page shows: a way of fighting (ECardAttackType), `things` or `heroes`.
  static constexpr int things = 6, heroes = 7;
  static int KindOf(const GameClient::PlayerReward& reward, bool cardClassify);
  static Text NameOf(int page, bool cardClassify);

  void MakePages();
  void FillPlaceOfPages();
  void ShowPages(const List<int>& pages);
  void ShowPage(int page);
  void AddSection(int level, Rewards rewards);

  ShowRewardPanelType m_showType = ShowRewardPanelType::LotteryLeft;
  bool m_cardClassify = false;
  int m_curType = -1;
  Ref<GameObject> m_go, m_scrollTable;
  Ref<LotteryCardRewardMap> m_rewardMap;
  List<Ref<LotteryRewardShowItem>> m_allItemUIList = List<Ref<LotteryRewardShowItem>>::New();
};
