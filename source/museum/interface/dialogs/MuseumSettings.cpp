/*
 * Fills in two controls when the settings screen starts and carries out their actions. The name
 * field shows the cat's present name and renames the cat on submit, looking the character up
 * afresh each time. The download button stays hidden until an asynchronous query reports a pack
 * that isn't completed. Query and download take their groups from the same function, so they cover
 * the same packs.
 */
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
  const bool hasArrived = !catUnlockTask || TaskManager::TaskComplete(*catUnlockTask);
  Self().SetOpacity(hasArrived ? 1 : 0.5f);
  Self().SetInteractable(hasArrived);
}

void CatNameSetting::Rename(const std::string& name) {
  const GameCharacterInfo* cat = FindCat();
  if (!cat || catName_txt->WasCancelled()) return;
  // A blank entry doesn't rename the cat. The field goes back to the present name instead of
  // staying empty.
  if (Zelbrook::Utils::Parsing::IsBlank(name)) return catName_txt->SetTextWithoutEvent(cat->Name());
  Engine::ReportInformation("{}: {}", cat->Name(), cat->Bio());
  cat->ChangeName(name);
}

std::vector<AssetBundleGroup> PackDownloadSetting::GroupsToDownload() const {
  // Extends a copy, so that the extra group isn't added to `Bundles` again with each call.
  std::vector<AssetBundleGroup> groups = Bundles;
  const auto& settingsGroups = MetagameSettings::Current().AssetBundlesGroups;
  if (!settingsGroups.empty()) groups.push_back(settingsGroups.front());
  return groups;
}

void PackDownloadSetting::OnStart() {
  Self().SetActive(false);
  if (!AssetBundleTool::Loader()) return;
  std::vector<std::string> packs;
  for (const AssetBundleGroup& group : GroupsToDownload())
    std::ranges::copy(group.GetBundleNames(), std::back_inserter(packs));
  // The answer can arrive after this widget is gone, so the callback holds a Ref and tests it
  // before use.
  AssetBundleTool::GetAssetPackStateAsync(packs, [self = Engine::Ref(*this)](uint64_t, const auto& states) {
    const auto isMissing = [](const AssetBundleState& pack) { return pack.status != PackStatus::Completed; };
    if (self) self->Self().SetActive(std::ranges::any_of(states, isMissing));
  });
}

void PackDownloadSetting::Download() {
  for (const AssetBundleGroup& group : GroupsToDownload()) group.DLTestUI();
}

}  // namespace Vantorel::Museum
