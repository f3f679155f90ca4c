// LotteryCardRewardPaneForSoulbox: what the soul box gave, opening after opening. A tap goes on to the next.
#pragma once

#include "engine/base/Map.h"
#include "game/items/draws/LotteryCardRewardPanel.h"
#include "game/items/draws/LotteryEvents.h"

class LotteryCardRewardPaneForSoulbox : public Shared {
 public:
  using Results = List<Ref<GameClient::SLotteryResultItem>>;
  struct RewardPanelData : Shared {
    Text AgainCost, AgainCostSprite;
    GameClient::ECostType AgainCostType{};
    bool IsOne = false;
    Ref<Atlas> UseAtlas;
    Text AgainText;
    Map<std::int32_t, Results> RewardDic = Map<std::int32_t, Results>::New();  // one entry for each opening
  };

  LotteryCardRewardPaneForSoulbox(Ref<GameObject> parent, Text prefabPath,
                                  Callback<SoulBoxUIEvent> againCall);
  void ShowReward(Ref<RewardPanelData> data);
  void HideReward();
  void TellUnseen();  // at once: the player has to leave

 private:
  void ShowRewards();
  List<Ref<GameClient::PlayerReward>> GetUnseen() const;
  void ShowButtons(bool show);  // else a line tells how it goes on
  void OnAgain(Ref<GameObject>);
  void OnNext(Ref<GameObject>);
  void OnClose(Ref<GameObject>) { HideReward(); }

  Ref<GameObject> m_rewardPanelGO, m_tenRewardGO, m_buttons;
  List<Ref<RewardBoxUI>> m_tenRewardList = List<Ref<RewardBoxUI>>::New();
  List<Results> m_openings = List<Results>::New();
  int m_keyIndex = 0;
  bool m_isOne = false;
  Callback<SoulBoxUIEvent> m_againCall;
};
