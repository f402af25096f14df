/*
 * Runs the real game without a visible window and operates the screens of the story as a player
 * would. For each test, StoryScreenTest builds a new application with a sample museum, and its
 * destructor fails the test if a warning was reported. A test fills an intent, opens a screen with
 * it, and lets time pass with Wait. The screens answer through the same shared intent, whose
 * Yield, Wait or Result tells whether the script may go on and what was chosen.
 */
#include "engine/Components.h"
#include "engine/application/Application.h"
#include "engine/canvas/Canvases.h"
#include "engine/files/Content.h"
#include "engine/files/Http.h"
#include "engine/input/Input.h"
#include "engine/routines/Background.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/assets/Components.h"
#include "museum/data/Components.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/MetagameState.h"
#include "museum/data/MuseumData.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Progression.h"
#include "museum/data/text/Localization.h"
#include "museum/data/variables/GlobalVariables.h"
#include "museum/interface/Components.h"
#include "museum/interface/placement/UiPlacementUpgradeCountdown.h"
#include "museum/interface/placement/UiPlacementUpgradeDialog.h"
#include "museum/interface/story/UiFullscreenImage.h"
#include "museum/interface/story/UiSequenceStory.h"
#include "museum/interface/story/UiTutorial.h"
#include "museum/interface/story/UiVideoPlayer.h"
#include "museum/modelling/Components.h"
#include "museum/scripting/Components.h"
#include "museum/scripting/ScriptContext.h"
#include "museum/world/Components.h"
#include "museum/world/SampleMuseum.h"
#include "museum/world/furnishing/MuseumFurnisher.h"
#include "museum/world/rooms/MuseumBuildingManager.h"
#include "services/LocalServices.h"
#include "support/LeaksIgnored.h"
#include "support/TestWorld.h"
#include "ui/Components.h"
#include "ui/VtUserInterface.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {
namespace {

using namespace Engine;
using namespace Zelbrook::Vtui;
using RenovationGame::RenovationGameApi;
using ScriptContext::Executor;
using Zelbrook::Utils::CoroutineDirector;

// The constructor uses the BuildingManager and the Furnisher of this executor as soon as the
// template has been copied into the scene.
constexpr char kMuseumTemplate[] = R"({ "name": "Museum", "place": {},
  "components": [ { "type": "SequenceExecutor", "CameraMovement": "Camera", "BuildingManager": "Building",
                    "CharacterHandler": "Characters", "Furnisher": "Furnisher" } ],
  "children": [ { "use": "museum/sample/building" }, { "use": "museum/world/furnisher" },
                { "use": "museum/world/camera" }, { "use": "museum/world/characters" } ] })";
constexpr CharacterId kVoru = 57, kGuard = 2;
// The window advances the game by this fixed step, so 30 frames are one second of game time,
// however long they really take.
constexpr int kFramesPerSecond = 30;

// Tests the screens of the story, such as dialogues. A small sample museum is visible behind them. The
// environment variables QUORVANE_PICTURES and QUORVANE_SIZE work as in GameTest.
class StoryScreenTest : public testing::Test {
 protected:
  // The order matters. The window creates the app that the later steps use, components must be
  // known before templates with them are copied, and the content is registered before the museum
  // data starts. Ui() needs the user interface that the first template brings.
  StoryScreenTest() {
    UseRealGameContent();
    OpenInvisibleWindow();
    RegisterAllComponents();
    Services::ProvideOfflineStandInServices();
    RenoDatabase::RegisterData(std::make_shared<RenoJsonContainer>(MakeRenovationContent()));
    InitializeMuseumData();
    AssetSettings::Current().AllowIndividualRemoteAssetLoading = true;
    Progression::StartWithoutLoadingSave();
    Template::Load("ui/UserInterface")->Copy(app->GetWorld().Scene());
    Template::FromText(kMuseumTemplate, "test")->Copy(app->GetWorld().Scene());
    Ui().EnsureElementsAreRegistered();
    Executor().BuildingManager->SetDefaultRoomStates();
    LoadAndShowFurniture();
  }
  // The app is destroyed while the test's own sink is still in place, because closing the game can
  // still report something. The previous sink comes back before the members are destroyed, since
  // the test's sink writes to reports.
  ~StoryScreenTest() override {
    EXPECT_THAT(reports, testing::IsEmpty());
    app.reset();
    SetReportSink(sink);
  }

