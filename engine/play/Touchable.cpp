/*
 * Lists what a touch could reach now: it collects the running colliders of the UI that answer,
 * each with its panel's order, then drops what lies below the highest panel that fills the screen.
 * Know() has to name the answering classes first, else nothing of the UI answers.
 */
#include "engine/play/Touchable.h"

#include <algorithm>
#include <climits>

#include "engine/stage/Collider.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Panel.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/UIRoot.h"

namespace {

std::vector<const char*>& Classes() {
  static auto* classes = new std::vector<const char*>;
  return *classes;
}

struct Found {
  Panel::Order order;
  Touchable what;
};

}  // namespace

bool Touchable::Answers(const GameObject& object) {
  return std::ranges::any_of(object.Components(), [](const Ref<Component>& component) {
    return component && std::ranges::any_of(
                            Classes(), [&](const char* name) { return component->Class().Name() == name; });
  });
}

std::vector<Touchable> Touchable::FindAll() {
  Ref<UICamera> camera = UICamera::Main();
  if (!camera || !camera->TakesInput()) return {};
  std::vector<Found> found;
  const Panel::Order scene = {INT_MIN, 0, 0};
  Panel::Order floor = scene;  // what lies below can't be reached
  for (const Ref<BoxCollider2D>& collider : camera->Owner()->All<BoxCollider2D>(true)) {
    Ref<GameObject> object = collider->Owner();
    Ref<Panel> panel = Panel::Above(object);
    if (!collider->IsRunning() || !panel) continue;
    Vec3 size = collider->GetBounds().Size();
    // Such a collider raises the floor whether or not it answers itself, since it keeps touches
    // from what is below either way. What has the same order as the floor stays in.
    if (size.x >= UIRoot::Width * 0.95f && size.y >= UIRoot::Height * 0.95f) {
      floor = std::max(floor, panel->GetOrder());
    }
    if (Answers(*object)) found.push_back({panel->GetOrder(), {object, UICamera::ScreenOf(object)->Name()}});
  }
  // Bodies of the scene count only while no such window is up, and they need no class that
  // answers.
  if (floor == scene) {
    for (const Ref<Collider>& body : Collider::AllRunning())
      found.push_back({scene, {body->Owner(), "scene"}});
  }
  std::erase_if(found, [&](const Found& one) { return one.order < floor; });
  std::ranges::stable_sort(found, {}, &Found::order);
  std::vector<Touchable> all;
  for (Found& one : found) all.push_back(std::move(one.what));
  return all;
}

void Touchable::Know(std::vector<const char*> classes) {
  Classes() = std::move(classes);
}
