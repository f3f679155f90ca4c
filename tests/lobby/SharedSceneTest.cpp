// Players who stand together in a scene, and what a touch, a key or the server does to them.
#include <gtest/gtest.h>

#include "abi/SocialRecords.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/stage/BoxCollider.h"
#include "engine/stage/Camera.h"
#include "engine/stage/NavObstacle.h"
#include "game/config/PreserveSetting.h"
#include "game/core/GameEventMgr.h"
#include "game/lobby/scene/CommonBuildingsMgr.h"
#include "game/lobby/scene/LobbyPlayerBase.h"
#include "game/lobby/scene/MultiplayerEventData.h"
#include "game/lobby/scene/SceneInput.h"
#include "game/native/callbacks/Receivers.h"
#include "game/native/events/SocialEvents.h"
#include "game/scene/LevelIdx.h"
#include "tests/GameCore.h"

namespace {

using Kind = InputEvent::Kind;
using VNEnum::PlayerSceneEnum;
using VNEnum::PlayerStateEnum;

// Turns the events it hears into one string in the order they come, so a test can check what
// happened and in what order with a single comparison.
struct Listener : Shared, IEventHandler {
  bool HandleMessage(Ref<GameEvent> evt) override {
    if (evt->EvtType == EventMainType::ClickFuncModelEvent)
      told += Str("npc ", evt->Para.As<Text>(), "; ").String();
    if (evt->EvtType == EventMainType::UserOprMoveEvent) told += "moves; ";
    if (evt->EvtType == EventMainType::MultiplayerEvent) {
      auto data = evt->Para.As<Ref<MultiplayerEventData>>();
      // An event without player info adds nothing to the string.
      if (data->playerInfo) told += Str("player ", data->playerInfo->m_playerName, "; ").String();
    }
    return true;
  }
  bool IsHasHandler(Ref<GameEvent>) override { return true; }
  // Hands over the text and empties it, so each check sees only what came since the last one.
  std::string Told() { return std::exchange(told, {}); }
  std::string told;
};

class SharedScene : public testing::Test {
 protected:
  SharedScene() {
    StartGameCore();
    Ref<VornCore> core = VornCore::GetInstance();
    // The config loads over several frames, so the world is run until the character factory
    // exists; the scene is set up only after that.
    core->StartLoadConfig();
    while (!core->GetCharacterFactory()) World::Frame();
    Device::SetScreenSize({1280, 720});
    // Two others may be shown at a time; the expected lists of ids below rest on this number.
    PreserveSetting::GetInstance()->LobbyPlayerNum = 2;
    people = CommonBuildingsMgr::GetInstance();
    auto ground = GameObject::Create("Ground");
    // The box is 1 high and centred at -0.5, so its top lies at height 0, where the tests expect
    // feet to stand.
    ground->SetPosition({0, -0.5f, 0});
    ground->Add<BoxCollider>()->size = {100, 1, 100};
    people->setSecneData(false, nullptr, LevelIdx::FAMILY, "");
    // The first flag marks the test's own player, id 1; Arrive passes false there for everyone
    // else.
    people->addPlayerInfo(PlayerSceneEnum::FamilyPlayer, Someone(1), true, true, nullptr);
    core->GetEventMgr()->RegisterHandler(listener,
                                         {EventMainType::ClickFuncModelEvent, EventMainType::UserOprMoveEvent,
                                          EventMainType::MultiplayerEvent});
    Frames(2);
  }

  static Ref<LobbyPlayerInfo> Someone(int id) {
    auto info = New<LobbyPlayerInfo>();
    info->m_playerID = id;
    info->m_playerName = Str("Player", id);
    return info;
  }
  void Arrive(int id, PlayerSceneEnum scene = PlayerSceneEnum::FamilyPlayer) {
    people->addPlayerInfo(scene, Someone(id), false, true, nullptr);
  }
  // The scene manager is driven by hand after each world frame, so a test must pass time through
  // here, not through World::Frame alone, for it to be updated.
  void Frames(int count) {
    while (count-- > 0) {
      World::Frame();
      people->Update(Clock::GameTime());
      people->LateUpdate(Clock::GameTime());
    }
  }
  // The pixel is worked out once, so press and release hit the same spot even if the camera moves
  // between their two frames. It needs the scene's camera.
  void Tap(Vec3 point) {
    Vec2 pixels = people->Get3DCamera()->WorldToScreen(point).XY();
    Input::Add({.kind = Kind::PointerDown, .position = pixels, .button = 1, .touch = true});
    Frames(1);
    Input::Add({.kind = Kind::PointerUp, .position = pixels, .button = 1, .touch = true});
    Frames(1);
  }
  // Ids come in the order the manager holds them, so the checks also cover who stands in which
  // place.
  std::string Shown() {
    std::string all;
    for (auto [id, player] : people->getPlayersByType(PlayerSceneEnum::FamilyPlayer))
      all += Str(id, " ").String();
    return all;
  }

