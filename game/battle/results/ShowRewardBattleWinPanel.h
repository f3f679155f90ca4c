// ShowRewardBattleWinPanel: a victory of which the prize is what counts: the player in full, stars, and what
// was won or robbed.
#pragma once

#include "abi/BattleEnums.h"
#include "game/battle/results/BattleResultBase.h"

class BattleResultRewardsBox;
class BattleResultStarBox;
class Material;
struct ItemNormalData;

enum class RewardBattleTitle { Normal, Rob, First };

struct RewardBattleWinData {
  int fieldScore = 0;  // stars
  List<Ref<ItemNormalData>> rewardDataList = nullptr;
  bool leadLevelUp = false;
  RewardBattleTitle titleType = RewardBattleTitle::Normal;
  Ref<Material> playerTexuture = nullptr;
  bool isBoy1AndGirl2 = false;  // which glitter suits the player's profession
  float critRate = 0;           // by how much the prize was multiplied; 0 for not at all
  bool showVipDouble = false;
  GameClient::ESceneType sceneType = GameClient::ESceneType_Normal;
};

class ShowRewardBattleWinPanel : public BattleResultBase {
 public:
  ShowRewardBattleWinPanel(Callback<> statisticsCall, Callback<> continueCall);
  void Show(const RewardBattleWinData& data, Callback<> finishCall);

 private:
  void ShowCritRate(float critRate);
  Task ShowRewards(List<Ref<ItemNormalData>> rewards, bool leadLevelUp, GameClient::ESceneType sceneType);

  Ref<BattleResultStarBox> m_starBox;
  Ref<BattleResultRewardsBox> m_rewardsBox;
};
