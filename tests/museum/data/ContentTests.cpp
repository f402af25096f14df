/*
 * Loads a small set of museum records from JSON and checks how they are linked, changed, exported
 * and updated, and what is reported when they contain mistakes. The fixture registers the records
 * anew for each test, and the tests then read them through the static database. Other tests cover
 * what builds on the content: asset files, script arguments, rewards, names and the variables used
 * in texts and conditions. Reports are collected by the test world, so an expected list of them
 * also proves that nothing else was reported.
 */
#include "engine/files/Content.h"
#include "engine/files/Files.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/assets/AssetSettings.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/spare/RenoJsonUpdate.h"
#include "museum/data/variables/GlobalVariables.h"
#include "support/TestWorld.h"

namespace Vantorel::Museum {
namespace {

using namespace Engine;
using namespace RenovationGame;
using namespace testing;

// The gaps and oddities are needed by the tests: waypoint 2 has a parent that doesn't exist,
// object 7 has a blank engine id and a placement with id -1, task 6 is the child of two tasks, and
// the two chatters name the same room with different capitals.
constexpr char kContent[] = R"({
  "Waypoints": [
    {"WaypointId": 1, "Position": {"x": 1, "y": 0, "z": 2}, "ParentObjectId": 7},
    {"WaypointId": 2, "Position": {"x": 1, "y": 0, "z": 2}, "ParentObjectId": 99}],
  "Objects": [
    {"ObjectId": 7, "Position": {"x": 10, "y": 0, "z": 10}, "EngineId": " ",
     "Placements": [{"PlacementId": -1}, {"PlacementId": 71, "BlendMode": 2}, {"PlacementId": 72}]},
    {"ObjectId": 3, "RoomId": "cafe", "EngineId": "floor"}],
  "Tasks": [{"TaskId": 5, "ChildTaskIds": [6]}, {"TaskId": 4, "ChildTaskIds": [6]}, {"TaskId": 6}],
  "Characters": [{"CharacterId": 57, "Name": "Voru", "EngineId": "best-friend"}],
  "ChatterDefinitions": [{"ChatterId": 1, "RoomId": "main-lobby"}, {"ChatterId": 2, "RoomId": "Main-Lobby"}],
  "TaskGroups": [{"TaskGroupId": 1}, {"TaskGroupId": 2}],
  "RewardTaskGroups": [{"RewardTaskGroupId": 9, "TaskGroups": [{"TaskGroupId": 1}, {"TaskGroupId": 2}]}]
})";

struct Content : Test, TestWorld {
  Content() { Register(kContent); }

  // The name "story" given here is the prefix of the reports about these records.
  static void Register(const std::string& json) {
    RenoDatabase::RegisterData(
        std::make_shared<RenoJsonContainer>(RenoJsonContainer::FromText(json, "story")));
  }
};

TEST_F(Content, RegisteringFillsInMissingFields) {
  EXPECT_THAT(reports, IsEmpty());
  // Parents aren't in the JSON. They are derived from the child lists, in the order of the tasks:
  // 5 comes before 4.
  EXPECT_THAT(RenoDatabase::TaskDefinition(6)->Parents, ElementsAreArray<TaskId>({5, 4}));
  EXPECT_EQ(RenoDatabase::ObjectDefinition(7)->Placements[2].PlacementIndex, 2);
  // Object 7 is left out because its engine id is blank. The key joins the room and the engine id.
  EXPECT_THAT(RenoDatabase::EngineObjectsIdMapping(), ElementsAre(Pair("cafe::floor", ObjectId(3))));
  // Only the exact spelling "main-lobby" sets the flag.
  EXPECT_TRUE(RenoDatabase::ChatterDefinition(1)->IgnoreRoomUnlockState);
  EXPECT_FALSE(RenoDatabase::ChatterDefinition(2)->IgnoreRoomUnlockState);
  // The lookup takes the id of a contained task group, not the id of the reward group. Groups 1
  // and 2 both lead to record 9, which is still listed once below.
  EXPECT_EQ(RenoDatabase::RewardTaskGroup(2)->RewardTaskGroupId, 9);
  EXPECT_THAT(RenoDatabase::AllRewardTaskGroups(), SizeIs(1));
  // The position is relative to the parent object: (1, 0, 2) + (10, 0, 10) = (11, 0, 12). The
  // second waypoint's parent is missing, so its own position is used unchanged.
  EXPECT_EQ(RenoDatabase::GlobalPosition(*RenoDatabase::WaypointDefinition(1)), Vec3(11, 0, 12));
  EXPECT_EQ(RenoDatabase::GlobalPosition(*RenoDatabase::WaypointDefinition(2)), Vec3(1, 0, 2));
}

