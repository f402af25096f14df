#include "story/Scripts.h"

#include <regex>

#include "story/Calls.h"
#include "story/CameraPlanner.h"
#include "story/Cast.h"
#include "story/Waypoints.h"

namespace ContentBuilder::Story {
namespace {

constexpr char kPlayersName[] = "{Player.Name}";

// If the line opens the screen on which the player types a name, adds the placeholder for this name, such as
// "{Player.Name}", to `namesAskedFor`.
void RecordNameAskedFor(const ScriptLine& line, std::set<std::string>& namesAskedFor) {
  static const std::regex nameQuestion(R"(NameEntry\?characterId=([^&]*))");
  const std::string urlOfScreen = line.ValueOr("intent");
  std::smatch questionInUrl;
  if (!std::regex_search(urlOfScreen, questionInUrl, nameQuestion)) return;
  const std::string character = questionInUrl[1];
  namesAskedFor.insert(character == "player" ? kPlayersName
                                             : fmt::format("{{character.{}.name}}", character));
}

// Throws a Mistake if a spoken line contains a placeholder, such as "{Player.Name}", for a name that the
// player hasn't typed yet.
void ThrowIfNameIsUnknown(const ScriptLine& line, const std::set<std::string>& namesAskedFor) {
  static const std::regex nameInBraces(R"(\{[^}]*\.name\})", std::regex::icase);
  const std::string text = line.text ? line.text->english : "";
  for (std::sregex_iterator name(text.begin(), text.end(), nameInBraces), end; name != end; ++name) {
    if (!namesAskedFor.contains(name->str()))
      throw Mistake("the player hasn't been asked for '{}' yet", name->str());
  }
}

// Exchanges the two portraits of a spoken line.
void SwapPortraits(DialogueSlideDefinition& dialogueSlide) {
  std::swap(dialogueSlide.LeftSideActorId, dialogueSlide.RightSideActorId);
  std::swap(dialogueSlide.LeftSideActorState, dialogueSlide.RightSideActorState);
  dialogueSlide.TalkingSide = 1 - dialogueSlide.TalkingSide;
}

// Tells what follows a line in its script. The line can be part of an action, a named group of lines. Then
// `doesNextLineCallMethod` is about the first line after the whole group.
struct LineContext {
  bool isLast = false;
  bool doesNextLineCallMethod = false;  // false if the next line is spoken, or if there is none
};

// Compiles a script line by line, and adds the camera movements that it needs.
class ScriptCompiler {
 public:
  ScriptCompiler(UncompiledScript& script, StoryCompilerState& state) : script_(script), state_(state) {}

  void CompileLine(ScriptLine line, LineContext context) {
    doesNextLineCallMethod_ = context.doesNextLineCallMethod;
    const bool endsScript = context.isLast && !script_.isChatter;
    if (endsScript) LetPlayerSeeFinalChange(line);
    AddLine(line);
    if (endsScript && !script_.sequence.RoomId.empty()) AddCameraMoveToWholeRoom(line);
  }

  // In a dialogue, the portraits of two characters are at the left and right edge of the screen. Each
  // portrait should be on the same side as the character in the museum. If the portraits are more often on
  // the wrong sides than on the correct ones, this function exchanges them in all lines of the script. If it
  // did so only in some lines, they would jump from side to side during the conversation.
  void SwapPortraitsIfMostAreOnWrongSides() {
    if (linesWithPortraitsOnWrongSides_ <= 0) return;
    std::for_each(dialogueSlides_.begin() + firstDialogueSlideOfScript_, dialogueSlides_.end(),
                  SwapPortraits);
  }

 private:
  using Values = std::map<std::string, std::string>;

  // The duration of a camera movement, and the time that the script waits for it. Both are optional arguments
  // of the script's camera calls. A value is nullopt if the call doesn't have the argument.
  struct CameraTiming {
    std::optional<std::string> secondsOfMove, secondsToWait;

    Values ToArguments() const {
      Values arguments;
      if (secondsOfMove) arguments["duration"] = *secondsOfMove;
      if (secondsToWait) arguments["timeout"] = *secondsToWait;
      return arguments;
    }
  };

