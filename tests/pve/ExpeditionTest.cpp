// The expedition beside its battles: skills, wounds, sweeps, boxes and rewards.
// tests/journeys/expedition.journey fights on it.
#include "game/native/config/PveData.h"
#include "game/native/model/Player.h"
#include "game/pve/expedition/ExpeditionSys.h"
#include "game/ui/pubmethod/Navigation.h"
#include "tests/Play.h"

#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/PveRecords.h"
#include "abi/SocialRecords.h"
#include "game/native/config/SocialData.h"

// Plays the expedition through commands, taps and waits, then compares windows, labels and the
// player's record with what the rules should leave behind. Enter puts him at a node, Choose picks
// a rival there, BeginFight goes on from that choice into the battle, and Answer and CloseRewards
// clear the dialogs on the way. Choose and BeginFight need the window that the step before has
// opened, so their order can't be changed. Wounds, money and the node outlive a window, which is
// why many tests read them from the record as well.
class Expedition : public Play {
 protected:
  void Enter(int node) {
    Do("level 40");
    Do(Str("expedition ", node));
    Open(ESubSys::Expedition);
    // Node 16 opens the pass panel in place of the level pick, so either of them ends the wait.
    When([&] { return Shown("ExpeditionLevelPick") || Shown("ExpeditionSysPassPanel"); });
  }
  void Choose(const char* rival) {
    Tap(rival);
    When([&] { return Shown("Btn_Attack"); });
  }
  void BeginFight() {
    Tap("Btn_Challenge");
    Tap("EnemySquadDialog/Btn_Fight");
    Tap("FormationSys_New/Button");
    Answer("Btn_Left");  // though there is room for more
    When([&] { return Shown("Button_AutoAttack"); }, 60);
    Tap("Button_AutoAttack");
  }
  void CloseRewards() {
    When([&] { return Shown("RewardBoxDialog"); });
    Tap("RewardBoxDialog/Button_Confirm");
  }
  void Answer(const char* button) { Tap(Str("TextDialogOfPublic/", button)); }
};

TEST_F(Expedition, AnItemGivesAResetAlsoWhileOneIsFree) {
  Do("level 40");
  Do("own 30176");
  Do("useItem 30176 1 0");
  // There is one free reset, and the used item adds a second. The count must be at least 1 before
  // each pass and 0 only after both, so an item that merely replaced the free one would fail in
  // the second pass.
  for (int resets = 0; resets < 2; ++resets) {
    EXPECT_GE(ExpeditionSys::GetExpeditionRemain(), 1);
    Do("resetExpedition");
  }
  EXPECT_EQ(ExpeditionSys::GetExpeditionRemain(), 0);
}

TEST_F(Expedition, ANewDayGivesTheResetBackWhileThePlayerIsThere) {
  Do("date 2026-03-04 12:00");
  Enter(3);
  Do("resetExpedition");
  EXPECT_EQ(Text("Chances"), "やり直し：あと0回");
  // The screen stays open over the change of day, so the label has to follow by itself.
  Do("date 2026-03-05 12:00");
  Wait(0.5);
  EXPECT_EQ(Text("Chances"), "やり直し：あと1回");
}

// A new level may lead elsewhere while the rival is looked at.
TEST_F(Expedition, ARivalsHeroesAreShownAsStrongAsOneMeetsThem) {
  Enter(5);
  Choose("Easy");
  GameClient::SExpeditionInfo rival;
  List<Ref<GameClient::SCardDisplayInfo>> met;
  GameClient::getExpeditionInfo(5, rival, met);
  Do(Str("queryPersonalLineup ", rival.db_player_id_));
  int shown = 0;
  for (const auto& hero :
       GameClient::getPersonalLineupList(rival.db_player_id_, GameClient::EArmyForm_Expedition))
    shown += hero->fightability_;
  // Allows one point for each hero met, which leaves room for rounding hero by hero. With five
  // heroes and a rival of 1000, a sum of 1004 passes and 1006 fails.
  EXPECT_NEAR(shown, rival.fight_ability_, met.Count());
}

TEST_F(Expedition, LeavesNoRivalBehind) {
  Enter(3);
  Choose("Easy");
  Tap("Btn_Challenge");
  EXPECT_TRUE(Shown("EnemySquadDialog"));
  Open(ESubSys::Pet);
  EXPECT_FALSE(Shown("EnemySquadDialog"));
}

