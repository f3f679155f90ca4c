/*
 * Runs tasks step by step under number handles. StartCoroutine files a Routine in m_routines and
 * its number in m_order, which fixes the order of the steps. LateUpdate walks m_order and lets
 * WorkOver take a task at most one step further. A task with no step left has its callback run and
 * is then removed from both.
 */
#include "game/core/Coroutiner.h"

#include <limits>

#include "engine/scene/Clock.h"

struct Coroutiner::Routine : Shared {
  explicit Routine(TaskMaker maker) : maker(std::move(maker)) {}
  TaskMaker maker;  // keeps its owner and its callable
  Task task;
  Wait wait;
  Callback<> finished;
  bool started = false;
};

int Coroutiner::StartCoroutine(TaskMaker routine, Callback<> cb) {
  do {  // after some two thousand million tasks the numbers begin again; one still in use is passed over
    // Starting again from 1 avoids signed overflow. The increment follows, so 2 is the lowest
    // number given out, at the first start as well.
    if (m_lastId == std::numeric_limits<int>::max()) m_lastId = 1;
    ++m_lastId;
  } while (m_routines.Contains(m_lastId));
  int id = m_lastId;
  Ref<Routine> started = New<Routine>(std::move(routine));
  started->finished = cb;
  m_routines.Add(id, started);
  m_order.Add(id);
  return id;
}

bool Coroutiner::DeleteCoroutine(int coroutineid) {
  m_order.Remove(coroutineid);
  return m_routines.Remove(coroutineid);
}

bool Coroutiner::WorkOver(Routine& routine) {
  if (!routine.started) {
    routine.started = true;
    routine.task = routine.maker.Make();
  } else if (routine.wait.kind == Wait::Kind::Condition) {
    if (!routine.wait.condition()) return false;
  } else if (routine.wait.kind == Wait::Kind::Seconds) {
    // With frames of 0.02 a wait of 0.05 ends in the third pump. The overshoot isn't carried into
    // the next wait.
    routine.wait.amount -= Clock::Delta();
    if (routine.wait.amount > 0) return false;
  }
  const Wait* next = routine.task.IsDone() ? nullptr : routine.task.Step();
  if (next) routine.wait = *next;
  return !next;
}

void Coroutiner::LateUpdate() {
  for (int i = 0; i < m_order.Count();) {
    int id = m_order[i];
    Ref<Routine> routine = m_routines.Find(id);
    if (routine && !WorkOver(*routine)) {
      // A step may have deleted tasks before this one.
      int at = m_order.IndexOf(id);
      // Say task 3 of [2, 3, 4] deletes 2: it is now at place 0, so i becomes 1 and 4 is next.
      // Counting on from the old place would pass over 4. A task that deleted itself isn't found,
      // and its successor has moved up to i.
      i = at < 0 ? i : at + 1;
      continue;
    }
    // A task that deleted itself in its last step is no longer in the map and gets no callback.
    if (routine && m_routines.Contains(id)) routine->finished();
    DeleteCoroutine(id);
  }
}
