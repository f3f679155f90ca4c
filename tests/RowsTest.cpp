// The offline game's rows, through the native library's real entries.
#include <gtest/gtest.h>

#include "abi/BattleRecords.h"
#include "abi/CommonRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "game/native/import/Battle.h"
#include "game/native/import/Callbacks.h"
#include "game/native/import/Client.h"
#include "game/native/import/Hero.h"
#include "game/native/import/Item.h"
#include "game/native/import/Player.h"

using namespace GameClient;

namespace {

// Filled by the callback set in the fixture, which captures nothing and so needs a list that is
// reachable from everywhere. It starts out empty for a test because the runner forks for each.
std::vector<std::string> faults;

// Answers with the number of bytes copied, without a closing zero, or with -1 when the file is
// missing or larger than the buffer; then the buffer stays as it was.
int ReadWhole(::Text path, Address buffer, int size) {
  ::Text file = Files::Read(path);
  if (file.IsNone() || static_cast<int>(file.Size()) > size) return -1;
  std::memcpy(reinterpret_cast<void*>(buffer), file.CStr(), file.Size());
  return static_cast<int>(file.Size());
}

class Rows : public testing::Test {
 protected:
  Rows() {
    ClientImport::setReadFileAgent(ReadWhole);
    ClientImport::setHandleException([](::Text what) { faults.push_back(what.String()); });
    StartIn(Paths::Packaged() + "/sharedata/");
  }
  // A test may call it again to have the rows read from a folder of its own instead of the
  // packaged one.
  void StartIn(const ::Text& folder) { ClientImport::initGameWork(folder, "", ""); }
};

}  // namespace

TEST_F(Rows, AllFilesLoadWithoutFault) {
  int loaded = 0;
  // doLoadConfig loads one file and answers with the number of the next, below zero after the
  // last. Where loadConfigs finds nothing, the loop begins at -1 and loads none.
  for (int next = ClientImport::loadConfigs() ? 0 : -1; next >= 0; next = ClientImport::doLoadConfig(next))
    ++loaded;
  EXPECT_EQ(loaded, ClientImport::loadConfigs());
  EXPECT_EQ(faults, std::vector<std::string>());
}

TEST_F(Rows, BringNumbersTextsAndNestedRecords) {
  auto hero = CopyNative<SCardData>(ClientImport::getSCardData(1101));
  ASSERT_TRUE(hero);
  EXPECT_EQ(hero->cardName_, "趙雲");
  EXPECT_EQ(hero->fragment_id_, 32101);
  EXPECT_TRUE(hero->ai_card_icon_.IsNone());  // not in the table
  // An unknown id brings a null address, not an empty record.
  EXPECT_FALSE(ClientImport::getSCardData(1));

  auto rewards = CopyNative<SSceneData>(ClientImport::getSceneData(1))->getChestReward();
  ASSERT_EQ(rewards.Count(), 2);
  EXPECT_EQ(ToJson(rewards[0]), R"({"reward_type_":4,"reward_id_":30013,"reward_count_":5.0})");

  auto stage = CopyNative<SFightFieldData>(ClientImport::getSNodeField("1", 6));
  ASSERT_TRUE(stage);
  EXPECT_EQ(stage->field_id_, 106);
  // The list has no count of its own: it is copied up to its null entry, here after four enemies,
  // of whom the last is the boss.
  auto enemies = CopyUntilNull<SFightFieldArmysData>(stage->armys_hint_);
  ASSERT_EQ(enemies.Count(), 4);
  EXPECT_EQ(enemies[0]->boss_flag_, 0);
  EXPECT_EQ(enemies[3]->boss_flag_, 1);
  EXPECT_EQ(enemies[3]->army_icon_, "Zhangjiao");
}

TEST_F(Rows, GrowEvenlyFromTheFirstToTheLastOfALine) {
  auto exp = [](int level) {
    return CopyNative<SPlayerExpData>(ClientImport::getSPlayerExpData(level))->next_exp_;
  };
  // From level 1 to 10 it grows by 40 a level: 40 + 9 * 40 = 400. The step to level 11 is 50, so
  // another growth begins there.
  EXPECT_EQ(exp(1), 40);
  EXPECT_EQ(exp(2), 80);
  EXPECT_EQ(exp(10), 400);
  EXPECT_EQ(exp(11), 450);
  for (int level = 1; level <= 100; ++level) EXPECT_TRUE(ClientImport::getSPlayerExpData(level)) << level;
  EXPECT_FALSE(ClientImport::getSPlayerExpData(101));
}

