// LessonInList: a lesson that points at a row of a list whose rows change, such as a quest. The list is shown
// anew with that row in view; then the lesson points at it, or ends when it isn't there.
//
//   GuideSys::CheckGuide(ESubSys::Schedule, {this, &ScheduleDialog::OnSpecialGuide}, false);
//   void ScheduleDialog::OnSpecialGuide(Ref<GuideStep> step) { if (m_lesson.Begin(step)) RefreshUI(); }
//   ...
//   if (m_lesson.Waits()) m_lesson.PointAt(m_ui->ShowRow(IndexOf(m_lesson.SpecialId())));
#pragma once

#include "engine/scene/GameObject.h"

struct GuideStep;

class LessonInList {
 public:
  bool Begin(Ref<GuideStep> step);  // false when it asks for nothing
  bool Waits() const { return static_cast<bool>(m_step); }
  int SpecialId() const;
  void PointAt(const Ref<GameObject>& row);

 private:
  Ref<GuideStep> m_step;
};
