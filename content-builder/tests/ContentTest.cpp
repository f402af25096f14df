#include <gtest/gtest.h>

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
  ContentTest() {
    fs::remove_all(folder_);
    Write("pictures/palette.json", R"({"brass": "#dfa43d"})");
    Write("pictures/emoji.json", R"({"old key": "🗝"})");
    Write("pictures/pictures.json", R"({"": {"atlas": "ui"}, "emoji": {"atlas": "emoji"}})");
    Write("pictures/shared/shapes.svg",
          R"(<svg><rect id="box" width="9" height="9" fill="${brass}"/></svg>)");
    Write("pictures/box.svg", Drawing("#box"));
    Write("sounds/instruments.json",
          R"({"bell": [{"decay": 0.1}], "wind": [{"wave": "noise", "release": 0.1}]})");
    Write("sounds/ring.json", R"({"echo": 0.5, "parts": [{"instrument": "bell", "notes": "A4/0.1 C5+E5"},
                                                         {"instrument": "wind", "notes": "A4/0.1"}]})");
  }
  ~ContentTest() override { fs::remove_all(folder_); }

  static std::string Drawing(const std::string& shape) {
    return R"(<svg xmlns="http://www.w3.org/2000/svg" width="16" height="16"><use href=")" + shape +
           R"("/></svg>)";
  }

  void Write(const std::string& file, const std::string& text) {
    WriteFile(folder_ / "authored" / file, text);
  }

  bool Make(const std::string& output) {
    BuildQueue queue(folder_ / output);
    AddAtlases(folder_ / "authored/pictures", queue);
    AddSounds(folder_ / "authored/sounds", queue);
    return queue.Run();
  }

  std::map<std::string, std::string> Files(const std::string& output) {
    std::map<std::string, std::string> files;
    for (const auto& entry : fs::recursive_directory_iterator(folder_ / output)) {
      if (entry.is_regular_file())
        files[entry.path().lexically_relative(folder_ / output)] = ReadFile(entry.path());
    }
    return files;
  }

  fs::path folder_ = fs::temp_directory_path() / ("content-builder-test-" + std::to_string(getpid()));
};

TEST_F(ContentTest, SameSourcesGiveTheSameBytes) {
  ASSERT_TRUE(Make("first"));
  ASSERT_TRUE(Make("second"));
  EXPECT_EQ(Files("first").size(), 5u);  // two atlases, their index, a sound and made.json
  EXPECT_EQ(Files("first"), Files("second"));
}

TEST_F(ContentTest, MakesOnlyWhatChangedAndRemovesWhatIsNoLongerMade) {
  ASSERT_TRUE(Make("made"));
  const auto before = Files("made");
  for (const char* file : {"atlases/ui-0.png", "atlases/emoji-0.png", "sounds/ring.ogg"}) {
    WriteFile(folder_ / "made" / file, "untouched");
  }
  Write("pictures/palette.json", R"({"brass": "#ff0000"})");
  fs::remove(folder_ / "authored/sounds/ring.json");

  ASSERT_TRUE(Make("made"));

  auto after = Files("made");
  EXPECT_EQ(after["atlases/emoji-0.png"], "untouched");
  EXPECT_NE(after["atlases/ui-0.png"], "untouched");
  EXPECT_NE(after["atlases/ui-0.png"], before.at("atlases/ui-0.png"));
  EXPECT_FALSE(after.contains("sounds/ring.ogg"));
}

TEST_F(ContentTest, BuildsShareProductsThroughTheStoreroom) {
  int timesMade = 0;
  const auto build = [&](const char* output, const std::string& source) {
    BuildQueue queue(folder_ / output, BuildCache(folder_ / "storeroom"));
    for (const char* name : {"a", "b"})
      queue.Add({name, Fingerprint().Add(source),
                 [&, name] { return name + source + (*name == 'a' ? std::to_string(++timesMade) : ""); }});
    EXPECT_TRUE(queue.Run());
    return Files(output)["a"] + " " + Files(output)["b"];
  };
  EXPECT_EQ(build("first", "x"), "ax1 bx");
  EXPECT_EQ(build("second", "x"), "ax1 bx");
  EXPECT_EQ(build("second", "y"), "ay2 by");
}

TEST_F(ContentTest, TheConfigurationMustHaveExactlyTheKeysOfTheGame) {
  const auto addWith = [&](const char* changes) {
    Json document = ReadJson(AUTHORED_CONFIGURATION);
    document.merge_patch(Json::parse(changes));
    Write("config.json", document.dump());
    BuildQueue queue(folder_ / "made");
    AddConfiguration(folder_ / "authored/config.json", queue);
  };
  EXPECT_NO_THROW(addWith(R"({"B": {"numHints": null}})"));
  EXPECT_THROW(addWith(R"({"A": {"numHints": null}})"), std::runtime_error);
  EXPECT_THROW(addWith(R"({"B": {"numHits": {"l0": 1}}})"), std::runtime_error);
}

TEST_F(ContentTest, MistakesInSourcesAreErrors) {
  Write("pictures/box.svg", Drawing("#bx"));
  EXPECT_THROW(Make("made"), std::runtime_error);
  Write("pictures/box.svg", Drawing("#box"));
  Write("sounds/ring.json", R"({"parts": [{"instrument": "bell", "notes": "H4"}]})");
  EXPECT_FALSE(Make("made"));
  Write("sounds/ring.json", R"({"ecko": 1})");
  EXPECT_FALSE(Make("made"));
}

}  // namespace
