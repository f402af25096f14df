/*
 * Paints portraits from the authored drawings and checks the resulting pixels. One test compares
 * the PNG bytes of the portraits with each other, the other paints the movable eyes and mouths of
 * two characters and counts the visible pixels. Both read the real drawings instead of samples, so
 * a new drawing is checked without a change here.
 */
#include <gtest/gtest.h>

#include <map>
#include <set>

#include "BuildQueue.h"
#include "pictures/Portraits.h"

using namespace ContentBuilder;

namespace {

struct VisiblePixels {
  int all = 0, atBorderOfPicture = 0;
};

// A pixel counts as visible unless its alpha is 0, so even a faint edge that touches the border is
// noticed.
VisiblePixels CountVisiblePixels(const Picture& picture) {
  const auto [width, height] = picture.GetSize();
  VisiblePixels count;
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      if (picture.At(x, y).alpha == 0) continue;
      ++count.all;
      const bool isAtBorder = x == 0 || y == 0 || x == width - 1 || y == height - 1;
      if (isAtBorder) ++count.atBorderOfPicture;
    }
  }
  return count;
}

// The drawings are found through the path of the configuration: for "content/a/b.json", two steps
// up give "content".
SvgByPortraitName ReadAllPortraitDrawings() {
  const std::filesystem::path configurationFile = AUTHORED_CONFIGURATION;
  const std::filesystem::path content = configurationFile.parent_path().parent_path();
  return ReadPortraitDrawings(content);
}

}  // namespace

// Saves the portraits if the environment variable QUORVANE_PICTURES names a folder.
TEST(Busts, EachCharacterHasADifferentPortraitForEachMood) {
  const auto drawings = ReadAllPortraitDrawings();
  // If no drawings were found, the loop below would check nothing and pass.
  EXPECT_TRUE(drawings.contains("best-friend-thinking") && drawings.contains("cat-happy"));
  std::set<std::string> differentPngs;
  for (const auto& [name, drawing] : drawings) {
    const Picture portrait = PaintPortrait(drawing);
    EXPECT_EQ(portrait.GetSize(), (Size{512, 640})) << name;
    const std::string png = portrait.ToPng();
    const bool differsFromOthers = differentPngs.insert(png).second;
    EXPECT_TRUE(differsFromOthers) << name;
    if (const char* folder = std::getenv("QUORVANE_PICTURES"))
      WriteFile(std::filesystem::path(folder) / (name + ".png"), png);
  }
}

TEST(Busts, PortraitsHaveMovingEyesAndMouths) {
  for (const auto& [name, drawing] : ReadAllPortraitDrawings()) {
    // The people share most drawings of moods, so one person and the cat are enough.
    if (!name.starts_with("best-friend") && !name.starts_with("cat")) continue;
    const Picture portrait = PaintPortrait(drawing);
    const auto hasMood = [&name = name](const char* mood) { return name.find(mood) != name.npos; };
    // Surprised characters keep their eyes wide open. In the two portraits named here, the eyes are closed.
    const bool canBlink = !hasMood("-surprised") && name != "cat-happy" && name != "best-friend-happy2";
    const bool isMouthOpen = hasMood("-happy") || hasMood("-surprised") || hasMood("-worried");
    for (const FacePart& part : kFaceParts) {
      const std::string partName = part.name;
      const bool isClosedMouth = partName == "rest", areClosedEyes = partName == "lids";
      // Lids are needed if the character can blink. The part "rest" closes a mouth that is drawn
      // open, so it must stay empty for the other moods, while the remaining mouth parts are
      // always needed. For "cat-happy", the lids must be empty but "rest" must not.
      const bool isPartNeeded = areClosedEyes ? canBlink : !isClosedMouth || isMouthOpen;
      const VisiblePixels pixels = CountVisiblePixels(PaintFacePart(part, drawing, portrait));
      EXPECT_EQ(pixels.all > 0, isPartNeeded) << name << " " << partName;
      EXPECT_EQ(pixels.atBorderOfPicture, 0) << name << ": the picture cuts off the " << partName;
    }
  }
}
