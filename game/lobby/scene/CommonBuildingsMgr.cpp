#include "game/lobby/scene/CommonBuildingsMgr.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Raycast.h"
#include "engine/ui/UICamera.h"
#include "game/config/PreserveSetting.h"
#include "game/core/ChangeSysPara.h"
#include "game/core/TheOne.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/AILobbyPlayer.h"
#include "game/lobby/scene/AIMinePlayer.h"
#include "game/lobby/scene/CommonBuilding.h"
#include "game/lobby/scene/LobbyCameraMgr.h"
#include "game/lobby/scene/LobbyPawn.h"
#include "game/lobby/scene/LocalLobbyPlayer.h"
#include "game/lobby/scene/MultiplayerEventData.h"
#include "game/native/model/MailBag.h"
#include "game/pvp/mines/MineCameraInfo.h"
#include "game/scene/EasyTouchMgr.h"
#include "game/scene/KeyboardInputMgr.h"
#include "game/scene/LevelIdx.h"
#include "game/ui/VNCommonFunc.h"

namespace {

constexpr float stepTold = 2;  // walks that begin nearer to the last one aren't told of
constexpr float syncSeconds = 2, refreshSeconds = 60;
constexpr int mostRecords = 20;

Ref<GameEventMgr> Bus() {
  return VornCore::GetIntance()->GetEventMgr();
}

Vec2 Ground(Vec3 position) {
  return {position.x, position.z};
}

}  // namespace

Ref<CommonBuildingsMgr> CommonBuildingsMgr::getInstance() {
  return TheOne<CommonBuildingsMgr>();
}

CommonBuildingsMgr::CommonBuildingsMgr()
    : m_testHitEvent(New<GameEvent>(EventMainType::ClickFuncModelEvent, nullptr)),
      requestMinNum(PreserveSetting::GetInstance()->LobbyPlayerNum) {
  for (int type = 0; type <= static_cast<int>(PlayerSceneEnum::Max); ++type) {
    m_AllPlayers.Add(type, Map<int, Ref<LobbyPlayerBase>>::New());
    m_AllPlayersInfo.Add(type, Map<int, Ref<LobbyPlayerInfo>>::New());
  }
  Bus()->RegisterHandler(this, {EventMainType::FromServer, EventMainType::ChangeSysReal});
}

// --- Who is there.

Map<int, Ref<LobbyPlayerInfo>> CommonBuildingsMgr::getPlayerInfosByType(PlayerSceneEnum type) const {
  return m_AllPlayersInfo[static_cast<int>(type)];
}
Map<int, Ref<LobbyPlayerBase>> CommonBuildingsMgr::getPlayersByType(PlayerSceneEnum type) const {
  return m_AllPlayers[static_cast<int>(type)];
}
Ref<LobbyPlayerBase> CommonBuildingsMgr::getMyPlayer() const {
  return myPlayer;
}
Vec3 CommonBuildingsMgr::GetLocalPlayerPos(Vec3 defaultPos) const {
  return myPlayer ? myPlayer->GetPlayerPos() : defaultPos;
}

Ref<LobbyPlayerBase> CommonBuildingsMgr::GetOtherPlayerBase(std::int64_t playerId,
                                                            PlayerSceneEnum type) const {
  return getPlayersByType(type).Find(static_cast<int>(playerId));
}
Ref<LobbyPlayerBase> CommonBuildingsMgr::GetOtherPlayerBase(Text name, PlayerSceneEnum type) const {
  return getPlayersByType(type).Values().Find([&](const auto& player) { return player->ObjName() == name; });
}
Ref<LobbyPlayerInfo> CommonBuildingsMgr::GetOtherPlayerInfo(Text name, PlayerSceneEnum type) const {
  return getPlayerInfosByType(type).Values().Find(
      [&](const auto& info) { return info->m_playerName == name; });
}

void CommonBuildingsMgr::ForAllOthers(const std::function<void(const Ref<LobbyPlayerBase>&)>& visit) const {
  for (auto [type, players] : m_AllPlayers) {
    for (auto [id, player] : players) visit(player);
  }
}

// --- Players come and go.