TEST_F(Content, AStoredRecordKeepsItsAddressUntilTheReset) {
  const ObjectDefinition* seen = RenoDatabase::ObjectDefinition(7);
  ObjectDefinition changed = *seen;
  changed.CurrentPlacementIndex = 2;
  // Storing a record whose id exists writes into the existing one, so the pointer taken earlier
  // shows the new value. A new id is added at the end of the keys.
  RenoDatabase::Store(changed);
  RenoDatabase::Store(ObjectDefinition{.ObjectId = 1});
  RenoDatabase::Remove(*RenoDatabase::ObjectDefinition(3));
  EXPECT_EQ(seen->CurrentPlacementIndex, 2);
  EXPECT_THAT(RenoDatabase::AllObjectDefinitionKeys(), ElementsAreArray<ObjectId>({7, 1}));

  // A reset brings back the registered records, including the removed object 3. Pointers taken
  // before it, such as `seen`, must not be used any more.
  RenoDatabase::Reset();
  EXPECT_EQ(RenoDatabase::ObjectDefinition(7)->CurrentPlacementIndex, 0);
  EXPECT_THAT(RenoDatabase::AllObjectDefinitionKeys(), ElementsAreArray<ObjectId>({7, 3}));
}

TEST_F(Content, DesignsAreFoundByIdAndByIndex) {
  const ObjectDefinition& bench = *RenoDatabase::ObjectDefinition(7);
  // The id -1 gives -1 although the first placement has that id, so it means that no design is
  // chosen. An unknown id gives -1 too.
  for (const auto& [id, index] : {std::pair{72, 2}, {-1, -1}, {73, -1}})
    EXPECT_EQ(bench.GetPlacementIndexFromPlacementId(PlacementId(id)), index);
  for (const auto& [index, clamped] : {std::pair{-3, 0}, {1, 1}, {5, 2}})
    EXPECT_EQ(bench.GetClampedIndex(index), clamped);
  // Without placements there is no index to clamp to, so the result is -1.
  EXPECT_EQ(RenoDatabase::ObjectDefinition(3)->GetClampedIndex(5), -1);
}

TEST_F(Content, MistakesAreReportedWithTheirRecordAndField) {
  // The wrong cost is found while the text is read, the unknown child when the tasks are linked.
  // Neither stops the rest of the record from being used: task 11 still gets its parent.
  Register(R"({"Tasks": [{"TaskId": 10, "Cost": "two", "ChildTaskIds": [404, 11]}, {"TaskId": 11}]})");
  EXPECT_THAT(reports, ElementsAre("story: Tasks[0].Cost: expected a number",
                                   "story: Task 10: ChildTaskIds: there is no 404 in Tasks"));
  EXPECT_THAT(RenoDatabase::TaskDefinition(11)->Parents, ElementsAreArray<TaskId>({10}));
}

