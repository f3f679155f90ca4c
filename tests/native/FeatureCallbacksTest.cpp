// What the native library tells of the features: what of it the client keeps, and which events come of it.
#include "abi/AppearanceRecords.h"
#include "abi/CompetitionEnums.h"
#include "abi/CompetitionRecords.h"
#include "abi/FamilyRecords.h"
#include "abi/GrowthRecords.h"
#include "abi/HeroRecords.h"
#include "abi/LotteryRecords.h"
#include "abi/MinigameRecords.h"
#include "abi/PveRecords.h"
#include "abi/SocialRecords.h"
#include "clientdll/Raise.h"
#include "clientdll/raise/Activity.h"
#include "clientdll/raise/Appearance.h"
#include "clientdll/raise/Arrays.h"
#include "clientdll/raise/Competition.h"
#include "clientdll/raise/Conquer.h"
#include "clientdll/raise/Family.h"
#include "clientdll/raise/Fashion.h"
#include "clientdll/raise/Friends.h"
#include "clientdll/raise/Items.h"
#include "clientdll/raise/Login.h"
#include "clientdll/raise/Mine.h"
#include "clientdll/raise/Player.h"
#include "clientdll/raise/Runes.h"
#include "clientdll/raise/Team.h"
#include "clientdll/raise/WarSouls.h"
#include "clientdll/raise/Welfare.h"
#include "game/native/model/FashionBag.h"
#include "game/native/model/PetBag.h"
#include "game/native/model/Player.h"
#include "game/native/model/RuneBag.h"
#include "game/native/model/WarSoulBag.h"
#include "game/pvp/tournament/ConquerSystem.h"
#include "game/social/chat/ChatSystem.h"
#include "tests/native/NativeEvents.h"

using namespace GameClient;

namespace {

// Calls the client's native callbacks one after another and checks both what they leave in core
// and which events the listener hears. A test usually hands its calls to Play or Fail as rows of a
// name, a call and the events expected of it; Told looks into the latest event, and TakeHeard
// empties the record of them. State in core lasts from one call to the next within a test, so rows
// and statements depend on those before them, and moving one can change what a later check finds.
class FeatureCallbacks : public NativeEvents {
 protected:
  // The base is set up before its helpers are used. Logging in comes before the last TakeHeard, so
  // that whatever it makes the listener hear isn't counted among a test's own events.
  void SetUp() override {
    NativeEvents::SetUp();
    me = Me();
    LogIn();
    TakeHeard();
  }
  // Family 9 is also the id the tests give to the player's own family, so a member made here
  // belongs to it.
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
  using Rewards = List<Ref<PlayerReward>>;

  int me = 0;
  Ref<PlayerReward> one = Reward(1, 7, 5), other = Reward(2, 8, 6);
  // Events print rewards as JSON, so expected lines are put together from these two texts. Members
  // are initialized in the order they are declared: one and other have to stand before them.
  std::string first = ToJson(one).String(), second = ToJson(other).String();
};

// Creates a record and lets the caller's function fill it in place, so that a filled record can be
// written as a single argument. T is named by the caller and Set is deduced.
template <class T, class Set>
Ref<T> Make(Set set) {
  auto record = New<T>();
  set(*record);
  return record;
}

}  // namespace

// The callbacks don't agree on a null inside a list: it may be skipped, end the list, stay in it
// as null or make the call fail. The rows pin down which callback does what, so the reading of one
// can't simply be reused for another.
TEST_F(FeatureCallbacks, NullRecordsInListsMeanWhatTheCallbackSays) {
  std::vector<Ref<PlayerReward>> many(150, one);
  Play({{"skipped",
         [&] {
           Raise::handleRewards(me, 4, {one, 0, other}, 3);
         },
         {"HandleRewardsCmd 4 [" + first + "," + second + "]"}},
        {"none left",
         [&] {
           // When skipping leaves nothing, no event is sent at all, not one with an empty list.
           Raise::handleRewards(me, 4, {0, 0}, 2);
         },
         {}},
        {"ends the list",
         [&] {
           // Here the reward after the null is lost as well: the same three entries give two
           // rewards above and one here.
           Raise::handleCdKeyRewards(me, 3, {one, 0, other});
         },
         {"handleCdKeyRewards [" + first + "]"}},
        {"kept",
         [&] {
           Raise::handleUseGiftBox(me, 2, {one, 0});
         },
         {"handleUseGiftBox [" + first + ",null]"}}});
  // The count says 200 but the array has 150 entries; the list that is told has 150.
  Raise::handleCardRebornRewards(me, 1101, 200, many);
  EXPECT_EQ(Told<Rewards>(1).Count(), 150);
  TakeHeard();
  Fail({{"too many", [&] { Raise::handleSignActReward(me, 11, {one}); }, {}},
        {"no array", [&] { Raise::handleSignActReward(me, 1, nullptr); }, {}},
        {"none",
         [&] {
           // The second of two rewards is null, and for this callback that is a failure: the good
           // first reward isn't told either.
           Raise::handleGeneralStoryOpenChest(me, 0, "", 1, 2, {one, 0});
         },
         {}}});
}

// A fashion is begun, given its properties and then added; a list of fashions is begun and closed
// around such additions. The calls carry no reference to each other, so their order alone says
// what belongs together.
TEST_F(FeatureCallbacks, FashionsArriveInPieces) {
  auto info = New<SFashionBaseInfo>();
  info->id_ = 31;
  info->state_ = 1;
  // No fashion has begun yet, so there is nothing to add and nothing is told.
  Raise::handleAddFashion(me, 0);
  EXPECT_EQ(TakeHeard(), Heard{});
  Raise::handleBeginAcceptPlayerFashion(me, info);
  Raise::handleFashionPropsAddOneSkill(me, 1, 5, 600, 2, 0);
  Raise::handleAddFashion(me, 1);  // into a list that was never begun
  EXPECT_TRUE(TakeError());
  Raise::handleBeginAcceptPlayerFashionArray(me);
  // The fashion isn't begun again: the one from the failed addition is still waiting and now gets
  // into the list, as the [31] below shows.
  Raise::handleAddFashion(me, 1);
  Raise::handleAddFashionArray(me);
  // Two additions were tried, yet fashion 31 is told once by itself and once in the list.
  EXPECT_EQ(TakeHeard(), (Heard{"HandleAddFashionCmd 31", "HandleAddFashionArrayCmd [31]"}));
  // The bag finds the fashion by its id, 31, and the skill by the number given with it, 5.
  EXPECT_EQ(core->Fashion_bag_->getPlayerFashion(31)->add_one_skill_[5]->skill_id_, 600);

  Raise::handleEquipFashion(me, 1, 0, 31, 0, 0);
  EXPECT_EQ(core->player_->player_fashion_id_, 31);
  // Dragging puts fashion 31 at index 2. The player no longer wears it and falls back to the
  // default fashion.
  Raise::handleDragEquipApperance(me, 0, 1, 1, 2);
  EXPECT_EQ(core->player_->player_fashion_id_, core->player_->player_defualt_fashion_id_);
  EXPECT_EQ(core->Fashion_bag_->getEquipFashionByIndex(2)->id_, 31);
}

