#pragma once

#include "engine/canvas/TextInput.h"
#include "game-bridge/Ids.h"
#include "museum/assets/packs/AssetBundleGroup.h"

// Controls of the settings screen that need data of the museum.
namespace Vantorel::Museum {

// A text field for the name of the museum's cat. If `catUnlockTask` is set, the field is dimmed and disabled
// until this task, in which the cat arrives, is completed.
class CatNameSetting : public Engine::Widget {
 public:
  Engine::Ref<Engine::TextInput> catName_txt;
  std::optional<TaskId> catUnlockTask;
  FIELDS(catName_txt, catUnlockTask)

  void Edit() { catName_txt->Focus(); }
  METHODS(Edit)

 private:
  void OnStart() override;
  void Rename(const std::string& name);
};

// A button that downloads asset packs before they are needed: the packs in `Bundles`, and those in the first
// group of MetagameSettings::AssetBundlesGroups. It is hidden if all of these packs are installed.
class PackDownloadSetting : public Engine::Widget {
 public:
  std::vector<AssetBundleGroup> Bundles;
  FIELDS(Bundles)

  void Download();
  METHODS(Download)

 private:
  void OnStart() override;
  std::vector<AssetBundleGroup> GroupsToDownload() const;
};

}  // namespace Vantorel::Museum
