// What the native library tells of the features: what of it the client keeps, and which events come of it.
#include "abi/AppearanceRecords.h"
#include "abi/CompetitionRecords.h"
#include "abi/FamilyRecords.h"
#include "abi/GrowthRecords.h"
#include "abi/HeroRecords.h"
#include "abi/SocialRecords.h"
#include "game/native/model/FashionBag.h"
#include "game/native/model/WarSoulBag.h"
#include "game/pvp/ConquerSystem.h"
#include "tests/NativeEvents.h"

using namespace GameClient;

namespace {

// Calls the callbacks as the native library would, and checks the events heard, the errors
// reported and the state that the core keeps. SetUp logs a player in and drops the events of that
// login, so a test hears only its own. TakeHeard and TakeError hand over what has gathered so far,
// which is why many tests ask after each step. Member and Friend build the records that several
// calls need.
class FeatureCallbacks : public NativeEvents {
 protected:
  void SetUp() override {
    NativeEvents::SetUp();
    me = Me();
    LogIn();
    TakeHeard();
  }
  static Ref<SFamilyPlayer_Pack> Member(std::int64_t player) {
    auto member = New<SFamilyPlayer_Pack>();
    member->player_id_ = player;
    member->family_id_ = 9;
    return member;
  }
  static Ref<SPlayerFriendInfo> Friend(const char* name, int online, int level) {
    auto info = New<SPlayerFriendInfo>();
    info->name_ = name;
    info->online_ = static_cast<std::uint8_t>(online);
    info->level_ = level;
    return info;
  }
  int me = 0;
};

// The parameter types are deduced from the callback itself, and each argument is the empty value
// of its type. So a callback with new parameters needs no change here.
template <class... Arguments>
void CallWithNothing(void (&callback)(int, Arguments...)) {
  callback(Me(), Arguments{}...);
}

}  // namespace

// Zeros, no records and no arrays: whatever that means to a callback, the client lives on.
TEST_F(FeatureCallbacks, NothingIsNoHarm) {
// The included list is turned into calls: AGENT lines vanish, and each CALLBACK line becomes a
// login and a call with nothing. The login comes before each one, so that a callback doesn't
// depend on what the one before it left.
#define AGENT(...)
#define CALLBACK(name, ...) \
  LogIn();                  \
  CallWithNothing(Raise::name);
#include "abi/callbacks.inc"
  // Ending and starting the client anew shows that the calls left nothing behind that prevents it.
  // The client's number is asked for again, because the old one belonged to the client that was
  // closed.
  core->closeGameClient();
  core->initGameClient();
  me = Me();
  LogIn();
  TakeHeard();
  // One ordinary call at the end proves that events still get through.
  Raise::handleCoinChange(me, 5);
  EXPECT_EQ(TakeHeard(), Heard{"HandleCoinChangeCmd 5"});
}

TEST_F(FeatureCallbacks, NullRecordsInListsMeanWhatTheCallbackSays) {
  auto one = Reward(1, 7, 5), other = Reward(2, 8, 6);
  std::string first = ToJson(one).String(), second = ToJson(other).String();
  struct Case {
    const char* what;
    std::function<void()> raise;
    Heard heard;
    bool fails = false;
  };
  // The same null means different things. handleRewards leaves it out and keeps what follows, and
  // raises no event if nothing remains; handleCdKeyRewards stops at it, so the second reward is
  // lost; handleUseGiftBox passes it on as null. A count of 11 with one record, or a count of 1
  // without an array, is an error and raises nothing.
  for (auto& test :
       std::vector<Case>{{"skipped",
                          [&] {
                            Raise::handleRewards(me, 4, {one, 0, other}, 3);
                          },
                          {"HandleRewardsCmd 4 [" + first + "," + second + "]"}},
                         {"none left",
                          [&] {
                            Raise::handleRewards(me, 4, {0, 0}, 2);
                          },
                          {}},
                         {"ends the list",
                          [&] {
                            Raise::handleCdKeyRewards(me, 3, {one, 0, other});
                          },
                          {"handleCdKeyRewards [" + first + "]"}},
                         {"kept",
                          [&] {
                            Raise::handleUseGiftBox(me, 2, {one, 0});
                          },
                          {"handleUseGiftBox [" + first + ",null]"}},
                         {"too many", [&] { Raise::handleSignActReward(me, 11, {one}); }, {}, true},
                         {"no array", [&] { Raise::handleSignActReward(me, 1, nullptr); }, {}, true}}) {
    test.raise();
    // Events and errors are taken in each round, so none is counted for the next case.
    EXPECT_EQ(TakeHeard(), test.heard) << test.what;
    EXPECT_EQ(TakeError(), test.fails) << test.what;
  }
}

