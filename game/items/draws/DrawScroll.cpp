#include "game/items/draws/DrawScroll.h"

#include <algorithm>

#include "engine/motion/ClipPlayer.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/TweenAlpha.h"
#include "engine/ui/Tweener.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Paintings.h"
#include "game/ui/pubmethod/Prompts.h"

namespace {

constexpr int golden = 4;

// By the stars in whose colour it shines.
constexpr float seconds[] = {0, 0, 0.4f, 0.7f, 0.8f};

}  // namespace

const char* DrawScroll::SoundOf(int stars) {
  constexpr const char* sounds[] = {nullptr, nullptr, nullptr, "Sound_Draw_Hope", "Sound_Draw_Gold"};
  return sounds[stars];
}

void DrawScroll::Show(int firstStars, Callback<> opened) {
  m_stars = std::clamp(firstStars, 0, golden);
  m_opened = opened;
  m_root->SetActive(true);
  Widgets::Show(m_root, "Sprite_RewardBg", true);
  m_root->Get<ClipPlayer>()->Play("FXU_ScrollComes");
  Shine(FirstLight);
}

void DrawScroll::Shine(int stars) {
  m_shown = stars;
  m_root->FindComponent<TextureWidget>("Texture_Light")->SetColor(PubMethod::GetCardColor(stars));
  Widgets::Show(m_root, "Plain", stars < golden);
  Widgets::Show(m_root, "Gold", stars == golden);
  for (const char* part : {"Night", "Flash"}) Tweener::PlayAll(m_root->Find(part));
  if (const char* sound = SoundOf(stars)) {
    PubMethod::PlaySound(sound);
    Tweener::PlayAll(m_root->Find("Rises"));
  }
  auto next = [this] { m_shown < m_stars ? Shine(m_shown + 1) : Open(); };
  m_timer = TimerHelper::SetTimer({this, next}, seconds[stars]);
}

// Not before: the second of two quick touches would take the hope away.
void DrawScroll::Touch() {
  if (m_shown > FirstLight) Skip();
}

void DrawScroll::Skip() {
  if (!IsClosed()) return;
  if (m_shown < m_stars) Shine(m_stars);
  Open();
}

void DrawScroll::Open() {
  constexpr float goesOut = 0.2f;
  m_timer.Stop();
  if (m_stars < m_shown) TweenAlpha::Begin(m_root->Find("Texture_Light"), goesOut, 0);
  Widgets::Show(m_root, "Sprite_RewardBg", false);
  m_root->Get<ClipPlayer>()->Play("FXU_ScrollOpens");
  PubMethod::PlaySound("Sound_Draw_Opens");
  std::exchange(m_opened, nullptr)();
}
