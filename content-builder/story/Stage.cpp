#include "story/Stage.h"

#include <set>

#include "museum/world/Axes.h"
#include "story/Calls.h"

namespace ContentBuilder::Story {

using Engine::Box;
using Engine::Rect;
using Engine::Vec3;

// For which the camera doesn't move, in halves of the picture.
static constexpr float kHardlyAWay = 0.25f;

std::string ThingAt(const std::string& waypoint) {
  return waypoint.substr(0, std::min(waypoint.find("-side"), waypoint.find("-work")));
}

bool IsChange(const Line& call) {
  const auto isNone = [&call](const char* name) {
    const auto given = call.values.find(name);
    return given != call.values.end() && given->second == "0";
  };
  const Staging staging = StagingOf(call);
  return staging == Staging::Chooses || (staging == Staging::Changes && !isNone("index") &&
                                         !isNone("change") && call.values.contains("object"));
}

bool AreInEachOthersWay(Vec3 apart) {
  constexpr Engine::Vec2 kReach{1.15f, 0.9f};
  return glm::all(glm::lessThan(glm::abs(InPicture(apart)), kReach));
}

bool IsHiddenAtWork(Vec3 place, const std::string& thing, float reach, const Ground& ground) {
  constexpr Engine::Vec2 kBody{0.35f, 1.4f};  // from the feet to each side, and up
  constexpr float kChest = 1.1f;
  const auto box = ground.things.find(thing);
  const auto outline = ground.outlines.find(thing);
  if (box == ground.things.end() || outline == ground.outlines.end()) return false;
  const Vec3 way = Vantorel::Museum::Level(box->second.ClosestPoint(place) - place);
  const float distance = glm::length(way);
  if (distance > reach) place += way * (1 - reach / distance);
  const auto& [found, restored] = outline->second;
  const Rect& picture = restored.width > 0 ? restored : found;
  const Engine::Vec2 feet = InPicture(place);
  const Engine::Ray sight{place + kChest * Engine::kUp, -glm::normalize(kViewAxis)};
  return sight.DistanceTo(box->second) && picture.x < feet.x - kBody.x &&
         picture.Right() > feet.x + kBody.x && picture.Top() > feet.y + kBody.y;
}

void Stage::Follow(const Line& call) {
  const Staging staging = StagingOf(call);
  CountSeconds(call);
  const auto object = call.values.find("object");
  if (object != call.values.end() && (staging == Staging::Aims || staging == Staging::Chooses))
    shown_.insert(object->second);
  if (IsChange(call)) new_.insert(newest_ = call.Value("object"));
  if (staging == Staging::Nothing || staging == Staging::Changes || staging == Staging::Shows) return;
  isStill_ = false;
  if (staging == Staging::Aims) return Aim(call);
  if (staging == Staging::Chooses) {
    isMeant_ = false;
    for (auto& [id, actor] : actors_) actor.thing = newest_;  // by themselves
  }
  if (call.values.contains("character")) FollowPerson(call, staging);
}

void Stage::FollowPerson(const Line& call, Staging staging) {
  const std::string& name = call.Value("character");
  const CharacterId id(draft_.glossary.Id("Character", name));
  if (staging == Staging::Leaves) {
    actors_.erase(id);
  } else if (TakesHerThere(call)) {
    if (const Actor* walker = Find(id); walker && staging == Staging::Walks)
      CheckWalk(*walker, call.Value("waypoint"));
    actors_[id] = {name, call.Value("waypoint")};
    isMeant_ = false;
  } else if (!Find(id)) {
    return;
  } else if (staging == Staging::LooksAtUs) {
    actors_[id].thing.clear();
    actors_[id].isTurned = true;
  } else if (staging == Staging::LooksAtThing) {
    actors_[id].thing = call.Value("object");
    actors_[id].isTurned = true;
    shown_.erase(actors_[id].thing);
    isMeant_ = false;
  } else if (const auto act = call.values.find("animation"); act != call.values.end()) {
    const auto work = draft_.ground.works.find(act->second);
    if (work != draft_.ground.works.end()) CheckWork(actors_[id], work->second);
  }
}

void Stage::CountSeconds(const Line& call) {
  const Staging staging = StagingOf(call);
  if (staging == Staging::Chooses || staging == Staging::Shows) waited_.reset();
  if (!waited_) return;
  for (const char* name : {"timeout", "duration"}) {
    const auto given = call.values.find(name);
    if (given == call.values.end()) continue;
    *waited_ += Number(given->second);
    return;
  }
  *waited_ += SecondsOf(call);
}

void Stage::CheckPatience() {
  constexpr float kLongest = 2;
  if (const float seconds = std::exchange(waited_, std::nullopt).value_or(0); seconds > kLongest)
    throw Mistake("the first words come after {:.1f} seconds", seconds);
}

void Stage::Aim(const Line& call) {
  isMeant_ = true;
  isNew_ = true;
  isCloseUp_ = false;
  shot_.reset();
  const auto sizeAt = [this](float level) {
    return Engine::Mix(draft_.ground.farthest, draft_.ground.closest, level);
  };
  const auto amount = call.values.find("amount");
  const auto thing = call.values.contains("object") ? draft_.ground.things.find(call.Value("object"))
                                                    : draft_.ground.things.end();
  if (call.words[0] == "Camera.PanToCharacters") {
    AimAtPeople(call);
  } else if (thing != draft_.ground.things.end() && amount != call.values.end()) {
    const auto object = std::ranges::find(draft_.content.Objects, thing->first, &ObjectDefinition::Name);
    if (object != draft_.content.Objects.end())
      shot_.emplace(std::vector<Vec3>(), InPicture(Vec3(object->Position)), sizeAt(Number(amount->second)));
  } else if (thing != draft_.ground.things.end()) {
    shot_ = Shot::Of({.thing = &thing->second, .others = Everybody(), .outline = OutlineOf(thing->first)},
                     draft_.ground);
  } else if (call.words[0] == "Camera.ZoomOnWaypoint") {
    shot_.emplace(std::vector<Vec3>(), InPicture(PositionOf({.waypoint = call.Value("waypoint")})),
                  sizeAt(amount == call.values.end() ? 1 : Number(amount->second)));
  }
}

void Stage::AimAtPeople(const Line& call) {
  constexpr float kCloseUp = 3.4f;  // half its height, in tiles
  std::vector<const Actor*> actors;
  for (const auto& [name, value] : call.values) {
    if (name.starts_with("character"))
      actors.push_back(Find(CharacterId(draft_.glossary.Id("Character", value))));
  }
  std::erase(actors, nullptr);
  const auto padding = call.values.find("padding");
  if (actors.empty()) return;
  const Motif motif = MotifOf(actors);
  if (padding == call.values.end()) {
    shot_ = Shot::Of(WithOthers(motif), draft_.ground);
  } else {
    std::vector<Vec3> others;
    for (const auto& [id, actor] : actors_) {
      const Vec3 place = PositionOf(actor);
      if (!draft_.small.contains(actor.name) && std::ranges::count(motif.people, place) == 0)
        others.push_back(place);
    }
    const Shot asked(motif.people, Number(padding->second));
    shot_ = asked.Size() < Shot::kNearest ? asked.Raised() : asked.Raised().WithoutCutHeads(others);
    isCloseUp_ = shot_->Size() < kCloseUp;
  }
}

std::optional<Shot> Stage::NextShot(const DialogueSlideDefinition& slide) {
  const bool isStill = std::exchange(isStill_, true);
  if (std::exchange(isMeant_, false)) return std::nullopt;
  const std::vector<const Actor*> actors = WhoTalk(slide);
  const bool showsThem = shot_ && std::ranges::all_of(actors, [this](const Actor* actor) {
                           return shot_->Shows({PositionOf(*actor)});
                         });
  const auto shot = isStill && showsThem ? std::nullopt : ShotOf(actors);
  if (shot) isNew_ = false;
  return shot;
}

std::optional<Shot> Stage::CloserShot(const DialogueSlideDefinition& slide) {
  constexpr float kMuchCloser = 0.93f;
  Motif motif = MotifOf(WhoTalk(slide));
  motif.thing = nullptr;
  const bool isTheirs = shot_ && shot_->IsOfPeople() && !motif.people.empty() && shot_->Shows(motif.people);
  if (std::exchange(isNew_, false) || !isTheirs) return std::nullopt;
  const auto closer = Shot::Of(WithOthers(motif), draft_.ground);
  if (!closer || closer->Size() > kMuchCloser * shot_->Size()) return std::nullopt;
  return shot_ = closer;
}

std::optional<Shot> Stage::NextShot(const Line& animation) {
  const Actor* actor = Find(CharacterId(draft_.glossary.Id("Character", animation.Value("character"))));
  if (shot_ || isMeant_ || !actor) return std::nullopt;
  return ShotOf({actor});
}

std::optional<Shot> Stage::ShotOf(const std::vector<const Actor*>& actors) {
  constexpr float kPatience = 0.15f;  // with a picture that could be better
  if (actors.empty()) return std::nullopt;
  Motif motif = MotifOf(actors);
  if (isCloseUp_ && shot_ && shot_->Frames(motif.people)) return std::nullopt;

  motif = WithOthers(std::move(motif));
  const std::optional<Shot> shot = Shot::Of(motif, draft_.ground);
  if (shot && shot_ && shot_->Size() <= Shot::kFarthestOfAll) {
    const auto best = shot->Worth(motif, draft_.ground), present = shot_->Worth(motif, draft_.ground);
    if (present && (*present > *best - kPatience || shot->WayFrom(*shot_) < kHardlyAWay)) return std::nullopt;
  }
  isNew_ = true;
  isCloseUp_ = false;
  return shot_ = shot;
}

Motif Stage::WithOthers(Motif motif) const {
  constexpr float kNearlyAll = 0.9f;
  std::vector<Vec3> others;
  for (const auto& [id, actor] : actors_) {
    if (const Vec3 place = PositionOf(actor); std::ranges::count(motif.people, place) == 0)
      others.push_back(place);
  }
  const Vec3 middle = motif.people.empty() ? motif.thing->Centre() : motif.people[0];
  std::ranges::sort(others, {}, [middle](Vec3 place) { return glm::distance(place, middle); });

  std::optional<Shot> shot = Shot::Of(motif, draft_.ground);
  while (!shot && motif.people.size() > 1) {  // they are too far apart
    motif.others.push_back(motif.people.back());
    motif.people.pop_back();
    shot = Shot::Of(motif, draft_.ground);
  }
  if (!shot) return motif;
  const float least = motif.thing ? std::min(kNearlyAll * shot->ShareSeen(*motif.thing), motif.enough) : 0;
  for (const Vec3 other : others) {
    motif.people.push_back(other);
    const auto wider = Shot::Of(motif, draft_.ground);
    // Two may stand far apart, but nobody gets small for the sake of a third.
    const bool isFar = wider && (motif.thing || motif.people.size() > 2) &&
                       wider->Size() > std::max(shot->Size(), Shot::kFarthest);
    if (!wider || isFar || (motif.thing && wider->ShareSeen(*motif.thing) < least)) {
      motif.people.pop_back();
      motif.others.push_back(other);
    }
  }
  return motif;
}

bool Stage::AreCrossed(CharacterId left, CharacterId right) const {
  const Actor *one = Find(left), *other = Find(right);
  return one && other && InPicture(PositionOf(*one)).x > InPicture(PositionOf(*other)).x;
}

CharacterLookType Stage::WhoLooksUp(const DialogueSlideDefinition& slide) {
  const auto speaker = actors_.find(slide.SpeakerId());
  const bool isTurned = speaker != actors_.end() && std::exchange(speaker->second.isTurned, false);
  return isTurned ? CharacterLookType::ListenerOnly : CharacterLookType::Both;
}

std::vector<std::string> Stage::WhoLooksElsewhere(const std::string& thing) const {
  std::vector<std::string> names;
  for (const auto& [id, actor] : actors_) {
    if (actor.thing != thing) names.push_back(actor.name);
  }
  return names;
}

bool Stage::IsElsewhere(const std::string& thing) const {
  const auto box = draft_.ground.things.find(thing);
  return shot_ && box != draft_.ground.things.end() && shot_->ShareSeen(box->second) < Motif::kEnough;
}

std::optional<Shot> Stage::ShotOfThing(const std::string& thing) {
  constexpr float kMuchOfTheRoom = 3.2f;  // in tiles around people
  isNew_ = isCloseUp_ = false;
  if (const auto box = draft_.ground.things.find(thing); box != draft_.ground.things.end()) {
    CheckView(thing, box->second);
    const auto shot = Shot::Of({.thing = &box->second,
                                .others = WhoIsAt(box->second),
                                .bystanders = Everybody(),
                                .cover = Cover::Looks,
                                .outline = OutlineOf(thing, true)},
                               draft_.ground);
    if (!shot || !shot_ || shot->WayFrom(*shot_) > kHardlyAWay) shot_ = shot;
    for (const auto& [id, actor] : actors_) {
      if (shot_ && !draft_.small.contains(actor.name) && shot_->IsBehindLooks(PositionOf(actor)))
        throw Mistake("'{}' stands behind the looks while '{}' is chosen", actor.name, thing);
    }
    return shot_;
  }
  shot_.reset();
  if (actors_.empty()) return shot_;
  shot_ = Shot(Everybody(), kMuchOfTheRoom).Raised();
  return shot_;
}

Shot Stage::ShotOfRoom(const Box& room) const {
  constexpr float kShareOfWalls = 0.35f;  // below the middle
  const auto isThere = [&](const Box& thing) {
    const Vec3 place = thing.Centre();
    return room.Contains({place.x, room.Centre().y, place.z});
  };
  const bool isRuin = std::ranges::none_of(draft_.ground.things, [&](const auto& thing) {
    return draft_.restored.contains(thing.first) && isThere(thing.second);
  });
  std::vector<Sight> sights;
  float all = 0;
  for (const auto& [thing, box] : draft_.ground.things) {
    const auto outline = OutlineOf(thing);
    if (!outline || !isThere(box) || (!isRuin && !draft_.restored.contains(thing))) continue;
    sights.push_back({*outline, std::pow(outline->width * box.Size().y, 2.f)});  // the greatest first
    all += sights.back().worth;
  }
  for (Sight& sight : sights) sight.worth /= all;
  const auto newest = draft_.ground.things.find(newest_);
  const auto outline = OutlineOf(newest_);
  if (outline && newest != draft_.ground.things.end() && isThere(newest->second))
    sights.push_back({*outline, 1});
  const Vec3 middle = room.min + room.Size() * Vec3(0.5f, kShareOfWalls, 0.5f);
  return Shot::AtRest(InPicture(middle), sights, Everybody());
}

Motif Stage::MotifOf(const std::vector<const Actor*>& people) const {
  Motif motif;
  for (const Actor* actor : people) motif.people.push_back(PositionOf(*actor));
  if (const std::string thing = SubjectOf(people); !thing.empty()) {
    motif.outline = OutlineOf(thing);
    const bool isMeant = std::ranges::any_of(people, &Actor::isTurned);
    if (isMeant || !IsKnown(thing)) motif.thing = &draft_.ground.things.at(thing);
    if (IsKnown(thing)) motif.enough = Motif::kEnough;
  }
  return motif;
}

bool Stage::IsKnown(const std::string& thing) const {
  return shown_.contains(thing) || (draft_.restored.contains(thing) && !new_.contains(thing));
}

std::string Stage::SubjectOf(std::vector<const Actor*> people) const {
  std::ranges::stable_partition(people, &Actor::isTurned);
  for (const Actor* actor : people) {
    const bool looksAtIt = actor->isTurned || (!newest_.empty() && actor->thing == newest_);
    const std::string thing = looksAtIt ? actor->thing : ThingAt(actor->waypoint);
    if (draft_.ground.things.contains(thing)) return thing;
  }
  return "";
}

std::optional<Rect> Stage::OutlineOf(const std::string& thing, bool isChanging) const {
  const auto outline = draft_.ground.outlines.find(thing);
  if (outline == draft_.ground.outlines.end()) return std::nullopt;
  const auto& [found, restored] = outline->second;
  const Rect& seen = (isChanging || draft_.restored.contains(thing)) && restored.width > 0 ? restored : found;
  return seen.width > 0 ? std::optional(seen) : std::nullopt;  // it may begin as nothing
}

void Stage::CheckWalk(const Actor& walker, const std::string& goal) const {
  constexpr float kShoulders = 0.5f;
  if (draft_.small.contains(walker.name)) return;
  const Vec3 start = PositionOf(walker), way = PositionOf({.waypoint = goal}) - start;
  for (const auto& [id, other] : actors_) {
    const Vec3 offset = PositionOf(other) - start;
    const float share = glm::dot(offset, way) / std::max(glm::dot(way, way), 1.f);
    const bool isOnTheWay = share > 0 && share < 1 && glm::length(offset - share * way) < kShoulders;
    if (&other != &walker && isOnTheWay) throw Mistake("'{}' walks through '{}'", walker.name, other.name);
  }
}

void Stage::CheckWork(const Actor& worker, const Work& work) const {
  const Vec3 place = PositionOf(worker);
  for (const auto& [id, other] : actors_) {
    const Vec3 apart = PositionOf(other) - place;
    if (&other != &worker && glm::dot(apart, kViewAxis) < 0 && HideEachOther(apart))
      throw Mistake("'{}' works at '{}' behind '{}'", worker.name, worker.thing, other.name);
  }
  if (!work.meets && IsHiddenAtWork(place, worker.thing, work.reach, draft_.ground))
    throw Mistake("'{}' works behind '{}', where nobody sees it", worker.name, worker.thing);
}

void Stage::CheckView(const std::string& thing, const Box& box) const {
  constexpr float kMuch = 0.12f;
  for (const auto& [id, actor] : actors_) {
    if (!draft_.small.contains(actor.name) && Shot({PositionOf(actor)}, 0).ShareHidden(box) > kMuch)
      throw Mistake("'{}' stands before '{}' while its look is chosen", actor.name, thing);
  }
}

void Stage::CheckSight(const DialogueSlideDefinition& slide) {
  const Actor *speaker = Find(slide.SpeakerId()), *listener = Find(slide.ListenerId());
  if (!speaker) return;
  const auto& covers = draft_.small.contains(speaker->name) ? draft_.ground.hidesSmall : draft_.ground.hidden;
  if (const auto hidden = covers.find(speaker->waypoint); hidden != covers.end())
    throw Mistake("'{}' can't be seen at '{}' when {}", speaker->name, hidden->first, hidden->second);

  constexpr float kNearer = 1;
  for (const auto& [id, other] : actors_) {
    const Vec3 apart = PositionOf(other) - PositionOf(*speaker);
    const bool isRightBefore =
        !draft_.small.contains(other.name) && glm::dot(apart, kViewAxis) < 0 && glm::length(apart) < kNearer;
    if (&other != speaker && (&other == listener || isRightBefore) && HideEachOther(apart))
      throw Mistake("'{}' and '{}' hide each other", speaker->name, other.name);
  }
  const bool areGrown =
      listener && !draft_.small.contains(speaker->name) && !draft_.small.contains(listener->name);
  if (areGrown && AreInEachOthersWay(PositionOf(*listener) - PositionOf(*speaker)))
    throw Mistake("'{}' and '{}' have no room for their arms", speaker->name, listener->name);
  if (listener) CheckThing(*speaker, *listener);
  shown_.insert(ThingAt(speaker->waypoint));
}

void Stage::CheckThing(const Actor& speaker, const Actor& listener) const {
  const auto thing = draft_.ground.things.find(SubjectOf({&speaker, &listener}));
  if (!shot_ || !shot_->IsOfPeople() || thing == draft_.ground.things.end() || IsKnown(thing->first) ||
      ThingAt(listener.waypoint) != thing->first)
    return;
  if (shot_->ShareSeen(thing->second) < Motif::kMost)
    throw Mistake("hardly any of '{}' is seen while it is talked about", thing->first);
}

std::vector<const Stage::Actor*> Stage::WhoTalk(const DialogueSlideDefinition& slide) const {
  std::vector<const Actor*> actors{Find(slide.SpeakerId()), Find(slide.ListenerId())};
  std::erase(actors, nullptr);
  return actors;
}

std::vector<Vec3> Stage::Everybody() const {
  std::vector<Vec3> people;
  for (const auto& [id, actor] : actors_) people.push_back(PositionOf(actor));
  return people;
}

std::vector<Vec3> Stage::WhoIsAt(const Box& thing) const {
  constexpr float kReach = 1.8f;
  std::vector<Vec3> people = Everybody();
  std::erase_if(people, [&](Vec3 place) {
    const Vec3 away = place - glm::clamp(place, thing.min, thing.max);
    return glm::length(Vantorel::Museum::Level(away)) > kReach;
  });
  return people;
}

const Stage::Actor* Stage::Find(CharacterId character) const {
  const auto actor = actors_.find(character);
  return actor == actors_.end() ? nullptr : &actor->second;
}

Vec3 Stage::PositionOf(const Actor& actor) const {
  const auto& all = draft_.content.Waypoints;
  const auto waypoint = std::ranges::find(all, actor.waypoint, &WaypointDefinition::Name);
  if (waypoint == all.end()) throw Mistake("there is no Waypoint '{}'", actor.waypoint);
  return waypoint->Position;
}

}  // namespace ContentBuilder::Story
