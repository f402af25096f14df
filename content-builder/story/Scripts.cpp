#include "story/Scripts.h"

#include <set>

#include "engine/base/Utf8.h"
#include "museum/world/Axes.h"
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
  const Staging staging = StagingOf(call);
  const auto fade = call.values.find("fade_in");
  const bool walksIn = staging == Staging::Appears && (fade == call.values.end() || fade->second != "false");
  if (staging != Staging::Walks && staging != Staging::Comes && !walksIn) return;
  if (const auto way = blocked.find(call.Value("waypoint")); way != blocked.end())
    throw Mistake("'{}' can't be walked to when {}", way->first, way->second);
}

// Unless there is one of that name.
void AddWaypoint(const std::string& name, WaypointDefinition waypoint, Draft& draft) {
  if (draft.glossary.Knows("Waypoint", name)) return;
  waypoint.WaypointId = WaypointId(StableId(name));
  waypoint.Name = name;
  draft.glossary.Define("Waypoint", name, waypoint.WaypointId);
  draft.content.Waypoints.push_back(waypoint);
}

// On the shortest way from there to the thing, seen beside it, and clear of whoever stands there.
Engine::Vec3 WorkplaceAt(const std::string& thing, Engine::Vec3 start, const Draft& draft) {
  const auto places = draft.ground.workplaces.find(thing);
  if (places == draft.ground.workplaces.end() || places->second.empty())
    throw Mistake("nobody could be seen working at '{}'", thing);
  constexpr float kReach = 0.2f;
  const Engine::Vec3 goal = draft.ground.things.at(thing).Centre();
  const auto beside = std::ranges::find(draft.content.Waypoints, thing + "-side", &WaypointDefinition::Name);
  const auto isHidden = [&](Engine::Vec3 place) {
    return beside != draft.content.Waypoints.end() &&
           AreInEachOthersWay(place - Engine::Vec3(beside->Position));
  };
  return std::ranges::min(places->second, {}, [&](Engine::Vec3 place) {
    return std::tuple(IsHiddenAtWork(place, thing, kReach, draft.ground), isHidden(place),
                      glm::distance(start, place) + glm::distance(place, goal));
  });
}

// "lobby/desk-work" is where one works at it and is seen, a few steps from "lobby/desk", and
// "lobby/desk+lobby/desk-side" the middle of a picture that shows both who stand there.
void AddPlace(const std::string& name, Draft& draft) {
  constexpr Engine::Vec3 kFeetToBelt{0, 1, 0};
  if (draft.glossary.Knows("Waypoint", name)) return;
  const auto at = [&](const std::string& place) {
    const WaypointId id(draft.glossary.Id("Waypoint", place));
    return *std::ranges::find(draft.content.Waypoints, id, &WaypointDefinition::WaypointId);
  };
  if (name.ends_with("-work")) {
    WaypointDefinition place = at(ThingAt(name));
    place.Position = WorkplaceAt(ThingAt(name), place.Position, draft);
    AddWaypoint(name, place, draft);
  } else if (const auto ends = Split(name, '+'); ends.size() == 2) {
    WaypointDefinition middle = at(ends[0]);
    middle.Position = (middle.Position + at(ends[1]).Position) / 2.f + kFeetToBelt;
    AddWaypoint(name, middle, draft);
  }
}

std::string LevelOf(const Shot& shot, const Ground& ground) {
  const float size = std::max(shot.Size(), ground.closest);
  return fmt::format("{:.3f}", (ground.farthest - size) / (ground.farthest - ground.closest));
}

// Where the camera looks for it.
std::string TargetOf(const Shot& shot, Draft& draft) {
  constexpr float kPrecision = 10;
  const Engine::Vec3 target = glm::round(shot.Target() * kPrecision) / kPrecision;
  const std::string name = fmt::format("{},{},{}", target.x, target.y, target.z);
  AddWaypoint(name, {.Position = target}, draft);
  return name;
}

// And from how far.
void Aim(Line& call, const Shot& shot, Draft& draft) {
  call.words = {"Camera.ZoomOnWaypoint"};
  call.values["waypoint"] = TargetOf(shot, draft);
  call.values["amount"] = LevelOf(shot, draft.ground);
}

// The camera is on its way while the words begin, unless there is something to wait for.
Line CallFor(const Shot& shot, const std::string& place, Draft& draft, const char* duration = "0.2",
             const char* seconds = "0") {
  Line call{.place = place, .values = {{"duration", duration}, {"timeout", seconds}}};
  Aim(call, shot, draft);
  return call;
}

