// The arena and live duels, played against the offline game.
#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/CommonRecords.h"
#include "abi/CompetitionRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/scene/World.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/VornCore.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/CompetitionData.h"
#include "game/native/config/HeroData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/BattleEvents.h"
#include "game/native/model/Heroes.h"
#include "game/native/model/MailBag.h"
#include "game/native/model/WingsBag.h"
#include "game/pvp/arena/ArenaRankSys.h"
#include "game/pvp/liveduels/PVPMatchingTextMap.h"
#include "game/pvp/liveduels/PVPSys.h"
#include "game/pvp/liveduels/PVPSysPara.h"
#include "game/pvp/liveduels/PvpRecordTextMap.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Navigation.h"
#include "tests/Play.h"

using namespace GameClient;

namespace {

// Plays the ladder of the arena and the live duels, mixing taps with commands and jumps of the
// date. The constructor makes a player of level 26 with four heroes and 1000 in money, which many
// of the expected numbers start from. One Enter opens the arena; the other opens a kind of duel
// and gets past its film and welcome, after which WinDuel can play a whole duel by stunning the
// rivals. Kinds of duels, gifts and letters depend on the day, so tests set the date before they
// enter.
class ArenaPlay : public Play {
 protected:
  ArenaPlay() {
    Do("level 26");
    Do("money 1000");
    for (int hero : {1101, 1102, 1104, 1106}) Do(Str("hero ", hero, " level 26 rank 6 star 4"));
  }
  void Enter() {
    Open(ESubSys::Arena);
    Until("Button_ChallegeRecord");
  }
  void Enter(PVPNew::EPVPSysType duels) {
    // After a new date it takes a moment until the duels of that day are known.
    // EachKindOfDuelsLeadsToTheChoiceOfHeroes waits as long before it reads their type.
    Wait(6);
    PubMethod::ChangeSys(New<PVPNew::PVPSysPara>(true, ToInt(duels), PVPNew::EPVPEnterState::Normal));
    When([this] { return Shown("Btn_Match") || Shown("Btn_SkipOp"); });
    Wait(0.2);
    if (Shown("Btn_SkipOp")) Key("Escape");  // ends the film, not the game
    // The film is over by now, so the button has to come within a short limit.
    Until("Btn_Match", 1);
    if (Shown("TextDialogOfPublic/Btn_Center")) Tap("TextDialogOfPublic/Btn_Center");  // the welcome
    Wait(2);
  }
  // The player's own, then those of all who are shown, the best first.
  std::vector<int> Powers() {
    std::vector<int> powers;
    for (const auto& line : Situation().Split("\n")) {
      // Takes what stands between the first two quotation marks of such a line: one with "8220" in
      // it gives 8220. A text that doesn't begin with a number would throw and fail the test.
      if (line.Contains("BattleValue")) powers.push_back(std::stoi(line.Split("\"")[1].String()));
    }
    return powers;
  }
  // Whoever is stunned strikes nobody.
  void StunRivals() {
    constexpr int stunned = 1;
    // The rivals are units 101 to 106, the player's own 1 to 6. They can be stunned only once they
    // stand in the battle, so callers first wait for a button of the battle.
    for (int rival = 101; rival <= 106; ++rival) Do(Str("state ", rival, " ", stunned, " 99"));
  }
  void WinDuel() {
    Tap("Btn_Match");
    Until("PVPHeroChooseSys_New");
    Until("Button_AutoAttack", 400);
    StunRivals();
    Tap("Button_AutoAttack");
    Until("Btn_Continue", 600);
    const char* steps[] = {"ShopOpenDialog/Btn_Close", "RewardBoxDialog/Button_Confirm", "Btn_Continue"};
    // Which windows follow a victory differs, so every second the first step of the list that is
    // shown gets its tap, until the next match can be started. Btn_Continue stands last because
    // the shop and the rewards have to be closed before it.
    for (; !Shown("Btn_Match"); Wait(1)) {
      auto step = std::ranges::find_if(steps, [this](auto* button) { return Shown(button); });
      if (step != std::end(steps)) Tap(*step);
    }
  }
};

TEST_F(ArenaPlay, AFurtherTryAsksForTheRankBeforeTheMoney) {
  constexpr int tries = 5;
  Do("vip 12");
  Do("money 100000");
  // Five bought tries and the five of the day make ten, and two rounds of five fights use them all
  // up. The player is put at place 5 and the companion at 300 before each round, since five fights
  // at once are refused against somebody who stands above.
  for (int bought = 0; bought < tries; ++bought) Do("addChallegeCount");
  for (int fights = 0; fights < 2; ++fights) {
    Do("arenaPlace 5");
    Do("arenaPlace 300 700004");
    Do("challegeMultiFight 700004");
  }
  Do("vip 0");
  Do("money 0");
  Enter();
  while (Shown("ArenaAtkFiveRuleDialog")) Tap("ArenaAtkFiveRuleDialog/Btn_Close");
  // Gives back the reason that the window names. It also checks that the offer to buy doesn't
  // open, and closes the window so that it can be called again.
  auto told = [this] {
    Tap("Button_AddChallegeCount");
    EXPECT_FALSE(Shown("ArenaCheckDialog"));
    EXPECT_EQ(Text("TipWindowDialog/Label_Title"), "本日の挑戦回数が残っていません");
    auto why = Text("Con_Comtent/LabeExample(Clone)");
    Tap("TipWindowDialog/Btn_Close");
    return why;
  };
  // Both reasons hold here: five tries are bought already, and there is no money. The limit of the
  // rank must be named first; when VIP 12 raises it, the money remains as the reason, and with
  // money the offer opens at last.
  EXPECT_TRUE(told().Contains("今日の購入はここまでです"));
  Do("vip 12");
  EXPECT_TRUE(told().Contains("宝玉が足りません"));
  Do("money 1000");
  int left = getChallegeInfo()->challege_remain_times_;
  Tap("Button_AddChallegeCount");
  Tap("ArenaCheckDialog/Button_Submit");
  EXPECT_EQ(getChallegeInfo()->challege_remain_times_, left + 1);
  EXPECT_LT(core->player_->money_, 1000);
}

TEST_F(ArenaPlay, BeginsAtTheLastPlaceAndFightsWhoStandsNear) {
  Enter();
  auto own = getChallegeInfo();
  EXPECT_EQ(own->rank_, 301);
  EXPECT_EQ(Text("Label_CountValue"), "5/5");
  // A defence must be there already, though the player hasn't chosen one.
  EXPECT_GT(getArmyFormation(EArmyForm_Challege0).Count(), 0);
  EXPECT_TRUE(ArenaRankSys::CheckShowRedTips());
}

// However long somebody took to get there.
TEST_F(ArenaPlay, OffersSomebodyToBeatAtEveryLevel) {
  // Pairs of a level and the power that is usual there. At level 20 with 11640, the strongest
  // shown must be above 11640, the first one after the ten best below 17460, and the last one
  // below 10476.
  constexpr std::pair<int, int> usualPowers[] = {{14, 8220},  {20, 11640}, {30, 20760},
                                                 {40, 36780}, {50, 59580}, {60, 94200}};
  constexpr std::size_t theBest = 10;
  Do("date 2026-09-01 12:00");
  Enter();
  for (auto [level, usual] : usualPowers) {
    Do(Str("level ", level));
    Do("getChalleges");
    Wait(0.5);
    auto powers = Powers();
    // Index 0 is the player and 1 to 10 are the best, so the others begin at index 11. At least 13
    // entries are needed for two of them.
    ASSERT_GT(powers.size(), theBest + 2);
    EXPECT_GT(powers[1], usual) << level;
    EXPECT_LT(powers[theBest + 1], 1.5 * usual) << level;
    EXPECT_LT(powers.back(), 0.9 * usual) << level;
  }
}

// Until the player says who defends: those who attack, of whom there may be more by then.
TEST_F(ArenaPlay, WhoAttacksAlsoDefends) {
  Enter();
  auto defenders = [] { return getArmyFormation(EArmyForm_Challege0).Count(); };
  // Formation 100 attacks and 101 defends. With a single attacker left, the first challenge must
  // also leave a single defender.
  Do("unequipCard 100 0");
  Do("equipCard 100 1101 1");
  Do("arenaPlace 300 700004");
  Do("requestChallege 700004 300");
  EXPECT_EQ(defenders(), 1);
  // From here on the defence is the player's own choice. A second hero joins the attack, but the
  // number of defenders has to stay at 1.
  Do("saveChallegeArmyForm");
  Do("equipCard 100 1102 2");
  // Without this the second challenge would be refused for coming too early, and the check would
  // prove nothing.
  Do("clearChallegeCooldown");
  Do("requestChallege 700004 300");
  EXPECT_EQ(defenders(), 1);
}

// The defence is shown off, with its own power.
TEST_F(ArenaPlay, WhoBoastsShowsWhoDefends) {
  Enter();
  Do("unequipCard 101 0");
  Do("equipCard 101 1102 1");
  ServerEvents::handleShowChallegeUI();
  Until("ShareWithFormationDialog");
  // Hero 1102 stands in the defence alone, so a second name would come from the attack.
  EXPECT_EQ(Text("Hero0/Label_Name"), getCardData(1102)->cardName_);
  EXPECT_FALSE(Shown("Hero1/Label_Name"));
}

TEST_F(ArenaPlay, IsSeenAgainAfterAVisitElsewhere) {
  for (const char* page : {"Button_Reward", "Button_Daily"}) {
    Enter();
    Tap(page);
    Wait(0.5);
    Open(ESubSys::ChargeSys);
    PubMethod::NormalBackToLastSysCall();
    Until("Button_ChallegeRecord");
    // FindAny is used because the object may be switched off, which is the very thing to be
    // noticed. Each page is left for another screen, and the return must switch the arena's view
    // on again.
    EXPECT_TRUE(World::FindAny("CameraParent")->IsActive()) << page;
    Open(ESubSys::LOBBY);  // the next visit begins without that page
  }
}

TEST_F(ArenaPlay, WaitsForWhoeverReachesItsLevel) {
  // The arena hasn't been entered yet, so the hint must not depend on a first visit.
  EXPECT_TRUE(ArenaRankSys::CheckShowRedTips());
}

// Somebody attacks at midnight, and others have grown: the player sees them as they stand then.
TEST_F(Play, WhoeverOnlyLooksAtTheArenasRankingIsNotInIt) {
  Do("level 10");
  Do("getChallegeTop");
  Do("date 2026-03-03 12:00");  // on a new day its players are told where they stand
  // Neither the look at the ranking nor the new day may enter the player in the ladder. Only
  // challegeInit does, and puts him at 301.
  EXPECT_FALSE(getChallegeInfo());
  Do("level 26");
  Do("challegeInit");
  EXPECT_EQ(getChallegeInfo()->rank_, 301);
}

TEST_F(ArenaPlay, ShowsTheLadderOfTheDay) {
  Do("date 2026-03-02 23:59");
  Enter();
  Do("level 50");  // companions grow with the player
  auto before = Powers();
  // From 23:59 on, 90 seconds lead past midnight, when the powers are taken anew.
  Wait(90);
  auto after = Powers();
  ASSERT_EQ(after.size(), before.size());
  EXPECT_NE(after, before);
  // Read backwards, the powers must rise. The end is moved by one to leave out index 0, the
  // player's own: 50, 90, 80, 70 is read as 70, 80, 90 and passes.
  EXPECT_TRUE(std::is_sorted(after.rbegin(), after.rend() - 1));  // the own is first
}

// Companions grow with the player, who may come back before he may ask for others.
TEST_F(ArenaPlay, ShowsHowStrongRivalsAreNow) {
  constexpr int place = 5, companion = 700004;
  Do(Str("arenaPlace ", place, " ", companion));
  Enter();
  auto before = Powers();
  Open(ESubSys::LOBBY);
  // Stronger heroes of the player let the companion grow as well. The second visit must show his
  // new power and not the one from the first.
  for (int hero : {1101, 1102, 1104, 1106}) Do(Str("hero ", hero, " level 26 rank 9 star 6"));
  Enter();
  // The player's own power is at index 0, so the rival at place 5 is found at index 5.
  EXPECT_GT(Powers().at(place), before.at(place));
}

TEST_F(ArenaPlay, WhoHidesHisWingsHidesThemThere) {
  Do("level 40");
  Do("reward 14 1001 1");
  Do(Str("equipWings 1 ", game_client_->wings_bag_->wings_.Keys()[0]));
  Do("arenaPlace 5");  // among the best, and on the own podium
  // The pass with wings shown comes first and proves that both podiums can have them. Without it,
  // their absence in the second pass would mean little.
  for (int shown : {1, 0}) {
    Open(ESubSys::LOBBY);
    Do(Str("setShowAppearce ", shown));
    Enter();
    Wait(1);
    for (const char* podium : {"PlayerPos_Taizi", "PlayerPos_NO5"})
      EXPECT_EQ(static_cast<bool>(World::FindAny(podium)->Find("PlayerWing")), shown == 1) << podium;
  }
}

TEST_F(ArenaPlay, FiveFightsAtOnceHaveAPrice) {
  Enter();
  Do("vip 12");
  Do("challegeMultiFight 700001 300 5 10");  // who stands above isn't beaten without a look
  EXPECT_EQ(getChallegeInfo()->fight_5times_cost_, 10);
}

TEST_F(ArenaPlay, HonoursTheBestOnceADay) {
  Enter();
  double coins = core->player_->coin_;
  Do("challegeWorship 0");
  EXPECT_EQ(core->player_->coin_ - coins, 5000);
  // The second time must pay nothing, so the difference stays at 5000 and doesn't become 10000.
  Do("challegeWorship 0");
  EXPECT_EQ(core->player_->coin_ - coins, 5000);
  EXPECT_FALSE(Shown("Btn_WorShip"));
  Do("date 2026-03-03 12:00");
  // The arena is still open when the day changes, so the button has to come back by itself.
  Until("Btn_WorShip");
  EXPECT_EQ(getChallegeInfo()->vec_worship_[0], 0);
}

TEST_F(ArenaPlay, NewOpponentsAreWaitedForOnlyByWhoeverAskedForThem) {
  Enter();
  Wait(70);
  EXPECT_TRUE(Shown("Button_Refresh"));
  // Honouring somebody also brings an answer from the arena. It must not be taken for one about
  // new opponents, which would hide the button again.
  Do("challegeWorship 0");
  Wait(0.5);
  EXPECT_TRUE(Shown("Button_Refresh"));
}

TEST_F(ArenaPlay, RefusesWhatIsNotAllowed) {
  Enter();
  double money = core->player_->money_;
  Do("requestChallege 700001 1");           // not that one's place
  Do("challegeMultiFight 700001 300 5 0");  // who stands above isn't beaten without a look
  Do("clearChallegeCooldown");              // nothing to wait for
  Do("challege_get_achieved_award 10");
  Do("challegeEverydayReward 1 0");
  Do("replayChallege 1");
  Do("revengeChallege 1");
  // None of the refused commands may have cost anything or led out of the arena, so money, tries
  // and screen are checked together after the last of them.
  EXPECT_EQ(core->player_->money_, money);
  EXPECT_EQ(getChallegeInfo()->challege_remain_times_, 5);
  EXPECT_TRUE(Shown("Button_ChallegeRecord"));
}

// Who loses once more may try again, who wins has had his.
TEST_F(ArenaPlay, ARevengeEndsWithAVictory) {
  Enter();
  // A single hero of level 1 is left in both defence and attack. Others can beat him by the new
  // date, which gives something to avenge, and the player's first revenge is lost as well.
  for (const char* command :
       {"arenaPlace 200", "unequipCard 101 0", "hero 1402 level 1", "equipCard 101 1402 1",
        "unequipCard 100 0", "equipCard 100 1402 1", "date 2026-03-04 23:55"})
    Do(command);
  // A revenge that is granted uses up a try, while a refused one leaves the count alone, so the
  // count tells which it was. The battle and the waiting time are ended here, or they could be the
  // reason why the next one is refused.
  auto take = [&] {
    int before = getChallegeInfo()->challege_remain_times_;
    Do("revengeChallege 1");
    Do("closeField");
    Do("clearChallegeCooldown");
    return before > getChallegeInfo()->challege_remain_times_;
  };
  EXPECT_TRUE(take());
  for (int hero : {1101, 1102, 1104}) {
    Do(Str("hero ", hero, " level 60 rank 17 star 10"));
    // The weak hero keeps place 1, and the three strong ones take 2, 11 and 12. They turn the
    // second revenge into a victory, so the third must be refused.
    Do(Str("equipCard 100 ", hero, ' ', hero == 1101 ? 2 : hero == 1102 ? 11 : 12));
  }
  EXPECT_TRUE(take()) << "after a defeat";
  EXPECT_FALSE(take()) << "after a victory";
}

TEST_F(ArenaPlay, SellsFurtherChallengesAsOftenAsTheVipLevelAllows) {
  Enter();
  // Only two of the four purchases go through: 5 + 2 = 7 tries for 1000 - 900 = 100 in money. The
  // refused ones must cost nothing.
  for (int i = 0; i < 4; ++i) Do("addChallegeCount");
  EXPECT_EQ(getChallegeInfo()->challege_remain_times_, 7);
  EXPECT_EQ(core->player_->money_, 900);
}

TEST_F(ArenaPlay, PaysEachEveningByLetter) {
  Enter();
  Do("date 2026-03-03 22:00");
  Wait(1);
  EXPECT_EQ(LettersAbout("順位の報酬"), 1);  // for all evenings that were missed
}

// Somebody stronger attacks before the player is back.
TEST_F(ArenaPlay, PaysForThePlaceOfTheEvening) {
  Enter();
  Do("arenaPlace 1");
  Do("date 2026-03-03 12:00");
  When([this] { return LettersAbout("順位の報酬") == 1; });
  auto letter =
      core->mail_bag_->game_mails_.Values().Find([](auto& mail) { return mail->theme_ == "順位の報酬"; });
  EXPECT_TRUE(letter->content_.Contains("順位は1位"));
}

TEST_F(ArenaPlay, WhatTheDaysPointsBringIsNotForgotten) {
  Enter();
  Do("arenaPlace 300 700004");
  Do("requestChallege 700004 300");
  EXPECT_EQ(getChallegeInfo()->daily_grade_, 5);  // decided before it is shown
  Do("clearChallegeCooldown");
  // The points of these fights earn something that is never fetched here, so the next day has to
  // send it by letter.
  Do("requestChallege 700004 300");
  Do("closeField");
  Do("date 2026-03-03 12:00");
  When([this] { return LettersAbout("闘技場の受け取り忘れ") == 1; });
}

TEST_F(ArenaPlay, KeepsASignatureOfFifteenLetters) {
  Enter();
  Tap("Btn_Defend");
  Tap("PlayerFormationInfoDialog/Button_Left");
  // These are sixteen letters, one too many. The shorter text below has eleven letters but 33
  // bytes in UTF-8, so it passes only if letters are counted and not bytes.
  Type("Input_Content", "常山の趙子龍ここにあり、いざ勝負");
  Tap("InputWordDialog/Button_Center");
  EXPECT_TRUE(Toasts().Contains("宣言は15文字までです"));
  EXPECT_EQ(Text("Input_Content"), "常山の趙子龍ここにあり、いざ勝負") << "it waits to be shortened";
  Type("Input_Content", "常山の趙子龍ここにあり");
  Tap("InputWordDialog/Button_Center");
  Wait(0.5);
  EXPECT_EQ(getChallegeInfo()->sign_, "常山の趙子龍ここにあり");
}

// --- Live duels.

TEST_F(ArenaPlay, WhoLeavesADuelWaitsOrPays) {
  Do("date 2026-03-04 12:00");  // at the feast there may be meat in place of an opponent
  PVPNew::PVPSys::InitPvpOpenInfo();
  auto held = PVPNew::PVPSys::m_pvpOpenInfo;
  ASSERT_NE(held->type, PVPNew::EPVPSysType::None);
  Do("startPvpMatch 0");
  // A duel can be given up only once an opponent is found. Until then there is nothing that would
  // have to be paid for.
  When([] { return static_cast<bool>(getPvpTargetData()); }, 60);
  Do("giveUpPvp");
  // This is the moment until which new duels are barred, so it lies ahead of now. Paying 20 of the
  // 1000 sets it back to 0.
  EXPECT_GT(getHuLaoPvpInfo()->black_time_, getDateSec());
  Do("clearPvpDeadFlag");
  EXPECT_EQ(getHuLaoPvpInfo()->black_time_, 0);
  EXPECT_EQ(core->player_->money_, 980);
}

TEST_F(ArenaPlay, WhoIsCalledAwayFromTheChoiceOfHeroesGivesUp) {
  Do("date 2026-03-04 12:00");
  Enter(PVPNew::EPVPSysType::TopGenerals);
  Tap("Btn_Match");
  Until("PVPHeroChooseSys_New");
  Open(ESubSys::BAG);
  // Being barred shows that leaving the choice of heroes has counted as giving up.
  When([] { return getHuLaoPvpInfo()->black_time_ > getDateSec(); });
  PubMethod::NormalBackToLastSysCall();  // not into a duel that is over
  When([this] { return core->CurSubSys() == ESubSys::LOBBY; });
}

// Nobody waits for an opponent who won't come.
TEST_F(ArenaPlay, WhoMayNotDuelYetIsToldSo) {
  Do("date 2026-03-04 12:00");
  Enter(PVPNew::EPVPSysType::TopGenerals);
  Do("startPvpMatch 0");
  When([] { return static_cast<bool>(getPvpTargetData()); }, 60);
  Do("giveUpPvp");
  Until("Btn_Match");
  EXPECT_EQ(Text("Btn_Match/Label"), "停止解除");
  // Stops 0.4 seconds before the bar ends. A label that rounds the remaining time down would offer
  // a match already, and the tap would begin a search that is refused; no button to cancel a
  // search may be left over then.
  Wait(getHuLaoPvpInfo()->black_time_ - getDateSec() - 0.4);
  if (Text("Btn_Match/Label") == "対戦する") Tap("Btn_Match");
  Wait(20);
  EXPECT_FALSE(Shown("Btn_Cancel"));
}

// Whom one has found in the last minute one fights.
TEST_F(ArenaPlay, ADuelOutlastsItsDay) {
  Do("date 2026-03-04 23:59");
  Enter(PVPNew::EPVPSysType::TopGenerals);
  // Takes the full minutes off the time and waits for second 52 of the current one: at 23:59:10
  // that is 42 seconds, which leaves 8 before midnight.
  Wait(52 - (getDateSec() - std::floor(getDateSec() / 60) * 60));
  Tap("Btn_Match");
  Until("PVPHeroChooseSys_New");
  // Long enough to be well into the next day. The duel must still come to its battle.
  Wait(150);
  Until("Button_AutoAttack", 300);
}

// However long one has looked at how they begin.
TEST_F(ArenaPlay, DuelsAreOverAtMidnight) {
  Do("date 2026-03-04 23:58");
  PubMethod::ChangeSys(
      New<PVPNew::PVPSysPara>(true, ToInt(PVPNew::EPVPSysType::TopGenerals), PVPNew::EPVPEnterState::Normal));
  Until("Btn_SkipOp");
  Wait(5);
  if (Shown("Btn_SkipOp")) Tap("Btn_SkipOp");
  Until("Btn_Match");
  auto isOver = [this] { return Toasts().Contains("対戦の時間は終了しました"); };
  // Reckoned from the closing time, because nobody knows how long the film has taken. The first
  // look comes 2 seconds before the end and the second about 1 second after it.
  Wait((PVPNew::PVPSys::m_pvpOpenInfo->closeTime - server_time()).TotalSeconds() - 2);
  EXPECT_FALSE(isOver());
  Wait(3);
  EXPECT_TRUE(isOver());
}

TEST_F(ArenaPlay, WhoIsCalledAwayFromTheOpeningLeavesNobodyBehind) {
  Do("date 2026-03-04 20:10");
  PubMethod::ChangeSys(
      New<PVPNew::PVPSysPara>(true, ToInt(PVPNew::EPVPSysType::TopGenerals), PVPNew::EPVPEnterState::Normal));
  Until("Btn_SkipOp");
  ::Text lord = PubMethod::GetPlayerResByProfession(game_client_->player_->player_pro_id_);
  // The figure has to be there first, or its absence after the other screen has opened would prove
  // nothing.
  EXPECT_TRUE(World::FindActive(lord.View()));
  Open(ESubSys::PracticedSys);
  Wait(3);
  EXPECT_FALSE(World::FindActive(lord.View()));
}

// Nothing is at stake in it, so that one may leave.
TEST_F(ArenaPlay, ADuelCanBeOfferedToWhomOneMeets) {
  Do("requestApplyPvp 700001");
  Until("PVPHeroChooseSys_New");
  Wait(6);
  Tap("ExitBtn");
  Until("LobbySystem");
  EXPECT_EQ(getHuLaoPvpInfo()->black_time_, 0);
}

// The skills are there again for the next hero.
TEST_F(ArenaPlay, InADuelOneChoosesForOneHeroAfterTheOther) {
  Do("requestApplyPvp 700001");
  When([this] { return Shown("Button_Skill0"); }, 400);
  // After a hero has had his orders, the buttons must return for another one. All six units get an
  // order because the test doesn't know whose turn it is.
  for (int left = 2; left > 0; --left) {
    for (int unit = 1; unit <= 6; ++unit)  // one of them is asked
      VornCore::SkillAttack(unit, getDefaultSkill(unit)->skill_id_, 0, 0);
    Wait(0.3);
    EXPECT_TRUE(Shown("Button_Skill0")) << left;
  }
}

// He is told how long he has before he is asked.
TEST_F(ArenaPlay, WhoTakesOverDuringARoundChoosesFromTheNextOneOn) {
  Do("requestApplyPvp 700001");
  When([this] { return Shown("Button_Skill0"); }, 400);
  StunRivals();  // or they win before
  Do("autoFight 1");
  When([this] { return core->round_count_ == 2; }, 400);
  Do("autoFight 0");
  When([this] { return Shown("Button_Skill0"); }, 400);
  // The player took over in round 2, which goes on without him, so his first choice belongs to
  // round 3.
  EXPECT_EQ(core->round_count_, 3);
  EXPECT_TRUE(Shown("Label_RemainAttackTime"));
}

TEST_F(ArenaPlay, WhatFollowsADuelComesOneAfterTheOther) {
  Do("vip 12");  // merchants are always there
  Do("date 2026-03-04 12:00");
  Enter(PVPNew::EPVPSysType::TopGenerals);
  Tap("Btn_Match");
  Until("PVPHeroChooseSys_New");
  Until("Button_AutoAttack", 400);
  StunRivals();
  Tap("Button_AutoAttack");
  Until("ShowRewardBattleWinPanel", 600);
  auto coins = [](float count) {
    return List<Ref<PlayerReward>>{PlayerReward::Of(ERewardType_Coin, 0, count)};
  };
  // The results are handed in while the panel of the victory is open, and the merchant is
  // announced right after them. Each list must get a window of its own, in the order given, and
  // the merchant has to wait until the player goes on.
  ServerEvents::HandlePvpSerialResultCmd(coins(1000), coins(2000));
  core->shop_notify_ = {static_cast<std::uint8_t>(EShopType_Money)};
  for (const char* title : {"txt_lianshengjiangli", "txt_zhongjieliansheng"}) {
    Until("RewardBoxDialog/Button_Confirm");
    auto window = core->GetUICameraGO()->Find("RewardBoxDialog");
    EXPECT_EQ(window->FindComponent<Sprite>("Sprite01")->GetSpriteName(), title);
    EXPECT_FALSE(Shown("ShopOpenDialog"));
    Tap("RewardBoxDialog/Button_Confirm");
  }
  Tap("Btn_Continue");
  Until("ShopOpenDialog");
  EXPECT_FALSE(Shown("RewardBoxDialog"));
}

TEST_F(ArenaPlay, TheFirstOfTheRankingMovesEachTimeItOpens) {
  Do("date 2026-03-04 12:00");
  Enter(PVPNew::EPVPSysType::TopGenerals);
  auto figure = [this] {
    Tap("Btn_RankList");
    Until("RankingDialog/Sprite_FirstRibbon");
    // The picture is read while the ranking is open, before the dialog closes and its stage goes.
    auto picture = core->GetUICameraGO()->FindComponent<TextureWidget>("RoleTexture")->GetMainTexture();
    Tap("RankingDialog/Button_Exit");
    return picture;
  };
  auto first = figure();
  EXPECT_NE(figure(), first) << "that of a stage which is gone";
}

// Each kind has a place of its own, where an opponent is found, and both choose.
TEST_F(ArenaPlay, EachKindOfDuelsLeadsToTheChoiceOfHeroes) {
  const std::pair<const char*, PVPNew::EPVPSysType> days[] = {
      {"date 2026-03-03 12:00", PVPNew::EPVPSysType::FeastTheArmy},
      {"date 2026-03-04 12:00", PVPNew::EPVPSysType::TopGenerals}};
  for (auto [day, type] : days) {
    Do(day);
    Wait(6);
    ASSERT_EQ(PVPNew::PVPSys::m_pvpOpenInfo->type, type);
    Enter(type);
    Picture(Str("place", ToInt(type)));
    // Twenty tries of two seconds give an opponent about 40 seconds to appear. A search that ends
    // with a reward is followed by another one.
    for (int tries = 0; tries < 20 && !Shown("PlayerVSDialog"); ++tries) {  // at the feast there may be meat
      if (Shown("RewardBoxDialog")) {
        // The window may be there before its button. The tap is then left to the next round, and
        // the match button behind it isn't touched meanwhile.
        if (Shown("RewardBoxDialog/Button_Confirm")) Tap("RewardBoxDialog/Button_Confirm");
      } else if (Shown("Btn_Match")) {
        Tap("Btn_Match");
      }
      Wait(2);
      if (tries == 0) Picture(Str("search", ToInt(type)));
    }
    Until("PVPHeroChooseSys_New");
    Wait(6);
    Picture(Str("picks", ToInt(type)));
    Tap("ExitBtn");
    Tap("TextDialogOfPublic/Btn_Right");
    Until("Btn_Match");
    EXPECT_EQ(Text("Btn_Match/Label"), "停止解除");
    // Leaving has barred the player. The bar is lifted so that the next kind of duel doesn't begin
    // with it.
    Do("clearPvpDeadFlag");
    Tap("Btn_Back");
    Until("LobbySystem");
  }
}

// It is the player's own, and whoever forgets the gift for it gets that by letter.
TEST_F(ArenaPlay, TheFirstVictoryInADuelBringsAGift) {
  Do("date 2026-03-04 12:00");
  Enter(PVPNew::EPVPSysType::TopGenerals);
  WinDuel();
  Picture("after_victory");
  Tap("Btn_Record");
  EXPECT_TRUE(Shown("=玄徳さんが最初の勝利をあげました！"));
  // The gift hasn't been fetched, so the new day has to send it by letter.
  Do("date 2026-03-05 12:00");
  When([this] { return LettersAbout("対戦の受け取り忘れ") == 1; });
}

// Whoever duels for hours earns no more than by everything else.
TEST_F(ArenaPlay, TenVictoriesADayArePaidWell) {
  Do("date 2026-03-04 12:00");
  Enter(PVPNew::EPVPSysType::TopGenerals);
  for (int victory = 1; victory <= 11; ++victory) {
    double before = core->player_->coin_;
    WinDuel();
    // Both sides are true or false and must agree: victories 1 to 10 bring at least 10,000 coins,
    // the eleventh less. The coins are read anew before each duel, so every victory is judged by
    // itself.
    EXPECT_EQ(core->player_->coin_ - before >= 10'000, victory <= 10) << victory;
  }
}

// Nobody who never looks in hears of it day after day.
TEST_F(ArenaPlay, TheGiftThatSomeVipsHaveAtOnceIsKeptForWhoHasSeenIt) {
  Do("vip 5");
  Do("date 2026-03-04 12:00");
  Do("date 2026-03-05 12:00");
  Wait(1);
  // A day has passed without a visit, so no letter may come. After the visit below, the next
  // change of day must bring exactly one.
  EXPECT_EQ(LettersAbout("対戦の受け取り忘れ"), 0);
  Enter(PVPNew::EPVPSysType::HuLao);
  Do("date 2026-03-06 12:00");
  When([this] { return LettersAbout("対戦の受け取り忘れ") == 1; });
}

TEST_F(ArenaPlay, GiftsOfDuelsMustBeEarned) {
  PVPNew::PVPSys::InitPvpOpenInfo();
  double coins = core->player_->coin_;
  // The player hasn't won a duel, so none of these numbers may bring coins, whether a gift belongs
  // to it or not.
  for (int gift : {1, 2, 5, 6, 8, 9, 3, 0}) Do(Str("getPvpExReward ", gift));
  EXPECT_EQ(core->player_->coin_, coins);
}

// Checks that both tables skip the head and the empty last line, and how they answer for missing,
// empty and unknown values.
TEST(PvpTables, KeepTheirOrderAndTellFaults) {
  PVPMatchingTextMap texts;
  texts.SetMapCsv({"type,index,content", "0,1,b", "0,1,a", "0,0,c", ""});
  EXPECT_EQ(texts.GetMatchingText(0, 0), "a");
  // The number asked for is the place after sorting and not the index in the line: "c" has index 0
  // and yet comes at place 2. Past the last text the answer is empty.
  EXPECT_EQ(texts.GetMatchingText(0, 2), "c");
  EXPECT_EQ(texts.GetMatchingText(0, 3), "");

  using namespace PVPNew;
  PvpRecordTextMap records;
  records.SetMapCsv({"head", "Win,,x", "Win,HuLao,y", "Lose", ""});
  // A line without a kind holds for all kinds, so HuLao gets both x and y, while TopGenerals gets
  // x alone.
  EXPECT_EQ(records.GetDataListByType(ERecordType::Win, EPVPSysType::HuLao).Count(), 2);
  EXPECT_EQ(records.GetDataListByType(ERecordType::Win, EPVPSysType::TopGenerals).Count(), 1);
  // The line with nothing but a type still counts, which makes three.
  EXPECT_EQ(records.GetDataList().Count(), 3);
  // A type that doesn't exist must throw, so that a slip in the table is noticed and the line
  // isn't just left out.
  EXPECT_ANY_THROW(records.SetMapCsv({"head", "Nothing,,x"}));
}

}  // namespace