void CommonBuildingsMgr::addPlayerInfo(PlayerSceneEnum type, Ref<LobbyPlayerInfo> info, bool isMyself,
                                       bool charLabelActive, VoidDelegate cb) {
  if (type == PlayerSceneEnum::None) {
    deleteSmomePlayer(info->m_playerID);
    return broadcastPlayerChange();
  }
  auto present = getPlayerInfosByType(currentPlayerType);
  if (present.Count() > mostRecords) deleteSmomePlayer(present.Keys().First());
  m_showsPlayers = charLabelActive;
  if (isMyself) {
    currentPlayerType = type;
    myPlayerInfo = info;
    showPlayerByInfo(info, type, cb);
    return loacteMyPlayerScene(type, Ground(info->startPos));
  }
  deleteSmomePlayer(info->m_playerID);
  getPlayerInfosByType(type).Add(info->m_playerID, info);
  showPlayerByInfo(info, type, cb);
  broadcastPlayerChange();
}

void CommonBuildingsMgr::addMyPlayer(PlayerSceneEnum type, Ref<LobbyPlayerInfo> info) {
  VornCore::HandleGMCmd(Str("locatePlayerGoto ", NameOf(type), " 0 0"));
  m_showsPlayers = true;
  currentPlayerType = type;
  if (!info) return;
  myPlayerInfo = info;
  if (myPlayer) {
    myPlayer->SetPlayerInfo(info);
  } else {
    showPlayerByInfo(info, type, nullptr);
  }
}

// The limit is one for other players: the own avatar is always made.
void CommonBuildingsMgr::showPlayerByInfo(Ref<LobbyPlayerInfo> info, PlayerSceneEnum type, VoidDelegate cb) {
  if (myPlayer && myPlayer->GetPlayerInfo()->state == PlayerStateEnum::InFight) return;
  bool isMe = !myPlayer && myPlayerInfo && info->m_playerID == myPlayerInfo->m_playerID;
  if (type != PlayerSceneEnum::MinePlayer) {
    if (type != currentPlayerType || (!isMe && currentPlayerNum >= requestMinNum)) return;
  }
  m_hasBuilt = true;
  isMe ? BuildMyPlayer(info, cb) : BuildOtherPlayer(info, type, cb);
}

void CommonBuildingsMgr::showPlayersByType(PlayerSceneEnum type) {
  for (auto [id, info] : getPlayerInfosByType(type)) showPlayerByInfo(info, type, nullptr);
}

void CommonBuildingsMgr::BuildMyPlayer(const Ref<LobbyPlayerInfo>& info, VoidDelegate cb) {
  // Called while the avatar is still being made, too.
  auto ready = [this, cb](Ref<LobbyPlayerBase> player) {
    if (!myPlayer) myPlayer = Cast<LocalLobbyPlayer>(player);
    if (myPlayer) myPlayer->ShowPlayerAndUI(m_showsPlayers);
    cb();
  };
  auto made =
      New<LocalLobbyPlayer>(info, Get3DCamera(), info->startPos, Callback<Ref<LobbyPlayerBase>>(this, ready));
  if (!myPlayer) myPlayer = made;
}

void CommonBuildingsMgr::BuildOtherPlayer(const Ref<LobbyPlayerInfo>& info, PlayerSceneEnum type,
                                          VoidDelegate cb) {
  Callback<Ref<LobbyPlayerBase>> ready = {this, [this, type, cb](Ref<LobbyPlayerBase> player) {
                                            if (player) FileOtherPlayer(player, type);
                                            cb();
                                          }};
  if (type == PlayerSceneEnum::MinePlayer) {
    New<AIMinePlayer>(info, Get3DCamera(), ready);
  } else {
    New<AILobbyPlayer>(info, Get3DCamera(), ready);
  }
}

void CommonBuildingsMgr::FileOtherPlayer(const Ref<LobbyPlayerBase>& player, PlayerSceneEnum type) {
  if (auto walker = Cast<AILobbyPlayer>(player)) {
    walker->ShowPlayerAndUI(m_showsPlayers);
    if (!m_showsPlayers) walker->StopAI();
  }
  if (auto object = player->GetPawnObj()) object->SetLayer(LayerByName("OtherPlayer"));
  int id = player->GetPlayerInfo()->m_playerID;
  RemoveAvatar(static_cast<int>(type), id);
  getPlayersByType(type).Add(id, player);
  ++currentPlayerNum;
}

