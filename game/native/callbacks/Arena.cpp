// The ranked arena with the rankings, and duels against other players.
#include "abi/CommonRecords.h"
#include "abi/CompetitionEnums.h"
#include "abi/CompetitionRecords.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "game/native/Client.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/events/PlayerEvents.h"

using namespace GameClient;

namespace {

// Turns the native library's records on the arena, rankings and duels into changes of the client's
// model and into events. Arrays are cut to their count or to their filled slots before
// ServerEvents gets them. Ranks, counts and cooldowns go into the player's record, and where an
// event follows it comes after the write, so that listeners read the new values. Challenges to a
// duel live in two maps on the client, which each message of their kind empties and fills anew.
Ref<ChallegeCardInfo> CardOf(const SCardDisplayInfo& shown) {
  auto card = New<ChallegeCardInfo>();
  card->card_sid_ = shown.card_sid_;
  card->fight_ability_ = shown.fight_ability_;
  card->speed_ = shown.speed_;
  card->level_ = shown.level_;
  card->rank_ = shown.rank_;
  card->star_ = shown.star_;
  return card;
}

// Where the player's record has the rank of such a ranking; the others come another way.
int SUserPlayer::*RankOf(int type) {
  // Gives a pointer to the member instead of its value, so that the caller can write the rank into
  // the player's record. EBillBoardType_Wing, for one, leads to fight_by_wing_sort_; a type
  // without a field gives null.
  switch (type) {
    case EBillBoardType_DropRank:
      return &SUserPlayer::drop_rank_sort_;
    case EBillBoardType_Fashion:
      return &SUserPlayer::fight_by_fashion_sort_;
    case EBillBoardType_Wing:
      return &SUserPlayer::fight_by_wing_sort_;
    case EBillBoardType_Rune:
      return &SUserPlayer::fight_by_rune_sort_;
    case EBillBoardType_Family:
      return &SUserPlayer::family_sort_;
    case EBillBoardType_SouthMember:
      return &SUserPlayer::south_member_sort_;
    case EBillBoardType_SouthFamily:
      return &SUserPlayer::south_family_sort_;
    default:
      return nullptr;
  }
}

}  // namespace

