#include "Telling.h"
#include "story/Shot.h"

namespace ContentBuilder::Story {
namespace {

const Ground ground{.rooms = {{{-20, 0, -20}, {20, 10, 20}}}, .closest = 2.2f};

TEST(Camera, ShowsWhoSpeaks) {
  const std::pair<const char*, std::vector<std::string>> cases[] = {
      {R"(
# It goes along to where somebody speaks, unless it shows her already.
  walk voru lobby/den
  voru: Voru
  voru: Voru
  Camera.ZoomOnObject object=lobby/bench
  voru: Voru
  voru: Voru
)",
       {"ZoomOnWaypoint", "WalkTo", "words", "words", "ZoomOnObject", "words", "ZoomOnWaypoint", "words"}},
      {R"(
# It comes nearer once while they go on talking, but not before a change.
  walk voru lobby/den
  Camera.PanToCharacters character1=voru padding=4 timeout=0
  voru: Voru
  voru: Voru
  Object.SetPlacementIndex object=lobby/bench index=0
  voru: Voru
  voru: Voru
  voru: Voru
)",
       {"WalkTo", "ZoomOnWaypoint", "words", "words", "SetPlacementIndex", "ZoomOnWaypoint", "words", "words",
        "words"}},
      {R"(
# It glides from a great thing to whoever speaks of it.
  Object.SetPlacementIndex object=lobby/stool index=1
  walk voru lobby/stool-side
  Character.LookAtObject character=voru object=lobby/stool
  voru: Voru
  voru: Voru
)",
       {"SetPlacementIndex", "ZoomOnWaypoint", "WalkTo", "LookAtObject", "ZoomOnWaypoint", "words", "words"}},
      {R"(
# It stays while a name is asked.
  walk voru lobby/den
  Camera.PanToCharacters character1=voru timeout=0
  voru: Voru
  Ui.Open element=Name intent="intent:/NameEntry?characterId=voru&prompt=[Text:hello]"
  voru: Voru
)",
       {"ZoomOnWaypoint", "WalkTo", "words", "Open", "words"}},
      {R"(
# A close-up lasts while it has room for those who speak.
  walk voru lobby/den
  walk owl lobby/rug
  Camera.PanToCharacters character1=voru character2=owl padding=1 timeout=0
  voru to=owl: Voru
  Character.PlayAnimation character=voru animation=Clap
  owl: Voru
  walk cat lobby/door-side
  cat: Voru
)",
       {"WalkTo", "WalkTo", "ZoomOnWaypoint", "words", "PlayAnimation", "words", "ZoomOnWaypoint", "WalkTo",
        "words"}},
      {R"(
# Players can come as near as this.
  Character.Spawn character=voru waypoint=lobby/den
  Camera.PanToCharacters character1=voru padding=0.8 timeout=0
  voru: Voru
  voru: Voru
)",
       {"Spawn", "ZoomOnWaypoint", "words", "words"}},
      {R"(
# Only the call itself comes as near as faces, which are above the words.
  Character.Spawn character=voru waypoint=lobby/den
  Camera.PanToCharacters character1=voru padding=0.5 timeout=0
  voru: Voru
  voru: Voru
)",
       {"Spawn", "PanToCharacters", "PanToWaypoint", "words", "words"}}};
  for (const auto& [script, items] : cases) {
    const auto content = ContentOf(std::string("sequence talk") + script);
    EXPECT_EQ(ItemsOf(content.SequenceData.Sequences.back(), content), items) << script;
  }
}

TEST(Camera, CanLookBetweenTwoPlaces) {
  const auto content = ContentOf("sequence s\n  Camera.ZoomOnWaypoint waypoint=lobby/door+lobby/door-side");
  const WaypointDefinition& middle = content.Waypoints.back();
  EXPECT_EQ(middle.Position, Engine::Vec3(1, 1, -6));
  EXPECT_EQ(CallsOf(content).at(0).Get<WaypointId>("waypoint"), middle.WaypointId);
}

TEST(Camera, WordsWaitForACameraThatComesFromFarAway) {
  for (const auto& [amount, seconds] : {std::pair("0.2", 1.2f), {"0.95", 0.f}}) {
    const auto calls = CallsOf(ContentOf(fmt::format(R"(
sequence talk
  Character.Spawn character=voru waypoint=lobby/den
  Camera.ZoomOnWaypoint waypoint=lobby/den amount={} timeout=0
  Camera.PanToCharacters character1=voru padding=1 timeout=0
  voru: Voru
)",
                                                     amount)));
    EXPECT_EQ(calls.at(2).ActionCall.Timeout, seconds) << amount;
  }
}

