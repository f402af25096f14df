#include "museum/world/characters/CharacterTest.h"
#include "museum/world/characters/work/AtWork.h"
#include "museum/world/furnishing/Handhold.h"

namespace Vantorel::Museum {
namespace {

using WorkTest = CharacterTest;

TEST_F(WorkTest, SheStepsUpToWhatSheWorksOnAndBack) {
  SpaceNode& table = stage->world.Scene().AddChild<SpaceNode>("Table");
  table.layer = ObjectPlacement::kLayer;
  table.SetWorldPosition({0, 0, 2});
  table.Add<BoxCollider>().size = Vec3(3);  // with its shadow
  table.Add<NavObstacle>().size = Vec3(2);
  const auto bodyAt = [&] { return Part("Hips").Self().WorldPosition().z; };
  for (const auto& [distance, reached] : {std::pair(0.8f, 0.85f), {0.1f, 0.9f}, {2.f, -1.f}}) {
    voru->Put({0, 0, 1 - distance}, false);
    voru->LookTowards(table.WorldPosition(), true);
    const auto wiping = Play("Wipe");
    Pass(1.5);
    EXPECT_NEAR(bodyAt(), reached, 0.15f) << distance;
    EXPECT_THAT(Place(), IsAt(Vec3(0, 0, 1 - distance)));
    Finish(wiping);
    Pass(1.5);
    EXPECT_NEAR(bodyAt(), 1 - distance, 0.2f) << "but for how she shifts her weight";
  }
}

TEST_F(WorkTest, HerHandsStayOnWhatSheRestoresUntilSheStepsBack) {
  for (const char* work : {"Push", "Heave"}) {  // the crate stands fast
    Work& done = *voru->Self().Get<Acts>()->acts.at(work).work;
    done.thing = done.inVain = std::nullopt;
  }
  SpaceNode& crate = stage->world.Scene().AddChild<SpaceNode>("Crate");
  auto& look = crate.Add<ObjectPlacement>();
  crate.SetWorldPosition({0, 0, 2});
  crate.Add<BoxCollider>().size = crate.Add<NavObstacle>().size = Vec3(2);
  const SpaceNode& forearm = Part("RightForearm").Self();
  for (const float height : {0.3f, 0.9f, 1.4f}) {
    look.Model.Relief = {
        {-1, -1}, 20, std::string(400, static_cast<char>('0' + std::lround(height / 0.05f)))};
    voru->Put({0, 0, 0.3f}, false);
    voru->LookTowards(crate.WorldPosition(), true);
    const auto pushing = Play("Push");
    for (int i = 0; i < 90 && !voru->Self().Get<AtWork>()->IsAtWork(); ++i) Pass(kFrame);
    Pass(0.5);
    for (int i = 0; i < 4; ++i) {
      const Vec3 hand = forearm.ToWorld() * Vec4(0, -0.24f, 0, 1);
      const Vec3 hold(hand.x, std::min(height, 0.97f), 1);
      EXPECT_LT(glm::length(InPicture(hand - hold)), 0.12f) << height;
      Pass(0.2);
    }
    Pass(1.2);
    EXPECT_LT(Part("Hips").Self().WorldPosition().z, 0.55f);
    Finish(pushing);
    Pass(1);
  }
  const auto& arms = *voru->Self().Get<AtWork>();
  const auto interrupted = Play("Push");
  for (int i = 0; i < 90 && !arms.IsAtWork(); ++i) Pass(kFrame);
  EXPECT_FALSE(arms.HasFinished());
  Finish(Play("Clap"));
  EXPECT_TRUE(arms.HasFinished());
}

TEST_F(WorkTest, APartThatMovesIsInHerHandUntilSheLetsGo) {
  SpaceNode& crate = stage->world.Scene().AddChild<SpaceNode>("Crate");
  crate.Add<ObjectPlacement>();
  crate.SetWorldPosition({0, 0, 2});
  crate.Add<BoxCollider>().size = crate.Add<NavObstacle>().size = Vec3(2);
  auto& part = crate.AddChild<SpaceNode>("Part");
  part.Add<Handhold>();
  voru->Put({0, 0, 0.8f}, false);
  voru->LookTowards(crate.WorldPosition(), true);
  const auto working = Play("Rummage");
  for (int i = 0; i < 90 && !voru->Self().Get<AtWork>()->IsAtWork(); ++i) Pass(kFrame);
  Pass(0.5);
  const auto apart = [&] {
    const Vec3 hand = Part("RightForearm").Self().ToWorld() * Vec4(0, -0.24f, 0, 1);
    return glm::length(InPicture(hand - part.WorldPosition()));
  };
  const Vec3 shoulder = Part("RightArm").Self().WorldPosition();
  for (const Vec3 place : {Vec3(0, 0, 0.3f), Vec3(0.1f, 0.2f, 0.2f)}) {
    part.SetWorldPosition(shoulder + place);
    Pass(kFrame);
    EXPECT_LT(apart(), 0.03f);
  }
  part.SetActive(false);
  Pass(0.5);
  EXPECT_GT(apart(), 0.1f);
  Finish(working);
}

}  // namespace
}  // namespace Vantorel::Museum
