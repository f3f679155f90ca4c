// The campaign's tables, the chapter that each way into it leads to, and the tool that lays out paths. What a
// player does there is played in journeys/campaign.journey.
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/SubSysMgr.h"
#include "game/pve/campaign/CampaignProgress.h"
#include "game/pve/campaign/FightFieldChapterDataMap.h"
#include "game/pve/campaign/FightFieldChapterHelper.h"
#include "game/pve/campaign/FightFieldDataMap.h"
#include "game/pve/campaign/FightFieldMapSys.h"
#include "tests/GameCore.h"
#include "tests/OfflineGame.h"
#include "tests/Play.h"
#include "tests/UiScreen.h"

// --- Tables.

static Ref<FightFieldData> Stage(const Text& cells) {
  // Builds a table of one heading and one stage and returns that stage. The front cells are fixed,
  // with chapter 1 and a position of three numbers; the argument supplies the tail, which is a
  // cell of paths followed by rewards of three cells each: type, id and count.
  auto table = New<FightFieldDataMap>();
  table->SetMapCsv({"id,...", Str("7,1,Gate,2,3,,Icon,Icon,1#2.5#-3,,,1,", cells)});
  return table->getFieldsByChapterId(1)[0];
}

TEST(CampaignTables, StagesEndWithTheirRewards) {
  EXPECT_EQ(Stage("")->postion, (Vec3{1, 2.5f, -3}));
  EXPECT_EQ(Stage("")->items.Count(), 0);
  // An id and a count without a type make no reward.
  EXPECT_EQ(Stage(",,30013,3")->items.Count(), 0);
  // The tail holds three rewards, of which the middle one is empty and is skipped, so two remain.
  // A type may be a name or a number, and the carriage return at the end of the row does not spoil
  // the last count.
  auto items = Stage("1#2#3*4#5#6,erewardtype_item,30013,3,,,,1,0,500\r")->items;
  ASSERT_EQ(items.Count(), 2);
  EXPECT_EQ(items[0]->reward_type_, GameClient::ERewardType_Item);
  EXPECT_EQ(items[1]->reward_count_, 500);
  // A point that lacks a coordinate and a type with an unknown name are errors and are not passed
  // over in silence.
  EXPECT_THROW(Stage("1##3"), Error);
  EXPECT_THROW(Stage(",Sword,1,1"), Error);
}

TEST(CampaignTables, WhatIsMissingIsNone) {
  auto chapters = New<FightFieldChapterDataMap>();
  chapters->SetMapCsv({"id,...", "5,Five,1,M,0#0#0,,,Bg,1,4,0,0,,,,,,"});
  EXPECT_EQ(chapters->getChapterByIndex(0)->id, 5);
  // Past the end, before the beginning and an unknown id each give an empty reference, so callers
  // have to check for it.
  EXPECT_FALSE(chapters->getChapterByIndex(1) || chapters->getChapterByIndex(-1) ||
               chapters->getChapterById(4));
  EXPECT_EQ(New<FightFieldDataMap>()->getChapterIdById(7), -1);
}

// What the map shows of a stage's box is what the offline game gives.
TEST_F(Play, BoxesOfStagesHoldWhatTheyPromise) {
  constexpr std::size_t number = 0, chest = 22;
  auto table = VNLocalDataManager::GetLocalDataMap<FightFieldDataMap>();
  int boxes = 0;
  for (const auto& row : RowsOf("stages")) {
    int id = std::stoi(row[number]), chapter = table->getChapterIdById(id);
    auto shown = table->getFieldsByChapterId(chapter).Find([=](auto& stage) { return stage->id == id; });
    // The offline game may know stages that the map does not show, and those have nothing to
    // compare.
    if (!shown) continue;
    std::string promised;
    // Joins the rewards as type:id:count with spaces between them, the form in which the other
    // table writes the chest.
    for (auto item : shown->items)
      promised += Str(promised.empty() ? "" : " ", item->reward_type_, ":", item->reward_id_, ":",
                      item->reward_count_)
                      .String();
    EXPECT_EQ(promised, row.at(chest)) << id;
    boxes += !promised.empty();
  }
  // Without a minimum the loop would also pass if it skipped the stages or compared empty boxes.
  EXPECT_GT(boxes, 20);
}

// --- Ways into the campaign.

