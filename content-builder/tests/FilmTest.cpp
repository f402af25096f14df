/*
 * Paints single frames of tiny storyboards and compares a few pixels with colours worked out by
 * hand. Plain squares stand in for the drawings, so that position, scale, style and fading can be
 * read from one pixel.
 */
#include <gtest/gtest.h>

#include "films/FilmPainter.h"

using namespace ContentBuilder;

namespace {

// Returns the frame that a film shows at the given time. Each drawing in the film is a square of 10 by 10
// pixels, which is red, or blue if the layer has a style.
Picture PaintFrame(const char* storyboard, double seconds) {
  const auto square = [](const FilmLayer& layer) {
    Picture picture({10, 10});
    for (int i = 0; i < 100; ++i)
      picture.At(i % 10, i / 10) = layer.style.empty() ? Pixel{255, 0, 0, 255} : Pixel{0, 0, 255, 255};
    return picture;
  };
  return FilmPainter(Json::parse(storyboard).get<Storyboard>(), square).PaintFrame(seconds);
}

}  // namespace

TEST(Film, LayersMoveWithTheirShotAndShotsFadeIntoEachOther) {
  constexpr char storyboard[] = R"({"size": [100, 100], "shots": [
      {"seconds": 2, "y": 20, "layers": [{"drawing": "square", "x": [[0, 0], [1, 40]], "steady": true}]},
      {"seconds": 2, "fade": 1, "drawing": "square", "style": "blue", "scale": 2}]})";
  // Halfway through a fade from or to black, 255 becomes 127.
  constexpr Pixel red{255, 0, 0, 255}, darkRed{127, 0, 0, 255}, blue{0, 0, 255, 255}, black{0, 0, 0, 255};
  struct ExpectedPixel {
    double seconds;
    Point position;
    Pixel colour;
  };
  // The first square is centred at (50, 70), as y is 20. After 0.25 of a second it has moved by 10
  // and covers x from 55 to 64, so 64 is red and 50 is black again. At 2.5 it has arrived at 90
  // and is half faded.
  for (const auto& [seconds, position, colour] : {ExpectedPixel{0, {50, 70}, red},
                                                  {0.25, {64, 70}, red},
                                                  {0.25, {50, 70}, black},
                                                  {2.5, {90, 70}, darkRed},
                                                  {3.5, {50, 50}, blue}})
    EXPECT_EQ(PaintFrame(storyboard, seconds).At(position.x, position.y), colour) << seconds;
}

TEST(Film, MistakesInAStoryboardAreErrors) {
  constexpr char misspeltSetting[] = R"({"shots": [{"layers": [{"opcity": 1}]}]})";
  // The time 2 comes before the time 1. Reading the storyboard must already fail, before a frame
  // is painted.
  constexpr char timesInWrongOrder[] = R"({"shots": [{"x": [[2, 0], [1, 5]]}]})";
  for (const char* storyboard : {misspeltSetting, timesInWrongOrder})
    EXPECT_THROW(Json::parse(storyboard).get<Storyboard>(), std::runtime_error) << storyboard;
}
