// Rows and figures as the client's features read them: GameClient's accessors, against the tables of the
// offline game.
#include <gtest/gtest.h>

#include "abi/BattleRecords.h"
#include "abi/CommonRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "game/native/Client.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/ItemData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/config/RowBodies.h"
#include "game/native/import/Agents.h"
#include "game/native/import/Client.h"

using namespace GameClient;

namespace {

// The handler set in the constructor captures nothing, so what it collects has to live outside the
// fixture.
std::vector<std::string> faults;

int ReadWhole(::Text path, Address buffer, int size) {
  ::Text file = Files::Read(path);
  // A missing file and one larger than the buffer both give -1, and nothing is copied. A file of
  // exactly size bytes still fits, as no closing zero is added.
  if (file.IsNone() || static_cast<int>(file.Size()) > size) return -1;
  std::memcpy(reinterpret_cast<void*>(buffer), file.CStr(), file.Size());
  return static_cast<int>(file.Size());
}

class Rows : public testing::Test {
 protected:
  // The reader and the handler for faults are set before StartIn, so that both are in place from
  // the first use of the tables.
  Rows() {
    ClientImport::setReadFileAgent(ReadWhole);
    ClientImport::setHandleException([](::Text what) { faults.push_back(what.String()); });
    StartIn(Paths::Packaged() + "/sharedata/");
    game_client_ = New<Client>();
    game_client_->local_client_id_ = 1;
  }
  void StartIn(const ::Text& folder) { ClientImport::initGameWork(folder, "", ""); }
  // A folder in which one table differs.
  ::Text Update(const ::Text& file, const ::Text& text) {
    ::Text folder = Paths::Persistent() + "/update/";
    // The folder is the same at each call and is not emptied, so a later call replaces its own
    // file and leaves the others beside it.
    Files::CreateFolder(folder);
    Files::Write(folder + file, text);
    return folder;
  }
};

}  // namespace

// --- The client's side.

TEST_F(Rows, BringNumbersTextsAndNestedRecords) {
  Ref<SCardData> hero = getCardData(1101);
  ASSERT_TRUE(hero);
  EXPECT_EQ(hero->cardName_, "趙雲");
  EXPECT_EQ(hero->fragment_id_, 32101);
  EXPECT_TRUE(hero->ai_card_icon_.IsNone());  // not in the table
  // References are compared, not contents: asking twice gives two separate records.
  EXPECT_FALSE(hero == getCardData(1101));

  auto rewards = getSceneData(1)->getChestReward();
  ASSERT_EQ(rewards.Count(), 2);
  // The count is a floating-point number, which is why it appears as 25.0.
  EXPECT_EQ(ToJson(rewards[0]), R"({"reward_type_":0,"reward_id_":0,"reward_count_":25.0})");

  auto enemies = getSFightFieldArmysDatas(1, 6);
  ASSERT_EQ(enemies.Count(), 5);
  EXPECT_EQ(enemies[0]->boss_flag_, 0);
  EXPECT_EQ(enemies[4]->boss_flag_, 1);
  EXPECT_EQ(enemies[4]->army_icon_, "Hero_Zhangjiao");

  auto paths = getDropPathData(1013);
  ASSERT_EQ(paths.Count(), 2);
  EXPECT_EQ(paths[0]->field_sid_, 1102);
  EXPECT_EQ(paths[0]->sceneTitle_, "第1章 黄巾の乱");
}

TEST_F(Rows, AreNoneWhenUnknown) {
  EXPECT_FALSE(getCardData(1));
  EXPECT_FALSE(getItemData(1));
  EXPECT_FALSE(getDropPathData(1));
  // 101 is beyond the highest level of the skill and finds nothing, unlike 255, which stands for
  // the highest.
  EXPECT_FALSE(getSkillData(102, 101));
  EXPECT_EQ(getSFightFieldArmysDatas(1, 7).Count(), 0);
  EXPECT_EQ(getGlobalRewards("GV_Unknown").Count(), 0);
  EXPECT_EQ(getGlobalRewards("GV_RealName").Count(), 2);
}