void CommonBuildingsMgr::RemoveAvatar(int type, int playerId) {
  auto players = m_AllPlayers[type];
  if (!players.Contains(playerId)) return;
  players[playerId]->DestroyLobbyPlayer();
  players.Remove(playerId);
  --currentPlayerNum;
}

void CommonBuildingsMgr::deleteSmomePlayer(int playerId) {
  for (auto [type, infos] : m_AllPlayersInfo) {
    infos.Remove(playerId);
    RemoveAvatar(type, playerId);
  }
}

void CommonBuildingsMgr::DestroyMyPlayer() {
  if (myPlayer) myPlayer->DestroyLobbyPlayer();
  myPlayer = nullptr;
}

void CommonBuildingsMgr::DestroyPlayerByType(PlayerSceneEnum type) {
  for (int id : getPlayersByType(type).Keys()) RemoveAvatar(static_cast<int>(type), id);
  getPlayerInfosByType(type).Clear();
}

void CommonBuildingsMgr::DestroyAllPlayer() {
  DestroyMyPlayer();
  for (auto [type, players] : m_AllPlayers) {
    for (int id : players.Keys()) RemoveAvatar(type, id);
  }
}

// --- Where they stand.

bool CommonBuildingsMgr::canSendMove() const {
  return currentPlayerType == PlayerSceneEnum::LobbyPlayer ||
         currentPlayerType == PlayerSceneEnum::FamilyPlayer || currentPlayerType == PlayerSceneEnum::TeamPve;
}

void CommonBuildingsMgr::loacteMyPlayerScene(PlayerSceneEnum type, Vec2 ground) {
  VornCore::HandleGMCmd(Str("locatePlayerGoto ", static_cast<int>(type), " ", ground.x, " ", ground.y));
}

void CommonBuildingsMgr::SetMyPlayerPos(Vec3 pos, Text) {
  m_autoRun = true;
  if (!myPlayer) return;
  Vec3 at = myPlayer->GetPlayerPos();
  if (Distance(at, lastPostion) > stepTold) {
    lastPostion = at;
    if (canSendMove()) loacteMyPlayerScene(currentPlayerType, Ground(pos));
  }
  myPlayer->SetPlayerPos(pos);
}

void CommonBuildingsMgr::SetLocalPlayerPosNoMove(Vec3 pos) {
  if (myPlayer) {
    myPlayer->SetLocalPlayerPosNoMove(pos);
    FollowMyPlayer();
  }
  loacteMyPlayerScene(currentPlayerType, Ground(pos));
}

void CommonBuildingsMgr::setOtherPlayerPos(int playerId, Vec3 pos, bool noMove) {
  for (auto [type, players] : m_AllPlayers) {
    if (!players.Contains(playerId)) continue;
    auto player = players[playerId];
    if (noMove) {
      player->SetLocalPlayerPosNoMove(pos);
    } else if (!Scenes::IsLoading() && Distance(player->GetPlayerPos(), pos) > 1) {
      player->DoSetPlayerPos(pos);
    }
    return;
  }
}

// Where a walk has ended, or a stick has led.
void CommonBuildingsMgr::SyncPosition() {
  syncPosTimer += Clock::Delta();
  if (syncPosTimer <= syncSeconds) return;
  syncPosTimer = 0;
  if (!myPlayer || !myPlayer->GetPawnObj() || !canSendMove()) return;
  if (myPlayer->CurrentSkillID() == LobbyPlayerInfo::Run) return;
  Vec3 at = myPlayer->GetPlayerPos();
  if (Distance(at, serverPlayerPos) <= 1 || Ground(at) == lastUpdateSyncPosition) return;
  lastUpdateSyncPosition = Ground(at);
  loacteMyPlayerScene(currentPlayerType, Ground(at));
}

void CommonBuildingsMgr::refreshPlayerState(int playerId, PlayerStateEnum state) {
  for (auto [type, infos] : m_AllPlayersInfo) {
    if (auto info = infos.Find(playerId)) info->state = state;
  }
  for (auto [type, players] : m_AllPlayers) {
    if (auto player = players.Find(playerId)) player->GetPlayerInfo()->state = state;
  }
}