  // Adds an item to the script. Items are simply numbered, because saves don't contain their ids.
  template <class Item>
  void Append(Item item, const char* type, std::vector<Item>& all) {
    item.SequenceItemId = static_cast<int>(all.size()) + 1;
    all.push_back(item);
    scriptItems_.emplace_back(type, item.SequenceItemId);
  }

  void AddCallToScript(const ScriptLine& methodCall) {
    Append(CompileMethodCall(methodCall, state_.symbols), SequenceItemId::kActionCall,
           state_.content.SequenceData.ActionCalls);
  }

  void AddCallToScript(const char* methodName, Values arguments) {
    AddCallToScript({.words = {methodName}, .values = std::move(arguments)});
  }

  // Moves the last item of the script, a camera movement, to an earlier position: right before the walk that
  // the camera follows.
  void StartLastCameraMoveTogetherWithWalk() {
    std::rotate(scriptItems_.begin() + *indexOfItemThatStartsWalk_, scriptItems_.end() - 1,
                scriptItems_.end());
  }

  void AddLine(ScriptLine line) {
    RecordNameAskedFor(line, state_.namesAskedFor);
    ThrowIfNameIsUnknown(line, state_.namesAskedFor);
    if (!IsSpoken(line)) return AddMethodCall(line);
    if (script_.isChatter) return AddSpeechBubble(line);
    AddDialogue(line);
  }

  // Creates the waypoints that a method call names, if they don't exist yet and their names tell where they
  // are. For example, "lobby/desk-work" is a place to work at the object "lobby/desk".
  void DefineMissingWaypoints(const ScriptLine& methodCall) {
    for (const char* argument : {"waypoint", "look_at_waypoint"}) {
      const std::string waypointName = methodCall.ValueOr(argument);
      AddWaypointIfNameEncodesPosition(waypointName, state_);
    }
  }

  void AddMethodCall(ScriptLine methodCall) {
    DefineMissingWaypoints(methodCall);
    if (LetsPlayerChooseFurniture(methodCall)) AddCameraMoveToFurnitureChoice(methodCall);
    if (PlaysAnimation(methodCall)) AddCameraMoveToAnimation(methodCall);
    CountWaitingTime(methodCall);
    const std::optional<CameraShot> shotBeforeCall = camera_.CurrentShot();
    SimulateMethodCall(methodCall);
    const bool movesCamera = EffectOnScene(methodCall) == MethodEffect::MovesCamera;
    if (movesCamera) return AddScriptedCameraMove(methodCall, shotBeforeCall);
    RememberWalkForCameraToFollow(methodCall);
    AddCallToScript(methodCall);
  }

  // If the method call makes a character walk, remembers the position of the call in the script, so that the
  // next camera movement can start together with the walk. Must be called right before the call is added to
  // the script. If an earlier walk is already remembered, it isn't replaced. It is forgotten when a character
  // leaves or the player chooses furniture.
  void RememberWalkForCameraToFollow(const ScriptLine& methodCall) {
    const MethodEffect effect = EffectOnScene(methodCall);
    const bool startsWalk = effect == MethodEffect::Walks || effect == MethodEffect::WalksIn;
    if (startsWalk && !indexOfItemThatStartsWalk_) indexOfItemThatStartsWalk_ = scriptItems_.size();
    const bool drawsAttentionFromWalk =
        effect == MethodEffect::Leaves || LetsPlayerChooseFurniture(methodCall);
    if (drawsAttentionFromWalk) indexOfItemThatStartsWalk_.reset();
  }

  static bool PlaysAnimation(const ScriptLine& methodCall) {
    return EffectOnScene(methodCall) == MethodEffect::Acts && methodCall.values.contains("animation");
  }

  // Moves the camera to a character who is about to play an animation, unless the camera should stay.
  void AddCameraMoveToAnimation(const ScriptLine& animationCall) {
    if (script_.isChatter) return;
    const auto shot = camera_.SwitchToShotForAnimation(animationCall);
    if (shot) AddCameraMoveBeforeLine(*shot, /*previousShot=*/std::nullopt);
  }

