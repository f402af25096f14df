#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/motion/ClipProperty.h"
#include "engine/scene/Component.h"
#include "engine/scene/ComponentTypes.h"

namespace Engine {

struct ClipOptions {
  float fade = 0;  // duration of the fade from the current pose to the clip, in seconds
  float speed = 1;
  float start = 0;  // where to start, as a fraction of the clip's length
  bool backwards = false;
  std::optional<bool> loop = {};  // overrides the clip's own setting
};

// Plays clips on a node and its descendants, one after another, with a cross-fade between them. It is used by
// the components ClipPlayer and Animator.
class ClipMixer {
 public:
  using Options = ClipOptions;

  explicit ClipMixer(Component& owner) : owner_(owner) {}

  // Starts a clip. It is visible at once, unless it fades in or `isUpperLayer` is true: the clip then appears
  // in the next Step. If the same clip is already playing in the other direction, it changes its direction at
  // its current position.
  void Play(const std::shared_ptr<const Clip>& clip, const Options& options);
  // Stops all clips. The animated properties keep their current values.
  void Stop();
  void Step(double seconds);
  // Replaces the current clip by a blend of two clips, which are kept synchronized. If half of the current
  // clip is over, for example, the two clips continue from their middle. `fraction` is the weight of the
  // second clip, from 0 to 1. Only the events of the clip with the higher weight are called.
  void Blend(const std::shared_ptr<const Clip>& first, const std::shared_ptr<const Clip>& second,
             float fraction);
  // Stores the current value of each property that the clip animates, as its rest value. Rest values that
  // were stored earlier don't change. Without this call, the values are stored when the clip is first
  // played or shown.
  void RememberRestValues(const std::shared_ptr<const Clip>& clip) { BindClipToNodes(clip); }

  // Sets the properties to their values at this position of the clip, without playing it.
  void Show(const std::shared_ptr<const Clip>& clip, float secondsInClip);

  bool IsPlaying() const { return !playingClips_.empty() && !playingClips_.back().ended; }

  float speed = 1;  // factor for all clips; 0 pauses them
  // If true, properties that the current clip doesn't animate return to their rest values, which they had
  // before any clip was played. Otherwise they keep their current values.
  bool resetsUnanimatedProperties = false;
  // If true, a clip that has ended continues to set its last frame in every step.
  bool holdsLastFrame = false;
  // If true, this mixer changes the pose that another mixer, the lower layer, has set for the same node. It
  // reads that pose in every step. Properties that its own clips don't animate keep their values from that
  // pose.
  bool isUpperLayer = false;
  // Called when a clip ends and after each repetition of a loop. The callback may play the next clip, which
  // then also gets the rest of the frame's time.
  std::function<void()> onClipEndOrRepetition;

 private:
  struct AnimatedProperty;
  struct BoundClip;
  struct PlayingClip;

  const BoundClip& BindClipToNodes(const std::shared_ptr<const Clip>& clip);
  void BindTrack(BoundClip& bound, const Clip::Track& track);
  size_t FindOrAddProperty(Object& owner, const ClipProperty& property);
  void BindEventToMethod(BoundClip& bound, const Clip::Event& event);
  bool IsAnimatedByAnyClip(size_t propertyIndex) const;
  bool IsPlayingInOtherDirection(const BoundClip& clip, const Options& options) const;
  void ChangePlaybackDirection(const Options& optionsWithNewDirection);
  void FadeFromCurrentPose(const BoundClip& newClip, const Options& options);
  void FadeFromOlderClips(const BoundClip& newClip, const Options& options);
  void AddPlayingClip(const BoundClip& clip, const Options& options);
  void RememberPoseForFade();
  void ReadPoseOfLowerLayer();
  void AdvanceFades(double seconds);
  void AdvanceCurrentClip(double seconds);
  void ApplyPoseAndCallEvents();
  void RemoveFinishedClip();
  void ApplyPose() const;
  ClipValue BlendPlayingClips(size_t propertyIndex) const;

  // An animated property of one node.
  struct AnimatedProperty {
    Ref<Object> owner;
    const ClipProperty* property;
    ClipValue restValue;         // the value before any clip was played
    ClipValue valueAtFadeStart;  // the value at the beginning of the current fade
  };
  // A clip whose names have been resolved to the properties and methods of this node's tree.
  struct BoundClip {
    std::shared_ptr<const Clip> clip;
    // The clip's track for each element of properties_, or null if the clip doesn't animate the property.
    std::vector<const Clip::Track*> tracks;
    std::vector<std::pair<Ref<Component>, BoundCall>> calls;

    const Clip::Track* TrackOf(size_t propertyIndex) const {
      return propertyIndex < tracks.size() ? tracks[propertyIndex] : nullptr;
    }
  };
  // A clip that is being played or faded out, and its current position.
  struct PlayingClip {
    const BoundClip* clip;
    Options options;
    float time;
    size_t nextEvent;  // index of the first event after `time`
    float weight;
    bool ended = false;
    const BoundClip* blendedClip = nullptr;  // the second clip of a blend, with a weight of at most 0.5
    float blendWeight = 0;

    float Length() const { return clip->clip->length; }
    bool Animates(size_t propertyIndex) const {
      return clip->TrackOf(propertyIndex) || (blendedClip && blendedClip->TrackOf(propertyIndex));
    }
    ClipValue AnimatedOrRestValue(size_t propertyIndex, const AnimatedProperty& animated) const;
    float SpeedFactor() const;
    void StartCycle();
    void JumpToTime(float newTime);
    // Advances the time up to the end of the clip. Returns the seconds that remain after the end, or nullopt
    // if the clip hasn't ended.
    std::optional<double> AdvanceAndGetSecondsAfterEnd(double seconds, float mixerSpeed);
    void RepeatOrEnd();
    std::optional<size_t> TakeNextEventIfReached();
  };

  Component& owner_;
  std::vector<AnimatedProperty> properties_;
  std::vector<std::unique_ptr<BoundClip>> clips_;
  std::vector<PlayingClip> playingClips_;  // the last one is the current clip, the others are being faded out
  long clipChangeCount_ = 0;               // how often Play and Stop were called
  long frameOfLastStart_ = -1;
};

}  // namespace Engine
