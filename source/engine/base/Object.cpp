#include "engine/base/Object.h"

namespace Engine {

Object::~Object() {
  MarkDestroyed();
  if (tag_ && --tag_->refs == 0) delete tag_;
}

void Object::MarkDestroyed() {
  alive_ = false;
  if (tag_) tag_->alive = false;
}

// The object holds one count of its own, so the tag lives at least as long as the object.
Object::LifeTag* Object::Tag() const {
  if (!tag_) tag_ = new LifeTag{1, alive_};
  return tag_;
}

}  // namespace Engine
