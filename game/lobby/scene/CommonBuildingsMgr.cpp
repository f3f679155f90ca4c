/*
 * Turns the records of players into avatars and keeps these from hiding each other. A record
 * enters m_crowd through addPlayerInfo, becomes an avatar in showPlayerByInfo if the scene and the
 * limit allow it, and is then placed by way of RoomFor; the own avatar is kept apart in m_myPlayer
 * and uses RoomForMe. Both look for room with the scene's camera, so setSecneData has to come
 * first. m_currentPlayerType decides who is built and whether room is looked for, and Update
 * repeats the search while people move.
 */
#include "game/lobby/scene/CommonBuildingsMgr.h"

#include <algorithm>

#include "abi/SocialResults.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/stage/Camera.h"
#include "engine/ui/ShowsAlone.h"
#include "game/config/PreserveSetting.h"
#include "game/core/Bus.h"
#include "game/core/ChangeSysPara.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/AILobbyPlayer.h"
#include "game/lobby/scene/CommonBuilding.h"
#include "game/lobby/scene/LobbyCameraMgr.h"
#include "game/lobby/scene/LobbyPawn.h"
#include "game/lobby/scene/LocalLobbyPlayer.h"
#include "game/lobby/scene/MultiplayerEventData.h"
#include "game/lobby/scene/SceneInput.h"
#include "game/lobby/scene/StandingRoom.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/events/SocialEvents.h"
#include "game/scene/LevelIdx.h"
#include "game/ui/pubmethod/Looks.h"

namespace {

constexpr float refreshSeconds = 60;
constexpr int mostRecords = 20;

}  // namespace

Ref<CommonBuildingsMgr> People() {
  return CommonBuildingsMgr::GetInstance();
}

CommonBuildingsMgr::CommonBuildingsMgr() : m_requestMinNum(PreserveSetting::GetInstance()->LobbyPlayerNum) {
  On(ServerEvents::handleLocatePlayerGotoRsp, &CommonBuildingsMgr::OnOwnPlace);
  On("handleLocatePlayerGoto", &CommonBuildingsMgr::OnArrival);
  On(ServerEvents::handleLocatePlayerSync, &CommonBuildingsMgr::OnOtherPlace);
  Listen(EventMainType::ChangeSysReal);
}

// --- Who is there.

Ref<LobbyPlayerBase> CommonBuildingsMgr::getMyPlayer() const {
  return m_myPlayer;
}
Vec3 CommonBuildingsMgr::GetLocalPlayerPos(Vec3 defaultPos) const {
  return m_myPlayer ? m_myPlayer->GetPlayerPos() : defaultPos;
}
Vec3 CommonBuildingsMgr::GetMyPlace(Vec3 defaultPos) const {
  return m_myPlayer ? m_myPlayer->GetPlace() : defaultPos;
}

// The maps have int keys, so the id is narrowed for the search.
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

// --- Players come and go.

void CommonBuildingsMgr::addPlayerInfo(PlayerSceneEnum type, Ref<LobbyPlayerInfo> info, bool isMyself,
                                       bool charLabelActive, VoidDelegate cb) {
  if (type == PlayerSceneEnum::None) {
    deleteSmomePlayer(info->m_playerID);
    return broadcastPlayerChange();
  }
  auto present = getPlayerInfosByType(m_currentPlayerType);
  // This comes before the new record is added: with 21 there, one goes and one comes, and it stays
  // at 21. Those of the current scene are counted, whatever `type` is.
  if (present.Count() > mostRecords) deleteSmomePlayer(present.Keys().First());
  m_showsPlayers = charLabelActive;
  if (isMyself) {
    // Type and info are set before the avatar is built, because showPlayerByInfo compares the type
    // with the current one and knows the player himself by the id in m_myPlayerInfo.
    m_currentPlayerType = type;
    m_myPlayerInfo = info;
    showPlayerByInfo(info, type, cb);
    return loacteMyPlayerScene(type, Ground(info->startPos));
  }
  // Whoever is told of again is taken out first, so that he doesn't stand there twice.
  deleteSmomePlayer(info->m_playerID);
  getPlayerInfosByType(type).Add(info->m_playerID, info);
  showPlayerByInfo(info, type, cb);
  broadcastPlayerChange();
}

