// What the native library calls: how each callback changes the client's model, and which event it raises
// then.
#include "abi/AppearanceRecords.h"
#include "abi/BattleRecords.h"
#include "abi/ClientEnums.h"
#include "abi/CompetitionEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/LotteryRecords.h"
#include "abi/SocialRecords.h"
#include "clientdll/Raise.h"
#include "clientdll/raise/Activity.h"
#include "clientdll/raise/Battle.h"
#include "clientdll/raise/Cards.h"
#include "clientdll/raise/Common.h"
#include "clientdll/raise/Competition.h"
#include "clientdll/raise/Dungeon.h"
#include "clientdll/raise/Equip.h"
#include "clientdll/raise/Items.h"
#include "clientdll/raise/Login.h"
#include "clientdll/raise/Player.h"
#include "engine/device/Files.h"
#include "game/native/GameClientAdapter.h"
#include "game/native/model/AttackRecorder.h"
#include "game/native/model/BattleUnits.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameClientUnit.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/GameScene.h"
#include "game/native/model/GeneralFashionBag.h"
#include "game/native/model/LocalSave.h"
#include "game/native/model/MailBag.h"
#include "tests/native/NativeEvents.h"

using namespace GameClient;

namespace {

// Plays the part of the native library: the tests call the functions of Raise with the id of the
// running client and compare the client's model under core, and the events it raised, with what
// they expect. Play runs named steps and compares the events of each, Fail runs steps that must
// end in an error, and TakeHeard hands over and clears what was heard. The helpers build records
// and bring a battle to the point where changes of its units are told at once. The id in me is
// read after the base SetUp and goes stale when the client is closed.
class Callbacks : public NativeEvents {
 protected:
  static Ref<SSkillData> Skill(int id, const char* resource = "", const char* name = "") {
    auto skill = New<SSkillData>();
    skill->skill_raw_id_ = id;
    skill->skillRes_ = resource;
    skill->skillName_ = name;
    return skill;
  }
  static Ref<SGameUnit> Turn(int unit) {
    auto turn = New<SGameUnit>();
    turn->unit_id_ = unit;
    return turn;
  }

  void BeginField(int type = 1) {
    auto field = New<SFightFieldData>();
    field->field_id_ = 103;
    field->field_type_ = static_cast<std::uint8_t>(type);
    // 77 is the player's own id and 5 the opponent's. Their order decides the side: given as 5 and
    // 77, the player becomes the second.
    Raise::handleCreateField(me, field, 0, 77, 5);
  }
  // A parent other than 0 makes the unit a part: later messages about it are told under the id of
  // its parent.
  void AddUnit(int id, int parent = 0, int side = 0) {
    auto hero = New<SCardData>();
    hero->card_sid_ = 1101;
    hero->cardIcon_ = "icon";
    Raise::handleAddUnit(me, id, hero, static_cast<std::uint8_t>(side), 1, 2, 0, 3, 0, parent, 0);
  }
  // A running field whose scene has loaded, with units 1 and 2, and 11 as a part of 1.
  void Battle() {
    LogIn();
    BeginField();
    // Units are announced when both the native field and the scene are ready. Without these two
    // calls, the messages of the units added below would stay in the queue.
    Raise::handleFieldOK(me);
    doDelayUnitMsg();
    AddUnit(1);
    AddUnit(2, 0, 1);
    AddUnit(11, 1);
    // Confirms that the units stand in the scene, without which dialogs wait for them and their
    // removal is not told. Unit 11 needs no confirmation of its own, being a part of 1.
    for (int unit : {1, 2}) createUnitOK(unit);
    TakeHeard();
  }
  // Gives a unit a state that is told under 900 and its id. Null for shown keeps the state in the
  // model but raises no event.
  void AddState(int unit, int id, int rounds, const char* shown = "burns") {
    auto state = New<SSkillState>();
    state->state_id_ = id;
    state->left_round_ = rounds;
    auto data = New<SSkillStateData>();
    data->state_sid_ = 900;
    data->stateShow_ = shown;
    Raise::handleAddState(me, 2, unit, state, data);
  }

  void SetUp() override {
    NativeEvents::SetUp();
    me = Me();
  }
  int me = 0;
};

}  // namespace

// --- Clients and the connection.

TEST_F(Callbacks, ClientsThatAreGoneHearNothing) {
  LogIn();
  // Two kinds of wrong id are tried: one that no client has yet, and the one of a client that was
  // closed and followed by a new one. Both calls must vanish without an event or an error, and the
  // 3 of the late connection must not reach the new client's client_net_id_.
  int old = me;
  Raise::handleCoinChange(old + 1, 5);
  core->closeGameClient();
  core->initGameClient();
  Raise::handleCoinChange(old, 5);
  Raise::handleConnectOK(old, 3);
  EXPECT_EQ(TakeHeard(), Heard{});
  EXPECT_FALSE(TakeError());
  EXPECT_EQ(core->client_net_id_, 0);
}

TEST_F(Callbacks, LoginKeepsThePlayersRecord) {
  // The record lies in the native library's memory and the client is given its address, so it can
  // be read again later. The test empties the client's copy of the name to see which calls do
  // that.
  auto address = native.Place<SUserPlayer>([](auto& player) { player.playerName_ = "劉備"; });
  Fail({{"before the login", [&] { Raise::handleCoinChange(me, 5); }, {}}});
  Raise::handlePlayerInit(me, address, "somebody");
  EXPECT_EQ(core->player_->playerName_, "劉備");
  core->player_->playerName_ = "";
  // The result 1 is a failure: the event is raised, but the name stays empty although the call
  // brings one.
  Play({{"failed", [&] { Raise::handleCreatePlayer(me, "劉備", 1); }, {"HandleCreatePlayerCmd 劉備 1"}}});
  EXPECT_EQ(core->player_->playerName_, "");
  Play({{"refreshed", [&] { Raise::handleRefreshPlayer(me); }, {"HandleRefreshPlayerCmd"}},
        {"running", [&] { Raise::handleUserData(me, 0, ""); }, {"handleUserDataCmd"}}});
  EXPECT_EQ(core->player_->playerName_, "劉備");
  EXPECT_EQ(core->client_work_state_, EWorkState_Running);

  // The count is 2, so the third key, which has no value, is left out. A count of 1 with no values
  // at all is an error.
  Raise::handleNativeSaves(me, 2, {"music", "sound", "more"}, {"on", "off"});
  EXPECT_EQ(core->local_save_->getNode("sound"), "off");
  EXPECT_EQ(core->local_save_->nodes_.Count(), 2);
  Fail({{"saves without values", [&] { Raise::handleNativeSaves(me, 1, {"music"}, nullptr); }, {}}});
}

TEST_F(Callbacks, ServersTimeIsTheClients) {
  Raise::adjustTime(me, 800'000'000);
  // The clock keeps running between the two calls, hence the tolerance.
  EXPECT_NEAR(Raise::GetTimeAgent(), 800'000'000, 1);
  double offset = server_time_offset_;
  // Setting the clock to what it already shows must not move the offset, or it would drift with
  // each such call.
  Raise::adjustTime(me, Raise::GetTimeAgent());
  EXPECT_NEAR(server_time_offset_, offset, 0.1);
}

TEST_F(Callbacks, FilesAreReadAsFarAsTheyFit) {
  ::Text file = wr_path_ + "rows.txt";
  Files::Write(file, "12345");
  // Seven dashes and the closing zero. The dashes show which bytes a read has touched.
  char buffer[8] = "-------";
  // The file has 5 bytes, so room for 4 gives -1 and not a shortened text. A negative size, a size
  // of 6 MiB and a missing file are refused too, and none of the four calls may write to the
  // buffer.
  EXPECT_EQ(Raise::ReadFileAgent(file, buffer, 4), -1);
  EXPECT_EQ(Raise::ReadFileAgent(file, buffer, -1), -1);
  EXPECT_EQ(Raise::ReadFileAgent(file, buffer, 6 << 20), -1);
  EXPECT_EQ(Raise::ReadFileAgent(file + "x", buffer, 5), -1);
  EXPECT_EQ(std::string(buffer), "-------");
  EXPECT_EQ(Raise::ReadFileAgent(file, buffer, 5), 5);
  // Bytes 6 and 7 are still dashes: the reader adds no closing zero, so the caller has to go by
  // the returned length.
  EXPECT_EQ(std::string(buffer), "12345--");
}

