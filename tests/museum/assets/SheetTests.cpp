/*
 * Tests sprite sheets from their JSON description to the texture on a material, and the
 * registration of sheets, frames and meshes in BundledAssets. SheetTest writes a description and
 * its picture to disk, loads the sheet and takes a material before any texture is loaded, so tests
 * can watch that material change. Textures arrive through routines and background jobs, which is
 * why loads are run to their end before anything is checked. Faulty input is expected to leave a
 * report and spare everything else.
 */
#include "museum/assets/AssetsTest.h"
#include "museum/assets/sheets/BundledAssets.h"
#include "museum/assets/sheets/LowResolution.h"
#include "museum/assets/sheets/UvRotation.h"
#include "support/Disk.h"

using namespace Engine;
using namespace Vantorel::Museum;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

std::string Description(const std::string& image, const Notes& frames = {}) {
  SpritesheetDescription description{.Meta = {.Image = image, .Size = {512, 512}}};
  for (const std::string& name : frames) description.Frames.push_back({name});
  return ToJson(description).dump();
}

struct SheetTest : AssetsTest {
  SheetTest() {
    EXPECT_TRUE(WriteFile(DataFolder() / "hall.ss-json", Description("hall.png")));
    EXPECT_TRUE(WriteFile(picture, MakePng(512, 512)));
    sheet = Spritesheet::Load(DataFolder() / "hall.ss-json");
    material = sheet->GetMaterial({}, "hall", BlendMode::AlphaBlend, 0);
    // Records the width of each new texture, which tells the full picture (512) from its small
    // copy (256).
    sheet->TextureUpdated.Subscribe(*sheet,
                                    [this](const auto& texture) { widths.push_back(texture->Width()); });
  }

  const std::filesystem::path picture = DataFolder() / "hall.png";
  SpritesheetRef sheet;
  MaterialRef material;
  std::vector<int> widths;
};

}  // namespace

TEST(SpritesheetDescription, FramePointsAreMappedToPixelsInTheSheet) {
  const SpritesheetDescription sheet{.Meta = {.Size = {1024, 512}}};
  const SpriteFrame plain{
      .Frame = {0, 0, 512, 128}, .SpriteSourceSize = {0, 0, 512, 128}, .SourceSize = {512, 128}};
  const SpriteFrame turned{.Frame = {256, 128, 64, 32},
                           .Rotated = true,
                           .SpriteSourceSize = {0, 0, 64, 32},
                           .SourceSize = {64, 32}};
  // A trimmed frame covers part of its source picture: 32 of 64 pixels in width from x = 16, and
  // 16 of 64 in height from y = 32.
  const SpriteFrame trimmed{
      .Frame = {256, 128, 32, 16}, .SpriteSourceSize = {16, 32, 32, 16}, .SourceSize = {64, 64}};
  // Mesh points count upwards from the bottom left, pixels downwards from the top left. The turned
  // frame takes up 32 by 64 pixels in the sheet, so moving right on the mesh moves down there,
  // from (256, 128) to (256, 192).
  const std::tuple<SpriteFrame, Vec2, Vec2> cases[] = {{plain, {0, 0}, {0, 128}},
                                                       {plain, {1, 1}, {512, 0}},
                                                       {turned, {0, 0}, {256, 128}},
                                                       {turned, {1, 0}, {256, 192}},
                                                       {turned, {1, 1}, {288, 192}},
                                                       {trimmed, {0.25f, 0.5f}, {256, 128}},
                                                       {trimmed, {0.75f, 0.25f}, {288, 144}}};
  for (const auto& [frame, onMesh, pixel] : cases)
    EXPECT_EQ(sheet.ToAtlasFrame(frame).toAtlas.Apply(onMesh), Vec2(pixel.x / 1024, 1 - pixel.y / 512));
  // Seen from the bottom, the content starts at 64 - 32 - 16 = 16 of 64 pixels, hence y = 0.25.
  EXPECT_EQ(sheet.ToAtlasFrame(trimmed).content, (Rect{0.25f, 0.25f, 0.5f, 0.25f}));
}

