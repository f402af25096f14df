#include "tools/launch/Commands.h"

#include <SDL.h>

#include "engine/files/Content.h"
#include "engine/files/Files.h"
#include "game-bridge/RenovationGameApi.h"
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

// Of the items for which `line` gives any text.
std::string LinesOf(const auto& items, const auto& line) {
  std::string text;
  for (const auto& item : items) {
    if (const std::string next = line(item); !next.empty()) text += (text.empty() ? "" : "\n") + next;
  }
  return text;
}

std::string ExportLocalizationCsv(Value) {
  const auto file = DataFolder() / "localization-template.csv";
  return WriteFile(file, LocalizationExporter::ExportJsonStrings(Content())) ? "Created " + file.string()
                                                                             : "";
}

std::string ImportLocalizationCsv(Value file) {
  const auto start = std::chrono::steady_clock::now();
  const auto csv = ReadText(file);
  if (!csv || !LocalizationImporter::ImportTextAsset(*csv)) return file + " is no table of translations";
  const auto taken = std::chrono::floor<std::chrono::milliseconds>(std::chrono::steady_clock::now() - start);
  return fmt::format("{}ms\n{}", taken.count(),
                     LocalizationDatabase::GetLocalization("Scaredy cat! (laughing)", "fr"));
}

std::string PrintQuestRewardModels(Value) {
  return LinesOf(Content().Models, [](const ModelDefinition& model) {
    return model.QuestReward ? fmt::format("{} - {}", model.ModelId, model.Name) : "";
  });
}

std::string TestModelUnlock(Value modelId) {
  RenovationGameApi::Metagame().SetRewardFurnitureUnlocked(std::stoi(modelId));
  return {};
}

std::string OpenSaveLocation(Value) {
  SDL_OpenURL(("file://" + absolute(DataFolder()).string()).c_str());
  return DataFolder().string();
}

std::string Logout(Value) {
  if (!PlayerService::Initialized()) return "wait for player service to be initialized being using Logout";
  CoroutineDirector::StartCoroutine(PlayerService::Logout());
  return {};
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
             "Ctrl "
             "and dragging";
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
  auto& exporter =
      Template::Load("tools/exporter")->Copy<Vantorel::Tooling::ToolingExporter>(World::Current().Root());
  const bool isWritten = exporter.Export(*MetagameCore::Current(), folder);
  exporter.Self().Destroy();
  return isWritten ? "Created " + folder : "";
}

void TestGameServer(Value endpoint) {
  auto& test = World::Current().Root().AddChild("GameServerTest").Add<Remote::GameServerTest>();
  test.Endpoint = endpoint;
  test.Test();
}

// For a command that has nothing to say.
auto Silent(std::function<void(Value)> run) {
  return [run = std::move(run)](Value value) {
    run(value);
    return std::string();
  };
}

}  // namespace

std::span<const Command> Commands() {
  using enum Command::Moment;
  static const Command commands[]{
      {"ExportLocalizationCsv", nullptr, InsteadOfTheGame, ExportLocalizationCsv},
      {"PrintQuestRewardModels", nullptr, InsteadOfTheGame, PrintQuestRewardModels},
      {"DeleteSaveFile", nullptr, InsteadOfTheGame, Silent([](Value) { Progression::DeleteLocalSave(); })},
      {"OpenSaveLocation", nullptr, InsteadOfTheGame, OpenSaveLocation},
      {"DeleteDownloadedPacksList", nullptr, InsteadOfTheGame,
       Silent([](Value) { Delete(DataFolder() / "DownloadedPacks.txt"); })},
      {"FriendlySceneNames", nullptr, InsteadOfTheGame, FriendlySceneNames},
      {"FriendlyTaskGroups", nullptr, InsteadOfTheGame, FriendlyTaskGroups},
      {"VideoAssets", nullptr, InsteadOfTheGame, AssetsList("Video")},
      {"AudioAssets", nullptr, InsteadOfTheGame, AssetsList("Audio")},
      {"SubtitleAssets", nullptr, InsteadOfTheGame, AssetsList("Generic")},
      {"AdServices", nullptr, InsteadOfTheGame, AdServices},
      {"ControlModeHint", nullptr, InsteadOfTheGame, ControlModeHint},
      {"ImportLocalizationCsv", "FILE", AfterTheLaunch, ImportLocalizationCsv},
      {"SetLocale", "CODE", AfterTheLaunch, Silent(LocalizationManager::SetLocale)},
      {"TestModelUnlock", "MODEL", AfterTheLaunch, TestModelUnlock},
      {"SaveGame", "local|remote", AfterTheLaunch,
       Silent([](Value where) { Progression::Save(where == "remote", /*force=*/false); })},
      {"Logout", nullptr, AfterTheLaunch, Logout},
      {"FastForwardLoop", "FILE", AfterTheLaunch,
       Silent([](Value file) { CoroutineDirector::StartCoroutine(FastForwardLoop(file)); })},
      {"ExportForTooling", "FOLDER", AfterTheLaunch, ExportForTooling},
      {"TestGameServer", "ADDRESS", AfterTheLaunch, Silent(TestGameServer)},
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

Routine RunCommand(std::string call) {
  const Command& command = *FindCommand(call);
  if (command.moment == Command::AfterTheLaunch)
    co_await Until([] { return MetagameCore::Current() && MetagameCore::Current()->Completed; });
  const std::string said = command.run(call.substr(call.find('=') + 1));
  if (!said.empty()) fmt::print("{}\n", said);
  std::fflush(stdout);
  if (command.moment == Command::InsteadOfTheGame) World::Current().Quit();
}

}  // namespace Tools
