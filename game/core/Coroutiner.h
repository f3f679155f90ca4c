// Coroutiner: the core's own runner of frame-stepped tasks, pumped once a frame right after the core's
// update. It knows tasks (engine/scene/Task.h) by number and calls back when one has ended. Its waits run on
// frame deltas, and a task goes on in the very pump in which its wait ends.
#pragma once

#include "engine/base/Map.h"
#include "engine/scene/Task.h"
#include "game/core/TheOne.h"

class Coroutiner : public Shared, public LastingSingle<Coroutiner> {
 public:
  // The first step comes with the next pump, which may be in this frame.
  int StartCoroutine(TaskMaker routine, Callback<> cb = nullptr);
  bool DeleteCoroutine(int coroutineid);  // its callback does not run
  bool HasCoroutine(int coroutineid) const { return m_routines.Contains(coroutineid); }
  void LateUpdate();

 private:
  struct Routine;
  bool WorkOver(Routine& routine);

  Map<int, Ref<Routine>> m_routines = Map<int, Ref<Routine>>::New();
  List<int> m_order = List<int>::New();
  int m_lastId = 1;
};
