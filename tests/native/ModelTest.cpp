// What the client knows of the account that is logged in, and its life towards the native library.
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cmath>

#include "abi/ActivityEnums.h"
#include "abi/AppearanceEnums.h"
#include "abi/BattleRecords.h"
#include "abi/ClientEnums.h"
#include "abi/CommonRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Bytes.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/scene/Clock.h"
#include "game/core/GameEventMgr.h"
#include "game/core/VornCore.h"
#include "game/native/GameClientAdapter.h"
#include "game/native/model/BattleUnits.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/CardFormation.h"
#include "game/native/model/CommerceActivityManager.h"
#include "game/native/model/FashionBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameClientUnit.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/LocalSave.h"
#include "game/native/model/Player.h"
#include "game/native/model/RuneBag.h"
#include "game/native/model/WornItems.h"

using namespace GameClient;

namespace {

// The events of the native library in short: "AddClientUnitCmd 7".
struct Listener : IEventHandler, Shared {
  // An event shrinks to its command, plus its first parameter if that is an int32:
  // "HandleUnitDeadCmd 3". A first parameter of another type and all later ones are left out, so
  // comparing heard says nothing about them.
  bool HandleMessage(Ref<GameEvent> event) override {
    auto data = event->Para.As<Ref<FromServerData>>();
    bool hasNumber = data->m_paraList.Count() > 0 && data->m_paraList[0].Is<std::int32_t>();
    heard.push_back(hasNumber ? Str(data->m_cmd, " ", data->Get<std::int32_t>(0)).String()
                              : data->m_cmd.String());
    return true;
  }
  bool IsHasHandler(Ref<GameEvent>) override { return true; }

  std::vector<std::string> heard;
};

using Heard = std::vector<std::string>;

class Model : public testing::Test {
 protected:
  void SetUp() override {
    // Registered before the client starts, so events raised during the start are recorded too.
    // Tests that compare the whole list without emptying it first rely on a quiet start.
    core->GetEventMgr()->RegisterHandler(EventMainType::FromServer, listener);
    initGameClientEnv(nullptr);
    core->initGameClient();
  }

  // Reading also empties the record, so each comparison covers just the events since the one
  // before.
  Heard TakeHeard() { return std::exchange(listener->heard, {}); }

  // The card goes into the bag but not into the line-up. attackType decides the row that equipCard
  // picks: 1 stands in slots 1 to 3, 2 in slots 11 to 13.
  Ref<GameCard> AddCard(int sid, int attackType) {
    auto card = New<GameCard>();
    card->card_data_ = New<SCardData>();
    card->card_data_->card_sid_ = sid;
    card->card_data_->attack_type_ = attackType;
    card->game_card_ = New<SGameCard>();
    core->card_bag_->addGameCard(card);
    return card;
  }

  // Puts the unit straight into client_units_, without the native creation commands. It gets an
  // empty card record, so that code reading card_data_ finds one.
  Ref<GameClientUnit> AddUnit(int id, int parent = 0) {
    auto unit = New<GameClientUnit>();
    unit->unit_id_ = id;
    unit->parent_unit_id_ = parent;
    unit->card_data_ = New<SCardData>();
    core->client_units_.Set(id, unit);
    return unit;
  }

  Ref<VornCore> core = VornCore::GetInstance();
  Ref<Listener> listener = New<Listener>();
};

// Just the static row of an item; its id and count are given when it is added to the bag.
Ref<ItemData> Item(int sid, int effect = 0) {
  auto item = New<ItemData>();
  item->sitem_data_ = New<SItemData>();
  item->sitem_data_->item_sid_ = sid;
  item->sitem_data_->item_effect_ = effect;
  return item;
}

}  // namespace

// --- Bags.