// Those online come before those who are away, and among those online the higher level comes
// first: 8, then 3, then the absent friend despite level 90. They are added in another order, so
// arrival can't explain the result.
TEST_F(FeatureCallbacks, FriendsAreSorted) {
  Raise::handleAddFriendInfo(me, Friend("low", 1, 3));
  Raise::handleAddFriendInfo(me, Friend("away", 0, 90));
  Raise::handleAddFriendInfo(me, Friend("high", 1, 8));
  // A null friend is neither listed nor told, which is why three events are expected from four
  // calls.
  Raise::handleAddFriendInfo(me, 0);
  Text names = "";
  // This one is the friend of the loop and hides the fixture's reward of the same name. A space
  // follows every name, hence the one at the end of the expected text.
  for (auto one : core->friend_sys_->friends_) names = Str(names, one->name_, " ");
  EXPECT_EQ(names, "high low away ");
  EXPECT_EQ(TakeHeard().size(), 3u);
}

TEST_F(FeatureCallbacks, OneAccountsRewardsAreNotTheNexts) {
  int told = 0;
  // The map is counted while the event is being told, since later calls may change it. Any event
  // heard while this hook is set is read as carrying such a map first. The word template is needed
  // because the type of data is generic.
  m_listener->onEvent = [&](auto& data) { told = data->template Get<Map<int, int>>(0).Count(); };
  // Runs a whole round of begin, one entry and end, and returns the count heard last.
  auto tell = [&](int index) {
    Raise::handleBeginVipWelfareDataStatus(me, 1);
    Raise::handleVipWelfareDataStatus(me, index, 1);
    Raise::handleEndVipWelfareDataStatus(me);
    return told;
  };
  core->account_name_ = "first";
  EXPECT_EQ(tell(1), 1);
  // Beginning again for the same account keeps what was there: entry 1 from the first round and
  // entry 2 make two.
  EXPECT_EQ(tell(2), 2);
  core->account_name_ = "second";
  // The new account gets entry 2 alone. Had entry 1 of the first account stayed, the count would
  // be 2.
  EXPECT_EQ(tell(2), 1);
}

TEST_F(FeatureCallbacks, WhoIsDismissedHasNoFamily) {
  auto family = New<SFamily_FamilyInfo_Pack>();
  family->family_id_ = 9;
  // The 1 marks the record as the player's own, so 77 is the id looked for among the dismissed
  // below.
  Raise::handleFamilyPlayerInfoRsp(me, 0, 1, Member(77), 0);
  Raise::handleFamilyFamilyInfoRsp(me, 0, family, 0);
  ASSERT_TRUE(core->family_data_);
  // The player's id comes second in the list, so looking at the first id wouldn't be enough.
  Raise::handleFamilyDismissMembersRsp(me, 1, 2, {std::int64_t{5}, std::int64_t{77}});
  EXPECT_FALSE(core->family_data_);
  // The family isn't lost with the dismissal: it moves to the old data, while the player's own
  // record gets family 0.
  EXPECT_EQ(core->family_data_old_->family_id_, 9);
  EXPECT_EQ(core->family_player_->family_id_, 0);
  // The queue holds three invitations. The fourth pushes out the oldest, so 1 is gone and 2 is at
  // the front.
  for (int i = 1; i <= 4; ++i) Raise::handleFamilyInviteJoinRequest(me, Member(i), family);
  EXPECT_EQ(core->family_invite_queue_.Count(), 3);
  EXPECT_EQ(core->family_invite_queue_.Peek()->inviter_->player_id_, 2);
}

// Five calls give three events here: some callbacks change the tournament's state without telling
// anyone, so the state is checked by itself.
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
  // An assertion that stops the test, since the lines after it index into the events.
  ASSERT_EQ(heard.size(), 3u);
  EXPECT_EQ(heard[0], "handleConquerJoin 3");
  EXPECT_EQ(heard[1], "handleConquerBeginElim");
  EXPECT_TRUE(tournament->self_joined_);
  // Stage 4 has begun and stage 3 has ended after it; the late end of the earlier stage doesn't
  // take the tournament back.
  EXPECT_EQ(tournament->getStage(), EConquerStage_Elimination);
  EXPECT_EQ(tournament->shop_infos_[0]->item_sid_, 4);
  EXPECT_EQ(tournament->rank_info_->sort_index, 12);
  // The two numbers lie 4,000,000,000 apart, more than a 32-bit int can hold. The call has to end
  // in an error.
  Raise::handleConquerLogInfo(me, -2'000'000'000, 2'000'000'000, {});
  EXPECT_TRUE(TakeError());
}

TEST_F(FeatureCallbacks, SettingsComeFromTheClientsOwnFiles) {
  // Names that lead out of a folder or contain a separator of either kind are refused: each ends
  // in an error, and none is told. A plain file name is accepted below.
  for (auto file : {"../settings", "/etc/settings", "a\\b", ""}) {
    Raise::handleCommerceConfigHotUpdate(me, file, {std::uint8_t{1}}, 1);
    EXPECT_TRUE(TakeError()) << file;
  }
  EXPECT_EQ(TakeHeard(), Heard{});
  Raise::handleCommerceConfigHotUpdate(me, "settings.json", {std::uint8_t{1}}, 1);
  EXPECT_EQ(TakeHeard().size(), 1u);
}

// --- Pets, runes and war souls.

