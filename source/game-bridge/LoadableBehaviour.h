#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace Vantorel::DataLoading {

// A component that has to load something while the game starts. The start waits for `Completed`, so every
// loader must set it in the end, even after an error.
class LoadableBehaviour : public Engine::Component {
 public:
  // Starts loading and returns immediately. Loading may take many frames.
  virtual void Load() = 0;
  virtual void Cancel() {}

  // Starts all loaders and waits until each one has completed or has been destroyed.
  static Engine::Routine ProcessLoading(std::vector<Engine::Ref<LoadableBehaviour>> loaders);

  bool Loading = false, Completed = false, Failed = false;
  std::string FailReason;
  std::string CurrentLoadingState = "Loading";
  float Progress = 0;

 protected:
  void SetLoadingStarted();
  void SetLoadingCompleted();

  // Spare: not called by the game, but code outside this repository may use this function.
  void SetLoadingCancelled();
};

}  // namespace Vantorel::DataLoading
