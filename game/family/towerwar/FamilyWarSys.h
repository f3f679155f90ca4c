// FamilyWarSys: the family tower war: two families fight over the towers of a battlefield. The system holds
// the war's state as the server last told it, and shows one of its three phases: before the war, on the
// battlefield, and after it. What the server answers is stored here first, then the phase hears of it.
#pragma once

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "engine/base/Enum.h"
#include "engine/base/Map.h"
#include "game/core/SubSysBase.h"
#include "game/family/towerwar/FamilyWarBadgeExchangePanelUI.h"
#include "game/social/rankings/RankingDialogUI.h"

class FamilyWarBattleData;
class FamilyWarFightingMgr;
class FamilyWarFightingTeamData;
class FamilyWarFightingTowerData;
class FamilyWarPrepareMgr;
class FamilyWarRestMgr;
class FamilyWarScoreInfoUI;
struct FamilyWarFamilyScoreData;
struct FamilyWarFightingBuffInfo;
struct FamilyWarFightingStageData;
struct FamilyWarRecordItemData;
struct GameCard;

class FamilyWarSys : public SubSysBase, public IRankingDialogCallback {
 public:
  static constexpr const char* NPCWORDINSTRUCTION_QUESTION = "FamilyWar";
  static constexpr const char* NPCWORDINSTRUCTION_LIVENESSQUESTION = "FamilyWarLivenessQuestion";

  FamilyWarSys();
  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;

  // --- The war.
  Ref<FamilyWarInfo> GetFamilyWarInfo() const { return m_familyWarInfo; }
  Ref<FamilyWarBattleData> GetCurFamilyWarBattleData() const { return m_curBattle; }
  static List<Ref<FamilyWarBattleData>> GetFamilyWarBattleDataList();
  void ReSetStage();
  void ReSendGetTowerInfoMessage();  // the tower on show
  void ShowQuestionDialog();
  void ShowFamilyWarScoreInfo(bool showBottom);
  void RefreshScoreInfoUI();
  Text GetBattleTipsStr();  // how long the stage still takes

  // --- What the screens show (FamilyWarSysData.cpp).
  List<Ref<FamilyWarFightingTowerData>> GetFamilyWarFightingTowerDataList();
  List<Ref<FamilyWarFightingStageData>> GetFamilyWarFightingStageDataList();
  List<Ref<FamilyWarFightingTeamData>> GetMyTemaFamilyWarFightingTeamDataList() const;
  List<Ref<FamilyWarFightingBuffInfo>> GetFamilyWarFightingBuffDataList() const;
  List<Ref<FamilyWarRecordItemData>> GetFamilyWarRecordItemDataList() const;
  Map<int, Ref<GameCard>> GetLeftCards() const;  // the heroes that can still be sent
  float GetCardHp(int cardId) const;             // what is left of a hero's health, 0 to 1
  bool LeftIsMine() const;
  int CalculateTowerNum(std::int64_t familyId) const;
  Ref<FamilyWarFamilyScoreData> GetFamilyWarFamilyScoreData1() const { return ScoreOf(true); }
  Ref<FamilyWarFamilyScoreData> GetFamilyWarFamilyScoreData2() const { return ScoreOf(false); }

  // --- Requests.
  static void SendBattleReplayCmd(const Ref<FamilyWarBattLogInfo>& log);
  static void SendWarToplistReq(int tab);
  static void SendTransreq(int id);
  static void SendLivenessToplistReq();
  static void SendBufferReq();
  static void SendGetLivenessTreasure(int id);
  static void SendPurchaseReq(int id);

  // --- The ranking and the exchange of badges (FamilyWarSysDialogs.cpp).
  void ShowRankingDialog();
  void OnExit() override;
  void OverBoundaryRankList(int) override {}
  void ShowBadgeExchangePanel();
  void OnBack();
  void OnExchange(int index);