TEST_F(Callbacks, NativeFailureClosesWhoIsLoggedIn) {
  Raise::HandleException("tick");
  EXPECT_EQ(TakeHeard(), Heard{});
  EXPECT_EQ(core->client_work_state_, EWorkState_Idle);
  // The account name is what counts as being logged in. Without one a native failure changes
  // nothing; with one it is told and the client goes to EWorkState_Close.
  core->account_name_ = "liubei";
  Raise::HandleException("tick");
  EXPECT_EQ(TakeHeard(), Heard{"HandleGameExceptionCmd tick"});
  EXPECT_EQ(core->client_work_state_, EWorkState_Close);
}

// --- The player.

TEST_F(Callbacks, NumbersOfThePlayer) {
  // Without a player, a change of tickets is ignored, whereas a change of coins at that point is
  // an error.
  Play({{"no player yet", [&] { Raise::handleLotteryTicketChange(me, 1, 2); }, {}}});
  LogIn();
  // This is 9007199254740993, the first whole number that a double cannot hold. The event must
  // carry it exactly, while the player's coin_ rounds it to 9007199254740992, so the event may not
  // be built from the stored value.
  constexpr std::int64_t much = (std::int64_t(1) << 53) + 1;
  Play({{"coins", [&] { Raise::handleCoinChange(me, much); }, {"HandleCoinChangeCmd 9007199254740993"}},
        {"money", [&] { Raise::handleMoneyChange(me, 5, 60); }, {"HandleMoneyChangeCmd"}},
        {"souls", [&] { Raise::handleSoulChange(me, 6); }, {}},
        {"tickets", [&] { Raise::handleLotteryTicketChange(me, 1, 2); }, {"HandleLotteryTicketChangeCmd"}},
        {"stamina", [&] { Raise::handlePlayPoint(me, 7.5f); }, {"HandlePlayPointCmd 7.5"}},
        {"level", [&] { Raise::handlePlayerLevelUp(me, 1, 2, 3); }, {"HandlePlayerLevelUpCmd 1 2 3"}},
        {"campaign", [&] { Raise::handleFieldProgress(me, 1, 2, 201, 4); }, {}},
        {"healed", [&] { Raise::handleExpeditionAddHpEnd(me, 1101); }, {"handleExpeditionAddHpEnd 1101"}},
        {"stars",
         [&] {
           // The count 2 cuts the array of three, and the last 2 is not told.
           Raise::handleExpeditionStarReward(me, 1, 2, {3, 1, 2});
         },
         {"handleExpeditionStarReward 1 [3,1]"}},
        {"hint",
         [&] { Raise::handleHintMessage(me, 1, "hello"); },
         {"ShowClientHint EHintType_System hello"}}});
  auto player = core->player_;
  EXPECT_EQ(player->coin_, 9007199254740992.);
  EXPECT_EQ(player->charge_total_money_, 60);
  EXPECT_EQ(player->soul_, 6);
  EXPECT_EQ(player->lottery_ticket10_, 2);
  EXPECT_EQ(player->player_level_, 2);
  EXPECT_EQ(player->hard_scene_id_, 201);
  EXPECT_EQ(player->expedition_add_hp_time_, 1);
  // The count claims 11 stars where the array has one.
  Fail({{"too many stars", [&] { Raise::handleExpeditionStarReward(me, 1, 11, {3}); }, {}}});
}

// --- Scenes and fields.

TEST_F(Callbacks, SceneKeepsItsPlayers) {
  LogIn();
  auto scene = New<SSceneData>();
  scene->scene_data_id_ = 5;
  auto player = New<SGamePlayer>();
  player->player_id_ = 8;
  // There is no scene to enter before handleCreateScene, so the first step fails for want of a
  // scene and the second is given no player either.
  Fail({{"nowhere", [&] { Raise::handleEnterScene(me, player, ""); }, {}},
        {"no player", [&] { Raise::handleEnterScene(me, nullptr, ""); }, {}}});
  Raise::handleCreateScene(me, 5, scene);
  Raise::handleEnterScene(me, player, "lobby");
  // Creating the scene again under the same id keeps the players in it; a new id, 6 below, starts
  // with nobody.
  Raise::handleCreateScene(me, 5, scene);
  EXPECT_TRUE(core->game_scene_->players_.Contains(8)) << "the same scene";
  scene->scene_data_id_ = 6;
  Raise::handleCreateScene(me, 6, scene);
  EXPECT_EQ(core->game_scene_->players_.Count(), 0);
  Raise::handleLeaveScene(me, player);
  EXPECT_TRUE(core->game_scene_);
  // 77 is the player himself. When he leaves, the whole scene goes, while the leaving of player 8
  // before left it standing.
  player->player_id_ = 77;
  Raise::handleLeaveScene(me, player);
  EXPECT_FALSE(core->game_scene_);
}

TEST_F(Callbacks, NodesHaveOwnersForATime) {
  LogIn();
  Play({{"nowhere", [&] { Raise::handleSetNodeOwner(me, 3, 8); }, {}}});
  Raise::handleCreateScene(me, 5, New<SSceneData>());
  auto player = New<SGamePlayer>();
  player->player_id_ = 8;
  Raise::handleEnterScene(me, player, "");
  TakeHeard();
  // A negative time does not become the time left: it pauses the node, which keeps its 12.5.
  Play({{"taken", [&] { Raise::handleSetNodeOwner(me, 3, 8); }, {"handleSetNodeOwnerCmd 3 8"}},
        {"time", [&] { Raise::handleSetNodeTimer(me, 3, 12.5f); }, {"handleSetNodeTimerCmd 3 12.5"}},
        {"stopped", [&] { Raise::handleSetNodeTimer(me, 3, -1); }, {"handlePauseNodeTimerCmd 3"}}});
  auto node = core->game_scene_->nodes_[3];
  EXPECT_EQ(node->player_->player_id_, 8);
  EXPECT_EQ(node->left_sec_, 12.5f);
  EXPECT_TRUE(node->pause_flag_);
  // The owner 0 means nobody. The node stays and merely loses its player.
  Play({{"left", [&] { Raise::handleSetNodeOwner(me, 3, 0); }, {"handleClearNodeOwnerCmd 3"}}});
  EXPECT_FALSE(node->player_);
  // An owner has to be in the scene, and 9 is not. Node 4 has not been taken by anybody, so there
  // is no entry whose owner or time could change.
  Fail({{"a stranger", [&] { Raise::handleSetNodeOwner(me, 3, 9); }, {}},
        {"nobody's", [&] { Raise::handleSetNodeOwner(me, 4, 0); }, {}},
        {"unknown", [&] { Raise::handleSetNodeTimer(me, 4, 5); }, {}}});
}

TEST_F(Callbacks, DialogsWaitForWhoSpeaks) {
  Battle();
  // Unit 3 is added but not confirmed, so a dialog with context 3 has to wait for it.
  AddUnit(3);
  TakeHeard();
  auto data = New<SDialogData>();
  ::Text words = ToJson(data);
  auto say = [&](int unit, int context) {
    // Copies the arguments, as the returned function is called after say has ended.
    return [=, this] { Raise::handleDialog(me, data, unit, context, 1); };
  };
  auto said = [&](int unit, int context) {
    return Str("HandleDialog ", words, " ", unit, " ", context, " 1").String();
  };
  // The dialog with context -1 waits for nobody itself, but must not overtake the one that is
  // held. Confirming unit 3 releases both in the order in which they came.
  Play({{"at once", say(1, 0), {said(1, 0)}},
        {"not there yet", say(1, 3), {}},
        {"behind it", say(2, -1), {}},
        {"now", [&] { createUnitOK(3); }, {said(1, 3), said(2, -1)}}});
  Fail({{"nothing to say", [&] { Raise::handleDialog(me, nullptr, 1, 0, 1); }, {}}});
}

