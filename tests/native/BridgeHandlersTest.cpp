// The events of the native library that do more than tell.
#include "abi/CompetitionRecords.h"
#include "abi/FamilyRecords.h"
#include "abi/SocialRecords.h"
#include "engine/play/Player.h"
#include "game/activities/discounts/PlayerDailyDiscountStatus.h"
#include "game/activities/lots/GrouponSysMrg.h"
#include "game/config/PreserveSetting.h"
#include "game/core/VNDataMgr.h"
#include "game/native/config/ClientData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/native/events/FamilyEvents.h"
#include "game/native/events/LotteryEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/events/RechargeEvents.h"
#include "game/pvp/mines/PlayerMineInfoData.h"
#include "game/ui/PublicDialogSys.h"
#include "tests/native/NativeEvents.h"

using namespace GameClient;
using namespace ServerEvents;

namespace {

// Calls the client's event handlers directly and checks what they do besides raising an event:
// they change settings and records, open a dialog or show a toast. The base fixture collects the
// raised events for TakeHeard, which also clears them, and SetUp then loads the configuration from
// which tests read values such as the level cap. The see member looks at what is on the screen.
struct BridgeHandlers : NativeEvents {
  void SetUp() override {
    NativeEvents::SetUp();
    startLoadConfig();
  }
  Player see;
};

}  // namespace

TEST_F(BridgeHandlers, LevelCapIsToldOnce) {
  LogIn();
  int cap = static_cast<int>(getGlobalVar("GV_PlayerMaxOpenLevel"));
  auto settings = PreserveSetting::GetInstance();
  // Sets the level first, since the handler is given no level and takes it from the player. The
  // dialog is hidden afterwards, so that an old one does not count as shown in the next step.
  auto isTold = [&](int level) {
    core->player_->player_level_ = level;
    HandlePlayerExpChangeCmd(5);
    bool shown = see.Shown("TextDialogOfPublic");
    PublicDialogSys::GetInstance()->HideTextDialog();
    return shown;
  };
  EXPECT_FALSE(isTold(cap - 1));
  EXPECT_TRUE(isTold(cap));
  EXPECT_EQ(settings->IMaxLvExp_LV, cap);
  // The steps depend on each other through the stored settings: once the cap has been told, a
  // higher level stays silent, and a level below the cap leaves BAttainMaxLvExp false, so that
  // reaching the cap is told again.
  EXPECT_FALSE(isTold(cap + 1));
  EXPECT_FALSE(isTold(cap - 1)) << "the cap was raised";
  EXPECT_FALSE(settings->BAttainMaxLvExp);
  EXPECT_TRUE(isTold(cap));
  // One event for each of the five handler calls, with or without a dialog.
  EXPECT_EQ(TakeHeard().size(), 5u);
}

TEST_F(BridgeHandlers, ActivitiesShareMessages) {
  auto items = List<Ref<SActivityReward>>::New();
  handleCompetitiveActivityInfo(31, 1, 2, items);
  handleCompetitiveActivityInfo(45, 1, 2, items);
  handleRechargeActInfo(48, 1, 2, items);
  handleSpurtInfo(44, 1, 2, items);
  handleCommerceConfigFileHotUpdate("gift.csv", {3, 3});
  handleCommerceConfigFileHotUpdate("gift.csv", nullptr);
  handleSendGroupPuchase(1, 7);
  Heard heard = TakeHeard();
  // Seven calls give five events. The calls with 31 and 45 yield one event between them, as the
  // next one already carries 48.
  ASSERT_EQ(heard.size(), 5u);
  EXPECT_EQ(heard[0], "HandleSportsGiftStatusCmd 1 2 []");
  EXPECT_EQ(heard[1], "handle_CE_ChargeInfo 48 1 2 []");
  // The hot update reads the same with a list and with null.
  EXPECT_EQ(heard[2], heard[3]);
  EXPECT_EQ(heard[4], "handleGrouponSimpleInfo 1 7");
  EXPECT_EQ(GrouponSysMrg::GetInstance()->groupID, 7);

  HandleDailyDiscountTotalStatusCmd(1, 2, 3, 4, 5, 6, 7);
  auto status = core->GetDataMgr()->m_playerDailyDiscountStatus;
  // The second call must fill the record that is already there, so that whoever holds it sees the
  // change: the first number, now 0, closes it and the last raises m_vipCount from 7 to 8.
  HandleDailyDiscountTotalStatusCmd(0, 2, 3, 4, 5, 6, 8);
  EXPECT_EQ(core->GetDataMgr()->m_playerDailyDiscountStatus, status);
  EXPECT_FALSE(status->m_open);
  EXPECT_EQ(status->m_vipCount, 8);
}

