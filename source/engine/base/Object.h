#pragma once

#include <memory>
#include <stdexcept>
#include <utility>

namespace Engine {

// Base of everything that others may refer to and that can end before them: scene nodes and components.
class Object {
 public:
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;

  // False from the moment of being destroyed, though the memory stays valid until the frame ends.
  bool IsAlive() const { return alive_; }

 protected:
  Object() = default;
  virtual ~Object();

  void MarkDestroyed();

 private:
  template <class T>
  friend class Ref;

  // Outlives the object for as long as a Ref looks at it. Counted without locks: game logic is one thread.
  struct LifeTag {
    int refs = 0;
    bool alive = true;
  };

  LifeTag* Tag() const;

  mutable LifeTag* tag_ = nullptr;
  bool alive_ = true;
};

// A reference that reads as none once its target is destroyed. The only way to keep an object across frames.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) : target_(target) {
    if (target) Hold(static_cast<const Object*>(target)->Tag());
  }
  Ref(T& target) : Ref(&target) {}
  Ref(const Ref& other) : target_(other.target_) { Hold(other.tag_); }
  Ref(Ref&& other) noexcept
      : target_(std::exchange(other.target_, nullptr)), tag_(std::exchange(other.tag_, nullptr)) {}
  template <class Derived>
    requires(!std::is_same_v<Derived, T> && std::is_convertible_v<Derived*, T*>)
  Ref(const Ref<Derived>& other) : Ref(static_cast<T*>(other.Get())) {}
  ~Ref() { Release(); }

  Ref& operator=(Ref other) noexcept {
    std::swap(target_, other.target_);
    std::swap(tag_, other.tag_);
    return *this;
  }

  T* Get() const { return tag_ && tag_->alive ? target_ : nullptr; }
  explicit operator bool() const { return tag_ && tag_->alive; }
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (!*this) throw std::logic_error("A reference was used whose target is missing or destroyed");
    return *target_;
  }

  friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
  friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }

 private:
  void Hold(Object::LifeTag* tag) {
    tag_ = tag;
    if (tag_) ++tag_->refs;
  }
  void Release() {
    if (tag_ && --tag_->refs == 0) delete tag_;
  }

  T* target_ = nullptr;
  Object::LifeTag* tag_ = nullptr;
};

}  // namespace Engine
