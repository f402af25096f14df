/*
 * Runs the content build on a few small sources in a temporary folder and looks at the files that
 * come out. The fixture writes a valid set of pictures and sounds. Tests then change, break or
 * remove some of it, build again and compare the outputs, which shows what is rebuilt, deleted,
 * taken from the cache or refused. The tests of the cache and the configuration fill a queue of
 * their own instead of calling the fixture's build.
 */
#include <gtest/gtest.h>

#include <atomic>
#include <map>

#include "BuildQueue.h"
#include "Json.h"
#include "documents/Configuration.h"
#include "pictures/Atlases.h"
#include "sounds/Sounds.h"

using namespace ContentBuilder;
namespace fs = std::filesystem;

namespace {

// Builds a small set of authored content in a temporary folder.
class ContentTest : public testing::Test {
 protected:
  // The folder is cleared first, because a run that was killed may have left files under the same
  // process number, and these would look like results of an earlier build.
  ContentTest() {
    fs::remove_all(folder_);
    Write("pictures/palette.json", R"({"brass": "#dfa43d"})");
    Write("pictures/emoji.json", R"({"old key": "🗝"})");
    constexpr char allPictures[] = "", emojiFolder[] = "emoji";
    // The keys are folders below "pictures", and each names the atlas that its drawings go to.
    const Json atlasesByFolder{{allPictures, {{"atlas", "ui"}}}, {emojiFolder, {{"atlas", "emoji"}}}};
    Write("pictures/pictures.json", atlasesByFolder.dump());
    Write("pictures/shared/shapes.svg",
          R"(<svg><rect id="box" width="9" height="9" fill="${brass}"/></svg>)");
    Write("pictures/box.svg", DrawingThatUsesShape("box"));
    Write("sounds/instruments.json",
          R"({"bell": [{"decay": 0.1}], "wind": [{"wave": "noise", "release": 0.1}]})");
    Write("sounds/ring.json", R"({"echo": 0.5, "parts": [{"instrument": "bell", "notes": "A4/0.1 C5+E5"},
                                                         {"instrument": "wind", "notes": "A4/0.1"}]})");
  }
  ~ContentTest() override { fs::remove_all(folder_); }

  // Returns an SVG drawing that refers to a shape by its id. The build inserts this shape from the folder
  // "pictures/shared".
  static std::string DrawingThatUsesShape(const std::string& id) {
    return R"(<svg xmlns="http://www.w3.org/2000/svg" width="16" height="16"><use href="#)" + id +
           R"("/></svg>)";
  }

  void Write(const std::string& file, const std::string& text) {
    WriteFile(folder_ / "authored" / file, text);
  }

  // Every call starts with a new queue, so what a second build knows about the first can only come
  // from the output folder. Mistakes show in two ways: as an exception, or as false from the
  // queue.
  bool Build(const std::string& outputFolder) {
    BuildQueue queue(folder_ / outputFolder);
    AddAtlases(folder_ / "authored/pictures", queue);
    AddSounds(folder_ / "authored/sounds", queue);
    return queue.Run();
  }

  // Returns the contents of all built files by path.
  std::map<std::string, std::string> ReadFiles(const std::string& outputFolder) {
    std::map<std::string, std::string> contentsByPath;
    for (const auto& entry : fs::recursive_directory_iterator(folder_ / outputFolder)) {
      if (entry.is_regular_file())
        contentsByPath[entry.path().lexically_relative(folder_ / outputFolder)] = ReadFile(entry.path());
    }
    return contentsByPath;
  }

  // The process number keeps test processes that run at the same time out of each other's folders.
  // Tests in one process share the path, so each must leave it empty.
  fs::path folder_ = fs::temp_directory_path() / ("content-builder-test-" + std::to_string(getpid()));
};

TEST_F(ContentTest, SameSourcesGiveTheSameBytes) {
  ASSERT_TRUE(Build("first"));
  ASSERT_TRUE(Build("second"));
  EXPECT_EQ(ReadFiles("first").size(), 5u);  // two atlases, their index, a sound and made.json
  EXPECT_EQ(ReadFiles("first"), ReadFiles("second"));
}

