/*
 * Builds small scenes from JSON text and steps a simulated world to see how the life around the
 * museum reacts: cars, animated nodes and lights, shy animals, and tint and sound that go by the
 * darkness. The fixture registers the component types before anything else, because the templates
 * name them. Make then copies a node with two children, A and B, to which a component can refer.
 * The tests set a state, step the world and measure, so the expected numbers follow from the
 * length and count of the steps.
 */
#include "game-bridge/RenovationGameApi.h"
#include "museum/assets/Components.h"
#include "museum/assets/sound/PositionalAudio.h"
#include "museum/world/Components.h"
#include "museum/world/ambient/CarLane.h"
#include "museum/world/ambient/Lights.h"
#include "museum/world/ambient/Signs.h"
#include "museum/world/characters/CharacterTest.h"
#include "museum/world/rooms/MuseumBuildingManager.h"
#include "support/TestWorld.h"
#include "ui/PlayerActivityStack.h"

using namespace Engine;
using namespace Vantorel::Museum;

namespace {

struct AmbientTest : testing::Test {
  AmbientTest() {
    UseRealGameContent();
    RegisterAssetComponents();
    RegisterWorldComponents();
  }
  // A report that the world collected during the test fails it here, even if its own expectations
  // held.
  void TearDown() override { EXPECT_EQ(stage.reports, Notes{}); }

  SpaceNode& Make(const std::string& components) {
    // Doubled braces stand for literal ones in the format, so the single pair inside the
    // components list is all that gets replaced.
    const auto text = fmt::format(
        R"({{"place": {{}}, "components": [{}], "children": [{{"name": "A"}}, {{"name": "B"}}]}})",
        components);
    return Template::FromText(text, "test")->Copy(stage.world.Scene()).As<SpaceNode>();
  }

  TestWorld stage;
};

TEST_F(AmbientTest, CarsStartWithTheGameAndKeepTheirDistance) {
  // Ten metres in ten seconds make one metre a second. Cars that start at seconds 1 and 2 are at 5
  // and 4 after six seconds. The pool has just two, so both must be used again on arrival, at 11
  // and 12, to be at 3 and 2 after fourteen.
  SpaceNode& lane = Make(R"({"type": "CarLane", "ObjectPool": ["A", "B"], "DestinationPosition": [10, 0, 0],
    "MinimumDelayBetweenSpawns": 1, "MaximumDelayBetweenSpawns": 1, "TravelTime": 10, "TravelTimeFuzz": 0})");
  const auto metresAfter = [&](int seconds) {
    stage.Step(0.05, seconds * 20);
    std::multiset<long> metres;
    for (Node* car : lane.Children()) {
      if (car->IsActive()) metres.insert(std::lround(car->As<SpaceNode>().WorldPosition().x));
    }
    return metres;
  };
  EXPECT_THAT(metresAfter(3), testing::IsEmpty());
  Vantorel::RenovationGame::RenovationGameApi::Metagame().GameStarting.Raise(false);
  EXPECT_THAT(metresAfter(6), testing::ElementsAre(4, 5));
  EXPECT_THAT(metresAfter(8), testing::ElementsAre(2, 3));
}

TEST_F(AmbientTest, AnimationComponentsReachTheirValues) {
  using Measure = float (*)(SpaceNode&);
  const Measure yaw = [](SpaceNode& node) { return ToEuler(node.LocalRotation()).y; };
  const Measure size = [](SpaceNode& node) { return node.LocalScale().x; };
  const Measure light = [](SpaceNode& node) { return node.Get<Light>()->intensity; };
  // With a Duration of 4, two seconds are half of the curve, hence 40 instead of 80. Without it
  // the curve is over after one second and holds its last value.
  const std::tuple<const char*, Measure, float> afterTwoSeconds[] = {
      {R"({"type": "RotateInSpace", "Rotation": [0, 30, 0]})", yaw, 60},
      {R"({"type": "AnimateRotationOnEnable", "RotationY": {"keys": [{}, {"time": 1, "value": 80}]}})", yaw,
       80},
      {R"({"type": "AnimateRotationOnEnable", "RotationY": {"keys": [{}, {"time": 1, "value": 80}]}, "Duration": 4})",
       yaw, 40},
      {R"({"type": "ScalePulse", "Easing": 1})", size, 1.084f},
      {R"({"type": "ScalePulse", "Easing": 0})", size, 1},
      {R"({"type": "Light", "intensity": 0.3}, {"type": "FadeLightIn", "Light": ""})", light, 0.8f},
      {R"({"type": "Light", "intensity": 2}, {"type": "FadeLightIn", "Light": ""})", light, 2},
      {R"({"type": "Light"}, {"type": "FlickerLight", "Light": ""})", light, 0.6f},
  };
  std::vector<SpaceNode*> nodes;
  for (const auto& test : afterTwoSeconds) nodes.push_back(&Make(std::get<0>(test)));
  stage.Step(0.1, 20);
  // The iterator advances in step with the table, which works because the nodes were made in the
  // table's order.
  for (auto node = nodes.begin(); const auto& [components, measure, expected] : afterTwoSeconds)
    EXPECT_NEAR(measure(**node++), expected, 0.01) << components;
}

