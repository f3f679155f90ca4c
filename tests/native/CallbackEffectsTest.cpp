// Callbacks that do more than tell.
#include "abi/CompetitionRecords.h"
#include "abi/FamilyRecords.h"
#include "abi/SocialRecords.h"
#include "engine/play/Player.h"
#include "game/activities/discounts/PlayerDailyDiscountStatus.h"
#include "game/config/PreserveSetting.h"
#include "game/core/VNDataMgr.h"
#include "game/native/callbacks/Receivers.h"
#include "game/native/config/ClientData.h"
#include "game/pvp/mines/PlayerMineInfoData.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "tests/native/NativeEvents.h"

using namespace GameClient;
using namespace GameClientAdapter;

namespace {

// Calls the receivers behind the native callbacks directly and checks the lasting effects: stored
// settings, a dialog, changed records and toasts. SetUp loads the configuration after the base
// fixture is ready. The tests then go from call to call on one client, so that earlier steps set
// the state that later ones rely on, and TakeHeard hands over the events raised since it was last
// asked.
struct CallbackEffects : NativeEvents {
  void SetUp() override {
    NativeEvents::SetUp();
    startLoadConfig();
  }
  Player see;
};

}  // namespace

TEST_F(CallbackEffects, LevelCapIsToldOnce) {
  LogIn();
  int cap = static_cast<int>(getGlobalVar("GV_PlayerMaxOpenLevel"));
  auto settings = PreserveSetting::GetInstance();
  // Puts the player at a level, reports 5 experience and says whether the dialog came up. Hiding
  // it at the end keeps the answers of two steps apart.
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
  EXPECT_FALSE(isTold(cap + 1));
  // This step must stand between the two that expect the dialog: falling below the stored cap is
  // what allows it to be told a second time.
  EXPECT_FALSE(isTold(cap - 1)) << "the cap was raised";
  EXPECT_FALSE(settings->BAttainMaxLvExp);
  EXPECT_TRUE(isTold(cap));
  EXPECT_EQ(TakeHeard().size(), 5u);
}

TEST_F(CallbackEffects, ActivitiesKeepTheirState) {
  // The last argument counts the list, so null goes with 0. Both calls must raise the same event
  // text.
  handleCommerceConfigHotUpdate("gift.csv", {3, 3}, 2);
  handleCommerceConfigHotUpdate("gift.csv", nullptr, 0);
  Heard heard = TakeHeard();
  ASSERT_EQ(heard.size(), 2u);
  EXPECT_EQ(heard[0], heard[1]);

  HandleDailyDiscountTotalStatusCmd(1, 2, 3, 4, 5, 6, 7);
  // Taken before the second call, to show that the same object is updated rather than replaced.
  auto status = core->GetDataMgr()->m_playerDailyDiscountStatus;
  HandleDailyDiscountTotalStatusCmd(0, 2, 3, 4, 5, 6, 8);
  EXPECT_EQ(core->GetDataMgr()->m_playerDailyDiscountStatus, status);
  EXPECT_FALSE(status->m_open);
  EXPECT_EQ(status->m_vipCount, 8);
}

TEST_F(CallbackEffects, FamilyChangesItsLeader) {
  // With a player in place, the error below can be put down to the missing family.
  core->player_ = New<SUserPlayer>();
  EXPECT_THROW(HandleFamilyCoinChangeCmd(1, 2, 3), Error) << "no family";
  auto me = core->family_player_ = New<SFamilyPlayer_Pack>();
  me->player_id_ = 5;
  HandleFamilyCoinChangeCmd(7, 8, 9);
  EXPECT_EQ(me->family_contrib_weekly_, 8);
  EXPECT_EQ(TakeHeard(), Heard{});
  struct {
    // Rows run in order on one record of player 5. The second makes him leader with rank 1, the
    // third takes that away and leaves 5, and the last shows that the same player on both sides
    // ends with 5 as well.
    int from, to, rank;
  } changes[] = {{3, 4, 0}, {3, 5, 1}, {5, 4, 5}, {5, 5, 5}};
  for (auto [from, to, rank] : changes) {
    handleFamilyLeaderChangeRsp(0, from, to);
    EXPECT_EQ(me->rank_, rank) << from << " to " << to;
  }
  // A result other than 0 means that nothing changed, even though the player is named as the new
  // leader.
  handleFamilyLeaderChangeRsp(8, 4, 5);
  EXPECT_EQ(me->rank_, 5) << "it was refused";
}

TEST_F(CallbackEffects, MinersLookAsTheyAre) {
  Ref<PlayerMineInfoData> told;
  m_listener->onEvent = [&](auto& data) { told = data->template Get<Ref<PlayerMineInfoData>>(0); };
  auto miner = New<SMineMiner_Pack>();
  // An empty list rather than null, for a miner who brings no cards.
  const Records<SCardDisplayInfo> nobody(List<Address>::New());
  handleSearchMinersRspCmd(1, miner, nobody);
  EXPECT_FALSE(told) << "nobody is there";
  // The value is 2 to the power of 32, plus 5, so a cut to 32 bits shows up as 5 while the whole
  // id must survive beside it.
  miner->p_id_ = (std::int64_t(1) << 32) + 5;
  miner->lev_ = 30;
  miner->wingId_ = 9;
  miner->pos_ = 4;
  miner->playerName_ = "甘寧";
  handleSearchMinersRspCmd(1, miner, nobody);
  EXPECT_EQ(told->m_playerID, 5);
  EXPECT_EQ(told->m_dbPlayerID, miner->p_id_);
  EXPECT_EQ(told->wingId, 9);
  EXPECT_EQ(told->minePos, 4);
  // With 0 as the first argument the looks come from the player, not from the miner, whose wing is
  // still 9.
  handleSearchMinersRspCmd(0, miner, nobody);
  EXPECT_EQ(told->wingId, 0) << "the player looks as in the lobby, where there is none yet";
  // Level 0 marks an empty place, whatever id and position the record still holds.
  miner->lev_ = 0;
  handleSearchMinersRspCmd(0, miner, nobody);
  EXPECT_EQ(told->minePos, -1);
  EXPECT_EQ(told->m_dbPlayerID, 0);
}

TEST_F(CallbackEffects, SomeAnswersAreToasts) {
  const Records<SCardDisplayInfo> nobody(List<Address>::New());
  handleMineBeginRobRspCmd(1, 0);
  EXPECT_EQ(see.Text("FlashDialog/Label_Content"), TI18N::GetLang(10459));
  handleMineRobTargetFreshRspCmd(1, nullptr, nobody);
  EXPECT_EQ(see.Text("FlashDialog/Label_Content"), TI18N::GetLang(10460));
  // The codes 2 and 1 here are failures, so the list of events stays empty until the calls with 0
  // follow.
  handleMineRobTargetFreshRspCmd(2, nullptr, nobody);
  handleRQModifySwitchRsp(1);
  EXPECT_EQ(TakeHeard(), Heard{});
  handleMineRobTargetFreshRspCmd(0, nullptr, nobody);
  EXPECT_TRUE(TakeHeard()[0].starts_with("HandleFreshMineRobPlayerResourceCmd 0 "));
  handleRQModifySwitchRsp(0);
  EXPECT_EQ(TakeHeard(), Heard{"handleRQModifySwitchRsp"});
}
