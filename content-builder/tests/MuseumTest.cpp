/*
 * Builds a museum from a short room script and checks the records, meshes, templates and packs
 * that the game would load. The tests append lines to a common script, build it in a temporary
 * folder and compare the JSON files with numbers that follow from the script. The fixture turns
 * the result of a build into a message, so that successes and mistakes are checked in the same
 * way. Several tests rely on the number or order of lines in the common script.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include "BuildQueue.h"
#include "Json.h"
#include "museum/Museum.h"

namespace ContentBuilder {
namespace {

namespace fs = std::filesystem;

constexpr char hall[] = R"(room main-hall 10 20
material oak wood #b5844e
object stool 1 2 3 2
  look broken
    box oak 0 0 0 0.2 0.1 0.2
  look plain price=150
    box oak 0 0 0 0.2 0.3 0.2
  look golden prize=9001
    ball oak 0 0.1 0 0.1
  look gone
)";

constexpr char noError[] = "";

struct MuseumTest : testing::Test {
  MuseumTest() {
    // "Swing" has no clip of its own and takes it from "Sway", which a test below follows through
    // the build.
    WriteFile(folder / "content/museum/furnisher.json",
              R"({"components": [{"Animations": [{"name": "Sway", "CurrentKeyframeClip": "sway"},
                                                 {"name": "Swing", "Like": "Sway"}]}]})");
    WriteFile(folder / "content/templates/museum/effects/flame.json", "{}");
  }
  ~MuseumTest() override { fs::remove_all(folder); }

  // Builds the museum with this room and returns the error message, or `noError`.
  std::string Build(const std::string& room) {
    // Only the script is replaced. The folders "made" and "looks" stay between two calls in a
    // test, so the second build can reuse what the first one painted.
    WriteFile(folder / "content/museum/rooms/hall.room", room);
    try {
      return BuildMuseumContent({folder / "content", folder / "made", folder / "looks"}) ? noError
                                                                                         : "not made";
    } catch (const std::exception& problem) {
      return problem.what();
    }
  }

  const fs::path folder = fs::temp_directory_path() / ("museum-test-" + std::to_string(getpid()));
};

TEST_F(MuseumTest, AnObjectAtSeveralPlacesBecomesAGroup) {
  ASSERT_EQ(Build(std::string(hall) + "waypoint door 0 -5\n"), noError);
  const Json records = ReadJson(folder / "made/museum/rooms/records.json");
  const Json &firstStool = records["Objects"][0], &secondStool = records["Objects"][1];
  const Json& designs = secondStool["Placements"];
  EXPECT_EQ(records["ObjectGroups"][0]["Name"], "hall/stool");
  EXPECT_EQ(records["ObjectGroups"][0]["ObjectIds"][1], secondStool["ObjectId"]);
  // The second place is (3, 2), and the room adds its own position: 10 + 3 = 13 and 20 + 2 = 22.
  EXPECT_EQ(secondStool["Position"], (Json{{"x", 13}, {"y", 0}, {"z", 22}}));
  constexpr int plain = 1, golden = 2, gone = 3;
  constexpr int prize = 9001, invisibleModelId = 157;
  // Both stools share the model of a look, so an object at several places needs no model for each
  // place.
  EXPECT_EQ(designs[plain]["ModelId"], firstStool["Placements"][plain]["ModelId"]);
  EXPECT_EQ(designs[golden]["ModelId"], prize);
  EXPECT_EQ(designs[gone]["ModelId"], invisibleModelId);
  EXPECT_EQ(records["ModelsGroups"][0]["Price"], 150);
  // The script names just the waypoint "door". This one is made by the build for the stool.
  EXPECT_EQ(records["Waypoints"][2]["Name"], "hall/stool-side");
}

TEST_F(MuseumTest, EffectsTurnWithTheObjectAndKeepItsAnimationAndTransition) {
  // The torch is appended last, so its records are at the end of their lists, where back() finds
  // them.
  ASSERT_EQ(Build(std::string(hall) + R"(object torch 0 0 turn=-90 animation=Swing
  look cold
    box oak 0 0 0 0.4 1 0.4
  look lit transition=Tween
    box oak 0 0 0 0.4 1 0.4
    effect flame 0 0.9 0.1
)"),
            noError);
  const Json records = ReadJson(folder / "made/museum/rooms/records.json");
  const Json& torchDesigns = records["Objects"].back()["Placements"];
  const Json &coldTorch = torchDesigns[0], &litTorch = torchDesigns[1];
  // The look without an effect gets no animation, although the object names one. The lit look gets
  // an animation of its own, which also spawns the effect.
  EXPECT_EQ(coldTorch["Animation"], "");
  EXPECT_EQ(litTorch["Animation"], "hall/torch/lit");
  EXPECT_EQ(litTorch["Transition"], "Tween") << "furnisher.json doesn't list this transition";
  const Json furnisher = ReadJson(folder / "made/templates/museum/world/furnisher.json");
  const Json& animation = furnisher["components"][0]["Animations"].back();
  // The new animation is based on "Swing", whose clip comes from "Sway".
  EXPECT_EQ(animation["CurrentKeyframeClip"], "sway");
  const Json effects =
      ReadJson(folder / "made/templates" / (animation["SpawnTemplate"].get<std::string>() + ".json"));
  const Json& flamePosition = effects["children"][0]["place"]["position"];
  const float x = flamePosition[0], y = flamePosition[1];
  // The flame is 0.1 in front of the torch's centre along z. A turn by -90 degrees moves this
  // offset to x = -0.1 and leaves the height of 0.9 unchanged.
  EXPECT_NEAR(x, -0.1, 0.001) << "the torch is turned by -90 degrees";
  EXPECT_NEAR(y, 0.9, 0.001);
}

// The model is a pole on a long foot, so most of its bounding box is empty.
TEST_F(MuseumTest, TransparentPartsOfAPictureAreCutAway) {
  ASSERT_EQ(Build(std::string(hall) + R"(object pole 0 0
  look bare
    box oak 0 0 0 2 0.5 0.1
    box oak 0 0 0 0.1 2.5 0.1
)"),
            noError);
  // The mesh file stores each model as JSON text inside JSON, so it must be parsed a second time.
  const Json model =
      Json::parse(ReadJson(folder / "made/museum/rooms/meshes.json")["ModelData"].back().get<std::string>());
  float frontArea = 0;
  // Each upright side is a line on the ground that is pulled up by its offset, so its area is
  // width times height.
  for (const Json& side : model["Operations"]["Lofts"]) {
    const float width = side["Path"][1]["x"].get<float>() - side["Path"][0]["x"].get<float>();
    const float height = side["Offset"]["y"].get<float>();
    frontArea += width * height;
  }
  // The foot covers 2 * 0.5 = 1 and the bounding box 2 * 2.5 = 5. The sides must cover more than
  // 1, or the pole is lost, but less than 2.5, or too much empty space is left. The shapes
  // themselves cover about 1.2.
  constexpr float areaOfFoot = 2 * 0.5f, areaOfBoundingBox = 2 * 2.5f;
  EXPECT_GT(frontArea, areaOfFoot);
  EXPECT_LT(frontArea, areaOfBoundingBox / 2);
}

// Characters use the relief, a height map, to place their hands.
TEST_F(MuseumTest, AReliefContainsTheHeightsWithinReach) {
  ASSERT_EQ(Build(std::string(hall) + R"(object tree 0 0
  look old
    box oak 0 0 0 1.05 0.5 0.05
    box oak 0 0 0 0.05 2.5 0.05
    box oak 0 2 0 1.05 0.5 1.05
)"),
            noError);
  const Json relief = ReadJson(folder / "made/museum/rooms/records.json")["Models"].back()["Relief"];
  const int width = relief["Width"];
  const std::string heights = relief["Heights"];  // one character for each cell: '0' is the ground
  // In 11 rows of 11 cells, the middle cell has the index 121 / 2 = 60, where the trunk stands.
  // Three cells further is still the low board, and three rows further is open ground with the
  // crown above it.
  const size_t trunk = heights.size() / 2, boardBesideTrunk = trunk + 3, groundUnderCrown = trunk + 3 * width;
  EXPECT_EQ(width, 11);
  constexpr int highestReach = 27, heightOfBoard = 10;  // in steps of 5 centimetres
  // The trunk is 2.5 metres high, or 50 steps, but the relief ends at 27 steps, or 1.35 metres.
  // The character for a height is '0' plus the steps, so the board of 0.5 metres gives '0' + 10,
  // which is ':'. The crown begins at 2 metres, out of reach, so the ground below it stays '0'.
  EXPECT_NEAR(heights[trunk], '0' + highestReach, 1);
  EXPECT_EQ(heights[boardBesideTrunk], '0' + heightOfBoard);
  EXPECT_EQ(heights[groundUnderCrown], '0');
}

TEST_F(MuseumTest, AnOpenBoxHidesCharactersInItOnlyUpToItsRim) {
  ASSERT_EQ(Build(std::string(hall) + R"(object crate 0 0
  look open rim=0.3
    box oak 0 0 0 1 0.3 1
    box oak 0 0 -0.5 1 0.6 0.02
)"),
            noError);
  const Json model =
      Json::parse(ReadJson(folder / "made/museum/rooms/meshes.json")["ModelData"].back().get<std::string>());
  for (const Json& side : model["Operations"]["Lofts"]) {
    const float bottom = side["Path"][0]["y"], height = side["Offset"]["y"];
    // The back board is 0.6 high, but upright sides must end at the rim of 0.3. The rest of the
    // picture has to be on the polygons checked below.
    EXPECT_LE(bottom + height, 0.301f) << "this side is higher than the rim";
  }
  float highest = 0;
  for (const Json& polygon : model["Operations"]["Polygons"]) {
    for (const Json& corner : polygon["Boundary"]) {
      const float x = corner["x"], y = corner["y"], z = corner["z"];
      const bool isOnFloor = y < 0.05f;
      const bool isInHalfAwayFromCamera = x + z > -0.05f;
      EXPECT_TRUE(isOnFloor || isInHalfAwayFromCamera) << "this would hide a character in the box";
      highest = std::max(highest, y);
    }
  }
  EXPECT_GT(highest, 0.6f) << "a character behind the box would seem to stand on it";
  EXPECT_EQ(model["Operations"]["Lofts"].size(), 2);
  EXPECT_EQ(model["Operations"]["Polygons"].size(), 4);
}

TEST_F(MuseumTest, APackIsListedWithTheSizeOfItsDownload) {
  // The text is cut before the line break, so the new first line ends properly and the line
  // numbers stay the same.
  const std::string hallWithoutFirstLine = std::string(hall).substr(std::string(hall).find('\n'));
  ASSERT_EQ(Build("room main-hall 10 20 pack=wing" + hallWithoutFirstLine), noError);
  const Json packs = ReadJson(folder / "made/museum/rooms/packs.json")[0]["Bundles"];
  ASSERT_EQ(packs.size(), 1);
  EXPECT_EQ(packs[0]["Name"], "wing");
  EXPECT_EQ(packs[0]["Size"], fs::file_size(folder / "made/store/wing/wing"));
}

TEST_F(MuseumTest, OnlyChangedDesignsArePaintedAgain) {
  ASSERT_EQ(Build(hall), noError);
  const auto timeOfPainting = [&](const char* design) {
    return fs::last_write_time(folder / "looks/hall/stool" / design);
  };
  const auto brokenBefore = timeOfPainting("broken.look"), plainBefore = timeOfPainting("plain.look");
  std::string hallWithHigherPlainStool = hall;
  // The first "0.3" in the script is the height of the plain stool. The broken one is untouched,
  // and the appended waypoint changes the room but no design.
  hallWithHigherPlainStool.replace(hallWithHigherPlainStool.find("0.3"), 3, "0.5");
  ASSERT_EQ(Build(hallWithHigherPlainStool + "waypoint door 0 0\n"), noError);
  EXPECT_EQ(timeOfPainting("broken.look"), brokenBefore);
  EXPECT_NE(timeOfPainting("plain.look"), plainBefore);
}

TEST_F(MuseumTest, MistakesAreReportedWithFileAndLine) {
  const std::pair<std::string, std::string> cases[] = {
      {"object vase 0 0", "hall.room:11: \"object\" needs a \"look\" below it"},
      {"  look cheap price=1 prize=9002", "hall.room:11: a look can't have both a price and a prize"},
      {"  look odd\n    box teak 0 0 0 1 1 1", "hall.room:12: there is no material \"teak\""},
      {"  look twin prize=9001\n    ball oak 0 0.1 0 0.1", "hall.room:11: the same name or prize is used in"},
      {"  look hot\n    effect smoke 0 0 0", "hall.room:12: there is no effect \"smoke\""},
      {"waypoint door 0 0\n  waypoint gate 1 1", "hall.room:11: nothing can be indented below this"},
      {"waypoint door 0 0\nwaypoint door 1 1", "hall.room:12: the same name or prize is used in"},
      {"floor\n  look tiles", "hall.room:12: there is no"}};
  for (const auto& [faultyLines, expectedMessage] : cases) {
    const std::string message = Build(hall + faultyLines);
    EXPECT_NE(message.find(expectedMessage), message.npos) << message;
  }
}

}  // namespace
}  // namespace ContentBuilder
