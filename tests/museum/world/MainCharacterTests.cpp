/*
 * Puts the main characters, loaded from the real game content, in a row before a camera and checks
 * their animations, props and looks. The constructor builds the scene, and the tests then advance
 * the game through TakePictureAfter, which runs its frames whether or not a picture is wanted.
 * Perform plays one animation to its end and follows the tool that belongs to it. Warnings and
 * errors are collected all along, and the destructor reports a failure if there were any.
 */
#include "engine/Components.h"
#include "engine/application/Application.h"
#include "engine/space/Camera.h"
#include "engine/space/Light.h"
#include "engine/space/RayCast.h"
#include "museum/world/RoomsTest.h"
#include "museum/world/characters/CharacterInstance.h"
#include "museum/world/characters/acting/Acts.h"
#include "support/LeaksIgnored.h"

namespace Vantorel::Museum {
namespace {

// The main characters of the story, side by side. If QUORVANE_PICTURES is set, pictures are saved in that
// folder.
struct MainCharacterTest : Test {
  // Components are registered before the scene is built, since the camera, the light and the
  // characters consist of them. The frame at the end gives the new scene a first update before a
  // test touches it.
  MainCharacterTest() {
    UseRealGameContent();
    RegisterEngineComponents();
    RegisterWorldComponents();
    AddCameraAndSun();
    AddRowOfCharacters();
    application.Frame();
  }
  ~MainCharacterTest() override {
    // The sink writes to a member of this object, so it is replaced before the members are
    // destroyed.
    SetReportSink(previousSink);
    EXPECT_EQ(reports, Notes{});
  }

  void AddCameraAndSun() {
    auto& camera = scene.AddChild("Camera").Add<Camera>();
    camera.size = 1.35f;
    camera.background = Color(0.75f, 0.7f, 0.6f);
    // From here, 20 steps along {1, -1, 1} lead to {0, 1.1, 0}, a point above the middle of the
    // row.
    camera.Self().SetWorldPosition({-20, 21.1f, -20});
    camera.Self().SetWorldRotation(LookAlong({1, -1, 1}));
    scene.AddChild("Sun").Add<Light>().Self().SetWorldRotation(LookAlong({0.35f, -1, 0.8f}));
  }

  void AddRowOfCharacters() {
    for (const std::string id : {"best-friend", "caretaker", "gardener", "professor", "inspector", "cat"}) {
      auto& character = Template::Load("museum/characters/" + id)->Copy<CharacterInstance>(scene);
      // Six characters get the places -2.5 to 2.5, which centres the row; with another number of
      // them, the 2.5 must change too. The row is at right angles to the camera's view, so all are
      // equally far away.
      const float placeInRow = static_cast<float>(characters.size()) - 2.5f;
      const Vec3 directionOfRow(1, 0, -1);
      character.MoveTo(directionOfRow * placeInRow, false);
      character.SetRotation(FromYaw(200));
      characters.push_back(&character);
    }
  }

  void TakePictureAfter(double seconds, const std::string& name) {
    // Time passes in fixed steps of 0.2 seconds, so a wait is rounded up to whole frames.
    for (const double end = GameClock().now + seconds; GameClock().IsInFuture(end);) application.Frame();
    const char* folder = std::getenv("QUORVANE_PICTURES");
    if (!folder) return;
    const auto bytes = EncodePng(application.TakePicture());
    ASSERT_TRUE(WriteFile(std::filesystem::path(folder) / ("cast-" + name + ".png"),
                          std::string(bytes.begin(), bytes.end())));
  }

  void Perform(CharacterInstance& character, const std::string& animation, const std::string& prop = "") {
    SCOPED_TRACE(animation);
    const auto heldProp = [&] {
      const auto* current = character.PropManager->CurrentProp();
      return current ? current->PropName : "";
    };
    const auto playing = CoroutineDirector::StartCoroutine(character.PlayAnimation(animation, false));
    TakePictureAfter(1, animation);
    EXPECT_EQ(heldProp(), prop);
    // This loop and the last one are bounded, so that an animation or a tool that never goes away
    // fails the test instead of hanging it: 30 frames are 6 seconds, 60 are 12.
    for (int frame = 0; frame < 30 && playing.Running(); ++frame) application.Frame();
    EXPECT_FALSE(playing.Running());
    // Large tools stay in the hand after the work, so they are removed directly to leave the hands
    // free for the next animation.
    if (character.PropManager->HoldsLargeTool()) return character.PropManager->DespawnCurrentProp();
    for (int frame = 0; frame < 60 && !heldProp().empty(); ++frame) application.Frame();
    EXPECT_EQ(heldProp(), "");
  }