void CommonBuildingsMgr::SetMyPlayerState(PlayerStateEnum state) {
  if (myPlayer) myPlayer->GetPlayerInfo()->state = state;
}

void CommonBuildingsMgr::SetPlayerNoPass(bool noPass, Vec2 areaX, Vec2 areaZ) {
  if (!myPlayer) return;
  myPlayer->NoPassAreaX(areaX);
  myPlayer->NoPassAreaY(areaZ);
  myPlayer->NoPass(noPass);
}

void CommonBuildingsMgr::ResetPlayerPawnColliderName() {
  if (auto pawn = myPlayer ? myPlayer->GetLobbyPawn() : nullptr) pawn->ColliderName("");
}

// --- How they look.

void CommonBuildingsMgr::RefreshMyHeadUI(Ref<LobbyPlayerInfo> info) {
  int myId = myPlayerInfo ? myPlayerInfo->m_playerID : 0;
  if (info->m_playerID != myId) {
    return VornCore::LogError(
        Str("刷新信息和本地信息不一致  本地Id :", myId, " 刷新Id : ", info->m_playerID));
  }
  if (!myPlayer) return;
  myPlayer->RefreshHeadUI(info);
  myPlayerInfo = info;
}

void CommonBuildingsMgr::SetMyPlayerShow(bool show) {
  if (myPlayer) myPlayer->ShowPlayerAndUI(show);
}

void CommonBuildingsMgr::SetAllPlayer(bool show) {
  ForAllOthers([=](const Ref<LobbyPlayerBase>& player) {
    player->ShowPlayerAndUI(show);
    if (auto walker = Cast<AILobbyPlayer>(player)) show ? walker->ResetAINode() : walker->StopAI();
  });
  m_showsPlayers = show;
}

void CommonBuildingsMgr::SetPlayerHeadUIActive(bool active) {
  ForAllOthers([=](const Ref<LobbyPlayerBase>& player) { player->SetHeadUIActive(active); });
}

// --- Players nearby.

void CommonBuildingsMgr::requestFreshPlayer(bool isAuto) {
  if (!isAuto) lastRequestTime = Clock::GameTime();
  VornCore::HandleGMCmd("locateFreshNearby");
}
bool CommonBuildingsMgr::canRefresh() const {
  return Clock::GameTime() - lastRequestTime > refreshSeconds;
}
int CommonBuildingsMgr::canRefreshNeedSecond() const {
  return TruncateToInt(refreshSeconds - (Clock::GameTime() - lastRequestTime));
}

void CommonBuildingsMgr::broadcastPlayerChange() {
  auto data = New<MultiplayerEventData>();
  data->opreateType = VNEnum::OpreatePlayerEnum::RefreshList;
  Bus()->SendEvent(New<GameEvent>(EventMainType::MultiplayerEvent, data));
}

// --- The scene.

void CommonBuildingsMgr::setSecneData(bool useJoypad, Ref<GameObject> sceneGO, LevelIdx leveIdx, Text) {
  m_useJoypad = useJoypad;
  m_showsPlayers = true;
  UninitiateCameraMgr();
  MakeCamera(leveIdx);
  bool hasWalkers = leveIdx == LevelIdx::LOBBY || leveIdx == LevelIdx::FAMILY;
  LobbyPlayerInfo::m_playerAINode =
      hasWalkers ? New<CommonBuilding>(sceneGO)->GetPathNodes() : Map<int, Vec3>::New();
  if (leveIdx == LevelIdx::LOBBY) ShowMailMarker();

  m_inputMgr = New<KeyboardInputMgr>(this);
  if (m_easyTouchMgr) m_easyTouchMgr->Uninitiate();
  auto uiCamera = VornCore::GetIntance()->GetUICameraGO();
  m_easyTouchMgr = useJoypad && uiCamera
                       ? New<EasyTouchMgr>(uiCamera, Callback<Vec2>(this, &CommonBuildingsMgr::OnJoypadEvent))
                       : nullptr;
  m_mouseMgr = New<MouseMgr>(this);
}