// The command goes out even without an info. An avatar that is there already is kept and only gets
// the new info.
void CommonBuildingsMgr::addMyPlayer(PlayerSceneEnum type, Ref<LobbyPlayerInfo> info) {
  VornCore::HandleGMCmd(Str("locatePlayerGoto ", NameOf(type), " 0 0"));
  m_showsPlayers = true;
  m_currentPlayerType = type;
  if (!info) return;
  m_myPlayerInfo = info;
  if (m_myPlayer) {
    m_myPlayer->SetPlayerInfo(info);
  } else {
    showPlayerByInfo(info, type, nullptr);
  }
}

// The limit is one for other players: the own avatar is always made.
void CommonBuildingsMgr::showPlayerByInfo(Ref<LobbyPlayerInfo> info, PlayerSceneEnum type, VoidDelegate cb) {
  // HandleMessage sets this state when a fight begins; until it is set back, nobody is built.
  if (m_myPlayer && m_myPlayer->GetPlayerInfo()->state == PlayerStateEnum::InFight) return;
  bool isMe = !m_myPlayer && m_myPlayerInfo && info->m_playerID == m_myPlayerInfo->m_playerID;
  // Players in the mine are bound neither to the current scene nor to the limit. Elsewhere, with a
  // limit of 5 and 5 others present, a sixth gets no avatar, but the player himself still does.
  if (type != PlayerSceneEnum::MinePlayer) {
    if (type != m_currentPlayerType || (!isMe && m_crowd.AvatarCount() >= m_requestMinNum)) return;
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
    if (!m_myPlayer) m_myPlayer = Cast<LocalLobbyPlayer>(player);
    if (m_myPlayer) m_myPlayer->ShowPlayerAndUI(m_showsPlayers);
    cb();
  };
  auto made =
      New<LocalLobbyPlayer>(info, Get3DCamera(), info->startPos, Callback<Ref<LobbyPlayerBase>>(this, ready));
  // If `ready` ran within the constructor, m_myPlayer is set by now. Otherwise he is kept from
  // here on, before he is ready, so that no second one is begun meanwhile.
  if (!m_myPlayer) m_myPlayer = made;
}

void CommonBuildingsMgr::BuildOtherPlayer(const Ref<LobbyPlayerInfo>& info, PlayerSceneEnum type,
                                          VoidDelegate cb) {
  auto ready = [this, type, cb](Ref<LobbyPlayerBase> player) {
    if (auto walker = Cast<AILobbyPlayer>(player)) {
      walker->ShowPlayerAndUI(m_showsPlayers);
      // Whoever comes while players are hidden doesn't set out on a walk by himself.
      if (!m_showsPlayers) walker->StopAI();
    }
    // He has to be in the crowd before `cb` runs: the one from OnArrival looks him up there by his
    // id to place him.
    if (player) m_crowd.Add(type, player);
    // With 0 the next ShowWhoHasRoom doesn't wait for the rest of its interval.
    m_nextLookForRoom = 0;  // he isn't seen first where he has none
    cb();
  };
  m_crowd.MakeAvatar(type, info, Get3DCamera(), {this, ready});
}

void CommonBuildingsMgr::deleteSmomePlayer(int playerId) {
  m_crowd.Remove(playerId);
}

void CommonBuildingsMgr::DestroyMyPlayer() {
  if (m_myPlayer) m_myPlayer->DestroyLobbyPlayer();
  m_myPlayer = nullptr;
}

void CommonBuildingsMgr::DestroyPlayerByType(PlayerSceneEnum type) {
  m_crowd.RemoveAll(type);
}

void CommonBuildingsMgr::DestroyAllPlayer() {
  DestroyMyPlayer();
  m_crowd.RemoveAvatars();
}

// --- Where they stand.

void CommonBuildingsMgr::SetMyPlayerPos(Vec3 pos, Text) {
  WalkTo(RoomForMe(pos));
}

void CommonBuildingsMgr::WalkTo(Vec3 pos) {
  m_autoRun = true;
  if (!m_myPlayer) return;
  // The start of the walk is read before the avatar is sent off.
  m_toldPlace.OnWalk(m_currentPlayerType, m_myPlayer->GetPlayerPos(), pos);
  m_myPlayer->SetPlayerPos(pos);
}

void CommonBuildingsMgr::WalkUpTo(Vec3 person) {
  WalkTo(person + byFreeHand);  // everybody who belongs there has room for a guest
}

