/*
 * Opens the game's real screens in a world without a window and operates them through taps, the
 * Back key and the passing of time. The fixture loads the user interface anew for each test, and
 * Ask and Tap provide the steps for the tests with questions. Definitions are shared beyond a
 * single test, so the fixture discards them before and after each one.
 */
#include <fstream>

#include "engine/canvas/Canvases.h"
#include "engine/files/Content.h"
#include "engine/input/Input.h"
#include "support/TestWorld.h"
#include "ui/Components.h"
#include "ui/VtUserInterface.h"

using namespace Engine;
using namespace Zelbrook::Vtui;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Tests the screens that are defined in content/ui.
struct ScreenTest : testing::Test {
  ScreenTest() {
    UseRealGameContent();
    UiDefinitions::ForgetAll();
    Template::ClearTemplateCache();
    RegisterUiComponents();
    // Replaces the screen size set by TestWorld before the interface is created.
    stage.world.Get<Canvases>().SetScreenSize({1800, 1000});
    Template::Load("ui/UserInterface")->Copy(stage.world.Scene());
    ui = VtUserInterface::Instance();
  }
  ~ScreenTest() { UiDefinitions::ForgetAll(); }

  std::shared_ptr<ConfirmDialogIntent> Ask() {
    auto question = std::make_shared<ConfirmDialogIntent>();
    ui->TriggerOpen("ConfirmBox", question);
    // Gives the box 0.4 seconds to open before a test taps its buttons.
    stage.Step(0.1, 4);
    return question;
  }
  void Tap(const char* name) {
    // The name must belong to an existing RectNode, because the cast doesn't check it. Stage.Tap
    // also runs a frame.
    stage.Tap(static_cast<RectNode*>(ui->Self().FindDeep(name))->ScreenRect().Centre());
  }

  TestWorld stage;
  VtUserInterface* ui;
};

}  // namespace

TEST_F(ScreenTest, TheBasicScreensOpenWithoutWarnings) {
  for (const char* address : {"HudBar", "VersionNumber", "HowToPlay", "ConfirmBox", "Toast"}) {
    ui->TriggerOpen(address, "a text");
    stage.Step();
    EXPECT_NE(ui->TryGetInstance(address), nullptr) << address;
  }
  EXPECT_THAT(stage.reports, IsEmpty());
}

TEST_F(ScreenTest, AQuestionIsAnsweredByItsButtonsAndLeavingMeansNo) {
  auto question = Ask();
  Tap("Yes");
  // The answer is ready one frame after the tap. Yield is checked 0.4 seconds later, when the box
  // has had time to close.
  EXPECT_FALSE(question->ConfirmationResult->Waiting());
  EXPECT_TRUE(question->ConfirmationResult->Result());
  stage.Step(0.1, 4);
  EXPECT_FALSE(question->Yield->Waiting());

  question = Ask();
  // Opens the same box while the first question is unanswered. Code that waits for the first
  // answer would otherwise wait forever.
  const auto next = Ask();
  EXPECT_FALSE(question->ConfirmationResult->Waiting()) << "the second question must end the first one";
  stage.world.Get<Input>().PressKey(Key::Back);
  stage.Step();
  EXPECT_FALSE(next->ConfirmationResult->Waiting());
  EXPECT_FALSE(next->ConfirmationResult->Result());
}

TEST_F(ScreenTest, AToastClosesByItself) {
  ui->TriggerOpen("Toast", "Saved");
  stage.Step(0.1, 20);
  ui->TriggerOpen("Toast", "Saved again");
  stage.Step(0.1, 20);
  // Four seconds have passed since the first toast but two since the second, so the second one
  // must have restarted the time. Two seconds later it has to be gone.
  EXPECT_TRUE(ui->IsVisible("Toast"));
  stage.Step(0.1, 20);
  EXPECT_FALSE(ui->IsVisible("Toast"));
}

TEST_F(ScreenTest, MistakesInADefinitionAreReportedWithFileAndField) {
  const auto folder = std::filesystem::temp_directory_path() / fmt::format("quorvane-ui-{}", getpid());
  std::filesystem::create_directories(folder / "ui");
  // Contains four mistakes: an unknown layer, a misspelt field, a name that is already taken and a
  // missing section. CustomSortAdjustment is correct and must survive them.
  std::ofstream(folder / "ui/broken.json") << R"({
    "elements": { "Odd": { "Layer": "Attic", "Dismisible": true, "CustomSortAdjustment": 3 }, "Toast": {} },
    "screens": {} })";
  AddContentFolder(folder);
  // Makes the next call of Elements read the definitions again, now with the added folder.
  UiDefinitions::ForgetAll();
  const auto& elements = UiDefinitions::Elements();
  EXPECT_THAT(stage.reports, ElementsAre("ui/broken.json: there is no section \"screens\"",
                                         "ui/broken.json: Odd: Layer: content/ui defines no \"Attic\"",
                                         "ui/broken.json: Odd: there is no field \"Dismisible\"",
                                         "ui/broken.json: Toast: another definition has this name already"));
  const auto odd = std::ranges::find(elements, "Odd", [](const auto& element) { return element->Address(); });
  ASSERT_NE(odd, elements.end());
  EXPECT_EQ((*odd)->CustomSortAdjustment, 3);
  std::filesystem::remove_all(folder);
}
