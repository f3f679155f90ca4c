/*
 * Keeps the tournament's state as objects of the game, copied from the records of the native
 * library, and turns requests into text commands. setConquerInfo is where a new state enters: it
 * sets stage and round, replaces the battles and restarts the countdowns, and during the fighting
 * asks for the battles again. Battles are stored by id, and the questions about the current round
 * are answered by filtering them by stage and round. Countdowns store what was left and when that
 * was heard, so they need no ticking.
 */
#include "game/pvp/tournament/ConquerSystem.h"
#include "abi/SocialRecords.h"
#include "game/native/Client.h"
#include "game/native/import/Competition.h"

namespace {

// A missing side stays null in the copy, so users of a battle have to expect that.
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
  // The map is refilled by id, so without clearing it the fighters of an earlier final would
  // remain among the new ones.
  conquerors_.Clear();
  for (auto conqueror : info.getConquerors()) conquerors_.Set(conqueror->id_, CopyOf(conqueror));
  clasli_4_ = info.getClasli4();
  clasli_2_ = info.getClasli2();
  // A record without a final keeps the one already held, while the two fields above are
  // overwritten either way.
  if (auto final = info.getClasliFinal()) clasli_final_ = final;
  top1_ = info.top1_;
  round_ = info.round_;
}

void ConquerShopInfo::CopyFrom(const SConquerShopInfo& info) {
  item_sid_ = info.item_sid_;
  state_ = info.state_;
  exchange_times_ = info.exchange_times_;
  max_times_ = info.max_times_;
  // Cost and reward are replaced only if the record brings them.
  if (auto cost = info.getShopCost()) cost_items_ = cost;
  if (auto reward = info.getShopReward()) reward_items_ = reward;
}

List<Ref<GameClient::Locate_PlayerInfo_Pack>> ConquerPeakTop3Info::getTop3() const {
  auto players = List<Ref<GameClient::Locate_PlayerInfo_Pack>>::New();
  for (const auto& row : rank_top3_) {
    // The first row without a player id ends the list, even if others follow: ids 7, 0, 9 give
    // only player 7.
    if (!row->db_player_id_) break;
    auto player = New<GameClient::Locate_PlayerInfo_Pack>();
    player->id_ = row->db_player_id_;
    player->name_ = row->playerName_;
    player->family_name_ = row->family_name_;
    player->lev_ = row->player_level;
    player->com_fight_ability_ = row->player_fight_;
    player->headIcon_id_ = row->head_icon_id;
    player->prof_ = static_cast<std::uint8_t>(row->player_pro_id);
    player->vip_ = static_cast<std::uint8_t>(row->player_vip_level);
    player->wingId_ = row->wing_id_;
    player->fashioId_ = row->fashion_id_;
    player->hair_plant_id_ = static_cast<std::uint8_t>(row->hair_id_);
    player->custom_hair_color_ = row->hair_color_;
    player->body_plant_id_ = static_cast<std::uint8_t>(row->body_id_);
    player->custom_body_color_ = row->body_color_;
    player->weapon_level_ = row->weapon_level_;
    player->show_appearace_ = 1;
    players.Add(player);
  }
  return players;
}

// With 60 left at device second 1000, second 1020 gives 60 + 1000 - 1020 = 40, and second 1100
// gives 0 instead of -40.
std::int64_t CountdownTime::Left() const {
  auto now = static_cast<std::int64_t>(GameClient::getDeviceSec());
  return std::max<std::int64_t>(remain_time_ + time_stamp_ - now, 0);
}

// Both fields must change together, since Left adds them up; a new remainder with an old stamp
// would run out too early.
void ConquerSystem::Start(CountdownTime& countdown, std::int64_t remain_time) {
  countdown.remain_time_ = remain_time;
  countdown.time_stamp_ = static_cast<std::int64_t>(GameClient::getDeviceSec());
}

