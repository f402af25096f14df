#pragma once

#include <functional>

namespace Engine {

// Runs functions on the main thread. Other threads post a function here, and it is called at the start of the
// next frame.
class MainThread {
 public:
  // Can be called on any thread.
  static void Post(std::function<void()> call);
  static bool IsCurrent();
  // Blocks until a function has been posted, but not longer than `maximumSeconds`.
  static void WaitForPostedFunction(double maximumSeconds);

 private:
  friend class World;

  // The thread that calls UseCurrentThread is the main thread until StopAcceptingFunctions is called.
  // Functions that are posted while there is no main thread are dropped.
  static void UseCurrentThread();
  static void StopAcceptingFunctions();
  static void RunPostedFunctions();
};

}  // namespace Engine
