// Scenes: what is loaded below the scene root, known by name and by number. A replacing load destroys all but
// what was kept with KeepOverScenes, and has run the created hooks of the new scene before it is done. What
// was kept and then placed below something of the scene belongs to the scene, and goes with it. There is no
// failure report: a scene without content is empty, with a line in the log.
#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Text.h"

class SceneLoad : public Shared {
 public:
  bool IsDone() const { return m_done; }

 private:
  friend class Scenes;
  Text m_name;
  bool m_replaces = true;
  bool m_done = false;
};

class Scenes {
 public:
  static void Load(const Text& name);  // now
  static Ref<SceneLoad> LoadAsync(const Text& name);
  static Ref<SceneLoad> LoadAsync(int index);
  static Ref<SceneLoad> AddAsync(const Text& name);  // beside what is there
  static Text LoadedName();
  static int LoadedIndex();
  static bool IsLoading();

  // What the scenes hold; the assets layer knows.
  struct Source {
    virtual ~Source() = default;
    virtual bool Build(const Text& name) = 0;  // its objects, at the scene root; false when there is none
    virtual int IndexOf(const Text& name) = 0;
    virtual Text NameOf(int index) = 0;
  };
  static void SetSource(Source& source);

 private:
  friend class World;
  static Ref<SceneLoad> Begin(const Text& name, bool replaces);
  static void FinishLoads();  // once a frame
};