TEST_F(FeatureCallbacks, PetsChangeInTheirBag) {
  Raise::handleAddPet(me, Make<SGamePet>([](auto& pet) { pet.pet_pid_ = 5; }));
  // Kept for the whole test: the later calls change this same record in the bag, and the checks at
  // the end read it.
  auto pet = core->pet_bag_->getGamePet(5)->game_pet_;
  EXPECT_EQ(Told<Ref<SGamePet>>(0), pet);
  TakeHeard();
  // Level 200 is above 127, so a signed byte would turn it into a negative number; both the event
  // and the bag must have 200. A new name for pet 6, which isn't in the bag, is still told.
  Play({{"level", [&] { Raise::handlePetLevelUp(me, 5, 200); }, {"HandlePetLevelUpCmd 5 200"}},
        {"name", [&] { Raise::handlePetRename(me, 5, "赤兎"); }, {"HandlePetRenameCmd 5 赤兎"}},
        {"nobody's name", [&] { Raise::handlePetRename(me, 6, "的盧"); }, {"HandlePetRenameCmd 6 的盧"}},
        {"those that are out",
         [&] {
           // Ids of zero and below are left out, but unlike a null reward in the next row they
           // don't end the list: 7 is still told.
           Raise::handleActivePet(me, 150, {5, 0, -1, 7});
         },
         {"HandleActivePetCmd [5,7]"}},
        {"apart",
         [&] {
           // The list ends at the null, so the second reward is not told.
           Raise::handlePetDecompose(me, 5, 3, {one, 0, other});
         },
         {"HandlePetDecomposeCmd 5 [" + first + "]"}},
        {"unknown", [&] { Raise::handleDelPet(me, 6); }, {"HandleDelPetCmd 6"}}});
  EXPECT_EQ(pet->pet_level_, 200);
  EXPECT_EQ(pet->petName_, "赤兎");
  // A pet that isn't in the bag can be renamed or deleted with an event above, but raising its
  // stars fails.
  Fail({{"nobody's star", [&] { Raise::handlePetStarUp(me, 6, 2); }, {}},
        {"too many", [&] { Raise::handlePetDecompose(me, 5, 11, std::vector(10, one)); }, {}}});
}

TEST_F(FeatureCallbacks, RunesAndWarSoulsArriveInPieces) {
  Raise::handleAddRuneInst(me, 20006, 2, 3, 0, 0, 0, 0);
  // The 1 after the rune's id makes this its prefix, and 9 is the property's index, as the bag
  // shows below. A property for the unknown rune 7 is told all the same.
  Play({{"prefix",
         [&] { Raise::handleRunePropAdd(me, 20006, 1, 9, 1.5f); },
         {"HandleRunePropAddCmd 20006 1 9 1.5"}},
        {"unknown", [&] { Raise::handleRunePropAdd(me, 7, 1, 9, 1.5f); }, {"HandleRunePropAddCmd 7 1 9 1.5"}},
        {"merged",
         [&] {
           // Only the two ids before the zero are told; 33 comes after it and is dropped.
           Raise::handleRuneNewMerges(me, 2, {31, 32, 0, 33});
         },
         {"HandleRuneNewMerges 2 [31,32]"}}});
  EXPECT_EQ(core->rune_bag_->GetRuneInst(20006)->prefix_prop_->prop_index_, 9);
  Play({{"shown",
         [&] {
           // A rune to be shown is gathered under its name and stays silent until a property comes
           // with 1 as its last argument. For a name that was never added, even that 1 tells
           // nothing.
           Raise::handleAddShowRuneInst(me, "劉備_1", 2, 3, 0, 0, 0);
           Raise::handleAddShowRuneProp(me, "劉備_1", 0, 9, 1, 0);
           Raise::handleAddShowRuneProp(me, "unknown", 0, 9, 1, 1);
         },
         {}}});
  Raise::handleAddShowRuneProp(me, "劉備_1", 2, 9, 1, 1);
  // The sender is the part of the name before the underscore: 劉備_1 gives 劉備.
  EXPECT_EQ(Told<Ref<ChatMessage>>(0)->src_name_, "劉備");

  TakeHeard();
  // This is a handle to the bag's own map, not a copy, so the soul added further down appears in
  // it.
  auto souls = core->war_soul_bag_->all_war_soul_;
  Play({{"nothing has begun", [&] { Raise::handleActiveWarSoulSuc(me, 3); }, {}}});
  Raise::handleBeginAcceptPlayerWarSoul(me, 3, 1, 2, 0, 0, 0, 0);
  Raise::handleSetPlayerWarSoulAttri(me, 9, 50, 0, 4);
  // The last argument chooses where the attribute goes. With 4 it lands in the star awakening map;
  // this one, with 3, must not replace the 50 there with 60.
  Raise::handleSetPlayerWarSoulAttri(me, 9, 60, 0, 3);
  // A war soul stays outside the bag while its attributes arrive. The success call puts it in
  // whole, and without a beginning that call does nothing.
  EXPECT_EQ(souls.Count(), 0);
  Play({{"whole", [&] { Raise::handleActiveWarSoulSuc(me, 3); }, {"handleActiveWarSoulSuc 3"}}});
  EXPECT_EQ(souls[3]->star_awaken_attri_map_[9]->attri_value_, 50);
}

// --- Others: friends, chat and teams.

