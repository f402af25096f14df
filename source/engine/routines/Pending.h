#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/base/Report.h"
#include "engine/routines/Routine.h"

namespace Engine {

// A result that is still on its way, from another thread or from the network. Await it in a routine, or say
// what to do with it:
//
//   const HttpResponse answer = co_await Http::Get(address);
//   Http::Get(address)->Then(*this, [this](const HttpResponse& answer) { Show(answer.body); });
template <class T>
class Pending : public Waitable {
 public:
  bool Waiting() const override { return !result_; }
  // Only there once it no longer waits.
  const T& Result() const { return result_.value(); }

  // Calls with the result as soon as it is there, which may be now. With an owner, only if that still lives.
  void Then(std::function<void(const T&)> call) { Add({{}, false, std::move(call)}); }
  void Then(Object& owner, std::function<void(const T&)> call) { Add({owner, true, std::move(call)}); }

  // For whoever makes the result; on the main thread, like all the rest.
  void Finish(T result) {
    result_ = std::move(result);
    for (const Handler& handler : std::exchange(handlers_, {})) Call(handler);
  }

 private:
  struct Handler {
    Ref<Object> owner;
    bool owned;
    std::function<void(const T&)> call;
  };

  void Add(Handler handler) {
    if (Waiting()) {
      handlers_.push_back(std::move(handler));
    } else {
      Call(handler);
    }
  }

  void Call(const Handler& handler) const {
    if (handler.owned && !handler.owner) return;
    try {
      handler.call(*result_);
    } catch (...) {
      ReportCaughtException("What was to be done with a result failed");
    }
  }

  std::optional<T> result_;
  std::vector<Handler> handlers_;
};

}  // namespace Engine
