// Byte messages of the native library: what each becomes, and what becomes of broken ones.
#include <set>

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/BattleRecords.h"
#include "abi/FamilyWarRecords.h"
#include "abi/LotteryRecords.h"
#include "abi/RechargeRecords.h"
#include "abi/SocialRecords.h"
#include "clientdll/raise/FamilyWar.h"
#include "clientdll/raise/Welfare.h"
#include "engine/base/Bytes.h"
#include "game/native/callbacks/messages/Messages.h"
#include "tests/native/NativeEvents.h"

using namespace GameClient;

namespace {

using B = std::uint8_t;
using L = std::int64_t;

// Fixture whose helpers build a message, hand it to one of the two native entry points, and leave
// what came of it to be collected with TakeHeard and TakeError. Those checks cover everything
// since they were last taken, so a test that sends several messages in a row judges them together.
struct Message : NativeEvents {
  // A message of that code with these values, each in its own type.
  template <class... T>
  static std::string Of(int code, const T&... values) {
    // The header is 10 bytes: an int 0, a 16-bit 1 and the int code. The tests that cut messages
    // or change single bytes rely on this layout.
    ByteWriter bytes;
    bytes.Write(0).Write<std::uint16_t>(1).Write(code);
    // With no values, as in Of(41), the fold below expands to nothing and the lambda is never
    // called, hence maybe_unused.
    [[maybe_unused]] auto write = [&](const auto& value) {
      // Numbers go out in the width of their C++ type, so callers must pick it: a plain 1 takes an
      // int, L(1) eight bytes, B(1) one. Literals decay to const char* and are written as text.
      if constexpr (std::is_arithmetic_v<std::decay_t<decltype(value)>>) {
        bytes.Write(value);
      } else {
        bytes.WriteText(value);
      }
    };
    (write(values), ...);
    return bytes.Bytes();
  }

  // The length travels with the pointer, so a view of part of a message can be sent without
  // copying or terminating it.
  void Send(std::string_view bytes) {
    Raise::receieveMessageFormServer(Me(), bytes.data(), static_cast<int>(bytes.size()));
  }
  // The war messages enter through a function of their own, and their codes are separate: 0, 2 or
  // 9 here is not the same message as in Send.
  void SendWar(std::string_view bytes) {
    Raise::handleFamilyWarMessage(Me(), bytes.data(), static_cast<int>(bytes.size()));
  }
  ::Text Last() { return m_listener->heard.empty() ? "" : m_listener->heard.back(); }
};

// A message and the text of the first event it must raise; an empty text means that none may be
// raised.
struct Case {
  std::string message;
  const char* event;
};

}  // namespace