TEST_F(Model, ItemsLieInStacks) {
  auto bag = core->item_bag_;
  // Stacks are kept by id, not by kind: the second call for 7 adds to its stack (5 + 3 = 8), while
  // 8 opens another stack of the same kind. The count by kind spans both: 8 + 2 = 10.
  bag->addGameItem(7, Item(30013), 5);
  bag->addGameItem(7, Item(30013), 3);
  bag->addGameItem(8, Item(30013), 2);
  bag->addGameItem(9, Item(40001, 24), 1);
  EXPECT_EQ(bag->getItemCount(30013), 10);
  EXPECT_EQ(bag->firstGameItem(30013)->count_, 8);
  // The effect 24 is what makes 40001 a fragment; 30013 was built with effect 0.
  EXPECT_TRUE(bag->checkFragment(40001));
  EXPECT_FALSE(bag->checkFragment(30013));

  // The new count is returned, and reaching 0 doesn't drop the stack. Dropping it is a step of its
  // own, removeGameItem, after which the search by kind moves on to stack 8.
  EXPECT_EQ(bag->changeItemCount(7, 0), 0);
  EXPECT_TRUE(bag->getGameItem(7)) << "who hears of it still finds the empty stack";
  bag->removeGameItem(7);
  EXPECT_EQ(bag->firstGameItem(30013)->item_id_, 8);
  bag->removeGameItem(8);
  EXPECT_FALSE(bag->firstGameItem(30013));
  // Stack 8 is gone by now, and -1 tells that apart from a stack whose count became 0.
  EXPECT_EQ(bag->changeItemCount(8, 1), -1);

  EXPECT_TRUE(bag->checkItem(Item(40001), 1));
  EXPECT_FALSE(bag->checkItem(Item(40001), 2)) << "nothing makes another one";
}

TEST_F(Model, RuneIdsTellWhereARuneIs) {
  auto bag = core->rune_bag_;
  bag->AddRuneInst(20006, 1, 2, 3, 4, 5, 6);
  // The id of a worn rune holds its hero and slot: 1990 * 10 + 3 = 19903, which is how
  // getEquipRuneInst(1990, 3) finds it below.
  bag->AddRuneInst(19903, 1, 2, 3, 4, 5, 6);
  bag->AddRuneInst(19903, 9, 9, 9, 9, 9, 9);
  EXPECT_TRUE(bag->runes_.Contains(20006));
  auto worn = bag->getEquipRuneInst(1990, 3);
  ASSERT_TRUE(worn);
  EXPECT_EQ(worn->color_, 1) << "a known rune stays as it is";
  // Two calls for the same 2 and 4 leave one entry, in which the later value 2 replaces 1. Of the
  // four calls in all just two entries come.
  for (float value : {1.f, 2.f}) bag->HandleRuneProp(19903, 2, 4, value);
  bag->HandleRuneProp(19903, 2, 5, 3);
  bag->HandleRuneProp(19903, 3, 5, 4);
  ASSERT_EQ(worn->append_prop_.Count(), 2);
  EXPECT_EQ(worn->append_prop_[0]->value_, 2);
  // Nothing is expected of the result; the call has to return without an error.
  bag->HandleRuneMerge(1);
}

TEST_F(Model, FashionIsWornInSlots) {
  auto bag = core->Fashion_bag_;
  // State and slot are set before the fashion enters the bag, so it arrives as one that is already
  // worn.
  auto add = [&](int id, int slot) {
    auto fashion = New<PlayerFashion>();
    fashion->id_ = id;
    fashion->state_ = EFashionState_On;
    fashion->equip_index_ = slot;
    bag->addPlayerFashion(fashion);
    return fashion;
  };
  auto first = add(1, 2), second = add(2, 3);
  add(3, 2);
  EXPECT_EQ(bag->getEquipFashionByIndex(2), first) << "a taken slot stays as it is";

  // Both slots are taken, so the two change places, and equip_index_ has to follow the slot table:
  // the first goes from 2 to 3, the second from 3 to 2.
  EXPECT_TRUE(bag->dragEquipFashion(2, 3));
  EXPECT_EQ(bag->getEquipFashionByIndex(3), first);
  EXPECT_EQ(bag->getEquipFashionByIndex(2), second);
  EXPECT_EQ(second->equip_index_, 2);
  // Slot 4 is free, so this is a plain move that leaves 3 empty. Dragging out of the empty slot 3
  // afterwards is refused.
  EXPECT_TRUE(bag->dragEquipFashion(3, 4));
  EXPECT_FALSE(bag->getEquipFashionByIndex(3));
  EXPECT_EQ(first->equip_index_, 4);
  EXPECT_FALSE(bag->dragEquipFashion(3, 2));
  // Removing a worn fashion must clear its slot as well, or the slot would still lead to it.
  bag->removePlayerFashion(1);
  EXPECT_FALSE(bag->getEquipFashionByIndex(4));
}

