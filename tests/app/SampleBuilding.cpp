/*
 * Writes an altered museum template and the sample story into the content folder, and then points
 * the global settings at both. The files come first, so that the settings don't name files that
 * are still absent.
 */
#include "app/SampleBuilding.h"

#include <gtest/gtest.h>

#include "engine/files/Content.h"
#include "engine/files/Files.h"
#include "museum/assets/AssetSettings.h"
#include "museum/data/MetagameSettings.h"

namespace Vantorel::Museum {

// Returns the template of the whole museum, in which the sample building replaces the real one.
static std::string MuseumTemplateWithSampleBuilding() {
  const std::string realBuilding = "museum/building/site";
  std::string museumTemplate = Engine::ReadContentText("templates/museum/container.json").value();
  // Replaces the first occurrence. The path must occur in the template, because replace throws an
  // exception when find returns npos.
  museumTemplate.replace(museumTemplate.find(realBuilding), realBuilding.size(), "museum/sample/building");
  return museumTemplate;
}

void ReplaceMuseumWithSample(const RenoJsonContainer& sampleContent,
                             const std::filesystem::path& contentFolder) {
  // A failed assertion leaves this function but not the calling test, and the settings then stay
  // as they were.
  ASSERT_TRUE(Engine::WriteFile(contentFolder / "templates/sample-container.json",
                                MuseumTemplateWithSampleBuilding()));
  ASSERT_TRUE(Engine::WriteFile(contentFolder / "sample-story.json", Engine::ToJson(sampleContent).dump()));

  MetagameSettings& settings = MetagameSettings::Current();
  settings.MetagameContainerTemplate = "sample-container";
  settings.GameDataFile = "sample-story.json";
  settings.IntroVideo = 0;
  settings.RegisterSpritesheets = settings.RegisterMeshBatches = {};
  settings.AssetBundlesGroups = AssetSettings::Current().AssetBundlesGroups = {};
}

}  // namespace Vantorel::Museum
