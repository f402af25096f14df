#include "documents/Configuration.h"

#include "Json.h"

namespace ContentBuilder {

void AddConfiguration(const std::filesystem::path& source, Workshop& workshop) {
  Json document = ReadJson(source);
  const Json branches = document.at("meta").at("branches");
  const Json first = document.at(branches.at(0).at("branch").get<std::string>());
  for (const Json& entry : branches) {
    Json& branch = document.at(entry.at("branch").get<std::string>());
    Json whole = first;
    whole.update(branch);
    branch = whole;
  }
  const std::string text = document.dump(1);
  workshop.Add({"cdn/config.json", Fingerprint().Add(text), [text] { return text; }});
}

}  // namespace ContentBuilder
