// Whoever is called away, as to a duel, and steps back finds all as he left it, and nothing that is over.
#include "abi/FamilyRecords.h"
#include "engine/play/Witness.h"
#include "engine/scene/World.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Toggle.h"
#include "game/core/Chosen.h"
#include "game/core/VNDataMgr.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/heroes/preview/CardShowDialog.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/RuneBag.h"
#include "game/pets/figures/PetShowDialogMgr.h"
#include "game/pve/team/TeamSysMgr.h"
#include "game/ui/pubmethod/Navigation.h"
#include "tests/Play.h"

namespace {

// Plays through screens as a player would: open something, leave a choice or an unfinished act in
// it, go elsewhere and step back. GoAndStepBack is the errand between, and what is shown before
// and after it is compared by single widgets, by the whole screen through Witness::Read or by
// scroll positions. The opposite is tested as well: a finished game, a closed window or a draw cut
// off by the login must not come back. Commands prepare the account first, so that the screens
// have something to show.
class Visits : public Play {
 protected:
  void GoAndStepBack() {
    const ESubSys from = core->CurSubSys();
    // The errand must lead to another system, so from Email it goes to the bag instead.
    Open(from == ESubSys::Email ? ESubSys::BAG : ESubSys::Email);
    PubMethod::NormalBackToLastSysCall();
    // The current system changes before its screen need be complete, hence the further wait.
    When([=, this] { return core->CurSubSys() == from; });
    Wait(1);
  }
};

TEST_F(Visits, ASmallGameBeginsAnewOnlyUntilItIsOver) {
  for (const char* command : {"level 12", "stage 1 2", "small-game 6"}) Do(command);
  Open(ESubSys::FightFieldMapSys);
  Tap("Btn_EventList");
  Tap("Btn_GO");
  Until("FAQGame", 10);
  // The game is interrupted while it runs; the tap on its own back button below works only if it
  // is there again.
  GoAndStepBack();
  Tap("FAQGame/Button_Back");
  Tap("Btn_Right");
  Until("MiniGameRewardUI", 20);
  // Now the reward is out and the game is over, so the step back must end at the chapter and not
  // in a new game.
  GoAndStepBack();
  EXPECT_FALSE(Shown("FAQGame"));
  EXPECT_TRUE(Shown("FightFieldChapterPanel"));
}

TEST_F(Visits, ANoticeIsNotWipedWhileItIsWritten) {
  for (const char* command : {"level 30", "family 800003", "familypost 1"}) Do(command);
  FamilySysChamber::GetInstance()->EnterSys(0, FalimyChamberFuncType::FamilyInfo);
  Tap("Button_ModifyNotice");
  const ::Text notice = Text("ModifyUI_Notice/Input_Info");
  // Two empty boxes would also be equal, so the comparison below needs a text to begin with.
  EXPECT_FALSE(notice.IsEmpty());
  GoAndStepBack();
  EXPECT_EQ(Text("ModifyUI_Notice/Input_Info"), notice);
  // The second round is about words typed but not yet sent, the first about the notice as it
  // stood.
  Type("ModifyUI_Notice/Input_Info", "明日は戦だ");
  GoAndStepBack();
  EXPECT_EQ(Text("ModifyUI_Notice/Input_Info"), "明日は戦だ");
}

// Rewards that nobody has seen yet are told on the next screen, but not to the next account.
TEST_F(Visits, NoDrawGoesOnOverTheLogin) {
  Do("money 5000");
  Open(ESubSys::LotteryCardSys);
  When([this] { return Shown("Btn_DrawTen"); });
  Wait(0.5);
  Tap("RightPanel/Btn_DrawTen");
  Tap("TipDialog/Btn_Right");
  // Long enough for the draw to be under way, short enough that its heroes are not yet shown when
  // the connection is cut.
  Wait(0.5);
  Do("kick 9");
  Until("EnterGameBox", 60);
  // A dialog that comes late would be missed by asking at once.
  Wait(3);
  EXPECT_FALSE(Shown("ShowHeroDialog"));
}

TEST_F(Visits, WhomOneOnlyLooksAtStaysBehind) {
  auto hero = core->GetDataMgr()->GetCardBag()->getGameCard(1101);
  // Neither dialog has anyone to tell when it closes, so both may vanish with the system that
  // showed them.
  CardShowDialog::GetInstance()->Show(hero, nullptr, 0, true);
  PetShowDialogMgr::GetInstance()->ShowBySid(2001, false, nullptr);
  Wait(1);
  EXPECT_TRUE(Shown("ShowHeroDialog"));
  EXPECT_TRUE(Shown("PetShowDialog"));
  Open(ESubSys::BAG);
  EXPECT_FALSE(Shown("ShowHeroDialog"));
  EXPECT_FALSE(Shown("PetShowDialog"));
  int seen = 0;
  // The same hero, now with a callback: the dialog must outlast the change of system, and closing
  // it must call back exactly once.
  CardShowDialog::GetInstance()->Show(hero, {core.Get(), [&] { ++seen; }}, 0, true);
  Open(ESubSys::Email);
  Wait(4);
  Tap("ShowHeroDialog/Btn_CloseBg");  // one that was won waits
  EXPECT_EQ(seen, 1);
}

TEST_F(Visits, OnlyTheListOfWhoIsNearOpensAgainThatWasOpen) {
  Tap("Btn_Show");
  Wait(1);
  Tap("Button_NearBy");
  GoAndStepBack();
  EXPECT_TRUE(Shown("RoleListPanel"));
  // Choosing a person puts his panel in place of the list, so the second errand must bring back
  // the panel with the same name and not the list.
  Tap("RoleListPanel/RoleInfoItem(Clone)");
  ::Text name = Text("RoleClickPanel/Label_Name");
  GoAndStepBack();
  EXPECT_FALSE(Shown("RoleListPanel"));
  EXPECT_EQ(Text("RoleClickPanel/Label_Name"), name);
}

TEST_F(Visits, AWindowThatWasClosedBeginsWithItsFirstPage) {
  for (const char* command : {"level 40", "applicants 1"}) Do(command);
  TeamSysMgr::GetInstance()->Show();
  Tap("Btn_Application");
  GoAndStepBack();
  EXPECT_TRUE(Shown("Applicatepanel"));
  // Closing the window ends the visit to its page. The errand after it makes sure that no
  // remembered page slips in when the window is shown again.
  Tap("MyTeamSys/Btn_Back");
  GoAndStepBack();
  TeamSysMgr::GetInstance()->Show();
  EXPECT_FALSE(Shown("Applicatepanel"));
}

TEST_F(Visits, TheTownsChatIsOpenAgain) {
  Tap("ChatDialogMini/Sprite_Bg");
  GoAndStepBack();
  EXPECT_TRUE(Shown("ChatDialogPlus"));
  Tap("Btn_ClosePlus");
  // The closed state must survive an errand just as the open one did.
  GoAndStepBack();
  EXPECT_FALSE(Shown("ChatDialogPlus"));
}

TEST_F(Visits, TheRowOfFriendshipRequestsStaysMarked) {
  Do("level 20");
  Open(ESubSys::Friend);
  Tap("LatestContractsButton");
  Tap("SystemItem");
  GoAndStepBack();
  // The row is there whether chosen or not, so the toggle is read and not merely its presence.
  EXPECT_TRUE(World::FindActive("SystemItem")->Get<Toggle>()->GetValue());
}

// What protects something dear, above all: who had it goes on without looking again.
TEST_F(Visits, WhatIsChosenIsThereAfterAnErrandAndGoneWithTheVisit) {
  // The loop below strengthens this rune until its level reaches 10 and has no other end, so the
  // commands before it must leave the rune able to get that far.
  constexpr int rune = 20006, safeBelow = 10;
  for (const char* command : {"level 60", "coin 90000000", "money 90000", "reward 15 6 1", "own 30701 90",
                              "own 30702 90", "reward 8 4 1", "own 30241 9", "own 30244 9", "own 30502 9",
                              "own 30504 1", "activeOneWarSoul 1001", "starUpOfWarSoul 1001 5 0",
                              "starUpBreakOfWarSoul 1001", "own 30601 99", "own 30602 3", "own 30603 30"})
    Do(command);
  for (int level = 0; level < 2; ++level) {
    for (const char* step : {"handleWeaponMsg 0 10", "handleWeaponMsg 0 10", "handleWeaponMsg 1 0"}) Do(step);
  }
  while (core->rune_bag_->GetRuneInst(rune)->level_ < safeBelow) Do(Str("strengthenRune ", rune, " 0 0"));

  using Touches = std::vector<const char*>;
  // The way leads from the opened system to a page, and the choice is what the player sets there.
  // Cases under LOBBY have an empty way, because the team window is opened by a call and not by
  // taps.
  const struct {
    ESubSys system;
    const char* screen;
    Touches way, choice;
  } cases[] = {
      {ESubSys::PlayerSystem, "PlayerSys", {"Button_Bag", "FashionBagPanel/Btn_Upgrade"}, {"Toggle_Money"}},
      {ESubSys::PlayerSystem,
       "PlayerSys",
       {"Button_Bag", "FashionBagPanel/Btn_Upgrade", "=洗練"},
       {"FashionUpgradePanel/BasePropertyItem/Sprite_Lock"}},
      {ESubSys::PlayerSystem,
       "PlayerSys",
       {"Button_Bag", "FashionBagPanel/Btn_Upgrade", "=精錬"},
       {"FashionUpgradePanel/EffectItem/Sprite_Lock"}},
      {ESubSys::PlayerSystem, "PlayerSys", {"Toggle3", "Button_UpStar"}, {"UpStarTogger/Toggle"}},
      {ESubSys::PlayerSystem, "PlayerSys", {"Toggle4", "toggle1", "Talent0"}, {"DowerExpItem"}},
      {ESubSys::Rune,
       "FuWenFunctionMainUI",
       {"Button_Bag", "FunWenBagUI/Button_Strength"},
       {"FuWenFunctionMainUI/Toggle0", "FuWenFunctionMainUI/Toggle1"}},
      {ESubSys::Rune,
       "FuWenFunctionMainUI",
       {"Button_Bag", "FunWenBagUI/Button_Strength"},
       {"GuardItem/FuWenItem", "FunWenItemUI/Button_Select"}},
      {ESubSys::LOBBY, "JoinTeamSys", {}, {"Btn_Scenes", "BtnLevelSelect"}},
      {ESubSys::LOBBY, "JoinTeamSys", {}, {"Btn_InvitedTeam"}},
  };
  for (const auto& [system, screen, way, choice] : cases) {
    // Several cases share system and screen, so the last touch is what tells them apart in a
    // failure.
    SCOPED_TRACE(choice.back());
    auto touch = [this](const Touches& touches) {
      for (const char* name : touches) Tap(name);
      Wait(1);
    };
    // Makes a truly new visit. The team window is closed by its own button first, since its cases
    // never leave the lobby and no change of system would end them.
    auto enter = [&] {
      if (Shown("JoinTeamSys")) Tap("JoinTeamSys/Btn_Back");
      PubMethod::ToLobby();
      When([this] { return core->CurSubSys() == ESubSys::LOBBY; });
      system == ESubSys::LOBBY ? TeamSysMgr::GetInstance()->Show() : Open(system);
      touch(way);
      return Witness::Read(screen);
    };
    // Four readings decide a case: untouched, with the choice, after the errand, and on a new
    // visit. The third must equal the second, and the fourth the first.
    const Lines without = enter();
    touch(choice);
    const Lines with = Witness::Read(screen);
    // If the choice left no trace in what is read, the two checks after it would prove nothing.
    EXPECT_NE(with, without);
    GoAndStepBack();
    EXPECT_EQ(Witness::Read(screen), with);
    EXPECT_EQ(enter(), without);
  }
}

TEST_F(Visits, WhatProtectsARuneProtectsNoOther) {
  for (const char* command : {"level 42", "coin 9000000", "reward 8 4 2", "own 30244 9"}) Do(command);
  for (int rune : {20006, 20007}) {
    while (core->rune_bag_->GetRuneInst(rune)->level_ < 10) Do(Str("strengthenRune ", rune, " 0 0"));
  }
  Open(ESubSys::Rune);
  // The second round is the real test: the first rune has been given its protection by then, and
  // the other must open without it.
  for (const char* chosen : {"FunWenBagUI/FuWenItem#1", "FunWenBagUI/FuWenItem#2"}) {
    Tap("Button_Bag");
    Tap(chosen);
    Tap("FunWenBagUI/Button_Strength");
    EXPECT_FALSE(Shown("FXU_God"));
    Tap("GuardItem/FuWenItem");
    Tap("FunWenItemUI/Button_Select");
    EXPECT_TRUE(Shown("FXU_God"));
    Tap("FuWenFunctionMainUI/Button_Back");
    // An errand between the two runes, so that a choice kept for stepping back cannot pass to the
    // second either.
    GoAndStepBack();
  }
}

TEST_F(Visits, AColourIsMixedOn) {
  Do("level 40");
  Open(ESubSys::PlayerSystem);
  Tap("Button_DisplayColor");
  Tap("ColorSelect1/Btn_FreeColor");
  Tap("Texture_Color");
  Tap("Texture_Alpha");
  // The mixed colour is read from the sprite that displays it, so the test need not know what the
  // two taps give.
  auto mixed = [] { return World::FindActive("Sprite_Color")->Get<Sprite>()->GetColor(); };
  const Color before = mixed();
  GoAndStepBack();
  EXPECT_EQ(mixed(), before);
  // Saving after the errand shows that the mixing can go on and be finished, not only that the
  // colour is displayed.
  Tap("Btn_Save");
  EXPECT_EQ(Text("ColorSelect1/Label_Name"), "好みの色");
}

TEST_F(Visits, WhatARecastHasBroughtWaitsForTheChoice) {
  for (const char* command : {"level 42", "reward 8 4 1", "own 30201 100"}) Do(command);
  auto open = [this] {
    Open(ESubSys::Rune);
    Tap("Button_Bag");
    Tap("FunWenBagUI/Button_Recast");
  };
  // Reads the whole screen and not just the result's window, so that changed values would show as
  // well.
  auto result = [this] {
    Until("FuwenRecastResult", 5);
    return Witness::Read("FuWenFunctionMainUI");
  };
  open();
  Tap("Recast/Button_Recast");
  const Lines first = result();
  GoAndStepBack();
  // No second recast is made here: the result appears by itself once the player is back.
  EXPECT_EQ(result(), first);
  // A login ends the visit altogether, yet the unanswered result must still be found when the
  // recast page is opened again.
  PubMethod::ToLoginCall(LoginType::ReLogin);
  Until("EnterGameBox");
  Tap("EnterGameBox/Btn_EnterGame");
  Until("BulletinPanel");
  Tap("Btn_Bulletin");
  open();
  EXPECT_EQ(result(), first);
  // Going back and confirming answers the result, and from then on the page opens without it. The
  // wait leaves time for one that might still turn up.
  Tap("FuwenRecastResult/Button_Back");
  Tap("TextDialogOfPublic/Btn_Right");
  Tap("FuWenFunctionMainUI/Button_Back");
  Tap("FunWenBagUI/Button_Recast");
  Wait(3);
  EXPECT_FALSE(Shown("FuwenRecastResult"));
}

TEST_F(Visits, SingersAreThereUntilOneHasGivenSomething) {
  Do("gm shakeBegin");
  Tap("Button_Beauty");
  GoAndStepBack();
  EXPECT_TRUE(Shown("LobbyBeautyList"));
  // Giving ends the singers' stay, so the same errand that kept the list open before must now find
  // it gone.
  Do("shakeReceiveReward 0");
  GoAndStepBack();
  EXPECT_FALSE(Shown("LobbyBeautyList"));
}

TEST_F(Visits, ListsAreAsFarScrolledAsTheyWere) {
  Do("level 60");
  // Adds one each of 12, 11, 11 and 10 kinds, 44 in all, so that the bag has something to scroll.
  for (auto [first, last] : {std::pair{30013, 30024}, {32001, 32011}, {32101, 32111}, {32201, 32210}}) {
    for (int item = first; item <= last; ++item) Do(Str("own ", item, " 1"));
  }
  for (ESubSys system : {ESubSys::BAG, ESubSys::Schedule, ESubSys::RanklingList}) {
    Open(system);
    Wait(1);
    for (const auto& list : core->GetUICameraGO()->All<ScrollView>(true)) {
      // Lists that fit on the screen are left alone; the others go to the middle, away from where
      // a fresh list starts.
      if (list->ShouldMove()) list->SetDragAmount(0.5f, 0.5f);
    }
    auto before = Visit::Scrolled();
    // Two empty records would be equal too, so each system must have at least one scrolled list.
    EXPECT_FALSE(before.empty()) << NameOf(system).View();
    GoAndStepBack();
    EXPECT_TRUE(Visit::Scrolled() == before) << NameOf(system).View();
  }
}

}  // namespace
