#include "app/SampleBuilding.h"

#include <gtest/gtest.h>

#include "engine/files/Content.h"
#include "engine/files/Files.h"
#include "museum/assets/AssetSettings.h"
#include "museum/data/MetagameSettings.h"

namespace Vantorel::Museum {

void ReplaceMuseumBySample(const RenoJsonContainer& story, const std::filesystem::path& contentFolder) {
  const std::string realBuilding = "museum/building/site";
  std::string museumTemplate = Engine::ReadContentText("templates/museum/container.json").value();
  museumTemplate.replace(museumTemplate.find(realBuilding), realBuilding.size(), "museum/sample/building");
  ASSERT_TRUE(Engine::WriteFile(contentFolder / "templates/sample-container.json", museumTemplate));
  ASSERT_TRUE(Engine::WriteFile(contentFolder / "sample-story.json", Engine::ToJson(story).dump()));

  MetagameSettings& settings = MetagameSettings::Current();
  settings.MetagameContainerTemplate = "sample-container";
  settings.GameDataFile = "sample-story.json";
  settings.IntroVideo = 0;
  settings.RegisterSpritesheets = settings.RegisterMeshBatches = {};
  settings.AssetBundlesGroups = AssetSettings::Current().AssetBundlesGroups = {};
}

}  // namespace Vantorel::Museum
