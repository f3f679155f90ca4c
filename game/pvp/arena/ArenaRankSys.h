// ArenaRankSys: the ranked arena. All players stand on one ladder; whoever beats somebody above takes that
// place. The native library knows the ladder and the rules: the system asks it, and shows the part of the
// ladder that the player can reach in a scene of podiums.
#pragma once

#include "abi/BattleEnums.h"
#include "abi/RecordNames.h"
#include "engine/base/DateTime.h"
#include "engine/base/Map.h"
#include "game/core/Chosen.h"
#include "game/core/SubSysBase.h"
#include "game/pvp/arena/ArenaRankData.h"

class ArenaRankSceneMgr;
class ArenaRankSysUI;
enum class PlayerFormationEventType : std::int32_t;
struct PlayerFormationDialogData;

class ArenaRankSys : public SubSysBase, public IArenaRankEventCall {
 public:
  ArenaRankSys();

  static bool CheckShowRedTips();  // a challenge can be made right now
  // By itself of the line-up that defends the player's rank.
  static int GetArenaBattleValue(GameClient::EArmyForm lineUp = GameClient::EArmyForm_Challege0);
  static Ref<ArenaRecordData> GetArenaRecordData() { return m_arenaRecordData; }
  static Ref<GameClient::SChallegeInfo> GetEnemyChallegeInfo(std::int64_t id) {
    return m_revengeInfoDic.Find(id);
  }

  static inline Ref<GameClient::SChallegeInfo> m_curChallengePlayer;  // whom the player fights
  static inline Ref<ArenaRecordData> m_arenaRecordData;               // what is shown again
  static inline Map<std::int64_t, Ref<GameClient::SChallegeInfo>> m_revengeInfoDic =
      Map<std::int64_t, Ref<GameClient::SChallegeInfo>>::New();  // opponents by record

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;

  void OnReplayBtn(Ref<ArenaRecordData> record) override;
  void OnRevengeBtn(std::int64_t logId) override;
  void OnRecordInfoBtn(std::int64_t id) override;
  void ReceiveReward(int guid, ArenaRewardReceiveState state) override;
  void BackToMain() override;
  void ReceiveAllDailyReward() override;
  void ReceiveDailyReward(int guid, ArenaRewardReceiveState state) override;
  void OnShowDefensiveFormation(std::int64_t dbId) override;
  void OnShowBattleRecord() override;
  void OnShowRankReward() override;
  void OnShowDailyReward() override;
  void OnRefreshRankList() override;
  void OnBackBtn() override;
  void OnAttack(std::int64_t dbId) override;
  void OnAtkFive(std::int64_t dbId) override;
  void OnWarship(std::int64_t dbId) override;
  void OnToRankList() override;
  void OnOneKeyWarship() override { SendWorship(0); }
  void OnResetAttack() override;
  void OnResetRefresh() override;
  void OnBuyAttackCount() override;
  void OnSliderValueChange(float value) override;

 private:
  using Opponent = Ref<GameClient::SChallegeInfo>;
  using Rewards = List<Ref<GameClient::PlayerReward>>;

  // --- Coming, and what shows.
  void ForgetOpponents();
  void InitSceneAndUI(Text sceneName);
  void FinishLoadingCall();
  void CheckGuide();
  void Refresh();
  void RefreshPlayerUI();
  void Fill();
  void HandleLocalRankInfoChange();
  void SetMainUIData();
  void MoveY(bool isDragged);
  void TalkInTurn();

  // --- Opponents.
  void RequestArenaPlayerList(bool refreshList);
  void SetNextRefreshTime();
  Opponent GetChallegeInfo(std::int64_t dbId) const;            // none for one that isn't shown any more
  static Ref<GameClient::SChallegePlayer> GetChallegePlayer();  // never none
  static bool CheckIsWorShip(int place);  // one honours such players, and can't challenge them

  // --- Challenges.
  void Challenge(bool five);
  void ChallengeFive();
  void AttackPlayer(Text command);
  void SendWorship(std::int64_t dbId);

  // --- Rewards and records (ArenaRankSysRewards.cpp).
  void RefreshRankRewardData();
  void RefreshDailyReward();
  void ShowDots();
  static bool CheckHaveDailyReward();
  void ShowRewardView(bool show);

  // --- Line-ups (ArenaRankSysFormation.cpp).
  void ShowRankFormation(std::int64_t dbId);
  static Ref<PlayerFormationDialogData> GetFormationData(const Opponent& info,
                                                         const List<Ref<ChallegeCardInfo>>& cards);
  static Ref<PlayerFormationDialogData> GetLocalFormationData();
  void FormationDialogCall(PlayerFormationEventType type);
  void AddFriend();
  void AskForTalk(Text typed);
  void OnSettingTalk(Text text);
  void Share();

  // --- What the native library tells.
  void OnChallengeList(List<Opponent> players, Map<std::int64_t, Map<int, Ref<ChallegeCardInfo>>> cards);
  void OnLogs(List<Ref<GameClient::SChallegeLog>> logs);
  void OnRewards(int kind, Rewards rewards);
  void OnWorshipReward(int type, int id, int count);
  void OnChallegeInfo(int slot, Opponent info, List<Ref<ChallegeCardInfo>> cards);
  void OnMultiFight(int result, int count);
  void OnRefreshCleared();

  Ref<ArenaRankSysUI> m_sysUI;  // none while the scene loads
  Ref<ArenaRankSceneMgr> m_sceneMgr;
  Ref<ChangeSysPara> m_para;
  bool m_guideCheck = false;      // the lessons were asked since the player came
  bool m_userOprRefresh = false;  // the player waits for new opponents
  bool m_isInit = false;
  bool m_finishLoading = false;  // the scene or the player's record is there
  double m_nextRefreshTime = -1;
  DateTime m_refreshFinishTime;
  double m_randShowTalkTime = -1;
  Chosen<float> m_height{"height"};    // to which the player looks up the ladder
  std::int64_t m_curOprplayerId = -1;  // whom the last touch was about
  std::int64_t m_localPlayerDBId = -1;
  List<Opponent> m_playerList = m_playerList.New();
  Map<std::int64_t, Map<int, Ref<ChallegeCardInfo>>> m_playerCardList = m_playerCardList.New();
};
