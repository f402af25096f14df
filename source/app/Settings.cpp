#include "app/Settings.h"

#include <fmt/format.h>

#include <charconv>
#include <functional>
#include <vector>

#include "engine/base/Json.h"
#include "engine/files/Files.h"

namespace App {

using namespace Engine;

namespace {

struct Option {
  const char* name;
  const char* value;  // a placeholder for the value in --help; null if the option has no value
  const char* meaning;
  std::function<bool(Settings&, const std::string&)> read;
};

template <class Number>
std::optional<Number> NumberIn(const std::string& text) {
  Number number{};
  const auto [end, problem] = std::from_chars(text.data(), text.data() + text.size(), number);
  return problem == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

template <class Text>
auto TextInto(Text Settings::* member) {
  return [member](Settings& settings, const std::string& text) { return !(settings.*member = text).empty(); };
}

bool ReadSize(Settings& settings, const std::string& text) {
  return std::sscanf(text.c_str(), "%dx%d", &settings.width, &settings.height) == 2 && settings.width > 0 &&
         settings.height > 0;
}

bool ReadLevel(Settings& settings, const std::string& text) {
  const int shown = NumberIn<int>(text).value_or(0);
  if (shown >= 1) settings.level = shown - 1;
  return shown >= 1;
}

bool ReadMode(Settings& settings, const std::string& text) {
  settings.mode = EnumFromText<HiddenObject::PlayMode>(text);
  return settings.mode && IsPlayable(*settings.mode);
}

bool ReadSeed(Settings& settings, const std::string& text) {
  return (settings.seed = NumberIn<uint32_t>(text)).has_value();
}

bool ReadDemo(Settings& settings, const std::string& folder) {
  settings.offscreen = true;
  return !(settings.pictures = folder).empty();
}

bool ReadFile(Settings& settings, const std::string& file);

std::vector<Option> WithDevelopers(std::vector<Option> options) {
#ifdef QUORVANE_DEVELOPMENT
  for (const Tools::LaunchOption& option : Tools::DeveloperOptions()) {
    options.push_back(
        {option.name, option.value, option.meaning.c_str(),
         [&](Settings& settings, const std::string& text) { return option.read(settings.tools, text); }});
  }
#endif
  return options;
}

const std::vector<Option>& Options() {
  static const std::vector<Option> options = WithDevelopers({
      {"size", "WIDTHxHEIGHT", "the size of the window (1280x720)", ReadSize},
      {"fullscreen", nullptr, "fills the whole screen",
       [](Settings& settings, const std::string&) { return settings.fullscreen = true; }},
      {"standalone", nullptr, "only the levels, without the museum and with a progress of their own",
       [](Settings& settings, const std::string&) { return !(settings.museum = false); }},
      {"language", "CODE", "en, de, es or fr; it is remembered", TextInto(&Settings::language)},
      {"level", "NUMBER", "moves the player to that level and opens it", ReadLevel},
      {"mode", "NAME", "plays the first level in that mode, such as SHADOW, NIGHT or HUNT", ReadMode},
      {"seed", "NUMBER", "makes chance the same on every run", ReadSeed},
      {"data", "FOLDER", "keeps the player's progress there", TextInto(&Settings::data)},
      {"content-address", "ADDRESS", "downloads scenes, music and configuration from there",
       TextInto(&Settings::contentAddress)},
      {"content", "FOLDER", "looks for content there before looking in the game's own",
       TextInto(&Settings::content)},
      {"settings", "FILE", R"(reads these from JSON: {"size": "1920x1080", "fullscreen": true})", ReadFile},
      {"verbose", nullptr, "logs what the game does, not only what goes wrong",
       [](Settings& settings, const std::string&) { return settings.verbose = true; }},
      {"gallery", "PAGE", "opens the gallery of the interface on that page", TextInto(&Settings::page)},
      {"demo", "FOLDER", "plays by itself, without a display, and leaves pictures there", ReadDemo},
  });
  return options;
}

const Option* FindOption(std::string_view name) {
  const auto option =
      std::ranges::find_if(Options(), [&](const Option& other) { return name == other.name; });
  return option != Options().end() ? &*option : nullptr;
}

bool Complain(std::string_view about, std::string_view problem) {
  fmt::print(stderr, "{}: {}; --help lists the options\n", about, problem);
  return false;
}

bool Apply(Settings& settings, const Option* option, const std::string& name, const std::string& value) {
  if (!option) return Complain(name, "unknown option");
  return option->read(settings, value) || Complain(name, "its value is missing or wrong");
}

bool ReadFile(Settings& settings, const std::string& file) {
  const auto text = ReadText(file);
  std::map<std::string, Json> members;
  if (!text || !FromJsonText(*text, members, file) || members.contains("settings")) return false;
  return std::ranges::all_of(members, [&](const auto& member) {
    const auto& [name, value] = member;
    const Option* option = FindOption(name);
    if (option && !option->value && value == false) return true;
    return Apply(settings, option, name,
                 value.is_string() ? value.template get<std::string>() : value.dump());
  });
}

void PrintHelp() {
  fmt::print("quorvane [options]\n\n");
  for (const Option& option : Options()) {
    const std::string use = fmt::format("--{} {}", option.name, option.value ? option.value : "");
    fmt::print("  {:<28}{}\n", use, option.meaning);
  }
}

}  // namespace

std::optional<Settings> Settings::Read(std::span<const std::string> arguments) {
  Settings settings;
  for (size_t i = 0; i < arguments.size(); ++i) {
    const std::string& name = arguments[i];
    if (name == "--help") {
      PrintHelp();
      settings.help = true;
      return settings;
    }
    const Option* option = name.starts_with("--") ? FindOption(name.substr(2)) : nullptr;
    const bool hasValue = option && option->value && i + 1 < arguments.size();
    if (!Apply(settings, option, name, hasValue ? arguments[++i] : "")) return std::nullopt;
  }
  return settings;
}

}  // namespace App
