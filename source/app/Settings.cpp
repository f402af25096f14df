/*
 * Turns the command line into Settings by means of one table of options, each with a function that
 * stores its value and says whether it was acceptable. FromArguments finds the option for each
 * argument, and Apply runs its reader and prints a message on failure. A JSON file named by an
 * option goes through the same table and the same Apply, so both sources follow the same rules.
 * The help text is printed from that table, too.
 */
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

// `read` returns false for a value it rejects, but may have changed the settings by then.
// FromArguments discards them in that case.
struct Option {
  const char* name;
  const char* placeholder;  // stands for the value in --help; null if the option takes no value
  const char* meaning;
  std::function<bool(Settings&, const std::string&)> read;

  bool TakesValue() const { return placeholder != nullptr; }
};

constexpr const char* kNoValue = nullptr;

// The whole text must be a number that fits the type. "12" gives 12, while "12x", " 12", an empty
// text and a number out of range give nullopt, as does "-1" for an unsigned type.
template <class Number>
std::optional<Number> ParseNumber(const std::string& text) {
  Number number{};
  const auto [end, problem] = std::from_chars(text.data(), text.data() + text.size(), number);
  return problem == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

// Works for string and path members alike, because both can be assigned from a string. An empty
// text is rejected.
template <class Text>
auto SetText(Text Settings::* member) {
  return [member](Settings& settings, const std::string& text) {
    settings.*member = text;
    return !text.empty();
  };
}

// The value is a parameter because an option can also turn something off: "standalone" sets museum
// to false.
auto SetFlag(bool Settings::* flag, bool value) {
  return [flag, value](Settings& settings, const std::string&) {
    settings.*flag = value;
    return true;
  };
}

bool ReadSize(Settings& settings, const std::string& text) {
  return std::sscanf(text.c_str(), "%dx%d", &settings.width, &settings.height) == 2 && settings.width > 0 &&
         settings.height > 0;
}

// Players count from 1 and the settings from 0, so "1" becomes 0. Text that isn't a number turns
// into 0 here and is rejected together with real zeros and negative numbers, leaving the level as
// it was.
bool ReadLevel(Settings& settings, const std::string& text) {
  const int number = ParseNumber<int>(text).value_or(0);
  if (number >= 1) settings.level = number - 1;
  return number >= 1;
}

bool ReadMode(Settings& settings, const std::string& text) {
  settings.mode = EnumFromText<HiddenObject::PlayMode>(text);
  return settings.mode && IsPlayable(*settings.mode);
}

// Tests for a value rather than for a nonzero one, so 0 is a valid seed.
bool ReadSeed(Settings& settings, const std::string& text) {
  settings.seed = ParseNumber<uint32_t>(text);
  return settings.seed.has_value();
}

bool ReadDemo(Settings& settings, const std::string& folder) {
  settings.offscreen = true;
  settings.pictureFolder = folder;
  return !folder.empty();
}

// Declared ahead because the table of options contains this function, which in turn looks options
// up in the table.
bool ReadFile(Settings& settings, const std::string& file);

std::vector<Option> AddDeveloperOptions(std::vector<Option> options) {
#ifdef QUORVANE_DEVELOPMENT
  for (const Tools::LaunchOption& option : Tools::DeveloperOptions()) {
    // The table keeps pointers and a reference into the list of DeveloperOptions, so that list
    // must stay alive and unchanged as long as the table is used.
    options.push_back(
        {option.name, option.value, option.meaning.c_str(),
         [&](Settings& settings, const std::string& text) { return option.read(settings.tools, text); }});
  }
#endif
  return options;
}

// Built at the first call and constant from then on, so the pointers that FindOption returns stay
// valid.
const std::vector<Option>& Options() {
  static const std::vector<Option> options = AddDeveloperOptions({
      {"size", "WIDTHxHEIGHT", "size of the window (default: 1280x720)", ReadSize},
      {"fullscreen", kNoValue, "use the whole screen", SetFlag(&Settings::fullscreen, true)},
      {"standalone", kNoValue, "start only the levels, without the museum. They have a save of their own",
       SetFlag(&Settings::museum, false)},
      {"language", "CODE", "language: en, de, es or fr. Also used at later starts",
       SetText(&Settings::language)},
      {"level", "NUMBER", "make this the player's current level and open it", ReadLevel},
      {"mode", "NAME", "play the first level in this mode, such as SHADOW, NIGHT or HUNT", ReadMode},
      {"seed", "NUMBER", "start value for random numbers, so that every run has the same ones", ReadSeed},
      {"data", "FOLDER", "folder for the player's save and preferences", SetText(&Settings::data)},
      {"content-address", "ADDRESS", "server from which levels, music and configuration are downloaded",
       SetText(&Settings::contentAddress)},
      {"content", "FOLDER", "folder with files that replace those of the game's content",
       SetText(&Settings::content)},
      {"settings", "FILE", R"(read options from a JSON file: {"size": "1920x1080", "fullscreen": true})",
       ReadFile},
      {"verbose", kNoValue, "log information, not only warnings and errors",
       SetFlag(&Settings::verbose, true)},
      {"gallery", "PAGE", "open this page of the gallery, which shows all widgets and effects",
       SetText(&Settings::galleryPage)},
      {"demo", "FOLDER", "let the game play by itself, without a window, and save pictures in this folder",
       ReadDemo},
  });
  return options;
}

// Expects the name without dashes. The first match counts, so a built-in option wins over a
// developer option of the same name, which is appended later.
const Option* FindOption(std::string_view name) {
  const auto option =
      std::ranges::find_if(Options(), [&](const Option& other) { return name == other.name; });
  return option != Options().end() ? &*option : nullptr;
}

// Returns false so that callers can report and fail in one expression.
bool PrintError(std::string_view about, std::string_view problem) {
  fmt::print(stderr, "{}: {}. --help lists all options\n", about, problem);
  return false;
}

// An invalid entry in a settings file gives two messages: one for the entry and, as ReadFile then
// returns false, one for the option that named the file.
bool Apply(Settings& settings, const Option* option, const std::string& name, const std::string& value) {
  if (!option) return PrintError(name, "unknown option");
  return option->read(settings, value) || PrintError(name, "the value is missing or invalid");
}

bool ApplyJson(Settings& settings, const std::string& name, const Json& value) {
  const Option* option = FindOption(name);
  const bool isFlag = option && !option->TakesValue();
  // False is skipped, not applied, so {"fullscreen": false} doesn't undo an earlier --fullscreen.
  if (isFlag && value == false) return true;  // the option stays unused
  // Strings are taken as they are, since dump() would put quotes around them. Other values become
  // their JSON text, so 3 and "3" mean the same.
  return Apply(settings, option, name, value.is_string() ? value.get<std::string>() : value.dump());
}

bool ReadFile(Settings& settings, const std::string& file) {
  const auto text = ReadText(file);
  std::map<std::string, Json> values;
  if (!text || !FromJsonText(*text, values, file)) return false;
  // A file that names another one is refused, which also rules out files that refer to each other
  // without end.
  const bool refersToAnotherFile = values.contains("settings");
  if (refersToAnotherFile) return false;
  // The map is sorted, so options apply in alphabetical order, not in that of the file, and the
  // first invalid one ends the reading.
  return std::ranges::all_of(
      values, [&](const auto& entry) { return ApplyJson(settings, entry.first, entry.second); });
}

void PrintHelp() {
  fmt::print("quorvane [options]\n\n");
  for (const Option& option : Options()) {
    const std::string use =
        fmt::format("--{} {}", option.name, option.TakesValue() ? option.placeholder : "");
    // Pads to 28 columns: "--size WIDTHxHEIGHT" has 19 characters and gets 9 spaces.
    fmt::print("  {:<28}{}\n", use, option.meaning);
  }
}

}  // namespace

// The arguments must not include the program's name, as the first is already read as an option.
// --help ends the reading at once, but an error before it comes first.
std::optional<Settings> Settings::FromArguments(std::span<const std::string> arguments) {
  Settings settings;
  for (size_t i = 0; i < arguments.size(); ++i) {
    const std::string& name = arguments[i];
    if (name == "--help") {
      PrintHelp();
      settings.help = true;
      return settings;
    }
    const Option* option = name.starts_with("--") ? FindOption(name.substr(2)) : nullptr;
    const bool hasValue = option && option->TakesValue() && i + 1 < arguments.size();
    // Takes the next argument whatever it looks like, even if it starts with dashes. At the end of
    // the line the value stays empty.
    const std::string value = hasValue ? arguments[++i] : "";
    if (!Apply(settings, option, name, value)) return std::nullopt;
  }
  return settings;
}

}  // namespace App
