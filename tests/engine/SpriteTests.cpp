#include "engine/render/Sprite.h"

#include "engine/files/Content.h"
#include "engine/files/Files.h"
#include "support/Stage.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

std::filesystem::path MakePicture(int width) {
  const auto file = DataFolder() / "picture.png";
  EXPECT_TRUE(WriteFile(file, EncodePng(Picture(width, 2))));
  return file;
}

}  // namespace

TEST(SpriteTest, ThePlayersPicturesLoadInTheBackgroundAndAreNeverStale) {
  Stage stage;
  const auto load = [&](const std::filesystem::path& file) {
    const auto loading = LoadTextureAsync(file);
    EXPECT_EQ(loading, LoadTextureAsync(file));  // whoever asks meanwhile shares it
    EXPECT_TRUE(stage.StepUntil([&] { return !loading->Waiting(); }));
    return loading->Result();
  };
  const auto first = load(MakePicture(3)), second = load(MakePicture(5));
  EXPECT_EQ(first->Width(), 3);
  EXPECT_EQ(second->Width(), 5);
  EXPECT_EQ(LoadSprite(MakePicture(7))->Size(), Vec2(7, 2));

  const auto damaged = DataFolder() / "damaged.png";
  ASSERT_TRUE(WriteFile(damaged, "<html>Not found</html>"));
  EXPECT_EQ(load(damaged), nullptr);
  EXPECT_THAT(stage.reports, ElementsAre(HasSubstr("neither a PNG nor a JPEG")));
}

TEST(SpriteTest, APictureNeededBeforeItsPreloadingEndsIsKeptOnce) {
  Stage stage;
  AddContentFolder(DataFolder());
  const std::string file = "atlases/early-0.png";
  ASSERT_TRUE(WriteFile(DataFolder() / file, EncodePng(Picture(8, 2))));
  const auto loading = LoadTextureAsync(file);
  const auto texture = LoadTexture(file);
  EXPECT_TRUE(stage.StepUntil([&] { return !loading->Waiting(); }));
  EXPECT_EQ(LoadTexture(file), texture);
}