TEST_F(Message, BecomesItsEvent) {
  // The values show conversions as well as order. In code 42 the reward type 257 arrives as 1,
  // since just its low byte is kept. In code 75 the pair 8, 9 is read when the value before it is
  // 2; with 7 there, both are reported as -1 and nothing is missing.
  const Case cases[] = {
      // In the order of the message.
      {Message::Of(10, 1, 2, 3), ""},
      {Message::Of(11, 32, 7, 1, 2, 3), "HandleBattleTrialsRewardCmd 7 1"},
      {Message::Of(9, 44, 1, L(9), 1, 7, 1, 2, 3),
       R"(handlePlayPointInfo 44 1 9 [{"item_id_":7,"state_":1,"cur_":2,"total_":3}])"},
      {Message::Of(9, 43, 1, L(9), 0), ""},
      {Message::Of(9, 31, 1, L(2), 0), "HandleSportsGiftStatusCmd 1 2 []"},
      {Message::Of(62, 48, 1, L(2), 0), "handle_CE_ChargeInfo 48 1 2 []"},
      {Message::Of(22, 7, 1), "handleGrouponSimpleInfo 1 7"},
      {Message::Of(47, 45, 1, L(9), 0), "handleSpurtInfo 45 1 9 []"},
      {Message::Of(65, "10:00", "", L(5)), "handleShopDiscountTimeInfo 10:00  5"},
      {Message::Of(68, 2), "handleDropRedTipsFresh False"},
      {Message::Of(71, 1, 2, 3, L(4)),
       R"(hoildayCarnivalActInfo {"act_state_":true,"act_id_":2,"total_weight_":3,"act_over_time_":4})"},
      {Message::Of(41), "handleShakeHeartAppear"},
      // In another order.
      {Message::Of(19, 1, 1, 5, 6, L(7), L(8), L(9)), "handleSnatchSimpleInfoRespone 1 5 7 8 9 True 6"},
      {Message::Of(33, L(5), L(9), 1, 2, 3, 4), "handleRankedArenaWorship 9 5 4"},
      {Message::Of(66, 3, 4, L(5), 0),
       "handleDropItemsActivityInfo 5 3 4 List<Ref<GameClient::SActivityDropItemsInfo> >"},
      // Rewards, which lie in messages in many ways.
      {Message::Of(42, 257, 8, 3, 1, 2, 3),
       R"(handleGetShakeReward {"reward_type_":1,"reward_id_":8,"reward_count_":3.0} 1 2 3)"},
      {Message::Of(16, 1, 2, 0, 8, 4, 3),
       R"(handleSnatchAwardSingleRespone 1 2 0 {"reward_type_":4,"reward_id_":8,"reward_count_":3.0})"},
      {Message::Of(87, 0, 1, B(4), 8, 3.5f),
       R"(handleActivateCodeExchange E_ActivateCodeError_None [{"reward_type_":4,"reward_id_":8,"reward_count_":3.5}])"},
      // Only what belongs to the result is read.
      {Message::Of(15, 0, 2, 1, 3), "handleSnatchAwardMultiRespone 0 2 1 []"},
      {Message::Of(89, 3), "handleExpExchangeReward 3 0 0"},
      {Message::Of(89, 0, 5, 1.5f), "handleExpExchangeReward 0 5 1.5"},
      {Message::Of(92, 3, 6),
       "handleFamilyRedpacketSingleSysRank 3 6 -1 0 "
       "List<Ref<GameClient::FamilySinglePackRankItem> >"},
      {Message::Of(75, L(1), L(2), 3, 4, 5, 6, 7), "handleSelectGiveActivity 5 1 2 3 4 7 -1 -1 6 []"},
      {Message::Of(75, L(1), L(2), 3, 4, 5, 6, 2, 8, 9), "handleSelectGiveActivity 5 1 2 3 4 2 8 9 6 []"},
      {Message::Of(104, 0, 1, 2, 3, 4, 5, 6),
       R"(handleWelfareLotteryTicketBuyResponse 1 False 3 {"award_type":4,"award_id":5,"award_count":6})"},
      {Message::Of(104, 3), ""},
      {Message::Of(103, 6), ""},
      {Message::Of(90, 4, 0, 10, 3), "handleFamilyRedpacketPersonDailySend 0 10 3"},
      {Message::Of(90, 6, 1),
       "handleFamilyRedpacketSendRank 1 -1 0 0 "
       "List<Ref<GameClient::FamilyRedpacketRankItem> >"}};
  for (auto& [message, event] : cases) {
    Send(message);
    Heard heard = TakeHeard();
    EXPECT_EQ(heard.empty() ? "" : heard[0], event);
    EXPECT_FALSE(TakeError()) << event;

    // Cut short it is an error, and nobody hears of it.
    constexpr std::size_t header = 10;
    // A bare header has no payload to cut, and cases without an event end here too. Otherwise the
    // cut keeps the header and half of the payload: Of(22, 7, 1) has 18 bytes and is sent as 14,
    // so its second int is gone.
    if (message.size() == header || !*event) continue;
    Send(std::string_view(message).substr(0, (header + message.size()) / 2));
    EXPECT_EQ(TakeHeard(), Heard{}) << event;
    EXPECT_TRUE(TakeError()) << event;
  }
}

