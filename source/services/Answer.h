#pragma once

#include <memory>
#include <string>

#include "engine/routines/Pending.h"

namespace Services {

// What a service will say, at once or later. Whoever can't go on without it waits with a limit:
//
//   const auto fetched = Shared<RemoteConfig>().FetchAndActivate();
//   co_await AtMost(5, fetched);
//   if (fetched->Waiting()) ...
template <class T>
using Answer = std::shared_ptr<Engine::Pending<T>>;

template <class T>
Answer<T> Unanswered() {
  return std::make_shared<Engine::Pending<T>>();
}

template <class T>
Answer<T> Answered(T value) {
  const Answer<T> answer = Unanswered<T>();
  answer->Finish(std::move(value));
  return answer;
}

// Waits for it, but no longer than that many seconds of real time.
Engine::Routine AtMost(double seconds, std::shared_ptr<Engine::Waitable> awaited);

// Whether something could be done, and why not.
struct Outcome {
  // The error of what a service has given up rather than failed at.
  static constexpr char kCancelled[] = "Cancelled";

  std::string error;

  bool Succeeded() const { return error.empty(); }
  bool WasCancelled() const { return error == kCancelled; }
};

// The same with what was asked for.
template <class T>
struct Result : Outcome {
  T value{};
};

}  // namespace Services
