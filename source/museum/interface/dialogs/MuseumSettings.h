#pragma once

#include "engine/canvas/TextInput.h"
#include "game-bridge/Ids.h"
#include "museum/assets/packs/AssetBundleGroup.h"

// The controls of the settings screen that need the museum's own data.
namespace Vantorel::Museum {

// Renames the cat; dimmed and inert until the story has brought it, if a task is named for that.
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

// Downloads these packs and the museum's first group before they are needed. It is away when all are here.
class PackDownloadSetting : public Engine::Widget {
 public:
  std::vector<AssetBundleGroup> Bundles;
  FIELDS(Bundles)

  void Download();
  METHODS(Download)

 private:
  void OnStart() override;
  std::vector<AssetBundleGroup> Wanted() const;
};

}  // namespace Vantorel::Museum
