/*
 * Loads the level, sets up its people and hides or tears them down again. Init leads to
 * CheckAndInitInfo, which loads the level if its root object is missing, takes over the shared
 * CommonBuildingsMgr and shows the player's avatar, at once or when it has been made.
 * HideSceneInfoAll keeps everything for a quick return, while DestroyAll gives up the people and
 * NPC records. The player's place is static and is saved by both, so it outlasts them. Update
 * needs to be called regularly, since marks, tips and bubbles are renewed from there.
 */
#include "game/lobby/scene/LobbySceneMgr.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Particles.h"
#include "game/core/AccountResets.h"
#include "game/core/Bus.h"
#include "game/core/ChangeSysPara.h"
#include "game/core/VornCore.h"
#include "game/family/blessing/FamilyGodBlessSys.h"
#include "game/family/robbers/FamilyRobberSys.h"
#include "game/lobby/scene/CommonBuildingsMgr.h"
#include "game/lobby/scene/LobbyNpc.h"
#include "game/lobby/scene/LobbyPawn.h"
#include "game/lobby/scene/LobbyPlayerInfo.h"
#include "game/lobby/scene/LocalLobbyPlayer.h"
#include "game/lobby/scene/Nightfall.h"
#include "game/resources/GameResourceMgr.h"
#include "game/scene/LevelMgr.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Templates.h"

namespace {

constexpr double secondsBetweenMarks = 5;
// Counted in summed frame times, unlike the marks, which compare the time handed to Update.
constexpr float secondsBetweenTips = 10;

// What needs the memory, or the player's place in a scene of its own.
constexpr ESubSys destroyers[] = {ESubSys::FIELD,
                                  ESubSys::LOGIN,
                                  ESubSys::CREATE_ROLE,
                                  ESubSys::MineSys,
                                  ESubSys::Expedition,
                                  ESubSys::PVPSystem,
                                  ESubSys::TeamMatchPveSys,
                                  ESubSys::PracticedSys,
                                  ESubSys::TravelChina,
                                  ESubSys::SwearingPkSys,
                                  ESubSys::FamilyFeteSys,
                                  ESubSys::Arena,
                                  ESubSys::Farm,
                                  ESubSys::Friend,
                                  ESubSys::HeroFieldSys,
                                  ESubSys::Barbarianbreakout,
                                  ESubSys::FamilyWar,
                                  ESubSys::TimeLimitFishing,
                                  ESubSys::FamilyBigWarSys,
                                  ESubSys::FamCrossWarSys};

bool InFamily() {
  return LobbySceneMgr::m_curIdx == LevelIdx::FAMILY || LobbySceneMgr::m_curIdx == LevelIdx::FAMILY_NIGHT;
}

// Callers and m_curIdx name the level by day; only here does it become the scene to load. After
// nightfall LOBBY gives LOBBY_NIGHT, and a level without a night scene stays as it is.
LevelIdx SceneFor(LevelIdx level) {
  if (!Nightfall::HasCome()) return level;
  return level == LevelIdx::LOBBY    ? LevelIdx::LOBBY_NIGHT
         : level == LevelIdx::FAMILY ? LevelIdx::FAMILY_NIGHT
                                     : level;
}

// What goes on in the hall ends with each way there, also with one from the hall itself.
void BeginHallEvents() {
  // LoadLobbyLevel sets m_isOnlyEnter when it starts from the hall, so a reload of the hall begins
  // the events anew.
  if (!InFamily() || !FamilyRobberSys::GetInstance()->m_isOnlyEnter) return;
  FamilyGodBlessSys::GetInstance()->Enter();
  FamilyRobberSys::GetInstance()->Enter(false);
}

}  // namespace

// The place is static and outlives even DestroyAll, so it has to be cleared separately.
static const AtServerChange reset(&LobbySceneMgr::ReSetLocalPos);

LobbySceneMgr::LobbySceneMgr() {
  // Registered once for good, since a change of system matters while the scene is hidden too.
  // Clicks on NPCs are heard only from Init to HideSceneInfoAll.
  Bus()->RegisterHandler(EventMainType::ChangeSysReal, this);
}

