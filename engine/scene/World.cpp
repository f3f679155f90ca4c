/*
 * Drives the scene through its frames, and finds and calls what is in it. The shared state is the
 * SceneState behind Scene(), beside the registered calls, which are kept per phase. Frame steps
 * components out of two lists, starts them before their first step, and lets each step's answer
 * say who stays listed. Destruction has two stages: what is destroyed waits in lists until
 * EndDestroyed runs the last hooks and lets it go. Searches and hooks told to all start from the
 * same roots.
 */
#include "engine/scene/World.h"

#include <array>

#include "engine/scene/Clock.h"
#include "engine/scene/HostedWork.h"
#include "engine/scene/SceneState.h"
#include "engine/scene/Scenes.h"

SceneState& Scene() {
  static auto* state = new SceneState();
  return *state;
}

void StepList::Step(const std::function<bool(Component&)>& step) {
  // The count is taken once, so what a step adds waits behind it for the next pass. With 5 listed,
  // 2 dropping out and 1 added, kept ends at 3, places 3 and 4 are erased and the new one moves to
  // 3.
  std::size_t count = m_components.size(), kept = 0;
  for (std::size_t i = 0; i < count; ++i) {
    if (i + 8 < count) __builtin_prefetch(m_components[i + 8].Raw());
    Ref<Component> component = std::move(m_components[i]);
    if (component && step(*component)) m_components[kept++] = std::move(component);
  }
  m_components.erase(m_components.begin() + kept, m_components.begin() + count);
}

void StepList::ForgetDestroyed() {
  std::erase_if(m_components, [](const Ref<Component>& component) { return !component; });
}

// --- The frame.

static std::vector<std::function<void()>>& Calls(Phase phase) {
  // One list for each Phase: another phase needs a larger array.
  static auto* calls = new std::array<std::vector<std::function<void()>>, 4>();
  return (*calls)[static_cast<int>(phase)];
}

static void Run(Phase phase, const char* name) {
  for (std::size_t i = 0; i < Calls(phase).size(); ++i) Guarded(name, Calls(phase)[i]);
}

void World::On(Phase phase, std::function<void()> run) {
  Calls(phase).push_back(std::move(run));
}

// Once, before the first step that visits it: what a task has brought is drawn in the same frame.
void World::Start(Component& component) {
  // While it isn't running, the flag stays unset and the start is put off. It is set before the
  // hook runs, so an OnStart that fails isn't tried again.
  if (!component.m_running || std::exchange(component.m_started, true)) return;
  component.Guard("OnStart", [&] { component.OnStart(); });
}

void World::Frame() {
  if (std::exchange(Scene().inFrame, true)) Throw("a frame within a frame");
  Clock::BeginFrame();
  Run(Phase::Input, "input");
  Run(Phase::PointerEvents, "pointer events");
  Scenes::FinishLoads();
  Scene().frameSteps.Step([](Component& component) {
    Start(component);
    // Asked after Start, since OnStart may stop or destroy it. A component without a frame hook is
    // thus visited once, to be started, and then leaves the list.
    bool goesOn = component.m_running && !component.IsGone() && component.m_class->HasFrame();
    if (goesOn) component.Guard("OnFrame", [&] { component.OnFrame(); });
    return component.m_stepped = goesOn;
  });
  EndDestroyed();  // else who was closed by a touch would still hear his timers
  HostedWork::RunCalls();
  HostedWork::StepTasks();
  Run(Phase::Layout, "layout");
  Scene().lateSteps.Step([](Component& component) {
    Start(component);
    if (component.m_running) component.Guard("OnLateFrame", [&] { component.OnLateFrame(); });
    return component.m_steppedLate = component.m_running;
  });
  Run(Phase::Layout, "layout");
  Run(Phase::Draw, "drawing");
  HostedWork::StepTasksAtEndOfFrame();
  // The exchange lets the quit hooks run in one frame only, even if more frames follow.
  if (Scene().quitting && !std::exchange(Scene().hasQuit, true)) {
    TellAll("OnQuit", [](Component& component) { component.OnQuit(); });
  }
  // Sorted by the time they are due, so the first that isn't due ends the loop: at game time 3,
  // one due at 2 goes and one due at 5 stays. The entry is taken out before Destroy is called.
  auto& doomed = Scene().doomed;
  while (!doomed.empty() && doomed.begin()->first <= Clock::GameTime())
    Destroy(doomed.extract(doomed.begin()).mapped());
  EndDestroyed();
  Scene().inFrame = false;
}

