/*
 * Checks that items needed by a tutorial are moved to the front of the list of items to find, and
 * that a missing one is reported without stopping the rest.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "hidden-object/level/tutorials/TutorialItems.h"
#include "support/TestWorld.h"

using namespace HiddenObject;

TEST(TutorialItems, ComeBeforeTheOtherItems) {
  using Names = std::vector<std::string>;
  const struct {
    const char* artSet;
    Names listed, ordered, reports;
  } cases[] = {{"mystique-elves",
                {"Bee", "Owl", "Cat", "Kite", "Iron", "Hot Air Balloon", "Dachshund Pup"},
                {"Hot Air Balloon", "Kite", "Dachshund Pup", "Bee", "Iron", "Cat", "Owl"},
                {}},
               {"mystique-elves",
                {"Owl", "Cat", "Kite", "Iron", "Hot Air Balloon", "Dachshund Pup"},
                {"Hot Air Balloon", "Kite", "Dachshund Pup", "Iron", "Cat", "Owl"},
                {"Bee niot found!!"}},
               {"attic", {"a", "b", "c", "d", "e", "f", "g"}, {"f", "e", "d", "c", "b", "a", "g"}, {}},
               {"attic", {"a", "b"}, {"b", "a"}, {}}};
  for (const auto& [artSet, listed, expected, reports] : cases) {
    // Created anew for each case, so that the reports start empty.
    TestWorld stage;
    Names ordered;
    for (const size_t index : TutorialItems::Choose(artSet, listed).OrderWithTutorialItemsFirst(listed))
      ordered.push_back(listed[index]);
    EXPECT_EQ(ordered, expected);
    EXPECT_EQ(stage.reports, reports);
  }
}
