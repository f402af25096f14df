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

const RenoJsonContainer& Content() {
  return *MetagameSettings::Current().RenovationGameData();
}

void Require(bool holds, const std::string& problem) {
  if (!holds) throw std::runtime_error(problem);
}

void RequireMuseum() {
  Require(GameIsRunning(), "This command needs the museum");
}

// Calls `line` for each item and joins the results with line breaks. Empty results are left out.
std::string LinesOf(const auto& items, const auto& line) {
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
  const auto start = std::chrono::steady_clock::now();
  const auto csv = ReadText(file);
  Require(csv && LocalizationImporter::ImportTextAsset(*csv), file + " is no table of translations");
  const auto taken = std::chrono::floor<std::chrono::milliseconds>(std::chrono::steady_clock::now() - start);
  return fmt::format("{}ms\n{}", taken.count(),
                     LocalizationDatabase::GetLocalization("Scaredy cat! (laughing)", "fr"));
}

std::string PrintQuestRewardModels(Value) {
  return LinesOf(Content().Models, [](const ModelDefinition& model) {
    return model.QuestReward ? fmt::format("{} - {}", model.ModelId, model.Name) : "";
  });
}

void TestModelUnlock(Value modelId) {
  const auto id = Zelbrook::Utils::Parsing::TryParse<int>(modelId);
  Require(id.has_value(), modelId + " is no model's id");
  RequireMuseum();
  RenovationGameApi::Metagame().SetRewardFurnitureUnlocked(ModelId(*id));
}

void SaveGame(Value where) {
  Require(where == "local" || where == "remote", where + " is neither local nor remote");
  RequireMuseum();
  Progression::Save(where == "remote", /*force=*/false);
}

void DeleteDownloadedPacksList(Value) {
  Require(Delete(MockAssetBundleLoader::MarkerFile()), "The list of packs is still there");
}

std::string OpenSaveLocation(Value) {
  SDL_OpenURL(("file://" + absolute(DataFolder()).string()).c_str());
  return DataFolder().string();
}

void Logout(Value) {
  if (!GameIsRunning()) return ReportWarning("Logout is only works in play mode");
  if (!PlayerService::Initialized())
    return ReportWarning("wait for player service to be initialized being using Logout");
  CoroutineDirector::StartCoroutine(PlayerService::Logout());
}

std::string FriendlySceneNames(Value) {
  return LinesOf(ListContent("templates/scenes"),
                 [](const std::filesystem::path& file) { return file.stem().string(); });
}

std::string FriendlyTaskGroups(Value) {
  return LinesOf(Content().TaskGroups, [](const TaskGroupDefinition& group) {
    return fmt::format("{} - {}\t{}", group.RoomId, group.Name, group.TaskGroupId);
  });
}

auto AssetsList(const char* type) {
  return [type](Value) {
    return LinesOf(Content().Assets, [&](const AssetDefinition& asset) {
      return asset.Type == type ? fmt::format("{}\t{}", asset.Address, asset.AssetId) : "";
    });
  };
}

std::string AdServices(Value) {
  return LinesOf(RenovationGameApi::Services().GetAdServices(), std::identity{});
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
  return "Unknown control type";
}

std::string ControlModeHint(Value) {
  const MetagameSettings& settings = MetagameSettings::Current();
  return fmt::format("<b>Editor:</b> {}\n<b>Build:</b> {}",
                     ControlModeToDescription(settings.EditorControlMode),
                     ControlModeToDescription(settings.BuildControlMode));
}

std::string ExportForTooling(Value folder) {
  RequireMuseum();
  auto& exporter =
      Template::Load("tools/exporter")->Copy<Vantorel::Tooling::ToolingExporter>(World::Current().Root());
  const bool isWritten = exporter.Export(*MetagameCore::Current(), folder);
  exporter.Self().Destroy();
  Require(isWritten, "The export is incomplete");
  return "Created " + folder;
}