void CommonBuildingsMgr::MakeCamera(LevelIdx level) {
  if (level == LevelIdx::LOBBY) {
    m_lobbyCameraMgr = New<LobbyCameraMgr>();
  } else if (level == LevelIdx::FAMILY) {
    m_lobbyCameraMgr = New<LobbyCameraMgr>("Looby3DCamera", Vec3{20, 45, 60}, Vec3{0, 8, 8},
                                           Vec3{35, -180, 0}, Color{0, 0, 0, 1});
  } else {
    auto mine = MineCameraInfo::PlunderPlaceInfo();
    m_lobbyCameraMgr = New<LobbyCameraMgr>("Mine3DCamera", mine.m_fov, mine.m_pos, mine.m_rot,
                                           Color::FromBytes(216, 159, 137, 5));
  }
}

// The lobby's letter box glows while there is mail that nobody has read.
void CommonBuildingsMgr::ShowMailMarker() {
  auto marker = World::FindAny("FX_S_Emaill");
  if (!marker) return;
  auto mails = VornCore::GetIntance()->mail_bag_;
  marker->SetActive(mails &&
                    mails->game_mails_.Values().FindIndex([](auto& mail) { return mail->state_ == 0; }) >= 0);
}

void CommonBuildingsMgr::Update(double time) {
  SyncPosition();
  if (m_easyTouchMgr) m_easyTouchMgr->Update(time);
  if (m_mouseMgr) m_mouseMgr->Update(time);
  if (m_inputMgr) m_inputMgr->UpdateInputMgr(static_cast<float>(Clock::GameTime()));
  if (myPlayer) myPlayer->UpdatePlayer(time);
  ForAllOthers([=](const Ref<LobbyPlayerBase>& player) { player->UpdatePlayer(time); });
  FollowMyPlayer();
}

void CommonBuildingsMgr::LateUpdate(double time) {
  if (myPlayer) myPlayer->LateUpdatePlayer(time);
  ForAllOthers([=](const Ref<LobbyPlayerBase>& player) { player->LateUpdatePlayer(time); });
}

void CommonBuildingsMgr::FollowMyPlayer() {
  if (myPlayer && m_lobbyCameraMgr) m_lobbyCameraMgr->SetFollowPos(myPlayer->GetPlayerPos());
}

void CommonBuildingsMgr::Uninitiate() {
  if (m_hasBuilt) VornCore::GetIntance()->StopAllCoroutine();
  if (m_easyTouchMgr) m_easyTouchMgr->Uninitiate();
  m_easyTouchMgr = nullptr;
  m_mouseMgr = nullptr;
  m_inputMgr = nullptr;
  UninitiateCameraMgr();
  DestroyAllPlayer();
  currentPlayerType = PlayerSceneEnum::None;
}

// --- The camera and the stick.

Ref<Camera> CommonBuildingsMgr::Get3DCamera() const {
  return m_lobbyCameraMgr ? m_lobbyCameraMgr->GetCameraComponent() : nullptr;
}
void CommonBuildingsMgr::ShowCamera(bool show) {
  if (m_lobbyCameraMgr) m_lobbyCameraMgr->ShowCamera(show);
}
void CommonBuildingsMgr::LockFov(bool lock) {
  if (m_lobbyCameraMgr) m_lobbyCameraMgr->LockFov(lock);
}
void CommonBuildingsMgr::SetFollowPlayer(bool follow) {
  if (m_lobbyCameraMgr) m_lobbyCameraMgr->FllowPlayer(follow);
}
void CommonBuildingsMgr::UninitiateCameraMgr() {
  if (m_lobbyCameraMgr) m_lobbyCameraMgr->Uninitiate();
  m_lobbyCameraMgr = nullptr;
}
void CommonBuildingsMgr::ShowJoypad(bool show) {
  if (m_easyTouchMgr) m_easyTouchMgr->ShowEasyTouch(show);
}

// --- Input.

void CommonBuildingsMgr::UserOprMoveEvent() {
  if (!std::exchange(m_autoRun, false)) return;
  auto event = New<GameEvent>(EventMainType::UserOprMoveEvent, nullptr);
  if (Bus()->IsHasHandler(event)) Bus()->SendEvent(event);
}

