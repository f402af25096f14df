/*
 * Completes and checks the branches of the game configuration, and adds it and the challenge
 * configuration to the files to build. The sources are read at once, so a wrong setting throws
 * while files are being added, not when they are made. The finished text serves both as the
 * content of a file and as the source of its fingerprint.
 */
#include "documents/Configuration.h"

#include <fmt/format.h>

#include <stdexcept>

#include "Json.h"
#include "hidden-object/core/config/ConfKeys.h"

namespace ContentBuilder {

namespace {

// An A/B test branch contains the settings for one group of players. Throws if a setting is missing or
// unknown. For a missing setting, the game would use its default value and only log an error.
void CheckSettingsOfAbTestBranch(const std::string& branchName, Json settings) {
  const auto& allSettingsExceptPrizeWheel = HiddenObject::Conf::kAll;
  for (const auto& setting : allSettingsExceptPrizeWheel) {
    const char* name = std::visit([](const auto& typed) { return typed.name; }, setting);
    // For a missing name, the operator [] inserts null, which counts as empty. An empty list or
    // object is therefore rejected like a missing setting.
    if (settings[name].empty())
      throw std::runtime_error(fmt::format("branch {} lacks \"{}\"", branchName, name));
    settings.erase(name);
  }
  // The list of settings doesn't contain this one, so it would otherwise be reported as unknown.
  // It may be absent.
  settings.erase("wheel");
  const Json& unknownSettings = settings;
  if (!unknownSettings.empty())
    throw std::runtime_error(fmt::format("branch {} has \"{}\", which the game never reads", branchName,
                                         unknownSettings.begin().key()));
}

}  // namespace

void AddGameConfiguration(const std::filesystem::path& sourceFile, BuildQueue& filesToBuild) {
  Json document = ReadJson(sourceFile);
  const Json abTestBranches = document.at("meta").at("branches");
  const std::string defaultBranchName = abTestBranches.at(0).at("branch");
  // This is a copy, so it stays the same when the loop replaces branches in the document.
  const Json defaultSettings = document.at(defaultBranchName);
  for (const Json& abTestBranch : abTestBranches) {
    const std::string branchName = abTestBranch.at("branch");
    Json completeSettings = defaultSettings;
    // Replaces whole settings and doesn't merge nested objects. Defaults {a: 1, b: 2} and a branch
    // {b: 3} give {a: 1, b: 3}. The first branch is updated with itself, which changes nothing.
    completeSettings.update(document.at(branchName));
    CheckSettingsOfAbTestBranch(branchName, completeSettings);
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
