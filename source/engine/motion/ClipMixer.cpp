#include "engine/motion/ClipMixer.h"

#include "engine/base/Report.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"

namespace Engine {
namespace {

constexpr float kTolerance = 1e-5f;  // allows for rounding errors in the sum of frame times

}  // namespace

void ClipMixer::Play(const std::shared_ptr<const Clip>& clip, const Options& options) {
  const BoundClip& newClip = BindClipToNodes(clip);
  ++clipChangeCount_;
  frameOfLastStart_ = owner_.Self().GetWorld().clock.frame;
  if (IsPlayingInOtherDirection(newClip, options)) return ChangePlaybackDirection(options);
  if (isUpperLayer) {
    FadeFromOlderClips(newClip, options);
  } else {
    FadeFromCurrentPose(newClip, options);
  }
}

// Stops the older clips. If they continued to move, the shortest rotation from the old pose to the new one
// could change its direction, and arms would suddenly swing the other way.
void ClipMixer::FadeFromCurrentPose(const BoundClip& newClip, const Options& options) {
  RememberPoseForFade();
  playingClips_.clear();
  AddPlayingClip(newClip, options);
  ApplyPose();
}

// In an upper layer, the older clips continue until the fade ends, so that the new clip fades in from their
// pose. The pose that RememberPoseForFade() stores isn't enough for this: the next Step() overwrites it with
// the pose of the lower layer.
void ClipMixer::FadeFromOlderClips(const BoundClip& newClip, const Options& options) {
  RememberPoseForFade();
  const bool fadesIn = options.fade > 0;
  if (!fadesIn) playingClips_.clear();
  AddPlayingClip(newClip, options);
}

void ClipMixer::AddPlayingClip(const BoundClip& clip, const Options& options) {
  const float initialWeight = options.fade > 0 ? 0 : 1;
  PlayingClip& playing = playingClips_.emplace_back(
      PlayingClip{.clip = &clip, .options = options, .time = 0, .nextEvent = 0, .weight = initialWeight});
  playing.StartCycle();
  if (options.start > 0) playing.JumpToTime(options.start * playing.Length());
}

void ClipMixer::RememberPoseForFade() {
  for (AnimatedProperty& animated : properties_) {
    if (animated.owner) animated.valueAtFadeStart = animated.property->get(*animated.owner);
  }
}

bool ClipMixer::IsPlayingInOtherDirection(const BoundClip& clip, const Options& options) const {
  return IsPlaying() && playingClips_.back().clip == &clip &&
         playingClips_.back().options.backwards != options.backwards;
}

void ClipMixer::ChangePlaybackDirection(const Options& optionsWithNewDirection) {
  const float currentFade = playingClips_.back().options.fade;
  playingClips_.back().options = optionsWithNewDirection;
  playingClips_.back().options.fade = currentFade;
}

void ClipMixer::Blend(const std::shared_ptr<const Clip>& first, const std::shared_ptr<const Clip>& second,
                      float fraction) {
  if (playingClips_.empty()) return;
  if (fraction > 0.5f) return Blend(second, first, 1 - fraction);
  PlayingClip& playing = playingClips_.back();
  playing.blendedClip = fraction > 0 ? &BindClipToNodes(second) : nullptr;
  playing.blendWeight = fraction;
  if (playing.clip->clip == first) return;
  const float passed = playing.Length() > kTolerance ? playing.time / playing.Length() : 0;
  playing.clip = &BindClipToNodes(first);
  playing.JumpToTime(passed * first->length);
}

void ClipMixer::Stop() {
  ++clipChangeCount_;
  playingClips_.clear();
}

void ClipMixer::Show(const std::shared_ptr<const Clip>& clip, float secondsInClip) {
  const BoundClip& bound = BindClipToNodes(clip);
  for (size_t i = 0; i < properties_.size(); ++i) {
    const Clip::Track* track = bound.TrackOf(i);
    if (track && properties_[i].owner)
      properties_[i].property->set(*properties_[i].owner,
                                   track->At(secondsInClip, properties_[i].property->mix));
  }
}

void ClipMixer::Step(double seconds) {
  if (playingClips_.empty()) return;
  const bool hasJustStarted = frameOfLastStart_ == owner_.Self().GetWorld().clock.frame;
  if (hasJustStarted) seconds = 0;
  if (isUpperLayer) ReadPoseOfLowerLayer();
  AdvanceFades(seconds);
  if (!IsPlaying()) ApplyPose();
  AdvanceCurrentClip(seconds);
  if (!holdsLastFrame) RemoveFinishedClip();
}

void ClipMixer::RemoveFinishedClip() {
  const bool hasFinished =
      !playingClips_.empty() && playingClips_.back().ended && playingClips_.back().weight >= 1;
  if (hasFinished) playingClips_.clear();
}

void ClipMixer::ReadPoseOfLowerLayer() {
  for (AnimatedProperty& animated : properties_) {
    if (animated.owner)
      animated.valueAtFadeStart = animated.restValue = animated.property->get(*animated.owner);
  }
}

// Advances the fades. Clips that are being faded out continue to move, but their events are not called.
void ClipMixer::AdvanceFades(double seconds) {
  for (PlayingClip& playing : playingClips_) {
    if (playing.options.fade > 0)
      playing.weight = std::min(playing.weight + static_cast<float>(seconds) / playing.options.fade, 1.f);
    const bool isFadingOut = &playing != &playingClips_.back();
    if (!isFadingOut) continue;
    const bool hasReachedEnd = playing.AdvanceAndGetSecondsAfterEnd(seconds, speed).has_value();
    if (hasReachedEnd) playing.RepeatOrEnd();
  }
  if (playingClips_.back().weight >= 1) playingClips_.erase(playingClips_.begin(), playingClips_.end() - 1);
}

// Plays the current clip for some seconds. If it ends earlier, its next repetition or the next clip is played
// for the rest of this time. If applying the pose or calling an event starts or stops a clip, the rest of the
// time is not used.
void ClipMixer::AdvanceCurrentClip(double seconds) {
  while (IsPlaying()) {
    PlayingClip& current = playingClips_.back();
    const std::optional<double> secondsAfterEnd = current.AdvanceAndGetSecondsAfterEnd(seconds, speed);
    const long clipChangesBefore = clipChangeCount_;
    ApplyPoseAndCallEvents();
    const bool hasClipChanged = clipChangeCount_ != clipChangesBefore;
    if (hasClipChanged || !secondsAfterEnd) return;
    // After a clip without length, the next clip must wait for the next frame. Otherwise such clips could
    // follow each other in an endless loop.
    const bool couldCauseEndlessLoop = current.Length() < kTolerance;
    current.RepeatOrEnd();
    if (onClipEndOrRepetition) onClipEndOrRepetition();
    if (couldCauseEndlessLoop || *secondsAfterEnd <= kTolerance) return;
    seconds = *secondsAfterEnd;
  }
}

// Returns the index of the next event if its time has passed, and moves on to the following event.
std::optional<size_t> ClipMixer::PlayingClip::TakeNextEventIfReached() {
  const auto& events = clip->clip->events;
  if (options.backwards) {
    const bool isPassed = nextEvent > 0 && events[nextEvent - 1].time >= time - kTolerance;
    return isPassed ? std::optional(--nextEvent) : std::nullopt;
  }
  const bool isPassed = nextEvent < events.size() && events[nextEvent].time <= time + kTolerance;
  return isPassed ? std::optional(nextEvent++) : std::nullopt;
}

// Applies the pose and calls the events up to the current time. Both can start or stop a clip, for example by
// showing or hiding a node. Then no more events are called.
void ClipMixer::ApplyPoseAndCallEvents() {
  const long clipChangesBefore = clipChangeCount_;
  const auto hasClipChanged = [&] { return clipChangeCount_ != clipChangesBefore; };
  ApplyPose();
  while (!hasClipChanged()) {
    const auto event = playingClips_.back().TakeNextEventIfReached();
    if (!event) return;
    const auto& [target, call] = playingClips_.back().clip->calls[*event];
    if (target) call({});
  }
}

void ClipMixer::PlayingClip::StartCycle() {
  time = options.backwards ? Length() : 0;
  nextEvent = options.backwards ? clip->clip->events.size() : 0;
}

void ClipMixer::PlayingClip::JumpToTime(float newTime) {
  const auto& events = clip->clip->events;
  time = newTime;
  nextEvent = std::ranges::upper_bound(events, time, {}, &Clip::Event::time) - events.begin();
}

ClipValue ClipMixer::PlayingClip::AnimatedOrRestValue(size_t propertyIndex,
                                                      const AnimatedProperty& animated) const {
  const auto valueIn = [&](const BoundClip& bound, float at) {
    const Clip::Track* track = bound.TrackOf(propertyIndex);
    return track ? track->At(at, animated.property->mix) : animated.restValue;
  };
  if (!blendedClip) return valueIn(*clip, time);
  const float blendedTime = Length() > kTolerance ? time / Length() * blendedClip->clip->length : 0;
  return animated.property->mix(valueIn(*clip, time), valueIn(*blendedClip, blendedTime), blendWeight);
}

// Returns the factor for the clip's speed. Two blended clips are stretched to a common duration, which is
// between the durations of the two, so that they stay synchronized.
float ClipMixer::PlayingClip::SpeedFactor() const {
  if (!blendedClip || blendedClip->clip->length < kTolerance) return 1;
  return Mix(1.f, Length() / blendedClip->clip->length, blendWeight);
}

std::optional<double> ClipMixer::PlayingClip::AdvanceAndGetSecondsAfterEnd(double seconds, float mixerSpeed) {
  const float totalSpeed = std::max(options.speed * mixerSpeed * SpeedFactor(), 0.f),
              timeToEnd = options.backwards ? time : Length() - time;
  const float step = std::min(totalSpeed * static_cast<float>(seconds), timeToEnd);
  const bool staysWithinClip = timeToEnd - step > kTolerance;
  if (staysWithinClip) {
    time += options.backwards ? -step : step;
    return std::nullopt;
  }
  time = options.backwards ? 0 : Length();
  const double usedSeconds = totalSpeed > 0 ? step / totalSpeed : 0;
  return seconds - usedSeconds;
}

void ClipMixer::PlayingClip::RepeatOrEnd() {
  if (options.loop.value_or(clip->clip->loop) && Length() > kTolerance) {
    StartCycle();
  } else {
    ended = true;
  }
}

bool ClipMixer::IsAnimatedByAnyClip(size_t propertyIndex) const {
  return std::ranges::any_of(playingClips_, [&](const PlayingClip& playing) {
    return resetsUnanimatedProperties || playing.Animates(propertyIndex);
  });
}

void ClipMixer::ApplyPose() const {
  for (size_t i = 0; i < properties_.size(); ++i) {
    const AnimatedProperty& animated = properties_[i];
    if (animated.owner && IsAnimatedByAnyClip(i))
      animated.property->set(*animated.owner, BlendPlayingClips(i));
  }
}

// Starts with the value at the beginning of the fade and blends in one clip after the other by its weight.
ClipValue ClipMixer::BlendPlayingClips(size_t propertyIndex) const {
  const AnimatedProperty& animated = properties_[propertyIndex];
  ClipValue blended = animated.valueAtFadeStart;
  for (const PlayingClip& playing : playingClips_) {
    const bool changesProperty = playing.Animates(propertyIndex) || resetsUnanimatedProperties;
    if (!changesProperty) continue;
    const ClipValue clipValue = playing.AnimatedOrRestValue(propertyIndex, animated);
    const bool isFadingIn = playing.weight < 1;
    blended = isFadingIn
                  ? animated.property->mix(blended, clipValue, Evaluate(Ease::SineSwing, playing.weight))
                  : clipValue;
  }
  return blended;
}

const ClipMixer::BoundClip& ClipMixer::BindClipToNodes(const std::shared_ptr<const Clip>& clip) {
  const auto known = std::ranges::find(clips_, clip, [](const auto& bound) { return bound->clip; });
  if (known != clips_.end()) return **known;
  BoundClip& bound = *clips_.emplace_back(std::make_unique<BoundClip>());
  bound.clip = clip;
  for (const Clip::Track& track : clip->tracks) BindTrack(bound, track);
  for (const Clip::Event& event : clip->events) BindEventToMethod(bound, event);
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
  const auto [property, propertyOwner] = ClipProperty::Find(name, *node);
  const auto warnThatNodeHasNoSuch = [&](const char* missingPart) {
    ReportWarning("{}: {}: \"{}\" has no such {}", bound.clip->source, track.name, node->Path(), missingPart);
  };
  if (!property) return warnThatNodeHasNoSuch("property");
  const bool isPictureTrack = static_cast<bool>(track.keys.front().value.picture);
  const bool hasWrongValueType = property->isPicture != isPictureTrack;
  if (hasWrongValueType) return warnThatNodeHasNoSuch("value");
  const size_t propertyIndex = FindOrAddProperty(*propertyOwner, *property);
  bound.tracks.resize(std::max(bound.tracks.size(), propertyIndex + 1));
  bound.tracks[propertyIndex] = &track;
}

size_t ClipMixer::FindOrAddProperty(Object& owner, const ClipProperty& property) {
  const auto known = std::ranges::find_if(properties_, [&](const AnimatedProperty& animated) {
    return animated.owner == &owner && animated.property == &property;
  });
  const auto index = static_cast<size_t>(known - properties_.begin());
  if (known == properties_.end()) {
    const ClipValue currentValue = property.get(owner);
    properties_.push_back({&owner, &property, currentValue, currentValue});
  }
  return index;
}

void ClipMixer::BindEventToMethod(BoundClip& bound, const Clip::Event& event) {
  try {
    auto [target, call] = ReferenceResolver(owner_.Self(), owner_.Self()).FindMethodToCall(event.call);
    bound.calls.emplace_back(target, std::move(call));
  } catch (const JsonProblem& problem) {
    ReportWarning("{}: events: {}", bound.clip->source, problem.what());
    bound.calls.emplace_back();
  }
}

}  // namespace Engine
