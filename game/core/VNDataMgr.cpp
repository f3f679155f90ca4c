/*
 * Finds and remembers server gates, settles whether a battle skips the heroes' presentation, and
 * tells which stages and reward boxes pay double. Gates come from configData; the chosen one goes
 * to the front of historyGateData, and saving the chat black list relies on that front entry to
 * know the server. The skip choice lies in PreserveSetting and is read into m_skipHeroOp for a
 * given kind of battle. Double rewards are worked out anew at each call from the activity that is
 * running.
 */
#include "game/core/VNDataMgr.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/BattleRecords.h"
#include "abi/ClientEnums.h"
#include "abi/ItemRecords.h"
#include "abi/KnownRows.h"
#include "abi/RechargeRecords.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "game/activities/bonuses/DoubleRevenueSys.h"
#include "game/activities/returning/RegressPackSysManager.h"
#include "game/config/PreserveSetting.h"
#include "game/core/VornCore.h"
#include "game/login/ZGPlatform.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameItemBag.h"
#include "game/social/chat/ChatSystem.h"

using namespace GameClient;

namespace {

constexpr int outOfService = 6;

// Battles that skip whatever the player chose. The three skip methods all ask here and so agree; a
// new FieldEnterType leaves the choice to the player unless it is listed.
bool IsForced(FieldEnterType type) {
  switch (type) {
    case FieldEnterType::JJC:
    case FieldEnterType::JJC_Defend:
    case FieldEnterType::Mine:
    case FieldEnterType::Mine_Defend:
    case FieldEnterType::PVP_Player:
    case FieldEnterType::TeamPvE:
    case FieldEnterType::PK:
      return true;
    default:
      return false;
  }
}

// Copies of the current list's gates with that server id.
void AddGates(List<Ref<GateWayInfo>> found, const List<Ref<GateWayInfo>>& gates, int serverId) {
  found.AddRange(gates.FindAll([&](auto& gate) { return gate->server_id_ == serverId; }));
}

}  // namespace

// These records exist from the start, so getters have something to read before the server sends
// data. ReLoginInit assigns a fresh AccountData, which replaces them too, while the gate, the
// config, the history and the black lists stay.
AccountData::AccountData()
    : m_addTimesData(New<AddTimesData>()),
      m_varietyStoreData(New<VarietyStoreData>()),
      m_timeLimitDiscountData(New<STimeLimitDiscountData>()) {}

VNDataMgr::VNDataMgr() = default;

Text VNDataMgr::HistoryGatePath() {
  return Str(Paths::Persistent(), "/last_servers.json");
}
Text VNDataMgr::BlackListPath() {
  return Str(Paths::Persistent(), "/chatBlackLists.json");
}

List<Ref<GateWayInfo>> VNDataMgr::GetGateList(EGatePlatform platform) {
  // Shares its storage with the config's list, so the removal below lasts: a gate dropped once is
  // missing from later answers too. A platform other than the two named gets the guest list.
  List<Ref<GateWayInfo>> gates;
  if (configData) {
    gates = platform == GameClient::EGatePlatform::Gates_TL     ? configData->TLGateList
            : platform == GameClient::EGatePlatform::Gates_Lumo ? configData->LumoGateList
                                                                : configData->GuestGateList;
  }
  // Without a config or a list the caller gets an empty list of its own, which it can walk without
  // a null check.
  if (!gates) return List<Ref<GateWayInfo>>::New();
  gates.RemoveAll([](auto& gate) { return gate->state_ == outOfService; });
  return gates;
}

List<Ref<GateWayInfo>> VNDataMgr::GetLastGateList(Text openId) {
  auto gates = GetGateList(GameClient::EGatePlatform::Gates_Guest);
  auto found = List<Ref<GateWayInfo>>::New();
  // The platform's own list of servers comes first and does not depend on openId. The local
  // history is only the fallback when none of those ids matches a gate, and it yields the newest
  // server first, as SetCurGateServer orders it.
  for (int serverId : Xsdk::ZGPlatform::GetLoginedServerList()) AddGates(found, gates, serverId);
  if (found.Count() > 0 || !historyGateData) return found;
  for (auto played : historyGateData->LastGateList) {
    if (played->OpenId == openId) AddGates(found, gates, played->server_id_);
  }
  return found;
}

Ref<ServerSateInfo> VNDataMgr::GetServerSateInfo(int state) {
  if (!configData || !configData->StateInfoList) return nullptr;
  return configData->StateInfoList.Find([&](auto& info) { return info->state == state; });
}

// Keeps one entry for each pair of account and server. With servers 1, 2, 3 in the history of an
// account, choosing 3 gives 3, 1, 2. Only memory changes here; SaveLastGateInfo writes it to disk.
// gateInfo must not be null.
void VNDataMgr::SetCurGateServer(Text openId, Ref<GateWayInfo> gateInfo) {
  if (!historyGateData) historyGateData = New<HistoryServerListData>();
  cur_gate_ = gateInfo;
  auto history = historyGateData->LastGateList;
  Ref<LastGateWayInfo> entry = history.Find(
      [&](auto& played) { return played->OpenId == openId && played->server_id_ == gateInfo->server_id_; });
  if (entry) {
    history.Remove(entry);
  } else {
    entry = New<LastGateWayInfo>();
  }
  // An entry found again is filled anew as well, since the server's address, name or state may
  // differ from the last time.
  entry->OpenId = openId;
  entry->ip_str_ = gateInfo->ip_str_;
  entry->port_ = gateInfo->port_;
  entry->server_id_ = gateInfo->server_id_;
  entry->server_name_ = gateInfo->server_name_;
  entry->show_index = gateInfo->show_index;
  entry->state_ = gateInfo->state_;
  entry->zone_id_ = gateInfo->zone_id_;
  entry->zone_name_ = gateInfo->zone_name_;
  history.Insert(0, entry);
}