// The presentation and the native library get ready in any order; each unit is announced when both are.
TEST_F(Callbacks, UnitsWaitForBothSides) {
  LogIn();
  BeginField();
  EXPECT_EQ(TakeHeard(), Heard{"HandleCreateFieldCmd 103 0 77 5"});
  AddUnit(1);
  AddUnit(11, 1);
  // Skills queue behind their unit just as the unit itself does; otherwise they would reach a unit
  // that the scene does not know yet.
  Raise::handleUnitSkillInit(me, 1, 1, {Skill(5)});
  Play({{"the native field is ready", [&] { Raise::handleFieldOK(me); }, {}}});
  Raise::handleBackground(me, 12);
  TakeHeard();
  doDelayUnitMsg();
  Heard heard = TakeHeard();
  // The queue keeps its order: the unit, its skills, the field, and the background that was set
  // after it. Unit 11 has no message of its own, as it is a part of 1.
  ASSERT_EQ(heard.size(), 4u);
  EXPECT_TRUE(heard[0].starts_with("AddClientUnitCmd 1 "));
  EXPECT_TRUE(heard[1].starts_with("HandleUnitSkillInitCmd 1 "));
  EXPECT_EQ(heard[2], "HandleFieldOKCmd");
  EXPECT_EQ(heard[3], "HandleBackgroundCmd 12");

  BeginField();
  AddUnit(2);
  doDelayUnitMsg();
  // The one event is that of the new field. Unit 2 stays queued until the native field is ready as
  // well.
  EXPECT_EQ(TakeHeard().size(), 1u) << "the scene is first this time";
  Raise::handleFieldOK(me);
  heard = TakeHeard();
  ASSERT_EQ(heard.size(), 2u) << "who fought in the last battle is gone";
  EXPECT_EQ(heard[1], "HandleFieldOKCmd");
}

TEST_F(Callbacks, FieldClosesWhenItsShowHasEnded) {
  Battle();
  Play({{"somebody else leaves", [&] { Raise::handleLeaveField(me, 5, "", 0); }, {}}});
  EXPECT_TRUE(core->field_data_);
  Raise::handleCloseFieldBegin(me);
  // With 0 as the last argument the field stays open until requestCloseField reports that the show
  // has ended. With 1 it closes right away, show or no show.
  Play({{"the player leaves", [&] { Raise::handleLeaveField(me, 77, "", 0); }, {}},
        {"the show ends", [&] { EXPECT_EQ(requestCloseField(), 0); }, {"HandleFieldCloseCmd"}},
        {"at once", [&] { Raise::handleLeaveField(me, 77, "", 1); }, {"HandleFieldCloseCmd"}}});
  EXPECT_FALSE(core->field_data_);
  EXPECT_EQ(core->client_units_.Count(), 0);

  Battle();
  // A fall that has not been told yet must come out before the close, since afterwards there is no
  // unit to tell it of.
  Raise::handleUnitDead(me, 2);
  Play({{"cut short, with somebody who has just fallen",
         [&] { Raise::handleLeaveField(me, 77, "", 1); },
         {"HandleUnitDeadCmd 2", "HandleFieldCloseCmd"}}});

  auto field = New<SFightFieldData>();
  Raise::handleCreateField(me, field, 0, 5, 77);
  EXPECT_EQ(core->local_corp_id_, 1) << "the player is the second";
}

// --- Units.

TEST_F(Callbacks, UnitsAreConfirmedOnce) {
  LogIn();
  BeginField();
  auto hero = New<SCardData>();
  hero->ai_card_icon_ = "Zhangjiao";
  // The force completes the name of the icon: 4, 5 and 6 add _Han, _Qun and _Shu to the one name
  // in the record. Adding unit 1 again replaces the unit that was there.
  for (auto [force, icon] : {std::pair{4, "Zhangjiao_Han"}, {5, "Zhangjiao_Qun"}, {6, "Zhangjiao_Shu"}}) {
    Raise::handleAddUnit(me, 1, hero, 0, 1, static_cast<std::uint8_t>(force), 0, 3, 0, 0, 0);
    EXPECT_EQ(getGameUnit(1)->card_data_->cardIcon_, icon);
  }
  TakeHeard();
  // The scene was not told to stand the unit up, so it needs no message to take it down. The model
  // drops it all the same.
  Play({{"never made", [&] { Raise::handleDelUnit(me, 1, 1); }, {}}});
  EXPECT_FALSE(getGameUnit(1));
  AddUnit(1);
  createUnitOK(1);
  Play({{"held back", [&] { Raise::handleDelUnit(me, 1, 0); }, {}}});
  AddUnit(1);
  createUnitOK(1);
  // The last argument 1 has the removal told, even for a unit 9 that the model does not know; with
  // 0 a confirmed unit goes without an event.
  Play({{"by force", [&] { Raise::handleDelUnit(me, 1, 1); }, {"RemoveClientUnitCmd 1 1"}},
        {"unknown", [&] { Raise::handleDelUnit(me, 9, 1); }, {"RemoveClientUnitCmd 9 1"}}});
  AddUnit(1);
  createUnitOK(1);
  // Sets the flag by hand, as if the fall had not been told yet. The removal must then tell the
  // fall first.
  getGameUnit(1)->dead_flag_ = 1;
  Play({{"fallen in the same frame",
         [&] { Raise::handleDelUnit(me, 1, 1); },
         {"HandleUnitDeadCmd 1", "RemoveClientUnitCmd 1 1"}}});
}

TEST_F(Callbacks, StatesBelongToTheWholeUnit) {
  Battle();
  // The end of a state is the current round plus the rounds left: 5 + 2 = 7. The -1 of state 32
  // stays -1 and is not added to the round.
  core->round_count_ = 5;
  // The first state is given to part 11 but kept and told under unit 1. The second has nothing to
  // show and stays silent, and the third is dropped because there is no unit 9.
  AddState(11, 31, 2);
  AddState(1, 32, -1, nullptr);
  AddState(9, 33, 2);
  EXPECT_EQ(TakeHeard(), Heard{"HandleAddStateCmd 2 1 " + ToJson(getGameUnit(1)->unit_states_[31]).String()});
  EXPECT_EQ(getGameUnit(1)->unit_states_[31]->end_round_, 7);
  EXPECT_EQ(getGameUnit(1)->unit_states_[32]->end_round_, -1);
  Play({{"one round less",
         [&] { Raise::handleStateRoundChange(me, 11, 31, 1); },
         {"handleStateRoundChangeCmd 1 900 31 1"}},
        {"unknown", [&] { Raise::handleStateRoundChange(me, 1, 39, 1); }, {}},
        {"gone", [&] { Raise::handleRemoveState(me, 11, 31); }, {"HandleRemoveStateCmd 1 900 31"}}});
  // A state that leaves a dead unit is not told.
  getGameUnit(1)->dead_flag_ = 1;
  Play({{"of the dead", [&] { Raise::handleRemoveState(me, 1, 32); }, {}}});

  auto damage = New<SDamageInfo>();
  damage->target_id_ = 11;
  damage->damage_sum_ = 40;
  auto state = New<SSkillStateData>();
  state->damageName_ = "fire";
  // Part 11 takes the damage, unit 1 is named. Without a state the call is ignored, even with null
  // damage, but a state without damage is an error.
  Play({{"hurts", [&] { Raise::showStateDamage(me, 2, state, damage); }, {"ShowStateDamageCmd 1 40 fire"}},
        {"no state", [&] { Raise::showStateDamage(me, 2, nullptr, nullptr); }, {}}});
  Fail({{"no damage", [&] { Raise::showStateDamage(me, 2, state, nullptr); }, {}}});
}

