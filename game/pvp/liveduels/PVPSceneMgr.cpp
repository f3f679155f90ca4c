/*
 * Builds and clears the places of the duels and moves the player's figure between their opening,
 * waiting and meeting scenes. A level is reached by way of an empty one, which first destroys the
 * old objects; where an opening is shown, LoadPVPOp, DestroyOp and LoadPVPIdle follow in that
 * order, and ChangePlayersState and LoadPVPMatched act on what they leave. m_type, set as a level
 * is loaded, picks the names and the branches. Figures arrive through callbacks, so a place may
 * exist before anybody is in it.
 */
#include "game/pvp/liveduels/PVPSceneMgr.h"

#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "engine/draw/Material.h"
#include "engine/motion/Animator.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/stage/Particles.h"
#include "engine/stage/Renderer.h"
#include "game/appearance/artifact/ArtifactSys.h"
#include "game/appearance/lord/PlayerWink.h"
#include "game/battle/tables/FingureMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/native/model/FashionBag.h"
#include "game/resources/GameResourceMgr.h"
#include "game/scene/LevelMgr.h"
#include "game/scene/figures/CharacterFactory.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/PlayerVSDialogData.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

namespace PVPNew {

namespace {

struct Names {
  const char *scene, *opening, *exOpening, *openingPlayer, *idle, *idlePlayer;
};
// Indexed by ToInt of EPVPSysType, so the rows must keep the order of its values;
// EPVPSysType::None has no row here. The feast leaves idlePlayer empty because its figure keeps
// the controller it got when it sat down.
constexpr Names names[] = {
    {"Scene_New_HLZB", "PVPSystem_HuLao_OP", "PVPSystem_HuLao_WinOP", "PVPSystem_HuLao_Player_OP",
     "PVPSystem_HuLao_Game", "PVPSystem_HuLao_Player_Game"},
    {"Scene_Kaoshang_01", "PVPSystem_KaoShang_OPCamera", "PVPSystem_KaoShang_OPCamera",
     "PVPSystem_KaoShang_Player_Game", "PVPSystem_KaoShang_GameCamera", ""},
    {"Scene_JZ", "PVPSystem_DianFeng_Horse_OP01", "PVPSystem_DianFeng_Horse_OP01",
     "PVPSystem_DianFeng_Player_OP01", "PVPSystem_DianFeng_Horse_Idle", "PVPSystem_DianFeng_Player_Idle"}};

// Divided by the frame rate of the clip that plays, these give seconds: at 30 frames a second the
// player joins after 250 / 30, about 8.3 s, and the picture freezes after 150 / 30 = 5 s.
constexpr float playerJoinsAt = 250, freezesAt = 150;  // frames of the openings of the pass
constexpr int guests = 3, professions = 4;
// RandomInt leaves out its upper end, as the list index in AttachOthers needs, so plans gives 0 to
// 4 and shades 0 to 254; RandomIntIncl can also reach lastWing.
constexpr int firstWing = 1001, lastWing = 1023, plans = 5, shades = 255;
constexpr const char* siegeCar = "@PVPSystem_HuLao_GongChengChe";
constexpr const char* commander = "PVPSystem_ZhiHuiGuan";

Ref<GameObject> Make(Text path, Ref<GameObject> parent = nullptr) {
  auto made = PubMethod::GetInstanceGObyPath(path, parent);
  return made;
}

float LengthOf(const Ref<Animator>& animator) {
  return animator ? animator->GetState(0).length : 0;
}
Ref<Animator> FirstPartOf(const Ref<GameObject>& object) {
  return object->Children().Count() ? object->Children()[0]->First<Animator>() : nullptr;
}

void SetState(const Ref<GameObject>& root, const char* part, EPlayerState state) {
  auto object = root ? root->Find(part) : nullptr;
  if (!object) return;
  for (const auto& animator : object->All<Animator>()) animator->SetInt("State", ToInt(state));
}

int HeroIdOf(const Text& avatar) {
  auto figures = VNLocalDataManager::GetLocalDataMap<FingureMap>();
  auto row = figures ? figures->m_finfureMapDataDic.Find(avatar) : nullptr;
  return row ? static_cast<int>(row->HeroId) : 0;
}

// The figure is handed over with its animator off: complete, or a later step such as ChangeSeats
// or the timer in OpenPass, has to enable it. Without a controller or an animator complete isn't
// called at all.
void SetController(const Ref<GameObject>& figure, const Text& name, const Callback<Ref<Animator>>& complete) {
  auto controller = VornCore::GetInstance()->GetResourceMgr()->GetResourceByPath<AnimatorController>(name);
  auto animator = figure->First<Animator>();
  if (!controller || !animator) return;
  animator->SetController(controller);
  animator->Rebind();
  animator->SetEnabled(false);
  complete(animator);
}

// Nobody brings weapons to the table; while they are glad, they lift a cup.
void SitDown(const Ref<GameObject>& figure) {
  PubMethod::FoldWings(figure);
  PubMethod::HideWeapons(figure);
  Make("PVPSystem_KaoShang_Cup", figure->Find("FX_Hand_R"));
}

void Join(const Ref<GameObject>& figure, const Ref<GameObject>& place) {
  figure->SetParent(place, false);
}

Ref<PlayerFashion> AnyFashion() {
  auto colour = [] {
    int blue = RandomInt(0, shades), green = RandomInt(0, shades), red = RandomInt(0, shades);
    return serialRGB(red, green, blue);
  };
  auto fashion = New<PlayerFashion>();
  fashion->guid_ = 1;
  fashion->hair_plant_id_ = static_cast<std::uint8_t>(RandomInt(0, plans));
  fashion->custom_hair_color_ = colour();
  fashion->body_plant_id_ = static_cast<std::uint8_t>(RandomInt(0, plans));
  fashion->custom_body_color_ = colour();
  return fashion;
}

}  // namespace

// The floor of 0.01 s makes even a length of 0 end through the timer and not within the caller's
// own call. The timer is a member so that DestroyOp or DestroyRes can stop it.
void PVPSceneMgr::After(Timer& timer, float seconds, Callback<> what) {
  constexpr float atOnce = 0.01f;
  timer = TimerHelper::SetTimer(what, std::max(seconds, atOnce));
}

// --- Scenes.

void PVPSceneMgr::LoadPVPLevel(EPVPSysType type, Callback<Text> levelLoaded, bool) {
  // Must be set before anything is loaded, since the callbacks below read the scene's name and the
  // branch for the feast from it.
  m_type = type;
  auto load = [this, levelLoaded](int) {
    auto loaded = [this, levelLoaded](Text scene) {
      // The seats come before levelLoaded because that may start the opening, which looks for its
      // speaker under m_othersPosGo and would end at once without it.
      if (m_type == EPVPSysType::FeastTheArmy) SeatGuests();
      levelLoaded(scene);
    };
    VornCore::GetInstance()->GetLevelMgr()->LoadTargetLevelAsync(names[ToInt(m_type)].scene,
                                                                 Callback<Text>(this, loaded));
  };
  LoadEmptyLevel({this, load});
}

// Both other loaders pass through here, so m_playerGo is null before a new level begins, and the
// next AttachPlayer makes a new figure.
void PVPSceneMgr::LoadEmptyLevel(Callback<int> levelLoaded) {
  DestroyRes();
  VornCore::GetInstance()->GetLevelMgr()->LoadTargetLevelAsync(levelLoaded);
}

void PVPSceneMgr::LoadLobbyLevel(Callback<int> levelLoaded) {
  LoadEmptyLevel(
      {this, [levelLoaded](int) { LobbySceneMgr::LoadLobbyLevel(levelLoaded, false, LevelIdx::LOBBY); }});
}

// Stops the timers of the meeting of riders but not those of an opening, which belong to
// DestroyOp; leaving for good needs both.
void PVPSceneMgr::DestroyRes() {
  for (Timer* timer : {&m_timeIdForMatched1, &m_timeIdForMatched2}) timer->Stop();
  for (auto* object : {&m_matchedGos[0], &m_matchedGos[1], &m_opGo, &m_idleGo, &m_othersPosGo, &m_hulaoPassGo,
                       &m_meatFxGo, &m_playerGo})
    Destroy(std::exchange(*object, nullptr));
  // The braces copy handles, not contents, so Clear empties the member lists themselves.
  for (const auto& list : {m_meatGos, m_others}) {
    for (const auto& object : list) Destroy(object);
    list.Clear();
  }
}

// --- Figures.

void PVPSceneMgr::AttachPlayer(Ref<GameObject> place, Text controller, Done complete) {
  // Uses the one figure if it exists, and otherwise creates it and joins it to the place when it
  // arrives. Either way it gets a new controller before complete runs; with a null place nothing
  // happens.
  if (!place) return;
  auto join = [=, this](Ref<GameObject> figure) {
    m_playerGo = figure;
    if (!figure) return;
    Join(figure, place);
    SetController(figure, controller, complete);
  };
  if (m_playerGo) return join(m_playerGo);
  auto player = game_client_->player_;
  int profession = player ? player->player_pro_id_ : 1;
  Text avatar = PubMethod::GetPlayerResByProfession(profession);
  // Set before the figure is asked for, since the callbacks that choose FigureType read it; it
  // stays valid while the figure is moved from scene to scene.
  m_heroId = HeroIdOf(avatar);
  VornCore::GetInstance()->GetCharacterFactory()->CreateCharacter(
      AssetType::AT_Player, avatar, PubMethod::GetLocalPlayerFashionData(), PubMethod::GetLocalPlayerWingId(),
      profession, player ? player->show_appearace_ : 0, ArtifactSys::GetMyArtifactLv(), true, true,
      {this, join});
}

// Makes a new figure at each call, as LoadPVPMatched needs the rival once in each of its two
// scenes. No member holds it: it lives as a child of its place.
void PVPSceneMgr::AttachRival(const PlayerVSDialogData& rival, Ref<GameObject> place, Text controller) {
  if (!place) return;
  auto join = [=, name = rival.resName](Ref<GameObject> figure) {
    if (!figure) return;
    figure->SetName(name);
    Join(figure, place);
    SetController(figure, controller,
                  {figure.Get(), [](Ref<Animator> animator) { animator->SetEnabled(true); }});
  };
  VornCore::GetInstance()->GetCharacterFactory()->CreateCharacter(
      AssetType::AT_Player, rival.resName, rival.fashion, rival.wingId, rival.proId, rival.showFashion,
      rival.artifactLv, true, true, {this, join});
}

// --- The feast: the player sits with guests of the other professions.

void PVPSceneMgr::SeatGuests() {
  m_othersPosGo = Make("PVPSystem_KaoShang_Game_Pos");
  if (!m_othersPosGo) return;
  auto sit = [this](Ref<Animator> animator) {
    animator->SetInt("FigureType", m_heroId);
    SitDown(m_playerGo);
  };
  AttachPlayer(m_othersPosGo->Find("Players")->Find("Player"), "PVPSystem_KaoShang_Player_Game", {this, sit});
  AttachOthers();
  for (const auto& soldier : m_othersPosGo->Find("Soldiers")->All<Animator>())
    soldier->SetInt("State", RandomInt(0, 3));
  ChangePlayersState(EPlayerState::Idle);
}

// Seats three guests of different professions, none of them the player's. For a player of
// profession 2 the list is 1, 3, 4; if RandomInt gives 1, profession 3 is taken, and 1 and 4
// remain for the next draw.
void PVPSceneMgr::AttachOthers() {
  auto others = List<int>::New();
  auto player = game_client_->player_;
  for (int i = 1; i <= professions; ++i) {
    if (!player || player->player_pro_id_ != i) others.Add(i);
  }
  auto seats = m_othersPosGo->Find("Players")->Children();
  for (int i = 1; i <= guests; ++i) {
    int at = RandomInt(0, others.Count()), profession = others[at];
    others.RemoveAt(at);
    Text avatar = PubMethod::GetPlayerResByProfession(profession);
    auto sit = [=, this](Ref<GameObject> figure) {
      if (!figure) return;
      m_others.Add(figure);
      // ChangeSeats builds the names of the face and its materials from this name, so it has to be
      // the avatar's.
      figure->SetName(avatar);
      Join(figure, seats[i]);
      SitDown(figure);
      auto be = [avatar](Ref<Animator> animator) { animator->SetInt("FigureType", HeroIdOf(avatar)); };
      SetController(figure, "PVPSystem_KaoShang_Player_Game", {figure.Get(), be});
    };
    int wing = RandomIntIncl(firstWing, lastWing);
    VornCore::GetInstance()->GetCharacterFactory()->CreateCharacter(
        AssetType::AT_Player, avatar, AnyFashion(), wing, profession, 1, -1, true, true, {this, sit});
  }
}

// While an opponent is looked for they are glad, and there is meat.
void PVPSceneMgr::ChangeSeats(EPlayerState state) {
  if (!m_othersPosGo) return;
  bool eats = state == EPlayerState::Matching;
  auto seats = m_othersPosGo->Find("Players")->Children();
  for (int i = 0; i < seats.Count(); ++i) {
    if (!seats[i]->Children().Count()) continue;
    auto figure = seats[i]->Children()[0];
    if (auto animator = figure->First<Animator>()) {
      animator->SetEnabled(true);
      animator->SetInt("State", ToInt(state));
    }
    Widgets::Show(figure, "Cup", eats);
    // For a figure named X this finds the renderer X_Face and gives it X_Face_Happy while
    // matching, X_Face_Chan otherwise; if either is missing the face stays as it was.
    auto face = figure->FindComponent<Renderer>(Str(figure->Name(), "_Face"));
    auto look = VornCore::GetInstance()->GetResourceMgr()->GetResourceByPath<Material>(
        Str(figure->Name(), eats ? "_Face_Happy" : "_Face_Chan"));
    if (face && look) face->SetSharedMaterial(look);
    if (i == m_meatGos.Count()) {
      auto place = figure->Find("KaoShang");
      m_meatGos.Add(Make("Scene_Kaoshang_Food_02", place ? place : seats[i]));
    }
    if (m_meatGos[i]) m_meatGos[i]->SetActive(eats);
  }
}

void PVPSceneMgr::ShowMeatFX() {
  if (!m_meatFxGo && m_playerGo) m_meatFxGo = Make("PVPSys_New/FX_S_Meat", m_playerGo->Find("FX_Position"));
  if (!m_meatFxGo) return;
  // An effect that is on already wouldn't start again by being switched on, so it is switched off
  // first.
  m_meatFxGo->SetActive(false);
  m_meatFxGo->SetActive(true);
}

// --- Openings.

void PVPSceneMgr::LoadPVPOp(Callback<> opEnd, bool ex) {
  const Names& mode = names[ToInt(m_type)];
  m_opGo = Make(ex ? mode.exOpening : mode.opening);
  if (!m_opGo) return;
  if (m_type == EPVPSysType::HuLao) return ex ? OpenPassForOldFighters() : OpenPass(opEnd);
  auto lead = m_opGo->First<Animator>();
  if (m_type == EPVPSysType::TopGenerals) {
    auto ride = [this](Ref<Animator> animator) {
      // The controllers differ in the type of FigureType: those of the riders and of the first
      // opening of the pass are given a float, those of the feast and of waiting at the pass an
      // int.
      animator->SetFloat("FigureType", static_cast<float>(m_heroId));
      animator->SetEnabled(true);
    };
    AttachPlayer(m_opGo->Find("Player"), mode.openingPlayer, {this, ride});
  } else {
    auto speaker = m_othersPosGo ? m_othersPosGo->Find(commander) : nullptr;
    auto speech = speaker ? speaker->First<Animator>() : nullptr;
    if (!speech) return opEnd();
    speech->Play("PVPSystem_KaoShang_ZhiHuiGuan_Op");
    lead = FirstPartOf(m_opGo);
  }
  // The length is read at the end of the frame so that the new animator has had time to enter its
  // state.
  VornCore::GetInstance()->StartCoroutine({this, [=, this]() -> Task {
                                             co_await EndOfFrame();
                                             After(m_timeIdForOp, LengthOf(lead), opEnd);
                                           }});
}

// The length comes from a clip, so no frame has to pass before it is read. The figure is attached
// at the start but held still until the second timer sets it moving.
void PVPSceneMgr::OpenPass(Callback<> opEnd) {
  auto clips = m_opGo->First<ClipPlayer>();
  auto clip = clips ? clips->GetClip() : nullptr;
  After(m_timeIdForOp, clip ? clip->GetLength() : 0, opEnd);
  AttachPlayer(m_opGo->Find("Player"), names[ToInt(m_type)].openingPlayer);
  auto join = [this] {
    auto animator = m_playerGo ? m_playerGo->First<Animator>() : nullptr;
    if (!animator) return;
    animator->SetEnabled(true);
    animator->SetFloat("FigureType", static_cast<float>(m_heroId));
  };
  After(m_timeIdForOpPlayer, clip ? playerJoinsAt / clip->GetFrameRate() : 0, {this, join});
}

// The pass has fallen: the picture stands still until the player goes on.
void PVPSceneMgr::OpenPassForOldFighters() {
  auto cheer = [this](Ref<Animator> animator) {
    animator->SetInt("FigureType", m_heroId);
    animator->SetInt("State", ToInt(EPlayerState::Win));
    animator->SetEnabled(true);
  };
  AttachPlayer(m_opGo->Find("Player"), names[ToInt(m_type)].idlePlayer, {this, cheer});
  SetState(m_opGo, siegeCar, EPlayerState::Win);
  VornCore::GetInstance()->StartCoroutine(
      {this, [this]() -> Task {
         co_await EndOfFrame();
         auto lead = m_opGo ? FirstPartOf(m_opGo) : nullptr;
         // A rate of 0 would divide by zero below, so it leads to the shortest wait instead.
         float rate = lead ? lead->GetState(0).frameRate : 0;
         After(m_timeIdForOpPlayer, rate > 0 ? freezesAt / rate : 0, {this, &PVPSceneMgr::Freeze});
       }});
}

void PVPSceneMgr::Freeze() {
  if (m_playerGo) {
    if (auto wink = m_playerGo->First<PlayerWink>()) wink->SetEnabled(false);
    for (const auto& particles : m_playerGo->All<Particles>()) particles->Pause();
    for (const auto& clips : m_playerGo->All<ClipPlayer>()) clips->SetEnabled(false);
  }
  if (!m_hulaoPassGo)
    m_hulaoPassGo = Make("PVPSys_New/Panel_HuLaoPass", VornCore::GetInstance()->GetUICameraGO());
}

void PVPSceneMgr::DestroyOp() {
  for (Timer* timer : {&m_timeIdForOp, &m_timeIdForOpPlayer}) timer->Stop();
  // The figure is a child of the opening and would be destroyed with it, while LoadPVPIdle uses it
  // again. At the feast it sits under m_othersPosGo, so this would lift it from its seat.
  if (m_playerGo && m_opGo && m_type != EPVPSysType::FeastTheArmy) Join(m_playerGo, nullptr);
  Destroy(std::exchange(m_opGo, nullptr));
  Destroy(std::exchange(m_hulaoPassGo, nullptr));
}

// --- Waiting.

void PVPSceneMgr::LoadPVPIdle(bool) {
  const Names& mode = names[ToInt(m_type)];
  if (!m_idleGo) m_idleGo = Make(mode.idle);
  if (!m_idleGo) return;
  if (m_type == EPVPSysType::TopGenerals) {
    ChangePlayersState(EPlayerState::Idle);
  } else if (m_type == EPVPSysType::FeastTheArmy) {
    auto speaker = m_othersPosGo ? m_othersPosGo->Find(commander) : nullptr;
    if (auto speech = speaker ? speaker->First<Animator>() : nullptr)
      speech->Play("PVPSystem_KaoShang_ZhiHuiGuan_Idle");
  } else {
    auto stand = [this](Ref<Animator> animator) {
      animator->SetInt("FigureType", m_heroId);
      // Called from the callback because the state In plays a clip on the figure, which must be
      // there with its controller.
      ChangePlayersState(EPlayerState::In);
    };
    AttachPlayer(m_idleGo->Find("Player"), mode.idlePlayer, {this, stand});
    SetState(m_idleGo, siegeCar, EPlayerState::Idle);
  }
}

// The feast changes everybody at the table, the pass the player, the soldiers and the siege car,
// and the riders take notice of Idle alone.
void PVPSceneMgr::ChangePlayersState(EPlayerState state) {
  if (m_type == EPVPSysType::FeastTheArmy) return ChangeSeats(state);
  if (m_type == EPVPSysType::HuLao) {
    if (auto animator = m_playerGo ? m_playerGo->First<Animator>() : nullptr) {
      animator->SetEnabled(true);
      animator->SetInt("State", ToInt(state));
      if (state == EPlayerState::In) animator->Play(Str(m_playerGo->Name(), "_In"));
    }
    SetState(m_idleGo, "Soldiers", state);
    SetState(m_idleGo, siegeCar, state);
    return;
  }
  if (state != EPlayerState::Idle || !m_idleGo) return;
  auto ride = [this](Ref<Animator> animator) {
    animator->SetFloat("FigureType", static_cast<float>(m_heroId));
    animator->SetEnabled(true);
  };
  // The figure has to leave the charge before m_matchedGos is destroyed, or it would go with it.
  // LoadPVPMatched hid m_idleGo, so it is shown again last.
  AttachPlayer(m_idleGo->Find("Player"), names[ToInt(m_type)].idlePlayer, {this, ride});
  for (auto& object : m_matchedGos) Destroy(std::exchange(object, nullptr));
  m_idleGo->SetActive(true);
}

// --- Riders see each other, then they charge.

void PVPSceneMgr::LoadPVPMatched(const Ref<PlayerVSDialogData>& rival, Callback<> endCall) {
  if (m_idleGo) m_idleGo->SetActive(false);
  auto faces = m_matchedGos[0] = Make("PVPSystem_DianFeng_Horse_Opposite");
  auto charge = m_matchedGos[1] = Make("PVPSystem_DianFeng_Horse_Crash");
  if (!faces || !charge) return endCall();
  auto ride = [](Ref<Animator> animator) { animator->SetEnabled(true); };
  AttachPlayer(charge->Find("Player"), "PVPSystem_DianFeng_Player_CrashA", {this, ride});
  AttachRival(*rival, faces->Find("Player"), "PVPSystem_DianFeng_Player_Opposite");
  AttachRival(*rival, charge->Find("Rival"), "PVPSystem_DianFeng_Player_CrashB");
  VornCore::GetInstance()->StartCoroutine({this, [=, this]() -> Task {
                                             co_await EndOfFrame();
                                             float look = LengthOf(faces->First<Animator>());
                                             float ride = LengthOf(FirstPartOf(charge));
                                             // The charge stays active until its length is read;
                                             // then it hides while the riders face each other.
                                             charge->SetActive(false);
                                             auto begin = [faces, charge] {
                                               Widgets::SetActive(faces, false);
                                               Widgets::SetActive(charge, true);
                                             };
                                             // Both timers count from now: with a look of 3 s and
                                             // a ride of 4 s, the charge begins at 3 s and endCall
                                             // comes at 7 s.
                                             After(m_timeIdForMatched1, look, {this, begin});
                                             After(m_timeIdForMatched2, look + ride, endCall);
                                           }});
}

}  // namespace PVPNew
