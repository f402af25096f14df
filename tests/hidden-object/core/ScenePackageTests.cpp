/*
 * Tests how the scene of a level gets from the server into the game: a zip package is downloaded,
 * unpacked, parsed into sorted layers and matched with pictures from files and a sprite sheet.
 * Most tests publish packages on a local server, call Load() and check the outcome, which is the
 * scene's name or an empty text. The data folder keeps the last complete scene, named in
 * sceneid.txt, and a failed download must leave it as it was.
 */
#include "hidden-object/core/CoreTest.h"
#include "hidden-object/core/spare/HOGSceneBrightnessParser.h"
#include "hidden-object/core/state/GameSO.h"
#include "support/Disk.h"
#include "support/LocalServer.h"

namespace HiddenObject {
namespace {

using Files = std::map<std::string, std::string>;

// By default the layer lies well inside the scene of 2000 x 1500, so it isn't too close to a
// border.
HogSceneItemVO Layer(const std::string& name, const std::string& type, int x = 500, int y = 500) {
  return {.name = name,
          .source = name + ".png",
          .x = x,
          .y = y,
          .type = type,
          .width = 100,
          .height = 100,
          .visible = true};
}

// A layer that is as large as the scene.
HogSceneItemVO FullSizeLayer(const std::string& name) {
  return {.name = name, .source = name + ".png", .width = 2000, .height = 1500};
}

std::string DocumentOf(std::vector<HogSceneItemVO> layers, const std::string& name = "test") {
  return ToJson(HOGSceneVO{.width = 2000, .height = 1500, .name = name, .layers = std::move(layers)}).dump();
}

Notes NamesOf(const std::vector<HogSceneItemVO>& layers) {
  Notes names;
  for (const auto& layer : layers) names.push_back(layer.name);
  return names;
}

// The bytes are PNG even where the tests use a name ending in .jpg, so pictures must be recognised
// by their content. A single channel keeps the very large picture of one test smaller in memory.
std::string PictureFile(int width, int height, int channels = 4) {
  const auto bytes = EncodePng(Picture(width, height, channels));
  return {bytes.begin(), bytes.end()};
}

// A sprite sheet with the picture of a key in the scene, and its icon in the list of objects to find.
constexpr char kSpriteSheetWithHiddenObject[] =
    R"({"frames": {"key.png": {"frame": {"x": 8, "y": 4, "w": 16, "h": 12}},
      "tray/key.png": {"frame": {"x": 0, "y": 32, "w": 32, "h": 16}}}, "meta": {"size": {"w": 32, "h": 64}}})";

// Returns the files of a level's scene. It contains a key that the player has to find, a part of the
// background and a layer in the foreground.
Files MakeScenePackage(const std::string& sceneName) {
  constexpr char kTypeOfObjectsToFind[] = "normal", kTypeOfBackgroundParts[] = "background";
  const auto background = FullSizeLayer("background_back");
  const auto keyToFind = Layer("key", kTypeOfObjectsToFind);
  const auto partOfBackground = Layer("middle", kTypeOfBackgroundParts);
  const auto veilInForeground = FullSizeLayer("veil");
  const std::vector layers{background, keyToFind, partOfBackground, veilInForeground};
  // Each picture has a width of its own, which tells the tests which file a layer got. The key has
  // no file, because its picture is in the sprite sheet.
  return {{"psd-data.json", DocumentOf(layers, sceneName)},
          {"scene.txt", kSpriteSheetWithHiddenObject},
          {"scene.png", PictureFile(32, 64)},
          {"bg.jpg", PictureFile(20, 15)},
          {partOfBackground.source, PictureFile(7, 7)},
          {veilInForeground.source, PictureFile(9, 9)},
          {"levelPreview.jpg", PictureFile(4, 3)}};
}

// Tests the packages that contain the pictures of levels. Level 0 shows an old mill, and level 1 a castle.
class ScenePackages : public CoreTest {
 protected:
  static constexpr char kMill[] = "/levels/old%20mill/3/scene.zip", kCastle[] = "/levels/castle/30/scene.zip";

  ScenePackages() {
    Shared<Cdn>().BASE_URL = server.Address("/");
    assets.init();
    assets.levels = {{.artset = "old mill", .sceneIDX = 3}, {.artset = "castle", .sceneIDX = 30}};
    server.SetPage(kMill, Zipped(MakeScenePackage("mill")));
    server.SetPage(kCastle, Zipped(MakeScenePackage("castle")));
  }

