/*
 * Fills the screen of a victory with its title, stars, the player's picture, the multiplier and
 * the rewards. Show sets all but the rewards at once and hides their box; Reveal then gets
 * ShowRewards as a step, which waits a little before it fills that box.
 */
#include "game/battle/results/ShowRewardBattleWinPanel.h"

#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/battle/results/BattleResultRewardsBox.h"
#include "game/battle/results/BattleResultStarBox.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"

ShowRewardBattleWinPanel::ShowRewardBattleWinPanel(Callback<> statisticsCall, Callback<> continueCall)
    : BattleResultBase("FieldSys/ShowRewardBattleWinPanel", statisticsCall, continueCall),
      m_starBox(New<BattleResultStarBox>(m_gameObject->Find("StarsParent"))),
      m_rewardsBox(New<BattleResultRewardsBox>(m_gameObject)) {}

void ShowRewardBattleWinPanel::Show(const RewardBattleWinData& data, Callback<> finishCall) {
  auto show = [this](const char* part, bool isShown) { m_gameObject->Find(part)->SetActive(isShown); };
  m_starBox->ShowStar(data.fieldScore);
  // Each title is switched on or off at every Show, so none is left over from the one before.
  show("NormalWinBox", data.titleType == RewardBattleTitle::Normal);
  show("RobWinBox", data.titleType == RewardBattleTitle::Rob);
  show("FirstWinBox", data.titleType == RewardBattleTitle::First);
  show("FXU_Boy1Girl2_Effect02", data.isBoy1AndGirl2);
  show("FXU_Boy2Girl1_Effect02", !data.isBoy1AndGirl2);
  show("Sprite_VipDouble", data.showVipDouble);
  m_gameObject->FindComponent<TextureWidget>("Sprite_HeadIcon")->SetMaterial(data.playerTexuture);
  ShowCritRate(data.critRate);
  m_rewardsBox->HideAll();
  // The capture copies the whole struct, though data is a reference here, so the step can read it
  // when the caller's own is gone.
  auto steps = [=, this] { return ShowRewards(data.rewardDataList, data.leadLevelUp, data.sceneType); };
  Reveal({this, steps}, finishCall);
}

// With one place behind the point.
void ShowRewardBattleWinPanel::ShowCritRate(float critRate) {
  auto box = m_gameObject->Find("Sprite_CriRate_");
  // A rate of 0 hides the box; its digits are set all the same.
  box->SetActive(critRate > 0.01f);
  // Further places are cut off, not rounded: 1.57 becomes 15, which gives baoji_1 and baoji_5.
  int tenths = static_cast<int>(critRate * 10);
  box->FindComponent<Sprite>("Sprite_Pre")->SetSpriteName(Str("baoji_", tenths / 10));
  box->FindComponent<Sprite>("Sprite_After")->SetSpriteName(Str("baoji_", tenths % 10));
}

// The list comes by value, because the task must still hold it after the wait.
Task ShowRewardBattleWinPanel::ShowRewards(List<Ref<ItemNormalData>> rewards, bool leadLevelUp,
                                           GameClient::ESceneType sceneType) {
  constexpr double introSeconds = 0.8;
  co_await Seconds(introSeconds);
  bool isDouble = VornCore::GetInstance()->GetDataMgr()->CheckSetDouble(sceneType, -1);
  co_await m_rewardsBox->SetFieldWinResult(rewards, leadLevelUp, isDouble);
}
