#pragma once

#include "engine/scene/Shared.h"
#include "museum/data/tasks/TaskLife.h"
#include "museum/scripting/StoryFocus.h"
#include "museum/scripting/methods/ToolingExport.h"

namespace Vantorel::Museum {

class AudioCrossfader;
class MuseumBuildingManager;
class MuseumFurnisher;

// Plays the story's sequences, and holds what their methods move. It stands beside the world that it moves:
//
//   co_await SequenceExecutor::Current()->ExecuteSequenceRoutine(id, /*foregrounded=*/true);
class SequenceExecutor : public StoryFocus, public Engine::Single<SequenceExecutor> {
 public:
  static SequenceExecutor* Current() { return Instance(); }
  // The scopes that scripts can call, the same for every executor. The module sets them at start-up.
  static inline ScopeList Scopes;
  // By its name, such as "Camera"; none, and an error, when there is no such scope.
  static const ScriptableMethodScope* GetScopeOfType(std::string_view name);

  Engine::Ref<MuseumBuildingManager> BuildingManager;
  Engine::Ref<WorldCharacterManager> CharacterHandler;
  Engine::Ref<MuseumFurnisher> Furnisher;
  Engine::Ref<AudioCrossfader> MusicFader;
  Zelbrook::Vtui::UiElementRef UpgradesElement, ChoiceElement, TaskAvailableElement;
  FIELDS_OF(StoryFocus, BuildingManager, CharacterHandler, Furnisher, MusicFader, UpgradesElement,
            ChoiceElement, TaskAvailableElement)

  static Engine::Routine ExecuteTask(TaskDefinition task) { return TaskLife::ExecuteTask(std::move(task)); }

  // A sequence that begins by setting its type has that one, whatever is asked for.
  Engine::Routine ExecuteSequenceRoutine(SequenceId sequenceId, bool foregrounded,
                                         SkipFlagRef interruptFlag = nullptr, int startIndex = 0);
  // Applies its action calls at once; an end of -1 is the sequence's own.
  void ExecuteSequenceImmediate(SequenceId sequenceId, int startIndex = 0, int endIndex = -1);
  // Whether the sequence insists on the foreground or on the background.
  static std::optional<bool> HasExplicitSequenceType(const SequenceDefinition& sequence);

  // For developers and their tools.
  static std::vector<MethodScopeDescriptor> GetImplementedMethods() { return DescribeScopes(Scopes); }

  // Spare: nothing calls these at present.
  void ExecuteSequence(SequenceId sequenceId, bool foregrounded);
  static void TestExecute(std::string_view scope, const std::string& action,
                          const std::map<std::string, std::string>& arguments);
  void TweenCamera(Engine::Vec3 position);

 private:
  void OnCreate() override;
  void NewTaskAvailable(const TaskDefinition& task, bool fromFastForward);
};

}  // namespace Vantorel::Museum
