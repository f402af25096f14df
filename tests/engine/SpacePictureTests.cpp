/*
 * Draws small scenes with the real renderer and checks the pixels. Show turns material and place
 * texts into a template and copies it into the scene, TakePicture renders the scene, and Quarters
 * shortens the picture to four letters that a test can compare. The fixture collects the engine's
 * reports and expects none at the end, so a test that provokes a report must take it out of the
 * list itself.
 */
#include "engine/Components.h"
#include "engine/application/Application.h"
#include "engine/canvas/effects/Capture.h"
#include "engine/render/Renderer.h"
#include "engine/space/Light.h"
#include "engine/space/MeshRenderer.h"
#include "engine/space/Snapshot.h"
#include "support/LeaksIgnored.h"
#include "support/TestWorld.h"

using namespace Engine;

namespace {

using Rgb = std::array<int, 3>;

// Makes a texture from letters, one for each pixel, row by row from the top: r, g, b, w (white) or k (black).
std::shared_ptr<Texture> TextureOf(int width, std::string_view letters) {
  // The height follows from the number of letters: "rgbw" with a width of 2 gives 2 by 2 pixels.
  Picture picture(width, static_cast<int>(letters.size()) / width);
  for (size_t i = 0; i < picture.pixels.size(); ++i) {
    const char letter = letters[i / 4];
    // Each pixel has four bytes, and the fourth, alpha, is always 255. The letter g matches only
    // at index 1 and gives 0, 255, 0, 255, while k matches nowhere and gives black.
    picture.pixels[i] = i % 4 == 3 || letter == 'w' || letter == "rgb"[i % 4] ? 255 : 0;
  }
  return std::make_shared<Texture>(std::move(picture));
}

// Rows count from the top, and alpha is left out.
Rgb PixelOf(const Picture& picture, int x, int y) {
  const uint8_t* at = &picture.pixels[(static_cast<size_t>(y) * picture.width + x) * 4];
  return {at[0], at[1], at[2]};
}

// Returns the colours in the middle of the picture's four quarters as letters: r, g, b, w, k, or ? for any
// other colour.
std::string Quarters(const Picture& picture) {
  const std::map<Rgb, char> names{
      {{8, 0, 0}, 'r'}, {{0, 8, 0}, 'g'}, {{0, 0, 8}, 'b'}, {{8, 8, 8}, 'w'}, {{0, 0, 0}, 'k'}};
  std::string letters;
  for (int i = 0; i < 4; ++i) {
    // The factors are 1 and 3, so a picture of 64 by 64 is read at 16 and 48. For i = 1 that is x
    // 48, y 16, the upper right quarter.
    Rgb rgb = PixelOf(picture, picture.width * (1 + i % 2 * 2) / 4, picture.height * (1 + i / 2 * 2) / 4);
    // Rounds the channel so that small differences between drivers do not matter: 0 to 11 become
    // 0, 236 to 255 become 8, and anything between matches no name.
    for (int& channel : rgb) channel = (channel + 20) / 32;
    letters += names.contains(rgb) ? names.at(rgb) : '?';
  }
  return letters;
}

// Opens a small invisible window. A square with sides of one unit fills it exactly.
struct SpacePictureTest : testing::Test {
  SpacePictureTest() {
    UseRealGameContent();
    RegisterEngineComponents();
    camera.size = 0.5f;
  }
  ~SpacePictureTest() override {
    // The sink holds a pointer to this fixture, so it must be replaced before the fixture is gone.
    SetReportSink(previousSink);
    EXPECT_EQ(reports, Notes{});
  }

  // Material and place are lists of JSON members without their braces, which are added here. An
  // empty text therefore means default values.
  MeshRenderer& Show(const std::string& material, const std::string& place = "",
                     const char* mesh = "square") {
    const auto text = fmt::format(
        R"({{"place": {{{}}}, "components": [{{"type": "MeshRenderer", "mesh": "{}", "materials": [{{{}}}]}}]}})",
        place, mesh, material);
    return Template::FromText(text, "test")->Copy<MeshRenderer>(scene);
  }
  std::string Screen() { return Quarters(application.TakePicture()); }

