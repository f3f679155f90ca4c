// The offline game, played by commands as the client sends them.
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <sstream>

#include "abi/ClientEnums.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "clientdll/AccountFile.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "game/native/import/Battle.h"
#include "game/native/import/Client.h"
#include "game/native/import/Hero.h"
#include "game/native/import/Item.h"
#include "game/native/import/Player.h"
#include "tests/OfflineGame.h"

using namespace GameClient;

namespace {

// Plays the offline game through text commands and compares the callbacks it answers with, written
// as lines such as "handleCoinChange 100". Most tests start from Begun, whose player is already
// created, while those about logging in build OfflineGame directly and read its greeting. Accounts
// are files below the persistent folder, so a second OfflineGame for "liu" shows what the first
// one saved. The game's clock is moved by "date", Wait and Pass, so hours go by without real
// waiting. Loaded tables outlive a game, so a test that swaps one has to put it back.
constexpr int client = OfflineGame::client;
// Comparing a whole answer with this also proves that no other callback was sent. Where a test
// looks at back() alone, lines before the refusal are let through.
const Lines refused = {"refused"};

// With a player who has begun.
struct Begun : OfflineGame {
  Begun() : OfflineGame("liu") {
    Say("createPlayer 玄徳 1");
    Say("lessons off");
  }
};

// Names and values belong together by position, and the count is taken from the names, so both
// lists must be equally long.
void SaveOfClient(std::initializer_list<Text> names, std::initializer_list<Text> values) {
  ClientImport::saveNativeSaves(client, static_cast<int>(names.size()), names, values);
}

}  // namespace

TEST(Offline, FirstLoginMakesAPlayerWithoutAName) {
  OfflineGame game("liu");
  const Lines& greeting = game.Greeting();
  // The 0 after handlePlayerLogin means that the login succeeded, even though the player has no
  // name yet. A save that can't be read gives 1 instead.
  EXPECT_EQ(Lines(greeting.begin(), greeting.begin() + 2),
            Lines({"handlePlayerInit ", "handlePlayerLogin 0"}));
  EXPECT_EQ(greeting[greeting.size() - 2], "handleUserData ");

  // The last number tells the outcome: 1 for a player who wasn't created, 0 for one who was. The
  // refusals come both before and after the one success, and the name must still be 玄徳 at the end.
  EXPECT_EQ(game.Say("createPlayer 関羽 1"), Lines({"handleCreatePlayer 関羽 1"}));  // a hero is called so
  EXPECT_EQ(game.Say("createPlayer 玄徳 9"), Lines({"handleCreatePlayer 玄徳 1"}));
  EXPECT_EQ(game.Say("createPlayer 玄徳 1").back(), "handleCreatePlayer 玄徳 0");
  EXPECT_EQ(game.Say("createPlayer 曹丕 1"), Lines({"handleCreatePlayer 曹丕 1"}));  // there is one already
  EXPECT_EQ(game.Player()->playerName_, "玄徳");
  EXPECT_TRUE(ClientImport::checkArmyFormation(client, 0, 1990));
  EXPECT_GT(ClientImport::getUnitZhanLi(client, 1990), 0);
}

// The inner scopes matter: the first game is closed before the second one logs in, so all that is
// checked there has come from the file.
TEST(Offline, WhatWasDoneIsThereAtTheNextLogin) {
  {
    Begun game;
    game.Say("own 30013 7");
    game.Say("level 12");
    game.Say("stage 1 4");
    game.Say("setFirstTipsFlag shop hint");
    // Quotes and a line break in a value mustn't upset the format of the save. Only the number of
    // entries, 2, is checked after the login.
    SaveOfClient({"music", "sound"}, {"on", "a \"quoted\" text\nof two lines"});
  }
  {
    OfflineGame game("liu");
    EXPECT_EQ(game.Greeting()[0], "handlePlayerInit 玄徳");
    EXPECT_EQ(Named(game.Greeting(), "handleNativeSaves"), Lines({"handleNativeSaves 2"}));
    // Stage 4 of scene 1 was won, so the player stands at 4 + 1 = 5. The second pair is the same
    // for the elite scenes, which begin at 201.
    EXPECT_EQ(Named(game.Greeting(), "handleFieldProgress"), Lines({"handleFieldProgress 1 5 201 1"}));
    EXPECT_EQ(game.Player()->player_level_, 12);
    EXPECT_TRUE(ClientImport::getTipsFlagNotHappened(client, "shop hint"));
    // All seven are sold, so the stack is deleted; had the login lost or added one, the first line
    // would differ. The 3 is the number of the stack, not of the item.
    EXPECT_EQ(game.Say("sellItem 30013 7")[0], "handleDelItem 3");
  }
  OfflineGame other("../liu");  // no account leads into another folder, or to another's player
  EXPECT_EQ(other.Greeting()[0], "handlePlayerInit ");
}

