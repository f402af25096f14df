/*
 * Follows the making of hidden object levels from the room script to the ZIP file. Small scripts
 * are built into rooms, which are traced by rays or painted to find places for items, and the
 * resulting levels are checked for fairness. Where the exact picture doesn't matter, a level of
 * plain squares replaces the painted one, and its numbers can be worked out by hand. The fixture
 * supplies four items and a folder for the scripts, and helpers turn exceptions into messages that
 * can be compared.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <unistd.h>
#include <zip.h>

#include "BuildQueue.h"
#include "scenes/FindableItemSelector.h"
#include "scenes/Levels.h"
#include "scenes/Package.h"
#include "scenes/RoomBuilder.h"
#include "scenes/Rules.h"

using namespace ContentBuilder;
namespace fs = std::filesystem;

namespace {

// Returns the message of the exception that the function throws, or "" if it throws none.
std::string ErrorMessageOf(const std::function<void()>& function) {
  try {
    function();
  } catch (const std::exception& problem) {
    return problem.what();
  }
  return "";
}

constexpr Pixel white{255, 255, 255, 255}, black{0, 0, 0, 255}, nearlyBlack{15, 15, 15, 255};

Picture MakeRectangle(Size size, Pixel colour) {
  Picture picture(size);
  for (int i = 0; i < size.width * size.height; ++i) picture.At(i % size.width, i / size.width) = colour;
  return picture;
}

// Returns a picture of a level with 40 white squares. CheckItemsCanBeFound accepts it.
LevelPicture MakeFairLevel() {
  LevelPicture level{"squares", MakeRectangle(levelPictureSize, black), {}};
  for (int i = 0; i < 40; ++i) {
    const int column = i % 10, row = i / 10;
    level.layers.push_back({.name = fmt::format("square {}", i),
                            .at = {300 + column * 100, 200 + row * 100},
                            .picture = MakeRectangle({80, 80}, white),
                            .findable = i < 26});
  }
  return level;
}

// Measures again on each call, so that the visibilities match a level that a test has just
// changed.
void Check(const LevelPicture& level) {
  CheckItemsCanBeFound(level, MeasureVisibilityOfLayers(level));
}

class ScenesTest : public testing::Test {
 protected:
  ScenesTest() {
    WriteFile(folder_ / "things/palette.json", "{}");
    WriteFile(folder_ / "things/shared/none.svg", "<svg></svg>");
    // The rat is "like" the mouse, so a level may contain one of them but not both.
    WriteFile(folder_ / "things.json", R"([
      {"name": "teapot", "de": "a", "es": "b", "fr": "c", "emoji": "🫖", "cm": 40, "pose": "sits"},
      {"name": "rat", "de": "a", "es": "b", "fr": "c", "emoji": "🐀", "cm": 30, "pose": "sits", "like": "mouse"},
      {"name": "mouse", "de": "a", "es": "b", "fr": "c", "emoji": "🐁", "cm": 30, "pose": "sits"},
      {"name": "bell", "de": "a", "es": "b", "fr": "c", "emoji": "🔔", "cm": 30, "pose": "hangs"}])");
  }
  ~ScenesTest() override { fs::remove_all(folder_); }

  // The material "dark" is put before each script, so that tests can use it at once. This moves
  // the script's own lines down by one.
  Room Build(const std::string& script) {
    WriteFile(folder_ / "rooms/test.room", "material dark plain #202020\n" + script);
    return RoomBuilder::Build(folder_, RoomBuilder::LoadRoomScript(folder_, "test"));
  }

  // Returns the content of a JSON file in a ZIP file.
  Json Unzip(const std::string& zipBytes, const char* fileName) {
    WriteFile(folder_ / "scene.zip", zipBytes);
    zip_t* zip = zip_open((folder_ / "scene.zip").c_str(), ZIP_CHECKCONS, nullptr);
    zip_file_t* file = zip ? zip_fopen(zip, fileName, 0) : nullptr;
    if (!file) throw std::runtime_error("can't unzip");
    // Reads up to 100,000 bytes. A longer file would be cut off and fail to parse.
    std::string text(100'000, '\0');
    text.resize(zip_fread(file, text.data(), text.size()));
    zip_fclose(file);
    // Closes the archive without writing anything back.
    zip_discard(zip);
    return Json::parse(text);
  }

  fs::path folder_ = fs::temp_directory_path() / fmt::format("scenes-test-{}", getpid());
};

TEST_F(ScenesTest, PartsOfARoomAreScaledAndTurnedByTheirScript) {
  // Five steps are asked for, but the condition keeps those with i = 0 and 1. Their heights are
  // (0+1)*0.5-1/4 = 0.25 and (1+1)*0.5-1/4 = 0.75. The turn by 90 degrees makes the row run
  // towards negative z, from -3 to -4. The script has no material "oak", so the build also needs
  // "dark" to replace the default.
  const Room room = Build(R"(
part steps count wood=oak
  repeat i count
    if i<2
      box wood i 0 0 1 (i+1)*0.5-1/4 1
steps 0 0 -3 5 turn=90 wood=dark
)");
  const RayTracer rayTracer(room);
  constexpr float nothing = -1;
  const auto heightAt = [&](float z) {
    constexpr float highestPoint = 2;
    // The ray falls from a point above all steps, so the height is 2 minus the distance. A ray
    // that hits nothing gives -1, which can't be mistaken for a height.
    const auto hit = rayTracer.Trace({0, highestPoint, z}, {0, -1, 0});
    return hit ? highestPoint - hit->distance : nothing;
  };
  EXPECT_FLOAT_EQ(heightAt(-3), 0.25f) << "first step";
  EXPECT_FLOAT_EQ(heightAt(-4), 0.75f) << "second step";
  EXPECT_EQ(heightAt(-5), nothing);
}

TEST_F(ScenesTest, UsedPicturesCountAsPartsOfTheRoom) {
  for (const char* item : {"boat", "kite"})
    WriteFile(
        folder_ / "pictures" / (std::string(item) + ".svg"),
        fmt::format(R"(<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><g id="{}"/></svg>)",
                    item));
  const Room room = Build(R"(
material sea plain #208080 picture=boat
material sky plain #208080 picture=kite
part window
  sheet sea 0 0 0 1 1
window 0 0 0
)");
  // The kite belongs to a material that no shape uses, so it must not be listed. The boat counts
  // through the sheet in the window.
  EXPECT_EQ(room.parts, (std::set<std::string>{"boat", "window"}));
}

TEST_F(ScenesTest, MistakesInAScriptAreNamedWithTheirLine) {
  struct FaultyScript {
    const char *script, *expectedMessage;
  };
  const FaultyScript faultyScripts[] = {
      {"sofa 0 0 0", "there is no part \"sofa\""},
      {"ball oak 0 0 0 1", "there is no material \"oak\""},
      {"box dark 0 0 0 1 1", "\"box\" needs more values"},
      {"box dark 0 0 0 1 1 1 1", "\"box\" has too many values"},
      {"ball dark 0 0 0 1 trun=4", "\"ball\" has no option \"trun\""},
      {"ball dark 0 0 0 2*r", "can't calculate \"2*r\""},
      {"ambient white 1", "\"white\" is not a colour such as #b5844e"},
      {"  ball dark 0 0 0 1\n      ball dark 0 0 0 1", "this line is indented too far"}};
  for (const auto& [script, expectedMessage] : faultyScripts) {
    const bool isMistakeInSecondLine = script[0] == ' ';
    const int lineInRoom = isMistakeInSecondLine ? 3 : 2;  // `Build` adds a line before the script
    EXPECT_EQ(ErrorMessageOf([&] { Build(script); }),
              fmt::format("rooms/test.room:{}: {}", lineInRoom, expectedMessage));
  }
}

TEST_F(ScenesTest, ItemsStandOnAShelfBehindItsRailAndTheSameNameGivesTheSamePicture) {
  // A shelf at eye level, with a low rail in front of it. The bell can't hang on the wall behind the shelf,
  // because the option "bare" of the wall's material forbids it.
  const RoomPicture roomPicture(Build(R"(
camera 0 1 6 span=1.3 horizon=0.5
ambient #ffffff 0.5
material grey plain #707070 bare=1
box grey 0 0 -0.3 9 3 0.1
box dark 0 0 0 4 1 0.5
box grey 0 0 0.5 4 1.04 0.02
things teapot, rat, mouse, bell
)"));
  const HidingPlaces hidingPlaces(roomPicture);
  const std::vector<ItemPicture> itemPictures = DrawItemsOfRoom(folder_, "test");
  const auto makeLevel = [&](const char* name) {
    // Nine items are wanted, but the room lists four, of which the bell has no place and the rat
    // and the mouse exclude each other. Two remain.
    return HideItems(hidingPlaces, itemPictures,
                     {.itemCount = 9, .usualItemLength = 110, .howWellHidden = 0.5f}, name);
  };
  const LevelPicture level = makeLevel("test_0");

  const Picture finishedPicture = level.Flattened();
  ASSERT_EQ(level.layers.size(), 4u) << "a teapot and one rodent, each with its bit of rail";
  // The layers come in pairs: an item, then the piece of rail that is drawn over it.
  for (size_t i = 0; i < 4; i += 2) {
    // The camera is at height 1, level with the top of the shelf, so the shelf is seen edge-on at
    // the horizon. The rail is 0.04 higher and ends a little above that line.
    constexpr int shelfY = 600, topOfRailY = 585;
    const Layer &item = level.layers[i], &rail = level.layers[i + 1];
    EXPECT_TRUE(item.findable);
    EXPECT_NEAR(item.at.y + item.picture.GetSize().height, shelfY, 16);
    EXPECT_FALSE(rail.findable);
    EXPECT_NEAR(rail.at.y, topOfRailY, 2);
    // Compares a row just below the top of the rail, across the whole width of the item, with the
    // empty room. Neither the item nor its shadow may show there.
    for (int x = item.at.x, y = rail.at.y + 5; x < item.at.x + item.picture.GetSize().width; ++x)
      ASSERT_EQ(finishedPicture.At(x, y), roomPicture.GetPicture().At(x, y)) << "a shadow falls on the rail";
  }
  constexpr char noPreview[] = "";
  // The level is made anew from the same name and must give the same bytes. The comparison is
  // inside EXPECT_TRUE, so a failure doesn't print the contents of the archives.
  EXPECT_TRUE(MakeLevelZip(level, noPreview) == MakeLevelZip(makeLevel("test_0"), noPreview));
  EXPECT_NE(level.layers[0].at, makeLevel("test_1").layers[0].at);
}

TEST_F(ScenesTest, TheDifficultySetsHowManyItemsArePartlyCovered) {
  // Four thin posts stand in front of the shelf at x = -1.5, -0.5, 0.5 and 1.5. They rise 0.6
  // above it, so an item behind one of them is partly covered.
  const RoomPicture roomPicture(Build(R"(
camera 0 1.2 6 span=1.3 horizon=0.5
ambient #ffffff 0.5
material grey plain #707070 bare=1
box grey 0 0 -0.3 9 3 0.1
box dark 0 0 0 4 1 0.5
repeat i 4
  box grey i-1.5 0 0.5 0.05 1.6 0.02
things teapot, rat
)"));
  const HidingPlaces hidingPlaces(roomPicture);
  const std::vector<ItemPicture> itemPictures = DrawItemsOfRoom(folder_, "test");
  struct Case {
    float fractionOfItemsToCover;
    int expectedCoveredItems;
  };
  for (const auto& [fractionOfItemsToCover, expectedCoveredItems] : {Case{0, 0}, {1, 1}}) {
    const LevelPicture level = HideItems(
        hidingPlaces, itemPictures,
        {.itemCount = 2, .usualItemLength = 110, .fractionOfItemsToCover = fractionOfItemsToCover}, "test");
    const std::vector<LayerVisibility> visibilities = MeasureVisibilityOfLayers(level);
    int coveredItems = 0;
    for (size_t i = 0; i < visibilities.size(); ++i) {
      // Pieces of the room that cover an item are layers too, but have no hidden item and must not
      // be counted.
      const bool isItem = level.layers[i].hiddenItem.has_value();
      // An item counts as covered if less than 90 percent of it is seen.
      if (isItem && visibilities[i].seen < 0.9f) ++coveredItems;
    }
    EXPECT_EQ(coveredItems, expectedCoveredItems) << "the first of the two items is never covered on purpose";
  }
}

TEST_F(ScenesTest, ItemsHangOnWallsAboveTheFurnitureAndLeanOnWhatStandsBehindThem) {
  const RoomPicture roomPicture(Build(R"(
camera 0 1.7 6 span=1.3 horizon=0.4
ambient #ffffff 0.5
box dark 0 -0.1 2 9 0.1 9
box dark 0 0 -0.1 9 3 0.2
box dark 0 0 0.25 2 1.6 0.5
)"));
  const HidingPlaces hidingPlaces(roomPicture);
  // Boxes are centred on their x and z. The wall is 0.2 deep around z = -0.1, so its front is at
  // 0. The cupboard is 0.5 deep around 0.25, so its front is at 0.5.
  constexpr float wallZ = 0, cupboardFrontZ = 0.5f;
  // With no places, the loops below would check nothing.
  ASSERT_FALSE(hidingPlaces.PlacesForHangingItems().empty() || hidingPlaces.PlacesForLeaningItems().empty());
  for (const PlaceInRoom& nail : hidingPlaces.PlacesForHangingItems()) {
    EXPECT_NEAR(nail.point.z, wallZ, 1e-3);
    EXPECT_GE(nail.point.y, 1);
  }
  for (const PlaceInRoom& leaningPlace : hidingPlaces.PlacesForLeaningItems()) {
    // In front of the cupboard, items lean on its door. A place on its top, at a height of 1.6,
    // has the wall behind it, as have the places to its left and right.
    const bool isAtCupboard = std::abs(leaningPlace.point.x) < 1 && leaningPlace.point.y < 1;
    EXPECT_NEAR(leaningPlace.point.z, isAtCupboard ? cupboardFrontZ : wallZ, 0.1);
  }
}

TEST_F(ScenesTest, UnfairLevelsAreRejected) {
  struct UnfairChange {
    std::function<void(std::vector<Layer>&)> makeUnfair;
    std::string expectedMessage;
  };
  // Later layers lie above earlier ones, so square 39 can be moved over square 0. At (310, 210) it
  // covers 70 * 70 of the 80 * 80 pixels and leaves less than a quarter.
  const UnfairChange changes[] = {
      {[](auto& layers) { layers[0].at.x = 200; }, "\"square 0\" is too close to the border"},
      {[](auto& layers) { layers[0].picture = MakeRectangle({45, 45}, white); }, "\"square 0\" is too small"},
      {[](auto& layers) { layers[39].at = {310, 210}; }, "\"square 0\" is hidden too well"},
      {[](auto& layers) { layers[0].picture = MakeRectangle({80, 80}, nearlyBlack); },
       "\"square 0\" looks too much like what is around it"},
      {[](auto& layers) {
         // Square 0 becomes a bar from x = 300 to 380, and square 39 covers it up to 326. Two
         // thirds of the bar are still seen, enough to notice it, but one end is missing from its
         // outline.
         layers[0].picture = MakeRectangle({80, 20}, white);
         layers[39].at = {246, 190};
       },
       "\"square 0\" shows too little of its shape"},
      {[](auto& layers) { layers[39].name = "square 0"; }, "\"square 0\" is there twice"},
      {[](auto& layers) { layers[0].findable = false; }, "squares has 40 layers and 25 things to find"},
      {[](auto& layers) { layers.pop_back(); }, "squares has 39 layers"}};
  EXPECT_NO_THROW(Check(MakeFairLevel()));
  for (const auto& [makeUnfair, expectedMessage] : changes) {
    // Each case starts from a fresh level, so that the changes don't add up.
    LevelPicture level = MakeFairLevel();
    makeUnfair(level.layers);
    const std::string message = ErrorMessageOf([&] { Check(level); });
    EXPECT_TRUE(message.starts_with(expectedMessage)) << message;
  }
}

TEST_F(ScenesTest, AnItemCanBelongToThreeRoomsAtMost) {
  EXPECT_NO_THROW(
      CheckNoItemIsInTooManyRooms({{"a", {"key"}}, {"b", {"key"}}, {"c", {"key"}}, {"d", {"cup"}}}));
  EXPECT_EQ(ErrorMessageOf([] {
              CheckNoItemIsInTooManyRooms({{"a", {"key"}}, {"b", {"key"}}, {"c", {"key"}}, {"d", {"key"}}});
            }),
            "\"key\" is listed in more than 3 rooms");
}

TEST_F(ScenesTest, TwoPicturesOfARoomShareAtMostHalfOfTheItemsToFind) {
  // The selector remembers what it chose for earlier pictures, so the order and number of calls
  // matter in this test.
  FindableItemSelector selector;
  const auto chooseItemsForNextPicture = [&] {
    LevelPicture level = MakeFairLevel();
    for (Layer& layer : level.layers) layer.findable = true;
    constexpr int tooCloseToBorder = 100, usualLengthPixels = 80;
    // Square 0 is too close to the border to be found, which leaves 39 squares to choose from.
    level.layers[0].at.x = tooCloseToBorder;
    selector.ChooseItemsToFind(level, MeasureVisibilityOfLayers(level), usualLengthPixels);
    std::set<std::string> itemsToFind;
    for (const Layer& layer : level.layers) {
      if (layer.findable) itemsToFind.insert(layer.name);
    }
    return itemsToFind;
  };
  const auto first = chooseItemsForNextPicture(), second = chooseItemsForNextPicture();
  const auto isInFirst = [&](const std::string& name) { return first.contains(name); };
  EXPECT_EQ(first.size(), 26u);
  EXPECT_EQ(second.size(), 26u);
  // The first picture uses 26 of the 39 squares, so 13 are new for the second one, and the other
  // 13 must be repeated.
  EXPECT_EQ(std::ranges::count_if(second, isInFirst), 13);
  EXPECT_FALSE(first.contains("square 0") || second.contains("square 0"));
  chooseItemsForNextPicture();
  // A third picture can join the 13 squares seen only in the first with the 13 seen only in the
  // second. After that, each square is in two of the three pictures. A fourth may share 13 with
  // each of them, which allows 3 * 13 / 2, so at most 19 squares.
  EXPECT_LT(chooseItemsForNextPicture().size(), 26u) << "39 items are too few for a fourth picture";
}

TEST_F(ScenesTest, ClutterIsPlacedOnFurnitureWhileThereIsSpace) {
  const Room room = Build(R"(
camera 0 2 4 span=1.3 horizon=0.2
box dark 0 -0.1 0 9 0.1 9
box dark 0 0 0 1 1 1
part cube
  box dark 0 0 0 0.3 0.3 0.3
strew top 30 cube
)");
  // A box has six sides of two triangles. The floor and the table come first in the script, so the
  // faces after the first 24 belong to the cubes.
  constexpr size_t facesOfABox = 12, boxesOfFloorAndTable = 2;
  const auto facesOfCubes = std::span(room.faces).subspan(boxesOfFloorAndTable * facesOfABox);
  ASSERT_GE(facesOfCubes.size(), 3 * facesOfABox);
  // Thirty cubes are asked for, but the table of 1 by 1 has no space for that many with a width of
  // 0.3. The surplus is left out without an error.
  EXPECT_LE(facesOfCubes.size(), 12 * facesOfABox);
  const auto [low, high] = BoundsOf(facesOfCubes);
  constexpr float topOfTable = 1, cubeHeight = 0.3f;
  EXPECT_NEAR(low.y, topOfTable, 1e-4);
  EXPECT_NEAR(high.y, topOfTable + cubeHeight, 1e-4);
  // The table ends at 0.5, so a cube may stick out a little. One centred on the edge would reach
  // 0.65 and fail.
  EXPECT_LT(std::max({-low.x, -low.z, high.x, high.z}), 0.62f) << "a cube stands beside the table";
}

TEST_F(ScenesTest, TheZipFileOfALevelDescribesEveryLayerAndItsFrame) {
  constexpr char noPreview[] = "";
  const std::string levelZip = MakeLevelZip(MakeFairLevel(), noPreview);
  // The file scene.txt also contains JSON. It gives the position of each layer's picture on the
  // common sheet.
  const Json layers = Unzip(levelZip, "psd-data.json")["layers"], sheet = Unzip(levelZip, "scene.txt");

  // The background comes first, followed by the 40 squares, so layer i is square i - 1. Layer 2 is
  // therefore square 1, at x = 300 + 100.
  ASSERT_EQ(layers.size(), 41u);
  EXPECT_EQ(layers[0]["name"], "background_back");
  EXPECT_EQ(layers[2]["x"], 400);
  EXPECT_EQ(layers[2]["brightness"], 1.0);
  std::set<Json> differentFrames;
  for (int i = 1; i <= 40; ++i) {
    EXPECT_EQ(layers[i]["type"], i <= 26 ? "normal" : "background");
    // The numbers run backwards, from 39 for the first square to 0 for the last.
    EXPECT_EQ(layers[i]["layerId"], 40 - i);
    const Json frame = sheet["frames"].at(layers[i]["source"].get<std::string>())["frame"];
    EXPECT_EQ(frame["w"], layers[i]["width"]);
    // A square is 80 pixels high, so its frame must end within the sheet.
    EXPECT_LE(frame["y"].get<int>() + 80, sheet["meta"]["size"]["h"].get<int>());
    // The squares look the same, yet each must have a frame of its own.
    const bool differsFromOthers = differentFrames.insert(frame).second;
    EXPECT_TRUE(differsFromOthers);
  }
}

}  // namespace