TEST_F(ContentTest, RebuildsOnlyFilesWithChangedSourcesAndDeletesFilesWithoutSources) {
  ASSERT_TRUE(Build("made"));
  const auto filesBefore = ReadFiles("made");
  constexpr char notRebuilt[] = "not rebuilt";
  // The outputs are overwritten with a marker. A file that still contains it after the next build
  // wasn't written again.
  for (const char* file : {"atlases/ui-0.png", "atlases/emoji-0.png", "sounds/ring.ogg"}) {
    WriteFile(folder_ / "made" / file, notRebuilt);
  }
  // The colour reaches the atlas "ui" by a detour: box.svg uses a shape from shapes.svg, which is
  // filled with "brass". The emoji don't use the palette, so their atlas must stay as it is.
  Write("pictures/palette.json", R"({"brass": "#ff0000"})");
  fs::remove(folder_ / "authored/sounds/ring.json");

  ASSERT_TRUE(Build("made"));

  auto after = ReadFiles("made");
  EXPECT_EQ(after["atlases/emoji-0.png"], notRebuilt);
  EXPECT_NE(after["atlases/ui-0.png"], notRebuilt);
  EXPECT_NE(after["atlases/ui-0.png"], filesBefore.at("atlases/ui-0.png"));
  EXPECT_FALSE(after.contains("sounds/ring.ogg"));
}

TEST_F(ContentTest, BuildFoldersShareFilesThroughTheCache) {
  // Atomic, so that the count stays right even if the queue makes files on several threads.
  std::atomic<int> filesMade = 0;
  const auto build = [&](const char* outputFolder, const std::string& source) {
    BuildQueue queue(folder_ / outputFolder, BuildCache(folder_ / "cache"));
    for (const std::string name : {"a", "b"}) {
      const auto make = [&filesMade, content = name + " from " + source] {
        ++filesMade;
        return content;
      };
      // Both files have the same fingerprint but different contents, so the cache must also tell
      // them apart by name.
      queue.Add({name, Fingerprint().Add(source), make});
    }
    EXPECT_TRUE(queue.Run());
    auto files = ReadFiles(outputFolder);
    EXPECT_EQ(files["a"], "a from " + source);
    EXPECT_EQ(files["b"], "b from " + source);
  };
  build("first", "old source");
  EXPECT_EQ(filesMade, 2);
  build("second", "old source");
  EXPECT_EQ(filesMade, 2) << "both files are in the cache";
  // The folder "second" already has both files, but their fingerprints no longer match, so the
  // count rises from 2 to 4.
  build("second", "new source");
  EXPECT_EQ(filesMade, 4);
}

TEST_F(ContentTest, TheConfigurationMustHaveExactlyTheKeysOfTheGame) {
  // In a merge patch, null removes a key and an object is merged into the existing one. The queue
  // never runs here, so the exceptions come from adding the configuration.
  const auto addConfigurationWithChanges = [&](const char* changes) {
    Json configuration = ReadJson(AUTHORED_CONFIGURATION);
    configuration.merge_patch(Json::parse(changes));
    Write("config.json", configuration.dump());
    BuildQueue queue(folder_ / "made");
    AddGameConfiguration(folder_ / "authored/config.json", queue);
  };
  EXPECT_NO_THROW(addConfigurationWithChanges(R"({"B": {"numHints": null}})"));
  EXPECT_THROW(addConfigurationWithChanges(R"({"A": {"numHints": null}})"), std::runtime_error);
  EXPECT_THROW(addConfigurationWithChanges(R"({"B": {"numHits": {"l0": 1}}})"), std::runtime_error);
}

TEST_F(ContentTest, MistakesInSourcesAreErrors) {
  Write("pictures/box.svg", DrawingThatUsesShape("missing"));
  EXPECT_THROW(Build("made"), std::runtime_error);
  // The drawing is repaired, so that the failures below can only come from the score.
  Write("pictures/box.svg", DrawingThatUsesShape("box"));
  constexpr char unknownNote[] = R"({"parts": [{"instrument": "bell", "notes": "H4"}]})";
  constexpr char misspeltSetting[] = R"({"ecko": 1})";
  for (const char* faultyScore : {unknownNote, misspeltSetting}) {
    Write("sounds/ring.json", faultyScore);
    EXPECT_FALSE(Build("made"));
  }
}

}  // namespace