// The second client logs in to the same account while the first is still open, raises the level to
// 9 and closes. The first client closes afterwards with its older state, which mustn't be written
// over the newer one.
TEST(Offline, AnAccountIsPlayedByOneClientAtATime) {
  constexpr int next = client + 1;
  {
    Begun game;
    ClientImport::createGameClient(next);
    ClientImport::tloginPlayer(next, "liu", "", EClientMode_Online, 1);
    ClientImport::handleTextInput(next, "level 9");
    ClientImport::closeGameClient(next);
  }  // the first client closes last
  OfflineGame game("liu");
  EXPECT_EQ(game.Player()->player_level_, 9);
}

TEST(Offline, WhatCantBeDoneChangesNothing) {
  Begun game;
  // With neither coins nor money, whatever has to be paid for must be refused.
  game.Say("coin 0");
  game.Say("money 0");
  game.Say("stamina 100");
  game.Say("own 1021 50");
  // Besides what the player may not do, the list has malformed input: a negative count, a missing
  // one, a word in place of a number, and 99999999999, which doesn't fit into 32 bits. All run in
  // one game, so a command that did change something could also upset those after it.
  for (const char* command : {"sellItem 30024 1",  // nobody pays for it
                              "sellItem 30024 2",
                              "sellItem 30024 -1",
                              "sellItem 30024",
                              "sellItem 30024 99999999999",
                              "sellItem x 1",
                              "useItem 1021 1",
                              "useItem 30024 1 3",
                              "buyItem 30017 1",
                              "buyItem 1011 1",
                              "synthItem 0 1021 1",
                              "activeCard 1101",
                              "activeCard 1990",
                              "cardStarUp 1204",
                              "cardStarUp 1101",
                              "cardOfficialRankUp 1204",
                              "equipItem 1021 1204 0",
                              "skillLevelUp 1204 0",
                              "skillLevelUp 1204 3",
                              "skillLevelUp 1204 -1",
                              "equipCard 0 1101 1",
                              "equipCard 0 1204 4",
                              "buy_shop_item 0 9999",
                              "buy_shop_item 99 1",
                              "refresh_shop 0",
                              "buyCoin 0",
                              "buyPlayerPoint",
                              "finishQuest 1001",
                              "finishQuest 1",
                              "getMailAccessory 9",
                              "getActPointReward 1001",
                              "getActPointReward 5",
                              "requestNode 1",
                              "getSceneChest 1",
                              "getSceneChest 1101",
                              "autoGetFieldReward 0",
                              "resetDailyCounter 1101",
                              "updatePlayerName 曹丕",
                              "vip 99",
                              "level 0",
                              "stage 9 9",
                              "date tomorrow"}) {
    EXPECT_EQ(game.Say(command), refused) << command;
  }
  // A command that doesn't exist is told apart from one that exists but can't be done.
  EXPECT_EQ(game.Say("conquerTheWorld"), Lines({"unknown"}));
}

TEST(Offline, ItemsAreUsedSoldAndMade) {
  Begun game;
  game.Say("coin 0");
  game.Say("own 30013 5");
  // Two of five are sold, so stack 3 keeps 3, and 100 coins for two makes 50 for each.
  EXPECT_EQ(game.Say("sellItem 30013 2"),
            Lines({"handleChangeItem 3 3", "handleCoinChange 100", "handleSellItem 30013"}));
  // The box holds five things, hence handleUseGiftBox 5: ten of 30013 (3 + 10 = 13), some of
  // 30017, two of 30018, money, and 20000 coins (100 + 20000 = 20100). The box itself was stack 2,
  // which is then deleted.
  EXPECT_EQ(game.Say("useItem 30024 1"),
            Lines({"handleChangeItem 3 13", "handleChangeItem 1 40", "handleAddItem 4 30018 2",
                   "handleMoneyChange 300 0", "handleCoinChange 20100", "handleUseGiftBox 5",
                   "handleDelItem 2", "handleUseItem 30024 1"}));
  game.Say("stamina 10");
  // Each one gives 50 stamina: 10 + 2 * 50 = 110. Both are used up, so stack 4 goes as well.
  EXPECT_EQ(game.Say("useItem 30018 2"),
            Lines({"handlePlayPoint 110", "handleDelItem 4", "handleUseItem 30018 2"}));
  // The comma after the item's number is accepted. Three cost one money each, 300 - 3 = 297, and
  // stack 1 grows from 40 to 43.
  EXPECT_EQ(game.Say("buyItem 30017, 3"),
            Lines({"handleMoneyChange 297 0", "handleChangeItem 1 43", "handleBuyItem 30017 1"}));
}