  void OpenInvisibleWindow() {
    WindowOptions window{.offscreen = true, .fixedStep = 1. / kFramesPerSecond};
    // The size is written like "1280x720". Without the variable, the window keeps its default
    // size.
    if (const char* screenSize = std::getenv("QUORVANE_SIZE"))
      std::sscanf(screenSize, "%dx%d", &window.width, &window.height);
    app.emplace(window);
  }

  static void RegisterAllComponents() {
    for (const auto registerComponents :
         {RegisterEngineComponents, RegisterUiComponents, Modelling::RegisterModellingComponents,
          RegisterAssetComponents, RegisterDataComponents, RegisterWorldComponents,
          RegisterScriptingComponents, RegisterUserInterfaceComponents})
      registerComponents();
  }

  // The preload is a coroutine that advances with the frames of the app, so frames have to run
  // until it ends. Only then is there something for ApplyPreload to show.
  void LoadAndShowFurniture() {
    const auto loading = CoroutineDirector::StartCoroutine(Executor().Furnisher->PreloadCurrentSetup());
    while (loading.Running()) app->Frame();
    Executor().Furnisher->ApplyPreload();
  }

  static RenoJsonContainer MakeRenovationContent() {
    RenoJsonContainer content = Sample::MakeMuseumContent();
    // Each face has three extra parts that lie over the portrait. The tests below watch part 0 to
    // count blinks, and parts 1 and 2 to see the mouth move. The second face is the one that
    // MakeDialogueSlide selects for the right side.
    const std::vector<AssetId> parts(3, AssetId(Sample::kExhibit + 2));
    const std::vector<DialogueSlideState> faces{{0, "", Sample::kExhibit + 1, parts},
                                                {1, "", Sample::kExhibit + 2, parts}};
    content.Characters = {{kVoru, "Voru", "", "", faces}, {kGuard, "Mr Pemberton", "", "", faces}};
    return content;
  }

  static VtUserInterface& Ui() { return *VtUserInterface::Instance(); }
  template <class Screen>
  static Screen& Open(const char* address, UiIntentRef intent) {
    // The cast to a reference throws if the address belongs to another type of screen, so a test
    // stops there instead of using a wrong object.
    return dynamic_cast<Screen&>(*Ui().Open(Ui().TryFindElement(address), std::move(intent)));
  }
  // Runs a frame. Waits a moment while pictures load, because frames are faster here than for a player.
  void Frame() {
    World& world = app->GetWorld();
    // The pause costs real time but no game time, because the step of a frame is fixed. Loading
    // gets a chance to finish without making the animations run further.
    if (world.Get<Http>().IsBusy() || world.Get<Background>().HasUnfinishedJobs())
      std::this_thread::sleep_for(std::chrono::milliseconds(3));
    app->Frame();
  }
  void Wait(double seconds) {
    // Parts of a frame are rounded up: 0.1 seconds are 3 frames, and 0.05 seconds are 2.
    for (int frame = 0; frame < seconds * kFramesPerSecond; ++frame) Frame();
  }
  // Taps a place that is given in fractions of the screen size.
  void Tap(Vec2 place) {
    // Press and release fall into two different frames, as with a real finger. A tap therefore
    // also advances the game by two frames.
    app->GetWorld().Get<Input>().Press(place * app->Size());
    app->Frame();
    app->GetWorld().Get<Input>().Release(place * app->Size());
    app->Frame();
  }
  void Tap(const RectNode& control) { Tap(control.ScreenPosition() / app->Size()); }
  // Does nothing unless the variable names a folder, so normal runs write no pictures.
  void SaveScreenshot(const std::string& name) {
    const char* pictures = std::getenv("QUORVANE_PICTURES");
    if (!pictures) return;
    const auto bytes = EncodePng(app->TakePicture());
    EXPECT_TRUE(WriteFile(std::filesystem::path(pictures) / (name + ".png"),
                          std::string(bytes.begin(), bytes.end())));
  }

