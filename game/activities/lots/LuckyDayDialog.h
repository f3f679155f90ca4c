// LuckyDayDialog: the welfare pages of lucky days. Once a day the player mixes eight cards, which then lie
// face down, and turns over one; what is on it is the server's affair.
#pragma once

#include "abi/EnumNames.h"
#include "engine/scene/Task.h"
#include "game/activities/common/RewardIcons.h"
#include "game/activities/hub/WelfarePage.h"
#include "game/core/TheOne.h"
#include "game/ui/Suspense.h"

class LuckDayRewardItemUI : public Shared {
 public:
  explicit LuckDayRewardItemUI(Ref<GameObject> card);
  void Show(const Ref<GameClient::PlayerReward>& reward);
  void Lie(bool faceUp, bool isWon = false);
  Ref<GameObject> Object() const { return m_card; }
  bool IsFaceUp() const;

 private:
  Ref<GameObject> m_card;
  RewardIcons m_reward;
};

class LuckyDayDialog : public WelfarePage, public Single<LuckyDayDialog> {
 public:
  LuckyDayDialog();

  void SendRequestLuckStatusCmd();  // after each login
  bool Opened(ActivityType type) override;
  bool HaveReward(ActivityType type) override;  // nothing was drawn today
  void Enter(ActivityType type) override;
  void Close() override;

 private:
  enum class Stage { FaceUp, Moving, Mixed, Chosen };

  void Build() override;
  void Draw() override;
  Task Turn(std::vector<int> cards, bool faceUp);
  void OnWashBtn();
  Task MixCards();
  void OnClickCell(int card);
  Task Reveal();
  void handleRefreshLuckActivity();
  void handleSetLuckActivityOpenFlag(std::int32_t type, std::uint8_t isOpen);

  Map<int, bool> m_open = m_open.New();  // by type
  std::vector<Ref<LuckDayRewardItemUI>> m_cards;
  Stage m_stage = Stage::FaceUp;
  int m_chosen = -1;
  Suspense m_suspense;  // until the card has turned
};
