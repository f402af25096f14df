/*
 * Tests where the camera goes during a script, and how single shots are framed. The first half
 * compiles short stories in the test room and looks at the calls that come out, including camera
 * moves that the script doesn't contain. The second half asks CameraShot directly: it computes two
 * shots that differ in one piece of information, such as the outline of an object or the room, and
 * compares them. The shots are optional in most of these tests, so they are asserted before they
 * are dereferenced.
 */
#include "StoryCompilation.h"
#include "story/CameraShot.h"

namespace ContentBuilder::Story {
namespace {

// One room of 40 by 40 with its floor at y 0, for the tests that call CameraShot directly. It is
// much larger than the room that the compiled stories use.
const MuseumMeasurements museum{.rooms = {{{-20, 0, -20}, {20, 10, 20}}}, .shotSizeZoomedIn = 2.2f};

TEST(CameraPlanner, ShowsTheSpeaker) {
  // Each case pairs the lines of a script with the items expected from it, and the lines with #
  // produce no items. The first script has six steps but eight items, because the compiler adds a
  // ZoomOnWaypoint at the start and another one after the object was shown. A written
  // PanToCharacters usually appears as ZoomOnWaypoint; it keeps its name only in the last case,
  // with the smallest padding. The order can change too: in the fourth case the camera moves
  // before the walk, although the script says it the other way round.
  const std::pair<const char*, std::vector<std::string>> cases[] = {
      {R"(
# The camera moves to a speaker who isn't visible yet.
  walk voru lobby/den
  voru: Voru
  voru: Voru
  Camera.ZoomOnObject object=lobby/bench
  voru: Voru
  voru: Voru
)",
       {"ZoomOnWaypoint", "WalkTo", "words", "words", "ZoomOnObject", "words", "ZoomOnWaypoint", "words"}},
      {R"(
# The camera moves nearer once while a character goes on talking, but not before an object changes.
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
# The camera shows a large object first, and then moves towards the character who talks about it.
  Object.SetPlacementIndex object=lobby/stool index=1
  walk voru lobby/stool-side
  Character.LookAtObject character=voru object=lobby/stool
  voru: Voru
  voru: Voru
)",
       {"SetPlacementIndex", "ZoomOnWaypoint", "WalkTo", "LookAtObject", "ZoomOnWaypoint", "words", "words"}},
      {R"(
# The camera stays while the player types a name.
  walk voru lobby/den
  Camera.PanToCharacters character1=voru timeout=0
  voru: Voru
  Ui.Open element=Name intent="intent:/NameEntry?characterId=voru&prompt=[Text:hello]"
  voru: Voru
)",
       {"ZoomOnWaypoint", "WalkTo", "words", "Open", "words"}},
      {R"(
# A close-up lasts as long as the speakers fit into the view.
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
# Players can also move the camera this near, so one call is enough.
  Character.Spawn character=voru waypoint=lobby/den
  Camera.PanToCharacters character1=voru padding=0.8 timeout=0
  voru: Voru
  voru: Voru
)",
       {"Spawn", "ZoomOnWaypoint", "words", "words"}},
      {R"(
# Only PanToCharacters moves this near. A second call keeps the text below the face.
  Character.Spawn character=voru waypoint=lobby/den
  Camera.PanToCharacters character1=voru padding=0.5 timeout=0
  voru: Voru
  voru: Voru
)",
       {"Spawn", "PanToCharacters", "PanToWaypoint", "words", "words"}}};
  // Every script starts with a line break, which ends the line "sequence talk". The sequence is
  // the last one in the result because the scene of the test room is compiled before it.
  for (const auto& [script, items] : cases) {
    const auto content = CompileStoryAndExpectNoMistakes(std::string("sequence talk") + script);
    EXPECT_EQ(NamesOfScriptItems(content.SequenceData.Sequences.back(), content), items) << script;
  }
}

TEST(CameraPlanner, CanShowTheMiddleBetweenTwoWaypoints) {
  const auto content = CompileStoryAndExpectNoMistakes(
      "sequence s\n  Camera.ZoomOnWaypoint waypoint=lobby/door+lobby/door-side");
  // The compiler appends a new waypoint for the middle, and the call refers to its id. The two
  // waypoints are at (0, 0, -5) and (2, 0, -7), so x is 1 and z is -6; y is 1 although both of
  // them are at 0.
  const WaypointDefinition& addedWaypoint = content.Waypoints.back();
  const MethodCall zoomCall = MethodCallsInScripts(content).at(0);
  EXPECT_EQ(addedWaypoint.Position, Engine::Vec3(1, 1, -6));
  EXPECT_EQ(zoomCall.Get<WaypointId>("waypoint"), addedWaypoint.WaypointId);
}

