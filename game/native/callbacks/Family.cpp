// The player's family: who belongs to it, what it is about, and its activities.
#include "abi/CommonRecords.h"
#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyResults.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/PveRecords.h"
#include "game/native/Client.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/events/FamilyEvents.h"

using namespace GameClient;

namespace GameClientAdapter {

// --- The family and the player as its member.

void handleFamilyPlayerInfoRspCmd(int ret, int self_flag, Ref<SFamilyPlayer_Pack> info,
                                  Ref<SFamilyPlayer_Active> active) {
  // Without the member's record its active part is dropped too, so neither the client nor a
  // receiver gets the second without the first.
  if (!info) active = nullptr;
  // From 1 on the answer is about the player himself and replaces what the client keeps, even with
  // null. Below 1 it is about somebody else and is only passed on.
  if (self_flag >= 1) {
    game_client_->family_player_active_ = active;
    game_client_->family_player_ = info;
  }
  ServerEvents::handleFamilyPlayerInfoRsp(ret, self_flag, info, active);
}

void handleFamilyFamilyInfoRspCmd(int ret, Ref<SFamily_FamilyInfo_Pack> info, Ref<SFamily_Active> active) {
  // An answer without a family leaves the stored one alone; receivers learn of it through ret and
  // the two nulls.
  if (!info) return ServerEvents::handleFamilyFamilyInfoRsp(ret, nullptr, nullptr);
  auto me = game_client_->family_player_;
  // Families of others can be looked at too. Only the one whose id matches the player's own member
  // record is kept, so that record has to be there before the family can be stored.
  if (me && me->family_id_ == info->family_id_) {
    game_client_->family_data_ = info;
    game_client_->family_active_ = active;
  }
  ServerEvents::handleFamilyFamilyInfoRsp(ret, info, active);
}
void handleFreshFamily(Ref<SFamily_FamilyInfo_Pack> family) {
  // Only replaces the stored record; no event follows.
  game_client_->family_data_ = Needed(family);
}

// What was never saved is no news.
void handleFamilyActiveDataCmd(Ref<SFamily_Active> family, Ref<SFamilyPlayer_Active> player) {
  if (family && family->last_save_ > 0) {
    // The level of the main building is also the level of the family. A level of 0 leaves lev_ as
    // it was.
    int level = family->GetBuildLev(enum_family_build_main);
    if (level > 0 && game_client_->family_data_) game_client_->family_data_->lev_ = level;
    game_client_->family_active_ = family;
  }
  if (player && player->last_save_ > 0) game_client_->family_player_active_ = player;
  // Goes out even if neither part was taken over, so receivers can't conclude from it that
  // something changed.
  ServerEvents::handleFamilyActiveData();
}

void HandleFamilyCoinChangeCmd(int family_coin, int weekly_coin, int history_coin) {
  auto coins = static_cast<float>(family_coin);
  // The same amount is kept in two places, the player's record and his member record, and both
  // must change together. The weekly and the total amounts exist only in the member record.
  game_client_->player_->family_contrib_ = coins;
  auto member = game_client_->family_player_;
  member->family_contrib_ = coins;
  member->family_contrib_weekly_ = static_cast<float>(weekly_coin);
  member->family_contrib_history_ = static_cast<float>(history_coin);
}

void handleFamilySetIconRsp(int, int icon) {
  if (auto family = game_client_->family_data_) family->icon_ = icon;
}
void handleFamilySetNoticeRspCmd(int ret, Text notice) {
  // Without a stored family there is nothing to change, but the receivers still get the result.
  if (auto family = game_client_->family_data_) family->notice_ = notice;
  ServerEvents::handleFamilySetNoticeRsp(ret);
}
void handleFamilySetNameRspCmd(int ret, Text name) {
  if (auto family = game_client_->family_data_) family->family_name_ = name;
  ServerEvents::handleFamilySetNameRsp(ret);
}

void handleFamilyLeaderChangeRsp(int ret, std::int64_t old_leader, std::int64_t new_leader) {
  auto member = game_client_->family_player_;
  // Only the player's own rank is kept here. If he was the leader he falls to the base rank, if he
  // is the new one he rises to leader, and a change between two others alters nothing.
  if (ret == FamilyResult::Done && member->player_id_ == old_leader) {
    member->rank_ = ToInt(FamilyMemberLevel::RankBase);
  } else if (ret == FamilyResult::Done && member->player_id_ == new_leader) {
    member->rank_ = ToInt(FamilyMemberLevel::RankLeader);
  }
}

// --- Leaving it, willingly or not.

void handleFamilyLeaveRspCmd(int ret) {
  ServerEvents::handleFamilyLeaveRsp(ret);  // its receivers still see the family
  auto client = game_client_;
  // After a failure, or without a member record, the family stays as it is.
  if (ret != FamilyResult::Done || !client->family_player_) return;
  // An id of 0 stands for no family. It also keeps a late answer about the family just left from
  // being stored again, since handleFamilyFamilyInfoRspCmd compares the ids.
  client->family_player_->family_id_ = 0;
  client->family_members_ = nullptr;
  client->family_data_ = nullptr;
  // The two lists are emptied, not set to null like the records, so they can be filled again
  // without being made anew.
  client->family_chests.Clear();
  client->family_robbers.Clear();
  client->family_pray_ = nullptr;
}

void handleFamilyDismissMembersRspCmd(int ret, int count, List<std::int64_t> players) {
  auto client = game_client_;
  auto dismissed = List<std::int64_t>::New();
  for (int i = 0; i < count; ++i) {
    // Each id goes into the list for the event, but the family is forgotten only if the player's
    // own id is among them.
    dismissed.Add(players[i]);
    if (!client->family_player_ || client->family_player_->player_id_ != players[i]) continue;
    client->family_player_->family_id_ = 0;
    client->family_pray_ = nullptr;
    // The exchange moves the record to family_data_old_ and leaves null in its place. The event
    // comes after the loop, unlike when leaving, so receivers that need the family must look at
    // the old record.
    client->family_data_old_ = std::exchange(client->family_data_, nullptr);
    client->family_members_ = nullptr;
  }
  ServerEvents::handleFamilyDismissMembersRsp(ret, dismissed);
}

// --- Members, families and what they write.

void handleFamilyBrowseMembersRspCmd(int ret, int ver, int count, Records<SFamilyPlayer_Pack> players) {
  auto members = players.First(count);
  // Members of other families can be browsed too; such a list goes to the receivers but must not
  // replace the player's own.
  if (IsMyFamilyMembers(members)) game_client_->family_members_ = members;
  ServerEvents::handleFamilyBrowseMembersRsp(ret, ver, members);
}
void handleFamilyBrowseJoinAppliesRspCmd(int ret, int count, Records<SFamilyPlayer_Pack> players) {
  ServerEvents::handleFamilyBrowseJoinAppliesRsp(ret, players.First(count));
}
void handleFamilyImpeachmentRspCmd(int ret, int val, int count, Records<SFamily_Impeachment_Member> members) {
  ServerEvents::handleFamilyImpeachmentRsp(ret, val, members.WithNone(count));
}
void handleFamilyBrowseLogRspCmd(int ret, int ver, int count, Records<SFamily_Log_Pack> logs) {
  ServerEvents::handleFamilyBrowseLogRsp(ret, ver, logs.First(count));
}
void handleBrowseFamiliesRspCmd(int ret, int total, int count, Records<SFamily_FamilyBase> families) {
  ServerEvents::handleBrowseFamiliesRsp(ret, total, families.First(count));
}
void handleSearchFamilyRsp(int ret, Records<SFamily_FamilyBase> families) {
  // The answer carries no count: after a success there is one family, otherwise none is read and
  // the receivers get an empty list.
  ServerEvents::handleSearchFamilyRsp(ret, families.First(ret == FamilyResult::Done ? 1 : 0));
}
void handleFamilyMyAppliesRspCmd(int ret, int count, List<std::int64_t> families) {
  ServerEvents::handleFamilyMyAppliesRsp(ret, FirstOf(families, count));
}

// The last three invitations wait for an answer.
void handleFamilyInviteJoinRequest(Ref<SFamilyPlayer_Pack> invite, Ref<SFamily_FamilyInfo_Pack> family) {
  constexpr int most = 3;
  auto invitation = New<FamilyInviteDef>(Needed(invite), Needed(family));
  auto& waiting = game_client_->family_invite_queue_;
  // With three waiting, the oldest is dropped before the new one enters: A, B, C and then D leaves
  // B, C, D. Nobody is told of the dropped one.
  if (waiting.Count() >= most) waiting.Dequeue();
  waiting.Enqueue(invitation);
}

// --- Prayers and salaries.

void handleFamilyActiveOrderCmd(int, Records<FamilyActiveOrder> orders) {  // only one is ever told
  ServerEvents::handleFamilyActiveOrder(orders.WithNone(1));
}
void handleFamilyPrayActiveCmd(Ref<FamilyPray_Active> pray, Ref<SFamily_Active> active) {
  // Both parts are stored as they come, null included, and no event follows.
  game_client_->family_pray_ = pray;
  game_client_->family_active_ = active;
}
void handleFamilyEnterPrayRsp(int, Ref<FamilyPray_Active> pray) {
  game_client_->family_pray_ = pray;
}
void handleFamilyPrayLogCmd(std::int64_t prayer_id, Text prayer_name, int pray_count, int reward_count,
                            Records<PlayerReward> rewards, Ref<FamilyPray_Active> pray) {
  // A log entry without the state of the prayer keeps the stored one, whereas the two methods
  // above store even a null.
  if (pray) game_client_->family_pray_ = pray;
  ServerEvents::handleFamilyPrayLog(prayer_id, prayer_name, pray_count, rewards.WithNone(reward_count));
}
void handleFamilyPrayAwardRspCmd(int ret, int count, Records<PlayerReward> rewards) {
  // The count holds only after a success; with any other result no record is read.
  ServerEvents::handleFamilyPrayAwardRsp(ret, rewards.WithNone(ret == FamilyResult::Done ? count : 0));
}
void handleFamilyPlayerActiveSetCmd(Ref<Family_PlayerActiveSet> settings) {
  // An answer without settings leaves the earlier ones in force.
  if (settings) game_client_->family_player_activeset_ = settings;
}
void handleFamilyObtainSalaryRsp(int ret, int) {
  if (ret == FamilyResult::Done) {
    // The client books the payment itself: nothing is left to collect, and the flag says that it
    // was collected. The active record of the player must have arrived before.
    game_client_->family_player_active_->salary_ = 0;
    game_client_->family_player_active_->get_salary_ = 1;
  }
}

// --- Blessings, chests and robbers.

void handleFamilyStartBless(int pro_id, int lev, int bless_type, int fight_ability, int size,
                            Records<SCardDisplayInfo> display_infos) {
  ServerEvents::handleFamilyStartBless(pro_id, lev, bless_type, fight_ability, display_infos.WithNone(size));
}
void handleFamilyBlesssPlayerInfoRspCmd(int ret, int chests_count, List<int> opened, int wash_count,
                                        int fix_count, int plating_count, bool cur_have_chest) {
  // The list is cut to chests_count and then carries its own length, so the count isn't passed on.
  ServerEvents::handleFamilyBlesssPlayerInfoRspCmd(ret, FirstOf(opened, chests_count), wash_count, fix_count,
                                                   plating_count, cur_have_chest);
}
void handleFamilyChestRewardRspCmd(int ret, int rewardCount, Records<PlayerReward> rewards) {
  ServerEvents::handleFamilyChestRewardRspCmd(ret, rewards.WithNone(rewardCount));
}
void handleFamilyFreshChestsRspCmd(int len, Records<SFamily_ChestInfo> chests) {
  // The same list is emptied and filled again, not replaced; without the emptying, chests of the
  // last answer would stay among the new ones.
  game_client_->family_chests.Clear();
  chests.First(len, game_client_->family_chests);
  // The event has no arguments: receivers read family_chests, which must be complete by now.
  ServerEvents::handleFamilyFreshChestsRspCmd();
}
void handleDonateChest(int ret, int size, Records<PlayerReward> rewards) {
  ServerEvents::handleDonateChest(ret, size, rewards.WithNone(size));
}
void handleDonateChestInfo(int ret, int max_value, int cur_value, int chest_value_size, List<int> chest_value,
                           int reward_counts_size, List<int> reward_counts, int rewards_size,
                           Records<PlayerReward> rewards) {
  // Three lists arrive, each with its own length, and each must be cut by its own: the sizes
  // needn't be equal.
  ServerEvents::handleDonateChestInfo(
      ret, max_value, cur_value, chest_value_size, FirstOf(chest_value, chest_value_size), reward_counts_size,
      FirstOf(reward_counts, reward_counts_size), rewards_size, rewards.WithNone(rewards_size));
}
void handleRobberInfo(int active_open, int group, int size, Records<SFamily_RobberInfo> infos) {
  auto robbers = infos.WithNone(size);
  // Stored before the event, so a receiver finds the same robbers in the client as in its
  // arguments.
  game_client_->family_robbers = robbers;
  ServerEvents::handleRobberInfoRspCmd(active_open, group, size, robbers);
}

}  // namespace GameClientAdapter
