/*
 * Checks the geometry of the 3D part without drawing a picture: rotations, smoothing, meshes, node
 * transforms, clips, the camera, the list of draw calls, particles, rays and triggers. Most
 * expected numbers can be worked out by hand from the positions in the test. Make builds nodes
 * from template text, Show places cubes, and Calls steps the world and turns its draw list into
 * short texts. The SpaceTest fixture fails a test that leaves any report behind.
 */
#include "engine/space/Space.h"

#include "engine/base/Smoothing.h"
#include "engine/motion/ClipMixer.h"
#include "engine/space/MeshRenderer.h"
#include "engine/space/RayCast.h"
#include "engine/space/SpaceCanvas.h"
#include "engine/space/SpaceParticles.h"
#include "support/TestWorld.h"

using namespace Engine;

namespace {

// Accepts a distance of less than 0.001 in all, not for each axis. The listener prints the actual
// position when a check fails.
MATCHER_P3(IsAt, x, y, z, fmt::format("is at ({}, {}, {})", x, y, z)) {
  *result_listener << fmt::format("({}, {}, {})", arg.x, arg.y, arg.z);
  return glm::distance(arg, Vec3(x, y, z)) < 1e-3f;
}

struct SpaceTest : testing::Test {
  ~SpaceTest() override { EXPECT_THAT(stage.reports, testing::IsEmpty()); }

  SpaceNode& Make(const std::string& place, const std::string& components = "") {
    const auto text = fmt::format(R"({{"place": {{{}}}, "components": [{}]}})", place, components);
    return Template::FromText(text, "test")->Copy(stage.world.Scene()).As<SpaceNode>();
  }
  MeshRenderer& Show(const MaterialRef& material, Vec3 position) {
    auto& renderer = Make("").Add<MeshRenderer>();
    renderer.Self().SetLocalPosition(position);
    renderer.mesh = Mesh::Basic("cube");
    renderer.SetMaterial(material);
    return renderer;
  }
  // Returns the draw calls, each as the name of its material and the number of meshes.
  Notes Calls() {
    // The draw list is made anew by a step, so changes to nodes and materials show only after it.
    stage.Step();
    Notes calls;
    for (const auto& call : stage.world.Get<Space>().GetMeshList().Calls()) {
      calls.push_back(
          fmt::format("{}{} {}", call.isPrepass ? "depth of " : "", call.material->name, call.objectCount));
    }
    return calls;
  }

  TestWorld stage;
};

MaterialRef Blending(std::string name, int queue, Blend blend = Blend::Alpha, Depth depth = Depth::Test) {
  return std::make_shared<MeshMaterial>(
      MeshMaterial{.name = std::move(name), .blend = blend, .depth = depth, .queue = queue});
}

}  // namespace

TEST(RotationTest, EulerAnglesRotateAroundZThenXThenY) {
  EXPECT_THAT(FromYaw(90) * kForward, IsAt(1, 0, 0));
  EXPECT_THAT(FromEuler({90, 0, 0}) * kForward, IsAt(0, -1, 0));
  // The turn around z takes right to up, the one around x takes up to forward, and the one around
  // y takes forward back to right. Another order would end elsewhere.
  EXPECT_THAT(FromEuler({90, 90, 90}) * kRight, IsAt(1, 0, 0));
  EXPECT_THAT(ToEuler(LookAlong({1, -1, 1})), IsAt(35.2644, 45, 0));
  // Angles come back from 0 up to 360, so -20 becomes 340 and -100 becomes 260.
  EXPECT_THAT(ToEuler(FromEuler({-20, -100, 30})), IsAt(340, 260, 30));
  // When looking straight up or down, different angles describe the same rotation. So the
  // rotations are compared, not the angles.
  for (const Quat& upright : {FromEuler({90, 10, 40}), FromEuler({-90, 10, 40}), LookAlong(-kUp)}) {
    EXPECT_NEAR(DegreesBetween(FromEuler(ToEuler(upright)), upright), 0, 0.01);
  }
  // From 10 to 300 the short way is 70 degrees backwards, and 30 of them lead to -20, which is
  // 340.
  EXPECT_THAT(ToEuler(RotateTowards(FromYaw(10), FromYaw(300), 30)), IsAt(0, 340, 0));
}

