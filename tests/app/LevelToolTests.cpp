/*
 * Drives the developer tools as a user would, by taps and typing, and then compares the outcome
 * with the game's shared state or with the documents and files in the cloud services. The tests
 * for the panels first start a level and open the admin panel from inside it, while the storage
 * test calls the tool classes directly. Cloud work finishes later than the call that starts it, so
 * the helpers let game time pass before a result is read. The tests exist only in builds that
 * define QUORVANE_DEVELOPMENT.
 */
#ifdef QUORVANE_DEVELOPMENT

#include "GameTest.h"
#include "engine/files/Files.h"
#include "engine/input/Clipboard.h"
#include "engine/scene/Template.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/level/panels/UIManager.h"
#include "hidden-object/presentation/flights/PathItemAnimator.h"
#include "tools/level-admin/InputRow.h"
#include "tools/level-tuning/CloudStorageHelper.h"
#include "tools/level-tuning/LevelDocumentStore.h"

namespace {

using namespace Engine;
using namespace HiddenObject;
using metagame::Api;
using testing::HasSubstr;
using Tools::LevelDocumentStore;

class LevelToolTest : public GameTest {
 protected:
  void Play(PlayMode mode = PlayMode::NORMAL) {
    settings.level = 7;
    settings.mode = mode;
    Start();
    player->WaitForStartPanel();
    player->StartLevel();
  }
  // Needs a level on screen, because the way in leads through its header. Holding the "Secret"
  // spot for 3.2 seconds opens the admin panel, and the settings panel must be gone before the
  // caller goes on tapping.
  void OpenAdmin() {
    player->Press("Header/Settings");
    player->Wait(1.5);
    player->Hold(player->WaitFor("Secret").ScreenRect().Centre(), 3.2);
    player->WaitFor("AdminPanel");
    player->WaitUntilHidden("SettingsPanel");
  }
  // Returns the input with the focus still in it, so the caller decides how the entry ends:
  // Leave() finishes it, while the coins check below abandons it with Back.
  TextInput& TypeInto(const std::string& path, const std::string& text) {
    auto& input = *player->WaitFor(path).GetInChildren<TextInput>();
    input.Focus();
    input.SetText(text);
    return input;
  }
  // Lets the game run until the answer has arrived, and reads Result() only then.
  template <class T>
  T Await(const Services::FutureAnswer<T>& answer) {
    player->WaitUntil("the cloud answers", [&] { return !answer->Waiting(); });
    return answer->Result();
  }
  // The second of waiting comes before the query, so that a save started by the previous tap can
  // reach the database first. Without a filter, the whole collection is asked for.
  auto Documents(const std::string& collection, const Json& equalTo = Json::object()) {
    player->Wait(1);
    return Await(Shared<Services::DocumentDatabase>().Query(collection, equalTo)).value;
  }
  // The filter is built from the live record at the time of the call. A test that changes
  // Record().artset therefore also changes which documents are found here.
  auto DocumentsOfTheLevel() {
    return Documents("levels", {{"artset", Record().artset}, {"sceneIDX", Record().sceneIDX}});
  }
  static LevelConfigVO& Record() { return AssetsManager::Instance().currentLevelConfigVo; }
};

TEST_F(LevelToolTest, TheAdminPanelSetsNumbersAndReloadsTheLevel) {
  Play();
  OpenAdmin();
  EXPECT_TRUE(Shared<GameSO>().IsLevelPaused());
  const GameSO& level = Shared<GameSO>();
  const UserDataVO& user = AssetsManager::Instance().UserData();
  const std::pair<const char*, std::function<int()>> rows[] = {
      {"Coins", Api::GetCoins},
      {"Stars", Api::GetStars},
      {"Energy", Api::GetEnergy},
      {"Points", [&] { return level.levelPoints(); }},
      {"Score", [&] { return level.gameScore(); }},
      {"Seconds", [&] { return level.seconds(); }},
      {"Hints", [&] { return user.NumHints; }},
      {"KEYS", [&] { return user.NumKeys; }},
      {"MaxBoosts", [&] { return user.NumMaxBoosts; }}};
  // Each row gets its own number, from 41 for Coins to 49 for MaxBoosts, so a row that writes to
  // another row's value is noticed.
  int value = 40;
  for (const auto& [row, read] : rows) {
    TypeInto(std::string("Rows/") + row, std::to_string(++value)).Leave();
    EXPECT_EQ(read(), value) << row;
  }
  // Neither text that isn't a number nor an entry abandoned with Back may reach the game: the
  // coins keep the 41 from the first row.
  TypeInto("Rows/Coins", "12x").Leave();
  TypeInto("Rows/Coins", "13");
  player->PressBack();
  EXPECT_EQ(Api::GetCoins(), 41);

  // Loading with an empty level number must leave the panel usable, since the next steps go on
  // working in it.
  TypeInto("Rows/Set Level", "").Leave();
  player->Tap("Level/LoadLevel");
  TypeInto("Rows/Set Level", "8").Leave();
  player->Tap("Modes/Previous");
  EXPECT_EQ(TextOf("Modes/Mode"), "INVISIBLE_INK");
  player->Tap("Modes/Next");
  player->Tap("Level/Reload");
  player->WaitForStartPanel();
  EXPECT_EQ(App::SimulatedPlayer::Level().currentLevel(), 8);
  EXPECT_EQ(App::SimulatedPlayer::Level().origPlayMode(), PlayMode::TEXT);
}

TEST_F(LevelToolTest, TheAdminPanelControlsBranchesServicesAndTheReport) {
  Play();
  OpenAdmin();
  player->Tap("Branches/B");
  player->Tap("Outside/Download");
  // The status text stays empty until the download has ended, so it serves as the signal to go on.
  player->WaitUntil("the configuration is there", [&] { return !TextOf("Outside/Status").empty(); });
  EXPECT_EQ(ConfApi::GET_REMOTE_CONF(), "B");
  player->Tap("Level/QuickSolve");
  EXPECT_TRUE(Shared<GameSO>().quickSolveOn);
  for (const char* button : {"Ads/CheckReady", "Outside/OptIn", "Outside/Notify", "Outside/Crash"})
    player->Tap(button);
  // Triggering the crash report logs a warning on purpose. The call proves that it was logged and
  // also takes it out of the collected warnings.
  EXPECT_TRUE(RemoveWarningsContaining("crash-report"));
  EXPECT_THAT(ReadText(DataFolder() / "services/running.log").value(), HasSubstr("crash-report"));
  ASSERT_TRUE(WriteFile(DataFolder() / "levels.json", "[]"));
  // The first tap removes the file written above, so the second has nothing left to delete and
  // must say so.
  player->Tap("Level/DeleteLevels");
  player->Tap("Level/DeleteLevels");
  EXPECT_EQ(TextOf("DeleteLevels/Label"), "Not Found");

  TypeInto("Level/Notes", "Too dark").Leave();
  player->Tap("Level/Mark");
  const Json marked = DocumentsOfTheLevel().at(0).fields;
  EXPECT_EQ(marked["markLevelForDeletion"], true);
  EXPECT_EQ(marked["deletionNotes"], "Too dark");
  player->TakePicture("admin");

  player->Tap("Level/ForceDev");
  player->Tap("Ads/ShowAd");
  player->Press("CloseAd");
  player->WaitUntilHidden("Advertisement");

  player->Tap("Header/InfoTab");
  player->Tap("Info/Copy");
  player->TakePicture("admin-info");
  EXPECT_THAT(Clipboard(), HasSubstr("\n\n********** Currency and Game data **********\nNumber of levels: "));
  EXPECT_THAT(Clipboard(), HasSubstr("Game showingPopUp: True\n"));
  // Back closes the panel, and the level must then run again instead of staying paused.
  player->PressBack();
  player->Wait(0.2);
  EXPECT_FALSE(Shared<GameSO>().IsLevelPaused());
}

TEST_F(LevelToolTest, TuningReportsFailuresAndChangesOnlyTheFirstDocument) {
  Play(PlayMode::HUNT);
  OpenAdmin();
  player->Tap("Level/HuntConfig");
  player->Wait(0.1);
  // No stored document has this name, so Apply has nothing to update and must report it. The
  // copies added below are made from the same record and carry the name too, which is why the
  // second Apply succeeds.
  Record().artset = "unknown";
  player->Tap("HuntConfig/Slider");
  player->Tap("HuntConfig/Buttons/Apply");
  EXPECT_TRUE(DocumentsOfTheLevel().empty());
  EXPECT_TRUE(RemoveWarningsContaining("was not updated"));
  EXPECT_THAT(TextOf("HuntConfig/Status"), HasSubstr("Not saved"));
  player->TakePicture("hunt-config");

  // Two equal documents match the filter, which shows whether a save touches one or both.
  for (int copy = 0; copy < 2; ++copy)
    Await(Shared<Services::DocumentDatabase>().Add("levels", ToJson(Record())));
  // The tap on the slider left it near its middle. The exact number is read now, because the panel
  // closes after Apply and the saved document is compared with it later.
  const int alpha = std::stoi(TextOf("HuntConfig/Alpha"));
  EXPECT_NEAR(alpha, 50, 1);
  player->Tap("HuntConfig/Buttons/Apply");
  player->WaitUntilHidden("HuntConfig");

  OpenAdmin();
  player->Tap("Level/EffectConfig");
  player->Wait(0.1);
  // Here the option is picked before the effect and must end up empty. Below, the effect comes
  // first, and the option picked after it is the one saved.
  for (const char* button : {"Options/Left", "Effects/Golden Sparkles"}) player->Tap(button);
  EXPECT_EQ(Record().sfxOption, "");
  for (const char* button : {"Effects/Rays", "Options/Top Left", "Buttons/FlipVertical", "Buttons/Save"})
    player->Tap(button);
  const auto documents = DocumentsOfTheLevel();
  player->WaitFor("Buttons/Save");
  player->TakePicture("sfx-config");
  EXPECT_EQ(documents.at(0).fields["huntAlpha"], alpha);
  EXPECT_EQ(documents.at(0).fields["sfxOption"], "Top Left");
  EXPECT_NE(documents.at(1).fields["sfxOption"], "Top Left");
}

TEST_F(LevelToolTest, CloudStorageAddsOnlyNewLevelsAndTransfersFiles) {
  Start();
  std::vector<bool> existed;
  // The second round saves the same level and art set again. The wait at the end of each round
  // lets the first save finish, so the second can find it: existed becomes false, then true, and
  // one document of each kind remains.
  for (int time = 0; time < 2; ++time) {
    LevelDocumentStore().SaveLevel({.artset = "attic", .sceneIDX = 3, .playMode = PlayMode::RACE});
    LevelDocumentStore().SaveArtSet({"attic", 10}, [&](bool was) { existed.push_back(was); });
    player->Wait(1);
  }
  std::vector<LevelConfigVO> levels;
  // The answer may come after this call returns. Documents() in the next line waits a second,
  // which gives the callback time to fill the list before it is checked.
  LevelDocumentStore().GetLevels([&](const auto& found) { levels = found; });
  EXPECT_EQ(Documents("artsets").size(), 1u);
  EXPECT_THAT(existed, testing::ElementsAre(false, true));
  ASSERT_EQ(levels.size(), 1u);
  EXPECT_EQ(levels[0].playMode, PlayMode::RACE);

  auto& storage = Shared<Services::FileStorage>();
  Await(storage.Upload("music/levels/tune.ogg", {"", "notes"}));
  Tools::CloudStorageHelper().DownloadAudioFile(folder / "tune", "tune.ogg", {}, true);
  player->Wait(1);
  // Type 1 must be stored as a PNG picture and type 3 without a content type, while the bytes stay
  // the same. Both rounds write to the same name, so the second replaces the first.
  for (const auto& [type, name] : {std::pair{1, "image/png"}, {3, ""}}) {
    Tools::CloudStorageHelper().Upload(folder / "tune", "copy", type, {});
    player->Wait(1);
    const auto file = Await(storage.Download("levels/copy")).value;
    EXPECT_EQ(file.bytes, "notes");
    EXPECT_EQ(file.contentType, name);
  }
}

TEST_F(LevelToolTest, TheFlightTesterSendsThingsFlying) {
  Play();
  Template::Load("tools/flight-tester")->Copy(App::SimulatedPlayer::Level().panels->Self());
  player->Wait(0.1);
  player->Tap("MidToHudStar");
  player->Tap("TopLeftToMid");
  // Both flights must still be under way here, so no wait may come between the taps and these
  // checks.
  EXPECT_TRUE(PathItemAnimator::Instance()->animatingStar());
  EXPECT_TRUE(PathItemAnimator::Instance()->animatingCoin());
}

}  // namespace

#endif