  // Records what a method call changes: where the characters are, which furniture is repaired and what the
  // camera shows. The next lines of the script are compiled accordingly.
  void SimulateMethodCall(const ScriptLine& methodCall) {
    characters_.SimulateMethodCall(methodCall);
    camera_.SimulateMethodCall(methodCall);
    if (RepairsOrReplacesObject(methodCall)) state_.repairedObjects.insert(methodCall.Value("object"));
    if (MovesCharacterToWaypoint(methodCall)) lastWaypoint_ = methodCall.Value("waypoint");
    if (EffectOnScene(methodCall) == MethodEffect::Leaves)
      conversation_.RemovePortraitOf(methodCall.Value("character"));
  }

  void AddSpeechBubble(ScriptLine line) {
    const ChatterDialogueDefinition bubble{
        .CharacterId = CharacterId(state_.symbols.GetId("Character", line.words[0])),
        .DialogueText = state_.translations.Add(line.PopText())};
    constexpr size_t kWordCountOfSpeaker = 1;
    line.ThrowIfHasUnreadParts(kWordCountOfSpeaker);
    Append(bubble, SequenceItemId::kChatterDialogue, state_.content.SequenceData.ChatterDialogue);
  }

  void AddDialogue(const ScriptLine& line) {
    DialogueSlideDefinition dialogueSlide = conversation_.CompileSpokenLine(line, state_);
    const bool startsWithWideShot = AddCameraMoveToSpeakers(dialogueSlide);
    ChooseWhereCharactersLook(line, dialogueSlide);
    characters_.ThrowIfSpeakerIsHidden(dialogueSlide);
    camera_.ThrowIfDiscussedObjectIsHidden(dialogueSlide);
    camera_.RememberThatPlayerSawObjectBesideSpeaker(dialogueSlide);
    ThrowIfFirstSpokenLineIsTooLate();
    // If the new shot also shows the object that the characters talk about, the camera can then move slowly
    // closer to the characters.
    if (startsWithWideShot) AddCameraMoveCloserToSpeakers(dialogueSlide, kSecondsOfSlowMove);
    RecordWhetherPortraitsShouldSwapSides(dialogueSlide);
    Append(dialogueSlide, SequenceItemId::kDialogueSlide, dialogueSlides_);
  }

  // Moves the camera before a spoken line if necessary. Returns whether it moves to a new place, and not only
  // closer.
  bool AddCameraMoveToSpeakers(const DialogueSlideDefinition& dialogueSlide) {
    const std::optional<CameraShot> previousShot = camera_.CurrentShot();
    const std::optional<CameraShot> newShot = camera_.SwitchToShotForDialogue(dialogueSlide);
    if (newShot) {
      AddCameraMoveBeforeLine(*newShot, previousShot);
    } else {
      AddCameraMoveCloserToSpeakers(dialogueSlide, kSecondsOfUsualMove);
    }
    indexOfItemThatStartsWalk_.reset();
    return newShot.has_value();
  }

  // Adds 1 to `linesWithPortraitsOnWrongSides_` if the portraits of this line are on the opposite sides of
  // the screen from the characters themselves. Subtracts 1 if they are on the same sides.
  // SwapPortraitsIfMostAreOnWrongSides uses the result at the end of the script.
  void RecordWhetherPortraitsShouldSwapSides(const DialogueSlideDefinition& dialogueSlide) {
    const PortraitSides sides = characters_.ComparePortraitSidesWithCharacters(dialogueSlide);
    if (sides == PortraitSides::OppositeToCharacters) ++linesWithPortraitsOnWrongSides_;
    if (sides == PortraitSides::SameAsCharacters) --linesWithPortraitsOnWrongSides_;
  }

