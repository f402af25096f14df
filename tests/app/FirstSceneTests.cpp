#include "app/GameTest.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "hidden-object/start/MetaTransPanel.h"

namespace {

using namespace Engine;
using FirstScenes = GameTest;

TEST_F(FirstScenes, BothLeadToTheMuseumsScene) {
  Start();
  World& world = World::Current();
  world.LoadScene("intro");
  driver->Wait(2);
  driver->TakePicture("intro-scene");
  EXPECT_EQ(world.SceneName(), "intro");
  driver->Press("Intro/Skip");
  driver->Frame();
  EXPECT_EQ(world.SceneName(), "metagame");

  world.LoadScene("loading");
  driver->Wait(0.2);
  EXPECT_EQ(world.SceneName(), "metagame");
}

TEST_F(FirstScenes, TheSlidingPanelTellsWhenItHasComeAndGone) {
  Start();
  auto& panel = Template::Load("hidden-object/transition/sliding-panel")
                    ->Copy<HiddenObject::MetaTransPanel>(driver->WaitFor("Start"));
  std::string calls;
  panel.AnimateIn([&] { calls += "in "; });
  driver->Wait(0.5);
  EXPECT_EQ(driver->WaitFor("SlidingPanel/Cover").Position(), Vec2(0));
  panel.AnimateOut([&] { calls += "out "; });
  driver->Wait(0.5);
  EXPECT_FALSE(driver->Find("SlidingPanel/Cover"));
  EXPECT_EQ(calls, "in out ");
}

}  // namespace
