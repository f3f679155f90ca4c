// The player's friends, and the famous generals.
#include "abi/PveRecords.h"
#include "abi/SocialRecords.h"
#include "game/native/Client.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/events/HeroEvents.h"
#include "game/native/events/SocialEvents.h"

using namespace GameClient;

namespace {

using Friend = Ref<SPlayerFriendInfo>;

// Looks by name and gives the first match; a negative place means that there is none.
int PlaceOf(const List<Friend>& friends, const Text& name) {
  return friends.FindIndex([&](auto& one) { return one->name_ == name; });
}
void Remove(const List<Friend>& friends, std::int64_t player) {
  // Looks by id, not by name like PlaceOf. At most one entry goes, and an unknown id changes
  // nothing.
  int place = friends.FindIndex([=](auto& one) { return one->friend_db_id_ == player; });
  if (place >= 0) friends.RemoveAt(place);
}
void Sort(const List<Friend>& friends) {
  // The list is changed in place although it comes as a const reference: the const covers the
  // handle, not the entries, and the caller sees the new order.
  friends.Sort([](auto& a, auto& b) { return a->CompareTo(b); });
}

// The name decides which entry is meant. The new one takes the old place without sorting, and
// false says that the name isn't in the list and nothing was changed.
bool Replace(const List<Friend>& friends, const Friend& info) {
  int place = PlaceOf(friends, info->name_);
  if (place >= 0) friends[place] = info;
  return place >= 0;
}
void ReplaceOrAdd(const List<Friend>& friends, const Friend& info) {
  if (Replace(friends, info)) return;
  friends.Add(info);
  // Sorting is needed only after an addition; a replaced entry keeps its place.
  Sort(friends);
}

}  // namespace

namespace GameClientAdapter {

// --- Looking for players. After a success the next one found begins a new list.

void HandleSearchFriendResultCmd(int result) {
  // Only the flag is raised here. The former results stay until the next item comes, so a search
  // that finds nobody doesn't empty them.
  if (result != 0) game_client_->friend_sys_->search_flag_ = true;
}
void HandleSearchFriendItemCmd(Friend info) {
  auto system = game_client_->friend_sys_;
  // The exchange reads the flag and lowers it in one step: of three items after one result, the
  // first clears the list and the other two are added. An empty item uses up the flag as well.
  if (std::exchange(system->search_flag_, false)) system->searched_players_.Clear();
  // The name is the key, so a second player of the same name replaces the first.
  if (info) system->searched_players_.Set(info->name_, info);
}
void HandleSearchFriendsResultCmd(int count, Records<SPlayerFriendInfo> infos) {
  auto recommended = game_client_->friend_sys_->friend_recommends_;
  recommended.Clear();
  // The list was emptied just before and is filled again in place; empty records are left out, so
  // it can hold fewer than count.
  infos.SkippingNull(count, recommended);
  ServerEvents::HandleSearchFriendsResultCmd();
}

// --- Who asks to be a friend.

void HandleAddApplyInfoCmd(Friend info) {
  if (!info) return;
  game_client_->friend_sys_->friend_requests_.Add(info);
  ServerEvents::HandleAddApplyInfoCmd();
}
void HandleDelApplyInfoCmd(std::int64_t p_id) {
  Remove(game_client_->friend_sys_->friend_requests_, p_id);
  ServerEvents::HandleDelApplyInfoCmd();
}
void HandleDelAllApplyInfoCmd() {
  game_client_->friend_sys_->friend_requests_.Clear();
}

// --- Friends.

void HandleAddFriendInfoCmd(Friend info) {
  if (!info) return;
  auto system = game_client_->friend_sys_;
  system->friends_.Add(info);
  Sort(system->friends_);
  // Whoever has become a friend is no longer recommended. The place is looked up by name.
  int recommended = PlaceOf(system->friend_recommends_, info->name_);
  if (recommended >= 0) system->friend_recommends_.RemoveAt(recommended);
  ServerEvents::HandleAddFriendInfoCmd();
}
void HandleDelFriendInfoCmd(std::int64_t friend_id) {
  auto friends = game_client_->friend_sys_->friends_;
  // This is a second handle to the client's own list, so the removal takes effect there. No event
  // follows.
  Remove(friends, friend_id);
  Sort(friends);
}
void HandleUpdateFriendInfoCmd(Friend info) {
  if (!info) return;
  // An unknown friend isn't added here, yet the event still goes out with his name.
  Replace(game_client_->friend_sys_->friends_, info);
  ServerEvents::HandleUpdateFriendInfoCmd(info->name_);
}
void HandleUpdateRecentContactsCmd(Friend info) {
  if (!info) return;
  ReplaceOrAdd(game_client_->friend_sys_->recent_contacts_, info);
  ServerEvents::HandleUpdateRecentContactsCmd();
}
void HandleUpdateLumoFriendsCmd(Friend info) {
  if (!info) return;
  ReplaceOrAdd(game_client_->friend_sys_->lumo_friends_, info);
  // The list is up to date in any case; receivers are told only when the record asks for it with a
  // 1.
  if (info->need_refresh == 1) ServerEvents::HandleUpdateLumoFriendsCmd();
}
void HandleReceieveAllPowerCmd(int state, int type) {
  // The event takes the type first and the state second, the other way round than this callback.
  // Both are int, so the compiler wouldn't notice a mix-up.
  ServerEvents::HandleReceieveAllPowerCmd(type, state);
}

// --- Famous generals.

void HandleGeneralUpdateInfoCmd(Ref<General> info) {
  if (!info) return;
  auto generals = game_client_->general_sys_->m_sGenerals;
  // m_usGeneral is the key: a known general is replaced in his place, a new one goes to the end.
  int place = generals.FindIndex([&](auto& general) { return general->m_usGeneral == info->m_usGeneral; });
  if (place >= 0) {
    generals[place] = info;
  } else {
    generals.Add(info);
  }
  ServerEvents::HandleGeneralUpdateInfoCmd(info->m_usGeneral);
}
void HandleRefreshGeneralCmd(int nSize, Records<General> info) {
  auto generals = game_client_->general_sys_->m_sGenerals;
  // The whole list is replaced, so generals that the answer doesn't name are gone afterwards.
  generals.Clear();
  info.First(nSize, generals);
  ServerEvents::HandleRefreshGeneralCmd(nSize);
}

}  // namespace GameClientAdapter