TEST(SmoothingTest, SmoothDampDoesNotDependOnTheFrameRate) {
  for (const int frames : {1, 7, 60}) {
    float value = 0, velocity = 0;
    // The frames always add up to 0.5 seconds. A critically damped spring with a smoothing time of
    // 0.5 then reaches 10 * (1 - 3 * exp(-2)), about 5.94.
    for (int i = 0; i < frames; ++i) value = SmoothDamp(value, 10.f, velocity, 0.5f, 0.5f / frames);
    EXPECT_NEAR(value, 5.94, 0.01);
  }
  Vec3 rush(1000, 0, 0);
  // A step of no time must not divide by zero or move the value. The next step would shoot far
  // past the target at this speed, so it must stop there.
  EXPECT_THAT(SmoothDamp(Vec3(0), kRight, rush, 0.2f, 0), IsAt(0, 0, 0));
  EXPECT_THAT(SmoothDamp(Vec3(0), kRight, rush, 0.2f, 0.1f), IsAt(1, 0, 0));
  EXPECT_THAT(MoveTowards(Vec3(0), Vec3(3, 4, 0), 2.5f), IsAt(1.5, 2, 0));
  EXPECT_EQ(MoveTowards(0.f, -1.f, 2.5f), -1);
}

TEST(MeshTest, BasicShapesFaceOutwardsAndInvalidShapesAreRefused) {
  MeshShape all;
  for (const MeshShape& shape : {MeshShape::Cube(), MeshShape::Ball(), MeshShape::Cylinder()}) {
    all.Append(shape);
    // A negative scale reverses the order of a triangle's corners. Append has to turn it back, or
    // the mirrored copy would face inwards.
    all.Append(shape, MakeTransform({}, kNoRotation, {-2, 1, 1}));
  }
  const auto& indices = all.submeshes[0];
  for (size_t i = 0; i < indices.size(); i += 3) {
    const Vec3 a = all.positions[indices[i]], b = all.positions[indices[i + 1]];
    const Vec3 front = glm::cross(b - a, all.positions[indices[i + 2]] - a);
    // The shapes surround the origin, so a triangle faces outwards if its front points the same
    // way as its corner. The stored normals must agree with that.
    ASSERT_GT(glm::dot(front, a), 0) << i;
    ASSERT_GT(glm::dot(front, all.normals[indices[i]]), 0) << i;
  }

  Mesh mesh(all);
  // Index 2 needs a third position. The refused shape leaves the old one in place, whose width of
  // 2 comes from the stretched copies.
  EXPECT_THROW(mesh.SetShape({.positions = {{}, {}}, .submeshes = {{0, 1, 2}}}), std::invalid_argument);
  EXPECT_THAT(mesh.Bounds().Size(), IsAt(2, 1, 1));
}

TEST_F(SpaceTest, ANodeCanKeepItsPositionUnderANewParent) {
  SpaceNode& table = Make(R"("position": [10, 0, 0], "rotation": [0, 90, 0], "scale": 2)");
  SpaceNode& vase = table.AddChild("Tray").AddChild("Vase");
  vase.SetLocalPosition({0, 1, 1});
  // The offset 0, 1, 1 is doubled to 0, 2, 2, the quarter turn moves the 2 from z to x, and the
  // table adds 10.
  EXPECT_THAT(vase.WorldPosition(), IsAt(12, 2, 0));
  table.SetLocalPosition({20, 0, 0});
  EXPECT_THAT(vase.WorldPosition(), IsAt(22, 2, 0));

  SpaceNode& shelf = Make(R"("position": [0, 5, 0], "rotation": [0, 180, 0], "scale": [1, 4, 8])");
  vase.SetParentKeepingPlace(shelf);
  EXPECT_THAT(vase.WorldPosition(), IsAt(22, 2, 0));
  EXPECT_THAT(vase.Forward(), IsAt(1, 0, 0));
  EXPECT_THAT(vase.WorldScale(), IsAt(2, 2, 2));
  // SetParent keeps the local values instead. Under the shelf these were the offset 22, -3, 0,
  // turned by 180 degrees and divided by the scale 1, 4, 8, which gives -22, -0.75, 0.
  vase.SetParent(stage.world.Scene());
  EXPECT_THAT(vase.WorldPosition(), IsAt(-22, -0.75, 0));
}