  // Usually, the speaker and the listener look at each other. A character who says the player's name looks at
  // the player, unless the character has just turned to something else.
  void ChooseWhereCharactersLook(const ScriptLine& line, DialogueSlideDefinition& dialogueSlide) {
    dialogueSlide.ActorAutoLook = characters_.ChooseWhoLooksAtWhom(dialogueSlide);
    const bool namesPlayer = line.text->english.find(kPlayersName) != std::string::npos;
    const bool hasTurnedToSomethingElse = dialogueSlide.ActorAutoLook != CharacterLookType::Both;
    if (!namesPlayer || hasTurnedToSomethingElse) return;
    AddCallToScript("Character.LookAtCamera",
                    {{"character", line.words[0]}, {"duration", "5"}, {"timeout", kWithoutWaiting}});
    dialogueSlide.ActorAutoLook = CharacterLookType::ListenerOnly;
  }

  // Adds a method call that moves the camera to this position.
  void AddCameraMove(const CameraShot& shot, const CameraTiming& timing) {
    const MuseumMeasurements& museum = state_.museum;
    const float size = std::max(shot.OrthographicSize(), museum.shotSizeZoomedIn);
    const float zoomAmount =
        (museum.shotSizeZoomedOut - size) / (museum.shotSizeZoomedOut - museum.shotSizeZoomedIn);
    Values arguments = timing.ToArguments();
    arguments["waypoint"] = AddWaypointAndReturnName(shot.Target(), state_);
    arguments["amount"] = fmt::format("{:.3f}", zoomAmount);
    AddCallToScript("Camera.ZoomOnWaypoint", std::move(arguments));
  }

  // Adds a camera movement before a line. If a character walks before this line, the camera starts together
  // with the character. Otherwise the line waits for the camera if the new position is far away from
  // `previousShot`.
  void AddCameraMoveBeforeLine(const CameraShot& shot, const std::optional<CameraShot>& previousShot) {
    if (indexOfItemThatStartsWalk_) {
      AddCameraMove(shot, {.secondsOfMove = "1", .secondsToWait = kWithoutWaiting});
      StartLastCameraMoveTogetherWithWalk();
      indexOfItemThatStartsWalk_.reset();
    } else {
      const float distance = previousShot ? shot.CameraTravelFrom(*previousShot) : 0;
      AddCameraMove(shot, {.secondsOfMove = "0.2", .secondsToWait = SecondsToWaitForCamera(distance)});
    }
  }

  // `distance` is measured in units of half the view's height.
  static const char* SecondsToWaitForCamera(float distance) {
    constexpr float kFarAway = 0.4f;
    if (distance > kVeryFarAway) return kSecondsFromVeryFarAway;
    return distance > kFarAway ? "0.7" : kWithoutWaiting;
  }

  // Adds a camera movement closer to the speakers, unless the CameraPlanner decides that the camera should
  // stay. Adds nothing if the next line of the script is a method call and not spoken text.
  void AddCameraMoveCloserToSpeakers(const DialogueSlideDefinition& dialogueSlide,
                                     const char* secondsOfMove) {
    if (doesNextLineCallMethod_) return;
    const auto closerShot = camera_.SwitchToCloserShot(dialogueSlide);
    if (closerShot)
      AddCameraMove(*closerShot, {.secondsOfMove = secondsOfMove, .secondsToWait = kWithoutWaiting});
  }

  static bool ShowsCharacters(const ScriptLine& cameraCall) {
    return cameraCall.words[0] == "Camera.PanToCharacters";
  }

  // Adds a camera movement that the script asks for.
  void AddScriptedCameraMove(const ScriptLine& cameraCall, const std::optional<CameraShot>& previousShot) {
    const bool showsCharacters = ShowsCharacters(cameraCall);
    const bool isSpokenLineNext = !doesNextLineCallMethod_;
    const bool showsNextSpeakers = showsCharacters && isSpokenLineNext;
    const bool mustSpeakersWaitForCamera = showsNextSpeakers && HasCameraMovedVeryFarFrom(previousShot);
    const CameraTiming timing = TimingOfCameraCall(cameraCall, mustSpeakersWaitForCamera);
    AddCameraCallWithUnobstructedView(cameraCall, timing, showsNextSpeakers);
    if (indexOfItemThatStartsWalk_ && CanStartTogetherWithWalk(cameraCall))
      StartLastCameraMoveTogetherWithWalk();
    indexOfItemThatStartsWalk_.reset();
  }

