#include "story/Scripts.h"

#include <regex>

#include "story/Calls.h"
#include "story/CameraPlanner.h"
#include "story/Cast.h"
#include "story/Waypoints.h"

namespace ContentBuilder::Story {
namespace {

constexpr char kPlayersName[] = "{Player.Name}";

// Throws a Mistake if a spoken line contains a name that the player hasn't typed yet, such as {Player.Name}.
// If the line opens the screen that asks for a name, adds this name to
// `namesAskedFor`.
void CheckPlayerNames(const Line& line, std::set<std::string>& namesAskedFor) {
  static const std::regex question(R"(NameEntry\?characterId=([^&]*))"),
      name(R"(\{[^}]*\.name\})", std::regex::icase);
  const std::string intent = line.ValueOr("intent"), text = line.text ? line.text->english : "";
  if (std::smatch who; std::regex_search(intent, who, question))
    namesAskedFor.insert(who[1] == "player" ? kPlayersName
                                            : fmt::format("{{character.{}.name}}", who.str(1)));
  for (std::sregex_iterator nameInText(text.begin(), text.end(), name), end; nameInText != end;
       ++nameInText) {
    if (!namesAskedFor.contains(nameInText->str()))
      throw Mistake("the player hasn't been asked for '{}' yet", nameInText->str());
  }
}

// Exchanges the two portraits of a spoken line. This is done for all lines of a script or for none, so that
// each portrait stays on the same side during a conversation.
void ExchangePortraits(DialogueSlideDefinition& slide) {
  std::swap(slide.LeftSideActorId, slide.RightSideActorId);
  std::swap(slide.LeftSideActorState, slide.RightSideActorState);
  slide.TalkingSide = 1 - slide.TalkingSide;
}

// Compiles a script line by line, and adds the camera movements that it needs.
class ScriptCompiler {
 public:
  ScriptCompiler(Script& script, CompilerState& state) : script_(script), state_(state) {}

  // Compiles one line. `isLast` is true for the last line of the script. `isTalkNext` is true if the next
  // line is spoken or if there is none.
  void CompileLine(Line line, bool isLast, bool isTalkNext) {
    isTalkNext_ = isTalkNext;
    const bool endsScript = isLast && !script_.isChatter;
    if (endsScript) ProlongFinalChange(line);
    AddLine(line);
    if (endsScript && !script_.sequence.RoomId.empty()) ShowRoom(line);
  }

  // Returns whether the characters usually stand on the opposite sides from their portraits.
  bool UsesOppositeSides() const { return linesOnOppositeSides_ > 0; }

 private:
  using Values = std::map<std::string, std::string>;

  // Adds an item to the script. Items are simply numbered, because saves don't contain their ids.
  template <class Item>
  void Append(Item item, const char* type, std::vector<Item>& all) {
    item.SequenceItemId = static_cast<int>(all.size()) + 1;
    all.push_back(item);
    items_.emplace_back(type, item.SequenceItemId);
  }

  void AddCall(const Line& line) {
    Append(CompileCall(line, state_.symbols), SequenceItemId::kActionCall,
           state_.content.SequenceData.ActionCalls);
  }

  void AddCall(const char* method, Values values) {
    AddCall({.words = {method}, .values = std::move(values)});
  }

  // Moves the last item of the script to an earlier position.
  void MoveLastItemTo(size_t position) {
    std::rotate(items_.begin() + position, items_.end() - 1, items_.end());
  }

  void AddLine(Line line) {
    CheckPlayerNames(line, state_.namesAskedFor);
    if (!line.text) return AddMethodCall(line);
    script_.isChatter ? AddSpeechBubble(line) : AddDialogue(line);
  }