TEST_F(SpaceTest, ClipsRotateTheShortWayBetweenKeysAndClips) {
  SpaceNode& node = Make("");
  ClipMixer mixer(node.Add<Component>());
  // From 350 to 30 the short way is 40 degrees, so the middle is 10, not 190.
  mixer.Show(Clip::FromText(R"({"tracks": {"rotation": [[0, [0, 350, 0]], [1, [0, 30, 0]]]}})", ""), 0.5f);
  EXPECT_THAT(ToEuler(node.LocalRotation()), IsAt(0, 10, 0));
  mixer.Play(Clip::FromText(R"({"length": 9, "tracks": {"rotation": [[0, [0, 310, 0]]]}})", ""), {.fade = 1});
  stage.Step();
  // Half of the fade from 10 to 310 covers 30 of the 60 degrees backwards, which gives 340.
  mixer.Step(0.5);
  EXPECT_THAT(ToEuler(node.LocalRotation()), IsAt(0, 340, 0));
}

TEST_F(SpaceTest, TheCameraConvertsBetweenWorldAndScreenPositions) {
  const Camera& camera =
      *Make(R"("position": [-50, 50, -50], "forward": [1, -1, 1])", R"({"type": "Camera", "size": 10})")
           .Get<Camera>();
  // The origin is in the middle of a screen of 1000 by 500. Its depth is its distance from the
  // camera, 50 times the root of 3.
  EXPECT_THAT(camera.WorldToScreen({0, 0, 0}), IsAt(500, 250, 86.6025));
  // A size of 10 is half the visible height, so a unit has 25 pixels. One step along x goes 0.707
  // to the right and 0.408 up as the camera sees it, or 17.678 and 10.206 pixels.
  EXPECT_THAT(Vec3(Vec2(camera.WorldToScreen(kRight)), 0), IsAt(517.678, 260.206, 0));
  const Ray ray = camera.ScreenRay(camera.WorldToScreen({3, 2, -7}));
  // The ray goes down by 2 to reach the ground and moves as far along x and z: 3 + 2 = 5 and -7 +
  // 2 = -5.
  EXPECT_THAT(ray.At(*ray.DistanceTo(Plane())), IsAt(5, 0, -5));
  // The view reaches 20 units to the side. The first box has its centre at 20.5 and its nearest
  // edge at 19.8; the second has its nearest edge at 20.5.
  EXPECT_TRUE(camera.GetFrustum().Touches(Box::Around({14.5f, 0, -14.5f}, Vec3(1))));
  EXPECT_FALSE(camera.GetFrustum().Touches(Box::Around({15, 0, -15}, Vec3(1))));
}

TEST_F(SpaceTest, VisibleMeshesAreSortedAndDrawnInFewCalls) {
  Camera& camera = *Make("", R"({"type": "Camera", "layers": 1})").Get<Camera>();
  const auto stone = std::make_shared<MeshMaterial>(MeshMaterial{.name = "stone"});
  const auto glass = Blending("glass", 3000), smoke = Blending("smoke", 3000, Blend::Additive);
  smoke->lit = true;
  Show(Blending("shadow", 3001, Blend::Multiply), {0, 0, 50});
  Show(glass, {3, 0, 1});
  MeshRenderer& cloud = Show(smoke, {2.2f, 0, 2});
  Show(glass, {2.5f, 0, 3}).darkness = 1;
  Show(glass, {4, 0, 4}).opacity = 0.5f;
  Show(stone, {0, 0, 9});
  Show(stone, {0, 0, 0}).tint = {1, 0, 0, 1};

  // None of the next five is drawn: the first is out of view, the second is on a layer that the
  // camera leaves out, and the others are disabled, destroyed and fully transparent.
  Show(stone, {11, 0, 0});
  Show(stone, {}).Self().layer = 1;
  Show(stone, {}).SetEnabled(false);
  Show(stone, {}).Self().Destroy();
  Show(glass, {}).opacity = 0;
  // Blended meshes go from far to near: glass at z 4 and 3, smoke at 2, glass at 1. The smoke
  // between them splits the glass into two calls. The shadow is farthest away but has a later
  // queue, and tint, darkness and opacity do not split a call.
  EXPECT_EQ(Calls(), (Notes{"stone 2", "glass 2", "smoke 1", "glass 1", "shadow 1"}));
  // The order now follows x, the largest first. The smoke has the smallest x and comes after all
  // the glass.
  camera.sortAxis = kRight;
  EXPECT_EQ(Calls(), (Notes{"stone 2", "glass 3", "smoke 1", "shadow 1"}));
  camera.sortAxis.reset();
  // The smoke no longer overlaps the glass, so the near glass may be drawn before it and join the
  // others.
  cloud.Self().SetLocalPosition({2.2f, 3, 2});  // higher than all other meshes
  EXPECT_EQ(Calls(), (Notes{"stone 2", "glass 3", "smoke 1", "shadow 1"}));
  // Without the difference in lighting, smoke and glass share a call, even with another blend mode
  // and a texture. The call goes by the name of its first material.
  smoke->lit = false;
  smoke->texture = std::make_shared<Texture>(Picture(1, 1));
  EXPECT_EQ(Calls(), (Notes{"stone 2", "glass 4", "shadow 1"}));
  camera.SetEnabled(false);
  EXPECT_EQ(Calls(), Notes{});
}