  // The order of these members matters. The driver guard is made before the application and
  // outlives it, the scene and camera refer into the application, and the list must exist before
  // the sink can write to it.
  LeaksIgnored driver;
  Application application{{.width = 64, .height = 64, .offscreen = true, .fixedStep = 0.1}};
  Node& scene = application.GetWorld().Scene();
  Camera& camera = scene.AddChild<SpaceNode>("Camera").Add<Camera>();
  Notes reports;
  ReportSink previousSink =
      SetReportSink([this](Severity, const std::string& line) { reports.push_back(line); });
};

}  // namespace

TEST_F(SpacePictureTest, TexturesAreUprightRepeatedAndClippedToTheirFrame) {
  MeshRenderer& square = Show(R"("blend": "Alpha")");
  MeshMaterial& material = *square.GetMaterial();
  material.texture = TextureOf(2, "rgbw");
  EXPECT_EQ(Screen(), "rgbw");
  // Half a width of offset swaps the two columns, because the texture repeats. With clipping, the
  // part beyond the frame stays empty and the black background shows on the right.
  material.tiling.offset = {0.5f, 0};
  EXPECT_EQ(Screen(), "grwb");
  material.clipsToFrame = true;
  EXPECT_EQ(Screen(), "gkwk");

  material.tiling = {};
  // The assignment inside the braces gives the new texture to the material as well as to the
  // frame. The frame takes the 2 by 2 pixels from x 2, y 0, which are "rg" above "bw".
  square.frame = AtlasFrame::Of({"", material.texture = TextureOf(4, "wwrgwwbwkkkkkkkk"), {2, 0, 2, 2}});
  EXPECT_EQ(Screen(), "rgbw");
  // The content rectangle leaves the lower half of the square empty.
  square.frame.content = {0, 0.5f, 1, 0.5f};
  EXPECT_EQ(Screen(), "rgkk");
  // A negative scale mirrors the picture but must not turn the square's front away. Only the real
  // half turn below shows its back, which is not drawn.
  square.Self().SetLocalScale({-1, 1, 1});
  EXPECT_EQ(Screen(), "grkk");
  square.Self().SetLocalRotation(FromYaw(180));
  EXPECT_EQ(Screen(), "kkkk");
}

TEST_F(SpacePictureTest, MeshesInOneDrawCallShowTheirOwnPictures) {
  const std::pair<const char*, size_t> cases[] = {{"Opaque", 12}, {"Alpha", 3}};
  for (const auto& [blend, calls] : cases) {
    // Puts three layers of four squares in front of each other, each square nearer than the last.
    // The front layer has i = 8 to 11, whose letters are at (i + i / 4) % 4 = 2, 3, 0, 1, which
    // gives "bwrg".
    for (int i = 0; i < 12; ++i) {
      const auto place = fmt::format(R"("position": [{}, {}, {}], "scale": 0.5)", i % 2 * 0.5 - 0.25,
                                     i % 4 < 2 ? 0.25 : -0.25, -i);
      Show(fmt::format(R"("blend": "{}")", blend), place).GetMaterial()->texture =
          TextureOf(1, std::string_view("rgbw").substr((i + i / 4) % 4, 1));
    }
    EXPECT_EQ(Screen(), "bwrg") << blend;
    // Twelve opaque squares take a call each. The blended ones share calls although each has a
    // texture of its own: 12 squares in 3 calls.
    EXPECT_EQ(application.GetRenderer().DrawCallCount(), calls);
    while (scene.Children().back() != &camera.Self()) scene.Children().back()->Destroy();
  }
}

