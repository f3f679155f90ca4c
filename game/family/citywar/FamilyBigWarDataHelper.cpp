/*
 * Answers what the screens of the war for towns ask: what a member may do in a town now, who has
 * won the right to attack, which battle is running, and which words, icons and colours to show.
 * Init must run first, since it records which of the two wars is meant and builds the tables of
 * buttons and inspirations. GetFuncList joins the offers by stage, town and rank with the right
 * won by a declaration, and GetBtnInfoByFuncType then greys some of the buttons. The server's news
 * is read from Holder and game_client_.
 */
#include "game/family/citywar/FamilyBigWarDataHelper.h"

#include <algorithm>
#include <vector>

#include "abi/ActivityEnums.h"
#include "abi/CityWarRecords.h"
#include "abi/ClientEnums.h"
#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyResults.h"
#include "abi/FamilyWarRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/TextLayout.h"
#include "engine/draw/Theme.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/family/citywar/FamilyBigWarDataHolder.h"
#include "game/native/config/FamilyData.h"
#include "game/native/import/FamilyWar.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/widgets/NormalPlayerHeadUI.h"

using namespace GameClient;

namespace FamilyBigWarDataHelper {

namespace {

using Function = EFamilyBigWarTownFunctions;

// Several names may share a symbol: "xuanzhan2" and "lingqu2", which the grey buttons use, look up
// the same ones as their usual forms.
const Theme::Names names{
    {"xuanzhan", "sword"}, {"xuanzhan2", "sword"}, {"paiqian", "horse"}, {"cetui", "flag"},
    {"zhushou", "shield"}, {"zhanbao", "scroll"},  {"taishou", "crown"}, {"lingqu", "gift"},
    {"lingqu2", "gift"},   {"xunfang", "tea"},     {"guwu", "drum"},     {"chengming", "castle"},
    {"shili", "flag"},     {"tiaojian", "key"},    {"zhanling", "time"}, {"tezheng", "compass"},
    {"zaiye", "friend"},   {"techan", "wheat"},
};

// When a function is offered, besides the reports, which always are.
struct Offer {
  Function function;
  std::vector<EActState> stages;
  std::vector<ETownState> towns;
  // Ranks count downwards from 1, the leader, so a member qualifies with this number or a smaller
  // one.
  int lowestRank;
  // False for what is offered in the war within one server only.
  bool isInBothWars;
};
constexpr int assistant = 2, anyMember = 6;

const std::vector<Offer>& Offers() {
  using enum EActState;
  using enum ETownState;
  // Stage, town and rank must all fit. A function without an entry is refused by CheckFuncByType,
  // except the reports.
  static const std::vector<Offer> offers{
      {Function::eWar, {EBW_Pre}, {eIneutral}, anyMember, true},
      {Function::eSend, {EBW_Prepare}, {eDeclare}, anyMember, true},
      {Function::eInspire, {EBW_Prepare}, {eOccupy, eDeclare, eDefense}, anyMember, true},
      {Function::eDefend, {EBW_Prepare}, {eOccupy, eDefense}, anyMember, false},
      {Function::eAppoint, {EBW_Pre, EBW_Prepare, EBW_Idle}, {eOccupy, eDefense}, assistant, false},
      {Function::eReward, {EBW_Pre, EBW_Prepare, EBW_Idle}, {eOccupy, eDefense}, anyMember, false},
      {Function::eVisit, {EBW_Pre, EBW_Prepare, EBW_Idle}, {eOccupy, eDefense}, anyMember, false},
  };
  return offers;
}

struct Tables {
  bool isCrossWar = false;
  Map<int, BtnInfo> btnFuncInfo = btnFuncInfo.New();
  Map<int, InspireItemInfo> inspireItemInfo = inspireItemInfo.New();
  // Filled only for the war across servers.
  Map<int, InspireItemInfo> inspireItemAllServerInfo = inspireItemAllServerInfo.New();
};

Tables& TheTables() {
  // Never deleted, so the tables can still be read while other static objects are destroyed at
  // exit.
  static auto* tables = new Tables;
  return *tables;
}

struct Look {
  Function function;
  const char* icon;
  // The number of a text, which Init turns into words.
  int label;
  bool isInBothWars;
};
constexpr Look looks[] = {
    {Function::eWar, "xuanzhan", 10289, true},    {Function::eSend, "paiqian", 10287, true},
    {Function::eFallBack, "cetui", 10283, false}, {Function::eDefend, "zhushou", 10282, false},
    {Function::eReport, "zhanbao", 10285, true},  {Function::eAppoint, "taishou", 10281, false},
    {Function::eReward, "lingqu", 10286, false},  {Function::eVisit, "xunfang", 10288, false},
    {Function::eInspire, "guwu", 10284, true},
};

// The defaults suit the ordinary inspirations; the last one of the war within a server brings its
// own board and type.
InspireItemInfo Inspiring(int title, int levelType, const char* icon, const char* board = "buffBoard1",
                          int type = 0) {
  return {Lang(title), board, Lang(levelType), icon, type};
}

// Gives null both before the member is known and for a player without a family, so callers need a
// single test.
Ref<SFamilyPlayer_Pack> Member() {
  auto member = game_client_->family_player_;
  return member && member->family_id_ ? member : nullptr;
}

int PeriodOfBattles() {
  // A battle and the pause after it make one period; the index of the running battle is reckoned
  // in these.
  auto holder = Holder();
  return holder->BattleNeedTime + holder->BattleInterval;
}

int CountOf(const Ref<PFamWarFamilyBattle>& group) {
  return group && group->AllBattles ? group->AllBattles.Count() : 0;
}

}  // namespace

// Call it again when the screen changes to the other war: the flag steers the later lookups, and
// the buttons are built for one war only.
void Init(bool isCrossWar) {
  Tables& tables = TheTables();
  tables.isCrossWar = isCrossWar;
  tables.btnFuncInfo.Clear();
  for (const Look& look : looks) {
    // A function left out here has no entry in the table, which agrees with CheckFuncByType
    // refusing it in this war.
    if (isCrossWar && !look.isInBothWars) continue;
    tables.btnFuncInfo.Add(ToInt(look.function), {look.icon, Lang(look.label), false, "", ""});
  }
  const InspireItemInfo first[] = {Inspiring(10290, 10294, "guoguanzhanjiang_buff_01"),
                                   Inspiring(10291, 10295, "guoguanzhanjiang_buff_05"),
                                   Inspiring(10292, 10296, "guoguanzhanjiang_buff_09")};
  auto fill = [&](Map<int, InspireItemInfo>& items, InspireItemInfo last) {
    items.Clear();
    // The key is the count before the insertion, so the three common items get 0 to 2 and the last
    // gets 3. These are the indices that the getters below expect.
    for (const InspireItemInfo& item : first) items.Add(items.Count(), item);
    items.Add(items.Count(), last);
  };
  fill(tables.inspireItemInfo, Inspiring(10293, 10297, "guoguanzhanjiang_buff_13", "buffBoard2", 1));
  if (isCrossWar) fill(tables.inspireItemAllServerInfo, Inspiring(10558, 10559, "guoguanzhanjiang_buff_06"));
}

bool IsCrossWar() {
  return TheTables().isCrossWar;
}

// --- The war's stage and tables.

Ref<PBroadcastFamWarStage> GetFamWarStage() {
  auto holder = Holder();
  return IsCrossWar() ? holder->FamCrossWarState() : holder->FamWarStage();
}
bool CheckInState(EActState actState) {
  auto stage = GetFamWarStage();
  // False as long as no stage is known. Callers rely on this: once it has said true, they read the
  // stage without testing it for null.
  return stage && stage->StateId == ToInt(actState);
}
Ref<CityCsvData> GetFamWarCityData(int cityid) {
  return getFamWarCityData(cityid, IsCrossWar());
}
void GetFamWarCityReward(int rewardID, List<Ref<PlayerReward>>& rewards) {
  rewards = getFamWarCityReward(rewardID, IsCrossWar());
}
int GetMeritPoint() {
  return IsCrossWar() ? ClientImport::getCrossMeritPoint() : ClientImport::getMeritPoint();
}

// --- What one may do in a town.

List<int> GetFuncListByWarState(EActState state, const Ref<FamBigWarTownDetailData>& townDetailData) {
  auto member = Member();
  int town = townDetailData->townID;
  // A player without a family passes as rank 0, which leaves nothing but the reports.
  return GetFuncList(state, Holder()->GetTownState(town), member ? member->rank_ : 0, town);
}

List<int> GetFuncList(EActState state, ETownState townState, int memberRank, int townID) {
  auto functions = List<int>::New();
  // The functions come out in the order of the enum, and that is the order of the buttons on the
  // page.
  for (int i = 0; i < ToInt(Function::eMax); ++i) {
    auto function = static_cast<Function>(i);
    if (CheckFuncByType(function, state, townState, memberRank) &&
        CheckFuncBySpecCondition(function, townID, townState)) {
      functions.Add(i);
    }
  }
  return functions;
}

bool CheckFuncByType(Function funcType, EActState state, ETownState townState, int memberRank) {
  if (funcType == Function::eReport) return true;
  auto offer = std::ranges::find(Offers(), funcType, &Offer::function);
  // An example: eAppoint in the stage EBW_Idle, for a town in the state eOccupy, passes with rank
  // 2 and fails with rank 3. In the war across servers it fails for everyone. Rank 0 is tested
  // apart, since it would otherwise count as higher than the leader's.
  return offer != Offers().end() && (offer->isInBothWars || !IsCrossWar()) && memberRank &&
         memberRank <= offer->lowestRank && std::ranges::count(offer->stages, state) &&
         std::ranges::count(offer->towns, townState);
}

bool CheckFuncBySpecCondition(Function funcType, int townID, ETownState townState) {
  // Those who attack need a declaration that succeeded. Inspiring one's own town, held or under
  // attack, needs none.
  bool needsRight =
      funcType == Function::eSend || (funcType == Function::eInspire && townState == ETownState::eDeclare);
  return !needsRight || GetDeclareRet(townID) == EDecalreRet::eSuc;
}

BtnInfo GetBtnInfoByFuncType(Function funcType, int townID) {
  // A copy, so what is greyed below doesn't stay in the table and is judged anew at each call.
  BtnInfo info = TheTables().btnFuncInfo.Find(ToInt(funcType));
  // Declaring war is offered to any member, but greyed below the assistant, so that a press can
  // tell the reason.
  if (funcType == Function::eWar && !CheckFamilyMemberReach(assistant)) {
    info.bGrey = true;
    info.btnGreyIcon = "xuanzhan2";
    info.greyBtnClickShow = Lang(10377);  // "Only the leader and the assistant may declare war"
  }
  if (funcType == Function::eReward) {
    auto reward = Holder()->FamRewardInfo;
    // Grey until the answer about the reward has come, once it is fetched, and when neither part
    // of it holds anything.
    if (!reward || reward->got == 1 || (reward->reward <= 0 && reward->extra <= 0)) {
      info.bGrey = true;
      info.btnGreyIcon = "lingqu2";
    }
  }
  if (funcType == Function::eDefend || funcType == Function::eInspire) {
    info.greyBtnClickShow = WhyNoFight(townID);
    // The reason decides the look: an empty text leaves the button usable.
    info.bGrey = !info.greyBtnClickShow.IsEmpty();
  }
  return info;
}

Text WhyNoFight(int townID) {
  // "No family attacks this town"
  return Holder()->GetTownState(townID) == ETownState::eOccupy ? Lang(10808) : Text("");
}

// The server lists the families in the order of their rights. While they prepare, the first one defends.
EDecalreRet GetDeclareRet(const Ref<PFamWarDetailedInfo>& detailedInfo) {
  if (!detailedInfo || !detailedInfo->CityInfo || !detailedInfo->AllTeamInfo) return EDecalreRet::eNone;
  auto teams = detailedInfo->AllTeamInfo;
  // The first place that gives a right to attack: 1 while they prepare, as place 0 defends, and 0
  // while they declare. In other stages it lies past the end, so nobody succeeds.
  int first = CheckInState(EActState::EBW_Prepare) ? 1 : CheckInState(EActState::EBW_Pre) ? 0 : teams.Count();
  auto row = GetFamWarCityData(detailedInfo->CityInfo->CityId);
  // With an AttackedNum of 3 and five families in the stage of preparation, first is 1 and end is
  // 4: places 1 to 3 may attack, place 4 may not. Without a row for the town end is 0 and the loop
  // doesn't run.
  int end = row ? std::min(first + row->AttackedNum, teams.Count()) : 0;
  for (int i = first; i < end; ++i) {
    if (CheckFamilyIsMine(teams[i]->FamilyId)) return EDecalreRet::eSuc;
  }
  int own =
      teams.FindIndex([](const Ref<PFamWarTeamInfo>& team) { return CheckFamilyIsMine(team->FamilyId); });
  // Listed but outside those places means that the declaration failed; not listed means that there
  // was none.
  return own >= 0 ? EDecalreRet::eFail : EDecalreRet::eNone;
}

EDecalreRet GetDeclareRet(int townID) {
  auto detail = Holder()->FamWarDetailedInfo;
  // The holder keeps the details of one town at a time. For another one the answer is eNone, so
  // eSend isn't offered until its details have come.
  bool isKnown = detail && detail->CityInfo && detail->CityInfo->CityId == townID;
  return isKnown ? GetDeclareRet(detail) : EDecalreRet::eNone;
}

List<Ref<TownDescInfo>> GenerateTownDescInfoList(const Ref<FamBigWarTownDetailData>& townData) {
  using Rewards = Map<int, List<Ref<PlayerReward>>>;
  auto rows = List<Ref<TownDescInfo>>::New();
  auto add = [&](const char* icon, int title, Text content, Rewards rewards = nullptr,
                 List<int> cards = nullptr) {
    rows.Add(New<TownDescInfo>(icon, Lang(title), content, rewards, cards));
  };
  // The call returns the reason why a system is closed; an empty one means that it is open.
  auto isOpen = [](ELimitSystemType system) { return PubMethod::IsServerCloseSys(system, false).IsEmpty(); };
  add("chengming", 10298, townData->townName);
  if (IsCrossWar()) {
    add("tiaojian", 10301, Lang(10567));  // "Families that have the great war open"
    add("tezheng", 10303, townData->featureDesc);
    add("techan", 10565, "", {{2, townData->normalSpecialies}});
    add("techan", 10566, "", {{3, townData->leaderSpecialities}});
    // The war across servers has no governor, holder or cards to show, and lists the two kinds of
    // goods in rows of their own.
    return rows;
  }
  add("taishou", 10299,
      townData->governorInfo ? TextLayout::Literal(townData->governorInfo->playerName) : Text(""));
  add("shili", 10300, TextLayout::Literal(townData->familyName));
  add("tiaojian", 10301, Str(Lang(10302), townData->limitFamilyLevel));  // "Family Lv. (a number follows)"
  // Without a time of settlement there is no span to tell, so the row is left out.
  if (townData->lastSettleTime && isOpen(ELimitSystemType_FamWar_Top))
    add("zhanling", 10378, PubMethod::Span(GetDuringSeconds(townData->lastSettleTime)));
  add("tezheng", 10303, townData->featureDesc);
  if (isOpen(ELimitSystemType_FamWar_Meet)) add("zaiye", 10379, "", nullptr, townData->cardIDs);
  // Both kinds of goods share one row here, told apart by their keys.
  add("techan", 10304, "", {{0, townData->normalSpecialies}, {1, townData->leaderSpecialities}});
  return rows;
}

// --- Battles.

bool CheckTownIsFighingByID(int townID) {
  auto all = Holder()->BattleSimpleInfoList;
  if (!all || !all->AllCities) return false;
  auto town = all->AllCities.Find([=](const auto& one) { return one->CityId == townID; });
  return town && CheckTownIsFighing(town->BattleTotalCount);
}

bool CheckTownIsFighing(int townBattleCount) {
  // The battles of a town follow one another from the start of the stage. With 100 seconds of
  // battle, a pause of 20 and three battles, the town counts as fighting for 360 seconds. The
  // product is taken in 64 bits so that it can't overflow an int.
  return CheckInState(EActState::EBW_Battle) && GetDuringSeconds(GetFamWarStage()->CurStageBeginTime) <
                                                    std::int64_t{PeriodOfBattles()} * townBattleCount;
}

int GetTotalBattleCount(const Battles& battles) {
  int total = 0;
  if (!battles) return total;
  for (const auto& group : battles) total += CountOf(group);
  return total;
}

// Returns the index of the battle whose period it is. The total itself stands for none: outside
// the stage of battles, after the last one, or when the lengths aren't known.
int GetCurrentFightingBatIdx(int totalBattleCount, bool& battleRunning) {
  battleRunning = false;
  if (!CheckInState(EActState::EBW_Battle)) return totalBattleCount;
  int period = PeriodOfBattles();
  // Guards the division below.
  if (!period) return totalBattleCount;
  std::int64_t elapsed = GetDuringSeconds(GetFamWarStage()->CurStageBeginTime), index = elapsed / period;
  if (index >= totalBattleCount) return totalBattleCount;
  // With 100 seconds of battle and a pause of 20, second 250 is 10 seconds into battle 2, which is
  // running. Second 230 is 110 seconds into battle 1, so that one is over and the pause lasts.
  battleRunning = elapsed - period * index <= Holder()->BattleNeedTime;
  return static_cast<int>(index);
}

int GetCurFightingGroup(int curBatIdx, const Battles& battles) {
  // Finds the group that holds a battle counted over all groups. With groups of 3 and 2 battles,
  // index 3 isn't below the first sum, 3, but is below the second, 5, so it is in group 1. An
  // index past the last battle gives the number of groups.
  int sum = 0;
  for (int i = 0; i < battles.Count(); ++i) {
    sum += CountOf(battles[i]);
    if (sum > curBatIdx) return i;
  }
  return battles.Count();
}

void GenerateCurFighingInfos(int curBatIdx, const Battles& battles, Battles& pastBattles) {
  // The caller may pass the same list again; it is made when null and emptied otherwise.
  if (!pastBattles) pastBattles = pastBattles.New();
  pastBattles.Clear();
  // The battles begun so far include the current one, hence the 1. With groups of 3 and 2 and
  // index 3, four have begun: group 0 is taken whole, which leaves one to show of group 1.
  int current = GetCurFightingGroup(curBatIdx, battles), left = curBatIdx + 1;
  for (int i = 0; i < current; ++i) {
    if (battles[i]->AllBattles) battles[i]->BattleMaxCnt = CountOf(battles[i]);
    pastBattles.Add(battles[i]);
    left -= CountOf(battles[i]);
  }
  if (current == battles.Count() || !battles[current]->AllBattles) return;
  // The current group is cut short in a copy with a new list, so the record passed in keeps all
  // its battles for the next call. BattleMaxCnt still tells the full number.
  auto shown = CopyRecord(battles[current]);
  shown->BattleMaxCnt = CountOf(battles[current]);
  shown->AllBattles = shown->AllBattles.New();
  for (int i = 0; i < std::min(left, shown->BattleMaxCnt); ++i)
    shown->AllBattles.Add(battles[current]->AllBattles[i]);
  pastBattles.Add(shown);
}

std::int64_t GetDuringSeconds(std::int64_t beginTime) {
  // Negative when the given time is still to come.
  return static_cast<std::int64_t>(getDateSec() - static_cast<double>(beginTime));
}

std::int64_t GetRealOccupyTownTime(const Ref<PFamWarSettleInfo>& settleInfo) {
  if (!settleInfo) return 0;
  // A SettleTime below 1 means that no holding is running, so the time already reached counts
  // alone; otherwise the longer of the two does.
  std::int64_t now = settleInfo->SettleTime < 1 ? 0 : GetDuringSeconds(settleInfo->SettleTime);
  return std::max(settleInfo->AlreadySettleTime, now);
}

// --- The player.

bool CheckFamilyIsMine(std::int64_t familyID) {
  auto member = Member();
  return member && member->family_id_ == familyID;
}
bool CheckFamilyMemberReach(std::uint8_t needMemberLevel) {
  auto member = Member();
  // A smaller number is a higher rank, but 0 is no rank at all and is refused.
  return member && member->rank_ && member->rank_ <= needMemberLevel;
}
bool CheckFamilyLevelLimit(int famLevel) {
  auto family = game_client_->family_data_;
  // True means that the limit stands in the way: the family's level is too low, or there is no
  // family.
  return !family || family->family_id_ <= 0 || family->lev_ < famLevel;
}
bool CheckPlayerLevelLimit(int playerLevel) {
  auto player = game_client_->player_;
  // Here too true means too low, and an unknown player counts as too low.
  return !player || player->player_level_ < playerLevel;
}

// --- Texts and pictures.

Text GetTownStatusShowStr(ETownState state) {
  switch (state) {
    case ETownState::eOccupy:
      return Lang(10307);  // "Held"
    case ETownState::eDeclare:
      return Lang(10305);  // "War declared"
    case ETownState::eDefense:
      return Lang(10306);  // "Under attack"
    case ETownState::eDeclareFail:
      return Lang(10308);  // "Declaration failed"
    case ETownState::eHostile:
      return Lang(10781);  // "Hostile"
    default:
      return "";
  }
}

Text GetWarStateDescByStateID(int stateID) {
  constexpr int first = ToInt(EActState::EBW_Pre), idle = ToInt(EActState::EBW_Idle);
  if (stateID < first || stateID > ToInt(EActState::EBW_NotAct)) return "";
  // The texts follow the stages one by one from 10352; the stages after EBW_Idle share its text.
  return Lang(10352 + std::min(stateID, idle) - first);  // "Declaring war: {0} left"
}

Text GetErrorDescByErrorCode(int errorCode) {
  constexpr int first = ToInt(EFamBigWarErrorCode::EEC_Pre);
  bool isKnown = errorCode >= first && errorCode < ToInt(EFamBigWarErrorCode::EEC_Max);
  // The texts for the known codes follow one another from 10316; any other code gets the general
  // "Declaration failed".
  return Lang(isKnown ? 10316 + errorCode - first : 10308);
}

Text GetTownQualityName(ETownQuality townQuality) {
  return townQuality == ETownQuality::eBlue     ? Lang(10380)  // "Blue towns"
         : townQuality == ETownQuality::ePurple ? Lang(10381)  // "Purple towns"
                                                : Text("");
}

Text GetInspireDesc(const Ref<PFamWarInspireMsg>& inspireMsg) {
  if (!inspireMsg) return "";
  // One number carries two: the upper 16 bits tell what is raised, the lower 16 how. So 0x00020001
  // is buff 2 and kind 1, the great inspiring, and if that buff is known its text is 10311.
  int buff = inspireMsg->InspireType >> 16, kind = inspireMsg->InspireType & 0xffff;
  bool isKnown = buff >= ToInt(EInspireType::EIt_Attack) && buff < ToInt(EInspireType::EIt_Max);
  Text how = kind == 0 ? Lang(10314) : kind == 1 ? Lang(10313) : Text("");  // "inspiring", "great inspiring"
  // "the attack"
  return Lang(10315,  // "{0} raised {2} by {1}"
              {TextLayout::Literal(inspireMsg->PlayerName), how, isKnown ? Lang(10309 + buff) : Text("")});
}

Text GetNameWithServer(const Text& written, int serverID) {
  Text name = TextLayout::Literal(written);
  // A server that isn't given, isn't in the list of gates or has no tag leaves the name alone;
  // otherwise the tag follows it in brackets.
  if (serverID <= 0) return name;
  auto gates = VornCore::GetInstance()->GetDataMgr()->GetGateList(EGatePlatform::Gates_Guest);
  if (!gates) return name;
  auto gate = gates.Find([=](const auto& one) { return one->show_index == serverID && !one->tag.IsEmpty(); });
  return gate ? Str(name, "(", gate->tag, ")") : name;
}

Text GetTownHeadBoxSprName(int quality) {
  bool isKnown = quality >= ToInt(ETownQuality::eWhite) && quality <= ToInt(ETownQuality::eGold);
  // A quality outside the range from white to gold takes the picture of number 1, so the name
  // always ends in a number.
  return Str("settinggoods", isKnown ? quality : 1);
}
Text GetPlayerHeadBoxSpriteName(bool isAttacker) {
  return isAttacker ? "hong_touxiangkuang" : "lan_touxiangkuang";
}

Color GetColorByTownQuality(int quality) {
  switch (static_cast<ETownQuality>(quality)) {
    case ETownQuality::eWhite:
      return Color::FromBytes(202, 239, 255);
    case ETownQuality::eGreen:
      return Color::FromBytes(90, 255, 125);
    case ETownQuality::eBlue:
      return Color::FromBytes(23, 198, 255);
    case ETownQuality::ePurple:
      return Color::FromBytes(224, 82, 254);
    case ETownQuality::eGold:
      return Color::FromBytes(255, 233, 87);
  }
  // A quality outside the five gets the default colour.
  return {};
}

InspireItemInfo GetInspireItemUIData(int idx) {
  return TheTables().inspireItemInfo.Find(idx);
}
InspireItemInfo GetInspireAllSererItemUIData(int idx) {
  // Filled by Init for the war across servers, with the same keys 0 to 3.
  return TheTables().inspireItemAllServerInfo.Find(idx);
}

Ref<NormalPlayerHeadData> GetNormalPlayerHeadData(const Ref<FamBigWarPlayerSimpleData>& info) {
  auto head = New<NormalPlayerHeadData>();
  // The info is read without a test, so it must not be null.
  head->PlayerName = info->playerName;
  head->Level = Str(info->playerLevel);
  head->BattleValue = Str(info->fightValue);
  head->VipLevel = info->playerVipLevel;
  head->HeadIcon = PubMethod::GetPlayerIconMaterialById(info->playerHeadIcon);
  head->HeadBoxId = info->playerHeadIcon;
  return head;
}

}  // namespace FamilyBigWarDataHelper
