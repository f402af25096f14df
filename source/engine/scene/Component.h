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

// A behaviour of a scene node. Override the callbacks that you need. They are called in this order:
//
//   OnCreate     while the component is created; in a copy of a template, when the whole copy exists
//   OnEnable     whenever the component becomes enabled on an active node; OnDisable when this ends
//   OnStart      once, before the first OnFrame; in a copy of a template, parents before their children
//   OnFrame      in every frame in which the component is enabled and active
//   OnAnimate    in every frame after all motions and routines; animation clips are applied here
//   OnLateFrame  in every frame after OnAnimate of all components
//   OnDestroy    before the component is deleted, also when its scene is unloaded
//
// Routines, delayed calls, motions and subscriptions that a component starts end with the component.
class Component : public Object {
 public:
  FIELDS()
  METHODS()

  Node& Self() const { return *node_; }

  bool IsEnabled() const { return isEnabled_; }
  void SetEnabled(bool enabled);
  bool IsActiveAndEnabled() const { return isActiveAndEnabled_; }

  // Destroys this component, but not its node.
  void Destroy();

  // Starts a routine, which runs immediately until it has to wait. It ends when the component is destroyed or
  // its node is deactivated.
  RoutineHandle StartRoutine(Routine routine);
  void StopRoutines();

  // `After` calls a function once after some seconds of game time. `Every` calls it repeatedly at this
  // interval.
  Motion After(double seconds, std::function<void()> call);
  Motion Every(double seconds, std::function<void()> call);
  // Like After, but in real time, which continues while the game is paused.
  Motion AfterRealTime(double seconds, std::function<void()> call);

  // Returns the name under which the class is registered, or "Component" if the component was not created by
  // a template.
  const char* TypeName() const;
  const ComponentType* Type() const { return type_; }

 protected:
  // Returns whether the component can be added to this node. Override it if the component needs a certain
  // type of node.
  virtual bool CanBeAddedTo(const Node&) const { return true; }

  virtual void OnCreate() {}
  virtual void OnStart() {}
  virtual void OnEnable() {}
  virtual void OnDisable() {}
  // These callbacks are called in every frame if a class overrides them. The default versions have no effect
  // but to stop further calls for this component.
  virtual void OnFrame() { wantsFrame_ = false; }
  virtual void OnAnimate() { wantsAnimate_ = false; }
  virtual void OnLateFrame() { wantsLateFrame_ = false; }
  virtual void OnDestroy() {}

  // Calls a callback. If it throws an exception, this is reported, and the game continues.
  void Call(const char* callbackName, void (Component::*callback)());
  // Reports the exception of a callback that was called without Call. Use it in a catch block.
  void ReportFailure(const char* callbackName) const;

 private:
  friend class Node;
  friend class World;
  friend class TemplateCopier;

  void UpdateIsActiveAndEnabled();
  void CallOnCreate();
  void CallDestructionCallbacks();

  Node* node_ = nullptr;
  const ComponentType* type_ = nullptr;
  bool isEnabled_ = true, isCreated_ = false, isStarted_ = false, isActiveAndEnabled_ = false;
  bool wantsFrame_ = true, wantsAnimate_ = true, wantsLateFrame_ = true, hasRoutines_ = false;
};

}  // namespace Engine
