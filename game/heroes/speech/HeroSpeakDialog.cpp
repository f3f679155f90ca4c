/*
 * Shows a speech bubble for a set time and finds the place for it where it hides least.
 * SetContents comes first, since it sets the size and the time that Show then uses. OnFrame counts
 * the time down, places the bubble anew when the camera has moved, and calls End, which hides it
 * and runs the callback.
 */
#include "game/heroes/speech/HeroSpeakDialog.h"

#include <algorithm>
#include <vector>

#include "engine/scene/Clock.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/UIRoot.h"
#include "game/scene/plates/BodyOnScreen.h"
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
  m_left = m_showLength;
  m_scene = scene;
  m_speaker = speaker;
  // Placed before it is switched on, so that it doesn't appear at its old place first.
  StandBySpeaker();
  Owner()->SetActive(true);
}

// Over the head, beside it or what floats there, or at a side, as high as the mouth or lower, where that
// hides less of the others.
void HeroSpeakDialog::StandBySpeaker() {
  constexpr float overHead = 16, besideBars = 62, belowHead = 34, tipLength = 13, tipInside = 5;
  constexpr float aside = 1000, perHeight = 2000;  // what it hides rather than stand at a side, and lower
  constexpr float widthOfScreen = UIRoot::Width, heightOfScreen = UIRoot::Height;
  if (!m_speaker || !UICamera::Main()) return;
  if (m_scene) m_seenFrom = m_scene->Owner()->Position();
  struct Place {
    Vec2 middle, tip;  // from the head
    float turn, cost;
  };
  Vec2 size = {static_cast<float>(m_dialogBackground->GetWidth()),
               static_cast<float>(m_dialogBackground->GetHeight())};
  // From here on everything is measured from the head, which is where this object itself stands;
  // only onScreen below goes back to the middle of the screen.
  Vec2 screen = UICamera::Main()->Owner()->Position().XY(), head = Owner()->Position().XY() - screen;
  auto fromHead = [&](const Rect& area) {
    return Rect{area.x - screen.x - head.x, area.y - screen.y - head.y, area.width, area.height};
  };
  Rect whole = BodyOnScreen(m_scene, m_speaker), own = fromHead(whole),
       body = fromHead(BodyOnScreen(m_scene, m_speaker->Position()));

  // If the figure's top is 10 above the head, 10 + 13 = 23 is more than 16 and lifts the bubble
  // clear of it.
  float above = std::max(overHead, own.Top() + tipLength);  // plumes rise over some
  std::vector<Place> places = {{{0, above + size.y / 2}, {0, above - tipInside}, 0, 0}};
  // The bubble's lower edge lies "lower" beneath the given point, so half its height centres it
  // there. The tip turns towards the speaker by the side's sign.
  auto addBeside = [&](float side, Vec2 edge, float lower, float cost) {
    places.push_back({edge + Vec2{side * (tipLength + size.x / 2), size.y / 2 - lower},
                      edge + Vec2{side * (tipLength - tipInside), 0}, side * -90, cost});
  };
  for (float side : {1.f, -1.f}) {
    // Beside the head the point lies at 13 - 34 = -21, and 13 lower the bubble ends at -34, which
    // is belowHead. This costs 500.
    for (float end : {side > 0 ? own.Right() : -own.x, besideBars})
      addBeside(side, {side * end, tipLength - belowHead}, tipLength, aside / 2);
    // The costs rise as the bubble sinks: 1000 at 0.6 of the body's height, 1200 at 0.5, 1400 at
    // 0.4 and 1600 at 0.3.
    for (float height : {0.6f, 0.5f, 0.4f, 0.3f}) {
      Vec2 edge = {body.Centre().x + side * body.width / 2, body.y + height * body.height};
      addBeside(side, edge, size.y / 2, aside + (0.6f - height) * perHeight);
    }
  }

  WhatMatters others(Owner(), whole);
  for (Place& place : places) {
    Vec2 corner = place.middle - size * 0.5f;
    Rect area = {corner.x, corner.y, size.x, size.y}, hidden = area.Common(own);
    Rect onScreen = {head.x + area.x, head.y + area.y, size.x, size.y};
    bool isSeen =
        onScreen.Common({-widthOfScreen / 2, -heightOfScreen / 2, widthOfScreen, heightOfScreen}) == onScreen;
    // The overlap with the speaker is an area, so the fixed costs are areas too: 1000 equals a
    // hidden patch of 40 by 25.
    place.cost += others.SpoiltBy(onScreen) + hidden.width * hidden.height;
    // A place at a side that leaves the screen costs a whole screen more. The one overhead, the
    // only one with no turn, is spared this, so it remains when no side has room.
    if (place.turn != 0 && !isSeen) place.cost += widthOfScreen * heightOfScreen;
  }
  // Of equal costs the first is taken, so overhead wins a tie.
  const Place& best = *std::ranges::min_element(places, {}, &Place::cost);
  m_dialogBackground->Owner()->SetLocalPosition({best.middle.x, best.middle.y, 0});
  m_dialogLabel->Owner()->SetLocalPosition(
      {best.middle.x - m_dialogLabel->GetPrintedSize().x / 2, best.middle.y, 0});
  m_tip->SetLocalPosition({best.tip.x, best.tip.y, 0});
  m_tip->SetLocalEuler({0, 0, best.turn});
}

void HeroSpeakDialog::OnFrame() {
  constexpr float swaying = 1;
  m_left -= Clock::Delta();
  if (m_left <= 0) return End();
  // Measured from where the camera stood at the last placing, not in the last frame, so a slow
  // drift adds up and is noticed as well.
  bool comesNear = m_scene && Distance(m_scene->Owner()->Position(), m_seenFrom) > swaying;
  if (comesNear) StandBySpeaker();
}

void HeroSpeakDialog::End() {
  Owner()->SetActive(false);
  // The action is taken out before it is called, so it can't run twice. As the bubble is already
  // hidden, a callback that shows it again isn't undone.
  std::exchange(m_action, nullptr)();
}

void HeroSpeakDialog::Interrupt() {
  constexpr float readsFor = 1.2f;
  // With 3 seconds in all and 1.5 left it has been read for 1.5 and ends; with 2 left it stays.
  if (Owner()->IsActiveInHierarchy() && m_showLength - m_left > readsFor) End();
}
