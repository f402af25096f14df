/*
 * Encodes a small Theora film, saves it in the data folder and checks how it is decoded and
 * played. Frames are decoded by background jobs, so playback is watched in fixed steps that wait
 * for those jobs, and the results don't depend on the speed of the machine. Events and reports are
 * collected in lists, to show that a film starts and ends as often as it should.
 */
#include "engine/files/Files.h"
#include "engine/routines/Background.h"
#include "engine/video/FilmDecoder.h"
#include "engine/video/VideoPlayer.h"
#include "films/Theora.h"
#include "support/Sounds.h"
#include "support/TestWorld.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Makes a film of two seconds with ten frames per second. Its size is not a multiple of the codec's blocks.
// The lower half is blue, and the upper half becomes redder with each frame. Noise on the right side makes
// the file larger, so that it has many Ogg pages.
std::string MakeFilm() {
  constexpr int kWidth = 150, kHeight = 42, kFramesPerSecond = 10, kQuality = 63, kFrames = 20;
  // The generator keeps its default seed, so the noise is the same in each run.
  std::minstd_rand noise;
  const auto paintFrame = [&](int frameNumber) {
    ContentBuilder::Picture picture({kWidth, kHeight});
    for (int y = 0; y < kHeight; ++y) {
      for (int x = 0; x < kWidth; ++x) {
        ContentBuilder::Pixel& pixel = picture.At(x, y);
        // The noise leaves the left columns alone, because the colours are checked there. Red
        // reaches 12 * 19 = 228 in the last frame and so fits into a byte.
        const bool isUpperHalf = y < kHeight / 2, hasNoiseToEnlargeFile = x > 64;
        if (isUpperHalf) {
          pixel.red = static_cast<uint8_t>(12 * frameNumber);
        } else {
          pixel.blue = 200;
        }
        if (hasNoiseToEnlargeFile) pixel.green = static_cast<uint8_t>(noise());
      }
    }
    return picture;
  };
  return ContentBuilder::EncodeTheora({{kWidth, kHeight}, kFramesPerSecond, kQuality}, kFrames, paintFrame);
}

struct VideoTest : testing::Test {
  VideoTest() {
    player.screen = stage.Canvas().AddChild("Screen").Add<RawImage>();
    player.Started.Subscribe(player, [this] { notes.push_back("started"); });
    player.Ended.Subscribe(player, [this] { notes.push_back("ended"); });
  }

  static VideoRef Saved(const std::string& bytes) {
    EXPECT_TRUE(WriteFile(DataFolder() / "film.ogv", bytes));
    return LoadVideo(DataFolder() / "film");
  }

  // Plays frames of 0.05 seconds, and waits for the decoder before each one.
  void Watch(double seconds) {
    // One second is 20 frames, so 1.9 seconds give 38. The steps of zero seconds let jobs finish
    // without moving the film on.
    for (int i = 0; i < RoundToInt(static_cast<float>(seconds * 20)); ++i) {
      while (stage.world.Get<Background>().HasUnfinishedJobs()) stage.Step(0);
      stage.Step(0.05);
    }
  }

  TestWorld stage;
  VideoPlayer& player = stage.Canvas().Add<VideoPlayer>();
  const std::string film = MakeFilm();
  Notes notes;
};

}  // namespace

TEST_F(VideoTest, FramesAreDecodedUprightAndInTheirColours) {
  const VideoRef clip = Saved(film);
  EXPECT_EQ(std::tie(clip->width, clip->height, clip->length), std::tuple(150, 42, 2.));

  FilmDecoder decoder(clip->file);
  for (const int index : {0, 1, 13, 19}) {
    const Picture picture = decoder.ReadFrame(index);
    ASSERT_EQ(picture.height, 42);
    // Pixels have four bytes, and row 41 is the last of 42. Red at the top and blue at the bottom
    // prove that the picture isn't upside down; the tolerance of 5 allows for the losses of the
    // codec.
    const uint8_t *top = picture.pixels.data(), *bottom = top + 41 * 150 * 4;
    EXPECT_NEAR(top[0], 12 * index, 5);
    EXPECT_NEAR(top[2], 0, 5);
    EXPECT_NEAR(bottom[2], 200, 5);
  }
  // Frames count from 0 to 19, so 20 is the first index past the end.
  EXPECT_TRUE(decoder.ReadFrame(20).IsEmpty());
}

TEST_F(VideoTest, AFilmIgnoresTheSpeedOfGameTimeAndEndsOnce) {
  stage.world.clock.scale = 0;
  player.Play(Saved(film));
  Watch(1.9);
  EXPECT_TRUE(player.IsPlaying());
  EXPECT_EQ(player.screen->texture->Width(), 150);
  Watch(0.5);
  EXPECT_THAT(notes, ElementsAre("started", "ended"));
  EXPECT_EQ(stage.reports, Notes{});
}

TEST_F(VideoTest, TheSoundSetsThePaceOfAFilm) {
  auto& sound = stage.Canvas().Add<AudioSource>();
  sound.clip = MakeInaudibleSound(3);
  sound.pitch = 0.5f;
  player.sound = sound;
  player.soundDelay = 0.5;
  player.Play(Saved(film));
  Watch(0.4);
  EXPECT_FALSE(sound.IsPlaying());
  Watch(2.1);
  // Of the 2.5 seconds so far, the first 0.5 are the delay. In the other 2 the sound advances by
  // only 1 second at half pitch, so the film stands at 0.5 + 1 = 1.5.
  EXPECT_NEAR(player.Time(), 1.5, 0.12);

  player.Stop();
  Watch(2);
  EXPECT_FALSE(sound.IsPlaying());
  EXPECT_THAT(notes, ElementsAre("started"));
}

TEST_F(VideoTest, AMissingOrDamagedFilmEndsAndIsReportedOnce) {
  std::string holed = film;
  holed.replace(film.size() / 2, 100, 100, 'x');
  const std::pair<std::function<VideoRef()>, const char*> cases[] = {
      {[] { return LoadVideo("films/lost"); }, "missing"},
      {[] { return Saved("a text"); }, "no Theora film"},
      {[&] { return Saved(film.substr(0, 200)); }, "header is damaged"},
      {[&] { return Saved(holed); }, "damaged at frame"}};
  for (const auto& [load, line] : cases) {
    notes.clear();
    stage.reports.clear();
    player.Play(load());
    // This is shorter than the film of 2 seconds, so a damaged film must end at the damage and not
    // play through.
    Watch(1.8);
    EXPECT_EQ(std::ranges::count(notes, "ended"), 1) << line;
    EXPECT_THAT(stage.reports, ElementsAre(HasSubstr(line)));
  }
}