  static std::string Zipped(const Files& files) {
    MakeZip(DataFolder() / "test.zip", files);
    return *ReadText(DataFolder() / "test.zip");
  }

  // Waits for the end of the download. Returns the name of the loaded picture, or an empty text if the player
  // is asked what to do.
  std::string Outcome() {
    // Stops either at a loaded scene or at a question. The name is taken out of loaded, because
    // the next wait would otherwise end at once.
    EXPECT_TRUE(stage.StepUntil([&] { return !loaded.empty() || alerts.answer; }));
    EXPECT_FALSE(alerts.showsProgress);
    return std::exchange(loaded, "");
  }

  std::string Load(int level, AssetsManager& by = AssetsManager::Instance()) {
    Api::SetLevel(level);
    // An old question would end the wait in Outcome() at once. The callback appends to loaded, so
    // a second call for the same load would show as "millmill".
    alerts.answer = nullptr;
    by.loadLevel([&](const LevelConfigVO&) { loaded += by.scene->SceneName; });
    return Outcome();
  }

  std::string LoadAsAfterARestart(int level) {
    // A new manager has no scene in memory but finds the same data folder.
    AssetsManager fresh;
    fresh.init();
    fresh.levels = assets.levels;
    return Load(level, fresh);
  }

  LocalServer server;
  std::string loaded;
};

// The scene is 2000 wide and the layers 100. At x = 1839, 61 remain to the right border and the
// layer stays; at 1840, 60 remain and it is too close. An invisible object to find is left out,
// but an invisible background part isn't. The veil is already the main foreground when the layer
// named foreground follows, so that one is reported and left out.
TEST_F(ScenePackages, LayersAreSortedByTheirPurpose) {
  std::vector layers{FullSizeLayer("Background_Back"),
                     Layer("key", "normal"),
                     Layer("hidden", "normal"),
                     Layer("shelf", "BackGroud"),
                     Layer("in the middle", "background"),
                     FullSizeLayer("veil"),
                     Layer("foreground", "background"),
                     Layer("left", "normal", 10),
                     Layer("partly left", "normal", 150),
                     Layer("right", "normal", 1840),
                     Layer("partly right", "normal", 1839),
                     Layer("top", "normal", 500, 4),
                     Layer("bottom", "normal", 500, 1396),
                     Layer("lost", "normal"),
                     Layer("lost middle", "background"),
                     Layer("outside", "normal", 2500)};
  layers[2].visible = layers[3].visible = false;
  const auto document = HOGSceneParser::Parse(
      DocumentOf(layers), [](const auto& layer) { return !layer.name.starts_with("lost"); });
  EXPECT_THAT(NamesOf(document.normalItems), ElementsAre("key", "partly left", "partly right"));
  EXPECT_THAT(NamesOf(document.fgItems), ElementsAre("shelf", "in the middle"));
  EXPECT_EQ(document.fgItem->name, "veil");
  EXPECT_TRUE(document.AllItems[7].tooClose2Border);
  EXPECT_TRUE(document.AllItems[14].textureNotFound);
  EXPECT_THAT(stage.reports, ElementsAre("ALREADY FOUND ONE MAIN gfItem! test"));
}

TEST_F(ScenePackages, EveryLayerFindsItsPicture) {
  ASSERT_EQ(Load(0), "mill");
  EXPECT_TRUE(alerts.showedProgress);
  std::vector<int> widths;
  for (const auto& layer : assets.scene->AllItems)
    widths.push_back(assets.scene->PictureOf(layer).texture->Width());
  EXPECT_THAT(widths, ElementsAre(20, 32, 7, 9));
  // The frame is 16 x 12 at (8, 4) in a sheet of 32 x 64: 8/32 = 0.25, 16/32 = 0.5 and 12/64 =
  // 0.1875. The vertical position counts from the bottom: 1 - (4 + 12)/64 = 0.75.
  EXPECT_EQ(assets.scene->PictureOf(assets.scene->normalItems.at(0)).uv, (Rect{0.25f, 0.75f, 0.5f, 0.1875f}));
  EXPECT_EQ(assets.scene->TrayPictureOf(assets.scene->normalItems.at(0)).Aspect(), 2)
      << "the tray has its own picture of this object";
  EXPECT_EQ(assets.scene->TrayPictureOf(assets.scene->fgItems.at(0)).texture->Width(), 7);
  EXPECT_EQ(assets.getPreviewSprite()->Size(), Vec2(4, 3));
  EXPECT_EQ(ReadText(DataFolder() / "scene/sceneid.txt"), "old mill_3");
  EXPECT_FALSE(Exists(DataFolder() / "scene.zip"));
  EXPECT_THAT(stage.reports, IsEmpty());
}

