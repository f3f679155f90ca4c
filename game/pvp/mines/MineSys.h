// MineSys: the mines. One digs at a free place while heroes keep watch, looks at other miners in the plunder
// place, and takes a part of what they have. Who was robbed may take revenge.
//
// The main screen leads to both places, which are one scene. From there one leaves for the line-up and for
// battles, and comes back to where one was.
#pragma once

#include "abi/CompetitionEnums.h"
#include "abi/MineResults.h"
#include "abi/RecordNames.h"
#include "engine/scene/Task.h"
#include "game/core/SubSysBase.h"
#include "game/pvp/mines/IMineSystem.h"
#include "game/pvp/mines/PlayerMineInfoData.h"
#include "game/scene/LevelIdx.h"
#include "game/ui/Countdown.h"

class CommonUI;
class LobbyPlayerBase;
class MineUIManager;
enum class CommonUIEventType : std::int32_t;
struct MineChangeSysPara;
struct MinePointInfo;

class MineSys : public SubSysBase, public IMineSystem {
 public:
  MineSys();
  static bool CheckShowRedTips();  // something was dug out, or there is no more room for food

  void EnterSys(double time, Ref<ChangeSysPara> m_changeSysPara) override;
  void UpdateSys(double time) override;
  void LateUpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;
  bool HandleMessageImpl(Ref<GameEvent> evt) override;
  bool IsHasHandlerImpl(Ref<GameEvent> evt) override;

  // --- What the screens ask for.
  void OnInfoBtn() override;
  void OnMineRecordBtn() override;
  void OnCloseRobList() override { m_raid = {}; }
  void OnRequestEnterMineBtn(GameClient::EMineAreaType type) override;
  void OnRequestFreshPlayers() override { RequestRefreshPlayer(); }
  void ChangeFormationBtn() override;
  void OnMineItemBtn() override;
  void OnBuyPointBtn() override;
  void OnRobPlayer() override;
  void OnRevangePlayer(std::int64_t playerID, std::int64_t revangeID) override;
  void OnGetReward() override;
  void OnBackBtn() override;
  void AfterGetReward(int boxes) override { ShowMineExtraBoxRewardDialog(boxes); }
  void OnWantNoBoxes() override { m_wantsNoBoxes = true; }
  void OnCloseMinerInfoUi() override { m_raid = {}; }
  void OnClearRefreshCoolDown() override;

 private:
  // Whom the player is after, from the look at his mine until the battle for it is over.
  struct Raid {
    std::int64_t rival = 0;
    std::int64_t avenged = 0;  // his own raid, which the player pays back; 0 for a plunder
  };

  // --- The main screen and the scene.
  void ManageMainUI();
  void ShowMainUI();
  void Fill();
  void LoadScene(bool always);
  Task OnLevelLoaded();
  void showMineScene();
  void ShowMiningPlace();
  void ShowRefreshTime();
  void LeaveScene();
  void LeaveForLobby();
  void recordPlayerPos();
  bool IsInPlunderPlace() const { return m_currentAreaType == GameClient::EMineAreaType::MinePlunderPlace; }
  GameClient::EMinePlayerStatus MyState() const;

  // --- The bar with food.
  void refreshTopBarData();
  Text FoodInfo() const;
  void CommonUIHandler(CommonUIEventType type);
  void OfferFood();
  void TellLack(int type);  // an ETipWindownType

  // --- Miners in the scene.
  void setMinerState(Ref<LobbyPlayerBase> playerBase);
  bool addSomeMiner(Ref<PlayerMineInfoData> data);
  void PutMyself();
  void freshPlayersShow();
  void clickMinePoint(Text colliderName);
  void clickMiner(Ref<PlayerMineInfoData> miner);
  void LookAt(const Raid& raid);
  void RequestRefreshPlayer();
  bool SetRefreshCDTime();  // true when it is over

  // --- The own mine, raids, revenge.
  void OpenDefence(const Text& beginning);
  void managePlayerMiningUI();
  void freshMiningUI();
  void StartFight();
  void manageRobRewardUI();
  void ShowMineExtraBoxRewardDialog(int boxes);

  // --- What the server tells.
  void HandlePlayerMineInfoCmd(Ref<PlayerMineInfoData> data, bool isSelf);
  void HandleMyMine(const Ref<PlayerMineInfoData>& data);
  void HandlePlayerBeginMiningCmd(std::uint8_t result, int mineral_type);
  void HandleMineRobLogsResultCmd(List<Ref<GameClient::SMineRobbedLog_Pack>> logs) { m_robLogs = logs; }
  void handleUpdateMiningRspCmd();
  void HandleFreshMineRobPlayerResourceCmd(int ret, List<Ref<GameClient::SCardDisplayInfo>> cards,
                                           Ref<GameClient::SMineMiner_Pack> minerInfo);
  void handleMineLockTargetRspCmd(int result);
  void handleMineRevengeRspCmd(int result, std::int64_t log);
  void HandleMinePlayerMiningRewardCmd(List<Ref<GameClient::PlayerReward>> rewards, int lottoryCnt);
  void handleMineMinerLottoryRsp(int ret, int left, List<Ref<GameClient::PlayerReward>> rewards);
  void handleMineBuyFoodRspCmd(int result);
  void HandleMineResetCDRspCmd(int result);
  void HandleMineRequestCDTimeRspCmd(int result, std::int64_t begin);

  static constexpr int m_minePrice = foodForRaid;
  Callback<> m_buyFood;  // the yes to the offer

  Ref<MineUIManager> m_ui;  // none while the mines aren't entered
  Ref<CommonUI> m_commonUI;
  Ref<MineChangeSysPara> m_changeSysPara;
  bool m_showButtonInfo = false;
  GameClient::EMineAreaType m_currentAreaType = GameClient::EMineAreaType::EMineAreaType_Clash;
  LevelIdx m_lastLevelIdx = LevelIdx::LOBBY;
  bool m_isLoadingLevel = false, m_inLoadingLobbyLevel = false;
  bool m_waitRequestPlayer = false;
  bool m_isInPlace = false;  // where one mines or plunders, also while a battle or the store is open

  Ref<PlayerMineInfoData> m_myMineInfoData;  // stays from visit to visit, as do these
  bool m_wantsNoBoxes = false;               // of the mine whose yield was taken last
  Map<int, Ref<PlayerMineInfoData>> m_otherMinePlayers = Map<int, Ref<PlayerMineInfoData>>::New();
  List<Ref<GameClient::SMineRobbedLog_Pack>> m_robLogs;

  Ref<MinePointInfo> m_selectMinePointInfo, m_myPoint;
  int m_playerPosIndex = 0;
  Vec3 m_lastPlayerPos;
  double m_lastTimerCheck = 0;
  Countdown m_untilRefresh;  // until others can be looked for again
  std::int64_t m_cdStartTime = 0;

  Raid m_raid;
};