TEST(CameraPlanner, SpokenLinesWaitForACameraThatComesFromFarAway) {
  struct Case {
    const char* zoomBeforeMove;  // from 0 (far away) to 1 (near)
    float secondsToWait;
  };
  // The script asks for timeout=0 in both cases. After an amount of 0.2 the camera has a long way
  // to go, so the compiler makes the move last 1.2 seconds before the line is spoken; after 0.95
  // it leaves the 0.
  for (const auto& [zoomBeforeMove, secondsToWait] : {Case{"0.2", 1.2f}, Case{"0.95", 0}}) {
    const auto calls = MethodCallsInScripts(CompileStoryAndExpectNoMistakes(fmt::format(R"(
sequence talk
  Character.Spawn character=voru waypoint=lobby/den
  Camera.ZoomOnWaypoint waypoint=lobby/den amount={} timeout=0
  Camera.PanToCharacters character1=voru padding=1 timeout=0
  voru: Voru
)",
                                                                                        zoomBeforeMove)));
    // Call 0 is the spawn and call 1 is the zoom, so call 2 is the move to the speaker.
    const MethodCall& moveToSpeaker = calls.at(2);
    EXPECT_EQ(moveToSpeaker.ActionCall.Timeout, secondsToWait) << zoomBeforeMove;
  }
}

