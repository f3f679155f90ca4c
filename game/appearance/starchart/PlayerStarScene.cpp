/*
 * Draws the star chart and moves its sky. Taps and drags only set m_place, the spot the sky heads
 * for, and Update brings it nearer with each call. m_star remembers which star is being looked at,
 * and m_isMoved tells a drag from a tap. Star positions are read through m_shown, so Refresh has
 * to choose the picture before MoveToStar is called.
 */
#include "game/appearance/starchart/PlayerStarScene.h"

#include <numbers>

#include "engine/scene/Clock.h"
#include "engine/ui/Sprite.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

static constexpr int starCount = 5;
static constexpr const char* names[] = {"XxSystem_QingLong", "XxSystem_BaiHu", "XxSystem_XuanWu",
                                        "XxSystem_ZhuQue"};

COMPONENT(SkyDrag);

void SkyDrag::DropReferences() {
  Pressed.Clear();
  Dragged.Clear();
  Clicked.Clear();
}

PlayerStarScene::PlayerStarScene(Ref<GameObject> scene, Callback<int> clicked)
    : UIBase(scene),
      m_clicked(clicked),
      m_sky(m_root->Find("Sky")),
      m_background(m_root->FindComponent<SkyDrag>("BGCollider")) {
  m_background->Pressed = {this, &PlayerStarScene::OnPress};
  m_background->Dragged = {this, &PlayerStarScene::Drag};
  m_background->Clicked = {this, &PlayerStarScene::MoveBack};
  for (const char* name : names) {
    m_shown = m_root->Find(name);
    for (int i = 0; i < starCount; ++i) VNCommonFunc::AddBtnMsg(Star(i), {this, [this, i] { m_clicked(i); }});
    for (int i = 0; i + 1 < starCount; ++i) {
      // The one vector from star to star gives the line its middle, its angle and its length.
      Vec3 from = Star(i)->LocalPosition(), way = Star(i + 1)->LocalPosition() - from;
      auto line = m_shown->Find(Str("Line", i));
      line->SetLocalPosition(from + way * 0.5f);
      line->SetLocalEuler({0, 0, std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>});
      line->Get<Sprite>()->SetWidth(static_cast<int>(way.Length()));
    }
  }
}

void PlayerStarScene::ShowLine(int index, bool isLit) {
  if (index < 0 || index + 1 >= starCount) return;
  m_shown->Find(Str("Line", index))
      ->Get<Sprite>()
      ->SetColor(isLit ? Color{1, 0.9f, 0.5f, 1} : Color{0.5f, 0.6f, 0.8f, 0.35f});
}

void PlayerStarScene::Refresh(int lit, int constellation, int selected) {
  for (int i = 0; i < static_cast<int>(std::size(names)); ++i)
    m_root->Find(names[i])->SetActive(i == constellation);
  m_shown = m_root->Find(names[constellation]);
  for (int i = 0; i < starCount; ++i) {
    Widgets::Show(Star(i), "Star_Light", i < lit);
    Widgets::Show(Star(i), "Star_Dark", i >= lit);
    Widgets::Show(Star(i), "Star_Activation_Single", false);
    ShowLine(i, i < lit - 1);
  }
  SetSelect(selected);
}

void PlayerStarScene::SetSelect(int selected) {
  for (int i = 0; i < starCount; ++i) Widgets::Show(Star(i), "Star_Select", i == selected);
}

void PlayerStarScene::PlayStarActivateParticle(int star) {
  if (star < 0 || star >= starCount) return;
  Widgets::Replay(Star(star)->Find("Star_Activation_Single"));
  Widgets::Show(Star(star), "Star_Light", true);
  Widgets::Show(Star(star), "Star_Dark", false);
  ShowLine(star - 1, true);
}

// --- The way through the sky.

void PlayerStarScene::MoveToStar(int star) {
  constexpr Vec3 middle{-235, 30, 0};
  constexpr float part = 0.15f;  // of the way, so that the whole beast stays in sight
  m_star = star;
  // The sky moves against the star: one at (100, -50) sends it to (-50.25, 12).
  m_place = (middle - Star(star)->LocalPosition()) * part;
}

void PlayerStarScene::MoveBack() {
  // A click that ends a drag must not lead back, nor one made while the whole chart is in view.
  if (m_isMoved || !IsAtStar()) return;
  m_star = -1;
  m_place = {};
  m_clicked(-1);
}

// A press cancels the pending return to the star; letting go after a drag starts that wait anew.
void PlayerStarScene::OnPress(bool down) {
  constexpr float rest = 5;
  if (down) {
    m_way = 0;
    m_isMoved = false;
    m_background->CancelCalls();
  } else if (m_isMoved && IsAtStar()) {
    m_background->After(rest, {this, [this] { MoveToStar(m_star); }});
  }
}

void PlayerStarScene::Drag(Vec2 by) {
  constexpr float unsteady = 40;  // as a hand is that only taps
  // Squares of the steps add up: a step of (3, 4) counts 25 and is ignored, a second one makes 50
  // and moves the sky.
  m_way += by.x * by.x + by.y * by.y;
  if (m_way < unsteady) return;
  constexpr float most = 120;
  m_isMoved = true;
  m_place = {std::clamp(m_place.x + by.x, -most, most), std::clamp(m_place.y + by.y, -most, most), 0};
}

void PlayerStarScene::Update() {
  constexpr float speed = 8;
  // At 0.05 seconds the sky covers 40% of what is left; the limit of 1 keeps a long frame from
  // overshooting.
  float part = std::min(speed * static_cast<float>(Clock::Delta()), 1.f);
  m_sky->SetLocalPosition(m_sky->LocalPosition() + (m_place - m_sky->LocalPosition()) * part);
}
