/*
 * Decides where the camera goes while a script is read, from the calls and slides handed to it one
 * after the other. Follow takes in a call and updates what the other methods read: the present
 * shot, the flags about it, and the things that were shown or changed. For people who speak or
 * act, a Motif is built, Shot::Of searches for a position, and the result is kept in shot_, which
 * is empty while the position is unknown. ShotForWords and CloserShot also use up flags, so calls
 * and slides must come in the order of the script.
 */
#include "story/Camera.h"

#include "museum/world/Axes.h"
#include "story/Calls.h"
#include "story/Places.h"

namespace ContentBuilder::Story {

using Engine::Box;
using Engine::Rect;
using Engine::Vec3;

// The camera doesn't move if the way is shorter than this, in units of half the view's height.
static constexpr float kHardlyAWay = 0.25f;

void Camera::Follow(const Line& call) {
  const Staging staging = StagingOf(call);
  const std::string thing = call.ValueOr("object");
  if (!thing.empty() && (staging == Staging::MovesCamera || staging == Staging::OffersLooks))
    shown_.insert(thing);
  // Stands before the return below, so that a change is remembered whatever the staging of the
  // call is.
  if (IsChange(call)) changed_.insert(newest_ = thing);
  // These calls leave isStill_ as it is, so ShotForWords may still keep a shot that shows the
  // speakers.
  if (staging == Staging::Nothing || staging == Staging::ChangesLook || staging == Staging::Shows) return;
  isStill_ = false;
  if (staging == Staging::MovesCamera) return Aim(call);
  const bool turnsSomebody = staging == Staging::LooksAtThing && stage_.Find(call.Value("character"));
  // The character draws attention to the object, so it is shown again.
  if (turnsSomebody) shown_.erase(thing);
  // After such an act the next words may move the camera again, even if the script aimed it just
  // before.
  if (turnsSomebody || staging == Staging::OffersLooks || TakesHerThere(call)) isMeant_ = false;
}

// Starts from an empty shot, so a target that can't be found leaves the position unknown instead
// of keeping the former one. isMeant_ is set even then, and the next words won't move the camera.
void Camera::Aim(const Line& call) {
  isMeant_ = isNew_ = true;
  isCloseUp_ = false;
  shot_.reset();
  if (call.words[0] == "Camera.PanToCharacters") return AimAtPeople(call);
  const std::string name = call.ValueOr("object");
  const Thing* thing = draft_.ground.FindThing(name);
  // An amount of 1, or none at all, gives the size ground.closest, and 0 gives ground.farthest.
  const float size =
      Engine::Mix(draft_.ground.farthest, draft_.ground.closest, Number(call.ValueOr("amount", "1")));
  if (call.words[0] == "Camera.ZoomOnWaypoint") {
    shot_.emplace(std::vector<Vec3>(), ScreenOffset(PositionOf(call.Value("waypoint"), draft_)), size);
  } else if (thing && !call.values.contains("amount")) {
    shot_ = Shot::Of({.thing = &thing->box, .others = stage_.Everybody(), .outline = OutlineOf(name)},
                     draft_.ground);
  } else if (thing) {
    // With an amount, the size is fixed and the shot is aimed at the object's position in the
    // content. If no object has this name, shot_ stays empty.
    const auto object = std::ranges::find(draft_.content.Objects, name, &ObjectDefinition::Name);
    if (object != draft_.content.Objects.end())
      shot_.emplace(std::vector<Vec3>(), ScreenOffset(Vec3(object->Position)), size);
  }
}

void Camera::AimAtPeople(const Line& call) {
  constexpr float kCloseUp = 3.4f;  // size of a shot in tiles, below which it counts as a close-up
  Actors people;
  for (const auto& [name, value] : call.values) {
    if (name.starts_with("character")) people.push_back(stage_.Find(value));
  }
  // Characters who aren't on the stage are left out. If nobody remains, shot_ stays empty, as Aim
  // has reset it.
  std::erase(people, nullptr);
  if (people.empty()) return;
  const Motif motif = MotifOf(people);
  if (!call.values.contains("padding")) {
    shot_ = Shot::Of(WithOthers(motif), draft_.ground);
    return;
  }
  std::vector<Vec3> others;
  for (const auto& [id, actor] : stage_.Actors()) {
    if (!actor.isSmall && std::ranges::count(motif.people, actor.place) == 0) others.push_back(actor.place);
  }
  const Shot asked(motif.people, Number(call.Value("padding")));
  shot_ = asked.Size() < Shot::kNearest ? asked.Raised() : asked.Raised().WithoutCutHeads(others);
  // Measured after the adjustments above: a shot of 3.2 tiles is a close-up, one of 3.4 isn't.
  isCloseUp_ = shot_->Size() < kCloseUp;
}

std::optional<Shot> Camera::ShotForWords(const DialogueSlideDefinition& slide) {
  // Both flags are read and reset before anything is decided, so they hold for one slide even if
  // the camera stays.
  const bool isStill = std::exchange(isStill_, true);
  if (std::exchange(isMeant_, false)) return std::nullopt;
  const Motif motif = MotifOf(WhoTalk(slide));
  if (isStill && shot_ && shot_->Shows(motif.people)) return std::nullopt;
  const auto shot = BetterShot(motif);
  // BetterShot has set the flag for the new position. Words are spoken in it now, so CloserShot
  // may go nearer without waiting.
  if (shot) isNew_ = false;
  return shot;
}

std::optional<Shot> Camera::CloserShot(const DialogueSlideDefinition& slide) {
  constexpr float kMuchCloser = 0.93f;
  Motif motif = MotifOf(WhoTalk(slide));
  motif.thing = nullptr;
  const bool isTheirs = shot_ && shot_->IsOfPeople() && !motif.people.empty() && shot_->Shows(motif.people);
  // The exchange stands first, so the flag is cleared whether or not the shot is theirs. isTheirs
  // also ensures that there are people, which WithOthers needs.
  if (std::exchange(isNew_, false) || !isTheirs) return std::nullopt;
  const auto closer = Shot::Of(WithOthers(motif), draft_.ground);
  // From a size of 4 tiles, the new shot must be 3.72 or smaller to be worth a move.
  if (!closer || closer->Size() > kMuchCloser * shot_->Size()) return std::nullopt;
  return shot_ = closer;
}

std::optional<Shot> Camera::ShotForAct(const Line& animation) {
  const auto* actor = stage_.Find(animation.Value("character"));
  return shot_ || isMeant_ || !actor ? std::nullopt : BetterShot(MotifOf({actor}));
}

// Returns the best position for a motif, or nullopt if the present position is almost as good.
std::optional<Shot> Camera::BetterShot(Motif motif) {
  constexpr float kPatience = 0.15f;
  if (motif.people.empty() || (isCloseUp_ && shot_ && shot_->Frames(motif.people))) return std::nullopt;
  motif = WithOthers(std::move(motif));
  const std::optional<Shot> shot = Shot::Of(motif, draft_.ground);
  if (shot && shot_ && shot_->Size() <= Shot::kFarthestOfAll) {
    const auto best = shot->Worth(motif, draft_.ground), present = shot_->Worth(motif, draft_.ground);
    // If the best shot is worth 0.8, a present one of 0.7 is kept, since that is more than 0.65.
    // One of 0.6 is given up unless the way is shorter than kHardlyAWay.
    if (present && (*present > *best - kPatience || shot->WayFrom(*shot_) < kHardlyAWay)) return std::nullopt;
  }
  isNew_ = true;
  isCloseUp_ = false;
  return shot_ = shot;
}

void Camera::CheckSubject(const DialogueSlideDefinition& slide) {
  const Actors people = WhoTalk(slide);
  // With the speaker present, people[0] is the speaker and people[1], if there is one, the
  // listener.
  if (!stage_.Find(slide.SpeakerId())) return;
  const std::string name = SubjectOf(people);
  const Thing* thing = draft_.ground.FindThing(name);
  const bool isAtIt = people.size() > 1 && ThingAt(people[1]->waypoint) == name;
  if (thing && isAtIt && !IsKnown(name) && shot_ && shot_->IsOfPeople() &&
      shot_->ShareSeen(thing->box) < Motif::kMost)
    throw Mistake("hardly any of '{}' is seen while it is talked about", name);
  // Must follow the check. Otherwise IsKnown would be true for the thing beside the speaker, and
  // the check could not fail for it.
  shown_.insert(ThingAt(people[0]->waypoint));
}

bool Camera::IsElsewhere(const std::string& name) const {
  const Thing* thing = draft_.ground.FindThing(name);
  return shot_ && thing && shot_->ShareSeen(thing->box) < Motif::kEnough;
}

std::optional<Shot> Camera::ShotOfChoice(const std::string& name) {
  constexpr float kMuchOfTheRoom = 3.2f;  // tiles around the characters
  constexpr float kAtHand = 1.8f;         // tiles; characters this near to the object help to set it up
  constexpr float kMuch = 0.12f;          // fraction of the object that a character may hide at most
  isNew_ = isCloseUp_ = false;
  const std::vector<Vec3> everybody = stage_.Everybody();
  const Thing* thing = draft_.ground.FindThing(name);
  if (!thing) {
    shot_.reset();
    if (!everybody.empty()) shot_ = Shot(everybody, kMuchOfTheRoom).Raised();
    return shot_;
  }
  for (const auto& [id, actor] : stage_.Actors()) {
    if (!actor.isSmall && Shot({actor.place}, 0).ShareHidden(thing->box) > kMuch)
      throw Mistake("'{}' stands before '{}' while its look is chosen", actor.name, name);
  }
  std::vector<Vec3> helpers = everybody;
  std::erase_if(helpers, [&](Vec3 place) {
    // Height is left out, so a thing that hangs high on a wall counts as near to those below it.
    return glm::length(Horizontal(place - thing->box.ClosestPoint(place))) > kAtHand;
  });
  const auto shot = Shot::Of({.thing = &thing->box,
                              .others = helpers,
                              .bystanders = everybody,
                              .cover = Cover::Looks,
                              .outline = OutlineOf(name, true)},
                             draft_.ground);
  // Keeps the present shot if the new one is hardly a way off. If no new one was found, shot_
  // becomes empty.
  if (!shot || !shot_ || shot->WayFrom(*shot_) > kHardlyAWay) shot_ = shot;
  for (const auto& [id, actor] : stage_.Actors()) {
    if (shot_ && !actor.isSmall && shot_->IsBehindLooks(actor.place))
      throw Mistake("'{}' stands behind the looks while '{}' is chosen", actor.name, name);
  }
  return shot_;
}

Shot Camera::ShotOfRoom(const Box& room) const {
  constexpr float kShareOfWalls = 0.35f;  // height of the view's middle, as a fraction of the room's height
  const auto isThere = [&](const Thing& thing) {
    const Vec3 place = thing.box.Centre();
    return room.Contains({place.x, room.Centre().y, place.z});
  };
  const bool isRuin = std::ranges::none_of(draft_.ground.things, [&](const auto& thing) {
    return draft_.restored.contains(thing.first) && isThere(thing.second);
  });
  std::vector<Sight> sights;
  float all = 0;
  for (const auto& [name, thing] : draft_.ground.things) {
    const auto outline = OutlineOf(name);
    if (!outline || !isThere(thing) || (!isRuin && !draft_.restored.contains(name))) continue;
    // Large objects are much more important.
    sights.push_back({*outline, std::pow(outline->width * thing.box.Size().y, 2.f)});
    all += sights.back().worth;
  }
  // Turns the squares into shares: 4 and 2 become 16 and 4, and then 0.8 and 0.2. Without sights
  // the loop doesn't run, so an empty sum isn't used.
  for (Sight& sight : sights) sight.worth /= all;
  const Thing* newest = draft_.ground.FindThing(newest_);
  // The shares above add up to 1, so the newest thing weighs as much as all of them together.
  // OutlineOf is empty for an unknown name, which guards the use of newest.
  if (const auto outline = OutlineOf(newest_); outline && isThere(*newest)) sights.push_back({*outline, 1});
  const Vec3 middle = room.min + room.Size() * Vec3(0.5f, kShareOfWalls, 0.5f);
  return Shot::AtRest(ScreenOffset(middle), sights, stage_.Everybody());
}

Camera::Actors Camera::WhoTalk(const DialogueSlideDefinition& slide) const {
  Actors people{stage_.Find(slide.SpeakerId()), stage_.Find(slide.ListenerId())};
  std::erase(people, nullptr);
  return people;
}

Motif Camera::MotifOf(const Actors& people) const {
  Motif motif;
  for (const auto* actor : people) motif.people.push_back(actor->place);
  if (const std::string thing = SubjectOf(people); !thing.empty()) {
    motif.outline = OutlineOf(thing);
    const bool isMeant = std::ranges::any_of(people, &Stage::Actor::isTurned);
    // A known thing to which nobody has turned adds its outline to the motif, but the shot needn't
    // show it.
    if (isMeant || !IsKnown(thing)) motif.thing = &draft_.ground.FindThing(thing)->box;
    if (IsKnown(thing)) motif.enough = Motif::kEnough;
  }
  return motif;
}

// Needs at least one person in the motif, because the others are sorted by their distance to
// people[0].
Motif Camera::WithOthers(Motif motif) const {
  constexpr float kNearlyAll = 0.9f;
  std::vector<Vec3> others = stage_.Everybody();
  std::erase_if(others, [&](Vec3 place) { return std::ranges::count(motif.people, place) > 0; });
  std::ranges::sort(others, {}, [&](Vec3 place) { return glm::distance(place, motif.people[0]); });

  std::optional<Shot> shot = Shot::Of(motif, draft_.ground);
  while (!shot && motif.people.size() > 1) {  // the characters are too far apart for one shot
    motif.others.push_back(motif.people.back());
    motif.people.pop_back();
    shot = Shot::Of(motif, draft_.ground);
  }
  if (!shot) return motif;
  // If 0.5 of the thing is seen and 0.6 would be enough, 0.45 must remain visible when others
  // join.
  const float least = motif.thing ? std::min(kNearlyAll * shot->ShareSeen(*motif.thing), motif.enough) : 0;
  // Each one is tried together with those who joined before. The comparison is with the first
  // shot, so small steps can't add up to a far one.
  for (const Vec3 other : others) {
    motif.people.push_back(other);
    const auto wider = Shot::Of(motif, draft_.ground);
    // For two speakers who stand far apart, the camera moves far away. It doesn't do that just to add a third
    // character.
    const bool isFar = wider && (motif.thing || motif.people.size() > 2) &&
                       wider->Size() > std::max(shot->Size(), Shot::kFarthest);
    if (!wider || isFar || (motif.thing && wider->ShareSeen(*motif.thing) < least)) {
      motif.people.pop_back();
      motif.others.push_back(other);
    }
  }
  return motif;
}

std::string Camera::SubjectOf(Actors people) const {
  // Whoever has turned to something goes first. Otherwise the speaker stays before the listener,
  // so her thing is preferred.
  std::ranges::stable_partition(people, &Stage::Actor::isTurned);
  for (const auto* actor : people) {
    const bool looksAtIt = actor->isTurned || (!newest_.empty() && actor->thing == newest_);
    const std::string thing = looksAtIt ? actor->thing : ThingAt(actor->waypoint);
    if (draft_.ground.things.contains(thing)) return thing;
  }
  return "";
}

bool Camera::IsKnown(const std::string& thing) const {
  return shown_.contains(thing) || (draft_.restored.contains(thing) && !changed_.contains(thing));
}

std::optional<Rect> Camera::OutlineOf(const std::string& name, bool isChanging) const {
  const Thing* thing = draft_.ground.FindThing(name);
  if (!thing) return std::nullopt;
  // While a look is chosen, the restored outline is used even if the draft doesn't list the thing
  // as restored yet. If that outline has no width, the found one takes its place.
  const bool isRestored = (isChanging || draft_.restored.contains(name)) && thing->restored.width > 0;
  const Rect& seen = isRestored ? thing->restored : thing->found;
  return seen.width > 0 ? std::optional(seen) : std::nullopt;  // some looks show nothing
}

}  // namespace ContentBuilder::Story
