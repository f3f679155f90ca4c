// The cards of the hero draw, side by side: for coins, for diamonds and, while there is
// one, the soul box. A card tells what draws cost, and when the next one is free; a tap turns it over.
#pragma once

#include "abi/EnumNames.h"
#include "game/items/draws/LotteryEvents.h"
#include "game/items/draws/MainPanelData.h"

class Atlas;
class GameObject;
class Grid;
class Label;
class Sprite;
class Widget;

// How many draws of all that are allowed; hidden where there is no limit.
class LotteryLimitCountBox : public Shared {
 public:
  LotteryLimitCountBox(Ref<GameObject> parent, Text name);
  void Show(Text count);

 private:
  Ref<GameObject> m_boxGO;
  Ref<Label> m_countLabel;
};

class LotteryCardNewUI : public Shared {
 public:
  LotteryCardNewUI(Ref<GameObject> parentGo, Callback<LotteryNewUIEvent> uiEventCall,
                   Callback<LotteryCardUIEvent> draw);

  void SetHxCostData(GameClient::ECostType type, int cost);
  void ShowPrices(const MainPanelData& prices);
  void SetLimitInfo(Text coin, Text money, Text soul);
  void ShowWhomOneLacks();  // among those whom coins bring, each day another
  void RefreshCoinFreeTimes(Text text, bool showFree) { ShowFree(leftObj, text, showFree); }
  void RefreshMoneyTimes(Text text, bool showFree) { ShowFree(rightObj, text, showFree); }
  void RefreshFreeCount(Text text, float nearHero);  // up to 1
  void RefreshSoulBoxTime(Text text);
  void ShowHunXiaObj(bool show);
  void SetHunXiaSprites(SoulBoxActivities activity);
  void SetHunXiaAtlas(Ref<Atlas> atlas);

  void PlayAnimation(bool isActivityOpen);         // the cards come, with the soul box or without it
  void PlayRevertAnimation(Ref<GameObject> card);  // one turns away
  void RefreshDailyGodCardInfo(int curDayCardId, List<int> sevenDayCardIds);
  void HideDailyGodCardInfo();

  Ref<GameObject> gameObject, leftObj, rightObj, hunXiaObj;
  Ref<Grid> Grid_Card;  // what the soul box holds

 private:
  void ShowFree(const Ref<GameObject>& card, const Text& text, bool isFree);
  void ShowWeek();
  void AddGodCard(const Ref<GameObject>& parent, int cardId, int day, bool isToday, Vec3 at);
  void OnClick(Ref<GameObject> button);

  Ref<Widget> m_widget;
  Ref<LotteryLimitCountBox> m_coinBox, m_moneyBox, m_soulBox;
  Ref<Sprite> m_hunXiaSprite;
  bool m_hasWeek = false, m_hasSoulBox = false;
  Callback<LotteryNewUIEvent> m_uiEventCall;
};