TEST_F(FeatureCallbacks, FoundPlayersAndContacts) {
  auto system = core->friend_sys_;
  auto find = [&](Ref<SPlayerFriendInfo> info) { Raise::handleSearchFriendItem(me, info); };
  Raise::handleSearchFriendResult(me, 1);
  find(Friend("a", 1, 1));
  // Only a successful result starts a new list, so b joins a and the count is 2.
  Raise::handleSearchFriendResult(me, 0);
  find(Friend("b", 1, 1));
  EXPECT_EQ(system->searched_players_.Count(), 2) << "a failed search begins no new list";
  Raise::handleSearchFriendResult(me, 1);
  // The successful search before this has emptied the list, and a null player adds nothing to it.
  Raise::handleSearchFriendItem(me, nullptr);
  EXPECT_EQ(system->searched_players_.Count(), 0);

  TakeHeard();
  auto contact = [&](const char* name, int online) {
    // Captured by value because the call runs later, from Play, when contact has returned and its
    // parameters are gone. The same holds for lumo.
    return [=, this] { Raise::handleUpdateRecentContacts(me, Friend(name, online, 1)); };
  };
  auto lumo = [&](int refresh) {
    auto info = Friend("x", 1, 1);
    info->need_refresh = static_cast<std::uint8_t>(refresh);
    return [=, this] { Raise::handleUpdateLumoFriends(me, info); };
  };
  // Contact b comes online after a, who is away, and goes ahead of a. When b then goes away too,
  // the place is kept, so b is still first at the end.
  Play({{"away", contact("a", 0), {"HandleUpdateRecentContactsCmd"}},
        {"here", contact("b", 1), {"HandleUpdateRecentContactsCmd"}},
        {"keeps its place", contact("b", 0), {"HandleUpdateRecentContactsCmd"}},
        {"quietly", lumo(0), {}},
        {"to be shown", lumo(1), {"HandleUpdateLumoFriendsCmd"}},
        {"unknown", [&] { Raise::handleDelFriendInfo(me, 9); }, {"HandleDelFriendInfoCmd 9"}},
        {"recommended",
         [&] {
           Raise::handleSearchFriendsResult(me, 3, {Friend("a", 1, 1), nullptr, Friend("b", 1, 1)});
         },
         {"HandleSearchFriendsResultCmd"}}});
  EXPECT_EQ(system->recent_contacts_[0]->name_, "b");
  EXPECT_EQ(system->lumo_friends_.Count(), 1);
  EXPECT_EQ(system->friend_recommends_.Count(), 2);
  // The count of 21 is too high, yet the failure comes late: the old two recommendations are gone
  // and the one friend that was passed has been stored.
  Fail({{"too many", [&] { Raise::handleSearchFriendsResult(me, 21, {Friend("a", 1, 1)}); }, {}}});
  EXPECT_EQ(system->friend_recommends_.Count(), 1);

  auto general = Make<General>([](auto& one) { one.m_usGeneral = 4; });
  // The same general is told twice but kept once.
  Play({{"a general", [&] { Raise::handleGeneralUpdateInfo(me, general); }, {"HandleGeneralUpdateInfoCmd 4"}},
        {"again", [&] { Raise::handleGeneralUpdateInfo(me, general); }, {"HandleGeneralUpdateInfoCmd 4"}},
        {"none", [&] { Raise::handleGeneralUpdateInfo(me, nullptr); }, {}}});
  EXPECT_EQ(core->general_sys_->m_sGenerals.Count(), 1);
  // No generals and a null array is a valid message here: it empties the list and is told, whereas
  // a null general above is passed over.
  Play(
      {{"no generals", [&] { Raise::handleRefreshGeneral(me, 0, nullptr); }, {"HandleRefreshGeneralCmd 0"}}});
  EXPECT_EQ(core->general_sys_->m_sGenerals.Count(), 0);
}

TEST_F(FeatureCallbacks, ChatLinesAreKeptAndTold) {
  Raise::handleChatMessage(me, Make<SChatInfo>([](auto& info) {
                             info.chat_type_ = EChatType_World;
                             info.content_ = "hello";
                           }));
  // Reads the latest event anew at each use, so it always belongs to the call made just before.
  auto content = [&] { return Told<Ref<ChatMessage>>(0)->message_block_[0]; };
  EXPECT_EQ(content()->getText(), "hello");
  Raise::handleWorldShowCard(me, "劉備", 1101);
  EXPECT_TRUE(Told<Ref<ChatMessage>>(0)->ingore_in_world_);
  Raise::handleWorldShowItem(me, "劉備", 30013);
  // Both the card and the item are stored as system messages. The greeting went to the world
  // channel and isn't counted here.
  EXPECT_EQ(core->chat_system_->getMessages(EChatType_System).Count(), 2);
  TakeHeard();
  Fail({{"none", [&] { Raise::handleChatMessage(me, nullptr); }, {}}});
}

TEST_F(FeatureCallbacks, OnlyThePlayersTeamIsKept) {
  auto member = [](std::int64_t id) { return Make<KTeamPartner_Pack>([=](auto& one) { one.p_id_ = id; }); };
  auto mine = member(getPlayerDBId()), friend_ = member(5);
  auto team = Make<KTeamInfo_Pack>([](auto& one) { one.leader_id_ = 5; });
  // Tells a missing list, -1, from an empty one, 0.
  auto count = [&] { return core->team_members_ ? core->team_members_.Count() : -1; };
  // The player isn't among the members, so this is somebody else's team: it is told with false and
  // not kept. The next call has the player in second place and is kept.
  Raise::handleTeamTeamInfo(me, 0, team, 1, {friend_}, 0, 0);
  EXPECT_FALSE(Told<bool>(3));
  EXPECT_FALSE(core->team_info_);
  Raise::handleTeamTeamInfo(me, 0, team, 2, {friend_, mine}, 0, 0);
  EXPECT_TRUE(Told<bool>(3));
  EXPECT_EQ(count(), 2);
  // For a player who isn't the leader, the members that come with the check replace the stored
  // ones.
  Raise::handleTeamShowReadyCheck(me, 1, {mine});
  EXPECT_EQ(count(), 1);
  Raise::handleTeamAppliersRsp(me, 3, 1, {friend_});
  EXPECT_FALSE(Told<List<Ref<KTeamPartner_Pack>>>(1)) << "not even an empty list";
  // Makes the player the leader, which the first row below depends on: for a leader the ready
  // check tells nothing and leaves the stored members alone, so the count stays 1 although two are
  // passed.
  core->team_info_->leader_id_ = getPlayerDBId();
  TakeHeard();
  // The 1 is widened before the shift, as shifting a 32-bit int by 32 is undefined. With 7 added
  // it makes 4,294,967,303, and the event tells 7, the lower 32 bits.
  constexpr std::int64_t high = std::int64_t(1) << 32;
  Play(
      {{"the leader asks",
        [&] {
          Raise::handleTeamShowReadyCheck(me, 2, {friend_, mine});
        },
        {}},
       {"members", [&] { Raise::handleTeamMsg(me, 1, 0, high + 7, 0, 0, 0); }, {"handleTeamMembersUpdate 7"}},
       {"unknown", [&] { Raise::handleTeamMsg(me, 3, 0, 7, 0, 0, 0); }, {}},
       {"can't leave", [&] { Raise::handleTeamLeaveRsp(me, 1); }, {"handleTeamLeaveRsp 1"}}});
  EXPECT_EQ(count(), 1);
  Fail({{"no team", [&] { Raise::handleTeamTeamInfo(me, 0, nullptr, 0, nullptr, 0, 0); }, {}},
        {"nobody's invitation", [&] { Raise::handleTeamInvitePartner(me, nullptr); }, {}},
        {"a missing member",
         [&] {
           // The null in third place makes the call fail, but the two members before it have
           // already replaced the stored list.
           Raise::handleTeamReadyUpdate(me, 3, {mine, friend_, nullptr});
         },
         {}}});
  EXPECT_EQ(count(), 2) << "those that came";
  Play({{"thrown out", [&] { Raise::handleTeamKicked(me, 1); }, {"handleTeamKicked 1"}}});
  EXPECT_FALSE(core->team_info_);
  EXPECT_EQ(count(), -1);
}