  // Returns whether a camera movement can start at the same time as a walk in an earlier line of the script.
  // It can if the camera moves to characters, and the script doesn't set the distance between them and the
  // edges of the view.
  static bool CanStartTogetherWithWalk(const ScriptLine& cameraCall) {
    const bool doesScriptSetSpaceAroundCharacters = cameraCall.values.contains("padding");
    return ShowsCharacters(cameraCall) && !doesScriptSetSpaceAroundCharacters;
  }

  bool HasCameraMovedVeryFarFrom(const std::optional<CameraShot>& previousShot) const {
    const std::optional<CameraShot>& newShot = camera_.CurrentShot();
    return newShot && previousShot && newShot->CameraTravelFrom(*previousShot) > kVeryFarAway;
  }

  // Adds a camera movement that the script asks for. If the script wants to show an object or characters, the
  // camera usually moves to a computed position. From there, they are visible and, if possible, not covered
  // by text.
  void AddCameraCallWithUnobstructedView(const ScriptLine& cameraCall, const CameraTiming& timing,
                                         bool showsNextSpeakers) {
    const std::optional<CameraShot>& computedShot = camera_.CurrentShot();
    if (!computedShot) return AddCallToScript(cameraCall);
    const bool showsWholeObject =
        cameraCall.words[0] == "Camera.ZoomOnObject" && !cameraCall.values.contains("amount");
    const bool isCloseUp = computedShot->IsCloseUp();
    if (!isCloseUp && (ShowsCharacters(cameraCall) || showsWholeObject))
      return AddCameraMove(*computedShot, timing);
    if (showsNextSpeakers) return AddCloseUp(cameraCall, computedShot->Target(), timing);
    AddCallToScript(cameraCall);
  }

  // Returns the timing that the script sets. If the speakers must wait for the camera, replaces the timeout 0
  // with a longer one, unless the camera jumps.
  static CameraTiming TimingOfCameraCall(ScriptLine cameraCall, bool mustSpeakersWait) {
    CameraTiming timing{.secondsOfMove = cameraCall.PopOptionalValue("duration"),
                        .secondsToWait = cameraCall.PopOptionalValue("timeout")};
    const bool jumps = timing.secondsOfMove == "0";
    const bool hasUsualTimeout = timing.secondsToWait == kWithoutWaiting;
    if (mustSpeakersWait && !jumps && hasUsualTimeout) timing.secondsToWait = kSecondsFromVeryFarAway;
    return timing;
  }

  // Adds two camera calls for a close-up of the next speakers. The first call is `cameraCall` from the
  // script, which moves the camera near to them. The second call lowers the camera, so that their faces are
  // above the text of the dialogue. AddCameraMove isn't used, because it can't move the camera nearer than
  // the player can zoom.
  void AddCloseUp(ScriptLine cameraCall, Engine::Vec3 cameraTarget, const CameraTiming& timing) {
    cameraCall.values["timeout"] = kWithoutWaiting;
    Values argumentsToShowFacesAboveText = timing.ToArguments();
    argumentsToShowFacesAboveText["waypoint"] = AddWaypointAndReturnName(cameraTarget, state_);
    AddCallToScript(cameraCall);
    AddCallToScript("Camera.PanToWaypoint", std::move(argumentsToShowFacesAboveText));
  }

  // Moves the camera to a piece of furniture before the player chooses its design. The script method that
  // offers the choice would also move the camera. This is switched off, so that the camera stays at the
  // position that is chosen here.
  void AddCameraMoveToFurnitureChoice(ScriptLine& choiceCall) {
    const std::string& furnitureName = choiceCall.Value("object");
    const char* secondsToWait = camera_.IsOutOfView(furnitureName) ? "1" : kWithoutWaiting;
    const auto shot = camera_.SwitchToShotForFurnitureChoice(furnitureName);
    if (!shot) return;
    AddCameraMove(*shot, {.secondsOfMove = "0.2", .secondsToWait = secondsToWait});
    choiceCall.values["autoZoomIn"] = "Disabled";
  }

