// CommonBuildingsMgr: the players who stand together in a 3D scene: lobby, family hall, mine, team dungeon.
// It owns the player's own avatar, and joins what a shared scene is made of: the others (SceneCrowd), the
// camera (LobbyCameraMgr), what the player does (SceneInput), and where the native library has him stand
// (ToldPlace).
//
// The owner of a scene calls, in this order:
//
//   auto people = CommonBuildingsMgr::GetInstance();
//   people->setSecneData(useJoypad, sceneRoot, LevelIdx::LOBBY, sceneName);
//   people->addPlayerInfo(PlayerSceneEnum::LobbyPlayer, info, true, true, done);       the player
//   people->Update(time), people->LateUpdate(time);                                    in each frame
//   people->Uninitiate();
//
// Other players come by themselves, as the native library tells of them. A touch walks the player there, and
// is told by the event bus when it meets a character (ClickFuncModelEvent) or another player
// (MultiplayerEvent).
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"
#include "game/lobby/scene/SceneCrowd.h"
#include "game/lobby/scene/ToldPlace.h"

class LobbyCameraMgr;
class LocalLobbyPlayer;
class SceneInput;
class StandingRoom;
enum class LevelIdx : std::int32_t;

class CommonBuildingsMgr : public ServerListener, public Single<CommonBuildingsMgr> {
 public:
  using PlayerSceneEnum = VNEnum::PlayerSceneEnum;
  using PlayerStateEnum = VNEnum::PlayerStateEnum;
  using VoidDelegate = Callback<>;

  CommonBuildingsMgr();

  // --- The scene.
  void setSecneData(bool useJoypad, Ref<GameObject> sceneGO, LevelIdx leveIdx, Text sceneName);
  void Update(double time);
  void LateUpdate(double time);
  void Uninitiate();  // the records of players stay
  void SetCurSceneEnum(PlayerSceneEnum type) { m_currentPlayerType = type; }
  PlayerSceneEnum getCurrentSceneType() const { return m_currentPlayerType; }

  // --- The camera and the stick.
  Ref<Camera> Get3DCamera() const;  // none without a scene
  void ShowCamera(bool show);
  void LockFov(bool lock);
  void SetFollowPlayer(bool follow);
  void UninitiateCameraMgr();
  void Zoom(float roll);
  void ShowJoypad(bool show);
  Ref<SceneInput> GetInput() const { return m_input; }
  void UserOprMoveEvent();  // the player took over from a walk that was ordered

  // --- Players come and go. `cb` is called when the avatar stands, and never when none is made.
  void addPlayerInfo(PlayerSceneEnum type, Ref<LobbyPlayerInfo> info, bool isMyself, bool charLabelActive,
                     VoidDelegate cb);  // None removes the player
  void addMyPlayer(PlayerSceneEnum type, Ref<LobbyPlayerInfo> info);
  void showPlayerByInfo(Ref<LobbyPlayerInfo> info, PlayerSceneEnum type, VoidDelegate cb);
  void showPlayersByType(PlayerSceneEnum type);
  void deleteSmomePlayer(int playerId);
  void DestroyMyPlayer();
  void DestroyPlayerByType(PlayerSceneEnum type);
  void DestroyAllPlayer();

  // --- Who is there. The maps are those of this class, by player id.
  Ref<LobbyPlayerBase> getMyPlayer() const;  // none outside of shared scenes
  Ref<LobbyPlayerInfo> getMyPlayerInfo() const { return m_myPlayerInfo; }
  Vec3 GetLocalPlayerPos(Vec3 defaultPos) const;
  Vec3 GetMyPlace(Vec3 defaultPos) const;  // the same, or where he walks to: whoever comes back stands there
  Ref<LobbyPlayerBase> GetOtherPlayerBase(std::int64_t playerId, PlayerSceneEnum type) const;
  Ref<LobbyPlayerBase> GetOtherPlayerBase(Text name, PlayerSceneEnum type) const;
  Ref<LobbyPlayerInfo> GetOtherPlayerInfo(Text name, PlayerSceneEnum type) const;
  Map<int, Ref<LobbyPlayerInfo>> getPlayerInfosByType(PlayerSceneEnum type) const {
    return m_crowd.Records(type);
  }
  Map<int, Ref<LobbyPlayerBase>> getPlayersByType(PlayerSceneEnum type) const {
    return m_crowd.Avatars(type);
  }

