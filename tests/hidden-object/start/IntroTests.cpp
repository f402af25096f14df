#include "hidden-object/start/IntroVideo.h"
#include "hidden-object/start/MetaTransPanel.h"
#include "support/Stage.h"

using namespace Engine;
using namespace HiddenObject;

namespace {

struct Film : VideoPlayer {
  bool IsPlaying() const override { return playing; }
  void Stop() override { playing = false; }

  bool playing = false;
};

struct IntroTest : testing::Test {
  IntroTest() {
    auto& intro = stage.Canvas().Add<IntroVideo>();
    intro.videoPlayer = film;
    intro.skipButton = skip;
    stage.world.SceneLoaded.Subscribe(stage.world.Root(),
                                      [this](const std::string& name) { loaded.push_back(name); });
    stage.Step();
  }

  Stage stage;
  Film& film = stage.world.Root().Add<Film>();
  Button& skip = stage.Canvas().AddChild("Skip").Add<Button>();
  Notes loaded;
};

}  // namespace

TEST_F(IntroTest, LeadsOnOnlyWhenTheFilmHasBegunAndEnded) {
  stage.Step(1, 5);
  film.playing = true;
  stage.Step(1, 5);
  EXPECT_EQ(loaded, Notes{});
  film.playing = false;
  stage.Step();
  EXPECT_EQ(loaded, Notes{"Metagame"});
}

TEST_F(IntroTest, SkippingStopsTheFilmAndLeadsOnOnce) {
  film.playing = true;
  skip.Click();
  stage.Step(1, 5);
  EXPECT_FALSE(film.playing);
  EXPECT_EQ(loaded, Notes{"Metagame"});
}

TEST(MetaTransPanel, TellsOnlyOfTheDirectionLastAskedFor) {
  Stage stage;
  stage.Canvas().Add<Animator>();
  auto& panel = stage.Canvas().Add<MetaTransPanel>();
  Notes notes;
  panel.AnimateIn([&] { notes.push_back("in"); });
  panel.AnimateOut([&] { notes.push_back("out"); });
  panel.OnInAnimationFinished();
  panel.OnOutAnimationFinished();
  EXPECT_EQ(notes, Notes{"out"});
}