  Ref<CommonBuildingsMgr> people;
  // Made before the constructor's body runs, which registers it.
  Ref<Listener> listener = New<Listener>();
};

TEST_F(SharedScene, WhoHasGoneLeavesNothingBehind) {
  auto comeAndGo = [&] {
    Arrive(11);
    Frames(2);
    people->DestroyPlayerByType(PlayerSceneEnum::FamilyPlayer);
    Frames(2);
    return LiveObjects();
  };
  // The first round is not measured, since it may create things that are kept for good; the second
  // gives the counts that the third must not exceed.
  comeAndGo();
  auto before = comeAndGo();
  for (auto& [name, count] : comeAndGo()) EXPECT_LE(count, before[name]) << name;
}

TEST_F(SharedScene, ShowsAsManyOthersAsTheDeviceCan) {
  ASSERT_TRUE(people->getMyPlayer());
  for (int id : {11, 12, 13}) Arrive(id);
  EXPECT_EQ(Shown(), "11 12 ");
  // Fetched once and counted again further down, so those checks need it to be the manager's live
  // list. The player himself is not in it: 11, 12 and 13 make 3.
  auto known = people->getPlayerInfosByType(PlayerSceneEnum::FamilyPlayer);
  EXPECT_EQ(known.Count(), 3);
  Arrive(11);  // sent again
  EXPECT_EQ(Shown(), "11 12 ");
  // Moving 11 to no scene frees his place. 21 is in another scene and doesn't take it, so 14 does,
  // standing first where 11 stood.
  people->addPlayerInfo(PlayerSceneEnum::None, Someone(11), false, true, nullptr);
  Arrive(21, PlayerSceneEnum::LobbyPlayer);  // elsewhere
  Arrive(14);
  EXPECT_EQ(Shown(), "14 12 ");
  // Both places are full, so asking to show players again must not bring in 13 or change the
  // order.
  people->showPlayersByType(PlayerSceneEnum::FamilyPlayer);
  EXPECT_EQ(Shown(), "14 12 ");

  // Thirty more come, yet 21 are remembered: the list is bounded, however many arrive.
  for (int id = 30; id < 60; ++id) Arrive(id);
  EXPECT_EQ(known.Count(), 21);
  people->DestroyPlayerByType(PlayerSceneEnum::FamilyPlayer);
  EXPECT_EQ(Shown(), "");
  // During a fight a newcomer is remembered but not shown. The count of 1 also proves that the
  // destroy call emptied the list.
  people->SetMyPlayerState(PlayerStateEnum::InFight);
  Arrive(15);
  EXPECT_EQ(Shown(), "");
  EXPECT_EQ(known.Count(), 1);
}

TEST_F(SharedScene, TakesTouchesForWalksPeopleAndPlayers) {
  // A walk begun by touching the ground is not reported, though the listener is registered for
  // moves.
  Tap({3, 0, -1});
  EXPECT_EQ(listener->Told(), "");
  Frames(60);
  EXPECT_LT(Distance(people->GetLocalPlayerPos({}), {3, 0, -1}), 0.3f);

  auto npc = GameObject::Create("Npc_Smith");
  npc->SetPosition({-3, 1, 0});
  npc->SetLayer(LayerByName("NPC"));
  npc->Add<BoxCollider>()->size = {1, 2, 1};
  Frames(1);
  // The box is 1 deep around z 0, so this point is on its face towards the camera, which stands on
  // the side of greater z.
  Tap({-3, 1, 0.5f});
  EXPECT_EQ(listener->Told(), "moves; npc Npc_Smith; ");  // it took over from the walk

  Arrive(11);
  people->setOtherPlayerPos(11, {2, 0, 2}, true);
  Frames(1);
  Tap({2, 1, 2.4f});
  EXPECT_EQ(listener->Told(), "moves; player Player11; ");
}

TEST_F(SharedScene, IsWalkedByKeysAndSeenByItsCamera) {
  // The key counts as held until its KeyUp, so one event walks him through all 15 frames, towards
  // smaller z.
  Input::Add({.kind = Kind::KeyDown, .text = "W"});
  Frames(15);
  Vec3 at = people->GetLocalPlayerPos({});
  EXPECT_LT(at.z, -1);
  EXPECT_NEAR(people->Get3DCamera()->Owner()->Position().z, at.z + 14, 0.5f);
  Input::Add({.kind = Kind::KeyUp, .text = "W"});
  // A few frames let him come to rest before his place is noted, as it is then compared exactly.
  Frames(3);
  at = people->GetLocalPlayerPos({});
  Frames(10);
  EXPECT_EQ(people->GetLocalPlayerPos({}), at);
  people->GetInput()->OnJoypadEvent({0.2f, 0.2f});  // too little
  Frames(10);
  EXPECT_EQ(people->GetLocalPlayerPos({}), at);
  // One push keeps him walking. The stick's positive x lowers the world's x, because the camera
  // looks towards smaller z.
  people->GetInput()->OnJoypadEvent({0.4f, 0});
  Frames(10);
  EXPECT_LT(people->GetLocalPlayerPos({}).x, at.x - 1);
}

TEST_F(SharedScene, FollowsWhatTheServerSays) {
  auto record = New<GameClient::Locate_PlayerInfo_Pack>();
  record->name_ = "張三";
  record->prof_ = 2;
  int scene = static_cast<int>(PlayerSceneEnum::FamilyPlayer);
  // The two numbers are x and z; the height comes from the ground, giving {4, 0, -2} at once, with
  // no frame run.
  GameClientAdapter::handleLocatePlayerGotoInfoCmd(77, scene, 4.f, -2.f, record);
  auto other = people->GetOtherPlayerBase("張三", PlayerSceneEnum::FamilyPlayer);
  ASSERT_TRUE(other);
  EXPECT_EQ(other->GetPlayerPos(), (Vec3{4, 0, -2}));

  auto walk = New<GameClient::Locate_PlayerSync>();
  walk->id_ = 77;
  walk->x_ = -2;
  // The record's y is the scene's z, so he is expected at {-2, 0, 1}, and he walks there instead
  // of being put there.
  walk->y_ = 1;
  walk->stat_ = 1;
  GameClientAdapter::handleLocatePlayerSyncCmd(walk);
  Frames(60);
  EXPECT_LT(Distance(other->GetPlayerPos(), {-2, 0, 1}), 0.3f);
  EXPECT_EQ(other->GetPlayerInfo()->state, PlayerStateEnum::InFight);

  people->SetAllPlayer(false);  // the player is elsewhere
  GameClientAdapter::handleLocatePlayerGotoInfoCmd(79, scene, 4.f, -2.f, record);
  // Looked up by id, since the reused record gives 79 the same name as 77. He is known, but his
  // pawn stays inactive.
  EXPECT_FALSE(
      people->GetOtherPlayerBase(std::int64_t{79}, PlayerSceneEnum::FamilyPlayer)->GetPawnObj()->IsActive());

  people->Uninitiate();
  EXPECT_FALSE(people->getMyPlayer());
  EXPECT_FALSE(people->Get3DCamera());
  // A message that comes after the scene is closed must show nobody.
  GameClientAdapter::handleLocatePlayerGotoInfoCmd(78, scene, 4.f, -2.f, record);
  EXPECT_EQ(Shown(), "");
}

TEST_F(SharedScene, HasAPlaceForEachWhoComes) {
  Vec3 smith = {-3, 0, 0};
  auto npc = GameObject::Create("Npc_Smith");
  npc->SetPosition(smith);
  npc->Add<NavObstacle>();
  Arrive(11);
  // Put right on the obstacle, he must land beside it: more than 0.7 away, but less than 3.
  people->setOtherPlayerPos(11, smith, true);
  auto other = people->GetOtherPlayerBase(std::int64_t{11}, PlayerSceneEnum::FamilyPlayer);
  Vec3 at = other->GetPlayerPos();
  EXPECT_GT(Distance(at, smith), 0.7f);
  EXPECT_LT(Distance(at, smith), 3);

  people->SetMyPlayerPos(at);  // where he stands: he makes room, and walks to do so
  // The longest move within one frame tells walking from jumping, which the final places alone
  // would not show.
  float longestStep = 0;
  for (int i = 0; i < 200; ++i) {
    Vec3 before = other->GetPlayerPos();
    Frames(1);
    longestStep = std::max(longestStep, Distance(before, other->GetPlayerPos()));
  }
  EXPECT_LT(Distance(people->GetLocalPlayerPos({}), at), 0.3f);
  // The player now stands within 0.3 of the other's old place, so a gap above 0.7 means that the
  // other has really moved.
  EXPECT_GT(Distance(people->GetLocalPlayerPos({}), other->GetPlayerPos()), 0.7f);
  EXPECT_LT(longestStep, 0.5f);
}

}  // namespace
