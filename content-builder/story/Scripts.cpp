#include "story/Scripts.h"

#include <regex>

#include "story/Calls.h"
#include "story/Camera.h"
#include "story/Cast.h"
#include "story/Places.h"

namespace ContentBuilder::Story {
namespace {

constexpr char kPlayersName[] = "{Player.Name}";

// The player gives some of the names, which nobody can say before asking for them.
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

// Nobody changes sides while people talk, so all of a scene is mirrored or none of it.
void Mirror(DialogueSlideDefinition& slide) {
  std::swap(slide.LeftSideActorId, slide.RightSideActorId);
  std::swap(slide.LeftSideActorState, slide.RightSideActorState);
  slide.TalkingSide = 1 - slide.TalkingSide;
}

// Reads a script line by line, and adds to each what the camera has to do.
class Reading {
 public:
  Reading(Script& script, Draft& draft) : script_(script), draft_(draft) {}

  // The last line ends the script; after others somebody may speak at once.
  void Read(Line line, bool isLast, bool isTalkNext) {
    isTalkNext_ = isTalkNext;
    const bool endsScene = isLast && !script_.isChatter;
    if (endsScene) LetItBeSeen(line);
    AddItem(line);
    if (endsScene && !script_.sequence.RoomId.empty()) ShowRoom(line);
  }

  // Whether most lines have people the other way round than their portraits.
  bool IsCrossed() const { return crossings_ > 0; }

 private:
  using Values = std::map<std::string, std::string>;

  // No save holds the id of an item, so they are simply counted.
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

  // The last item is played there instead.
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
    // What they speak of has been seen whole, and the camera glides on to them.
    if (shot) ComeCloser(slide, "3.5");
    crossings_ += stage_.Crossing(slide);
    Append(slide, SequenceItemId::kDialogueSlide, draft_.content.SequenceData.DialogueSlides);
  }

  // Whoever names the player looks at her, unless she has just turned to something else.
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

  // The camera sets out with whoever walks to where she will speak. Else the words wait for it, unless it is
  // nearly there.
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

  // The camera is nearer to people who go on talking.
  void ComeCloser(const DialogueSlideDefinition& slide, const char* seconds) {
    if (const auto closer = isTalkNext_ ? camera_.CloserShot(slide) : std::nullopt)
      AddShot(*closer, {{"duration", seconds}, {"timeout", "0"}});
  }

  // Things and people are seen whole and clear of the words that may follow, from as near as that goes or as
  // the writer says.
  void AddAim(Line call, const std::optional<Shot>& before) {
    const auto departure = std::exchange(departure_, std::nullopt);
    const auto& shot = camera_.CurrentShot();
    const bool isOfPeople = call.words[0] == "Camera.PanToCharacters", isForWords = isOfPeople && isTalkNext_;
    const bool isOfThing = call.words[0] == "Camera.ZoomOnObject" && !call.values.contains("amount");
    Values times = call.values;
    std::erase_if(times,
                  [](const auto& value) { return value.first != "duration" && value.first != "timeout"; });
    // Words wait for a camera that comes from far away, unless it cuts or the writer says how long.
    if (isForWords && shot && before && shot->WayFrom(*before) > kVeryFar && call.ValueOr("timeout") == "0" &&
        call.ValueOr("duration") != "0")
      times["timeout"] = kSecondsFromFarAway;
    if (shot && shot->Size() >= Shot::kNearest && (isOfPeople || isOfThing)) {
      AddShot(*shot, times);
    } else if (!shot || !isForWords) {
      AddCall(call);
    } else {
      // Only the call itself brings the camera nearer to faces than players can go, and there, words would
      // hide half of whom it looks at.
      call.values["timeout"] = "0";
      times["waypoint"] = EnterPlace(shot->Target(), draft_);
      AddCall(call);
      AddCall("Camera.PanToWaypoint", std::move(times));
    }
    if (departure && isOfPeople && !call.values.contains("padding")) MoveLastTo(*departure);
  }

  // The camera is there before the choice, and needn't move for what is said afterwards.
  void PrepareChoice(Line& line) {
    const std::string& thing = line.Value("object");
    const char* secondsToTravel = camera_.IsElsewhere(thing) ? "1" : "0";
    const auto shot = camera_.ShotOfChoice(thing);
    if (!shot) return;
    AddShot(*shot, {{"duration", "0.2"}, {"timeout", secondsToTravel}});
    line.values["autoZoomIn"] = "Disabled";
  }

  // What a scene ends with is seen for a second, without its dust, before the player has the museum back.
  void LetItBeSeen(Line& change) {
    constexpr char kSecondsOfDust[] = "1.3";
    constexpr float kSecondsToAdmireIt = 1.2f;
    const Staging staging = StagingOf(change);
    if (staging != Staging::ChangesLook && staging != Staging::OffersLooks) return;
    const float seconds = Number(change.ValueOr("timeout", kSecondsOfDust));
    change.values["timeout"] = fmt::format("{:.1f}", seconds + kSecondsToAdmireIt);
    if (staging == Staging::OffersLooks) return;  // all turn to it by themselves
    const std::string& thing = change.Value("object");
    for (const auto& [id, actor] : stage_.Actors()) {
      if (actor.thing != thing)
        AddCall("Character.LookAtObject", {{"character", actor.name}, {"object", thing}, {"timeout", "0"}});
    }
  }

  // Between tasks the player has the room before her, and soon her hand on it. What is opened last may have
  // to be answered, and hides the move.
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

  // Players have tapped the task and wait for somebody to speak, or for something to see or to do.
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

  static constexpr float kVeryFar = 1.5f;  // in halves of the picture
  static constexpr char kSecondsFromFarAway[] = "1.2";

  Script& script_;
  Draft& draft_;
  std::vector<SequenceItemId>& items_ = script_.sequence.ChildSequenceItemIds;
  Conversation conversation_;
  Stage stage_{draft_};
  Camera camera_{stage_, draft_};
  bool isTalkNext_ = false;
  std::string whereabouts_;          // the waypoint to which somebody went last
  std::optional<size_t> departure_;  // of the first who has set out since the camera moved or anybody spoke
  std::optional<float> waited_ = 0;  // seconds, until there is something to see or to do
  int crossings_ = 0;  // lines with people the other way round than their portraits, less all others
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
