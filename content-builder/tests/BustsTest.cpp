#include <gtest/gtest.h>

#include <set>

#include "BuildQueue.h"
#include "pictures/Portraits.h"

using namespace ContentBuilder;

namespace {

struct Found {
  int all = 0, atTheEdge = 0;
};

Found CountVisible(const Picture& picture) {
  const auto [width, height] = picture.GetSize();
  Found found;
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      if (picture.At(x, y).alpha == 0) continue;
      ++found.all;
      if (x == 0 || y == 0 || x == width - 1 || y == height - 1) ++found.atTheEdge;
    }
  }
  return found;
}

}  // namespace

// Saves the portraits if the environment variable QUORVANE_PICTURES names a folder.
TEST(Busts, EachCharacterHasADifferentPortraitForEachMood) {
  const auto drawings =
      ReadPortraitDrawings(std::filesystem::path(AUTHORED_CONFIGURATION).parent_path().parent_path());
  EXPECT_TRUE(drawings.contains("best-friend-thinking") && drawings.contains("cat-happy"));
  std::set<std::string> seen;
  for (const auto& [name, drawing] : drawings) {
    const Picture bust = PaintPortrait(drawing);
    EXPECT_EQ(bust.GetSize(), (Size{512, 640})) << name;
    const std::string png = bust.ToPng();
    EXPECT_TRUE(seen.insert(png).second) << name;
    if (const char* folder = std::getenv("QUORVANE_PICTURES"))
      WriteFile(std::filesystem::path(folder) / (name + ".png"), png);
  }
}

TEST(Busts, PortraitsHaveMovingEyesAndMouths) {
  for (const auto& [name, drawing] :
       ReadPortraitDrawings(std::filesystem::path(AUTHORED_CONFIGURATION).parent_path().parent_path())) {
    // All people use the same drawings of moods, so one person and the cat are enough.
    if (!name.starts_with("best-friend") && !name.starts_with("cat")) continue;
    const Picture bust = PaintPortrait(drawing);
    // In these moods a portrait doesn't blink: the eyes are wide open or already closed.
    const bool isFixed =
        name.find("-surprised") != name.npos || name == "cat-happy" || name == "best-friend-happy2";
    const auto feels = [&name = name](const char* mood) { return name.find(mood) != name.npos; };
    const bool isOpenMouthed = feels("-happy") || feels("-surprised") || feels("-worried");
    for (const FacePart& part : kFaceParts) {
      const Found found = CountVisible(PaintFacePart(part, drawing, bust));
      const bool moves = part.name == std::string("lids")   ? !isFixed
                         : part.name == std::string("rest") ? isOpenMouthed
                                                            : true;
      EXPECT_EQ(found.all > 0, moves) << name << " " << part.name;
      EXPECT_EQ(found.atTheEdge, 0) << name << " has more of its " << part.name << " beside them";
    }
  }
}