TEST_F(Model, WornAttributesAddUpInTheOrderMet) {
  struct Row {
    float buffer_scale_;
  };
  static const Row half = {0.5f};
  WornItems<PlayerFashion> worn{Map<int, Ref<PlayerFashion>>::New(), Map<int, int>::New()};
  // Slots are added out of order on purpose of the check below: 1 brings the attributes 8 and 5, 2
  // brings 7 and 5, 3 brings 6 and 5. The result 8, 5, 7 shows that slots are walked by number,
  // not as they were added.
  for (int slot : {2, 1, 3}) {
    auto item = New<PlayerFashion>();
    item->guid_ = slot;
    for (int index : {9 - slot, 5}) {
      item->props_.Set(index, New<DisplayPropValueSpecific>());
      item->props_[index]->Prop_value_ = 10.2f;
    }
    worn.items.Add(slot, item);
    worn.slots.Add(slot, slot);
  }
  auto player = List<Ref<SProInfo>>::New(), heroes = List<Ref<SProInfo>>::New();
  // The piece with guid 3 has no row and adds nothing: attribute 6 is missing from the result, and
  // 5 is the sum of two pieces instead of three.
  worn.AddUp([](int guid) { return guid == 3 ? nullptr : &half; },
             [](float value) { return std::ceil(value); }, player, heroes);
  ASSERT_EQ(player.Count(), 3);
  ASSERT_EQ(heroes.Count(), 3);
  const int order[] = {8, 5, 7};
  for (int i = 0; i < 3; ++i) {
    EXPECT_EQ(player[i]->pro_index_, order[i]);
    EXPECT_EQ(heroes[i]->pro_index_, order[i]);
  }
  // Each value is rounded up before it is added: 11 + 11 = 22, where rounding the sum 20.4 would
  // give 21. The heroes get half of that, 11; rounding each half up would give 6 + 6 = 12.
  EXPECT_EQ(player[1]->pro_value_, 22);
  EXPECT_EQ(heroes[1]->pro_value_, 11);
}

// --- The line-up.

TEST_F(Model, HeroesTakeTheirRowsLowestFreeSlot) {
  auto formation = core->card_formation_;
  EXPECT_EQ(formation->equipCard(AddCard(1001, 1))->slot_id_, 1);
  EXPECT_EQ(formation->equipCard(AddCard(1002, 1))->slot_id_, 2);
  EXPECT_EQ(formation->equipCard(AddCard(1003, 2))->slot_id_, 11);
  EXPECT_EQ(formation->equipCard(AddCard(1990, 2))->slot_id_, 12);
  EXPECT_EQ(formation->equipCard(AddCard(1004, 2))->slot_id_, 13);

  // The player's own hero goes to the front to make place behind.
  EXPECT_EQ(formation->equipCard(AddCard(1005, 2))->slot_id_, 12);
  // The back row was full with 1003, 1990 and 1004, and slot 3 in front was free. So 1990 moves
  // from 12 to 3 and 1005 takes the 12 it left; the table by card and the table by slot must agree
  // on the move.
  EXPECT_EQ(formation->sid_cards_[1990]->slot_id_, 3);
  EXPECT_EQ(formation->slot0_cards_[3], formation->sid_cards_[1990]);

  EXPECT_FALSE(formation->equipCard(AddCard(1006, 1))) << "six stand there";
  // 0 means that no slot is free. With the front full too, 1990 can't give way a second time and
  // stays in 3.
  EXPECT_EQ(formation->findSlot(AddCard(1007, 2)), 0);
  EXPECT_EQ(formation->sid_cards_[1990]->slot_id_, 3);
  // A card that already stands in the line-up keeps its slot, even though the line-up is full.
  EXPECT_EQ(formation->equipCard(core->card_bag_->getGameCard(1001))->slot_id_, 1);
}

