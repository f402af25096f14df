/*
 * Checks furniture that comes from a downloaded asset pack: whether a save survives a missing or
 * altered pack, and what a design costs. SetUp brings each test to the sphinx's task. The first
 * test then edits the pack on disk and resumes the game after each edit, while the second stays in
 * one game and changes the sphinx again and again by long presses.
 */
#include "app/MuseumTest.h"
#include "engine/files/Files.h"
#include "museum/assets/sheets/BundledAssets.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/scripting/ScriptContext.h"
#include "museum/world/furnishing/MuseumFurnisher.h"

namespace Vantorel::Museum {
namespace {

namespace fs = std::filesystem;
using namespace Engine;

constexpr char kSphinxTask[] = "Give the sphinx a nose";

// Tests in the Egyptian hall, whose furniture is in an asset pack that has to be downloaded.
class Egypt : public MuseumTest {
 protected:
  void SetUp() override {
    StartAtTask(kSphinxTask, 60, 3);
    RemoveWarningsContaining(
        "could not be obtained");  // StartAtTask skips tasks without downloading their pictures
  }

  static const ObjectDefinition& Sphinx() {
    const auto& objects = MetagameSettings::Current().RenovationGameData()->Objects;
    const auto found =
        std::ranges::find_if(objects, [](const auto& o) { return o.Name.ends_with("sphinx"); });
    // If no name matches, the index equals the size of the list, and at() throws instead of
    // reading past the end.
    return *RenoDatabase::ObjectDefinition(objects.at(found - objects.begin()).ObjectId);
  }

  void LongPressTheSphinx() {
    // Centres the camera on the sphinx, because the long press below goes to the middle of the
    // screen.
    ScriptContext::CameraMovement().SetPosition(
        ScriptContext::Executor().Furnisher->GetBounds(Sphinx()).Centre(), true);
    player->Wait(0.1);
    player->Hold(Vec2(settings.width, settings.height) / 2.f, 2);
    player->WaitFor("Choice/Row/Option");
    player->Wait(0.5);
  }

  void Choose(int option, const std::string& picture) {
    player->Wait(1.5);
    const auto* panel = static_cast<RectNode*>(player->WaitFor("Choice/Row").Children().at(option));
    player->TapAt(panel->ScreenRect().Centre());
    player->Wait(1);
    player->TakePicture(picture);
    player->Tap("Choice/Confirm");
    player->ReactToScreensUntilIdle();
  }

  void ExpectRestoredWithItsPack(const std::string& picture) {
    SCOPED_TRACE(picture);
    ResumeGame();
    player->ReactToScreensUntilIdle();
    EXPECT_THAT(reports, testing::IsEmpty());
    EXPECT_THAT(TaskManager::GetAvailableTaskIds(), testing::ElementsAre(Task(kSphinxTask).TaskId));
    EXPECT_FALSE(BundledAssets::ContainsUnregisteredSpritesheets("egypt"));
    player->TakePicture(picture);
  }
};

TEST_F(Egypt, ASaveLoadsAfterMissingOrDamagedPacksWereDownloaded) {
  const fs::path pack = DataFolder() / "services/packs/egypt";
  // remove_all returns the number of deleted entries, so this also fails if the pack wasn't there
  // to begin with.
  ASSERT_TRUE(fs::remove_all(pack));
  ExpectRestoredWithItsPack("pack-was-missing");

  const fs::path file = *fs::directory_iterator(pack);
  const std::string sound = ReadText(file).value();
  std::string outdated = sound;
  // Flips one bit in the middle. The file keeps its name and size, so only its content shows that
  // it is outdated.
  outdated[outdated.size() / 2] ^= 1;
  ASSERT_TRUE(WriteFile(file, outdated));
  ExpectRestoredWithItsPack("pack-was-outdated");
  EXPECT_EQ(ReadText(file), sound);
}

TEST_F(Egypt, ADesignIsPaidOnlyOnce) {
  constexpr int kPlain = 0, kGilded = 1, kPrice = 450, kFeeOfAChange = 50;
  // The balance goes 500, 50, 0, 0: the gilded design costs 450, the change to the plain one 50,
  // and the return to the gilded one nothing.
  BalanceManager::TryGetCurrency("coin")->SetCurrentBalance(kPrice + kFeeOfAChange);
  BeginTask(kSphinxTask);
  player->ReactToScreensUntil("the choice", [&] { return player->Find("Choice/Row/Option"); });
  Choose(kGilded, "priced-choice");
  const int gilded = Sphinx().CurrentPlacementIndex;
  EXPECT_EQ(Balance("coin"), kFeeOfAChange);

  for (const int design : {kPlain, kGilded}) {
    LongPressTheSphinx();
    EXPECT_FALSE(player->Find("Notice"));
    player->TakePicture("sphinx-or-floor");
    player->ChooseFurniture(0);
    Choose(design, "long-press");
    // Compares two truth values, so the plain design must also have an index other than the gilded
    // one's.
    EXPECT_EQ(Sphinx().CurrentPlacementIndex == gilded, design == kGilded);
    EXPECT_EQ(Balance("coin"), 0);
    player->Wait(3);  // until the change of the design has finished
  }
  LongPressTheSphinx();
  Quit();  // while the player is asked whether to change the sphinx or the floor
}

}  // namespace
}  // namespace Vantorel::Museum
