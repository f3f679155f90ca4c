// The client's own model, as the offline game fills it.
#include "abi/ClientEnums.h"
#include "abi/HeroRecords.h"
#include "game/native/GameClientAdapter.h"
#include "game/native/model/BattleUnits.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameClientUnit.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/MailBag.h"
#include "tests/native/NativeEvents.h"

using namespace GameClient;

namespace {

// Checks that the client's own model follows the offline game. SetUp loads the configuration to
// its end, logs in and creates a player, so each test starts from the same account. Say sends one
// command, runs one gameUpdate and returns just the events of that pass, while the tests read the
// resulting state from core. Errors collected in the meantime fail the test in TearDown.
class OfflineClient : public NativeEvents {
 protected:
  void SetUp() override {
    NativeEvents::SetUp();
    startLoadConfig();
    while (load_file_index_ >= 0) GameClientAdapter::gameUpdate();
    auto login = New<SPlayerLoginData>();
    login->SetValueStr(ELoginDataType_OpenID, "liu");
    core->client_mode_ = EClientMode_Online;
    core->tloginPlayer(login, 1);
    Say("requestUserData");
    Say("createPlayer 玄徳 1");
    Say("lessons off");
  }
  void TearDown() override { EXPECT_EQ(errors, Heard()); }

  Heard Say(const ::Text& command) {
    // Drops what earlier passes raised; otherwise the result would mix their events with those of
    // this command.
    TakeHeard();
    setCommand(command);
    GameClientAdapter::gameUpdate();
    return TakeHeard();
  }
};

}  // namespace

TEST_F(OfflineClient, KnowsWhatThePlayerHas) {
  EXPECT_EQ(core->player_->playerName_, "玄徳");
  EXPECT_EQ(core->card_bag_->GetActivedCards().Count(), 4);
  Ref<GameCard> leader = core->card_bag_->getGameCard(1990);
  ASSERT_TRUE(leader);
  EXPECT_EQ(leader->official_rank_skill_.Count(), 5);
  EXPECT_EQ(leader->equips_.Count(), 6);
  EXPECT_EQ(core->item_bag_->getItemCount(30024), 1);
  EXPECT_GE(core->quests_.Count(), 15);

  Say("useItem 30024 1");
  Say("hero 1990 level 15 star 4 rank 3");
  EXPECT_EQ(core->item_bag_->getItemCount(30024), 0);
  EXPECT_EQ(core->item_bag_->getItemCount(30013), 10);
  EXPECT_EQ(core->player_->coin_, 20000);
  // leader was fetched before the commands, so these lines also hold that the model updates the
  // card in place and doesn't replace it.
  EXPECT_EQ(leader->game_card_->card_level_, 15);
  EXPECT_EQ(leader->game_card_->card_star_level_, 4);
  EXPECT_EQ(leader->game_card_->card_official_rank_, 3);
}

TEST_F(OfflineClient, SeesABattleToItsEnd) {
  Say("requestScene 1");
  Say("requestNode 1");
  doDelayUnitMsg();
  for (auto [id, unit] : core->client_units_) createUnitOK(id);
  EXPECT_EQ(core->client_units_.Count(), 6);
  Say("autoFight 1");
  Say("start");
  bool isOver = false;
  // At most 30 * 300 = 9000 frames, so a battle that never ends fails the assertion below and
  // doesn't hang the run.
  for (int frame = 0; frame < 30 * 300 && !isOver; ++frame) {
    World::Frame();
    GameClientAdapter::gameUpdate();
    for (auto& event : TakeHeard()) isOver |= event.starts_with("HandleFieldResultsCmd");
  }
  ASSERT_TRUE(isOver);
  EXPECT_GT(core->player_->coin_, 0);
  requestCloseField();
  EXPECT_EQ(TakeHeard(), Heard{"HandleFieldCloseCmd"});
}

TEST_F(OfflineClient, HearsInTheNextPassWhatItAsksWithinAnAnswer) {
  // The unary plus turns the lambda into a function pointer, so that both ways of asking have one
  // type in the list.
  for (auto ask : {+[] { GameClientAdapter::answerAtOnce(); }, &GameClientAdapter::gameUpdate}) {
    m_listener->onEvent = [&](auto&) {
      m_listener->onEvent = nullptr;
      setCommand("coin 7");
      ask();
    };
    // "coin 7" is set while "coin 5" is being answered, yet the model still shows 5 when Say
    // returns. The next gameUpdate brings the 7.
    Say("coin 5");
    EXPECT_EQ(core->player_->coin_, 5);
    GameClientAdapter::gameUpdate();
    EXPECT_EQ(core->player_->coin_, 7);
  }
}