TEST(Messages, EachCodeMeansOneThing) {
  // One set serves all the tables, so a code repeated in another table is caught just like one
  // repeated within its own.
  std::set<int> codes;
  for (MessageKinds table : {ActivityMessages(), LotteryMessages(), SocialMessages(), FamilyMessages()}) {
    for (const MessageKind& kind : table) EXPECT_TRUE(codes.insert(kind.code).second) << kind.code;
  }
}

TEST_F(Message, OfNoUseIsDropped) {
  std::string message = Of(41);
  // Overwrites two neighbouring bytes in a copy, leaving the original message intact for the next
  // change.
  auto changed = [&](int at, int value) {
    std::string other = message;
    other[at] = other[at + 1] = static_cast<char>(value);
    return other;
  };
  // Bytes 0 and 1 are 0 already, so this copy equals the original and must still be heard. It
  // shows that the silence below comes from the changed values.
  Send(changed(0, 0));
  EXPECT_EQ(TakeHeard(), Heard{"handleShakeHeartAppear"});
  // Offset 2 falls in the upper half of the leading int, offset 4 on the 16-bit 1. The others have
  // a good header but a code that leads to nothing.
  for (auto& other : {changed(2, -1), changed(4, 0), Of(0), Of(51), Of(74), Of(106), Of(-1)}) Send(other);
  SendWar(Of(15));
  SendWar(Of(-1));
  EXPECT_EQ(TakeHeard(), Heard{});
  EXPECT_FALSE(TakeError());
  // Dropping is silent, but a message too short for its header is an error.
  Send("");
  EXPECT_TRUE(TakeError());
}

// A count may promise more than the message holds, even where missing bytes count as 0.
TEST_F(Message, CountsAreNotTrusted) {
  // Each message ends in the largest int as its count, with no elements after it. The reader must
  // fail before it raises an event or fills a list of that size.
  for (auto& message : {Of(67, 1, B(2), B(3), 0x7fffffff), Of(64, 0x7fffffff), Of(36, 0x7fffffff),
                        Of(88, 0, 0x7fffffff), Of(78, 1, 0x7fffffff)}) {
    Send(message);
    EXPECT_EQ(TakeHeard(), Heard{});
    EXPECT_TRUE(TakeError());
  }
  // A negative count is no error: it reads as an empty list, and the event is still raised.
  Send(Of(64, -1));
  EXPECT_EQ(TakeHeard(), Heard{"handle_CE_ChargeItemRefresh []"});
}

TEST_F(Message, ActivitiesStayKnown) {
  // After the count 2 come two stages of three ints each, the first int being the key in
  // field_types. Stage 6 is 6, 0, 1, so its mulitiple_flag_ is 1.
  Send(Of(2, 2, L(1), L(2), L(3), 4, 2, /**/ 5, 1, 0, /**/ 6, 0, 1));
  ASSERT_TRUE(core->m_addTimesData);
  EXPECT_FALSE(core->m_addTimesData->open_flag);
  EXPECT_EQ(core->m_addTimesData->field_types[6].mulitiple_flag_, 1);
  // Key 5 comes twice, which fails the whole message. The first value is now 1 instead of 2, yet
  // open_flag must stay as the earlier message left it.
  Send(Of(2, 1, L(1), L(2), L(3), 4, 2, /**/ 5, 1, 0, /**/ 5, 0, 1));
  EXPECT_TRUE(TakeError()) << "the same kind of stage twice";
  EXPECT_FALSE(core->m_addTimesData->open_flag);

  Send(Of(14, 2, 30, 40));
  EXPECT_EQ(core->m_timeLimitDiscountData->data[1], 40);
  // A new list replaces the old one, so a count of 0 empties it.
  Send(Of(14, 0));
  EXPECT_EQ(core->m_timeLimitDiscountData->data.Count(), 0);
}

