#include "story/Compiler.h"

#include "story/Assets.h"
#include "story/Calls.h"
#include "story/Cast.h"
#include "story/Looks.h"
#include "story/Rewards.h"
#include "story/TaskOrder.h"

namespace ContentBuilder::Story {
namespace {

// Minimum time before the game repeats a small scene between two tasks. It is longer if the characters speak,
// because a repeated joke is boring.
constexpr float kSecondsBetweenSpokenChatter = 900, kSecondsBetweenSilentChatter = 90;

// Compiles the story in two steps. The first reads the definitions in all files. The second compiles the
// scripts, which can refer to every definition.
class Compiler {
 public:
  Compiler(RenoJsonContainer rooms, MuseumSurvey survey) : state_{std::move(rooms), std::move(survey)} {
    state_.mistakes.CollectFrom("the script methods",
                                [&] { state_.content.ActionsMetadata = DescribeMethods(); });
    state_.mistakes.CollectFrom("the rooms", [&] { AddNamesOfRooms(); });
  }

  void Read(const SourceFile& file) {
    if (file.name.ends_with(".csv")) return AddLookTitles(file, state_);
    for (const Entry& entry : ParseEntries(file.name, file.text, state_.mistakes))
      state_.mistakes.CollectFrom(entry.head.location, [&] { ReadEntry(entry); });
  }

  CompiledStory Finish() {
    taskOrder_.Finish();
    for (const Script& script : scripts_) CompileScript(script, actions_, state_);
    return {state_.content, state_.translations.ToCsv(), state_.filesToCopy, state_.mistakes.messages};
  }

 private:
  void AddNamesOfRooms() {
    const RenoJsonContainer& rooms = state_.content;
    for (const auto& asset : rooms.Assets) symbols_.Define("Asset", asset.Address, asset.AssetId);
    for (const auto& waypoint : rooms.Waypoints)
      symbols_.Define("Waypoint", waypoint.Name, waypoint.WaypointId);
    for (const auto& group : rooms.ObjectGroups) {
      symbols_.Define("ObjectGroup", group.Name, group.ObjectGroupId);
      if (const auto* object = RepresentativeOf(group, rooms))
        symbols_.Define(kObjectOfGroup, group.Name, object->ObjectId);
    }
    for (const auto& object : rooms.Objects) {
      symbols_.Define("Object", object.Name, object.ObjectId);
      for (const auto& look : object.Placements) {
        if (!look.Name.empty())
          symbols_.Define(SymbolTable::ScopedKind("Placement", object.Name), look.Name, look.PlacementId);
      }
    }
  }

  void ReadEntry(const Entry& entry) {
    const std::string& kind = entry.head.words[0];
    if (kind == "task" || kind == "also" || kind == "scene")
      return scripts_.push_back(taskOrder_.AddTask(entry));
    if (kind == "day") return taskOrder_.AddDay(entry);
    if (kind == "chatter") return AddChatter(entry);
    if (kind == "sequence") return AddSequence(entry);
    if (kind == "character") return AddCharacter(entry, state_);
    if (kind == "action") return actions_.Define(entry);
    ReadSingleLineEntry(entry.head);
    if (!entry.body.empty()) throw Mistake("nothing can be indented below '{}'", kind);
  }

  void ReadSingleLineEntry(Line line) {
    const std::string kind = line.words[0];
    if (kind == "daily") return AddVisitReward(line, state_.content.DailyRewards, state_);
    if (kind == "return") return AddVisitReward(line, state_.content.ReturnRewards, state_);
    if (kind == "room") {
      symbols_.Define("Room", line.Word(1), line.Take("id"));
    } else if (kind == "text") {
      symbols_.Define("Text", line.Word(1), EscapeForAddress(state_.translations.Add(line.TakeText())));
    } else if (kind == "asset") {
      AddAsset(line, state_);
    } else if (kind == "pool") {
      AddMusicPool(line, state_);
    } else {
      throw Mistake("a line without indentation can't begin with '{}'", kind);
    }
    line.CheckForUnknownSettings(2);
  }

  void AddSequence(const Entry& entry) {
    entry.head.CheckForUnknownSettings(2);
    scripts_.push_back(DeclareScript(entry, entry.head.Word(1), "", state_));
  }

  void AddChatter(Entry entry) {
    Line& head = entry.head;
    ChatterDefinition chatter{.ChatterId = ChatterId(StableId(head.Word(1))),
                              .RoomId = symbols_.GetValue("Room", head.Take("room")),
                              .Name = head.Word(1)};
    const auto character = head.TakeOptionalValue("who");
    if (character) chatter.CharacterId = CharacterId(symbols_.GetId("Character", *character));
    chatter.RandomTrigger = character.has_value();
    chatter.TriggerOnAvailable = !character;
    auto& conditions = chatter.AvailabilityConditionals;
    for (const auto& [option, comparison] : {std::pair("after", ConditionalOperator::Contains),
                                             {"until", ConditionalOperator::DoesNotContain}}) {
      if (const auto task = head.TakeOptionalValue(option))
        conditions.push_back({static_cast<int>(conditions.size()) + 1, "Tasks.Completed", comparison,
                              symbols_.GetValue("Task", *task)});
    }
    head.CheckForUnknownSettings(2);

    const bool hasSpokenLines =
        std::ranges::any_of(entry.body, [](const Line& line) { return line.text.has_value(); });
    chatter.DisableDurationAfterTrigger =
        hasSpokenLines ? kSecondsBetweenSpokenChatter : kSecondsBetweenSilentChatter;
    Script script = DeclareScript(entry, chatter.Name, chatter.RoomId, state_);
    script.isChatter = true;
    chatter.SequenceId = script.sequence.SequenceItemId;
    scripts_.push_back(script);
    state_.content.ChatterDefinitions.push_back(chatter);
  }

  CompilerState state_;
  SymbolTable& symbols_ = state_.symbols;
  TaskOrder taskOrder_{state_};
  StoryActions actions_;
  std::vector<Script> scripts_;
};

}  // namespace

CompiledStory Compile(const std::vector<SourceFile>& files, RenoJsonContainer rooms, MuseumSurvey survey) {
  Compiler compiler(std::move(rooms), std::move(survey));
  for (const SourceFile& file : files) compiler.Read(file);
  return compiler.Finish();
}

}  // namespace ContentBuilder::Story