// What is shown is kept: the program may die at any moment after it.
TEST(Offline, EachCommandIsSavedWhole) {
  ::Text path;
  {
    Begun game;
    game.Say("own 30013 7");
    game.Say("coin 500");
    path = Str(Paths::Persistent(), "/offline/", Files::FilesIn(Paths::Persistent() + "/offline")[0]);
    ::Text saved = Files::Read(path);
    game.Say("sellItem 30013 7");
    // Copied while the game is still running, so this is what a program killed right after the
    // sale would leave behind.
    Files::Write(path + ".killed", Files::Read(path));
    // The file is cut 40 characters past its size before the sale, in the middle of what the sale
    // added. That part must then count as never written.
    Files::Write(path + ".torn", Files::Read(path).Sub(0, static_cast<int>(saved.Size()) + 40));
  }
  // Puts one of the kept states in place of the account and logs in with it. Each call is a login
  // of its own, so it also affects what the next one can fall back on.
  auto coinsIn = [&](const char* state) {
    Files::Write(path, Files::Read(path + state));
    OfflineGame game("liu");
    return game.Player()->coin_;
  };
  // The sale was complete: 500 + 7 * 50 = 850.
  EXPECT_EQ(coinsIn(".killed"), 850);
  EXPECT_EQ(coinsIn(".torn"), 500);
  Files::Write(path + ".lost", "= no account");
  // The order of these checks counts. The login just before this one read the torn state with its
  // 500 coins; directly after the killed one, the older copy would hold 850.
  EXPECT_EQ(coinsIn(".lost"), 500);  // as at the last login
}

TEST(Offline, ASaveThatCantBeReadLetsNobodyIn) {
  { Begun().Say("level 12"); }
  ::Text path = Str(Paths::Persistent(), "/offline/", Files::FilesIn(Paths::Persistent() + "/offline")[0]);
  ::Text saved = Files::Read(path), last = Files::Read(path + ".last");
  // Both files have to be spoiled, since with only one of them damaged the game would go on from
  // the other.
  for (const char* file : {"", ".last"}) Files::Write(path + file, "= 1\n");
  {
    OfflineGame game("liu");
    EXPECT_EQ(Named(game.Greeting(), "handlePlayerLogin"), Lines({"handlePlayerLogin 1"}));
    // at(0) throws if there was no message at all, so the test fails there and doesn't read past
    // the end of an empty list.
    EXPECT_NE(Named(game.Greeting(), "handleHintMessage").at(0).find("セーブデータを読み込めません"),
              std::string::npos);
    // A command from a client whom the game didn't let in must do no harm; its answer isn't
    // compared.
    game.Say("coin 5");
  }
  // Once the files can be read again, the player is back at level 12: the failed login leaves
  // nothing behind that would keep him out.
  Files::Write(path, saved);
  Files::Write(path + ".last", last);
  EXPECT_EQ(OfflineGame("liu").Player()->player_level_, 12);
}

// An update may bring a table with nothing but a header.
TEST(Offline, EmptyTablesEndNothing) {
  const Lines commands = {"requestUserData", "getSeniorChestData", "getArenaInfo", "level 60"};
  for (const char* table : {"heroes", "pets", "wings", "fashions"}) {
    ::Text name = Str(table, ".txt"), folder = Paths::Persistent() + "/";
    // The first line that is neither empty nor a remark is the header, and that alone is written.
    // The copy goes to the persistent folder, so the packaged table stays as it is.
    Files::Write(folder + name,
                 Files::ReadLines(Str(Paths::Packaged(), "/sharedata/", name)).Find([](auto& line) {
                   return !line.IsEmpty() && !line.StartsWith("#");
                 }));
    Begun game;
    ClientImport::reloadFileDataRes(folder, name);
    // The player began with the full table, so this login meets an account that knows rows which
    // are now gone.
    game.LogIn("liu");
    // The answers aren't compared: the test passes if the commands come to an end without the
    // tables' rows.
    for (const std::string& command : commands) game.Say(command);
    // Without this, the next table's turn and the tests after it would run with the empty one.
    ClientImport::reloadFileDataRes(Paths::Packaged() + "/sharedata/", name);
  }
}

