#pragma once

#include "museum/data/MetagameSettings.h"
#include "museum/launch/LaunchReports.h"
#include "museum/launch/MuseumSystems.h"
#include "museum/scripting/intents/LaunchIntents.h"

namespace Vantorel::Museum {

// Launches the museum. A table of steps leads from the first loading screen to the beginning of the story.
class GameLaunchProcess {
 public:
  // The launch creates the museum and stores its main objects in `systems`.
  GameLaunchProcess(Engine::Node& root, MuseumSystems& systems, std::string pingAddress);

  Engine::Routine PerformPreGameLoading();

 private:
  using TransitionType = PreGameMenuIntent::TransitionType;
  struct Step;

  static const std::vector<Step> kSteps;
  Engine::Routine RunStep(const Step& step);
  void ShowProgress(float progress, const std::string& text) const;

  Engine::Routine StartUp();
  Engine::Routine SetupInitialRenoDatabase();
  // Runs the components that the setting PreMetagameLoaders names, such as the one that loads the
  // hidden-object levels.
  Engine::Routine ProcessPreGameLoaders();
  Engine::Routine RegisterBundledAssets();
  Engine::Routine LoadRemoteConfigs();
  Engine::Routine CreateGameSystems();
  void AttachInitialEventListeners();
  Engine::Routine QuitIfPartsOfGameAreMissing();
  Engine::Routine PreloadInitialAssets();
  Engine::Routine PreloadFurniture();
  void OpenMainMenu();
  // Shows the main menu until the player presses "Play".
  Engine::Routine WaitOnMainMenu();
  Engine::Routine WaitForPlayButton();
  Engine::Routine ContinueWithoutPlayButton();
  void StartWithoutMainMenu();
  void CloseLoadingScreen() const;
  Engine::Routine LoadSavedGame();
  void LookAtMainCharactersRoom() const;
  Engine::Routine ShowMuseum();
  Engine::Routine TransitionMenuToGame();
  static void ResumeMusic();
  Engine::Routine EnterGame();
  void StartStoryTasksAndCharacterActivities() const;
  void FastForwardStory(const TaskGroupDefinition& rootGroupOfStoryTasks) const;
  Engine::Routine BeginStory(TaskGroupDefinition rootGroupOfStoryTasks);
  Engine::Routine BeginTasks(TaskGroupDefinition rootGroupOfStoryTasks, bool isFirstRun);
  static void OpenMuseumScreens(bool isFirstRun);
  // Runs the components that the setting PostMetagameLoaders names. This is the last step of the launch.
  Engine::Routine ProcessPostGameLoaders();

  Engine::Node& root_;
  MuseumSystems& systems_;
  const std::string pingAddress_;
  MetagameSettings& settings_ = MetagameSettings::Current();
  LaunchReports reports_;
  bool hasReachedMenu_ = false;
  const std::shared_ptr<Zelbrook::Utils::WaitForContinue> playPressed_ =
      std::make_shared<Zelbrook::Utils::WaitForContinue>();
  // The menu waits for this result, and then plays the transition into the game.
  const std::shared_ptr<Zelbrook::Utils::WaitForResult<TransitionType>> transitionOutOfMenu_ =
      std::make_shared<Zelbrook::Utils::WaitForResult<TransitionType>>();
};

}  // namespace Vantorel::Museum