TEST_F(SpaceTest, MeshesOfAQueueDrawTheirDepthBeforeTheirColours) {
  Make("").Add<Camera>();
  // The lighting keeps arm and leg in separate calls, so that the order of their depth and colour
  // can be seen.
  Show(Blending("arm", 3001, Blend::Alpha, Depth::Prepass), {0, 0, 1}).GetMaterial()->lit = true;
  Show(Blending("leg", 3001, Blend::Alpha, Depth::Prepass), {0, 0, 2});
  Show(Blending("vase", 3000, Blend::Alpha, Depth::Prepass), {});
  // All depths of queue 3001 come before its first colour, so the arm, which is nearer, hides the
  // leg behind it. The vase is finished earlier because its queue is lower.
  EXPECT_EQ(Calls(),
            (Notes{"depth of vase 1", "vase 1", "depth of leg 1", "depth of arm 1", "leg 1", "arm 1"}));
}

TEST_F(SpaceTest, ACanvasInSpaceFollowsTheCameraWithoutDelay) {
  Camera& camera = Make("").Add<Camera>();
  SpaceNode& post = Make(R"("position": [2, 1, 7], "rotation": [0, 60, 0])");
  auto& sign = post.AddChild<RectNode>("Sign");
  auto& canvas = sign.Add<SpaceCanvas>();
  // Packs the screen position and the width into one vector, after a single step. A canvas that
  // lagged a frame behind would still show the old values.
  const auto seen = [&] {
    stage.Step();
    return Vec3(sign.ScreenPosition(), sign.ScreenRect().width);
  };
  // A unit has 50 pixels here, so x 2, y 1 is 100 and 50 from the middle. The width is a full 50
  // although the post is turned. Half the camera size then doubles all three distances.
  EXPECT_THAT(seen(), IsAt(600, 300, 50));
  camera.size = 2.5f;
  EXPECT_THAT(seen(), IsAt(700, 350, 100));
  camera.SetEnabled(false);
  stage.Step();
  EXPECT_FALSE(canvas.IsShown());
}

TEST_F(SpaceTest, ParticlesStartOnTheSurfaceOfTheirSourceMesh) {
  Make("").Add<Camera>();
  auto& sparkles = *Make(R"("position": [1, 0, 0], "rotation": [0, 90, 0])",
                         R"({"type": "MeshRenderer", "mesh": "cube"},
                            {"type": "SpaceParticles", "shape": "Mesh", "source": "", "speed": 0, "rate": 0,
                             "size": 0})")
                        .Get<SpaceParticles>();
  sparkles.Emit(60);
  // The particles are already out and must stay around x 1 when their source moves away.
  sparkles.Self().SetLocalPosition({-3, 0, 0});
  EXPECT_EQ(Calls(), Notes{" 60"});
  Box all{kRight, kRight};
  const auto corners = stage.world.Get<Space>().GetMeshList().Vertices();
  for (size_t i = 0; i < corners.size(); i += 4) {
    // Each particle has four corners, and the middle between two opposite ones is its place. On
    // the surface of a cube with sides of 1, the largest offset from the centre is exactly 0.5.
    const Vec3 place = (corners[i].position + corners[i + 2].position) / 2.f, off = glm::abs(place - kRight);
    EXPECT_NEAR(std::max({off.x, off.y, off.z}), 0.5, 1e-4);
    all = all.Including(place);
  }
  // Shows that the particles spread over the whole cube and not over one face.
  EXPECT_THAT(all.Size(), IsAt(1, 1, 1));
}

