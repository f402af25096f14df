/*
 * Runs developer commands by name from a table that pairs each name with a moment and a function.
 * FindCommand() matches an argument with the table; RunCommand() then cuts out the value and
 * either runs the function at once and quits, or starts a coroutine that waits for the launch. The
 * functions return the text to print and mostly report failure by throwing through Require(), and
 * WithoutOutput() adapts those without a result. Several call RequireMuseum() first, because the
 * wait also ends when there is no museum at all.
 */
#include "tools/launch/Commands.h"

#include <SDL.h>

#include "engine/files/Content.h"
#include "engine/files/Files.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/assets/packs/MockAssetBundleLoader.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/account/PlayerService.h"
#include "museum/data/save/Progression.h"
#include "museum/data/text/Localization.h"
#include "museum/data/text/LocalizationExporter.h"
#include "museum/launch/MetagameCore.h"
#include "tools/content-bridge/ToolingExporter.h"
#include "tools/launch/TaskLoops.h"
#include "tools/playtest/GameServerTest.h"
#include "utils/CoroutineDirector.h"
#include "utils/Parsing.h"

namespace Tools {

using namespace Engine;
using namespace Vantorel::Museum;
using Vantorel::RenovationGame::RenovationGameApi;
using Zelbrook::Utils::CoroutineDirector;
using Value = const std::string&;

namespace {

// Goes through the settings and not through MetagameCore, so commands that run instead of the game
// can use it as well. RenovationGameData() must not be null here.
const RenoJsonContainer& Content() {
  return *MetagameSettings::Current().RenovationGameData();
}

void Require(bool condition, const std::string& problem) {
  if (!condition) throw std::runtime_error(problem);
}

void RequireMuseum() {
  Require(GameIsRunning(), "This command needs the museum");
}

// Calls `line` for each item and joins the results with line breaks. Empty results are left out.
std::string JoinLines(const auto& items, const auto& line) {
  // A line break is put before a result only if there is already text, so "a", "" and "b" become
  // "a\nb", without a blank line or a break at the end. Callers use this to filter: they return an
  // empty string for items to skip.
  std::string text;
  for (const auto& item : items) {
    const std::string& next = line(item);
    if (!next.empty()) text += (text.empty() ? "" : "\n") + next;
  }
  return text;
}

std::string ExportLocalizationCsv(Value) {
  const auto file = DataFolder() / "localization-template.csv";
  Require(WriteFile(file, LocalizationExporter::ExportJsonStrings(Content())), "Nothing was exported");
  return "Created " + file.string();
}

std::string ImportLocalizationCsv(Value file) {
  // The measured time covers reading the file as well as importing it. The steady clock keeps the
  // result right even if the system time is changed meanwhile.
  const auto start = std::chrono::steady_clock::now();
  const auto csv = ReadText(file);
  // The import is tried only if the file could be read; both failures lead to the same message.
  Require(csv && LocalizationImporter::ImportTextAsset(*csv), file + " is not a table of translations");
  const auto duration =
      std::chrono::floor<std::chrono::milliseconds>(std::chrono::steady_clock::now() - start);
  // Looked up after the import and after the time is taken, so the printed sample comes from the
  // current translations and doesn't add to the duration.
  const std::string exampleOfTranslation =
      LocalizationDatabase::GetLocalization("Scaredy cat! (laughing)", "fr");
  return fmt::format("{}ms\n{}", duration.count(), exampleOfTranslation);
}

std::string ListQuestRewardModels(Value) {
  return JoinLines(Content().Models, [](const ModelDefinition& model) {
    return model.QuestReward ? fmt::format("{} - {}", model.ModelId, model.Name) : "";
  });
}

// Checks the number before the museum, so a mistyped id is reported as such even if the museum
// isn't running.
void TestModelUnlock(Value modelId) {
  const auto id = Zelbrook::Utils::Parsing::TryParse<int>(modelId);
  Require(id.has_value(), modelId + " is not the id of a model");
  RequireMuseum();
  RenovationGameApi::Metagame().SetRewardFurnitureUnlocked(ModelId(*id));
}

void SaveGame(Value where) {
  // Any other word must be refused here, because the call below treats everything except "remote"
  // as a local save.
  Require(where == "local" || where == "remote", where + " is neither local nor remote");
  RequireMuseum();
  Progression::Save(where == "remote", /*force=*/false);
}

void DeleteDownloadedPacksList(Value) {
  Require(Delete(MockAssetBundleLoader::InstalledPacksFile()),
          "The list of downloaded packs could not be deleted");
}

std::string OpenSaveLocation(Value) {
  // A file URL needs an absolute path, while the printed path stays as DataFolder() gives it.
  SDL_OpenURL(("file://" + absolute(DataFolder()).string()).c_str());
  return DataFolder().string();
}

// Unlike the other commands, this one answers a wrong moment with a warning and not with an
// exception. The logout itself is a coroutine, so it can still be in progress when the command
// returns.
void Logout(Value) {
  if (!GameIsRunning()) return ReportWarning("Logout is only works in play mode");
  if (!PlayerService::Initialized())
    return ReportWarning("wait for player service to be initialized being using Logout");
  CoroutineDirector::StartCoroutine(PlayerService::Logout());
}

std::string ListScenes(Value) {
  return JoinLines(ListContent("templates/scenes"),
                   [](const std::filesystem::path& file) { return file.stem().string(); });
}

std::string ListTaskGroups(Value) {
  return JoinLines(Content().TaskGroups, [](const TaskGroupDefinition& group) {
    return fmt::format("{} - {}\t{}", group.RoomId, group.Name, group.TaskGroupId);
  });
}

constexpr char kTypeOfSubtitles[] = "Generic";

// Makes one command function for each asset type. The lambda keeps only the pointer, so `type`
// must live as long as the command table, as literals and kTypeOfSubtitles do.
auto AssetsList(const char* type) {
  return [type](Value) {
    return JoinLines(Content().Assets, [&](const AssetDefinition& asset) {
      return asset.Type == type ? fmt::format("{}\t{}", asset.Address, asset.AssetId) : "";
    });
  };
}

std::string ListAdServices(Value) {
  return JoinLines(RenovationGameApi::Services().GetAdServices(), std::identity{});
}

const char* ControlModeToDescription(ControlMode mode) {
  switch (mode) {
    case ControlMode::Desktop:
      return "Pointer events only, scroll wheel for zooming";
    case ControlMode::Mobile:
      return "Touch events only, multitouch zoom supported";
    case ControlMode::MobileEmulatedOnDesktop:
      return "Mouse events will be converted to touch events - multitouch can be simulated by holding Left "
             "Ctrl and dragging";
    case ControlMode::WebTooling:
      return "Desktop-style controls, but with more relaxed zoom limits and right-click to pan instead of "
             "left-click";
  }
  // Reached only if the mode has a value that none of the cases names. As the switch has no
  // default, compilers can warn when a new mode is missing.
  return "Unknown control type";
}

std::string DescribeTouchAndMouseControls(Value) {
  const MetagameSettings& settings = MetagameSettings::Current();
  return fmt::format("<b>Editor:</b> {}\n<b>Build:</b> {}",
                     ControlModeToDescription(settings.EditorControlMode),
                     ControlModeToDescription(settings.BuildControlMode));
}

std::string ExportForTooling(Value folder) {
  RequireMuseum();
  auto& exporter =
      Template::Load("tools/exporter")->Copy<Vantorel::Tooling::ToolingExporter>(World::Current().Root());
  const bool isWritten = exporter.ExportRecordsForContentTool(*MetagameCore::Current(), folder);
  // Destroyed before the result is checked, because Require() throws on an incomplete export and
  // would leave the temporary exporter in the world.
  exporter.Self().Destroy();
  Require(isWritten, "The export is incomplete");
  return "Created " + folder;
}

// Returns as soon as the loop has started; the loop itself goes on until the program ends.
void CompleteAllTasksAndWriteCsv(Value csvFile) {
  RequireMuseum();
  CoroutineDirector::StartCoroutine(FastForwardLoop(csvFile));
}

// Doesn't call RequireMuseum(), so it also runs if there is no museum. The endpoint must be set
// before Test() is called.
std::string TestGameServer(Value endpoint) {
  auto& test = World::Current().Root().AddChild("GameServerTest").Add<Remote::GameServerTest>();
  test.Endpoint = endpoint;
  test.Test();
  return "The server's answers are written to the log, which --verbose shows";
}

// Wraps a function without a result, so that it can be used as a command that prints nothing.
auto WithoutOutput(std::function<void(Value)> run) {
  // The lambda has to own `run`, since it is kept in the command table long after this function
  // has returned.
  return [run = std::move(run)](Value value) {
    run(value);
    return std::string();
  };
}

void RunAndPrint(const Command& command, Value value) {
  if (const std::string output = command.run(value); !output.empty()) fmt::print("{}\n", output);
  // Output to a file or pipe is buffered, so without the flush it could appear much later while
  // the game continues.
  std::fflush(stdout);
}

// Takes `value` as a copy because the coroutine outlives the local string in RunCommand().
// `command` can be a reference, since it points into the static table.
Routine RunAfterTheLaunch(const Command& command, std::string value) {
  // Waits only while a museum exists that is still launching. Without a museum the command runs at
  // once, and those that need one then fail in RequireMuseum().
  co_await Until([] { return !MetagameCore::Current() || GameIsRunning(); });
  RunAndPrint(command, value);
}

}  // namespace

std::span<const Command> AllCommands() {
  using enum Command::Moment;
  // Must stay static: the span, the result of FindCommand() and waiting coroutines all refer to
  // these entries. The order here is also the order within each list of the help text.
  static const Command commands[]{
      {"ExportLocalizationCsv", kNoValue, InsteadOfTheGame, ExportLocalizationCsv},
      {"PrintQuestRewardModels", kNoValue, InsteadOfTheGame, ListQuestRewardModels},
      {"DeleteSaveFile", kNoValue, InsteadOfTheGame,
       WithoutOutput([](Value) { Progression::DeleteLocalSave(); })},
      {"OpenSaveLocation", kNoValue, InsteadOfTheGame, OpenSaveLocation},
      {"DeleteDownloadedPacksList", kNoValue, InsteadOfTheGame, WithoutOutput(DeleteDownloadedPacksList)},
      {"FriendlySceneNames", kNoValue, InsteadOfTheGame, ListScenes},
      {"FriendlyTaskGroups", kNoValue, InsteadOfTheGame, ListTaskGroups},
      {"VideoAssets", kNoValue, InsteadOfTheGame, AssetsList("Video")},
      {"AudioAssets", kNoValue, InsteadOfTheGame, AssetsList("Audio")},
      {"SubtitleAssets", kNoValue, InsteadOfTheGame, AssetsList(kTypeOfSubtitles)},
      {"AdServices", kNoValue, InsteadOfTheGame, ListAdServices},
      {"ControlModeHint", kNoValue, InsteadOfTheGame, DescribeTouchAndMouseControls},
      {"ImportLocalizationCsv", "FILE", AfterTheLaunch, ImportLocalizationCsv},
      {"SetLocale", "CODE", AfterTheLaunch, WithoutOutput(LocalizationManager::SetLocale)},
      {"TestModelUnlock", "MODEL", AfterTheLaunch, WithoutOutput(TestModelUnlock)},
      {"SaveGame", "local|remote", AfterTheLaunch, WithoutOutput(SaveGame)},
      {"Logout", kNoValue, AfterTheLaunch, WithoutOutput(Logout)},
      {"FastForwardLoop", "FILE", AfterTheLaunch, WithoutOutput(CompleteAllTasksAndWriteCsv)},
      {"ExportForTooling", "FOLDER", AfterTheLaunch, ExportForTooling},
      {"TestGameServer", "ADDRESS", AfterTheLaunch, TestGameServer},
  };
  return commands;
}

// Splits at the first '=', so "SaveGame=local" is compared as "SaveGame", and further signs belong
// to the value. Without a sign, substr(0, npos) is the whole text. "Logout=1" and a bare
// "SaveGame" are both refused, but "SaveGame=" passes, and the command itself has to judge the
// empty value.
const Command* FindCommand(const std::string& commandText) {
  const size_t sign = commandText.find('=');
  for (const Command& command : AllCommands()) {
    if (commandText.substr(0, sign) == command.name &&
        (sign != commandText.npos) == (command.value != nullptr))
      return &command;
  }
  return nullptr;
}

void RunCommand(const std::string& commandText) {
  const Command& command = *FindCommand(commandText);
  // For "TestModelUnlock=12" this is "12".
  const std::string value = command.value ? commandText.substr(commandText.find('=') + 1) : "";
  if (command.moment == Command::AfterTheLaunch) {
    CoroutineDirector::StartCoroutine(RunAfterTheLaunch(command, value));
  } else {
    RunAndPrint(command, value);
    // Not reached if the command throws; the caller then decides how the program ends.
    World::Current().Quit();
  }
}

// Tests the pointer first, so it can be called at any time, even before the museum is created.
bool GameIsRunning() {
  return MetagameCore::Current() && MetagameCore::Current()->Completed;
}

}  // namespace Tools
