/*
 * Reads the UI definitions from the JSON content on first access and keeps them in one lazily
 * filled tuple of lists. Each list is found by its element type, both by the public getters and by
 * DefinitionCodec, which turns a name in JSON into a shared reference. Reading therefore re-enters
 * this code: while elements are parsed, their codecs look up layers and animations in the lists
 * that are still being filled.
 */
#include "ui/UiDefinitions.h"

#include "engine/base/Report.h"
#include "engine/files/Content.h"
#include "ui/UiElement.h"

namespace Zelbrook::Vtui::inline Definitions {

using namespace Engine;

namespace {

struct File {
  std::string path;
  Json json;
};

template <class T>
using List = std::vector<std::shared_ptr<T>>;
using Lists = std::tuple<List<UiLayer>, List<const UiAnimation>, List<const UiElement>>;

void ReadFiles(Lists& lists);

// An empty optional means that nothing has been read since the start or the last ForgetAll.
std::optional<Lists>& Loaded() {
  static std::optional<Lists> lists;
  return lists;
}

// While the files are being read, this returns the definitions that have been read so far. That is enough: an
// element can refer to animations and layers, and both are read before the elements.
template <class T>
const List<T>& All() {
  // The empty lists are put in place before reading starts, so a nested call from a codec finds
  // them and doesn't read the files again.
  if (!Loaded()) ReadFiles(Loaded().emplace());
  return std::get<List<T>>(*Loaded());
}

template <class T>
std::shared_ptr<T> Find(const List<T>& list, std::string_view name) {
  const auto found = std::ranges::find(list, name, [](const auto& definition) { return definition->Name; });
  return found == list.end() ? nullptr : *found;
}

void WarnAboutUnknownSections(const File& file) {
  for (const auto& [section, content] : file.json.items()) {
    if (section != "layers" && section != "animations" && section != "elements") {
      ReportWarning("{}: there is no section \"{}\"", file.path, section);
    }
  }
}

std::vector<File> ParseFiles() {
  std::vector<File> files;
  for (const std::string& path : ListContent("ui")) {
    try {
      files.push_back({path, ParseJson(ReadContentText(path).value_or(""))});
      if (!files.back().json.is_object()) throw JsonProblem("expected an object");
      WarnAboutUnknownSections(files.back());
    } catch (const JsonProblem& problem) {
      // Problems are caught for each file, so one bad file doesn't keep the others from being
      // read.
      ReportError("{}: {}", path, problem.what());
    }
  }
  return files;
}

void ReadLayers(const File& file, List<UiLayer>& layers) {
  if (!file.json.contains("layers")) return;
  std::vector<std::string> names;
  JsonReader(file.path).ReadNestedValue("layers", file.json["layers"], names);
  for (const std::string& name : names) {
    // Several files may name the same layer, and its first mention decides its place: "Hud",
    // "Popups" followed by "Popups", "Top" gives Hud, Popups, Top.
    if (!Find(layers, name)) layers.push_back(std::make_shared<UiLayer>(name));
  }
}

template <class T>
void ReadSection(const File& file, const char* sectionName, List<const T>& definitions) {
  const auto section = file.json.find(sectionName);
  if (section == file.json.end()) return;
  for (const auto& [name, json] : section->items()) {
    JsonReader reader(fmt::format("{}: {}", file.path, name));
    // The first definition wins, also across files, in the order in which ListContent returns
    // them.
    if (Find(definitions, name)) {
      reader.ReportProblem("another definition has this name already");
      continue;
    }
    auto definition = std::make_shared<T>();
    definition->Name = name;
    reader.ReadAndReportUnknownMembers(json, *definition);
    // Added only after its members are read, so a definition cannot refer to itself by name.
    definitions.push_back(std::move(definition));
  }
}

void ReadFiles(Lists& lists) {
  auto& [layers, animations, elements] = lists;
  const auto files = ParseFiles();
  // Each pass covers all files before the next begins, so an element in the first file can use an
  // animation from the last one.
  for (const File& file : files) ReadLayers(file, layers);
  for (const File& file : files) ReadSection(file, "animations", animations);
  for (const File& file : files) ReadSection(file, "elements", elements);
}

}  // namespace

const std::vector<UiLayerRef>& UiDefinitions::Layers() {
  return All<UiLayer>();
}
const std::vector<UiAnimationRef>& UiDefinitions::Animations() {
  return All<const UiAnimation>();
}
const std::vector<UiElementRef>& UiDefinitions::Elements() {
  return All<const UiElement>();
}

void UiDefinitions::ForgetAll() {
  // This also destroys the vectors that the getters returned by reference. Only copied shared
  // pointers keep their definitions alive.
  Loaded().reset();
}

// Looks the name up in the loaded lists, which can itself trigger the reading of the files. A
// value that is no string or an unknown name throws JsonProblem and leaves the target unchanged.
template <class T>
void DefinitionCodec<T>::Read(JsonReader&, const Json& json, std::shared_ptr<T>& value) {
  if (!json.is_string()) throw JsonProblem("expected a name");
  const auto found = Find(All<T>(), json.get_ref<const std::string&>());
  if (!found) throw JsonProblem(fmt::format("content/ui defines no \"{}\"", json.get<std::string>()));
  value = found;
}
// The body of Read is visible only here, so each type that the header's JsonCodec specializations
// use must be instantiated here.
template struct DefinitionCodec<UiLayer>;
template struct DefinitionCodec<const UiAnimation>;
template struct DefinitionCodec<const UiElement>;

}  // namespace Zelbrook::Vtui::inline Definitions