// --- Levels.

void LobbySceneMgr::LoadLobbyLevel(Callback<int> onLevelLoaded, bool showLoading, LevelIdx idx) {
  // Has to come before m_curIdx changes: InFamily must still speak of the level that is being
  // left.
  if (InFamily()) {
    FamilyRobberSys::GetInstance()->ExitSys();
    FamilyGodBlessSys::GetInstance()->ExitSys();
    FamilyRobberSys::GetInstance()->m_isOnlyEnter = true;
  }
  // With a change of level he starts from the recorded place; a reload of the same level, as at
  // nightfall, keeps him where he stood. It needs the old m_curIdx as well.
  if (idx != m_curIdx) m_localPlayerPos = m_recordEnterFamilyPos;
  m_curIdx = idx;
  int scene = ToInt(SceneFor(idx));
  if (showLoading) {
    LoadingUIMgr::GetInstance()->ShowLoading(true, true);
    LoadingUIMgr::GetInstance()->SetLoadingProgress(1);
  }
  // The scene is there already, so the callback runs before this method returns. Nothing here
  // takes the loading screen away again; the callback has to do it.
  if (Scenes::LoadedIndex() == scene) {
    onLevelLoaded(scene);
    if (InFamily()) GetInstance()->CheckRequestPlayerState();
    return BeginHallEvents();
  }
  // The captured reference keeps the manager alive until the load is done.
  Ref<LobbySceneMgr> me = GetInstance();
  VornCore::GetInstance()->GetLevelMgr()->LoadTargetLevelAsync(
      scene, {me.Get(), [=](int level) { me->AfterLoad(level, showLoading, onLevelLoaded); }});
}

// The scene stays hidden until the lobby is entered.
void LobbySceneMgr::AfterLoad(int level, bool showLoading, const Callback<int>& onLevelLoaded) {
  // Comes first, so that the decoration and the callback find the new root object.
  ResetSceneGO();
  // The key is the scene really loaded, so a night scene can have decorations of its own.
  ShowFestivalRes(NameOf(static_cast<LevelIdx>(level)));
  onLevelLoaded(level);
  if (showLoading) LoadingUIMgr::GetInstance()->ShowLoading(false, true);
  BeginHallEvents();
  m_exitFamilyBtn();
  CheckRequestPlayerState();
}

void LobbySceneMgr::ResetSceneGO() {
  m_sceneGO = World::FindAny("Scene_Dating");
  CheckAndInitInfo();
  // The set-up above switches the scene on; this hides it again until Init shows it.
  HideSceneInfoAll();
}

void LobbySceneMgr::CheckAndInitInfo() {
  if (!m_sceneGO) {
    // The second miss ends here. If the scene is loaded but has no such root, LoadLobbyLevel calls
    // back at once and, without the flag, Init and this method would call each other without end.
    if (m_reloadLobbyLevel) return EngineLog(LogLevel::Error, "ロビーが見つかりません");
    m_reloadLobbyLevel = true;
    auto again = [this] {
      Init(m_preTime);
      LoadingUIMgr::GetInstance()->ShowLoading(false,
                                               true);  // nobody else does when that level was there already
    };
    return LoadLobbyLevel({this, again}, true, m_curIdx);
  }
  m_reloadLobbyLevel = false;
  m_sceneGO->SetActive(true);
  // Empty at the first visit and after DestroyAll; after a mere hiding the people are still there
  // and this is skipped.
  if (!m_runPlayerMgr) {
    m_runPlayerMgr = CommonBuildingsMgr::GetInstance();
    m_runPlayerMgr->DestroyAllPlayer();  // who stood in another scene, which nobody has cleared
    m_runPlayerMgr->setSecneData(false, m_sceneGO, m_curIdx, "");
    CheckRequestPlayerState();
  }
  m_runPlayerMgr->ShowCamera(true);
  m_runPlayerMgr->SetAllPlayer(true);
  // An avatar that exists is shown at once; a new one is shown by the callback in InitMyPlayer.
  m_runPlayerMgr->getMyPlayer() ? ShowScene() : InitMyPlayer();
}