// --- Attacks.

// What happens during a show is told when the show has got there.
TEST_F(Callbacks, AttacksHoldBackWhatTheyDo) {
  Battle();
  // State 31 is there before the show, so that its removal during the show has something to
  // remove.
  AddState(2, 31, 2);
  TakeHeard();
  auto skill = Skill(5, "Fire");
  // An op of 1 tells of a state being added, 0 of one being removed. The show calls these when it
  // gets to that point.
  auto operation = [](int op, int state) {
    auto one = New<SStateOperation>();
    one->op_ = static_cast<std::uint8_t>(op);
    one->unit_id_ = 2;
    one->state_id_ = state;
    return one;
  };
  auto hurt = [&] {
    Raise::handleRemoveState(me, 2, 31);
    AddState(2, 32, 2);
    AddState(2, 33, 2);
    // State 34 comes and goes within the same show, so the two cancel out and neither may be told.
    AddState(2, 34, 2);
    Raise::handleRemoveState(me, 2, 34);
    Raise::handleUnitPropChange(me, 2, "hp_", 0);
    Raise::handleUnitDead(me, 2);
    Raise::handleUnitRevive(me, 1);
  };
  ::Text burns = ToJson(getGameUnit(2)->unit_states_[31]);
  // The expected JSON of the other states: they come from the same helper as 31 and differ from it
  // in the id.
  auto state = [&](int id) { return burns.Replace("\"state_id_\":31", Str("\"state_id_\":", id)).String(); };
  // The show numbered 4 stays in charge when 5 begins. Then an operation releases its own change
  // and no other: the addition of 32 comes out once, and a second request finds nothing left.
  Play({{"begin", [&] { Raise::showAttackBegin(me, 4, 1, skill); }, {"handleEndPVPTimerCmd"}},
        {"a second one", [&] { Raise::showAttackBegin(me, 5, 1, skill); }, {"handleEndPVPTimerCmd"}},
        {"everything", hurt, {}},
        {"no such removal", [&] { doStateOperation(operation(0, 32)); }, {}},
        {"reached", [&] { doStateOperation(operation(1, 32)); }, {"HandleAddStateCmd 2 2 " + state(32)}},
        {"only once", [&] { doStateOperation(operation(1, 32)); }, {}}});
  // The fall was reported to the client but is still held back, so the model shows the unit alive.
  EXPECT_EQ(getGameUnit(2)->dead_flag_, 0);
  ::Text shown = ToJson(skill);
  // The end of 5 releases nothing, as 4 is the one being recorded. When the attacker is done, the
  // changed property comes first, then the removal of 31, then the addition of 33; the fall and
  // the revival wait for the end of 4.
  Play({{"the wrong end",
         [&] { Raise::showAttackEnd(me, 5, 1, 2, 0, 1, skill); },
         {Str("ShowAttackEndCmd 1 2 0 1 ", shown).String()}},
        {"the attacker is done",
         [&] { Raise::showAttackerEnd(me, 4, 1, skill); },
         {"HandleUnitPropChangeCmd 2 hp_ 0", "HandleRemoveStateCmd 2 900 31",
          "HandleAddStateCmd 2 2 " + state(33), Str("ShowAttackerEndCmd 1 ", shown).String()}},
        {"the end",
         [&] { Raise::showAttackEnd(me, 4, 1, 2, 0, 1, skill); },
         {"HandleUnitReviveCmd 1", Str("ShowAttackEndCmd 1 2 0 1 ", shown).String()}}});
  EXPECT_EQ(getGameUnit(2)->dead_flag_, 1);
  EXPECT_FALSE(core->attack_recorder_);
  // With both held back in one show, the order decides: the revival came last, so the unit must
  // end up alive.
  Raise::showAttackBegin(me, 6, 1, skill);
  Raise::handleUnitDead(me, 1);
  Raise::handleUnitRevive(me, 1);
  Raise::showAttackEnd(me, 6, 1, 2, 0, 0, skill);
  EXPECT_EQ(getGameUnit(1)->dead_flag_, 0) << "fell and rose again";
  TakeHeard();
  // With no show running the change is told at once, followed by a second event that sets the
  // property.
  Play({{"without a show",
         [&] { Raise::handleUnitPropChange(me, 2, "hp_", 5); },
         {"HandleUnitPropChangeCmd 2 hp_ 5", "setUnitPropCmd 2 hp_ 5"}}});
}

TEST_F(Callbacks, AttacksAreShownInStages) {
  Battle();
  List<Ref<DamageShowData>> steps;
  // Takes the list of steps out of the event, since comparing its whole text would hide which
  // stage each damage went to.
  m_listener->onEvent = [&](auto& data) {
    if (data->m_cmd == "ShowAttackCmd") steps = data->template Get<List<Ref<DamageShowData>>>(2);
  };
  auto damage = [](int stage, int target = 2) {
    auto one = New<SDamageInfo>();
    one->stage_id_ = static_cast<std::uint8_t>(stage);
    one->target_id_ = target;
    one->damage_sum_ = 10;
    return one;
  };
  auto text = New<SSkillEffectShow>();
  text->stage_id_ = 1;
  auto show = [&](Ref<SSkillData> skill, std::vector<Ref<SDamageInfo>> damages) {
    Raise::showAttack(me, 1, skill, 100, damages, 0, nullptr, 1, {text}, 0, nullptr);
  };
  auto stages = [&] {
    std::vector<int> all;
    for (auto step : steps) all.push_back(step->stage_id_);
    return all;
  };
  show(Skill(5, "Fire"), {damage(1), damage(1), damage(2, 11)});
  EXPECT_EQ(stages(), (std::vector{1, 1, 2}));
  // The text belongs to stage 1 and goes to the first step of that stage; the second step must not
  // repeat it.
  EXPECT_TRUE(steps[0]->text_show_);
  EXPECT_FALSE(steps[1]->text_show_);
  // The damage was aimed at part 11. The step names its unit 1 as the target and marks the part in
  // target_part_.
  EXPECT_EQ(steps[2]->damage_info_->target_id_, 1);
  EXPECT_EQ(steps[2]->damage_info_->target_part_, 1);
  // The steps come out in rising order although 3 was given first, and neither 0 nor 101 survives
  // as a stage.
  show(Skill(5, "Fire"), {damage(3), damage(0), damage(101)});
  EXPECT_EQ(stages(), (std::vector{1, 3, 3})) << "what comes late is shown late, and not beyond the end";

  // Who ran forward runs back.
  TakeHeard();
  // The first call uses up the run forward, so the second has nothing to undo and raises no event.
  Raise::showAttackBack(me, 1, Skill(5));
  Raise::showAttackBack(me, 1, Skill(5));
  EXPECT_EQ(TakeHeard().size(), 1u);

  auto quiet = damage(1);
  // A skill named Wait with no resource is told as a skipped attack. Its damage follows as an
  // extra event, but the one with the sum 0 gets none, which leaves two events.
  quiet->damage_sum_ = 0;
  show(Skill(5, "", "Wait"), {quiet, damage(1)});
  Heard heard = TakeHeard();
  ASSERT_EQ(heard.size(), 2u);
  EXPECT_TRUE(heard[0].starts_with("ShowSkipAttackCmd 1"));
  EXPECT_TRUE(heard[1].starts_with("ShowExtraDamageCmd 1"));
  show(nullptr, {damage(1)});
  EXPECT_EQ(TakeHeard(), Heard{});
}

// --- Rounds.

