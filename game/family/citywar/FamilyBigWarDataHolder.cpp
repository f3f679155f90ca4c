/*
 * Joins two sources about the towns of the city war: the fixed table, read once and kept, and the
 * records that the server sends, which are stored as they come. The screens ask here for
 * ready-made lists, states and reports, mostly built anew from both sources on each call. Lookups
 * that find nothing give none, zero, neutral or an empty text, so a screen can ask before the
 * server has answered. The const lookups of towns don't load the table themselves;
 * AllTownSimpleCsvData or one of the methods that use it must have run before they find a town.
 */
#include "game/family/citywar/FamilyBigWarDataHolder.h"

#include <tuple>

#include "abi/CityWarRecords.h"
#include "abi/CommonRecords.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyResults.h"
#include "abi/FamilyWarRecords.h"
#include "engine/base/Math.h"
#include "engine/base/SortBy.h"
#include "game/family/citywar/FamilyBigWarDataHelper.h"
#include "game/native/Client.h"
#include "game/native/import/Client.h"

using namespace GameClient;

namespace {

// Drops the fraction, so a setting of 12.7 counts as 12.
int GlobalNumber(const char* name) {
  return TruncateToInt(ClientImport::getGlobalVar(name));
}

// The first of them that has this id in the field; none without such a list.
template <class T, class Id>
Ref<T> FindBy(const List<Ref<T>>& all, Id T::*field, std::type_identity_t<Id> id) {
  // Empty entries are skipped, and the first match wins if an id occurs twice. The id's type is
  // taken from the field alone, so an int can be compared with a 64-bit field without a cast.
  return all ? all.Find([&](const Ref<T>& one) { return one && (*one).*field == id; }) : nullptr;
}

}  // namespace

void FamilyBigWarDataHolder::CleanUp() {
  EndTheOne<FamilyBigWarDataHolder>();
}

// Replaces the defaults given in the header; until it has run, the times are those defaults and a
// meeting costs 0 merit points.
void FamilyBigWarDataHolder::Init() {
  BattleNeedTime = GlobalNumber("GV_FamBigWar_BattleTime");
  BattleInterval = GlobalNumber("GV_FamBigWar_BattleInterval");
  GovernorCDTime = GlobalNumber("GV_FamWar_UnSetChairmanInterval");
  SmokeTime = GlobalNumber("GV_FamWar_SmokeTime");
  MeetCostMeritPoint = GlobalNumber("GV_FamWar_Meet_CostMeritPoint");
}

// --- Towns.

Map<int, FamilyBigWarDataHolder::Town> FamilyBigWarDataHolder::AllTownSimpleCsvData() {
  // The table is read on the first call only; later calls give the map built then.
  if (m_allTownSimpleData) return m_allTownSimpleData;
  m_allTownSimpleData = m_allTownSimpleData.New();
  for (int id = 1;; ++id) {
    Ref<CityCsvData> row = FamilyBigWarDataHelper::GetFamWarCityData(id);
    // The ids must run from 1 without a gap, as the first missing row ends the search. With rows
    // 1, 2 and 4 the map would hold only 1 and 2.
    if (!row) return m_allTownSimpleData;
    // A hidden town is left out but doesn't end the search, so towns after it are still found.
    if (!row->Show) continue;
    auto town = New<FamBigWarTownSimpleCsvData>();
    town->townID = id;
    town->scenePosName = row->MeshParent;
    town->modelName = row->CityMesh;
    town->townName = row->CityName;
    town->quality = row->CityType;
    town->shaderOffset = row->shader_offset;
    town->zhouName = row->ZhouName;
    m_allTownSimpleData.Add(id, town);
  }
}

List<FamilyBigWarDataHolder::Town> FamilyBigWarDataHolder::AllTownSimpleCsvDataList() {
  if (!m_allTownSimpleDataList) m_allTownSimpleDataList = AllTownSimpleCsvData().Values();
  return m_allTownSimpleDataList;
}

