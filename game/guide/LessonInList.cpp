/*
 * Keeps one guide step until its list is shown again, then points the guide at the row's collider
 * or reports the guide as wrong.
 */
#include "game/guide/LessonInList.h"

#include "engine/ui/BoxCollider2D.h"
#include "game/guide/GuideSys.h"

bool LessonInList::Begin(Ref<GuideStep> step) {
  // A refused step leaves one that already waits in place.
  if (step->SpecialId < 1) {
    GuideSys::WrongGuide();
    return false;
  }
  m_step = step;
  return true;
}

int LessonInList::SpecialId() const {
  return m_step ? m_step->SpecialId : -1;
}

void LessonInList::PointAt(const Ref<GameObject>& row) {
  // Taken out first, so each step is pointed at once at most.
  auto step = std::exchange(m_step, nullptr);
  if (!step) return;
  Text button = GuideSys::GetGuideObjPath(step);
  Ref<BoxCollider2D> target;
  if (row && row->IsActiveInHierarchy()) {
    // An empty path means the row itself.
    target = button.IsEmpty() ? row->Get<BoxCollider2D>() : row->FindComponent<BoxCollider2D>(button);
  }
  if (target && target->IsEnabled()) {
    GuideSys::ShowGuideDialog(target, step->Index);
  } else {
    GuideSys::WrongGuide();
  }
}
