#include "story/CameraPlanner.h"

#include "museum/world/Axes.h"
#include "story/Calls.h"
#include "story/Waypoints.h"

namespace ContentBuilder::Story {

using Engine::Box;
using Engine::Rect;
using Engine::Vec3;

// The camera doesn't move if the way is shorter than this, in units of half the view's height.
static constexpr float kShortestMove = 0.25f;

void CameraPlanner::Apply(const Line& call) {
  const Staging staging = StagingOf(call);
  const std::string object = call.ValueOr("object");
  if (!object.empty() && (staging == Staging::MovesCamera || staging == Staging::OffersLooks))
    shown_.insert(object);
  if (ChangesObject(call)) changed_.insert(lastChanged_ = object);
  if (staging == Staging::Nothing || staging == Staging::ChangesLook || staging == Staging::Shows) return;
  isUnchanged_ = false;
  if (staging == Staging::MovesCamera) return ApplyCameraCall(call);
  const bool turnsCharacter = staging == Staging::LooksAtThing && characters_.Find(call.Value("character"));
  // The character draws attention to the object, so it is shown again.
  if (turnsCharacter) shown_.erase(object);
  if (turnsCharacter || staging == Staging::OffersLooks || MovesToWaypoint(call)) isSetByScript_ = false;
}

void CameraPlanner::ApplyCameraCall(const Line& call) {
  isSetByScript_ = hasJustMoved_ = true;
  isCloseUp_ = false;
  shot_.reset();
  if (call.words[0] == "Camera.PanToCharacters") return AimAtCharacters(call);
  const std::string name = call.ValueOr("object");
  const Furniture* furniture = state_.survey.FindFurniture(name);
  const float size =
      Engine::Mix(state_.survey.farthest, state_.survey.closest, ParseFloat(call.ValueOr("amount", "1")));
  if (call.words[0] == "Camera.ZoomOnWaypoint") {
    shot_.emplace(std::vector<Vec3>(), ScreenOffset(WaypointPosition(call.Value("waypoint"), state_)), size);
  } else if (furniture && !call.values.contains("amount")) {
    shot_ = Shot::FindBest(
        {.object = &furniture->box, .others = characters_.AllPositions(), .outline = OutlineOf(name)},
        state_.survey);
  } else if (furniture) {
    const auto object = std::ranges::find(state_.content.Objects, name, &ObjectDefinition::Name);
    if (object != state_.content.Objects.end())
      shot_.emplace(std::vector<Vec3>(), ScreenOffset(Vec3(object->Position)), size);
  }
}

void CameraPlanner::AimAtCharacters(const Line& call) {
  constexpr float kCloseUp = 3.4f;  // size of a shot in tiles, below which it counts as a close-up
  Actors people;
  for (const auto& [name, value] : call.values) {
    if (name.starts_with("character")) people.push_back(characters_.Find(value));
  }
  std::erase(people, nullptr);
  if (people.empty()) return;
  const Motif motif = MotifOf(people);
  if (!call.values.contains("padding")) {
    shot_ = Shot::FindBest(WithMoreCharacters(motif), state_.survey);
    return;
  }
  std::vector<Vec3> others;
  for (const auto& [id, actor] : characters_.Actors()) {
    if (!actor.isSmall && std::ranges::count(motif.people, actor.position) == 0)
      others.push_back(actor.position);
  }
  const Shot requested(motif.people, ParseFloat(call.Value("padding")));
  shot_ = requested.Size() < Shot::kSmallestSize ? requested.Raised()
                                                 : requested.Raised().WithoutCutHeads(others);
  isCloseUp_ = shot_->Size() < kCloseUp;
}

std::optional<Shot> CameraPlanner::FindShotForDialogue(const DialogueSlideDefinition& slide) {
  const bool wasUnchanged = std::exchange(isUnchanged_, true);
  if (std::exchange(isSetByScript_, false)) return std::nullopt;
  const Motif motif = MotifOf(PresentSpeakers(slide));
  if (wasUnchanged && shot_ && shot_->ShowsAll(motif.people)) return std::nullopt;
  const auto shot = FindBetterShot(motif);
  if (shot) hasJustMoved_ = false;
  return shot;
}

std::optional<Shot> CameraPlanner::FindCloserShot(const DialogueSlideDefinition& slide) {
  constexpr float kLargestCloserSize = 0.93f;
  Motif motif = MotifOf(PresentSpeakers(slide));
  motif.object = nullptr;
  const bool showsSpeakers =
      shot_ && shot_->ShowsCharacters() && !motif.people.empty() && shot_->ShowsAll(motif.people);
  if (std::exchange(hasJustMoved_, false) || !showsSpeakers) return std::nullopt;
  const auto closer = Shot::FindBest(WithMoreCharacters(motif), state_.survey);
  if (!closer || closer->Size() > kLargestCloserSize * shot_->Size()) return std::nullopt;
  return shot_ = closer;
}

std::optional<Shot> CameraPlanner::FindShotForAct(const Line& animation) {
  const auto* actor = characters_.Find(animation.Value("character"));
  return shot_ || isSetByScript_ || !actor ? std::nullopt : FindBetterShot(MotifOf({actor}));
}

// Returns the best position for a motif, or nullopt if the present position is almost as good.
std::optional<Shot> CameraPlanner::FindBetterShot(Motif motif) {
  constexpr float kSmallestGain = 0.15f;
  if (motif.people.empty() || (isCloseUp_ && shot_ && shot_->ContainsAll(motif.people))) return std::nullopt;
  motif = WithMoreCharacters(std::move(motif));
  const std::optional<Shot> shot = Shot::FindBest(motif, state_.survey);
  if (shot && shot_ && shot_->Size() <= Shot::kLargestSizeForDistance) {
    const auto newRating = shot->Rate(motif, state_.survey),
               presentRating = shot_->Rate(motif, state_.survey);
    if (presentRating &&
        (*presentRating > *newRating - kSmallestGain || shot->DistanceTo(*shot_) < kShortestMove))
      return std::nullopt;
  }
  hasJustMoved_ = true;
  isCloseUp_ = false;
  return shot_ = shot;
}

void CameraPlanner::CheckSubjectIsVisible(const DialogueSlideDefinition& slide) {
  const Actors people = PresentSpeakers(slide);
  if (!characters_.Find(slide.SpeakerId())) return;
  const std::string name = SubjectOf(people);
  const Furniture* furniture = state_.survey.FindFurniture(name);
  const bool standsAtSubject = people.size() > 1 && ObjectOfWaypoint(people[1]->waypoint) == name;
  if (furniture && standsAtSubject && !WasShown(name) && shot_ && shot_->ShowsCharacters() &&
      shot_->VisibleFraction(furniture->box) < Motif::kFractionIfNew)
    throw Mistake("hardly anything of '{}' is visible while characters talk about it", name);
  shown_.insert(ObjectOfWaypoint(people[0]->waypoint));
}

bool CameraPlanner::IsOutOfView(const std::string& name) const {
  const Furniture* furniture = state_.survey.FindFurniture(name);
  return shot_ && furniture && shot_->VisibleFraction(furniture->box) < Motif::kFractionIfKnown;
}

std::optional<Shot> CameraPlanner::FindShotForChoice(const std::string& name) {
  constexpr float kPaddingForRoom = 3.2f;  // tiles around the characters
  constexpr float kHelperDistance = 1.8f;  // tiles; characters this near to the object help to set it up
  constexpr float kMostHidden = 0.12f;     // fraction of the object that a character may hide at most
  hasJustMoved_ = isCloseUp_ = false;
  const std::vector<Vec3> everybody = characters_.AllPositions();
  const Furniture* furniture = state_.survey.FindFurniture(name);
  if (!furniture) {
    shot_.reset();
    if (!everybody.empty()) shot_ = Shot(everybody, kPaddingForRoom).Raised();
    return shot_;
  }
  for (const auto& [id, actor] : characters_.Actors()) {
    if (!actor.isSmall && Shot({actor.position}, 0).HiddenFraction(furniture->box) > kMostHidden)
      throw Mistake("'{}' stands in front of '{}' while its look is chosen", actor.name, name);
  }
  std::vector<Vec3> helpers = everybody;
  std::erase_if(helpers, [&](Vec3 position) {
    return glm::length(Horizontal(position - furniture->box.ClosestPoint(position))) > kHelperDistance;
  });
  const auto shot = Shot::FindBest({.object = &furniture->box,
                                    .others = helpers,
                                    .bystanders = everybody,
                                    .overlay = Overlay::Looks,
                                    .outline = OutlineOf(name, true)},
                                   state_.survey);
  if (!shot || !shot_ || shot->DistanceTo(*shot_) > kShortestMove) shot_ = shot;
  for (const auto& [id, actor] : characters_.Actors()) {
    if (shot_ && !actor.isSmall && shot_->IsHiddenByLooks(actor.position))
      throw Mistake("the list of looks hides '{}' while a look for '{}' is chosen", actor.name, name);
  }
  return shot_;
}

Shot CameraPlanner::FindShotOfRoom(const Box& room) const {
  // Height of the view's middle, as a fraction of the room's height.
  constexpr float kViewHeightInRoom = 0.35f;
  const auto isInRoom = [&](const Furniture& furniture) {
    const Vec3 position = furniture.box.Centre();
    return room.Contains({position.x, room.Centre().y, position.z});
  };
  const bool hasNoRestoredFurniture =
      std::ranges::none_of(state_.survey.furniture, [&](const auto& furniture) {
        return state_.restored.contains(furniture.first) && isInRoom(furniture.second);
      });
  std::vector<ImportantArea> areas;
  float sumOfWeights = 0;
  for (const auto& [name, furniture] : state_.survey.furniture) {
    const auto outline = OutlineOf(name);
    if (!outline || !isInRoom(furniture) || (!hasNoRestoredFurniture && !state_.restored.contains(name)))
      continue;
    // Large objects are much more important.
    areas.push_back({*outline, std::pow(outline->width * furniture.box.Size().y, 2.f)});
    sumOfWeights += areas.back().rating;
  }
  for (ImportantArea& area : areas) area.rating /= sumOfWeights;
  const Furniture* lastChanged = state_.survey.FindFurniture(lastChanged_);
  if (const auto outline = OutlineOf(lastChanged_); outline && isInRoom(*lastChanged))
    areas.push_back({*outline, 1});
  const Vec3 middle = room.min + room.Size() * Vec3(0.5f, kViewHeightInRoom, 0.5f);
  return Shot::FindBestBetweenTasks(ScreenOffset(middle), areas, characters_.AllPositions());
}

CameraPlanner::Actors CameraPlanner::PresentSpeakers(const DialogueSlideDefinition& slide) const {
  Actors people{characters_.Find(slide.SpeakerId()), characters_.Find(slide.ListenerId())};
  std::erase(people, nullptr);
  return people;
}

Motif CameraPlanner::MotifOf(const Actors& people) const {
  Motif motif;
  for (const auto* actor : people) motif.people.push_back(actor->position);
  if (const std::string object = SubjectOf(people); !object.empty()) {
    motif.outline = OutlineOf(object);
    const bool hasTurnedToObject = std::ranges::any_of(people, &CharacterTracker::Actor::hasTurned);
    if (hasTurnedToObject || !WasShown(object)) motif.object = &state_.survey.FindFurniture(object)->box;
    if (WasShown(object)) motif.wantedFraction = Motif::kFractionIfKnown;
  }
  return motif;
}

Motif CameraPlanner::WithMoreCharacters(Motif motif) const {
  constexpr float kNearlyAll = 0.9f;
  std::vector<Vec3> others = characters_.AllPositions();
  std::erase_if(others, [&](Vec3 position) { return std::ranges::count(motif.people, position) > 0; });
  std::ranges::sort(others, {}, [&](Vec3 position) { return glm::distance(position, motif.people[0]); });

  std::optional<Shot> shot = Shot::FindBest(motif, state_.survey);
  while (!shot && motif.people.size() > 1) {  // the characters are too far apart for one shot
    motif.others.push_back(motif.people.back());
    motif.people.pop_back();
    shot = Shot::FindBest(motif, state_.survey);
  }
  if (!shot) return motif;
  const float leastVisible =
      motif.object ? std::min(kNearlyAll * shot->VisibleFraction(*motif.object), motif.wantedFraction) : 0;
  for (const Vec3 other : others) {
    motif.people.push_back(other);
    const auto wider = Shot::FindBest(motif, state_.survey);
    // For two speakers who stand far apart, the camera moves far away. It doesn't do that just to add a third
    // character.
    const bool isTooFar = wider && (motif.object || motif.people.size() > 2) &&
                          wider->Size() > std::max(shot->Size(), Shot::kLargestSize);
    if (!wider || isTooFar || (motif.object && wider->VisibleFraction(*motif.object) < leastVisible)) {
      motif.people.pop_back();
      motif.others.push_back(other);
    }
  }
  return motif;
}

std::string CameraPlanner::SubjectOf(Actors people) const {
  std::ranges::stable_partition(people, &CharacterTracker::Actor::hasTurned);
  for (const auto* actor : people) {
    const bool looksAtTarget =
        actor->hasTurned || (!lastChanged_.empty() && actor->lookTarget == lastChanged_);
    const std::string object = looksAtTarget ? actor->lookTarget : ObjectOfWaypoint(actor->waypoint);
    if (state_.survey.furniture.contains(object)) return object;
  }
  return "";
}

bool CameraPlanner::WasShown(const std::string& object) const {
  return shown_.contains(object) || (state_.restored.contains(object) && !changed_.contains(object));
}

std::optional<Rect> CameraPlanner::OutlineOf(const std::string& name, bool isChanging) const {
  const Furniture* furniture = state_.survey.FindFurniture(name);
  if (!furniture) return std::nullopt;
  const bool isRestored = (isChanging || state_.restored.contains(name)) && furniture->restored.width > 0;
  const Rect& seen = isRestored ? furniture->restored : furniture->found;
  return seen.width > 0 ? std::optional(seen) : std::nullopt;  // some looks show nothing
}

}  // namespace ContentBuilder::Story