// What else it says is for another call.
void KeepOnlyTimes(Line& call) {
  std::erase_if(call.values,
                [](const auto& value) { return value.first != "duration" && value.first != "timeout"; });
}

// Things and people are seen whole and clear of the words that may follow, from as near as that goes or as
// the writer says.
Line ShowAll(Line line, const Stage& stage, Draft& draft) {
  const bool isChosen = (line.words[0] == "Camera.ZoomOnObject" && !line.values.contains("amount")) ||
                        line.words[0] == "Camera.PanToCharacters";
  // Only the call itself brings the camera nearer to faces than players can go.
  if (!isChosen || !stage.CurrentShot() || stage.CurrentShot()->Size() < Shot::kNearest) return line;
  KeepOnlyTimes(line);
  Aim(line, *stage.CurrentShot(), draft);
  return line;
}

constexpr char kPlayersName[] = "{Player.Name}";

// Whom the player is asked to name, if this asks her.
std::optional<std::string> WhoIsNamed(const Line& line) {
  constexpr std::string_view kQuestion = "NameEntry?characterId=";
  const auto intent = line.values.find("intent");
  const size_t asked = intent == line.values.end() ? std::string::npos : intent->second.find(kQuestion);
  if (asked == std::string::npos) return std::nullopt;
  const size_t start = asked + kQuestion.size();
  return intent->second.substr(start, intent->second.find('&', start) - start);
}

// The player gives some of the names, which nobody can say before asking for them.
void CheckNames(const Line& line, std::set<std::string>& given) {
  constexpr std::string_view kEnd = ".name}";
  if (const auto who = WhoIsNamed(line))
    given.insert(*who == "player" ? kPlayersName : fmt::format("{{character.{}.name}}", *who));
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
  std::string whereabouts;          // the waypoint to which somebody went last
  std::optional<size_t> departure;  // of the first who has set out since the camera moved or anybody spoke
  bool talkGoesOn = false;          // the next line, if there is one, is spoken too
  int crossings = 0;  // lines with people the other way round than their portraits, less all others
};

using Items = std::vector<SequenceItemId>;

void AddCall(const Line& line, Items& items, Draft& draft) {
  items.push_back(Append(ReadCall(line, draft.glossary), SequenceItemId::kActionCall,
                         draft.content.SequenceData.ActionCalls));
}

// As near as only this call brings the camera, words would hide half of whom it looks at.
void ComeNear(Line call, const Shot& shot, Items& items, Draft& draft) {
  Line move{.place = call.place, .words = {"Camera.PanToWaypoint"}, .values = call.values};
  KeepOnlyTimes(move);
  move.values["waypoint"] = TargetOf(shot, draft);
  call.values["timeout"] = "0";
  AddCall(call, items, draft);
  AddCall(move, items, draft);
}

constexpr float kVeryFar = 1.5f;  // in halves of the picture
constexpr char kSecondsFromFarAway[] = "1.2";

// It takes the camera a moment, unless it is nearly there.
const char* SecondsFor(const Shot& shot, const std::optional<Shot>& before) {
  constexpr float kFar = 0.4f;
  const float way = before ? shot.WayFrom(*before) : 0;
  return way > kVeryFar ? kSecondsFromFarAway : way > kFar ? "0.7" : "0";
}

// Unless it cuts, or the writer says how long.
void AwaitCamera(Line& move) {
  const auto is = [&move](const char* name, const char* value) {
    const auto given = move.values.find(name);
    return given != move.values.end() && given->second == value;
  };
  if (is("timeout", "0") && !is("duration", "0")) move.values["timeout"] = kSecondsFromFarAway;
}

// Along with those who walk to where they will speak, or else before they do.
void MoveCamera(const Shot& shot, const std::optional<Shot>& before, const std::string& place, Scene& scene,
                Items& items, Draft& draft) {
  AddCall(scene.departure ? CallFor(shot, place, draft, "1")
                          : CallFor(shot, place, draft, "0.2", SecondsFor(shot, before)),
          items, draft);
  if (scene.departure) std::rotate(items.begin() + *scene.departure, items.end() - 1, items.end());
  scene.departure.reset();
}