TEST_F(Callbacks, TurnsFollowEachOther) {
  Battle();
  AddState(1, 31, 2);
  // Unit 9 is unknown but keeps its place as null, so that the positions of the others still match
  // those of the native library.
  Raise::handleRoundBegin(me, 3, 10, 3, {Turn(1), Turn(9), Turn(2)});
  ASSERT_EQ(core->round_units_.Count(), 3);
  EXPECT_FALSE(core->round_units_[1]) << "nobody knows it";
  // Unit 11 takes position 2 while unit 2 stays in the round, as its turn below shows. Position 8
  // lies past the end, so unit 12 is put last.
  Raise::handleAddRoundUnit(me, 2, Turn(11));
  Raise::handleAddRoundUnit(me, 8, Turn(12));
  EXPECT_EQ(core->round_units_[2]->unit_id_, 11);
  EXPECT_EQ(core->round_units_.Last()->unit_id_, 12);
  TakeHeard();
  // When unit 2 begins, the turn of unit 1 is over, and its state 31 is then told with the 2
  // rounds it has left.
  Play({{"first", [&] { Raise::handleUnitBegin(me, 1); }, {"HandleUnitBeginCmd 1"}},
        {"second",
         [&] { Raise::handleUnitBegin(me, 2); },
         {"handleStateRoundChangeCmd 1 900 31 2", "HandleUnitBeginCmd 2"}},
        {"its attack", [&] { Raise::handleUnitAttackEnd(me, 2); }, {"HandleUnitAttackEndCmd 2"}},
        {"mine",
         [&] { Raise::handlePrepareSkillOK(me, 2, 1); },
         {"handlePrepareSkillOKCmd 2 1", "HandleUnitSkillBeginCmd 1 0"}},
        {"theirs", [&] { Raise::handlePrepareSkillOK(me, 1, 2); }, {}}});
  // Unit 1 has already had its turn, and a round does not go back.
  Fail({{"not in this round", [&] { Raise::handleUnitBegin(me, 1); }, {}}});
  Raise::handleRoundBegin(me, 4, 10, 2, {Turn(2), Turn(1)});
  Raise::handleUnitBegin(me, 2);
  // Unit 2 is removed in the middle of its own turn. Starting the next turn must cope with a
  // previous unit that no longer exists, and tell nothing about its states.
  Raise::handleDelUnit(me, 2, 1);
  TakeHeard();
  Play({{"who was before is gone", [&] { Raise::handleUnitBegin(me, 1); }, {"HandleUnitBeginCmd 1"}}});
  // The count 17 is refused, although the array holds a single unit.
  Fail({{"too many", [&] { Raise::handleRoundBegin(me, 4, 10, 17, {Turn(1)}); }, {}}});
}

TEST_F(Callbacks, SkillsOfPartsAreTheUnits) {
  Battle();
  List<Ref<SSkillData>> skills;
  m_listener->onEvent = [&](auto& data) {
    // The list is the first argument in the event of a team, but the second in that of a unit,
    // where the unit's id stands before it.
    int at = data->m_cmd == "HandleTeamSkillInitCmd" ? 0 : 1;
    if (data->m_cmd.Contains("SkillInit")) skills = data->template Get<List<Ref<SSkillData>>>(at);
  };
  Raise::handleUnitSkillInit(me, 1, 2, {Skill(5), Skill(6)});
  // The skill of part 11 is added behind the two of its unit, which gives three, and the event
  // carries the joined list.
  Raise::handleUnitSkillInit(me, 11, 1, {Skill(7)});
  ASSERT_EQ(skills.Count(), 3);
  EXPECT_EQ(skills.Last()->skill_raw_id_, 7);
  EXPECT_EQ(getGameUnit(1)->skills_, skills);
  Raise::handleTeamSkillInit(me, 0, {Skill(8), nullptr, Skill(9)});
  // The team list has ten places however many skills come. The null ends the input, so skill 9
  // behind it is not taken and its place stays empty.
  ASSERT_EQ(skills.Count(), 10);
  EXPECT_TRUE(skills[0]);
  EXPECT_FALSE(skills[2]);
  TakeHeard();
  Raise::handleCoolDown(me, 11, Skill(7), 2);
  EXPECT_TRUE(TakeHeard()[0].starts_with("HandleCoolDownCmd 1 "));
  Fail({{"too many", [&] { Raise::handleUnitSkillInit(me, 1, 21, {Skill(5)}); }, {}}});
}

// --- Results.

TEST_F(Callbacks, SweepsAreToldAsOne) {
  auto result = [&](int type, int levelBefore, int levelAfter) {
    auto reward = New<SFieldReward>();
    // The reward holds addresses, so its entries have to be placed in the native library's memory
    // first.
    reward->m_card_exp_[0] = native.Place<SCardExpReward>([&](auto& exp) {
      exp.old_level_ = static_cast<std::uint8_t>(levelBefore);
      exp.new_level_ = static_cast<std::uint8_t>(levelAfter);
    });
    reward->m_other_reward_[0] = KeepNative(Reward(5, 0, 100), native);  // experience of the player
    reward->m_other_reward_[1] = KeepNative(Reward(4, 30013, 1), native);
    // Place 2 stays empty on purpose. The reading stops at the gap, so item 30014 must not turn
    // up.
    reward->m_other_reward_[3] = KeepNative(Reward(4, 30014, 1), native);
    Raise::handleFieldResults(me, 1, 2, reward, type, 0.5f);
  };
  Ref<MopUpReward> sweep;
  Ref<FieldReward> field;
  m_listener->onEvent = [&](auto& data) {
    if (data->m_cmd == "HandleMopUpNodeEndCmd") sweep = data->template Get<Ref<MopUpReward>>(0);
    if (data->m_cmd == "HandleFieldResultsCmd") field = data->template Get<Ref<FieldReward>>(1);
  };
  result(0, 1, 2);
  ASSERT_TRUE(field);
  // Of the two rewards before the gap, the player's experience is not listed among the others,
  // which leaves item 30013.
  ASSERT_EQ(field->other_reward_.Count(), 1);
  EXPECT_EQ(field->other_reward_[0]->reward_id_, 30013);
  EXPECT_EQ(field->card_exp_.Count(), 1);

  TakeHeard();
  // Results of type 1 are collected for the sweep, and type 5 adds its experience without an
  // event. An end with 3 raises another message and leaves the collection alone; the 0 below
  // closes it.
  Play({{"a fight for rewards, in no scene", [&] { result(2, 1, 2); }, {}},
        {"first", [&] { result(1, 1, 2); }, {"HandleDelayRewardsCmd 1"}},
        {"second", [&] { result(1, 2, 4); }, {"HandleDelayRewardsCmd 1"}},
        {"experience", [&] { result(5, 0, 0); }, {}},
        {"paid", [&] { Raise::handleMopUpNodeEnd(me, 3); }, {"HandleMopGenerlStoryNotify 3"}}});
  Raise::handleMopUpNodeEnd(me, 0);
  ASSERT_TRUE(sweep);
  // The two fights went from 1 to 2 and from 2 to 4. The sweep tells them as one step from 1 to 4,
  // with one item from each fight.
  EXPECT_EQ(sweep->old_level_, 1);
  EXPECT_EQ(sweep->new_level_, 4);
  EXPECT_EQ(sweep->other_reward_.Count(), 2);
  EXPECT_TRUE(sweep->last_exp_reward_);
  TakeHeard();
  // The first end emptied the collection, so a second one has nothing to tell.
  Play({{"nothing more", [&] { Raise::handleMopUpNodeEnd(me, 0); }, {}}});
  Fail({{"no rewards", [&] { Raise::handleFieldResults(me, 1, 2, nullptr, 0, 0); }, {}}});
}

