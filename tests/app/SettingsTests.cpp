/*
 * Checks how settings are read from arguments and from a file named among them, including the
 * inputs that must give no settings at all.
 */
#include <gtest/gtest.h>

#include "app/Settings.h"
#include "engine/files/Files.h"
#include "support/TestWorld.h"

using namespace App;
using namespace Engine;

namespace {

std::optional<Settings> Read(const std::vector<std::string>& arguments) {
  return Settings::FromArguments(arguments);
}

}  // namespace

TEST(Settings, LaterArgumentsAndFilesOverrideEarlierOnes) {
  const TestDataFolder folder;
  const std::string file = DataFolder() / "settings.json";
  ASSERT_TRUE(WriteFile(file, R"({"size": "800x600", "level": 3, "language": "de", "fullscreen": false})"));

  // Position decides: the file follows "--level 9", so its level 3 wins and becomes the index 2,
  // while "--language fr" follows the file and replaces "de".
  const auto settings = Read({"--level", "9", "--settings", file, "--language", "fr", "--seed", "7"});
  ASSERT_TRUE(settings);
  EXPECT_EQ(settings->width, 800);
  EXPECT_EQ(settings->level, 2);
  EXPECT_EQ(settings->language, "fr");
  EXPECT_EQ(settings->seed, 7u);
  EXPECT_FALSE(settings->fullscreen);
}

// Covers values out of range, trailing letters, missing values, unknown names and a file that
// doesn't exist.
TEST(Settings, InvalidArgumentsAreRejected) {
  const std::vector<std::string> cases[] = {
      {"--level", "0"}, {"--level", "2x"}, {"--level"},  {"--mode", "UNSET"},       {"--size", "800"},
      {"--seed", "-1"}, {"level", "2"},    {"--colour"}, {"--settings", "/nowhere"}};
  for (const auto& arguments : cases) EXPECT_FALSE(Read(arguments)) << testing::PrintToString(arguments);
}