TEST_F(SpacePictureTest, MaterialsBlendWithTheirBackground) {
  camera.background = {0.4f, 0.4f, 0.4f, 1};
  auto& light = scene.AddChild<SpaceNode>("Sun").Add<Light>();
  // At 60 degrees to the front face the light counts half, so 0.8 adds 0.4. With the ambient red
  // of 0.2, the lit white cube shows 0.6 red, or 153, and 0.4 green and blue, or 102.
  light.Self().SetLocalRotation(FromYaw(60));
  light.ambient = {0.2f, 0, 0, 1};
  light.intensity = 0.8f;
  // The background is 102 and the alpha about 0.5. Alpha gives 255 / 2 + 102 / 2, about 179, in
  // red and 51 elsewhere; Additive keeps the whole background, 128 + 102 = 230. A two-sided cube
  // that ignores depth blends its back and its front, so red gets 179 / 2 + 128, about 217. With a
  // depth prepass only the nearest face blends, and the result is 179 again.
  const std::pair<std::string, Rgb> cases[] = {
      {R"("color": "#ff000080")", {255, 0, 0}},
      {R"("color": "#ff000080", "blend": "Alpha")", {179, 51, 51}},
      {R"("color": "#ff000080", "blend": "Additive")", {230, 102, 102}},
      {R"("color": "#ff000080", "blend": "Multiply", "darkness": 1)", {102, 51, 51}},
      {R"("color": "#ff000080", "blend": "Alpha", "twoSided": true, "depth": "Ignore")", {217, 25, 25}},
      {R"("color": "#ff000080", "blend": "Alpha", "twoSided": true, "depth": "Prepass")", {179, 51, 51}},
      {R"("lit": true)", {153, 102, 102}},
      {R"("darkness": 1)", {77, 87, 148}},
  };
  for (const auto& [material, wanted] : cases) {
    MeshRenderer& cube = Show(material, "", "cube");
    // Both ways of computing the light must give the same colour on a flat face.
    for (const auto mode : {Light::Mode::Automatic, Light::Mode::PerVertex}) {
      light.mode = mode;
      EXPECT_THAT(PixelOf(application.TakePicture(), 20, 32),
                  testing::Pointwise(testing::DoubleNear(2), wanted))
          << material;
    }
    cube.Self().Destroy();
  }
}

TEST_F(SpacePictureTest, LampsLightOnlyNearbySoftMaterials) {
  // The square is at z 0 and the camera sees its side towards negative z. With a reach of 2, the
  // first two lamps are near enough, but the second one shines on the back.
  constexpr Vec3 kAtOurSide{0, 0, -1}, kBehind{0, 0, 1}, kFarAway{0, 0, -4};
  const auto seenIn = [&](const char* material, Vec3 lamp) {
    auto& square = Show(material);
    auto& light = scene.AddChild<SpaceNode>("Lamp").Add<Lamp>();
    light.reach = 2;
    light.Self().SetWorldPosition(lamp);
    const int red = PixelOf(application.TakePicture(), 32, 32)[0];
    // The lamp and the square must go before the next measurement, or they would add to it.
    light.Self().Destroy();
    square.Self().Destroy();
    return red;
  };
  const char *const soft = R"("lit": true, "soft": true, "darkness": 1)", *const hard = R"("darkness": 1)";
  const int dark = seenIn(soft, kFarAway);
  EXPECT_LT(dark, seenIn(R"("lit": true, "soft": true)", kFarAway) / 2)
      << "characters must get darker at night, too";
  EXPECT_GT(seenIn(soft, kAtOurSide), dark + 60);
  EXPECT_LT(seenIn(soft, kBehind), dark + 20);
  EXPECT_EQ(seenIn(hard, kAtOurSide), seenIn(hard, kFarAway));
}

TEST_F(SpacePictureTest, ATorchLightsDarkObjectsAndCharactersCastShadows) {
  Show(R"("color": "#ff0000", "darkness": 1)");
  Show(R"("color": "#ff0000", "lit": true, "soft": true, "darkness": 1)",
       R"("position": [0, -0.25, -0.1], "scale": [1, 0.5, 1])");
  // The small square covers the lower half of the large one, so y 20 shows the large square and y
  // 44 the small one.
  const auto redAt = [&](int x, int y) { return PixelOf(application.TakePicture(), x, y)[0]; };
  const int thing = redAt(32, 20), person = redAt(32, 44);
  auto& torch = scene.AddChild<SpaceNode>("Torch").Add<Torch>();
  torch.Self().SetWorldPosition({0, 0, -2});
  torch.spread = 0.2f;
  EXPECT_GT(redAt(32, 20), thing + 100);
  EXPECT_GT(redAt(32, 44), person + 50);
  // The pixel at x 2 is almost half a unit from the middle of the beam, which is too far out for
  // this spread.
  EXPECT_EQ(redAt(2, 20), thing);
  // The foot is halfway between the torch and the squares. What it blocks falls back to exactly
  // the value measured without a torch.
  torch.foot = {0, -0.5f, -1};
  torch.girth = 0.2f;
  EXPECT_EQ(redAt(32, 20), thing);
  torch.Self().SetWorldRotation(FromYaw(180));
  EXPECT_EQ(redAt(32, 44), person);
}

TEST_F(SpacePictureTest, TheSweepSelectsBetweenTwoTextures) {
  // This square draws no colour. It only writes 6 into the stencil of the right half, and its
  // queue must come before those of the other two, which test that value.
  Show(
      R"("drawsColor": false, "depth": "Ignore", "queue": 1999, "stencil": {"reference": 6, "writes": true})",
      R"("position": [0.5, 0, -1])");
  Show(R"("color": "#ff0000", "stencil": {"reference": 6, "comparison": "Equal"})");
  MeshMaterial& wall =
      *Show(R"("shader": "two-textures", "stencil": {"reference": 6, "comparison": "NotEqual"})")
           .GetMaterial();
  wall.texture = TextureOf(1, "k");
  wall.secondTexture = TextureOf(1, "b");
  // The red square fills the right half, so only the left letters change: the first texture at 1,
  // the second at 0, and at 0.5 the second above the first.
  for (const auto& [sweep, wanted] : {std::pair(1.f, "krkr"), {0.5f, "brkr"}, {0.f, "brbr"}}) {
    wall.sweep = sweep;
    EXPECT_EQ(Screen(), wanted);
  }
}

TEST_F(SpacePictureTest, CapturesAndSnapshotsShowTheWorld) {
  Show("").GetMaterial()->texture = TextureOf(2, "rgbw");
  // The small black square lies in front of the white quarter. Its slanted edges are needed for
  // the check of smooth edges below.
  Show(R"("color": "#000000")", R"("position": [0.25, -0.25, -1], "scale": 0.25, "rotation": [0, 0, 20])");
  // Captures read what has been drawn, so a frame must come first.
  application.Frame();
  const Renderer& renderer = application.GetRenderer();
  EXPECT_EQ(Quarters(renderer.ReadTexture(*Snapshot(camera, 128, 128, true))), "rgbk");
  EXPECT_EQ(Quarters(renderer.ReadTexture(*CaptureBackground({0, 0, 64, 64}, 1))).substr(3), "k");
  // The capture at 32, 32 shows the green quarter at the upper right, so its y counts upwards,
  // unlike the rows of a picture.
  const Rgb topRight = PixelOf(renderer.ReadTexture(*CaptureBackground({32, 32, 32, 32}, 1)), 16, 16);
  EXPECT_GT(topRight[1], topRight[0] + topRight[2] + 100);

  // Without its texture the large square is white. Only black and white are left, so a grey
  // channel can come only from smoothed edges.
  scene.GetInChildren<MeshRenderer>()->GetMaterial()->texture = nullptr;
  for (const bool smooth : {false, true}) {
    camera.smoothEdges = smooth;
    const auto isGrey = [](uint8_t channel) { return channel > 0 && channel < 255; };
    EXPECT_EQ(std::ranges::any_of(application.TakePicture().pixels, isGrey), smooth);
    EXPECT_EQ(Screen(), "wwwk");
  }
}

TEST_F(SpacePictureTest, ABrokenShaderIsReportedOnceAndOtherMeshesAreDrawn) {
  Show(R"("color": "#00ff00")");
  Show(R"("shader": "vertex")", R"("position": [0, 0, -1])");
  EXPECT_EQ(Screen(), "gggg");
  // Draws once more to show that the report is not repeated.
  Screen();
  // Empties the list too, so that the fixture's final check finds nothing.
  EXPECT_THAT(std::exchange(reports, {}), testing::ElementsAre(testing::HasSubstr("space/vertex")));
}