  // The text is long enough to be still appearing when a test taps. It begins with a space and has
  // a variable in braces, and the screen must remove the one and fill in the other. The flag is
  // shared with the caller, who can set it to skip the dialogue.
  static auto MakeDialogueSlide(CharacterId left, CharacterId right, int talkingSide) {
    constexpr int kSecondPortraitIndex = 1;
    const auto screenArguments = std::make_shared<DialogueSlideIntent>();
    screenArguments->SlideDefinition = {
        .LeftSideActorId = left,
        .RightSideActorId = right,
        .RightSideActorState = kSecondPortraitIndex,
        .TalkingSide = talkingSide,
        .DialogueText =
            " Welcome, {Guest}! Nobody has wound the great clock since the night that "
            "the lark stopped singing."};
    const auto isDialogueSkipped = std::make_shared<Zelbrook::Utils::Boxed<bool>>();
    screenArguments->SkipFlag = isDialogueSkipped;
    return screenArguments;
  }
  // Design 0 is free, and 1 and 2 cost the given price. The result is later found in the returned
  // object, so a test has to keep it.
  static auto MakeDesignChoice(int price) {
    const auto designs = std::make_shared<PlacementUpgradeDialogIntent>();
    designs->UpgradeChoices = {{0, "", 0}, {1, "", price}, {2, "", price}};
    designs->ObjectDefinitions = {*RenoDatabase::ObjectDefinition(Sample::kSecondExhibit)};
    designs->Furnisher = Executor().Furnisher;
    designs->AllowCancel = true;
    return designs;
  }
  // The dialog previews a design by changing the placement in the database, so this shows what is
  // visible and not what has been paid.
  static int ShownDesignIndex() {
    return RenoDatabase::ObjectDefinition(Sample::kSecondExhibit)->CurrentPlacementIndex;
  }

  // The order of the members matters. They are created before the constructor's body runs, so the
  // sink also catches warnings from the start of the game, and reports must exist before the sink
  // that fills it.
  LeaksIgnored leaks;
  TestDataFolder folder;
  Notes reports;
  ReportSink sink = SetReportSink([this](Severity severity, const std::string& text) {
    if (severity >= Severity::Warning) reports.push_back(text);
  });
  std::optional<Application> app;
};

TEST_F(StoryScreenTest, TheFirstTapCompletesTheLineAndTheSecondContinues) {
  GlobalVariables::SetVariable("Guest", "Ada");
  const ScopedActivity storyIsPlaying(PlayerActivity::Story);
  const auto slide = MakeDialogueSlide(kVoru, kGuard, 0);
  auto& story = Open<UiSequenceStory>("StorySequenceFocus", slide);
  Wait(0.3);
  Tap({0.5f, 0.9f});
  // The count is above 0 while letters are still appearing, and -1 once the whole line is shown.
  // So the tap at a height of 0.9 hasn't completed the line, but the one in the middle does.
  EXPECT_GT(story.DialogueText->visibleCharacters, 0);
  Tap({0.5f, 0.5f});
  EXPECT_EQ(story.DialogueText->visibleCharacters, -1);
  EXPECT_THAT(story.DialogueText->text, testing::StartsWith("Welcome, Ada!"));
  EXPECT_TRUE(slide->Wait->Waiting());
  SaveScreenshot("dialogue-left");
  Tap({0.5f, 0.5f});
  EXPECT_FALSE(slide->Wait->Waiting());
}

