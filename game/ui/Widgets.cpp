/*
 * Finds widgets by name below a root and changes them only when they are there; the root itself
 * must exist, except for Replay. Replay restarts the tweens of a whole subtree and hides it after
 * the longest, Provide fits the number of children to a count, and SkillIcon remembers its last
 * request to spare a fetch.
 */
#include "game/ui/Widgets.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/Tweener.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Templates.h"

void Widgets::SetText(const Ref<GameObject>& root, std::string_view name, const Text& text) {
  if (auto label = root->FindComponent<Label>(name)) label->SetText(text);
}

void Widgets::SetName(const Ref<GameObject>& root, std::string_view label, const Text& name) {
  auto widget = root->FindComponent<Label>(label);
  if (!widget) return;
  // Nothing here turns markup on again, so a later SetText on this label shows its codes as plain
  // text.
  widget->SetMarkup(false);
  widget->SetText(name);
}

void Widgets::SetSprite(const Ref<GameObject>& root, std::string_view name, const Text& sprite) {
  if (auto widget = root->FindComponent<Sprite>(name)) widget->SetSpriteName(sprite);
}

void Widgets::SetSprite(const Ref<GameObject>& root, std::string_view name, const Text& sprite,
                        const Ref<Atlas>& atlas) {
  auto widget = root->FindComponent<Sprite>(name);
  if (!widget) return;
  widget->SetAtlas(atlas);
  widget->SetSpriteName(sprite);
}

void Widgets::Show(const Ref<GameObject>& root, std::string_view name, bool show) {
  SetActive(root->Find(name), show);
}

void Widgets::SetActive(const Ref<GameObject>& object, bool active) {
  if (object) object->SetActive(active);
}

// Tweens that have come to their end don't begin again by being shown. The one that ends last is kept.
static void PlayBelow(const Ref<GameObject>& object, Ref<Tweener>& last) {
  auto length = [](const Ref<Tweener>& tween) { return tween->GetDelay() + tween->GetDuration(); };
  Tweener::PlayAll(object);
  for (auto tween : Tweener::AllOn(object)) {
    // Drops the hiding call left by an earlier Replay, which would otherwise cut the new run
    // short.
    tween->CancelCalls();
    // A looping tween has no end to wait for. An effect made only of loops leaves last empty and
    // stays shown.
    bool ends = tween->GetStyle() == TweenStyle::Once;
    // Delay counts too: 0.5 + 1.0 outlasts 0.2 + 1.2.
    if (ends && (!last || length(tween) > length(last))) last = tween;
  }
  for (auto child : object->Children()) PlayBelow(child, last);
}

void Widgets::Replay(const Ref<GameObject>& effect) {
  if (!effect) return;
  Ref<Tweener> last;
  effect->SetActive(false);
  PlayBelow(effect, last);
  effect->SetActive(true);
  if (!last) return;
  last->After(last->GetDelay() + last->GetDuration(),
              {effect.Get(), [effect = effect.Get()] { effect->SetActive(false); }});
}

void Widgets::Provide(const Ref<GameObject>& parent, const char* tree, int count) {
  while (parent->ChildCount() < count) PubMethod::GetInstanceGObyPath(tree, parent);
  // Surplus children are hidden and used again later: with five children and a count of 3,
  // children 0 to 2 show and 3 and 4 wait.
  for (int i = 0; i < parent->ChildCount(); ++i) parent->Child(i)->SetActive(i < count);
}

void Widgets::SkillIcon::Show(const Ref<TextureWidget>& widget, const Text& icon, bool isGray) {
  // Compares with the last request, not with the widget, so one SkillIcon should serve one widget:
  // the same icon for a second widget would be skipped.
  if (!widget || (m_icon == icon && m_isGray == isGray)) return;
  m_icon = icon;
  m_isGray = isGray;
  PubMethod::GetSkillIcon(icon, isGray, {widget.Get(), [widget](Ref<Material> material) {
                                           // The material comes through a callback, by which time
                                           // the widget may be gone.
                                           if (widget) widget->SetMaterial(material);
                                         }});
}
