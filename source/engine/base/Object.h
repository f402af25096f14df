#pragma once

#include <memory>
#include <stdexcept>
#include <utility>

namespace Engine {

// Base class of objects that can be destroyed while others still refer to them, such as scene nodes and
// components. Others refer to them with a Ref.
class Object {
 public:
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;

  // Returns false as soon as the object has been destroyed. The memory of nodes and components stays valid
  // until the end of the frame.
  bool IsAlive() const { return alive_; }

 protected:
  Object() = default;
  virtual ~Object();

  void MarkDestroyed();

 private:
  template <class T>
  friend class Ref;

  // Tells each Ref whether the object is still alive. The tag is deleted when neither the object nor a Ref
  // needs it. The counter has no lock, because the game logic runs on one thread.
  struct LifeTag {
    int references = 0;
    bool alive = true;
  };

  LifeTag* Tag() const;

  mutable LifeTag* tag_ = nullptr;
  bool alive_ = true;
};

// A reference to an Object that becomes null when the object is destroyed. Use it instead of a plain pointer
// if the reference is kept for longer than one frame.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) : target_(target) {
    if (target) AddReference(static_cast<const Object*>(target)->Tag());
  }
  Ref(T& target) : Ref(&target) {}
  Ref(const Ref& other) : target_(other.target_) { AddReference(other.tag_); }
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
    if (!*this) throw std::logic_error("A Ref was used that is null or whose target has been destroyed");
    return *target_;
  }

  friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
  friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }

 private:
  void AddReference(Object::LifeTag* tag) {
    tag_ = tag;
    if (tag_) ++tag_->references;
  }
  void Release() {
    if (tag_ && --tag_->references == 0) delete tag_;
  }

  T* target_ = nullptr;
  Object::LifeTag* tag_ = nullptr;
};

}  // namespace Engine