TEST_F(Model, HeroesMoveAndSwap) {
  auto formation = core->card_formation_;
  auto first = AddCard(1001, 1), second = AddCard(1002, 1), third = AddCard(1003, 2);
  auto a = formation->equipCard(first), b = formation->equipCard(second);
  // A slot that is named outright isn't bound to the row of the attack type: a card of type 1 may
  // stand in 13. The old slot must be emptied, or the card would stand in two places.
  formation->equipCardToSlot(first, 13);
  EXPECT_EQ(a->slot_id_, 13);
  EXPECT_FALSE(formation->slot0_cards_.Contains(1));
  // Both cards are in the line-up, so they swap: the first comes from 13 to 2, and the one in 2
  // goes to 13.
  formation->equipCardToSlot(first, 2);
  EXPECT_EQ(a->slot_id_, 2);
  EXPECT_EQ(b->slot_id_, 13);
  EXPECT_EQ(formation->slot1_cards_[13], b);
  // The third card comes from outside and has no slot to give in exchange. The card it meets
  // leaves the line-up, with slot 0 and no entry by sid.
  formation->equipCardToSlot(third, 13);
  EXPECT_EQ(b->slot_id_, 0);
  EXPECT_FALSE(formation->sid_cards_.Contains(1002));
  EXPECT_THROW(formation->equipCardToSlot(a, 13), Error);
  EXPECT_THROW(formation->equipCardToSlot(b, 1), Error);
  // The two refused calls changed nothing in the number of cards.
  EXPECT_EQ(formation->sid_cards_.Count(), 2);
}

// --- The local save.

TEST_F(Model, SavesOutliveTheClientWhateverTheAccountIsCalled) {
  Text folder = wr_path_;
  for (const char* account :
       {"zhao.yun-1", "../../zhao", "/etc/zhao", "趙 雲", "..", "%2E%2E", "a/b", "a_b"}) {
    auto save = New<LocalSave>();
    save->initLocalSave(account);
    // The value is the account's own name, so a save that was read from another account's file
    // shows at once.
    save->createNode("music", account);
    // An entry with an empty text doesn't come back either: of the four just "music" is counted
    // after reading.
    save->createNode("empty", "");
    save->createNode("no name", "lost");  // it can't be an element, and must not cost the others
    save->createNode("3(", "lost");
    save->writeSave();
  }
  // Reading starts when all accounts have been written. If two names led to one file, say "a/b"
  // and "a_b", the later would have replaced the earlier, and its music would be wrong here.
  for (const char* account :
       {"zhao.yun-1", "../../zhao", "/etc/zhao", "趙 雲", "..", "%2E%2E", "a/b", "a_b"}) {
    auto save = New<LocalSave>();
    save->initLocalSave(account);
    // Whatever the name holds, the file lies directly in the save folder. The "x" stands for a
    // file name, so that both sides have one to cut off.
    EXPECT_EQ(Files::Folder(save->save_path_), Files::Folder(folder + "x")) << account;
    save->readSave();
    EXPECT_EQ(save->getNode("music"), account);
    EXPECT_EQ(save->getNode("unknown"), "");
    EXPECT_EQ(save->nodes_.Count(), 1);
  }
  // A plain name is used for the file as it is.
  EXPECT_TRUE(Files::Exists(folder + "zhao.yun-1.xml"));
}

TEST_F(Model, ASaveThatCantBeReadIsntWrittenOver) {
  Text file = wr_path_ + "damaged.xml";
  // The text breaks off inside an attribute, so it can't be parsed. The failed reading has to be
  // remembered by the save, since writeSave comes later and must then leave the file alone.
  Files::Write(file, "<saves><music value=");
  auto save = New<LocalSave>();
  save->initLocalSave("damaged");
  save->readSave();
  save->createNode("music", "on");
  save->writeSave();
  EXPECT_EQ(Files::Read(file), "<saves><music value=");
}

