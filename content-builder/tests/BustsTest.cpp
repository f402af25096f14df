#include <gtest/gtest.h>

#include <set>

#include "Workshop.h"
#include "pictures/Busts.h"

using namespace ContentBuilder;

// The pictures stay in the folder that QUORVANE_PICTURES names.
TEST(Busts, ABlinkShowsNothingButEyelids) {
  const auto content = std::filesystem::path(AUTHORED_CONFIGURATION).parent_path().parent_path();
  const auto open = DrawBusts(content), shut = DrawBusts(content, true);
  for (const char* name : {"caretaker-sad", "cat-neutral"}) {
    const Picture blink = PaintBlink(open.at(name), shut.at(name));
    const auto [width, height] = blink.GetSize();
    int seen = 0;
    for (int y = 0; y < height; ++y)
      for (int x = 0; x < width; ++x) seen += blink.At(x, y).alpha > 0;
    EXPECT_GT(seen, width * height / 100) << name;
    EXPECT_LT(seen, width * height / 10) << name;
  }
}

TEST(Busts, EachOfTheCastHasADifferentFaceForEveryMood) {
  const auto drawings = DrawBusts(std::filesystem::path(AUTHORED_CONFIGURATION).parent_path().parent_path());
  EXPECT_TRUE(drawings.contains("best-friend-thinking") && drawings.contains("cat-happy"));
  std::set<std::string> seen;
  for (const auto& [name, drawing] : drawings) {
    const Picture bust = PaintBust(drawing);
    EXPECT_EQ(bust.GetSize(), (Size{512, 640})) << name;
    const std::string png = bust.ToPng();
    EXPECT_TRUE(seen.insert(png).second) << name;
    if (const char* folder = std::getenv("QUORVANE_PICTURES"))
      WriteFile(std::filesystem::path(folder) / (name + ".png"), png);
  }
}
