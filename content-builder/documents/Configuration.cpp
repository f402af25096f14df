#include "documents/Configuration.h"

#include <fmt/format.h>

#include <stdexcept>

#include "Json.h"
#include "hidden-object/core/config/ConfKeys.h"

namespace ContentBuilder {

namespace {

// Throws if a variant of the game's configuration, which is also called a branch, lacks a setting or contains
// an unknown one. For a missing setting, the game would use its default value without a warning.
void CheckSettingsOfVariant(const std::string& variantId, Json settings) {
  const auto& settingsOfGame = HiddenObject::Conf::kAll;
  for (const auto& setting : settingsOfGame) {
    const char* name = std::visit([](const auto& typed) { return typed.name; }, setting);
    if (settings[name].empty())
      throw std::runtime_error(fmt::format("branch {} lacks \"{}\"", variantId, name));
    settings.erase(name);
  }
  constexpr char settingsOfPrizeWheel[] = "wheel";  // the game reads them separately
  settings.erase(settingsOfPrizeWheel);
  if (!settings.empty())
    throw std::runtime_error(
        fmt::format("branch {} has \"{}\", which the game never reads", variantId, settings.begin().key()));
}

}  // namespace

void AddConfiguration(const std::filesystem::path& sourceFile, BuildQueue& filesToBuild) {
  Json document = ReadJson(sourceFile);
  const Json variants = document.at("meta").at("branches");
  const std::string defaultVariantId = variants.at(0).at("branch");
  const Json defaultValues = document.at(defaultVariantId);
  for (const Json& variant : variants) {
    const std::string id = variant.at("branch");
    Json completeVariant = defaultValues;
    completeVariant.update(document.at(id));
    CheckSettingsOfVariant(id, completeVariant);
    document[id] = completeVariant;
  }
  const std::string text = document.dump(1);
  filesToBuild.Add({"cdn/config.json", Fingerprint().Add(text), [text] { return text; }});
}

void AddChallengeConfiguration(const std::filesystem::path& sourceFile, BuildQueue& filesToBuild) {
  const std::string text = ReadJson(sourceFile).dump(1);
  filesToBuild.Add({"cdn/timechallengeconf.json", Fingerprint().Add(text), [text] { return text; }});
}

}  // namespace ContentBuilder