TEST_F(Message, SnatchRewardsOfUnknownKindsAreSteppedOver) {
  Ref<SnatchAwardInfo> info;
  // The heard events are just text, so the listener keeps the object itself for the checks on its
  // fields.
  m_listener->onEvent = [&](auto& data) { info = data->template Get<Ref<SnatchAwardInfo>>(0); };
  // Kind 9 is unknown, but its reward 100 must still be read to its end. Otherwise the reader
  // would stand at the wrong byte for kind 5 with reward 200 and for the final reward 300.
  Send(Of(18, 1, 1, 2, 3, L(4), L(5), L(6), 0, 0, /* kinds */ 2, 9, 1, 100, 4, 1.f, 5, 1, 200, 4, 2.f,
          /* the final one */ 300, 4, 3.f));
  ASSERT_TRUE(info);
  EXPECT_EQ(info->snatch_award_items[SnatchFuncType::extra_award_200s][0]->reward_id_, 200);
  EXPECT_EQ(info->final_award_item->reward_id_, 300);
  Send(Of(18, 1, 2));
  EXPECT_FALSE(info->final_award_item);
}

TEST_F(Message, ReturningPlayersHaveTasks) {
  // One task as it lies in the message. The bytes 1, 2 and third are the keys under which
  // backflow_datas_by_value_ files it, while guid is its key in backflow_datas_.
  auto task = [](int guid, int third, int need) {
    ByteWriter bytes;
    bytes.Write(B(guid)).Write(1).Write(2).Write(3).Write(B(0)).Write(B(1));
    bytes.Write(B(1)).Write(B(2)).Write(B(third)).Write(need).Write(4).WriteText("a").WriteText("b");
    bytes.Write(0).Write(0).Write(0).Write(1).Write(4).Write(30013).Write(6).WriteText("do it");
    return bytes.Bytes();
  };
  // The tasks are already bytes, so they are appended behind the count rather than passed to Of,
  // which would write them as a text. The count must match the number of tasks joined.
  auto whole = [&](const std::string& tasks, int count) {
    return Of(78, 0, "open", 1, 2, 3, 4, 5, 6, 7, 8, 9, 0.5f, 10, L(11), B(1), B(2), /* rates */ 1, 50,
              /* progress */ 1, 3, 4, /* done */ 0, count) +
           tasks;
  };
  // Both tasks have the keys 1, 2, 3, so they compete for one place in the map by value, which
  // task 7 with need 10 takes first.
  Send(whole(task(7, 3, 10) + task(8, 3, 20), 2));
  EXPECT_EQ(TakeHeard(), Heard{"handleBackflowSynState"});
  // Task 7 comes again with other keys. By guid the new one replaces the old, giving need 30,
  // while the map by value keeps the old one under 3 and gains the new one under 4.
  Send(whole(task(7, 4, 30), 1));
  EXPECT_EQ(core->bind_friend_open_id_, "open");
  EXPECT_EQ(core->backflow_info->dropRate.Count(), 2) << "added to what was there";
  EXPECT_EQ(core->backflow_datas_[7]->need_value_, 30);
  auto byType = core->backflow_datas_by_value_[1][2];
  EXPECT_EQ(byType[3]->need_value_, 10) << "the first of a kind stays";
  EXPECT_EQ(byType[4]->need_value_, 30);

  TakeHeard();
  // Here the guid is an int, but its low byte counts: 7 + 256 finds task 7. Task 99 does not
  // exist, so its progress for type 5 must not be stored.
  Send(Of(78, 2, 2, /**/ 7 + 256, B(1), 25, 3, 8, 9, /**/ 99, B(1), 25, 5, 8, 9));
  EXPECT_EQ(core->backflow_datas_[7]->complete_value_, 25);
  EXPECT_EQ(core->activity_type_progress[3], 8);
  EXPECT_FALSE(core->activity_type_progress.Contains(5)) << "of an unknown task";
  // The rewards sent here take the place of those the task came with, so index 0 holds 30014 and
  // no longer 30013.
  Send(Of(78, 6, 1, B(7), 1, 4, 30014, 1));
  EXPECT_EQ(core->backflow_datas_[7]->rewards_[0]->reward_id_, 30014);
  Send(Of(78, 3, B(0)));
  // 257 is reported as 1, again by its low byte.
  Send(Of(78, 4, 257, B(1)));
  Send(Of(78, 7));
  EXPECT_EQ(TakeHeard(), (Heard{"handleBackFlowCsvUpdate", "handleBackFlowPrivilegeState 1 1"}));
}

