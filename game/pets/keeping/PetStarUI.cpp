/*
 * Lights as many stars as asked for, starting again in another colour when the places run out, and
 * plays an effect on the last one lit, which SetStarNum must have noted before.
 */
#include "game/pets/keeping/PetStarUI.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Sprite.h"
#include "game/scene/effects/ParticleRenderQSetter.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

void PetStarUI::SetStarNum(int num) {
  int places = m_root ? m_root->ChildCount() - (m_effect && m_effect->Parent() == m_root) : 0;
  if (!places) return;
  // With 5 places, 7 stars give colour 1 and index 1: two stars lit in the second colour. Exactly
  // 5 give colour 0 and index 4.
  int color = (num - 1) / places;
  m_fxuIndex = num < 1 ? -1 : (num - 1) % places;
  for (int i = 0; i < places; ++i) {
    auto star = m_root->Child(i);
    star->SetActive(i <= m_fxuIndex);
    if (auto sprite = star->Get<Sprite>()) sprite->SetSpriteName(Str("star3_", color));
  }
  if (auto grid = m_root->Get<Grid>()) grid->Reposition();
  Widgets::SetActive(m_effect, false);
}

void PetStarUI::ShowFXU() {
  if (!m_root || m_fxuIndex < 0) return;
  auto star = m_root->Child(m_fxuIndex);
  if (!m_effect) m_effect = PubMethod::GetInstanceGObyPath("ParticleUIPrefab/FXU_SoulType_UpStars", star);
  if (!m_effect) return;
  if (auto order = m_effect->First<ParticleRenderQSetter>()) order->m_useSprite = star->Get<Sprite>();
  m_effect->SetParent(star, false);
  Widgets::Replay(m_effect);
}
