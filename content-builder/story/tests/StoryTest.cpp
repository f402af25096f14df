/*
 * Tests what the compiler makes of short stories: calls, looks, portraits, gestures, the order of
 * tasks, ids, chatter and translations, and finally the mistakes it reports. Most tests compile
 * their lines with CompileStoryAndExpectNoMistakes and then examine one table of the result, so an
 * unexpected mistake makes them fail too. The tests about mistakes read the list of messages
 * instead. Numbers in the expectations are mostly ids from the test room, such as 57 for voru, 6
 * for cat and 7 for owl.
 */
#include "StoryCompilation.h"
#include "engine/files/Content.h"
#include "engine/files/Files.h"
#include "museum/data/text/Csv.h"
#include "utils/QueryString.h"

namespace ContentBuilder::Story {
namespace {

TEST(Story, ActionsBecomeMethodCallsWithIds) {
  const auto calls = MethodCallsInScripts(CompileStoryAndExpectNoMistakes(R"(
sequence tour
  fetch lobby/door move_speed=2 timeout=0.5
  Object.SetPlacement object=lobby/bench placement="Oak bench"
  Core.UnlockRoom room=lobby disable_auto_lighten=false
  note "task=[Task:first]&text=[Text:hello]"
sequence choice
  Object.ShowPlacementChoices object=lobby/bench characterVisibility=AllHidden
)"));
  // Names have been replaced by ids here: "Oak bench" became 31 and AllHidden became 2. "fetch"
  // turns into two walks, and the extra argument move_speed reaches only the last of them. The
  // call that opens the note is skipped with _ because its address is examined in parts below.
  const auto reads = [](const char* text) { return Property(&MethodCall::ToString, text); };
  ASSERT_THAT(calls, ElementsAre(reads("Character.WalkTo(character: 6, waypoint: 11)"),
                                 reads("Character.WalkTo(character: 57, move_speed: 2, waypoint: 11)"),
                                 reads("Object.SetPlacement(object: 21, placement: 31)"),
                                 reads("Core.UnlockRoom(disable_auto_lighten: false, room: main-lobby)"), _,
                                 reads("Object.ShowPlacementChoices(characterVisibility: 2, object: 21)")));
  const MethodCall &firstCallOfFetch = calls[0], &lastCallOfFetch = calls[1], &callThatOpensNote = calls[4];
  // The timeout written after "fetch" belongs to its last call as well, so the cat's walk doesn't
  // hold up the script.
  EXPECT_FALSE(firstCallOfFetch.ActionCall.HasTimeout);
  EXPECT_TRUE(lastCallOfFetch.ActionCall.HasTimeout);
  EXPECT_EQ(lastCallOfFetch.ActionCall.Timeout, 0.5f);
  // The text of "hello" contains quotes and an ampersand. They must be escaped in the address;
  // otherwise, the parser would split the text at the "&" and find more than two parameters.
  const auto url = callThatOpensNote.Get<std::string>("intent");
  EXPECT_THAT(Zelbrook::Utils::QueryString::Parse(url.substr(url.find('?'))),
              ElementsAre(Pair("task", "1"), Pair("text", "Hi, \"you\" & co")));
}

TEST(Story, AGroupCanBeUsedLikeAnObject) {
  const auto calls = MethodCallsInScripts(CompileStoryAndExpectNoMistakes(R"(
sequence seats
  Object.SetPlacementIndex object=lobby/seats index=1
  Camera.PanToObject object=lobby/seats
)"));
  // A change of placement becomes a call of another method, which takes the id of the group. The
  // camera call keeps its method and gets a single member instead, 21 out of {22, 21}.
  EXPECT_EQ(calls.at(0).ToString(), "ObjectGroup.SetPlacementIndex(group: 41, index: 1)");
  EXPECT_EQ(calls.at(1).ToString(), "Camera.PanToObject(object: 21)");
}

TEST(Story, ASpeakerWhoNamesThePlayerLooksAtTheCameraUnlessTurnedToAnObject) {
  // The name has to be asked for with Ui.Open first, because a line with {Player.Name} is reported
  // as a mistake before that. The player is named once before voru turns to the stool and once
  // after it, and only the first line may add a LookAtCamera.
  const auto content = CompileStoryAndExpectNoMistakes(R"(
sequence talk
  walk voru lobby/den
  Ui.Open element=Name intent="intent:/NameEntry?characterId=player&prompt=[Text:hello]"
  voru: {Player.Name}?
    de: {Player.Name}?
    es: ¿{Player.Name}?
    fr: {Player.Name} ?
  Character.LookAtObject character=voru object=lobby/stool
  voru: {Player.Name}?
)");
  const auto scriptItems = NamesOfScriptItems(content.SequenceData.Sequences.back(), content);
  EXPECT_EQ(std::ranges::count(scriptItems, "LookAtCamera"), 1);
  // The script ends with a line, the turn to the stool and another line, so the third item from
  // the end is the line before the turn. If it is "words", no call was inserted between that line
  // and the turn.
  const std::string& itemBeforeTurnToObject = scriptItems.at(scriptItems.size() - 3);
  EXPECT_EQ(itemBeforeTurnToObject, "words");
  // This applies to both lines, whether the speaker looks at the camera or at the stool.
  for (const auto& spokenLine : content.SequenceData.DialogueSlides)
    EXPECT_EQ(spokenLine.ActorAutoLook, CharacterLookType::ListenerOnly);
}

TEST(Story, AFinalChangeStaysVisibleForAMoment) {
  const auto calls = MethodCallsInScripts(CompileStoryAndExpectNoMistakes(R"(
sequence work
  walk voru lobby/den
  Object.SetPlacementIndex object=lobby/bench index=0
  Object.SetPlacementIndex object=lobby/bench index=1
)"));
  // The script has three calls. The fourth is added before the final change and turns voru to the
  // bench, so the indices below are valid only if the count is right.
  ASSERT_EQ(calls.size(), 4);
  const MethodCall &firstChange = calls[1], &addedCall = calls[2], &finalChange = calls[3];
  EXPECT_FALSE(firstChange.ActionCall.HasTimeout);
  EXPECT_EQ(addedCall.ToString(), "Character.LookAtObject(character: 57, object: 21)");
  // Nothing follows the final change, so its timeout is what keeps the script running while
  // players look at the result. The earlier change gets none.
  constexpr float secondsUntilScriptEnds = 2.5f;
  EXPECT_EQ(finalChange.ActionCall.Timeout, secondsUntilScriptEnds);
}

TEST(Story, PortraitsShowTheSpeakersOnTheRightSidesAndInTheRightMoods) {
  // Each spoken line is described by six numbers:
  // - the character on the left, and the portrait that this character shows
  // - the character on the right, and the portrait that this character shows
  // - the side that speaks: 0 is left, 1 is right
  // - 1 if the speaker makes no gesture, otherwise 0
  using Slide = std::array<int, 6>;
  // A portrait is the position of the mood in the character's own list, counted from 1: "sad" is 3
  // for voru, but 2 for cat. An empty side has two zeros. In the first case owl takes the left
  // side from voru, because cat, who spoke last, stays on the right. In the second case voru
  // speaks three of the four lines' worth of time at x 2 while cat is at x 0, so voru remains on
  // the right even after walking to x 0.
  const std::pair<const char*, std::vector<Slide>> cases[] = {
      {R"(
# Speakers keep their sides until a third one joins, and listeners look neutral.
  voru happy: Voru
  cat: Voru
  owl: Voru
  Character.Remove character=owl
  cat: Voru
  cat to=voru: Voru
)",
       {{57, 2, 0, 0, 0, 0},
        {57, 1, 6, 1, 1, 1},
        {7, 1, 6, 1, 0, 1},
        {0, 0, 6, 1, 1, 1},
        {57, 1, 6, 1, 1, 1}}},
      {R"(
# Portraits are on the sides on which the characters stand for most of the script.
  walk voru lobby/door-side
  walk cat lobby/door
  voru: Voru
  cat: Voru
  voru: Voru
  walk voru lobby/rug
  cat: Voru
)",
       {{0, 0, 57, 1, 1, 0}, {6, 1, 57, 1, 0, 1}, {6, 1, 57, 1, 1, 0}, {6, 1, 57, 1, 0, 1}}},
      {R"(
# Listeners share joy and sorrow, and stay sad during neutral lines.
  cat: Voru
  voru sad: Voru
  voru: Voru
  cat: Voru
  voru happy: Voru
  owl happy to=voru: Hi!
    de: Hallo!
    es: Salut!
    fr: Salut!
)",
       {{0, 0, 6, 1, 1, 1},
        {57, 3, 6, 2, 0, 0},
        {57, 1, 6, 2, 0, 0},
        {57, 1, 6, 1, 1, 1},
        {57, 2, 6, 1, 0, 0},
        {57, 2, 7, 2, 1, 1}}}};
  // Only spoken lines create slides, so walks and the removal of a character show up just through
  // their effect on the next slides.
  for (const auto& [script, expected] : cases) {
    const auto content = CompileStoryAndExpectNoMistakes(std::string("sequence talk") + script);
    std::vector<Slide> slides;
    for (const auto& slide : content.SequenceData.DialogueSlides) {
      // The order has to match the six numbers described above. The last one is a flag, which
      // becomes 0 or 1.
      slides.push_back({slide.LeftSideActorId.number, slide.LeftSideActorState, slide.RightSideActorId.number,
                        slide.RightSideActorState, slide.TalkingSide, slide.DisableTalkAnimation});
    }
    EXPECT_EQ(slides, expected) << script;
  }
}

TEST(Story, GesturesSuitTheMoodAndAreRepeatedAsLateAsPossible) {
  const auto content = CompileStoryAndExpectNoMistakes(R"(
sequence talk
  voru sad: Voru
  cat: Voru
  voru: Voru
  voru sad: Voru
  voru sad gesture=Clap: Voru
  voru sad: Voru
)");
  std::vector<std::string> gestures;
  for (const auto& slide : content.SequenceData.DialogueSlides)
    gestures.push_back(slide.TalkAnimationOverride);
  // Voru has TalkNod for neutral lines, and TalkBow and TalkNod for sad ones; cat has no gestures,
  // hence the empty text. The neutral line uses TalkNod, so the next sad line goes back to
  // TalkBow. Clap is requested by the script. At the last line TalkNod was used longer ago than
  // TalkBow, so it is chosen.
  EXPECT_THAT(gestures, ElementsAre("TalkBow", "", "TalkNod", "TalkBow", "Clap", "TalkNod"));
}

TEST(Story, ALaterTaskWaitsForAllTasksThatAreAvailableTogether) {
  const auto content = CompileStoryAndExpectNoMistakes(R"(
task floor id=2 stars=3: Voru
also walls id=3 stars=1: Voru
also lamps id=4 stars=1 after=walls: Voru
day 2 room=lobby
task bench id=5 stars=2: Voru
)");
  using TaskIds = std::vector<TaskId>;
  // Each task lists the tasks that wait for it, not the ones it waits for itself.
  std::vector<std::pair<TaskId, TaskIds>> tasksWithNextTasks;
  for (const TaskDefinition& task : content.Tasks)
    tasksWithNextTasks.emplace_back(task.TaskId, task.ChildTaskIds);
  // The scene with id 1 is followed by floor and walls, but not by lamps, which names walls as its
  // condition. The bench of the next day waits for all three tasks, so 5 appears in each of their
  // lists; nothing follows the bench itself.
  EXPECT_THAT(tasksWithNextTasks, ElementsAre(Pair(TaskId(1), TaskIds{2, 3}), Pair(TaskId(2), TaskIds{5}),
                                              Pair(TaskId(3), TaskIds{4, 5}), Pair(TaskId(4), TaskIds{5}),
                                              Pair(TaskId(5), TaskIds{})));
  // A scene starts by itself and a task has to be paid for with stars, which become its cost.
  const TaskDefinition &firstScene = content.Tasks[0], &floorTask = content.Tasks[1];
  EXPECT_TRUE(firstScene.AutoPlay());
  EXPECT_FALSE(floorTask.AutoPlay());
  EXPECT_EQ(floorTask.Cost, 3);
  // There is one group for each day, and the scene at the beginning belongs to the first day.
  EXPECT_THAT(content.TaskGroups[0].TaskIds, ElementsAreArray<TaskId>({1, 2, 3, 4}));
  EXPECT_THAT(content.TaskGroups[1].TaskIds, ElementsAreArray<TaskId>({5}));
}

// Players' saves contain these ids.
TEST(Story, IdsDoNotChangeWhenTasksAreAdded) {
  // The same task is compiled once alone and once after another task. Neither has an id in the
  // script, so the compiler has to derive it from something other than the position.
  for (const std::string before : {"", "task floor stars=1: Voru\n"}) {
    const auto content = CompileStoryAndExpectNoMistakes(before + "task bench stars=1: Voru");
    // A fixed number is expected instead of equal results from both rounds, because a new way to
    // derive ids would change both rounds alike and go unnoticed.
    EXPECT_EQ(content.Tasks.back().TaskId, TaskId(652424953));
    // The beginning of the story says "milestone 50 Coin=100 hint=1". The 50 is a percentage and
    // becomes 0.5, and the name of the reward is written in lower case. FieldsAre needs every
    // field in its declared order, so a new field in these records has to be added here as well.
    EXPECT_THAT(content.RewardTaskGroups[0].Milestones,
                ElementsAre(FieldsAre(833031100, _, 0.5f,
                                      ElementsAre(FieldsAre("coin", 100), FieldsAre("hint", 1)))));
  }
}

TEST(Story, ChatterUsesSpeechBubblesAndHasConditions) {
  const auto content = CompileStoryAndExpectNoMistakes(
      "task last id=2 stars=1: Voru\nchatter purr who=cat room=lobby after=first until=last\n  cat: Voru");
  // "after" becomes a condition that the completed tasks contain the id, and "until" one that they
  // don't. The 1 is the scene "first" of the test room, and the 2 is the task declared here.
  EXPECT_THAT(content.ChatterDefinitions.at(0).AvailabilityConditionals,
              ElementsAre(FieldsAre(_, "Tasks.Completed", ConditionalOperator::Contains, "1"),
                          FieldsAre(_, "Tasks.Completed", ConditionalOperator::DoesNotContain, "2")));
  // The line is stored in a table for chatter, apart from the slides of ordinary dialogues.
  EXPECT_THAT(content.SequenceData.ChatterDialogue,
              ElementsAre(FieldsAre(_, false, _, CharacterId(6), "Voru")));
}

TEST(Story, TheTranslationTableContainsEachTextOnce) {
  // No lines are added, so only the texts of the test room are left. "Voru" is used there for
  // three characters and a scene, yet it has one row, with the same word in all four columns. The
  // rows are compared in order: the greeting comes first, although "Voru" appears earlier in the
  // story.
  EXPECT_THAT(ReadCsv(CompileStoryWithTestRoom("").translations),
              ElementsAre(CsvRow{"en", "de", "es", "fr"},
                          CsvRow{"Hi, \"you\" & co", "Hallo", "Hola", "Salut"}, CsvRow(4, "Voru")));
}

TEST(Story, SelectableDesignsNeedATitle) {
  RenoJsonContainer rooms;
  rooms.Models = {{.ModelId = 1, .Name = "bench/ruin"},
                  {.ModelId = 2, .Name = "bench/oak"},
                  {.ModelId = 3, .Name = "bench/elm"}};
  rooms.Objects = {{.Placements = {{.ModelId = 1}, {.ModelId = 2}, {.ModelId = 3}}}};
  auto& designs = rooms.Objects[0].Placements;
  // The ruin can't be selected, so no title is demanded for it. This has to be set before Compile,
  // which receives the rooms that `designs` refers to.
  for (auto& design : designs) design.Selectable = design.ModelId != 1;
  // The row for oak is complete, the row for ash ends after the English title, and elm has no row
  // at all.
  const SourceFile titles{.name = "looks.csv",
                          .text = "look,en,de,es,fr\nbench/oak,Oak,Eiche,Roble,Chêne\nbench/ash,Ash"};
  const auto story = Compile({titles}, rooms, {});
  EXPECT_EQ(story.content.Objects[0].Placements[1].Name, "Oak");
  EXPECT_THAT(story.mistakes, ElementsAre("looks.csv:3: the translation 'de' is missing",
                                          "looks.csv: the look 'bench/elm' has no row in this table"));
}

TEST(Story, ActsWithMissingPartsAreReported) {
  // The object isn't used again, but it stays alive while the test works with files in the data
  // folder.
  const TestDataFolder folder;
  Engine::AddContentFolder(Engine::DataFolder());
  // "Scrape" names no clip, so one with its own name is expected and reported as missing. "Sweep"
  // has a clip that exists, but its hands, face, tool and work are all wrong, which should give
  // one message each.
  ASSERT_TRUE(Engine::WriteFile(Engine::DataFolder() / "templates/museum/characters/person.json", R"({
    "name": "Person", "place": {},
    "components": [
      { "type": "Figure", "shapes": "person" },
      { "type": "Acts",
        "acts": { "Scrape": {}, "Sweep": { "clip": "characters/idle", "hands": "Claw", "face": "bussy", "tool": "Brom",
                                           "work": { "whereLow": "Scrape" } } },
        "answers": { "Nod": { "clip": "characters/idle", "face": "glum" } } },
      { "type": "Animator", "start": "Move", "states": { "Move": {} },
        "layers": [ { "start": "Free", "states": { "Free": {} } } ] } ] })"));
  std::vector<std::string> mistakes;
  // Only the act with "work" is returned, and its mistakes don't remove it from the result.
  EXPECT_THAT(LoadAndCheckAnimationsOfWorkingCharacters(mistakes), ElementsAre(Key("Sweep")));
  // Other messages are allowed. This person has very few acts and answers, so files such as
  // moods.json and furnisher.json, which the test doesn't write, refer to many that are missing.
  EXPECT_THAT(mistakes, IsSupersetOf({"clips/characters/scrape.json: the clip is missing",
                                      "person.json: Sweep: there is no form of hands 'Claw'",
                                      "person.json: Sweep: there is no mood 'bussy'",
                                      "person.json: Sweep: there is no prop 'Brom'",
                                      "person.json: Sweep: there is no work 'Scrape'",
                                      "person.json: Nod: there is no mood 'glum'",
                                      "moods.json: neutral: there is no answer 'Shift'",
                                      "furnisher.json: Drop: there is no work 'Hammer'"}));
  // Templates are cached, so later tests in the same process could otherwise get the broken person
  // from above.
  Engine::Template::ClearTemplateCache();
}

TEST(Story, MistakesAreReportedWithFileAndLine) {
  const std::pair<const char*, const char*> cases[] = {
      {" Camera.Spin", "2: there is no method or action 'Camera.Spin'"},
      {" walk voru lobby/door pace=2", "2: 'Character.WalkTo' has no argument 'pace'"},
      {" Character.WalkTo character=voru", "2: 'Character.WalkTo' needs 'waypoint='"},
      {" walk voru", "2: write this action as 'walk who where'"},
      {" Camera.ZoomOnObject", "2: 'Camera.ZoomOnObject' needs 'object='"},
      {" Character.PlayAnimation animation=Dig", "2: 'Character.PlayAnimation' needs 'character='"},
      {" Object.ShowPlacementChoices", "2: 'Object.ShowPlacementChoices' needs 'object='"},
      {" walk dog lobby/door", "2: there is no Character 'dog'"},
      {" fetch lobby/attic", "2: there is no Waypoint 'lobby/attic'"},
      {" walk cat lobby/nook", "2: 'lobby/nook' can't be walked to when 'lobby/desk' has look 2"},
      {" walk cat lobby/den\n cat: Voru",
       "3: 'cat' can't be seen at 'lobby/den' when 'lobby/desk' has look 1"},
      {" walk voru lobby/door\n walk cat lobby/door\n cat to=voru: Voru",
       "4: 'cat' and 'voru' hide each other"},
      {" walk voru lobby/door\n walk owl lobby/mat\n owl to=voru: Voru",
       "4: 'owl' and 'voru' stand too close together for their gestures"},
      {" walk owl lobby/stool-side\n Object.ShowPlacementChoices object=lobby/stool",
       "3: 'owl' stands in front of 'lobby/stool' while its look is chosen"},
      {" walk voru lobby/before-screen\n Object.ShowPlacementChoices object=lobby/niche",
       "3: 'voru' would help at 'lobby/niche' and stand inside 'lobby/screen'"},
      {" Object.SetPlacementIndex index=1\n Camera.Shake", "2: 'Object.SetPlacementIndex' needs 'object='"},
      {" walk voru lobby/door\n walk voru lobby/attic", "3: there is no Waypoint 'lobby/attic'"},
      {" walk owl lobby/tower-side\n Object.ShowPlacementChoices object=lobby/tower",
       "3: the list of looks hides 'owl' while a look for 'lobby/tower' is chosen"},
      {" walk voru lobby/door\n walk cat lobby/door-side\n"
       " Camera.PanToCharacters character1=voru character2=cat padding=2\n voru to=cat: Voru",
       "5: hardly anything of 'lobby/door' is visible while characters talk about it"},
      {" walk voru lobby/step\n walk cat lobby/door\n Character.LookAtObject character=voru "
       "object=lobby/bench\n"
       " Character.PlayAnimation character=voru animation=Dig",
       "5: 'voru' works at 'lobby/bench' behind 'cat'"},
      {" walk voru lobby/behind-screen\n Character.LookAtObject character=voru object=lobby/screen\n"
       " Character.PlayAnimation character=voru animation=Dig",
       "4: 'voru' works behind 'lobby/screen', where nobody sees it"},
      {" walk owl lobby/rug\n walk voru lobby/door\n walk voru lobby/den", "4: 'voru' walks through 'owl'"},
      {" Camera.Shake duration=2.5\n voru: Voru", "3: the first spoken line comes after 2.5 seconds"},
      {"asset tune file=tune.mid", "2: 'tune.mid' is not a picture, sound, film or subtitle file"},
      {" Camera.PanToObject object=lobby/door", "2: there is no Object 'lobby/door'"},
      {" Character.PlayAnimation character=cat animation=Clap", "2: there is no Animation of cat 'Clap'"},
      {" Camera.ZoomOnObject object=lobby/bench amount=2", "2: 'amount' must be between 0 and 1"},
      {" Camera.Shake duration=long", "2: 'long' is not a number"},
      {" Core.StartNight equipFlashlight=yes", "2: 'equipFlashlight' must be true or false"},
      {" cat happy: Voru", "2: there is no Mood of cat 'happy'"},
      {"character dog id=9 figure=dog: Voru\n moods sad\n gestures glad Clap",
       "4: there is no Mood of dog 'glad'"},
      {"character dog id=9 figure=dog: Voru\n moods sad\n gestures sad", "4: a word is missing after 'sad'"},
      {" voru: Yes\n de: Ja\n fr: Oui", "2: the translation 'es' is missing"},
      {" voru: {a}\n de: {a}\n es: {a}\n fr: {b}",
       "2: the translation 'fr' has other {variables} than the English text"},
      {" voru: Voru\n de: Woru", "2: this text is translated differently further up"},
      {" cat: {Player.Name}\n de: {Player.Name}\n es: {Player.Name}\n fr: {Player.Name}",
       "2: the player hasn't been asked for '{Player.Name}' yet"},
      {" Camera.Shake\n de: Ja", "3: there is no text above that needs the translation 'de'"},
      {"task a stars=1 after=first,b: Voru\ntask b stars=1: Voru", "2: the task 'a' can't be reached"},
      {"task a stars=1: Voru\nalso b stars=1: Voru",
       "2: no task waits for 'a', so the game would end after it"},
      {"task a stars=1 after=first,b: Voru", "2: there is no Task 'b'"},
      {"task a id=1 stars=1: Voru", "2: Task 'first' and 'a' have the same value 1"},
      {"daily 1 coins=5", "2: there is no reward 'coins'"},
      {"walk voru lobby/door", "2: a line without indentation can't begin with 'walk'"}};
  // The expectation allows exactly one message, so a case also fails if its mistake causes a
  // second one. CompileStoryWithTestRoom is called directly because the other helper would treat
  // the mistake as a failure. The prefix "rest:" is the name of the file that holds the lines of a
  // test.
  for (const auto& [lines, mistake] : cases)
    EXPECT_THAT(CompileStoryWithTestRoom(std::string("sequence s\n") + lines).mistakes,
                ElementsAre(std::string("rest:") + mistake));
}

}  // namespace
}  // namespace ContentBuilder::Story
