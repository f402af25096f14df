#include "story/Compiler.h"

#include "story/Assets.h"
#include "story/Calls.h"
#include "story/Cast.h"
#include "story/Looks.h"
#include "story/Plot.h"
#include "story/Rewards.h"

namespace ContentBuilder::Story {
namespace {

// Minimum time before the game repeats a small scene between two tasks. It is longer if the characters speak,
// because a repeated joke is boring.
constexpr float kSecondsBeforeRepeating = 900, kSecondsBeforeDoingAgain = 90;

// Compiles the story in two steps. The first reads the definitions in all files. The second compiles the
// scripts, which can refer to every definition.
class Compiler {
 public:
  Compiler(RenoJsonContainer rooms, Ground ground) : draft_{std::move(rooms), std::move(ground)} {
    draft_.proofreader.At("the script methods", [&] { draft_.content.ActionsMetadata = DescribeMethods(); });
    draft_.proofreader.At("the rooms", [&] { NameWhatIsInTheRooms(); });
  }

  void Read(const SourceFile& file) {
    if (file.name.ends_with(".csv")) return TitleLooks(file, draft_);
    for (const Passage& passage : ReadPassages(file.name, file.text, draft_.proofreader))
      draft_.proofreader.At(passage.head.place, [&] { Declare(passage); });
  }

  CompiledStory Finish() {
    plot_.Finish();
    for (const Script& script : scripts_) AddSequence(script, shorthand_, draft_);
    return {draft_.content, draft_.phrasebook.Table(), draft_.builtIn, draft_.proofreader.notes};
  }

 private:
  void NameWhatIsInTheRooms() {
    const RenoJsonContainer& rooms = draft_.content;
    for (const auto& asset : rooms.Assets) glossary_.Define("Asset", asset.Address, asset.AssetId);
    for (const auto& waypoint : rooms.Waypoints)
      glossary_.Define("Waypoint", waypoint.Name, waypoint.WaypointId);
    for (const auto& group : rooms.ObjectGroups) {
      glossary_.Define("ObjectGroup", group.Name, group.ObjectGroupId);
      if (const auto* one = OneOf(group, rooms)) glossary_.Define(kOneOfGroup, group.Name, one->ObjectId);
    }
    for (const auto& object : rooms.Objects) {
      glossary_.Define("Object", object.Name, object.ObjectId);
      for (const auto& look : object.Placements) {
        if (!look.Name.empty())
          glossary_.Define(Glossary::KindWithin("Placement", object.Name), look.Name, look.PlacementId);
      }
    }
  }

  void Declare(const Passage& passage) {
    const std::string& kind = passage.head.words[0];
    if (kind == "task" || kind == "also" || kind == "scene")
      return scripts_.push_back(plot_.AddTask(passage));
    if (kind == "day") return plot_.AddDay(passage);
    if (kind == "chatter") return AddChatter(passage);
    if (kind == "sequence") return AddLooseSequence(passage);
    if (kind == "character") return AddCharacter(passage, draft_);
    if (kind == "action") return shorthand_.Define(passage);
    DeclareInOneLine(passage.head);
    if (!passage.body.empty()) throw Mistake("nothing can be indented below '{}'", kind);
  }

  void DeclareInOneLine(Line line) {
    const std::string kind = line.words[0];
    if (kind == "daily") return AddVisitReward(line, draft_.content.DailyRewards, draft_);
    if (kind == "return") return AddVisitReward(line, draft_.content.ReturnRewards, draft_);
    if (kind == "room") {
      glossary_.Define("Room", line.Word(1), line.Take("id"));
    } else if (kind == "text") {
      glossary_.Define("Text", line.Word(1), EscapedForAddress(draft_.phrasebook.Enter(line.TakeText())));
    } else if (kind == "asset") {
      AddAsset(line, draft_);
    } else if (kind == "pool") {
      AddPool(line, draft_);
    } else {
      throw Mistake("'{}' can't stand at the margin", kind);
    }
    line.ExpectNoMore(2);
  }

  void AddLooseSequence(const Passage& passage) {
    passage.head.ExpectNoMore(2);
    scripts_.push_back(DeclareScript(passage, passage.head.Word(1), "", draft_));
  }

  void AddChatter(Passage passage) {
    Line& head = passage.head;
    ChatterDefinition chatter{.ChatterId = ChatterId(StableId(head.Word(1))),
                              .RoomId = glossary_.Meaning("Room", head.Take("room")),
                              .Name = head.Word(1)};
    const auto who = head.TakeIfGiven("who");
    if (who) chatter.CharacterId = CharacterId(glossary_.Id("Character", *who));
    chatter.RandomTrigger = who.has_value();
    chatter.TriggerOnAvailable = !who;
    auto& conditions = chatter.AvailabilityConditionals;
    for (const auto& [word, question] : {std::pair("after", ConditionalOperator::Contains),
                                         {"until", ConditionalOperator::DoesNotContain}}) {
      if (const auto task = head.TakeIfGiven(word))
        conditions.push_back({static_cast<int>(conditions.size()) + 1, "Tasks.Completed", question,
                              glossary_.Meaning("Task", *task)});
    }
    head.ExpectNoMore(2);

    const bool speaks =
        std::ranges::any_of(passage.body, [](const Line& line) { return line.text.has_value(); });
    chatter.DisableDurationAfterTrigger = speaks ? kSecondsBeforeRepeating : kSecondsBeforeDoingAgain;
    Script script = DeclareScript(passage, chatter.Name, chatter.RoomId, draft_);
    script.isChatter = true;
    chatter.SequenceId = script.sequence.SequenceItemId;
    scripts_.push_back(script);
    draft_.content.ChatterDefinitions.push_back(chatter);
  }

  Draft draft_;
  Glossary& glossary_ = draft_.glossary;
  Plot plot_{draft_};
  Shorthand shorthand_;
  std::vector<Script> scripts_;
};

}  // namespace

CompiledStory Compile(const std::vector<SourceFile>& files, RenoJsonContainer rooms, Ground ground) {
  Compiler compiler(std::move(rooms), std::move(ground));
  for (const SourceFile& file : files) compiler.Read(file);
  return compiler.Finish();
}

}  // namespace ContentBuilder::Story
