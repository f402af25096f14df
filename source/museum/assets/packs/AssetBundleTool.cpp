#include "museum/assets/packs/AssetBundleTool.h"

#include "engine/scene/Shared.h"
#include "museum/assets/packs/CDNAssetBundleLoader.h"
#include "museum/assets/packs/PADAssetBundleLoader.h"
#include "utils/WaitForResult.h"

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Utils::WaitForContinue;

namespace {

constexpr double kSecondsForTheStore = 30;

struct Choice {
  std::shared_ptr<IAssetBundleLoader> loader;
};

std::shared_ptr<IAssetBundleLoader> Chosen() {
  if (const auto loader = AssetBundleTool::Loader()) return loader;
  throw std::logic_error("Asset packs were asked for before their source was chosen");
}

void RejectStore(const std::string& pack, bool timeout, PackError error = PackError::NoError) {
  KnownPacks::LogPADStatusEvent(false, pack, timeout, error);
  AssetBundleTool::SwitchToCDN();
}

void JudgeStore(const std::string& pack, uint64_t size, const std::vector<AssetBundleState>& states) {
  const AssetBundleState* first = states.empty() ? nullptr : &states.front();
  ReportInformation(
      "Initial PAD status check size {0}, cnt {1}{2}", size, states.size(),
      first ? fmt::format(" {0} | {1} | {2}", first->name, EnumText(first->status), EnumText(first->error))
            : "");
  if (AssetBundleTool::Loader()) return ReportInformation("returned after timeout");
  if (!first) return RejectStore(pack, false);
  if (first->error != PackError::NoError) return RejectStore(pack, false, first->error);
  ReportInformation("Using Play Asset Delivery :D");
  KnownPacks::LogPADStatusEvent(true, pack, false, PackError::NoError);
  Shared<Choice>().loader = std::make_shared<PADAssetBundleLoader>();
}

// Gives what ends once the store has been judged.
std::shared_ptr<Waitable> AskStore(const std::string& pack) {
  const auto judged = std::make_shared<WaitForContinue>();
  try {
    PADAssetBundleLoader().GetAssetPackStateAsync({pack}, [pack, judged](uint64_t size, const auto& states) {
      judged->Continue();
      JudgeStore(pack, size, states);
    });
  } catch (...) {
    ReportCaughtException("The store could not be asked for asset packs");
    judged->Continue();
    RejectStore(pack, false);
  }
  return judged;
}

}  // namespace

Routine AssetBundleTool::SetLoader(std::string ondemandBundle) {
  ReportInformation("Initial PAD check with {}", ondemandBundle);
  const auto judged = AskStore(ondemandBundle);
  co_await Services::WaitAtMost(kSecondsForTheStore, judged);
  if (judged->Waiting()) RejectStore(ondemandBundle, true);
}

void AssetBundleTool::SwitchToCDN() {
  ReportInformation("Moving to firebase");
  LogCDNSwitchEvent();
  Shared<Choice>().loader = std::make_shared<CDNAssetBundleLoader>();
}

bool AssetBundleTool::IsUsingCDN() {
  return dynamic_cast<CDNAssetBundleLoader*>(Loader().get()) != nullptr;
}

std::shared_ptr<IAssetBundleLoader> AssetBundleTool::Loader() {
  return Shared<Choice>().loader;
}

void AssetBundleTool::DownloadAssetPackAsync(Packs packs, IAssetBundleLoader::DownloadCallback callback) {
  Chosen()->DownloadAssetPackAsync(packs, std::move(callback));
}

void AssetBundleTool::GetAssetPackStateAsync(Packs packs, IAssetBundleLoader::StateCallback callback) {
  Chosen()->GetAssetPackStateAsync(packs, std::move(callback));
}

void AssetBundleTool::RequestToUseMobileDataAsync(IAssetBundleLoader::MobileDataCallback callback) {
  Chosen()->RequestToUseMobileDataAsync(std::move(callback));
}

std::optional<std::filesystem::path> AssetBundleTool::GetAssetPackPath(const std::string& packName) {
  return Chosen()->GetAssetPackPath(packName);
}

void AssetBundleTool::DLTest(const AssetBundleGroup& group) {
  DownloadAssetPackAsync(group.GetBundleNames(), [](const AssetBundleInfo& info) {
    ReportInformation("{0} {1} {2} {3}", info.name, EnumText(info.status), info.transferProgress,
                      EnumText(info.error));
  });
}

}  // namespace Vantorel::Museum
