/*
 * Tests how the furnisher swaps the designs of museum objects: what is visible, recorded and saved
 * after a change, and which effects, obstacles and models come with it. SetPlacement starts a
 * change by design index and returns a handle that tells whether it is still running; the tests
 * let game time pass and compare the result. Show stores object 50 anew with the one design a test
 * needs. Within a design, Self is the furniture's node and Body the mesh that animations and
 * pushes move.
 */
#include "engine/navigation/NavObstacle.h"
#include "engine/render/Placeholder.h"
#include "engine/space/SpaceParticles.h"
#include "museum/data/variables/GlobalVariables.h"
#include "museum/world/RoomsTest.h"
#include "museum/world/furnishing/FurnitureReaction.h"
#include "museum/world/furnishing/Transitions.h"
#include "ui/PlayerActivityStack.h"

namespace Vantorel::Museum {
namespace {

using namespace Sample;
using Change = DesignChange;

struct FurnishingTest : RoomsTest {
  // Describes an object's current design in three ways: the id of the visible design, the index in the
  // object's definition, and the id in the save.
  std::string DescribeDesign(ObjectId object) {
    const int indexInRecord = RenoDatabase::ObjectDefinition(object)->CurrentPlacementIndex;
    const auto& savedDesigns = Progression::Current().ObjectActivePlacements;
    const int idInSave = savedDesigns.contains(object) ? savedDesigns.at(object) : 0;
    return fmt::format("{}index {}, saved {}", DescribeVisibleDesign(object), indexInRecord, idInSave);
  }

  // Returns whether an animated change to or from this design is still running. Such an animation moves or
  // scales the mesh relative to the furniture's node, or fades it.
  static bool IsAnimating(const ObjectPlacement& design) {
    // Compared without tolerance, so a change counts as finished only once the mesh is exactly
    // back in place.
    const bool isMeshInPlace = design.Body().ToWorld() == design.Self().ToWorld();
    const bool isFading = design.Opacity() != 1;
    return !isMeshInPlace || isFading;
  }

  // Returns a text with the visible designs of an object, such as "shows 501, ". Also checks that the
  // scripts' variable "Placements.Enabled" lists exactly the designs that are visible.
  std::string DescribeVisibleDesign(ObjectId object) {
    std::string description;
    for (const auto& design : furnisher->FindVisuals(object)->Placements) {
      const bool isVisible = design->VisualsEnabled();
      const std::string designId = fmt::to_string(design->Definition().PlacementId);
      EXPECT_EQ(GlobalVariables::ListContains("Placements.Enabled", designId), isVisible);
      if (!isVisible) continue;
      description += fmt::format("shows {}{}, ", designId, IsAnimating(*design) ? " (still animating)" : "");
    }
    return description;
  }

