#include "engine/base/Object.h"

namespace Engine {

Object::~Object() {
  MarkDestroyed();
  if (tag_ && --tag_->references == 0) delete tag_;
}

void Object::MarkDestroyed() {
  alive_ = false;
  if (tag_) tag_->alive = false;
}

// The counter starts at 1 for the object itself, so that the tag isn't deleted before the object.
Object::LifeTag* Object::Tag() const {
  if (!tag_) tag_ = new LifeTag{1, alive_};
  return tag_;
}

}  // namespace Engine