TEST_F(Rows, PrivilegesComeByVipLevel) {
  List<Ref<SVipFunc>> privileges;
  // The result counts the hidden privileges as well, while the list gets only those to be shown.
  int all = getSVipFunc(3, privileges);
  EXPECT_GT(privileges.Count(), 0);
  EXPECT_LT(privileges.Count(), all);  // some aren't shown
  // An unknown level gives -1 and also empties the list that the call before had filled.
  EXPECT_EQ(getSVipFunc(99, privileges), -1);
  EXPECT_EQ(privileges.Count(), 0);
  EXPECT_EQ(getFloatVipFuncNum(9, EVipFuncType_FarmVipAddRate), 0.45f);
  EXPECT_EQ(getVipFuncNum(9, EVipFuncType_ExtraExpReward), 1);
}

// Shown levels count from 1, those of the library from 0; 255 is the highest.
TEST_F(Rows, SkillsAreAskedForByTheirShownLevel) {
  EXPECT_EQ(getSkillData(102, 1)->skill_show_level_, 1);
  EXPECT_EQ(getSkillDataByRawId(102, 7)->skill_show_level_, 7);
  EXPECT_EQ(getSkillData(102, 255)->skill_show_level_, 100);
  // A shown level of 0 has no counterpart in the library and is answered like 1.
  EXPECT_EQ(getSkillData(102, 0)->skill_show_level_, 1);
}

TEST_F(Rows, WalkScenesUpToTheFirstThatIsMissing) {
  // Normal scenes are numbered from 1 and hard ones from 201, both without gaps, so each count
  // also gives the last number that exists.
  int chapters = getAllNormalSceneDatas().Count(), elite = getAllHardSceneDatas().Count();
  EXPECT_TRUE(getSceneData(chapters));
  EXPECT_FALSE(getSceneData(chapters + 1));
  EXPECT_TRUE(getSceneData(200 + elite));
  EXPECT_FALSE(getSceneData(201 + elite));
  EXPECT_EQ(getFieldDatasOfScene(2).Count(), 6);
  EXPECT_EQ(getFieldDatasOfScene(99).Count(), 0);
  // Both start with a value that is not expected, so a result left unwritten would be noticed.
  std::uint8_t stars = 1, most = 1;
  getSceneTotalStar(1, stars, most);
  EXPECT_EQ(stars, 0);
  EXPECT_EQ(most, 18);
  std::uint8_t count = 7;
  int countMax = 8;
  EXPECT_FALSE(getSceneDailyCount(99, count, countMax));
  // Neither output is touched for an unknown scene: 7 + 8 is still 15.
  EXPECT_EQ(count + countMax, 15);
}

TEST_F(Rows, ReadNoFurtherThanThereIsRoom) {
  std::array<int, 4> ids{5, 6, 7, 8};
  // The wanted number is held between 0 and the size of the array: 9 becomes 4, and -1 becomes 0.
  EXPECT_EQ(First(ids, 9).Count(), 4);
  EXPECT_EQ(First(ids, 2).Count(), 2);
  EXPECT_EQ(First(ids, -1).Count(), 0);
  std::array<Address, 3> rows{};
  // 100 is cut to the three places there are, and their zero addresses give no rows.
  EXPECT_EQ(Copies<SItemData>(rows, 100).Count(), 0);
}

TEST_F(Rows, PropertiesGoByName) {
  startLoadConfig();
  int speed = getPropIndex("speed_");
  EXPECT_GT(speed, 0);
  EXPECT_EQ(getPropName(speed), "speed_");
  EXPECT_TRUE(getPropName(100).IsNone());
  EXPECT_TRUE(getPropName(-1).IsNone());
  std::array<double, 100> props{};
  // The index of a property is also its place in the array of a unit's figures.
  props[speed] = 12.5;
  EXPECT_EQ(getUnitProp(props, "speed_"), 12.5);
  EXPECT_EQ(getPropIndex("charm_"), -1);
  // An unknown name has the index -1, which must not be used on the array, so the figure is simply
  // 0.
  EXPECT_EQ(getUnitProp(props, "charm_"), 0);
}

