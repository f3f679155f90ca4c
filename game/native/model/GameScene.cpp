/*
 * Counts down the seconds left on each node that isn't paused, stopping at 0.
 */
#include "game/native/model/GameScene.h"

#include "abi/BattleRecords.h"

void GameScene::updateGameScene(double dsec) {
  for (auto [id, node] : nodes_) {
    if (!node->pause_flag_) node->left_sec_ = std::max(0.f, node->left_sec_ - static_cast<float>(dsec));
  }
}