TEST_F(Content, TheExportHasTheFormatOfTheContent) {
  ASSERT_TRUE(RenoDatabase::Save());
  const Json exported = ParseJson(ReadText(DataFolder() / "save.json").value());
  EXPECT_EQ(exported["Objects"][0]["Position"], ParseJson(R"({"x": 10, "y": 0, "z": 10})"));
  EXPECT_EQ(exported["Objects"][0]["Placements"][1]["BlendMode"], 2);
  // Parents are derived when the content is registered, so they don't belong in the exported text.
  EXPECT_FALSE(exported["Tasks"][2].contains("Parents"));
  EXPECT_THAT(exported["RewardTaskGroups"], IsEmpty());
}

TEST_F(Content, AnUpdateStoresAndDeletesRecords) {
  // Unknown ids are among the objects and placements on purpose and must do no harm. Task 2 is
  // both updated and deleted, and it is gone afterwards, so deletions are applied after updates.
  constexpr char kUpdates[] = R"({"Updates": [{"Track": 1, "Sequence": 2, "Data": {
    "Objects": {"Update": [{"ObjectId": 8}], "Delete": [404]},
    "ObjectPlacements": {"Delete": [-1], "Update": [
      {"ObjectId": 8, "PlacementId": -1}, {"ObjectId": 7, "PlacementId": 71, "Name": "Oak"}, {"ObjectId": 404}]},
    "Tasks": {"Update": [{"TaskId": 1, "ChildTaskIds": [4]}, {"TaskId": 2}], "Delete": [2]}}}]})";
  UpdateContainer updates;
  ASSERT_TRUE(FromJsonText(kUpdates, updates, "update"));
  updates.Updates[0].Apply();
  RenoDatabase::CheckTaskTreeValidity();

  const ObjectDefinition& bench = *RenoDatabase::ObjectDefinition(7);
  EXPECT_THAT(bench.Placements, SizeIs(2));
  EXPECT_EQ(bench.Placements[0].Name, "Oak");
  // Placement 72 was at index 2. Removing the first placement moves it to 1, and the stored index
  // has to follow.
  EXPECT_EQ(bench.Placements[1].PlacementIndex, 1);
  const auto& designsOfOtherObject = RenoDatabase::ObjectDefinition(8)->Placements;
  EXPECT_THAT(designsOfOtherObject, SizeIs(1)) << "the look is removed only from the first object";
  EXPECT_THAT(RenoDatabase::AllTaskDefinitionKeys(), ElementsAreArray<TaskId>({5, 4, 6, 1}));
  EXPECT_THAT(RenoDatabase::TaskDefinition(4)->Parents, ElementsAreArray<TaskId>({1}));
}

TEST_F(Content, AnAssetIsDownloadedIfItIsNotBuiltIn) {
  AddContentFolder(DataFolder());
  AssetSettings::Current().AllowIndividualRemoteAssetLoading = true;
  // The file name is the asset id as eight hexadecimal digits: -1 becomes FFFFFFFF, and 4096
  // becomes 00001000. Meshes use the plain decimal id in a folder of their own.
  const auto builtIn = DataFolder() / "__MuseumBundledAssets/F/FFFFFFFF.png";
  ASSERT_TRUE(WriteFile(DataFolder() / "__MuseumBundledAssets/0/00001000.srt", "Words"));
  ASSERT_TRUE(WriteFile(builtIn, EncodePng(Picture(3, 2))));
  ASSERT_TRUE(WriteFile(DataFolder() / "__MuseumBundledAssets/Mesh/26.vtm",
                        R"({"Operations": {"Lofts": [{"Path": [{"x": 0}, {"x": 2}], "Smoothing": [{}, {}],
                                                      "Offset": {"y": 3}}]}})"));
  Vec3 meshSize{0};
  AssetDefinition{26, "Mesh"}.LoadModel([&](const MeshRef& mesh) { meshSize = mesh->Bounds().Size(); });
  // The path runs from x = 0 to x = 2 and is raised by 3, which gives a flat surface of 2 by 3.
  EXPECT_EQ(meshSize, Vec3(2, 3, 0));

  Notes loaded;
  const auto note = [&](const std::shared_ptr<Texture>& picture) {
    loaded.push_back(picture ? "picture" : "none");
  };

  // The id -1 loads its picture although the type is "Audio". With id 1 the same type throws
  // below, and the callback isn't called.
  AssetDefinition{-1, "Audio"}.LoadTexture(note);
  AssetDefinition{4096}.LoadString([&](const auto& text) { loaded.push_back(text.value()); });
  AssetDefinition{1, "Video"}.LoadVideo([&](const auto& film) { loaded.push_back(film ? "film" : "none"); });
  EXPECT_THROW((AssetDefinition{1, "Audio"}.LoadTexture(note)), std::invalid_argument);

  // The address points to a file on this device, so the download needs no network.
  const AssetDefinition remote{1, "Image", "", "file://" + builtIn.string()};
  // No load has been started yet, so waiting for it ends at once. The same call after
  // `LoadTexture` keeps running until the picture has arrived.
  EXPECT_FALSE(world.routines.Start(remote.WaitForTextureLoad()).IsRunning());
  remote.LoadTexture(note);
  const RoutineHandle waiting = world.routines.Start(remote.WaitForTextureLoad());
  EXPECT_THAT(loaded, ElementsAre("picture", "Words", "none"));
  EXPECT_TRUE(StepUntil([&] { return !waiting.IsRunning(); }));
  EXPECT_THAT(loaded, ElementsAre("picture", "Words", "none", "picture"));
}

