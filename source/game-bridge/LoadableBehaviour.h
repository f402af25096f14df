#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace Vantorel::DataLoading {

// Something that the launch loads and waits for. It waits for nothing but Completed, so every loader must get
// there, whatever goes wrong.
class LoadableBehaviour : public Engine::Component {
 public:
  // Returns at once; the work may take many frames.
  virtual void Load() = 0;
  virtual void Cancel() {}

  // Runs the loaders side by side until all have completed, or are gone.
  static Engine::Routine ProcessLoading(std::vector<Engine::Ref<LoadableBehaviour>> loaders);

  bool Loading = false, Completed = false, Failed = false;
  std::string FailReason;
  std::string CurrentLoadingState = "Loading";
  float Progress = 0;

 protected:
  void SetLoadingStarted();
  void SetLoadingCompleted();

  // Spare: nothing calls these at present.
  void SetLoadingCancelled();
};

}  // namespace Vantorel::DataLoading
