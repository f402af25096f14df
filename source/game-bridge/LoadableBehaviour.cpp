/*
 * Starts a group of loaders together, waits for them, and keeps the state flags of a single loader
 * consistent.
 */
#include "game-bridge/LoadableBehaviour.h"

namespace Vantorel::DataLoading {

using namespace Engine;

Routine LoadableBehaviour::ProcessLoading(std::vector<Ref<LoadableBehaviour>> loaders) {
  for (const auto& loader : loaders) {
    if (loader) loader->Load();
  }
  // The loaders run side by side, and destroyed ones count as finished. Failed is not checked
  // here, so a loader that sets only Failed keeps this waiting.
  co_await Until([&] {
    return std::ranges::all_of(loaders, [](const auto& loader) { return !loader || loader->Completed; });
  });
}

void LoadableBehaviour::SetLoadingStarted() {
  Loading = true;
  Completed = Failed = false;
  FailReason.clear();
}

void LoadableBehaviour::SetLoadingCompleted() {
  Completed = true;
  Loading = Failed = false;
  FailReason.clear();
  Progress = 1;
}

void LoadableBehaviour::SetLoadingCancelled() {
  Failed = true;
  Loading = Completed = false;
  FailReason = "Cancelled";
  Progress = 0;
}

}  // namespace Vantorel::DataLoading
