#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/canvas/RawImage.h"
#include "engine/routines/Pending.h"
#include "engine/video/VideoClip.h"

namespace Engine {

class FilmDecoder;

// Plays a film in real time while its node is shown. Frames are decoded beside the game's own, and left out
// when they come too late:
//
//   player.sound->clip = LoadSound("sounds/intro");
//   player.Ended.Subscribe(*this, &Cinema::Close);
//   player.Play(LoadVideo("films/intro"));
class VideoPlayer : public Component {
 public:
  VideoRef clip;
  // Shows the frames, and keeps the last one. A KeepAspect beside it is given the film's shape.
  Ref<RawImage> screen;
  // Its clip begins that many seconds after the first frame, and the film keeps in step with it.
  Ref<AudioSource> sound;
  double soundDelay = 0;
  bool playOnStart = false;
  FIELDS(clip, screen, sound, soundDelay, playOnStart)

  // From the beginning.
  void Play();
  void Play(VideoRef newClip);
  // With its sound, and without raising Ended.
  void Stop();

  // With the first frame.
  Event<> Started;
  // After the last frame; or sooner, never within Play, when the film is missing or broken. Its sound plays
  // on.
  Event<> Ended;

  // From the first frame until it ends or is stopped.
  bool IsPlaying() const { return state_ == State::Playing; }
  bool HasEnded() const { return state_ == State::Ended; }
  // In seconds.
  double Time() const { return time_; }
  double Length() const { return clip ? clip->length : 0; }

 private:
  enum class State { Stopped, Preparing, Playing, Ended };
  struct Frame {
    int64_t index = 0;
    std::shared_ptr<FilmDecoder> decoder;
    std::shared_ptr<Picture> picture;  // none when the film breaks off here
  };

  void OnStart() override;
  void OnFrame() override;
  void OnDisable() override { Stop(); }

  void Begin();
  void Advance();
  void KeepInStepWithSound();
  int64_t FrameDue() const;
  void Request(int64_t index, std::shared_ptr<FilmDecoder> decoder);
  // False when the film has broken off.
  bool ShowNextFrame();
  void End();

  State state_ = State::Stopped;
  double time_ = 0;
  bool soundStarted_ = false;
  std::shared_ptr<Pending<Frame>> next_;
  std::shared_ptr<Texture> texture_;
};

}  // namespace Engine