  void AddMethodCall(Line call) {
    for (const char* argument : {"waypoint", "look_at_waypoint"})
      AddComputedWaypoint(call.ValueOr(argument), state_);
    const Staging staging = StagingOf(call);
    if (staging == Staging::OffersLooks) MoveCameraToChoice(call);
    if (staging == Staging::Acts && call.values.contains("animation") && !script_.isChatter) {
      if (const auto shot = camera_.FindShotForAct(call)) MoveCameraBeforeLine(*shot, {});
    }
    AddWaitingTime(call);
    const auto shotBefore = camera_.CurrentShot();
    characters_.Apply(call);
    camera_.Apply(call);
    if (ChangesObject(call)) state_.restored.insert(call.Value("object"));
    if (MovesToWaypoint(call)) lastWaypoint_ = call.Value("waypoint");
    if (staging == Staging::Leaves) conversation_.RemovePortraitOf(call.Value("character"));

    if (staging == Staging::MovesCamera) return AddCameraCall(call, shotBefore);
    if (staging == Staging::Leaves || staging == Staging::OffersLooks) firstWalk_.reset();
    const bool walks = staging == Staging::Walks || staging == Staging::WalksIn;
    if (walks && !firstWalk_) firstWalk_ = items_.size();
    AddCall(call);
  }

  void AddSpeechBubble(Line line) {
    const ChatterDialogueDefinition bubble{
        .CharacterId = CharacterId(state_.symbols.GetId("Character", line.words[0])),
        .DialogueText = state_.translations.Add(line.TakeText())};
    line.CheckForUnknownSettings(1);
    Append(bubble, SequenceItemId::kChatterDialogue, state_.content.SequenceData.ChatterDialogue);
  }

  void AddDialogue(const Line& line) {
    DialogueSlideDefinition slide = conversation_.AddLine(line, state_);
    const auto shotBefore = camera_.CurrentShot();
    const auto shot = camera_.FindShotForDialogue(slide);
    if (shot) {
      MoveCameraBeforeLine(*shot, shotBefore);
    } else {
      MoveCameraCloser(slide, "0.8");
    }
    firstWalk_.reset();
    slide.ActorAutoLook = characters_.TakeLookType(slide);
    TurnToPlayer(line, slide);
    characters_.CheckSpeakerIsVisible(slide);
    camera_.CheckSubjectIsVisible(slide);
    CheckWaitingTime();
    // This shot shows the whole object that the characters talk about. From there, the camera moves slowly
    // towards the characters.
    if (shot) MoveCameraCloser(slide, "3.5");
    linesOnOppositeSides_ += characters_.CompareSidesWithPortraits(slide);
    Append(slide, SequenceItemId::kDialogueSlide, state_.content.SequenceData.DialogueSlides);
  }

  // A character who says the player's name looks at the player, unless the character has just turned to
  // something else.
  void TurnToPlayer(const Line& line, DialogueSlideDefinition& slide) {
    if (line.text->english.find(kPlayersName) == std::string::npos ||
        slide.ActorAutoLook != CharacterLookType::Both)
      return;
    AddCall("Character.LookAtCamera", {{"character", line.words[0]}, {"duration", "5"}, {"timeout", "0"}});
    slide.ActorAutoLook = CharacterLookType::ListenerOnly;
  }

  void AddCameraMove(const Shot& shot, Values times) {
    const MuseumSurvey& survey = state_.survey;
    const float size = std::max(shot.Size(), survey.closest);
    times["waypoint"] = AddWaypointAt(shot.Target(), state_);
    times["amount"] = fmt::format("{:.3f}", (survey.farthest - size) / (survey.farthest - survey.closest));
    AddCall("Camera.ZoomOnWaypoint", std::move(times));
  }

  // Adds a camera movement before a spoken line. If a character is walking there, the camera starts together
  // with the character. Otherwise the spoken line waits for the camera, unless the way is short.
  void MoveCameraBeforeLine(const Shot& shot, const std::optional<Shot>& shotBefore) {
    constexpr float kFarAway = 0.4f;
    const float distance = shotBefore ? shot.DistanceTo(*shotBefore) : 0;
    const char* seconds = distance > kVeryFarAway ? kSecondsFromFarAway : distance > kFarAway ? "0.7" : "0";
    if (firstWalk_) {
      AddCameraMove(shot, {{"duration", "1"}, {"timeout", "0"}});
      MoveLastItemTo(*firstWalk_);
    } else {
      AddCameraMove(shot, {{"duration", "0.2"}, {"timeout", seconds}});
    }
    firstWalk_.reset();
  }