void CommonBuildingsMgr::Visit(Vec3 place, Text player) {
  auto other = GetOtherPlayerBase(player, m_currentPlayerType);
  // He is put in place first, since RoomForMe reads from him where he stands. If he has no avatar,
  // the player walks there all the same.
  if (other) other->SetLocalPlayerPosNoMove(place);
  WalkTo(RoomForMe(place + byFreeHand, other));
  // From now on setOtherPlayerPos and MakeRoom leave the visited player where he is, and
  // ShowWhoHasRoom keeps him visible, until UserOprMoveEvent clears the name.
  m_visited = player;
}

void CommonBuildingsMgr::SetLocalPlayerPosNoMove(Vec3 pos) {
  if (m_myPlayer) {
    m_myPlayer->SetLocalPlayerPosNoMove(pos);
    // The camera goes along at once; the search for room is put off by FindRoom and done in
    // Update. The new place is told even when there is no avatar.
    FollowMyPlayer();
    FindRoom();
  }
  loacteMyPlayerScene(m_currentPlayerType, Ground(pos));
}

void CommonBuildingsMgr::setOtherPlayerPos(int playerId, Vec3 pos, bool noMove) {
  auto player = m_crowd.AvatarOf(playerId);
  if (!player || IsVisited(*player)) return;
  // What counts from here on is the free place, not the one that was asked for. If it is 0.8 from
  // where he stands, he doesn't walk at all; with `noMove` he is put there however near it is.
  pos = RoomFor(player, pos, StandingRoom(Get3DCamera()));
  if (noMove) {
    player->SetLocalPlayerPosNoMove(pos);
  } else if (!Scenes::IsLoading() && Distance(player->GetPlayerPos(), pos) > 1) {
    player->DoSetPlayerPos(pos);
  }
}

// Where no room is looked for, or when none is found, the wanted place comes back unchanged, so
// callers can compare the two to see whether he has to move.
Vec3 CommonBuildingsMgr::RoomForMe(Vec3 wanted, const Ref<LobbyPlayerBase>& visited) {
  if (!m_myPlayer || !m_lobbyCameraMgr || !ToldPlace::IsWantedIn(m_currentPlayerType)) return wanted;
  StandingRoom room(Get3DCamera());  // other players make way
  if (visited) room.Add(*visited, visited->GetPlace());
  // The camera follows the player, so what hides him depends on where he would stand. The search
  // can therefore move the camera to a place it tries, and FollowMyPlayer brings it back
  // afterwards.
  auto lookFrom = [this](Vec3 place) { m_lobbyCameraMgr->SetFollowPos(place); };
  Vec3 free = room.For(*m_myPlayer, wanted, lookFrom).value_or(wanted);
  FollowMyPlayer();
  return free;
}

// The room is passed by value, so MakeRoom can start from the same scene for each player. Others
// count with the place they are walking to, not the one they are passing.
Vec3 CommonBuildingsMgr::RoomFor(const Ref<LobbyPlayerBase>& player, Vec3 wanted, StandingRoom room) const {
  if (m_myPlayer) room.Add(*m_myPlayer, m_myPlayer->GetPlace());
  m_crowd.ForEach([&](const Ref<LobbyPlayerBase>& other) {
    Vec3 place = other->GetPlace();
    // Somebody who has no room himself isn't shown and takes none from others.
    if (other != player && room.IsFor(*other, place)) room.Add(*other, place);
  });
  return room.For(*player, wanted).value_or(wanted);
}

bool CommonBuildingsMgr::IsVisited(const LobbyPlayerBase& player) const {
  return !m_visited.IsEmpty() && player.ObjName() == m_visited;
}

