#include "game/items/draws/Lanterns.h"

#include <cmath>

#include "engine/ui/TweenPosition.h"
#include "engine/ui/Tweener.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Prompts.h"

static constexpr int all = 10;  // with that of the hero

void Lanterns::Show(float near, const Text& words) {
  constexpr float sparkFlies = 0.7f;
  int lit = static_cast<int>(std::round(near * all));
  m_root->SetActive(true);
  Tweener::PlayAll(m_root);
  Widgets::SetText(m_root, "Label_Sure", words);
  Widgets::Show(m_root, "Label_Sure", !lit);  // else it comes with the light
  for (const char* part : {"Spark", "Flare"}) Widgets::Show(m_root, part, false);
  for (int i = 0; i < all; ++i) Light(i, i < lit - 1);
  if (lit > 0) m_timer = TimerHelper::SetTimer({this, [=, this] { LetSparkFly(lit - 1); }}, sparkFlies);
}

void Lanterns::Hide() {
  m_timer.Stop();
  m_root->SetActive(false);
}

void Lanterns::Light(int index, bool isLit) {
  bool isHero = index == all - 1;
  Widgets::SetSprite(m_root->Find(Str("Lantern", index)), "Sprite_Lantern",
                     isHero  ? (isLit ? "Lantern_Hero_Lit" : "Lantern_Hero")
                     : isLit ? "Lantern_Lit"
                             : "Lantern_Dark");
}

void Lanterns::LetSparkFly(int index) {
  constexpr float seconds = 0.4f;
  constexpr Vec3 thing = {-310, -300, 0};
  auto spark = m_root->Find("Spark"), lantern = m_root->Find(Str("Lantern", index));
  spark->SetLocalPosition(thing);
  spark->SetActive(true);
  TweenPosition::Begin(spark, seconds, lantern->LocalPosition())->SetEasing(TweenEasing::EaseIn);
  auto arrive = [=, this] {
    spark->SetActive(false);
    Light(index, true);
    Widgets::Show(m_root, "Label_Sure", true);
    if (index == all - 2) Light(all - 1, true);  // he comes with the next draw
    auto flare = m_root->Find("Flare");
    flare->SetLocalPosition(lantern->LocalPosition());
    flare->SetActive(true);
    Tweener::PlayAll(flare);
    PubMethod::PlaySound(Str("Sound_Draw_Lantern+", index));
  };
  m_timer = TimerHelper::SetTimer({this, arrive}, seconds);
}