  // --- Where they stand and what they do.
  void SetMyPlayerPos(Vec3 pos, Text mark = "");  // walks there, or to the nearest place with room for him
  static constexpr float besideSomebody = 1.5f;   // so far from him one stands at most
  static constexpr Vec3 byFreeHand = {-1.42f, 0, 0.3f};  // from somebody's place to his guest's
  void WalkUpTo(Vec3 person);           // and stays beside him, by the hand that holds no weapon
  void Visit(Vec3 place, Text player);  // another player, who waits
  void FindRoom() { m_framesUntilRoom = untilAllStands; }  // for all, now that somebody has come
  void SetLocalPlayerPosNoMove(Vec3 pos);                  // is there
  void setOtherPlayerPos(int playerId, Vec3 pos, bool noMove);
  void loacteMyPlayerScene(PlayerSceneEnum type, Vec2 ground) { ToldPlace::Tell(type, ground); }
  void refreshPlayerState(int playerId, PlayerStateEnum state) { m_crowd.SetState(playerId, state); }
  void SetMyPlayerState(PlayerStateEnum state);
  void SetPlayerNoPass(bool noPass, Vec2 areaX, Vec2 areaZ);  // keeps the player within an area
  void ResetPlayerPawnColliderName();

  // --- How they look.
  void RefreshMyHeadUI(Ref<LobbyPlayerInfo> info);
  void SetMyPlayerShow(bool show);
  void SetAllPlayer(bool show);  // all others
  void SetPlayerHeadUIActive(bool active);

  // --- Players nearby; who asks by hand waits a minute before the next time.
  void requestFreshPlayer(bool isAuto);
  bool canRefresh() const;
  int canRefreshNeedSecond() const;
  void broadcastPlayerChange();

  bool HandleMessage(Ref<GameEvent> evt) override;

 private:
  void FollowMyPlayer();
  void WalkTo(Vec3 pos);
  Vec3 RoomForMe(Vec3 wanted, const Ref<LobbyPlayerBase>& visited = nullptr);
  // In the scene as it is without players; or he stays there, unseen.
  Vec3 RoomFor(const Ref<LobbyPlayerBase>& player, Vec3 wanted, StandingRoom room) const;
  bool IsVisited(const LobbyPlayerBase& player) const;
  // Of two who would hide each other the less important isn't shown: the player comes first, then whom he
  // visits, people of the scene, and who was there before.
  void ShowWhoHasRoom();
  void StepForth();            // from behind or before somebody, where he came to rest
  bool LooksForRoom() const;   // not during a talk, which nobody else is seen in
  void MakeRoom(bool atOnce);  // whoever hides somebody by now walks aside, or stands there at once
  void BuildMyPlayer(const Ref<LobbyPlayerInfo>& info, VoidDelegate cb);
  void BuildOtherPlayer(const Ref<LobbyPlayerInfo>& info, PlayerSceneEnum type, VoidDelegate cb);
  void OnOwnPlace(std::int32_t answer, std::int32_t scene, float x, float y);
  void OnArrival(std::int32_t scene, Ref<LobbyPlayerInfo> info, float x, float y);
  void OnOtherPlace(Ref<LobbyPlayerInfo> info, Vec3 at);

  SceneCrowd m_crowd;
  Ref<LobbyCameraMgr> m_lobbyCameraMgr;
  Ref<SceneInput> m_input;
  ToldPlace m_toldPlace;
  PlayerSceneEnum m_currentPlayerType = PlayerSceneEnum::None;

  Ref<LocalLobbyPlayer> m_myPlayer;
  Ref<LobbyPlayerInfo> m_myPlayerInfo;
  bool m_autoRun = false;       // on a walk that was ordered
  bool m_showsPlayers = false;  // those that come from now on
  bool m_hasBuilt = false;
  static constexpr int untilAllStands = 2;  // frames: camera, signs and buttons are at their places then
  int m_framesUntilRoom = 0;
  double m_nextLookForRoom = 0;
  Text m_visited = "";      // the other player up to whom this one walked
  int m_requestMinNum = 5;  // the most avatars of others
  double m_lastRequestTime = 0;
};

Ref<CommonBuildingsMgr> People();  // the one of them