TEST_F(Content, InvalidArgumentsAreRejected) {
  EXPECT_EQ((ArgumentValue{0, " -12"}.IntValue()), -12);
  EXPECT_EQ((ArgumentValue{0, "0.5"}.FloatValue()), 0.5f);
  // Numbers must fit the requested type and use a point: "1.5" is no integer, and "0,5" is no
  // number. Truth values are more lenient, and "yes" is simply false.
  EXPECT_THROW((ArgumentValue{0, "1.5"}.IntValue()), std::invalid_argument);
  EXPECT_THAT([] { (ArgumentValue{0, "0,5"}).FloatValue(); },
              ThrowsMessage<std::invalid_argument>(StartsWith("Error while parsing 0,5: ")));
  for (const auto& [text, value] : {std::pair{"1", true}, {"TRUE", true}, {"yes", false}, {"0", false}})
    EXPECT_EQ((ArgumentValue{0, text}.BoolValue()), value) << text;
}

TEST_F(Content, DuplicateAndChainedGroupsOfRewardFurnitureAreRejected) {
  const FurnitureRewardGroups groups({{1, {2}}, {1, {2, 3}}});
  // The first group with a base id wins. The attached ids of the rejected duplicate are still
  // noted, which is why 3 counts as attached.
  EXPECT_THAT(groups.TryGetGroup(1)->attachedModelIds, ElementsAreArray<ModelId>({2}));
  EXPECT_TRUE(groups.IsAttachedModel(3));
  EXPECT_THAT(reports, ElementsAre("Duplicate base model id 1", "Duplicate attached model id 2"));
  // Model 2 is attached to model 1 and is also a base itself. Such a chain throws, whereas
  // duplicates are only reported.
  EXPECT_THROW(FurnitureRewardGroups({{1, {2}}, {2, {}}}), std::invalid_argument);
}

TEST_F(Content, RewardsIncreaseBalancesOrAreGivenToTheLevels) {
  UseRealGameContent();
  BalanceManager::RegisterCurrencies(
      BalanceManager::ReadCurrencies(MetagameSettings::Current().CurrenciesFile));
  Notes handedOver;
  const auto listening = RenovationGameApi::Gameplay().AddReward.Subscribe(
      [&](const std::string& id, int count) { handedOver.push_back(fmt::format("{} {}", count, id)); });
  // The coins are a registered currency and add up to 30 + 5 = 35. The hint isn't, so it is handed
  // to the levels.
  for (const RewardDefinition& reward : {RewardDefinition{"coin", 30}, {"hint", 2}, {"coin", 5}})
    BalanceManager::Claim(reward);

  EXPECT_EQ(GlobalVariables::GetInt("Player.Balance.coin"), 35);
  EXPECT_THAT(handedOver, ElementsAre("2 hint"));
  EXPECT_THAT(reports, IsEmpty());
}

