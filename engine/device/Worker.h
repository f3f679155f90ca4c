// A piece of work on a thread of its own, for what would hold the frame up: unpacking, looking a server's
// name up. It ends by itself, never from outside, and goes on when nobody holds the Worker any more.
//
// The work may not touch Ref, Text, List or Map. Give it std values, and let it answer through a shared one:
//
//   auto count = std::make_shared<int>(0);
//   m_worker = New<Worker>([count, path = path.String()] { *count = CountEntries(path); });
//   ...                          each frame, or co_await Until(m_worker):
//   if (m_worker->IsDone()) Show(*count);
#pragma once

#include <functional>
#include <memory>

#include "engine/base/Ref.h"
#include "engine/base/Text.h"

class Worker : public Shared {
 public:
  explicit Worker(std::function<void()> work);

  bool IsAlive() const;
  bool IsDone() const { return !IsAlive(); }
  Text Error() const;  // what the work threw; "" when nothing, and while it runs

  // From now on each frame waits for all work: for scripts, whose game may not depend on how fast a machine
  // is.
  static void HoldFrames();

 private:
  struct State;
  std::shared_ptr<State> m_state;
};
