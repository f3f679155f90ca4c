/*
 * Links the farm, the screen of the tree and the server. The farm first hands over its callbacks,
 * then enters a tree; the request carries the owner's number, and the answer refreshes both the
 * screen and the hint over the tree. Wishes and rewards go out as commands as well, and their
 * results come back through the server events. The number of the tree on view is shared by all of
 * this and decides which answers count.
 */
#include "game/minigames/wishtree/WishTreeSys.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/MinigameRecords.h"
#include "abi/MinigameResults.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "game/core/VornCore.h"
#include "game/minigames/farm/FarmOpening.h"
#include "game/minigames/wishtree/WishTreeUI.h"
#include "game/native/config/ClientData.h"
#include "game/native/events/MiniGameEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/events/SocialEvents.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"

using namespace GameClient;

WishTreeSys::WishTreeSys() {
  On(ServerEvents::handleWishingTreeInfo, &WishTreeSys::handleWishingTreeInfo);
  On(ServerEvents::handleDoWishingTree, &WishTreeSys::handleDoWishingTree);
  On(ServerEvents::handleDoWishingTreeRewards, &WishTreeSys::handleDoWishingTreeRewards);
  On(ServerEvents::HandleRefreshFarmCmd, &WishTreeSys::HandleRefreshFarmCmd);
}

void WishTreeSys::Destroy() {
  ServerListener::Destroy();
  Exit();
}

Text WishTreeSys::GetWishTreeStatue() const {
  return WhyClosed(ELimitSystemType_WishTree, true);
}

// Has to be called before Enter, because the screen is given the wishing effect when it is built.
// Exit clears these callbacks, so a new visit must hand them over again.
void WishTreeSys::GetTreeFxuAction(Callback<> treeFxu, Callback<bool> wishingFxu, Callback<List<Text>>,
                                   Callback<int, bool> wishHint, Callback<> refreshSeeds) {
  m_showTreeFxu = treeFxu;
  m_wishingFxu = wishingFxu;
  m_hintBack = wishHint;
  m_refreshSeedUi = refreshSeeds;
}

// --- Coming and going.

void WishTreeSys::Enter(std::int64_t playerId) {
  // A closed tree is refused silently; the reason is available from GetWishTreeStatue.
  if (!GetWishTreeStatue().IsEmpty()) return;
  // One screen serves all trees until Exit: going to a friend's tree refills it instead of
  // building another.
  if (!m_ui) m_ui = New<WishTreeUI>(Callback<>{this, &WishTreeSys::OnClickWish}, m_wishingFxu);
  RefreshMyHint(playerId);
  ShowPanel(true);
}

void WishTreeSys::ShowPanel(bool show) {
  if (m_ui) m_ui->Enable(show);
}

void WishTreeSys::Exit() {
  // The member is emptied before the screen is destroyed, so nothing called meanwhile can reach it
  // through here.
  if (auto ui = std::exchange(m_ui, nullptr)) ui->Destroy();
  m_showTreeFxu = m_refreshSeedUi = nullptr;
  m_wishingFxu = nullptr;
  m_hintBack = nullptr;
  m_isDouble = false;
  m_curPlayerId = 0;
}

void WishTreeSys::RefreshMyHint(std::int64_t playerId) {
  // Stored before the request goes out, because handleWishingTreeInfo compares the answer with it.
  m_curPlayerId = playerId;
  VornCore::HandleGMCmd(Str("getWishingTreeInfo ", playerId));
}

void WishTreeSys::OnClickGoHome() {
  RefreshMyHint(0);
}

// --- Wishing.

void WishTreeSys::OnClickWish() {
  VornCore::HandleGMCmd(Str("doWishingTreeReward ", m_curPlayerId));
}

void WishTreeSys::OnClickWishAll() {
  constexpr int noneLeft = 3393, noFriends = 3394;
  auto own = game_client_->m_homeWishTreeInfo;
  auto friends = game_client_->friend_sys_;
  if (!own || !friends) return;
  // The daily limit is checked before the friends, so a player with neither wishes nor friends
  // hears about the wishes.
  if (own->player_wish_count >= static_cast<int>(getGlobalVar("GV_WishingTreeDailyCount")))
    return Toast(noneLeft);
  friends->friends_.Count() ? VornCore::HandleGMCmd("oneKeyWishingTree") : Toast(noFriends);
}

// --- What the server tells.

void WishTreeSys::handleWishingTreeInfo(std::int64_t id, Ref<HomeLandWishTreeInfo> tree) {
  // An answer for a tree that is no longer on view is dropped.
  if (id != m_curPlayerId) return;
  // Switched off before the refresh, which switches it on again for the player's own full tree.
  m_wishingFxu(false);
  if (m_ui) m_ui->RefreshSecenes(tree, id);
  bubbleState(*tree);
}

// A wish can be made there, or the tree can be shaken.
void WishTreeSys::bubbleState(const HomeLandWishTreeInfo& tree) {
  // The values are passed on as the kind of hint, so their order matters to the receiver.
  enum { Nothing, Pray, Gain };
  int hint = Nothing;
  if (m_curPlayerId) {
    // Looks for the player among those who wished at the friend's tree. With no entry and 4 of 10
    // wishes the hint is Pray; with 10 of 10 it is Nothing.
    bool waits = tree.player_id_to_time_map.Find(game_client_->player_->playerID_, 0) > 0;
    if (tree.home_wish_stat != WishTreeResult::IsHarvested && !waits &&
        tree.home_cur_wish_count < tree.home_max_count)
      hint = Pray;
  } else if (tree.player_wish_time == 0) {
    hint = tree.home_wish_stat == WishTreeResult::IsFull        ? Gain
           : tree.home_wish_stat == WishTreeResult::TakesWishes ? Pray
                                                                : Nothing;
  }
  m_hintBack(hint, hint != Nothing);
}

void WishTreeSys::handleDoWishingTree(std::int32_t result) {
  constexpr int heard = 3390, unheard = 3391;
  if (result == WishTreeResult::Unheard) Toast(unheard);
  if (result != WishTreeResult::Heard) return;
  Toast(heard);
  m_showTreeFxu();
  m_wishingFxu(false);
}

void WishTreeSys::handleDoWishingTreeRewards(std::int32_t type, List<Ref<PlayerReward>> rewards) {
  constexpr int noTree = 3392;
  if (!rewards.Count() && type == WishTreeResult::OfAll) return Toast(noTree);
  // Read and cleared in one step, so the mark counts for a single showing of rewards.
  bool isDouble = std::exchange(m_isDouble, false);
  if (rewards.Count())
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false, nullptr, "Plan1", isDouble);
  m_refreshSeedUi();
  if (type == WishTreeResult::OfFriend || type == WishTreeResult::OfAll)
    VornCore::HandleGMCmd("requestFriendWishStat ");
  // Wishing everywhere can change the tree on view too, so it is asked for again.
  if (type == WishTreeResult::OfAll) RefreshMyHint(m_curPlayerId);
  if (type == WishTreeResult::Own) m_showTreeFxu();
}

void WishTreeSys::HandleRefreshFarmCmd(std::int32_t owner) {
  // A negative number marks the next rewards as double; 0 and above leave the mark as it is.
  if (owner < 0) m_isDouble = true;
}
