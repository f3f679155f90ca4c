// The travel game, against the offline game's board.
#include "abi/PlayerRecords.h"
#include "clientdll/raise/Activity.h"
#include "engine/scene/World.h"
#include "engine/ui/BoxCollider2D.h"
#include "game/config/PreserveSetting.h"
#include "game/minigames/travel/TravelInChinaSys.h"
#include "game/native/Client.h"
#include "tests/Play.h"

using namespace GameClient;

namespace {

// Plays the travel game on its board, with commands that put player and pursuer where a test needs
// them. Enter opens the board and waits until the dice can be thrown; ThrowOnce throws and waits
// until the turn is over, closing rewards on the way. The throw button serves as the sign for
// both, since it is disabled while a turn runs. Most tests go back to the lobby before they set up
// the next position and enter again.
class Travel : public Play {
 protected:
  Travel() {
    Do("level 40");
    Do("coin 100000");
    Do("money 500");
  }
  void Enter() {
    Open(ESubSys::TravelChina);
    When([this] { return Shown("TravelInChinaPanel") && CanThrow(); });
  }
  // Looks the button up each time, since it goes and comes with the board; without one the answer
  // is no.
  static bool CanThrow() {
    auto button = World::FindActive("Button_ThrowDice");
    return button && button->Get<BoxCollider2D>()->IsEnabled();
  }
  // Whatever it brings is closed.
  void CloseRewards() {
    for (const char* dialog : {"RewardBoxDialog", "UnRewordBoxDialog"}) {
      if (Shown(dialog)) Tap(Str(dialog, "/Button_Confirm").View());
    }
  }
  void ThrowOnce() {
    Tap("Button_ThrowDice");
    EXPECT_FALSE(CanThrow());
    // A result box ends the wait too, because the button stays disabled until the player has
    // answered it. Rewards are closed within the condition, as they may open at any moment of the
    // turn.
    When([this] {
      CloseRewards();
      return CanThrow() || Shown("ResultFailBox") || Shown("ResultWinBox");
    });
  }
};

TEST_F(Travel, GoesOnAsOftenAsADayAllows) {
  EXPECT_TRUE(TravelInChinaSys::GetInstance()->IsRed());
  Enter();
  // Three throws a day: the label counts 2, 1, 0.
  for (int left = 2; left >= 0; --left) {
    ThrowOnce();
    EXPECT_EQ(Text("Label_PlayPoint"), Str(left));
  }
  EXPECT_FALSE(TravelInChinaSys::GetInstance()->IsRed());
  Tap("Button_ThrowDice");
  EXPECT_TRUE(Toasts().Contains("さいころを振れる回数がありません"));
  // The refused throw must not leave the button disabled.
  EXPECT_TRUE(CanThrow());
  Do("date 2026-03-05 00:00");
  // The new day reaches the board while it is open.
  When([this] { return Text("Label_PlayPoint") == "3"; });
  EXPECT_TRUE(TravelInChinaSys::GetInstance()->IsRed());
  Tap("Button_Back");
  When([this] { return Shown("LobbySystem"); });
  EXPECT_FALSE(Shown("TravelInChinaPanel"));

  // The dot follows from afar, too.
  Do("travel 2");
  // Thrown by command from the lobby, with no board to bring the dot up to date.
  for (int throws = 0; throws < 3; ++throws) Do("rollTravelChinaDice 1 0");
  When([] { return !TravelInChinaSys::GetInstance()->IsRed(); });
  Do("date 2026-03-06 00:00");
  When([] { return TravelInChinaSys::GetInstance()->IsRed(); });
}

// Who is caught pays, and is left alone for two throws, or begins anew.
TEST_F(Travel, ThePursuerIsPaidOrWins) {
  for (bool pays : {false, true}) {
    Do("travel 12 12 1");
    Enter();
    ThrowOnce();
    Tap("ResultFailBox/BG");
    // Read before the answer, so that the difference is the price alone: 10 for paying, 0 for
    // beginning anew.
    double money = game_client_->player_->money_;
    Wait(0.5);
    Key("Escape");  // which gives nothing up
    EXPECT_TRUE(Shown("TextDialogOfTravel"));
    EXPECT_FALSE(Shown("TextDialogOfPublic"));
    Tap(pays ? "TextDialogOfTravel/Btn_Right" : "TextDialogOfTravel/Btn_Left");
    When([] { return CanThrow(); });
    EXPECT_EQ(money - game_client_->player_->money_, pays ? 10 : 0);
    EXPECT_FALSE(Shown("TextDialogOfTravel"));
    // The position would let the pursuer strike again; having paid, the player gets through this
    // throw.
    if (pays) ThrowOnce();
    EXPECT_FALSE(Shown("ResultFailBox"));
    Tap("Button_Back");
    When([this] { return Shown("LobbySystem"); });
  }
}

TEST_F(Travel, WhoFetchesDiamondsForThePursuerIsAskedAgain) {
  // Less than the price of 10, so paying leads to the question whether to go and buy diamonds.
  Do("money 5");
  Do("travel 12 12 1");
  Enter();
  ThrowOnce();
  Tap("ResultFailBox/BG");
  Tap("TextDialogOfTravel/Btn_Right");
  Tap("=移動する");
  Do("money 15");
  Tap("Charge_CloseBtn");
  // Closing the shop must bring the choice back, or the journey would be stuck.
  When([this] { return Shown("TextDialogOfTravel"); });
  Tap("TextDialogOfTravel/Btn_Right");
  // 15 less the price of 10.
  EXPECT_EQ(game_client_->player_->money_, 5);
  ThrowOnce();
  EXPECT_FALSE(Shown("ResultFailBox"));
}

TEST_F(Travel, NobodyIsSentForDiamondsWhenHeCantGoOn) {
  constexpr int notNow = 1, allUsed = 3;
  Do("money 0");
  Do("travel 12 12 1");
  Enter();
  ThrowOnce();
  Tap("ResultFailBox/BG");
  // Hands the refusal to the client directly, as if it had come in answer to a purchase.
  Raise::handleBuyTravelChinaTimes(game_client_->local_client_id_, notNow, allUsed);
  Wait(0.5);
  // Reads away earlier toasts, so that the count below holds only the one from the tap.
  Toasts();
  Tap("TextDialogOfTravel/Btn_Right");
  EXPECT_FALSE(Shown("TipWindowDialog"));
  EXPECT_EQ(Toasts().Count(), 1);
}

TEST_F(Travel, TwoJourneysBringAReward) {
  for (int rounds = 1; rounds <= 2; ++rounds) {
    // Puts the player just before the goal, so that a single throw arrives.
    Do("travel 23 1");
    Enter();
    ThrowOnce();
    Tap("ResultWinBox/BG");
    EXPECT_EQ(Text("Label_Round"), Str(rounds, "/2"));
    double money = game_client_->player_->money_;
    Tap("Button_ForDiamond");
    // At 1/2 the button gives nothing, at 2/2 it gives 50. The second tap below must not pay
    // again.
    EXPECT_EQ(game_client_->player_->money_ - money, rounds == 2 ? 50 : 0);
    CloseRewards();
    Tap("Button_ForDiamond");
    EXPECT_EQ(game_client_->player_->money_ - money, rounds == 2 ? 50 : 0);
    Tap("Panel3RoundReward/Button_Close");
    When([] { return CanThrow(); });
    Tap("Button_Back");
    When([this] { return Shown("LobbySystem"); });
  }
}

TEST_F(Travel, ArrivalsBeforeAChoiceCountForTheNextOne) {
  auto arrive = [this] {
    Do("travel 23 1");
    Do("rollTravelChinaDice 1 0");
  };
  for (int rounds = 1; rounds <= 4; ++rounds) {
    // Four arrivals need four throws, one more than a day allows.
    if (rounds == 3) Do("date 2026-03-05");
    arrive();
  }
  double money = game_client_->player_->money_;
  for (int choices = 1; choices <= 3; ++choices) Do("chooseTravelChinaRewards 1");
  // Four arrivals make two rewards of 50; the third choice finds nothing left.
  EXPECT_EQ(game_client_->player_->money_ - money, 100);
}

TEST_F(Travel, ATrapTakesNothingFromWhoHasNothing) {
  for (int coins : {0, 1000}) {
    Do(Str("coin ", coins));
    Do("travel 3 1 1");
    Enter();
    // Not ThrowOnce, which would close the very dialog that is looked for here.
    Tap("Button_ThrowDice");
    When([this] { return CanThrow() || Shown("UnRewordBoxDialog"); });
    // Without coins the trap stays silent; with 1000 it tells of the loss.
    EXPECT_EQ(Shown("UnRewordBoxDialog"), coins > 0);
    CloseRewards();
    Tap("Button_Back");
    When([this] { return Shown("LobbySystem"); });
  }
}

// The arrival's story, for whoever doesn't skip it, and a board that is left at once.
TEST_F(Travel, TellsItsStoryAndCanBeLeftAtAnyTime) {
  // With this setting off the story is told: two lines, each ended by a tap.
  PreserveSetting::GetInstance()->GameCBPtalkOpen = false;
  Enter();
  for (int lines = 2; lines > 0; --lines) Tap("PlotDialog/Collider");
  When([this] { return !Shown("PlotDialog"); });
  Tap("Button_ThrowDice");
  // Leaves in the middle of a throw, when the turn is still running.
  Open(ESubSys::LOBBY);
  EXPECT_FALSE(Shown("TravelInChinaPanel"));
  // Gives the objects of the board time to go before they are counted.
  Wait(0.1);
  for (const char* left : {"UITravelInChinaPanel", "TravelBoardScene", "UIResultPanel", "UINpcDialog"})
    EXPECT_EQ(LiveObjects()[left], 0) << left;
  // The broken-off throw must not keep the board from opening and the dice from being thrown
  // again.
  Enter();
}

}  // namespace