void CommonBuildingsMgr::OnMouseDown() {
  UserOprMoveEvent();
  Ref<Camera> camera = Get3DCamera();
  if (!camera) return;
  ClickNpc(camera);
  if (m_useJoypad || !camera) return;
  auto hit = VNCommonFunc::GetCameraHitInfo(camera);
  if (!hit || hit->object->Name().Contains(" ")) return;
  if (hit->object->Layer() != LayerByName("UI")) SetMyPlayerPos(hit->point);
  if (hit->object->Layer() == LayerByName("OtherPlayer")) {
    auto data = New<MultiplayerEventData>();
    data->playerInfo = GetOtherPlayerInfo(hit->object->Name(), currentPlayerType);
    Bus()->SendEvent(New<GameEvent>(EventMainType::MultiplayerEvent, data));
  }
}

void CommonBuildingsMgr::ClickNpc(const Ref<Camera>& camera) {
  auto hit = VNCommonFunc::GetCameraHitInfo(camera, {"NPC"});
  if (hit && Bus()->IsHasHandler(m_testHitEvent)) {
    Bus()->SendEvent(New<GameEvent>(EventMainType::ClickFuncModelEvent, hit->object->Name()));
  }
}

void CommonBuildingsMgr::OnMouseDownMove(Vec3 downPos, Vec3 curPos) {
  if (!(downPos == curPos)) OnMouseDown();
}

void CommonBuildingsMgr::OnMouseRoll(float mouseRoll) {
  if (m_lobbyCameraMgr && !UICamera::HoveredWidget()) m_lobbyCameraMgr->SetFov(mouseRoll);
}

void CommonBuildingsMgr::OnInputKeysEvent(const GameBtnDatas& btnDatas) {
  if (btnDatas.m_btnType == BtnType::DirType) UserOprMoveEvent();
  if (myPlayer) myPlayer->SetPlayerInput(btnDatas);
}

void CommonBuildingsMgr::OnJoypadEvent(Vec2 stick) {
  UserOprMoveEvent();
  Vec3 way = {-stick.x, 0, -stick.y};
  if (way.SquaredLength() <= 0.1f) way = {};
  if (myPlayer) myPlayer->SetJoypadInput(way);
}

// --- Events.

bool CommonBuildingsMgr::HandleMessage(Ref<GameEvent> evt) {
  if (evt->EvtType == EventMainType::FromServer) {
    OnServerEvent(evt->Para.As<Ref<FromServerData>>());
  } else if (evt->EvtType == EventMainType::ChangeSysReal && evt->Para.Is<Ref<ChangeSysPara>>()) {
    bool fights = evt->Para.As<Ref<ChangeSysPara>>()->m_targetSys == ESubSys::FIELD;
    SetMyPlayerState(fights ? PlayerStateEnum::InFight : PlayerStateEnum::InScene);
    // Whoever is in charge of other scenes first notes where the player stands there.
    if (fights && currentPlayerType == PlayerSceneEnum::MinePlayer) DestroyAllPlayer();
  }
  return false;
}

void CommonBuildingsMgr::OnServerEvent(const Ref<FromServerData>& data) {
  constexpr int refused = 3;
  if (data->m_cmd == "handleLocatePlayerGotoRsp") {
    if (data->Get<int>(0) != refused) serverPlayerPos = {data->Get<float>(2), 0, data->Get<float>(3)};
  } else if (data->m_cmd == "handleLocatePlayerGoto" && canSendMove()) {
    auto info = data->Get<Ref<LobbyPlayerInfo>>(1);
    Vec3 at = {data->Get<float>(2), 0, data->Get<float>(3)};
    addPlayerInfo(static_cast<PlayerSceneEnum>(data->Get<int>(0)), info, false, m_showsPlayers,
                  {this, [this, id = info->m_playerID, at] { setOtherPlayerPos(id, at, true); }});
  } else if (data->m_cmd == "handleLocatePlayerSync" && canSendMove()) {
    auto info = data->Get<Ref<LobbyPlayerInfo>>(0);
    refreshPlayerState(info->m_playerID, info->state);
    setOtherPlayerPos(info->m_playerID, data->Get<Vec3>(1), false);
  }
}