TEST_F(ScenePackages, ASceneIsDownloadedAgainOnlyIfItIsDamaged) {
  Load(0);
  // Shows whether a scene counts as a new one, because a new scene sets the progress back to 0.
  Shared<GameSO>().SetStarProgress(0.5f);
  EXPECT_EQ(Load(0), "mill");
  EXPECT_EQ(LoadAsAfterARestart(0), "mill");
  // Three loads need one request: the repeated load and the new manager use what is already there.
  EXPECT_THAT(server.ReceivedRequests(), SizeIs(1));
  EXPECT_EQ(Shared<GameSO>().starProgress(), 0.5f);

  Delete(DataFolder() / "scene/scene.png");
  EXPECT_EQ(LoadAsAfterARestart(0), "mill");
  EXPECT_THAT(server.ReceivedRequests(), SizeIs(2));
}

TEST_F(ScenePackages, ANewSceneReplacesThePreviousOneCompletely) {
  Load(0);
  Shared<GameSO>().SetStarProgress(0.5f);
  Files castle = MakeScenePackage("castle");
  // The scene's document still lists these layers. If the mill's files stayed in the folder, its
  // pictures would appear in the castle.
  for (const char* file : {"middle.png", "veil.png", "bg.jpg"}) castle.erase(file);
  castle["levelPreview.jpg"] = "unreadable";
  server.SetPage(kCastle, Zipped(castle));
  ASSERT_EQ(Load(1), "castle");
  EXPECT_THAT(assets.scene->fgItems, IsEmpty());
  EXPECT_FALSE(assets.scene->FgTex || assets.scene->BgTex);
  EXPECT_EQ(Shared<GameSO>().starProgress(), 0);
}