// Before and after the battles the final eight come along; while they are fought, the list of battles is
// asked for anew.
void ConquerSystem::setConquerInfo(const SConquerInfo& info) {
  // The token and stage are taken over even if the stage is outside the range below; everything
  // else then stays as it was.
  sys_token_ = info.token_;
  stage_ = EConquerStage(info.stage_);
  if (stage_ < EConquerStage_End || stage_ > EConquerStage_Peak) return;
  bool isFought = stage_ == EConquerStage_Elimination || stage_ == EConquerStage_Peak;
  // Whether the player has joined is read only in these stages; in the others the earlier answer
  // stands. The number of fighters is read only during sign-up.
  if (isFought || stage_ == EConquerStage_Join) setSelfJoined(info.joined_);
  if (stage_ == EConquerStage_Join) conqueror_count_ = info.conqueror_count_;
  if (isFought) {
    round_ = info.round_;
  } else if (auto peak = CopyNative<SConquerPeakInfo>(info.peak_info_)) {
    setPeakInfo(*peak);
  }
  // addBattleInfo only adds or replaces by id, so battles from before have to be removed first.
  clearBattleList();
  if (auto battles = CopyNative<SConquerBattleList>(info.my_retrospect_)) addBattleInfo(*battles);
  // Sent last, when the list has been reset, since the answer comes later and adds to it.
  if (isFought) sendSyncBattleInfoMessage(0);
}

// A battle with a known id is replaced by a new object. Both countdowns restart from now, even if
// the list has no battles.
void ConquerSystem::addBattleInfo(const SConquerBattleList& list) {
  for (auto battle : list.getBattleInfos()) battles_.Set(battle->ID(), New<ConquerBattleInfo>(*battle));
  setEmbattleTime(list.embattle_time_);
  setPrepareTime(list.prepare_time_);
}

void ConquerSystem::updateBattleResult(int battleId, const SConquerorBattleResult& result) {
  auto battle = battles_.Find(battleId);
  if (!battle) return;
  // A battle still to be decided may have no result. An existing one is filled in place, so
  // whoever holds it sees the new values.
  if (!battle->result_) battle->result_ = New<SConquerorBattleResult>();
  CopyFields(result, *battle->result_);
  // The status is that of the first side, and the second gets the opposite: a victory makes it a
  // defeat, and anything else makes it a victory.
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
  // A reward can be marked as drawn only once the battle has a result.
  if (battle && battle->result_) battle->result_->drawed_reward_ = 1;
}

void ConquerSystem::clearBetInfos() {
  // An index of -1 means no bet, since 0 is already an index.
  setBetOthersInfo(-1, 0, 0);
  bet_infos_.Clear();
}
void ConquerSystem::setBetOthersInfo(int isBet, int normal_jackpot_Money, int senior_jackpot_Money) {
  isBet_ = isBet;
  normal_jackpot_Money_ = normal_jackpot_Money;
  senior_jackpot_Money_ = senior_jackpot_Money;
}
// Appends without looking for duplicates, so clearBetInfos has to come before a fresh set.
void ConquerSystem::setBetInfos(const SConquerBetInfo& info) {
  auto bet = New<ConquerRealBetInfo>();
  bet->theOdds_ = info.theOdds_;
  bet->jackpot_Money_ = info.jackpot_Money_;
  if (auto target = info.getBetTarget()) bet->info_ = target;
  bet_infos_.Add(bet);
}

// Sorted by ascending round, as the difference is negative when the first battle is earlier. Only
// the list that is returned is sorted, not battles_.
List<Ref<ConquerBattleInfo>> ConquerSystem::BattlesOf(EConquerStage stage) const {
  auto battles = battles_.Values().FindAll([=](auto& battle) { return battle->stage() == stage; });
  battles.Sort([](auto& one, auto& other) { return one->round() - other->round(); });
  return battles;
}