TEST_F(Content, ANewNameIsUsedEverywhere) {
  BalanceManager::RegisterCurrencies({});
  MetagameApi& bridge = RenovationGameApi::Metagame();
  bridge.RequestNameChange("best-friend", "Mia");
  // A blank name is ignored, so the character stays "Mia".
  bridge.RequestNameChange("best-friend", "  ");
  bridge.RequestNameChange("__player", "Ada");

  EXPECT_EQ(RenoDatabase::CharacterDefinition(57)->Name, "Mia");
  EXPECT_EQ(bridge.TryGetCharacterInfo("best-friend")->Name(), "Mia");
  EXPECT_EQ(bridge.GetPlayerInfo().Name(), "Ada");
  EXPECT_EQ(GlobalVariables::GetString("Player.Name"), "Ada");
  EXPECT_EQ(GlobalVariables::GetString("character.best-friend.name"), "Mia");
}

TEST_F(Content, VariablesInTextsAreReplacedOnce) {
  GlobalVariables::SetVariable("Who", "{what}");
  GlobalVariables::SetVariable("what", "vase");
  // Inserted text isn't searched again: {WHO} becomes "{what}" and stays so, while the {what}
  // written in the text becomes "vase". Unknown names, a name with a space before the brace and an
  // unclosed brace stay as they are.
  for (const auto& [text, filled] : {std::pair{"{WHO} broke a {what}.", "{what} broke a vase."},
                                     {"{nobody} {what }{}", "{nobody} {what }{}"},
                                     {"{{what}} {what", "{vase} {what"}})
    EXPECT_EQ(GlobalVariables::UnTemplate(text), filled);
}

TEST_F(Content, ConditionsCompareVariablesWithValues) {
  using Is = ConditionalOperator;
  GlobalVariables::SetVariable("Speed", "2.50");
  GlobalVariables::SetVariable("Room.cafe", "1");
  GlobalVariables::SetVariable("where", "cafe");
  GlobalVariables::SetVariable("night", " True ");
  GlobalVariables::SetList("Seen", {"Vase", "Vase"});
  // Numbers are compared by value, so "2.50" equals "2.5", and spaces around them don't matter. An
  // unset variable equals both "0" and an empty text. Names ignore capitals, but list entries
  // don't. In "room.{value}" the value selects the variable: {where} gives "cafe", and `Room.cafe`
  // is 1, so the condition holds.
  const std::tuple<const char*, ConditionalOperator, const char*, bool> cases[] = {
      {"speed", Is::EqualTo, "2.5", true},
      {"speed", Is::NotEqual, " 2.5 ", false},
      {"speed", Is::EqualTo, "2,5", false},
      {"speed", Is::GreaterThan, "2.4", true},
      {"speed", Is::LessThan, "fast", false},
      {"unset", Is::EqualTo, "0", true},
      {"unset", Is::EqualTo, "", true},
      {"unset", Is::NotEqual, "cafe", true},
      {"room.{value}", Is::EqualTo, "{where}", true},
      {"room.{value}", Is::EqualTo, "lobby", false},
      {"room.{where}", Is::IsTrue, "", true},
      {"night", Is::IsFalse, "", false},
      {"SEEN", Is::Contains, "Vase", true},
      {"seen", Is::DoesNotContain, "vase", true},
      {"speed", ConditionalOperator{8}, "2.50", false}};
  for (const auto& [variable, operation, value, holds] : cases) {
    EXPECT_EQ(GlobalVariables::CheckConditional({0, variable, operation, value}), holds)
        << variable << " " << EnumText(operation) << " " << value;
  }
}

}  // namespace
}  // namespace Vantorel::Museum
