// Component: what an object can do. A class overrides the hooks that it needs; only those are called.
//
//   class Spinner : public Component {
//    public:
//     float speed = 90;                                    // a field that object trees can set
//     void OnFrame() override { Owner()->Turn(speed * Clock::Delta()); }
//   };
//   COMPONENT(Spinner).Field("speed", &Spinner::speed);    // in the .cpp: known by name, with its fields
//
// A component hosts tasks and delayed calls. Tasks end when its object is destroyed or hidden, calls when it
// is destroyed; both go on while the component is merely disabled.
//
// Hooks run parents first, in the order added. Where several components come to life at once, all have had
// OnCreated before the first OnEnabled. In OnDisabled and OnDestroyed the own object can still be used, even
// if it has been destroyed.
#pragma once

#include <memory>

#include "engine/scene/ComponentClass.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Task.h"

class HostedWork;

class Component : public Shared {
 public:
  ~Component() override;

  Ref<GameObject> Owner() const { return Ref<GameObject>(m_owner); }  // reads as none once it is destroyed
  const ComponentClass& Class() const { return *m_class; }

  bool IsEnabled() const { return m_enabled; }
  void SetEnabled(bool enabled);
  bool IsRunning() const { return m_running; }  // enabled, on an object that is active in the hierarchy
  void Remove();                                // effective at once

  // --- Hooks.
  virtual void OnCreated() {}    // once, when first active: inside Add, Instantiate or SetActive
  virtual void OnEnabled() {}    // each time that it begins to run
  virtual void OnDisabled() {}   // each time that it ceases to
  virtual void OnStart() {}      // once, before its first frame step
  virtual void OnFrame() {}      // each frame while it runs
  virtual void OnLateFrame() {}  // after all frame steps, delayed calls and tasks
  virtual void OnDestroyed() {}
  virtual void OnPause(bool /*paused*/) {}  // the application went away, or came back
  virtual void OnQuit() {}
  virtual void OnFieldsSet() {}  // after a file or a copy has set its fields

  // Runs one call into it as a catch boundary of its own; an error is logged with the hook's name.
  bool Guard(const char* hook, const std::function<void()>& call);

  // --- What the pointer does to its object, when that has an enabled 2D collider and is on top, or a 3D one
  // and no widget is before it; then without hovering. Sent to every component on the object in the order
  // added, disabled ones included.
  virtual void OnPress(bool /*down*/) {}
  virtual void OnClick() {}
  virtual void OnDoubleClick() {}
  virtual void OnHover(bool /*over*/) {}
  virtual void OnDrag(Vec2 /*pixels*/) {}  // since the last one
  virtual void OnDragEnd() {}
  virtual bool TakesDrags() const { return false; }  // else they move the list in which the object lies

  // --- Tasks. The first step runs inside the call. Throws while its object is inactive.
  int StartTask(const TaskMaker& task);
  void StopTask(int task);  // an unknown one is harmless; a running one finishes its step
  void StopAllTasks();

  // --- Delayed calls in game time. Two starts run twice; 0 seconds is the next frame.
  void After(double seconds, Callback<> call);
  // All that fall due within one frame run, so that short intervals keep their rate.
  void Every(double first, double interval, Callback<> call);
  void CancelCalls();
  void CancelCalls(const Callback<>& call);

 protected:
  Component();
  // Lets go of everything that may lead back here, so that no cycle is left: callbacks, objects, other
  // components. Runs when the component is destroyed, after OnDestroyed. Registered fields are dropped
  // without it.
  virtual void DropReferences() {}

 private:
  friend class GameObject;
  friend class ComponentClass;
  friend class World;
  friend class HostedWork;
  friend class TreeCopy;

  bool IsInActiveScene() const;
  void BringToLife();    // OnCreated, once
  void UpdateRunning();  // OnEnabled or OnDisabled, when what they depend on has changed
  void RunLastHooks();
  void LetGo();
  HostedWork& MyWork();

  GameObject* m_owner = nullptr;
  const ComponentClass* m_class = nullptr;
  std::unique_ptr<HostedWork> m_work;  // tasks and delayed calls, from the first one on
  bool m_enabled = true;
  bool m_created = false;
  bool m_started = false;
  bool m_running = false;
  bool m_stepped = false;  // in the list of frame steps
  bool m_steppedLate = false;
};

#include "engine/scene/ComponentFields.h"
