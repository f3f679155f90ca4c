#include "game/battle/effects/DrawnBlow.h"

#include <algorithm>
#include <cmath>

#include "engine/motion/ClipPlayer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/GameObject.h"
#include "engine/stage/Camera.h"
#include "engine/stage/MeshRenderer.h"
#include "game/battle/flow/SkillScene.h"
#include "game/battle/heroes/HeroTables.h"

COMPONENT(DrawnBlow)
    .Field("hasWriting", &DrawnBlow::hasWriting)
    .Field("isOnEach", &DrawnBlow::isOnEach)
    .Field("varies", &DrawnBlow::varies);

void DrawnBlow::OnLateFrame() {
  constexpr float height = 9, radians = 3.14159265f / 180;
  auto camera = Camera::Main();
  if (!camera) return;
  const SkillScene* scene = SkillScene::GetShown();
  Leave(scene);
  Pace(scene);
  Ref<GameObject> picture = Owner(), eye = camera->Owner();
  // It begins turned as it strikes: the enemies' blows come from the right.
  if (!std::exchange(m_isPlaced, true)) {
    m_isMirrored = !hasWriting && (scene      ? !scene->IsToRight()
                                   : isOnEach ? eye->Forward().z > 0
                                              : picture->Forward().z < 0);
    float place = picture->Position().x * 0.37f;
    m_own = 2 * (place - std::floor(place)) - 1;
    if (varies > 0 && m_own < 0) m_isMirrored = !m_isMirrored;
    TurnWords();
  }
  if (!isOnEach) {
    float away = eye->ToLocal(picture->Position()).z;
    float seen = 2 * away * std::tan(camera->fieldOfView * radians / 2);
    picture->SetLocalScale(Vec3{1, 1, 1} * (seen / height));
  }
  picture->SetRotation(eye->Rotation());
  if (m_isMirrored) picture->Turn(180);
}

// They can be read from either side.
void DrawnBlow::TurnWords() const {
  for (const auto& shape : Owner()->All<MeshRenderer>()) {
    if (!IsWord(*shape)) continue;
    float width = std::abs(shape->size.x);
    shape->size.x = m_isMirrored ? -width : width;
  }
}

bool DrawnBlow::IsWord(const MeshRenderer& shape) {
  return shape.Owner()->Parent()->Parent()->Name().StartsWith("Word");
}

// On the field it waits until it is time.
void DrawnBlow::Pace(const SkillScene* scene) {
  constexpr float waits = HeroTables::DrawnLandsAfter - HeroTables::DrawnLandsAt;
  auto shown = Owner()->Get<ClipPlayer>()->Find("Drawn");
  m_passed += Clock::Delta();
  if (!shown) return;
  if (!scene) return void(shown->speed = m_passed < waits ? 0 : 1);
  constexpr float shortest = 0.03f;  // seconds, or it would rush off after a moment that was held
  float next = std::max(Clock::Delta(), shortest);
  float drawn = scene->GetDrawnTime(m_passed + next);
  drawn += varies * m_own * std::max(0.f, drawn - HeroTables::DrawnLandsAt);
  shown->speed = std::max(0.f, drawn - shown->time) / next;
}

// What has landed stays as long as the scene does. On the field, where there is none, it goes soon.
void DrawnBlow::Leave(bool isInScene) {
  constexpr float landed = 0.7f, leaves = 2.6f;  // in the clip
  if (std::exchange(m_isInScene, isInScene) && !isInScene) return Owner()->SetActive(false);
  auto shown = isInScene ? nullptr : Owner()->Get<ClipPlayer>()->Find("Drawn");
  if (shown && shown->time > landed) shown->time = std::max(shown->time, leaves);
}