// Says no for a hidden town, and for every town as long as the table hasn't been loaded.
bool FamilyBigWarDataHolder::CheckTownCsvData(int townID) const {
  return m_allTownSimpleData && m_allTownSimpleData.Contains(townID);
}
FamilyBigWarDataHolder::Town FamilyBigWarDataHolder::GetTownSimpleCsvDataByID(int townID) const {
  return CheckTownCsvData(townID) ? m_allTownSimpleData[townID] : nullptr;
}
// Unlike GetTownSimpleCsvDataByID, this loads the table when needed, which is why it can't be
// const. The names below rely on it.
FamilyBigWarDataHolder::Town FamilyBigWarDataHolder::GetTownCsvDataByID(int townID) {
  return AllTownSimpleCsvData().Find(townID);
}
Text FamilyBigWarDataHolder::GetTownNameByTownID(int townID) {
  Town town = GetTownCsvDataByID(townID);
  return town ? town->townName : Text("");
}
Text FamilyBigWarDataHolder::GetTownSceneNameByTownID(int townID) {
  Town town = GetTownCsvDataByID(townID);
  return town ? town->scenePosName : Text("");
}
FamilyBigWarDataHolder::Town FamilyBigWarDataHolder::GetTownSimpleDataByPosName(
    const Text& scenePosName) const {
  // Doesn't load the table: before that has happened no town is found, whatever the name.
  if (!m_allTownSimpleData) return nullptr;
  return FindBy(m_allTownSimpleData.Values(), &FamBigWarTownSimpleCsvData::scenePosName, scenePosName);
}

List<FamilyBigWarDataHolder::Town> FamilyBigWarDataHolder::GetTownCsvDataListByQuality(int quality) {
  constexpr int first = 68, second = 69;  // the two capitals
  auto towns = AllTownSimpleCsvDataList().FindAll([=](const Town& town) { return town->quality == quality; });
  SortBy(towns, [](const Town& town) {
    // False sorts before true, so each comparison puts its own town in front: first 68, then 69,
    // then the rest by id. Towns 3, 69, 68 and 12 come out as 68, 69, 3, 12.
    return std::tuple(town->townID != first, town->townID != second, town->townID);
  });
  return towns;
}

// Fills the record in two steps: the table gives name, limits, description and rewards, the
// server's summary gives the owner, the cards and the governor. Either may be missing, and its
// fields then keep the values of a new record, so the caller gets a record even for an unknown
// town.
Ref<FamBigWarTownDetailData> FamilyBigWarDataHolder::GetTownDetailData(int townID) {
  auto detail = New<FamBigWarTownDetailData>();
  if (auto row = FamilyBigWarDataHelper::GetFamWarCityData(townID)) {
    detail->townID = townID;
    detail->townName = row->CityName;
    detail->limitFamilyLevel = row->Level;
    // The player's level limit is one setting for all towns, while the family's limit comes from
    // the town's own row.
    detail->limitPlayerLevel = GlobalNumber("GV_FamWar_Auth");
    detail->featureDesc = row->SkillDesc;
    FamilyBigWarDataHelper::GetFamWarCityReward(row->RewardId, detail->normalSpecialies);
    FamilyBigWarDataHelper::GetFamWarCityReward(row->ExtraRewardId, detail->leaderSpecialities);
  }
  auto info = GetTownSimpleInfo(townID);
  if (!info) return detail;
  detail->familyID = info->WinnerFamily;
  detail->familyName = info->WinnerFamilyName;
  detail->cardIDs = info->Cards;
  detail->lastSettleTime = info->LastSettleTime;
  detail->governorInfo->playerHeadIcon = info->ChairmanHead;
  detail->governorInfo->playerId = info->ChairmanPlayerId;
  detail->governorInfo->playerName = info->ChairmanName;
  detail->governorInfo->playerLevel = info->ChairmanLevel;
  return detail;
}

// Reads the stored summary without creating one, so before the server has told it there is none
// for any town.
Ref<PFamWarSimpleInfoOne> FamilyBigWarDataHolder::GetTownSimpleInfo(int townID) const {
  if (!m_famBigWarSimpleData) return nullptr;
  return FindBy(m_famBigWarSimpleData->AllInfo, &PFamWarSimpleInfoOne::CityId, townID);
}

// The ordinary rewards come first, the extra ones after them. An id of 0 or less stands for no
// reward and adds nothing, and the town plays no part in the result.
List<Ref<PlayerReward>> FamilyBigWarDataHolder::GetRewards(int /*townID*/, int rewardID, int extraRewardID) {
  auto rewards = List<Ref<PlayerReward>>::New();
  for (int id : {rewardID, extraRewardID}) {
    auto some = List<Ref<PlayerReward>>::New();
    if (id > 0) FamilyBigWarDataHelper::GetFamWarCityReward(id, some);
    rewards.AddRange(some);
  }
  return rewards;
}

// --- The player's family.

ETownState FamilyBigWarDataHolder::GetTownStateEnum(int state) {
  // The single values are tested before the range above Holds, so neither Attacks nor AttackFailed
  // can be taken for a defence, whatever their numbers. What matches nothing is neutral.
  return state == TownRelation::Holds          ? ETownState::eOccupy
         : state == TownRelation::Attacks      ? ETownState::eDeclare
         : state == TownRelation::AttackFailed ? ETownState::eDeclareFail
         : state > TownRelation::Holds         ? ETownState::eDefense
                                               : ETownState::eIneutral;
}