  LeaksIgnored driver;
  TestDataFolder dataFolder;
  Application application{{.width = 1280, .height = 400, .offscreen = true, .fixedStep = 0.2}};
  SpaceNode& scene = application.GetWorld().Scene().AddChild<SpaceNode>("Scene");
  std::vector<CharacterInstance*> characters;
  Notes reports;
  // Must be declared after `reports`, which the sink fills. As a member it is set before the
  // constructor's body runs, so messages from building the scene count too.
  ReportSink previousSink = SetReportSink([this](Severity severity, const std::string& line) {
    if (severity != Severity::Information) reports.push_back(line);
  });
};

TEST_F(MainCharacterTest, EveryAnimationEndsAndPutsItsToolAway) {
  TakePictureAfter(0.2, "idle");
  for (const auto& [animation, tool] : {std::pair("Think", ""),
                                        {"Excited", ""},
                                        {"Wipe", "Cloth"},
                                        {"Paint", "Brush"},
                                        {"Dance", ""},
                                        {"LookRound", ""},
                                        {"Rock", ""},
                                        {"Sweep", "Broom"},
                                        {"Dig", "Spade"},
                                        {"WaterPlants", "WateringCan"}})
    Perform(*characters[2], animation, tool);
  for (const char* animation :
       {"Hop", "Stretch", "RollOver", "RequestAttention", "Groom", "SitDown", "StandUp"})
    Perform(*characters.back(), animation);
}

TEST_F(MainCharacterTest, EachCharacterHasSeveralAnimationsForJoy) {
  characters.pop_back();  // without the cat, which just jumps for joy
  for (CharacterInstance* character : characters) {
    const auto& joys = character->Self().Get<Acts>()->joys;
    // The set drops repeated names, so listing the same animation three times is not enough.
    EXPECT_GE(std::set(joys.begin(), joys.end()).size(), 3) << character->Self().name;
    for (const std::string& joy : joys) {
      const auto playing = CoroutineDirector::StartCoroutine(character->PlayAnimation(joy, false));
      TakePictureAfter(0.6, character->Self().name + joy);
      EXPECT_EQ(character->Animation->CurrentAnimation()->AnimationId, joy);
    }
  }
}

// A large tool is shouldered while it is idle, taken down for the work it belongs to and
// shouldered again afterwards. Clapping doesn't need it and leaves it where it is.
TEST_F(MainCharacterTest, ACharacterCarriesAToolToTheWorkAndBack) {
  CharacterInstance& character = *characters[1];
  const auto isCarried = [&] { return character.Animation->Animator->Flag("shouldering"); };
  character.PropManager->SpawnProp("Sweep");
  TakePictureAfter(2, "carries");
  EXPECT_TRUE(isCarried());
  const auto playing = CoroutineDirector::StartCoroutine(character.PlayAnimation("Sweep", false));
  TakePictureAfter(1, "sweeps");
  EXPECT_FALSE(isCarried());
  while (playing.Running()) application.Frame();
  TakePictureAfter(1, "has swept");
  EXPECT_TRUE(isCarried());
  const auto clapping = CoroutineDirector::StartCoroutine(character.PlayAnimation("Clap", false));
  TakePictureAfter(0.6, "claps with a hand that is free");
  EXPECT_TRUE(isCarried());
}

TEST_F(MainCharacterTest, LargeToolsAppearAndDisappearOutOfSight) {
  CharacterInstance& character = *characters[1];
  const auto possibleActions = [&] {
    std::string actions;
    for (const char* action : {"Sweep", "Dig", "Wipe", "Clap"}) {
      if (character.PropManager->CanTakePropIntoHand(action)) actions += fmt::format("{} ", action);
    }
    return actions;
  };
  // In view of the camera, only actions with a small tool or none are possible, since a broom or
  // spade would pop up from nowhere.
  EXPECT_EQ(possibleActions(), "Wipe Clap ");
  const Vec3 here = character.Self().WorldPosition();
  character.MoveTo(here + Vec3(90, 0, 90), false);
  EXPECT_EQ(possibleActions(), "Sweep Dig Wipe Clap ");
  character.PropManager->SpawnProp("Sweep");
  character.MoveTo(here, false);
  TakePictureAfter(13, "still has it");
  // With the broom in hand, only the work that uses it and the action without a tool remain. It is
  // still held after 13 seconds in view, while the same time out of sight makes it vanish.
  EXPECT_EQ(possibleActions(), "Sweep Clap ");
  character.MoveTo(here + Vec3(90, 0, 90), false);
  TakePictureAfter(13, "has left");
  EXPECT_FALSE(character.PropManager->CurrentProp());
  // Sweeping fetches the broom by itself, which is possible because the character is still out of
  // sight.
  const auto sweeping = CoroutineDirector::StartCoroutine(character.PlayAnimation("Sweep", false));
  TakePictureAfter(1, "has it again for her work");
  EXPECT_TRUE(character.PropManager->HoldsLargeTool());
}

TEST_F(MainCharacterTest, AnUnusedToolIsPutAwayAndKeepsItsSize) {
  CharacterInstance& character = *characters[1];
  const SpaceNode& cloth = dynamic_cast<SpaceNode&>(*character.Self().FindDeep("Cloth"));
  const Vec3 size = cloth.LocalScale();
  character.PropManager->SpawnProp("Wipe");
  TakePictureAfter(13, "has put it away");
  EXPECT_FALSE(character.PropManager->CurrentProp() || cloth.IsActive());
  character.MoveTo(character.Self().WorldPosition() + Vec3(1, 0, 1), false);
  // The same node is switched on again, so a scale that was changed on the way would show up here.
  character.PropManager->SpawnProp("Wipe");
  TakePictureAfter(0.4, "has it elsewhere");
  EXPECT_EQ(cloth.LocalScale(), size);
}

TEST_F(MainCharacterTest, CharactersHoldTheirProps) {
  for (size_t index = 0; const char* prop : {"Flashlight", "Broom", "WateringCan", "Book", "Clipboard"}) {
    CharacterInstance& character = *characters[index++];
    character.PropManager->SpawnProp(prop);
    EXPECT_TRUE(character.Self().FindDeep(prop)->Get<MeshRenderer>()->mesh) << prop;
    EXPECT_TRUE(character.PropManager->CurrentProp()) << prop;
  }
  TakePictureAfter(0.6, "props");
}

TEST_F(MainCharacterTest, WithoutTheCloakTheInspectorLooksAsUsual) {
  CharacterInstance& inspector = *characters[4];
  const auto isVisible = [&](const char* part) {
    return inspector.Self().FindDeep(part)->Get<MeshRenderer>()->mesh != nullptr;
  };
  // Kept for the end of the test: taking off the cloak must bring back this very mesh, not just
  // any hair.
  const auto hair = inspector.Self().FindDeep("Hair")->Get<MeshRenderer>()->mesh;
  inspector.SetSkin("outline");
  inspector.SetSkin("default");
  EXPECT_FALSE(isVisible("Crown") || isVisible("Cloak") || isVisible("Coat"));
  inspector.SetSkin("outline");
  EXPECT_TRUE(isVisible("Crown") && isVisible("Cloak") && isVisible("Coat"));
  // Waving must also work with the skin "outline", which has no mesh for an open hand.
  Perform(inspector, "Wave");
  Perform(inspector, "Unmask");
  EXPECT_FALSE(isVisible("Crown") || isVisible("Cloak") || isVisible("Coat"));
  EXPECT_EQ(inspector.Self().FindDeep("Hair")->Get<MeshRenderer>()->mesh, hair);
}

TEST_F(MainCharacterTest, HairAndHatsDoNotCoverTheEyes) {
  constexpr float kTowardsCamera = 225, kHalfTurned = 40;
  // The reverse of the camera's direction {1, -1, 1}.
  const Vec3 toCamera = DirectionOf({-1, 1, -1});
  for (const std::string id : {"best-friend", "caretaker", "gardener", "professor", "inspector", "visitor",
                               "tourist", "child", "student", "grandmother", "fisherman", "painter",
                               "musician", "aunt", "traveller", "schoolgirl", "toddler"}) {
    auto& character = Template::Load("museum/characters/" + id)->Copy<CharacterInstance>(scene);
    // Rays only hit colliders, so the parts that could cover the eyes need one.
    for (const char* part : {"Hair", "Crown"}) character.Self().FindDeep(part)->Add<MeshCollider>();
    auto& eyes = *character.Self().FindDeep("Eyes")->Get<MeshRenderer>();
    for (const float turn : {-kHalfTurned, kHalfTurned}) {
      character.SetRotation(FromYaw(kTowardsCamera + turn));
      application.Frame();
      const MeshShape& shape = eyes.mesh->Shape();
      for (const float eye : {0.056f, 0.144f}) {
        // Finds the mesh point whose texture coordinates are closest to those of the eye. Its
        // index also gives the position, because both lists have one entry per point.
        const auto nearest = std::ranges::min_element(
            shape.uvs, {}, [&](Vec2 uv) { return glm::distance(uv, Vec2(eye, 0.965f)); });
        const Vec3 at = TransformPoint(eyes.Self().ToWorld(), shape.positions[nearest - shape.uvs.begin()]);
        EXPECT_FALSE(CastRay({at, toCamera}, 5)) << id << " turned by " << turn << ", eye at " << eye;
      }
    }
    // The character must be gone before the next one is loaded, or its hair could block the next
    // rays.
    character.Self().Destroy();
    application.Frame();
  }
}

}  // namespace
}  // namespace Vantorel::Museum