void World::EndDestroyed() {
  SceneState& scene = Scene();
  if (scene.destroyed.empty() && scene.leaving.empty() && scene.removed.empty()) return;
  // The hooks, and what is let go, may destroy more.
  do {
    // The last hooks of all destroyed objects run before anything is let go, so a hook still finds
    // the others whole. Each list is swapped for an empty one first, because hooks may add to it
    // while it is walked.
    while (!scene.destroyed.empty()) {
      for (Ref<GameObject>& object : std::exchange(scene.destroyed, {})) {
        static_cast<GameObject*>(object.Raw())->RunLastHooks();
        scene.leaving.push_back(std::move(object));
      }
    }
    auto removed = std::exchange(scene.removed, {});
    auto leaving = std::exchange(scene.leaving, {});
    for (const Ref<Component>& component : removed) static_cast<Component*>(component.Raw())->LetGo();
    for (const Ref<GameObject>& object : leaving) static_cast<GameObject*>(object.Raw())->LetGo();
  } while (!scene.destroyed.empty() || !scene.leaving.empty() || !scene.removed.empty());
  scene.frameSteps.ForgetDestroyed();
  scene.lateSteps.ForgetDestroyed();
}

// --- Look-ups over the whole scene.

static Ref<GameObject> FindInScene(std::string_view path, bool onlyActive) {
  // For "Lid/Bolt" the name is "Lid" and the rest, from place 4, is "Bolt". An object named Lid
  // without such a child doesn't end the walk: the next Lid is tried.
  std::string_view name = path.substr(0, path.find('/'));
  Ref<GameObject> found;
  for (GameObject* root : Scene().roots) {
    root->Walk(onlyActive, [&](GameObject& object) {
      if (object.Name().View() != name) return false;
      found =
          name.size() == path.size() ? &object : object.ChildByPath(path.substr(name.size() + 1), onlyActive);
      return static_cast<bool>(found);
    });
    if (found) break;
  }
  return found;
}

Ref<GameObject> World::FindActive(std::string_view nameOrPath) {
  return FindInScene(nameOrPath, true);
}

Ref<GameObject> World::FindAny(std::string_view nameOrPath) {
  return FindInScene(nameOrPath, false);
}

Ref<Component> World::First(const ComponentClass& wanted, std::string_view partOfName) {
  Ref<Component> found;
  for (GameObject* root : Scene().roots) {
    root->Walk(true, [&](GameObject& object) {
      // An object whose name fits but which lacks the component leaves found empty, and the walk
      // goes on.
      return object.Name().Contains(partOfName) && (found = object.Get(wanted));
    });
    if (found) break;
  }
  return found;
}

List<Ref<GameObject>> World::Roots() {
  List<Ref<GameObject>> roots = List<Ref<GameObject>>::New();
  for (GameObject* root : Scene().roots) roots.Add(root);
  return roots;
}

std::int64_t World::ObjectCount() {
  return Scene().objects;
}

// --- Told from outside.

void World::SendMessage(std::string_view object, std::string_view operation, const Value& argument) {
  bool known = false;
  if (Ref<GameObject> found = FindActive(object)) {
    // Walks a copy, since an operation may add or remove components; one destroyed on the way is
    // skipped.
    for (const Ref<Component>& component : std::vector(found->Components())) {
      if (!component) continue;
      component->Guard("message", [&] { known |= component->Class().Call(*component, operation, argument); });
    }
  }
  if (!known) EngineLog(LogLevel::Warning, Str("nobody takes the message ", object, ".", operation));
}

void World::TellAll(const char* hook, const std::function<void(Component&)>& tell) {
  // Gathered in full before the first is told, so hooks may change the scene. What they add isn't
  // told, and what they destroy is passed over.
  std::vector<Ref<Component>> told;
  for (GameObject* root : Scene().roots) {
    root->Walk(false, [&](GameObject& object) {
      told.insert(told.end(), object.m_components.begin(), object.m_components.end());
      return false;
    });
  }
  for (const Ref<Component>& component : told) {
    if (component && component->m_created) component->Guard(hook, [&] { tell(*component); });
  }
}

void World::Pause(bool paused) {
  TellAll("OnPause", [=](Component& component) { component.OnPause(paused); });
}

void World::Quit() {
  Scene().quitting = true;
}

bool World::HasQuit() {
  return Scene().hasQuit;
}
