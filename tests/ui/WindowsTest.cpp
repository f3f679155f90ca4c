// Windows end with the screen that they lay over, whoever opened them, and open again (game/ui/Windows.h).
#include "game/ui/Windows.h"

#include "abi/ItemEnums.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/heroes/preview/CardTipsDialogMgr.h"
#include "game/pve/dungeon/PointLotteryDialog.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/dialogs/RewardItemTapDialog.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalData.h"
#include "tests/Play.h"

namespace {

// A single reward that the tap dialog and the reward box tests share, so both show the same item.
Ref<ItemNormalData> Reward() {
  return RewardItemTapDialog::GetNormalItemData(30013, 1, false, false);
}

TEST_F(Play, WindowsEndWithTheVisitAndOpenAgain) {
  Do("money 5000");
  const struct {
    const char* window;
    void (*open)();
    bool isTowns = false;  // the town opens it again for who comes back
  } windows[] = {
      {"NPCWordInstruction", [] { NPCWordInstructionDialog::GetInstance()->ShowWordInstruction("?"); }},
      {"CardTipsDialog", [] { CardTipsDialogMgr::ShowTips(1101); }},
      {"RewardItemsTapDialog", [] { RewardItemTapDialog::GetInstance()->SetRewardItems({Reward()}); }},
      {"TipDialog",
       [] {
         (void)AskToSpend({"test", "?"}, Terms().Take(GameClient::ECostType_Money, 100), nullptr);
       }},
      {"PointLotteryDialog", [] { PointLotteryDialog::GetInstance()->Show(); }, true},
  };
  for (auto& [window, open, isTowns] : windows) {
    // The three rounds cover both directions. The second opens the window over the bag and leaves
    // for the lobby, and the third opens it over the lobby and leaves for the bag. Rounds two and
    // three also prove that a window which has ended can be opened again.
    for (ESubSys away : {ESubSys::BAG, ESubSys::LOBBY, ESubSys::BAG}) {
      open();
      Wait(0.1);
      EXPECT_TRUE(Shown(window)) << window;
      Open(away);
      // For the lottery the expected values run false, true, false over the three rounds; for the
      // other windows they are false each time.
      EXPECT_EQ(Shown(window), isTowns && away == ESubSys::LOBBY) << window;
    }
    // The last round ends in the bag, so this makes the next window start from the lobby.
    Open(ESubSys::LOBBY);
  }
}

// Unlike the windows above, the reward box must outlast the change of screen: it is asked for
// before the bag opens and confirmed after it.
TEST_F(Play, RewardsAreSeenOnTheNextScreen) {
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(Reward(), false);
  Open(ESubSys::BAG);
  Tap("RewardBoxDialog/Button_Confirm");
  EXPECT_FALSE(Shown("RewardBoxDialog"));
}

TEST_F(Play, AWindowIsAsHighAsItsRows) {
  auto window = PubMethod::OnScreen("MultiplayerSys/RoleListPanel");
  auto ground = window->FindComponent<Sprite>("Sprite_WinBg");
  auto list = window->Find("Grid"), button = window->Find("Btn_Refresh");
  // Refills the list with the given number of rows, checks the two rules of position that hold at
  // any height, and returns the height of the ground.
  auto heightOf = [&](int rows) {
    list->DestroyChildren();
    Wait(0.1);
    for (int i = 0; i < rows; ++i) PubMethod::GetInstanceGObyPath("MultiplayerSys/RoleInfoItem", list);
    list->Get<Layout>()->Reposition();
    Wait(0.1);
    float middle = ground->Owner()->LocalPosition().y, height = static_cast<float>(ground->GetHeight());
    EXPECT_EQ(window->LocalPosition().y + middle, 0) << "it lies in the middle of the screen";
    // The bracket is the lower edge of the ground: with middle 0 and height 400 it is -200, so the
    // button must be at -158.
    EXPECT_EQ(button->LocalPosition().y - (middle - height / 2), 42) << "what is below the list stays there";
    return ground->GetHeight();
  };
  // An empty list gives the full height, not the smallest. From one row on the window grows, and
  // nine rows show that it stops at full.
  int full = heightOf(0), one = heightOf(1), two = heightOf(2);
  EXPECT_LT(one, two);
  EXPECT_LT(two, full);
  EXPECT_EQ(heightOf(9), full);
}

// What it says when there is nothing lies where it was meant to, whatever was shown before.
TEST_F(Play, AWindowWhoseListIsEmptiedIsAsItWas) {
  for (const char* tree : {"FamilyWareHouseSys/DonateLog", "TeamSys/InvirationFriendPanel",
                           "FarmSys/RecordDialog", "FamilyWar/FamilyWarTowerInfo", "PVPSys_New/Panel_Record",
                           "MultiplayerSys/RoleListPanel", "CardInfoSys/DestinyActiveShow",
                           "ArenaRankSys/ArenaChallegeRecordUI", "ExpeditionSys/ExpeditionAddHp",
                           "PublicDialog/ItemGetFromDialog", "FamilyWar/FamilyWarBuffInfoTips"}) {
    auto window = PubMethod::OnScreen(tree);
    auto list = window->First<ScrollView>()->Owner()->First<Layout>(true);
    list->Owner()->DestroyChildren();
    Wait(0.1);
    // Takes the heights of the window and its direct children only; a move deeper in the tree goes
    // unseen.
    auto places = [&] {
      std::vector<float> all = {window->LocalPosition().y};
      for (const auto& part : window->Children()) all.push_back(part->LocalPosition().y);
      return all;
    };
    // Measured after the list is emptied, so rows that came with the tree don't count.
    auto before = places();
    PubMethod::GetInstanceGObyPath("MultiplayerSys/RoleInfoItem", list->Owner());
    list->Reposition();
    Wait(0.1);
    // Without this check, a window that never reacts to rows would pass the comparison below.
    EXPECT_NE(places(), before) << tree;
    list->Owner()->DestroyChildren();
    Wait(0.1);
    EXPECT_EQ(places(), before) << tree;
    window->DestroyNow();
  }
}

}  // namespace
