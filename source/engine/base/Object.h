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

  // Tells each Ref whether the object is still alive. This status is deleted when the object and all Refs to
  // it are gone. `references` needs no lock, because the game logic runs on one thread.
  struct LifetimeStatus {
    int references = 0;
    bool alive = true;
  };

  LifetimeStatus* GetLifetimeStatus() const;

  mutable LifetimeStatus* status_ = nullptr;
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
    if (target) AddReference(static_cast<const Object*>(target)->GetLifetimeStatus());
  }
  Ref(T& target) : Ref(&target) {}
  Ref(const Ref& other) : target_(other.target_) { AddReference(other.status_); }
  Ref(Ref&& other) noexcept
      : target_(std::exchange(other.target_, nullptr)), status_(std::exchange(other.status_, nullptr)) {}
  template <class Derived>
    requires(!std::is_same_v<Derived, T> && std::is_convertible_v<Derived*, T*>)
  Ref(const Ref<Derived>& other) : Ref(static_cast<T*>(other.Get())) {}
  ~Ref() { Release(); }

  Ref& operator=(Ref other) noexcept {
    std::swap(target_, other.target_);
    std::swap(status_, other.status_);
    return *this;
  }

  T* Get() const { return status_ && status_->alive ? target_ : nullptr; }
  explicit operator bool() const { return status_ && status_->alive; }
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (!*this) throw std::logic_error("A Ref was used that is null or whose target has been destroyed");
    return *target_;
  }

  friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
  friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }

 private:
  void AddReference(Object::LifetimeStatus* status) {
    status_ = status;
    if (status_) ++status_->references;
  }
  void Release() {
    if (status_ && --status_->references == 0) delete status_;
  }

  T* target_ = nullptr;
  Object::LifetimeStatus* status_ = nullptr;
};

}  // namespace Engine
