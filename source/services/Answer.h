#pragma once

#include <memory>
#include <string>

#include "engine/routines/Pending.h"

namespace Services {

// The future result of a request to a service. Code that can't continue without the result should wait for a
// limited time:
//
//   const FutureAnswer<Outcome> fetched = Shared<RemoteConfig>().FetchAndActivate();
//   co_await WaitAtMost(5, fetched);
//   if (fetched->Waiting()) ...  // no result within 5 seconds
template <class T>
using FutureAnswer = std::shared_ptr<Engine::Pending<T>>;

// Returns an answer that has no value until the caller passes one to its function Finish.
template <class T>
FutureAnswer<T> MakeUnfinishedAnswer() {
  return std::make_shared<Engine::Pending<T>>();
}

template <class T>
FutureAnswer<T> MakeFinishedAnswer(T value) {
  const FutureAnswer<T> answer = MakeUnfinishedAnswer<T>();
  answer->Finish(std::move(value));
  return answer;
}

// Waits until the Waitable has finished, but at most for this number of seconds of real time.
Engine::Routine WaitAtMost(double seconds, std::shared_ptr<Engine::Waitable> awaited);

// The result of a request that returns no value: success, or an error message.
struct Outcome {
  // The value of `error` if the request was cancelled.
  static constexpr char kCancelled[] = "Cancelled";

  std::string error;

  bool Succeeded() const { return error.empty(); }
  bool WasCancelled() const { return error == kCancelled; }
};

// The result of a request that returns a value. After an error, the value is the default one.
template <class T>
struct Result : Outcome {
  T value{};
};

}  // namespace Services