void CommonBuildingsMgr::ShowWhoHasRoom() {
  constexpr double secondsBetween = 0.2;  // nobody comes or goes more often
  if (!LooksForRoom() || Clock::GameTime() < m_nextLookForRoom) return;
  m_nextLookForRoom = Clock::GameTime() + secondsBetween;
  StandingRoom room(Get3DCamera());
  if (m_myPlayer) {
    Vec3 place = m_myPlayer->GetPlayerPos();
    bool runs = m_myPlayer->CurrentSkillID() == LobbyPlayerInfo::Run;  // nothing flickers meanwhile
    // The player himself is shown in any case; only his names give way.
    m_myPlayer->SetNamesHaveRoom(runs || room.IsForNames(*m_myPlayer, place));
    room.Add(*m_myPlayer, m_myPlayer->GetPlace());  // whom he only runs past stays
  }
  auto isVisited = [this](const auto& player) { return IsVisited(*player); };
  std::vector<Ref<LobbyPlayerBase>> others;
  m_crowd.ForEach([&](const Ref<LobbyPlayerBase>& player) { others.push_back(player); });
  // The second partition outweighs the first, and both keep the order within their groups. From A
  // hidden, B shown and V visited but hidden come first B, A, V and then V, B, A.
  std::ranges::stable_partition(others, [](const auto& player) { return player->HasRoom(); });
  std::ranges::stable_partition(others, isVisited);
  for (const Ref<LobbyPlayerBase>& player : others) {
    bool runs = player->CurrentSkillID() == LobbyPlayerInfo::Run;  // past all who stand there
    bool isFree = runs || IsVisited(*player) || room.IsFor(*player, player->GetPlayerPos());
    player->SetHasRoom(isFree);
    // Each one is measured against those before him in the list, so he is added only after his own
    // check. A runner is shown but takes no room.
    if (isFree && !runs) room.Add(*player, player->GetPlayerPos());
  }
}

// Needs an avatar, which Update makes sure of before the call. He is checked against the scene
// without players, because they make way for him.
void CommonBuildingsMgr::StepForth() {
  if (!LooksForRoom() || !m_myPlayer->HasJustSettled()) return;
  Vec3 place = m_myPlayer->GetPlayerPos();
  if (StandingRoom(Get3DCamera()).IsFor(*m_myPlayer, place, true)) return;
  Vec3 free = RoomForMe(place);
  if (free != place) m_myPlayer->StepTo(free);
}

bool CommonBuildingsMgr::LooksForRoom() const {
  return ToldPlace::IsWantedIn(m_currentPlayerType) && !ShowsAlone::Speaker();
}

void CommonBuildingsMgr::MakeRoom(bool atOnce) {
  constexpr float leastWay = 0.3f;  // nobody turns round for less
  if (!LooksForRoom()) return;
  StandingRoom scene(Get3DCamera());
  m_crowd.ForEach([&](const Ref<LobbyPlayerBase>& player) {
    if (IsVisited(*player)) return;
    // Whoever was moved earlier in this loop already counts at his new place for those who follow.
    Vec3 place = player->GetPlace(), free = RoomFor(player, place, scene);
    if (Distance(free, place) < leastWay) return;
    atOnce ? player->SetLocalPlayerPosNoMove(free) : player->DoSetPlayerPos(free);
  });
}

void CommonBuildingsMgr::SetMyPlayerState(PlayerStateEnum state) {
  if (m_myPlayer) m_myPlayer->GetPlayerInfo()->state = state;
}

void CommonBuildingsMgr::SetPlayerNoPass(bool noPass, Vec2 areaX, Vec2 areaZ) {
  if (!m_myPlayer) return;
  // Both ranges are set before the switch, so that it doesn't work with the bounds of an earlier
  // area.
  m_myPlayer->NoPassAreaX(areaX);
  m_myPlayer->NoPassAreaY(areaZ);
  m_myPlayer->NoPass(noPass);
}

void CommonBuildingsMgr::ResetPlayerPawnColliderName() {
  if (auto pawn = m_myPlayer ? m_myPlayer->GetLobbyPawn() : nullptr) pawn->ColliderName("");
}

// --- How they look.

void CommonBuildingsMgr::RefreshMyHeadUI(Ref<LobbyPlayerInfo> info) {
  int myId = m_myPlayerInfo ? m_myPlayerInfo->m_playerID : 0;
  // Infos of other players are passed over. The new info is kept only if there is an avatar to
  // show it.
  if (info->m_playerID != myId) return;
  if (!m_myPlayer) return;
  m_myPlayer->RefreshHeadUI(info);
  m_myPlayerInfo = info;
}

void CommonBuildingsMgr::SetMyPlayerShow(bool show) {
  if (m_myPlayer) m_myPlayer->ShowPlayerAndUI(show);
}

void CommonBuildingsMgr::SetAllPlayer(bool show) {
  m_crowd.ForEach([=](const Ref<LobbyPlayerBase>& player) {
    player->ShowPlayerAndUI(show);
    // ResetAINode draws a new node but starts no walk; that takes a SetMoveEvent.
    if (auto walker = Cast<AILobbyPlayer>(player)) show ? walker->ResetAINode() : walker->StopAI();
  });
  m_showsPlayers = show;
}

