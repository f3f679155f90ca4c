// The tournament: signing up, rounds that go by the clock, its rewards, bets and shop.
#include "abi/ActivityEnums.h"
#include "abi/CompetitionEnums.h"
#include "abi/CompetitionRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/battle/flow/EnterBattle.h"
#include "game/native/Client.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/Player.h"
#include "game/pvp/tournament/ConquerSys.h"
#include "game/pvp/tournament/ConquerSystem.h"
#include "game/ui/Say.h"
#include "tests/Play.h"

using namespace GameClient;

namespace {

// The item that battles pay out and the shop takes.
constexpr int badge = 30971;

// The clock drives the tournament, so tests jump to a date and look at what has happened by then.
// Sign-up is open on March 10 and ends with March 11, ten rounds run until the 14th, the finals
// fill the evening of the 15th, and by the 17th all is over. The seven trained heroes are enough
// for a line-up. Jumps made while the page is open often need a wait or a sync command before
// State() shows them.
class Tournament : public Play {
 protected:
  Tournament() {
    Do("date 2026-03-10 12:00");  // people sign up
    Do("level 40");
    for (int hero : {1001, 1101, 1102, 1103, 1201, 1202, 1301})
      Do(Str("hero ", hero, " level 40 star 5 rank 12"));
  }
  void Enter() {
    GoTo(ELimitSystemType_Conquer);
    Until("ConquerSysPanel");
  }
  // Joins by command without opening the page. The state is fetched first, so that joining meets a
  // known stage.
  void SignUp() {
    Do("conquerSyncInfo 0 EConquerStage_Idle");
    Do("conquerJoin");
    EXPECT_TRUE(State().getSelfJoined());
  }
  // Either side may win, so only the ending of the sentence is checked.
  void WatchToTheEnd() {
    Until("ConquerBattleTop");
    Tap("Button_Skip");
    Until("Btn_Continue");
    EXPECT_TRUE(Text("Label_Hint").EndsWith("の勝ち")) << Text("Label_Hint").String();
    Tap("Btn_Continue");
  }
  ConquerSystem& State() { return *core->conquer_system_; }
  int Badges() { return core->item_bag_->getItemCount(badge); }
};

TEST_F(Tournament, OneSignsUpAndChoosesWhoFightsWhen) {
  // The red mark follows what the client knows: absent before the first visit, present while one
  // could sign up, and gone after signing up.
  EXPECT_FALSE(ConquerSys::CheckShowRedTips());  // nothing is known of it yet
  Enter();
  EXPECT_TRUE(ConquerSys::CheckShowRedTips());
  Tap("TabBtn_1/Sprite");
  Expect("FlashDialog/Label_Content", "先に参加を申し込んでください");
  Tap("Button_Apply");
  Until("ConquerKnockoutEmbattleUI");
  EXPECT_FALSE(ConquerSys::CheckShowRedTips());
  auto cards = State().getMyFormation()->cards_;
  // The ids are kept as numbers because the formation is fetched again later and must be compared
  // with the order of now.
  int first = cards[0]->card_sid_, second = cards[1]->card_sid_;
  Wait(1);
  // 232 to the right is one place, so the first two heroes change places. Leaving by Button_Back
  // drops the change and says so.
  Drag("HeroInfo_0/ActivedHeroInfo", {232, 0});
  Tap("ConquerKnockoutEmbattleUI/Button_Back");
  Expect("FlashDialog/Label_Content", "変えた布陣は、「保存」で保存されます");
  EXPECT_EQ(State().getMyFormation()->cards_[0]->card_sid_, first);
  Tap("ConquerFightUI/Btn_1");
  Until("ConquerKnockoutEmbattleUI");
  Wait(1);
  Drag("HeroInfo_0/ActivedHeroInfo", {232, 0});
  Tap("ConquerKnockoutEmbattleUI/Btn_1");
  Until("ConquerFightUI");
  // Fetched again, so the check sees the order that was stored and not the one left on the page.
  Do("conquerGetFormation");
  EXPECT_EQ(State().getMyFormation()->cards_[0]->card_sid_, second);
  EXPECT_EQ(State().getMyFormation()->cards_[1]->card_sid_, first);
}

TEST_F(Tournament, WhoIsCalledAwayGoesOnChoosingHeroes) {
  SignUp();
  Enter();
  Tap("TabBtn_1/Sprite");
  Tap("ConquerFightUI/Btn_1");
  Until("ConquerKnockoutEmbattleUI");
  Wait(1);
  Tap("HeroInfo_3/ActivedHeroInfo");
  Until("ConquerSelectEmbattleUI");
  auto first = [this] { return Text("SelectHeroInfoEmbattle_0/Label_Name"); };
  ::Text before = first();
  // Touching two places one after the other makes their heroes change places. This isn't saved
  // yet, and the errand to the shop for diamonds must not undo it.
  Tap("SelectHeroInfoEmbattle_0");
  Tap("SelectHeroInfoEmbattle_1");
  EXPECT_NE(first(), before);
  before = first();
  Tap("Btn_AddDiamond");
  Until("ChargeSys");
  Tap("Charge_CloseBtn");
  Until("ConquerSelectEmbattleUI");
  Wait(1);
  EXPECT_EQ(first(), before);
}

// Few heroes stand in the middle.
TEST_F(Play, WhoJoinsATournamentStandsBesideTheOthers) {
  Do("date 2026-03-10 12:00");
  Do("level 40");
  // Play is used directly because the seven heroes of the Tournament fixture would be too many
  // here. The weak hero comes after signing up, so that the line-up is made without it.
  for (int hero : {1101, 1102, 1103, 1201}) Do(Str("hero ", hero, " level 40"));
  GoTo(ELimitSystemType_Conquer);
  Tap("Button_Apply");
  Until("ConquerKnockoutEmbattleUI");
  Do("hero 1003 level 1");
  Wait(1);
  Tap("HeroInfo_3/ActivedHeroInfo");
  Until("ConquerSelectEmbattleUI");
  for (int touch = 0; touch < 2; ++touch) Tap("SelectHeroInfo(Clone)#2");
  for (int i = 0; i < 5; ++i) {
    ::Text slot = Str("SelectHeroInfoEmbattle_", i);
    Tap(slot.View());
    EXPECT_TRUE(Shown(Str(slot, "/Selected").CStr())) << i;
    // The place is let go again, since a second place chosen while one is selected would swap the
    // two and the next check would fail.
    Tap(slot.View());
  }
}

TEST_F(Tournament, LineUpsAreOpenAgainAfterAnErrand) {
  // Leaves for the shop and comes back. The callers then check that the same page, person and tab
  // are open as before.
  auto goForDiamonds = [this] {
    Tap("Btn_AddDiamond");
    Until("ChargeSys");
    Tap("Charge_CloseBtn");
    Wait(2);
  };
  SignUp();
  Enter();
  Tap("TabBtn_1/Sprite");
  Tap("ConquerFightUI/Btn_1");
  Until("ConquerKnockoutEmbattleUI");
  goForDiamonds();
  EXPECT_TRUE(Shown("ConquerKnockoutEmbattleUI/Obj_self"));
  Tap("ConquerKnockoutEmbattleUI/Button_Back");
  Do("date 2026-03-17 12:00");
  // The open page gets a little over a minute to notice that the tournament has ended, before its
  // tab is used.
  Wait(61);
  Tap("TabBtn_2/Sprite");
  Tap("HeroInfo_10/Sprite_BackGroundQuality");
  Until("ConquerFinalEightEmbattleUI");
  ::Text champion = Text("Obj_other/Label_Name");
  goForDiamonds();
  EXPECT_EQ(Text("Obj_other/Label_Name"), champion);
  Tap("ConquerFinalEightEmbattleUI/Button_Back");
  Tap("Btn_Page_0");
  goForDiamonds();
  EXPECT_TRUE(Shown("ConquerDiagramUI/FightList"));
  Tap("Btn_Page_1");
  // Shows that FightList belongs to the first page alone, so finding it above did prove that this
  // page had come back.
  EXPECT_FALSE(Shown("ConquerDiagramUI/FightList"));
}

TEST_F(Tournament, EachBattleGivesItsRewardOnce) {
  SignUp();
  Do("date 2026-03-12 02:00");
  Enter();
  Tap("TabBtn_1/Sprite");
  Until("ConquerFightUI");
  auto battles = State().getElimBattles();
  ASSERT_EQ(battles.Count(), 1);
  EXPECT_EQ(battles[0]->status(), EConquerBattleStatus_Over);
  Tap("Sprite_Box");
  int badges = Badges();
  // A victory brings 6 badges and anything else 4. The player had none before, so the count is the
  // reward itself.
  EXPECT_EQ(badges, battles[0]->unit1_->status_ == EConquerUnitStatus_Victory ? 6 : 4);
  // Asks for the same battle again by command, past the page, and must get nothing.
  Do(Str("conquerDrawReward ", battles[0]->ID()));
  EXPECT_EQ(Badges(), badges);
}

// Whoever takes one reward after the other stays where he is in the list, now and when all is over.
TEST_F(Tournament, TheListStandsStillWhileOneTakesRewards) {
  SignUp();
  auto takeLast = [this] {
    auto list = World::FindActive("FightList");
    float top = list->LocalPosition().y;
    list->Get<ScrollView>()->SetDragAmount(0, 1);
    Wait(1);
    float place = list->LocalPosition().y;
    // A list too short to scroll would keep its place whatever happened, so it must have moved
    // first. ASSERT leaves just the lambda here, and the test goes on after it.
    ASSERT_NE(place, top);
    Tap("Sprite_Box");
    Tap("RewardBoxDialog/Button_Confirm");
    Wait(1);
    EXPECT_EQ(list->LocalPosition().y, place);
  };
  Do("date 2026-03-14 20:00");
  Enter();
  Tap("TabBtn_1/Sprite");
  Until("ConquerFightUI");
  takeLast();
  Do("date 2026-03-17 12:00");
  Wait(61);
  Tap("TabBtn_2/Sprite");
  Tap("Btn_Page_0");
  takeLast();
}

// Rounds pass while one looks, and while one is away; in the end everybody has a place.
TEST_F(Tournament, GoesOnByTheClock) {
  SignUp();
  // One minute before the second round is fought. The wait of 60 carries the clock over its start,
  // and the battle at index 1 must then be running.
  Do("date 2026-03-12 06:29");
  Enter();
  EXPECT_EQ(State().getStage(), EConquerStage_Elimination);
  EXPECT_EQ(State().getRound(), 2);
  Wait(60);
  EXPECT_EQ(State().getElimBattles()[1]->status(), EConquerBattleStatus_Battling);
  EXPECT_TRUE(State().CanChangeLineUp());  // for the next round
  Do("date 2026-03-15 21:00");
  // After a jump the results are asked for by command. The finals, the ranking and the player's
  // own place come from different requests and have to agree on the winner.
  Do("conquerSyncPeakInfo");
  EXPECT_EQ(State().getStage(), EConquerStage_Peak);
  EXPECT_EQ(State().peak_info_->conquerors_.Count(), 8);
  EXPECT_GT(State().peak_info_->top1_, 0);
  Do("conquerSyncRankList");
  EXPECT_EQ(State().rank_infos_.Count(), 50);
  EXPECT_EQ(State().rank_infos_[0]->db_player_id_, State().peak_info_->top1_);
  EXPECT_GT(State().rank_info_->sort_index, 0);
  Do("date 2026-03-17 12:00");
  Do("conquerSyncInfo 0 EConquerStage_Idle");
  EXPECT_EQ(State().getStage(), EConquerStage_Idle);
  EXPECT_GE(State().getElimBattles().Count(), 3);
}

TEST_F(Tournament, OneMeetsWhoeverIsAsStrongAndNobodyTwice) {
  // Among the strong, of whom some are left in each round.
  for (int hero : {1001, 1101, 1102, 1103, 1201, 1202, 1301}) Do(Str("hero ", hero, " star 22"));
  SignUp();
  Do("date 2026-03-14 20:00");
  Do("conquerSyncInfo 0 EConquerStage_Idle");
  auto met = List<std::int64_t>::New();
  for (const auto& battle : State().getElimBattles()) {
    // The opponent may differ by a fifth of the player's own strength: with 100,000 that is from
    // 80,000 to 120,000.
    EXPECT_NEAR(battle->conqueror2_->player_fight_, battle->conqueror1_->player_fight_,
                battle->conqueror1_->player_fight_ * 0.2);
    EXPECT_FALSE(met.Contains(battle->conqueror2_->id_));
    met.Add(battle->conqueror2_->id_);
  }
  // Keeps the loop from passing on too few battles.
  EXPECT_GE(met.Count(), 3);
}

// Whoever trains six heroes sends these, again where they are fewer than the rounds, and none who would only
// lose.
TEST_F(Tournament, UntrainedHeroesStayAtHome) {
  // These join the seven trained heroes, so there are enough cards of both sorts to choose from.
  // At least six must be sent, and a single one of level 1 fails the test.
  for (int untrained : {1302, 1401, 1402}) Do(Str("hero ", untrained, " level 1"));
  SignUp();
  Do("conquerGetFormation");
  auto sent = State().getMyFormation()->cards_;
  EXPECT_GE(sent.Count(), 6);
  for (const auto& card : sent) EXPECT_EQ(card->level_, 40) << card->card_sid_;
}

// Who only watches is told of no battle of his own, and reads the log in peace.
TEST_F(Tournament, OneWatchesWithoutTakingPart) {
  Do("date 2026-03-12 06:29");
  Enter();
  // Passes the start of the second round at 06:30, when somebody who had signed up would be told
  // of his battle.
  Wait(65);
  EXPECT_FALSE(Shown("FlashDialog"));
  Do("date 2026-03-12 07:10");
  Tap("TabBtn_0/Sprite");
  Until("LogList/Label_Description");
  auto log = World::FindActive("LogList");
  // The list must be long enough to stand in its middle, and the sixth line must exist.
  ASSERT_GT(log->ChildCount(), 15);
  log->Get<ScrollView>()->SetDragAmount(0, 0.5f);
  Wait(1);
  ::Text line = log->Child(5)->First<Label>()->GetText();
  Vec3 place = log->LocalPosition();
  Wait(25);
  // Both are compared: new entries could put another text into this line, or leave the text and
  // move the list under the reader.
  EXPECT_EQ(log->Child(5)->First<Label>()->GetText(), line);
  EXPECT_EQ(log->LocalPosition().y, place.y);
}

TEST_F(Tournament, WhoeverLooksOnSeesAtOnceWhoHasWonTheFinal) {
  Do("date 2026-03-15 20:28");
  Enter();
  Until("ConquerDiagramUI/Label_Open");
  // No page is changed and no command sent, so the result has to reach the open page by itself,
  // soon after the final.
  When([&] { return !Shown("ConquerDiagramUI/Label_Open"); }, 200);
}

TEST_F(Tournament, BetweenTwoRoundsItSaysWhenTheNextOneBegins) {
  Do("date 2026-03-11 23:59");
  Enter();
  ASSERT_TRUE(Shown("Button_Apply"));
  // Crosses midnight, with which the sign-up ends.
  Wait(65);
  EXPECT_FALSE(Shown("Button_Apply")) << "it is too late";
  Do("date 2026-03-14 10:00");
  When([&] {
    return Text("ConquerLogUI/Label_State") == "現在：第十戦は終了。次の準々決勝は3月15日 18:30から";
  });
  Do("date 2026-03-15 21:00");
  When([&] { return Shown("HeroInfo_10/Label_LeadName"); });
  EXPECT_NE(Text("HeroInfo_10/Label_LeadName"), "");
}

// The next one begins while somebody plays.
TEST_F(Tournament, ANewSignUpReachesWhoeverIsThere) {
  SignUp();
  Do("date 2026-03-22 23:59");
  Enter();
  EXPECT_EQ(State().getStage(), EConquerStage_Idle);
  // Again over midnight, now into the next sign-up. Nothing is asked for by command: the stage has
  // to change by itself, and having joined the last time must not count for the new one.
  Wait(90);
  EXPECT_EQ(State().getStage(), EConquerStage_Join);
  EXPECT_FALSE(State().getSelfJoined());
  EXPECT_TRUE(Shown("Button_Apply"));
}

// Whoever took part has the level of that time, and each of his rounds is known.
TEST_F(Tournament, WhatIsPastStaysAsItWas) {
  SignUp();
  Do("date 2026-03-12 13:00");
  Do("conquerSyncInfo 0 EConquerStage_Idle");
  Do("conquerSyncBattleInfo 0");
  // Kept from before the level rises, to compare the same battle after a second request. The
  // player's own side must still show 40 and not 50.
  auto before = State().getElimBattles().Last();
  Do("level 50");
  Do("conquerSyncBattleInfo 0");
  auto after = State().getElimBattles().Last();
  EXPECT_EQ(after->conqueror1_->player_level_, 40);
  EXPECT_EQ(after->conqueror2_->player_level_, before->conqueror2_->player_level_);
  EXPECT_EQ(after->unit2_->cards_[0]->level_, before->unit2_->cards_[0]->level_);
  Enter();
  Do(Str("conquerGetConqueror ", after->conqueror2_->id_));
  Until("ConquerKnockoutEmbattleUI");
  int known = 0;
  // Adds 1 for each of the ten rounds that shows a hero's type. By 13:00 on the first day three
  // have begun, and the others must stay hidden.
  for (int round = 0; round < 10; ++round) known += Shown(Str("HeroInfo_", round, "/Sprite_Type").CStr());
  EXPECT_EQ(known, 3);
  Do("date 2026-03-24 12:00");  // when all is over, he still was in no final
  Do(Str("conquerGetConqueror ", after->conqueror2_->id_));
  Until("ConquerKnockoutEmbattleUI");
}

// What was entered decides a battle, however often it is looked at.
TEST_F(Tournament, BattlesAreShownAsTheyWent) {
  Do("conquerSyncInfo 0 EConquerStage_Idle");
  Enter();
  // The player hasn't signed up and people are still joining, so this final is one of the previous
  // tournament.
  auto match = State().peak_info_->clasli_final_;
  WatchBattle(Str("requestBattleReplay 1 ", match->record_id_));
  Until("ConquerBattleTop");
  EXPECT_EQ(Text("LeftChallenger/Label_Queue"), "1/3");
  Until("NormalBattleWinPanel", 900);  // whoever of the two has won
}

// One looks up somebody's line-up in the record of the last time, while people sign up for the next.
TEST_F(Tournament, OneComesBackFromWhoeverOneLooksAt) {
  SignUp();
  // By now the next sign-up is open. The player hasn't joined it, and the tab with the past finals
  // must work all the same.
  Do("date 2026-03-24 12:00");
  Enter();
  EXPECT_FALSE(State().getSelfJoined());
  Tap("TabBtn_2/Sprite");
  Tap("HeroInfo_10/Sprite_BackGroundQuality");
  Until("ConquerFinalEightEmbattleUI");
  Tap("ConquerFinalEightEmbattleUI/Button_Back");
  Until("ConquerDiagramUI");
}

// One is back where one asked for it.
TEST_F(Tournament, BattlesCanBeWatchedHereAndFromTheChat) {
  SignUp();
  Do("date 2026-03-12 02:00");
  // The chest lies over the page and would take the touches meant for what is below.
  Until("TimeLimitLogin");  // today's chest
  Tap("TimeLimitLogin/Btn_Close");
  Enter();
  Tap("TabBtn_1/Sprite");
  Tap("Sprite_Movie");
  WatchToTheEnd();
  Until("ConquerFightUI");  // not just some page
  Tap("Sprite_Share");
  Tap("BtnShare_2");
  Tap("ConquerSysPanel/Button_Back");
  Tap("ChatDialogMini/Sprite_Bg");
  Wait(1);  // somebody else writes too, which moves the list
  Tap("ChatInfoSimpleInPlus/Label_Content");
  WatchToTheEnd();
  // Asked for in the chat, the battle must not end on the tournament's page, though it was shared
  // from there.
  Until("Button_Battle");
}

TEST_F(Tournament, ABetIsPaidOnce) {
  Enter();
  Do("coin 60000");
  Tap("Button_Bet");
  Until("ConquerBetUI");
  Tap("BetList/Btn_1");
  Tap("TipDialog/Btn_Right");
  // The bet costs 50,000. It is 0 in isBet_ because that holds the place in bet_infos_, so 0 means
  // the first one and not that no bet was made.
  EXPECT_EQ(core->player_->coin_, 10'000);
  EXPECT_EQ(State().isBet_, 0);
  std::int64_t favourite = State().bet_infos_[0]->info_->id_;
  // A second bet, on somebody else, must be refused and cost nothing.
  Do("conquerBetIn 1 1");
  EXPECT_EQ(core->player_->coin_, 10'000);
  Do("date 2026-03-17 12:00");
  // Exactly one letter may come, of loss or of gain. Its kind is then checked against the
  // champion, since the test can't know who wins.
  When([&] { return LettersAbout("賭けの外れ") + LettersAbout("賭けの的中") == 1; });
  EXPECT_EQ(LettersAbout("賭けの的中"), State().peak_info_->top1_ == favourite);  // whoever has won
}

TEST_F(Tournament, NobodyLivesOnTheFavourite) {
  constexpr int tournaments = 60;
  constexpr double fortnight = 14 * 86400;
  DateTime signUp(2026, 3, 10, 12);
  // Tournaments begin every 14 days, so each step lands in the next sign-up. The coins are set
  // anew each time, so that every bet can be paid whatever the last one brought.
  for (int i = 0; i < tournaments; ++i, signUp = signUp.AddSeconds(fortnight)) {
    Do(Str("date ", signUp.ToText("yyyy-MM-dd HH:mm")));
    Do("coin 10000");
    Do("conquerGetBetInfo");
    Do("conquerBetIn 0 1");
  }
  // The odds are in hundredths, and the result is what comes back for each coin staked. With odds
  // of 250, 24 wins would give 24 * 2.5 / 60 = 1.0. The limits are wide because sixty tournaments
  // still leave much to chance.
  double won = LettersAbout("賭けの的中") * State().bet_infos_[0]->theOdds_ / 100.0;
  EXPECT_LT(won / tournaments, 1.2);
  EXPECT_GT(won / tournaments, 0.6);
}

TEST_F(Tournament, TheQuestionAboutABetEndsWithTheBets) {
  Enter();
  Do("coin 60000");
  Tap("Button_Bet");
  Until("ConquerBetUI");
  Tap("BetList/Btn_1");
  EXPECT_TRUE(Shown("TipDialog"));
  // Betting has closed by now, so the panel has to go and take its open question along. Left open,
  // the question could still be answered.
  Do("date 2026-03-12 00:40");
  Wait(3);
  EXPECT_FALSE(Shown("ConquerBetUI"));
  EXPECT_FALSE(Shown("TipDialog"));
}

TEST_F(Tournament, TheShopTakesBadges) {
  Enter();
  Do(Str("own ", badge, " 5"));
  Tap("Button_Exchange");
  Until("ConquerSysExchangePanel");
  EXPECT_EQ(Text("RewardItem0/Label_Count"), "5");
  // The ware costs all 5 badges. The second purchase finds none left, so the count of the item
  // stays at 1.
  Do("conquerShopBuy 1");
  EXPECT_EQ(core->item_bag_->getItemCount(30301), 1);
  EXPECT_EQ(Text("RewardItem0/Label_Count"), "0");
  Do("conquerShopBuy 1");
  EXPECT_EQ(core->item_bag_->getItemCount(30301), 1);
}

}  // namespace