TEST_F(AmbientTest, SmallAnimalsAreHiddenDuringTheStory) {
  const Node& animal = *Make(R"({"type": "Shy", "Animal": "A"})").Children().front();
  const auto isThere = [&] {
    // The component sits on the parent and reacts when the world steps, so the state is read one
    // step after the activity has changed.
    stage.Step();
    return animal.IsActive();
  };
  EXPECT_TRUE(isThere());
  {
    const Zelbrook::Vtui::ScopedActivity story(Zelbrook::Vtui::PlayerActivity::Story);
    EXPECT_FALSE(isThere());
  }
  EXPECT_TRUE(isThere());
}

TEST_F(CharacterTest, TheCatFollowsTheMouseButNeverCatchesIt) {
  auto& cat = Template::Load("museum/characters/cat")->Copy<CharacterInstance>(stage->world.Scene());
  cat.CharacterData.EngineId = "cat";
  cat.MoveTo({4, 0, -4}, false);
  voru->MoveTo({9, 0, 9}, false);  // far away, because the mouse is afraid of people
  const auto* mouse = dynamic_cast<const SpaceNode*>(
      Template::Load("museum/effects/mouse")->Copy(stage->world.Scene()).Find("Body"));
  // Starts above the distances that matter, so that the first frames replace it.
  float nearest = 9;
  for (int frame = 0; frame < 17 / kFrame; ++frame) {
    stage->Step(kFrame);
    nearest = std::min(nearest, glm::distance(mouse->WorldPosition(), cat.Self().WorldPosition()));
  }
  EXPECT_LT(glm::length(cat.Self().WorldPosition()), 3);
  EXPECT_GT(nearest, 0.4f);
}

TEST_F(AmbientTest, LightAndBirdsongDependOnTheDarkness) {
  // Equal to the room's DefaultDarkness: up to there it still counts as full day.
  constexpr float kNeglect = 0.25f;
  Make(R"({"type": "MuseumBuildingManager"},
          {"type": "RoomDefinition", "RoomId": "park", "E_RoomID": "MAIN_LOBBY", "DefaultDarkness": 0.25, "IsOpenAir": true})");
  const SpaceNode& light = Make(R"({"type": "MeshRenderer"}, {"type": "SkyTint", "Night": "#0000ff"})");
  EXPECT_EQ(light.Get<MeshRenderer>()->tint.a, 0);  // otherwise the light would flash in its first frame
  const SpaceNode& birds = Make(R"({"type": "PositionalAudio"}, {"type": "DaytimeSound"})");
  RoomDefinition& sky = *MuseumBuildingManager::Current()->GetRoomById("park");
  for (const auto& [darkness, day] : {std::pair(0.f, 1.f), {kNeglect, 1.f}, {1.f, 0.f}}) {
    sky.SetSceneDarkness(darkness);
    stage.Step();
    // The night colour has no red, so the red channel alone tells the share of day: 1 by day, 0 at
    // night.
    EXPECT_EQ(light.Get<MeshRenderer>()->tint.r, day);
    EXPECT_EQ(birds.Get<PositionalAudio>()->VolumeBoost, day);
  }
}

TEST_F(AmbientTest, ATextIsAnimatedEachTimeItIsShown) {
  auto& sign =
      stage.Make(R"({"components": [{"type": "Text"}, {"type": "TextDisplayTween"}]})").As<RectNode>();
  const auto state = [&] { return std::pair(sign.Position().y, sign.Get<Text>()->color.a); };
  stage.Step();
  sign.SetActive(false);
  sign.SetActive(true);
  // No step lies between showing the sign and this check, so the start of the tween has to be
  // applied at once, or the finished text would be seen for a frame.
  EXPECT_EQ(state(), std::pair(-1.f, 0.f));
  stage.Step(0.1, 4);
  EXPECT_EQ(state(), std::pair(0.f, 1.f));
}

}  // namespace
