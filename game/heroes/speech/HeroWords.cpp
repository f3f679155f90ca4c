/*
 * Shows the line that HeroSoundMgr reports as being said in a bubble sized to its text. It asks on
 * each frame, but redraws only when the line is another one.
 */
#include "game/heroes/speech/HeroWords.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/heroes/speech/HeroSoundMgr.h"

COMPONENT(HeroWords);

void HeroWords::OnEnabled() {
  Show(HeroSoundMgr::GetSaid());
}

void HeroWords::OnFrame() {
  if (auto said = HeroSoundMgr::GetSaid(); said != m_shown) Show(said);
}

void HeroWords::Show(const Ref<HeroSoundData>& line) {
  constexpr int margins = 20;
  // Kept even when it is null, so that OnFrame doesn't hide an already hidden bubble again on
  // every frame.
  m_shown = line;
  auto bubble = Owner()->FindComponent<Sprite>("Bubble");
  bubble->Owner()->SetActive(static_cast<bool>(line));
  if (!line) return;
  auto words = bubble->Owner()->First<Label>();
  words->SetText(line->text);
  Vec2 size = words->GetPrintedSize();
  bubble->SetSize(static_cast<int>(size.x) + margins, static_cast<int>(size.y) + margins);
  words->Owner()->SetLocalPosition({bubble->GetLocalRect().x + margins / 2, 0, 0});
}