TEST_F(SpaceTest, RaysMeetTheShapesOfCollidersOnTheirLayers) {
  const std::string shown = R"({"type": "MeshRenderer", "mesh": "cylinder"}, )";
  Make(R"("position": [0, 0, 10], "rotation": [0, 45, 0], "scale": 2)", shown + R"({"type": "BoxCollider"})");
  Make(R"("position": [0, 0, 5], "scale": [1, 1, 2], "layer": 10)", R"({"type": "SphereCollider"})");
  Make(R"("position": [0, 0, 20], "scale": 4, "layer": 3)", shown + R"({"type": "MeshCollider"})");
  // Neither this trigger nor the box without size below may stop a ray, although both are nearest.
  Make(R"("position": [0, 0, 2])", R"({"type": "BoxCollider", "isTrigger": true})");
  Make(R"("position": [0, 0, 3], "scale": 0)", R"({"type": "BoxCollider"})");
  // The turned box has its edge 1.414 before its centre, at 8.586, and at x 1.2 its side is at
  // 9.786. The sphere takes its largest scale, so its radius is 1 and it is met at 4. A ray that
  // starts inside the box, at z 9, does not hit it and finds only the cylinder at 18. The last ray
  // passes above everything.
  const struct {
    Vec3 from;
    float reach;
    LayerMask layers;
    std::vector<float> distances;
  } cases[] = {
      {{}, 100, kAllLayers, {4, 8.586f, 18}},
      {{}, 10, ~MaskOf(10), {8.586f}},
      {{1.2f, 0, 0}, 100, MaskOf(0) | MaskOf(10), {9.786f}},
      {{0, 0, 9}, 100, kAllLayers, {9}},
      {{0, 2.1f, 0}, 100, kAllLayers, {}},
  };
  for (const auto& [from, reach, layers, distances] : cases) {
    std::vector<float> found;
    // The direction has a length of 3, yet reach and distances count in units. The hits come with
    // the nearest first.
    for (const RayHit& hit : CastRayForAllHits({from, {0, 0, 3}}, reach, layers))
      found.push_back(hit.distance);
    EXPECT_THAT(found, testing::Pointwise(testing::FloatNear(0.001f), distances));
  }
  EXPECT_THAT(CastRay({{1, 9, 21}, -kUp}, 50)->point, IsAt(1, 2, 21));
  // This point is within the cylinder's bounding box but 2.69 from its axis, outside the radius of
  // 2.
  EXPECT_FALSE(CastRay({{1.9f, 9, 21.9f}, -kUp}, 50));
}

TEST_F(SpaceTest, ATriggerReportsCollidersThatEnterAndLeave) {
  auto& zone = *Make(R"("scale": 4)", R"({"type": "BoxCollider", "isTrigger": true})").Get<Collider>();
  Notes notes;
  zone.onEnter.Subscribe(zone, [&](Collider*) { notes.push_back("in"); });
  zone.onExit.Subscribe(zone, [&](Collider* who) { notes.push_back(who ? "out" : "gone"); });
  // Lies inside the zone all the time but does not set off triggers, so it must add no note.
  Make("", R"({"type": "SphereCollider"})");
  SpaceNode& guest = Make("", R"({"type": "SphereCollider", "isTrigger": true, "setsOffTriggers": true})");
  // The zone ends at 2 and the guest has a radius of 0.5. At the corner the gap is 0.57, so it is
  // outside; at 2.4 along one axis the gap is 0.4, so it is inside; at 2.6 it has left.
  for (const Vec3 place : {Vec3(2.4f, 0, 2.4f), Vec3(2.4f, 0, 0), Vec3(0), Vec3(2.6f, 0, 0), Vec3(0)}) {
    guest.SetLocalPosition(place);
    stage.Step();
  }
  for (const bool active : {false, true}) {
    guest.SetActive(active);
    stage.Step();
  }
  // A destroyed guest is reported once, with a null pointer, because there is no collider left to
  // pass on.
  guest.Destroy();
  stage.Step(0.1, 2);
  EXPECT_EQ(notes, (Notes{"in", "out", "in", "out", "in", "gone"}));
}
