// Buttons that look as if they could be pressed, and can't be touched, or do nothing.
#include "engine/draw/Looks.h"
#include "engine/play/Judge.h"
#include "engine/play/Sight.h"
#include "engine/play/Touchable.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Button.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/UIRoot.h"

namespace {

bool FillsTheScreen(const BoxCollider2D& collider) {
  Vec3 size = collider.GetBounds().Size();
  return size.x >= UIRoot::Width * 0.95f && size.y >= UIRoot::Height * 0.95f;
}

// What opened over the object keeps it from all touches, as a window does.
bool IsUnderAWindow(const Ref<GameObject>& object, Ref<GameObject> touched) {
  // Climbs from what was touched to the last object that does not also hold the button. Only that
  // branch is searched, so a collider as large as the screen that belongs to the button's own
  // surroundings does not count as a window.
  Ref<GameObject> branch = touched;
  while (branch->Parent() && !object->IsBelow(branch->Parent())) branch = branch->Parent();
  List<Ref<BoxCollider2D>> colliders = branch->All<BoxCollider2D>(true);
  return colliders.FindIndex([](auto& collider) { return FillsTheScreen(*collider); }) >= 0;
}

// The button itself, or the card that it stands on.
bool Takes(const Ref<GameObject>& touched, const Ref<GameObject>& button) {
  if (!touched) return false;
  if (touched->IsBelow(button)) return true;
  Ref<BoxCollider2D> collider = touched->Get<BoxCollider2D>();
  // A collider as large as the screen is a backdrop and no card, even when the button lies below
  // it.
  if (!collider || FillsTheScreen(*collider)) return false;
  Ref<GameObject> card = touched->Parent();
  return button->IsBelow(touched) || (card && button->IsBelow(card) && Touchable::Answers(*touched));
}

// Something that is shown over it hides it.
bool IsHidden(const Drawn& drawn, std::size_t place) {
  Ref<GameObject> button = drawn[place].widget->Owner();
  const Rect& area = drawn[place].area;
  // What stands later in the list is drawn on top. A sprite hides the button only if it covers the
  // whole visible area, and the button's own parts don't count.
  for (std::size_t i = place + 1; i < drawn.size(); ++i) {
    auto* sprite = dynamic_cast<const Sprite*>(drawn[i].widget);
    bool covers = sprite && drawn[i].color.a > 0.5f && drawn[i].area.Common(area) == area;
    if (covers && !sprite->Owner()->IsBelow(button)) return true;
  }
  return false;
}

bool IsButton(const Sprite& sprite) {
  return LooksPressable(sprite.GetSpriteName(), sprite.GetLocalRect().Size());
}

// Works in two ways: Before remembers a lit button that is about to be tapped, and After tells of
// it if nothing answered. On a new screen After also probes each button that can be seen, without
// pressing it.
class Buttons : public Judge {
  void Before(const Text& step) override {
    m_touched = nullptr;
    if (!step.StartsWith("tap ")) return;
    for (const Ref<GameObject>& object : Sight::Find(step.Sub(4).Replace("\"", ""))) {
      if (!Sight::PointOn(object)) continue;
      Ref<Sprite> sprite = object->First<Sprite>(true);
      Ref<Button> button = object->Get<Button>();
      bool isLit = sprite && IsButton(*sprite) && (!button || button->IsEnabled());
      bool isWhole = Takes(Sight::TouchedOn(object), object);  // not only its edge, at a list's end
      // Kept as a place and not as a reference, so it can still be told when the tap has destroyed
      // the object.
      if (isLit && isWhole) m_touched = PlaceOf(object);
      // The first match that has a point to touch decides, even when it isn't lit; later ones are
      // not looked at.
      return;
    }
  }

  void After(const Moment& moment) override {
    if (!moment.answered && !m_touched.IsNone()) Tell(m_touched, "a button that does nothing");
    Ref<UICamera> camera = UICamera::Main();
    // While the camera takes no input no button could be touched, and each would be told of.
    if (!moment.isNew || !camera || !camera->TakesInput()) return;
    for (std::size_t i = 0; i < moment.drawn.size(); ++i) {
      auto& [widget, placement, area, clip, color] = moment.drawn[i];
      auto* sprite = dynamic_cast<const Sprite*>(widget);
      if (!sprite || color.a < 0.9f || !IsButton(*sprite)) continue;
      Rect whole = placement.BoxOf(sprite->GetLocalRect());
      // Of a button of 100 by 50, 3500 of its 5000 units must be visible.
      if (area.width * area.height < 0.7f * whole.width * whole.height) continue;  // at a list's end
      if (!IsHidden(moment.drawn, i)) JudgeTouch(*camera, sprite->Owner(), area);
    }
  }

  void JudgeTouch(const UICamera& camera, const Ref<GameObject>& button, const Rect& area) {
    constexpr float across[] = {0.5f, 0.2f, 0.8f, 0.1f, 0.9f}, up[] = {0.5f, 0.2f, 0.8f};
    int taken = 0, lost = 0;
    Ref<GameObject> taker;
    for (float y : up) {
      for (float x : across) {
        Vec3 at = {area.x + area.width * x, area.y + area.height * y, 0};
        // Areas are measured from the camera, so its position is added before the point is turned
        // into screen coordinates.
        Ref<GameObject> touched = UICamera::TouchedAt(camera.ToScreen(camera.Owner()->Position() + at));
        bool isOwn = Takes(touched, button);
        taken += isOwn;
        lost += touched && !isOwn;
        if (touched && !isOwn) taker = touched;
      }
    }
    // Of the 15 points, those that hit nothing count for neither side. 8 own and 7 lost pass, 7
    // own and 8 lost are half covered, and 1 own with 14 empty passes too. With none of either,
    // nothing takes the touch.
    if ((taken && lost <= taken) || (taker && IsUnderAWindow(button, taker))) return;
    Text which = taker ? Str(taker->Name(), " takes the touch") : "nothing takes the touch";
    Tell(button, Str(taken ? "a button that is half covered: " : "a button that can't be touched: ", which));
  }

  Text m_touched;
};
const JudgeOf<Buttons> buttons;

}  // namespace
