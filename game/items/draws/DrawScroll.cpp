#include "game/items/draws/DrawScroll.h"

#include <algorithm>

#include "engine/base/OneOf.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/scene/Clock.h"
#include "engine/stage/Particles.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/TweenPosition.h"
#include "engine/ui/TweenRotation.h"
#include "engine/ui/Tweener.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Paintings.h"
#include "game/ui/pubmethod/Prompts.h"

namespace {

constexpr int rare = 3, golden = 4;

// By the stars in whose colour it shines.
constexpr float seconds[] = {0.55f, 0.2f, 0.2f, 0.5f, 0.7f}, forHand = 1.8f;

constexpr const char* asLongAsClosed[] = {"Sprite_RewardBg", "Beckons", "Motes", "Label_Touch"};

}  // namespace

// How it comes, and the colour of what drifts round it then, tell nothing.
struct DrawScroll::Way {
  Vec3 from;
  float turn = 0;
  const char* motes = nullptr;
};

const char* DrawScroll::SoundOf(int stars) {
  constexpr const char* sounds[] = {nullptr, nullptr, nullptr, "Sound_Draw_Hope", "Sound_Draw_Gold"};
  return sounds[stars];
}

void DrawScroll::Show(int firstStars, int best, bool holdsMany, Callback<> opened) {
  static constexpr Way ways[] = {
      {{0, 620, 0}, 14, "ffb0d0"},       // falls, with blossoms
      {{-760, -330, 0}, 540, "c8ff90"},  // thrown by the hostess, among fireflies
      {{760, 240, 0}, -380, "e8f4ff"},   // the wind brings it, with snow
      {{0, -560, 0}, -10, "ffa850"}};    // rises from the table, with the lanterns' sparks
  constexpr float tooSoon = 0.3f;
  m_stars = std::clamp(firstStars, 0, golden);
  m_opened = opened;
  m_holdsMany = holdsMany;
  m_root->SetActive(true);
  for (const char* part : {"Struck", "Seal"}) Widgets::Show(m_root, part, false);
  for (const char* part : asLongAsClosed) Widgets::Show(m_root, part, true);
  Widgets::Show(m_root, "Label_Touch", holdsMany);
  m_root->Get<ClipPlayer>()->Play("FXU_ScrollComes");
  m_justCame = TimerHelper::SetTimer({this, [] {}}, tooSoon);
  // By the moment: what is only for the eye takes nothing from the game's own chance.
  int chance = Random(static_cast<std::uint32_t>(Clock::FrameCount())).Int(0, 1200);
  Bring(OneOf(ways, chance));
  ShowOmen(best, chance / static_cast<int>(std::size(ways)));
  Shine(0);
}

void DrawScroll::Bring(const Way& way) {
  constexpr float flies = 0.24f;
  auto place = m_root->Find("Brought");
  place->SetLocalPosition(way.from);
  place->SetLocalEuler({0, 0, way.turn});
  TweenPosition::Begin(place, flies, {});
  TweenRotation::Begin(place, flies, {});
  m_root->FindComponent<Particles>("Motes")->startColor = Color::FromHex(way.motes);
}

// Sometimes, and never for somebody lesser, whatever the light tells.
void DrawScroll::ShowOmen(int best, int chance) {
  constexpr const char* omens[] = {"Cord", "Geese", nullptr};
  const char* omen = best >= rare ? OneOf(omens, chance) : nullptr;
  for (const char* part : omens)
    if (part) Widgets::Show(m_root, part, part == omen);
  Tweener::PlayAll(m_root->Find("Geese"));
  if (omen) PubMethod::PlaySound("Sound_Draw_Gleam");
}

void DrawScroll::Shine(int stars) {
  m_shown = stars;
  m_root->FindComponent<TextureWidget>("Texture_Light")->SetColor(PubMethod::GetCardColor(stars));
  Widgets::Show(m_root, "Plain", stars < golden);
  Widgets::Show(m_root, "Gold", stars == golden);
  for (const char* part : {"Night", "Flash"}) Tweener::PlayAll(m_root->Find(part));
  if (stars) Tweener::PlayAll(m_root->Find("Rises"));
  if (const char* sound = SoundOf(stars)) PubMethod::PlaySound(sound);
  m_timer =
      TimerHelper::SetTimer({this, &DrawScroll::GoOn}, !stars && m_holdsMany ? forHand : seconds[stars]);
}

void DrawScroll::GoOn() {
  m_shown < m_stars ? Shine(std::max(m_shown + 1, std::min(m_stars, FirstLight))) : Open();
}

// Not at once: the second of two quick touches would take the hope away.
void DrawScroll::Touch() {
  if (m_justCame) return;
  Widgets::Show(m_root, "Label_Touch", false);
  Strike();
  GoOn();
}

void DrawScroll::Strike() {
  for (bool isShown : {false, true}) Widgets::Show(m_root, "Struck", isShown);  // anew
  PubMethod::PlaySound("Sound_Draw_Seal+1");
}

void DrawScroll::Skip() {
  if (!IsClosed()) return;
  if (m_shown < m_stars) Shine(m_stars);
  Open();
}

void DrawScroll::Open() {
  m_timer.Stop();
  Strike();
  Widgets::Show(m_root, "Seal", true);
  for (const char* half : {"Left", "Right"}) Tweener::PlayAll(m_root->Find(half));
  for (const char* part : asLongAsClosed) Widgets::Show(m_root, part, false);
  m_root->Get<ClipPlayer>()->Play("FXU_ScrollOpens");
  PubMethod::PlaySound("Sound_Draw_Opens");
  std::exchange(m_opened, nullptr)();
}
