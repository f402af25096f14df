#pragma once

#include <functional>
#include <typeinfo>

#include "engine/base/Event.h"
#include "engine/base/Fields.h"
#include "engine/routines/Routine.h"

namespace Engine {

class Node;
class Motion;
struct ComponentType;

// A piece of behaviour on a scene node. Override the callbacks that are needed; they come in this order:
//
//   OnCreate     inside the call that makes it, when the whole copied tree exists
//   OnEnable     whenever it comes to be active and enabled; OnDisable when it no longer is
//   OnStart      once, before its first frame, only while active; parents before children
//   OnFrame      every frame; OnAnimate after its motions and routines, when clips move what they animate;
//                OnLateFrame after all that
//   OnDestroy    always, also when its scene is unloaded
//
// What a component starts here (routines, delayed calls, motions, subscriptions) ends with it.
class Component : public Object {
 public:
  FIELDS()
  METHODS()

  Node& Self() const { return *node_; }

  bool IsEnabled() const { return enabled_; }
  void SetEnabled(bool enabled);
  bool IsActiveAndEnabled() const { return running_; }

  // Ends this component alone; its node stays.
  void Destroy();

  // Runs the routine's first step at once. It also ends when the node is deactivated.
  RoutineHandle StartRoutine(Routine routine);
  void StopRoutines();

  // Calls back once after that many seconds of game time, or again and again.
  Motion After(double seconds, std::function<void()> call);
  Motion Every(double seconds, std::function<void()> call);
  // The same in real time, for what goes on while the game stands still.
  Motion AfterRealTime(double seconds, std::function<void()> call);

  // The name it was registered under; "Component" when made by code alone.
  const char* TypeName() const;
  const ComponentType* Type() const { return type_; }

 protected:
  // A component that needs a certain kind of node is never put on another.
  virtual bool FitsOn(const Node&) const { return true; }

  virtual void OnCreate() {}
  virtual void OnStart() {}
  virtual void OnEnable() {}
  virtual void OnDisable() {}
  // Not overridden, these take the component off the list of those called each frame.
  virtual void OnFrame() { wantsFrame_ = false; }
  virtual void OnAnimate() { wantsAnimate_ = false; }
  virtual void OnLateFrame() { wantsLateFrame_ = false; }
  virtual void OnDestroy() {}

  // An exception in a callback ends that callback alone; the game goes on.
  void Call(const char* name, void (Component::*callback)());
  // For a catch block that does the same.
  void ReportFailure(const char* callback) const;

 private:
  friend class Node;
  friend class World;
  friend class TemplateCopier;

  void UpdateRunning();
  void Create();
  void End();

  Node* node_ = nullptr;
  const ComponentType* type_ = nullptr;
  bool enabled_ = true, created_ = false, started_ = false, running_ = false;
  bool wantsFrame_ = true, wantsAnimate_ = true, wantsLateFrame_ = true, hasRoutines_ = false;
};

}  // namespace Engine