void VNDataMgr::SaveLastGateInfo() {
  if (historyGateData) Files::Write(HistoryGatePath(), ToJson(historyGateData));
}

void VNDataMgr::SaveChatBlackList() {
  auto list = VornCore::GetInstance()->chat_system_->tempBlackList;
  // The black list is filed under the server at the front of the history, so SetCurGateServer must
  // have run for the current server first. If a part is missing, nothing is written and the stored
  // lists stay as they are.
  if (!list || !blackListData || !historyGateData || historyGateData->LastGateList.Count() == 0) return;
  blackListData->blackLists.Set(Str(historyGateData->LastGateList.First()->server_id_), list);
  Files::Write(BlackListPath(), ToJson(blackListData));
}

bool VNDataMgr::ForceSkipOp(FieldEnterType type) {
  return IsForced(type);
}

void VNDataMgr::ReadSkipHero(FieldEnterType type) {
  auto settings = PreserveSetting::GetInstance();
  // Scene battles have a stored choice of their own; all other kinds share one, which a forced
  // kind overrides.
  m_skipHeroOp = type == FieldEnterType::Scene ? settings->SkipHeroOp4Scene
                                               : IsForced(type) || settings->SkipHeroOp4Other;
}

void VNDataMgr::SetSkipHeroOp(bool skip, FieldEnterType type) {
  auto settings = PreserveSetting::GetInstance();
  if (type == FieldEnterType::Scene) {
    settings->SkipHeroOp4Scene = skip;
  } else if (!IsForced(type)) {
    // A forced battle leaves the shared choice alone. With skip false in a PK battle nothing is
    // stored, yet m_skipHeroOp becomes true; the next battle that is not forced finds the player's
    // old choice.
    settings->SkipHeroOp4Other = skip;
  }
  m_skipHeroOp = skip || IsForced(type);
}

// True when the running activity or the pack for returning players doubles this stage. An unknown
// data id of -1 lies outside every id range, so then only the tests by scene type can succeed.
bool VNDataMgr::CheckSetDouble(std::uint8_t sceneType, int dataId) {
  const int active = DoubleRevenueSys::GetInstance()->sysType;
  auto regress = [](ELimitSystemType type) {
    return RegressPackSysManager::GetInstance()->JudgeOpenDouble(ToInt(type));
  };
  auto between = [&](int low, int high) { return dataId >= low && dataId <= high; };
  // Skill stages have an activity each: the distance of the id from ACTIVITY_SKILL_SCENEID_MIN is
  // added to SkillActivityNoPhysic, so a stage 2 above the minimum needs the activity 2 above
  // that. The pack doubles skill stages whatever their id.
  const bool skillStage = sceneType == ESceneType_SkillActivity;
  return (sceneType == ESceneType_Normal && active == ELimitSystemType_FieldNormal) ||
         (sceneType == ESceneType_Hard && active == ELimitSystemType_FieldHard) ||
         (skillStage && between(401, 403) &&
          active == ELimitSystemType_SkillActivityNoPhysic + dataId - ACTIVITY_SKILL_SCENEID_MIN) ||
         (skillStage && regress(ELimitSystemType_SkillActivity)) ||
         (between(301, 303) && active == ELimitSystemType_EquipActivity) ||
         (sceneType == ESceneType_GeneralStore && regress(ELimitSystemType_EquipActivity)) ||
         (between(304, 306) && active == ELimitSystemType_RuneActivity) ||
         (sceneType == ESceneType_Stone && regress(ELimitSystemType_RuneActivity)) ||
         (sceneType == ESceneType_GeneralStory &&
          (active == ELimitSystemType_GeneralStory || regress(ELimitSystemType_GeneralStory))) ||
         (sceneType == ESceneType_Expedition && active == ELimitSystemType_Expedition);
}

// The skill case reverses the sum in CheckSetDouble to find the one stage that the activity
// covers. In the equipment and rune cases a true answer also clears a doubleSecret flag, so a call
// is more than a question.
bool VNDataMgr::RewardBoxIsDouble() {
  switch (const int active = DoubleRevenueSys::GetInstance()->sysType) {
    case ELimitSystemType_SkillActivityNoPhysic:
    case ELimitSystemType_SkillActivityNoMgic:
    case ELimitSystemType_SkillActivityNoMan:
      return secretValleyEnterSceneID ==
             ACTIVITY_SKILL_SCENEID_MIN + active - ELimitSystemType_SkillActivityNoPhysic;
    case ELimitSystemType_EquipActivity:
      if (type != ActivitySceneType::ItemActivityScene) return false;
      doubleSecret48 = false;
      return true;
    case ELimitSystemType_RuneActivity:
      if (type != ActivitySceneType::RuneActivityScene) return false;
      doubleSecret47 = false;
      return true;
    default:
      return false;
  }
}

Ref<CardBag> VNDataMgr::GetCardBag() {
  return VornCore::GetInstance()->card_bag_;
}
Ref<GameItemBag> VNDataMgr::GetItemBag() {
  return VornCore::GetInstance()->item_bag_;
}
// Relies on the record being there: the constructor makes one, and SetVarietyStoreData must not
// replace it with null.
bool VNDataMgr::GetVarietyStoreDataState() {
  return m_varietyStoreData->open_flag;
}
