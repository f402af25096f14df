#include "engine/base/Object.h"

namespace Engine {

Object::~Object() {
  MarkDestroyed();
  if (status_ && --status_->references == 0) delete status_;
}

void Object::MarkDestroyed() {
  alive_ = false;
  if (status_) status_->alive = false;
}

// The counter starts at 1 for the object itself, so that the status isn't deleted before the object.
Object::LifetimeStatus* Object::GetLifetimeStatus() const {
  if (!status_) status_ = new LifetimeStatus{1, alive_};
  return status_;
}

}  // namespace Engine
