/*
 * Turns mouse, key and stick input into orders for the player's avatar and events on the bus.
 * OnNew makes the sources and Update drives them; what they notice comes back through the On...
 * methods. Presses and drags meet in Touch, which looks for an NPC first and then for a place to
 * walk to. Keys and the stick go to the avatar directly. When the stick is in use, Touch still
 * clicks NPCs but doesn't make him walk.
 */
#include "game/lobby/scene/SceneInput.h"

#include "engine/stage/Camera.h"
#include "engine/stage/Raycast.h"
#include "engine/ui/UICamera.h"
#include "game/core/Bus.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/CommonBuildingsMgr.h"
#include "game/lobby/scene/LobbyCameraMgr.h"
#include "game/lobby/scene/LobbyNpc.h"
#include "game/lobby/scene/LocalLobbyPlayer.h"
#include "game/lobby/scene/MultiplayerEventData.h"
#include "game/scene/touches/EasyTouchMgr.h"
#include "game/scene/touches/KeyboardInputMgr.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Prompts.h"

namespace {

Ref<LocalLobbyPlayer> Myself() {
  // Null when there is no such player, so callers check it.
  return Cast<LocalLobbyPlayer>(People()->getMyPlayer());
}

}  // namespace

SceneInput::SceneInput(bool useJoypad) : m_useJoypad(useJoypad) {}

void SceneInput::OnNew() {
  auto screen = VornCore::GetInstance()->GetUICameraGO();
  m_inputMgr = New<KeyboardInputMgr>(this);
  m_mouseMgr = New<MouseMgr>(this);
  if (m_useJoypad && screen) {
    m_easyTouchMgr = New<EasyTouchMgr>(screen, Callback<Vec2>(this, &SceneInput::OnJoypadEvent));
  }
}

void SceneInput::Uninitiate() {
  // The member is emptied first, so nothing called during the shutdown finds the stick here.
  if (auto stick = std::exchange(m_easyTouchMgr, nullptr)) stick->Uninitiate();
  m_mouseMgr = nullptr;
  m_inputMgr = nullptr;
}

void SceneInput::Update(double time) {
  if (m_easyTouchMgr) m_easyTouchMgr->Update(time);
  if (m_mouseMgr) m_mouseMgr->Update(time);
  if (m_inputMgr) m_inputMgr->UpdateInputMgr(static_cast<float>(time));
}

void SceneInput::ShowJoypad(bool show) {
  if (m_easyTouchMgr) m_easyTouchMgr->ShowEasyTouch(show);
}

// --- Touches.

void SceneInput::OnMouseDown() {
  // Kept for the whole press, as OnMouseDownMove needs to know where it began.
  m_isForScene = !UICamera::HoveredWidget();
  Touch(AudioType::BtnClick);
}

void SceneInput::Touch(AudioType sound) {
  People()->UserOprMoveEvent();
  Ref<Camera> camera = People()->Get3DCamera();
  if (!camera) return;
  auto met = VNCommonFunc::GetCameraHitInfo(camera, {"NPC"});
  // The name of an NPC counts as well as his body, but only if no body was met and no widget lies
  // over it.
  auto named =
      met || UICamera::HoveredWidget() ? nullptr : LobbyNpc::NamedAt(UICamera::LastTouchWorldPoint());
  if (met || named) {
    PubMethod::PlaySound(sound);
    ClickNpc(met ? met->object : named);
  }
  if (m_useJoypad || !camera) return;  // whom he met may have led him away
  // The touch was on his name, so a ray from there could meet something else behind it.
  if (named) return People()->WalkUpTo(named->Position());
  auto hit = VNCommonFunc::GetCameraHitInfo(camera);
  // Objects with a space in their names are passed over.
  if (!hit || hit->object->Name().Contains(" ")) return;
  int layer = hit->object->Layer();
  if (layer == LayerByName("NPC")) {
    People()->WalkUpTo(hit->object->Position());
  } else if (layer == LayerByName("OtherPlayer")) {
    People()->Visit(hit->object->Position(), hit->object->Name());
  } else if (layer != LayerByName("UI")) {
    // Whatever is neither a person nor UI counts as ground, and he goes to the very point that was
    // hit.
    People()->SetMyPlayerPos(hit->point);
  }
  if (layer == LayerByName("OtherPlayer")) {
    PubMethod::PlaySound(sound);
    auto data = New<MultiplayerEventData>();
    // The object's name serves as the key to the player's record, as it does for Visit.
    data->playerInfo = People()->GetOtherPlayerInfo(hit->object->Name(), People()->getCurrentSceneType());
    Bus()->SendEvent(New<GameEvent>(EventMainType::MultiplayerEvent, data));
  }
}

void SceneInput::ClickNpc(const Ref<GameObject>& npc) {
  if (Bus()->IsHasHandler(New<GameEvent>(EventMainType::ClickFuncModelEvent, nullptr))) {
    Bus()->SendEvent(New<GameEvent>(EventMainType::ClickFuncModelEvent, npc->Name()));
  }
}

// Whoever slides off a button has changed his mind, and doesn't walk.
void SceneInput::OnMouseDownMove(Vec3 downPos, Vec3 curPos) {
  // Without the stick, each move sets a new destination, so he follows a finger that is held down.
  if (m_isForScene && !(downPos == curPos)) Touch(AudioType::MaxCount);
}

void SceneInput::OnMouseRoll(float mouseRoll) {
  if (!UICamera::HoveredWidget()) People()->Zoom(mouseRoll);
}

// --- Keys and the stick.

void SceneInput::OnInputKeysEvent(const GameBtnDatas& btnDatas) {
  if (btnDatas.m_btnType == BtnType::DirType) People()->UserOprMoveEvent();
  if (auto me = Myself()) me->SetPlayerInput(btnDatas);
}

void SceneInput::OnJoypadEvent(Vec2 stick) {
  constexpr float leastPush = 0.1f;  // squared
  People()->UserOprMoveEvent();
  // Both axes are turned round: a stick pushed to (0, 1) leads to (0, 0, -1) in the scene.
  Vec3 way = {-stick.x, 0, -stick.y};
  // A push of 0.3 is 0.09 squared and becomes zero, while 0.4 is 0.16 and counts. The zero is
  // still passed on, because it is what stops him.
  if (way.SquaredLength() <= leastPush) way = {};
  if (auto me = Myself()) me->SetJoypadInput(way);
}
