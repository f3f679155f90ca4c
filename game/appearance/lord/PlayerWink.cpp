/*
 * Makes a face blink by swapping the main picture of its material. OnStart looks up both pictures
 * and the material by the model's name, and OnFrame then waits with open eyes, closes them briefly
 * and opens them again. m_lastTime marks when the eyes last opened, and m_curUseTime how long they
 * stay open this time.
 */
#include "game/appearance/lord/PlayerWink.h"

#include "engine/assets/Assets.h"
#include "engine/draw/Material.h"
#include "engine/scene/Clock.h"
#include "engine/stage/SkinnedRenderer.h"

COMPONENT(PlayerWink)
    .Field("PathPre", &PlayerWink::PathPre)
    .Field("RulesNormalEnd", &PlayerWink::RulesNormalEnd)
    .Field("RulesEnd", &PlayerWink::RulesEnd)
    .Field("RulesObjEnd", &PlayerWink::RulesObjEnd)
    .Field("IntervalTime0", &PlayerWink::IntervalTime0)
    .Field("IntervalTime1", &PlayerWink::IntervalTime1)
    .Field("CircleTime", &PlayerWink::CircleTime);

// Models are renamed after their players later.
void PlayerWink::OnCreated() {
  // Asset paths are built from this name: "Hero(Clone)" has to become "Hero" to find
  // "PlayerFace/Hero_Face".
  m_name = Owner()->Name().Replace("(Clone)", "");
}

void PlayerWink::OnStart() {
  auto pictureOf = [&](const Text& ending) -> Ref<Picture> {
    auto material = Assets::Load<Material>(Str(PathPre, m_name, ending));
    return material ? material->GetMainTexture() : nullptr;
  };
  m_textureNormal = pictureOf(RulesNormalEnd);
  m_texture1 = pictureOf(RulesEnd);
  auto face = Owner()->FindComponent<SkinnedRenderer>(Str(m_name, RulesObjEnd).View());
  auto worn = face ? face->GetSharedMaterial() : nullptr;
  // Only a face that wears its normal material is taken over. Otherwise m_changeObj stays empty
  // and OnFrame does nothing.
  if (worn && worn->GetName().Replace(" (Instance)", "") == Str(m_name, RulesNormalEnd))
    m_changeObj = face->GetMaterial();
  m_curUseTime = IntervalTime0;
  m_lastTime = static_cast<float>(Clock::GameTime());
  Open(true);
}

void PlayerWink::OnFrame() {
  float passed = static_cast<float>(Clock::GameTime()) - m_lastTime;
  if (!m_changeObj || passed < m_curUseTime) return;
  // With a wait of 1 and a CircleTime of 0.1 the eyes close at 1 second and open at 1.1. The test
  // of m_isNormal covers a long frame: a jump from 0.9 to 1.5 still closes them for one frame.
  if (passed < m_curUseTime + CircleTime || m_isNormal) {
    if (m_isNormal) Open(false);
    return;
  }
  Open(true);
  // Waits take turns, 1, 3, 1 and so on, as long as IntervalTime1 is the longer one.
  m_curUseTime = m_curUseTime <= IntervalTime0 ? IntervalTime1 : IntervalTime0;
  m_lastTime = static_cast<float>(Clock::GameTime());
}

void PlayerWink::Open(bool isOpen) {
  m_isNormal = isOpen;
  auto picture = isOpen ? m_textureNormal : m_texture1;
  // Without a picture the material is left alone, but m_isNormal has changed already, so the
  // timing goes on.
  if (m_changeObj && picture) m_changeObj->SetMainTexture(picture);
}