namespace GameClientAdapter {

// --- The ranked arena.

void handleChallegeInfoCmd(int slot, Ref<SChallegeInfo> challege_info, Records<SCardDisplayInfo> shown) {
  auto cards = List<Ref<ChallegeCardInfo>>::New();
  // No count comes with these cards, so all slots are walked. Empty ones are left out, and a
  // card's place in the list can therefore be lower than its slot.
  for (auto card : shown.SkippingNull(shown.Slots())) cards.Add(CardOf(*card));
  ServerEvents::HandleChallegeInfoCmd(slot, challege_info, cards);
}
void handleChallegeLogsCmd(int count, Records<SChallegeLog> logs) {
  ServerEvents::HandleChallegeLogsCmd(logs.First(count));
}
void handleChallegeTopCmd(int count, Records<SChallegeInfo> pchalleges) {
  ServerEvents::handleChallegeTopCmd(pchalleges.SkippingNull(count));
}

// The screens ask for the reward of a new best rank when they are ready to show it.
void handleChallegeSortCmd(int cur_sort, int old_sort, int new_sort_max, int win_count, int old_sort_max,
                           int reward_money, int challege_grade) {
  auto player = game_client_->player_;
  player->challege_sort_max_ = new_sort_max;
  player->challege_sort_ = cur_sort;
  // A negative value, such as -1, brings no old rank; the one already in the record stays.
  if (old_sort >= 0) player->challege_old_sort_ = old_sort;
  player->challege_win_count_ = win_count;
  player->challege_grade_ = challege_grade;
  // The last reward goes before the refresh, so that nothing set off by it finds a stale one. The
  // new reward is put in place only once it is complete.
  game_client_->challege_reward_ = nullptr;
  refreshUserPlayer();
  auto reward = New<ChallegeMaxReward>();
  // The reward compares with the former best rank, not with old_sort, the rank held just before.
  reward->old_sort_ = old_sort_max;
  reward->new_sort_ = cur_sort;
  reward->reward_money_ = reward_money;
  game_client_->challege_reward_ = reward;
}
void handleChallegeHistoryRankCmd(int old_grade, int new_grade, int old_sort, int new_sort, int old_sort_max,
                                  int reward_money) {
  ServerEvents::handleChallegeHistoryRankCmd(old_grade, new_grade, old_sort, new_sort, old_sort_max,
                                             reward_money);
}

void challegeCountChangeCmd(int left_count, int) {
  // Written first, because the event carries no number and listeners have to read it from the
  // record.
  game_client_->player_->challege_left_count_ = left_count;
  ServerEvents::resetChallegeCountCmd();
}
void challegeCoolDownChangeCmd(std::int64_t next_challege_time) {
  game_client_->player_->next_challege_time_ = next_challege_time;
  ServerEvents::clearChallegeCoolDownCmd();
}
void challegeRefreshCoolDownCmd(int) {
  ServerEvents::clearChallegeRefreshCoolDownCmd();
}
void ChallegeAchievedAwardCmd(int, std::uint8_t) {
  ServerEvents::ChallegeAchievedAwardCmd();
}

// --- Rankings.

void handleBillBoardTopCmd(int count, Records<SBillBoardData> billboard_info) {
  ServerEvents::handleBillBoardTop(billboard_info.SkippingNull(count));
}
void handlePvpSortInfoCmd(std::int64_t target_db_id, Records<SCardDisplayInfo> cards) {
  ServerEvents::handlePvpSortInfo(target_db_id, cards.SkippingNull(cards.Slots()));
}
void handleSetBillBoardSortCmd(int a_rank, int s_rank, int p_rank, int six_rank, int old_a_rank,
                               int old_s_rank, int old_p_rank, int old_six_rank) {
  auto player = game_client_->player_;
  player->player_ability_sort = a_rank;
  player->player_star_sort = s_rank;
  player->player_pvp_sort = p_rank;
  // This rank and old_six_rank are a pair, although their fields are named differently.
  player->player_fight_sort = six_rank;
  player->old_ability_sort = old_a_rank;
  player->old_star_sort = old_s_rank;
  player->old_pvp_sort = old_p_rank;
  player->old_six_fight_sort = old_six_rank;
}
void HandlePlayerSortChangeCmd(int type, int cur_rank, int) {
  // Types for which RankOf has no field change nothing here.
  if (auto rank = RankOf(type)) (*game_client_->player_).*rank = cur_rank;
}

// --- Duels.

void handleInitArenaSuccessCmd() {
  ServerEvents::handleInitArenaSuccess(true);
}
void handleSuccessMatchPvpCmd(int target_id, Ref<Locate_PlayerInfo_Pack> target_info,
                              std::uint8_t attack_flag) {
  ServerEvents::handleSuccessMatchPvp(target_id, Needed(target_info), attack_flag);
}
void handleRefreshArenaListCmd(std::uint8_t type, int t_size, int n_size, Records<SArena> top,
                               Records<SArena> near) {
  auto best = top.SkippingNull(t_size);
  ServerEvents::handleRefreshArenaList(type, best, near.SkippingNull(n_size));
}
void handleShowPvpPickListCmd(std::uint8_t ready_flag, int size, Records<SCardDisplayInfo> card_list) {
  ServerEvents::handleShowPvpPickList(card_list.WithNone(size), ready_flag);
}
void handleReportPvpCampScoreCmd(int size, List<int> camp_score) {
  auto scores = Map<int, int>::New();
  // The list is flat, with key and value in turn, and size counts the pairs: 1, 30, 2, 45 with a
  // size of 2 gives 30 for 1 and 45 for 2. It therefore needs twice as many entries as size says.
  for (int i = 0; i < size; ++i) scores.Add(camp_score[2 * i], camp_score[2 * i + 1]);
  ServerEvents::handleReportPvpCampScore(scores);
}
void handleGetPvpAiInfoCmd(int card_count, int dead_count, Records<SCardDisplayInfo> card_list,
                           List<int> dead_card) {
  constexpr int isDead = 0, isAlive = -1;
  // The dead are given by card_sid_, not by their place: with 7 in this list, a card whose sid is
  // 7 gets 0 and one that isn't listed gets -1.
  auto dead = FirstOf(dead_card, dead_count);
  auto cards = Map<Ref<SCardDisplayInfo>, int>::New();
  for (auto card : card_list.First(card_count))
    cards.Add(card, dead.Contains(card->card_sid_) ? isDead : isAlive);
  ServerEvents::handleGetPvpAiInfo(cards);
}
void handleShowPvpAiInfoCmd(std::uint8_t is_fight, Ref<SArenaAiInfo> ai_info) {
  ServerEvents::handleShowPvpAiInfo(ai_info, is_fight);
}
void handleShowPvpBoardListCmd(int user_pos, int pos, int list_size, Records<SArena> show_list) {
  ServerEvents::handleShowPvpBoardList(user_pos, pos, show_list.WithNone(list_size));
}
void handlePvpExRewardCmd(std::uint8_t drop_type, int size, Records<PlayerReward> rewards) {
  auto list = rewards.SkippingNull(size);
  // Counted after the empty slots are gone, so an array of nothing but nulls raises no event.
  if (list.Count() > 0) ServerEvents::handlePvpExReward(drop_type, list);
}

// --- Challenges to a duel: those sent, by player, and those received, by the time when they end.

void handleUpdatePvpApplyListCmd(List<std::int64_t> end_time, List<std::int64_t> db_id) {
  // A handle on the client's own map: clearing and filling it changes what the client holds.
  auto sent = game_client_->apply_pvp_list_;
  sent.Clear();
  // The first id that isn't positive ends the list: 8, 9, 0, 12 gives two entries, and 12 isn't
  // read. Each end time belongs to the id at the same place.
  for (int i = 0; i < SlotsOf(db_id) && db_id[i] > 0; ++i) sent.Add(db_id[i], end_time[i]);
}
void handleUpdatePvpReceiveListCmd(List<std::int64_t> end_time, Records<Locate_PlayerInfo_Pack> player_info) {
  auto received = game_client_->receive_pvp_list_;
  received.Clear();
  int next = 0;
  // Stops at the first null instead of skipping it. That keeps next in step with the players; a
  // skipped slot would give those after it the wrong end times.
  for (auto player : player_info.UntilNull(player_info.Slots())) received.Add(end_time[next++], player);
  ServerEvents::handleUpdatePvpReceiveList();
}
void handleResetApplyPvpSettingCmd(std::uint8_t apply_pvp_setting) {
  game_client_->player_->apply_pvp_setting_ = apply_pvp_setting;
  ServerEvents::handleResetApplyPvpSetting();
}

}  // namespace GameClientAdapter