// Needs both m_runPlayerMgr and m_sceneGO, as the NPCs' labels take their camera from the first
// and are found under the second.
void LobbySceneMgr::ShowScene() {
  m_runPlayerMgr->SetMyPlayerShow(true);
  InitNPC();
  m_runPlayerMgr->SetLocalPlayerPosNoMove(m_localPlayerPos);
}

void LobbySceneMgr::InitMyPlayer() {
  if (!VornCore::GetInstance()->player_) return;
  auto type = m_curIdx == LevelIdx::LOBBY ? VNEnum::PlayerSceneEnum::LobbyPlayer
                                          : VNEnum::PlayerSceneEnum::FamilyPlayer;
  auto done = [this] {
    // DestroyAll may have run while the avatar was being made; then there is nothing left to show.
    if (!m_runPlayerMgr) return;
    m_runPlayerMgr->SetAllPlayer(true);
    ShowScene();
  };
  m_runPlayerMgr->addPlayerInfo(type, PubMethod::GetLocalLobbyPlayerInfo(), true, true, {this, done});
}

void LobbySceneMgr::Init(double time) {
  m_preTime = time;
  // Hiding saves the player's place before the teardown, and the emptied m_sceneGO makes
  // CheckAndInitInfo load the scene of the present hour.
  if (IsOfAnotherHour()) {
    HideSceneInfoAll();
    DestroyAll();
    m_sceneGO = nullptr;
  }
  CheckAndInitInfo();
  if (m_curIdx == LevelIdx::LOBBY) {
    // If the scene is still loading, no NPC is registered and SetNpc passes over them; the
    // callback then runs Init once more.
    UpdateLobbyNpcState();
    CheckTwoShopOpen();
  }
  Bus()->RegisterHandler(EventMainType::ClickFuncModelEvent, this);
}

bool LobbySceneMgr::IsOfAnotherHour() const {
  // Works both ways: a night scene is out of date by day, too. Without a scene object the answer
  // is false, and Init loads the right one anyway.
  return m_sceneGO && Scenes::LoadedIndex() != ToInt(SceneFor(m_curIdx));
}

void LobbySceneMgr::Update(double time) {
  if (m_runPlayerMgr) m_runPlayerMgr->Update(time);
  // Init sets m_preTime, so after an Init at 100 the next renewal comes with the first call past
  // 105.
  if (time - m_preTime > secondsBetweenMarks) {
    m_preTime = time;
    m_curIdx == LevelIdx::LOBBY ? UpdateLobbyNpcState() : UpdateFamilyNpcState();
  }
  m_timer += Clock::Delta();
  if (m_timer <= secondsBetweenTips) return;
  m_timer = 0;
  ShowDoubleRevenueTips();
  ShowTimeLimitedFishingTips();
  ShowNpcBubbles();
}

void LobbySceneMgr::LateUpdate(double time) {
  if (m_runPlayerMgr) m_runPlayerMgr->LateUpdate(time);
}

void LobbySceneMgr::HideSceneInfoAll() {
  ShowAllNpcUI(false);
  if (m_runPlayerMgr) {
    m_runPlayerMgr->ShowCamera(false);
    ShowPlayer(false);
    // Read while the avatar's scene is still switched on; ShowScene puts him back there.
    m_localPlayerPos = m_runPlayerMgr->GetMyPlace(m_localPlayerPos);
  }
  // Only switched off and not forgotten, so the next Init can show it without loading.
  if (m_sceneGO) m_sceneGO->SetActive(false);
  Bus()->UnregisterHandler(this, {EventMainType::ClickFuncModelEvent});
}

void LobbySceneMgr::DestroyAll() {
  VornCore::GetInstance()->StopAllCoroutine();
  // The member is emptied before the teardown starts, so whatever calls back into this class
  // meanwhile finds no manager and does nothing.
  if (auto people = std::exchange(m_runPlayerMgr, nullptr)) {
    m_localPlayerPos = people->GetMyPlace(m_localPlayerPos);
    people->SetCurSceneEnum(VNEnum::PlayerSceneEnum::None);
    people->Uninitiate();
  }
  DestroyNPCInfo();
  // Starts the count after which the other players are asked for again.
  m_requestPlayerState = 1;
  m_timers.clear();
}