TEST_F(Message, FriendsAndGroupsOfOtherPlatforms) {
  auto known = New<SPlayerFriendInfo>();
  known->name_ = "open";
  // The friend must be in the list beforehand, as the answer is matched by name. The second answer
  // names nobody known: it is still told, and leaves the level at 30.
  core->friend_sys_->lumo_friends_.Add(known);
  Send(Of(81, "open", "関羽", 30, 5));
  Send(Of(81, "other", "張飛", 31, 6));
  EXPECT_EQ(known->level_, 30);
  EXPECT_EQ(TakeHeard(), (Heard{"handleFriendBindQueryResult open 関羽 30 5",
                                "handleFriendBindQueryResult other 張飛 31 6"}));

  Send(Of(83, 0, L(9), "group", "", 3, 50, "", "", "", "key", L(7)));
  ASSERT_TRUE(core->family_lumo_group);
  EXPECT_EQ(core->family_lumo_group->join_group_key, "key");
  // A first value of 1 in code 85 leaves the group in place, whereas in code 83 it removes it.
  Send(Of(85, 1, L(9)));
  EXPECT_TRUE(core->family_lumo_group);
  Send(Of(83, 1, L(9)));
  EXPECT_FALSE(core->family_lumo_group);
}

// --- The families' tower war.

TEST_F(Message, WarRecordsFollowOnlyOnSuccess) {
  // The first value is the result. With 3 the ints after it are ignored and the record is none;
  // with 28 the relive count falls back to 0. Codes 11 and 14 pass their first value on as a plain
  // number.
  const Case cases[] = {{Of(0, 3, 1, 2, 3), "handleFamilyWarSyncInfo EFamilyWarErrorCode_NoFamily_1 none"},
                        {Of(7, 28), "handleFamilyWarRelive EFamilyWarErrorCode_Player_Relive_Full 0"},
                        {Of(7, 0, 4), "handleFamilyWarRelive EFamilyWarErrorCode_OK 4"},
                        {Of(6, 0, 1, 1101, B(1), 0.5f),
                         "handleFamilyWarGetMyCards EFamilyWarErrorCode_OK "
                         R"({"cards_":[{"card_sid_":1101,"is_stationed_":1,"hp_percent_":0.5}]})"},
                        {Of(11, 5, 1, 2, 3, 4, 9), "handleFamilyWar_LivenessBuffData 5 [1,2,3,4] 9"},
                        {Of(14, 2), "handleFamilyWar_TransRsp 2"}};
  for (auto& [message, event] : cases) {
    SendWar(message);
    EXPECT_EQ(TakeHeard(), Heard{event});
  }
  SendWar(Of(9, 1));
  EXPECT_EQ(TakeHeard(), Heard{});
  EXPECT_TRUE(TakeError()) << "its payload follows any result";
}