// --- The family.

TEST_F(FeatureCallbacks, OnlyThePlayersFamilyIsKept) {
  auto family = Make<SFamily_FamilyInfo_Pack>([](auto& one) { one.family_id_ = 9; });
  auto foreign = Make<SFamily_FamilyInfo_Pack>([](auto& one) { one.family_id_ = 8; });
  auto active = Make<SFamily_Active>([](auto& one) {
    one.last_save_ = 1;
    one.build_lev_.fill(4);
  });
  auto player = Make<SFamilyPlayer_Active>([](auto& one) { one.salary_ = 50; });
  Raise::handleFamilyPlayerInfoRsp(me, 0, 1, Member(77), player);
  // The 0 marks somebody else's record, so 77 remains the player.
  Raise::handleFamilyPlayerInfoRsp(me, 0, 0, Member(5), nullptr);
  EXPECT_EQ(core->family_player_->player_id_, 77);
  Raise::handleFamilyFamilyInfoRsp(me, 0, family, nullptr);
  // Family 8 isn't the player's, so neither its data nor the activity record sent with it is
  // stored.
  Raise::handleFamilyFamilyInfoRsp(me, 0, foreign, active);
  EXPECT_EQ(core->family_data_->family_id_, 9);
  EXPECT_FALSE(core->family_active_);
  // A page of members is kept if the player is on it. The first page has only member 5, the second
  // has the player too.
  Raise::handleFamilyBrowseMembersRsp(me, 0, 1, 1, {Member(5)});
  EXPECT_FALSE(core->family_members_);
  Raise::handleFamilyBrowseMembersRsp(me, 0, 1, 2, {Member(5), Member(getPlayerDBId())});
  EXPECT_EQ(core->family_members_.Count(), 2);
  TakeHeard();
  // The building levels, all 4 in this record, bring the family itself to level 4. The player
  // record passed along is a fresh one and doesn't wipe out the salary of 50 from before.
  Play({{"buildings",
         [&] { Raise::handleFamilyActiveData(me, active, New<SFamilyPlayer_Active>()); },
         {"handleFamilyActiveData"}},
        {"icon", [&] { Raise::handleFamilySetIconRsp(me, 3, 6); }, {"handleFamilySetIconRsp 3 6"}},
        {"no salary",
         [&] { Raise::handleFamilyObtainSalaryRsp(me, 1, 0); },
         {"handleFamilyObtainSalaryRsp 1 0"}},
        {"no awards",
         [&] { Raise::handleFamilyPrayAwardRsp(me, 2, 1, {one}); },
         {"handleFamilyPrayAwardRsp 2 []"}},
        {"rewards",
         [&] { Raise::handleFamilyChestReward(me, 2, 1, {one}); },
         {"handleFamilyChestRewardRspCmd 2 [" + first + "]"}},
        {"chests",
         [&] { Raise::handleFamilyFreshChests(me, 1, {New<SFamily_ChestInfo>()}); },
         {"handleFamilyFreshChestsRspCmd"}}});
  EXPECT_EQ(core->family_data_->lev_, 4);
  EXPECT_EQ(core->family_data_->icon_, 6);
  EXPECT_EQ(core->family_player_active_->salary_, 50u);
  // The result 0 is the one that marks the salary as taken.
  Raise::handleFamilyObtainSalaryRsp(me, 0, 50);
  EXPECT_EQ(core->family_player_active_->get_salary_, 1);
  TakeHeard();
  Fail({{"no family", [&] { Raise::handleFreshFamily(me, nullptr); }, {}},
        {"too many members",
         [&] { Raise::handleFamilyBrowseMembersRsp(me, 0, 1, 201, std::vector(200, Member(5))); },
         {}},
        {"nobody's invitation", [&] { Raise::handleFamilyInviteJoinRequest(me, nullptr, family); }, {}},
        {"too many robbers",
         [&] { Raise::handleRobberInfo(me, 1, 1, 21, {New<SFamily_RobberInfo>()}); },
         {}}});
  EXPECT_TRUE(core->family_data_);
  bool wasThere = false;
  // Looks at core during the event itself. The family has to be cleared after its leaving is told,
  // because listeners may still read it; checking afterwards couldn't show that order.
  m_listener->onEvent = [&](auto&) { wasThere = static_cast<bool>(core->family_data_); };
  Raise::handleFamilyLeaveRsp(me, 0);
  EXPECT_TRUE(wasThere) << "who hears of it still finds the family";
  EXPECT_FALSE(core->family_data_);
  EXPECT_EQ(core->family_chests.Count(), 0);
}

// --- The arena, duels, mines and the tournament.

TEST_F(FeatureCallbacks, RankingsOfTheArena) {
  auto hero = [](int level) {
    return Make<SCardDisplayInfo>([=](auto& one) { one.level_ = static_cast<std::uint8_t>(level); });
  };
  // The nulls between the two heroes are skipped, so the last one still counts. Level 200 again is
  // more than a signed byte holds.
  Raise::handleChallegeInfo(me, 2, New<SChallegeInfo>(), {hero(200), nullptr, nullptr, hero(3)});
  auto heroes = Told<List<Ref<ChallegeCardInfo>>>(2);
  ASSERT_EQ(heroes.Count(), 2);
  EXPECT_EQ(heroes[0]->level_, 200);
  Raise::handleChallegeTop(me, 3, {New<SChallegeInfo>(), nullptr, New<SChallegeInfo>()});
  EXPECT_EQ(Told<List<Ref<SChallegeInfo>>>(0).Count(), 2);
  TakeHeard();
  Play({{"a new rank", [&] { Raise::handleChallegeSort(me, 20, -1, 20, 4, 25, 0, 1); }, {}},
        {"the best",
         [&] { Raise::handleChallegeHistoryRank(me, 5, 7, 30, 20, 25, 100); },
         {"handleChallegeHistoryRankCmd 5 7 30 20 25 100"}},
        {"families", [&] { Raise::handlePlayerSortChange(me, 9, 12, 1); }, {}},
        {"unknown", [&] { Raise::handlePlayerSortChange(me, 4, 13, 1); }, {}},
        {"attempts", [&] { Raise::challegeCountChange(me, 3, 9); }, {"resetChallegeCountCmd"}}});
  EXPECT_EQ(getChallegeMaxReward()->old_sort_, 25);
  EXPECT_EQ(core->player_->family_sort_, 12);
  EXPECT_EQ(core->player_->challege_left_count_, 3);
  Fail({{"a missing log",
         [&] {
           Raise::handleChallegeLogs(me, 2, {New<SChallegeLog>(), nullptr});
         },
         {}},
        {"too many", [&] { Raise::handleChallegeTop(me, 51, {New<SChallegeInfo>()}); }, {}}});
}

