// Listed: a component class that knows all of its components that run now.
//
//   class Camera : public Listed<Camera> { ... };
//   for (const Ref<Camera>& camera : Camera::AllRunning()) ...
#pragma once

#include "engine/scene/Component.h"

template <class T, class Base = Component>
class Listed : public Base {
 public:
  // In the order in which they began to run.
  static std::vector<Ref<T>> AllRunning() {
    std::vector<Ref<T>> all;
    for (Listed* one : Running()) {
      if (!one->IsGone()) all.push_back(static_cast<T*>(one));
    }
    return all;
  }

  void OnEnabled() override {
    Running().push_back(this);
    Base::OnEnabled();
  }
  void OnDisabled() override {
    std::erase(Running(), this);
    Base::OnDisabled();
  }

 private:
  static std::vector<Listed*>& Running() {
    static auto* running = new std::vector<Listed*>();
    return *running;
  }
};
