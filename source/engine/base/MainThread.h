#pragma once

#include <functional>

namespace Engine {

// The way back from other threads: a call posted here runs on the main thread, at the start of the next
// frame.
class MainThread {
 public:
  // Safe on any thread.
  static void Post(std::function<void()> call);
  static bool IsCurrent();
  // Sleeps until a call has been posted, or that long at most.
  static void AwaitPost(double seconds);

 private:
  friend class World;

  // From now on this thread is the main one, until the world ends. Calls posted without a world are dropped.
  static void Begin();
  static void End();
  static void RunPosted();
};

}  // namespace Engine