TEST_F(Rows, ItemsKnowTheStagesThatDropThem) {
  auto item = CopyNative<SItemData>(ClientImport::getSItemData(1013));
  auto stages = CopyUntilNull<SFightFieldData>(item->drop_path_);
  ASSERT_EQ(stages.Count(), 1);
  EXPECT_EQ(stages[0]->field_id_, 103);
}

TEST_F(Rows, SkillsHaveARowForEachLevel) {
  auto shown = [](int level) {
    auto skill = CopyNative<SSkillData>(ClientImport::getSSkillData(102, static_cast<std::uint8_t>(level)));
    return skill ? skill->skill_show_level_ : 0;
  };
  // Levels are asked for from 0 but shown from 1, so 9 shows 10. Level 100 has no row, which the
  // lambda turns into 0, while 255 has one that shows 100.
  EXPECT_EQ(shown(0), 1);
  EXPECT_EQ(shown(9), 10);
  EXPECT_EQ(shown(255), 100);
  EXPECT_EQ(shown(100), 0);
  // The same address both times: asking again makes no second record.
  EXPECT_EQ(ClientImport::getSSkillData(102, 9), ClientImport::getSSkillData(102, 9));
}

TEST_F(Rows, AnUpdateReplacesRowsButNotThoseHandedOut) {
  // Held across the update on purpose: its memory must stay readable with the old name, since the
  // client may still use the record.
  Address old = ClientImport::getSItemData(30013);
  ::Text folder = Paths::Persistent() + "/update/";
  Files::CreateFolder(folder);
  Files::Write(folder + "items.txt", "item_sid_ | itemName_\n30013 | 新しい丹\n");
  ClientImport::reloadFileDataRes(folder, "items.txt");
  EXPECT_EQ(CopyNative<SItemData>(ClientImport::getSItemData(30013))->itemName_, "新しい丹");
  // The update's file lists 30013 alone and replaces the whole table, so other items are gone.
  EXPECT_FALSE(ClientImport::getSItemData(30014));
  EXPECT_EQ(CopyNative<SItemData>(old)->itemName_, "小経験丹");

  // A file with the same id twice and no names is not taken over; the rows of the update before it
  // stay.
  Files::Write(folder + "items.txt", "item_sid_ | itemName_\n30013 |\n30013 |\n");
  ClientImport::reloadFileDataRes(folder, "items.txt");
  EXPECT_EQ(CopyNative<SItemData>(ClientImport::getSItemData(30013))->itemName_, "新しい丹");
}

TEST_F(Rows, AnUpdateBeforeTheFirstQuestionCounts) {
  ::Text folder = Paths::Persistent() + "/update/";
  Files::CreateFolder(folder);
  Files::Write(folder + "levels.txt", "level_ | next_exp_\n1 | 77\n");
  ClientImport::reloadFileDataRes(folder, "levels.txt");
  // The packaged table has 40 here. The first question must not load that one over the update.
  EXPECT_EQ(CopyNative<SPlayerExpData>(ClientImport::getSPlayerExpData(1))->next_exp_, 77);
}

TEST_F(Rows, AFaultIsToldWithItsLine) {
  ::Text folder = Paths::Persistent() + "/faulty/";
  Files::CreateFolder(folder);
  Files::Write(folder + "levels.txt", "# a note\nlevel_ | next_exp_\n1 | 10\n2 | many\n");
  StartIn(folder);
  // One bad row keeps the whole table out, so level 1 is missing too, though its own line is fine.
  EXPECT_FALSE(ClientImport::getSPlayerExpData(1));
  EXPECT_FALSE(ClientImport::getSPlayerExpData(2));
  // Two questions, one fault: the table isn't read and reported again for the second.
  ASSERT_EQ(faults.size(), 1u);
  EXPECT_EQ(faults[0], "levels.txt:4: \"many\" does not fit next_exp_");
}
