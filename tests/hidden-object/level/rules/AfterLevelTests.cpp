/*
 * Checks which single prompt follows a level when several could apply. ChoosePrompt weighs the
 * outcome of the level, the conditions that the player has already met and a level number from the
 * settings. Many cases use the feedback level on purpose, so that two or more prompts compete and
 * the order of priority becomes visible.
 */
#include "hidden-object/level/rules/AfterLevel.h"
#include "support/TestWorld.h"

using namespace Engine;
using namespace HiddenObject;

TEST(AfterLevel, ShowsOnlyTheMostImportantPrompt) {
  using enum PlayContext::LevelCategory;
  using enum LevelPrompt;
  constexpr int kFeedbackLevel = 30;
  TestWorld stage;
  ConfApi& conf = ConfApi::Instance();
  conf.Set(Conf::showFeedbackFormLevel, kFeedbackLevel);
  const struct {
    const char* name;
    PlayContext playedLevel;
    bool isComplete, isLastLevel;
    PromptConditions conditions;
    // In the first case feedback is also due, but the explanation of the missing points wins. Once
    // that was given, the second case falls through to the feedback form, which doesn't require a
    // completed level.
    LevelPrompt expectedPrompt;
  } cases[] = {{.name = "first short try",
                .playedLevel = {Main, kFeedbackLevel},
                .isComplete = false,
                .isLastLevel = false,
                .conditions = {},
                .expectedPrompt = NotEnoughPoints},
               {.name = "later short try",
                .playedLevel = {Main, kFeedbackLevel},
                .isComplete = false,
                .isLastLevel = false,
                .conditions = {.wasIncompleteLevelExplained = true},
                .expectedPrompt = Feedback},
               {.name = "short try in a quest",
                .playedLevel = {Quest, 4},
                .isComplete = false,
                .isLastLevel = false,
                .conditions = {},
                .expectedPrompt = None},
               {.name = "the end",
                .playedLevel = {Main, kFeedbackLevel},
                .isComplete = true,
                .isLastLevel = true,
                .conditions = {.stars = 5},
                .expectedPrompt = NoLevelIsLeft},
               {.name = "a quest's end",
                .playedLevel = {Quest, 4},
                .isComplete = true,
                .isLastLevel = true,
                .conditions = {.stars = 2},
                .expectedPrompt = None},
               {.name = "form was sent",
                .playedLevel = {Main, kFeedbackLevel},
                .isComplete = true,
                .isLastLevel = false,
                .conditions = {.stars = 5, .canAskForFeedback = false},
                .expectedPrompt = StarsCanBeSpent},
               {.name = "first stars again",
                .playedLevel = {Main, 7},
                .isComplete = true,
                .isLastLevel = false,
                .conditions = {.stars = 5, .shownStarPrompts = 1},
                .expectedPrompt = None},
               {.name = "more stars",
                .playedLevel = {Main, 7},
                .isComplete = true,
                .isLastLevel = false,
                .conditions = {.stars = 8, .shownStarPrompts = 1},
                .expectedPrompt = StarsCanBeSpent},
               {.name = "enough said",
                .playedLevel = {Main, 7},
                .isComplete = true,
                .isLastLevel = false,
                .conditions = {.stars = 8, .shownStarPrompts = 2},
                .expectedPrompt = None}};
  for (const auto& [name, playedLevel, isComplete, isLastLevel, conditions, expectedPrompt] : cases) {
    LevelOutcome outcome{.playedLevel = playedLevel, .isLastLevel = isLastLevel};
    // An incomplete level keeps the default result. A completed one gets 3 stars on the main track
    // and none in a quest, as ScoreLevel would give.
    if (isComplete)
      outcome.result = {.levelStatus = LevelStatus::LEVEL_COMPLETE,
                        .stars = playedLevel.IsOnMainLevelTrack() ? 3 : 0};
    EXPECT_EQ(ChoosePrompt(outcome, conditions, conf), expectedPrompt) << name;
  }
}