namespace {

class Campaign : public Play {
 protected:
  // The chapter that shows.
  template <class... Request>
  ::Text Enter(ESubSys from, Request... request) {
    // The arguments go to the constructor of the request as they are. Where the player comes from
    // is set apart from them, and it must be set before the system is entered.
    auto para = New<SceneSysPara>(request...);
    para->m_lastSys = from;
    system->EnterSys(0, para);
    Wait(0.1);
    return Text("FightFieldChapterPanel/Label_Name").Split(" ")[0];
  }
  void Leave() {
    system->ExitSys();
    Wait(0.1);
  }

  // One system serves the whole test, so what it remembers between Leave and Enter can be seen.
  Ref<FightFieldMapSys> system = New<FightFieldMapSys>();
};

}  // namespace

TEST_F(Campaign, ABattleLeadsBackToItsChapter) {
  constexpr auto elite = VNEnum::FightFieldMapType::Elite;
  EXPECT_EQ(Enter(ESubSys::LOBBY, true), "第1章");
  system->moveToChapter(2);
  Leave();
  // Coming from a battle without a new request leads to the chapter last shown, while coming from
  // the lobby starts over at the first. Elite chapters are numbered from 201, so 202 is the second
  // of them.
  EXPECT_EQ(Enter(ESubSys::FIELD, false), "第2章");
  Leave();
  EXPECT_EQ(Enter(ESubSys::LOBBY, true, elite), "第1章・精鋭");
  system->moveToChapter(202);
  Leave();
  EXPECT_EQ(Enter(ESubSys::FIELD, false), "第2章・精鋭");
  Leave();
  EXPECT_EQ(Enter(ESubSys::LOBBY, true), "第1章");
  Leave();
  // Counted after the last Leave: neither the panel nor its items may outlive the visits.
  EXPECT_EQ(LiveObjects()["UIFightFieldChapterPanelScript"], 0);
  EXPECT_EQ(LiveObjects()["UIFightFieldItemScript"], 0);
}

TEST_F(Campaign, WhoMeetsHisOwnHeroAsAnEnemyIsToldWhy) {
  auto fight = [this] {
    Do("requestScene 3");
    Do("requestNode 2");
    Until("PlotDialog", 60);
    return Text("PlotDialog/Label_Dialog");
  };
  Do("lessons on");
  Do("level 8");
  Do("hero 1402 level 8");
  // Stage 1 of the chapter is won, which puts stage 2, the one that is fought here, next.
  Do("stage 3 1");
  EXPECT_TRUE(fight().Contains("昔日の幻"));
  EXPECT_FALSE(fight().Contains("昔日の幻"));  // once
}

TEST_F(Campaign, AFingerPointsAtTheStageThatOneLooksFor) {
  // The request names chapter 3, stage 2 and the item looked for. With -1, as below, there is no
  // item.
  EXPECT_EQ(Enter(ESubSys::BAG, true, 3, 2, 30013), "第3章");
  EXPECT_TRUE(Shown("FXU_fingerUP"));
  EXPECT_EQ(FightFieldMapSys::paraData()->m_getItemId, 30013);
  Leave();
  EXPECT_EQ(Enter(ESubSys::BAG, true, 201, 1, -1), "第1章・精鋭");
  Tap("FightFieldChapterPanel/Button_Normal");  // one may look elsewhere
  Wait(0.5);
  EXPECT_EQ(Text("FightFieldChapterPanel/Label_Name").Split(" ")[0], "第1章");
}

TEST_F(Campaign, WhoLeafsOnFromTheStageThatHeLookedForComesBackToWhereHeWent) {
  EXPECT_EQ(Enter(ESubSys::BAG, true, 3, 2, 30013), "第3章");
  system->moveToChapter(2);
  Leave();
  // The search for chapter 3 is over once the player has turned the page, so it must not draw him
  // back there.
  EXPECT_EQ(Enter(ESubSys::FIELD, false), "第2章");
  Leave();
}

TEST_F(Campaign, ALetterOpensOnceThoughThePlayerWasCalledAwayBefore) {
  Do("level 55");
  Do("stage 18 6");
  EXPECT_EQ(Enter(ESubSys::LOBBY, true), "第19章");
  EXPECT_TRUE(Shown("FightFieldNewChapterPanel"));  // for which it waits
  Leave();
  EXPECT_EQ(Enter(ESubSys::LOBBY, true), "第19章");
  // Shows the chapter a second time while its letter is still to come. Two letters would then
  // follow one another, which the wait after closing the first would reveal.
  system->showChapter(ChapterOf(19));  // again
  Until("LetterPanel", 5);
  Tap("LetterPanel/Button_Close");
  Wait(2);
  EXPECT_FALSE(Shown("LetterPanel"));
  Leave();
  EXPECT_EQ(Enter(ESubSys::LOBBY, true), "第19章");
  Wait(2);
  EXPECT_FALSE(Shown("LetterPanel"));
}

