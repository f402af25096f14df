#include "story/Scripts.h"

#include <regex>

#include "story/Calls.h"
#include "story/Camera.h"
#include "story/Cast.h"
#include "story/Places.h"

namespace ContentBuilder::Story {
namespace {

constexpr char kPlayersName[] = "{Player.Name}";

// Throws a Mistake if a spoken line contains a name that the player hasn't typed yet, such as {Player.Name}.
// If the line opens the screen that asks for a name, adds this name to `given`.
void CheckNames(const Line& line, std::set<std::string>& given) {
  static const std::regex question(R"(NameEntry\?characterId=([^&]*))"),
      name(R"(\{[^}]*\.name\})", std::regex::icase);
  const std::string intent = line.ValueOr("intent"), text = line.text ? line.text->english : "";
  if (std::smatch who; std::regex_search(intent, who, question))
    given.insert(who[1] == "player" ? kPlayersName : fmt::format("{{character.{}.name}}", who.str(1)));
  for (std::sregex_iterator said(text.begin(), text.end(), name), end; said != end; ++said) {
    if (!given.contains(said->str())) throw Mistake("nobody has asked for '{}' yet", said->str());
  }
}

// Exchanges the two portraits of a spoken line. This is done for all lines of a script or for none, so that
// nobody's portrait changes sides during a conversation.
void Mirror(DialogueSlideDefinition& slide) {
  std::swap(slide.LeftSideActorId, slide.RightSideActorId);
  std::swap(slide.LeftSideActorState, slide.RightSideActorState);
  slide.TalkingSide = 1 - slide.TalkingSide;
}

// Compiles a script line by line, and adds the camera movements that it needs.
class Reading {
 public:
  Reading(Script& script, Draft& draft) : script_(script), draft_(draft) {}

  // Compiles one line. `isLast` is true for the last line of the script. `isTalkNext` is true if the next
  // line is spoken or if there is none.
  void Read(Line line, bool isLast, bool isTalkNext) {
    isTalkNext_ = isTalkNext;
    const bool endsScene = isLast && !script_.isChatter;
    if (endsScene) LetItBeSeen(line);
    AddItem(line);
    if (endsScene && !script_.sequence.RoomId.empty()) ShowRoom(line);
  }

  // Returns whether the characters usually stand on the opposite sides from their portraits.
  bool IsCrossed() const { return crossings_ > 0; }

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
    Append(ReadCall(line, draft_.glossary), SequenceItemId::kActionCall,
           draft_.content.SequenceData.ActionCalls);
  }

  void AddCall(const char* method, Values values) {
    AddCall({.words = {method}, .values = std::move(values)});
  }

  // Moves the last item of the script to an earlier position.
  void MoveLastTo(size_t position) { std::rotate(items_.begin() + position, items_.end() - 1, items_.end()); }

  void AddItem(Line line) {
    CheckNames(line, draft_.namesGiven);
    if (line.text) return script_.isChatter ? AddBubble(line) : AddWords(line);
    for (const char* place : {"waypoint", "look_at_waypoint"}) EnterPlace(line.ValueOr(place), draft_);
    const Staging staging = StagingOf(line);
    if (staging == Staging::OffersLooks) PrepareChoice(line);
    if (staging == Staging::Acts && line.values.contains("animation") && !script_.isChatter) {
      if (const auto shot = camera_.ShotForAct(line)) MoveCamera(*shot, {});
    }
    CountSeconds(line);
    const auto before = camera_.CurrentShot();
    stage_.Follow(line);
    camera_.Follow(line);
    if (IsChange(line)) draft_.restored.insert(line.Value("object"));
    if (TakesHerThere(line)) whereabouts_ = line.Value("waypoint");
    if (staging == Staging::Leaves) conversation_.Leave(line.Value("character"));

    if (staging == Staging::MovesCamera) return AddAim(line, before);
    if (staging == Staging::Leaves || staging == Staging::OffersLooks) departure_.reset();
    if (!departure_ && (staging == Staging::Walks || staging == Staging::WalksIn)) departure_ = items_.size();
    AddCall(line);
  }

  void AddBubble(Line line) {
    const ChatterDialogueDefinition bubble{
        .CharacterId = CharacterId(draft_.glossary.Id("Character", line.words[0])),
        .DialogueText = draft_.phrasebook.Enter(line.TakeText())};
    line.ExpectNoMore(1);
    Append(bubble, SequenceItemId::kChatterDialogue, draft_.content.SequenceData.ChatterDialogue);
  }