  // If another spoken line may follow, moves the camera nearer to the speakers.
  void MoveCameraCloser(const DialogueSlideDefinition& slide, const char* seconds) {
    if (const auto closer = isTalkNext_ ? camera_.FindCloserShot(slide) : std::nullopt)
      AddCameraMove(*closer, {{"duration", seconds}, {"timeout", "0"}});
  }

  // Adds a camera movement that the script asks for. If it shows an object or characters, it is usually
  // replaced with a computed position, from which they are completely visible and not covered by text.
  void AddCameraCall(Line call, const std::optional<Shot>& shotBefore) {
    const auto firstWalk = std::exchange(firstWalk_, std::nullopt);
    const auto& shot = camera_.CurrentShot();
    const bool showsCharacters = call.words[0] == "Camera.PanToCharacters";
    const bool showsWholeObject = call.words[0] == "Camera.ZoomOnObject" && !call.values.contains("amount");
    const bool showsSpeakers = showsCharacters && isTalkNext_;
    Values times = call.values;
    std::erase_if(times,
                  [](const auto& value) { return value.first != "duration" && value.first != "timeout"; });
    // The next spoken line waits for a camera that comes from far away, unless the camera jumps or the script
    // sets a timeout of its own.
    const bool comesFromFarAway = shot && shotBefore && shot->DistanceTo(*shotBefore) > kVeryFarAway;
    if (showsSpeakers && comesFromFarAway && call.ValueOr("timeout") == "0" &&
        call.ValueOr("duration") != "0")
      times["timeout"] = kSecondsFromFarAway;
    if (shot && shot->Size() >= Shot::kSmallestSize && (showsCharacters || showsWholeObject)) {
      AddCameraMove(*shot, times);
    } else if (!shot || !showsSpeakers) {
      AddCall(call);
    } else {
      // Only the original call can move the camera nearer to faces than players can. But text would then
      // cover the lower half of the characters, so a second call corrects the position.
      call.values["timeout"] = "0";
      times["waypoint"] = AddWaypointAt(shot->Target(), state_);
      AddCall(call);
      AddCall("Camera.PanToWaypoint", std::move(times));
    }
    if (firstWalk && showsCharacters && !call.values.contains("padding")) MoveLastItemTo(*firstWalk);
  }

  // Moves the camera to an object before the player chooses its look. The camera movement of the method
  // itself is disabled, so the camera can also stay for the next spoken line.
  void MoveCameraToChoice(Line& line) {
    const std::string& object = line.Value("object");
    const char* secondsToTravel = camera_.IsOutOfView(object) ? "1" : "0";
    const auto shot = camera_.FindShotForChoice(object);
    if (!shot) return;
    AddCameraMove(*shot, {{"duration", "0.2"}, {"timeout", secondsToTravel}});
    line.values["autoZoomIn"] = "Disabled";
  }

  // If the script ends with a change to an object, lets the player look at the result for about a second,
  // after the dust of the change has disappeared.
  void ProlongFinalChange(Line& change) {
    constexpr char kSecondsUntilDustSettles[] = "1.3";
    constexpr float kSecondsToLookAtIt = 1.2f;
    const Staging staging = StagingOf(change);
    if (staging != Staging::ChangesLook && staging != Staging::OffersLooks) return;
    const float seconds = ParseFloat(change.ValueOr("timeout", kSecondsUntilDustSettles));
    change.values["timeout"] = fmt::format("{:.1f}", seconds + kSecondsToLookAtIt);
    if (staging == Staging::OffersLooks) return;  // the game turns all characters to the object
    const std::string& object = change.Value("object");
    for (const auto& [id, actor] : characters_.Actors()) {
      if (actor.lookTarget != object)
        AddCall("Character.LookAtObject", {{"character", actor.name}, {"object", object}, {"timeout", "0"}});
    }
  }