TEST_F(StoryScreenTest, SpeakersKeepTheirSides) {
  const auto& sheet = *BundledAssets::FindSprite(Sample::kExhibit)->sheet;
  // This is a copy, while sheet is a reference and shows the current count. The screen must lock
  // the sheet while its portraits need it, and return to the old count once it has closed.
  const auto locksBefore = sheet.locks;
  Open<UiSequenceStory>("StorySequenceFocus", MakeDialogueSlide(kVoru, kGuard, 0));
  // The second slide swaps the two speakers. The guard now speaks as the left actor, but he was on
  // the right before and must stay there. The speaker is also drawn larger than the listener.
  const auto slide = MakeDialogueSlide(kGuard, kVoru, 0);
  auto& story = Open<UiSequenceStory>("StorySequenceFocus", slide);
  auto& skip = Open<UiSkipOverlay>("SkipOverlay",
                                   std::make_shared<SkipIntent>([&] { slide->SkipFlag->SetValue(true); }));
  Wait(1.5);
  EXPECT_EQ(story.Right->LastShownCharacter(), kGuard);
  EXPECT_GT(story.Right->Self().Scale().x, story.Left->Self().Scale().x);
  EXPECT_GT(sheet.locks, locksBefore);
  SaveScreenshot("dialogue-right");

  // The button sets the flag of the slide, which must end the wait of the script without a tap on
  // the dialogue.
  Tap(skip.Self().Find("Skip")->Get<Button>()->Self());
  EXPECT_FALSE(slide->Wait->Waiting());
  story.Close();
  Wait(0.5);
  EXPECT_EQ(sheet.locks, locksBefore);
}

TEST_F(StoryScreenTest, VisibleCharactersBlink) {
  // The right side talks, so the left one is quiet. In 7 seconds its eyelids must be shut in at
  // least one of 210 frames, but in fewer than 30, or the eyes would seem closed. A side without a
  // character must not show eyelids at all.
  const auto countBlinks = [&](CharacterId left) {
    const auto& story = Open<UiSequenceStory>("StorySequenceFocus", MakeDialogueSlide(left, kGuard, 1));
    int shut = 0;
    for (int frame = 0; frame < 7 * kFramesPerSecond; ++frame, Frame())
      shut += story.Left->Parts[0]->IsEnabled();
    return shut;
  };
  EXPECT_THAT(countBlinks(kVoru), testing::AllOf(testing::Gt(0), testing::Lt(kFramesPerSecond)));
  EXPECT_EQ(countBlinks({}), 0);
}

TEST_F(StoryScreenTest, TheMouthOfTheSpeakerMovesUntilTheLineIsComplete) {
  const ScopedActivity storyIsPlaying(PlayerActivity::Story);
  const auto& story = Open<UiSequenceStory>("StorySequenceFocus", MakeDialogueSlide(kVoru, kGuard, 0));
  // Counts for half a second, which is 15 frames, in how many of them each side shows a part of
  // the mouth. The speaker must reach more than 5, the listener 0.
  const auto countMoving = [&] {
    std::pair<int, int> sides;
    const auto moves = [](const PortraitSide& side) {
      return side.Parts[1]->IsEnabled() || side.Parts[2]->IsEnabled();
    };
    for (int frame = 0; frame < kFramesPerSecond / 2; ++frame, Frame()) {
      sides.first += moves(*story.Left);
      sides.second += moves(*story.Right);
    }
    return sides;
  };
  Wait(0.3);
  EXPECT_THAT(countMoving(), testing::Pair(testing::Gt(kFramesPerSecond / 6), 0));
  ASSERT_GT(story.DialogueText->visibleCharacters, 0) << "the line has ended too early";
  Tap({0.5f, 0.5f});
  EXPECT_THAT(countMoving(), testing::Pair(0, 0));
}

