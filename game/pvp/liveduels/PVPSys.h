// PVPSys: live duels. One of three kinds is held at a time, each in a scene of its own. An opponent is looked
// for; then both choose their heroes (PVPHeroChooseSys), and the battle leads back here.
#pragma once

#include "abi/ActivityEnums.h"
#include "abi/RecordNames.h"
#include "engine/base/DateTime.h"
#include "engine/base/Map.h"
#include "game/core/SubSysBase.h"
#include "game/core/TimerHelper.h"
#include "game/pvp/liveduels/PVPSysData.h"
#include "game/pvp/liveduels/PVPSysType.h"
#include "game/social/rankings/RankingDialogUI.h"

struct PlayerVSDialogData;
struct PVPHeroChooseSysPara;
struct PVPUiInfoData;
struct PvpRecordTextData;

namespace PVPNew {

class PVPRollRecordPanel;
class PVPSysUI;

ENUM(EPVPStage, std::int32_t, None = 0, Loading = 1, OP = 2, Idle = 3, Matching = 4, Matched = 5, TimeOut = 6)

struct PVPOpenInfo : Shared {
  EPVPSysType type = EPVPSysType::None;  // the one running now
  GameClient::ELimitSystemType limitType = GameClient::ELimitSystemType_HuLao;
  DateTime openTime, closeTime;
  std::array<int, 7> week{};
  int exWinCount = 0;       // duels that the second gift wants, and from which on the opening is another
  int rewardIndex[2] = {};  // the gifts, as the native library knows them
};

class PVPSys : public SubSysBase, public IRankingDialogCallback {
 public:
  PVPSys();

  static void InitPvpOpenInfo();
  static bool PVPHasOpen();  // says it once to the player
  static bool IsPvpLimitType(GameClient::ELimitSystemType type) {
    return type == GameClient::ELimitSystemType_HuLao ||
           type == GameClient::ELimitSystemType_KaoShangSanJun ||
           type == GameClient::ELimitSystemType_DianFeng;
  }

  static inline Ref<PVPOpenInfo>& m_pvpOpenInfo = *new Ref<PVPOpenInfo>();  // none before the first look
  static inline bool m_pvpOpenNotice = false;
  static inline const auto& m_typeP2LDict = *new Map<EPVPSysType, GameClient::ELimitSystemType>{
      {EPVPSysType::HuLao, GameClient::ELimitSystemType_HuLao},
      {EPVPSysType::FeastTheArmy, GameClient::ELimitSystemType_KaoShangSanJun},
      {EPVPSysType::TopGenerals, GameClient::ELimitSystemType_DianFeng}};

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;

  void OnClickBack();
  void OnClickRecord();
  void OnClickRankList() { SendGetRankListCmd(); }
  void OnClickFirstBlood() { ClickGift(EGiftIndex::FirstBlood); }
  void OnClickHolyShit() { ClickGift(EGiftIndex::HolyShit); }
  void OnClickMatch();
  void OnClickCancel();
  void OnClickShop();
  void OnClickSkipOp() { OPEnd(); }

  void OnExit() override;
  void OverBoundaryRankList(int direction) override;

 private:
  using Rewards = List<Ref<GameClient::PlayerReward>>;

  // --- Stages.
  void SetPVPStage(EPVPStage stage);
  void BeIdle();
  void BeMatching();
  void PVPSceneLoaded(Text scene);
  void OpStart();
  void OPEnd();
  void BackToLobby();
  void StopTimers();

  // --- What shows.
  Ref<PVPSysUIData> GetPVPSysUiDataByType() const;
  void Fill();
  void RefreshPvpInfoFromServer();
  void RefreshFWS();
  void RefreshGifts();
  int TimeLeft() const;   // seconds until the duels end
  int BlackTime() const;  // seconds until who left a duel may begin another
  void Ticktack();
  void RefreshMatchText();
  void RefreshMatchTime();
  Text MatchText(int position) const;
  int GetFightCount() const;
  EGiftState GetGiftState(EGiftIndex index) const;
  void ClickGift(EGiftIndex index);
  void OfferToClearBlackTime();

  // --- An opponent.
  void ShowVersus();
  void ShowFreshMeat(Rewards rewards);

  // --- Records and the ranking (PVPSysRecords.cpp).
  void ShowRollRecord();
  Text GetRecordText(int recordType, bool isFight);
  Text GetRollRecordInfo(const GameClient::SPvpRollRecord& record);
  Text GetRecordInfo(const GameClient::SPvpRecord& record);
  void AskForNames(double time);
  void OnRandomName(Text name);
  void SendGetRankListCmd();
  void OnBoardList(int ownPlace, int from, List<Ref<GameClient::SArena>> rows);
  void MakeRanking();
  void ShowBest(const List<Ref<GameClient::SArena>>& rows);
  Ref<RankingDialogItemData> GetMyRankInfo(int place) const;
  Ref<RankingDialogItemData> GetRankInfo(const GameClient::SArena& row) const;

  // --- What the native library tells.
  void OnStartPvp(int rival, std::uint8_t pickFlag);
  void OnFailedMatch();
  void OnExReward(std::uint8_t dropType, Rewards rewards);
  void OnEnterPick(std::uint8_t flag);
  void OnInitSuccess();
  void OnCampScore(Map<int, int> scores);
  void OnRivalLeave(std::uint8_t isWin);

  EPVPStage m_pvpStage = EPVPStage::None;
  EPVPSysType m_type = EPVPSysType::None;
  int m_myCamp = 0;
  bool m_needShowOp = true, m_exOp = false, m_hasShowExOp = false;  // the opening, and the other one
  float m_buffNum = 0;
  int m_morale = 0;  // of the feast, as it says
  Timer m_matchedHoldTimeId, m_matchTextTimeId;
  Timer m_matchTimeTimeId, m_ticktackTimeId;
  int m_matchTime = 0;
  bool m_freshMeat = false;  // found in place of an opponent
  DateTime m_welcomed;       // to the duels that began then
  Ref<GameClient::SPlayerArena> m_pvpInfo;
  Ref<PVPUiInfoData> m_pvpUiInfoData;
  Ref<PlayerVSDialogData> m_enemyVSInfo;
  Ref<PVPHeroChooseSysPara> m_forwardPara;
  Ref<PVPSysUI> m_pvpSysUi;  // none while the scene loads

  Ref<PVPRollRecordPanel> m_rollRecords;
  List<Text> m_lastRollRecords = m_lastRollRecords.New();  // of the last visit
  bool m_needGetNowRollRecord = false;
  Text m_randomName1 = "", m_randomName2 = "";
  double m_randomInterval = -1;
  int m_randomCount = 0;
  Map<Text, List<Ref<PvpRecordTextData>>> m_recordTextCache = m_recordTextCache.New();

  Ref<RankingDialogUI> m_rankingDialogUi;
  Ref<GameClient::SArena> m_rankNo1;
  int m_rankListGroupIndex = 0;
  bool m_isEnough4rankList = false;
};

}  // namespace PVPNew
