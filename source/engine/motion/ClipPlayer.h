#pragma once

#include <deque>

#include "engine/motion/ClipMixer.h"

namespace Engine {

// Plays clips from content/clips on its node and what lies below: the opening of a panel, a swinging door.
class ClipPlayer : public Component {
 public:
  std::string autoPlay;             // a clip that plays whenever this is shown
  float speed = 1;                  // 0 stands still
  float fade = 0;                   // seconds in which every clip blends in
  bool returnsToRest = false;       // what a clip does not mention goes back to how it was before any clip
  Event<const std::string&> onEnd;  // with the name of the clip, when it has played to its end
  FIELDS(autoPlay, speed, fade, returnsToRest, onEnd)

  // From the start, again and again if the clip says so. Backwards it goes from the end to the start; one
  // that is already playing the other way turns round where it is.
  void Play(const std::string& clip) { Start(clip, {.fade = fade}); }
  void PlayOnce(const std::string& clip) { Start(clip, {.fade = fade, .loop = false}); }
  void PlayBackwards(const std::string& clip) { Start(clip, {.fade = fade, .backwards = true}); }
  void Start(const std::string& clip, const ClipMixer::Options& options);
  // When the present one and those already queued have ended.
  void Queue(const std::string& clip);
  // Everything stays as it is at this moment, and nothing more plays.
  void Stop();
  METHODS(Play, PlayOnce, PlayBackwards, Queue, Stop)

  bool IsPlaying() const { return mixer_.IsPlaying(); }
  // Shows a moment of a clip without playing it.
  void Sample(const std::string& clip, float time) { mixer_.Show(Clip::Load(clip), time); }

 private:
  void OnCreate() override;
  void OnEnable() override;
  void OnAnimate() override;
  void OnClipTurned();

  ClipMixer mixer_{*this};
  std::string current_;
  std::deque<std::string> queue_;
};

}  // namespace Engine
