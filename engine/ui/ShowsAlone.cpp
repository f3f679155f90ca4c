/*
 * Answers from all running instances whether a panel or a person is to be hidden; one instance
 * that says so is enough.
 */
#include "engine/ui/ShowsAlone.h"

#include <algorithm>

#include "engine/scene/World.h"
#include "engine/ui/Panel.h"

COMPONENT(ShowsAlone);

bool ShowsAlone::Hides(const Panel& panel) {
  return std::ranges::any_of(AllRunning(), [&](const Ref<ShowsAlone>& one) {
    Ref<Panel> own = Panel::Above(one->Owner());
    // Strictly lower, so its own panel and others of equal order stay.
    return own && panel.GetOrder() < own->GetOrder();
  });
}

bool ShowsAlone::Hides(const Ref<GameObject>& person) {
  return std::ranges::any_of(AllRunning(), [&](const Ref<ShowsAlone>& one) {
    if (one->m_speaker.IsEmpty()) return false;
    Ref<GameObject> object = person;
    while (object && !(object->Name() == one->m_speaker)) object = object->Parent();
    // Null once the way up has passed the root without meeting the name.
    return !object;
  });
}

Ref<GameObject> ShowsAlone::Speaker() {
  for (const Ref<ShowsAlone>& one : AllRunning()) {
    if (!one->m_speaker.IsEmpty()) return World::FindActive(one->m_speaker);
  }
  return nullptr;
}
