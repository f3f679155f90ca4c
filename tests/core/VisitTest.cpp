// Whoever is called away, as to a duel, and steps back finds all as he left it, and nothing that is over.
#include "abi/ActivityEnums.h"
#include "abi/FamilyRecords.h"
#include "engine/play/Witness.h"
#include "engine/scene/World.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "game/core/Chosen.h"
#include "game/core/VNDataMgr.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/heroes/preview/CardShowDialog.h"
#include "game/native/model/CardBag.h"
#include "game/pets/figures/PetShowDialogMgr.h"
#include "game/pve/team/TeamSysMgr.h"
#include "game/ui/pubmethod/Navigation.h"
#include "tests/Play.h"

namespace {

class Visits : public Play {
 protected:
  void GoAndStepBack() {
    const ESubSys from = core->CurSubSys();
    Open(from == ESubSys::Email ? ESubSys::BAG : ESubSys::Email);
    PubMethod::NormalBackToLastSysCall();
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
  GoAndStepBack();
  Tap("FAQGame/Button_Back");
  Tap("Btn_Right");
  Until("MiniGameRewardUI", 20);
  GoAndStepBack();
  EXPECT_FALSE(Shown("FAQGame"));
  EXPECT_TRUE(Shown("FightFieldChapterPanel"));
}

TEST_F(Visits, ANoticeIsNotWipedWhileItIsWritten) {
  for (const char* command : {"level 30", "family 800003", "familypost 1"}) Do(command);
  FamilySysChamber::GetInstance()->EnterSys(0, FalimyChamberFuncType::FamilyInfo);
  Tap("Button_ModifyNotice");
  const ::Text notice = Text("ModifyUI_Notice/Input_Info");
  EXPECT_FALSE(notice.IsEmpty());
  GoAndStepBack();
  EXPECT_EQ(Text("ModifyUI_Notice/Input_Info"), notice);
  Type("ModifyUI_Notice/Input_Info", "明日は戦だ");
  GoAndStepBack();
  EXPECT_EQ(Text("ModifyUI_Notice/Input_Info"), "明日は戦だ");
}

// Rewards that nobody has seen yet are told on the next screen, but not to the next account.
TEST_F(Visits, NoDrawGoesOnOverTheLogin) {
  Do("money 5000");
  Open(ESubSys::LotteryCardSys);
  When([this] { return Shown("Btn_Right"); });
  Tap("Btn_Right");
  Wait(1);
  Tap("Btn_MoneyTen");
  Tap("TipDialog/Btn_Right");
  Wait(0.5);
  Do("kick 9");
  Until("EnterGameBox", 60);
  Wait(3);
  EXPECT_FALSE(Shown("ShowHeroDialog"));
}

TEST_F(Visits, WhomOneOnlyLooksAtStaysBehind) {
  auto hero = core->GetDataMgr()->GetCardBag()->getGameCard(1101);
  CardShowDialog::GetInstance()->Show(hero, nullptr, 0, true);
  PetShowDialogMgr::GetInstance()->ShowBySid(2001, false, nullptr);
  Wait(1);
  EXPECT_TRUE(Shown("ShowHeroDialog"));
  EXPECT_TRUE(Shown("PetShowDialog"));
  Open(ESubSys::BAG);
  EXPECT_FALSE(Shown("ShowHeroDialog"));
  EXPECT_FALSE(Shown("PetShowDialog"));
  int seen = 0;
  CardShowDialog::GetInstance()->Show(hero, {core.Get(), [&] { ++seen; }}, 0, true);
  Open(ESubSys::Email);
  Wait(2);
  Tap("ShowHeroDialog/Btn_CloseBg");  // one that was won waits
  EXPECT_EQ(seen, 1);
}

TEST_F(Visits, OnlyTheListOfWhoIsNearOpensAgainThatWasOpen) {
  Tap("Button_NearBy");
  GoAndStepBack();
  EXPECT_TRUE(Shown("RoleListPanel"));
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
  GoAndStepBack();
  EXPECT_FALSE(Shown("ChatDialogPlus"));
}

TEST_F(Visits, TheRowOfFriendshipRequestsStaysMarked) {
  Do("level 20");
  Open(ESubSys::Friend);
  Tap("LatestContractsButton");
  Tap("SystemItem");
  GoAndStepBack();
  EXPECT_TRUE(World::FindActive("SystemItem")->Get<Toggle>()->GetValue());
}

TEST_F(Visits, WhatARecastHasBroughtWaitsForTheChoice) {
  for (const char* command : {"level 42", "reward 8 4 1", "own 30201 100"}) Do(command);
  auto open = [this] {
    Open(ESubSys::Rune);
    Tap("Button_Bag");
    Tap("FunWenBagUI/Button_Recast");
  };
  auto result = [this] {
    Until("FuwenRecastResult", 5);
    return Witness::Read("FuWenFunctionMainUI");
  };
  open();
  Tap("Recast/Button_Recast");
  const Lines first = result();
  GoAndStepBack();
  EXPECT_EQ(result(), first);
  PubMethod::ToLoginCall(LoginType::ReLogin);
  Until("EnterGameBox");
  Tap("EnterGameBox/Btn_EnterGame");
  Until("BulletinPanel");
  Tap("Btn_Bulletin");
  open();
  EXPECT_EQ(result(), first);
  Tap("FuwenRecastResult/Button_Back");
  Tap("TextDialogOfPublic/Btn_Right");
  Tap("FuWenFunctionMainUI/Button_Back");
  Tap("FunWenBagUI/Button_Recast");
  Wait(3);
  EXPECT_FALSE(Shown("FuwenRecastResult"));
}

TEST_F(Visits, ListsAreAsFarScrolledAsTheyWere) {
  Do("level 60");
  for (auto [first, last] : {std::pair{30013, 30024}, {32001, 32011}, {32101, 32111}, {32201, 32210}}) {
    for (int item = first; item <= last; ++item) Do(Str("own ", item, " 1"));
  }
  for (ESubSys system : {ESubSys::BAG, ESubSys::Schedule, ESubSys::RanklingList}) {
    Open(system);
    Wait(1);
    for (const auto& list : core->GetUICameraGO()->All<ScrollView>(true)) {
      if (list->ShouldMove()) list->SetDragAmount(0.5f, 0.5f);
    }
    auto before = Visit::Scrolled();
    EXPECT_FALSE(before.empty()) << NameOf(system).View();
    GoAndStepBack();
    EXPECT_TRUE(Visit::Scrolled() == before) << NameOf(system).View();
  }
}

}  // namespace