TEST_F(StoryScreenTest, ADesignIsPreviewedAndPaidOnce) {
  // The price is 50 above the balance, so the first attempt to pay must fail and leave the dialog
  // open.
  const int price = BalanceManager::GetBalance("coin") + 50;
  const auto designs = MakeDesignChoice(price);
  auto& dialog = Open<UiPlacementUpgradeDialog>("PlacementUpgradeDialog", designs);
  Wait(0.5);
  std::vector<UiPlacementChoicePanelController*> cards;
  dialog.Self().GetAllInChildren(cards);
  EXPECT_FALSE(cards.at(0)->PriceTag->IsActive());
  EXPECT_TRUE(cards.at(2)->PriceTag->IsActive()) << "the price must be visible before a tap";
  EXPECT_EQ(cards.at(2)->PriceText->text, std::to_string(price));
  // The cards are laid out by the height of the screen, so the distance from the centre is
  // converted into a fraction of the width. On a screen of 16:9 it is 0.23 * 9 / 16, or about
  // 0.13, which gives 0.63.
  Tap({0.5f + 0.23f * app->Size().y / app->Size().x, 0.14f});
  Wait(0.6);
  EXPECT_EQ(ShownDesignIndex(), 2);
  SaveScreenshot("looks");
  dialog.CommitSelectedChoice();
  EXPECT_TRUE(dialog.IsOpen());

  // With a balance of 100 the price is 150, and 200 more coins make 300, which is twice the price.
  // One payment leaves 150, which is the price again. If the second call paid too, nothing would
  // be left.
  BalanceManager::Claim({"coin", 50 + price});
  dialog.CommitSelectedChoice();
  dialog.CommitSelectedChoice();
  Wait(0.5);
  EXPECT_EQ(BalanceManager::GetBalance("coin"), price);
  EXPECT_EQ(designs->Result->Result(), 2);
  EXPECT_EQ(ShownDesignIndex(), 2);  // the preview stays until the caller has saved the chosen design
}

TEST_F(StoryScreenTest, ALockedPrizeCannotBeChosenAndTheBackKeyCancels) {
  ModelDefinition prize = *RenoDatabase::ModelDefinition(Sample::kExhibit + 1);
  prize.QuestReward = true;
  RenoDatabase::Store(prize);
  const auto designs = MakeDesignChoice(50);
  designs->UpgradeChoices.push_back({1, "", 50});  // the prize as choice 3, at the end of the list
  auto& dialog = Open<UiPlacementUpgradeDialog>("PlacementUpgradeDialog", designs);
  EXPECT_FALSE(dialog.LockedHint->IsActive());
  // SetChoice takes the position in the list. The prize can be selected, which shows the hint, but
  // committing it must neither close the dialog nor give a result.
  dialog.SetChoice(3);
  dialog.CommitSelectedChoice();
  Wait(0.5);
  EXPECT_TRUE(dialog.IsOpen());
  EXPECT_TRUE(dialog.LockedHint->IsActive());
  SaveScreenshot("locked");
  Text& hint = *dialog.LockedHint->Get<Text>();
  // On this narrower screen, the hint must fit in all four languages. Its box may not pass the
  // right edge, and its first letter may not stick out of the box on the left.
  app->GetWorld().Get<Canvases>().SetScreenSize({1024, 768});
  for (const char* language : {"de", "es", "fr", "en"}) {
    LocalizationManager::SetLocale(language);
    Wait(0.1);
    EXPECT_LE(hint.Self().ScreenRect().Right(), 1024);
    EXPECT_GE(hint.CharacterRect(0).x, hint.Self().LocalRect().x) << language;
  }
  Ui().BackButton();
  Wait(0.5);
  // Cancelling gives -1, since 0 is a valid design, and takes the preview back to the design from
  // before.
  EXPECT_EQ(designs->Result->Result(), -1);
  EXPECT_EQ(ShownDesignIndex(), 0);
}

