// What members do in the hall of their family: donations, buildings, pay and prayers.
#include "abi/FamilyRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/play/Sight.h"
#include "engine/scene/World.h"
#include "game/config/VNLocalDataManager.h"
#include "game/family/functions/FamilySalaryUI.h"
#include "game/family/hall/FamilyBadgeDialog.h"
#include "game/family/hall/FamilyMemberData.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/family/prayer/FamilyFeteSysPara.h"
#include "game/family/warehouse/FamilyWareHouseSys.h"
#include "game/ui/pubmethod/Navigation.h"
#include "tests/Play.h"

namespace {

class FamilyHall : public Play {
 protected:
  FamilyHall() {
    // The tests below reckon with these sums: 500000 coins and 1000 money at the start. A change
    // here changes their expected numbers.
    for (const char* command : {"level 30", "coin 500000", "money 1000", "family 800003"}) Do(command);
  }
  void TakeRewards() {
    When([&] { return Shown("RewardBoxDialog/Button_Confirm"); });
    Tap("RewardBoxDialog/Button_Confirm");
    Wait(0.5);
  }
  void OpenBuildings() {
    FamilySysChamber::GetInstance()->EnterSys(0, FalimyChamberFuncType::UpLevel);
    Wait(0.2);
  }
  ::Text Said() {
    Wait(0.1);
    auto toasts = Toasts();
    return toasts.Count() ? toasts.Last() : ::Text("nothing");
  }
};

TEST_F(FamilyHall, PaysOnceAWeek) {
  // The first round takes the pay. The second only opens the screen again to see that the button
  // stays away, and then leaves the loop.
  for (bool isFirst : {true, false}) {
    FamilySalaryUI::GetInstance()->openUI();
    EXPECT_EQ(Shown("FamilySalary/GetCoin"), isFirst);
    if (!isFirst) break;
    Tap("FamilySalary/GetCoin");
    EXPECT_FALSE(Shown("FamilySalary/GetCoin"));
    TakeRewards();
  }
  // The pay is 300000, on top of the 500000 from the start.
  EXPECT_EQ(core->player_->coin_, 800000);
  // The request is repeated without the screen, so it must be the server that refuses a second
  // pay.
  Do("familyObtainSalary");
  EXPECT_EQ(core->player_->coin_, 800000);
}

TEST_F(FamilyHall, WhoIsTakenInIsAMemberAtOnce) {
  Do("familypost 1");
  FamilySysChamber::GetInstance()->EnterSys(0, FalimyChamberFuncType::MemberInfo);
  Wait(0.2);
  ::Text before = Text("MemberInfoMain/Label_MemberInfo");
  Do("familysetlimitinfo 0 0 0");  // nobody has to ask the leader
  // Somebody joins in his own time, so up to an hour is allowed for the number of members to
  // change.
  When([&] { return Text("MemberInfoMain/Label_MemberInfo") != before; }, 3600);
}

// The next row is there by then.
TEST_F(FamilyHall, ATouchTooManyTakesNoOtherRowAlong) {
  constexpr const char* button = "BoardList/Btn_Delete";
  Do("familypost 1");
  FamilySysChamber::GetInstance()->EnterSys(0, FalimyChamberFuncType::MemberInfo);
  Tap("Toggle_BoardList");
  // The button stands once in each row, so counting the buttons counts the messages on the board.
  When([&] { return Sight::Find(button).size() == 3; });
  DoubleClick(button);
  Wait(0.5);
  EXPECT_EQ(Sight::Find(button).size(), 3);  // it asks first
  // Both touches fall on the same question. Exactly one row may go, so two of three remain and not
  // one.
  DoubleClick("=はい");
  Wait(0.5);
  EXPECT_EQ(Sight::Find(button).size(), 2);
}

TEST_F(FamilyHall, WhoOnlyAppliesBelongsToNoFamilyYet) {
  // The applicant is made from a bare record with an id and a name, and his card has to say that
  // he belongs to no family.
  auto applicant = New<GameClient::SFamilyPlayer_Pack>();
  applicant->player_id_ = 77;
  applicant->name_ = "張三";
  FamilySysChamber::GetInstance()->OnChatWithPlayer(New<FamilyMemberData>(*applicant));
  Tap("ViewPeopleInformationButton");
  EXPECT_EQ(Text("Label_Family"), "無所属");
}

TEST_F(FamilyHall, ItsArrowsTellTheOrderAlsoWhenItOpensAgain) {
  auto hall = FamilySysChamber::GetInstance();
  // The first round finds the arrow at the online members, changes the order to level and closes
  // the hall. The second round must find the arrow still at level.
  for (bool isSorted : {false, true}) {
    hall->EnterSys(0, FalimyChamberFuncType::FamilyInfo);
    Wait(0.2);
    EXPECT_EQ(Shown("Button_SortByLevel/Sprite"), isSorted);
    EXPECT_EQ(Shown("Button_OnlineMember/Sprite"), !isSorted);
    if (!isSorted) Tap("Button_SortByLevel");
    hall->ExitSys();
  }
}

// Whoever rises into a post without a free place changes places with somebody.
TEST_F(FamilyHall, HasNoMoreAssistantsThanItMay) {
  // This contribution lifts the player to rank 2, the rank of the assistants. Their number still
  // has to be two, so one of the former assistants has to step down.
  Do(Str("reward ", +GameClient::ERewardType_FamilyContr, " 9000"));
  FamilySysChamber::GetInstance()->EnterSys(0, FalimyChamberFuncType::MemberInfo);
  Wait(0.2);
  EXPECT_EQ(core->family_player_->rank_, 2);
  auto members = FamilySysChamber::GetInstance()->GetMemberDataList(false);
  EXPECT_EQ(members.FindAll([](const auto& one) { return one->m_rank == MemberLevel::RankAssist; }).Count(),
            2);
}

TEST_F(FamilyHall, ItsLeaderChoosesABadge) {
  auto hall = FamilySysChamber::GetInstance();
  auto badges = VNLocalDataManager::GetLocalDataMap<FamilySysBadgeDatas>()->GetBadgeDataList();
  auto dialog = FamilyBadgeDialog::GetInstance({hall, &FamilySysChamber::OnClickBadge});
  // Post 2 comes first, when the choice must change nothing and badge 3 stays. Then the leader,
  // post 1, makes the same choice and gets badge 1. In the other order the refusal could not be
  // seen.
  for (int post : {2, 1}) {
    Do(Str("familypost ", post));
    dialog->SetBadgeList(badges);
    Picture("badges");
    Tap("ScrollView/BadgeInfo(Clone)");
    EXPECT_FALSE(Shown("FamilyBadgeUI"));
    Wait(0.1);
    EXPECT_EQ(core->family_data_->icon_, post == 1 ? 1 : 3);
  }
  dialog->Destroy();
}

TEST_F(FamilyHall, GainingCoinsDoesNotSoundLikePaying) {
  PubMethod::ChangeSys(New<ChangeSysPara>(true, ESubSys::CARDSBAG));
  Wait(1);
  // The sum goes from 500000 to 600000, a gain, so the object that accompanies a payment must not
  // appear.
  Do("coin 600000");
  EXPECT_FALSE(World::FindAny("CostDefault"));
}

TEST_F(FamilyHall, TakesFiveDonationsADay) {
  int coins = core->family_active_->coin_;
  FamilyWareHouseSys::GetInstance()->Enter();
  for (int i = 0; i < 5; ++i) {
    Tap("CoinDonate_Coin/Button_Donate");
    TakeRewards();
  }
  // Each donation costs 5000 more than the one before: 5000 * 15 = 75000 in all, which leaves
  // 425000.
  EXPECT_EQ(core->player_->coin_, 500000 - 5000 * (1 + 2 + 3 + 4 + 5));
  EXPECT_EQ(core->player_->family_contrib_, 200);
  EXPECT_EQ(core->player_->family_pray_coin_, 10);
  EXPECT_EQ(core->family_active_->coin_, coins + 500);
  Tap("CoinDonate_Coin/Button_Donate");
  EXPECT_EQ(Said(), "本日の寄進回数を使い切りました");
  // The sixth touch brought only the message. The contribution stays at what five donations
  // earned.
  EXPECT_EQ(core->player_->family_contrib_, 200);

  double before = core->player_->coin_;
  Tap("Box0");
  TakeRewards();
  EXPECT_EQ(core->player_->coin_, before + 5000);
  Tap("Box0");
  EXPECT_EQ(Said(), "受け取り済みです");
  // The chest is asked for once more without the screen, and the server must not pay again.
  Do("familyDonateChest 0");
  EXPECT_EQ(core->player_->coin_, before + 5000);

  // The first one of the next day has the first price again, also on a screen that is still open.
  Do("date 2026-03-05 00:01");
  // The open screen needs a moment to notice the new day by itself. Nobody opens it again here.
  Wait(2);
  EXPECT_EQ(Text("CoinDonate_Coin/Label_Coin"), "5000");
  before = core->player_->coin_;
  Tap("CoinDonate_Coin/Button_Donate");
  TakeRewards();
  // A count that ran on would ask 5000 * 6 = 30000 for this donation.
  EXPECT_EQ(core->player_->coin_, before - 5000);
}

TEST_F(FamilyHall, WhoIsTooPoorIsToldSoAndPaysNothing) {
  // Four is less than the donation asks. The screen closes, and neither the purse nor the count of
  // donations may change.
  Do("money 4");
  FamilyWareHouseSys::GetInstance()->Enter();
  Tap("CoinDonate_Money/Button_Donate");
  Wait(0.2);
  EXPECT_FALSE(Shown("FamilyDonateSys"));
  EXPECT_EQ(core->player_->money_, 4);
  EXPECT_EQ(core->family_player_active_->donate_times_, 0);
}

TEST_F(FamilyHall, IsRaisedByThoseWhoMay) {
  // The checks below reckon in levels: 60000 coins are 10000 * 6, so the family stands at level 6.
  Do("familystock 60000 600");
  OpenBuildings();
  Tap("Button_LevelUp");
  EXPECT_EQ(Said(), "レベルを上げる権限がありません");
  // The command goes past the button, which shows that the right is checked on both sides.
  Do("familyLevUp 0");
  int level = core->family_data_->lev_;
  EXPECT_EQ(core->family_active_->coin_, 10000 * level) << "the server refuses it as well";

  Do("familypost 2");
  // The player may now raise buildings. The family's data is asked for again before the next
  // touch.
  Do("familyActiveData");
  Tap("Button_LevelUp");
  Tap("Dialog/Button_Submit");
  EXPECT_EQ(Text("Label_BuildNextLev"), Str("Lv.", level + 1));
  Tap("Sprite_BuildWinBg");
  // Raising the hall from level 6 costs 5000 * 6 = 30000, half of the stock.
  EXPECT_EQ(core->family_active_->coin_, 5000 * level);

  Tap("Button_WorkShop");
  Tap("WorkShopItem(Clone)/ItemIcon");
  Tap("WorkShopElementPanel/GetCoin");
  EXPECT_EQ(Text("WorkShopElementPanel/Label_Lev"), Str(level + 1));
  Tap("Sprite_BuildWinBg");
  // The workshop item has reached level 7, the family's own new level, and can't go beyond it.
  Tap("WorkShopElementPanel/NoGetCoin");
  EXPECT_EQ(Said(), "軍団のレベルを超えられません");
  Do("familyLevUp 5");
  EXPECT_FALSE(Shown("BuildUpParticle")) << "nothing was raised";
}

TEST_F(FamilyHall, GivesWhatWasPrayedForEvenToWhoGoes) {
  FamilyWareHouseSys::GetInstance()->Enter();
  // One donation earns the prayer coins that this test spends.
  Tap("CoinDonate_Coin/Button_Donate");
  TakeRewards();
  Tap("FamilyDonateSys/Button_Close");
  Do("familyEnterPray");
  PubMethod::ChangeSys(New<FamilyFeteSysPara>(true, false));
  When([&] { return Shown("Button_Fete"); });
  Wait(0.2);
  Tap("Button_Fete");
  Tap("Button_Fete");  // once is enough
  // The way back is shut until the prayer has ended, so its reward can't be missed.
  Tap("FamilyFeteSys/Button_Back");
  EXPECT_EQ(Said(), "祈りが終わるまでお待ちください");
  TakeRewards();
  EXPECT_EQ(core->player_->family_pray_coin_, 0);
  // The count is 4 after two quick touches, and below it must still be 4 after a touch without
  // coins.
  EXPECT_EQ(core->family_player_active_->pray_num, 4);

  Tap("Button_Fete");
  When([&] { return Shown("ItemGetFromDialog"); });  // nothing is left to pray with
  EXPECT_EQ(core->family_player_active_->pray_num, 4);
  // The dialog lists where to get more, and this entry has to lead back to the donations.
  Tap("Panel_GetPathList/Label_Info2");
  When([&] { return Shown("CoinDonate_Coin"); });
}

}  // namespace
