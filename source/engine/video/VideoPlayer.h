#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/canvas/RawImage.h"
#include "engine/routines/Pending.h"
#include "engine/video/VideoClip.h"

namespace Engine {

class FilmDecoder;

// Plays a film in real time while its node is active. The frames are decoded in the background, and skipped
// if they are too late:
//
//   player.sound->clip = LoadSound("sounds/intro");
//   player.Ended.Subscribe(*this, &Cinema::Close);
//   player.Play(LoadVideo("films/intro"));
class VideoPlayer : public Component {
 public:
  VideoRef clip;
  // Shows the film, and after the end its last frame. If there is a KeepAspect on the node of this RawImage,
  // it gets the film's aspect ratio.
  Ref<RawImage> screen;
  // The film's sound, or null. It starts `soundDelay` seconds after the first frame, and the film is kept in
  // step with it.
  Ref<AudioSource> sound;
  double soundDelay = 0;
  bool playOnStart = false;
  FIELDS(clip, screen, sound, soundDelay, playOnStart)

  // Plays the film from the beginning.
  void Play();
  void Play(VideoRef newClip);
  // Stops the film and its sound. Ended is not raised.
  void Stop();

  // Raised when the first frame is shown.
  Event<> Started;
  // Raised after the last frame. If the film is missing or damaged, it is raised earlier, but only after Play
  // has returned. In both cases, the film's sound isn't stopped.
  Event<> Ended;

  // Returns true from the first frame until the film ends or is stopped.
  bool IsPlaying() const { return state_ == State::Playing; }
  bool HasEnded() const { return state_ == State::Ended; }
  // The position and the length in seconds.
  double Time() const { return time_; }
  double Length() const { return clip ? clip->length : 0; }

 private:
  enum class State { Stopped, Preparing, Playing, Ended };
  struct Frame;

  void OnStart() override;
  void OnFrame() override;
  void OnDisable() override { Stop(); }

  void StartWhenReady();
  void AdvanceByFrameTime();
  void SyncWithSound();
  int64_t IndexOfDueFrame() const;
  void RequestFrame(int64_t index, std::shared_ptr<FilmDecoder> decoder);
  // Returns false if the film is damaged at this frame.
  bool ShowNextFrame();
  void Finish();

  struct Frame {
    int64_t index = 0;
    std::shared_ptr<FilmDecoder> decoder;
    std::shared_ptr<Picture> picture;  // null if the film is damaged here
  };

  State state_ = State::Stopped;
  double time_ = 0;
  bool soundStarted_ = false;
  std::shared_ptr<Pending<Frame>> nextFrame_;
  std::shared_ptr<Texture> texture_;
};

}  // namespace Engine
