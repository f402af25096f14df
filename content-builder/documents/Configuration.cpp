#include "documents/Configuration.h"

#include <fmt/format.h>

#include <stdexcept>

#include "Json.h"
#include "hidden-object/core/config/ConfKeys.h"

namespace ContentBuilder {

namespace {

// Throws if a branch of the game's configuration, which is for one group of players in an A/B test, lacks a
// setting or contains an unknown one. For a missing setting, the game would use its default value without a
// warning.
void CheckSettingsOfTestBranch(const std::string& branchName, Json settings) {
  const auto& settingsOfGame = HiddenObject::Conf::kAll;
  for (const auto& setting : settingsOfGame) {
    const char* name = std::visit([](const auto& typed) { return typed.name; }, setting);
    if (settings[name].empty())
      throw std::runtime_error(fmt::format("branch {} lacks \"{}\"", branchName, name));
    settings.erase(name);
  }
  constexpr char settingsReadOnlyByPrizeWheel[] = "wheel";
  settings.erase(settingsReadOnlyByPrizeWheel);
  if (!settings.empty())
    throw std::runtime_error(
        fmt::format("branch {} has \"{}\", which the game never reads", branchName, settings.begin().key()));
}

}  // namespace

void AddConfiguration(const std::filesystem::path& sourceFile, BuildQueue& filesToBuild) {
  Json document = ReadJson(sourceFile);
  const Json branches = document.at("meta").at("branches");
  const std::string defaultBranchName = branches.at(0).at("branch");
  const Json defaultValues = document.at(defaultBranchName);
  for (const Json& branch : branches) {
    const std::string branchName = branch.at("branch");
    Json completeSettings = defaultValues;
    completeSettings.update(document.at(branchName));
    CheckSettingsOfTestBranch(branchName, completeSettings);
    document[branchName] = completeSettings;
  }
  const std::string text = document.dump(1);
  filesToBuild.Add({"cdn/config.json", Fingerprint().Add(text), [text] { return text; }});
}

void AddChallengeConfiguration(const std::filesystem::path& sourceFile, BuildQueue& filesToBuild) {
  const std::string text = ReadJson(sourceFile).dump(1);
  filesToBuild.Add({"cdn/timechallengeconf.json", Fingerprint().Add(text), [text] { return text; }});
}

}  // namespace ContentBuilder