TEST(CameraPlanner, ReachesAnObjectBeforeItsDesignIsChosen) {
  const auto calls = MethodCallsInScripts(CompileStoryAndExpectNoMistakes(R"(
sequence choices
  Camera.ZoomOnWaypoint waypoint=lobby/door
  Object.ShowPlacementChoices object=lobby/stool
  Object.ShowPlacementChoices object=lobby/stool
)"));
  // The script has three calls, and the compiler puts a camera move in front of each choice, at
  // the indices 1 and 3. The first move gets a second to reach the stool; the second one needs no
  // time because the same object was shown just before.
  ASSERT_EQ(calls.size(), 5);
  const MethodCall &moveBeforeFirstChoice = calls[1], &moveBeforeSecondChoice = calls[3];
  EXPECT_EQ(moveBeforeFirstChoice.ActionCall.Timeout, 1);
  EXPECT_EQ(moveBeforeSecondChoice.ActionCall.Timeout, 0);
}

TEST(CameraPlanner, ShowsTheRoomAtTheEndOfATaskAndBeforeAFinalScreen) {
  const auto content = CompileStoryAndExpectNoMistakes(R"(
task sweep stars=1: Voru
  walk voru lobby/rug
task ask stars=1: Voru
  walk voru lobby/rug
  note "hello=1"
task outside stars=1: Voru
  walk voru lobby/door-side
)");
  // All tasks are compared, so the empty scene "first" of the test room is among them. In "ask"
  // the room has to be shown before the note opens, not after it. "outside" gets no shot of the
  // room because 'lobby/door-side' has z -7, while the room ends at z -6.
  std::vector<std::pair<std::string, std::vector<std::string>>> tasksWithScriptItems;
  for (const SequenceDefinition& sequence : content.SequenceData.Sequences)
    tasksWithScriptItems.emplace_back(sequence.Name, NamesOfScriptItems(sequence, content));
  EXPECT_THAT(tasksWithScriptItems,
              ElementsAre(Pair("first", IsEmpty()), Pair("sweep", ElementsAre("WalkTo", "ZoomOnWaypoint")),
                          Pair("ask", ElementsAre("WalkTo", "ZoomOnWaypoint", "Open")),
                          Pair("outside", ElementsAre("WalkTo"))));
}

TEST(CameraPlanner, KeepsPortraitsAwayFromObjectsNearTheSpeakers) {
  const Engine::Rect benchOnScreen{-2.6f, -0.6f, 2, 1};
  CameraSubject subject{.characterPositions = {{0, 0, 0}, {2, 0, -1}}};
  // The first shot knows nothing about the bench, and the second one does. Their sizes must be
  // equal, so the bench can only be uncovered by moving the view and not by zooming out. The
  // covered part has to shrink by more than 0.2, for example from 0.5 to less than 0.3.
  const auto shotOfSpeakers = CameraShot::FindBest(subject, {});
  subject.objectOutline = benchOnScreen;
  const auto shotWithBench = CameraShot::FindBest(subject, {});
  ASSERT_TRUE(shotOfSpeakers && shotWithBench);
  EXPECT_EQ(shotWithBench->OrthographicSize(), shotOfSpeakers->OrthographicSize());
  EXPECT_LT(shotWithBench->CoveredFractionOfObject(benchOnScreen, UiOverlay::Dialogue),
            shotOfSpeakers->CoveredFractionOfObject(benchOnScreen, UiOverlay::Dialogue) - 0.2f);
}

TEST(CameraPlanner, ShowsTheTopOfTheObjectThatCharactersTalkAbout) {
  const Engine::Box largeObject{{-2, 0, 2}, {2, 5, 4}};
  // On the screen, the picture of the object is only about half as tall as its bounding box.
  const Engine::Rect pictureOnScreen{-2.5f, 1, 5, 3};
  // The subject stores only a pointer to the box, so the box has to live as long as the subject is
  // used.
  CameraSubject subject{.characterPositions = {{0, 0, 0}, {2, 0, -1}}, .objectToShow = &largeObject};
  const auto shotOfBox = CameraShot::FindBest(subject, museum);
  // The box stays set, and the outline is added to it. Both shots are then measured against the
  // outline: the one planned with the box alone hides more than 0.3 of the picture, the other one
  // less than 0.15.
  subject.objectOutline = pictureOnScreen;
  const auto shotOfPicture = CameraShot::FindBest(subject, museum);
  ASSERT_TRUE(shotOfBox && shotOfPicture);
  EXPECT_TRUE(shotOfPicture->AreAllClearlyVisible(subject.characterPositions));
  EXPECT_GT(shotOfBox->CoveredFractionOfObject(pictureOnScreen, UiOverlay::Dialogue), 0.3f);
  EXPECT_LT(shotOfPicture->CoveredFractionOfObject(pictureOnScreen, UiOverlay::Dialogue), 0.15f);
}

TEST(CameraPlanner, BystandersDoNotChangeTheSizeOfAShotForAChoice) {
  const Engine::Box stool{{-0.5f, 0, -0.5f}, {0.5f, 1, 0.5f}};
  const Engine::Rect stoolOnScreen{-0.6f, -0.4f, 1.2f, 1.5f};
  CameraSubject subject{.objectToShow = &stool,
                        .lessImportantCharacters = {{1, 0, -1}},
                        .overlay = UiOverlay::FurnitureMenu,
                        .objectOutline = stoolOnScreen};
  const auto withoutBystanders = CameraShot::FindBest(subject, museum);
  // One bystander is far from the stool and one is near it. Only the near one, at index 1, is
  // expected to stay clear of the menu; nothing is demanded for the other.
  subject.bystanders = {{5, 0, -5}, {-2, 0, -2}};
  const auto withBystanders = CameraShot::FindBest(subject, museum);
  ASSERT_TRUE(withoutBystanders && withBystanders);
  EXPECT_EQ(withBystanders->OrthographicSize(), withoutBystanders->OrthographicSize());
  EXPECT_EQ(withBystanders->CoveredFractionOfObject(stoolOnScreen, UiOverlay::FurnitureMenu), 0);
  EXPECT_FALSE(
      withBystanders->CutsOffCharacter(subject.lessImportantCharacters[0], UiOverlay::FurnitureMenu));
  EXPECT_FALSE(withBystanders->IsCoveredByFurnitureMenu(subject.bystanders[1]));
}

TEST(CameraPlanner, KeepsButtonsAwayFromObjectsAndCharactersBetweenTasks) {
  const Engine::Vec2 middleOfRoom{0, 1};
  const ImportantArea tower{.objectOutline = {-2, 3, 4, 2.4f}, .importance = 1};
  const Engine::Vec3 character{-2, 0, -2};
  const CameraShot shotOfEmptyRoom = CameraShot::FindBestOfWholeRoom(middleOfRoom, {}, {}),
                   shotOfAll = CameraShot::FindBestOfWholeRoom(middleOfRoom, {tower}, {character});
  // The shot of the empty room is measured with a tower and a character that it wasn't told about.
  // This proves that the buttons would hide them otherwise; without it, the expectations for the
  // second shot could hold by chance.
  EXPECT_GT(shotOfEmptyRoom.CoveredFractionOfObject(tower.objectOutline, UiOverlay::Buttons), 0.2f);
  EXPECT_EQ(shotOfAll.CoveredFractionOfObject(tower.objectOutline, UiOverlay::Buttons), 0);
  EXPECT_TRUE(shotOfEmptyRoom.CutsOffCharacter(character, UiOverlay::Buttons));
  EXPECT_FALSE(shotOfAll.CutsOffCharacter(character, UiOverlay::Buttons));
}

TEST(CameraPlanner, AvoidsTheOutsideWhenCharactersStandInACorner) {
  const CameraSubject subject{.characterPositions = {{1, 0, 1}, {2, 0, 0.5f}}};
  // The corner of the room is at the origin, only one or two units away from the characters. Once
  // the room is known, the target has to rise by more than 0.3 while both characters remain
  // clearly visible.
  const Engine::Box room{{0, 0, 0}, {14, 4, 12}};
  const auto shotWithoutRoom = CameraShot::FindBest(subject, {}),
             shotInRoom = CameraShot::FindBest(subject, {.rooms = {room}});
  ASSERT_TRUE(shotWithoutRoom && shotInRoom);
  EXPECT_TRUE(shotInRoom->AreAllClearlyVisible(subject.characterPositions));
  EXPECT_GT(shotInRoom->Target().y, shotWithoutRoom->Target().y + 0.3f);
}

}  // namespace
}  // namespace ContentBuilder::Story
