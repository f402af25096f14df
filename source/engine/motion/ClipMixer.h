#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/motion/ClipProperty.h"
#include "engine/scene/Component.h"
#include "engine/scene/ComponentTypes.h"

namespace Engine {

// Plays clips on a node and what lies below it, one after another, and blends from each to the next. The
// components ClipPlayer and Animator each have one.
class ClipMixer {
 public:
  struct Options {
    float fade = 0;  // seconds from what is seen now to the clip
    float speed = 1;
    float start = 0;  // the share of it that is left out at first
    bool backwards = false;
    std::optional<bool> loop = {};  // instead of the clip's own setting
  };

  explicit ClipMixer(Component& owner) : owner_(owner) {}

  // Shows the clip's start at once. When it is playing the other way already, it turns round where it is.
  void Play(const std::shared_ptr<const Clip>& clip, const Options& options);
  // Leaves everything as it is.
  void Stop();
  void Step(double seconds);
  // Lets two clips take the place of the one that plays, in step with each other and from as far through as
  // it was. The second has that share; the one with more calls its events.
  void Blend(const std::shared_ptr<const Clip>& first, const std::shared_ptr<const Clip>& second,
             float share);
  // Takes what the clip animates, as it is now, as its state of rest, before the clip ever plays.
  void Prepare(const std::shared_ptr<const Clip>& clip) { Bind(clip); }

  // Shows a moment of a clip without playing it.
  void Show(const std::shared_ptr<const Clip>& clip, float time);

  bool IsPlaying() const { return !runs_.empty() && !runs_.back().ended; }

  float speed = 1;  // of everything; 0 stands still
  // Whether what a clip does not mention goes back to how it was before any clip; else it stays as it is.
  bool returnsToRest = false;
  // Whether a clip that has ended goes on showing its end in every step.
  bool holdsEnd = false;
  // Whether the state of rest is what another mixer has shown just before, in every step anew.
  bool covers = false;
  // Called when a clip ends, and at every turn of a loop. It may play the next one, which then misses no
  // time.
  std::function<void()> onTurn;

 private:
  // One property of one node that clips animate.
  struct Slot {
    Ref<Object> owner;
    const ClipProperty* property;
    ClipValue rest;   // before any clip
    ClipValue start;  // when the present fade began
  };
  // A clip with what its names stand for here.
  struct BoundClip {
    std::shared_ptr<const Clip> clip;
    std::vector<const Clip::Track*> tracks;  // for each slot, or null
    std::vector<std::pair<Ref<Component>, BoundCall>> calls;

    const Clip::Track* TrackOf(size_t slot) const { return slot < tracks.size() ? tracks[slot] : nullptr; }
  };
  struct Run {
    const BoundClip* clip;
    Options how;
    float time;
    size_t nextEvent;  // the first one after this time
    float weight;
    bool ended = false;
    const BoundClip* partner = nullptr;  // blended in, with at most half
    float partnerShare = 0;

    float Length() const { return clip->clip->length; }
    bool Drives(size_t slot) const { return clip->TrackOf(slot) || (partner && partner->TrackOf(slot)); }
    ClipValue ValueOf(size_t index, const Slot& slot) const;
    float Pace() const;
    void Begin();
    void GoTo(float when);
    // Goes on for as long as the clip lasts; at its end gives true and the seconds that are left.
    bool Advance(double& seconds, float factor);
    void Turn();
  };

  const BoundClip& Bind(const std::shared_ptr<const Clip>& clip);
  void BindTrack(BoundClip& bound, const Clip::Track& track);
  void BindEvent(BoundClip& bound, const Clip::Event& event);
  bool IsDriven(size_t slot) const;
  void LookBeneath();
  void Fade(double seconds);
  double StepCurrent(double seconds);
  bool CallPassedEvents();
  void Apply() const;

  Component& owner_;
  std::vector<Slot> slots_;
  std::vector<std::unique_ptr<BoundClip>> clips_;
  std::vector<Run> runs_;  // the last one is current, those before it fade away
  long plays_ = 0, playedInFrame_ = -1;
};

}  // namespace Engine
