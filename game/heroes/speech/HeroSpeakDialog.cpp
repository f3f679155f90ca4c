#include "game/heroes/speech/HeroSpeakDialog.h"

#include <algorithm>
#include <vector>

#include "engine/scene/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/UIRoot.h"
#include "game/scene/BodyOnScreen.h"
#include "game/ui/widgets/WhatMatters.h"

COMPONENT(HeroSpeakDialog);

void HeroSpeakDialog::OnCreated() {
  m_dialogLabel = Owner()->FindComponent<Label>("Label");
  m_dialogBackground = Owner()->FindComponent<Sprite>("Sprite_Background");
  m_tip = Owner()->Find("Sprite_Tip");
  Owner()->SetActive(false);
}

void HeroSpeakDialog::SetContents(const Text& str, float time, Callback<> action) {
  constexpr int margins = 24, marginsAbove = 16;
  m_showLength = time;
  m_action = action;
  m_dialogLabel->SetText(str);
  Vec2 size = m_dialogLabel->GetPrintedSize();
  m_dialogBackground->SetSize(static_cast<int>(size.x) + margins, static_cast<int>(size.y) + marginsAbove);
}

void HeroSpeakDialog::Show(const Ref<Camera>& scene, const Ref<GameObject>& speaker) {
  m_hideTime = Clock::GameTime() + m_showLength;
  StandBy(scene, speaker);
  Owner()->SetActive(true);
}

// Over the head, beside what floats there, or at a side, as high as the mouth or lower, where that hides less
// of the others.
void HeroSpeakDialog::StandBy(const Ref<Camera>& scene, const Ref<GameObject>& speaker) {
  constexpr float overHead = 16, besideBars = 72, belowBars = 20, fromCorner = 24, tipLength = 13,
                  tipInside = 5;
  constexpr float aside = 1000, perHeight = 2000;  // what it hides rather than stand at a side, and lower
  constexpr float widthOfScreen = UIRoot::Width, heightOfScreen = UIRoot::Height;
  if (!speaker || !UICamera::Main()) return;
  struct Place {
    Vec2 middle, tip;  // from the head
    float turn, cost;
  };
  Vec2 size = {static_cast<float>(m_dialogBackground->GetWidth()),
               static_cast<float>(m_dialogBackground->GetHeight())};
  Vec2 screen = UICamera::Main()->Owner()->Position().XY(), head = Owner()->Position().XY() - screen;
  std::vector<Place> places = {{{0, overHead + size.y / 2}, {0, overHead - tipInside}, 0, 0}};
  for (float side : {1.f, -1.f}) {
    places.push_back({Vec2{side * (besideBars + size.x / 2), size.y / 2 - belowBars},
                      Vec2{side * (besideBars + fromCorner), -belowBars - tipInside}, 0, aside / 2});
  }
  Rect body = BodyOnScreen(scene, speaker->Position());
  Vec2 feet = Vec2{body.Centre().x, body.y} - screen - head;
  for (float height : {0.6f, 0.5f, 0.4f, 0.3f}) {
    for (float side : {1.f, -1.f}) {
      Vec2 edge = feet + Vec2{side * body.width / 2, height * body.height};
      places.push_back({edge + Vec2{side * (tipLength + size.x / 2), 0},
                        edge + Vec2{side * (tipLength - tipInside), 0}, side * -90,
                        aside + (0.6f - height) * perHeight});
    }
  }

  Rect whole = BodyOnScreen(scene, speaker),
       own = {whole.x - screen.x, whole.y - screen.y, whole.width, whole.height};
  WhatMatters others(Owner(), whole);
  for (Place& place : places) {
    Vec2 corner = head + place.middle - size * 0.5f;
    Rect area = {corner.x, corner.y, size.x, size.y}, hidden = area.Common(own);
    bool isSeen =
        area.Common({-widthOfScreen / 2, -heightOfScreen / 2, widthOfScreen, heightOfScreen}) == area;
    place.cost += others.SpoiltBy(area) + hidden.width * hidden.height;
    if (place.middle.x != 0 && !isSeen) place.cost += widthOfScreen * heightOfScreen;
  }
  const Place& best = *std::ranges::min_element(places, {}, &Place::cost);
  m_dialogBackground->Owner()->SetLocalPosition({best.middle.x, best.middle.y, 0});
  m_dialogLabel->Owner()->SetLocalPosition(
      {best.middle.x - m_dialogLabel->GetPrintedSize().x / 2, best.middle.y, 0});
  m_tip->SetLocalPosition({best.tip.x, best.tip.y, 0});
  m_tip->SetLocalEuler({0, 0, best.turn});
}

void HeroSpeakDialog::OnFrame() {
  if (Clock::GameTime() >= m_hideTime) End();
}

void HeroSpeakDialog::End() {
  Owner()->SetActive(false);
  std::exchange(m_action, nullptr)();
}
