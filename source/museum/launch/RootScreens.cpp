/*
 * Builds the museum's user interface and runs the screens around the launch, from the loading
 * screen and the connection check to the quit question. SetupUserInterface has to run first, since
 * Ui() relies on an existing instance. The setup functions open the addresses that the settings
 * list, while the routines suspend until a screen is closed. A screen's answer comes back through
 * the intent object that was passed to it, so a routine keeps its pointer to read the result
 * afterwards.
 */
#include "museum/launch/RootScreens.h"

#include "engine/canvas/Canvas.h"
#include "engine/scene/World.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/save/Progression.h"
#include "museum/data/text/Localization.h"
#include "museum/scripting/Screens.h"
#include "museum/scripting/intents/LaunchIntents.h"
#include "museum/world/sound/MetagameMusicManager.h"
#include "services/device/Reachability.h"
#include "ui/VtUserInterface.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Vtui;

namespace {

// A ping that takes longer than this counts as a missing connection.
constexpr double kPingTimeoutSeconds = 5;
constexpr float kMusicFadeSeconds = 1;
constexpr Vec2 kPortraitSize{1080, 1920};

VtUserInterface& Ui() {
  return *VtUserInterface::Instance();
}

// Opens the screens in the order of the list. An address that yields no panel doesn't stop the
// ones after it.
void OpenAll(const std::vector<std::string>& addresses, bool hideInitially) {
  for (const std::string& address : addresses) {
    UiElementInstance* panel = Screens::Open(Screens::Find(address));
    if (panel && hideInitially) panel->HideImmediatelyAndClose();
  }
}

// Finds the screens or layers with these names. The names are passed to JsonReader as JSON, because
// JsonReader can already look up screens and layers by name.
template <class Found>
void FindByNames(const char* nameOfSetting, const std::vector<std::string>& names,
                 std::vector<Found>& found) {
  JsonReader(nameOfSetting).Read(Json(names), found);
}

// The setting starts with the highest layer, but LayerOrder starts with the lowest, so A, B, C is
// looked up as C, B, A. An empty setting keeps the order that the interface already has.
void SetLayerOrder(VtUserInterface& ui, const std::vector<std::string>& namesHighestFirst) {
  if (namesHighestFirst.empty()) return;
  const std::vector namesLowestFirst(namesHighestFirst.rbegin(), namesHighestFirst.rend());
  FindByNames("UiLayerOrder", namesLowestFirst, ui.LayerOrder);
}

// Puts the named screens first, in the order of the names, and keeps the relative order of the
// others. For the screens A, B, C, D and the names C, A, the result is C, A, B, D.
void MoveToBeginningOfList(std::vector<UiElementRef>& screens, const std::vector<std::string>& names) {
  std::vector<UiElementRef> first;
  FindByNames("UiElementsToRegister", names, first);
  // The old entries have to go before the insertion, or the moved screens would be in the list
  // twice.
  std::erase_if(screens, [&](const UiElementRef& screen) { return std::ranges::count(first, screen) > 0; });
  screens.insert(screens.begin(), first.begin(), first.end());
}

void FitToPortraitFormat(Canvas& canvas) {
  canvas.referenceSize = kPortraitSize;
  canvas.matchHeight = 0;
}

// Opens screens for developers as permanent screens. When a developer restarts the story at another task, all
// screens are closed, and the permanent ones open again.
void OpenDeveloperScreens(VtUserInterface& ui) {
  for (const std::string& address : MetagameSettings::Current().AdditionalDevUiElements) {
    if (const auto element = ui.TryFindElement(address)) ui.Open(element, nullptr, /*isPermanent=*/true);
  }
}

// Opens the dialogue screen for the story that follows the video. The screen is invisible until a character
// says something.
void OpenDialogueScreenBehindVideo() {
  Ui().TriggerOpen("StorySequenceFocus");
}

// Returns the arguments for a question with a red "yes" button.
std::shared_ptr<ConfirmDialogIntent> MakeQuestion(std::string title, std::string prompt, std::string yes,
                                                  std::string no) {
  const auto question = std::make_shared<ConfirmDialogIntent>();
  question->Title = std::move(title);
  question->Prompt = std::move(prompt);
  question->YesButtonText = std::move(yes);
  question->NoButtonText = std::move(no);
  question->RedYesButton = true;
  return question;
}

// Finishes when the box is closed. The caller then reads the answer from the ConfirmationResult of
// the same question object.
Routine Ask(std::shared_ptr<ConfirmDialogIntent> question) {
  return Screens::OpenAndWait(Screens::Find("ConfirmBox"), question);
}

}  // namespace

