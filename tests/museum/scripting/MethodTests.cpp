/*
 * Runs a table of short scripts in three ways, played, fast-forwarded and executed at once, and
 * checks that each way leaves the museum in the same expected state. The state is written as text
 * in two halves: one that a save has to preserve, and one with the camera, a variable and the
 * characters' appearance. Both halves are searched for the expected parts, but only the first is
 * compared again after the game has been restarted and the museum rebuilt from the save. A
 * separate test compares the table with the list of implemented script methods, so that a new
 * method without a row is noticed.
 */
#include "museum/scripting/ScriptTest.h"
#include "museum/world/sound/MetagameMusicManager.h"

namespace Vantorel::Museum {
namespace {

struct Case {
  const char* name;
  std::vector<std::string> script;
  // Parts of the text that DescribeSavedState and DescribeUnsavedState return after the script.
  std::vector<std::string> expectedParts;

  // GoogleTest finds this overload when it prints a parameter. Without it, a failure message would
  // show the bytes of the struct.
  friend void PrintTo(const Case& example, std::ostream* out) { *out << example.name; }
};

// Each case runs its script in a sample museum, where object 1 is the wallpaper, and group 1 consists of the
// objects 4 and 5. One case also starts the script with the id 1001, which sets a variable. In the expected
// text, the nine digits after "looks" tell which design each of the objects 1 to 9 has. The digit 0 stands
// for the object's first design.
const Case kCases[]{
    {"Spawning",
     {"Character.InitialTaskSpawn character=57 waypoint=2 look_at_waypoint=1",
      "Character.Spawn character=2 waypoint=1 look_at_character=57"},
     {"57 at 1.5 1", "2 at 1 -3"}},
    {"SpawningAgain",
     {"Character.SpawnAtObject character=57 object=8", "Character.Spawn character=2 waypoint=2",
      "Character.Remove character=2"},
     {"57 at -1.5 -3", "1 characters"}},
    {"Walking",
     {"Character.WalkToObject character=57 object=8", "Character.WalkTo character=2 waypoint=2"},
     {"57 at -1.5 -3", "2 at 1.5 1"}},
    {"Gliding",
     {"Character.TweenTo character=57 waypoint=2", "Character.TweenToObject character=2 object=8"},
     {"57 at 1.5 1", "2 at -1.5 -3"}},
    {"Arrangements",
     {"Character.SaveCharacterTransforms key=before character1=57 character2=",
      "Character.TweenTo character=57 waypoint=2", "Character.RestoreCharacterTransforms key=before"},
     {"57 at 1 -3"}},
    {"Looking",
     {"Character.Spawn character=2 waypoint=2", "Character.LookAtCamera character=57 duration=1",
      "Character.LookAtCharacter character_from=57 character_to=2",
      "Character.LookAtWaypoint character=2 waypoint=1", "Character.LookAtObject character=57 object=8"},
     {"57 faces -x", "2 faces -z"}},
    {"Acting",
     {"Character.PlayAnimation character=57 animation=1",
      "Character.Sit character=57 waypoint=1 direction=d22.5 y_offset=0.3",
      "Character.Stand character=57 y_offset=0.3", "Character.Stand character=57 waypoint=1",
      "Character.SpawnProp character=57 prop=Flashlight animation=1 delay_pre=0.2",
      "Character.StartGlow character=57", "Character.SetSkin character=57 skin_engine_id=guide"},
     {"57 at 1 -3", "57 holds", "57 glows", "57 wears 1"}},
    {"Stopping",
     {"Character.SpawnProp character=57 prop=Flashlight", "Character.StartGlow character=57",
      "Character.DespawnProp character=57", "Character.StopGlow character=57 duration=1"},
     {"57 is bare-handed", "57 is dull"}},
    {"Furniture",
     {"Object.IncrementPlacement object=4", "Object.SetPlacement object=5 placement=52",
      "Object.SetPlacementIndex object=1 index=2", "Object.ChangePlacement object=6 change=9",
      "Object.TogglePlacement object=7 placement_a=71 placement_b=70"},
     {"looks 200122100"}},
    {"Groups",
     {"ObjectGroup.SetPlacementIndex group=1 index=2", "ObjectGroup.ChangePlacement group=1 change=-5",
      "ObjectGroup.IncrementPlacement group=1"},
     {"looks 000110000"}},
    {"Transfer",
     {"Object.SetPlacementIndex object=6 index=2",
      "Object.TransferPlacementIndex srcObject=6 dstObject=2 dstGroup=1"},
     {"looks 020222000"}},
    {"Choices",
     {"ObjectGroup.SetPlacementIndex group=1 index=2", "Object.SetPlacementIndex object=6 index=1",
      "ObjectGroup.ShowPlacementChoices group=1", "Object.ShowPlacementChoices object=6"},
     {"looks 000000000"}},
    {"Rooms",
     {"Core.UnlockRoom room=jurassic-exhibit", "Core.SetRoomLightness room=main-lobby lightness=0.75"},
     {"jurassic-exhibit open 0;", "main-lobby open 0.25"}},
    {"Night", {"Core.StartNight equipFlashlight=0"}, {"main-lobby open 1"}},
    {"Morning",
     {"Core.StartNight equipFlashlight=1", "Core.EndNight"},
     {"main-lobby open 0;", "jurassic-exhibit locked 1", "57 is bare-handed"}},
    {"Steering",
     {"Core.BeginTaskGroup task_group=1", "Core.StartSequence sequence_id=1001", "Ui.Open element=Note",
      "Ui.Close element=Note", "Core.StartCoreGame"},
     {"variable yes", "1 completed tasks"}},
    {"Music",
     {"Audio.SetMusicPool pool_id=3", "Audio.PauseMusic", "Audio.ResumeMusic", "Audio.PlayMusic",
      "Audio.PlaySoundEffect track_id=100"},
     {"pool 3"}},
    {"Panning",
     {"Camera.ShowcaseRoom room=main-lobby", "Camera.PanToRoom room=main-lobby",
      "Camera.PanToCharacters character1=57", "Camera.Shake", "Camera.ResetZoom",
      "Camera.PanToCharacter character=57", "Camera.PanToWaypoint waypoint=1", "Camera.PanToObject object=6"},
     {"camera -47 -47 size 5"}},
    {"Zooming",
     {"Camera.FollowCharacter character=57", "Camera.StopFollowing resetZoom=1",
      "Camera.ZoomOnCharacter character=57", "Camera.ZoomOnObject object=6",
      "Camera.ZoomOnWaypoint waypoint=1 amount=0"},
     {"camera -49 -53 size 13"}},
};

// NameOf uses these values as indices into its array of names, so both lists must keep the same
// order.
enum class PlayMethod { Played, Skipped, AtOnce };

class Methods : public ScriptTest, public WithParamInterface<std::tuple<Case, PlayMethod>> {
 protected:
  // Doubles, rounds and halves, so that 1.3 becomes 2.6, then 3, then 1.5. Characters that stop
  // slightly beside their target thus still give the expected text. Adding zero turns a negative
  // zero, which -0.2 would yield, into a plain one. Otherwise the text would contain "-0".
  static float RoundToHalf(float value) { return std::round(value * 2) / 2 + 0.f; }