TEST_F(FeatureCallbacks, FashionsArriveInPieces) {
  auto info = New<SFashionBaseInfo>();
  info->id_ = 31;
  info->state_ = 1;
  Raise::handleAddFashion(me, 0);
  EXPECT_EQ(TakeHeard(), Heard{});
  // A fashion is put together in order: its base record, then its skills, then the call that adds
  // it to a list begun before.
  Raise::handleBeginAcceptPlayerFashion(me, info);
  Raise::handleFashionPropsAddOneSkill(me, 1, 5, 600, 2, 0);
  Raise::handleAddFashion(me, 1);  // into a list that was never begun
  EXPECT_TRUE(TakeError());
  // Once the list is begun, the same call succeeds with the fashion from above: the failed attempt
  // didn't lose it.
  Raise::handleBeginAcceptPlayerFashionArray(me);
  Raise::handleAddFashion(me, 1);
  Raise::handleAddFashionArray(me);
  EXPECT_EQ(TakeHeard(), (Heard{"HandleAddFashionCmd 31", "HandleAddFashionArrayCmd [31]"}));
  // Skill 600 was sent for place 5 before the fashion was added, and is found under that key.
  EXPECT_EQ(core->Fashion_bag_->getPlayerFashion(31)->add_one_skill_[5]->skill_id_, 600);

  Raise::handleEquipFashion(me, 1, 0, 31, 0, 0);
  EXPECT_EQ(core->player_->player_fashion_id_, 31);
  // Dragged to index 2, the fashion is no longer the one worn, so the player falls back to the
  // default one.
  Raise::handleDragEquipApperance(me, 0, 1, 1, 2);
  EXPECT_EQ(core->player_->player_fashion_id_, core->player_->player_defualt_fashion_id_);
  EXPECT_EQ(core->Fashion_bag_->getEquipFashionByIndex(2)->id_, 31);
}

TEST_F(FeatureCallbacks, FriendsAreSorted) {
  // Who is online comes first, and among those the higher level: 8 before 3, while level 90 is
  // last because it is away. The null record adds no friend and raises no event, so four calls
  // make three events.
  Raise::handleAddFriendInfo(me, Friend("low", 1, 3));
  Raise::handleAddFriendInfo(me, Friend("away", 0, 90));
  Raise::handleAddFriendInfo(me, Friend("high", 1, 8));
  Raise::handleAddFriendInfo(me, 0);
  Text names = "";
  for (auto one : core->friend_sys_->friends_) names = Str(names, one->name_, " ");
  EXPECT_EQ(names, "high low away ");
  EXPECT_EQ(TakeHeard().size(), 3u);
}

