// AfterBattle: what came of a battle, and all that is shown of it, one after the other: the screen of its
// results, a hero, a new level, runes, and what is new. FieldSys has one for each battle; it hears by itself
// of what comes apart from the results:
//
//   m_after->Take(stars, rewards, luck);    the battle is decided
//   m_after->Show();                        the player has seen its end
#pragma once

#include <optional>

#include "abi/EnumNames.h"
#include "abi/Types.h"
#include "game/battle/results/RankResultInfo.h"
#include "game/core/ServerListener.h"
#include "game/guide/LeadLevelUpDialog.h"

class AfterBattleUIMgr;
class VNCameraMgr;
struct AfterHaveHeadData;
struct AfterHeroBaseData;
struct FieldSysPara;
struct ItemNormalData;
struct RewardBattleWinData;
struct RuneInst;

class AfterBattle : public ServerListener {
 public:
  using Rewards = List<Ref<GameClient::PlayerReward>>;

  AfterBattle(Ref<FieldSysPara> battle, Callback<> leave);
  void Open(Ref<AfterBattleUIMgr> screens, Ref<VNCameraMgr> camera);  // once the battle's scene is there
  void Take(std::uint8_t fieldScore, Ref<GameClient::FieldReward> rewards, float criRate);
  void Update(double time);
  // Whether the winners stand side by side above what each has gained, and who does from left to right.
  bool ShowsWinnersInRow() const { return FindScreen() == Screen::Usual; }
  void TellRow(List<int> heroes, const Text& best) { m_row = heroes, m_best = best; }  // the best one's model
  void Show();
  void FinishBattleEndShow();  // goes on behind the results
  bool TellsNews();            // before the player goes on: then it leaves by itself
  void Close();

  bool HasWon() const { return m_fieldScore != 0; }
  bool IsVictory() const;  // also of whichever stranger has won before the player's eyes
  bool LeadsToLobby() const { return m_toLobby; }  // the player has chosen so

 private:
  bool IsBetweenOthers() const;
  bool IsHeroStory() const;

  // --- The screens.
  enum class Screen { None, Rank, Heroes, Robbery, Expedition, Rewards, FirstRewards, Usual };
  Screen FindScreen() const;  // of a victory
  void ShowWin();
  void ShowNormalWin();
  void ShowRewardWin(RewardBattleWinData data);
  void ShowHeroWin();
  void ShowLose();
  void CheckRankResult();
  void GetLeaderAndHeroInfo(List<Ref<AfterHaveHeadData>>& heroList, Ref<AfterHeroBaseData>& leaderData,
                            bool& leadLevelUp);
  Ref<AfterHeroBaseData> GetLeaderAsIs();
  Ref<AfterHeroBaseData> GetAfterHeroBaseData(const Ref<GameClient::SCardExpReward>& reward, float incExp,
                                              bool isLeader);
  List<Ref<ItemNormalData>> GetAndOprFieldRewards(GameClient::ERewardType rewardMoneyType, int& rewardCount);
  Ref<ItemNormalData> FindPrize();
  Ref<ItemNormalData> GetRewardItem(const Ref<GameClient::PlayerReward>& reward);

  // --- What follows.
  bool CheckWantedItem();
  void ShowSerialRewards(const Callback<>& goOn);
  bool CheckHeroCard();
  void AfterHeroCard();
  void CheckLevelUp();
  void ShowLeaderLevelUpDialog();
  void ToLobbyCallBack(bool now);

  // --- What comes apart.
  void HandleStrikeGuide(int guideId, int sceneId, int nodeId);
  void ShowRuneDialogs(List<int> runeIds);
  void handleChallegeHistoryRankCmd(int old_grade, int new_grade, int old_sort, int new_sort,
                                    int old_sort_max, int reward_money);
  void HandlePvpSerialResultCmd(Rewards serial_rewards, Rewards shut_rewards);
  void handleRevangeReplayExtraInfoCmd(int level_id, Text player_name, int head_icon_id, int fability);
  void ShowPlayerLevelUp(Ref<FromServerData> serverData);

  const Ref<FieldSysPara> m_battle;
  const Callback<> m_leave;
  Ref<AfterBattleUIMgr> m_afterBattleUIMgr;
  Ref<VNCameraMgr> m_cameraMgr;
  bool m_isFirstAttack = false;  // the player had never won there
  bool m_isShown = false, m_isLevelShown = false;

  std::uint8_t m_fieldScore = 0;  // 0: lost
  List<int> m_row = List<int>::New();
  Text m_best = "";
  float m_critRate = 0;
  Ref<GameClient::FieldReward> m_rewards;
  Rewards m_serialRewards, m_shutRewards;
  Ref<RankResultInfo> m_rankResult;
  RevangeReplayHeadInfo m_revangeReplayHeadInfo;
  std::optional<LeadLevelUpDialogData> m_dialogData;
  struct CheckFieldOpenInfo {
    int SceneId, NodeId;
  };
  std::optional<CheckFieldOpenInfo> m_checkFieldOpenInfo;
  List<Ref<RuneInst>> m_runeInstList = List<Ref<RuneInst>>::New();
  bool m_toLobby = false;
};