// The first arrival after a teardown only counts; with the second the scene stands.
void LobbySceneMgr::CheckRequestPlayerState() {
  if (m_requestPlayerState == 0) return;
  // Goes from 1 to 2 and from 2 to 0, where it rests. After a teardown one load can make both
  // steps: the first in CheckAndInitInfo, the second at the end of AfterLoad.
  m_requestPlayerState = (m_requestPlayerState + 1) % 3;
  if (m_requestPlayerState == 0 && m_runPlayerMgr) m_runPlayerMgr->requestFreshPlayer(true);
}

void LobbySceneMgr::ShowSceneFake(bool show) {
  if (!m_lobbySceneFake && show) {
    m_lobbySceneFake = PubMethod::OnScreen("LobbySys/LobbySceneFake");
  }
  auto lobby = m_lobbySceneFake ? m_lobbySceneFake->Find("Fake0") : nullptr;
  auto family = m_lobbySceneFake ? m_lobbySceneFake->Find("Fake1") : nullptr;
  // Without the picture nothing changes, and the live camera stays on. Hiding one that was never
  // made ends here too.
  if (!lobby || !family) return;
  // The view has to be copied before ShowCamera switches the live camera off below. If there is no
  // main camera, the still one keeps its former view.
  if (auto live = Camera::Main(); live && show) {
    auto still = (InFamily() ? family : lobby)->Get<Camera>();
    still->CopySettings(*live);
    still->Owner()->SetPosition(live->Owner()->Position());
    still->Owner()->SetRotation(live->Owner()->Rotation());
  }
  m_lobbySceneFake->SetActive(show);
  lobby->SetActive(!InFamily());
  family->SetActive(InFamily());
  if (m_runPlayerMgr) m_runPlayerMgr->ShowCamera(!show);
}

bool LobbySceneMgr::IsSceneFake() const {
  return m_lobbySceneFake && m_lobbySceneFake->IsActive();
}
void LobbySceneMgr::DestroySceneFake() {
  Destroy(m_lobbySceneFake);
}

// --- The player.

bool LobbySceneMgr::CheckNeedOpenAndMove(Text npcName) {
  if (!m_sceneGO) return false;
  auto npc = GetNpcByName(npcName);
  if (!npc || !m_runPlayerMgr) {
    Toast(Str("can't find npc ", npcName));
    return false;
  }
  // Some NPCs have a spot of their own to be approached at; for the others the goal is the NPC
  // itself.
  auto before = npc->Find("POSITION_BEATEN");
  Vec3 target = (before ? before : npc)->Position();
  m_runPlayerMgr->ResetPlayerPawnColliderName();
  float away = Distance(m_runPlayerMgr->GetLocalPlayerPos(m_localPlayerPos), target);
  // A touch counts as well as the distance, so he has arrived even if the NPC's body stops him
  // short of the target.
  if (away <= CommonBuildingsMgr::besideSomebody || IsBeside(npcName)) return true;
  m_runPlayerMgr->WalkUpTo(target);
  return false;
}

void LobbySceneMgr::ShowPlayer(bool show) {
  if (!m_runPlayerMgr) return;
  m_runPlayerMgr->SetAllPlayer(show);
  m_runPlayerMgr->SetMyPlayerShow(show);
}

void LobbySceneMgr::ShowJoypad(bool show) {
  if (m_runPlayerMgr) m_runPlayerMgr->ShowJoypad(show);
}

void LobbySceneMgr::ResetPlayerPawnColliderName() {
  if (m_runPlayerMgr) m_runPlayerMgr->ResetPlayerPawnColliderName();
}

void LobbySceneMgr::ResetMyPlayerPawn() {
  auto player = m_runPlayerMgr ? Cast<LocalLobbyPlayer>(m_runPlayerMgr->getMyPlayer()) : nullptr;
  // Acts on the avatar's pawn directly, and only if the player is a LocalLobbyPlayer whose pawn
  // exists.
  if (player && player->GetLobbyPawn()) player->GetLobbyPawn()->ColliderName("");
}