  // Joins one digit per object, in the order of the ids. This relies on consecutive ids and on
  // indices from 0 to 9, because a longer number would shift the digits after it.
  static std::string IndicesOfShownDesigns() {
    std::string indices;
    const int firstObjectId = Sample::kWallpaper.number, lastObjectId = Sample::kBust.number;
    for (int id = firstObjectId; id <= lastObjectId; ++id)
      indices += std::to_string(ShownDesignIndex(ObjectId(id)));
    return indices;
  }

  // Returns "" if the character doesn't exist.
  static std::string DescribeCharacter(CharacterId id) {
    const CharacterInstance* character = Characters().GetCharacterVisuals(id);
    if (!character) return "";
    const Vec3 position = character->Home();
    // Each entry starts with a semicolon, so that descriptions can be joined without knowing what
    // precedes them.
    return fmt::format("; {0} at {1} {2}; {0} wears {3}", id, RoundToHalf(position.x),
                       RoundToHalf(position.z), character->CurrentSkinIndex());
  }

  // Whatever is added here must survive a save and a restart, since the test compares the whole
  // text afterwards.
  static std::string DescribeSavedState() {
    std::string text =
        fmt::format("{} characters; {} completed tasks; music pool {}; looks {}",
                    Characters().GetSpawnedCharacterIds().size(), TaskManager::CompletedTaskCount(),
                    MetagameMusicManager::CurrentMusicPoolId(), IndicesOfShownDesigns());
    // Rooms are described by darkness, the complement of the lightness that scripts set:
    // lightness=0.75 gives "0.25".
    for (const auto& room : Executor().BuildingManager->Rooms)
      text +=
          fmt::format("; {} {} {}", room->RoomId, room->Unlocked ? "open" : "locked", room->TargetDarkness());
    constexpr CharacterId kGuard = 2;
    // The closing semicolon ends the last entry like the others. Expected parts can then end in
    // one to match a whole number: "open 0;" doesn't match "open 0.25".
    return text + DescribeCharacter(kVoru) + DescribeCharacter(kGuard) + ";";
  }

