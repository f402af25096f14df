#include <gtest/gtest.h>

#include <random>

#include "pictures/Packing.h"
#include "pictures/Picture.h"

using namespace ContentBuilder;

TEST(Packing, KeepsRectanglesApartAndOnTheirPages) {
  constexpr int pageSize = 256;
  std::mt19937 random(1);
  std::vector<Size> sizes{{pageSize, pageSize}, {pageSize, 1}, {1, pageSize}};
  for (int i = 0; i < 200; ++i) {
    sizes.push_back({1 + static_cast<int>(random() % 70), 1 + static_cast<int>(random() % 70)});
  }

  const std::vector<PositionOnPage> placements = Pack(sizes, pageSize);

  std::vector<std::vector<int>> pages;  // for each pixel, the index of the rectangle that covers it
  for (size_t i = 0; i < sizes.size(); ++i) {
    const auto [page, at] = placements[i];
    ASSERT_TRUE(at.x >= 0 && at.x + sizes[i].width <= pageSize && at.y >= 0 &&
                at.y + sizes[i].height <= pageSize);
    if (pages.size() <= static_cast<size_t>(page))
      pages.resize(page + 1, std::vector<int>(pageSize * pageSize, -1));
    for (int y = at.y; y < at.y + sizes[i].height; ++y) {
      for (int x = at.x; x < at.x + sizes[i].width; ++x) {
        int& owner = pages[page][y * pageSize + x];
        ASSERT_EQ(owner, -1) << "rectangles " << i << " and " << owner << " overlap";
        owner = static_cast<int>(i);
      }
    }
  }
  EXPECT_LE(pages.size(), 7u) << "wastes pages";
  EXPECT_THROW(Pack({{pageSize + 1, 1}}, pageSize), std::runtime_error);
}

TEST(Packing, TakesSmallerPagesWhereTheyLeaveFewerGaps) {
  int width = 0, height = 0;
  for (const auto& [page, at] : PackTightly({{100, 100}, {100, 100}, {100, 100}, {100, 100}}, 350)) {
    EXPECT_EQ(page, 0);
    width = std::max(width, at.x + 100);
    height = std::max(height, at.y + 100);
  }
  EXPECT_EQ(width * height, 4 * 100 * 100);
}

TEST(Picture, RepeatsItsEdgesAroundItself) {
  const Pixel red{255, 0, 0, 255}, blue{0, 0, 255, 255};
  Picture picture({2, 1});
  picture.At(0, 0) = red;
  picture.At(1, 0) = blue;

  Picture atlas({6, 5});
  atlas.Paste(picture, {2, 2}, 2);

  for (int y = 0; y < 5; ++y) {
    for (int x = 0; x < 6; ++x) EXPECT_EQ(atlas.At(x, y), x < 3 ? red : blue) << x << ", " << y;
  }
}

TEST(Picture, GivesTransparentPixelsTheColourBesideThem) {
  Picture picture({4, 3});
  picture.At(0, 1) = {200, 100, 50, 255};
  picture.SpreadColoursToTransparentPixels();
  EXPECT_EQ(picture.At(0, 1), (Pixel{200, 100, 50, 255}));
  EXPECT_EQ(picture.At(3, 2), (Pixel{200, 100, 50, 0}));
}