void CommonBuildingsMgr::SetPlayerHeadUIActive(bool active) {
  m_crowd.ForEach([=](const Ref<LobbyPlayerBase>& player) { player->SetHeadUIActive(active); });
}

// --- Players nearby.

void CommonBuildingsMgr::requestFreshPlayer(bool isAuto) {
  // Automatic requests don't start the minute anew. The request is sent in either case, so the
  // caller has to ask canRefresh beforehand.
  if (!isAuto) m_lastRequestTime = Clock::GameTime();
  VornCore::HandleGMCmd("locateFreshNearby");
}
bool CommonBuildingsMgr::canRefresh() const {
  return Clock::GameTime() - m_lastRequestTime > refreshSeconds;
}
int CommonBuildingsMgr::canRefreshNeedSecond() const {
  // 15.5 seconds after a request 44.5 are left, which gives 44. Once the minute is over the result
  // falls below zero, so it means something only while canRefresh is false.
  return TruncateToInt(refreshSeconds - (Clock::GameTime() - m_lastRequestTime));
}

void CommonBuildingsMgr::broadcastPlayerChange() {
  auto data = New<MultiplayerEventData>();
  data->opreateType = VNEnum::OpreatePlayerEnum::RefreshList;
  Bus()->SendEvent(New<GameEvent>(EventMainType::MultiplayerEvent, data));
}

// --- The scene.

void CommonBuildingsMgr::setSecneData(bool useJoypad, Ref<GameObject> sceneGO, LevelIdx leveIdx, Text) {
  m_showsPlayers = true;
  // The old camera is shut down before its successor is made, and so is the old input below.
  UninitiateCameraMgr();
  m_lobbyCameraMgr = LobbyCameraMgr::For(leveIdx);
  bool hasWalkers = leveIdx == LevelIdx::LOBBY || leveIdx == LevelIdx::FAMILY;
  // The nodes are shared by all walkers, who copy them in ResetAINode, so they must be here before
  // the first avatar is ready. Other scenes get an empty map, and nobody strolls there.
  LobbyPlayerInfo::m_playerAINode =
      hasWalkers ? New<CommonBuilding>(sceneGO)->GetPathNodes() : Map<int, Vec3>::New();

  if (m_input) m_input->Uninitiate();
  m_input = New<SceneInput>(useJoypad);
}

void CommonBuildingsMgr::Update(double time) {
  // While he runs, or has no body yet, his position isn't looked at and he doesn't step aside.
  bool stands =
      m_myPlayer && m_myPlayer->GetPawnObj() && m_myPlayer->CurrentSkillID() != LobbyPlayerInfo::Run;
  if (m_toldPlace.IsTimeToLook() && stands) {
    m_toldPlace.Look(m_currentPlayerType, m_myPlayer->GetPlayerPos());
    MakeRoom(false);
  }
  if (stands) StepForth();
  // FindRoom sets 2: the next frame makes it 1, and the one after that looks for room. During a
  // talk it stays at 1, so the search is put off and not lost.
  if (m_framesUntilRoom > 1) {
    --m_framesUntilRoom;
  } else if (m_framesUntilRoom == 1 && !ShowsAlone::Speaker()) {
    m_framesUntilRoom = 0;
    Vec3 place = GetLocalPlayerPos({}), free = RoomForMe(place);
    // Only somebody who has reached his goal is moved; one who still walks isn't torn from his
    // way. Without an avatar RoomForMe returns the place unchanged, so m_myPlayer isn't touched.
    if (free != place && place == GetMyPlace({})) m_myPlayer->SetLocalPlayerPosNoMove(free);
    MakeRoom(true);
  }
  if (m_input) m_input->Update(time);
  if (m_myPlayer) m_myPlayer->UpdatePlayer(time);
  m_crowd.ForEach([=](const Ref<LobbyPlayerBase>& player) { player->UpdatePlayer(time); });
  // The camera follows after the avatars have moved, and only then is it decided who has room, so
  // that the view fits this frame.
  FollowMyPlayer();
  ShowWhoHasRoom();
}