TEST(UvRotation, RotatingBackRestoresARotatedPoint) {
  const Vec2 turned = RotateUv(1, 2);
  // A tolerance is needed because the cosine of 90 degrees is not exactly zero in floating point.
  EXPECT_LT(glm::distance(RotationMatrix2d(glm::radians(90.f)).Rotate(turned.x, turned.y), Vec2(1, 2)), 1e-5);
}

TEST(SpritesheetDescription, MayLackOnlyItsLastBrace) {
  // One closing brace is missing here and is supplied by the reader. The last text below lacks two
  // and must be refused.
  EXPECT_EQ(Spritesheet::FromJson(R"({"Meta": {"Size": {"x": 8, "y": 4}}, "Extra": 1)")->Meta.Size.y, 4);
  for (const char* text : {"", "[]", "{}", R"({"Meta": {"Size": {"x": 8, "y": 4})"})
    EXPECT_THROW(Spritesheet::FromJson(text), JsonProblem) << text;
}

TEST(LowResolution, InvisiblePixelsDoNotDarkenTheirNeighbours) {
  Picture picture(512, 4);
  // Eight bytes are two pixels, so opaque red pixels alternate with invisible black ones.
  for (size_t i = 0; i < picture.pixels.size(); i += 8) picture.pixels[i] = picture.pixels[i + 3] = 255;
  const Picture copy = LowResolutionCopy(picture);
  // Colours are weighted by their alpha, so red stays at 254 while alpha is halved. A plain
  // average would also have halved the red to about 127.
  EXPECT_THAT(std::vector(copy.pixels.end() - 4, copy.pixels.end()), ElementsAre(254, 0, 0, 127));
}

TEST_F(SheetTest, MaterialsSwitchBetweenTheFullTextureAndItsSmallCopy) {
  sheet->LoadSheet();
  // Joins the load started just above. The picture is not loaded twice, as `widths` shows at the
  // end.
  RunAndCountSeconds(sheet->LoadSheetC());
  EXPECT_EQ(material->texture->Width(), 512);
  // While a lock is held, UnloadSheet must leave the full texture alone.
  sheet->locks = 1;
  sheet->UnloadSheet();
  EXPECT_TRUE(sheet->IsLoaded());

  const std::weak_ptr<Texture> full = sheet->GetTexture();
  sheet->locks = 0;
  sheet->UnloadSheet();
  // An expired pointer proves that nothing, the materials included, still holds the full texture
  // in memory.
  EXPECT_TRUE(full.expired());
  EXPECT_EQ(material->texture, sheet->GetTexture());
  RunAndCountSeconds(sheet->LoadSheetC());
  EXPECT_THAT(widths, ElementsAre(512, 256, 512));
}

TEST_F(SheetTest, MaterialsArePooledByKeyBlendAndOrder) {
  EXPECT_EQ(sheet->GetMaterial({}, "hall", BlendMode::AlphaBlend, 0), material);
  // A unique material stays outside the pool, even when an equal one is already there.
  EXPECT_NE(sheet->GetUniqueMaterial({}, "hall", BlendMode::AlphaBlend, 0), material);
  const MaterialRef shadow = sheet->GetMaterial({}, "hall", BlendMode::Multiply, -2);
  EXPECT_EQ(std::tie(shadow->name, shadow->blend, shadow->queue),
            std::tuple("Spritesheet-hall-hall.Multiply@-2", Blend::Multiply, 3048));
}

TEST_F(SheetTest, ABrokenPictureIsReplacedByAPlaceholder) {
  ASSERT_TRUE(WriteFile(picture, "junk"));
  RunAndCountSeconds(sheet->LoadSheetC());
  // The second attempt fails as well but must not be reported again.
  RunAndCountSeconds(sheet->LoadSheetC());
  EXPECT_THAT(stage.reports, ElementsAre("Failed to load asset bundle texture for hall\nTimeout: False\n"));
  EXPECT_EQ(sheet->GetTexture(), nullptr);
  // The sheet itself has no texture, yet its materials show a placeholder two pixels wide, which
  // the next successful load replaces.
  EXPECT_EQ(material->texture->Width(), 2);

  ASSERT_TRUE(WriteFile(picture, MakePng(512, 512)));
  RunAndCountSeconds(sheet->LoadSheetC());
  EXPECT_EQ(material->texture->Width(), 512);
}