TEST_F(Campaign, ACloudCoversTheChangeOfTheMap) {
  auto para = New<SceneSysPara>(true);
  // Keeps the chapter's panel shut so that the map can be seen. Enter is of no use here because it
  // reads the label of that panel.
  para->forceNotOpenChapterPanel = true;
  system->EnterSys(0, para);
  Wait(0.1);
  EXPECT_FALSE(Shown("FightFieldChapterPanel"));
  Tap("FightFieldMapPanel/Button_Elite");
  Wait(0.1);
  EXPECT_TRUE(Shown("FlashDialog"));  // why it is closed
  EXPECT_FALSE(Shown("FXU_CloudOpen"));
  FightFieldMapSys::Ask(FightFieldMapSys::CHANGE_MAP_NORMAL);
  Wait(0.1);
  EXPECT_TRUE(Shown("FXU_CloudOpen"));
  Wait(2.2);
  EXPECT_FALSE(Shown("FXU_CloudOpen"));
  FightFieldMapSys::Ask(FightFieldMapSys::CHANGE_MAP_NORMAL);
  Wait(0.9);
  // Leaves 0.9 seconds into a change that takes up to 2.3. What was still due must not disturb the
  // next visit.
  Leave();  // under the cloud
  EXPECT_EQ(Enter(ESubSys::LOBBY, true), "第1章");
}

// --- The tool for paths.

namespace {

class PathTool : public UiScreen {
 protected:
  PathTool() {
    // Comes before the tool is made, as the paths of its files are built on the data folder.
    Paths::SetData(Paths::Home());
    tool = GameObject::Create("Tool", screen)->Add<FightFieldChapterHelper>();
    tool->pointParent = points;
    tool->mousePointer = Box("pointer", screen, {0, 0}, 10, 10);
    tool->uiCamera = camera->Get<UICamera>();
  }
  Text File(const Text& name) { return Str(Paths::Data(), "/FightFieldChapterHelper/File/", name); }
  void Key(InputEvent::Kind kind, const char* name) {
    Input::Add({.kind = kind, .text = name});
    Frames();
  }

  Ref<GameObject> points = GameObject::Create("Points", screen);
  Ref<FightFieldChapterHelper> tool;
};

}  // namespace

TEST_F(PathTool, DrawsAndSavesRowsOfDots) {
  isFinger = false;
  Key(InputEvent::Kind::KeyDown, "Space");
  Press({10, 10});  // too near to the beginning
  Move({112, 40});
  // Only 8 away from the dot at 112, so it leaves none. The next move is far enough, which makes
  // two dots in the end.
  Move({120, 40});
  Move({150, -41});
  Release();
  Key(InputEvent::Kind::KeyUp, "Space");
  ASSERT_EQ(points->ChildCount(), 2);
  // Marks the second dot as one of the other type. Such a dot gets a line to itself in the file,
  // while neighbouring plain dots share a line with * between them.
  tool->SetPointType(points->Child(1), true);
  Key(InputEvent::Kind::KeyDown, "S");
  EXPECT_EQ(Files::Read(File("saveFile.txt")), "112#40#0\n150#-41#0");
}

TEST_F(PathTool, ReadsWhatItHasSaved) {
  tool->ReadPointFromFile();  // there is none
  EXPECT_EQ(points->ChildCount(), 0);
  // With no dots to save, no file is created.
  tool->SavePointToFile();
  EXPECT_FALSE(Files::Exists(File("saveFile.txt")));

  // What is expected after reading and saving: fractions are cut off towards zero, so 12.9 becomes
  // 12 and -12.9 becomes -12.
  Text rows = "1#2#0*12#-12#0\n5#5#0\n7#7#0*8#8#0";
  Files::CreateFolder(File(""));
  Files::Write(File("readFile.txt"), "1#2#0*12.9#-12.9#0\n5#5#0\n7#7#0*8#8#0");
  tool->ReadPointFromFile();
  // The dots are counted through the rows: two in the first, then the one that stands alone, which
  // is index 2.
  EXPECT_EQ(points->Child(2)->Name(), "bossPoint");
  tool->SavePointToFile();
  EXPECT_EQ(Files::Read(File("saveFile.txt")), rows);
  tool->DeleteOnePoint(screen);  // no point
  tool->DeleteOnePoint(points->Child(2));
  tool->ClearAllPoint();
  // The count is taken a frame later, when the removed dots are gone from their parent.
  Frames();
  EXPECT_EQ(points->ChildCount(), 0);
}
