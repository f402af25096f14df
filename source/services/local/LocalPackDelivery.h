#pragma once

#include "services/store/PackDelivery.h"

namespace Services {

// Delivers the files in the content's folder "store/<pack>" into the data folder, as quickly or as badly as
// the settings say.
class LocalPackDelivery : public PackDelivery, public Engine::Object {
 public:
  Answer<PackStates> RequestStates(const std::vector<std::string>& packs) override;
  void Download(const std::vector<std::string>& packs, Listener listener) override;
  Answer<bool> RequestToUseMobileData() override;
  std::optional<std::filesystem::path> FolderOf(const std::string& pack) const override;

 private:
  bool mayUseMobileData_ = false;
};

}  // namespace Services
