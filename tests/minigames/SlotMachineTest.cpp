// The family's slot machine: its turns, what spins again, and the reward.
#include "abi/PlayerRecords.h"
#include "game/login/LoginType.h"
#include "game/minigames/slots/SlotsSys.h"
#include "game/native/Client.h"
#include "game/ui/pubmethod/Navigation.h"
#include "tests/Play.h"

namespace {

class SlotMachine : public Play {
 protected:
  SlotMachine() {
    for (const char* command : {"level 30", "coin 0", "money 30", "family 800003"}) Do(command);
    Open(ESubSys::Slots);
  }
  // Until the reels stand still.
  void Spin(const char* button, int hits) {
    Do(Str("slothits ", hits));
    Tap(button);
    When([&] { return Shown("EnterLater"); });
    Wait(0.7);  // and the next reset is sold
  }
};

TEST_F(SlotMachine, HoldsWhatHitAndGivesTheRewardOnce) {
  EXPECT_EQ(Text("NumberLabel"), "5");
  EXPECT_TRUE(SlotsSys::ChekShowRedTips());
  Spin("Btn_Enter", 2);
  EXPECT_EQ(Text("NumberLabel"), "4");
  Spin("Btn_Reset", 0);  // what has hit stays
  EXPECT_TRUE(Shown("Btn_Reset/resetLabel"));

  Open(ESubSys::LOBBY);
  Open(ESubSys::Slots);
  EXPECT_TRUE(Shown("EnterLater")) << "the turn is still open";
  Do("playSlot");
  EXPECT_EQ(Text("NumberLabel"), "4") << "it isn't begun twice";

  Spin("Btn_Reset", 3);
  Spin("Btn_Reset", 4);
  EXPECT_EQ(Text("Btn_Reset/CoinLabel"), "20");
  Do("slothits 5");
  Tap("Btn_Reset");
  Tap("Btn_Reset");  // too soon to mean the next one
  EXPECT_FALSE(Shown("TipWindowDialog"));
  EXPECT_EQ(core->player_->money_, 10);
  Wait(0.7);
  Tap("Btn_Reset");  // too dear now
  EXPECT_EQ(core->player_->money_, 10);
  EXPECT_TRUE(Shown("TipWindowDialog"));

  Do("rewardSlot");
  EXPECT_EQ(core->player_->coin_, 80000);
  Do("rewardSlot");
  EXPECT_EQ(core->player_->coin_, 80000);
}

TEST_F(SlotMachine, WhoResetsQuicklyPaysNothingUnread) {
  Spin("Btn_Enter", 0);
  while (Shown("Btn_Reset/resetLabel")) Tap("Btn_Reset");
  GoOnTouching(1, 0.1);
  EXPECT_EQ(core->player_->money_, 30);
  Wait(0.7);
  Tap("Btn_Reset");
  EXPECT_EQ(core->player_->money_, 10);
}

// He touches what was free, however long the price has stood there.
TEST_F(SlotMachine, WhoGoesOnResettingPaysNothing) {
  Spin("Btn_Enter", 0);
  while (Shown("Btn_Reset/resetLabel")) Tap("Btn_Reset");
  GoOnTouching(10, 0.3);
  EXPECT_EQ(core->player_->money_, 30);
  Wait(0.4);
  Tap("Btn_Reset");
  EXPECT_EQ(core->player_->money_, 10);
}

TEST_F(SlotMachine, EndsWithTheDaysTurns) {
  for (int turn = 0; turn < 5; ++turn) {
    Spin("Btn_Enter", 6);
    Tap("Btn_Reset");
    EXPECT_EQ(Toasts().Last(), "すべて当たりです。報酬を受け取りましょう");
    Tap("Btn_GetReward");
    When([&] { return Shown("RewardBoxDialog/Button_Confirm"); });
    Tap("RewardBoxDialog/Button_Confirm");
    Wait(0.5);
  }
  EXPECT_EQ(core->player_->coin_, 500000);
  EXPECT_FALSE(SlotsSys::ChekShowRedTips());
  Tap("Btn_Enter");
  EXPECT_EQ(Toasts().Last(), "本日の回数を使い切りました");
  Do("date 2026-03-10 12:00");
  Spin("Btn_Enter", 0);
}

// The last turn of the day can still be ended by who was thrown out meanwhile.
TEST_F(SlotMachine, AnOpenTurnIsThereAfterALogin) {
  for (int turn = 0; turn < 4; ++turn) {
    Do("playSlot");
    Do("rewardSlot");
  }
  Spin("Btn_Enter", 6);
  EXPECT_EQ(Text("NumberLabel"), "0");
  double coins = core->player_->coin_;
  PubMethod::ToLoginCall(LoginType::ReLogin);
  When([&] { return Shown("EnterGameBox/Btn_EnterGame"); });
  Tap("EnterGameBox/Btn_EnterGame");
  When([&] { return core->CurSubSys() == ESubSys::LOBBY; });
  Open(ESubSys::Slots);
  EXPECT_EQ(Text("NumberLabel"), "1");
  Spin("Btn_Enter", 0);
  EXPECT_EQ(Text("NumberLabel"), "0");
  Do("rewardSlot");
  EXPECT_EQ(core->player_->coin_ - coins, 100000);
}

}  // namespace
