#include <gtest/gtest.h>

#include <set>

#include "Workshop.h"
#include "pictures/Busts.h"

using namespace ContentBuilder;

// The pictures stay in the folder that QUORVANE_PICTURES names.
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
