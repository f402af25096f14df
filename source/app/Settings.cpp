#include "app/Settings.h"

#include <fmt/format.h>

#include <functional>
#include <vector>

namespace App {
namespace {

struct Option {
  const char* name;
  const char* value;  // what it takes, or none
  const char* meaning;
  std::function<bool(Settings&, const std::string&)> read;
};

bool ReadSize(Settings& settings, const std::string& text) {
  return std::sscanf(text.c_str(), "%dx%d", &settings.width, &settings.height) == 2 && settings.width > 0 &&
         settings.height > 0;
}

const std::vector<Option>& Options() {
  static const std::vector<Option> options{
      {"--size", "WIDTHxHEIGHT", "the size of the window (1280x720)", ReadSize},
      {"--fullscreen", nullptr, "fills the whole screen",
       [](Settings& settings, const std::string&) { return settings.fullscreen = true; }},
      {"--gallery", "PAGE", "opens the gallery of the interface on that page",
       [](Settings& settings, const std::string& text) { return !(settings.page = text).empty(); }},
      {"--data", "FOLDER", "keeps the player's progress there",
       [](Settings& settings, const std::string& text) { return !(settings.data = text).empty(); }},
      {"--content", "FOLDER", "looks for content there before looking in the game's own",
       [](Settings& settings, const std::string& text) { return !(settings.content = text).empty(); }},
      {"--demo", "FOLDER", "plays by itself, without a display, and leaves pictures there",
       [](Settings& settings, const std::string& text) {
         settings.offscreen = true;
         return !(settings.pictures = text).empty();
       }},
  };
  return options;
}

void PrintHelp() {
  fmt::print("quorvane [options]\n\n");
  for (const Option& option : Options()) {
    fmt::print("  {:<24}{}\n", fmt::format("{} {}", option.name, option.value ? option.value : ""),
               option.meaning);
  }
}

}  // namespace

std::optional<Settings> Settings::Read(int count, char** arguments) {
  Settings settings;
  for (int i = 1; i < count; ++i) {
    const std::string name = arguments[i];
    if (name == "--help") {
      PrintHelp();
      settings.help = true;
      return settings;
    }
    const auto& options = Options();
    const auto option =
        std::find_if(options.begin(), options.end(), [&](const auto& o) { return name == o.name; });
    const bool known = option != options.end();
    const bool hasValue = known && option->value && i + 1 < count;
    if (!known || (option->value && !hasValue) || !option->read(settings, hasValue ? arguments[++i] : "")) {
      fmt::print(stderr, "{}: {}; --help lists the options\n", name,
                 known ? "its value is missing or wrong" : "unknown option");
      return std::nullopt;
    }
  }
  return settings;
}

}  // namespace App
