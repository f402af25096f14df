#include "museum/data/text/Csv.h"
#include "museum/scripting/methods/MethodCall.h"
#include "story/Compiler.h"
#include "story/Shot.h"
#include "support/Stage.h"
#include "utils/QueryString.h"

namespace ContentBuilder::Story {
namespace {

using namespace testing;
using namespace Vantorel::Museum;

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
  milestone 50 coin=100 hint=1
scene first id=1: Voru
)";

// Has the moods and the screens.
const bool hasContent = (UseGameContent(), true);

CompiledStory Tell(const std::string& rest) {
  RenoJsonContainer rooms;
  rooms.Waypoints = {{.WaypointId = 11, .Name = "lobby/door", .Position = {0, 0, -5}},
                     {.WaypointId = 14, .Name = "lobby/door-side", .Position = {2, 0, -7}},
                     {.WaypointId = 15, .Name = "lobby/rug", .Position = {0, 0, -2}},
                     {.WaypointId = 16, .Name = "lobby/seats"},
                     {.WaypointId = 12, .Name = "lobby/nook"},
                     {.WaypointId = 21, .Name = "lobby/behind-screen", .Position = {30, 0, 30.6f}},
                     {.WaypointId = 13, .Name = "lobby/den"},
                     {.WaypointId = 20, .Name = "lobby/step", .Position = {0.7f, 0, -4.3f}},
                     {.WaypointId = 17, .Name = "lobby/mat", .Position = {0.7f, 0, -5.7f}},
                     {.WaypointId = 18, .Name = "lobby/stool-side", .Position = {8.7f, 0, 8.7f}},
                     {.WaypointId = 19, .Name = "lobby/tower-side", .Position = {17.5f, 0, 17.5f}}};
  rooms.Objects = {
      {.ObjectId = 22, .Name = "lobby/stool", .Position = {9, 0, 9}},
      {.ObjectId = 23, .Name = "lobby/tower", .Position = {20, 0, 20}},
      {.ObjectId = 24, .Name = "lobby/screen", .Position = {30, 0, 30}},
      {.ObjectId = 21, .Name = "lobby/bench", .Placements = {{.Name = "Oak bench", .PlacementId = 31}}}};
  rooms.ObjectGroups = {{.ObjectGroupId = 41, .Name = "lobby/seats", .ObjectIds = {22, 21}}};
  return Compile({{"beginning", kBeginning}, {"rest", rest}}, rooms,
                 {.blocked = {{"lobby/nook", "'lobby/desk' has look 2"}},
                  .hidesCats = {{"lobby/den", "'lobby/desk' has look 1"}},
                  .things = {{"lobby/door", {{{-2, 0, -10}, {0, 1, -8}}}},
                             {"lobby/stool", {{{9, 0, 9}, {10, 1, 10}}, {}, {-1.2f, 7.3f, 2.4f, 4}}},
                             {"lobby/tower", {{{20, 0, 20}, {21, 11, 21}}, {}, {-1, 16.3f, 2, 7}}},
                             {"lobby/screen", {{{28, 0, 30}, {32, 3, 30.2f}}, {-1.5f, 23.5f, 3, 4}}}},
                  .rooms = {{{-7, 0, -6}, {7, 4, 6}}},
                  .closest = 2.2f,
                  .works = {{"Dig", {.reach = 0.5f}}}});
}

RenoJsonContainer ContentOf(const std::string& rest) {
  const CompiledStory story = Tell(rest);
  EXPECT_THAT(story.mistakes, IsEmpty());
  EXPECT_THAT(story.content.FindMistakes(), IsEmpty());
  return story.content;
}

// As the game will read them.
std::vector<MethodCall> CallsOf(const RenoJsonContainer& content) {
  std::vector<MethodCall> calls;
  for (const ActionCallDefinition& call : content.SequenceData.ActionCalls)
    calls.emplace_back(call,
                       *std::ranges::find(content.ActionsMetadata, call.ActionId, &ActionMetadata::ActionId));
  return calls;
}

std::vector<std::string> ItemsOf(const SequenceDefinition& sequence, const RenoJsonContainer& content) {
  std::vector<std::string> items;
  const auto calls = CallsOf(content);
  for (const SequenceItemId& item : sequence.ChildSequenceItemIds)
    items.push_back(item.Type == SequenceItemId::kActionCall ? calls.at(item.Id - 1).EngineId : "words");
  return items;
}

TEST(Story, ActionsBecomeCallsWithIdsInPlaceOfNames) {
  const auto calls = CallsOf(ContentOf(R"(
sequence tour
  fetch lobby/door move_speed=2 timeout=0.5
  Object.SetPlacement object=lobby/bench placement="Oak bench"
  Core.UnlockRoom room=lobby disable_auto_lighten=false
  note "task=[Task:first]&text=[Text:hello]"
sequence choice
  Object.ShowPlacementChoices object=lobby/bench characterVisibility=AllHidden
)"));
  const auto reads = [](const char* text) { return Property(&MethodCall::ToString, text); };
  ASSERT_THAT(calls, ElementsAre(reads("Character.WalkTo(character: 6, waypoint: 11)"),
                                 reads("Character.WalkTo(character: 57, move_speed: 2, waypoint: 11)"),
                                 reads("Object.SetPlacement(object: 21, placement: 31)"),
                                 reads("Core.UnlockRoom(disable_auto_lighten: false, room: main-lobby)"), _,
                                 reads("Object.ShowPlacementChoices(characterVisibility: 2, object: 21)")));
  EXPECT_FALSE(calls[0].ActionCall.HasTimeout);
  EXPECT_TRUE(calls[1].ActionCall.HasTimeout);
  EXPECT_EQ(calls[1].ActionCall.Timeout, 0.5f);
  const auto intent = calls[4].Get<std::string>("intent");
  EXPECT_THAT(Zelbrook::Utils::QueryString::Parse(intent.substr(intent.find('?'))),
              ElementsAre(Pair("task", "1"), Pair("text", "Hi, \"you\" & co")));
}

TEST(Story, AGroupCanStandWhereAnObjectIsAskedFor) {
  const auto calls = CallsOf(ContentOf(R"(
sequence seats
  Object.SetPlacementIndex object=lobby/seats index=1
  Camera.PanToObject object=lobby/seats
)"));
  EXPECT_EQ(calls.at(0).ToString(), "ObjectGroup.SetPlacementIndex(group: 41, index: 1)");
  EXPECT_EQ(calls.at(1).ToString(), "Camera.PanToObject(object: 21)");
}

TEST(Story, TheCameraCanLookBetweenTwoPlaces) {
  const auto content = ContentOf("sequence s\n  Camera.ZoomOnWaypoint waypoint=lobby/door+lobby/door-side");
  const WaypointDefinition& middle = content.Waypoints.back();
  EXPECT_EQ(middle.Position, Engine::Vec3(1, 1, -6));
  EXPECT_EQ(CallsOf(content).at(0).Get<WaypointId>("waypoint"), middle.WaypointId);
}

TEST(Story, TheCameraGoesAlongToWhereSomebodySpeaksUnlessItShowsHerAlready) {
  const auto content = ContentOf(R"(
sequence talk
  walk voru lobby/den
  voru: Voru
  voru: Voru
  Camera.ZoomOnObject object=lobby/bench
  voru: Voru
  voru: Voru
)");
  EXPECT_THAT(ItemsOf(content.SequenceData.Sequences.back(), content),
              ElementsAre("ZoomOnWaypoint", "WalkTo", "words", "words", "ZoomOnObject", "words",
                          "ZoomOnWaypoint", "words"));
}

TEST(Story, TheCameraComesNearerOnceWhileTheyGoOnTalkingButNotBeforeAChange) {
  const auto content = ContentOf(R"(
sequence talk
  walk voru lobby/den
  Camera.PanToCharacters character1=voru padding=4 timeout=0
  voru: Voru
  voru: Voru
  Object.SetPlacementIndex object=lobby/bench index=0
  voru: Voru
  voru: Voru
  voru: Voru
)");
  EXPECT_THAT(ItemsOf(content.SequenceData.Sequences.back(), content),
              ElementsAre("WalkTo", "ZoomOnWaypoint", "words", "words", "SetPlacementIndex", "ZoomOnWaypoint",
                          "words", "words", "words"));
}

TEST(Story, TheCameraGlidesFromAGreatThingToWhoeverSpeaksOfIt) {
  const auto content = ContentOf(R"(
sequence talk
  Object.SetPlacementIndex object=lobby/stool index=1
  walk voru lobby/stool-side
  Character.LookAtObject character=voru object=lobby/stool
  voru: Voru
  voru: Voru
)");
  EXPECT_THAT(ItemsOf(content.SequenceData.Sequences.back(), content),
              ElementsAre("SetPlacementIndex", "ZoomOnWaypoint", "WalkTo", "LookAtObject", "ZoomOnWaypoint",
                          "words", "words"));
}

TEST(Story, WhoeverNamesThePlayerLooksAtHerUnlessSheHasTurnedToSomething) {
  const auto content = ContentOf(R"(
text name: Voru
sequence talk
  walk voru lobby/den
  Ui.Open element=Name intent="intent:/NameEntry?characterId=player&prompt=[Text:name]"
  voru: {Player.Name}?
    de: {Player.Name}?
    es: ¿{Player.Name}?
    fr: {Player.Name} ?
  Character.LookAtObject character=voru object=lobby/stool
  voru: {Player.Name}?
)");
  const auto items = ItemsOf(content.SequenceData.Sequences.back(), content);
  EXPECT_EQ(std::ranges::count(items, "LookAtCamera"), 1);
  EXPECT_EQ(items.at(items.size() - 3), "words");
  for (const auto& slide : content.SequenceData.DialogueSlides)
    EXPECT_EQ(slide.ActorAutoLook, CharacterLookType::ListenerOnly);
}

TEST(Story, TheCameraStaysWhileANameIsAsked) {
  const auto content = ContentOf(R"(
text name: Voru
sequence talk
  walk voru lobby/den
  Camera.PanToCharacters character1=voru timeout=0
  voru: Voru
  Ui.Open element=Name intent="intent:/NameEntry?characterId=voru&prompt=[Text:name]"
  voru: Voru
)");
  EXPECT_THAT(ItemsOf(content.SequenceData.Sequences.back(), content),
              ElementsAre("ZoomOnWaypoint", "WalkTo", "words", "Open", "words"));
}

TEST(Story, ACloseUpLastsWhileItHasRoomForThoseWhoSpeak) {
  const auto content = ContentOf(R"(
sequence talk
  walk voru lobby/den
  walk owl lobby/rug
  Camera.PanToCharacters character1=voru character2=owl padding=1 timeout=0
  voru to=owl: Voru
  Character.PlayAnimation character=voru animation=Clap
  owl: Voru
  walk cat lobby/door-side
  cat: Voru
)");
  EXPECT_THAT(ItemsOf(content.SequenceData.Sequences.back(), content),
              ElementsAre("WalkTo", "WalkTo", "ZoomOnWaypoint", "words", "PlayAnimation", "words",
                          "ZoomOnWaypoint", "WalkTo", "words"));
}

TEST(Story, OnlyTheCallItselfComesAsNearAsFaces) {
  const std::vector<std::string> fromAfar{"Spawn", "ZoomOnWaypoint", "words", "words"},
      aboveTheWords{"Spawn", "PanToCharacters", "PanToWaypoint", "words", "words"};
  for (const auto& [padding, items] : {std::pair("0.8", fromAfar), {"0.5", aboveTheWords}}) {
    const auto content = ContentOf(fmt::format(R"(
sequence talk
  Character.Spawn character=voru waypoint=lobby/den
  Camera.PanToCharacters character1=voru padding={} timeout=0
  voru: Voru
  voru: Voru
)",
                                               padding));
    EXPECT_EQ(ItemsOf(content.SequenceData.Sequences.back(), content), items);
  }
}

TEST(Story, WordsWaitForACameraThatComesFromFarAway) {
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

TEST(Story, PortraitsLeaveFreeWhatStandsBesideThoseWhoSpeak) {
  const Engine::Rect bench{-2.6f, -0.6f, 2, 1};
  Motif motif{.people = {{0, 0, 0}, {2, 0, -1}}};
  const auto without = Shot::Of(motif, {});
  motif.outline = bench;
  const auto with = Shot::Of(motif, {});
  ASSERT_TRUE(without && with);
  EXPECT_EQ(with->Size(), without->Size());
  EXPECT_LT(with->ShareCut(bench, Cover::Words), without->ShareCut(bench, Cover::Words) - 0.2f);
}

TEST(Story, WhatTheyTalkAboutIsSeenToItsTop) {
  const Engine::Box giant{{-2, 0, 2}, {2, 5, 4}};
  const Engine::Rect painted{-2.5f, 1, 5, 3};  // most of its box is air
  const Ground ground{.rooms = {{{-20, 0, -20}, {20, 10, 20}}}, .closest = 2.2f};
  Motif motif{.people = {{0, 0, 0}, {2, 0, -1}}, .thing = &giant};
  const auto beheaded = Shot::Of(motif, ground);
  motif.outline = painted;
  const auto whole = Shot::Of(motif, ground);
  ASSERT_TRUE(beheaded && whole);
  EXPECT_TRUE(whole->Shows(motif.people));
  EXPECT_GT(beheaded->ShareCut(painted, Cover::Words), 0.3f);
  EXPECT_LT(whole->ShareCut(painted, Cover::Words), 0.15f);
}

TEST(Story, WhoeverOnlyWatchesKeepsTheCameraFromNoLookThatIsChosen) {
  const Engine::Box stool{{-0.5f, 0, -0.5f}, {0.5f, 1, 0.5f}};
  const Engine::Rect painted{-0.6f, -0.4f, 1.2f, 1.5f};
  Motif motif{.thing = &stool, .others = {{1, 0, -1}}, .cover = Cover::Looks, .outline = painted};
  const Ground ground{.rooms = {{{-20, 0, -20}, {20, 10, 20}}}, .closest = 2.2f};
  const auto alone = Shot::Of(motif, ground);
  motif.bystanders = {{5, 0, -5}, {-2, 0, -2}};
  const auto watched = Shot::Of(motif, ground);
  ASSERT_TRUE(alone && watched);
  EXPECT_EQ(watched->Size(), alone->Size());
  EXPECT_EQ(watched->ShareCut(painted, Cover::Looks), 0);
  EXPECT_FALSE(watched->Cuts(motif.others[0], Cover::Looks));
  EXPECT_FALSE(watched->IsBehindLooks(motif.bystanders[1]));
}

TEST(Story, BetweenTasksThingsAndPeopleAreClearOfButtons) {
  const Engine::Rect tower{-2, 3, 4, 2.4f};
  const std::vector<Engine::Vec3> people{{-2, 0, -2}};
  const Shot plain = Shot::AtRest({0, 1}, {}, {}), clear = Shot::AtRest({0, 1}, {{tower, 1}}, people);
  EXPECT_GT(plain.ShareCut(tower, Cover::Buttons), 0.2f);
  EXPECT_EQ(clear.ShareCut(tower, Cover::Buttons), 0);
  EXPECT_TRUE(plain.Cuts(people[0], Cover::Buttons));
  EXPECT_FALSE(clear.Cuts(people[0], Cover::Buttons));
}

TEST(Story, TheRoomFillsThePictureOfWhoeverStandsInItsCorner) {
  const Motif motif{{{1, 0, 1}, {2, 0, 0.5f}}};
  const auto anywhere = Shot::Of(motif, {}), inRoom = Shot::Of(motif, {.rooms = {{{0, 0, 0}, {14, 4, 12}}}});
  ASSERT_TRUE(anywhere && inRoom);
  EXPECT_TRUE(inRoom->Shows(motif.people));
  EXPECT_GT(inRoom->Target().y, anywhere->Target().y + 0.3f);
}

TEST(Story, TheCameraIsThereBeforeAChoice) {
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

TEST(Story, WhatASceneEndsWithIsLookedAtBeforeThePlayerGoesOn) {
  const auto calls = CallsOf(ContentOf(R"(
sequence work
  walk voru lobby/den
  Object.SetPlacementIndex object=lobby/bench index=0
  Object.SetPlacementIndex object=lobby/bench index=1
)"));
  ASSERT_EQ(calls.size(), 4);
  EXPECT_FALSE(calls[1].ActionCall.HasTimeout);
  EXPECT_EQ(calls[2].ToString(), "Character.LookAtObject(character: 57, object: 21)");
  EXPECT_EQ(calls[3].ActionCall.Timeout, 2.5f);
}

TEST(Story, AfterATaskTheRoomIsShownBeforeAnythingIsAsked) {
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

TEST(Story, SpeakersKeepTheirSideUntilAThirdComesAndListenersAreCalm) {
  const auto content = ContentOf(R"(
sequence talk
  voru happy: Voru
  cat: Voru
  owl: Voru
  Character.Remove character=owl
  cat: Voru
  cat to=voru: Voru
)");
  std::vector<std::array<int, 5>> slides;
  for (const auto& slide : content.SequenceData.DialogueSlides) {
    slides.push_back({slide.LeftSideActorId.number, slide.LeftSideActorState, slide.RightSideActorId.number,
                      slide.TalkingSide, slide.DisableTalkAnimation});
  }
  EXPECT_EQ(slides,
            (decltype(slides){
                {57, 2, 0, 0, 0}, {57, 1, 6, 1, 1}, {7, 1, 6, 0, 1}, {0, 0, 6, 1, 1}, {57, 1, 6, 1, 1}}));
}

TEST(Story, PortraitsAreOnTheSidesWherePeopleStandForMostOfAScene) {
  const auto content = ContentOf(R"(
sequence talk
  walk voru lobby/door-side
  walk cat lobby/door
  voru: Voru
  cat: Voru
  voru: Voru
  walk voru lobby/rug
  cat: Voru
)");
  std::vector<std::array<int, 3>> slides;
  for (const auto& slide : content.SequenceData.DialogueSlides)
    slides.push_back({slide.LeftSideActorId.number, slide.RightSideActorId.number, slide.TalkingSide});
  EXPECT_EQ(slides, (decltype(slides){{0, 57, 1}, {6, 57, 0}, {6, 57, 1}, {6, 57, 0}}));
}

TEST(Story, GreatNewsAndSorrowAreSharedAndSorrowOutlastsOrdinaryLines) {
  const auto content = ContentOf(R"(
sequence talk
  cat: Voru
  voru sad: Voru
  voru: Voru
  cat: Voru
  voru happy: Voru
  owl happy to=voru: Hi!
    de: Hallo!
    es: Salut!
    fr: Salut!
)");
  std::vector<std::pair<int, int>> faces;
  for (const auto& slide : content.SequenceData.DialogueSlides)
    faces.emplace_back(slide.LeftSideActorState, slide.RightSideActorState);
  EXPECT_EQ(faces, (decltype(faces){{0, 1}, {3, 2}, {1, 2}, {1, 1}, {2, 1}, {2, 2}}));
}

TEST(Story, AGestureSuitsTheMoodAndComesBackAsLateAsItCanUnlessTheLineNamesOne) {
  const auto content = ContentOf(R"(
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
  EXPECT_THAT(gestures, ElementsAre("TalkBow", "", "TalkNod", "TalkBow", "Clap", "TalkNod"));
}

TEST(Story, TasksOpenSideBySideAndMeetAgain) {
  const auto content = ContentOf(R"(
task floor id=2 stars=3: Voru
also walls id=3 stars=1: Voru
also lamps id=4 stars=1 after=walls: Voru
day 2 room=lobby
task bench id=5 stars=2: Voru
)");
  std::vector<std::vector<TaskId>> children;
  for (const TaskDefinition& task : content.Tasks) children.push_back(task.ChildTaskIds);
  EXPECT_EQ(children, (decltype(children){{2, 3}, {5}, {4, 5}, {5}, {}}));
  EXPECT_TRUE(content.Tasks[0].AutoPlay());
  EXPECT_FALSE(content.Tasks[1].AutoPlay());
  EXPECT_EQ(content.Tasks[1].Cost, 3);
  EXPECT_THAT(content.TaskGroups[0].TaskIds, ElementsAreArray<TaskId>({1, 2, 3, 4}));
  EXPECT_THAT(content.TaskGroups[1].TaskIds, ElementsAreArray<TaskId>({5}));
}

// The numbers are in players' saves.
TEST(Story, IdsStayWhenTheStoryGrows) {
  for (const std::string before : {"", "task floor stars=1: Voru\n"}) {
    const auto content = ContentOf(before + "task bench stars=1: Voru");
    EXPECT_EQ(content.Tasks.back().TaskId, TaskId(652424953));
    EXPECT_THAT(content.RewardTaskGroups[0].Milestones,
                ElementsAre(FieldsAre(833031100, _, 0.5f,
                                      ElementsAre(FieldsAre("coin", 100), FieldsAre("hint", 1)))));
  }
}

TEST(Story, ChatterSpeaksInBubblesBetweenTwoTasks) {
  const auto content = ContentOf(
      "task last id=2 stars=1: Voru\nchatter purr who=cat room=lobby after=first until=last\n  cat: Voru");
  EXPECT_THAT(content.ChatterDefinitions.at(0).AvailabilityConditionals,
              ElementsAre(FieldsAre(_, "Tasks.Completed", ConditionalOperator::Contains, "1"),
                          FieldsAre(_, "Tasks.Completed", ConditionalOperator::DoesNotContain, "2")));
  EXPECT_THAT(content.SequenceData.ChatterDialogue,
              ElementsAre(FieldsAre(_, false, _, CharacterId(6), "Voru")));
}

TEST(Story, TheTableHasEachTextOnce) {
  EXPECT_THAT(ReadCsv(Tell("").translations),
              ElementsAre(CsvRow{"en", "de", "es", "fr"},
                          CsvRow{"Hi, \"you\" & co", "Hallo", "Hola", "Salut"}, CsvRow(4, "Voru")));
}

TEST(Story, LooksThatCanBeChosenNeedATitle) {
  RenoJsonContainer rooms;
  rooms.Models = {{.ModelId = 1, .Name = "bench/ruin"},
                  {.ModelId = 2, .Name = "bench/oak"},
                  {.ModelId = 3, .Name = "bench/elm"}};
  rooms.Objects = {{.Placements = {{.ModelId = 1}, {.ModelId = 2}, {.ModelId = 3}}}};
  auto& looks = rooms.Objects[0].Placements;
  for (auto& look : looks) look.Selectable = look.ModelId != 1;
  const auto story =
      Compile({{"looks.csv", "look,en,de,es,fr\nbench/oak,Oak,Eiche,Roble,Chêne\nbench/ash,Ash"}}, rooms, {});
  EXPECT_EQ(story.content.Objects[0].Placements[1].Name, "Oak");
  EXPECT_THAT(story.mistakes, ElementsAre("looks.csv:3: the translation 'de' is missing",
                                          "looks.csv: the look 'bench/elm' needs a row"));
}

TEST(Story, MistakesAreRefusedWithFileAndLine) {
  const std::pair<const char*, const char*> cases[] = {
      {" Camera.Spin", "2: there is no method or action 'Camera.Spin'"},
      {" walk voru lobby/door pace=2", "2: 'Character.WalkTo' has no argument 'pace'"},
      {" Character.WalkTo character=voru", "2: 'Character.WalkTo' needs 'waypoint='"},
      {" walk voru", "2: this is written 'walk who where'"},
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
       "4: 'owl' and 'voru' have no room for their arms"},
      {" walk owl lobby/stool-side\n Object.ShowPlacementChoices object=lobby/stool",
       "3: 'owl' stands before 'lobby/stool' while its look is chosen"},
      {" Object.SetPlacementIndex index=1\n Camera.Shake", "2: 'Object.SetPlacementIndex' needs 'object='"},
      {" walk voru lobby/door\n walk voru lobby/attic", "3: there is no Waypoint 'lobby/attic'"},
      {" walk owl lobby/tower-side\n Object.ShowPlacementChoices object=lobby/tower",
       "3: 'owl' stands behind the looks while 'lobby/tower' is chosen"},
      {" walk voru lobby/door\n walk cat lobby/door-side\n"
       " Camera.PanToCharacters character1=voru character2=cat padding=2\n voru to=cat: Voru",
       "5: hardly any of 'lobby/door' is seen while it is talked about"},
      {" walk voru lobby/step\n walk cat lobby/door\n Character.LookAtObject character=voru "
       "object=lobby/bench\n"
       " Character.PlayAnimation character=voru animation=Dig",
       "5: 'voru' works at 'lobby/bench' behind 'cat'"},
      {" walk voru lobby/behind-screen\n Character.LookAtObject character=voru object=lobby/screen\n"
       " Character.PlayAnimation character=voru animation=Dig",
       "4: 'voru' works behind 'lobby/screen', where nobody sees it"},
      {" walk owl lobby/rug\n walk voru lobby/door\n walk voru lobby/den", "4: 'voru' walks through 'owl'"},
      {" Camera.Shake duration=2.5\n voru: Voru", "3: the first words come after 2.5 seconds"},
      {"asset tune file=tune.mid", "2: 'tune.mid' is no picture, sound, film or subtitles"},
      {" Camera.PanToObject object=lobby/door", "2: there is no Object 'lobby/door'"},
      {" Character.PlayAnimation character=cat animation=Clap", "2: there is no Animation of cat 'Clap'"},
      {" Camera.ZoomOnObject object=lobby/bench amount=2", "2: 'amount' runs from 0 to 1"},
      {" Camera.Shake duration=long", "2: 'long' is no number"},
      {" Core.StartNight equipFlashlight=yes", "2: 'equipFlashlight' is true or false"},
      {" cat happy: Voru", "2: there is no Mood of cat 'happy'"},
      {"character dog id=9 figure=dog: Voru\n moods sad\n gestures glad Clap",
       "4: there is no Mood of dog 'glad'"},
      {"character dog id=9 figure=dog: Voru\n moods sad\n gestures sad", "4: a word is missing after 'sad'"},
      {" voru: Yes\n de: Ja\n fr: Oui", "2: the translation 'es' is missing"},
      {" voru: {a}\n de: {a}\n es: {a}\n fr: {b}",
       "2: the translation 'fr' has other {variables} than the English"},
      {" voru: Voru\n de: Woru", "2: this text is translated differently further up"},
      {" cat: {Player.Name}\n de: {Player.Name}\n es: {Player.Name}\n fr: {Player.Name}",
       "2: nobody has asked for '{Player.Name}' yet"},
      {" Camera.Shake\n de: Ja", "3: there is no text above that lacks 'de'"},
      {"task a stars=1 after=first,b: Voru\ntask b stars=1: Voru", "2: the task 'a' can't be reached"},
      {"task a stars=1: Voru\nalso b stars=1: Voru", "2: nothing waits for 'a', so it would end the game"},
      {"task a stars=1 after=first,b: Voru", "2: there is no Task 'b'"},
      {"task a id=1 stars=1: Voru", "2: Task 'first' and 'a' are both 1"},
      {"daily 1 coins=5", "2: there is no reward 'coins'"},
      {"walk voru lobby/door", "2: 'walk' can't stand at the margin"}};
  for (const auto& [lines, mistake] : cases)
    EXPECT_THAT(Tell(std::string("sequence s\n") + lines).mistakes,
                ElementsAre(std::string("rest:") + mistake));
}

}  // namespace
}  // namespace ContentBuilder::Story
