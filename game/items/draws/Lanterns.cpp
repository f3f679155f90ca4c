/*
 * Turns a nearness from 0 to 1 into lit lanterns, and lets the last of them light up late. Show
 * lights one fewer than are due and starts a timer; LetSparkFly then sends the spark to that
 * lantern and lights it on arrival. Both waits share m_timer, so Hide can stop whichever is
 * running.
 */
#include "game/items/draws/Lanterns.h"

#include <cmath>

#include "engine/ui/TweenPosition.h"
#include "engine/ui/Tweener.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Prompts.h"

static constexpr int all = 10;  // with that of the hero

// Rounds to the nearest: 0.34 gives 3 and 0.96 gives 10. near must not pass 1: 1.1 gives 11, and
// the spark would seek a Lantern10.
static int LitBy(float near) {
  return static_cast<int>(std::round(near * all));
}

void Lanterns::Show(float near, const Text& words) {
  constexpr float sparkFlies = 0.7f;
  int lit = LitBy(near);
  m_root->SetActive(true);
  Tweener::PlayAll(m_root);
  Widgets::SetText(m_root, "Label_Sure", words);
  Widgets::Show(m_root, "Label_Sure", !lit);  // else it comes with the light
  for (const char* part : {"Spark", "Flare"}) Widgets::Show(m_root, part, false);
  // With none lit this passes -1, which leaves all ten dark, as 0 does.
  Light(lit - 1);
  if (lit > 0) m_timer = TimerHelper::SetTimer({this, [=, this] { LetSparkFly(lit - 1); }}, sparkFlies);
}

void Lanterns::Hide() {
  m_timer.Stop();
  m_root->SetActive(false);
}

// He comes with the next draw when all others are lit.
static const char* LookOf(int index, int lit) {
  // The hero's lantern needs only 9, so at 9 the last common one and his light up together when
  // the spark lands.
  if (index == all - 1) return lit >= index ? "Lantern_Hero_Lit" : "Lantern_Hero";
  return index < lit ? "Lantern_Lit" : "Lantern_Dark";
}

void Lanterns::ShowRow(const Ref<GameObject>& row, float near) {
  for (int i = 0; i < all; ++i) Widgets::SetSprite(row, Str("Lantern", i), LookOf(i, LitBy(near)));
}

void Lanterns::Light(int lit) {
  for (int i = 0; i < all; ++i)
    Widgets::SetSprite(m_root->Find(Str("Lantern", i)), "Sprite_Lantern", LookOf(i, lit));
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
    Light(index + 1);
    Widgets::Show(m_root, "Label_Sure", true);
    auto flare = m_root->Find("Flare");
    flare->SetLocalPosition(lantern->LocalPosition());
    flare->SetActive(true);
    Tweener::PlayAll(flare);
    PubMethod::PlaySound(Str("Sound_Draw_Lantern+", index));
  };
  m_timer = TimerHelper::SetTimer({this, arrive}, seconds);
}
