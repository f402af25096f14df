#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/base/Report.h"
#include "engine/routines/Routine.h"

namespace Engine {

// A result that will arrive later, from another thread or from the network. Wait for it in a routine (a
// coroutine), or pass a callback:
//
//   const HttpResponse answer = co_await Http::Get(address);
//   Http::Get(address)->Then(*this, [this](const HttpResponse& answer) { Show(answer.body); });
template <class T>
class Pending : public Waitable {
 public:
  bool Waiting() const override { return !result_; }
  // Call this only when Waiting() returns false.
  const T& Result() const { return result_.value(); }

  // Calls `callback` with the result when it arrives, or immediately if it is already there. If an owner is
  // given and has been destroyed by then, nothing is called.
  void Then(std::function<void(const T&)> callback) { Add({{}, false, std::move(callback)}); }
  void Then(Object& owner, std::function<void(const T&)> callback) {
    Add({owner, true, std::move(callback)});
  }

  // Sets the result and calls the callbacks. Like the other functions, it must be called on the main thread.
  void Finish(T result) {
    result_ = std::move(result);
    for (const Handler& handler : std::exchange(handlers_, {})) CallHandler(handler);
  }

 private:
  struct Handler;

  void Add(Handler handler) {
    if (Waiting()) {
      handlers_.push_back(std::move(handler));
    } else {
      CallHandler(handler);
    }
  }

  void CallHandler(const Handler& handler) const {
    if (handler.hasOwner && !handler.owner) return;
    try {
      handler.callback(*result_);
    } catch (...) {
      ReportCaughtException("The callback for a result failed");
    }
  }

  struct Handler {
    Ref<Object> owner;
    bool hasOwner;
    std::function<void(const T&)> callback;
  };

  std::optional<T> result_;
  std::vector<Handler> handlers_;
};

}  // namespace Engine