// As on another branch, or in a program that is older.
TEST(Offline, AHeroWhoseRowIsGoneHidesNobodyAndComesBack) {
  ::Text name = "heroes.txt", shipped = Paths::Packaged() + "/sharedata/", folder = Paths::Persistent() + "/";
  Begun game;
  game.Say("hero 1206 level 20 star 3");
  int power = ClientImport::getUnitZhanLi(client, 1206);
  // Logs in anew and counts the heroes that the greeting lists, so each call reads the account
  // through the tables loaded at that moment.
  auto shown = [&] {
    game.LogIn("liu");
    return Named(game.Greeting(), "handleAddCard").size();
  };
  std::size_t all = shown();
  ::Text rows = "";
  for (const ::Text& line : Files::ReadLines(shipped + name)) {
    // Leaves out the row of hero 1206 and keeps everything else, the header included.
    if (!line.StartsWith("1206")) rows = Str(rows, line, "\n");
  }
  Files::Write(folder + name, rows);
  ClientImport::reloadFileDataRes(folder, name);
  // More than one login without the row, because the first might still show the others rightly and
  // yet drop the hero from the account.
  for (int logins = 0; logins < 2; ++logins) EXPECT_EQ(shown(), all - 1);
  ClientImport::reloadFileDataRes(shipped, name);
  EXPECT_EQ(shown(), all);
  // Equal power shows that the hero came back as it was grown, not as a fresh one of the same
  // number.
  EXPECT_EQ(ClientImport::getUnitZhanLi(client, 1206), power);
}

TEST(Offline, HeroesGrowByWhatTheyAreGiven) {
  Begun game;
  game.Say("coin 100000");
  game.Say("own 30013 100");
  EXPECT_EQ(Named(game.Say("useItem 30013 1 1 1106"), "handleCardExpChange"),
            Lines({"handleCardExpChange 1106 40"}));
  EXPECT_EQ(game.Say("useItem 30013 1 1 1106").back(), "refused");  // full until the player has risen
  // The list must match exactly: only the lord's hero 1990 rises with the player. Hero 1106 merely
  // gets room to grow, which the next steps use.
  EXPECT_EQ(Named(game.Say("level 10"), "handleCardLevelUp"), Lines({"handleCardLevelUp 1990 10"}));
  EXPECT_EQ(game.Say("useItem 30013 1 1 1990").back(), "refused");  // the lord's own hero rises with the lord
  int power = ClientImport::getUnitZhanLi(client, 1106);
  // Each step must bring its callback exactly once and raise the power. std::exchange hands back
  // the old power and stores the new one, so every step is measured against the one before it, not
  // against the start.
  auto grows = [&](const char* command, const char* callback) {
    EXPECT_EQ(Named(game.Say(command), callback).size(), 1u) << command;
    int now = ClientImport::getUnitZhanLi(client, 1106);
    EXPECT_GT(now, std::exchange(power, now)) << command;
  };
  grows("useItem 30013 20 1 1106", "handleCardLevelUp");
  grows("equipStrengthen 1106 0 0 3", "handleEquipStrengthen");
  // One item for each of the six places, so that equipAllItems has exactly six to put on.
  for (int item = 1011; item <= 1016; ++item) game.Say(Str("own ", item, " 1"));
  EXPECT_EQ(Named(game.Say("equipAllItems 1106"), "handleEquipItem").size(), 6u);
  grows("cardOfficialRankUp 1106", "handleCardOfficialRankUp");
  EXPECT_EQ(game.Say("cardOfficialRankUp 1106").back(), "refused");  // which took all that it wore
  EXPECT_EQ(Named(game.Say("skillLevelUp 1106 0"), "handleSkillLevelUp"),
            Lines({"handleSkillLevelUp 1106 0"}));
}

