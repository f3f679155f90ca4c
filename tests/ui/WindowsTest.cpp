// Windows end with the screen that they lay over, whoever opened them, and open again (game/ui/Windows.h).
#include "game/ui/Windows.h"

#include "abi/ItemEnums.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/heroes/preview/CardTipsDialogMgr.h"
#include "game/pve/dungeon/PointLotteryDialog.h"
#include "game/ui/ItemNormalData.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/dialogs/RewardItemTapDialog.h"
#include "tests/Play.h"

namespace {

Ref<ItemNormalData> Reward() {
  return RewardItemTapDialog::GetNormalItemData(30013, 1, false, false);
}

TEST_F(Play, WindowsEndWithTheVisitAndOpenAgain) {
  Do("money 5000");
  const struct {
    const char* window;
    void (*open)();
  } windows[] = {
      {"NPCWordInstruction", [] { NPCWordInstructionDialog::GetInstance()->ShowWordInstruction("?"); }},
      {"CardTipsDialog", [] { CardTipsDialogMgr::ShowTips(1101); }},
      {"PointLotteryDialog", [] { PointLotteryDialog::GetInstance()->Show(); }},
      {"RewardItemsTapDialog", [] { RewardItemTapDialog::GetInstance()->SetRewardItems({Reward()}); }},
      {"TipDialog",
       [] {
         (void)AskToSpend({"test", "?", GameClient::ERewardType_Money, 100}, nullptr);
       }},
  };
  for (auto& [window, open] : windows) {
    for (ESubSys away : {ESubSys::BAG, ESubSys::LOBBY, ESubSys::BAG}) {
      open();
      Wait(0.1);
      EXPECT_TRUE(Shown(window)) << window;
      Open(away);
      EXPECT_FALSE(Shown(window)) << window;
    }
    Open(ESubSys::LOBBY);
  }
}

TEST_F(Play, RewardsAreSeenOnTheNextScreen) {
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(Reward(), false);
  Open(ESubSys::BAG);
  Tap("RewardBoxDialog/Button_Confirm");
  EXPECT_FALSE(Shown("RewardBoxDialog"));
}

}  // namespace
