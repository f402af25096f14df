/*
 * Moves a component through its life and ties its routines and timed calls to it. The created and
 * enabled flags and the state of the node are combined into isActiveAndEnabled_, and a change of
 * this value triggers OnEnable or OnDisable. Callbacks go through Call, so an exception in one
 * doesn't interrupt the code that changes the state.
 */
#include "engine/scene/Component.h"

#include "engine/base/MustHold.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/World.h"

namespace Engine {

void Component::Call(const char* callbackName, void (Component::*callback)()) {
  try {
    (this->*callback)();
  } catch (...) {
    ReportFailure(callbackName);
  }
}

void Component::ReportFailure(const char* callbackName) const {
  ReportCaughtException(fmt::format("{}.{} of \"{}\" failed", TypeName(), callbackName, node_->Path()));
}

const char* Component::TypeName() const {
  return type_ ? type_->name.c_str() : "Component";
}

void Component::SetEnabled(bool enabled) {
  if (isEnabled_ == enabled) return;
  isEnabled_ = enabled;
  UpdateIsActiveAndEnabled();
  node_->OnTreeChanged();
}

void Component::UpdateIsActiveAndEnabled() {
  const bool isActiveAndEnabled = isCreated_ && isEnabled_ && node_->IsActive() && IsAlive();
  if (isActiveAndEnabled == isActiveAndEnabled_) return;
  // Stored before the callback, so that an OnEnable that calls SetEnabled(false) finds the new
  // state and gets its OnDisable.
  isActiveAndEnabled_ = isActiveAndEnabled;
  if (isActiveAndEnabled) {
    if (!isStarted_) node_->GetWorld().ScheduleOnStart(*this);
    Call("OnEnable", &Component::OnEnable);
  } else {
    Call("OnDisable", &Component::OnDisable);
  }
}

void Component::CallOnCreate() {
  MustHold(!isCreated_);
  // Set before OnCreate, so SetEnabled already takes effect there. A component that disables
  // itself in OnCreate gets no OnEnable below.
  isCreated_ = true;
  Call("OnCreate", &Component::OnCreate);
  UpdateIsActiveAndEnabled();
}

// Calls OnDisable and OnDestroy, but only the first time. The component is deleted afterwards.
void Component::CallDestructionCallbacks() {
  // A component whose OnCreate was never called gets no OnDestroy either.
  if (!std::exchange(isCreated_, false)) return;
  if (std::exchange(isActiveAndEnabled_, false)) Call("OnDisable", &Component::OnDisable);
  Call("OnDestroy", &Component::OnDestroy);
}

void Component::Destroy() {
  if (!IsAlive()) return;
  // Marked first, so that StartRoutine refuses new routines while destructors run in StopRoutines.
  MarkDestroyed();
  StopRoutines();
  if (node_->IsAlive()) node_->GetWorld().DeleteAfterFrame(*this);  // otherwise it is deleted with its node
}

RoutineHandle Component::StartRoutine(Routine routine) {
  // Only the node has to be active; a disabled component can still start routines.
  if (!IsAlive() || !node_->IsActive()) {
    ReportWarning("{} of \"{}\" can't start a routine while inactive", TypeName(), node_->Path());
    return {};
  }
  hasRoutines_ = true;
  return node_->GetWorld().routines.Start(std::move(routine), this);
}

void Component::StopRoutines() {
  // Spares components without routines the search through the whole schedule.
  if (!hasRoutines_) return;
  hasRoutines_ = false;
  node_->GetWorld().routines.StopOwnedBy(*this);
}

Motion Component::After(double seconds, std::function<void()> call) {
  // The motion serves as a timer, and its end makes the call.
  return node_->GetWorld().motions.Add(this, seconds, nullptr).OnEnd(std::move(call));
}

Motion Component::Every(double seconds, std::function<void()> call) {
  return node_->GetWorld().motions.Add(this, seconds, nullptr).Loops(-1).OnLoop(std::move(call));
}

Motion Component::AfterRealTime(double seconds, std::function<void()> call) {
  return After(seconds, std::move(call)).InRealTime();
}

}  // namespace Engine
