// What a draw has brought: one box or ten, and another go.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/ui/DialogTypes.h"
#include "game/ui/ItemNormalData.h"

class Atlas;

class LotteryCardRewardPanel : public Shared {
 public:
  struct RewardBoxData : Shared {
    Ref<::ItemNormalData> ItemNormalData = New<::ItemNormalData>();
    bool IsNeedSpecialShow = false;  // it glows
    Color GlowQualityColor;
  };
  struct RewardPanelData : Shared {
    Text AgainCost, AgainCostSprite;
    Ref<Atlas> UseAtlas;
    Text AgainText;
    List<Ref<RewardBoxData>> rewardBoxList = List<Ref<RewardBoxData>>::New();
  };

  LotteryCardRewardPanel(Ref<GameObject> /*parent*/, Callback<DialogEventType> /*eventCall*/,
                         Text /*prefabPath*/) {
    NotBuilt("LotteryCardRewardPanel");
  }
  void ShowReward(Ref<RewardPanelData> /*rewardPanelData*/) {
    NotBuilt("LotteryCardRewardPanel::ShowReward");
  }
  void SetRewardAnimation(bool /*isPlay*/, float /*useTime*/) {
    NotBuilt("LotteryCardRewardPanel::SetRewardAnimation");
  }  // goes on, or waits
  void HideReward() { NotBuilt("LotteryCardRewardPanel::HideReward"); }
  void SetAgainCost(Text /*text*/) { NotBuilt("LotteryCardRewardPanel::SetAgainCost"); }
  void Destroy() { NotBuilt("LotteryCardRewardPanel::Destroy"); }
};
