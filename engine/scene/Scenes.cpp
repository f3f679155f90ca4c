/*
 * Replaces or extends the scene's objects with what a source builds by name. Load works at once;
 * the asynchronous calls only queue a request, which FinishLoads carries out later in the order
 * asked. The loaded name follows replacing loads only, not added scenes.
 */
#include "engine/scene/Scenes.h"

#include "engine/scene/World.h"

namespace {

struct State {
  Scenes::Source* source = nullptr;
  Text loaded = "";
  std::vector<Ref<SceneLoad>> pending;
};

State& Now() {
  static auto* state = new State();
  return *state;
}

void DestroyAllButKept() {
  for (const Ref<GameObject>& root : World::Roots()) {
    if (!root->IsKeptOverScenes()) Destroy(root);
  }
}

void Build(const Text& name) {
  bool built = false;
  // No source, an error and a refusal all end in the same warning.
  Guarded("a scene's objects", [&] { built = Now().source && Now().source->Build(name); });
  if (!built) EngineLog(LogLevel::Warning, Str("the scene \"", name, "\" has no content"));
}

}  // namespace

void Scenes::SetSource(Source& source) {
  Now().source = &source;
}

void Scenes::Load(const Text& name) {
  DestroyAllButKept();
  // Set before building, so that code run by the build reads the new name.
  Now().loaded = name;
  Build(name);
}

Ref<SceneLoad> Scenes::Begin(const Text& name, bool replaces) {
  Ref<SceneLoad> load = New<SceneLoad>();
  load->m_name = name;
  load->m_replaces = replaces;
  Now().pending.push_back(load);
  return load;
}

Ref<SceneLoad> Scenes::LoadAsync(const Text& name) {
  return Begin(name, true);
}

Ref<SceneLoad> Scenes::LoadAsync(int index) {
  return Begin(Now().source ? Now().source->NameOf(index) : Text(""), true);
}

Ref<SceneLoad> Scenes::AddAsync(const Text& name) {
  return Begin(name, false);
}

void Scenes::FinishLoads() {
  std::size_t count = Now().pending.size();  // what the new scenes ask for waits for the next frame
  for (std::size_t i = 0; i < count; ++i) {
    // Looked up anew each time, as a build may queue more loads and move the vector's elements.
    Ref<SceneLoad> load = Now().pending[i];
    load->m_replaces ? Load(load->m_name) : Build(load->m_name);
    // Done even when nothing was built, so that nobody waits forever.
    load->m_done = true;
  }
  Now().pending.erase(Now().pending.begin(), Now().pending.begin() + count);
}

Text Scenes::LoadedName() {
  return Now().loaded;
}

int Scenes::LoadedIndex() {
  return Now().source ? Now().source->IndexOf(Now().loaded) : -1;
}

bool Scenes::IsLoading() {
  return !Now().pending.empty();
}
