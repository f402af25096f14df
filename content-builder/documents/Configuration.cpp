#include "documents/Configuration.h"

#include <fmt/format.h>

#include <stdexcept>

#include "Json.h"
#include "hidden-object/core/config/ConfKeys.h"

namespace ContentBuilder {

namespace {

// A branch is a variant of the configuration. Throws if it lacks a key or contains an unknown one. For a
// missing key, the game would use its default value without a warning.
void CheckBranchKeys(const std::string& id, Json branch) {
  for (const auto& key : HiddenObject::Conf::kAll) {
    const char* name = std::visit([](const auto& typed) { return typed.name; }, key);
    if (branch[name].empty()) throw std::runtime_error(fmt::format("branch {} lacks \"{}\"", id, name));
    branch.erase(name);
  }
  constexpr char settingsOfPrizeWheel[] = "wheel";  // the game reads them, but they are not in kAll
  branch.erase(settingsOfPrizeWheel);
  if (!branch.empty())
    throw std::runtime_error(
        fmt::format("branch {} has \"{}\", which the game never reads", id, branch.begin().key()));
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
    CheckBranchKeys(id, completeVariant);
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
