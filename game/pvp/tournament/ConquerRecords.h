// What the client keeps of the cross-server tournament: entrants, line-ups, battles and the final eight.
#pragma once

#include "abi/CommonRecords.h"
#include "abi/CompetitionEnums.h"
#include "abi/CompetitionRecords.h"
#include "abi/RecordNames.h"

struct ConquerorInfo : Shared {
  std::int64_t id_ = 0;
  int head_icon_id_ = 0, frame_icon_id_ = 0, player_level_ = 0, player_vip_level_ = 0;
  std::uint8_t prof_id_ = 0;
  int player_fight_ = 0;
  Text playerName_ = "";

  void CopyFrom(const SConquerorInfo& info);
};

struct ConquerFormation : Shared {
  List<Ref<SConquerCardInfo>> cards_ = cards_.New();

  void add(Ref<SConquerCardInfo> card) { cards_.Add(card); }
};

struct ConquerBattleUnit : Shared {
  List<Ref<SConquerCardInfo>> cards_ = cards_.New();
  EConquerUnitStatus status_ = EConquerUnitStatus_Default;
};

// Parts that the native library doesn't tell are none.
struct ConquerBattleInfo : Shared {
  explicit ConquerBattleInfo(const SConquerBattleInfo& info);

  int ID() const { return base_info_->id_; }
  EConquerStage stage() const { return base_info_->stage_; }
  std::uint8_t round() const { return base_info_->round_; }
  EConquerBattleStatus status() const { return base_info_->status_; }

  Ref<SConquerorBattleBaseInfo> base_info_;
  Ref<ConquerorInfo> conqueror1_, conqueror2_;
  Ref<ConquerBattleUnit> unit1_, unit2_;  // their sides
  Ref<SConquerorBattleResult> result_;    // as the first one sees it
};

struct ConquerPeakInfo : Shared {
  void CopyFrom(const SConquerPeakInfo& info);

  Map<std::int64_t, Ref<ConquerorInfo>> conquerors_ = conquerors_.New();  // the last eight, by player
  List<Ref<SConquerPeakClasliInfo>> clasli_4_ = clasli_4_.New();          // quarter-finals
  List<Ref<SConquerPeakClasliInfo>> clasli_2_ = clasli_2_.New();          // semi-finals
  Ref<SConquerPeakClasliInfo> clasli_final_ = New<SConquerPeakClasliInfo>();
  std::int64_t top1_ = 0;  // the champion
  EConquerRound round_ = EConquerRound_Invalid;
};

struct ConquerPeakTop3Info : Shared {
  List<Ref<GameClient::Locate_PlayerInfo_Pack>> getTop3() const;  // as they are shown

  List<Ref<SconquerRankList>> rank_top3_ = rank_top3_.New();
};

struct ConquerRealBetInfo : Shared {
  int theOdds_ = 0, jackpot_Money_ = 0;
  Ref<SConquerorInfo> info_ = New<SConquerorInfo>();  // whom the bet is about
};

struct ConquerShopInfo : Shared {
  int item_sid_ = 0, state_ = 0, exchange_times_ = 0, max_times_ = 0;
  Ref<GameClient::PlayerReward> cost_items_ = New<GameClient::PlayerReward>();
  Ref<GameClient::PlayerReward> reward_items_ = New<GameClient::PlayerReward>();

  void CopyFrom(const SConquerShopInfo& info);
};

struct CountdownTime : Shared {
  std::int64_t remain_time_ = 0;  // seconds
  std::int64_t time_stamp_ = 0;   // when that was told, by the device's clock

  std::int64_t Left() const;  // now
};
