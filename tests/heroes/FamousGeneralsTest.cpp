// The famous generals: gifts, loyalty and titles.
#include "abi/HeroRecords.h"
#include "abi/PveRecords.h"
#include "game/heroes/generals/GeneralInitData.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/Heroes.h"
#include "tests/Play.h"

namespace {

class FamousGenerals : public Play {
 protected:
  FamousGenerals() {
    Do("level 30");
    Do("hero 1102 level 5");
    Do("own 30401 40");
  }
  void OpenGuanYu() {
    Open(ESubSys::General);
    Tap("group1/Team1/Sprite1");
    When([&] { return Shown("GeneralTeamPanel"); });
    Wait(0.5);
  }
  int Gifts() { return core->item_bag_->getItemCount(30401); }
};

TEST_F(FamousGenerals, GiftsLeadToATitleAndItsReward) {
  OpenGuanYu();
  int power = GameClient::getUnitZhanLi(1102);
  Hold("Btn_LowGift/icon", 1.5);
  EXPECT_EQ(Gifts(), 36);  // at once, after a second, and then five times a second
  while (Text("Btn_Addition/Label2") != "昇格") {
    Do("useGeneralItem 1102 30401");
    Wait(0.1);
  }
  int left = Gifts();
  Tap("Btn_LowGift/icon");
  EXPECT_EQ(Gifts(), left);
  Wait(1);
  Tap("Btn_Addition");
  When([&] { return Shown("RewardBoxDialog"); });
  EXPECT_EQ(GeneralInitData::StateOf(1102)->m_ucStage, 2);
  EXPECT_GT(GameClient::getUnitZhanLi(1102), power);
}

TEST_F(FamousGenerals, AllGiftsAtOnceLeadThroughSeveralTitles) {
  OpenGuanYu();
  Tap("Btn_OneKeyGive");
  EXPECT_EQ(Gifts(), 0);
  int title = GeneralInitData::StateOf(1102)->m_ucStage;
  EXPECT_GT(title, 1);
  When([&] { return Shown("RewardBoxDialog"); });  // that of the titles on the way
}

TEST_F(FamousGenerals, TheTeamsGoRound) {
  auto tables = GeneralInitData::GetInstance();
  int last = GeneralInitData::GetTeamCount();
  EXPECT_EQ(tables->GetDataByTeamChange(1, -1)->teamId, last);
  EXPECT_EQ(tables->GetDataByTeamChange(last, 1)->teamId, 1);
  EXPECT_FALSE(tables->GetDataByTeamChange(1, 2));
  EXPECT_EQ(tables->GetDataByTeamId(last + 1)->genrralId1, 0);
  EXPECT_EQ(GeneralInitData::IdOf(1993), 1990);
  EXPECT_EQ(GeneralInitData::IdOf(1994), 1994);
}

TEST_F(FamousGenerals, ACompleteTeamMakesTheArmyFaster) {
  auto tables = GeneralInitData::GetInstance();
  int before = tables->GetAllSpeed();
  Do("own 1103");
  EXPECT_EQ(tables->GetAllSpeed(), before);
  Do("own 1101");
  EXPECT_GT(tables->GetAllSpeed(), before);
}

}  // namespace
