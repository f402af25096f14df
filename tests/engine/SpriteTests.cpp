/*
 * Checks how picture files become textures and sprites, both at once and in the background. The
 * tests write small files into the data folder, request them, and step the world until a
 * background load has finished. Different widths tell the versions of a file apart, and shared
 * pointers show whether two requests got the same texture. The last tests cover parts that do not
 * fit and the decoding of unusual or damaged files.
 */
#include "engine/render/Sprite.h"

#include <turbojpeg.h>

#include "engine/files/Content.h"
#include "engine/files/Files.h"
#include "support/TestWorld.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

std::filesystem::path MakePicture(int width) {
  // Each call overwrites the same file, so only the width tells which version was loaded.
  const auto file = DataFolder() / "picture.png";
  EXPECT_TRUE(WriteFile(file, EncodePng(Picture(width, 2))));
  return file;
}

}  // namespace

TEST(SpriteTest, ChangedPictureFilesAreLoadedAgainInTheBackground) {
  TestWorld stage;
  const auto load = [&](const std::filesystem::path& file) {
    const auto loading = LoadTextureAsync(file);
    EXPECT_EQ(loading, LoadTextureAsync(file));  // a second request during loading shares the first one
    // The result arrives during a step, so the world must run while the test waits.
    EXPECT_TRUE(stage.StepUntil([&] { return !loading->Waiting(); }));
    return loading->Result();
  };
  // The two loads run from left to right, so the first is finished before its file is overwritten.
  // It keeps its width of 3 afterwards.
  const auto first = load(MakePicture(3)), second = load(MakePicture(5));
  EXPECT_EQ(first->Width(), 3);
  EXPECT_EQ(second->Width(), 5);
  EXPECT_EQ(LoadSprite(MakePicture(7))->Size(), Vec2(7, 2));

  const auto damaged = DataFolder() / "damaged.png";
  ASSERT_TRUE(WriteFile(damaged, "<html>Not found</html>"));
  // A failed load still ends, with a null result and a report, so that nobody waits for it
  // forever.
  EXPECT_EQ(load(damaged), nullptr);
  EXPECT_THAT(stage.reports, ElementsAre(HasSubstr("neither a PNG nor a JPEG")));
}

TEST(SpriteTest, APictureNeededBeforeItsPreloadingEndsIsKeptOnce) {
  TestWorld stage;
  AddContentFolder(DataFolder());
  const std::string file = "atlases/early-0.png";
  ASSERT_TRUE(WriteFile(DataFolder() / file, EncodePng(Picture(8, 2))));
  const auto loading = LoadTextureAsync(file);
  // Asks for the texture while the background load may still be running. When that load ends, it
  // must not replace the texture already handed out.
  const auto texture = LoadTexture(file);
  EXPECT_TRUE(stage.StepUntil([&] { return !loading->Waiting(); }));
  EXPECT_EQ(LoadTexture(file), texture);
}

TEST(SpriteTest, PreloadingDecodesATextureThatIsAlreadyInUse) {
  TestWorld stage;
  AddContentFolder(DataFolder());
  const std::string file = "atlases/held-0.png";
  ASSERT_TRUE(WriteFile(DataFolder() / file, EncodePng(Picture(8, 2))));
  const auto texture = LoadTexture(file);
  const auto loading = LoadTextureAsync(file);
  EXPECT_TRUE(stage.StepUntil([&] { return !loading->Waiting(); }));
  EXPECT_EQ(loading->Result(), texture);
  Delete(DataFolder() / file);
  // Update needs the texture's pixels. They must be in memory, because the file has been deleted.
  texture->Update(0, 0, Picture(1, 1));
  EXPECT_THAT(stage.reports, testing::IsEmpty());
}

TEST(SpriteTest, APartThatDoesNotFitIntoItsTextureIsRefused) {
  TestWorld stage;
  Texture texture(Picture(4, 4));
  // Fits exactly: x 2 plus 2 and y 3 plus 1 both reach the edge at 4.
  texture.Update(2, 3, Picture(2, 1));
  EXPECT_THAT(stage.reports, testing::IsEmpty());
  // Starts left of the texture. The next part ends at row 5 of 4. Each refused part gives one
  // report and no exception.
  texture.Update(-1, 0, Picture(2, 1));
  texture.Update(0, 3, Picture(2, 2));
  texture.Update(0, 0, Picture(1, 1, 1));
  EXPECT_THAT(stage.reports, testing::SizeIs(3));
}

TEST(SpriteTest, SixteenBitPicturesAreReadAndTruncatedFilesRejected) {
  // A PNG file with one grey pixel of 16 bits, without information about its gamma.
  const std::vector<uint8_t> grey{
      137, 80, 78, 71,  13, 10, 26,  10,  0,  0,  0, 13, 73, 72, 68, 82, 0,  0,  0,   1,   0,  0,   0,
      1,   16, 0,  0,   0,  0,  106, 238, 71, 22, 0, 0,  0,  11, 73, 68, 65, 84, 120, 156, 99, 104, 104,
      0,   0,  1,  131, 1,  1,  24,  53,  34, 21, 0, 0,  0,  0,  73, 69, 78, 68, 174, 66,  96, 130};
  EXPECT_EQ(DecodePicture(grey).pixels[0], 128);

  const std::vector<uint8_t> flat(64 * 64 * 3, 99);
  const std::unique_ptr<void, decltype(&tjDestroy)> encoder(tjInitCompress(), tjDestroy);
  // The buffer has the largest size the encoder can need, because the flag below forbids it to
  // allocate another one. The vector thus keeps the memory, and size changes from the room
  // available to the bytes written.
  std::vector<uint8_t> jpeg(tjBufSize(64, 64, TJSAMP_444));
  uint8_t* bytes = jpeg.data();
  unsigned long size = jpeg.size();
  tjCompress2(encoder.get(), flat.data(), 64, 0, 64, TJPF_RGB, &bytes, &size, TJSAMP_444, 90,
              TJFLAG_NOREALLOC);
  EXPECT_EQ(DecodePicture({bytes, size}).width, 64);
  // The start of the file is intact, so the size could still be read. The missing end alone must
  // make the decoder refuse it.
  EXPECT_THROW(DecodePicture({bytes, size - 40}), std::runtime_error);
}
