#pragma once

#include "engine/files/Content.h"
#include "engine/files/Files.h"
#include "museum/assets/AssetSettings.h"
#include "museum/data/MetagameSettings.h"

namespace Vantorel::Museum {

// Makes a game that was just started play this story in the small sample building, without the intro film,
// sprite sheets and asset packs. `folder` is the content folder that the game's settings name.
inline void PlayInSampleBuilding(const RenoJsonContainer& story, const std::filesystem::path& folder) {
  MetagameSettings& settings = MetagameSettings::Current();
  const std::string site = "museum/building/site";
  std::string container = Engine::ReadContentText("templates/museum/container.json").value();
  container.replace(container.find(site), site.size(), "museum/sample/building");
  ASSERT_TRUE(Engine::WriteFile(folder / "templates/sample-container.json", container));
  ASSERT_TRUE(Engine::WriteFile(folder / "sample-story.json", Engine::ToJson(story).dump()));
  settings.MetagameContainerTemplate = "sample-container";
  settings.GameDataFile = "sample-story.json";
  settings.IntroVideo = 0;
  settings.RegisterSpritesheets = settings.RegisterMeshBatches = {};
  settings.AssetBundlesGroups = AssetSettings::Current().AssetBundlesGroups = {};
}

}  // namespace Vantorel::Museum