TEST_F(StoryScreenTest, ALongPressShowsItsProgressAndAsksForTheObject) {
  const auto press = std::make_shared<UpgradeCountdownIntent>();
  press->ViewportPosition = {0.5f, 0.6f};
  press->Progress = 0.7f;
  EXPECT_FLOAT_EQ(Open<UiPlacementUpgradeCountdown>("UpgradeCountdown", press).Image->fillAmount, 0.7f);
  const auto which = std::make_shared<ObjectChoiceDialogIntent>();
  which->UpgradeChoices = {{.PlacementIndex = 4, .ObjectId = Sample::kSecondExhibit},
                           {.PlacementIndex = 7, .ObjectId = Sample::kWallpaper}};
  auto& dialog = Open<UiObjectChoiceDialog>("ObjectChoiceDialog", which);
  // This is the position in the list, while the result is the PlacementIndex of that entry.
  // Position 1 therefore gives 7.
  dialog.SetChoice(1);
  Wait(0.5);
  SaveScreenshot("which");
  Tap(dialog.ConfirmButton->Self());
  Wait(0.5);
  EXPECT_EQ(which->Result->Result(), 7);
}

TEST_F(StoryScreenTest, OnlySleepingAndWakingPauseTheScript) {
  using enum DayEndIntent::DayEndPhase;
  // The phases run one after another in the same game, so each begins with the state that the one
  // before has left. Sleep closes the night, Wake ends it, and the last row expects that it stays
  // day.
  const struct {
    DayEndIntent::DayEndPhase phase;
    double expectedPause;
    bool night, staysOpen;
  } phases[] = {{Intro, 0, true, true},
                {Sleep, 1, true, true},
                {Wake, 5.5, false, false},
                {NightMode, 0, false, false}};
  for (const auto& [phase, expectedPause, night, staysOpen] : phases) {
    const auto intent = std::make_shared<DayEndIntent>();
    intent->Phase = phase;
    Ui().TriggerOpen("DayEnd", intent);
    double measuredPause = 0;
    // Each phase gets 7 seconds, which is longer than the longest pause of 5.5. Every frame in
    // which the script waits adds 1/30 second, and the tolerance of 0.4 allows 12 frames more or
    // less.
    for (int frame = 0; frame < 7 * kFramesPerSecond; ++frame, app->Frame()) {
      if (intent->Yield->Waiting()) measuredPause += 1. / kFramesPerSecond;
      if (frame == 85) SaveScreenshot(fmt::format("night-{}", static_cast<int>(phase)));
    }
    EXPECT_NEAR(measuredPause, expectedPause, 0.4);
    EXPECT_EQ(GlobalVariables::GetBool("isNightMode"), night);
    EXPECT_EQ(Ui().IsVisible("DayEnd"), staysOpen);
  }
}

TEST_F(StoryScreenTest, AMissingIntroIsReplacedByItsCaption) {
  // The intent names no video, so there is nothing to play. The script must still be released, or
  // the story would stop here.
  const auto film = std::make_shared<PlayVideo>();
  film->IsIntro = true;
  Ui().TriggerOpen("FullscreenVideo", film);
  Wait(9);
  EXPECT_FALSE(film->Yield->Waiting());
  EXPECT_TRUE(Ui().IsVisible("TextTransitionAfterIntro"));
  SaveScreenshot("caption");
  // Waits at most 10 seconds for the caption to close. A closed screen remains visible until it
  // has faded out, which is why IsOpen and IsVisible differ here.
  for (int i = 0; i < 100 && Ui().TryGetInstance("TextTransitionAfterIntro")->IsOpen(); ++i) Wait(0.1);
  EXPECT_TRUE(Ui().IsVisible("TextTransitionAfterIntro")) << "the screen is still fading out";
  Wait(2);
  EXPECT_FALSE(Ui().IsVisible("TextTransitionAfterIntro"));
}