TEST_F(Message, WarTellsAsMuchAsItsStageHas) {
  Ref<FamilyWarInfo> info;
  // Argument 0 is the result, so the record is argument 1.
  m_listener->onEvent = [&](auto& data) { info = data->template Get<Ref<FamilyWarInfo>>(1); };
  // Stage 7 needs nothing after it, while stage 1 brings a rank but no family names, which stay
  // empty.
  SendWar(Of(0, 0, 7));
  EXPECT_EQ(info->stage_, 7);
  SendWar(Of(0, 0, 1, 5));
  EXPECT_EQ(info->cur_rank_, 5);
  EXPECT_EQ(info->family_name_1_, "");

  // The message ends right after the winner's id. That is complete while isOver is 0; with 1 more
  // data must follow, so the same bytes are then cut short.
  auto battle = [](int isOver) {
    return Of(0, 0, 3, 5, L(1), L(2), "呉", "蜀", L(3), L(4), L(5), L(6), /* additions */ 1, 8, 9, 1, 10,
              /* towers */ 1, 11, L(12), 13, 14, 15, 16, 17, 18, B(isOver), L(19));
  };
  SendWar(battle(0));
  EXPECT_EQ(info->family_name_2_, "蜀");
  EXPECT_EQ(info->addition_->family_addition_[8], 9);
  EXPECT_EQ(info->towers_[0]->max_troop_count_, 14);
  EXPECT_EQ(info->win_family_id_, 19);
  TakeHeard();
  SendWar(battle(1));
  EXPECT_EQ(TakeHeard(), Heard{}) << "a war that is over has its first players";
}

TEST_F(Message, TroopsAreAsStrongAsTheirHeroes) {
  Ref<FamilyWarTowerInfo> tower;
  m_listener->onEvent = [&](auto& data) { tower = data->template Get<Ref<FamilyWarTowerInfo>>(1); };
  // No total is sent for a troop. It is summed from its heroes, 100 + 250 = 350, and a troop
  // without heroes gets 0.
  SendWar(Of(2, 0, 1, L(2), 2, 4, 2, /* troop */ 7, 1, L(8), "趙雲", L(0), 2, 1101, B(1), B(1), B(1), 100,
             1.f, 1102, B(1), B(1), B(1), 250, 1.f, /* troop */ 9, 1, L(8), "", L(0), 0));
  ASSERT_TRUE(tower);
  EXPECT_EQ(tower->troops_[0]->player_fight_, 350);
  EXPECT_EQ(tower->troops_[0]->cards_[1]->card_sid_, 1102);
  EXPECT_EQ(tower->troops_[1]->player_fight_, 0);
}

TEST_F(Message, RankingsShowTheLooksOfTheFirst) {
  Ref<FromServerData> told;
  m_listener->onEvent = [&](auto& data) { told = data; };
  // Eight ints counting up from first, so the last of them, tWeaponLevel, is first + 7.
  auto looks = [](ByteWriter& bytes, int first) {
    for (int i = 0; i < 8; ++i) bytes.Write(first + i);
  };
  ByteWriter liveness, war;
  // The looks follow rank 0 wherever it stands in the list. The middle entry has none and keeps
  // zeros; had the reader taken bytes for it, the third would not end in 107.
  for (int rank : {0, 1, 0}) {
    liveness.Write(rank).WriteText("軍").Write(10);
    if (rank == 0) looks(liveness, 100);
  }
  SendWar(Of(9, 0, 1, 2, 3, 3) + liveness.Bytes());
  auto armies = told->Get<List<Ref<LivenessToplistDetail>>>(4);
  EXPECT_EQ(armies[1]->tFashionID, 0);
  EXPECT_EQ(armies[2]->tWeaponLevel, 107);

  // In this ranking the looks belong to the first three places in the list. The fourth entry's
  // value 10 comes out right only if no looks are read for it.
  for (int i = 0; i < 4; ++i) {
    war.Write(i + 1).WriteText("名").WriteText("軍").Write(10);
    if (i < 3) looks(war, 200);
  }
  SendWar(Of(10, 0, 1, 2, 3, 4) + war.Bytes());
  auto players = told->Get<List<Ref<WarToplistDetail>>>(4);
  EXPECT_EQ(players[2]->tFashionID, 200);
  EXPECT_EQ(players[3]->tCurValue, 10);
}
