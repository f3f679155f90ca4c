/*
 * Independent components that each write one thing: a rotation, a material's numbers or a
 * difference of positions. Most do so in every frame. AssistSpriteShaderaa instead runs a task
 * from its start, which sleeps between two cells.
 */
#include "game/ui/widgets/SceneLooks.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/scene/Clock.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Particles.h"

COMPONENT(LookAtCamera);
COMPONENT(ScreenPannerHelper);
COMPONENT(AssistSpriteShaderaa)
    .Field("amountX", &AssistSpriteShaderaa::amountX)
    .Field("amountY", &AssistSpriteShaderaa::amountY)
    .Field("Speed", &AssistSpriteShaderaa::Speed)
    .Field("playOnce", &AssistSpriteShaderaa::playOnce)
    .Field("delayTime", &AssistSpriteShaderaa::delayTime);
COMPONENT(Rotate);
COMPONENT(ShowPointLerpComp).Field("TargetGo", &ShowPointLerpComp::TargetGo);

void LookAtCamera::OnStart() {
  m_childAnim = Owner()->FindComponent<ClipPlayer>("FX_S_Chapter01");
}

void LookAtCamera::OnFrame() {
  // A clip that already plays runs to its end before the loop takes over.
  if (m_childAnim && !m_childAnim->IsPlaying()) m_childAnim->Play("FX_S_Chapter01_Loop");
  if (auto camera = Camera::Main()) Owner()->SetRotation(camera->Owner()->Rotation());
}

void ScreenPannerHelper::OnStart() {
  if (auto effect = Owner()->Get<Particles>()) m_material = effect->GetMaterial();
  if (m_material) m_material->SetFloat("_UntiyTime", 0);
}

void ScreenPannerHelper::OnFrame() {
  if (!m_material) return;
  m_material->SetFloat("_UntiyTime", m_time);
  // The material's time runs at a twentieth of the clock's: 20 seconds bring it to 1.
  m_time += Clock::Delta() / 20;
}

void AssistSpriteShaderaa::OnStart() {
  StartTask({this, &AssistSpriteShaderaa::Play});
}

Task AssistSpriteShaderaa::Play() {
  auto renderer = Owner()->Get<Renderer>();
  auto material = renderer ? renderer->GetMaterial() : nullptr;
  // Zero columns, rows or speed would end up as divisors below.
  if (!material || amountX < 1 || amountY < 1 || Speed <= 0) co_return;
  material->SetFloat("_CellWidth", 1 / static_cast<float>(amountX));
  material->SetFloat("_CellHeight", 1 / static_cast<float>(amountY));
  if (delayTime > 0) co_await Seconds(delayTime);
  for (int cell = 0, last = amountX * amountY - 1;; cell = cell == last ? 0 : cell + 1) {
    material->SetFloat("_IndexX", static_cast<float>(cell % amountX));
    // The material's rows count from the bottom: with 4 columns and 2 rows, cell 0 has row index
    // 1, and cell 5 has column 1, row 0.
    material->SetFloat("_IndexY", static_cast<float>(amountY - 1 - cell / amountX));
    co_await Seconds(1 / Speed);
    // Checked after the wait, so that the last cell is seen as long as the others.
    if (playOnce && cell == last) break;
  }
  Owner()->SetActive(false);
}

void Rotate::OnFrame() {
  angle.y += 100 * Clock::Delta();
  Owner()->SetEuler(angle);
}

void ShowPointLerpComp::OnFrame() {
  if (TargetGo) LerpPos = Owner()->Position() - TargetGo->Position();
}