// The program may end at any moment of writing: what is read afterwards is the old save or the new one.
TEST_F(Model, SaveSurvivesACrash) {
  constexpr int crashes = 20, entries = 3000;
  auto save = New<LocalSave>();
  save->initLocalSave("crashing");
  // All entries get the same value in a round, so a file mixed from two rounds would show as
  // differing values.
  auto fill = [&](Text value) {
    for (int i = 0; i < entries; ++i) save->createNode(Str("key", i), value);
  };
  fill("first");
  save->writeSave();
  for (int crash = 0; crash < crashes; ++crash) {
    int written[2];
    // Through this pipe the writer reports each save it has finished, one byte at a time.
    ASSERT_EQ(pipe(written), 0);
    pid_t writer = fork();
    if (writer == 0) {
      // The child writes until it is killed. It must not return into the test run, of which it
      // holds a copy, hence the endless loop and _exit.
      for (int round = 0;; ++round) {
        fill(ToText(round));
        save->writeSave();
        if (write(written[1], "", 1) < 0) _exit(1);
      }
    }
    char once;
    // Waits for the first finished save of this writer. Without it the kill could come before any
    // round was saved, and "first" could rightly still be in the file.
    ASSERT_EQ(read(written[0], &once, 1), 1);
    // The delay grows by 3 ms from one crash to the next, 0 to 57 ms, so that the kill falls on
    // different moments of writing.
    usleep(crash * 3000);
    kill(writer, SIGKILL);
    // The writer has to be gone before the file is read, and reaping it leaves no zombie behind.
    waitpid(writer, nullptr, 0);
    for (int end : written) close(end);
    // A new object, so that what is compared comes from the file and not from the entries that
    // fill left in memory.
    auto read = New<LocalSave>();
    read->initLocalSave("crashing");
    read->readSave();
    // A file that was cut short would lack entries.
    ASSERT_EQ(read->nodes_.Count(), entries);
    Text value = read->getNode("key0");
    for (auto [key, other] : read->nodes_) ASSERT_EQ(other, value);
    EXPECT_NE(value, "first");
  }
}

// --- The client's life.

TEST_F(Model, NothingOfOneAccountIsLeftForTheNext) {
  int firstId = core->local_client_id_;
  // The connection belongs to the core rather than to the account, and has to be the same one
  // after the change of client.
  auto session = core->Net();
  core->account_name_ = "first";
  core->player_ = New<SUserPlayer>();
  core->item_bag_->addGameItem(7, Item(30013), 5);
  AddCard(1001, 1);
  AddUnit(3);
  core->family_members_ = List<Ref<SFamilyPlayer_Pack>>::New(2);
  core->bind_friend_open_id_ = "friend";
  core->activity_type_done.Set(1, 2);
  core->miner_db_id_ = 4;
  setStateVariable("FieldBackGround", 3);
  core->local_save_->initLocalSave("first");
  // Nothing here calls writeSave. That first.xml exists at the end shows that closing the client
  // writes the save.
  core->local_save_->createNode("music", "off");

  // -1 means that no native files are being loaded; otherwise the pass would stop before it
  // reaches the clients.
  load_file_index_ = -1;
  // Closing just marks the client. The next pass takes it away and sets the state to Idle, so a
  // login has to wait for that pass.
  core->closeGameClient();
  EXPECT_EQ(core->client_work_state_, EWorkState_Close);
  GameClientAdapter::gameUpdate();
  EXPECT_EQ(core->client_work_state_, EWorkState_Idle);
  EXPECT_FALSE(GameClientAdapter::getGameClient(firstId));
  EXPECT_EQ(GameClientAdapter::cur_local_client_id_, 0);

  core->initGameClient();
  // Ids go up and aren't given again at once, so the old id doesn't lead to the new client.
  EXPECT_EQ(core->local_client_id_, firstId + 1);
  EXPECT_EQ(GameClientAdapter::cur_local_client_id_, firstId + 1);
  EXPECT_EQ(core->Net(), session);
  EXPECT_TRUE(core->account_name_.IsEmpty());
  EXPECT_FALSE(core->player_);
  EXPECT_EQ(core->item_bag_->items_.Count(), 0);
  EXPECT_EQ(core->card_bag_->sid_cards_.Count(), 0);
  EXPECT_EQ(core->client_units_.Count(), 0);
  EXPECT_FALSE(core->family_members_);
  EXPECT_TRUE(core->bind_friend_open_id_.IsEmpty());
  EXPECT_EQ(core->activity_type_done.Count(), 0);
  EXPECT_EQ(core->miner_db_id_, 0);
  int value = 5;
  // False says that the variable isn't set at all, which a default value alone couldn't show.
  EXPECT_FALSE(getStateVariable("FieldBackGround", value));
  EXPECT_EQ(core->local_save_->nodes_.Count(), 0);
  EXPECT_TRUE(Files::Exists(wr_path_ + "first.xml"));
}