  // Requires a character that is spawned, because the pointer is dereferenced without a check. The
  // caller takes its ids from the list of spawned characters.
  static std::string DescribeAppearance(CharacterId id) {
    const CharacterInstance& character = *Characters().GetCharacterVisuals(id);
    const Vec3 forward = character.Self().Forward();
    // For a forward vector of length 1, the limit of 0.9 accepts deviations of up to about 25
    // degrees. Only the two directions that the table expects have names.
    const char* direction = forward.x < -0.9f ? "-x" : forward.z < -0.9f ? "-z" : "elsewhere";
    return fmt::format("; {0} faces {1}; {0} {2}; {0} {3}", id, direction,
                       character.PropManager->CurrentProp() ? "holds" : "is bare-handed",
                       character.Glow->IsEnabled() ? "glows" : "is dull");
  }

  static std::string DescribeUnsavedState() {
    const CameraState camera = CameraMovement().GetCurrentState();
    std::string text =
        fmt::format("variable {}; camera {} {} size {}", GlobalVariables::GetString("variableOfOtherScript"),
                    RoundToHalf(camera.CameraPosition.x), RoundToHalf(camera.CameraPosition.z),
                    RoundToHalf(camera.CameraSize));
    for (const CharacterId id : Characters().GetSpawnedCharacterIds()) text += DescribeAppearance(id);
    return text;
  }
};

TEST_P(Methods, HaveTheSameResultPlayedSkippedOrExecutedAtOnce) {
  const auto& [example, playMethod] = GetParam();
  // This script has to be added first. The ids count up from 1000, so it gets 1001, the id that
  // the case "Steering" starts. Its only line gets 1002, and the script of the example 1003.
  AddScript({"Core.SetGlobalVariable variable=variableOfOtherScript value=yes"});
  // Assigned for each way of playing, also with false, so that the value of an earlier run can't
  // carry over. It must be set before the script starts.
  MetagameSettings::Current().FastForwardEverything = playMethod == PlayMethod::Skipped;
  if (playMethod == PlayMethod::AtOnce) {
    Executor().ExecuteSequenceImmediate(AddScript(example.script));
  } else {
    PlayToEnd(StartScript(example.script));
  }
  // Gives movements and fades that outlast the script time to finish before the state is read.
  Wait(2);
  const std::string savedState = DescribeSavedState();
  for (const std::string& part : example.expectedParts)
    EXPECT_THAT(savedState + DescribeUnsavedState(), HasSubstr(part));
  EXPECT_TRUE(Executor().Idle());
  // Taking the reports also clears them, so TearDown checks only those that come later.
  EXPECT_THAT(TakeWarningsAndErrors(), IsEmpty());

  // Without a saved file, the comparison below would be pointless, so the test stops here if
  // saving fails.
  ASSERT_TRUE(Progression::CommitSave());
  KillAndRestartGame();
  // Fills the database with fresh sample data, in which the script's changes are absent. They can
  // only come back through the save. As a save exists now, Voru isn't spawned at his usual place
  // either.
  CreateMuseum();
  EXPECT_EQ(DescribeSavedState(), savedState);
}

// Yields names such as "SpawningPlayed". GoogleTest demands unique names of letters and digits, so
// the names in the table must follow that rule, too.
std::string NameOf(const TestParamInfo<Methods::ParamType>& info) {
  constexpr std::array kWays{"Played", "Skipped", "AtOnce"};
  return std::string(std::get<Case>(info.param).name) +
         kWays[static_cast<int>(std::get<PlayMethod>(info.param))];
}

// Combines 19 cases with 3 ways of playing, which makes 57 tests.
INSTANTIATE_TEST_SUITE_P(All, Methods,
                         Combine(ValuesIn(kCases),
                                 Values(PlayMethod::Played, PlayMethod::Skipped, PlayMethod::AtOnce)),
                         NameOf);

// The table kCases must call all script methods except the three that are listed at the end of this test.
// SequenceTests.cpp tests those.
TEST_F(ScriptTest, TheTableCallsEveryScriptMethod) {
  Notes untried;
  // CreateMuseum generates these records from the methods that the executor implements. A newly
  // implemented method therefore appears here by itself.
  for (const ActionMetadata& action : RenoDatabase::AllActionMetadatas()) {
    const std::string method = action.EngineScope + "." + action.EngineId;
    // The space that is appended to both sides makes the comparison cover the whole name:
    // "Character.WalkTo" doesn't count as called by a line with "Character.WalkToObject". It also
    // lets lines without arguments match, such as "Audio.PauseMusic".
    const auto calls = [&](const std::string& line) { return (line + " ").starts_with(method + " "); };
    if (std::ranges::none_of(kCases,
                             [&](const Case& example) { return std::ranges::any_of(example.script, calls); }))
      untried.push_back(method);
  }
  // ElementsAre also compares the order, which is the one in which the database lists the methods.
  EXPECT_THAT(untried, ElementsAre("Core.CompleteTask", "Core.SetSequenceType", "Core.SetGlobalVariable"));
}

}  // namespace
}  // namespace Vantorel::Museum
