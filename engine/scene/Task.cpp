/*
 * Runs a coroutine to its next wait, stepping the innermost awaited task in place of the outer
 * ones; an error destroys the coroutine before it is thrown on.
 */
#include "engine/scene/Task.h"

const Wait* Task::Step() {
  if (IsDone()) return nullptr;
  promise_type& promise = m_handle.promise();
  try {
    do {
      if (promise.inner) {
        if (const Wait* wait = promise.inner->Step()) return wait;
        promise.inner = nullptr;
      }
      m_handle.resume();
      if (promise.error) std::rethrow_exception(std::exchange(promise.error, nullptr));
      if (m_handle.done()) return nullptr;
    } while (promise.inner);
  } catch (...) {
    std::exchange(m_handle, nullptr).destroy();
    throw;
  }
  return &promise.wait;
}
