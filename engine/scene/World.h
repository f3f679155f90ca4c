// World: the scene as a whole, and the frame. One frame is: clocks and input; the pointer's events to
// widgets; frame steps; destruction; delayed calls; tasks; layout; late steps; layout of what these have
// filled; drawing; tasks that wait for its end; destruction again. Each hook, task step, call and event is a
// catch boundary of its own.
#pragma once

#include <functional>

#include "engine/scene/Component.h"

// Parts of a frame that other layers of the engine fill, in this order.
enum class Phase { Input, PointerEvents, Layout, Draw };

class World {
 public:
  static void Frame();
  static void On(Phase phase, std::function<void()> run);  // for good

  // In the whole scene, active objects only; a path "A/B/C" may start at any object named A.
  static Ref<GameObject> FindActive(std::string_view nameOrPath);
  static Ref<GameObject> FindAny(std::string_view nameOrPath);  // hidden ones included
  // The first T whose object's name contains the text.
  template <class T>
  static Ref<T> First(std::string_view partOfName = "") {
    return Cast<T>(First(ClassOf<T>(), partOfName));
  }
  static List<Ref<GameObject>> Roots();
  static std::int64_t ObjectCount();  // not yet destroyed

  // Calls an operation by name on the components of the first active object of that name.
  static void SendMessage(std::string_view object, std::string_view operation, const Value& argument = {});

  static void Pause(bool paused);  // tells every component that has come to life
  static void Quit();              // the quit hooks run at the end of this frame, then the program ends
  static bool HasQuit();

 private:
  static void Start(Component& component);
  static void EndDestroyed();
  static void TellAll(const char* hook, const std::function<void(Component&)>& tell);
  static Ref<Component> First(const ComponentClass& wanted, std::string_view partOfName);
};