// A hero that comes again comes as fragments, which its next star takes.
TEST(Offline, FragmentsBecomeHeroesAndStars) {
  Begun game;
  game.Say("coin 100000");
  game.Say("own 32101 60");
  EXPECT_EQ(Named(game.Say("activeCard 1101"), "handleCardActiveOk"), Lines({"handleCardActiveOk 1101"}));
  EXPECT_EQ(game.Say("activeCard 1101"), refused);
  // Waking the hero has used up the fragments, so the star has to wait for more.
  EXPECT_EQ(game.Say("cardStarUp 1101").back(), "refused");
  // handleAddItem tells of a new stack, while handleChangeItem would tell of one that exists: none
  // of the first 60 fragments was left.
  EXPECT_EQ(Named(game.Say("own 1101"), "handleAddItem").size(), 1u);
  EXPECT_EQ(Named(game.Say("cardStarUp 1101"), "handleCardStar"), Lines({"handleCardStar 1101 4"}));
}

TEST(Offline, ALetterGivesWhatItBroughtOnce) {
  Begun game;
  game.Say("coin 0");
  EXPECT_EQ(game.Say("modMailState 1"), Lines({"handleModMailState 1 1"}));
  // Taking the gift also deletes the letter, which is why asking again is refused and nothing is
  // given twice.
  EXPECT_EQ(game.Say("getMailAccessory 1"), Lines({"handleAddItem 3 30013 10", "handleCoinChange 5000",
                                                   "handleGetMailAccessoryOK 1 2", "handleDelMail 1"}));
  EXPECT_EQ(game.Say("getMailAccessory 1"), refused);
}

// The release before didn't note that the player had seen it.
TEST(Offline, AGiftForADuelOutlastsAnUpdate) {
  Begun game;
  // Writes the record straight into the account's file, as an older program would have left it. It
  // has to be saved before LogIn, which reads the file afresh.
  AccountFile account;
  account.Open(Str(Paths::Persistent(), "/offline/liu%64%1.txt"));
  EXPECT_TRUE(account.Change("LiveDuels", R"({"begin":1,"kind":3,"wins":1})"));
  account.Save();
  game.LogIn("liu");
  game.Say("date 2026-03-05 12:00");
  Lines letters = Named(game.Wait(1), "handleNewMail");
  // Counts only this line, since other letters may arrive in the same second.
  EXPECT_EQ(std::ranges::count(letters, "handleNewMail 2"), 1);  // with both things of the gift
}

TEST(Offline, ShopsSellEachOfferOnce) {
  Begun game;
  game.Say("coin 100000");
  // The new player's 200 money pays 20 for the refresh, which leaves 180.
  EXPECT_EQ(game.Say("refresh_shop 0"),
            Lines({"handleMoneyChange 180 0", "handleShopItemsRefreshed 0 10 1"}));
  int bought = 0;
  // Tries each number twice. The first attempt succeeds only for an offer that is there today, the
  // second must fail in any case. The coins have to be plenty, or a refusal for want of them would
  // spoil the count.
  for (int offer = 1; offer <= 99; ++offer) {  // 10 of them are there today
    bool isThere = !Named(game.Say(Str("buy_shop_item 0 ", offer)), "handleShopItemsRefreshed").empty();
    EXPECT_EQ(game.Say(Str("buy_shop_item 0 ", offer)).back(), "refused");  // it is sold, or isn't there
    bought += isThere;
  }
  EXPECT_EQ(bought, 10);
}

TEST(Offline, QuestsFollowOneAnother) {
  Begun game;
  game.Say("coin 0");
  EXPECT_EQ(Named(game.Say("stage 1 2"), "handleQuestCount 1001").size(), 1u);
  Lines finished = game.Say("finishQuest 1001");
  EXPECT_EQ(finished[0], "handleCoinChange 2000");
  EXPECT_EQ(Named(finished, "handleRemoveQuest"), Lines({"handleRemoveQuest 1001"}));
  // After the quest's number and one more come the count, the goal and the state. Quest 1002
  // appears only once 1001 is finished, but at once with 1 of 1 and state 2, done, because stage 2
  // was already won.
  EXPECT_EQ(Named(finished, "handleQuestCount"), Lines({"handleQuestCount 1002 1 1 1 2"}));  // done before
  EXPECT_EQ(game.Say("finishQuest 1001"), refused);
}

// Their screen has room for two rewards. Those of the day stand in the schedule.
TEST(Offline, QuestsShowAllThatTheyGive) {
  Begun game;
  std::array<Address, 64> rewards{};
  ASSERT_EQ(ClientImport::getQuestReward(client, 1016, rewards), 2);
  // Walks 1001 to 1099 and 3001 to 3099 whole; a number without a quest mustn't yield more than
  // two rewards either.
  for (int first : {1001, 3001}) {
    for (int quest = first; quest < first + 99; ++quest)
      EXPECT_LE(ClientImport::getQuestReward(client, quest, rewards), 2) << quest;
  }
}

