/*
 * Checks where an ambient effect is placed and how it behaves for a window of 2000 x 1000.
 * ForEffect takes the effect's name, an option and a wind direction and returns plain settings, so
 * a table of cases is enough.
 */
#include <gtest/gtest.h>

#include "hidden-object/level/ambience/VisualEffectSettings.h"

using namespace Engine;
using namespace HiddenObject::sfx;

TEST(VisualEffectSettings, DependOnTheOptionAndTheWindDirection) {
  using enum DIR;
  const struct {
    const char *sfx, *option;
    DIR direction;
    Vec2 size, position;
    bool reversed = false, watched = false;
    float rate = 0;
  } cases[] = {
      {"Snow", "Bottom", LR, {2000, 180}, {0, 590}},
      {"Embers", "", RL, {2000, 180}, {0, -590}},
      {"Dust", "Top", LR, {2000, 180}, {0, 510}},
      {"Fireflies", "Bottom", LR, {2000, 180}, {0, -428}},
      {"Golden Sparkles", "Top", LR, {2000, 1000}, {0, 100}},
      {"Butterflies", "", LR, {400, 1000}, {-1200, 0}, true},
      {"Clouds", "Top", RL, {2000, 180}, {2600, 510}, true},
      {"Fog", "Top", LR, {2000, 180}, {-2000, 410}, false, false, 5},
      {"Fog", "Anywhere", RL, {2000, 1000}, {2000, 0}, true, true},
      {"Smoke", "Bottom", LR, {2000, 180}, {2000, -410}, false, false, 5},
  };
  for (const auto& expected : cases) {
    SCOPED_TRACE(std::string(expected.sfx) + " " + expected.option);
    const auto settings =
        VisualEffectSettings::ForEffect(expected.sfx, expected.option, expected.direction, {2000, 1000});
    // Sizes and positions are computed floats, so a small distance is allowed.
    EXPECT_LT(glm::distance(settings.size, expected.size), 0.01f);
    EXPECT_LT(glm::distance(settings.position, expected.position), 0.01f);
    EXPECT_EQ(settings.reversed, expected.reversed);
    EXPECT_EQ(settings.fpsCheckOn, expected.watched);
    EXPECT_EQ(settings.rate, expected.rate);
  }
  // Names are matched with their case, and an unknown one gives NONE.
  EXPECT_EQ(VisualEffectSettings::ForEffect("snow", "", LR, {2000, 1000}).sfxType, SFX_TYPE::NONE);
}
