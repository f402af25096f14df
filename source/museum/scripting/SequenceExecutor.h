#pragma once

#include "engine/scene/Shared.h"
#include "museum/data/tasks/TaskRunner.h"
#include "museum/scripting/StoryFocus.h"
#include "museum/scripting/methods/ToolingExport.h"

namespace Vantorel::Museum {

class AudioCrossfader;
class MuseumBuildingManager;
class MuseumFurnisher;

// Plays the story's scripts, which are called sequences here. Its fields refer to the parts of the museum
// that script methods control. This plays a script and waits until it has ended:
//
//   co_await SequenceExecutor::Current()->ExecuteSequenceRoutine(id, /*foregrounded=*/true);
class SequenceExecutor : public StoryFocus, public Engine::Single<SequenceExecutor> {
 public:
  static SequenceExecutor* Current() { return Instance(); }
  // The groups of methods that scripts can call, such as "Camera". RegisterScriptingComponents sets them at
  // start-up.
  static inline ScriptMethodGroups Scopes;
  // Returns the group with this name, such as "Camera". If there is none, logs an error and returns null.
  static const ScriptableMethodScope* GetScopeOfType(std::string_view methodGroupName);

  Engine::Ref<MuseumBuildingManager> BuildingManager;
  Engine::Ref<WorldCharacterManager> CharacterHandler;
  Engine::Ref<MuseumFurnisher> Furnisher;
  Engine::Ref<AudioCrossfader> MusicFader;
  Zelbrook::Vtui::UiElementRef UpgradesElement, ChoiceElement, TaskAvailableElement;
  FIELDS_OF(StoryFocus, BuildingManager, CharacterHandler, Furnisher, MusicFader, UpgradesElement,
            ChoiceElement, TaskAvailableElement)

  static Engine::Routine ExecuteTask(TaskDefinition task) { return TaskRunner::ExecuteTask(std::move(task)); }

  // Plays a script in the foreground, where it has the player's attention, or in the background. If the
  // script begins with a call of SetSequenceType, that call decides instead of `foregrounded`.
  Engine::Routine ExecuteSequenceRoutine(SequenceId sequenceId, bool foregrounded,
                                         SkipFlagRef interruptFlag = nullptr, int startIndex = 0);
  // Applies the script's method calls at once, without playing them. endIndex is the first item that is not
  // applied, or -1 to continue to the end of the script.
  void ExecuteSequenceImmediate(SequenceId sequenceId, int startIndex = 0, int endIndex = -1);
  // If the script begins with a call of SetSequenceType, returns whether this call makes it play in the
  // foreground, where it has the player's attention. Otherwise returns nullopt.
  static std::optional<bool> HasExplicitSequenceType(const SequenceDefinition& sequence);

  // For developer tools: returns a description of all script methods.
  static std::vector<MethodScopeDescriptor> GetImplementedMethods() { return DescribeMethodGroups(Scopes); }

  // Spare: not called by the game, but code outside this repository may use these functions.
  void ExecuteSequence(SequenceId sequenceId, bool foregrounded);
  static void TestExecute(std::string_view scope, const std::string& action,
                          const std::map<std::string, std::string>& arguments);
  void TweenCamera(Engine::Vec3 position);

 private:
  void OnCreate() override;
  // Called when a task becomes available, to announce it to the player.
  void NewTaskAvailable(const TaskDefinition& taskToAnnounce, bool isStoryFastForwarding);
};

}  // namespace Vantorel::Museum