  void AddWords(const Line& line) {
    DialogueSlideDefinition slide = conversation_.Say(line, draft_);
    const auto before = camera_.CurrentShot();
    const auto shot = camera_.ShotForWords(slide);
    if (shot) {
      MoveCamera(*shot, before);
    } else {
      ComeCloser(slide, "0.8");
    }
    departure_.reset();
    slide.ActorAutoLook = stage_.WhoLooksUp(slide);
    TurnToPlayer(line, slide);
    stage_.CheckSight(slide);
    camera_.CheckSubject(slide);
    CheckPatience();
    // This shot shows the whole object that the characters talk about. From there, the camera moves slowly
    // towards the characters.
    if (shot) ComeCloser(slide, "3.5");
    crossings_ += stage_.Crossing(slide);
    Append(slide, SequenceItemId::kDialogueSlide, draft_.content.SequenceData.DialogueSlides);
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

  void AddShot(const Shot& shot, Values times) {
    const Ground& ground = draft_.ground;
    const float size = std::max(shot.Size(), ground.closest);
    times["waypoint"] = EnterPlace(shot.Target(), draft_);
    times["amount"] = fmt::format("{:.3f}", (ground.farthest - size) / (ground.farthest - ground.closest));
    AddCall("Camera.ZoomOnWaypoint", std::move(times));
  }

  // Adds a camera movement before a spoken line. If a character is walking there, the camera starts together
  // with the character. Otherwise the spoken line waits for the camera, unless the way is short.
  void MoveCamera(const Shot& shot, const std::optional<Shot>& before) {
    constexpr float kFar = 0.4f;
    const float way = before ? shot.WayFrom(*before) : 0;
    const char* seconds = way > kVeryFar ? kSecondsFromFarAway : way > kFar ? "0.7" : "0";
    if (departure_) {
      AddShot(shot, {{"duration", "1"}, {"timeout", "0"}});
      MoveLastTo(*departure_);
    } else {
      AddShot(shot, {{"duration", "0.2"}, {"timeout", seconds}});
    }
    departure_.reset();
  }

  // If another spoken line may follow, moves the camera nearer to the speakers.
  void ComeCloser(const DialogueSlideDefinition& slide, const char* seconds) {
    if (const auto closer = isTalkNext_ ? camera_.CloserShot(slide) : std::nullopt)
      AddShot(*closer, {{"duration", seconds}, {"timeout", "0"}});
  }

  // Adds a camera movement that the script asks for. If it shows an object or characters, it is usually
  // replaced with a computed position, from which they are completely visible and not covered by text.
  void AddAim(Line call, const std::optional<Shot>& before) {
    const auto departure = std::exchange(departure_, std::nullopt);
    const auto& shot = camera_.CurrentShot();
    const bool isOfPeople = call.words[0] == "Camera.PanToCharacters", isForWords = isOfPeople && isTalkNext_;
    const bool isOfThing = call.words[0] == "Camera.ZoomOnObject" && !call.values.contains("amount");
    Values times = call.values;
    std::erase_if(times,
                  [](const auto& value) { return value.first != "duration" && value.first != "timeout"; });
    // The next spoken line waits for a camera that comes from far away, unless the camera jumps or the script
    // sets a timeout of its own.
    if (isForWords && shot && before && shot->WayFrom(*before) > kVeryFar && call.ValueOr("timeout") == "0" &&
        call.ValueOr("duration") != "0")
      times["timeout"] = kSecondsFromFarAway;
    if (shot && shot->Size() >= Shot::kNearest && (isOfPeople || isOfThing)) {
      AddShot(*shot, times);
    } else if (!shot || !isForWords) {
      AddCall(call);
    } else {
      // Only the original call can move the camera nearer to faces than players can. But text would then
      // cover the lower half of the characters, so a second call corrects the position.
      call.values["timeout"] = "0";
      times["waypoint"] = EnterPlace(shot->Target(), draft_);
      AddCall(call);
      AddCall("Camera.PanToWaypoint", std::move(times));
    }
    if (departure && isOfPeople && !call.values.contains("padding")) MoveLastTo(*departure);
  }

  // Moves the camera to an object before the player chooses its look. The camera movement of the method
  // itself is disabled, so the camera can also stay for the next spoken line.
  void PrepareChoice(Line& line) {
    const std::string& thing = line.Value("object");
    const char* secondsToTravel = camera_.IsElsewhere(thing) ? "1" : "0";
    const auto shot = camera_.ShotOfChoice(thing);
    if (!shot) return;
    AddShot(*shot, {{"duration", "0.2"}, {"timeout", secondsToTravel}});
    line.values["autoZoomIn"] = "Disabled";
  }

  // If the script ends with a change to an object, lets the player look at the result for about a second,
  // after the dust of the change has disappeared.
  void LetItBeSeen(Line& change) {
    constexpr char kSecondsOfDust[] = "1.3";
    constexpr float kSecondsToAdmireIt = 1.2f;
    const Staging staging = StagingOf(change);
    if (staging != Staging::ChangesLook && staging != Staging::OffersLooks) return;
    const float seconds = Number(change.ValueOr("timeout", kSecondsOfDust));
    change.values["timeout"] = fmt::format("{:.1f}", seconds + kSecondsToAdmireIt);
    if (staging == Staging::OffersLooks) return;  // the game turns all characters to the object
    const std::string& thing = change.Value("object");
    for (const auto& [id, actor] : stage_.Actors()) {
      if (actor.thing != thing)
        AddCall("Character.LookAtObject", {{"character", actor.name}, {"object", thing}, {"timeout", "0"}});
    }
  }

  // After the last line of a script, moves the camera so that the player sees the whole room. If the last
  // line opens a screen, the movement begins before that and is hidden by the screen.
  void ShowRoom(const Line& last) {
    if (whereabouts_.empty()) return;
    const Engine::Vec3 place = PositionOf(whereabouts_, draft_);
    const auto room = std::ranges::find_if(draft_.ground.rooms, [&](const Engine::Box& floor) {
      return floor.Contains({place.x, floor.Centre().y, place.z});
    });
    if (room == draft_.ground.rooms.end()) return;
    const bool isHidden = last.words[0] == "Ui.Open";
    AddShot(camera_.ShotOfRoom(*room), {{"duration", "1.4"}, {"timeout", isHidden ? "0" : "0.7"}});
    if (isHidden) MoveLastTo(items_.size() - 2);
  }

  // Adds the duration of a call to the time that players wait at the beginning of a task, until somebody
  // speaks or there is something to see or to choose.
  void CountSeconds(const Line& call) {
    const Staging staging = StagingOf(call);
    if (staging == Staging::OffersLooks || staging == Staging::Shows) waited_.reset();
    if (!waited_) return;
    const std::string given = call.ValueOr("timeout", call.ValueOr("duration"));
    *waited_ += given.empty() ? SecondsOf(call) : Number(given);
  }

  void CheckPatience() {
    constexpr float kLongest = 2;
    if (const float seconds = std::exchange(waited_, std::nullopt).value_or(0); seconds > kLongest)
      throw Mistake("the first words come after {:.1f} seconds", seconds);
  }

  static constexpr float kVeryFar = 1.5f;  // in units of half the view's height
  static constexpr char kSecondsFromFarAway[] = "1.2";

  Script& script_;
  Draft& draft_;
  std::vector<SequenceItemId>& items_ = script_.sequence.ChildSequenceItemIds;
  Conversation conversation_;
  Stage stage_{draft_};
  Camera camera_{stage_, draft_};
  bool isTalkNext_ = false;
  std::string whereabouts_;  // the last waypoint to which a character went
  // Position in items_ of the first walk since the camera moved or somebody spoke.
  std::optional<size_t> departure_;
  // Seconds that players have waited since the script began; nullopt after the first spoken line, screen or
  // choice.
  std::optional<float> waited_ = 0;
  // Number of spoken lines whose characters stand on the opposite sides from their portraits, minus the
  // number of lines where they stand on the same sides.
  int crossings_ = 0;
};

}  // namespace

Script DeclareScript(const Passage& passage, const std::string& name, const std::string& roomId,
                     Draft& draft) {
  draft.glossary.Define("Sequence", name, StableId(name));
  return {{.SequenceItemId = SequenceId(StableId(name)), .Name = name, .RoomId = roomId}, passage.body};
}

void AddSequence(Script script, const Shorthand& shorthand, Draft& draft) {
  Reading reading(script, draft);
  auto& slides = draft.content.SequenceData.DialogueSlides;
  const size_t firstSlide = slides.size();
  for (const Line& written : script.lines) {
    draft.proofreader.At(written.place, [&] {
      const std::vector<Line> lines = shorthand.Expand(written);
      const bool isLast = &written == &script.lines.back();
      for (const Line& line : lines)
        reading.Read(line, isLast && &line == &lines.back(), isLast || (&written + 1)->text);
    });
  }
  if (reading.IsCrossed()) std::for_each(slides.begin() + firstSlide, slides.end(), Mirror);
  draft.content.SequenceData.Sequences.push_back(script.sequence);
}

}  // namespace ContentBuilder::Story
