// HostedWork: the tasks and delayed calls of one component, which owns them: they end with it. Only the scene
// layer's own .cpp files include this.
#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Component.h"

// Shows those that live among all other objects (LiveObjects()).
template <class T>
struct Counted {
  Counted() { liveCount<T>.AddOne(); }
  Counted(const Counted&) : Counted() {}
  ~Counted() { --liveCount<T>.live; }
};

struct RunningTask {
  int number;
  Component* host;
  TaskMaker maker;  // keeps the callable, which the coroutine uses
  Task task;
  bool hasBegun = false;  // not before its object is shown
  const Wait* wait = nullptr;
  std::int64_t sinceFrame = 0;  // when it began to wait
  double sinceTime = 0;
  Counted<RunningTask> counted = {};
};

struct DelayedCall {
  Component* host;
  Listeners<> call;
  double interval;          // 0: every frame; below 0: once
  std::int64_t firstFrame;  // never before it
  Counted<DelayedCall> counted = {};
};

class HostedWork {
 public:
  explicit HostedWork(Component& host) : m_host(host) {}

  int Start(const TaskMaker& maker);
  void EndTask(int number);
  void EndTasks();
  void EndBegunTasks();

  void CallOnce(double seconds, Callback<> call);
  void CallEvery(double first, double interval, Callback<> call);
  void CancelCalls();
  void CancelCalls(const Callback<>& call);

  // Once a frame each, over the whole scene.
  static void RunCalls();
  static void StepTasks();
  static void StepTasksAtEndOfFrame();

 private:
  static void StepWaiting(bool endOfFrame);
  static void TakeTurn(RunningTask& task);
  void Add(double first, DelayedCall call);

  Component& m_host;
  std::vector<std::shared_ptr<RunningTask>> m_tasks;
  std::vector<std::shared_ptr<DelayedCall>> m_calls;
};
