/*
 * Takes a component from its first activation to its last hook, and hosts its tasks and delayed
 * calls. BringToLife has to come before UpdateRunning can turn it on; the latter compares what
 * should run with m_running and calls a hook only when they differ. Remove runs the last hooks,
 * and LetGo cuts the references. Hooks are called through Guard, and the host for tasks is made at
 * first use.
 */
#include "engine/scene/Component.h"

#include "engine/scene/HostedWork.h"
#include "engine/scene/SceneState.h"

Component::Component() = default;
Component::~Component() = default;

bool Component::Guard(const char* hook, const std::function<void()>& call) {
  auto doing = [this, hook] {
    // LetGo clears the owner before its hook runs, so the name can be empty here.
    return Str(m_class->Name(), ".", hook, " on \"", m_owner ? m_owner->m_name : Text(), "\"").String();
  };
  return Guarded(doing, call);
}

// --- From the first activation to the last hook.

bool Component::IsInActiveScene() const {
  return m_owner && m_owner->m_activeInTree && !m_owner->m_template && !m_owner->m_destroyed;
}

void Component::BringToLife() {
  if (m_created || !IsInActiveScene()) return;
  // Set before the hook, so that a call that comes back here from OnCreated doesn't run it twice.
  m_created = true;
  m_started = !m_class->HasStart();
  Guard("OnCreated", [this] { OnCreated(); });
}

void Component::UpdateRunning() {
  bool active = IsInActiveScene();
  // Stands before the early return, and asks only for the object's state: a component that is
  // merely disabled keeps its tasks.
  if (!active && m_work) m_work->EndBegunTasks();
  bool running = active && m_enabled && m_created;
  if (running == m_running) return;
  m_running = running;
  if (!running) return void(Guard("OnDisabled", [this] { OnDisabled(); }));
  if (!m_started) Scene().unstarted.push_back(this);
  // One without a frame hook is added too while its start is still owed. The flag keeps it from
  // being added again at the next enabling.
  if (!m_stepped && (!m_started || m_class->HasFrame())) {
    m_stepped = true;
    Scene().frameSteps.Add(*this);
  }
  if (!m_steppedLate && m_class->HasLateFrame()) {
    m_steppedLate = true;
    Scene().lateSteps.Add(*this);
  }
  Guard("OnEnabled", [this] { OnEnabled(); });
}

void Component::SetEnabled(bool enabled) {
  m_enabled = enabled;
  if (!IsGone()) UpdateRunning();
}

void Component::Remove() {
  if (IsGone() || !m_owner) return;
  // The owner's list may hold the last reference, and the hooks below still need the object.
  Ref<Component> me = this;
  std::erase_if(m_owner->m_components, [this](const Ref<Component>& other) { return other.Raw() == this; });
  RunLastHooks();
  SetGone();
  Scene().removed.push_back(me);
}

void Component::RunLastHooks() {
  if (std::exchange(m_running, false)) Guard("OnDisabled", [this] { OnDisabled(); });
  // Whatever never got OnCreated gets no OnDestroyed either.
  if (m_created) Guard("OnDestroyed", [this] { OnDestroyed(); });
}

void Component::LetGo() {
  m_owner = nullptr;
  m_work = nullptr;
  Guard("DropReferences", [this] { DropReferences(); });
  for (const ComponentField& field : m_class->Fields()) {
    if (field.drop) field.drop(*this);
  }
}

// --- Tasks and delayed calls.

HostedWork& Component::MyWork() {
  if (!m_work) m_work = std::make_unique<HostedWork>(*this);
  return *m_work;
}

int Component::StartTask(const TaskMaker& task) {
  if (IsGone()) Throw(Str("a task needs a living object: ", m_class->Name()).String());
  return MyWork().Start(task);
}

void Component::StopTask(int task) {
  if (m_work) m_work->EndTask(task);
}

void Component::StopAllTasks() {
  if (m_work) m_work->EndTasks();
}

void Component::After(double seconds, Callback<> call) {
  if (!IsGone()) MyWork().CallOnce(seconds, std::move(call));
}

void Component::Every(double first, double interval, Callback<> call) {
  if (!IsGone()) MyWork().CallEvery(first, interval, std::move(call));
}

void Component::CancelCalls() {
  if (m_work) m_work->CancelCalls();
}

void Component::CancelCalls(const Callback<>& call) {
  if (m_work) m_work->CancelCalls(call);
}