// Commands first, then deaths, then the clients' own time; and while the native library loads, no further
// than deaths.
TEST_F(Model, NativePassKeepsItsOrder) {
  // The log function is a lambda without captures, so it reaches the listener through a static.
  // That is set anew in each run, because each test has its own listener.
  static Listener* log;
  log = listener.Get();
  GameClientAdapter::outputlog_ = [](Text line, int) {
    // The log line goes into the same list as the events, which makes the order between a
    // command's output and the events comparable.
    if (line.StartsWith("Total:")) log->heard.push_back(line.String());
  };
  AddUnit(3)->dead_flag_ = 1;
  core->player_ = New<SUserPlayer>();
  core->player_->player_level_ = player_point_last_level_ = 1;
  player_point_last_max_ = 100;
  // With the countdown at 0 a play point is due in the next pass, so play_point_ goes from 0 to 1
  // there.
  player_point_cd_ = 0;
  load_file_index_ = -1;
  core->last_fight_time_ = Clock::LocalNow();
  setCommand("countClient");
  EXPECT_TRUE(TakeHeard().empty()) << "commands wait for the pass";
  GameClientAdapter::gameUpdate();
  Heard heard = TakeHeard();
  ASSERT_EQ(heard.size(), 3u);
  // It is the client that is counted here; the unit marked as dead doesn't show in these numbers.
  EXPECT_EQ(heard[0], "Total:1,alive:1,dead:0,null:0");
  EXPECT_EQ(heard[1], "HandleUnitDeadCmd 3");
  EXPECT_TRUE(heard[2].starts_with("HandlePlayPointCmd"));
  EXPECT_EQ(core->player_->play_point_, 1);
}

TEST_F(Model, NativeFilesAreLoadedSomeInEachPass) {
  core->player_ = New<SUserPlayer>();
  core->player_->player_level_ = 1;
  startLoadConfig();
  int files = load_file_max_;
  // With a single file there would be no pass in between in which the clients could be seen
  // waiting.
  ASSERT_GT(files, 1);
  // A login is refused with -1 as long as files are being loaded.
  EXPECT_EQ(core->tloginPlayer(New<SPlayerLoginData>(), 1), -1);
  player_point_cd_ = 0;
  // Each turn is one pass, until the index falls below 0. The point is still 0 before the last
  // pass and 1 after it, so the pass that ends the loading goes on to the clients at once.
  for (int loaded = 0; load_file_index_ >= 0; loaded = load_file_index_) {
    ASSERT_GE(load_file_index_, loaded);
    EXPECT_EQ(core->player_->play_point_, 0) << "clients wait until all is loaded";
    GameClientAdapter::gameUpdate();
  }
  EXPECT_EQ(core->player_->play_point_, 1);
  EXPECT_EQ(player_point_cd_, SecondsPerPoint());

  // The fraction is the part of the next point already gained: with 10.25 a quarter is done, and
  // three quarters of SecondsPerPoint are left.
  core->player_->play_point_ = 10.25;
  EXPECT_EQ(getNextPointCDTime(), SecondsPerPoint() * 0.75);
  // Far above the maximum, all points are there already, so the time when they will be is now.
  core->player_->play_point_ = 1000;
  EXPECT_EQ(getAllPointTime(), getLocalDateTime());
  GameClientAdapter::gameUpdate();
  EXPECT_EQ(core->player_->play_point_, 1000) << "there are enough";
}

// After a fatal error the library is closed; the next login finds it open again, with its rows.
TEST_F(Model, NativeLibraryOpensAgainForTheNextLogin) {
  startLoadConfig();
  GameClientAdapter::closeGameWork();
  // The second closing must do no harm, as nothing is open any more.
  GameClientAdapter::closeGameWork();
  core->closeGameClient();
  GameClientAdapter::gameUpdate();
  EXPECT_EQ(core->client_work_state_, EWorkState_Idle);
  // Set by hand, so that the 0 found afterwards can come from nothing but initGameClient starting
  // to load again.
  load_file_index_ = -1;
  core->initGameClient();
  EXPECT_EQ(load_file_index_, 0);
}

TEST_F(Model, CommandsAreOneLineEach) {
  // What a player wrote can't become a second request.
  static std::vector<std::string> lines;
  GameClientAdapter::outputlog_ = [](Text line, int) { lines.push_back(line.String()); };
  // Were the text split at the line break, countClient would run as a command of its own and log a
  // line that starts with "Total:".
  setCommand("send_chat 1 null 0 hello\ncountClient");
  load_file_index_ = -1;
  GameClientAdapter::gameUpdate();
  for (auto& line : lines) EXPECT_FALSE(line.starts_with("Total:")) << line;
}