TEST_F(BridgeHandlers, FamilyChangesItsLeader) {
  EXPECT_THROW(HandleFamilyCoinChangeCmd(1, 2, 3), Error) << "no family";
  auto me = core->family_player_ = New<SFamilyPlayer_Pack>();
  me->player_id_ = 5;
  HandleFamilyCoinChangeCmd(7, 8, 9);
  EXPECT_EQ(me->family_contrib_weekly_, 8);
  // The weekly contribution is stored without an event.
  EXPECT_EQ(TakeHeard(), Heard{});
  struct {
    // The player is 5 and the rank carries over from row to row. Others changing places leaves it
    // at 0, becoming leader makes it 1, handing over makes it 5, and in a change from 5 to 5 the
    // loss of the lead wins.
    int from, to, rank;
  } changes[] = {{3, 4, 0}, {3, 5, 1}, {5, 4, 5}, {5, 5, 5}};
  for (auto [from, to, rank] : changes) {
    handleFamilyLeaderChangeRsp(0, from, to);
    EXPECT_EQ(me->rank_, rank) << from << " to " << to;
  }
  // With 0 as its first number this call would set rank 1. The refusal leaves the rank alone but
  // still raises the fifth event.
  handleFamilyLeaderChangeRsp(8, 4, 5);
  EXPECT_EQ(me->rank_, 5) << "it was refused";
  EXPECT_EQ(TakeHeard().size(), 5u);
}

TEST_F(BridgeHandlers, MinersLookAsTheyAre) {
  Ref<PlayerMineInfoData> told;
  // Keeps the first argument of the latest event. It is not cleared between the calls, so each
  // check looks for a value that the call before did not leave.
  m_listener->onEvent = [&](auto& data) { told = data->template Get<Ref<PlayerMineInfoData>>(0); };
  auto miner = New<SMineMiner_Pack>();
  handleSearchMinersRspCmd(1, miner, nullptr);
  EXPECT_FALSE(told) << "nobody is there";
  // The id is 4294967301. Its low 32 bits give the 5 in m_playerID, while m_dbPlayerID keeps the
  // whole number.
  miner->p_id_ = (std::int64_t(1) << 32) + 5;
  miner->lev_ = 30;
  miner->wingId_ = 9;
  miner->pos_ = 4;
  miner->playerName_ = "甘寧";
  handleSearchMinersRspCmd(1, miner, nullptr);
  EXPECT_EQ(told->m_playerID, 5);
  EXPECT_EQ(told->m_dbPlayerID, miner->p_id_);
  EXPECT_EQ(told->wingId, 9);
  EXPECT_EQ(told->minePos, 4);
  handleSearchMinersRspCmd(0, miner, nullptr);
  EXPECT_EQ(told->wingId, 0) << "the player looks as in the lobby, where there is none yet";
  // The level decides whether the place is taken: the miner still has his id and position 4, yet
  // both come out blank.
  miner->lev_ = 0;
  handleSearchMinersRspCmd(0, miner, nullptr);
  EXPECT_EQ(told->minePos, -1);
  EXPECT_EQ(told->m_dbPlayerID, 0);
}

TEST_F(BridgeHandlers, SomeAnswersAreToasts) {
  HandleConnectFailCmd();
  EXPECT_EQ(see.Text("FlashDialog/Label_Content"), TI18N::GetLang(10457));
  handleMineBeginRobRspCmd(1, 0);
  EXPECT_EQ(see.Text("FlashDialog/Label_Content"), TI18N::GetLang(10459));
  handleMineRobTargetFreshRspCmd(1, nullptr, nullptr);
  EXPECT_EQ(see.Text("FlashDialog/Label_Content"), TI18N::GetLang(10460));
  // Neither the code 2 here nor the 1 given to the switch below may raise an event.
  handleMineRobTargetFreshRspCmd(2, nullptr, nullptr);
  handleRQModifySwitchRsp(1);
  EXPECT_EQ(TakeHeard(), Heard{});
  handleMineRobTargetFreshRspCmd(0, nullptr, nullptr);
  EXPECT_TRUE(TakeHeard()[0].starts_with("HandleFreshMineRobPlayerResourceCmd 0 "));
  handleRQModifySwitchRsp(0);
  // A negative result is passed on as it is.
  handleProtocolResponseCmd("useItem", -1);
  EXPECT_EQ(TakeHeard(), (Heard{"handleRQModifySwitchRsp", "handleProtocolResponseCmd useItem -1"}));
}
