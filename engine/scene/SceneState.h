// What the scene layer keeps from frame to frame. Only its own .cpp files include this.
#pragma once

#include <functional>
#include <map>
#include <vector>

#include "engine/scene/Component.h"

// The components that one kind of step visits, in the order in which they began to run.
class StepList {
 public:
  // The step answers whether the component stays in the list. Those that are added meanwhile wait for the
  // next frame.
  void Add(Component& component) { m_components.push_back(&component); }
  void Step(const std::function<bool(Component&)>& step);
  void ForgetDestroyed();

 private:
  std::vector<Ref<Component>> m_components;
};

struct SceneState {
  ObjectList roots;
  std::int64_t objects = 0;
  StepList frameSteps, lateSteps;
  std::vector<Ref<Component>> unstarted;  // since the last frame's start: they start before it is drawn
  std::multimap<double, Back<GameObject>> doomed;  // by the game time of their end
  std::vector<Ref<GameObject>> destroyed;          // their last hooks are still to run
  std::vector<Ref<GameObject>> leaving;            // these have run: let go at the end of the frame
  std::vector<Ref<Component>> removed;             // the same for single components
  bool inFrame = false, quitting = false, hasQuit = false;
};

SceneState& Scene();
