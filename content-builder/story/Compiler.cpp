#include "story/Compiler.h"

#include "story/Assets.h"
#include "story/Calls.h"
#include "story/Cast.h"
#include "story/DesignTitles.h"
#include "story/Rewards.h"
#include "story/TaskGraph.h"

namespace ContentBuilder::Story {
namespace {

// Minimum time before the game repeats a small scene between two tasks. It is longer if the characters speak,
// because a repeated joke is boring.
constexpr float kSecondsBetweenSpokenChatter = 900, kSecondsBetweenSilentChatter = 90;

// Compiles the story in two steps. The first reads the definitions in all files. The second compiles the
// scripts, which can refer to every definition.
class Compiler {
 public:
  Compiler(RenoJsonContainer rooms, MuseumMeasurements measurements)
      : state_{std::move(rooms), std::move(measurements)} {
    state_.mistakes.RunAndCollectMistakes("the script methods",
                                          [&] { state_.content.ActionsMetadata = DescribeScriptMethods(); });
    state_.mistakes.RunAndCollectMistakes("the rooms", [&] { DefineNamesInRooms(); });
  }

  void Read(const SourceFile& file) {
    if (file.name.ends_with(".csv")) return AddTitlesOfSelectableFurniture(file, state_);
    for (const StoryEntry& entry : ParseEntries(file.name, file.text, state_.mistakes))
      state_.mistakes.RunAndCollectMistakes(entry.firstLine.location, [&] { ReadEntry(entry); });
  }

  CompiledStory Finish() {
    taskGraph_.LinkAndCheckTasks();
    for (const UncompiledScript& script : scripts_) CompileScript(script, actions_, state_);
    return {state_.content, state_.translations.ToCsv(), state_.filesToCopy, state_.mistakes.messages};
  }

 private:
  // Lets the story refer to everything that the rooms contain.
  void DefineNamesInRooms() {
    const RenoJsonContainer& rooms = state_.content;
    for (const auto& asset : rooms.Assets) symbols_.Define("Asset", asset.Address, asset.AssetId);
    for (const auto& waypoint : rooms.Waypoints)
      symbols_.Define("Waypoint", waypoint.Name, waypoint.WaypointId);
    for (const auto& group : rooms.ObjectGroups) DefineNameOfObjectGroup(group);
    for (const auto& object : rooms.Objects) {
      symbols_.Define("Object", object.Name, object.ObjectId);
      DefineNamesOfDesigns(object);
    }
  }

  // Lets the group's name also stand for one of its objects.
  void DefineNameOfObjectGroup(const ObjectGroupDefinition& group) {
    symbols_.Define("ObjectGroup", group.Name, group.ObjectGroupId);
    const ObjectDefinition* representativeObject = SingleObjectOfGroup(group, state_.content);
    if (representativeObject)
      symbols_.Define(kSingleObjectOfGroup, group.Name, representativeObject->ObjectId);
  }

  void DefineNamesOfDesigns(const ObjectDefinition& object) {
    const std::string designsOfThisObject = SymbolTable::JoinKindAndOwnerName("Placement", object.Name);
    for (const PlacementDefinition& design : object.Placements) {
      if (!design.Name.empty()) symbols_.Define(designsOfThisObject, design.Name, design.PlacementId);
    }
  }

  void ReadEntry(const StoryEntry& entry) {
    const std::string& keyword = entry.firstLine.words[0];
    const bool isTaskAvailableWithPreviousTask = keyword == "also";
    const bool isTaskThatStartsByItself = keyword == "scene";
    if (keyword == "task" || isTaskAvailableWithPreviousTask || isTaskThatStartsByItself)
      return scripts_.push_back(taskGraph_.AddTaskAndReturnItsScript(entry));
    if (keyword == "day") return taskGraph_.AddDayOfStory(entry);
    if (keyword == "chatter") return AddChatter(entry);
    if (keyword == "sequence") return AddSequence(entry);
    if (keyword == "character") return AddCharacter(entry, state_);
    if (keyword == "action") return actions_.AddAction(entry);
    ReadSingleLineEntry(entry.firstLine);
    if (!entry.indentedLines.empty()) throw Mistake("nothing can be indented below '{}'", keyword);
  }

