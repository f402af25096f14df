/*
 * Tests the two steps that lead into the museum: the intro film, which loads the scene "metagame"
 * when it ends, is skipped or cannot be played, and the panel that reports finished transitions.
 * IntroTest connects a real video player and a skip button to IntroVideo and collects the names of
 * loaded scenes.
 */
#include "hidden-object/start/IntroVideo.h"
#include "hidden-object/start/MetaTransPanel.h"
#include "support/TestWorld.h"

using namespace Engine;
using namespace HiddenObject;

namespace {

struct IntroTest : testing::Test {
  IntroTest() {
    UseRealGameContent();
    auto& intro = stage.Canvas().Add<IntroVideo>();
    intro.videoPlayer = film;
    intro.skipButton = skip;
    // Subscribing before the first step means that no scene load can be missed.
    stage.world.SceneLoaded.Subscribe(stage.world.Root(),
                                      [this](const std::string& name) { loaded.push_back(name); });
    stage.Step();
  }

  void BeginFilm() {
    film.Play(LoadVideo("films/sample"));
    ASSERT_TRUE(stage.StepUntil([this] { return film.IsPlaying(); }));
  }

  // `stage` must stay the first member, because members are initialised in order of declaration
  // and `film` and `skip` are created in its world.
  TestWorld stage;
  VideoPlayer& film = stage.world.Root().Add<VideoPlayer>();
  Button& skip = stage.Canvas().AddChild("Skip").Add<Button>();
  Notes loaded;
};

}  // namespace

TEST_F(IntroTest, TheMuseumLoadsWhenTheFilmHasEnded) {
  // Five seconds without a film must not count as a film that has ended.
  stage.Step(1, 5);
  BeginFilm();
  stage.Step(1, 4);
  EXPECT_EQ(loaded, Notes{});
  stage.Step(1);
  // One more frame lets the scene load that the film's end has requested take place.
  stage.Step();
  EXPECT_EQ(loaded, Notes{"metagame"});
}

TEST_F(IntroTest, SkippingStopsTheFilmAndLoadsTheMuseumOnce) {
  BeginFilm();
  skip.Click();
  stage.Step(1, 5);
  EXPECT_FALSE(film.IsPlaying());
  EXPECT_EQ(loaded, Notes{"metagame"});
  EXPECT_EQ(stage.reports, Notes{});
}

TEST_F(IntroTest, TheMuseumLoadsIfTheFilmIsMissing) {
  film.Play(LoadVideo("films/lost"));
  stage.Step(0.1, 2);
  EXPECT_EQ(loaded, Notes{"metagame"});
}

TEST(MetaTransPanel, CallsBackOnlyForTheLatestRequest) {
  TestWorld stage;
  stage.Canvas().Add<Animator>();
  auto& panel = stage.Canvas().Add<MetaTransPanel>();
  Notes notes;
  panel.AnimateIn([&] { notes.push_back("in"); });
  panel.AnimateOut([&] { notes.push_back("out"); });
  // Both animations report their end, but AnimateOut has replaced the pending callback, so the
  // late "in" must not be called.
  panel.OnInAnimationFinished();
  panel.OnOutAnimationFinished();
  EXPECT_EQ(notes, Notes{"out"});
}
