// The scene that the player is in, with the players there and the time left on its nodes.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Map.h"

class GameScene : public Shared {
 public:
  void updateGameScene(double dsec);

  Ref<GameClient::SSceneData> scene_data_;
  Map<int, Ref<GameClient::SceneNodeInfo>> nodes_ = nodes_.New();
  Map<int, Ref<GameClient::SGamePlayer>> players_ = players_.New();
  Ref<GameClient::FieldReward> delay_reward_;
};