TEST(Offline, AHeroWhomOneHasComesAsFragments) {
  Begun game;
  game.Say("hero 1302 level 3 rank 2");
  game.Say("stage 3 6");
  // In rising order, because a quest appears only after the one before it is finished.
  for (int quest = 1001; quest <= 1015; ++quest) game.Say(Str("finishQuest ", quest));
  std::array<Address, 64> rewards{};
  ASSERT_EQ(ClientImport::getQuestReward(client, 1015, rewards), 2);
  // The array holds addresses of native records, so the reward is copied out before it is read.
  // The second one is shown as fragments since the player already has the hero.
  EXPECT_EQ(CopyNative<PlayerReward>(rewards[1])->reward_type_, ERewardType_CardToFrag);
}

TEST(Offline, WhatIsLeftAfterTheStoryComesBack) {
  Begun game;
  game.Say("level 60");
  game.Say("stamina 1000");
  game.Say("hero 1102 level 60 rank 3");
  game.Say("stage 19 6");
  for (int elite = 201; elite <= 206; ++elite) game.Say(Str("stage ", elite, " 6"));
  // True if the quest stands at its beginning: 0 of 20, state 1. The whole list is compared, so a
  // second line for the same quest would fail too.
  auto begins = [](const Lines& lines) {
    return Named(lines, "handleQuestCount 100001") == Lines({"handleQuestCount 100001 1 0 20 1"});
  };
  EXPECT_TRUE(begins(game.Say("autoUpdateQuest 2")));
  game.Say("requestScene 1");
  // Two sweeps of ten make the 20 that the quest asks for. Finishing it must bring it back at 0 of
  // 20.
  for (int i = 0; i < 2; ++i) game.Say("mopUpNode 6 10");
  EXPECT_TRUE(begins(game.Say("finishQuest 100001")));
}

TEST(Offline, ANewDayBringsQuestsGoodsAndPurchasesBack) {
  Begun game;
  game.Say("date 2026-03-01 11:30");
  // A short wait lets the game take in the new date before the next commands.
  game.Wait(0.1);
  game.Say("money 10000");
  game.Say("level 7");
  game.Say("buyCoin 0");
  game.Say("finishQuest 2007");
  EXPECT_EQ(ClientImport::getPlayerBuyCurrencyTime(client, EBuyCurrencyType_Coin), 1);
  EXPECT_EQ(Named(game.WaitFor("handleShopItemsRefreshed", 3600), "handleShopItemsRefreshed").size(), 10u);
  game.Say("date 2026-03-01 23:59");
  game.Wait(0.1);
  // From 23:59, 120 seconds are enough to pass midnight.
  Lines midnight = game.WaitFor("handleResetDailyCounter", 120);
  Lines counts = Named(midnight, "handleQuestCount");
  // Several quests come back at once, so the list is searched for this one, which was finished
  // before and is now at 0 of 1.
  EXPECT_NE(std::find(counts.begin(), counts.end(), "handleQuestCount 2007 1 0 1 1"), counts.end());
  EXPECT_EQ(ClientImport::getPlayerBuyCurrencyTime(client, EBuyCurrencyType_Coin), 0);
}

TEST(Offline, StaminaComesBackWithTime) {
  Begun game;
  game.Say("stamina 10");
  game.Wait(3600);
  game.Say("reward 6 1");
  // An hour brings ten points, one in 360 seconds, and the reward adds one: 10 + 10 + 1 = 21. The
  // cast drops the fraction that play_point_ may carry.
  EXPECT_EQ(static_cast<int>(game.Player()->play_point_), 21);
}

TEST(Offline, AClockThatWasBehindMakesNobodyOlder) {
  constexpr double year = 365 * 86400;
  Begun game;
  std::int64_t began = game.Player()->create_time_;
  // The clock now stands a year before the player was created. The login must show an earlier time
  // of creation, but mustn't store it: once the clock is right again, the old value has to return.
  game.Pass(-year);
  game.LogIn("liu");
  EXPECT_LT(game.Player()->create_time_, began);  // as who began by a clock that was ahead
  game.Pass(year + 1);
  game.LogIn("liu");
  EXPECT_EQ(game.Player()->create_time_, began);
}

