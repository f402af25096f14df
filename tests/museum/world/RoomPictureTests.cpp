/*
 * Checks what a player would see by reading the colours of single pixels in rendered pictures. The
 * fixture builds the sample museum, starts loading the second wallpaper and flooring, and waits
 * until nothing is loading. Tests then change designs or darkness, let time pass, and turn points
 * in the world into the names of colours.
 */
#include "museum/world/MuseumRenderingTest.h"

namespace Vantorel::Museum {
namespace {

using namespace Sample;

struct RoomPictureTest : MuseumRenderingTest {
  RoomPictureTest() : MuseumRenderingTest(960, 600) {
    camera.size = 7;
    camera.Self().SetWorldPosition({3, 1, 0.5f});
    CreateMuseum(std::make_shared<RenoJsonContainer>(MakeMuseumContent()), "museum/sample/building");
    CoroutineDirector::StartCoroutine(furnisher->Preload(kWallpaper, 2));
    CoroutineDirector::StartCoroutine(furnisher->Preload(kFlooring, 2));
    WaitUntilAssetsAreLoaded();
  }

  std::string ColorAt(Vec3 place) const {
    const Vec3 pixel = camera.WorldToScreen(place);
    // Screen heights are counted from the bottom and picture rows from the top. In a picture of
    // 960 by 600, the point (100, 450) is in row 150 and starts at byte (150 * 960 + 100) * 4 =
    // 576400. The place must be inside the view.
    const uint8_t* rgb = &picture.pixels[(int(picture.height - pixel.y) * picture.width + int(pixel.x)) * 4];
    // The order of these checks matters. (200, 150, 60) is neither dark, blue nor grey, and 150 is
    // above 130, so it is golden. (160, 90, 50) stays below 104 and is brown.
    if (std::max({rgb[0], rgb[1], rgb[2]}) < 130) return "dark";
    if (rgb[2] > rgb[0] + 40) return "blue";
    if (rgb[0] < rgb[2] + 40) return "grey";
    return rgb[1] > rgb[0] * 0.65 ? "golden" : "brown";
  }
  static Vec3 BallOf(ObjectId object) {
    return RenoDatabase::ObjectDefinition(object)->Position + kUp * 1.25f;
  }
};

TEST_F(RoomPictureTest, FurnitureIsAsDarkAsItsRoom) {
  furnisher->SetPlacement(kSecondExhibit, 1, DesignChange::kAtOnce);
  furnisher->SetPlacement(kPolishedExhibit, 2, DesignChange::kAtOnce);
  furnisher->SetPlacement(kBust, 2, DesignChange::kAtOnce);
  const auto colors = [&] {
    return Notes{
        ColorAt(BallOf(kFirstExhibit)), ColorAt(BallOf(kSecondExhibit)), ColorAt(BallOf(kPolishedExhibit)),
        ColorAt({-3.4f, 0.4f, 3}),      ColorAt(BallOf(kBust)),          ColorAt({11, 0, -3})};
  };
  TakePictureAfter(0.1, "locked");
  EXPECT_THAT(colors(), ElementsAre("grey", "blue", "golden", "brown", "dark", "blue"));

  building->SetRoomDarkness(kHall, 0, 1);
  // The hall takes one second to become light. Just the last two places change, so the others must
  // not depend on its darkness.
  TakePictureAfter(1.1, "lit");
  EXPECT_THAT(colors(), ElementsAre("grey", "blue", "golden", "brown", "golden", "grey"));
}

TEST_F(RoomPictureTest, NewWallpaperAppearsFromTheTop) {
  furnisher->SetPlacement(kWallpaper, 2);
  furnisher->SetPlacement(kFlooring, 2);
  furnisher->SetPlacement(kOtherTiles, 2);
  const auto colors = [&] {
    return Notes{ColorAt({-4, 2.6f, 4.3f}), ColorAt({-4, 1.1f, 4.3f}), ColorAt({-4, 0, -4}),
                 ColorAt({-3, 0, -4}),      ColorAt({3, 0, -4}),       ColorAt({4, 0, -4})};
  };
  // In the middle of the change the wall is new at height 2.6 and still old at 1.1, while the
  // floor is new at x = -3 and still old at 3.
  TakePictureAfter(0.75, "sweep");
  EXPECT_THAT(colors(), ElementsAre("golden", "grey", "golden", "golden", "grey", "grey"));
  TakePictureAfter(2.5, "swept");
  EXPECT_THAT(colors(), Each("golden"));
}

TEST_F(RoomPictureTest, EveryTransitionEndsWithTheNewDesignVisible) {
  const auto objects = {kFirstExhibit,    kSecondExhibit, kPolishedExhibit,
                        kUnveiledExhibit, kRubbish,       kSlidingExhibit};
  for (const ObjectId object : objects) furnisher->SetPlacement(object, 1);
  // These pictures are for looking at. The colours are checked in the last one, 2.7 seconds after
  // the change began.
  for (int moment = 1; moment <= 8; ++moment) TakePictureAfter(0.15, fmt::format("change-{}", moment));
  TakePictureAfter(1.5, "changed");
  Notes colors;
  for (const ObjectId object : objects)
    colors.push_back(ColorAt(BallOf(object) + kRight * (object == kSlidingExhibit ? 3.f : 0)));
  EXPECT_THAT(colors, ElementsAre("blue", "blue", "blue", "blue", "grey", "blue"));
}

}  // namespace
}  // namespace Vantorel::Museum