TEST(Camera, IsThereBeforeAChoice) {
  const auto calls = CallsOf(ContentOf(R"(
sequence choices
  Camera.ZoomOnWaypoint waypoint=lobby/door
  Object.ShowPlacementChoices object=lobby/stool
  Object.ShowPlacementChoices object=lobby/stool
)"));
  ASSERT_EQ(calls.size(), 5);
  EXPECT_EQ(calls[1].ActionCall.Timeout, 1);
  EXPECT_EQ(calls[3].ActionCall.Timeout, 0);
}

TEST(Camera, ShowsTheRoomAfterATaskBeforeAnythingIsAsked) {
  const auto content = ContentOf(R"(
task sweep stars=1: Voru
  walk voru lobby/rug
task ask stars=1: Voru
  walk voru lobby/rug
  note "hello=1"
task outside stars=1: Voru
  walk voru lobby/door-side
)");
  std::vector<std::vector<std::string>> tasks;
  for (const SequenceDefinition& sequence : content.SequenceData.Sequences)
    tasks.push_back(ItemsOf(sequence, content));
  EXPECT_THAT(tasks, ElementsAre(IsEmpty(), ElementsAre("WalkTo", "ZoomOnWaypoint"),
                                 ElementsAre("WalkTo", "ZoomOnWaypoint", "Open"), ElementsAre("WalkTo")));
}

TEST(Camera, PortraitsLeaveFreeWhatStandsBesideThoseWhoSpeak) {
  const Engine::Rect bench{-2.6f, -0.6f, 2, 1};
  Motif motif{.people = {{0, 0, 0}, {2, 0, -1}}};
  const auto without = Shot::Of(motif, {});
  motif.outline = bench;
  const auto with = Shot::Of(motif, {});
  ASSERT_TRUE(without && with);
  EXPECT_EQ(with->Size(), without->Size());
  EXPECT_LT(with->ShareCut(bench, Cover::Words), without->ShareCut(bench, Cover::Words) - 0.2f);
}

TEST(Camera, WhatTheyTalkAboutIsSeenToItsTop) {
  const Engine::Box giant{{-2, 0, 2}, {2, 5, 4}};
  const Engine::Rect painted{-2.5f, 1, 5, 3};  // most of the bounding box is empty
  Motif motif{.people = {{0, 0, 0}, {2, 0, -1}}, .thing = &giant};
  const auto beheaded = Shot::Of(motif, ground);
  motif.outline = painted;
  const auto whole = Shot::Of(motif, ground);
  ASSERT_TRUE(beheaded && whole);
  EXPECT_TRUE(whole->Shows(motif.people));
  EXPECT_GT(beheaded->ShareCut(painted, Cover::Words), 0.3f);
  EXPECT_LT(whole->ShareCut(painted, Cover::Words), 0.15f);
}

TEST(Camera, WhoeverOnlyWatchesKeepsTheCameraFromNoLookThatIsChosen) {
  const Engine::Box stool{{-0.5f, 0, -0.5f}, {0.5f, 1, 0.5f}};
  const Engine::Rect painted{-0.6f, -0.4f, 1.2f, 1.5f};
  Motif motif{.thing = &stool, .others = {{1, 0, -1}}, .cover = Cover::Looks, .outline = painted};
  const auto alone = Shot::Of(motif, ground);
  motif.bystanders = {{5, 0, -5}, {-2, 0, -2}};
  const auto watched = Shot::Of(motif, ground);
  ASSERT_TRUE(alone && watched);
  EXPECT_EQ(watched->Size(), alone->Size());
  EXPECT_EQ(watched->ShareCut(painted, Cover::Looks), 0);
  EXPECT_FALSE(watched->Cuts(motif.others[0], Cover::Looks));
  EXPECT_FALSE(watched->IsBehindLooks(motif.bystanders[1]));
}

TEST(Camera, BetweenTasksThingsAndPeopleAreClearOfButtons) {
  const Engine::Rect tower{-2, 3, 4, 2.4f};
  const std::vector<Engine::Vec3> people{{-2, 0, -2}};
  const Shot plain = Shot::AtRest({0, 1}, {}, {}), clear = Shot::AtRest({0, 1}, {{tower, 1}}, people);
  EXPECT_GT(plain.ShareCut(tower, Cover::Buttons), 0.2f);
  EXPECT_EQ(clear.ShareCut(tower, Cover::Buttons), 0);
  EXPECT_TRUE(plain.Cuts(people[0], Cover::Buttons));
  EXPECT_FALSE(clear.Cuts(people[0], Cover::Buttons));
}

TEST(Camera, TheRoomFillsThePictureOfWhoeverStandsInItsCorner) {
  const Motif motif{{{1, 0, 1}, {2, 0, 0.5f}}};
  const auto anywhere = Shot::Of(motif, {}), inRoom = Shot::Of(motif, {.rooms = {{{0, 0, 0}, {14, 4, 12}}}});
  ASSERT_TRUE(anywhere && inRoom);
  EXPECT_TRUE(inRoom->Shows(motif.people));
  EXPECT_GT(inRoom->Target().y, anywhere->Target().y + 0.3f);
}

}  // namespace
}  // namespace ContentBuilder::Story
