// CommonBuildingsMgr: the players who stand together in a 3D scene: lobby, family hall, mine, team dungeon.
// It keeps a record and, near enough to the device's limit, an avatar of each; it owns the player's own
// avatar, the camera and the input that steers both, and tells the native library where the player stands.
//
// The owner of a scene calls, in this order:
//
//   auto people = CommonBuildingsMgr::getInstance();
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
#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"
#include "game/core/GameEventMgr.h"
#include "game/core/VNEnum.h"
#include "game/lobby/scene/GameBtnDatas.h"
#include "game/scene/MouseMgr.h"

class Camera;
class EasyTouchMgr;
class InputMgrBase;
class LobbyCameraMgr;
class LobbyPlayerBase;
class LocalLobbyPlayer;
enum class LevelIdx : std::int32_t;
struct LobbyPlayerInfo;

class CommonBuildingsMgr : public Shared,
                           public IEventHandler,
                           public IMouseInputCallBack,
                           public IInputEventListener {
 public:
  using PlayerSceneEnum = VNEnum::PlayerSceneEnum;
  using PlayerStateEnum = VNEnum::PlayerStateEnum;
  using VoidDelegate = Callback<>;

  static Ref<CommonBuildingsMgr> getInstance();
  CommonBuildingsMgr();

  // --- The scene.
  void setSecneData(bool useJoypad, Ref<GameObject> sceneGO, LevelIdx leveIdx, Text sceneName);
  void Update(double time);
  void LateUpdate(double time);
  void Uninitiate();  // the records of players stay
  void SetCurSceneEnum(PlayerSceneEnum type) { currentPlayerType = type; }
  PlayerSceneEnum getCurrentSceneType() const { return currentPlayerType; }

  // --- The camera and the stick.
  Ref<Camera> Get3DCamera() const;  // none without a scene
  void ShowCamera(bool show);
  void LockFov(bool lock);
  void SetFollowPlayer(bool follow);
  void UninitiateCameraMgr();
  void ShowJoypad(bool show);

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
  Ref<LobbyPlayerInfo> getMyPlayerInfo() const { return myPlayerInfo; }
  Vec3 GetLocalPlayerPos(Vec3 defaultPos) const;
  Ref<LobbyPlayerBase> GetOtherPlayerBase(std::int64_t playerId, PlayerSceneEnum type) const;
  Ref<LobbyPlayerBase> GetOtherPlayerBase(Text name, PlayerSceneEnum type) const;
  Ref<LobbyPlayerInfo> GetOtherPlayerInfo(Text name, PlayerSceneEnum type) const;
  Map<int, Ref<LobbyPlayerInfo>> getPlayerInfosByType(PlayerSceneEnum type) const;
  Map<int, Ref<LobbyPlayerBase>> getPlayersByType(PlayerSceneEnum type) const;

  // --- Where they stand and what they do.
  void SetMyPlayerPos(Vec3 pos, Text mark = "");  // walks there
  void SetLocalPlayerPosNoMove(Vec3 pos);         // is there
  void setOtherPlayerPos(int playerId, Vec3 pos, bool noMove);
  void loacteMyPlayerScene(PlayerSceneEnum type, Vec2 ground);  // tells the native library
  void refreshPlayerState(int playerId, PlayerStateEnum state);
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

  // --- Input.
  void UserOprMoveEvent();  // the player took over from a walk that was ordered
  void OnJoypadEvent(Vec2 stick);
  void OnMouseDown() override;
  void OnMouseUp() override {}
  void OnMouseDownMove(Vec3 downPos, Vec3 curPos) override;
  void OnMouseRoll(float mouseRoll) override;
  void OnLongPress(Vec3) override {}
  void OnShortPress() override {}
  void OnInputKeysEvent(const GameBtnDatas& btnDatas) override;

  bool HandleMessage(Ref<GameEvent> evt) override;
  bool IsHasHandler(Ref<GameEvent>) override { return false; }

 private:
  template <class T>
  using ByScene = Map<int, Map<int, Ref<T>>>;

  void MakeCamera(LevelIdx level);
  static void ShowMailMarker();
  void FollowMyPlayer();
  void BuildMyPlayer(const Ref<LobbyPlayerInfo>& info, VoidDelegate cb);
  void BuildOtherPlayer(const Ref<LobbyPlayerInfo>& info, PlayerSceneEnum type, VoidDelegate cb);
  void FileOtherPlayer(const Ref<LobbyPlayerBase>& player, PlayerSceneEnum type);
  void RemoveAvatar(int type, int playerId);
  void ForAllOthers(const std::function<void(const Ref<LobbyPlayerBase>&)>& visit) const;
  bool canSendMove() const;  // the native library wants to know where one stands in this kind of scene
  void SyncPosition();
  void ClickNpc(const Ref<Camera>& camera);
  void OnServerEvent(const Ref<FromServerData>& data);

  Ref<MouseMgr> m_mouseMgr;
  Ref<InputMgrBase> m_inputMgr;
  Ref<LobbyCameraMgr> m_lobbyCameraMgr;
  Ref<EasyTouchMgr> m_easyTouchMgr;
  Ref<GameEvent> m_testHitEvent;  // asks the bus whether anybody wants to know of touched characters
  bool m_useJoypad = false;
  bool m_autoRun = false;       // on a walk that was ordered
  bool m_showsPlayers = false;  // those that come from now on
  bool m_hasBuilt = false;

  Ref<LocalLobbyPlayer> myPlayer;
  Ref<LobbyPlayerInfo> myPlayerInfo;
  Vec3 lastPostion;             // where the last walk that was told of began
  Vec3 serverPlayerPos;         // as the native library has it
  Vec2 lastUpdateSyncPosition;  // told by the last regular look
  float syncPosTimer = 0;
  ByScene<LobbyPlayerBase> m_AllPlayers = ByScene<LobbyPlayerBase>::New();
  ByScene<LobbyPlayerInfo> m_AllPlayersInfo = ByScene<LobbyPlayerInfo>::New();
  PlayerSceneEnum currentPlayerType = PlayerSceneEnum::None;
  double lastRequestTime = 0;
  int requestMinNum = 5;     // the most avatars of others
  int currentPlayerNum = 0;  // avatars of others, in all scenes
};
