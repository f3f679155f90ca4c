#include "game/heroes/speech/HeroSpeakDialog.h"

#include "engine/scene/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

COMPONENT(HeroSpeakDialog);

void HeroSpeakDialog::OnCreated() {
  m_dialogLabel = Owner()->FindComponent<Label>("Label");
  m_dialogBackground = Owner()->FindComponent<Sprite>("Sprite_Background");
  Owner()->SetActive(false);
}

void HeroSpeakDialog::SetContents(const Text& str, float time, Callback<> action) {
  constexpr float top = -22, margin = 15;
  m_showLength = time;
  m_action = action;
  m_dialogLabel->SetText(str);
  Vec2 size = m_dialogLabel->GetPrintedSize();
  m_dialogLabel->Owner()->SetLocalPosition({-size.x / 2, top, 0});
  m_dialogBackground->SetSize(static_cast<int>(size.x + margin), static_cast<int>(size.y + margin));
}

void HeroSpeakDialog::Show(bool show) {
  m_hideTime = Clock::GameTime() + m_showLength;
  Owner()->SetActive(show);
}

void HeroSpeakDialog::OnFrame() {
  if (Clock::GameTime() >= m_hideTime) End();
}

void HeroSpeakDialog::End() {
  Show(false);
  std::exchange(m_action, nullptr)();
}