TEST_F(FeatureCallbacks, OneAccountsRewardsAreNotTheNexts) {
  int told = 0;
  // Keeps the size of the map that the event carries, which is what tell returns.
  m_listener->onEvent = [&](auto& data) { told = data->template Get<Map<int, int>>(0).Count(); };
  auto tell = [&](int index) {
    Raise::handleBeginVipWelfareDataStatus(me, 1);
    Raise::handleVipWelfareDataStatus(me, index, 1);
    Raise::handleEndVipWelfareDataStatus(me);
    return told;
  };
  core->account_name_ = "first";
  EXPECT_EQ(tell(1), 1);
  // A new beginning doesn't empty the map for the same account: index 1 is still there when 2
  // arrives.
  EXPECT_EQ(tell(2), 2);
  core->account_name_ = "second";
  // Had the first account's entries stayed, the map would hold 1 and 2 and the count would be 2.
  EXPECT_EQ(tell(2), 1);
}

TEST_F(FeatureCallbacks, WhoIsDismissedHasNoFamily) {
  auto family = New<SFamily_FamilyInfo_Pack>();
  family->family_id_ = 9;
  // The player's own record comes first: it makes 77 the one whom the dismissal below has to
  // recognize in its list.
  Raise::handleFamilyPlayerInfoRsp(me, 0, 1, Member(77), 0);
  Raise::handleFamilyFamilyInfoRsp(me, 0, family, 0);
  ASSERT_TRUE(core->family_data_);
  Raise::handleFamilyDismissMembersRsp(me, 1, 2, {std::int64_t{5}, std::int64_t{77}});
  EXPECT_FALSE(core->family_data_);
  EXPECT_EQ(core->family_data_old_->family_id_, 9);
  EXPECT_EQ(core->family_player_->family_id_, 0);
  // Three invitations are kept at most. The fourth pushes out the oldest, so the queue then begins
  // with player 2.
  for (int i = 1; i <= 4; ++i) Raise::handleFamilyInviteJoinRequest(me, Member(i), family);
  EXPECT_EQ(core->family_invite_queue_.Count(), 3);
  EXPECT_EQ(core->family_invite_queue_.Peek()->inviter_->player_id_, 2);
}

TEST_F(FeatureCallbacks, TheTournamentsStateIsKept) {
  auto tournament = core->conquer_system_;
  auto item = New<SConquerShopInfo>();
  item->item_sid_ = 4;
  Raise::handleConquerJoin(me, 3, 2, 50);
  Raise::handleConquerBeginStage(me, 4);
  Raise::handleConquerEndStage(me, 3);
  Raise::handleConquerShopInfo(me, 1, 1, {item});
  Raise::handleConquerSyncInfo(me, 0, 0, 12);
  auto heard = TakeHeard();
  // Five calls, but only three events: the state below has to be looked up in the tournament
  // itself.
  ASSERT_EQ(heard.size(), 3u);
  EXPECT_EQ(heard[0], "handleConquerJoin 3");
  EXPECT_EQ(heard[1], "handleConquerBeginElim");
  EXPECT_TRUE(tournament->self_joined_);
  EXPECT_EQ(tournament->getStage(), EConquerStage_Elimination);
  EXPECT_EQ(tournament->shop_infos_[0]->item_sid_, 4);
  EXPECT_EQ(tournament->rank_info_->sort_index, 12);
  // The two numbers lie 4,000,000,000 apart, more than an int can hold, and the call must end in
  // an error.
  Raise::handleConquerLogInfo(me, -2'000'000'000, 2'000'000'000, {});
  EXPECT_TRUE(TakeError());
}

TEST_F(FeatureCallbacks, SettingsComeFromTheClientsOwnFiles) {
  // Names that lead out of the folder, contain a separator or are empty are refused, each with an
  // error and without an event. A plain file name is accepted.
  for (auto file : {"../settings", "/etc/settings", "a\\b", ""}) {
    Raise::handleCommerceConfigHotUpdate(me, file, {std::uint8_t{1}}, 1);
    EXPECT_TRUE(TakeError()) << file;
  }
  EXPECT_EQ(TakeHeard(), Heard{});
  Raise::handleCommerceConfigHotUpdate(me, "settings.json", {std::uint8_t{1}}, 1);
  EXPECT_EQ(TakeHeard().size(), 1u);
}
