// NormalBattleWinPanel: most battles end with it: stars, then what each of the winners has gained, below
// where he stands, and what else was won, the best of it first.
#pragma once

#include "abi/CommonRecords.h"
#include "game/battle/results/BattleResultBase.h"

class AfterMainHeroUIMgr;
class BattleResultHerosBox;
class BattleResultRewardsBox;
class BattleResultStarBox;
class Label;
class Material;
struct AfterHaveHeadData;
struct AfterHeroBaseData;
struct ItemNormalData;

struct NormalBattleWinData : Shared {
  List<Ref<AfterHaveHeadData>> HeroDataList;
  List<Ref<ItemNormalData>> RewardDataList;  // without the coins
  bool LeadLevelUp = false;
  Ref<AfterHeroBaseData> MainHeroBaseData;  // the player's
  Ref<Material> HeadIcon;
  int headBoxId = 0;
  Text PlayerName = "";       // "" hides the player
  Text Hint = "";             // in place of what was gained, when the player has only looked on
  int LordsPlace = 0;         // among the heroes, from the left
  Ref<ItemNormalData> Prize;  // the best of what was won, if it is rare
  Text Said = "";             // by the best of the heroes
  int FieldScore = 0;         // stars
  bool ShowStar = true;
  Ref<GameClient::PlayerReward> Reward = New<GameClient::PlayerReward>();  // the coins

  void MergeItem();  // equal items as one
};

class NormalBattleWinPanel : public BattleResultBase {
 public:
  NormalBattleWinPanel(Callback<> statisticsCall, Callback<> continueCall);
  void ShowNomalFieldWin(Ref<NormalBattleWinData> normalWinData, Callback<> finishCall);
  void Update(double time) override;
  // Where one of so many winners stands, in UI units beside the middle.
  static float PlaceOf(int index, int count);

 private:
  void SetResultBasicData();
  void PlaceAll();
  void ShowPrize();
  bool HasLord() const;  // nobody has one before the first login
  Task ShowAll();
  void CountCoins(double time);

  Ref<BattleResultStarBox> m_starBox;
  Ref<BattleResultHerosBox> m_herosBox;
  Ref<BattleResultRewardsBox> m_rewardsBox;
  Ref<GameObject> m_mainLevel;
  Ref<AfterMainHeroUIMgr> m_mainHeroUI;
  Ref<Label> m_goldLabel;
  Ref<NormalBattleWinData> m_normalData;
  int m_newGold = 0, m_curGold = 0;
  double m_startTime = -1;  // -1 until the first update
};