TEST_F(Expedition, ASweepGathersEverythingOnTheWay) {
  Do("money 1000");
  Enter(14);
  Choose("Easy");
  Tap("Button_Reset");
  Answer("Btn_Center");  // rewards for stars come first
  CloseRewards();
  Tap("Button_Reset");
  Answer("Btn_Right");
  When([&] { return Shown("TextDialogOfPublic"); });
  EXPECT_EQ(core->player_->expedition_node_id_, 1);
  EXPECT_EQ(Text("Chances"), "やり直し：あと0回");
  // Taken after the reset and before the sweep, so that the difference is the sweep's alone: 260
  // for 13 fights, or 20 a fight on average.
  double riskCoins = core->player_->risk_coin_;
  Answer("Btn_Right");
  When([&] { return Shown("ExpeditionLevelReward"); });
  EXPECT_EQ(Text("ExpeditionBlackStyle/Label_Tips"), "掃討した13戦分の報酬です");
  EXPECT_EQ(core->player_->risk_coin_ - riskCoins, 260);
  Tap("Button_Next");
  Wait(0.1);
  EXPECT_EQ(Text("ExpeditionBlackStyle/Label_Title"), "道中の宝箱");
  Tap("Button_Next");
  // Four pages, with 3, 2, 1 and 0 picks left after them; the last has an empty label. A skill is
  // taken on the first page only, so the stars must stay at 11 while the others are passed by.
  for (int left = 3; left >= 0; --left) {
    Wait(0.5);
    EXPECT_EQ(Text("ExpeditionSkillPick/Label_Times"), left ? ::Text(Str("あと", left, "回選べます")) : "");
    if (left == 3) Tap("Place0/ExpeditionSkillPickItem");
    Wait(0.1);
    EXPECT_EQ(Text("ExpeditionSkillPick/Label_StarNum"), "11");
    Tap("Button_Next");
  }
  Wait(0.1);
  double money = core->player_->money_;
  Tap("Open1/Btn_Open");  // both chests, twice each
  Tap("TipDialog/Btn_Right");
  CloseRewards();
  EXPECT_EQ(money - core->player_->money_, 80);
  EXPECT_EQ(Text("ExpeditionPayBoxItem(Clone)/Label_OpenTimes"), "開封 2/5");
  Tap("Button_Next");
  When([&] { return Shown("ExpeditionLevelPick"); });
  EXPECT_EQ(core->player_->expedition_node_id_, 14);
}

TEST_F(Expedition, TheFindsOfASweepWaitForWhoGetsDiamondsForThem) {
  Enter(14);
  Do("resetExpedition");
  Do("mopUPExpedition");
  When([&] { return Shown("ExpeditionLevelReward"); });
  // Goes away while the finds are still to be gathered. After the return they must come in their
  // usual order: the free ones, four pages of skills, then the chests for diamonds.
  Open(ESubSys::ChargeSys);
  PubMethod::NormalBackToLastSysCall();
  CloseRewards();  // of the free ones
  for (int skills = 0; skills < 4; ++skills) {
    Until("ExpeditionSkillPick");
    Wait(0.5);
    Tap("Button_Next");
  }
  When([&] { return Shown("ExpeditionPayBoxItem(Clone)"); });
  Tap("Button_Next");
  When([&] { return Shown("ExpeditionLevelPick"); });
}

TEST_F(Expedition, ItsRewardForPassesWaitsForThem) {
  EXPECT_FALSE(ExpeditionSys::CanGetPassReward());  // before anybody has been there, too
}

TEST_F(Expedition, AChestForDiamondsWaitsForWhoCantPay) {
  Enter(2);
  Do("money 30");
  Do("find 6");
  CloseRewards();
  When([&] { return Shown("ExpeditionPayBox"); });
  Wait(1);
  // The key must not buy anything, so the money is still 30. The first opening then costs 20, and
  // the 10 that are left don't pay for a second.
  Key("Return");  // struck to get on
  EXPECT_EQ(core->player_->money_, 30);
  Tap("ExpeditionPayBox/Btn_Open");
  CloseRewards();
  EXPECT_EQ(core->player_->money_, 10);
  Tap("ExpeditionPayBox/Btn_Open");
  EXPECT_TRUE(Shown("ExpeditionPayBox"));
  GameClient::SExpeditionBox box;
  GameClient::getExpeditionBoxTable(6, 40, box);
  EXPECT_EQ(box.m_nNum, 4);
}

TEST_F(Expedition, WhoHasNoWoundedIsToldSo) {
  Enter(6);
  Do("find 5");
  // This place holds the healing. WoundsStayUntilAHeroIsHealed taps the same one and finds heroes
  // there, because it has wounded somebody before.
  Tap("Place2/ExpeditionSkillPickItem");
  Wait(0.2);
  Picture("nobody");
  EXPECT_TRUE(Shown("ExpeditionAddHp/Nobody"));
}

TEST_F(Expedition, NobodyIsRevivedWhenEverythingIsWon) {
  for (const char* command :
       {"level 40", "hero 1101 level 40", "own 30175 2", "expedition 16", "wound 1101 0"})
    Do(command);
  Open(ESubSys::Expedition);
  When([&] { return Shown("ExpeditionSysPassPanel"); });
  EXPECT_FALSE(Shown("RespawnRedSpot"));
  Tap("Button_Respawn");
  EXPECT_TRUE(Toasts().Contains("もう戦いはありません。やり直すと全員が回復します"));
  // The command goes past the button, so the refusal must hold behind the screen too. Both items
  // are still there, so none was spent.
  Do("expeditionRevive 1101");
  EXPECT_EQ(ExpeditionSys::GetRespawnItemCount(), 2);
}

