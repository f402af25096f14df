/*
 * Builds the small world in which the story tests run. CompileStoryWithTestRoom puts a fixed
 * beginning in front of the lines of a test and compiles both with handwritten rooms and
 * measurements; CompileStoryAndExpectNoMistakes adds checks and passes on only the content. The
 * other two functions turn that content into calls and names that are easy to compare. Tests
 * contain the ids and positions from here as plain numbers, so a change here can alter
 * expectations in the other test files.
 */
#include "StoryCompilation.h"

namespace ContentBuilder::Story {
namespace {

// The text "Voru" gets its translations here, so tests can use it for any line without repeating
// them. Moods, gestures and animations differ between the characters on purpose: cat has no
// "happy", for instance, and only voru has animations.
constexpr char kBeginning[] = R"(
room lobby id=main-lobby
character voru id=57 figure=best-friend: Voru
    de: Voru
    es: Voru
    fr: Voru
  moods neutral happy sad
  animations Clap Dig
  gestures neutral TalkNod
  gestures sad TalkBow TalkNod
character cat id=6 figure=cat small=1: Voru
  moods neutral sad
character owl id=7 figure=owl: Voru
  moods neutral happy
text hello: Hi, "you" & co
    de: Hallo
    es: Hola
    fr: Salut
action walk who where
  Character.WalkTo character=$who waypoint=$where
action fetch where
  walk cat $where
  walk voru $where
action note query
  Ui.Open element=Note intent=intent:/Note?$query
day 1 room=lobby
  milestone 50 Coin=100 hint=1
scene first id=1: Voru
)";

// The story compiler needs the moods of the characters and the layout of the game's screens.
const bool hasContent = (UseRealGameContent(), true);

}  // namespace

CompiledStory CompileStoryWithTestRoom(const std::string& storyLines) {
  // Positions are chosen for particular tests. 'lobby/before-screen' and 'lobby/behind-screen',
  // with z 28 and 30.6, are on either side of the screen, whose box reaches from 29.2 to 30.2.
  RenoJsonContainer rooms;
  rooms.Waypoints = {{.WaypointId = 11, .Name = "lobby/door", .Position = {0, 0, -5}},
                     {.WaypointId = 14, .Name = "lobby/door-side", .Position = {2, 0, -7}},
                     {.WaypointId = 15, .Name = "lobby/rug", .Position = {0, 0, -2}},
                     {.WaypointId = 16, .Name = "lobby/seats"},
                     {.WaypointId = 12, .Name = "lobby/nook"},
                     {.WaypointId = 21, .Name = "lobby/behind-screen", .Position = {30, 0, 30.6f}},
                     {.WaypointId = 22, .Name = "lobby/before-screen", .Position = {30, 0, 28}},
                     {.WaypointId = 13, .Name = "lobby/den"},
                     {.WaypointId = 20, .Name = "lobby/step", .Position = {0.7f, 0, -4.3f}},
                     {.WaypointId = 17, .Name = "lobby/mat", .Position = {0.7f, 0, -5.7f}},
                     {.WaypointId = 18, .Name = "lobby/stool-side", .Position = {8.7f, 0, 8.7f}},
                     {.WaypointId = 19, .Name = "lobby/tower-side", .Position = {17.5f, 0, 17.5f}}};
  rooms.Objects = {
      {.ObjectId = 22, .Name = "lobby/stool", .Position = {9, 0, 9}},
      {.ObjectId = 23, .Name = "lobby/tower", .Position = {20, 0, 20}},
      {.ObjectId = 24, .Name = "lobby/screen", .Position = {30, 0, 30}},
      {.ObjectId = 25, .Name = "lobby/niche", .Position = {30, 0, 30.4f}},
      {.ObjectId = 21, .Name = "lobby/bench", .Placements = {{.Name = "Oak bench", .PlacementId = 31}}}};
  rooms.ObjectGroups = {{.ObjectGroupId = 41, .Name = "lobby/seats", .ObjectIds = {22, 21}}};
  // 'lobby/door' is measured and has a waypoint but no object, so a script that uses it as an
  // object is mistaken.
  const std::map<std::string, Furniture> furniture{
      {"lobby/door", {.box = {{-2, 0, -10}, {0, 1, -8}}}},
      {"lobby/stool", {.box = {{9, 0, 9}, {10, 1, 10}}, .screenOutlineAfterRepair = {-1.2f, 7.3f, 2.4f, 4}}},
      {"lobby/tower", {.box = {{20, 0, 20}, {21, 11, 21}}, .screenOutlineAfterRepair = {-1, 16.3f, 2, 7}}},
      {"lobby/screen",
       {.box = {{28, 0, 29.2f}, {32, 3, 30.2f}}, .screenOutlineBeforeRepair = {-1.5f, 23.5f, 3, 4}}},
      {"lobby/niche", {.box = {{29.8f, 0, 30.3f}, {30.2f, 1, 30.5f}}}}};
  // The texts next to the waypoints are reasons, which appear after the word "when" in the
  // messages about mistakes.
  const MuseumMeasurements measurements{.unreachableWaypoints = {{"lobby/nook", "'lobby/desk' has look 2"}},
                                        .waypointsHidingCats = {{"lobby/den", "'lobby/desk' has look 1"}},
                                        .furniture = furniture,
                                        .rooms = {{{-7, 0, -6}, {7, 4, 6}}},
                                        .shotSizeZoomedIn = 2.2f,
                                        .animationsOfWorkingCharacters = {{"Dig", {.reach = 0.5f}}}};
  // The lines of a test are a file of their own, so line numbers in mistakes start at 1 with the
  // test's first line.
  return Compile({{"beginning", kBeginning}, {"rest", storyLines}}, rooms, measurements);
}

RenoJsonContainer CompileStoryAndExpectNoMistakes(const std::string& storyLines) {
  const CompiledStory story = CompileStoryWithTestRoom(storyLines);
  // EXPECT is needed because the fatal ASSERT macros can't be used in a function that returns a
  // value.
  EXPECT_THAT(story.mistakes, IsEmpty());
  EXPECT_THAT(story.content.FindReferencesToMissingRecords(), IsEmpty());
  return story.content;
}

std::vector<MethodCall> MethodCallsInScripts(const RenoJsonContainer& compiledStory) {
  std::vector<MethodCall> calls;
  // The list covers all scripts together, so an index counts across sequences. Each call needs a
  // metadata record with its ActionId, because the result of the search is dereferenced at once.
  for (const ActionCallDefinition& call : compiledStory.SequenceData.ActionCalls)
    calls.emplace_back(
        call, *std::ranges::find(compiledStory.ActionsMetadata, call.ActionId, &ActionMetadata::ActionId));
  return calls;
}

std::vector<std::string> NamesOfScriptItems(const SequenceDefinition& script,
                                            const RenoJsonContainer& compiledStory) {
  std::vector<std::string> names;
  const auto calls = MethodCallsInScripts(compiledStory);
  // Ids of calls count from 1 in the order of the common list, so id 1 is calls[0].
  for (const SequenceItemId& item : script.ChildSequenceItemIds)
    names.push_back(item.Type == SequenceItemId::kActionCall ? calls.at(item.Id - 1).EngineId : "words");
  return names;
}

}  // namespace ContentBuilder::Story