TEST_F(FeatureCallbacks, DuelsAndThoseWhoAskForThem) {
  auto hero = [](int sid) { return Make<SCardDisplayInfo>([=](auto& one) { one.card_sid_ = sid; }); };
  Raise::handleReportPvpCampScore(me, 2, {1, 100, 2, 80});
  // The scores come as pairs of side and score: {1, 100, 2, 80} gives side 2 the score 80. The
  // extra parentheses keep the comma in Map<int, int> from splitting the macro's arguments.
  EXPECT_EQ((Told<Map<int, int>>(0)[2]), 80);
  Raise::handleGetPvpAiInfo(me, 3, 1, {hero(11), hero(12), hero(13)}, {12});
  // Each hero is given its place in the second list, or -1 if it isn't there. With {12} that is -1
  // for 11, 0 for 12 and -1 for 13.
  EXPECT_EQ(Join(Told<Map<Ref<SCardDisplayInfo>, int>>(0).Values(), ","), "-1,0,-1");
  Raise::handleShowPvpPickList(me, 1, 2, {hero(11), nullptr});
  // In the pick list a null is kept, so that the places of the others don't shift.
  EXPECT_FALSE(Told<List<Ref<SCardDisplayInfo>>>(0)[1]);
  TakeHeard();
  using Ids = std::vector<std::int64_t>;
  auto player = New<Locate_PlayerInfo_Pack>();
  Play({{"sent",
         [&] {
           // The second array holds the keys and the first their values, and a key of 0 ends the
           // list: 5 gets 50, 7 gets 60, and 9 is never reached.
           Raise::handleUpdatePvpApplyList(me, Ids{50, 60, 70, 80}, Ids{5, 7, 0, 9});
         },
         {}},
        {"received",
         [&] {
           Raise::handleUpdatePvpReceiveList(me, Ids{50, 60}, {player, player, nullptr, player});
         },
         {"handleUpdatePvpReceiveList"}},
        {"more",
         [&] {
           Raise::handlePvpExReward(me, 2, 3, {one, 0, other});
         },
         {"handlePvpExReward 2 [" + first + "," + second + "]"}},
        {"nothing more", [&] { Raise::handlePvpExReward(me, 2, 0, nullptr); }, {}}});
  EXPECT_EQ(core->apply_pvp_list_.Count(), 2);
  EXPECT_EQ(core->apply_pvp_list_[7], 60);
  EXPECT_EQ(core->receive_pvp_list_.Count(), 2);
  Fail({{"nobody was found", [&] { Raise::handleSuccessMatchPvp(me, 5, nullptr, 1); }, {}},
        {"a side twice",
         [&] {
           Raise::handleReportPvpCampScore(me, 2, {1, 100, 1, 80});
         },
         {}},
        {"asked twice",
         [&] {
           // The repeated 5 makes the call fail. The earlier two entries have gone by then and the
           // first 5 has been stored, which leaves one.
           Raise::handleUpdatePvpApplyList(me, Ids{50, 60, 70}, Ids{5, 5, 6});
         },
         {}}});
  EXPECT_EQ(core->apply_pvp_list_.Count(), 1);
}

TEST_F(FeatureCallbacks, MinersAreRemembered) {
  auto miner = [](std::int64_t id) { return Make<SMineMiner_Pack>([=](auto& one) { one.p_id_ = id; }); };
  auto hero = [](int level) {
    return Make<SCardDisplayInfo>([=](auto& one) { one.level_ = static_cast<std::uint8_t>(level); });
  };
  // The level remembered for miner 42 fits the average without its fraction: 10, 11 and 13 make
  // 34, and a third of that is 11. Counting the null as a hero would give 8.
  Raise::handleSearchMinersRsp(me, 1, miner(42), {hero(10), nullptr, hero(11), hero(13)});
  EXPECT_EQ(core->mine_player_cards_info[42], 11);
  EXPECT_EQ(core->miner_db_id_, 0);
  // A null array is an error, while the array with a single null in the next call is not: the
  // miner is then taken, and the level of 11 stays as no hero could replace it.
  Raise::handleSearchMinersRsp(me, 0, miner(42), nullptr);
  EXPECT_TRUE(TakeError());
  Raise::handleSearchMinersRsp(me, 0, miner(42), {nullptr});
  EXPECT_EQ(core->miner_db_id_, 42);
  EXPECT_EQ(core->mine_player_cards_info[42], 11);
  // A miner with id 0 is not remembered, so the count stays at one.
  Raise::handleSearchMinersRsp(me, 0, miner(0), {hero(10)});
  EXPECT_EQ(core->range_mine_players.Count(), 1);
  TakeHeard();
  Play({{"robbed", [&] { Raise::handleMineRobPlayerResult(me, 1, 0, 2, 3, 4, 5, 6, 42); }, {}},
        {"no food", [&] { Raise::handleMineUpdateFood(me, 1, 9); }, {"handleMineBuyFoodRspCmd 1 9"}},
        {"food", [&] { Raise::handleMineUpdateFood(me, 0, 7); }, {"handleMineBuyFoodRspCmd 0 7"}},
        {"drawn",
         [&] {
           Raise::handleMineMinerLottoryRsp(me, 0, 2, 2, {one, 0});
         },
         {"handleMineMinerLottoryRsp 0 2 [" + first + ",null]"}}});
  EXPECT_EQ(core->mine_rob_user_id_, 42);
  EXPECT_EQ(core->player_->mine_food_, 7);
  Fail({{"nobody", [&] { Raise::handleSearchMinersRsp(me, 1, nullptr, {hero(10)}); }, {}},
        {"a missing log", [&] { Raise::handleMineGetRobLogsRsp(me, 1, {nullptr}); }, {}}});
}