TEST_F(Callbacks, RewardListsDifferInWhatNullMeans) {
  auto gold = Reward(0, 0, 5), item = Reward(4, 30013, 1);
  std::string five = ToJson(gold).String(), one = ToJson(item).String();
  // The same three entries are read in different ways: in the first list null ends the reading, in
  // the chest it stays as an empty place, in the automatic fight it is skipped, and in the dungeon
  // lottery below it is an error. A count below 0 reads as an empty list.
  Play({{"the end",
         [&] {
           Raise::handlePvpSerialResult(me, {gold, nullptr, item}, {nullptr});
         },
         {"HandlePvpSerialResultCmd [" + five + "] []"}},
        {"an empty place",
         [&] {
           Raise::handleGetSceneChestReward(me, 3, {gold, nullptr, item});
         },
         {"HandleGetSceneChestReward [" + five + ",null," + one + "]"}},
        {"left out",
         [&] {
           Raise::handleAutoGetFightReward(me, 3, {gold, nullptr, item});
         },
         {"HandleAutoGetFightRewardCmd [" + five + "," + one + "]"}},
        {"a count below 0",
         [&] { Raise::handleAutoGetFightReward(me, -1, nullptr); },
         {"HandleAutoGetFightRewardCmd []"}}});
  Fail({{"an error",
         [&] {
           Raise::handleDungeonShowLotteryRsp(me, 2, {gold, nullptr});
         },
         {}},
        {"past the end", [&] { Raise::handleGetSceneChestReward(me, 7, {gold}); }, {}},
        {"no array", [&] { Raise::handleGetSceneChestReward(me, 1, nullptr); }, {}}});
}

// --- Heroes.

TEST_F(Callbacks, HeroesArriveWhole) {
  LogIn();
  auto record = New<SGameCard>();
  record->card_sid_ = 1101;
  record->default_skill_id_ = 102;
  auto skill = KeepNative(Skill(5), native);
  // The skill in place 1 has data, the one in place 2 has none and is left out.
  record->pskills_[1] = native.Place<SUnitSkill>([&](auto& one) { one.pskill_data_ = skill; });
  record->pskills_[2] = native.Place<SUnitSkill>([](auto&) {});
  // The piece in place 3 and its attribute in place 1 are moved up to index 0, since empty places
  // are skipped. Skills, in contrast, stay under the number of their place.
  record->pequips_[3] = native.Place<SEquip>([&](auto& equip) {
    equip.level_ = 4;
    equip.attrs_[1] = native.Place<SPropEntity>([](auto& prop) { prop.attri_index_ = 9; });
  });
  Raise::handleAddCard(me, record);
  auto hero = core->card_bag_->getGameCard(1101);
  ASSERT_TRUE(hero);
  EXPECT_EQ(hero->cardName_, "趙雲");
  EXPECT_EQ(hero->official_rank_skill_.Keys().Count(), 1);
  EXPECT_EQ(hero->official_rank_skill_[1]->skill_data_->skill_raw_id_, 5);
  ASSERT_EQ(hero->equips_.Count(), 1);
  EXPECT_EQ(hero->equips_[0]->attrs_[0]->attri_index_, 9);
  EXPECT_EQ(TakeHeard().size(), 1u);

  Raise::handleFateActive(me, 1101, 2, 3);
  // Star 24 leaves awaken_level_[3] at 0 and star 25 raises it to 1.
  Raise::handleCardStar(me, 1101, 24);
  EXPECT_EQ(hero->game_card_->awaken_level_[3], 0);
  Raise::handleCardStar(me, 1101, 25);
  EXPECT_EQ(hero->game_card_->awaken_level_[3], 1);
  Raise::handleSkillLevelUp(me, 1101, Skill(6), 1);
  EXPECT_EQ(hero->official_rank_skill_[1]->skill_data_->skill_raw_id_, 6);
  TakeHeard();
  // A result other than 0 is told before the other numbers are looked at, so awakening 9 passes
  // there. After a success, awakening 4 is stored at index 3.
  Play({{"level", [&] { Raise::handleCardLevelUp(me, 1101, 9); }, {"HandleCardLevelUpCmd 1101 9"}},
        {"failed", [&] { Raise::handleCardAwaken(me, 3, 1101, 9, 2); }, {"handleCardAwakenCmd 3 1101 9 2"}},
        {"awakened", [&] { Raise::handleCardAwaken(me, 0, 1101, 4, 2); }, {"handleCardAwakenCmd 0 1101 4 2"}},
        {"nobody's fate", [&] { Raise::handleFateActive(me, 5, 2, 3); }, {}}});
  EXPECT_EQ(hero->game_card_->awaken_level_[3], 2);
  // Awakening 5 is out of range once the result is 0. A level for an unknown hero is an error,
  // while a fate for one was ignored above.
  Fail({{"no such awakening", [&] { Raise::handleCardAwaken(me, 0, 1101, 5, 2); }, {}},
        {"nobody's level", [&] { Raise::handleCardLevelUp(me, 5, 9); }, {}},
        {"no such skill", [&] { Raise::handleSkillLevelUp(me, 1101, Skill(6), 2); }, {}},
        {"no such hero", [&] { Raise::handleAddCard(me, New<SGameCard>()); }, {}}});

  // Adding the hero again replaces him, and the fate that was activated before is gone.
  Raise::handleAddCard(me, record);
  EXPECT_EQ(core->card_bag_->getGameCard(1101)->fate_data.Count(), 0);
  Raise::handleDelCard(me, 1101);
  EXPECT_FALSE(core->card_bag_->getGameCard(1101));
}

TEST_F(Callbacks, EquipmentChangesInPlace) {
  auto hero = New<GameCard>();
  hero->equips_ = {New<Equip>(), New<Equip>(), New<Equip>()};
  core->card_bag_->sid_cards_.Add(1101, hero);
  auto piece = [](int level) {
    auto equip = New<SEquip>();
    equip->level_ = static_cast<std::uint8_t>(level);
    return equip;
  };
  // Kept to show that the new level arrives in the very object that others may hold.
  auto second = hero->equips_[1];
  // A failure is told without looking at the piece, which may be null. After a success, a slot
  // that does not exist is still told but changes nothing, whereas a missing piece or an unknown
  // hero keeps the event from being raised.
  Play({{"stronger",
         [&] { Raise::handleEquipStrengthen(me, 0, 1101, 1, 5, piece(7)); },
         {"handleEquipStrengthen 0 1101 1 5"}},
        {"told", [&] { Raise::handleEquipInfo(me, 0, 1101, 0, piece(8)); }, {}},
        {"failed", [&] { Raise::handleEquipFeedExp(me, 3, 5, 1, nullptr); }, {"handleEquipFeedExp 3 5 1"}},
        {"no slot",
         [&] { Raise::handleEquipAwaken(me, 0, 1101, 6, piece(9)); },
         {"handleEquipAwaken 0 1101 6"}},
        {"no piece", [&] { Raise::handleEquipAwaken(me, 0, 1101, 1, nullptr); }, {}},
        {"no hero", [&] { Raise::handleEquipAwaken(me, 0, 5, 1, piece(9)); }, {}},
        {"several",
         [&] {
           // Slots and pieces go in pairs. Slot 1 has no piece and slot 9 does not exist, so both
           // are left out of the change and of the event, which names 2 and 0. Their levels become
           // 10 and 12.
           Raise::handleEquipStrengthenAll(me, 0, 1101, 4, {2, 1, 9, 0},
                                           {piece(10), nullptr, piece(11), piece(12)});
         },
         {"handleEquipStrengthenAll 0 1101 [2,0]"}},
        {"all failed",
         [&] { Raise::handleEquipStrengthenBreakAll(me, 2, 5, 1, {2}, {piece(10)}); },
         {"handleEquipStrengthenBreakAll 2 5 []"}},
        {"nobody's", [&] { Raise::handleEquipStrengthenAll(me, 0, 5, 1, {2}, {piece(10)}); }, {}}});
  EXPECT_EQ(second->level_, 7);
  EXPECT_EQ(hero->equips_[0]->level_, 12);
  EXPECT_EQ(hero->equips_[2]->level_, 10);
}

