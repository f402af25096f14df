/*
 * Turns developer options of the command line into a LaunchOptions object. DeveloperOptions()
 * pairs each option's name and help text with a reader function, which writes to the object and
 * returns whether the value was valid. Most readers add entries to the JSON object
 * `museumSettings`, and some call others to include their effects: a task or automatic play also
 * implies a quick start. Readers can run one after the other on the same object, so they add to it
 * and don't reset it. A reader may already have changed the object when it returns false.
 */
#include "tools/launch/LaunchOptions.h"

#include "tools/launch/Commands.h"
#include "utils/Parsing.h"

namespace Tools {

using Engine::Json;
using Zelbrook::Utils::Parsing;
using Value = const std::string&;

namespace {

// The default value lets other readers call this one without a text.
bool ReadQuick(LaunchOptions& options, Value = {}) {
  options.museumSettings.update({{"FastDevLaunch", true}, {"AutoStart", true}});
  return true;
}

// Splits at the first colon: "kitchen:5" gives the task "kitchen" and step 5. ":5" is invalid
// because the task is empty.
bool ReadTask(LaunchOptions& options, Value text) {
  const size_t colon = text.find(':');
  options.task = text.substr(0, colon);
  // The result is an optional number. Without a colon it holds 0, which is valid, since the check
  // below asks whether there is a number and not whether it differs from zero.
  const auto subStep = colon == text.npos ? 0 : Parsing::TryParse<int>(text.substr(colon + 1));
  if (options.task.empty() || !subStep) return false;
  options.museumSettings.update({{"FastForwardEnabled", true}, {"TaskSubStep", *subStep}});
  return ReadQuick(options);
}

bool ReadUnlimited(LaunchOptions& options, Value currency) {
  options.museumSettings["UnlimitedCurrency"] = true;
  // Appends, so giving the option for coin and then for star makes both unlimited.
  options.museumSettings["CurrenciesToMakeUnlimited"].push_back(currency);
  return !currency.empty();
}

// Lets the museum's story play automatically. It then chooses the designs of furniture at random, and some
// designs cost coins. So coins are made unlimited.
bool ReadPlayAll(LaunchOptions& options, Value) {
  options.museumSettings["AutomaticallyPlayAllTasks"] = true;
  // "coin" isn't empty, so ReadUnlimited() returns true here and ReadQuick() is reached.
  return ReadUnlimited(options, "coin") && ReadQuick(options);
}

bool ReadTooling(LaunchOptions& options, Value origin) {
  options.museumSettings.update({{"WebToolingMode", true}, {"BuildControlMode", "WebTooling"}});
  options.pageOrigin = origin;
  return !origin.empty();
}

bool ReadDebugLines(LaunchOptions& options, Value) {
  options.showsDebugLines = true;
  return true;
}

bool ReadLevelCheats(LaunchOptions& options, Value) {
  options.hasLevelCheats = true;
  return true;
}

bool ReadDebugVersion(LaunchOptions& options, Value) {
  options.debugVersion = true;
  return true;
}

// Reads NAME=VALUE. A value that isn't valid JSON is used as a string.
bool ReadSetting(LaunchOptions& options, Value text) {
  const size_t sign = text.find('=');
  if (sign == text.npos) return false;
  const std::string value = text.substr(sign + 1);
  // "StartAsNewGame=true" stores a boolean and "X=5" a number. Only the first '=' separates, so
  // "X=a=b" stores the string "a=b". To get the string 5, the value needs its own JSON quotes.
  options.museumSettings[text.substr(0, sign)] = Engine::TryParseJson(value).value_or(Json(value));
  return true;
}

// Checks the command while the options are read, because RunCommand() relies on FindCommand()
// finding it. After a false result, the last entry of `commands` must not be run.
bool ReadCommand(LaunchOptions& options, Value call) {
  options.commands.push_back(call);
  return FindCommand(call);
}

std::string ListCommands(const char* heading, Command::Moment moment) {
  std::string text = heading;
  for (const Command& command : AllCommands()) {
    if (command.moment != moment) continue;
    // Pads an empty string to 32 spaces, which puts the commands two columns further right than
    // the second heading in DescribeRunOption().
    text += fmt::format("\n{:32}{}", "", command.name);
    if (command.value) text += fmt::format("={}", command.value);
  }
  return text;
}

std::string DescribeTaskOption() {
  // These numbers only appear in the help text. ReadTask() doesn't limit the step to this range.
  constexpr int kStepBeforeTask = -1, kStepAfterTask = 201;  // see GameLaunchProcess::FastForwardStory
  return fmt::format(
      "starts a new game and jumps to the task with this name or id; step {} is before it, {} after it",
      kStepBeforeTask, kStepAfterTask);
}

std::string DescribeRunOption() {
  return ListCommands("instead of the game:", Command::InsteadOfTheGame) + fmt::format("\n{:30}", "") +
         ListCommands("or after the launch of the museum:", Command::AfterTheLaunch);
}

constexpr char kLevelCheats[] = "desk";

}  // namespace

std::span<const LaunchOption> DeveloperOptions() {
  // Built at the first call, since the help text for "run" needs the command table. AllCommands()
  // creates that table on demand, so no order of initialization between the two files matters.
  static const LaunchOption options[]{
      {"quick", kNoValue, "enters the museum without the main menu", ReadQuick},
      {"task", "TASK[:STEP]", DescribeTaskOption(), ReadTask},
      {"play-all-tasks", kNoValue,
       "plays the museum's story automatically, without levels, and logs the times", ReadPlayAll},
      {"unlimited", "CURRENCY", "makes star, coin or energy unlimited for a day", ReadUnlimited},
      {"tooling", "ORIGIN", "starts the museum for the content tool, whose web page has this origin",
       ReadTooling},
      {"guides", kNoValue, "draws the camera's bounds and the paths of characters, cars and speech bubbles",
       ReadDebugLines},
      {kLevelCheats, kNoValue,
       "turns on cheats: rewards without advertisements, Ctrl+G finds an object, and --standalone has free "
       "boosters and energy",
       ReadLevelCheats},
      {"debug-version", kNoValue, "marks the developers' panel, and always shows the tutorial about energy",
       ReadDebugVersion},
      {"set", "NAME=VALUE", "changes a setting of the museum, such as StartAsNewGame=true", ReadSetting},
      {"run", "COMMAND", DescribeRunOption(), ReadCommand},
  };
  return options;
}

}  // namespace Tools