// The stage is chosen first because a round number alone does not tell an elimination battle from
// one of the final. Every stage but the final looks among the eliminations.
Ref<ConquerBattleInfo> ConquerSystem::BattleNow() const {
  auto battles = stage_ == EConquerStage_Peak ? getPeakBattles() : getElimBattles();
  return battles.Find([&](auto& battle) { return battle->round() == round_; });
}

// Whoever meets whom is known for as long as the round is prepared.
EConquerBattleStatus ConquerSystem::StatusOfRound() const {
  // The player's own battle decides, if there is one; the clock is used only without it.
  if (auto battle = BattleNow()) return battle->status();
  std::int64_t left = prepare_time_->Left();
  auto conf = getConquerConf();
  if (!left) return EConquerBattleStatus_Battling;
  // With a preparation time of 300, 400 left means the last round is over, 200 means the next is
  // being prepared, and 0 was taken as fighting above. Without a configuration, any time left
  // counts as preparation.
  return conf && left > conf->elim_prepare_time_ ? EConquerBattleStatus_Over : EConquerBattleStatus_Prepare;
}

Ref<SConquerConf> ConquerSystem::getConquerConf() {
  return CopyNative<SConquerConf>(ClientImport::getConquerConf());
}

// --- Requests.

void ConquerSystem::sendSyncInfoMessage(std::int64_t cur_token, EConquerStage stage) {
  // The stage goes by its name, not its number, after the token of the state held so far.
  GameClient::setCommand(Str("conquerSyncInfo ", cur_token, " ", NameOf(stage)));
}
void ConquerSystem::sendJoinMessage() {
  GameClient::setCommand("conquerJoin");
}
void ConquerSystem::sendGetFormationMessage() {
  GameClient::setCommand("conquerGetFormation");
}
void ConquerSystem::sendGetConquerorMessage(std::int64_t id) {
  GameClient::setCommand(Str("conquerGetConqueror ", id));
}
// The count comes before the ids: cards 5 and 8 give "conquerEmbattle 2 5 8", and an empty line-up
// gives "conquerEmbattle 0".
void ConquerSystem::sendEmbattleMessage(const List<int>& cardIDs) {
  Text line = Str("conquerEmbattle ", cardIDs.Count());
  for (int id : cardIDs) line = Str(line, " ", id);
  GameClient::setCommand(line);
}
void ConquerSystem::sendSyncBattleInfoMessage(int battleId) {
  GameClient::setCommand(Str("conquerSyncBattleInfo ", battleId));
}
void ConquerSystem::sendSyncBattleResultMessage(int battleId) {
  GameClient::setCommand(Str("conquerSyncBattleResult ", battleId));
}
void ConquerSystem::sendSyncPeakInfoMessage() {
  GameClient::setCommand("conquerSyncPeakInfo");
}
void ConquerSystem::sendDrawBattleReward(int battleId) {
  GameClient::setCommand(Str("conquerDrawReward ", battleId));
}
void ConquerSystem::sendSyncRankingList() {
  GameClient::setCommand("conquerSyncRankList");
}
void ConquerSystem::sendBetInfoMessage() {
  GameClient::setCommand("conquerGetBetInfo");
}
void ConquerSystem::sendBetMessage(int bet_index, int bet_type) {
  GameClient::setCommand(Str("conquerBetIn ", bet_index, " ", bet_type));
}
// Takes a start and a length, not a start and an end: 20 and 10 ask for ten entries from index 20.
void ConquerSystem::sendConquerLogMessage(int log_begin_index, int log_count) {
  GameClient::setCommand(Str("conquerLogInfo ", log_begin_index, " ", log_count));
}
void ConquerSystem::sendConquerShareVideo(int battle_id, int share_type) {
  GameClient::setCommand(Str("conquerShareVideo ", battle_id, " ", share_type));
}
void ConquerSystem::sendConquerShopInfo() {
  GameClient::setCommand("conquerShopInfo");
}
void ConquerSystem::sendConquerShopBuy(int item_sid) {
  GameClient::setCommand(Str("conquerShopBuy ", item_sid));
}