TEST_F(Callbacks, HeroesWearFashions) {
  auto fashion = New<SGeneralFashion>();
  fashion->fashion_id_ = 3;
  Raise::handleAddGeneralFashion(me, fashion);
  Raise::handleAddGeneralFashion(me, nullptr);
  EXPECT_EQ(core->general_fashion_bag_->fashions_.Count(), 1);
  auto state = New<SGeneralFashionState>();
  state->card_id_ = 1101;
  // The entries are addresses of numbers. The 0 is an empty place and is skipped.
  state->skills_ = {native.PlaceNumber(3), 0, native.PlaceNumber(7)};
  Raise::handleSetGeneralFashionState(me, state);
  EXPECT_EQ(Join(core->general_fashion_bag_->general_fashion_states_[1101]->skill_fashions_, ","), "3,7");
}

// --- Items, mails, shops.

TEST_F(Callbacks, ItemsComeAndGo) {
  auto bag = core->item_bag_;
  bool wasThere = false;
  // Looks into the bag while the event is being raised, because the order of telling and removing
  // is what matters here.
  m_listener->onEvent = [&](auto&) { wasThere = static_cast<bool>(bag->getGameItem(7)); };
  Play({{"new", [&] { Raise::handleAddItem(me, 7, 30013, 2); }, {"HandleAddItemCmd 7 30013 2"}},
        {"more", [&] { Raise::handleAddItem(me, 7, 30013, 3); }, {"HandleAddItemCmd 7 30013 3"}}});
  // The event tells what was added, the bag keeps the sum: 2 + 3 = 5.
  EXPECT_EQ(bag->getItemCount(30013), 5);
  Play({{"none left", [&] { Raise::handleChangeItem(me, 7, 0); }, {"HandleChangeItemCmd 7 0"}}});
  EXPECT_TRUE(wasThere) << "who hears of it still finds it";
  EXPECT_FALSE(bag->getGameItem(7));
  // The event is raised for an item that is gone, but the change must not bring it back.
  Play({{"unknown", [&] { Raise::handleChangeItem(me, 7, 4); }, {"HandleChangeItemCmd 7 4"}}});
  EXPECT_FALSE(bag->getGameItem(7));
  // The id is 95549, whose low 16 bits are 30013. Cutting it to 16 bits would find a wrong item
  // instead of failing.
  Fail({{"no such item", [&] { Raise::handleAddItem(me, 8, 30013 + 65536, 2); }, {}},
        {"no row", [&] { Raise::handleAddItem(me, 8, 1, 2); }, {}}});
}

TEST_F(Callbacks, MailsStayAsTheyCame) {
  auto mail = New<SPlayerMail>();
  mail->mail_sid_ = 5;
  mail->theme_ = "hello";
  Play({{"new",
         [&] {
           Raise::handleNewMail(me, mail, 2, {Reward(4, 30013, 1), Reward(1, 0, 50)});
         },
         {"HandleNewMailCmd"}}});
  mail->theme_ = "again";
  // The mail has the same id 5. The first one is kept with its theme, though the event is raised
  // again.
  Play({{"again", [&] { Raise::handleNewMail(me, mail, 0, nullptr); }, {"HandleNewMailCmd"}}});
  auto kept = core->mail_bag_->getGameMail(5);
  EXPECT_EQ(kept->theme_, "hello");
  // A time of 0 is shown as eight in the morning, so the client counts eight hours ahead of UTC.
  EXPECT_EQ(kept->time_, DateTime(1970, 1, 1, 8));
  // Type and count are replaced in the stored reward, while its id 30013 stays although the new
  // one brings 0.
  Raise::handleGetMailAccessoryOK(me, 5, 1, {Reward(ERewardType_CardToFrag, 0, 9)});
  EXPECT_EQ(kept->accessory_[0]->reward_type_, ERewardType_CardToFrag);
  EXPECT_EQ(kept->accessory_[0]->reward_count_, 9);
  EXPECT_EQ(kept->accessory_[0]->reward_id_, 30013);
  TakeHeard();
  Play({{"nobody's", [&] { Raise::handleGetMailAccessoryOK(me, 6, 0, nullptr); }, {}}});
  // The mail came with two rewards, so an answer with three cannot be matched. An unknown mail is
  // an error as soon as rewards come with it; with none it is ignored.
  Fail({{"more than it had",
         [&] {
           Raise::handleGetMailAccessoryOK(me, 5, 3, {Reward(0, 0, 9), Reward(0, 0, 9), Reward(0, 0, 9)});
         },
         {}},
        {"nobody's", [&] { Raise::handleGetMailAccessoryOK(me, 6, 1, {Reward(0, 0, 9)}); }, {}}});
}

TEST_F(Callbacks, ShopsAndBoxes) {
  auto refresh = [&](int shop, int byPlayer) {
    Raise::handleShopItemsRefreshed(me, static_cast<std::uint8_t>(shop), 1, {New<SShopRefreshedItem>()},
                                    byPlayer);
  };
  refresh(1, 1);
  refresh(3, 0);
  // Neither a refresh by the player nor one of shop 3 asks for a notice. The new items of shop 3
  // are stored even so.
  EXPECT_EQ(core->shop_notify_.Count(), 0);
  refresh(2, 0);
  refresh(2, 0);
  // A shop that refreshes twice is listed twice.
  EXPECT_EQ(Join(core->shop_notify_, ","), "2,2");
  EXPECT_EQ(core->shop_items_[3].Count(), 1);

  Map<int, List<Ref<SLotteryResultItem>>> boxes;
  m_listener->onEvent = [&](auto& data) { boxes = data->template Get<decltype(boxes)>(7); };
  auto item = [](int id) {
    auto one = New<SLotteryResultItem>();
    one->item_id_ = id;
    return one;
  };
  Address two = native.PlaceNumber(2), one = native.PlaceNumber(1);
  // The numbers 2 and 1 cut the three items into boxes: box 1 gets the items 1 and 2, box 2 gets
  // item 3. Boxes are counted from 1.
  Raise::handleLotteryActivitySoulBoxData(me, 1, 0, 2, 0, 0, 0, 0, {item(1), item(2), item(3)}, {two, one},
                                          4);
  ASSERT_TRUE(boxes);
  EXPECT_EQ(boxes[1].Count(), 2);
  EXPECT_EQ(boxes[2][0]->item_id_, 3);
  // The listener reads argument 7 as a map of boxes, which does not fit the event that follows.
  m_listener->onEvent = nullptr;
  TakeHeard();
  Play({{"a chest",
         [&] {
           // The 0 among the ids is dropped, so 3 and 2 are told.
           Raise::handleOpenTreasureChest(me, {Reward(1, 0, 5)}, {3, 0, 2}, 1);
         },
         {"HandleOpenTreasureChestCmd [" + ToJson(Reward(1, 0, 5)).String() + "] [3,2]"}}});
}

// --- Quests.