TEST_F(ScenePackages, AFailedDownloadKeepsThePreviousSceneAndOffersARetry) {
  const std::string good = Zipped(MakeScenePackage("castle"));
  // Publishes the castle with one file changed or added; empty content removes the file.
  const auto serveWith = [&](const std::string& name, const std::string& content) {
    Files files = MakeScenePackage("castle");
    files[name] = content;
    if (content.empty()) files.erase(name);
    server.SetPage(kCastle, Zipped(files));
  };
  auto escaping = Layer("middle", "background");
  // The name leads out of the package's own folder, so it must be refused even if there is a
  // picture at that place.
  escaping.source = "../scene/middle.png";
  // In the last row below, the zeros shrink in the package, so the download still fits and the
  // disk gets full during unpacking.
  std::optional<FullDisk> fullDisk;

  // Each row contains a text in the log, a text in the explanation that the player sees below "no connection"
  // (empty if there is none), and the cause of the error.
  const std::tuple<const char*, const char*, std::function<void()>> failures[]{
      {"Internet error", "",
       [&] { server.SetRawAnswer(kCastle, "HTTP/1.1 200 OK\r\nContent-Length: 9000\r\n\r\nPK"); }},
      {"Internet error", "loaded", [&] { server.SetPage(kCastle, "", "404 Not Found"); }},
      {"Could not initialise", "loaded", [&] { server.SetPage(kCastle, "<html>Sorry</html>"); }},
      {"Could not extract", "loaded",
       [&] { server.SetPage(kCastle, std::string(good).replace(45, 9, "scrambled")); }},
      {"Could not extract", "loaded", [&] { serveWith("../escaped.txt", "!"); }},
      {"Could not extract", "loaded", [&] { serveWith(DataFolder() / "escaped.txt", "!"); }},
      {"NOT FOUND", "loaded", [&] { serveWith("psd-data.json", ""); }},
      {"ERROR PARSING THE SCENE", "loaded", [&] { serveWith("psd-data.json", "{ half"); }},
      {"ERROR PARSING THE SCENE", "loaded", [&] { serveWith("scene.txt", "[]"); }},
      {"ERROR PARSING THE SCENE", "loaded", [&] { serveWith("scene.png", "no picture"); }},
      {"too large", "loaded", [&] { serveWith("scene.png", PictureFile(8000, 6001, 1)); }},
      {"NO BACKGROUND FOUND! test", "loaded", [&] { serveWith("psd-data.json", DocumentOf({})); }},
      {"no items to find", "loaded",
       [&] { serveWith("psd-data.json", DocumentOf({FullSizeLayer("background_back")})); }},
      {"not a valid file name in the package", "loaded",
       [&] { serveWith("psd-data.json", DocumentOf({FullSizeLayer("background_back"), escaping})); }},
      {"Internet error", "full", [&] { fullDisk.emplace(100); }},
      {"Could not extract", "full",
       [&] { serveWith("zeros", std::string(100'000, '0')), fullDisk.emplace(50'000); }}};

  for (const auto& [logged, told, fail] : failures) {
    SCOPED_TRACE(logged);
    // Each round starts with the mill on disk, so the checks below can show that a failed castle
    // left it complete.
    ASSERT_EQ(Load(0), "mill");
    stage.reports.clear();
    fail();
    ASSERT_EQ(Load(1), "");
    fullDisk.reset();
    EXPECT_THAT(stage.reports, Contains(HasSubstr(logged)));
    EXPECT_THAT(alerts.problem, Conditional(*told != 0, HasSubstr(told), IsEmpty()));
    EXPECT_EQ(assets.scene->SceneName, "mill");
    EXPECT_EQ(ReadText(DataFolder() / "scene/sceneid.txt"), "old mill_3");
    // Reads the folder again, because the scene in memory would look the same even if its files
    // had been damaged.
    EXPECT_EQ(LoadedScene::loadSceneFiles(DataFolder() / "scene").SceneName, "mill");
    for (const char* litter : {"escaped.txt", "scene.zip", "scene.new"})
      EXPECT_FALSE(Exists(DataFolder() / litter));

    server.SetPage(kCastle, good);
    // The answer is taken out before it is called, because Outcome() stops as soon as one is set.
    // Another failure would set it again.
    std::exchange(alerts.answer, nullptr)(Alerts::Response::RETRY);
    EXPECT_EQ(Outcome(), "castle");
  }
}

TEST_F(ScenePackages, ThePlayerCanQuitAfterAFailedDownload) {
  server.SetPage(kMill, "", "500 Sorry");
  ASSERT_EQ(Load(0), "");
  alerts.answer(Alerts::Response::QUIT);
  stage.Step();
  EXPECT_TRUE(stage.world.IsGameQuitting());
}

TEST_F(ScenePackages, ANewLoadReplacesTheOneInProgress) {
  // Replaces the first load after 0 to 11 frames, to interrupt it at different stages. Its
  // callback may still run before that moment, but not afterwards.
  for (int frames = 0; frames < 12; ++frames) {
    Api::SetLevel(0);
    bool replaced = false;
    assets.loadLevel([&](const LevelConfigVO&) { EXPECT_FALSE(replaced); });
    stage.StepUntil([left = frames]() mutable { return left-- == 0; });
    replaced = true;
    ASSERT_EQ(Load(1), "castle");
  }
}

TEST_F(ScenePackages, BrightnessCanBeWrittenBack) {
  const auto file = DataFolder() / "psd-data.json";
  ASSERT_TRUE(WriteFile(file, MakeScenePackage("mill")["psd-data.json"]));
  HOGSceneBrightnessParser tool;
  ASSERT_TRUE(tool.parseFromFile(file));
  ASSERT_THAT(tool.normalItems(), SizeIs(1));
  // normalItems() gives pointers to the tool's own items, so the change is part of what
  // sceneToJSONFile() writes.
  tool.normalItems()[0]->brightness = 0.9f;
  ASSERT_TRUE(tool.sceneToJSONFile(file));
  // Reads the file with the parser that the game uses for scenes; the value must come back as
  // exactly the same float.
  EXPECT_EQ(HOGSceneParser::Parse(*ReadText(file), [](auto&) { return true; }).normalItems.at(0).brightness,
            0.9f);
}

}  // namespace
}  // namespace HiddenObject