ETownState FamilyBigWarDataHolder::GetTownState(int townID) const {
  // A town missing from the family's list, or no list at all, counts as neutral.
  auto town = MyCityList ? FindBy(MyCityList->AllCities, &PFamMyCity::cityid, townID) : nullptr;
  return town ? GetTownStateEnum(town->status) : ETownState::eIneutral;
}
ETownState FamilyBigWarDataHolder::GetShownTownState(int townID) const {
  auto state = GetTownState(townID);
  auto town = GetTownSimpleInfo(townID);
  // Only a neutral result is refined: if some family holds the town it becomes hostile. A town
  // that the player's family has to do with keeps its own state.
  return state == ETownState::eIneutral && town && town->WinnerFamily ? ETownState::eHostile : state;
}
// Being in the family's list is enough, so a town on which it has only declared war counts too.
bool FamilyBigWarDataHolder::CheckTownIsMine(int townID) const {
  return MyCityList && FindBy(MyCityList->AllCities, &PFamMyCity::cityid, townID);
}

List<Ref<FamBigWarTowStateData>> FamilyBigWarDataHolder::GetMyTownHeadInfos() {
  auto heads = List<Ref<FamBigWarTowStateData>>::New();
  // Goes through a summary that is created empty if there was none, so only its list of towns
  // needs a check.
  auto summary = FamWarSimpleViewInfo();
  if (!summary->MyCities) return heads;
  for (int id : summary->MyCities) {
    auto head = New<FamBigWarTowStateData>();
    // The ids come from the summary but the state from MyCityList, another record. If that one
    // hasn't come yet, the town is shown as neutral.
    head->state = GetTownState(id);
    head->simpleData->townID = id;
    if (auto row = FamilyBigWarDataHelper::GetFamWarCityData(id)) {
      head->simpleData->iconID = row->Icon;
      head->simpleData->scenePosName = row->MeshParent;
      head->simpleData->townName = row->CityName;
    }
    heads.Add(head);
  }
  return heads;
}

bool FamilyBigWarDataHolder::CheckMyTroopsInTown(int townID) const {
  auto team = AllMyUsedCard ? FindBy(AllMyUsedCard->AllCityCards, &PMyUsedCard::CityId, townID) : nullptr;
  // A slot holding 0 or less has no card. Slots 0, 0, 5 mean that troops are there; 0, 0 mean that
  // there are none, though the town has an entry.
  return team && team->CityCards && team->CityCards.FindIndex([](int card) { return card > 0; }) >= 0;
}

// FamWarDetailedInfo describes one town at a time. If it is about another town, or the player has
// no family, or the family has no team there, the result is 0.
std::int64_t FamilyBigWarDataHolder::GetMyTroopFightValueInTown(int townID) const {
  auto own = game_client_->family_player_;
  bool isKnown =
      FamWarDetailedInfo && FamWarDetailedInfo->CityInfo && FamWarDetailedInfo->CityInfo->CityId == townID;
  if (!isKnown || !own || !own->family_id_) return 0;
  auto team = FindBy(FamWarDetailedInfo->AllTeamInfo, &PFamWarTeamInfo::FamilyId, own->family_id_);
  return team ? team->FightAbility : 0;
}

// --- All towns, and their governors.

Ref<PFamWarSimpleInfo> FamilyBigWarDataHolder::FamWarSimpleViewInfo() {
  if (!m_famBigWarSimpleData) m_famBigWarSimpleData = New<PFamWarSimpleInfo>();
  return m_famBigWarSimpleData;
}

// Stores the summary and rebuilds the way from a governor to the town. A summary without towns
// leaves the governors as they were.
void FamilyBigWarDataHolder::SetFamWarSimpleViewInfo(Ref<PFamWarSimpleInfo> info) {
  m_famBigWarSimpleData = info;
  if (!info || !info->AllInfo) return;
  // Starts from an empty map, so that a dismissed governor doesn't stay in it.
  m_governorToTownInfoDic = m_governorToTownInfoDic.New();
  for (auto one : info->AllInfo) {
    // Uses the lookup that doesn't load the table, so the table has to be loaded before the
    // summary comes; a town not found there gets no governor here.
    Town known = GetTownSimpleCsvDataByID(one->CityId);
    if (one->ChairmanPlayerId <= 0 || !known) continue;
    auto town = New<FamBigWarTownSimpleCsvData>();
    town->townID = one->CityId;
    town->townName = known->townName;
    m_governorToTownInfoDic.Set(one->ChairmanPlayerId, town);
  }
}

