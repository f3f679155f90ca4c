/*
 * Keeps the client's picture of the tournament in step with the native records it is handed.
 * setConquerInfo takes in the whole state: token and stage first, then what that stage calls for,
 * and it rebuilds battles_ through addBattleInfo. Later news about a single battle is written into
 * the entry found in battles_ by its id, and is dropped if there is none. The CopyOf helpers and
 * CopyFrom methods turn native records into the client's own types.
 */
#include "game/pvp/ConquerSystem.h"
#include "game/native/Client.h"

namespace {

// A missing record stays null instead of becoming an empty one, so users of the copy must test for
// it.
Ref<ConquerorInfo> CopyOf(const Ref<SConquerorInfo>& info) {
  if (!info) return nullptr;
  auto copy = New<ConquerorInfo>();
  copy->CopyFrom(*info);
  return copy;
}
Ref<ConquerBattleUnit> CopyOf(const Ref<SConquerBattleUnit>& unit) {
  if (!unit) return nullptr;
  auto copy = New<ConquerBattleUnit>();
  copy->cards_ = unit->getCards();
  // The native status is cast by number, so both enums have to keep the same values.
  copy->status_ = EConquerUnitStatus(unit->status_);
  return copy;
}

}  // namespace

void ConquerorInfo::CopyFrom(const SConquerorInfo& info) {
  id_ = info.id_;
  head_icon_id_ = info.head_icon_id_;
  frame_icon_id_ = info.frame_icon_id_;
  player_level_ = info.player_level_;
  player_vip_level_ = info.player_vip_level_;
  prof_id_ = info.prof_id_;
  player_fight_ = info.player_fight_;
  playerName_ = info.playerName_;
}

ConquerBattleInfo::ConquerBattleInfo(const SConquerBattleInfo& info)
    : base_info_(info.baseInfo()),
      conqueror1_(CopyOf(info.conqueror1())),
      conqueror2_(CopyOf(info.conqueror2())),
      unit1_(CopyOf(info.unit1())),
      unit2_(CopyOf(info.unit2())),
      result_(info.result()) {}

void ConquerPeakInfo::CopyFrom(const SConquerPeakInfo& info) {
  conquerors_.Clear();
  // Filed by id_, so a player of the finals is found without a search through the list.
  for (auto conqueror : info.getConquerors()) conquerors_.Set(conqueror->id_, CopyOf(conqueror));
  clasli_4_ = info.getClasli4();
  clasli_2_ = info.getClasli2();
  // Unlike the fields around it, the final is replaced only when the record brings one; otherwise
  // the earlier one stays.
  if (auto final = info.getClasliFinal()) clasli_final_ = final;
  top1_ = info.top1_;
  round_ = info.round_;
}

void ConquerShopInfo::CopyFrom(const SConquerShopInfo& info) {
  item_sid_ = info.item_sid_;
  state_ = info.state_;
  exchange_times_ = info.exchange_times_;
  max_times_ = info.max_times_;
  // Cost and reward also keep their earlier value when the record has none, while the plain fields
  // above are overwritten each time.
  if (auto cost = info.getShopCost()) cost_items_ = cost;
  if (auto reward = info.getShopReward()) reward_items_ = reward;
}

// Stores the time left together with the device second at which it was true. With 90 stored at
// second 1000, 60 are left at second 1030, and nothing has to tick in between.
void ConquerSystem::Start(CountdownTime& countdown, std::int64_t remain_time) {
  countdown.remain_time_ = remain_time;
  countdown.time_stamp_ = static_cast<std::int64_t>(GameClient::getDeviceSec());
}