  // After the last line of a script, moves the camera so that the player sees the whole room. If the last
  // line opens a screen, the movement begins before that and is hidden by the screen.
  void ShowRoom(const Line& lastLine) {
    if (lastWaypoint_.empty()) return;
    const Engine::Vec3 position = WaypointPosition(lastWaypoint_, state_);
    const auto room = std::ranges::find_if(state_.survey.rooms, [&](const Engine::Box& bounds) {
      return bounds.Contains({position.x, bounds.Centre().y, position.z});
    });
    if (room == state_.survey.rooms.end()) return;
    const bool opensScreen = lastLine.words[0] == "Ui.Open";
    AddCameraMove(camera_.FindShotOfRoom(*room),
                  {{"duration", "1.4"}, {"timeout", opensScreen ? "0" : "0.7"}});
    if (opensScreen) MoveLastItemTo(items_.size() - 2);
  }

  // Adds the duration of a method call to the time that players wait at the beginning of a task. The waiting
  // ends with the first spoken line, or when there is something to see or to choose.
  void AddWaitingTime(const Line& call) {
    const Staging staging = StagingOf(call);
    if (staging == Staging::OffersLooks || staging == Staging::Shows) secondsWaited_.reset();
    if (!secondsWaited_) return;
    const std::string namesAskedFor = call.ValueOr("timeout", call.ValueOr("duration"));
    *secondsWaited_ += namesAskedFor.empty() ? ExpectedSeconds(call) : ParseFloat(namesAskedFor);
  }

  void CheckWaitingTime() {
    constexpr float kMaxSeconds = 2;
    if (const float seconds = std::exchange(secondsWaited_, std::nullopt).value_or(0); seconds > kMaxSeconds)
      throw Mistake("the first spoken line comes after {:.1f} seconds", seconds);
  }

  static constexpr float kVeryFarAway = 1.5f;  // in units of half the view's height
  static constexpr char kSecondsFromFarAway[] = "1.2";

  Script& script_;
  CompilerState& state_;
  std::vector<SequenceItemId>& items_ = script_.sequence.ChildSequenceItemIds;
  Conversation conversation_;
  CharacterTracker characters_{state_};
  CameraPlanner camera_{characters_, state_};
  bool isTalkNext_ = false;
  std::string lastWaypoint_;  // the last waypoint to which a character went
  // Index in items_ of the first walk after the last camera movement or spoken line.
  std::optional<size_t> firstWalk_;
  // Seconds that players have waited since the script began; nullopt after the first spoken line, screen or
  // choice.
  std::optional<float> secondsWaited_ = 0;
  // Number of spoken lines whose characters stand on the opposite sides from their portraits, minus the
  // number of lines where they stand on the same sides.
  int linesOnOppositeSides_ = 0;
};

}  // namespace

Script DeclareScript(const Entry& entry, const std::string& name, const std::string& roomId,
                     CompilerState& state) {
  state.symbols.Define("Sequence", name, StableId(name));
  return {{.SequenceItemId = SequenceId(StableId(name)), .Name = name, .RoomId = roomId}, entry.body};
}

void CompileScript(Script script, const StoryActions& actions, CompilerState& state) {
  ScriptCompiler compiler(script, state);
  auto& slides = state.content.SequenceData.DialogueSlides;
  const size_t firstSlide = slides.size();
  for (const Line& line : script.lines) {
    state.mistakes.CollectFrom(line.location, [&] {
      const std::vector<Line> expandedLines = actions.Expand(line);
      const bool isLast = &line == &script.lines.back(), isTalkNext = isLast || (&line + 1)->text;
      for (const Line& expanded : expandedLines)
        compiler.CompileLine(expanded, isLast && &expanded == &expandedLines.back(), isTalkNext);
    });
  }
  if (compiler.UsesOppositeSides())
    std::for_each(slides.begin() + firstSlide, slides.end(), ExchangePortraits);
  state.content.SequenceData.Sequences.push_back(script.sequence);
}

}  // namespace ContentBuilder::Story
