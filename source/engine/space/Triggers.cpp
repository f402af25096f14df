/*
 * Compares the colliders inside each trigger with those of the last frame. The lists are collected
 * first; then each trigger raises its exit events before its enter events. Handlers can disable or
 * move colliders in between, so the state is checked again before each event.
 */
#include "engine/space/Triggers.h"

namespace Engine {
namespace {

bool IsAliveAndEnabled(const Collider* collider) {
  return collider && collider->IsAlive() && collider->IsActiveAndEnabled();
}

// A sphere can be a trigger and a visitor at once, but never sets off itself. A null, dead or
// disabled visitor counts as outside.
bool IsInside(const SphereCollider* visitor, const Collider& trigger) {
  return visitor != &trigger && IsAliveAndEnabled(visitor) && trigger.Touches(visitor->WorldSphere());
}

}  // namespace

void Triggers::BeforeComponentUpdates() {
  CollectColliders();
  for (Collider* trigger : triggers_) {
    RaiseExitEvents(*trigger);
    RaiseEnterEvents(*trigger);
  }
}

void Triggers::CollectColliders() {
  triggers_.clear();
  visitors_.clear();
  for (Collider* collider : Collider::Running()) {
    if (collider->isTrigger) triggers_.push_back(collider);
    const Collider& any = *collider;
    auto* sphere = typeid(any) == typeid(SphereCollider) ? static_cast<SphereCollider*>(collider) : nullptr;
    if (sphere && sphere->setsOffTriggers) visitors_.push_back(sphere);
  }
}

void Triggers::RaiseExitEvents(Collider& trigger) {
  auto& collidersInside = trigger.inside_;
  const auto hasHandlerDisabledTrigger = [&] { return !IsAliveAndEnabled(&trigger); };
  for (size_t i = 0; i < collidersInside.size() && !hasHandlerDisabledTrigger();) {
    // The cast relies on RaiseEnterEvents, which adds only SphereColliders.
    auto* visitor = static_cast<SphereCollider*>(collidersInside[i].Get());
    if (IsInside(visitor, trigger)) {
      ++i;
      continue;
    }
    // Removed before the handler runs, so that it sees the updated list. The index stays, because
    // the next element moves into this place.
    collidersInside.erase(collidersInside.begin() + static_cast<ptrdiff_t>(i));
    trigger.onExit.Raise(visitor);
  }
}

void Triggers::RaiseEnterEvents(Collider& trigger) {
  for (SphereCollider* visitor : visitors_) {
    if (!IsAliveAndEnabled(&trigger) || !IsInside(visitor, trigger)) continue;
    // A visitor that was already inside doesn't enter again.
    if (std::ranges::find(trigger.inside_, visitor, &Ref<Collider>::Get) != trigger.inside_.end()) continue;
    trigger.inside_.emplace_back(visitor);
    trigger.onEnter.Raise(visitor);
  }
}

}  // namespace Engine
