#pragma once

#include <memory>
#include <string>

#include "engine/routines/Pending.h"

namespace Services {

// The future result of a request to a service. Code that can't continue without the result should wait for a
// limited time:
//
//   const Answer<Outcome> fetched = Shared<RemoteConfig>().FetchAndActivate();
//   co_await WaitAtMost(5, fetched);
//   if (fetched->Waiting()) ...  // no result within 5 seconds
template <class T>
using Answer = std::shared_ptr<Engine::Pending<T>>;

template <class T>
Answer<T> PendingAnswer() {
  return std::make_shared<Engine::Pending<T>>();
}

template <class T>
Answer<T> FinishedAnswer(T value) {
  const Answer<T> answer = PendingAnswer<T>();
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