TEST_F(Rows, TextsOfPlayersAreChecked) {
  // The text is taken by value, because stringFilter may change the text it is given. It answers 0
  // for a good text, 1 for an empty one, 2 for its characters and 3 for its words.
  auto check = [](::Text text, bool characters, bool words) { return stringFilter(text, characters, words); };
  EXPECT_EQ(check("", true, true), 1);
  EXPECT_EQ(check("銭¥", true, true), 2);
  EXPECT_EQ(check("銭¥", false, true), 0);
  EXPECT_EQ(check("趙雲", true, true), 0);
  // None of these texts is empty, yet a player would see nothing of them.
  for (const char* unseen : {"　", "\u200b\u200b", "\u3164", "\u2800 ", "\U000e0041"}) {
    EXPECT_EQ(check(unseen, true, true), 2) << unseen;
  }
  // Characters beyond U+FFFF are not refused as such; the last of the unseen ones above lies there
  // too.
  EXPECT_EQ(check("🐎", true, true), 0);
  ::Text rude = "この馬鹿野郎め";
  EXPECT_EQ(stringFilter(rude, true, false), 0);
  EXPECT_EQ(stringFilter(rude, true, true), 3);
  // The caller's own text is changed, with one star for each character of the word.
  EXPECT_EQ(rude, "この****め");
}

TEST_F(Rows, ShopsThatAppearedAreToldOnce) {
  game_client_->shop_notify_ = {3, 5};
  std::uint8_t shop = 9;
  EXPECT_TRUE(getTimeLimitShopAppear(shop));
  EXPECT_EQ(shop, 3);
  // The first call used up the whole list, 5 included, and this one leaves the output as it was.
  EXPECT_FALSE(getTimeLimitShopAppear(shop));
  EXPECT_EQ(shop, 3);
}

// --- The offline game's side.

TEST_F(Rows, GrowEvenlyFromTheFirstToTheLastOfALine) {
  auto exp = [](int level) { return getPlayerExpData(level)->next_exp_; };
  EXPECT_EQ(exp(51), 5700);
  EXPECT_EQ(exp(52), 5900);
  // Levels 51 to 60 grow by 200 each: 5700 + 9 * 200 = 7500. Level 61 starts the next line with a
  // value of its own.
  EXPECT_EQ(exp(60), 7500);
  EXPECT_EQ(exp(61), 19000);
  for (int level = 1; level <= 100; ++level) EXPECT_TRUE(getPlayerExpData(level)) << level;
  EXPECT_FALSE(getPlayerExpData(101));
}

TEST_F(Rows, AllFilesLoadWithoutFault) {
  ASSERT_GT(ClientImport::loadConfigs(), 0);
  // Each step returns the number of the next one, and a negative number ends the loading.
  for (int next = 0; next >= 0;) next = ClientImport::doLoadConfig(next);
  EXPECT_EQ(faults, std::vector<std::string>());
}

TEST_F(Rows, AnUpdateReplacesThemButNotThoseHandedOut) {
  Ref<SSceneData> old = getSceneData(1);
  ::Text folder = Update("scenes.txt", "scene_data_id_ | sceneTitle_\n1 | 新章\n");
  ClientImport::reloadFileDataRes(folder, "scenes.txt");
  EXPECT_EQ(getSceneData(1)->sceneTitle_, "新章");
  // The new file replaces the table as a whole, so a scene it does not list is gone.
  EXPECT_FALSE(getSceneData(2));
  // The old row has kept its rewards, although the new table has no such column.
  EXPECT_EQ(old->getChestReward().Count(), 2);

  Update("scenes.txt", "scene_data_id_ | sceneTitle_\n1 | 二つ\n1 | 二つ\n");  // the same key twice
  ClientImport::reloadFileDataRes(folder, "scenes.txt");
  // A key given twice refuses the whole file, and the table loaded before stays in use.
  EXPECT_EQ(getSceneData(1)->sceneTitle_, "新章");
}

