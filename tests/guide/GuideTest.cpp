// Lessons, the story, what has opened, and advice.
#include <gtest/gtest.h>

#include "abi/ActivityEnums.h"
#include "abi/HeroRecords.h"
#include "game/config/VNLocalDataManager.h"
#include "game/guide/AutoGuideOpenConfig.h"
#include "game/guide/AutoGuides.h"
#include "game/guide/DialogMap.h"
#include "game/guide/ForeshowMgr.h"
#include "game/guide/GuideBtnDataMap.h"
#include "game/guide/GuideConfigData.h"
#include "game/guide/GuideSys.h"
#include "game/guide/LazyUpChecker.h"
#include "game/guide/LazyUpMgr.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/native/config/ClientData.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/ui/pubmethod/Navigation.h"
#include "tests/Play.h"

using namespace GameClient;

namespace {

// Shortens the lookup of a configuration table by its type.
template <class Table>
Ref<Table> Loaded() {
  return VNLocalDataManager::GetLocalDataMap<Table>();
}

// Plays the lessons on the real screens. BeginLessons starts them as a login would, ReadAll taps
// through the talk that opens a lesson, and the tests then look for the guide's panel or read the
// stored step with getPlayerGuideIndex. A negative index means that the main course is over, so
// tests of the separate lessons set it to -1 first.
class Guide : public Play {
 protected:
  // As after a login: the lobby's next look begins with the first lesson.
  void BeginLessons() {
    Do("lessons on");
    GuideSys::ReLogInit();
    GuideSys::CheckGuide(ESubSys::LOBBY, nullptr, false);
  }
  // Does nothing when no talk is open, so it can be called without asking. The bound of 20 keeps a
  // talk that doesn't close from holding the test forever.
  void ReadAll() {
    for (int line = 0; line < 20 && Shown("PlotDialog"); ++line) Tap("PlotDialog/Collider");
  }
};

// --- Tables: whatever a lesson names is there, and every lesson comes to an end.

void ExpectKnown(const GuideStep& step) {
  // The ids of a talking step are keys of the dialogue table. Those of other steps name buttons.
  bool speaks = step.GuideType == EGuideType::Dialog;
  for (const ::Text& id : step.GuideIdList) {
    bool isKnown = speaks ? static_cast<bool>(Loaded<DialogMap>()->GetDialog(id))
                          : static_cast<bool>(GuideBtnDataMap::Find(id));
    EXPECT_TRUE(isKnown) << id.View();
  }
}

TEST_F(Guide, LessonsNameWhatIsThereAndEnd) {
  auto steps = Loaded<GuideConfigData>();
  // The main course begins at the table's first key, and each separate lesson at its own id.
  List<int> firsts = {steps->m_firstKey};
  for (auto lesson : Loaded<AutoGuideOpenConfig>()->m_autoGuideInfoList) firsts.Add(lesson->GuideId);
  int seen = 0;
  for (int first : firsts) {
    int index = first;
    for (int length = 0; index > 0; ++length, ++seen) {
      // A chain that leads back into itself would not end, so 50 steps are the limit.
      ASSERT_LT(length, 50) << first;
      auto step = steps->GetGuideStep(index);
      ASSERT_TRUE(step) << index;
      ExpectKnown(*step);
      index = step->NextIndex;
    }
  }
  // The sum also gives away a step that two chains share, since it would be counted twice.
  EXPECT_EQ(seen, steps->m_guideConfigMap.Count());  // none is left out
}

// --- Lessons.

TEST_F(Guide, PointsAtOneButtonAndKeepsTheOthersAway) {
  BeginLessons();
  ReadAll();
  EXPECT_TRUE(Shown("Panel_GuideSystem/Inner"));  // no bright town between a talk and its lesson
  // The guide keeps taps from other buttons, and Tap throws when its target can't be reached.
  EXPECT_THROW(Tap("Button_Mail"), Error);
  Tap("Button_Battle");
  When([this] { return core->CurSubSys() == ESubSys::FightFieldMapSys; });
}

TEST_F(Guide, EndsForWhoeverInsists) {
  BeginLessons();
  ReadAll();
  Until("Panel_GuideSystem/Inner");
  // Three taps beside the button bring up the offer to skip.
  for (int i = 0; i < 3; ++i) Tap("Panel_GuideSystem/left");
  Tap("GuideSystem/Skip");
  EXPECT_FALSE(Shown("Inner"));
  EXPECT_LT(getPlayerGuideIndex(), 0);
  Open(ESubSys::FightFieldMapSys);
  Open(ESubSys::LOBBY);
  EXPECT_FALSE(Shown("Inner"));
  constexpr int newSystem = 2061;  // a lesson of its own
  // Skipping the main course must not silence the lessons that come later.
  GuideSys::SetAutoGuideId(newSystem);
  GuideSys::CheckGuide(ESubSys::LOBBY, nullptr, false);
  ReadAll();
  Until("Panel_GuideSystem/Inner");
}

// The game may have been closed before the next lesson.
TEST_F(Guide, TheFirstBattleIsntFoughtTwice) {
  Do("lessons on");
  EXPECT_EQ(getPlayerGuideIndex(), 0);
  Do("stage 1 1");
  // Clearing the first stage moves the index from 0 straight to 1006, past the steps that lead
  // into that battle.
  EXPECT_EQ(getPlayerGuideIndex(), 1006);
}

// As when the game is ended at the result of the battle that brought the level.
TEST_F(Guide, ALessonThatHasNotBegunComesAfterTheNextLogin) {
  Do("lessons on");
  Do("stage 1 1");  // whose quest gives something
  Do("updatePlayerGuideIndex -1");
  for (auto lesson : Loaded<AutoGuideOpenConfig>()->m_autoGuideInfoList) {
    SCOPED_TRACE(lesson->GuideId);
    Do(Str("level ", lesson->Level));
    GuideSys::SetAutoGuideId(lesson->GuideId);
    // Forgets the waiting lesson, as a restarted program would. ReLogInit then has to find out by
    // itself that it is still due.
    AutoGuides::next = AutoGuides::none;
    GuideSys::ReLogInit();
    GuideSys::CheckGuide(ESubSys::LOBBY, nullptr, false);
    Until("PlotDialog");  // the town has presented what is new
    ReadAll();
    // A lesson whose first step has no successor consists of its talk alone, so there is no button
    // to wait for.
    if (Loaded<GuideConfigData>()->GetGuideStep(lesson->GuideId)->NextIndex > 0) {
      Until("Panel_GuideSystem/Inner");
    }
  }
}

// As when a battle brings two levels.
TEST_F(Guide, LessonsThatComeTogetherAreGivenOneAfterTheOther) {
  constexpr int quests = 2061, skills = 2011;
  Do("lessons on");
  Do("stage 1 1");
  Do("updatePlayerGuideIndex -1");
  Do("level 4");
  for (int lesson : {quests, skills}) GuideSys::SetAutoGuideId(lesson);
  // The order expected is the reverse of the one in which they were set: skills first, then
  // quests. One visit to the lobby gives one lesson, so the second must still be open when its
  // round begins.
  for (int lesson : {skills, quests}) {
    EXPECT_FALSE(AutoGuides::HasHappened(lesson));
    Open(ESubSys::BAG);
    Open(ESubSys::LOBBY);
    Until("PlotDialog");
    When([=] { return AutoGuides::HasHappened(lesson); });
    ReadAll();
  }
}

TEST_F(Guide, WhoHasCollectedHisRewardsIsNotTaughtHow) {
  constexpr int quests = 2061, opens = 3;
  Do("level 3");
  // The level alone isn't enough: without a reward to collect the answer is -1, and it becomes the
  // lesson once the stage is cleared.
  EXPECT_EQ(Loaded<AutoGuideOpenConfig>()->GetAutoGuideId(opens), -1);
  Do("stage 1 1");
  EXPECT_EQ(Loaded<AutoGuideOpenConfig>()->GetAutoGuideId(opens), quests);
}

TEST_F(Guide, GoesOnWhereThePlayerLeft) {
  Do("lessons on");
  Do("updatePlayerGuideIndex 1014");  // somebody was drawn
  GuideSys::ReLogInit();
  // The stored step belongs to the lobby, so another screen must not start it.
  Open(ESubSys::FightFieldMapSys);
  EXPECT_FALSE(Shown("PlotDialog"));
  Open(ESubSys::LOBBY);
  EXPECT_TRUE(Shown("PlotDialog"));
  ReadAll();
  Until("Panel_GuideSystem/Inner");
  Tap("Button_Card");
  When([this] { return core->CurSubSys() == ESubSys::CARDSBAG; });
}

// As when the program ends in its midst.
TEST_F(Guide, ALessonThatWasCutOffIsGivenAgainUntilItHasEnded) {
  constexpr int skills = 2011;
  Do("lessons on");
  Do("updatePlayerGuideIndex -1");
  Do("level 4");
  // Both logins break off before the lesson's end, so the second has to bring it again. After the
  // skip, one more login must find it done.
  for (int login = 0; login < 2; ++login) {
    AutoGuides::next = AutoGuides::none;
    GuideSys::ReLogInit();
    GuideSys::CheckGuide(ESubSys::LOBBY, nullptr, false);
    Until("PlotDialog");
    ReadAll();
    Until("Panel_GuideSystem/Inner");
  }
  for (int i = 0; i < 3; ++i) Tap("Panel_GuideSystem/left");
  Tap("GuideSystem/Skip");
  GuideSys::ReLogInit();
  EXPECT_TRUE(AutoGuides::HasHappened(skills));
}

TEST_F(Guide, WhatWasRefusedIsntPraised) {
  constexpr int skills = 2011;
  Do("lessons on");
  Do("updatePlayerGuideIndex -1");
  Do("level 4");
  // Without coins the upgrade at the last button is refused. The talk that would follow a success
  // must then stay away, and the pointer too.
  Do("coin 0");
  GuideSys::SetAutoGuideId(skills);
  GuideSys::CheckGuide(ESubSys::LOBBY, nullptr, false);
  Until("PlotDialog");
  ReadAll();
  for (const char* button :
       {"Button_Card", "Buttons/Button_Upgrade", "Toggle_Skill", "Button_SkillLevelUp"}) {
    Until("Panel_GuideSystem/Inner");
    Tap(button);
  }
  Wait(1);
  EXPECT_FALSE(Shown("PlotDialog"));
  EXPECT_FALSE(Shown("Panel_GuideSystem/Inner"));
}

// The farewell praises the hero who was trained.
TEST_F(Guide, AStepCountsWhenAllOfItWasDone) {
  Do("lessons on");
  Do("stage 1 1");
  Do("lotteryMoneyCard 1");
  Do("own 30021 9");
  Do("updatePlayerGuideIndex 1014");
  GuideSys::ReLogInit();
  GuideSys::CheckGuide(ESubSys::LOBBY, nullptr, false);
  ReadAll();
  // The last tap does just a part of the step. The pointer comes back and the stored index stays
  // at 1014, so a new login would begin the step again.
  for (const char* button : {"Button_Card", "Buttons/Button_Upgrade", "Button_AddFragment"}) {
    Until("Panel_GuideSystem/Inner");
    Tap(button);
  }
  Until("Panel_GuideSystem/Inner");
  EXPECT_EQ(getPlayerGuideIndex(), 1014);
}

TEST_F(Guide, AStepThatCannotBeServedEndsTheLesson) {
  BeginLessons();
  ReadAll();
  GuideSys::WrongGuide();
  Wait(0.1);
  // Negative, so the course counts as ended, just as after a skip.
  EXPECT_EQ(getPlayerGuideIndex(), -1002);
  EXPECT_FALSE(Shown("Inner"));
}

TEST_F(Guide, WhoeverOffersHelpHasIt) {
  auto help = Loaded<NPCWordInstruction>();
  for (auto duels : {ELimitSystemType_HuLao, ELimitSystemType_KaoShangSanJun, ELimitSystemType_DianFeng}) {
    // The key is put together from the name of the system, so renaming one without the other would
    // leave its help empty.
    EXPECT_FALSE(help->GetText(Str("Npc_Pvp__", NameOf(duels))).IsEmpty()) << NameOf(duels).View();
  }
  for (const char* guard : {"Npc_Guard0", "Npc_Guard1"}) EXPECT_FALSE(help->GetText(guard).IsEmpty());
}

// Whoever is called away, as by his team, takes no window along.
TEST_F(Guide, HelpClosesWithItsScreen) {
  Open(ESubSys::BAG);
  NPCWordInstructionDialog::GetInstance()->ShowExplain("Guide", nullptr);
  EXPECT_TRUE(Shown("NPCWordInstruction"));
  Open(ESubSys::LOBBY);
  EXPECT_FALSE(Shown("NPCWordInstruction"));
}

// --- What is still locked.

TEST_F(Guide, ALockedSystemNamesWhatIsMissing) {
  auto refusal = [] {
    return PubMethod::CheckSysOpenWithWarningString(ELimitSystemType_FieldHard, true, true);
  };
  Do("level 5");
  // At level 5 the stage is missing as well, but the level is named first. At 40 the stage remains
  // as the reason, and an empty text means that the system is open.
  EXPECT_EQ(refusal(), "[ffe13a]レベル12で「精鋭戦役」が開放されます");
  Do("level 40");
  EXPECT_EQ(refusal(), "先に通常の「張角の陣」をクリアしてください");
  Do("stage 1 6");
  EXPECT_EQ(refusal(), "");
}

TEST_F(Guide, LevelsThatComeTogetherAreToldAsOneRise) {
  Do("level 4");
  Open(ESubSys::BAG);
  // Two rises, from 4 to 5 and from 5 to 7, happen away from the lobby. The window must join them
  // and keep the level before the first.
  Do("level 5");
  Do("level 7");
  EXPECT_EQ(Text("Label_PreLeadLevel"), "4");
  EXPECT_EQ(Text("Label_CurLeadLevel"), "7");
}

// --- The strongest.

TEST_F(Guide, ThePlayersOwnHeroGoesFirstUnlessPowerAloneCounts) {
  Do("hero 1204 level 10 star 5");
  Wait(3);  // strengths are remembered for a moment
  auto first = [](bool noCheat) { return LazyUpChecker::GetTopCard(6, noCheat)[0]->game_card_->card_sid_; };
  // Hero 1204 is the stronger one here, so the player's own hero is first by rule and not by
  // power. With true, power alone decides.
  EXPECT_TRUE(isLeaderCard(first(false)));
  EXPECT_EQ(first(true), 1204);
}

TEST_F(Guide, RemindsOfGrowthUntilAllOfItWasSeen) {
  auto reminder = LazyUpMgr::GetInstance();
  Do("level 10");
  EXPECT_FALSE(reminder->Show());
  Do("coin 1000000");
  Do("own 32204 100");
  ASSERT_TRUE(reminder->NeedShow());
  ASSERT_TRUE(reminder->Show());
  EXPECT_TRUE(Shown("LazyUpEventDialog"));
  // Turns pages until the button to the right is gone, with 12 as the limit. The coins and items
  // are still there afterwards, so the last check shows that having seen the pages is what quiets
  // the reminder.
  for (int page = 0; page < 12 && Shown("LazyUpEventDialog/Button_Right"); ++page) {
    Tap("LazyUpEventDialog/Button_Right");
  }
  Tap("LazyUpEventDialog/Button_Close");
  EXPECT_FALSE(Shown("LazyUpEventDialog"));
  EXPECT_FALSE(reminder->Show());
}

}  // namespace