// --- Units of a battle.

TEST_F(Model, DialogsComeInOrderOnceTheirUnitsAreThere) {
  AddUnit(7);
  AddUnit(8);
  auto dialog = [](int unit, int context) {
    auto dialog = New<WaitDialog>();
    dialog->unit_id_ = unit;
    dialog->context_id_ = context;
    dialog->dialog_data_ = New<SDialogData>();
    return dialog;
  };
  // A dialog without units has nothing to wait for and is shown at once.
  showDialog(dialog(0, 0));
  EXPECT_EQ(TakeHeard(), Heard{"HandleDialog"});
  showDialog(dialog(7, 8));
  // This one needs no units, but it came after a dialog that is still waiting and must not
  // overtake it.
  showDialog(dialog(0, 0));
  // The dialog needs both its speaker 7 and its context 8, so one of them isn't enough.
  createUnitOK(7);
  EXPECT_EQ(TakeHeard(), Heard{});
  createUnitOK(8);
  // Reporting the same unit again must not show the dialogs twice.
  createUnitOK(8);
  EXPECT_EQ(TakeHeard(), (Heard{"HandleDialog", "HandleDialog"}));
  // No unit 9 was added here, so the native side is answered with an event to remove it.
  createUnitOK(9);
  EXPECT_EQ(TakeHeard(), Heard{"RemoveClientUnitCmd 9"});
}

TEST_F(Model, FieldClosesOnce) {
  // With 1 the first request closes the field and uses the permission up; with 2 a request does
  // nothing. Three requests thus bring one event.
  core->delay_close_field_ = 1;
  EXPECT_EQ(requestCloseField(), 1);
  EXPECT_EQ(requestCloseField(), 0);
  core->delay_close_field_ = 2;
  EXPECT_EQ(requestCloseField(), 0);
  EXPECT_EQ(TakeHeard(), Heard{"HandleFieldCloseCmd"});
}

// --- The player.

TEST_F(Model, StagesHaveMoreAttemptsWhileTheActivityRuns) {
  struct Case {
    int most, multipleFlag, multiple, more, expected;
  };
  auto activity = core->m_addTimesData;
  activity->open_flag = true;
  activity->field_types = Map<int, fieldInfo>::New();
  // With the flag the daily count is multiplied, 5 * 2 = 10, without it the addition counts, 5 + 3
  // = 8. A factor of 50 or an addition of 100 is passed over and leaves 5. Daily counts of 1001
  // and -1 give 1.
  for (Case c : {Case{1001, 1, 2, 3, 1},
                 {-1, 1, 2, 3, 1},
                 {5, 1, 2, 3, 10},
                 {5, 1, 50, 3, 5},
                 {5, 0, 2, 3, 8},
                 {5, 0, 2, 100, 5}}) {
    activity->field_types.Set(12, {12, 1, c.multipleFlag});
    auto field = New<SFightFieldData>();
    field->field_type_ = 12;
    field->daily_count_max_ = c.most;
    field->multiple_ = c.multiple;
    field->add_times_ = c.more;
    EXPECT_EQ(GetAddTimesDailyMax(field), c.expected);
    // The activity has no entry for type 13, so neither factor nor addition applies; the odd daily
    // counts still become 1.
    field->field_type_ = 13;
    EXPECT_EQ(GetAddTimesDailyMax(field), c.most == 5 ? 5 : 1);
  }
}

TEST_F(Model, ClocksCountInUtc) {
  Clock::SetLocalNow(DateTime(2026, 3, 1, 9, 0, 0));  // midnight in UTC
  EXPECT_EQ(getDateSec(), 1772323200);
  EXPECT_EQ(getDateTime(1772323200), DateTime(2026, 3, 1, 9));
  // A zone with summer time from April to October. March stays at nine hours and July gets ten, so
  // the offset must be that of the converted date, not one fixed for all.
  setenv("TZ", "JST-9JDT,M4.2.6,M10.5.0", 1);
  tzset();
  EXPECT_EQ(getDateTime(1772323200), DateTime(2026, 3, 1, 9));
  EXPECT_EQ(getDateTime(1782864000), DateTime(2026, 7, 1, 10));  // midnight in UTC as well
  setenv("TZ", "JST-9", 1);
  // The C library takes over a changed TZ when tzset is called.
  tzset();
  // The server is an hour ahead, which moves server_time from 9:00 to 10:00; getLocalDateTime
  // follows the server too.
  server_time_offset_ = 3600;
  EXPECT_EQ(server_time(), DateTime(2026, 3, 1, 10));
  EXPECT_EQ(getLocalDateTime(), server_time());
  EXPECT_EQ(getDateTimeFromDailySec(3600), DateTime(2026, 3, 1, 1));
  // The server's hour is included, and the count starts 946684800 seconds later than that of
  // getDateSec.
  EXPECT_EQ(GameClientAdapter::NativeSeconds(), 1772323200 + 3600 - 946684800);
}