void StartFastForwardLoop(Value file) {
  RequireMuseum();
  CoroutineDirector::StartCoroutine(FastForwardLoop(file));
}

std::string TestGameServer(Value endpoint) {
  auto& test = World::Current().Root().AddChild("GameServerTest").Add<Remote::GameServerTest>();
  test.Endpoint = endpoint;
  test.Test();
  return "The server's answers go to the log, which --verbose shows";
}

// Wraps a function without a result, so that it can be used as a command that prints nothing.
auto Silent(std::function<void(Value)> run) {
  return [run = std::move(run)](Value value) {
    run(value);
    return std::string();
  };
}

void RunAndPrint(const Command& command, Value value) {
  if (const std::string said = command.run(value); !said.empty()) fmt::print("{}\n", said);
  std::fflush(stdout);
}

Routine RunAfterTheLaunch(const Command& command, std::string value) {
  co_await Until([] { return !MetagameCore::Current() || GameIsRunning(); });
  RunAndPrint(command, value);
}

}  // namespace

std::span<const Command> Commands() {
  using enum Command::Moment;
  static const Command commands[]{
      {"ExportLocalizationCsv", nullptr, InsteadOfTheGame, ExportLocalizationCsv},
      {"PrintQuestRewardModels", nullptr, InsteadOfTheGame, PrintQuestRewardModels},
      {"DeleteSaveFile", nullptr, InsteadOfTheGame, Silent([](Value) { Progression::DeleteLocalSave(); })},
      {"OpenSaveLocation", nullptr, InsteadOfTheGame, OpenSaveLocation},
      {"DeleteDownloadedPacksList", nullptr, InsteadOfTheGame, Silent(DeleteDownloadedPacksList)},
      {"FriendlySceneNames", nullptr, InsteadOfTheGame, FriendlySceneNames},
      {"FriendlyTaskGroups", nullptr, InsteadOfTheGame, FriendlyTaskGroups},
      {"VideoAssets", nullptr, InsteadOfTheGame, AssetsList("Video")},
      {"AudioAssets", nullptr, InsteadOfTheGame, AssetsList("Audio")},
      {"SubtitleAssets", nullptr, InsteadOfTheGame, AssetsList("Generic")},
      {"AdServices", nullptr, InsteadOfTheGame, AdServices},
      {"ControlModeHint", nullptr, InsteadOfTheGame, ControlModeHint},
      {"ImportLocalizationCsv", "FILE", AfterTheLaunch, ImportLocalizationCsv},
      {"SetLocale", "CODE", AfterTheLaunch, Silent(LocalizationManager::SetLocale)},
      {"TestModelUnlock", "MODEL", AfterTheLaunch, Silent(TestModelUnlock)},
      {"SaveGame", "local|remote", AfterTheLaunch, Silent(SaveGame)},
      {"Logout", nullptr, AfterTheLaunch, Silent(Logout)},
      {"FastForwardLoop", "FILE", AfterTheLaunch, Silent(StartFastForwardLoop)},
      {"ExportForTooling", "FOLDER", AfterTheLaunch, ExportForTooling},
      {"TestGameServer", "ADDRESS", AfterTheLaunch, TestGameServer},
  };
  return commands;
}

const Command* FindCommand(const std::string& call) {
  const size_t sign = call.find('=');
  for (const Command& command : Commands()) {
    if (call.substr(0, sign) == command.name && (sign != call.npos) == (command.value != nullptr))
      return &command;
  }
  return nullptr;
}

void RunCommand(const std::string& call) {
  const Command& command = *FindCommand(call);
  const std::string value = command.value ? call.substr(call.find('=') + 1) : "";
  if (command.moment == Command::AfterTheLaunch) {
    CoroutineDirector::StartCoroutine(RunAfterTheLaunch(command, value));
  } else {
    RunAndPrint(command, value);
    World::Current().Quit();
  }
}

bool GameIsRunning() {
  return MetagameCore::Current() && MetagameCore::Current()->Completed;
}

}  // namespace Tools