void CommonBuildingsMgr::LateUpdate(double time) {
  if (ShowsAlone::Speaker()) FollowMyPlayer();  // the talk may have begun since
  if (m_myPlayer) m_myPlayer->LateUpdatePlayer(time);
  m_crowd.ForEach([=](const Ref<LobbyPlayerBase>& player) { player->LateUpdatePlayer(time); });
}

void CommonBuildingsMgr::FollowMyPlayer() {
  if (!m_myPlayer || !m_lobbyCameraMgr) return;
  Vec3 place = m_myPlayer->GetPlayerPos();
  ShowsAlone::Speaker() ? m_lobbyCameraMgr->ShowTalkAt(place) : m_lobbyCameraMgr->SetFollowPos(place);
}

void CommonBuildingsMgr::Uninitiate() {
  // There is something to stop only once an avatar has been begun.
  if (m_hasBuilt) VornCore::GetInstance()->StopAllCoroutine();
  // The member is emptied before the call, so GetInput gives nothing while the input shuts down.
  if (auto input = std::exchange(m_input, nullptr)) input->Uninitiate();
  UninitiateCameraMgr();
  DestroyAllPlayer();
  // With None, records that still come in for a shared scene no longer match the current type and
  // aren't built, except in the mine.
  m_currentPlayerType = PlayerSceneEnum::None;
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
  if (m_input) m_input->ShowJoypad(show);
}
void CommonBuildingsMgr::Zoom(float roll) {
  if (m_lobbyCameraMgr) m_lobbyCameraMgr->SetFov(roll);
}

// Moving by hand ends a visit. The event is sent once for each ordered walk: the first touch
// clears m_autoRun, and further ones stay silent until WalkTo sets it again.
void CommonBuildingsMgr::UserOprMoveEvent() {
  m_visited = "";
  if (!std::exchange(m_autoRun, false)) return;
  auto event = New<GameEvent>(EventMainType::UserOprMoveEvent, nullptr);
  if (Bus()->IsHasHandler(event)) Bus()->SendEvent(event);
}

// --- Events.

bool CommonBuildingsMgr::HandleMessage(Ref<GameEvent> evt) {
  if (evt->EvtType == EventMainType::ChangeSysReal && evt->Para.Is<Ref<ChangeSysPara>>()) {
    ESubSys target = evt->Para.As<Ref<ChangeSysPara>>()->m_targetSys;
    bool fights = target == ESubSys::FIELD;
    // InFight keeps showPlayerByInfo from building anybody; a change to another system lifts that
    // again.
    SetMyPlayerState(fights ? PlayerStateEnum::InFight : PlayerStateEnum::InScene);
    // Whoever is in charge of other scenes first notes where the player stands there.
    if (fights && m_currentPlayerType == PlayerSceneEnum::MinePlayer) DestroyAllPlayer();
    if (target == ESubSys::LOBBY) PubMethod::ResetLocalLobbyPlayerFashion();
  }
  // The event is passed on to the base class whether it was dealt with here or not.
  return ServerListener::HandleMessage(evt);
}

void CommonBuildingsMgr::OnOwnPlace(std::int32_t answer, std::int32_t, float x, float y) {
  // The second coordinate from the server is z in the scene, and the height is 0. A refused place
  // isn't taken as confirmed.
  if (answer != OwnPlace::Refused) m_toldPlace.OnConfirmed({x, 0, y});
}

void CommonBuildingsMgr::OnArrival(std::int32_t scene, Ref<LobbyPlayerInfo> info, float x, float y) {
  if (!ToldPlace::IsWantedIn(m_currentPlayerType)) return;
  // He can be placed only once his avatar is in the crowd, so that waits in the callback, with
  // copies of id and place. If the limit leaves him without an avatar, just his record is kept.
  addPlayerInfo(
      static_cast<PlayerSceneEnum>(scene), info, false, m_showsPlayers,
      {this, [this, id = info->m_playerID, at = Vec3{x, 0, y}] { setOtherPlayerPos(id, at, true); }});
}

void CommonBuildingsMgr::OnOtherPlace(Ref<LobbyPlayerInfo> info, Vec3 at) {
  if (!ToldPlace::IsWantedIn(m_currentPlayerType)) return;
  // The state is passed on first and for everybody, while setOtherPlayerPos skips those without an
  // avatar.
  refreshPlayerState(info->m_playerID, info->state);
  setOtherPlayerPos(info->m_playerID, at, false);
}
