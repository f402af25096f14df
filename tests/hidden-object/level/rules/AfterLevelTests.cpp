#include "hidden-object/level/rules/AfterLevel.h"
#include "support/TestWorld.h"

using namespace Engine;
using namespace HiddenObject;

TEST(AfterLevel, PromptsForOneThingTheMostHelpfulFirst) {
  using enum PlayContext::LevelTrack;
  using enum LevelPrompt;
  constexpr int kFeedbackLevel = 30;
  TestWorld stage;
  ConfApi& conf = ConfApi::Instance();
  conf.Set(Conf::showFeedbackFormLevel, kFeedbackLevel);
  const struct {
    const char* name;
    PlayContext playedLevel;
    bool complete, last;
    PromptsSeen seen;
    LevelPrompt prompt;
  } cases[] = {
      {"first short try", {Main, kFeedbackLevel}, false, false, {}, LevelIsIncomplete},
      {"later short try", {Main, kFeedbackLevel}, false, false, {.incompleteLevel = true}, Feedback},
      {"short try in a quest", {Quest, 4}, false, false, {}, None},
      {"the end", {Main, kFeedbackLevel}, true, true, {.stars = 5}, NoLevelIsLeft},
      {"a quest's end", {Quest, 4}, true, true, {.stars = 2}, None},
      {"form was sent", {Main, kFeedbackLevel}, true, false, {.stars = 5, .feedback = true}, StarsCanBeSpent},
      {"first stars again", {Main, 7}, true, false, {.stars = 5, .starPrompts = 1}, None},
      {"more stars", {Main, 7}, true, false, {.stars = 8, .starPrompts = 1}, StarsCanBeSpent},
      {"enough said", {Main, 7}, true, false, {.stars = 8, .starPrompts = 2}, None}};
  for (const auto& [name, playedLevel, complete, last, seen, prompt] : cases) {
    LevelOutcome outcome{.playedLevel = playedLevel, .isLastLevel = last};
    if (complete)
      outcome.result = {.levelStatus = LevelStatus::LEVEL_COMPLETE,
                        .stars = playedLevel.IsOnMainLevelTrack() ? 3 : 0};
    EXPECT_EQ(ChoosePrompt(outcome, seen, conf), prompt) << name;
  }
}