// Before and after the battles the final eight come along; while they are fought, the list of battles is
// asked for anew.
void ConquerSystem::setConquerInfo(const SConquerInfo& info) {
  // Token and stage are taken over even when the stage lies outside the range tested next;
  // everything after that test then stays as it was.
  sys_token_ = info.token_;
  stage_ = EConquerStage(info.stage_);
  if (stage_ < EConquerStage_End || stage_ > EConquerStage_Peak) return;
  bool isFought = stage_ == EConquerStage_Elimination || stage_ == EConquerStage_Peak;
  if (isFought || stage_ == EConquerStage_Join) setSelfJoined(info.joined_);
  if (stage_ == EConquerStage_Join) conqueror_count_ = info.conqueror_count_;
  if (isFought) {
    round_ = info.round_;
  } else if (auto peak = CopyNative<SConquerPeakInfo>(info.peak_info_)) {
    setPeakInfo(*peak);
  }
  // addBattleInfo only adds, so the list is emptied first, or battles of the earlier state would
  // remain among the new ones.
  clearBattleList();
  if (auto battles = CopyNative<SConquerBattleList>(info.my_retrospect_)) addBattleInfo(*battles);
  // Sent last, once the list holds what came along with this state; the 0 stands in the place of a
  // battle's id.
  if (isFought) sendSyncBattleInfoMessage(0);
}

void ConquerSystem::addBattleInfo(const SConquerBattleList& list) {
  for (auto battle : list.getBattleInfos()) battles_.Set(battle->ID(), New<ConquerBattleInfo>(*battle));
  // Both times are set from each list that comes, even from one without battles.
  setEmbattleTime(list.embattle_time_);
  setPrepareTime(list.prepare_time_);
}

// The status is told from the side of unit1_. If it is EConquerUnitStatus_Victory, unit2_ gets
// Defeat; with any other status unit2_ gets Victory.
void ConquerSystem::updateBattleResult(int battleId, const SConquerorBattleResult& result) {
  auto battle = battles_.Find(battleId);
  if (!battle) return;
  // A battle that had no result so far gets an empty one, to give CopyFields something to write
  // into.
  if (!battle->result_) battle->result_ = New<SConquerorBattleResult>();
  CopyFields(result, *battle->result_);
  bool isWon = result.status_ == EConquerUnitStatus_Victory;
  if (battle->unit1_) battle->unit1_->status_ = result.status_;
  if (battle->unit2_)
    battle->unit2_->status_ = isWon ? EConquerUnitStatus_Defeat : EConquerUnitStatus_Victory;
}
void ConquerSystem::setBattleStatus(int battleId, EConquerBattleStatus status) {
  if (auto battle = battles_.Find(battleId)) battle->base_info_->status_ = status;
}
void ConquerSystem::setBattleDrawedReward(int battleId) {
  auto battle = battles_.Find(battleId);
  // The mark lives in the result, so for a battle without one the call changes nothing.
  if (battle && battle->result_) battle->result_->drawed_reward_ = 1;
}

// Call this before a new set of bets comes in: setBetInfos appends one bet per call, so without
// clearing the old bets would stay in the list.
void ConquerSystem::clearBetInfos() {
  setBetOthersInfo(-1, 0, 0);
  bet_infos_.Clear();
}
void ConquerSystem::setBetOthersInfo(int isBet, int normal_jackpot_Money, int senior_jackpot_Money) {
  isBet_ = isBet;
  normal_jackpot_Money_ = normal_jackpot_Money;
  senior_jackpot_Money_ = senior_jackpot_Money;
}
void ConquerSystem::setBetInfos(const SConquerBetInfo& info) {
  auto bet = New<ConquerRealBetInfo>();
  bet->theOdds_ = info.theOdds_;
  bet->jackpot_Money_ = info.jackpot_Money_;
  if (auto target = info.getBetTarget()) bet->info_ = target;
  bet_infos_.Add(bet);
}

void ConquerSystem::sendSyncBattleInfoMessage(int battleId) {
  // The command is one line of text, name and id parted by the space in the string: battle 7 gives
  // "conquerSyncBattleInfo 7".
  GameClient::setCommand(Str("conquerSyncBattleInfo ", battleId));
}
void ConquerSystem::sendSyncBattleResultMessage(int battleId) {
  GameClient::setCommand(Str("conquerSyncBattleResult ", battleId));
}
