#include "story/Scripts.h"

#include <set>

#include "engine/base/Utf8.h"
#include "story/Calls.h"
#include "story/Cast.h"
#include "story/Stage.h"

namespace ContentBuilder::Story {
namespace {

// No save holds the id of an item, so they are simply counted.
template <class Item>
SequenceItemId Append(Item item, const char* type, std::vector<Item>& items) {
  item.SequenceItemId = static_cast<int>(items.size()) + 1;
  items.push_back(item);
  return {type, item.SequenceItemId};
}

ChatterDialogueDefinition ReadBubble(Line line, Draft& draft) {
  const ChatterDialogueDefinition bubble{
      .CharacterId = CharacterId(draft.glossary.Id("Character", line.words[0])),
      .DialogueText = draft.phrasebook.Enter(line.TakeText())};
  line.ExpectNoMore(1);
  return bubble;
}

// A seat may lie in the furniture, and so may what is only looked at or floated to.
void CheckWay(const Line& call, const std::map<std::string, std::string>& blocked) {
  static const std::set<std::string> onFoot{"Character.WalkTo", "Character.InitialTaskSpawn",
                                            "Character.Spawn"};
  const auto fade = call.values.find("fade_in");
  const bool isThereAtOnce =
      call.words[0] == "Character.Spawn" && fade != call.values.end() && fade->second == "false";
  if (!onFoot.contains(call.words[0]) || isThereAtOnce) return;
  if (const auto way = blocked.find(call.values.at("waypoint")); way != blocked.end())
    throw Mistake("'{}' can't be walked to when {}", way->first, way->second);
}

// "lobby/desk+lobby/desk-side" is the middle of a picture that shows both who stand there.
void NameMiddle(const Line& call, Draft& draft) {
  constexpr Engine::Vec3 kFeetToBelt{0, 1, 0};
  const auto waypoint = call.values.find("waypoint");
  if (waypoint == call.values.end() || draft.glossary.Knows("Waypoint", waypoint->second)) return;
  const std::vector<std::string> ends = Split(waypoint->second, '+');
  if (ends.size() != 2) return;
  auto& waypoints = draft.content.Waypoints;
  const auto at = [&](const std::string& name) {
    const WaypointId id(draft.glossary.Id("Waypoint", name));
    return *std::ranges::find(waypoints, id, &WaypointDefinition::WaypointId);
  };
  WaypointDefinition middle = at(ends[0]);
  middle.WaypointId = WaypointId(StableId(waypoint->second));
  middle.Name = waypoint->second;
  middle.Position = (middle.Position + at(ends[1]).Position) / 2.f + kFeetToBelt;
  draft.glossary.Define("Waypoint", middle.Name, middle.WaypointId);
  waypoints.push_back(middle);
}

// The player gives some of the names, which nobody can say before asking for them.
void CheckNames(const Line& line, std::set<std::string>& given) {
  constexpr std::string_view kQuestion = "NameEntry?characterId=", kEnd = ".name}";
  const auto intent = line.values.find("intent");
  const size_t asked = intent == line.values.end() ? std::string::npos : intent->second.find(kQuestion);
  if (asked != std::string::npos) {
    const size_t start = asked + kQuestion.size();
    const std::string who = intent->second.substr(start, intent->second.find('&', start) - start);
    given.insert(who == "player" ? "{Player.Name}" : fmt::format("{{character.{}.name}}", who));
  }
  const std::string text = line.text ? line.text->english : "";
  for (size_t open = text.find('{'); open != text.npos; open = text.find('{', open + 1)) {
    const std::string name = text.substr(open, text.find('}', open) + 1 - open);
    if (Engine::ToLower(name).ends_with(kEnd) && !given.contains(name))
      throw Mistake("nobody has asked for '{}' yet", name);
  }
}

// What a script remembers from line to line.
struct Scene {
  explicit Scene(Draft& draft) : stage(draft) {}

  Conversation conversation;
  Stage stage;
};

SequenceItemId AddItem(const Line& line, Script::Speech speech, Scene& scene, Draft& draft) {
  SequenceDataContainer& items = draft.content.SequenceData;
  CheckNames(line, draft.namesGiven);
  if (!line.text) {
    NameMiddle(line, draft);
    const ActionCallDefinition call = ReadCall(line, draft.glossary);
    CheckWay(line, draft.ground.blocked);
    scene.stage.Follow(line);
    if (line.words[0] == "Character.Remove")
      scene.conversation.Leave(CharacterId(draft.glossary.Id("Character", line.values.at("character"))));
    return Append(call, SequenceItemId::kActionCall, items.ActionCalls);
  }
  if (speech == Script::Speech::Bubbles)
    return Append(ReadBubble(line, draft), SequenceItemId::kChatterDialogue, items.ChatterDialogue);
  const DialogueSlideDefinition slide = scene.conversation.Say(line, draft);
  scene.stage.CheckSight(slide);
  return Append(slide, SequenceItemId::kDialogueSlide, items.DialogueSlides);
}

}  // namespace

Script DeclareScript(const Passage& passage, const std::string& name, const std::string& roomId,
                     Draft& draft) {
  draft.glossary.Define("Sequence", name, StableId(name));
  return {{.SequenceItemId = SequenceId(StableId(name)), .Name = name, .RoomId = roomId}, passage.body};
}

void AddSequence(Script script, const Shorthand& shorthand, Draft& draft) {
  Scene scene(draft);
  for (const Line& written : script.lines) {
    draft.proofreader.At(written.place, [&] {
      for (const Line& line : shorthand.Expand(written))
        script.sequence.ChildSequenceItemIds.push_back(AddItem(line, script.speech, scene, draft));
    });
  }
  draft.content.SequenceData.Sequences.push_back(script.sequence);
}

}  // namespace ContentBuilder::Story
