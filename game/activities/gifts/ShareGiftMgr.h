// ShareGiftMgr: the welfare page of a gift for telling others of the game.
#pragma once

#include "abi/ActivityResults.h"
#include "abi/EnumNames.h"
#include "game/activities/common/RewardIcons.h"
#include "game/activities/hub/ActivityMixServerData.h"
#include "game/activities/hub/NoticePage.h"
#include "game/core/TheOne.h"

// The state drives both the hub's question, HaveReward, and the button that Draw shows.
class ShareGiftMgr : public NoticePage, public Single<ShareGiftMgr> {
 public:
  ShareGiftMgr();

  // The type is ignored, since this page holds the state of a single gift.
  bool HaveReward(ActivityType) override { return m_state == RewardState::Reached; }
  void Enter(ActivityType type) override;

 private:
  using Rewards = List<Ref<GameClient::PlayerReward>>;

  void Build() override;
  void Draw() override;
  void OnClickGoBtn() override;  // shares it
  // The rewards passed here are not used; the page reads them from the config row of the activity.
  void OnStatus(std::int32_t activity, bool isOpen, std::int64_t begin, std::int64_t end,
                std::int64_t secondsLeft, Rewards rewards, std::int32_t state);
  void OnReward(std::int32_t state);
  void SetState(int state);

  // Key of the config row, 0 until OnStatus brings one.
  int m_id = 0;
  RewardState::Code m_state = RewardState::Open;
  RewardIcons m_rewards;
};
