// ConquerSystem: how the cross-server tournament stands, as the native library tells it, for the tournament's
// screens. A new login begins a new one.
#pragma once

#include "abi/CompetitionEnums.h"
#include "game/pvp/tournament/ConquerRecords.h"

class ConquerSystem : public Shared {
 public:
  std::int64_t sys_token_ = 0;  // of the last state that came
  EConquerStage stage_ = EConquerStage_Idle;
  std::uint8_t round_ = 0;
  bool self_joined_ = false;
  int conqueror_count_ = 0;
  Ref<ConquerFormation> my_formation_ = New<ConquerFormation>();
  Ref<CountdownTime> embattle_time_ = New<CountdownTime>();  // left to change the line-up
  Ref<CountdownTime> prepare_time_ = New<CountdownTime>();   // left before the next battles; 0 in between
  Map<int, Ref<ConquerBattleInfo>> battles_ = battles_.New();
  Ref<ConquerPeakInfo> peak_info_ = New<ConquerPeakInfo>();
  int isBet_ = -1;  // the bet's index, -1 for none
  int normal_jackpot_Money_ = 0, senior_jackpot_Money_ = 0;
  List<Ref<ConquerRealBetInfo>> bet_infos_ = bet_infos_.New();
  Ref<SconquerRankList> rank_info_ = New<SconquerRankList>();  // the player's own
  List<Ref<SconquerRankList>> rank_infos_ = rank_infos_.New();
  List<Ref<ConquerShopInfo>> shop_infos_ = shop_infos_.New();
  Ref<ConquerPeakTop3Info> peak_top3_ = New<ConquerPeakTop3Info>();

  EConquerStage getStage() const { return stage_; }
  std::uint8_t getRound() const { return round_; }
  bool getSelfJoined() const { return self_joined_; }
  int getConquerorCount() const { return conqueror_count_; }
  Ref<ConquerFormation> getMyFormation() const { return my_formation_; }
  Ref<CountdownTime> getEmbattleTime() const { return embattle_time_; }
  Ref<CountdownTime> getPrepareTime() const { return prepare_time_; }
  bool CanChangeLineUp() const { return self_joined_ && embattle_time_->Left() > 0; }
  static Ref<SConquerConf> getConquerConf();  // none while the native library has none
  void setStage(EConquerStage stage) { stage_ = stage; }
  void setRound(std::uint8_t round) { round_ = round; }
  void setSelfJoined(std::uint8_t joined) { self_joined_ = joined != 0; }
  void setConquerorCount(int count) { conqueror_count_ = count; }
  void setMyFormation(Ref<ConquerFormation> formation) { my_formation_ = formation; }
  void setEmbattleTime(std::int64_t remain_time) { Start(*embattle_time_, remain_time); }
  void setPrepareTime(std::int64_t remain_time) { Start(*prepare_time_, remain_time); }
  void setConquerInfo(const SConquerInfo& info);
  void setPeakInfo(const SConquerPeakInfo& info) { peak_info_->CopyFrom(info); }

  // --- The player's battles. What is told of an unknown one is ignored.
  Ref<ConquerBattleInfo> BattleNow() const;    // that of this round; none without one
  EConquerBattleStatus StatusOfRound() const;  // who has no battle in it goes by the time
  List<Ref<ConquerBattleInfo>> getElimBattles() const { return BattlesOf(EConquerStage_Elimination); }
  List<Ref<ConquerBattleInfo>> getPeakBattles() const { return BattlesOf(EConquerStage_Peak); }
  void clearBattleList() { battles_.Clear(); }
  void addBattleInfo(const SConquerBattleList& list);
  void updateBattleResult(int battleId, const SConquerorBattleResult& result);
  void setBattleStatus(int battleId, EConquerBattleStatus status);
  void setBattleDrawedReward(int battleId);

  // --- Rankings, bets and the shop.
  void ClearTop3Info() { peak_top3_->rank_top3_ = List<Ref<SconquerRankList>>::New(); }
  void setTop3Info(const SConquerPeakTop3Info& info) { peak_top3_->rank_top3_.AddRange(info.getTop3Infos()); }
  void setMyRank(int my_rank) { rank_info_->sort_index = my_rank; }
  void updateRankInfos(Ref<SconquerRankList> own) { rank_info_ = own; }
  void ClearRankInfos() { rank_infos_.Clear(); }
  void AddRankInfos(Ref<SconquerRankList> info) { rank_infos_.Add(info); }
  void clearBetInfos();
  void setBetIndex(int index) { isBet_ = index; }
  void setBetIn(int index) { isBet_ = index; }
  void setBetOthersInfo(int isBet, int normal_jackpot_Money, int senior_jackpot_Money);
  void setBetInfos(const SConquerBetInfo& info);
  void clearShopInfo() { shop_infos_.Clear(); }
  void setShopInfo(Ref<ConquerShopInfo> info) { shop_infos_.Add(info); }

  // --- Requests. The answers come as events.
  static void sendSyncInfoMessage(std::int64_t cur_token, EConquerStage stage);
  static void sendJoinMessage();
  static void sendGetFormationMessage();
  static void sendGetConquerorMessage(std::int64_t id);
  static void sendEmbattleMessage(const List<int>& cardIDs);
  static void sendSyncBattleInfoMessage(int battleId);  // 0 while none is known
  static void sendSyncBattleResultMessage(int battleId);
  static void sendSyncPeakInfoMessage();
  static void sendDrawBattleReward(int battleId);
  static void sendSyncRankingList();
  static void sendBetInfoMessage();
  static void sendBetMessage(int bet_index, int bet_type);  // 1 normal, 2 high
  static void sendConquerLogMessage(int log_begin_index, int log_count);
  static void sendConquerShareVideo(int battle_id, int share_type);  // an EChatType
  static void sendConquerShopInfo();
  static void sendConquerShopBuy(int item_sid);

 private:
  List<Ref<ConquerBattleInfo>> BattlesOf(EConquerStage stage) const;  // by rounds
  static void Start(CountdownTime& countdown, std::int64_t remain_time);
};