TEST(Offline, TheGmConsoleGivesWhatItIsAskedFor) {
  Begun game;
  game.Say("level 35");
  game.Say("family 800003");
  // Each pair is a command and how one of its callbacks begins. The last two build on each other:
  // 200 + 30 = 230 money, then 230 + 100 = 330, while the second number goes from 30 to 80.
  const std::pair<const char*, const char*> told[] = {{"addpet 2001 10 3 1", "handleAddPet"},
                                                      {"addFashion 7 20", "handleAddFashion"},
                                                      {"dungeon_coin 500", "handleDungeonMsg 14 0 500"},
                                                      {"family_coin 700", "handleFamilyActiveData"},
                                                      {"family_full", "handleFamilyActiveData"},
                                                      {"family_active_reset", "handleFamilyActiveData"},
                                                      {"rechargemoney 30", "handleMoneyChange 230 30"},
                                                      {"buyrechargeitem 1", "handleMoneyChange 330 80"}};
  for (auto& [command, answer] : told) {
    Lines heard = game.Say(Str("gm ", command));
    // Looks for the callback anywhere in the answer, since others may come before it.
    bool isTold = std::any_of(heard.begin(), heard.end(), [&, answer = answer](const std::string& line) {
      return line.starts_with(answer);
    });
    EXPECT_TRUE(isTold) << command << ": " << testing::PrintToString(heard);
  }
  for (const char* unknown : {"addpet 9999", "rechargemoney 7", "buyrechargeitem 999"})
    EXPECT_EQ(game.Say(Str("gm ", unknown)), refused) << unknown;
}

// Whenever the client reads the player's record, that is up to date.
TEST(Offline, StaminaIsNeverBehind) {
  Begun game;
  game.Say("date 2026-03-03 23:55");
  game.Say("stamina 10");
  game.WaitFor("handleRefreshPlayer", 400);
  // The five minutes to midnight bring 300 / 360 = 0.83 of a point, so about 10.83. A record that
  // was renewed only at whole points would still read 10.
  EXPECT_GT(game.Player()->play_point_, 10.7);
}

TEST(Offline, StagesWonWithAllStarsAreSwept) {
  Begun game;
  game.Say("level 5");
  game.Say("stamina 100");
  game.Say("requestScene 1");
  // Refused because the stage hasn't been won yet; after "stage 1 6" the same node can be swept.
  EXPECT_EQ(game.Say("mopUpNode 1 1"), refused);
  game.Say("stage 1 6");
  game.Say("own 30017 1");
  Lines swept = game.Say("mopUpNode 1 3");
  // Three sweeps need three tickets, and "own" has set them to 1. The other two cost one money
  // each: 200 - 2 = 198.
  EXPECT_EQ(swept[1], "handleMoneyChange 198 0");  // for the tickets that weren't there
  EXPECT_EQ(Named(swept, "handleFieldResults").size(), 3u);
  EXPECT_EQ(Named(swept, "handlePlayPoint").back(), "handlePlayPoint 99");
  EXPECT_EQ(swept.back(), "handleMopUpNodeEnd 0");

  EXPECT_EQ(game.Say("getSceneChest 1").back(), "handleGetSceneChestReward 2");
  EXPECT_EQ(game.Say("getSceneChest 1"), refused);
  // The first 24 characters are just the callback's name, so what it lists isn't compared.
  EXPECT_EQ(game.Say("autoGetFieldReward 0").back().substr(0, 24), "handleAutoGetFightReward");
  EXPECT_EQ(game.Say("autoGetFieldReward 0"), refused);
}

TEST(Offline, OneGameOfEachKindWaitsHoweverMuchIsSwept) {
  Begun game;
  game.Say("stage 1 6");
  game.Say("stamina 3000");
  game.Say("own 30017 400");
  game.Say("requestScene 1");
  // Two times 200 sweeps use up the 400 tickets, so a game could turn up many times over.
  for (int i = 0; i < 2; ++i) game.Say("mopUpNode 1 200");
  EXPECT_EQ(Named(game.Say("sceneEventGame -1 0 0"), "handleCommonMessage"),
            Lines({"handleCommonMessage 3 9"}));
}

TEST(Offline, WhoeverComesHearsOfAMerchantFromWhomHeHasntBought) {
  // The closing 0 marks an announcement that wasn't asked for; a refresh that the player paid for
  // ends in 1.
  Text announced = Str("handleShopItemsRefreshed ", ToInt(EShopType_Mystic), " 10 0");
  auto isAnnounced = [&] {
    OfflineGame game("liu");
    return !Named(game.Greeting(), announced.CStr()).empty();
  };
  {
    Begun game;
    game.Say("level 20");
    game.Say("date 2026-03-01 12:10");
    game.Wait(0.1);
  }
  EXPECT_TRUE(isAnnounced());
  // Asked twice on purpose: hearing of the merchant at one login mustn't use up the announcement
  // for the next, as long as nothing is bought.
  EXPECT_TRUE(isAnnounced());
}