// What becomes of the next camera move when this call is made.
void NoteDeparture(const Line& call, size_t position, std::optional<size_t>& departure) {
  const Staging staging = StagingOf(call);
  if (staging == Staging::Aims || staging == Staging::Leaves || staging == Staging::Chooses)
    return departure.reset();
  if (!departure && (staging == Staging::Walks || staging == Staging::Comes)) departure = position;
}

// Whoever names the player looks at her, unless she has just turned to something else.
void TurnToPlayer(const Line& line, DialogueSlideDefinition& slide, Items& items, Draft& draft) {
  if (line.text->english.find(kPlayersName) == std::string::npos ||
      slide.ActorAutoLook != CharacterLookType::Both)
    return;
  AddCall({.place = line.place,
           .words = {"Character.LookAtCamera"},
           .values = {{"character", line.words[0]}, {"duration", "5"}, {"timeout", "0"}}},
          items, draft);
  slide.ActorAutoLook = CharacterLookType::ListenerOnly;
}

void AddWords(const Line& line, Scene& scene, Items& items, Draft& draft) {
  DialogueSlideDefinition slide = scene.conversation.Say(line, draft);
  const auto before = scene.stage.CurrentShot();
  const auto shot = scene.stage.NextShot(slide);
  if (shot) {
    MoveCamera(*shot, before, line.place, scene, items, draft);
  } else if (const auto closer = scene.talkGoesOn ? scene.stage.CloserShot(slide) : std::nullopt) {
    AddCall(CallFor(*closer, line.place, draft, "0.8"), items, draft);
  }
  scene.departure.reset();
  slide.ActorAutoLook = scene.stage.WhoLooksUp(slide);
  TurnToPlayer(line, slide, items, draft);
  scene.stage.CheckSight(slide);
  scene.stage.CheckPatience();
  // What they speak of has been seen whole, and the camera glides on to them.
  if (const auto closer = shot && scene.talkGoesOn ? scene.stage.CloserShot(slide) : std::nullopt)
    AddCall(CallFor(*closer, line.place, draft, "3.5"), items, draft);
  scene.crossings += scene.stage.AreCrossed(slide.LeftSideActorId, slide.RightSideActorId) -
                     scene.stage.AreCrossed(slide.RightSideActorId, slide.LeftSideActorId);
  items.push_back(Append(slide, SequenceItemId::kDialogueSlide, draft.content.SequenceData.DialogueSlides));
}

// The camera is there before the choice, and needn't move for what is said afterwards.
void PrepareChoice(Line& line, Scene& scene, Items& items, Draft& draft) {
  const std::string& thing = line.Value("object");
  const char* secondsToTravel = scene.stage.IsElsewhere(thing) ? "1" : "0";
  const auto shot = scene.stage.ShotOfThing(thing);
  if (!shot) return;
  AddCall(CallFor(*shot, line.place, draft, "0.2", secondsToTravel), items, draft);
  line.values["autoZoomIn"] = "Disabled";
}

void AddItem(Line line, Script::Speech speech, Scene& scene, Items& items, Draft& draft) {
  CheckNames(line, draft.namesGiven);
  if (line.text && speech == Script::Speech::Slides) return AddWords(line, scene, items, draft);
  if (line.text) {
    items.push_back(Append(ReadBubble(line, draft), SequenceItemId::kChatterDialogue,
                           draft.content.SequenceData.ChatterDialogue));
    return;
  }
  for (const char* argument : {"waypoint", "look_at_waypoint"}) {
    if (const auto named = line.values.find(argument); named != line.values.end())
      AddPlace(named->second, draft);
  }
  const Staging staging = StagingOf(line);
  if (staging == Staging::Chooses) PrepareChoice(line, scene, items, draft);
  if (staging == Staging::Acts && line.values.contains("animation") && speech == Script::Speech::Slides) {
    if (const auto shot = scene.stage.NextShot(line)) MoveCamera(*shot, {}, line.place, scene, items, draft);
  }
  CheckWay(line, draft.ground.blocked);
  const auto before = scene.stage.CurrentShot();
  scene.stage.Follow(line);
  if (IsChange(line)) draft.restored.insert(line.Value("object"));
  if (TakesHerThere(line)) scene.whereabouts = line.Value("waypoint");
  const auto departure = scene.departure;
  NoteDeparture(line, items.size(), scene.departure);
  const auto& shot = scene.stage.CurrentShot();
  const bool isForWords = line.words[0] == "Camera.PanToCharacters" && shot && scene.talkGoesOn;
  if (isForWords && before && shot->WayFrom(*before) > kVeryFar) AwaitCamera(line);
  const Line shown = ShowAll(line, scene.stage, draft);
  if (isForWords && shown.words[0] == line.words[0]) {
    ComeNear(shown, *shot, items, draft);
  } else {
    AddCall(shown, items, draft);
  }
  if (departure && line.words[0] == "Camera.PanToCharacters" && !line.values.contains("padding"))
    std::rotate(items.begin() + *departure, items.end() - 1, items.end());
  if (staging == Staging::Leaves)
    scene.conversation.Leave(CharacterId(draft.glossary.Id("Character", line.Value("character"))));
}

