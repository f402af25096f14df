/*
 * Checks the way from the first scenes to the museum, and the callbacks of a sliding panel. Each
 * test starts its own game and then loads a scene or copies a template directly.
 */
#include "app/GameTest.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "hidden-object/start/MetaTransPanel.h"

namespace {

using namespace Engine;
using FirstScenes = GameTest;

TEST_F(FirstScenes, TheIntroAndTheLoadingSceneLeadToTheMuseum) {
  Start();
  World& world = World::Current();
  world.LoadScene("intro");
  player->Wait(2);
  player->TakePicture("intro-scene");
  EXPECT_EQ(world.SceneName(), "intro");
  player->Press("Intro/Skip");
  player->Frame();
  EXPECT_EQ(world.SceneName(), "metagame");

  world.LoadScene("loading");
  player->Wait(0.2);
  EXPECT_EQ(world.SceneName(), "metagame");
}

TEST_F(FirstScenes, TheSlidingPanelCallsBackAfterEachAnimation) {
  Start();
  auto& panel = Template::Load("hidden-object/transition/sliding-panel")
                    ->Copy<HiddenObject::MetaTransPanel>(player->WaitFor("Start"));
  // Each callback appends its name, so the final comparison catches a missing, repeated or swapped
  // call.
  std::string calls;
  panel.AnimateIn([&] { calls += "in "; });
  player->Wait(0.5);
  EXPECT_EQ(player->WaitFor("SlidingPanel/Cover").Position(), Vec2(0));
  panel.AnimateOut([&] { calls += "out "; });
  player->Wait(0.5);
  EXPECT_FALSE(player->Find("SlidingPanel/Cover"));
  EXPECT_EQ(calls, "in out ");
}

}  // namespace