TEST_F(Rows, AnUpdateGivesItsNewItemsInWhateverOrderItsFilesCome) {
  ::Text shipped = Paths::Packaged() + "/sharedata/";
  ::Text folder =
      Update("items.txt", Str(Files::Read(shipped + "items.txt"), "\n--- new.txt\nitem_sid_\n65000\n"));
  // Points a scene at the item, reloads the files in the given order and tells whether the new
  // reward is seen. With 65000 it must be, even if the scenes come before the items that they
  // need.
  auto rewards = [&](int item, std::initializer_list<const char*> files) {
    Update("scenes.txt", Str("scene_data_id_ | chest_reward_\n1 | 4:", item, ":1\n"));
    for (const char* file : files) ClientImport::reloadFileDataRes(folder, file);
    auto reward = getSceneData(1)->getChestReward()[0];
    // The shipped tables are put back, so that the next call does not start with the items or
    // scenes of this one.
    for (const char* file : files) ClientImport::reloadFileDataRes(shipped, file);
    return reward->reward_id_ == item;
  };
  EXPECT_TRUE(rewards(65000, {"items.txt", "scenes.txt"}));
  EXPECT_TRUE(rewards(65000, {"scenes.txt", "items.txt"}));
  // No file has item 65001, so the changed scenes are refused and the shipped reward is found
  // instead.
  EXPECT_FALSE(rewards(65001, {"items.txt", "scenes.txt"}));
  EXPECT_FALSE(rewards(65001, {"scenes.txt", "items.txt"}));
}

TEST_F(Rows, AnUpdateBeforeTheFirstQuestionCounts) {
  // Nothing has asked for levels yet, so the first question must not load the shipped table over
  // this one.
  ClientImport::reloadFileDataRes(Update("levels.txt", "level_ | next_exp_\n1 | 77\n"), "levels.txt");
  EXPECT_EQ(getPlayerExpData(1)->next_exp_, 77);
}

TEST_F(Rows, AFaultIsToldWithItsLine) {
  StartIn(Update("levels.txt", "# a note\nlevel_ | next_exp_\n1 | 10\n2 | many\n"));
  // The row of level 1 is good, but one bad row refuses the whole table.
  EXPECT_FALSE(getPlayerExpData(1));
  EXPECT_FALSE(getPlayerExpData(2));
  // Two questions were asked, but the failed file is told only once.
  ASSERT_EQ(faults.size(), 1u);
  EXPECT_EQ(faults[0], "levels.txt:4: \"many\" does not fit next_exp_");
}

TEST_F(Rows, ARewardThatNobodyCouldTakeIsTold) {
  // The next start reads from this folder alone, and the check of rewards needs the items there.
  Update("items.txt", Files::Read(Paths::Packaged() + "/sharedata/items.txt"));
  for (auto [reward, fault] : {std::pair("1:20000", "too few parts"), {"4:99999:1", "no such item"}}) {
    // Otherwise the second round would still find the fault of the first.
    faults.clear();
    StartIn(Update("scenes.txt", Str("scene_data_id_ | chest_reward_\n1 | ", reward, "\n")));
    EXPECT_FALSE(getSceneData(1));
    EXPECT_EQ(faults, std::vector{Str("scenes.txt:2: ", fault, ": ", reward).String()});
  }
}

TEST_F(Rows, OneWithoutAHeaderIsntTakenForIt) {
  StartIn(Update("values.txt", "name | value\nFirst | 1\n--- saying.txt\n# a note\nSayingLevel | 5\n"));
  EXPECT_EQ(getGlobalVar("SayingLevel"), 0);
  // The part after the dashes is a file of its own, with its lines counted anew: the note is 1,
  // and the row taken for a header is 2.
  EXPECT_EQ(faults, std::vector<std::string>{"values/saying.txt:2: no field SayingLevel"});
}
