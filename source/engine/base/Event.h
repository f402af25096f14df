#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Object.h"
#include "engine/base/Report.h"

namespace Engine {

// Keeps an event handler subscribed until this object is destroyed or End is called.
class Subscription {
 public:
  Subscription() = default;
  explicit Subscription(std::shared_ptr<bool> active) : active_(std::move(active)) {}
  Subscription(Subscription&&) = default;
  Subscription& operator=(Subscription&& other) noexcept {
    End();
    active_ = std::move(other.active_);
    return *this;
  }
  ~Subscription() { End(); }

  void End() {
    if (active_) *active_ = false;
    active_.reset();
  }

 private:
  std::shared_ptr<bool> active_;
};

// A list of handlers, which Raise calls in the order of their subscription. If a handler throws an exception,
// this is reported, and the next handler is called. A handler is skipped if its subscription or its owner has
// ended meanwhile. Handlers that are added during a call of Raise are first called the next time.
template <class... Args>
class Event {
 public:
  using Handler = std::function<void(Args...)>;

  Event() = default;
  Event(Event&&) = default;
  Event& operator=(Event&&) = default;

  // The handler stays subscribed until its owner is destroyed.
  void Subscribe(Object& owner, Handler handler) {
    Add({Ref<Object>(owner), true, nullptr, std::move(handler)});
  }
  template <class Owner>
  void Subscribe(Owner& owner, void (Owner::*method)(Args...)) {
    Subscribe(static_cast<Object&>(owner), [&owner, method](Args... args) { (owner.*method)(args...); });
  }

  // The handler stays subscribed as long as the caller keeps the returned Subscription.
  [[nodiscard]] Subscription Subscribe(Handler handler) {
    auto active = std::make_shared<bool>(true);
    Add({{}, false, active, std::move(handler)});
    return Subscription(active);
  }

  void Raise(Args... args) const {
    if (!subscribers_) return;
    const auto subscribers = subscribers_;  // keeps the handlers even if one of them destroys this event
    const size_t countBeforeHandlersSubscribeMore = subscribers->list.size();
    ++subscribers->activeRaises;
    for (size_t i = 0; i < countBeforeHandlersSubscribeMore; ++i) {
      const auto subscriber = subscribers->list[i];
      if (!subscriber->IsActive()) continue;
      try {
        subscriber->handler(args...);
      } catch (...) {
        ReportCaughtException("An event handler failed");
      }
    }
    if (--subscribers->activeRaises == 0) subscribers->RemoveUnsubscribedHandlers();
  }

  bool HasSubscribers() const {
    return subscribers_ && std::any_of(subscribers_->list.begin(), subscribers_->list.end(),
                                       [](const auto& subscriber) { return subscriber->IsActive(); });
  }

  void Clear() { subscribers_.reset(); }

 private:
  struct Subscriber {
    Ref<Object> owner;
    bool hasOwner;
    std::shared_ptr<bool> active;
    Handler handler;

    bool IsActive() const { return hasOwner ? static_cast<bool>(owner) : *active; }
  };
  struct SubscriberList {
    std::vector<std::shared_ptr<Subscriber>> list;
    int activeRaises = 0;

    // Removes the handlers whose subscription has ended. They are destroyed only after `list` has been
    // updated, because objects that a handler owns may subscribe again in their destructors.
    void RemoveUnsubscribedHandlers() {
      std::vector<std::shared_ptr<Subscriber>> ended;
      std::erase_if(list, [&](const auto& subscriber) {
        if (!subscriber->IsActive()) ended.push_back(subscriber);
        return !subscriber->IsActive();
      });
    }
  };

  void Add(Subscriber subscriber) {
    if (!subscribers_) subscribers_ = std::make_shared<SubscriberList>();
    if (subscribers_->activeRaises == 0) subscribers_->RemoveUnsubscribedHandlers();
    subscribers_->list.push_back(std::make_shared<Subscriber>(std::move(subscriber)));
  }

  std::shared_ptr<SubscriberList> subscribers_;
};

}  // namespace Engine
