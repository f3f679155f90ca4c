// VNDataMgr: the session's state that is not the native client's: the server list and the gate chosen, the
// servers that each account has played on, the chat black lists, the choice to skip the heroes' presentation
// in battles, and what several features share. Features read and write most fields directly.
#pragma once

#include "abi/BattleEnums.h"
#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "game/battle/flow/FieldEnterType.h"
#include "game/core/SessionRecords.h"

class CardBag;
class GameItemBag;
struct PlayerDailyDiscountStatus;

ENUM(ActivitySceneType, std::uint8_t, ItemActivityScene = 0, RuneActivityScene = 1, MaxType = 255)

// What belongs to the account that is logged in.
struct AccountData {
  AccountData();

  Ref<GameClient::SSceneData> m_sceneData;  // the battle scene being entered
  int m_fieldID = 0;
  std::uint8_t m_localTeamID = 0;
  bool m_skipHeroOp = false;
  Ref<GameClient::AddTimesData> m_addTimesData;
  Ref<GameClient::VarietyStoreData> m_varietyStoreData;
  Ref<GameClient::STimeLimitDiscountData> m_timeLimitDiscountData;
  Ref<PlayerDailyDiscountStatus> m_playerDailyDiscountStatus;
  bool isOpenForAddtimes = false, isOpenForRefreshStore = false;  // shown at most once a visit of the lobby
  int m_currOtherSceneType = 0;
  bool doubleSecret42 = false, doubleSecret47 = false, doubleSecret48 = false;
  bool GerneralStory = false;
  bool isEnterLobby = false;  // since the login
  ActivitySceneType type = ActivitySceneType::MaxType;
  int secretValleyEnterSceneID = -1;
  int sysType = 0;  // what the running double-drop activity covers
  GameClient::ESceneType m_currSceneType = GameClient::ESceneType_Max;  // of the battle that is shown
  int m_currSceneDataId = -1;
};

class VNDataMgr : public Shared, public AccountData {
 public:
  VNDataMgr();

  static Text HistoryGatePath();  // "last_servers.json"
  static Text BlackListPath();    // "chatBlackLists.json"

  // --- Servers. Lists are the stored ones; servers out of service are dropped from them.
  List<Ref<GateWayInfo>> GetGateList(GameClient::EGatePlatform platform);
  List<Ref<GateWayInfo>> GetLastGateList(Text openId);  // those to offer first to this account
  Ref<ServerSateInfo> GetServerSateInfo(int state);
  void SetCurGateServer(Text openId, Ref<GateWayInfo> gateInfo);  // moves it to the front of the history
  void SaveLastGateInfo();
  void SaveChatBlackList();

  // --- Skipping the heroes' preparation of skills; some battles always do.
  bool ForceSkipOp(FieldEnterType type);
  void ReadSkipHero(FieldEnterType type);
  bool GetSkipHeroOp() const { return m_skipHeroOp; }
  void SetSkipHeroOp(bool skip, FieldEnterType type);

  // --- Double rewards: of a stage (data id -1 when unknown), and of the reward box just shown.
  bool CheckSetDouble(std::uint8_t sceneType, int dataId);
  bool RewardBoxIsDouble();

  Ref<CardBag> GetCardBag();
  Ref<GameItemBag> GetItemBag();
  void ReLoginInit() { static_cast<AccountData&>(*this) = AccountData(); }
  void SetAddTimesData(Ref<GameClient::AddTimesData> data) { m_addTimesData = data; }
  Ref<GameClient::AddTimesData> GetAddTimesData() const { return m_addTimesData; }
  void SetVarietyStoreData(Ref<GameClient::VarietyStoreData> data) { m_varietyStoreData = data; }
  Ref<GameClient::VarietyStoreData> GetVarietyStoreData() const { return m_varietyStoreData; }
  bool GetVarietyStoreDataState();  // is it open?

  Ref<GateWayInfo> cur_gate_;
  Ref<NetConfigData> configData;
  Ref<HistoryServerListData> historyGateData;
  Ref<BlackListData> blackListData;
};