TEST(Offline, EliteStagesAreOpenAFewTimesADay) {
  Begun game;
  game.Say("level 20");
  game.Say("stage 1 6");
  game.Say("stage 201 1");
  game.Say("stamina 500");
  game.Say("money 1000");
  game.Say("requestScene 201");
  // Three are allowed in a day. Four are refused as a whole, with none of them played, which is
  // why three still work afterwards.
  EXPECT_EQ(game.Say("mopUpNode 1 4"), refused);
  EXPECT_EQ(game.Say("mopUpNode 1 3").back(), "handleMopUpNodeEnd 0");
  EXPECT_EQ(game.Say("mopUpNode 1 1"), refused);
  // Opens the stage again on the same day, so the sweep that was refused just before now succeeds.
  EXPECT_EQ(game.Say("resetDailyCounter 1151").back(), "handleResetDailyCounter");
  EXPECT_EQ(game.Say("mopUpNode 1 1").back(), "handleMopUpNodeEnd 0");
}

TEST(Offline, OthersStrollWhereOneWalks) {
  Begun game;
  EXPECT_EQ(game.Say("locatePlayerGoto 1 15.5 -3"),  // at the rim of the town
            Lines({"handleLocatePlayerGotoRsp 0 1 15.5 -3"}));
  Lines met = Named(game.Wait(1), "handleLocatePlayerGotoInfo");
  ASSERT_GT(met.size(), 1u);
  EXPECT_TRUE(met[0].starts_with("handleLocatePlayerGotoInfo 700001 1 "));
  EXPECT_FALSE(met[0].ends_with(" 15.5 -3"));                // but within it
  EXPECT_EQ(game.Say("locatePlayerGoto 1 4 4").size(), 1u);  // they are there already
  EXPECT_FALSE(Named(game.Wait(10), "handleLocatePlayerSync").empty());

  int came = 0;
  for (const std::string& line : Named(game.Wait(300), "handleLocatePlayerGotoInfo")) {
    // Skips the callback's name up to the first space, so that the stream begins with the numbers.
    std::istringstream words(line.substr(line.find(' ')));
    float id = 0, scene = 0, x = 0;
    words >> id >> scene >> x;
    // Lines for another scene tell of somebody leaving, so where he appears isn't checked.
    if (scene != 1) continue;
    // The player stands at x = 4 since the last command, so newcomers must appear at 4 + 16 = 20
    // or 4 - 16 = -12.
    EXPECT_EQ(std::abs(x - 4), 16) << line;  // out of sight, from where he walks in
    ++came;
  }
  // Without this the loop could pass without having checked a single newcomer.
  EXPECT_GT(came, 0);
  game.Say("family 800004");
  game.Say("locatePlayerGoto 2 0 0");  // into its hall
  met = Named(game.Wait(1), "handleLocatePlayerGotoInfo");
  ASSERT_FALSE(met.empty());
  EXPECT_TRUE(met[0].starts_with("handleLocatePlayerGotoInfo 700004 2 "));  // its leader
  game.Say("locatePlayerGoto MinePlayer 0 0");
  EXPECT_FALSE(ClientImport::checkResponseProtocol("locatePlayerGoto"));
}

TEST(Offline, WhatAPetCantEatYetStaysInTheGarden) {
  Begun game;
  game.Say("level 41");
  game.Say("own 33001 20");
  game.Say("activePet 2001 1");
  game.Say("getFarmPetSysInfo");
  game.Say("setFarmPet 1 1");
  // Moves the clock on so that the garden has yielded more than the pet can eat at its master's
  // level.
  game.Say("date 2026-08-01 12:00");
  auto eats = [&] { return Named(game.Say("settleFarmPet 1"), "handleSettleFarmPet"); };
  EXPECT_EQ(eats(), Lines({"handleSettleFarmPet 82000"}));  // up to its master's level
  // Nothing more is eaten while the level stays, but the rest isn't lost: one level later, the pet
  // takes 4100 from the same garden.
  EXPECT_EQ(eats(), Lines({"handleSettleFarmPet 0"}));
  game.Say("level 42");
  EXPECT_EQ(eats(), Lines({"handleSettleFarmPet 4100"}));
}