bool LobbySceneMgr::IsBeside(Text npcName) const {
  auto player = m_runPlayerMgr ? Cast<LocalLobbyPlayer>(m_runPlayerMgr->getMyPlayer()) : nullptr;
  return player && player->GetLobbyPawn() && player->GetLobbyPawn()->Touches(npcName);
}

void LobbySceneMgr::RecordEnterFamilyPos() {
  // Must be called while the people are still there; after DestroyAll the former record stays.
  // LoadLobbyLevel uses it at the next change of level.
  if (m_runPlayerMgr) m_recordEnterFamilyPos = m_runPlayerMgr->GetMyPlace(m_recordEnterFamilyPos);
}

void LobbySceneMgr::ChangeTitleName() {
  auto info = PubMethod::GetLocalLobbyPlayerInfo();
  if (m_runPlayerMgr) m_runPlayerMgr->refreshPlayerState(info->m_playerID, info->state);
}

// --- Festivals decorate the levels.

void LobbySceneMgr::ShowFestivalRes(Text key) {
  Text path = PubMethod::GetFestivalResByKey(key);
  // The festival's decoration goes first, then the level's usual one; with neither the level stays
  // plain.
  if (path.IsEmpty()) path = PubMethod::GetDefaultFestivalResByKey(key);
  if (path.IsEmpty()) return;
  auto loaded = [=, this](Ref<Shared> asset, Values) {
    auto decoration = Cast<GameObject>(asset);
    if (!decoration) return EngineLog(LogLevel::Error, Str("Debug : リソースが見つかりません ", path));
    AddFestival(Instantiate(decoration, Vec3(), Quat()));
  };
  VornCore::GetInstance()->GetResourceMgr()->AnsycGetResourceByPath(path, AssetType::AT_Prefab,
                                                                    {this, loaded});
}

void LobbySceneMgr::AddFestival(const Ref<GameObject>& decoration) {
  // The asset arrives later, and Init may have dropped the root object in the meantime.
  if (!m_sceneGO) m_sceneGO = World::FindAny("Scene_Dating");
  if (m_sceneGO) decoration->SetParent(m_sceneGO, true);
  // These names belong to one decoration; with another the effect isn't found and its materials
  // are left alone.
  if (auto effect = World::FindAny("Scene_NewCity_NewYear_N/FX_2017")) {
    PubMethod::ChangeMaterialForModel(effect->Find("FX_HuanLingMask02"), "FX_Text_HuanLingMask02");
    for (const char* name :
         {"FX_Text_HuanLing01", "FX_Text_HuanLing02", "FX_Text_HuanLing03", "FX_Text_HuanLing04"}) {
      PubMethod::ChangeMaterialForParticle(effect->FindComponent<Particles>(name), name);
    }
  }
  for (const char* name : {"Scene_NewCity_NewYear01", "Scene_NewCity_NewYear02"}) {
    // The material is named after the model: Scene_NewCity_NewYear01 gets
    // Scene_NewCity_NewYear01_Mat.
    PubMethod::ChangeMaterialForModel(World::FindAny(Str("Scene_NewCity_NewYear_N/", name)),
                                      Str(name, "_Mat"));
  }
}

bool LobbySceneMgr::HandleMessage(Ref<GameEvent> evt) {
  if (evt->EvtType == EventMainType::ClickFuncModelEvent) {
    SetSelectedParticle(GetNpcByName(evt->Para.As<Text>()));
  } else if (evt->EvtType == EventMainType::ChangeSysReal) {
    ESubSys target = evt->Para.As<Ref<ChangeSysPara>>()->m_targetSys;
    // Systems in neither branch leave the scene as it is, so coming back from them needs no
    // loading.
    if (std::find(std::begin(destroyers), std::end(destroyers), target) != std::end(destroyers)) {
      DestroyAll();
    } else if (target == ESubSys::LOBBY) {
      CheckRequestPlayerState();
    }
  }
  return true;
}
