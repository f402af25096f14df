/*
 * Checks how rectangles are packed on pages and how pixels are copied around the edges of a
 * picture. The packing tests look at the returned positions alone, first for overlaps and then for
 * wasted space. The picture tests use a few pixels, so that each result can be worked out by hand.
 */
#include <gtest/gtest.h>

#include <random>

#include "pictures/Packing.h"
#include "pictures/Picture.h"

using namespace ContentBuilder;

TEST(Packing, KeepsRectanglesApartAndOnTheirPages) {
  constexpr int pageSize = 256;
  // The fixed seed and the plain remainder give the same sizes on every platform, which the
  // standard's distributions don't promise.
  std::mt19937 random(1);
  // The extremes: one rectangle fills a page alone, and two strips are as long as a page.
  std::vector<Size> sizes{{pageSize, pageSize}, {pageSize, 1}, {1, pageSize}};
  for (int i = 0; i < 200; ++i) {
    sizes.push_back({1 + static_cast<int>(random() % 70), 1 + static_cast<int>(random() % 70)});
  }

  const std::vector<PositionOnPage> placements = Pack(sizes, pageSize);

  constexpr int free = -1;
  // For each pixel of each page, the index of the rectangle that covers it, or `free`.
  std::vector<std::vector<int>> pages;
  for (size_t i = 0; i < sizes.size(); ++i) {
    const auto [page, at] = placements[i];
    ASSERT_TRUE(at.x >= 0 && at.x + sizes[i].width <= pageSize && at.y >= 0 &&
                at.y + sizes[i].height <= pageSize);
    // Pages are added when a rectangle first names them, so the order of the page numbers doesn't
    // matter.
    if (pages.size() <= static_cast<size_t>(page))
      pages.resize(page + 1, std::vector<int>(pageSize * pageSize, free));
    for (int y = at.y; y < at.y + sizes[i].height; ++y) {
      for (int x = at.x; x < at.x + sizes[i].width; ++x) {
        int& rectangleAtPixel = pages[page][y * pageSize + x];
        ASSERT_EQ(rectangleAtPixel, free) << "rectangles " << i << " and " << rectangleAtPixel << " overlap";
        rectangleAtPixel = static_cast<int>(i);
      }
    }
  }
  EXPECT_LE(pages.size(), 7u) << "wastes pages";
  EXPECT_THROW(Pack({{pageSize + 1, 1}}, pageSize), std::runtime_error);
}

TEST(Packing, UsesSmallerPageIfItLeavesLessEmptySpace) {
  constexpr int side = 100, largestPageSize = 350;
  const std::vector<Size> fourSquares(4, {side, side});
  int usedWidth = 0, usedHeight = 0;
  for (const auto& [page, at] : PackTightly(fourSquares, largestPageSize)) {
    EXPECT_EQ(page, 0);
    usedWidth = std::max(usedWidth, at.x + side);
    usedHeight = std::max(usedHeight, at.y + side);
  }
  // Three squares in a row and one below would need 300 * 200 pixels. Two by two need 200 * 200,
  // without a gap.
  EXPECT_EQ(usedWidth * usedHeight, 4 * side * side);
}

TEST(Picture, PastedPictureIsSurroundedByItsBorderPixels) {
  const Pixel red{255, 0, 0, 255}, blue{0, 0, 255, 255};
  Picture picture({2, 1});
  picture.At(0, 0) = red;
  picture.At(1, 0) = blue;

  Picture atlas({6, 5});
  // With 2 pixels on each side, the picture of 2 by 1 fills the whole atlas of 6 by 5.
  constexpr int edgePixelRepetitions = 2;
  atlas.Paste(picture, {2, 2}, edgePixelRepetitions);

  for (int y = 0; y < 5; ++y) {
    for (int x = 0; x < 6; ++x) {
      const bool isInLeftHalf = x < 3;
      EXPECT_EQ(atlas.At(x, y), isInLeftHalf ? red : blue) << x << ", " << y;
    }
  }
}

TEST(Picture, GivesTransparentPixelsTheColourBesideThem) {
  Picture picture({4, 3});
  picture.At(0, 1) = {200, 100, 50, 255};
  picture.SpreadColoursToTransparentPixels();
  EXPECT_EQ(picture.At(0, 1), (Pixel{200, 100, 50, 255}));
  // The colour must travel to the far corner, while the alpha stays 0.
  EXPECT_EQ(picture.At(3, 2), (Pixel{200, 100, 50, 0}));
}
