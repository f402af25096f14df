#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Vantorel::DataLoading {

// Something that the launch loads and waits for. It waits for nothing but Completed, so every loader must get
// there, whatever goes wrong.
class LoadableBehaviour : public Engine::Component {
 public:
  // Returns at once; the work may take many frames.
  virtual void Load() = 0;
  virtual void Cancel() {}
  virtual std::string CurrentLoadingState() const { return "Loading"; }

  bool Loading = false, Completed = false, Failed = false;
  std::string FailReason;
  float Progress = 0;

 protected:
  void SetLoadingStarted() {
    Loading = true;
    Completed = Failed = false;
    FailReason.clear();
  }
  void SetLoadingCompleted() {
    Completed = true;
    Loading = Failed = false;
    FailReason.clear();
    Progress = 1;
  }
};

}  // namespace Vantorel::DataLoading
