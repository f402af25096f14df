#include "engine/motion/ClipMixer.h"

#include "engine/base/Report.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"

namespace Engine {
namespace {

constexpr float kTolerance = 1e-5f;  // allows for rounding errors in the sum of frame times

}  // namespace

void ClipMixer::Play(const std::shared_ptr<const Clip>& clip, const Options& options) {
  const BoundClip& bound = Bind(clip);
  ++playCount_;
  playedInFrame_ = owner_.Self().GetWorld().clock.frame;
  const bool onlyChangesDirection =
      IsPlaying() && runs_.back().clip == &bound && runs_.back().options.backwards != options.backwards;
  if (onlyChangesDirection) {
    const float currentFade = runs_.back().options.fade;
    runs_.back().options = options;
    runs_.back().options.fade = currentFade;
    return;
  }
  // The fade starts from the current pose, which stays fixed. If the older clip continued to move during the
  // fade, the shortest rotation between the two poses could change its direction, and arms would suddenly
  // swing the other way. In a layer the older clips do continue, because the pose below it changes in every
  // frame.
  for (Slot& slot : slots_) {
    if (slot.owner) slot.fadeStart = slot.property->get(*slot.owner);
  }
  const bool fadesIn = options.fade > 0;
  if (!isLayer || !fadesIn) runs_.clear();
  Run& run = runs_.emplace_back(
      Run{.clip = &bound, .options = options, .time = 0, .nextEvent = 0, .weight = fadesIn ? 0.f : 1.f});
  run.Begin();
  if (options.start > 0) run.Seek(options.start * clip->length);
  if (!isLayer) Apply();
}

void ClipMixer::Blend(const std::shared_ptr<const Clip>& first, const std::shared_ptr<const Clip>& second,
                      float fraction) {
  if (runs_.empty()) return;
  if (fraction > 0.5f) return Blend(second, first, 1 - fraction);
  Run& run = runs_.back();
  run.blendedClip = fraction > 0 ? &Bind(second) : nullptr;
  run.blendWeight = fraction;
  if (run.clip->clip == first) return;
  const float passed = run.Length() > kTolerance ? run.time / run.Length() : 0;
  run.clip = &Bind(first);
  run.Seek(passed * first->length);
}

void ClipMixer::Stop() {
  ++playCount_;
  runs_.clear();
}

void ClipMixer::Show(const std::shared_ptr<const Clip>& clip, float time) {
  const BoundClip& bound = Bind(clip);
  for (size_t i = 0; i < slots_.size(); ++i) {
    const Clip::Track* track = bound.TrackOf(i);
    if (track && slots_[i].owner)
      slots_[i].property->set(*slots_[i].owner, track->At(time, slots_[i].property->mix));
  }
}

void ClipMixer::Step(double seconds) {
  if (runs_.empty()) return;
  const bool hasJustStarted = playedInFrame_ == owner_.Self().GetWorld().clock.frame;
  if (hasJustStarted) seconds = 0;
  if (isLayer) ReadUnderlyingPose();
  AdvanceFades(seconds);
  if (!IsPlaying()) Apply();
  double remainingSeconds = seconds;
  while (IsPlaying()) {
    remainingSeconds = StepCurrentClip(remainingSeconds);
    if (remainingSeconds <= kTolerance) break;
  }
  const bool hasFinished = !runs_.empty() && runs_.back().ended && runs_.back().weight >= 1;
  if (hasFinished && !holdsLastFrame) runs_.clear();
}

void ClipMixer::ReadUnderlyingPose() {
  for (Slot& slot : slots_) {
    if (slot.owner) slot.fadeStart = slot.rest = slot.property->get(*slot.owner);
  }
}

// Advances the fades. Clips that are being faded out continue to move, but their events are not called.
void ClipMixer::AdvanceFades(double seconds) {
  for (Run& run : runs_) {
    if (run.options.fade > 0)
      run.weight = std::min(run.weight + static_cast<float>(seconds) / run.options.fade, 1.f);
    double left = seconds;
    if (&run != &runs_.back() && run.Advance(left, speed)) run.EndCycle();
  }
  if (runs_.back().weight >= 1) runs_.erase(runs_.begin(), runs_.end() - 1);
}

// Plays the current clip and returns the seconds that remain after its end, for its next repetition or the
// next clip. Showing or hiding a node, or calling an event, can start or stop a clip. In that case this clip
// must not continue, and the function returns 0.
double ClipMixer::StepCurrentClip(double seconds) {
  Run& run = runs_.back();
  double remainingSeconds = seconds;
  const bool hasReachedEnd = run.Advance(remainingSeconds, speed);
  const long playCountBefore = playCount_;
  Apply();
  const bool hasClipChanged = playCount_ != playCountBefore || !CallPassedEvents();
  if (hasClipChanged || !hasReachedEnd) return 0;
  // Without this, clips that have no length could follow each other in an endless loop.
  if (run.Length() < kTolerance) remainingSeconds = 0;
  run.EndCycle();
  if (onCycleEnd) onCycleEnd();
  return remainingSeconds;
}

// Returns the index of the next event if its time has passed, and moves on to the following event.
std::optional<size_t> ClipMixer::Run::TakePassedEvent() {
  const auto& events = clip->clip->events;
  if (options.backwards) {
    const bool isPassed = nextEvent > 0 && events[nextEvent - 1].time >= time - kTolerance;
    return isPassed ? std::optional(--nextEvent) : std::nullopt;
  }
  const bool isPassed = nextEvent < events.size() && events[nextEvent].time <= time + kTolerance;
  return isPassed ? std::optional(nextEvent++) : std::nullopt;
}

// Calls the events up to the current time. Returns false if one of them has started or stopped a clip.
bool ClipMixer::CallPassedEvents() {
  const long playCountBefore = playCount_;
  while (const auto event = runs_.back().TakePassedEvent()) {
    const auto& [target, call] = runs_.back().clip->calls[*event];
    if (target) call({});
    const bool hasClipChanged = playCount_ != playCountBefore;
    if (hasClipChanged) return false;
  }
  return true;
}

void ClipMixer::Run::Begin() {
  time = options.backwards ? Length() : 0;
  nextEvent = options.backwards ? clip->clip->events.size() : 0;
}

void ClipMixer::Run::Seek(float newTime) {
  const auto& events = clip->clip->events;
  time = newTime;
  nextEvent = std::ranges::upper_bound(events, time, {}, &Clip::Event::time) - events.begin();
}

ClipValue ClipMixer::Run::ValueOf(size_t index, const Slot& slot) const {
  const auto valueIn = [&](const BoundClip& bound, float at) {
    const Clip::Track* track = bound.TrackOf(index);
    return track ? track->At(at, slot.property->mix) : slot.rest;
  };
  if (!blendedClip) return valueIn(*clip, time);
  const float blendedTime = Length() > kTolerance ? time / Length() * blendedClip->clip->length : 0;
  return slot.property->mix(valueIn(*clip, time), valueIn(*blendedClip, blendedTime), blendWeight);
}

// Returns the factor for the clip's speed. Two blended clips have a common duration between their own two, so
// that they stay synchronized.
float ClipMixer::Run::SpeedFactor() const {
  if (!blendedClip || blendedClip->clip->length < kTolerance) return 1;
  return Mix(1.f, Length() / blendedClip->clip->length, blendWeight);
}

bool ClipMixer::Run::Advance(double& remainingSeconds, float mixerSpeed) {
  const float totalSpeed = std::max(options.speed * mixerSpeed * SpeedFactor(), 0.f),
              timeToEnd = options.backwards ? time : Length() - time;
  const float step = std::min(totalSpeed * static_cast<float>(remainingSeconds), timeToEnd);
  const bool staysWithinClip = timeToEnd - step > kTolerance;
  if (staysWithinClip) {
    time += options.backwards ? -step : step;
    remainingSeconds = 0;
    return false;
  }
  time = options.backwards ? 0 : Length();
  if (totalSpeed > 0) remainingSeconds -= step / totalSpeed;
  return true;
}

void ClipMixer::Run::EndCycle() {
  if (options.loop.value_or(clip->clip->loop) && Length() > kTolerance) {
    Begin();
  } else {
    ended = true;
  }
}

bool ClipMixer::IsAnimated(size_t slot) const {
  return std::ranges::any_of(runs_, [&](const Run& run) { return returnsToRest || run.Animates(slot); });
}

// Starts with the pose at the beginning of the fade and blends in one clip after the other by its weight.
void ClipMixer::Apply() const {
  for (size_t i = 0; i < slots_.size(); ++i) {
    const Slot& slot = slots_[i];
    if (!slot.owner || !IsAnimated(i)) continue;
    ClipValue value = slot.fadeStart;
    for (const Run& run : runs_) {
      if (!returnsToRest && !run.Animates(i)) continue;
      const ClipValue clipValue = run.ValueOf(i, slot);
      const bool isFading = run.weight < 1;
      value =
          isFading ? slot.property->mix(value, clipValue, Evaluate(Ease::SineSwing, run.weight)) : clipValue;
    }
    slot.property->set(*slot.owner, value);
  }
}

const ClipMixer::BoundClip& ClipMixer::Bind(const std::shared_ptr<const Clip>& clip) {
  const auto known = std::ranges::find(clips_, clip, [](const auto& bound) { return bound->clip; });
  if (known != clips_.end()) return **known;
  BoundClip& bound = *clips_.emplace_back(std::make_unique<BoundClip>());
  bound.clip = clip;
  for (const Clip::Track& track : clip->tracks) BindTrack(bound, track);
  for (const Clip::Event& event : clip->events) BindEvent(bound, event);
  return bound;
}

void ClipMixer::BindTrack(BoundClip& bound, const Clip::Track& track) {
  const auto dot = track.name.rfind('.');
  const std::string path = dot == std::string::npos ? "" : track.name.substr(0, dot);
  const std::string name = track.name.substr(dot + 1);
  const Node* node = owner_.Self().Find(path);
  if (!node) {
    return ReportWarning("{}: {}: \"{}\" has no such node", bound.clip->source, track.name,
                         owner_.Self().Path());
  }
  const auto [property, owner] = ClipProperty::Find(name, *node);
  const bool isPictureTrack = static_cast<bool>(track.keys.front().value.picture);
  if (!property || property->isPicture != isPictureTrack) {
    return ReportWarning("{}: {}: \"{}\" has no such {}", bound.clip->source, track.name, node->Path(),
                         property ? "value" : "property");
  }
  const size_t slot = FindOrAddSlot(*owner, *property);
  bound.tracks.resize(std::max(bound.tracks.size(), slot + 1));
  bound.tracks[slot] = &track;
}

size_t ClipMixer::FindOrAddSlot(Object& owner, const ClipProperty& property) {
  const auto known = std::ranges::find_if(
      slots_, [&](const Slot& slot) { return slot.owner == &owner && slot.property == &property; });
  const auto index = static_cast<size_t>(known - slots_.begin());
  if (known == slots_.end()) {
    const ClipValue currentValue = property.get(owner);
    slots_.push_back({&owner, &property, currentValue, currentValue});
  }
  return index;
}

void ClipMixer::BindEvent(BoundClip& bound, const Clip::Event& event) {
  try {
    auto [target, call] = ReferenceResolver(owner_.Self(), owner_.Self()).ResolveCall(event.call);
    bound.calls.emplace_back(target, std::move(call));
  } catch (const JsonProblem& problem) {
    ReportWarning("{}: events: {}", bound.clip->source, problem.what());
    bound.calls.emplace_back();
  }
}

}  // namespace Engine
