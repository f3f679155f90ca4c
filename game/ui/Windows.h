// What hangs on the screen, below the camera of the UI, ends with what it was shown for, whoever made it:
// with the visit to a system what is still open then, and with the account's login everything. What tells of
// no visit says so in its tree, and is ended by whoever made it:
//
//   <Lasting/>                  is there on the next screen, too
//   <Lasting logins="true"/>    whoever logs in
//
// Who keeps a window to show it again asks whether it is still there. A dialog that is nothing but its window
// need not: it is gone with it (game/ui/TheWindow.h).
//
// A screen that is kept for its next visit is only hidden. A window inside it that must not wait there, too,
// says <ClosesWithScreen/>.
#pragma once

#include "engine/scene/Component.h"

class Lasting : public Component {
 public:
  bool logins = false;
};

class ClosesWithScreen : public Component {
 public:
  void OnDisabled() override { Owner()->SetActive(false); }
};

class AtVisitEnd {
 public:
  explicit AtVisitEnd(void (*end)());
};

namespace Windows {

List<Ref<GameObject>> Open();  // those that end with the visit, the lowest first
void EndVisit();
void EndAll();

}  // namespace Windows
