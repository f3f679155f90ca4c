// Task: work that goes on over several frames, as a coroutine.
//
//   Task BoxUI::Open() {
//     m_lid->Play("Open");
//     co_await Seconds(0.3);
//     co_await Until(m_request);            // anything with IsDone()
//     co_await ShowRewards(m_rewards);      // another task, to its end
//   }
//   ...
//   m_root->StartTask({this, &BoxUI::Open});
//
// co_await stands alone in its statement, and what a lambda in it would capture is freed twice by this
// compiler: give such a wait a name first (Wait answered = Until([=] { ... }); co_await answered;). Arguments
// are taken by value, or they are gone after the first wait. A task is stepped by the component that it was
// started on (Component.h); other runners may use Step().
#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>

#include "engine/base/Callback.h"

// What a task waits for. A runner asks its own clock for seconds and its own steps for frames.
struct Wait {
  enum class Kind { Frames, Seconds, EndOfFrame, Condition } kind = Kind::Frames;
  double amount = 1;
  std::function<bool()> condition;
};

inline Wait NextFrame() {
  return {};
}
inline Wait Frames(int count) {
  return {Wait::Kind::Frames, static_cast<double>(count), {}};
}
inline Wait Seconds(double seconds) {
  return {Wait::Kind::Seconds, seconds, {}};
}
inline Wait EndOfFrame() {
  return {Wait::Kind::EndOfFrame, 0, {}};
}
inline Wait Until(std::function<bool()> condition) {
  return {Wait::Kind::Condition, 0, std::move(condition)};
}
template <class T>
Wait Until(const Ref<T>& operation) {
  return Until([operation] { return operation->IsDone(); });
}

class Task {
 public:
  struct promise_type;
  using Handle = std::coroutine_handle<promise_type>;

  Task() = default;
  explicit Task(Handle handle) : m_handle(handle) {}
  Task(Task&& other) noexcept : m_handle(std::exchange(other.m_handle, nullptr)) {}
  Task& operator=(Task&& other) noexcept {
    std::swap(m_handle, other.m_handle);
    return *this;
  }
  ~Task() {
    if (m_handle) m_handle.destroy();
  }

  bool IsDone() const { return !m_handle || m_handle.done(); }
  // Runs on to the next wait, which it answers (null at the end); an error ends the task and is thrown here.
  const Wait* Step();

 private:
  Handle m_handle;
};

struct Task::promise_type {
  Wait wait;
  std::unique_ptr<Task> inner;  // awaited: stepped in this one's place until it ends
  std::exception_ptr error;

  Task get_return_object() { return Task(Handle::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  std::suspend_always final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception() { error = std::current_exception(); }
  std::suspend_always await_transform(Wait next) {
    wait = std::move(next);
    return {};
  }
  std::suspend_always await_transform(Task task) {
    inner = std::make_unique<Task>(std::move(task));
    return {};
  }
};

// What makes a task, and who must live as long as it runs: {this, &Class::Method} or {this, lambda}; the
// lambda is kept with the task.
class TaskMaker {
 public:
  template <class T, class Base>
  TaskMaker(T* owner, Task (Base::*method)())
      : m_owner(owner), m_make([owner, method] { return (owner->*method)(); }) {}
  template <class T, class Call>
  requires std::is_invocable_r_v<Task, Call> TaskMaker(T* owner, Call call)
      : m_owner(owner), m_make(std::move(call)) {}

  Task Make() const { return m_make(); }

 private:
  Ref<Shared> m_owner;
  std::function<Task()> m_make;
};