void SetupUserInterface() {
  const MetagameSettings& settings = MetagameSettings::Current();
  auto& ui = Template::Load(settings.UserInterfaceTemplate)->Copy<VtUserInterface>(World::Current().Root());
  ui.GlobalSortModifier = settings.UiSortOrderModifier;
  SetLayerOrder(ui, settings.UiLayerOrder);
  // This comes before the registration, which therefore finds the chosen screens at the front of
  // the list.
  MoveToBeginningOfList(ui.Elements, settings.UiElementsToRegister);
  ui.EnsureElementsAreRegistered();
  if (settings.PortraitScaling) FitToPortraitFormat(*ui.Self().Get<Canvas>());
  OpenDeveloperScreens(ui);
}

void SetupUi(bool hideMuseumScreensInitially) {
  const MetagameSettings& settings = MetagameSettings::Current();
  // In web tooling mode none of these screens is opened. SetupOnloadUI has no such exception.
  if (!settings.WebToolingMode) OpenAll(settings.StandardMetagameUiElements, hideMuseumScreensInitially);
}

void SetupOnloadUI(bool hideScreensOpenedAtLaunch) {
  OpenAll(MetagameSettings::Current().OnLoadMetagameUiElements, hideScreensOpenedAtLaunch);
}

// Each call sends a new intent to the loading screen, so callers report progress by calling this
// again.
void SetLoadingScreen(float progress, const std::string& text) {
  const auto update = std::make_shared<LoadingUpdateIntent>();
  update->StatusText = text;
  update->ProgressPercent = progress;
  Ui().TriggerOpen(MetagameSettings::Current().InitialLoadingScreenUi, update);
}

// The host is passed by value because the loop needs it again after the routine has been
// suspended, when a caller's string could already be gone.
Routine CheckForInternet(std::string host) {
  while (true) {
    const auto ping = Shared<Services::Reachability>().PingMilliseconds(host);
    co_await Services::WaitAtMost(kPingTimeoutSeconds, ping);
    // A ping that is still waiting has exceeded the time limit. This is tested first, so that the
    // result is read only from a ping that has ended.
    if (!ping->Waiting() && ping->Result()) co_return;

    const auto question = MakeQuestion(
        Localized("No Internet Connection"),
        Localized(
            "Internet access is required to play this game, please check your connection and try again."),
        Localized("Retry"), Localized("Exit"));
    co_await Ask(question);
    // "Exit" ends the routine along with the game. "Retry" continues the loop with a new ping.
    if (!question->ConfirmationResult->Result()) co_return World::Current().Quit();
  }
}

Routine ShowIntroVideo() {
  const MetagameSettings& settings = MetagameSettings::Current();
  const UiElementRef screen = Ui().TryFindElement("FullscreenVideo");
  // Leaves before the music is paused, so a launch without a video changes nothing.
  if (!screen || settings.IntroVideo == 0) co_return;
  const UiIntentRef videoArguments = UiIntentFactory::Create(
      fmt::format("intent:/PlayVideo?videoAsset={}&subtitleAsset={}&audioAsset={}&isIntro=true",
                  settings.IntroVideo, settings.IntroSubtitle, settings.IntroAudio));
  OpenDialogueScreenBehindVideo();
  // Belongs to the resume call at the end. There must be no early return between the two, or the
  // music would stay paused.
  MetagameMusicManager::PauseMetagameMusic(kMusicFadeSeconds);
  co_await Screens::OpenAndWait(screen, videoArguments);
  // If the player has skipped the video at once, the loading screen may still be open.
  Ui().Close(settings.InitialLoadingScreenUi);
  MetagameMusicManager::ResumeMetagameMusic(kMusicFadeSeconds);
}

// The local save comes before the question, so it takes place even if the player answers "No". The
// remote save follows only after "Yes", and the game ends once that save has finished.
Routine PromptQuit() {
  Progression::Save(/*saveRemote=*/false, /*force=*/false);
  const auto question = MakeQuestion(Localized("Quit?"), Localized("Do you really want to quit the game?"),
                                     Localized("Yes"), Localized("No"));
  co_await Ask(question);
  if (!question->ConfirmationResult->Result()) co_return;
  Ui().TriggerOpen("WaitUi", "intent:/String?data=Saving your progress, please wait...");
  co_await Progression::SaveAsync(/*saveRemote=*/true, /*force=*/false);
  World::Current().Quit();
}

// Waits for the screen to be closed before quitting, so that the player can read the message.
Routine ShowFatalError() {
  co_await Screens::OpenAndWait(Screens::Find("LaunchFailed"), std::make_shared<UiAwaitCloseIntent>());
  World::Current().Quit();
}

}  // namespace Vantorel::Museum