  Ref<FamilyWarMyTroopsInfo> m_familyWarMyTroopsInfo;
  Ref<FamilyWarMyBattLogsInfo> m_familyWarMyBattLogsInfo;
  bool showFightSceneTips = true;                            // the battlefield's hint hasn't been given yet
  int cardLevelLimit = 30, cardRankLimit = 5;                // who may fight
  int livenessRank = 0, livenessCur = 0, livenessTotal = 0;  // from 0; left to spend; in all
  List<Ref<LivenessToplistDetail>> livenessTopList;
  int boxState = 0;  // a bit for each chest that was opened
  List<int> buffLevelVal;

 private:
  // --- Answers (FamilyWarSysAnswers.cpp).
  using Code = EFamilyWarErrorCode;
  void OnSyncInfo(Code ret, Ref<FamilyWarInfo> info);
  void OnSyncFieldInfo(Code ret, Ref<FamilyWarFieldInfo> info);
  void OnTowerInfo(Code ret, Ref<FamilyWarTowerInfo> info);
  void OnStationTower(Code ret, Ref<FamilyWarTroopInfo> troop);
  void OnAttackTower(Code ret, Ref<FamilyWarAttackInfo> info);
  void OnMyTroops(Code ret, Ref<FamilyWarMyTroopsInfo> troops);
  void OnMyCards(Code ret, Ref<FamilyWarMyCardsInfo> cards);
  void OnMyBattLogs(Code ret, Ref<FamilyWarMyBattLogsInfo> logs);
  void OnRelive(Code ret, int count);
  void OnLivenessRanks(int ret, int total, int current, int rank, List<Ref<LivenessToplistDetail>> ranks);
  void OnBuffs(int ret, List<int> levels, int boxes);
  void OnPurchase(Code ret, int liveness, int level);
  void OnTreasure(Code ret);
  void OnWarRanks(int ret, int tab, int rank, int value, List<Ref<WarToplistDetail>> ranks);
  void OnExchanged(int ret);
  bool Failed(Code ret);  // tells why
  bool Refused(int ret);  // the same for the other kind of answer
  Ref<FamilyWarFightingTowerData> FindTower(int id) const;
  void RefreshTowerTroopServerData(const Ref<FamilyWarTroopInfo>& troop);
  void RefreshMyTroopServerData(const Ref<FamilyWarTroopInfo>& troop);

  void DropPhase();
  std::int64_t StageEnd() const;  // of the stages from Prepare to Battle_3; 0 when none is on
  static Text StageName(int stage);
  Ref<FamilyWarFamilyScoreData> ScoreOf(bool first) const;
  void OnRankingDialogBtn(int index);
  void SetRankingDialogTitle(int tab);
  void RefreshRankingDialog();
  void RefreshExchangePanel(bool reposition);

  Ref<FamilyWarPrepareMgr> m_familyWarPrepareMgr;
  Ref<FamilyWarFightingMgr> m_familyWarFightingMgr;
  Ref<FamilyWarRestMgr> m_familyWarRestMgr;
  Ref<FamilyWarScoreInfoUI> m_familyWarScoreInfoUI;
  bool m_bottomShow = false;
  Ref<FamilyWarInfo> m_familyWarInfo;  // towers keep it too, and see what is merged into it
  Ref<FamilyWarBattleData> m_curBattle;
  List<Ref<FamilyWarFightingTowerData>> m_familyWarFightingTowerDataList;  // none before it is asked for
  Ref<FamilyWarMyCardsInfo> m_familyWarMyCardsInfo;
  float m_timer = 0, m_timer4SyncFieldInfo = 0, m_syncFieldInfoInterval = 60;
  bool m_stageEndSendSyncCmd = true;  // the next end of a stage asks for the battlefield

  Ref<RankingDialogUI> m_rankingDialogUI;
  Map<int, List<Ref<WarToplistDetail>>> warTopListDict = warTopListDict.New();  // by tab, from 1
  int warTopCurIndex = 0, warTopCurValue = 0, warTopCurRank = 0;

  Ref<FamilyWarBadgeExchangePanelUI> m_familyWarBadgeExchangePanelUI;
  List<Ref<FamilyWarBadgeExchangeData>> m_familyWarBadgeExchangeDataList =
      m_familyWarBadgeExchangeDataList.New();
  int m_costId1 = 0, m_costId2 = 0;  // the badges shown below; 0: none
  int m_exchangeIndex = 0;           // the last that was asked for
};