TEST_F(FeatureCallbacks, RoundsOfTheTournament) {
  auto tournament = core->conquer_system_;
  auto battles = New<SConquerBattleList>();
  // The records nested in the list are placed through native, the base info while its battle is
  // being filled. Its id, 6, is the key by which the rounds, results and rewards below find the
  // battle.
  battles->batt_list_[0] = native.Place<SConquerBattleInfo>([&](auto& battle) {
    battle.base_info_ = native.Place<SConquerorBattleBaseInfo>([](auto& info) { info.id_ = 6; });
  });
  Raise::handleConquerSyncBattleInfo(me, 0, 6, battles);
  TakeHeard();
  auto hero = New<SConquerCardInfo>();
  // The second round keeps the battles already known, so the rows after it can start and end
  // battle 6. They must follow this order for its status to finish as over.
  Play({{"the second round",
         [&] { Raise::handleConquerBeginRound(me, 5, 2, 6); },
         {"handleConquerBeginRound 6"}},
        {"fighting", [&] { Raise::handleConquerStartBattle(me, 6); }, {"handleConquerStartBattle 6"}},
        {"over", [&] { Raise::handleConquerEndRound(me, 5, 2, 6); }, {"handleConquerEndRound 6"}},
        {"no result",
         [&] { Raise::handleConquerSyncBattleResult(me, 3, 6, nullptr); },
         {"handleConquerSyncBattleInfo 3 6"}},
        {"no reward",
         [&] { Raise::handleConquerDrawReward(me, 3, 6, 1, {one}); },
         {"handleConquerDrawReward 3 6 []"}},
        {"rewards",
         [&] {
           Raise::handleConquerDrawReward(me, 0, 6, 2, {nullptr, one});
         },
         {"handleConquerDrawReward 0 6 [" + first + "]"}},
        {"line-up",
         [&] {
           Raise::handleConquerGetFormation(me, 0, 60, 3, {hero, nullptr, hero});
         },
         {"handleConquerGetFormation 0"}},
        {"failed",
         [&] { Raise::handleConquerGetFormation(me, 3, 0, 0, nullptr); },
         {"handleConquerGetFormation 3"}},
        {"bets",
         [&] { Raise::handleConquerGetBetInfo(me, 0, 2, 30, 40, 0, nullptr); },
         {"handleConquerGetBetInfo 0"}},
        {"nobody's line-up", [&] { Raise::handleConquerGetConqueror(me, 0, 5, nullptr, 0, nullptr); }, {}}});
  EXPECT_EQ(tournament->getStage(), EConquerStage_Peak);
  EXPECT_EQ(tournament->battles_[6]->base_info_->status_, EConquerBattleStatus_Over);
  EXPECT_EQ(tournament->my_formation_->cards_.Count(), 2);
  EXPECT_EQ(tournament->isBet_, 2);
  // A first round starts afresh and clears the battles, battle 6 included.
  Raise::handleConquerBeginRound(me, 4, 1, 6);
  EXPECT_EQ(tournament->battles_.Count(), 0) << "the first round";
  TakeHeard();
  Raise::handleConquerRankList(me, 0, 1, nullptr, std::vector(1, New<SconquerRankList>()));
  EXPECT_EQ(tournament->rank_infos_.Count(), 1) << "a ranking without the player";
  TakeHeard();
  Fail({{"too many ranks",
         [&] {
           Raise::handleConquerRankList(me, 0, 51, New<SconquerRankList>(),
                                        std::vector(50, New<SconquerRankList>()));
         },
         {}},
        {"no battles", [&] { Raise::handleConquerSyncBattleInfo(me, 0, 6, nullptr); }, {}}});
}

// --- Welfare, activities and the home.

// The receivers hold what is told, and later calls change it.
TEST_F(FeatureCallbacks, WelfareComesLittleByLittle) {
  // A single entry or an end without its beginning tells nothing and isn't an error.
  Play({{"nothing has begun",
         [&] {
           Raise::handleSingleMondayWelfareStatus(me, 3, 1, 1, 1);
           Raise::handleEndMondayWelfareStatus(me);
           Raise::handleGatherCardReward(me, 5, 1);
         },
         {}}});
  Raise::handleBeginMondayWelfareStatus(me, 100, 1, 1, 1, 2);
  Raise::handleSingleMondayWelfareStatus(me, 3, 1, 1, 1);
  Raise::handleEndMondayWelfareStatus(me);
  // Holding on to this shows that the next beginning reuses the same object: its tasks disappear
  // and its end time changes under whoever kept it.
  auto monday = Told<Ref<MondayWelfareData>>(0);
  EXPECT_EQ(monday->tasks_status_.Count(), 1);
  Raise::handleBeginMondayWelfareStatus(me, 200, 1, 1, 1, 2);
  EXPECT_EQ(monday->tasks_status_.Count(), 0);
  EXPECT_EQ(monday->activity_end_time_, 200);

  Raise::handleBeginOnlineRewardStatus(me, 60, 1);
  Raise::handleOnlineRewardStatus(me, 5, 10, 0);
  // Within a round an item may be listed once, so the second 5 is an error. The round goes on,
  // though, and the single update below is allowed to replace the item's 10 seconds with 30.
  Raise::handleOnlineRewardStatus(me, 5, 20, 0);
  EXPECT_TRUE(TakeError()) << "twice";
  Raise::handleSingleOnlineRewardStatus(me, 5, 30, 1);
  // An item with number 0 is not taken in, so the count below stays at one.
  Raise::handleSingleOnlineRewardStatus(me, 0, 40, 1);
  Raise::handleEndOnlineRewardStatus(me);
  auto online = Told<Ref<OnlineRewardData>>(0)->online_items_;
  EXPECT_EQ(online.Count(), 1);
  EXPECT_EQ(online[5]->award_seconds_, 30);

  auto state = [](int score, int state) {
    return Make<SFightRankState>([=](auto& one) {
      one.score_ = score;
      one.state_ = static_cast<std::uint8_t>(state);
    });
  };
  Raise::handleFightRankStatus(me, New<SFightRankData>(), {state(100, 1), nullptr, state(200, 1)}, 3);
  // States are merged by score: 200 is overwritten with 2, while 100 stays from the call before.
  // The null between them was skipped.
  Raise::handleFightRankStatus(me, New<SFightRankData>(), {state(200, 2)}, 1);
  auto scores = Told<Map<int, std::uint8_t>>(1);
  TakeHeard();
  // Score 300 comes first without a ranking and then as a reward for an unknown score. Neither
  // adds it, so two scores remain.
  Play({{"no ranking", [&] { Raise::handleFightRankStatus(me, nullptr, {state(300, 1)}, 1); }, {}},
        {"taken", [&] { Raise::handleFightRankReward(me, 100, 3); }, {"HandleFightRankRewardCmd 100 3"}},
        {"unknown", [&] { Raise::handleFightRankReward(me, 300, 3); }, {}},
        {"no challenges", [&] { Raise::handleChallegeEverydayReward(me, nullptr, 0); }, {}}});
  EXPECT_EQ(scores.Count(), 2);
  EXPECT_EQ(scores[100], 3);
  EXPECT_EQ(scores[200], 2);
  Fail({{"too many",
         [&] { Raise::handleFightRankStatus(me, New<SFightRankData>(), {state(400, 1)}, 21); },
         {}},
        {"a missing day", [&] { Raise::handleChargeSignStatus(me, 1, 1, 1, {nullptr}, 1); }, {}}});
  // Score 400 was stored before the count of 21 made the call fail, and nothing takes it back.
  EXPECT_EQ(scores.Count(), 3) << "what came before it went wrong";
}

