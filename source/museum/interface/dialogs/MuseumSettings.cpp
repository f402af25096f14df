#include "museum/interface/dialogs/MuseumSettings.h"

#include "game-bridge/RenovationGameApi.h"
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
  if (cat) catName_txt->SetTextSilently(cat->Name());
  catName_txt->onSubmit.Subscribe(*this, &CatNameSetting::Rename);
  const bool hasCome = !catUnlockTask || TaskManager::TaskComplete(*catUnlockTask);
  Self().SetOpacity(hasCome ? 1 : 0.5f);
  Self().SetInteractable(hasCome);
}

void CatNameSetting::Rename(const std::string& name) {
  const GameCharacterInfo* cat = FindCat();
  if (!cat || catName_txt->WasCancelled()) return;
  if (Zelbrook::Utils::Parsing::IsBlank(name)) return catName_txt->SetTextSilently(cat->Name());
  Engine::ReportInformation("{}: {}", cat->Name(), cat->Bio());
  cat->ChangeName(name);
}

void PackDownloadSetting::Download() {
  for (const AssetBundleGroup& group : Bundles) group.DLTestUI();
  const auto& groups = MetagameSettings::Current().AssetBundlesGroups;
  if (!groups.empty()) groups.front().DLTestUI();
}

}  // namespace Vantorel::Museum