  // If the script ends with a change to an object, the player can look at the result for a moment, and the
  // characters look at it, too.
  void LetPlayerSeeFinalChange(ScriptLine& lastLine) {
    const bool playerChoosesFurniture = LetsPlayerChooseFurniture(lastLine);
    const bool changesObject =
        EffectOnScene(lastLine) == MethodEffect::ChangesDesign || playerChoosesFurniture;
    if (!changesObject) return;
    EndScriptSomeTimeAfterChange(lastLine);
    const bool doCharactersTurnByThemselves = playerChoosesFurniture;
    if (!doCharactersTurnByThemselves) AddCallsThatTurnCharactersTo(lastLine.Value("object"));
  }

  // A change of furniture raises dust. Sets the timeout of the last method call, so that the script ends
  // about a second after the dust has disappeared.
  static void EndScriptSomeTimeAfterChange(ScriptLine& changeCall) {
    constexpr char kSecondsUntilDustSettles[] = "1.3";
    constexpr float kSecondsToLookAtResult = 1.2f;
    const float secondsOfChange = ParseFloat(changeCall.ValueOr("timeout", kSecondsUntilDustSettles));
    const float secondsUntilScriptEnds = secondsOfChange + kSecondsToLookAtResult;
    changeCall.values["timeout"] = fmt::format("{:.1f}", secondsUntilScriptEnds);
  }

  void AddCallsThatTurnCharactersTo(const std::string& object) {
    for (const auto& [id, character] : characters_.CharactersInScene()) {
      if (character.objectLookedAt != object)
        AddCallToScript("Character.LookAtObject",
                        {{"character", character.name}, {"object", object}, {"timeout", kWithoutWaiting}});
    }
  }

  // After the last line of a script, moves the camera so that the player sees the room. If the last line
  // opens a window, the camera starts to move right before the window opens, so that the window hides the
  // movement.
  void AddCameraMoveToWholeRoom(const ScriptLine& lastLine) {
    const Engine::Box* room = FindRoomOfLastWaypoint();
    if (!room) return;
    const CameraShot shotOfRoom = camera_.FindShotOfWholeRoom(*room);
    const bool opensWindow = lastLine.words[0] == "Ui.Open";
    AddCameraMove(shotOfRoom, {.secondsOfMove = "1.4",
                               .secondsToWait = opensWindow ? kWithoutWaiting : kSecondsToWatchMove});
    if (opensWindow) LetWindowHideCameraMove();
  }

  // Exchanges the last two calls of the script, so that the camera starts to move before the window opens.
  void LetWindowHideCameraMove() {
    const auto cameraMove = scriptItems_.end() - 1, callThatOpensWindow = scriptItems_.end() - 2;
    std::iter_swap(cameraMove, callThatOpensWindow);
  }

  // Returns the room of the waypoint to which the script has last sent a character, or null if there is none.
  const Engine::Box* FindRoomOfLastWaypoint() const {
    if (lastWaypoint_.empty()) return nullptr;
    const Engine::Vec3 position = WaypointPosition(lastWaypoint_, state_);
    const auto& rooms = state_.museum.rooms;
    const auto room = std::ranges::find_if(rooms, [&](const Engine::Box& bounds) {
      return bounds.Contains({position.x, bounds.Centre().y, position.z});
    });
    return room == rooms.end() ? nullptr : &*room;
  }

  // Adds the duration of a method call to the time that players wait at the beginning of a task. The waiting
  // ends with the first spoken line, or when there is something to see or to choose.
  void CountWaitingTime(const ScriptLine& methodCall) {
    const bool endsWaiting =
        LetsPlayerChooseFurniture(methodCall) || EffectOnScene(methodCall) == MethodEffect::Shows;
    if (endsWaiting) secondsWaited_.reset();
    if (!secondsWaited_) return;
    const std::string secondsInScript = methodCall.ValueOr("timeout", methodCall.ValueOr("duration"));
    *secondsWaited_ +=
        secondsInScript.empty() ? ExpectedDurationSeconds(methodCall) : ParseFloat(secondsInScript);
  }

