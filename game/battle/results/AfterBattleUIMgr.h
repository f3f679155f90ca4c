// AfterBattleUIMgr: closes a battle on the screen. One of its Show operations brings the screen that suits
// the battle; its buttons are told to the battle. Screens are kept for the battles that follow.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/List.h"
#include "game/battle/hud/IBattleUICallBack.h"

class BattleResultBase;
class Material;
struct AfterHaveHeadData;
struct AfterHeroBaseData;
struct BattleResultHeadInfo;
struct NormalBattleWinData;
struct RankResultInfo;
struct RewardBattleWinData;

class AfterBattleUIMgr : public Shared {
 public:
  explicit AfterBattleUIMgr(Ref<IBattleUICallBack> callBack);
  void Update(double time);
  void Uninitiate();  // hides what it shows

  // --- Won. finishCall: when all that was won has been shown.
  void ShowNormalFieldWin(Ref<NormalBattleWinData> normalWinData, Callback<> finishCall);
  void ShowHeroBattleWinPanel(int fieldScore, List<Ref<AfterHaveHeadData>> heroDataList,
                              Ref<AfterHeroBaseData> playerData, Text playerName, Ref<Material> head,
                              Callback<> finishCall);
  void ShowRewardBattleWinPanel(const RewardBattleWinData& data, Callback<> finishCall);

  // --- Lost. showUpgrade: whether it leads to where the player can grow.
  void ShowNormalFieldLose(bool showRune, bool showPlayer, bool showUpgrade, const Text& hint = "");
  void ShowNoLeaderLosePanel(bool showUpgrade);
  void ShowPlayerBattleLosePanel(bool isRob, Ref<Material> playerTexuture, bool showUpgrade);

  void ShowRankWinLose(const BattleResultHeadInfo& myself, const BattleResultHeadInfo& others, bool win,
                       Ref<RankResultInfo> rank, bool showUpgrade = true);

 private:
  template <class Panel, class... Args>
  Ref<Panel> Open(Text key, const Args&... args);

  Callback<> m_statistics, m_finish, m_upgrade;
  Callback<UpgradeSelfBtnType> m_upgradeBtn;
  Ref<BattleResultBase> m_currentUsePanel;
};
