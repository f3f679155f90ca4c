/*
 * Puts the two figures on the points of the loaded scene and plays their moves as coroutines.
 * Figures and die are made from prefabs, while points, effects and camera are looked up by name,
 * so the object must be made after the scene has loaded. ThrowDice and Step return only when their
 * fixed times are over, which lets a caller await one after the other. Follow reads where the
 * figure stands at that moment and so has to be called again as it moves.
 */
#include "game/minigames/travel/TravelBoardScene.h"

#include <algorithm>

#include "engine/motion/ClipPlayer.h"
#include "engine/motion/TweenPath.h"
#include "engine/scene/World.h"
#include "engine/stage/Camera.h"
#include "game/core/VornCore.h"
#include "game/minigames/travel/TravelInChinaSys.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Templates.h"

namespace {

constexpr const char* tokens[] = {"TravelInChina_Player", "TravelInChina_Npc"};
constexpr const char *walks = "TravelInChina_Player", *dice = "TravelInChina_ShaiZi";
constexpr Vec3 offset{0, 690, 608};  // of the camera
constexpr float leftmost = -1605, rightmost = 639;

// Which side of the die lies up.
Vec3 GetDiceRotation(int num) {
  // num counts from 1 and must not pass 6: a 3 reads faces[2], which is {-90, 0, 0}.
  constexpr Vec3 faces[] = {{0, 180, 90}, {0, -90, 0}, {-90, 0, 0}, {90, 0, 0}, {0, 90, 0}, {0, 0, 90}};
  return faces[num - 1];
}

void Show(const Ref<GameObject>& object, bool show) {
  if (object) object->SetActive(show);
}

}  // namespace

TravelBoardScene::TravelBoardScene()
    : m_icons(World::FindActive("Scene01/IconPoint")),
      m_startEffect(World::FindAny("FX_Transfer_Start")),
      m_endEffect(World::FindAny("FX_Transfer_End")),
      m_cam(World::First<Camera>("Camera2")) {
  // Without the icons the board has 0 points, and no walk takes a step.
  m_points = m_icons ? m_icons->ChildCount() : 0;
  ShowStart(false);
  ShowEnd(false);
}

void TravelBoardScene::Destroy() {
  for (Token& token : m_tokens) ::Destroy(std::exchange(token, {}).model);
  ::Destroy(std::exchange(m_dice, nullptr));
  for (const char* name : {"Scene01", "Camera2", "CameraNpc"}) ::Destroy(World::FindAny(name));
}

Ref<GameObject> TravelBoardScene::Point(int point) const {
  return World::FindActive(Str("Scene01/Transform_P/TP_", point).View());
}

// Where they meet the pursuer stands beside the player, so far that his axe leaves him free.
static Vec3 PlaceOn(const Ref<GameObject>& point, RoleType role) {
  constexpr Vec3 beside{80, 0, -18};
  return point->Position() + (role == RoleType::RS_NPC ? beside : Vec3());
}

Vec3 TravelBoardScene::OnScreen(Vec3 place) const {
  auto ui = VornCore::GetInstance()->GetUICameraGO()->Get<Camera>();
  return PubMethod::WorldPosToScreenPos(m_cam, ui, place);
}

// --- Who walks.

void TravelBoardScene::CreatPlayer(RoleType role, int point) {
  Token& token = m_tokens[static_cast<int>(role)];
  // The model is made once; later calls only move it, which is how a refreshed board puts a figure
  // right.
  if (!token.model) {
    token.model = PubMethod::GetInstanceGObyPath(tokens[static_cast<int>(role)], nullptr);
    if (!token.model) return;
    token.halo = token.model->Find("FX_Transfer_Stop");
    if (auto clips = token.model->First<ClipPlayer>()) clips->Play(walks);
  }
  ShowHaloEfeect(role, false);
  // A point of 0 is taken as 1, the first place.
  auto place = Point(std::max(point, 1));
  if (!place) return;
  token.model->SetPosition(PlaceOn(place, role));
  token.model->SetRotation(place->Rotation());
}

void TravelBoardScene::ShowHaloEfeect(RoleType role, bool show) {
  Show(Of(role).halo, show);
}
void TravelBoardScene::ShowStart(bool show) {
  Show(m_startEffect, show);
}
void TravelBoardScene::ShowEnd(bool show) {
  Show(m_endEffect, show);
}

Task TravelBoardScene::Step(RoleType role, int point) {
  constexpr float seconds = 1;
  auto model = Of(role).model, place = Point(point);
  if (model && place) {
    Vec3 target = PlaceOn(place, role);
    model->LookAt(target);
    TweenPath::MoveTo(model, target, seconds);
  }
  // The tween runs by itself, so this wait of equal length holds the caller until the figure has
  // arrived. It also passes when figure or place is missing, and the walk keeps its pace.
  co_await Seconds(seconds);
}

// --- The die falls where the camera looks, and lies there for a moment.

Task TravelBoardScene::ThrowDice(int num) {
  constexpr float size = 12, falls = 0.9f, lies = 1.5f;
  constexpr Vec3 aside{-55, 351, 246};
  ::Destroy(m_dice);
  m_dice = PubMethod::GetInstanceGObyPath(dice, nullptr);
  if (!m_dice) co_return;
  PubMethod::PlaySound("Sound_RichDice");
  m_dice->SetLocalScale({size, size, size});
  // Only x comes from the camera; height and depth are fixed, as they are for the camera in
  // Follow.
  if (m_cam) m_dice->SetPosition(Vec3(m_cam->Owner()->Position().x, 0, 0) + aside);
  auto clips = m_dice->First<ClipPlayer>();
  if (clips) clips->Play(dice);
  co_await Seconds(falls);
  // The clip has to stop before the cube is turned, or it could go on moving the face that num
  // asks for.
  if (clips) clips->SetEnabled(false);
  auto cube = m_dice->Find("Cube");
  if (cube) cube->SetLocalEuler(GetDiceRotation(num));
  co_await Seconds(lies);
  ::Destroy(std::exchange(m_dice, nullptr));
}

void TravelBoardScene::Follow(RoleType role) {
  auto model = Of(role).model;
  if (!m_cam || !model) return;
  // A figure at x = 900 leaves the camera at 639, and one at -2000 leaves it at -1605.
  float x = std::clamp(model->Position().x, leftmost, rightmost);
  m_cam->Owner()->SetPosition(Vec3(x, 0, 0) + offset);
}
