/*
 * Runs coroutines and timed callbacks on behalf of components. Each component's lists own its
 * tasks and calls, while two global lists hold weak pointers that set the order over the whole
 * scene, so dropping the owner's pointer is enough to end one. A task on a shown object takes its
 * first step inside Start; later steps come from StepTasks or StepTasksAtEndOfFrame, depending on
 * what it waits for. RunCalls takes the delayed calls by due time.
 */
#include "engine/scene/HostedWork.h"

#include <map>

#include "engine/scene/Clock.h"

namespace {

// The order in which all take their turns. What has ended is gone from its component, and so from here.
std::vector<std::weak_ptr<RunningTask>>& AllTasks() {
  static auto* tasks = new std::vector<std::weak_ptr<RunningTask>>();
  return *tasks;
}

std::multimap<double, std::weak_ptr<DelayedCall>>& AllCalls() {
  static auto* calls = new std::multimap<double, std::weak_ptr<DelayedCall>>();
  return *calls;
}

// Not-a-number must never become a place in the order.
double AtLeastZero(double seconds) {
  return seconds > 0 ? seconds : 0;
}

bool IsOver(const RunningTask& task) {
  const Wait& wait = *task.wait;
  // StepWaiting brings these only in its end-of-frame pass, so being asked is the whole condition,
  // even in the frame the wait began.
  if (wait.kind == Wait::Kind::EndOfFrame) return true;
  std::int64_t frames = Clock::FrameCount() - task.sinceFrame;
  if (frames < 1) return false;  // one step a frame
  // A wait of 2 frames that began in frame 10 is over in frame 12.
  if (wait.kind == Wait::Kind::Frames) return static_cast<double>(frames) >= wait.amount;
  if (wait.kind == Wait::Kind::Seconds) return Clock::GameTime() >= task.sinceTime + wait.amount;
  return wait.condition();
}

}  // namespace

// --- Tasks.

int HostedWork::Start(const TaskMaker& maker) {
  static int last = 0;
  auto task = std::make_shared<RunningTask>(RunningTask{++last, &m_host, maker, Task()});
  // Made from the stored copy, which lives as long as the coroutine that uses it; the caller's
  // maker may not.
  task->task = task->maker.Make();
  m_tasks.push_back(task);
  AllTasks().push_back(task);
  // On a hidden object the task stays unbegun until StepWaiting finds the object shown. The number
  // returned may belong to a task that this first step has already ended.
  if (m_host.Owner()->IsActiveInHierarchy()) TakeTurn(*task);
  return task->number;
}

void HostedWork::EndTask(int number) {
  auto at =
      std::find_if(m_tasks.begin(), m_tasks.end(), [=](const auto& task) { return task->number == number; });
  if (at == m_tasks.end()) return;
  auto dropped = std::move(*at);  // dropped last: what the task holds may look at this list when it goes
  m_tasks.erase(at);
}

void HostedWork::EndTasks() {
  auto dropped = std::exchange(m_tasks, {});
}

void HostedWork::EndBegunTasks() {
  // Tasks that have not begun stay, in their order, and can still begin later.
  auto begun =
      std::stable_partition(m_tasks.begin(), m_tasks.end(), [](const auto& task) { return !task->hasBegun; });
  std::vector<std::shared_ptr<RunningTask>> dropped(begun, m_tasks.end());
  m_tasks.erase(begun, m_tasks.end());
}

void HostedWork::TakeTurn(RunningTask& task) {
  task.hasBegun = true;
  Ref<Component> host = task.host;
  bool ended = true;  // by an error too
  host->Guard("task", [&] {
    if (!task.wait || IsOver(task)) {
      task.wait = task.task.Step();
      task.sinceFrame = Clock::FrameCount();
      task.sinceTime = Clock::GameTime();
    }
    ended = !task.wait;
  });
  // If the step has already ended its own task, no such number is found and nothing happens; the
  // caller's shared pointer keeps the task alive until here.
  if (ended) task.host->m_work->EndTask(task.number);
}

void HostedWork::StepWaiting(bool endOfFrame) {
  auto& tasks = AllTasks();
  std::size_t count = tasks.size();  // those that start meanwhile have had their step
  // By index, since a step may start tasks and so make the vector move its elements.
  for (std::size_t i = 0; i < count; ++i) {
    auto task = tasks[i].lock();
    if (!task || task->host->IsGone()) continue;
    if (!task->hasBegun) {
      if (!endOfFrame && task->host->Owner()->IsActiveInHierarchy()) TakeTurn(*task);
    } else if ((task->wait->kind == Wait::Kind::EndOfFrame) == endOfFrame) {
      TakeTurn(*task);
    }
  }
}

void HostedWork::StepTasks() {
  StepWaiting(false);
  // Only after the walk, which relies on the indexes staying put.
  std::erase_if(AllTasks(), [](const auto& task) { return task.expired(); });
}

void HostedWork::StepTasksAtEndOfFrame() {
  StepWaiting(true);
}

// --- Delayed calls.

void HostedWork::CallOnce(double seconds, Callback<> call) {
  // The frame limit keeps a call with 0 seconds from running in the frame that asked for it.
  Add(seconds, {&m_host, std::move(call), -1, Clock::FrameCount() + 1});
}

void HostedWork::CallEvery(double first, double interval, Callback<> call) {
  // A negative interval becomes 0, every frame, because below 0 would mean once.
  Add(first, {&m_host, std::move(call), AtLeastZero(interval), 0});
}

void HostedWork::Add(double first, DelayedCall call) {
  m_calls.push_back(std::make_shared<DelayedCall>(std::move(call)));
  // Calls due at the same time run in the order added, as a multimap puts equal keys behind each
  // other.
  AllCalls().emplace(Clock::GameTime() + AtLeastZero(first), m_calls.back());
}

void HostedWork::CancelCalls() {
  auto dropped = std::exchange(m_calls, {});
}

void HostedWork::CancelCalls(const Callback<>& call) {
  auto others = std::stable_partition(m_calls.begin(), m_calls.end(),
                                      [&](const auto& delayed) { return !(delayed->call == call); });
  std::vector<std::shared_ptr<DelayedCall>> dropped(others, m_calls.end());
  m_calls.erase(others, m_calls.end());
}

void HostedWork::RunCalls() {
  auto& calls = AllCalls();
  std::vector<std::decay_t<decltype(calls)>::node_type> forNextFrame;
  while (!calls.empty() && calls.begin()->first <= Clock::GameTime()) {
    auto next = calls.extract(calls.begin());
    auto delayed = next.mapped().lock();
    if (!delayed || delayed->host->IsGone()) continue;
    if (delayed->firstFrame > Clock::FrameCount()) {
      forNextFrame.push_back(std::move(next));
      continue;
    }
    // It takes its next place before it runs, so that it can cancel itself.
    if (delayed->interval > 0) {
      // Counted from the due time, not from now, so late frames cause no drift and missed turns
      // are made up: due at 10.0 every 0.5 seconds, at time 11.2 it runs for 10.0, 10.5 and 11.0,
      // then waits for 11.5.
      next.key() += delayed->interval;
      calls.insert(std::move(next));
    } else if (delayed->interval == 0) {
      // Put back at once it would still be due, and the loop would never end.
      forNextFrame.push_back(std::move(next));
    } else {
      // The local pointer keeps the call alive while it runs.
      std::erase(delayed->host->m_work->m_calls, delayed);
    }
    Ref<Component> host = delayed->host;
    host->Guard("delayed call", [&] { delayed->call(); });
  }
  for (auto& next : forNextFrame) calls.insert(std::move(next));
}
