#pragma once

#include <deque>

#include "engine/motion/ClipMixer.h"

namespace Engine {

// Plays clips from content/clips on its node and the nodes below, for example the opening of a panel.
class ClipPlayer : public Component {
 public:
  std::string autoPlay;             // path of a clip that plays each time this component becomes active
  float speed = 1;                  // 0 pauses the clip
  float fade = 0;                   // duration of the fade to the next clip, in seconds
  bool returnsToRest = false;       // see ClipMixer::resetsUnanimatedProperties
  Event<const std::string&> onEnd;  // raised at the end of a clip, with its name
  FIELDS(autoPlay, speed, fade, returnsToRest, onEnd)

  // These functions start a clip. Play and PlayBackwards repeat it if it is a loop. If the same clip is
  // already playing in the other direction, it turns around at its current position.
  void Play(const std::string& clip) { Start(clip, {.fade = fade}); }
  void PlayOnce(const std::string& clip) { Start(clip, {.fade = fade, .loop = false}); }
  void PlayBackwards(const std::string& clip) { Start(clip, {.fade = fade, .backwards = true}); }
  void Start(const std::string& clip, const ClipMixer::Options& options);
  // Plays the clip when the current clip and the clips that are already queued have ended.
  void Queue(const std::string& clip);
  // Stops the current clip and clears the queue. The animated properties keep their current values.
  void Stop();
  METHODS(Play, PlayOnce, PlayBackwards, Queue, Stop)

  bool IsPlaying() const { return mixer_.IsPlaying(); }
  // Sets the properties to their values at this time of the clip, without playing it.
  void Sample(const std::string& clip, float time) { mixer_.Show(Clip::Load(clip), time); }

 private:
  void OnCreate() override;
  void OnEnable() override;
  void OnAnimate() override;
  void OnCycleEnd();

  ClipMixer mixer_{*this};
  std::string current_;
  std::deque<std::string> queue_;
};

}  // namespace Engine