TEST_F(Expedition, ANewRunShowsNoSkillsOfTheLast) {
  Enter(6);
  Do("find 5");
  Tap("Place0/ExpeditionSkillPickItem");
  Wait(0.2);
  Tap("ExpeditionBlackStyle/Button_Back");
  When([&] { return Shown("ExpeditionLevelPick"); });
  Choose("Easy");
  Tap("Button_Buff");
  // Without this look at the skill in the list, its absence after the reset would prove nothing.
  EXPECT_TRUE(Shown("Label_BuffInfo"));
  Do("resetExpedition");
  Choose("Easy");
  EXPECT_FALSE(Shown("Label_BuffInfo"));
}

TEST_F(Expedition, WoundsStayUntilAHeroIsHealed) {
  Do("hero 1101 level 40");
  Do("hero 1102 level 40");
  Enter(6);
  // The number is the share of life that is left: 0.4 is a wound that can be healed, while 0 is a
  // fallen hero, who needs item 30175.
  Do("wound 1101 0.4");
  Do("wound 1102 0");
  Do("find 5");
  EXPECT_EQ(Toasts().Count(), 0);
  Tap("Place2/ExpeditionSkillPickItem");
  Tap("AddHpItems/Button_AddHp");
  Wait(0.2);
  EXPECT_EQ(GameClient::getPlayerCardDeadFlag(1101, 1), 1);
  EXPECT_EQ(Text("ExpeditionSkillPick/Label_StarNum"), "3");
  Tap("AddHpItems/Button_AddHp");  // helps only once
  EXPECT_EQ(Toasts().Count(), 1);
  Tap("ExpeditionAddHp/Btn_Close");
  EXPECT_FALSE(Shown("ExpeditionAddHp"));
  Tap("ExpeditionBlackStyle/Button_Back");
  When([&] { return Shown("ExpeditionLevelPick"); });
  Choose("Hard");
  Tap("Button_Respawn");
  EXPECT_EQ(Toasts().Count(), 1);  // nothing to do it with
  Do("own 30175 1");
  Tap("Button_Respawn");
  Tap("RespawnUnit(Clone)");
  Tap("RespawnUnit(Clone)");
  Wait(0.2);
  EXPECT_EQ(GameClient::getPlayerCardDeadFlag(1102, 1), 1);
  EXPECT_EQ(Text("ExpeditionRespawn/ItemCount"), "0");
}

TEST_F(Expedition, WhoLeavesABattleKeepsTheWounds) {
  Do("hero 1101 level 40 star 15");
  Do("equipCard 102 1101 1");
  Enter(2);
  Choose("Easy");
  BeginFight();
  Wait(10);
  Do("closeField");
  // A value of 1 would mean that the wounds were forgotten, 0 that the hero fell before the battle
  // was left.
  float left = GameClient::getPlayerCardDeadFlag(1101, 1);
  EXPECT_GT(left, 0);
  EXPECT_LT(left, 1);
}

TEST_F(Expedition, AVictoryShowsTheStarsThatTheRivalIsWorth) {
  Do("hero 1101 level 60 rank 17 star 20");
  Do("equipCard 102 1101 1");
  Enter(2);
  Choose("Easy");
  BeginFight();
  When([&] { return Shown("ShowRewardBattleWinPanel/Btn_Continue"); }, 400);
  Wait(2);
  // The easy rival is worth one star, so the first is lit and the second isn't.
  EXPECT_TRUE(Shown("StarFront0"));
  EXPECT_FALSE(Shown("StarFront1"));
}

TEST_F(Expedition, RewardsForStarsAndPassesComeOnce) {
  Enter(16);
  EXPECT_EQ(core->player_->expedition_pass_times_, 1);
  EXPECT_TRUE(Shown("ExpeditionSysPassPanel"));
  double money = core->player_->money_;
  Tap("Button_StarReward");
  Tap("=5個の星で獲得");
  CloseRewards();
  // Asks again for what the tap has already brought. The 20 must have been paid once.
  Do("getExpStarReward 1");
  EXPECT_EQ(core->player_->money_ - money, 20);
  Tap("ExpeditionBlackStyle/Button_Back");
  // Enter has counted the first pass, and nine more make ten. Fetching the reward takes the count
  // back to 0 and adds 100 to the 20 from the stars.
  for (int i = 1; i < 10; ++i) Do("expedition 16");
  Tap("Button_PassReward");
  Tap("Btn_Get");
  CloseRewards();
  EXPECT_EQ(core->player_->expedition_pass_times_, 0);
  EXPECT_EQ(core->player_->money_ - money, 120);
}
