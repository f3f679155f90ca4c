// LotteryCardRewardPanel: what a draw has brought, in one box or in ten, with a button for another go. It
// reports LeftBtn for that, CenterBtn for a free draw after ten, and CloseBtn for anything that closes; its
// owner closes it.
//
//   m_panel = New<LotteryCardRewardPanel>(m_root, onEvent, "LotteryCardSys/LobbyCardRewardPanel");
//   m_panel->ShowReward(data);
//   m_panel->LayDown(onTouch, onSkip);  as sealed cards, which Deal() shows
#pragma once

#include <optional>

#include "abi/EnumNames.h"
#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/core/TimerHelper.h"
#include "game/items/draws/RewardBoxUI.h"
#include "game/ui/dialogs/DialogTypes.h"

class Arrival;
class Atlas;
class Lanterns;
class OneReward;

class LotteryCardRewardPanel : public Shared {
 public:
  struct RewardPanelData : Shared {
    Text AgainCost, AgainCostSprite;
    GameClient::ECostType AgainCostType{};  // none for what is there: keys and tickets
    Ref<Atlas> UseAtlas;
    Text AgainText;
    List<Ref<RewardBoxData>> rewardBoxList = List<Ref<RewardBoxData>>::New();
  };

  static constexpr float Fades = 0.2f;  // seconds

  // What one could go on for.
  struct Outlook {
    bool isFree = false;  // the next one alone
    Text free;            // says when it is
    Text toHero;          // how many draws are left until a hero comes for sure; "" where none does
    float nearHero = 0;   // up to 1
    int heroOfDay = 0;    // who comes most often
  };

  // Of what a draw brought, but for what nobody knows.
  static List<Ref<RewardBoxData>> GetRewardBoxes(const List<Ref<GameClient::SLotteryResultItem>>& results);

  LotteryCardRewardPanel(Ref<GameObject> parent, Callback<DialogEventType> eventCall, Text prefabPath);
  void ShowReward(Ref<RewardPanelData> rewardPanelData);
  // Nobody sees them yet. Calls back by each touch, until more is offered.
  void LayDown(Callback<> touched, Callback<> skip);
  float Deal();                             // out of the scroll; takes so many seconds
  Ref<RewardBoxUI> BoxAt(int index) const;  // none for what has no box
  Ref<GameObject> GetScroll() const { return m_rewardPanelGO->Find("Scroll"); }
  Ref<GameObject> GetTable() const { return m_count == 1 ? m_oneRewardGO : m_tenRewardGO; }  // with the boxes
  void HideReward();
  Ref<Arrival> GetArrival() const { return m_arrival; }
  void TellOfOne();                // which alone was drawn, on a page of its own
  void OfferMore(bool isOffered);  // the buttons for another go and to close, in place of the one to skip
  void SetTitle(const Text& title);
  void ShowAgainCost(const RewardPanelData& data);  // as it is by now
  void ShowAgain(const Ref<GameObject>& another);   // elsewhere, with how near a sure hero is
  void DrawAgain() { m_eventCall(DialogEventType::LeftBtn); }
  void Close() { m_eventCall(DialogEventType::CloseBtn); }
  void SetAgainCost(Text text, GameClient::ECostType type = {});
  void ShowOutlook(const Outlook& outlook);
  void SetTrophy(int hero);  // who stands there himself, and needs no small face; 0 for nobody
  void Destroy();            // what several draws have brought fades away

 protected:
  Ref<GameObject> m_rewardPanelGO;

 private:
  void OnClick(Ref<GameObject> button);
  void ShowLight(const List<Ref<RewardBoxData>>& boxes);

  Ref<GameObject> m_tenRewardGO, m_oneRewardGO;
  Ref<RewardBoxUI> m_oneReward;
  Ref<OneReward> m_one;
  Ref<Lanterns> m_lanterns;
  Ref<Arrival> m_arrival;
  std::optional<Outlook> m_outlook;  // where there is one
  List<Ref<RewardBoxUI>> m_tenRewardList = List<Ref<RewardBoxUI>>::New();
  int m_count = 0, m_trophy = 0;
  Ref<RewardPanelData> m_data;
  Callback<DialogEventType> m_eventCall;
  Callback<> m_touched;
  Timer m_lateTimer;  // until then a touch was meant for what was there before, and costs nothing
};