// What a scene ends with is seen for a second, without its dust, before the player has the museum back.
void LetItBeSeen(Line& change, Scene& scene, Items& items, Draft& draft) {
  constexpr float kSecondsOfDust = 1.3f, kSecondsToAdmireIt = 1.2f;
  const Staging staging = StagingOf(change);
  if (staging != Staging::Changes && staging != Staging::Chooses) return;
  const auto given = change.values.find("timeout");
  const float seconds = given == change.values.end() ? kSecondsOfDust : Number(given->second);
  change.values["timeout"] = fmt::format("{:.1f}", seconds + kSecondsToAdmireIt);
  if (staging == Staging::Chooses) return;  // all turn to it by themselves
  const std::string& thing = change.Value("object");
  for (const std::string& name : scene.stage.WhoLooksElsewhere(thing)) {
    AddCall({.place = change.place,
             .words = {"Character.LookAtObject"},
             .values = {{"character", name}, {"object", thing}, {"timeout", "0"}}},
            items, draft);
  }
}

// Between tasks the player has the room before her, and soon her hand on it. What is opened last may have to
// be answered, and hides the move.
void ShowRoom(const Line& last, const Scene& scene, Items& items, Draft& draft) {
  const auto place = std::ranges::find(draft.content.Waypoints, scene.whereabouts, &WaypointDefinition::Name);
  if (place == draft.content.Waypoints.end()) return;
  const auto room = std::ranges::find_if(draft.ground.rooms, [&](const Engine::Box& floor) {
    return floor.Contains({place->Position.x, floor.Centre().y, place->Position.z});
  });
  if (room == draft.ground.rooms.end()) return;
  const bool isHidden = last.words[0] == "Ui.Open";
  AddCall(CallFor(scene.stage.ShotOfRoom(*room), last.place, draft, "1.4", isHidden ? "0" : "0.7"), items,
          draft);
  if (isHidden) std::rotate(items.end() - 2, items.end() - 1, items.end());
}

// Nobody changes sides while people talk, so all of a scene is mirrored or none of it.
void Mirror(DialogueSlideDefinition& slide) {
  std::swap(slide.LeftSideActorId, slide.RightSideActorId);
  std::swap(slide.LeftSideActorState, slide.RightSideActorState);
  slide.TalkingSide = 1 - slide.TalkingSide;
}

}  // namespace

Script DeclareScript(const Passage& passage, const std::string& name, const std::string& roomId,
                     Draft& draft) {
  draft.glossary.Define("Sequence", name, StableId(name));
  return {{.SequenceItemId = SequenceId(StableId(name)), .Name = name, .RoomId = roomId}, passage.body};
}

void AddSequence(Script script, const Shorthand& shorthand, Draft& draft) {
  Scene scene(draft);
  auto& slides = draft.content.SequenceData.DialogueSlides;
  const size_t firstSlide = slides.size();
  for (const Line& written : script.lines) {
    draft.proofreader.At(written.place, [&] {
      Items& items = script.sequence.ChildSequenceItemIds;
      std::vector<Line> lines = shorthand.Expand(written);
      for (Line& line : lines) {
        const bool isLast = &written == &script.lines.back() && &line == &lines.back();
        scene.talkGoesOn = &written == &script.lines.back() || (&written + 1)->text;
        if (isLast && script.speech == Script::Speech::Slides) LetItBeSeen(line, scene, items, draft);
        AddItem(line, script.speech, scene, items, draft);
        if (isLast && script.speech == Script::Speech::Slides && !script.sequence.RoomId.empty())
          ShowRoom(line, scene, items, draft);
      }
    });
  }
  if (scene.crossings > 0) std::for_each(slides.begin() + firstSlide, slides.end(), Mirror);
  draft.content.SequenceData.Sequences.push_back(script.sequence);
}

}  // namespace ContentBuilder::Story