TEST_F(FeatureCallbacks, ActivitiesMarkWhatWasTaken) {
  std::vector<int> coins(60, 2);
  auto player = [&] { return core->player_; };
  Play({{"a chest",
         [&] { Raise::handleActPointReward(me, 1002, 1, {one}); },
         {"handleActPointReward [" + first + "]"}},
        {"no chest", [&] { Raise::handleActPointReward(me, 1004, 0, nullptr); }, {"handleActPointReward []"}},
        {"first recharge",
         [&] { Raise::handlePlayerFirstChargeAward(me, 2, 1, {one}); },
         {"handlePlayerFirstChargeAward 2 1 [" + first + "]"}},
        {"nobody's ranking", [&] { Raise::handleGodCardActTopList(me, 5, "", 1, 2, 3); }, {}},
        {"runes",
         [&] {
           // A rune id of 0 is skipped, and the 9 after it is still told.
           Raise::handleUseRuneBox(me, {7, 0, 9});
         },
         {"handleUseRuneBox [7,9]"}},
        {"still cooling down", [&] { Raise::handleFightCooldown(me, 3); }, {}},
        {"a worth of 300",
         [&] { Raise::handleRouletteRewardInfo(me, 1, 300, 8, 7); },
         {"handleRouletteRewardInfo 1 " + ToJson(Reward(44, 8, 7)).String()}},
        {"another's name",
         [&] { Raise::handlePlayerRenameRsp(me, "曹操", 1); },
         {"handlePlayerRenameRsp 曹操 1"}}});
  EXPECT_EQ(player()->treasure_box_[1], 1);
  // The new name is told, but the player's own name is left as it was.
  EXPECT_NE(player()->playerName_, "曹操");
  // At most 40 of the 41 coins are taken, and two of them make one reward, which gives 20. An odd
  // one left over still counts: 5 coins make 3 rewards.
  Raise::handleTrueCoinReward(me, 41, 5, coins);
  EXPECT_EQ(Told<int>(0), 40);
  EXPECT_EQ(Told<List<Ref<BuyCoinReward>>>(1).Count(), 20);
  Raise::handleTrueCoinReward(me, 5, 5, coins);
  EXPECT_EQ(Told<List<Ref<BuyCoinReward>>>(1).Count(), 3);
  TakeHeard();
  Fail({{"too many", [&] { Raise::handlePlayerFirstChargeAward(me, 3, 11, {one}); }, {}}});
  // The failed call must not store its 3; the 2 from the first recharge above stays.
  EXPECT_EQ(player()->first_charge_state_, 2);
}

TEST_F(FeatureCallbacks, WishingTreesAndFishes) {
  using Ids = std::vector<std::int64_t>;
  // Sends one tree with its owner, level and family; the times 5, 6 and 7 belong to the family's
  // ids by position.
  auto tree = [&](std::int64_t owner, int level, Ids family = {}) {
    Raise::handleWishingTreeInfo(me, owner, 0, level, 0, 0, 0, 0, 0, 0, static_cast<int>(family.size()),
                                 family, Ids{5, 6, 7});
  };
  tree(7, 1);
  tree(9, 1);
  // Owner 7 is already known, so that tree is changed where it stands and there are still two.
  tree(7, 2, {11, 0, 12});
  ASSERT_EQ(core->m_homeWishTreesInfo.Count(), 2);
  EXPECT_EQ(core->m_homeWishTreesInfo[0]->home_wish_lev, 2);
  // The id 0 is skipped together with its time of 6. Id 12 therefore keeps the 7 from its own
  // position and doesn't move up to 6.
  EXPECT_EQ(core->m_homeWishTreesInfo[0]->player_id_to_time_map[12], 7);
  EXPECT_FALSE(core->m_homeWishTreeInfo);
  // Owner 0 stands for the player's own tree, which is kept apart from the others and was missing
  // until now.
  tree(0, 3);
  EXPECT_EQ(core->m_homeWishTreeInfo->home_wish_lev, 3);
  Raise::handleGatherFishStatus(me, 1, 2, 3, 4, 5, 6, 7, 8);
  // Later calls change this same object, so the 9 is seen through it without fetching it again.
  auto fishing = core->m_viewTimeLimitFishingData;
  Raise::handleGatherFishStatus(me, 0, 2, 3, 4, 5, 6, 7, 9);
  EXPECT_EQ(fishing->fish3, 9);
  TakeHeard();
  Play({{"wishes",
         [&] {
           Raise::handleDoWishingTreeRewards(me, 1, 2, {0, one});
         },
         {"handleDoWishingTreeRewards 1 [" + first + "]"}},
        {"fishes",
         [&] {
           // No reward is told here, even though one follows the null; the wishes above skip the
           // null and tell it.
           Raise::handleGatherFishFishRes(me, 1, 0, 2, {0, one});
         },
         {"handleGatherFishFishResCmd 1 0 []"}},
        {"the family",
         [&] {
           Raise::handleReqPlayerWishingStat(me, 2, Ids{0, 5}, {1, 2});
         },
         {"handleReqWishingFriendsStat"}}});
  EXPECT_EQ(core->m_homeWishPlayerStateDic[5], 2);
  Fail({{"twice",
         [&] {
           // The repeated 11 fails before the stored tree is touched: its level is still 2 below,
           // not 4.
           tree(7, 4, {11, 11});
         },
         {}},
        {"too many", [&] { Raise::handleReqPlayerWishingStat(me, 21, Ids{5}, {1}); }, {}}});
  EXPECT_EQ(core->m_homeWishTreesInfo[0]->home_wish_lev, 2);
}
