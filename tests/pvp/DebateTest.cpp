// Debates: the rules of an exchange, whole debates, and what they bring.
#include "abi/PlayerRecords.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/native/Client.h"
#include "game/pvp/debates/SwearingPkSys.h"
#include "game/pvp/debates/SwearingRules.h"
#include "tests/Play.h"

using enum RealSwearingCardType;
using enum SwearingPKResult;

namespace {

// The static counter gives each call a new id, so two cards with equal numbers are still different
// cards. The type follows from the order of the enum: kinds after Story become skill cards, the
// others normal ones, so a new kind has to stand on the right side of Story.
Ref<SwearingCardData> Card(RealSwearingCardType kind, int priority, int value) {
  static int ids = 0;
  auto card = New<SwearingCardData>();
  card->id = ++ids;
  card->realType = kind;
  card->type = kind > Story ? VNEnum::SwearingCardType::SkillCard : VNEnum::SwearingCardType::NormalCard;
  card->priority = priority;
  card->value = value;
  return card;
}

// Each row is seen from the player's side, with Reason passed as the kind asked for. The rows
// expect the lower priority number to win, so an Ignore of 2 beats a Reason of 3 despite its value
// 9. At equal priority a Reason beats another kind, as 1 against 5 shows, and otherwise the higher
// value wins. Equal values tie, but two Reasons of 2 are lost for the player.
TEST(SwearingRules, TellWhoWinsAnExchange) {
  auto same = Card(Season, 3, 2);
  auto forced = New<SwearingAngryData>();
  // forceWin lifts a Season of 1 over a Reason of 5, whichever side holds it, but not over a Shout
  // of priority 1.
  forced->forceWin = forced->needDiscard = 1;
  struct Case {
    SwearingSide player, opponent;
    SwearingPKResult result;
  };
  const Case cases[] = {
      {{same}, {same}, Tie},
      {{Card(Ignore, 2, 0)}, {Card(Reason, 3, 9)}, Win},
      {{Card(Ignore, 1, 0)}, {Card(Shout, 1, 0)}, Tie},
      {{Card(Reason, 3, 1)}, {Card(Season, 3, 5)}, Win},
      {{Card(Season, 3, 5)}, {Card(Reason, 3, 1)}, Lose},
      {{Card(Reason, 3, 2)}, {Card(Reason, 3, 2)}, Lose},
      {{Card(Reason, 3, 3)}, {Card(Reason, 3, 2)}, Win},
      {{Card(Season, 3, 2)}, {Card(Story, 3, 2)}, Tie},
      {{Card(Season, 3, 1)}, {Card(Story, 3, 2)}, Lose},
      {{Card(Season, 3, 1), forced}, {Card(Reason, 3, 5)}, Win},
      {{Card(Season, 3, 1), forced}, {Card(Shout, 1, 0)}, Lose},
      {{Card(Reason, 3, 5)}, {Card(Season, 3, 1), forced}, Lose},
      {{nullptr}, {Card(Season, 3, 1)}, Lose},
  };
  // Taken by reference, since the message subtracts addresses to get the row's index, counted from
  // 0. A copy would not lie in the array.
  for (const Case& one : cases) {
    EXPECT_EQ(ResultOf(one.player, one.opponent, Reason), one.result) << "case " << &one - cases;
  }
}

// The answer is an index into the list as handed in, empty places counted, or -1 if there is no
// card. The first call passes over the Season of 5 and takes the Reason of 4 at index 3. With the
// same three cards, the two flags alone move the choice from the Sophism to the Shout or to the
// plain Season.
TEST(SwearingRules, LetTheOpponentChoose) {
  auto low = Card(Reason, 3, 1), high = Card(Reason, 3, 4), other = Card(Season, 3, 5);
  auto sophism = Card(Sophism, 2, 0), shout = Card(Shout, 1, 0);
  EXPECT_EQ(GetShouldDisCard({nullptr, other, low, high, shout}, Reason, true, false), 3);
  EXPECT_EQ(GetShouldDisCard({other, sophism, shout}, Reason, true, false), 1);
  EXPECT_EQ(GetShouldDisCard({other, sophism, shout}, Reason, false, false), 2);
  EXPECT_EQ(GetShouldDisCard({other, sophism, shout}, Reason, true, true), 0);
  EXPECT_EQ(GetShouldDisCard({nullptr, Card(Calm, 4, 0)}, Reason, true, false), 1);
  EXPECT_EQ(GetShouldDisCard({nullptr}, Reason, true, false), -1);
}

// Begin, PlayToTheEnd and CloseResult lead from the start page through a debate and back to it, so
// a test can repeat them in this order. The money of 25 is what the test of new hands reckons
// with.
class Debate : public Play {
 protected:
  Debate() {
    Do("level 40");
    Do("money 25");
    Do("family 800003");
  }
  // After CloseResult the start page is still there, and then the system isn't opened again.
  void Begin() {
    if (!Shown("Button_Start")) Open(ESubSys::SwearingPkSys);
    When([&] { return Shown("Button_Start"); });
    Tap("Button_Start");
    When([&] { return Shown("SwearingPKPanel"); });
  }
  // Taps the first enabled card among Button_Card01 to Button_Card06. False only says that none
  // can be played at this moment. The type is written ::Text because plain Text is the method that
  // reads a label here.
  bool PlayCard() {
    for (int place = 1; place <= 6; ++place) {
      ::Text card = Str("Con_PlayerInfo_Left/Cards/Button_Card0", place);
      auto shown = World::FindActive(card.View());
      if (!shown || !shown->Get<Button>()->IsEnabled()) continue;
      Tap(card.View());
      return true;
    }
    return false;
  }
  // Plays whatever can be played until it is over.
  void PlayToTheEnd() {
    // The condition acts as well as looks: whenever it is checked it tries to play a card, so no
    // separate loop is needed.
    When(
        [&] {
          PlayCard();
          return Shown("SwearingResultPanel");
        },
        900);
  }
  void CloseResult() {
    When([&] {
      if (Shown("SwearingResultPanel")) Tap("Button_Bg");
      return Shown("Button_Start");
    });
  }
  // Gives a reference to the loaded table, so a test that assigns through it changes the table
  // itself and not a copy.
  template <class T>
  static T& Table() {
    return *VNLocalDataManager::GetLocalDataMap<T>();
  }
};

TEST_F(Debate, IsFoughtToTheEndAndPaid) {
  Begin();
  PlayToTheEnd();
  // Read before CloseResult, which takes the result and its Con_Win away.
  bool hasWon = Shown("Con_Win");
  EXPECT_EQ(core->player_->play_lecture_times_, 1);
  EXPECT_GE(core->player_->coin_, hasWon ? 20000 : 6000);
  CloseResult();
  EXPECT_EQ(Text("Label_LeftTime"), "2/3");
  Do("date 2026-04-02 12:00");
  Wait(0.5);
  EXPECT_EQ(Text("Label_LeftTime"), "3/3");
}

// However somebody is angry, the debate goes on.
TEST_F(Debate, GoesOnWhateverAngerDoes) {
  // A copy, because the loop below replaces the table's own list and still needs these rows.
  auto rows = Table<SwearingAngryDataMap>().dataList.Copy();
  Table<SwearingConfigDataMap>().data->angryMax = 20;
  auto idle = New<SwearingAngryData>();  // neither deals nor plays all
  idle->lastsRound = 3;
  rows.Add(idle);
  auto all = New<SwearingAngryData>();
  all->canUseAllCard = 1;
  all->lastsRound = 3;  // longer than there are cards
  rows.Add(all);
  // 3 and 4 are the two rows added above as long as the table brings three of its own. The three
  // debates also use up the day's three tries, on which the checks after the loop depend.
  for (int i : {1, 3, 4}) {
    Table<SwearingAngryDataMap>().dataList = {rows[i]};
    Begin();
    PlayToTheEnd();
    CloseResult();
  }
  EXPECT_FALSE(SwearingPkSys::GetInstance()->IsRed());
  Tap("Button_Start");
  EXPECT_EQ(Toasts().Last(), "本日の挑戦回数を使い切りました");
}

// The question whether one gives up is still open when the debate has ended.
TEST_F(Debate, IsCountedOnce) {
  Do("debatehp 1");
  Table<SwearingConfigDataMap>().data->aiHp = 1;
  Begin();
  while (!Shown("SwearingResultPanel")) {
    if (Shown("Btn_Left")) Tap("Btn_Left");  // nobody has won yet
    // PlayCard returns true after one tap, so one card is played per turn. The question is opened
    // right after it, and the long wait lets the exchange end behind it. After a tie the loop
    // declines the question and plays again.
    When([&] { return PlayCard(); });
    Tap("SwearingPKPanel/Button_Back");
    Wait(12);
  }
  CloseResult();
  // Agreeing to give up after the end must not count a second debate.
  if (Shown("Btn_Right")) Tap("Btn_Right");
  Wait(0.5);
  EXPECT_EQ(core->player_->play_lecture_times_, 1);
}

TEST_F(Debate, IsHeldInTheFamilysHall) {
  FamilySysChamber::GetInstance()->EnterSys(0, FalimyChamberFuncType::ActivityInfo);
  Wait(0.2);
  // The rows share the name GiftInfo, so the right one is found by its label and renamed to give
  // Tap a path that fits it alone.
  auto row = World::FindActive("ActivityInfo")->FindAll("GiftInfo").Find([](const auto& row) {
    return row->template FindComponent<Label>("Label_Name")->GetText() == "論戦の壇";
  });
  row->SetName("Debates");
  Tap("Debates/Button_Open");
  When([&] { return Shown("=論戦へ"); });
  Tap("=論戦へ");
  When([&] { return Shown("Button_Start"); });
}

TEST_F(Debate, ExplainsItsRulesInPages) {
  // A bar ends a line: the first text has three pieces, the last one empty, and each gets a line
  // break, hence two breaks at the end. The second page names a picture and shows its parts as
  // separate labels.
  Table<SwearingDescriptionDataMap>().SetMapCsv(
      {"id,toggleName,descriptions,iconName\r", "1,流れ,一行|二行|,\r", "2,絵,左||右,Swearing_Example\r"});
  Open(ESubSys::SwearingPkSys);
  When([&] { return Shown("Button_Info"); });
  Tap("Button_Info");
  EXPECT_EQ(Text("SwearingDescriptionPanel/Label_Tips"), "一行\n二行\n\n");
  EXPECT_FALSE(Shown("UITexture"));
  Tap("=絵");
  EXPECT_FALSE(Shown("SwearingDescriptionPanel/Label_Tips"));
  EXPECT_FALSE(Shown("UITexture")) << "there is no such picture";
  EXPECT_TRUE(Shown("=右"));
  Tap("SwearingDescriptionPanel/Button_Close");
  EXPECT_FALSE(Shown("SwearingDescriptionPanel"));
}

TEST_F(Debate, IsLostByWhoGivesUpAndSellsNewHands) {
  Begin();
  // New hands cost 10, so 25 becomes 15 and then 5. The third is refused and leaves the 5 alone.
  for (double left : {15, 5, 5}) {
    Wait(1);
    Tap("Button_Refresh");
    if (Shown("Btn_Right")) Tap("Btn_Right");
    Wait(0.5);
    EXPECT_EQ(core->player_->money_, left);
  }
  EXPECT_EQ(Toasts().Last(), "宝玉が足りません");
  Tap("SwearingPKPanel/Button_Back");
  Tap("Btn_Right");
  When([&] { return Shown("Con_Fail"); });
  EXPECT_EQ(core->player_->coin_, 9000);
  EXPECT_FALSE(Shown("SwearingPKPanel"));
  CloseResult();
  Tap("SwearingPKStartPanel/Button_Back");
  EXPECT_EQ(core->CurSubSys(), ESubSys::LOBBY);
}

}  // namespace