  // Creates an object that has this design as its second one, and changes it to that design.
  ObjectPlacement& Show(PlacementDefinition design, Change change = Change::kAnimated) {
    // The given id is overwritten, so callers can leave it out. The order matters: the new
    // definition is stored before the old object is removed and preloaded again, so that it is
    // built from that definition.
    design.PlacementId = 501;
    RenoDatabase::Store(ObjectDefinition{.ObjectId = 50, .Placements = {{.PlacementId = 500}, design}});
    furnisher->RemoveObject(50, false);
    RunToEnd(furnisher->Preload(50, 1));
    RunToEnd(furnisher->SetPlacement(50, 1, change).AwaitFinish());
    return DesignOf(50, 1);
  }
};

TEST_F(FurnishingTest, AllKindsOfChangesEndInTheSameState) {
  const std::vector objects{kFirstExhibit,   kSecondExhibit, kPolishedExhibit, kUnveiledExhibit,
                            kSlidingExhibit, kBust,          kRubbish};
  // Ids follow from the object's number: object 4 has the designs 40, 41 and 42, so index 2 reads
  // "shows 42, index 2, saved 42". Index 0 is saved as 0, and index -1, which hides the object, as
  // -1.
  const auto expectAll = [&](int index) {
    for (const ObjectId object : objects) {
      const int id = object.number * 10 + index;
      EXPECT_EQ(DescribeDesign(object),
                index < 0 ? "index -1, saved -1"
                          : fmt::format("shows {}, index {}, saved {}", id, index, index ? id : 0));
    }
  };
  for (const auto mode : {Change::Mode::Animated, Change::Mode::Preview, Change::Mode::AtOnce}) {
    // Goes from one design to another, then to none and back. Index 1 comes last because the check
    // after the restart expects it.
    for (const int index : {2, -1, 0, 1}) {
      for (const ObjectId object : objects) furnisher->SetPlacement(object, index, {mode});
      // A change made at once must be complete when SetPlacement returns, so there is no wait that
      // could hide a delay.
      if (mode != Change::Mode::AtOnce) Wait(1.5);
      expectAll(index);
    }
  }
  SaveAndRestartGame();
  expectAll(1);
}

TEST_F(FurnishingTest, ANewChangeReplacesTheOldOne) {
  for (const Change first : {Change::kAnimated, Change::kPreview}) {
    furnisher->SetPlacement(kFirstExhibit, 1, Change::kAtOnce);
    // The second value keeps the change out of the save, which is why the object is at index 2
    // while 41 is still saved.
    const auto older = furnisher->SetPlacement(kFirstExhibit, 2, {first.mode, false});
    Wait(0.1);
    EXPECT_THAT(DescribeDesign(kFirstExhibit), EndsWith("index 2, saved 41"));
    furnisher->SetPlacement(kFirstExhibit, 1, Change::kRestored);
    EXPECT_FALSE(older.Running());
    Wait(2);
    EXPECT_EQ(DescribeDesign(kFirstExhibit), "shows 41, index 1, saved 41");
  }
}

TEST_F(FurnishingTest, PushedFurnitureStaysUntilItsDesignChanges) {
  const FurnitureReaction::Movement answer{.slide = 0.2f, .tilt = 5, .squash = 0.1f};
  ObjectPlacement& thing = DesignOf(kFirstExhibit, 1);
  furnisher->SetPlacement(kFirstExhibit, 1, Change::kAtOnce);
  const Vec3 place = thing.Self().WorldPosition();
  const FurnitureReaction::TouchByCharacter touch{Box::Around(place, Vec3(1)), place + 2.f * kRight,
                                                  place + kRight};
  // Slides accumulate: 0.2 after the first push, 0.4 after the second. The tilt is checked 0.1
  // seconds into a push, the position only when it has settled.
  for (const float slid : {0.2f, 0.4f}) {
    FurnitureReaction::Strike(thing, answer, touch);
    Wait(0.1);
    EXPECT_NE(thing.Body().LocalRotation(), kNoRotation);
    Wait(1);
    EXPECT_LT(glm::distance(thing.Body().LocalPosition(), -slid * kRight), 0.01f);
  }
  furnisher->SetPlacement(kFirstExhibit, 2);
  Wait(2);
  // The museum now shows another design in place of `thing`. Pushing the hidden `thing` must have no effect.
  FurnitureReaction::Strike(thing, answer, touch);
  Wait(1);
  EXPECT_EQ(DescribeDesign(kFirstExhibit), "shows 42, index 2, saved 42");
  furnisher->SetPlacement(kFirstExhibit, 1, Change::kAtOnce);
  EXPECT_EQ(DescribeDesign(kFirstExhibit), "shows 41, index 1, saved 41");
}

TEST_F(FurnishingTest, DisplacedFurnitureIsPushedToItsPlaceAndNoFurther) {
  ObjectPlacement& thing = DesignOf(kFirstExhibit, 1);
  furnisher->SetPlacement(kFirstExhibit, 1, Change::kAtOnce);
  const Vec3 place = thing.Self().WorldPosition(), way = 1.4f * kForward;
  const auto strike = [&](const FurnitureReaction::Movement& answer) {
    FurnitureReaction::Strike(thing, answer, {Box::Around(place, Vec3(1)), place + kRight, place, way});
    Wait(1);
    return thing.Body().LocalPosition().z;
  };
  EXPECT_NEAR(strike({.tilt = 5}), 0, 0.01f);
  // With `way` given, a push covers half of its 1.4 instead of the plain slide of 0.2. The third
  // push adds nothing, because the furniture has already arrived.
  for (const float slid : {0.7f, 1.4f, 1.4f}) EXPECT_NEAR(strike({.slide = 0.2f}), slid, 0.01f);
}

TEST_F(FurnishingTest, AHeapShrinksOnlyDuringTheStory) {
  ObjectPlacement& heap = Show({.Selectable = false});
  const auto strike = [&] {
    const Vec3 place = heap.Self().WorldPosition();
    FurnitureReaction::Strike(heap, {.dwindle = 0.2f}, {Box::Around(place, Vec3(1)), place + kRight, place});
    Wait(1);
    return heap.Body().LocalScale().x;
  };
  EXPECT_EQ(strike(), 1);
  // Stays in force until the end of the test, so the second strike falls into the story and takes
  // 0.2 off the size.
  const Zelbrook::Vtui::ScopedActivity story(Zelbrook::Vtui::PlayerActivity::Story);
  EXPECT_NEAR(strike(), 0.8f, 0.01f);
}

TEST_F(FurnishingTest, AChangeEndsWhenTheMuseumIsHiddenOrCleared) {
  const auto hidden = furnisher->SetPlacement(kFirstExhibit, 1);
  furnisher->Self().SetActive(false);
  Wait(1.5);
  EXPECT_FALSE(hidden.Running());
  furnisher->Self().SetActive(true);
  EXPECT_EQ(DescribeDesign(kFirstExhibit), "shows 41, index 1, saved 41");

  const auto cleared = furnisher->SetPlacement(kSlidingExhibit, 1);
  RenoDatabase::Reset();
  furnisher->ResetFurnishing();
  // Much shorter than the 1.5 seconds that other tests allow for a change, so it is the reset that
  // ends this one.
  Wait(0.2);
  EXPECT_FALSE(cleared.Running());
  EXPECT_THAT(DescribeDesign(kSlidingExhibit), StartsWith("shows 80, index 0"));
}

TEST_F(FurnishingTest, ADesignWithoutAModelKeepsThePreviousModel) {
  // Design 2 has no model of its own. After design 0 it takes over the box and has an obstacle;
  // after design 1, whose model is empty, it has neither.
  for (const int before : {1, 0}) {
    furnisher->SetPlacement(kRubbish, before, Change::kAtOnce);
    furnisher->SetPlacement(kRubbish, 2, Change::kAtOnce);
    EXPECT_EQ(DesignOf(kRubbish, 2).Renderer().mesh, before == 0 ? BundledAssets::FindMesh(kBox) : nullptr);
    EXPECT_EQ(DesignOf(kRubbish, 2).Self().Get<NavObstacle>() != nullptr, before == 0);
  }
}

TEST_F(FurnishingTest, AKeptModelIsRestoredAfterALoad) {
  // The look of design 2 depends on the design before it, so the restart must bring back the empty
  // model of design 1, not the box of design 0.
  for (const int index : {1, 2}) furnisher->SetPlacement(kRubbish, index);
  SaveAndRestartGame();
  EXPECT_EQ(DesignOf(kRubbish, 2).Model.ModelId, ModelId(kEmpty));
}

TEST_F(FurnishingTest, ObstaclesHaveTheShapeInTheRecord) {
  // Boxes are multiples of 0.85: a NavScale of {2, 0.4} gives 1.7 by 0.34. A side of 0.01 * 0.85
  // is too thin, so there is no obstacle. Round ones take their radius from the first value alone,
  // 1.5 / 2 = 0.75.
  const std::pair<PlacementDefinition, std::string> cases[] = {
      {{}, "box 0.85 x 0.85"},
      {{.NavScale = {2, 0.4f}}, "box 1.7 x 0.34"},
      {{.NavScale = {1, 0.01f}}, "none"},
      {{.NavShape = 1, .NavScale = {1.5f, 0}}, "round 0.75"},
      {{.Walkable = true}, "none"},
  };
  for (auto [design, expected] : cases) {
    design.ModelId = kExhibit;
    const auto* obstacle = Show(design).Self().Get<NavObstacle>();
    EXPECT_EQ(!obstacle ? "none"
              : obstacle->shape == ObstacleShape::Box
                  ? fmt::format("box {:.2} x {:.2}", obstacle->size.x, obstacle->size.z)
                  : fmt::format("round {:.2}", obstacle->radius),
              expected);
  }
}

// Model 900 is not stored here and gives two reports. The others each have one asset that can't be
// used, the mesh 999, kTile as a mesh or the texture 999, and give one. Each time, a mesh with the
// placeholder's picture must still appear.
TEST_F(FurnishingTest, AMissingModelIsReportedOnceAndDelaysNothing) {
  RenoDatabase::Store(ModelDefinition{.ModelId = 901, .TextureAssetId = kExhibit, .MeshAssetId = 999});
  RenoDatabase::Store(ModelDefinition{.ModelId = 902, .TextureAssetId = kExhibit, .MeshAssetId = kTile});
  RenoDatabase::Store(ModelDefinition{.ModelId = 903, .TextureAssetId = 999, .MeshAssetId = kBox});
  for (const ModelId model : std::vector<ModelId>{900, 901, 902, 903}) {
    const MeshRenderer& shown = Show({.ModelId = model}).Renderer();
    EXPECT_THAT(TakeWarningsAndErrors(), SizeIs(model == 900 ? 2 : 1)) << model.number;
    EXPECT_TRUE(shown.mesh && shown.GetMaterial()->texture->Width() == PlaceholderTexture()->Width())
        << model.number;
  }

  RenoDatabase::Store(ModelDefinition{.ModelId = 903, .TextureAssetId = kExhibit, .MeshAssetId = kBox});
  RunToEnd(furnisher->ReloadSprites(nullptr));
  EXPECT_EQ(DesignOf(50, 1).Renderer().GetMaterial()->name, "Spritesheet-main-lobby-1-.AlphaBlend@0");
}

TEST_F(FurnishingTest, EffectsMatchTheChangeAndEndByThemselves) {
  const auto emitter = [](const ObjectPlacement& design, const char* path) -> const SpaceParticles& {
    return *design.Self().Find(path)->Get<SpaceParticles>();
  };
  furnisher->SetPlacement(kFirstExhibit, 1);
  Wait(0.7);
  const ObjectPlacement& droppedExhibit = DesignOf(kFirstExhibit, 1);
  // A Ref can be tested after its target is gone, which is how the end of the effect is noticed
  // below. The plain references into the effect must not be used by then.
  const Engine::Ref effect(droppedExhibit.Self().Find("Landed"));
  EXPECT_GT(emitter(droppedExhibit, "Landed/Shavings").Count(), 0);
  EXPECT_EQ(emitter(droppedExhibit, "Landed/Dust").Count(), 20);
  EXPECT_NEAR(emitter(droppedExhibit, "Landed/Dust").size.low, 0.354, 0.001);
  const SpaceParticles& pieces = emitter(droppedExhibit, "Landed/Wreckage/More");
  EXPECT_GT(pieces.Count(), 0);
  // The wreckage consists of pieces of the object's old design, whose picture is the first one in the sprite
  // sheet.
  EXPECT_LT(pieces.sprite->frame.x + pieces.sprite->frame.width, kSide);
  Wait(2.5);
  EXPECT_FALSE(effect);

  furnisher->SetPlacement(kRubbish, 1);
  EXPECT_GT(emitter(DesignOf(kRubbish, 1), "Swept/Wreckage/Cloud").boxSize.y, 1);

  const ObjectPlacement& lamp = Show({.ModelId = kExhibit, .Transition = "Pop", .Animation = "Try"});
  EXPECT_TRUE(lamp.Self().Find("Polished") && lamp.Self().Find("Body/Tried"));
}

TEST_F(FurnishingTest, PreviewsHaveSmallEffectsAndTheChosenDesignHasALargeOne) {
  for (const auto& [transition, effect] : {std::pair("Kindle", "Kindled"), {"Unroll", "Polished"}}) {
    const ObjectPlacement& design =
        Show({.ModelId = kExhibit, .Transition = transition, .Animation = "Try", .Selectable = true});
    furnisher->SetPlacement(50, 0, Change::kAtOnce);
    furnisher->SetPlacement(50, 1, Change::kPreview);
    Wait(0.1);
    EXPECT_GT(design.Opacity() + DesignOf(50, 0).Opacity(), 0.9);
    Wait(1.5);
    EXPECT_FALSE(design.Self().Find(effect));
    // The preview already plays the design's lasting animation. Choosing the design adds the large
    // effect but must keep this node alive, and the design must stay opaque and near its full size
    // instead of appearing a second time.
    const Engine::Ref light(design.Self().Find("Body/Tried"));
    EXPECT_TRUE(furnisher->SetPlacement(50, 1).Running());
    EXPECT_TRUE(design.Self().Find(effect));
    for (int i = 0; i < 15; ++i) {
      Wait(0.1);
      const Vec3 size = design.Body().LocalScale();
      ASSERT_TRUE(light && design.Opacity() == 1 && std::min(size.y, size.z) > 0.7) << transition;
    }
    EXPECT_FALSE(furnisher->SetPlacement(50, 1).Running());
  }
}

TEST_F(FurnishingTest, AnObjectThatLacksTheChosenDesignStaysHidden) {
  furnisher->SetPlacement(kFirstExhibit, 1, Change::kAtOnce);
  for (const Change change : {Change::kPreview, Change::kAnimated}) {
    furnisher->SetPlacement(kFirstExhibit, 9, change);
    Wait(1.5);
  }
  // The index is kept as asked, but the save gets -1, the value for a hidden object.
  EXPECT_EQ(DescribeDesign(kFirstExhibit), "index 9, saved -1");
}

TEST_F(FurnishingTest, ALargeEffectIsShownOnce) {
  const ObjectPlacement& rex =
      Show({.ModelId = kExhibit, .Transition = "Assemble", .Selectable = true}, Change::kAtOnce);
  furnisher->SetPlacement(50, 0, Change::kAtOnce);
  furnisher->SetPlacement(50, 1, Change::kPreview);
  Wait(0.8);
  // With this transition, the large effect already comes with the preview, and a stencil test is
  // on while it runs. Choosing the design must not repeat it: the smaller Polished takes its place
  // and the stencil test is off again.
  EXPECT_TRUE(rex.Self().Find("Assembled"));
  EXPECT_EQ(rex.Renderer().GetMaterial()->stencil.comparison, Engine::Comparison::Equal);
  furnisher->SetPlacement(50, 1);
  Wait(0.1);
  EXPECT_TRUE(rex.Self().Find("Polished") && !rex.Self().Find("Assembled"));
  EXPECT_EQ(rex.Renderer().GetMaterial()->stencil.comparison, Engine::Comparison::Disabled);
}

TEST_F(FurnishingTest, MaterialsAreSharedUnlessOneIsFadedOrChanged) {
  auto& renderer = stage->world.Scene().AddChild<SpaceNode>("Figure").Add<MeshRenderer>();
  const auto skin = std::make_shared<MeshMaterial>();
  renderer.materials = {skin, skin};
  RendererMaterials look(renderer);
  look.SetOffset({0.2f, 0}, 1);

  // Opacity and the colour's alpha multiply to about 0.94, so the first material is drawn in queue
  // 3051 rather than in the 2000 of `skin`.
  look.Update({.opacity = 0.98f, .color = {1, 1, 1, 0.96f}});
  EXPECT_EQ(renderer.materials[0]->queue, 3051);
  EXPECT_EQ(renderer.materials[1]->tiling.offset.x, 0.2f);
  look.Update({.opacity = 0.005f});
  EXPECT_FALSE(renderer.IsEnabled());
  // A tint alone needs no separate material, so the first slot returns to the shared one. `skin`
  // itself must be unchanged, or everything else that uses it would change too.
  look.Update({.color = {1, 0, 0, 1}, .darkness = 0.5f});
  EXPECT_TRUE(renderer.IsEnabled());
  EXPECT_EQ(renderer.materials[0], skin);
  EXPECT_EQ(std::tuple(skin->queue, skin->tiling.offset.x), std::tuple(2000, 0));
}

TEST_F(FurnishingTest, TransitionsHaveADurationAndFrequentSoundsGetQuieter) {
  // A spawned scene object takes its duration from the template, here 5, even if there is a clip.
  // Without one, this looping clip gives 4, and a transition with neither gets 1.
  PlacementAnimationDefinition transition{.name = "DustPuffSmall", .TemplateAnimationDuration = 5};
  EXPECT_EQ(transition.DisplayName(), "Dust Puff Small");
  EXPECT_EQ(transition.Duration(), 1);
  transition.CurrentKeyframeClip = "museum/placements/sway";
  EXPECT_EQ(std::pair(transition.Duration(), transition.Looping()), std::pair(4.f, true));
  transition.SpawnSceneObject = true;
  EXPECT_EQ(transition.Duration(), 5);

  Transitions::SoundVolumeLimiter sounds;
  // Full volume returns at 2.0, one second after the first loud sound, although a faint one was
  // played at 1.7.
  for (const auto& [time, volume] : {std::pair(1.0, 1.0), {1.1, 0.13}, {1.7, 0.06}, {2.0, 1.0}})
    EXPECT_NEAR(sounds.VolumeOfNextSound(time), volume, 1e-5);
  double now = 10;
  // `last` starts above the full volume of 1, so the first sound passes; after that, each must be
  // quieter than the one before.
  for (float last = 2; now < 13; now += 0.05) {
    const float volume = sounds.VolumeOfNextSound(now);
    EXPECT_LT(volume, std::exchange(last, volume)) << now;
  }
  EXPECT_EQ(sounds.VolumeOfNextSound(now + 1), 1) << "full volume again when the other sounds have ended";
}

}  // namespace
}  // namespace Vantorel::Museum