TEST_F(StoryScreenTest, AFilmClosesAtItsEnd) {
  const auto film = std::make_shared<PlayVideo>();
  film->Video = {9001, "Video"};
  film->Audio = {9002, "Audio"};
  film->Subtitles = {9003, "Text"};
  // Writes a file to the place where the game looks for a bundled asset, with the ending that
  // belongs to its kind. The folder is added to the content after all three files are there.
  const auto buildIn = [](const AssetDefinition& asset, const char* ending, const std::string& bytes) {
    const auto file = DataFolder() / (AssetDefinition::GetBundledLocation(asset.AssetId) + ending);
    std::filesystem::create_directories(file.parent_path());
    EXPECT_TRUE(WriteFile(file, bytes));
  };
  buildIn(film->Video, ".ogv", ReadContentText("films/sample.ogv").value());
  buildIn(film->Audio, ".ogg", ReadContentText("sounds/success.ogg").value());
  buildIn(film->Subtitles, ".srt", "1\n00:00:00,000 --> 00:00:03,000\nA house on a hill.\n");
  AddContentFolder(DataFolder());

  auto& screen = Open<UiVideoPlayer>("FullscreenVideo", film);
  EXPECT_FALSE(screen.PanelCover->IsEnabled()) << "only the intro begins on a black screen";
  // Video and sound load in their own time, so this waits up to 10 seconds for the sound. The
  // subtitle lasts from 0 to 3 seconds and must be visible at that moment.
  for (int i = 0; i < 100 && !screen.VideoPlayer->sound->IsPlaying(); ++i) Wait(0.1);
  ASSERT_TRUE(screen.VideoPlayer->IsPlaying());
  EXPECT_GE(screen.VideoPlayer->Time(), 0.5);
  EXPECT_EQ(screen.SubtitleContainer->text, "A house on a hill.");
  SaveScreenshot("film");
  // The limit of 50 seconds keeps a film that never ends from blocking the tests.
  for (int i = 0; i < 100 && film->Yield->Waiting(); ++i) Wait(0.5);
  EXPECT_FALSE(film->Yield->Waiting());
  EXPECT_FALSE(Ui().IsVisible("TextTransitionAfterIntro"));
}

TEST(Subtitles, OnlyTheFirstDueSubtitleIsShown) {
  // The times of the items are in milliseconds, the question is in seconds. At 2 both items are
  // due, because the end of the first still counts, and the first one wins. At 2.5 just the second
  // is left, and at 3.5 none.
  const std::vector<SrtParser::SubtitleItem> items{{1000, 2000, {"a", "b"}}, {1500, 3000, {"c"}}};
  for (const auto& [seconds, lines] :
       std::map<double, std::string>{{0.5, ""}, {1, "a\nb"}, {2, "a\nb"}, {2.5, "c"}, {3.5, ""}})
    EXPECT_EQ(SubtitleAt(items, seconds), lines) << seconds;
}

TEST_F(StoryScreenTest, PicturesStayUntilTapped) {
  // Both screens accept the same intent, so one page with a picture and texts serves for both.
  for (const char* screen : {"FullscreenImage", "Newspaper"}) {
    const auto page = std::make_shared<UiNewspaper>();
    page->Image = *RenoDatabase::AssetDefinition(Sample::kPaper + 1);
    page->AnimateStart = page->AnimateEnd = true;
    page->Header = "Museum Opens Again";
    page->SubHeader = "Crowds at the gates";
    page->Body = "After eleven years of dust the old house on the hill has a keeper once more, and a queue.";
    Ui().TriggerOpen(screen, page);
    Wait(0.2);
    Tap({0.5f, 0.5f});  // a late tap, meant for the previous spoken line
    Wait(2);
    SaveScreenshot(screen);
    EXPECT_TRUE(page->Yield->Waiting());
    Tap({0.5f, 0.5f});
    Wait(1);
    EXPECT_FALSE(page->Yield->Waiting());

    // Without the animation at the start, the picture must have its full size right away. The
    // screen is closed at the end so that it doesn't cover the next one.
    page->AnimateStart = false;
    const auto& again = Open<UiFullscreenImage>(screen, page);
    Wait(0.5);
    EXPECT_TRUE(again.MainImage->texture);
    EXPECT_EQ(again.AnimateObjectOverride->Scale(), Vec2(1));
    Ui().Close(screen);
  }
}