// Refills one shared record on each call. A screen that kept the result of an earlier call sees it
// change, and should not count on its old contents.
Ref<FamBigWarAppointData> FamilyBigWarDataHolder::GetAppointData() {
  if (!m_famBigWarAppointData) m_famBigWarAppointData = New<FamBigWarAppointData>();
  m_famBigWarAppointData->CleanUp();
  if (!MeritPointDetailList) return m_famBigWarAppointData;
  if (MeritPointDetailList->All) {
    for (auto detail : MeritPointDetailList->All) {
      auto member = New<FamBigWarPlayerAppointData>(detail);
      // A member who governs no known town keeps the default town id and name.
      if (Town town = GetTownDataByGovernor(member->playerSimpleData->playerId)) {
        member->governorTownID = town->townID;
        member->goverTownName = town->townName;
      }
      m_famBigWarAppointData->playerAppointDatas.Add(member);
    }
  }
  m_famBigWarAppointData->lastUnSetCharmanTime = MeritPointDetailList->LastUnSetChairmanTime;
  return m_famBigWarAppointData;
}

FamilyBigWarDataHolder::Town FamilyBigWarDataHolder::GetTownDataByGovernor(std::int64_t playerID) const {
  return m_governorToTownInfoDic ? m_governorToTownInfoDic.Find(playerID) : nullptr;
}

Ref<FamwarCityTop> FamilyBigWarDataHolder::GetCityTopInfo(int townID) const {
  if (!FamwarCityTopAllInfo || !FamwarCityTopAllInfo->AllList) return nullptr;
  return FamwarCityTopAllInfo->AllList.Find([=](const Ref<FamwarCityTop>& top) {
    // An entry counts only if both the president and the ranking are filled; a town with half of
    // it is treated as having none.
    return top->City == townID && top->PresidentInfo && top->PresidentInfo.Count() && top->TopList &&
           top->TopList.Count();
  });
}

// --- Battles.

List<Ref<FamWarBattleReportInfo>> FamilyBigWarDataHolder::GetAllTownSimpleBattleReportInfos() {
  // Every shown town gets an entry, also those without battles, whose flags then keep their
  // defaults.
  auto infos = List<Ref<FamWarBattleReportInfo>>::New();
  for (Town town : AllTownSimpleCsvDataList()) {
    auto info = New<FamWarBattleReportInfo>();
    info->townID = town->townID;
    info->townName = town->townName;
    info->isMyTown = CheckTownIsMine(town->townID);
    if (BattleSimpleInfoList) {
      auto battles =
          FindBy(BattleSimpleInfoList->AllCities, &PFamWarCityBattleSimpleInfo::CityId, town->townID);
      info->hasBattle = static_cast<bool>(battles);
      // Whether a battle is going on isn't sent but worked out from the number of the town's
      // battles, so the answer can change without a new record.
      info->isFighting = battles && FamilyBigWarDataHelper::CheckTownIsFighing(battles->BattleTotalCount);
    }
    infos.Add(info);
  }
  SortBy(infos, [](auto& info) {
    // The flags are negated because false sorts first. An own town comes before all others even if
    // it is quiet and they are fighting; within each half, fighting towns lead, then those with
    // battles, then the lower id.
    return std::tuple(!info->isMyTown, !info->isFighting, !info->hasBattle, info->townID);
  });
  return infos;
}

List<Ref<PFamWarFamilyBattle>> FamilyBigWarDataHolder::GetTownDetailBattleReportInfo(int townID) const {
  return m_famWarTownDetailReportInfoDic.Find(townID);
}

void FamilyBigWarDataHolder::FillTownDetailBattleReportInfo(const Ref<PFamWarFamilyBattle>& battle) {
  // This is a reference to the map's own slot, so the list created on the next line is stored for
  // the town at once.
  auto& battles = m_famWarTownDetailReportInfoDic.At(battle->CityId);
  if (!battles) battles = battles.New();
  // A battle that was already known is replaced in its place and not added twice. Battles arriving
  // as 2, 0 and again 2 leave two entries, the newer 2 still in front of 0; the list keeps the
  // order of arrival.
  int known = battles.FindIndex([&](const auto& one) { return one->BattleIdx == battle->BattleIdx; });
  if (known < 0) {
    battles.Add(battle);
  } else {
    battles[known] = battle;
  }
}

// Both stages live in the game client and not here, so they don't depend on this holder's
// lifetime.
Ref<PBroadcastFamWarStage> FamilyBigWarDataHolder::FamWarStage() const {
  return game_client_->famBigWarState;
}
Ref<PBroadcastFamWarStage> FamilyBigWarDataHolder::FamCrossWarState() const {
  return game_client_->famCrossWarState;
}
