// WishTreeSys: the wishing trees of the player and of friends. Wishes bring seeds; a full tree is shaken by
// its owner. The farm opens and closes its screen.
#pragma once

#include "abi/RecordNames.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"

class WishTreeUI;

class WishTreeSys : public ServerListener, public Single<WishTreeSys> {
 public:
  WishTreeSys();
  void Destroy() override;

  Text GetWishTreeStatue() const;  // why it is closed; "" when it is open

  // What the farm shows of it: the tree's effects, wishes that were made, the hint over the tree (kind and
  // whether there is any), and the seeds.
  void GetTreeFxuAction(Callback<> treeFxu, Callback<bool> wishingFxu, Callback<List<Text>> wishLogs,
                        Callback<int, bool> wishHint, Callback<> refreshSeeds);

  // The owner's number; 0 for the player's own tree.
  void Enter(std::int64_t playerId);
  void ShowPanel(bool show);
  void Exit();  // the farm is left

  void RefreshMyHint(std::int64_t playerId);  // whose tree is on view from now on, wherever the farm shows it

  void OnClickWish();
  void OnClickWishAll();
  void OnClickGoHome();

 private:
  void handleWishingTreeInfo(std::int64_t id, Ref<GameClient::HomeLandWishTreeInfo> tree);
  void handleDoWishingTree(std::int32_t result);
  void handleDoWishingTreeRewards(std::int32_t type, List<Ref<GameClient::PlayerReward>> rewards);
  void HandleRefreshFarmCmd(std::int32_t owner);
  void bubbleState(const GameClient::HomeLandWishTreeInfo& tree);

  Ref<WishTreeUI> m_ui;
  std::int64_t m_curPlayerId = 0;  // whose tree is on view
  Callback<> m_showTreeFxu, m_refreshSeedUi;
  Callback<bool> m_wishingFxu;
  Callback<int, bool> m_hintBack;
  bool m_isDouble = false;  // the next rewards
};
