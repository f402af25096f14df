/*
 * Checks small helpers that the levels rely on: changing the letters of words, watching a value,
 * asking for an internet connection and moving the edges of a rectangle. The word functions are
 * called many times and their results collected in a set, which shows both what can come out and
 * what can't. The others depend on passing time or a layout, so the world is stepped between the
 * calls and the checks.
 */
#include "hidden-object/core/CoreTest.h"
#include "hidden-object/core/helpers/Extensions.h"
#include "hidden-object/core/helpers/InternetCheck.h"
#include "hidden-object/core/helpers/RectTransformExt.h"
#include "hidden-object/core/helpers/SOWatcher.h"
#include "hidden-object/core/state/AltCurrency.h"
#include "services/device/Reachability.h"

namespace HiddenObject {
namespace {

using Helpers = CoreTest;

TEST_F(Helpers, WordsAreChangedLetterByLetter) {
  // Accented letters must be moved and changed as whole letters, although they take more than one
  // byte. Reversing also makes the word lower case.
  EXPECT_EQ(Extensions::Reverse("Öl Clé"), "élc lö");
  EXPECT_EQ(Extensions::FirstUppercase("épée longue"), "Épée longue");

  // The fixed seed makes the results repeatable, and 200 attempts are enough to meet every order
  // of these short words.
  auto anagramsOf = [random = Random(1)](const char* word) mutable {
    std::set<std::string> seen;
    for (int i = 0; i < 200; ++i) seen.insert(Extensions::Anagramise(word, random));
    return seen;
  };
  EXPECT_THAT(anagramsOf(""), ElementsAre(""));
  EXPECT_THAT(anagramsOf("ox"), ElementsAre("ox", "xo"));
  EXPECT_THAT(anagramsOf("Bär"), UnorderedElementsAre("bär", "brä"));
  EXPECT_THAT(anagramsOf("Lamp"), ElementsAre("lamp", "lmap"));
  // Longer words keep two letters at each end. The three in the middle, m, p and a, have 3 * 2 * 1
  // = 6 orders.
  EXPECT_THAT(anagramsOf("Compass"), AllOf(SizeIs(6), Each(MatchesRegex("co...ss"))));
  // "Leek" can't change because the two letters that may move are the same, and neither can "Egg".
  for (const char* word : {"Leek", "Egg", "Lamp", "Egg cup"})
    EXPECT_EQ(Extensions::CanBeAnagramised(word), anagramsOf(word).size() > 1) << word;
}

TEST_F(Helpers, OlderShuffleFunctionsKeepLettersOutsideTheirRange) {
  std::set<std::string> seen;
  for (int i = 0; i < 50; ++i) {
    // A range that reaches past the end of the word is cut off there, and one that begins past it
    // changes nothing. Unlike Anagramise, these functions keep capital letters.
    seen.insert({Extensions::ShuffleRange("Bär", 1, 9), Extensions::ShuffleRange("ox", 5, 1),
                 Extensions::AnagramisOLD("Lamp"), Extensions::AnagramisOLD(""),
                 Extensions::Randomise("Öl")});
  }
  EXPECT_THAT(seen, UnorderedElementsAre("Bär", "Brä", "ox", "Lamp", "Lmap", "", "Öl", "lÖ"));
}

TEST_F(Helpers, AWatcherReportsChangesUntilItsOwnerIsDestroyed) {
  Node& owner = stage.Canvas().AddChild("Counter");
  AltCurrency tokens;
  int told = 0;
  SOWatcher(owner, tokens, [&] { ++told; }, 1);
  // The value becomes 1, 2 and 3 in successive frames, but the watcher waits before it tells, so
  // the three changes are told once.
  for (tokens.val = 1; tokens.val < 3; ++tokens.val) stage.Step();
  stage.Step(0.1, 30);
  EXPECT_EQ(told, 1);
  owner.Destroy();
  // The counter outlives its owner, so this change would be noticed if the watcher were still
  // running.
  ++tokens.val;
  stage.Step(0.1, 30);
  EXPECT_EQ(told, 1);
}

TEST_F(Helpers, TheInternetCheckAlwaysAnswers) {
  struct Network : Services::Reachability {
    bool HasNetworkConnection() const override { return reachable; }
    // Both later checks wait for this same answer, which stays open until the test finishes it.
    Services::FutureAnswer<std::optional<int>> PingMilliseconds(const std::string&) override { return reply; }
    bool reachable = true;
    Services::FutureAnswer<std::optional<int>> reply = Services::MakeUnfinishedAnswer<std::optional<int>>();
  };
  Network& network = CreateSharedObject<Services::Reachability, Network>();
  std::vector<bool> answers;
  const auto check = [&] { InternetCheck([&](bool online) { answers.push_back(online); }); };
  check();
  EXPECT_THAT(answers, ElementsAre(true));
  network.reachable = false;
  check();
  // The second check has no connection and no answer. It must give up within 2.5 seconds and
  // report false.
  stage.Step(0.1, 25);
  check();
  network.reply->Finish(0);
  stage.Step();
  // The late answer reaches the third check, but the second must not answer again.
  EXPECT_THAT(answers, ElementsAre(true, false, true));
}

TEST_F(Helpers, EdgesOfARectangleCanBeMovedSeparately) {
  auto& rect = stage.Canvas().AddChild<RectNode>("Panel");
  // A pivot away from the centre shows that moving one edge doesn't shift the opposite one.
  rect.SetPivot({0.25f, 1});
  rect.SetInsets(10, 10, 10, 10);
  stage.Step();
  RectTransformExt::SetLeft(rect, 100);
  RectTransformExt::SetTop(rect, 50);
  // The canvas is 1000 by 500. The left edge at 100 and the right inset of 10 leave a width of
  // 890; the top at 50 and the bottom inset of 10 leave a height of 440.
  EXPECT_EQ(rect.ScreenRect(), (Rect{100, 10, 890, 440}));
  RectTransformExt::Zero(rect);
  EXPECT_EQ(rect.ScreenRect(), (Rect{0, 0, 1000, 500}));
}

}  // namespace
}  // namespace HiddenObject