TEST_F(Callbacks, QuestsCountTheirAchievement) {
  auto add = [&](int sid, int kind, int target) {
    auto quest = New<SQuestData>();
    quest->quest_sid_ = sid;
    quest->achievement_id_ = static_cast<std::uint8_t>(kind);
    quest->achievement_ = target;
    Raise::handleAddQuest(me, quest);
  };
  auto counter = [&](int sid, int key) {
    auto one = core->quests_[sid]->counters_[key];
    return Str(one->count_, "/", one->count_max_);
  };
  // Set before the quests come, since a new quest takes its count from the value reached so far.
  core->achievements.Set(4, 12);
  core->achievements.Set(7, 5);
  add(1, 4, 10);
  add(2, 7, 10);
  add(3, 25, 10);
  // The achievement's counter lies at 256 plus its kind, apart from small keys such as the 3 used
  // below. Kind 4 counts as reached or not, so 12 of 10 reads 1/1, while kind 7 shows the value
  // itself.
  EXPECT_EQ(counter(1, 256 + 4), "1/1");
  EXPECT_EQ(counter(2, 256 + 7), "5/10");
  EXPECT_EQ(counter(3, 256 + 25), "0/10");
  // The branch turns the counter into a yes or no, and 9 is still short of 10, hence 0/1. The
  // achievement below puts the plain count 9/10 back.
  Raise::handleBranch(me, 3, 25, 9, 1);
  EXPECT_EQ(counter(3, 256 + 25), "0/1");
  Raise::handleAchievement(me, 3, 25, 9, 2);
  EXPECT_EQ(counter(3, 256 + 25), "9/10");
  EXPECT_EQ(core->quests_[3]->quest_state_, 2);

  Raise::handleQuestCount(me, 1, 3, 4, 5, 2);
  EXPECT_EQ(counter(1, 3), "4/5");
  add(1, 4, 20);
  // Adding the quest again starts it afresh: the counter under 3 is gone and the new achievement's
  // counter is left.
  EXPECT_EQ(core->quests_[1]->counters_.Count(), 1);
  EXPECT_EQ(core->quests_[1]->quest_state_, 1);
  TakeHeard();
  Play({{"unknown", [&] { Raise::handleQuestCount(me, 9, 3, 4, 5, 2); }, {}}});
  Fail({{"unknown", [&] { Raise::handleAchievement(me, 9, 7, 6, 1); }, {}},
        {"unknown", [&] { Raise::handleRemoveQuest(me, 9); }, {}},
        {"none", [&] { Raise::handleAddQuest(me, nullptr); }, {}}});
  // The quest was unknown and the call failed, but the 6 had already replaced the 5.
  EXPECT_EQ(core->achievements[7], 6) << "the value counts even so";
  Raise::handleFinishQuest(me, 1);
  // Finishing leaves the quest in the model; the separate removal takes it out.
  EXPECT_TRUE(core->quests_.Contains(1));
  Raise::handleRemoveQuest(me, 1);
  EXPECT_FALSE(core->quests_.Contains(1));
}

// --- Messages of several kinds.

TEST_F(Callbacks, DungeonsAndTheirCodes) {
  LogIn();
  // Too large for 32 bits, to tell the numbers that are cut from those that are not.
  constexpr std::int64_t high = std::int64_t(1) << 32;
  auto tell = [&](int code, std::int64_t p0, std::int64_t p1 = 0, std::int64_t p2 = 0) {
    return [=, this] { Raise::handleDungeonMsg(me, code, 3, p0, p1, p2, 9); };
  };
  // The dungeon's id keeps the low 32 bits, so this becomes 5, while the fight's result and the
  // coins pass whole. The water rune first tells of a revival of warrior 2, which the fire rune
  // does not. Unknown codes are ignored.
  Play({{"entered", tell(EGCDungeonMsg_DungeonInfo, high + 5), {"handleDungeonInfo 3"}},
        {"water",
         tell(EGCDungeonMsg_RuneUseShow, 1, 2, DRUNES_TYPE_WATER),
         {"handleDungeonWarriorRevive 2", "handleDungeonRuneUseShow 1 2 30161"}},
        {"fire",
         tell(EGCDungeonMsg_RuneUseShow, 1, 2, DRUNES_TYPE_FIRE),
         {"handleDungeonRuneUseShow 1 2 30160"}},
        {"locked", tell(EGCDungeonMsg_LockMonsterRsp, 1, 2, 3), {"handleDungeonLockMonsterRsp 3 1 2 3"}},
        {"won",
         tell(EGCDungeonMsg_FightMonsterResult, 1, high, 3),
         {"handleDungeonFightMonsterResult 1 4294967296 3"}},
        {"coins", tell(EGCDungeonMsg_LotteryCoinChange, high), {"handleDungeonLotteryCoinChange 4294967296"}},
        {"unknown", tell(16, 1), {}},
        {"unknown", tell(-1, 1), {}},
        {"the end",
         [&] { Raise::handleDungeonReward(me, New<Dungeon_Stats>(), 1, {Reward(1, 0, 5)}, 0, nullptr); },
         {"handleDungeonReward"}}});
  EXPECT_EQ(core->dungeon_id_, 5);
  EXPECT_EQ(core->player_->dungeon_lottery_coin, high);
  // The two lists of the final reward are kept apart; the second has a count of 0 and comes as
  // null.
  EXPECT_EQ(core->dungeon_win_rewards_.Count(), 1);
  EXPECT_EQ(core->dungeon_kill_rewards_.Count(), 0);
}

TEST_F(Callbacks, CommonMessagesReadTheirSlots) {
  // A slot is an address, so even a single number has to be boxed in a record in the native
  // library's memory.
  auto number = [&](int value) { return native.Place<SIntObj>([=](auto& one) { one.m_data = value; }); };
  auto text = [&](const char* value) {
    return native.Place<SStrObj>([=](auto& one) { one.m_data = value; });
  };
  auto event = [&](int type) { return native.Place<SEventData>([=](auto& one) { one.m_type = type; }); };
  auto tell = [&](int kind, std::vector<Address> slots, int count = 0) {
    return [=, this] { Raise::handleCommonMessage(me, kind, count, slots); };
  };
  int events = 0;
  m_listener->onEvent = [&](auto& data) {
    if (data->m_cmd == "handleAllSceneEvent") events = data->template Get<List<Ref<SEventData>>>(0).Count();
    if (data->m_cmd == "handlePrayLotsRankInfo")
      events = data->template Get<List<Ref<SPrayLotsRankInfo>>>(1).Count();
  };
  // An empty slot reads as the number 0. A count below 0 and unknown kinds raise no event and are
  // no errors.
  Play({{"a game", tell(5, {number(1), number(2), number(3)}), {"handleSceneGameResult 1 2 3"}},
        {"missing numbers", tell(4, {0}), {"handleNewSceneEventNum 0"}},
        {"a count below 0", tell(5, {number(1)}, -1), {}},
        {"nothing", tell(0, {}), {}},
        {"unknown", tell(12, {}), {}}});
  auto first = [](const Heard& heard) { return heard.empty() ? "" : heard[0]; };
  // The second slot counts the events that follow. The gap among the three is skipped, so two
  // arrive.
  tell(3, {number(-1), number(3), event(1), 0, event(3)})();
  EXPECT_EQ(TakeHeard().size(), 1u);
  EXPECT_EQ(events, 2);
  // The count claims 20 events and 28 are given, but the client takes no more than 8.
  std::vector<Address> many = {number(1), number(20)};
  for (int i = 2; i < 30; ++i) many.push_back(event(i));
  tell(3, many)();
  EXPECT_EQ(first(TakeHeard()), "handleNewSceneEvent 1");
  EXPECT_EQ(events, 8);

  std::vector<Address> ranks = {number(6), number(14)};
  // Each rank uses two slots, a name and a number. The first name is an empty slot, and its rank
  // still counts among the 14.
  for (int i = 0; i < 14; ++i) ranks.insert(ranks.end(), {i ? text("呂布") : 0, number(i)});
  tell(8, ranks)();
  EXPECT_EQ(events, 14);
  // 15 ranks would need 2 + 30 = 32 slots, but there are 30, so the count has to be refused before
  // it reads past the end.
  ranks[1] = number(15);
  TakeHeard();
  Fail({{"more than there are", tell(8, ranks), {}},
        {"no cat", tell(3, {number(4), number(0)}), {}},
        {"no slots", [&] { Raise::handleCommonMessage(me, 5, 1, nullptr); }, {}}});
}

TEST_F(Callbacks, JsonMessagesAreNamed) {
  // An unknown name, an empty name and broken JSON are errors, so a misspelt message does not
  // disappear unnoticed.
  Fail({{"unknown", [&] { Raise::handleMacroJsonResp(me, "PSC_Nothing", "{}"); }, {}},
        {"unknown", [&] { Raise::handleClientOnlyJsonResp(me, "", "{}"); }, {}},
        {"no JSON", [&] { Raise::handleFamWarSimpleInfoResp(me, "{"); }, {}}});
  Play({{"declared", [&] { Raise::handleFamWarDeclareWarResp(me); }, {"handleFamWarDeclareWarResp"}},
        {"red",
         [&] { Raise::handleRequestMsgBoardRedResp(me, true); },
         {"handleRequestMsgBoardRedResp True"}}});
}