// --- Messages of the target activities.

namespace {

ByteWriter StateOf(int units, bool hasParam) {
  ByteWriter state;
  // The number of targets is one byte, so 255 is the most a state can hold.
  state.Write<std::int32_t>(1).Write<std::int64_t>(99).Write<std::uint8_t>(units);
  for (int i = 0; i < units; ++i) {
    state.Write<std::int32_t>(i).Write<std::int32_t>(10 * i).Write<std::uint8_t>(2);
    // Nothing in the payload tells whether this number follows. The reader has to know it from the
    // type of the activity, or it would lose its place from the first target on.
    if (hasParam) state.Write<std::int32_t>(7);
  }
  return state;
}

// The length before the payload lets a reader step over a type it doesn't know.
void AddActivity(ByteWriter& message, int type, const std::string& payload) {
  message.Write<std::int32_t>(type)
      .Write<std::int32_t>(1)
      .Write<std::uint16_t>(payload.size())
      .WriteBytes(payload);
}

}  // namespace

TEST_F(Model, TargetActivitiesAreToldByMessages) {
  auto activities = core->commerceActMgr;
  ByteWriter all;
  all.Write<std::uint8_t>(3);
  AddActivity(all, 45, "of no concern");
  AddActivity(all, ActivityType_SingleConsume, StateOf(255, true).Bytes());  // longer than 2048 bytes
  AddActivity(all, ActivityType_FortuneGift, StateOf(3, false).Bytes());
  ByteReader message(all.Bytes());
  activities->synActivityStat(message);
  // The message is used up to its last byte, the skipped activity included.
  EXPECT_EQ(message.Left(), 0u);
  EXPECT_EQ(TakeHeard(), (Heard{"handle_CE_CostReturnInfo 49", "handleSynFortuneGiftStat 1"}));
  EXPECT_FALSE(activities->getActStat(45));
  // StateOf counts its targets from 0, so 255 are sent and 254 kept, up to 254.
  EXPECT_EQ(activities->getActStat(ActivityType_SingleConsume)->unit_map_.Count(), 254) << "0 is no target";
  EXPECT_EQ(activities->getActStat(ActivityType_SingleConsume)->unit_map_[254].param, 7);

  auto change = [&](int guid) {
    ByteWriter one;
    one.Write<std::int32_t>(ActivityType_FortuneGift).Write<std::int32_t>(1).Write<std::uint8_t>(1);
    one.Write<std::int32_t>(guid).Write<std::int32_t>(50).Write<std::uint8_t>(3);
    ByteReader message(one.Bytes());
    activities->singleActivityOperate(message);
  };
  // StateOf(3) left the targets 1 and 2, so 2 is known and 5 isn't. The progress of 2 goes from 20
  // to 50.
  change(2);
  change(5);
  EXPECT_EQ(TakeHeard(), Heard{"handleSynFortuneGiftUnit"}) << "an unknown target changes nothing";
  EXPECT_EQ(activities->getActStat(ActivityType_FortuneGift)->unit_map_[2].progress, 50);

  // A payload that claims more than there is ends the message; what follows isn't taken for activities.
  ByteWriter broken;
  broken.Write<std::uint8_t>(2).Write<std::int32_t>(45).Write<std::int32_t>(1).Write<std::uint16_t>(60000);
  AddActivity(broken, ActivityType_FortuneGift, StateOf(3, false).Bytes());
  ByteReader rest(broken.Bytes());
  EXPECT_THROW(activities->synActivityStat(rest), Error);
  // This activity was known before the message, so the old states are dropped before reading
  // starts and don't come back when it fails.
  EXPECT_FALSE(activities->getActStat(ActivityType_FortuneGift));
}
