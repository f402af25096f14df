/*
 * Checks how many particles an emitter holds, when it reports its end, and where its particles are
 * drawn. Emitters are made from JSON with a speed of 0 and driven by steps of simulated time. The
 * particle count and the quads in the canvas's draw list show the result.
 */
#include "engine/canvas/Particles.h"

#include "engine/canvas/Canvases.h"
#include "support/TestWorld.h"

using namespace Engine;

namespace {

struct ParticleTest : testing::Test {
  TestWorld stage;

  Particles& Make(const std::string& fields) {
    // The fields follow a comma inside the object, so the text must hold at least one field and no
    // comma at its end.
    return *stage.Make(R"({"components": [{"type": "Particles", "speed": 0, )" + fields + "}]}")
                .Get<Particles>();
  }
};

}  // namespace

TEST_F(ParticleTest, TheEmissionRateDoesNotDependOnTheFrameRate) {
  for (const double frame : {0.01, 0.125, 0.5}) {
    Particles& endless = Make(R"("rate": 20, "lifetime": 2, "duration": 0.3)");
    Particles& once = Make(R"("rate": 20, "lifetime": 100, "duration": 0.5, "loop": false,
                              "bursts": [{"time": 0, "count": 7}, {"time": 0.4, "count": 3}])");
    Particles& full = Make(R"("rate": 20, "lifetime": 100, "maxCount": 15)");
    // Five seconds pass at each frame length. The first emitter keeps 20 x 2 = 40 particles alive,
    // and the second makes 20 x 0.5 = 10 and adds bursts of 7 and 3. With frames of 0.5 seconds,
    // the burst at 0.4 falls inside a frame and must not be lost.
    stage.Step(frame, static_cast<int>(5 / frame));
    EXPECT_NEAR(endless.Count(), 40, 1);
    EXPECT_EQ(once.Count(), 20);
    EXPECT_EQ(full.Count(), 15);
  }
}

TEST_F(ParticleTest, AStoppedEmitterReportsTheEndOfAllParticlesOnce) {
  Particles& parent = Make(R"("rate": 10, "lifetime": 0.5)");
  Particles& child = static_cast<Particles&>(parent.Self().AddChild("child").Add<Particles>());
  // Child particles live twice as long as those of the parent, so there is a time when only the
  // child has some left. The end may not be reported until they are gone too.
  child.lifetime = {1, 1};
  int ends = 0;
  parent.onFinished.Subscribe(stage.Canvas(), [&] { ++ends; });
  stage.Step(0.1, 10);
  parent.Stop();
  EXPECT_GT(parent.Count(), 0);
  stage.Step(0.1, 7);
  EXPECT_EQ(parent.Count(), 0);
  EXPECT_GT(child.Count(), 0);
  EXPECT_EQ(ends, 0);
  stage.Step(0.1, 7);
  EXPECT_EQ(ends, 1);

  parent.PlayWithoutChildren();
  stage.Step();
  parent.Pause();
  const int held = parent.Count();
  // Two seconds are four lifetimes, so the unchanged count shows that a pause also stops particles
  // from ageing.
  stage.Step(0.1, 20);
  EXPECT_EQ(parent.Count(), held);
  EXPECT_EQ(child.Count(), 0);
  parent.Clear();
  EXPECT_EQ(parent.Count(), 0);
}

TEST_F(ParticleTest, ParticlesInScreenSpaceDoNotFollowTheirEmitter) {
  for (const auto& [space, moves] : {std::pair("Emitter", true), std::pair("Screen", false)}) {
    Particles& trail = Make(fmt::format(R"("autoPlay": false, "lifetime": 100, "space": "{}")", space));
    const auto middle = [&] {
      const auto& corners = stage.world.Get<Canvases>().GetDrawList().Quads().back().corners;
      // The middle of two opposite corners doesn't depend on the particle's size or turn.
      return (corners[0].position + corners[2].position) / 2.f;
    };
    trail.Emit(1);
    stage.Step();
    const Vec2 before = middle();
    trail.Self().SetPosition({100, 0});
    trail.Self().SetTurn(30);
    stage.Step();
    EXPECT_NEAR(middle().x - before.x, moves ? 100 : 0, 1e-3);
    // The next round reads the last quad in the list, so this emitter must not leave one there.
    trail.Self().Destroy();
  }
}

TEST_F(ParticleTest, ParticlesAddedToAPausedEmitterAreDrawn) {
  Particles& pile = Make(R"("autoPlay": false, "lifetime": 100)");
  pile.Pause();
  // A frame is drawn while the emitter is still empty, so Emit itself has to cause the new
  // drawing.
  stage.Step();
  pile.Emit(3);
  stage.Step();
  EXPECT_EQ(stage.world.Get<Canvases>().GetDrawList().Quads().size(), 3);
}
