#pragma once

#include "services/store/PackDelivery.h"

namespace Services {

// Simulates the download of asset packs: copies the files from the content folder "store/<pack>" to the data
// folder. LocalSettings determines the speed and the errors.
class LocalPackDelivery : public PackDelivery, public Engine::Object {
 public:
  FutureAnswer<PackStates> RequestPackStates(const std::vector<std::string>& packs) override;
  void Download(const std::vector<std::string>& packs, Listener listener) override;
  FutureAnswer<bool> AskToUseMobileData() override;
  std::optional<std::filesystem::path> FolderOf(const std::string& pack) const override;

 private:
  bool mayUseMobileData_ = false;
};

}  // namespace Services