TEST_F(StoryScreenTest, TheTutorialLeadsFromTheFirstLevelToTheSecond) {
  REGISTER_COMPONENTS(UiElementInstance)  // for the screens below, which contain only a button
  for (const auto& [name, id, x] :
       {std::tuple{"Bar", "TaskButton", -480}, {"List", "TaskButton0", 300}, {"Stars", "PlayButton", 0}}) {
    // These screens stand in for the real ones. Each has one button, whose id the tutorial can
    // look for, and the three positions differ so that the buttons don't overlap.
    const Json button{{"use", "widgets/button"},
                      {"rect", {{"position", {x, -380}}}},
                      {"components", Json::array({Json{{"type", "UiComponentId"}, {"Id", id}}})}};
    const Json panel{{"rect", Json::object()},
                     {"components", Json::array({Json{{"type", "UiElementInstance"}}})},
                     {"children", Json::array({button})}};
    Ui().Elements.push_back(
        std::make_shared<UiElement>(UiElement{.Name = name,
                                              .PanelPrefab = Template::FromText(panel.dump(), "test"),
                                              .Layer = UiDefinitions::Layers().front(),
                                              .NeedsCover = false,
                                              .Singleton = true}));
  }
  Ui().EnsureElementsAreRegistered();
  const auto intent = std::make_shared<TutorialIntent>();
  intent->Phase = 1;
  // Plays the part of the core game: when a level is requested, the museum is hidden and all
  // screens close. The subscription has to live until the end of the test.
  const Subscription handOff = RenovationGameApi::Gameplay().GameplayLevelRequested.Subscribe([](int) {
    MetagameState::Current().SetMuseumShown(false);
    Ui().CloseAll();
  });
  auto& lesson = Open<UiTutorial>("Tutorial", intent);
  // The tutorial finds the screens by name, so it is pointed to the three simple ones before any
  // of them opens.
  std::tie(lesson.BottomMetaUi, lesson.TasksUi, lesson.MoreStarsUi) = std::tuple{"Bar", "List", "Stars"};
  MetagameSettings::Current().TutorialTask1 = MetagameSettings::Current().TutorialTask2 = 0;
  // Opens the screen if it is closed and closes it if it is open, and gives the tutorial a second
  // to react. So the same call twice in a row first shows the prompt for the open screen, and then
  // what follows when it closes.
  const auto promptAfter = [&](const char* screen) {
    Ui().Toggle(screen);
    Wait(1);
    return lesson.IsOpen() ? lesson.PromptTextB->text : "closed";
  };
  // The script must stay paused while the player is in the level, and go on once the museum is
  // shown again.
  RenovationGameApi::Metagame().RequestHide();
  promptAfter("Bar");
  EXPECT_TRUE(intent->Yield->Waiting());
  MetagameState::Current().SetMuseumShown(true);
  Wait(1);
  EXPECT_FALSE(intent->Yield->Waiting());
  SaveScreenshot("lesson");
  EXPECT_LT(lesson.Parts->Opacity(), 0.1) << "the museum is visible before the tutorial darkens it";
  EXPECT_EQ(promptAfter("List"), "Complete the task!");
  EXPECT_EQ(lesson.Parts->Opacity(), 1) << "with an open list, the museum is dark at once";
  EXPECT_EQ(promptAfter("List"), "closed");
  EXPECT_FALSE(RenovationGameApi::Metagame().TutorialRunning())
      << "the tutorial ends when the list is closed without buying a task";

  // The second phase is opened with an address in place of an intent object, and the phase is read
  // from its query. Here the tutorial leads from the list to the screen for more stars, and ends
  // when that one closes.
  Ui().TriggerOpen("Tutorial", "intent:/Tutorial?phase=2");
  EXPECT_EQ(promptAfter("List"), "Select the next task");
  EXPECT_EQ(promptAfter("Stars"), "Play the level to earn another star");
  EXPECT_TRUE(RenovationGameApi::Metagame().TutorialRunning());
  EXPECT_EQ(promptAfter("Stars"), "closed");
  EXPECT_FALSE(RenovationGameApi::Metagame().TutorialRunning());
}

}  // namespace
}  // namespace Vantorel::Museum