  void ReadSingleLineEntry(ScriptLine line) {
    const std::string keyword = line.words[0];
    const bool isRewardForReturningPlayer = keyword == "return", isMusicTrackGroup = keyword == "pool";
    if (keyword == "daily") return AddRewardForOpeningGame(line, state_.content.DailyRewards, state_);
    if (isRewardForReturningPlayer)
      return AddRewardForOpeningGame(line, state_.content.ReturnRewards, state_);
    if (keyword == "room") {
      symbols_.Define("Room", line.Word(1), line.PopValue("id"));
    } else if (keyword == "text") {
      AddTextForScreens(line);
    } else if (keyword == "asset") {
      ReadAssetDefinition(line, state_);
    } else if (isMusicTrackGroup) {
      ReadMusicTrackGroup(line, state_);
    } else {
      throw Mistake("a line without indentation can't begin with '{}'", keyword);
    }
    line.ThrowIfHasUnreadPartsAfterName();
  }

  // Adds a text that scripts can pass to a screen, as a part of the URL that opens the screen.
  void AddTextForScreens(ScriptLine& line) {
    const std::string& textName = line.Word(1);
    const std::string englishText = state_.translations.Add(line.PopText());
    symbols_.Define("Text", textName, EscapeUrlArgument(englishText));
  }

  void AddSequence(const StoryEntry& entry) {
    constexpr char kWithoutRoom[] = "";
    entry.firstLine.ThrowIfHasUnreadPartsAfterName();
    scripts_.push_back(DeclareScript(entry, entry.firstLine.Word(1), kWithoutRoom, state_));
  }

  void AddChatter(const StoryEntry& entry) {
    ChatterDefinition chatter = ReadChatterDefinition(entry.firstLine);
    const bool hasSpokenLines = std::ranges::any_of(entry.indentedLines, IsSpoken);
    chatter.DisableDurationAfterTrigger =
        hasSpokenLines ? kSecondsBetweenSpokenChatter : kSecondsBetweenSilentChatter;
    UncompiledScript script = DeclareScript(entry, chatter.Name, chatter.RoomId, state_);
    script.isChatter = true;
    chatter.SequenceId = script.Id();
    scripts_.push_back(script);
    state_.content.ChatterDefinitions.push_back(chatter);
  }

  // Reads a line such as "chatter voru-list who=voru room=lobby after=lobby-desk".
  ChatterDefinition ReadChatterDefinition(ScriptLine line) {
    const std::string& name = line.Word(1);
    ChatterDefinition chatter{.ChatterId = ChatterId(StableId(name)),
                              .RoomId = symbols_.GetValue("Room", line.PopValue("room")),
                              .Name = name};
    const auto characterName = line.PopOptionalValue("who");
    if (characterName) chatter.CharacterId = CharacterId(symbols_.GetId("Character", *characterName));
    const bool isStartedByCharacterAtRandomTimes = characterName.has_value();
    chatter.RandomTrigger = isStartedByCharacterAtRandomTimes;
    const bool startsAsSoonAsConditionsAreMet = !isStartedByCharacterAtRandomTimes;
    chatter.TriggerOnAvailable = startsAsSoonAsConditionsAreMet;
    AddTaskCondition(line, "after", kTaskIsCompleted, chatter);
    AddTaskCondition(line, "until", kTaskIsNotCompleted, chatter);
    line.ThrowIfHasUnreadPartsAfterName();
    return chatter;
  }

  // A chatter is a short background conversation. It can have the condition that the list of completed tasks
  // contains a certain task, or that it doesn't contain this task.
  static constexpr auto kTaskIsCompleted = ConditionalOperator::Contains,
                        kTaskIsNotCompleted = ConditionalOperator::DoesNotContain;

  // Adds a condition to a chatter, a short background conversation, if its line in the script contains
  // `option`. For example, the option "after=lobby-desk" means that the game plays the chatter only after the
  // task "lobby-desk" is completed. With "until=lobby-desk", the game plays it only before that.
  void AddTaskCondition(ScriptLine& line, const char* option, ConditionalOperator comparison,
                        ChatterDefinition& chatter) {
    const auto taskName = line.PopOptionalValue(option);
    if (!taskName) return;
    auto& conditions = chatter.AvailabilityConditionals;
    const int id = static_cast<int>(conditions.size()) + 1;
    conditions.push_back({id, "Tasks.Completed", comparison, symbols_.GetValue("Task", *taskName)});
  }

  StoryCompilerState state_;
  SymbolTable& symbols_ = state_.symbols;
  TaskGraph taskGraph_{state_};
  StoryActions actions_;
  std::vector<UncompiledScript> scripts_;
};

}  // namespace

CompiledStory Compile(const std::vector<SourceFile>& files, RenoJsonContainer rooms,
                      MuseumMeasurements measurements) {
  Compiler compiler(std::move(rooms), std::move(measurements));
  for (const SourceFile& file : files) compiler.Read(file);
  return compiler.Finish();
}

}  // namespace ContentBuilder::Story
