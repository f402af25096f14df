#include "museum/interface/dialogs/MuseumSettings.h"

#include "game-bridge/RenovationGameApi.h"
#include "museum/assets/packs/AssetBundleTool.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/tasks/TaskManager.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using namespace RenovationGame;

namespace {

const GameCharacterInfo* FindCat() {
  const GameCharacterInfo* cat = RenovationGameApi::Metagame().TryGetCharacterInfo("cat");
  if (!cat) Engine::ReportInformation("There is no info for a character with the ID cat");
  return cat;
}

}  // namespace

void CatNameSetting::OnStart() {
  const GameCharacterInfo* cat = FindCat();
  if (cat) catName_txt->SetTextWithoutEvent(cat->Name());
  catName_txt->onSubmit.Subscribe(*this, &CatNameSetting::Rename);
  const bool hasCome = !catUnlockTask || TaskManager::TaskComplete(*catUnlockTask);
  Self().SetOpacity(hasCome ? 1 : 0.5f);
  Self().SetInteractable(hasCome);
}

void CatNameSetting::Rename(const std::string& name) {
  const GameCharacterInfo* cat = FindCat();
  if (!cat || catName_txt->WasCancelled()) return;
  if (Zelbrook::Utils::Parsing::IsBlank(name)) return catName_txt->SetTextWithoutEvent(cat->Name());
  Engine::ReportInformation("{}: {}", cat->Name(), cat->Bio());
  cat->ChangeName(name);
}

std::vector<AssetBundleGroup> PackDownloadSetting::Wanted() const {
  std::vector<AssetBundleGroup> wanted = Bundles;
  const auto& groups = MetagameSettings::Current().AssetBundlesGroups;
  if (!groups.empty()) wanted.push_back(groups.front());
  return wanted;
}

void PackDownloadSetting::OnStart() {
  Self().SetActive(false);
  if (!AssetBundleTool::Loader()) return;
  std::vector<std::string> packs;
  for (const AssetBundleGroup& group : Wanted())
    std::ranges::copy(group.GetBundleNames(), std::back_inserter(packs));
  AssetBundleTool::GetAssetPackStateAsync(packs, [self = Engine::Ref(*this)](uint64_t, const auto& states) {
    const auto isMissing = [](const AssetBundleState& pack) { return pack.status != PackStatus::Completed; };
    if (self) self->Self().SetActive(std::ranges::any_of(states, isMissing));
  });
}

void PackDownloadSetting::Download() {
  for (const AssetBundleGroup& group : Wanted()) group.DLTestUI();
}

}  // namespace Vantorel::Museum