TEST_F(SheetTest, ATextureThatLoadsTooLateIsDropped) {
  const auto load = stage.world.routines.Start(sheet->LoadSheetC());
  // The clock and the routines are moved by hand, so five seconds pass without a full frame and
  // the load runs into its time limit. The texture finished afterwards must then be thrown away.
  stage.world.clock.Advance(5);
  stage.world.routines.Step();
  EXPECT_FALSE(load.IsRunning());
  WaitForDownloadsAndJobs();
  EXPECT_THAT(stage.reports, ElementsAre(HasSubstr("Timeout: True")));
  EXPECT_FALSE(sheet->IsLoaded());
}

TEST_F(AssetsTest, FramesAreRegisteredByTheirHexadecimalNames) {
  // Folder, extension and surrounding spaces are ignored, so " 1f .png" gives 31. FFFFFFFF wraps
  // to -1 in 32 bits. Names that are not hexadecimal, carry a prefix or sign, or exceed 32 bits
  // are skipped.
  const auto first = Spritesheet::FromJson(
      Description("a", {"x/0000abcd.png", "notes.png", "FFFFFFFF", " 1f .png", "0x20", "100000000", "-2"}));
  // The second sheet "a" is dropped as a whole, so its frame 7 is not registered. From "b" only
  // the frame is refused, as ABCD is 43981 and already belongs to the first sheet.
  BundledAssets::RegisterSpritesheets(std::array{first, Spritesheet::FromJson(Description("a", {"7"})),
                                                 Spritesheet::FromJson(Description("b", {"ABCD.png"}))});
  std::set<int> ids;
  for (const auto& [id, sprite] : BundledAssets::Sprites()) ids.insert(id.number);
  EXPECT_THAT(ids, ElementsAre(-1, 31, 43981));
  EXPECT_EQ(BundledAssets::FindSprite(43981)->sheet, first);
  EXPECT_THAT(stage.reports,
              ElementsAre("Duplicate spritesheet a found", "ABCD | 43981 from b is duplicate"));
}

TEST_F(AssetsTest, ABrokenSheetOrBundleDoesNotAffectOthers) {
  MakeZip(DataFolder() / "pack",
          {{"a.ss-json", "junk"}, {"b.png", ""}, {"rooms/b.ss-json", Description("b")}});
  std::vector<float> shares;
  for (const char* file : {"lost", "pack"}) {
    RunAndCountSeconds(BundledAssets::RegisterSpriteSheetBundle(
        file, AssetBundle::LoadFromFile(DataFolder() / file), [&](float share) { shares.push_back(share); }));
  }
  // The missing bundle reports no progress, while in the pack the broken sheet counts as one of
  // two, giving 0.5 and then 1.
  EXPECT_THAT(shares, ElementsAre(0.5f, 1));
  EXPECT_THAT(stage.reports, ElementsAre(HasSubstr("missing or damaged"), "Failed to load sheet a"));
  // The picture is sought in the folder of its description, not at the root, where another b.png
  // lies.
  EXPECT_EQ(BundledAssets::Spritesheets().at(0)->TextureLocation, "rooms/b.png");
}

TEST_F(AssetsTest, ALaterMeshReplacesAnEarlierOneWithTheSameId) {
  const auto file = DataFolder() / "meshes.json";
  ASSERT_TRUE(WriteFile(file, R"({"Ids": [7], "ModelData": ["{}"]})"));
  // The first and third batches come from the same file but hold separate meshes, so comparing
  // pointers shows which one was kept. The missing file between them adds a report and must not
  // stop the third.
  const std::array batches{LoadMeshBatch(file), LoadMeshBatch("lost.json"), LoadMeshBatch(file)};
  BundledAssets::RegisterMeshes(batches);
  EXPECT_EQ(BundledAssets::FindMesh(7), batches[2]->Contents.at(0).Mesh);
  EXPECT_THAT(stage.reports, ElementsAre(HasSubstr("lost.json")));
}