  // Throws a Mistake if it takes too long until the first spoken line.
  void ThrowIfFirstSpokenLineIsTooLate() {
    constexpr float kMaxSeconds = 2;
    const float seconds = secondsWaited_.value_or(0);
    secondsWaited_.reset();
    if (seconds > kMaxSeconds) throw Mistake("the first spoken line comes after {:.1f} seconds", seconds);
  }

  static constexpr float kVeryFarAway = 1.5f;  // in units of half the view's height
  // Values for the arguments "duration" and "timeout" of method calls.
  static constexpr char kWithoutWaiting[] = "0", kSecondsToWatchMove[] = "0.7",
                        kSecondsFromVeryFarAway[] = "1.2", kSecondsOfUsualMove[] = "0.8",
                        kSecondsOfSlowMove[] = "3.5";

  UncompiledScript& script_;
  StoryCompilerState& state_;
  std::vector<SequenceItemId>& scriptItems_ = script_.sequence.ChildSequenceItemIds;
  std::vector<DialogueSlideDefinition>& dialogueSlides_ = state_.content.SequenceData.DialogueSlides;
  const size_t firstDialogueSlideOfScript_ = dialogueSlides_.size();
  Conversation conversation_;
  CharacterTracker characters_{state_};
  CameraPlanner camera_{characters_, state_};
  bool doesNextLineCallMethod_ = false;  // whether the next line of the script calls a method
  std::string lastWaypoint_;             // the last waypoint to which a character went
  // Index in scriptItems_ of a call that makes a character walk. The next camera movement can start together
  // with this walk. It is the first walk since the last camera movement or spoken line.
  std::optional<size_t> indexOfItemThatStartsWalk_;
  // How many seconds players will probably wait at the beginning of the script, while it calls methods. The
  // waiting ends with the first spoken line, or with a call that gives players something to watch or to
  // choose, such as a screen. After that, the value is nullopt.
  std::optional<float> secondsWaited_ = 0;
  // Number of spoken lines whose portraits are on the wrong sides of the screen, minus the number of lines
  // whose portraits are on the correct sides. The correct side of a portrait is the one where the character
  // stands. If the number is positive at the end of the script, the portraits are exchanged.
  int linesWithPortraitsOnWrongSides_ = 0;
};

// Compiles one line of a script. If the line is the name of an action, which is a group of lines that the
// story defines, compiles the lines of the action instead.
void ExpandAndCompileLine(const std::vector<ScriptLine>& script, size_t lineIndex,
                          const StoryActions& actions, ScriptCompiler& compiler) {
  const std::vector<ScriptLine> expandedLines = actions.ExpandIfAction(script[lineIndex]);
  const ScriptLine* nextLine = lineIndex + 1 < script.size() ? &script[lineIndex + 1] : nullptr;
  for (const ScriptLine& line : expandedLines) {
    const bool isLastOfScript = !nextLine && &line == &expandedLines.back();
    const bool doesNextLineCallMethod = nextLine && !IsSpoken(*nextLine);
    compiler.CompileLine(line, {.isLast = isLastOfScript, .doesNextLineCallMethod = doesNextLineCallMethod});
  }
}

}  // namespace

UncompiledScript DeclareScript(const StoryEntry& entry, const std::string& name, const std::string& roomId,
                               StoryCompilerState& state) {
  state.symbols.Define("Sequence", name, StableId(name));
  return {{.SequenceItemId = SequenceId(StableId(name)), .Name = name, .RoomId = roomId},
          entry.indentedLines};
}

void CompileScript(UncompiledScript script, const StoryActions& actions, StoryCompilerState& state) {
  ScriptCompiler compiler(script, state);
  for (size_t lineIndex = 0; lineIndex < script.lines.size(); ++lineIndex) {
    state.mistakes.RunAndCollectMistakes(script.lines[lineIndex].location, [&] {
      ExpandAndCompileLine(script.lines, lineIndex, actions, compiler);
    });
  }
  compiler.SwapPortraitsIfMostAreOnWrongSides();
  state.content.SequenceData.Sequences.push_back(script.sequence);
}

}  // namespace ContentBuilder::Story
