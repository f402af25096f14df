/*
 * Creates pop-ups under its own node, each as a copy of a template. Dialogs whose classes are
 * known here come from CreatePopUp, and the caller fills in their fields right after the copy.
 * Other kinds go through Open, which finds the template path by the name of the kind and hands a
 * Request to the PopUp component. The feedback flow goes further: it opens a museum screen, waits
 * in a coroutine for the player's answer and then pays out coins.
 */
#include "hidden-object/presentation/popups/PopUpManager.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/files/Preferences.h"
#include "game-bridge/RenovationGameApi.h"
#include "game-bridge/SaveTrouble.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/presentation/popups/AlertPanel.h"
#include "hidden-object/presentation/popups/ConfirmPanelQuit.h"
#include "hidden-object/presentation/popups/CurrencyHud.h"
#include "hidden-object/presentation/popups/FeedbackPanel.h"
#include "hidden-object/presentation/popups/OutOfStars.h"
#include "hidden-object/presentation/popups/Tip.h"
#include "ui/VtUserInterface.h"

namespace HiddenObject {

using namespace Engine;

using Vantorel::RenovationGame::RenovationGameApi;
using Zelbrook::Vtui::VtUserInterface;

namespace {

// Used both to look for the form and to open it, so HasFeedbackForm tests the same screen that
// OpenFeedbackForm opens.
constexpr char kFeedbackForm[] = "FeedbackForm";
constexpr int kFeedbackCoins = 250;

// Adapts a callback without arguments to the signature in Request and drops the flag. Thanks to
// the wrapper, onClosed can be called even if the caller passed an empty action.
PopUp::Request RequestWithCallback(Action onClosed) {
  return {.onClosed = [onClosed](bool) { CallIfSet(onClosed); }};
}

// Hides the HUD if it is visible, and returns a callback that shows it again.
Action HideHud() {
  CurrencyHud* hud = CurrencyHud::Instance();
  // The empty action means that there is nothing to restore, so a HUD that was already hidden
  // stays hidden. Callers must run the result through CallIfSet.
  if (!hud || !Shared<GameSO>().HUDVisible) return {};
  hud->SlideOut();
  return [] {
    // The HUD is looked up again, because the one found above may be gone when the callback runs.
    if (CurrencyHud* hud = CurrencyHud::Instance()) hud->SlideIn();
  };
}

}  // namespace

void PopUpManager::OnStart() {
  Shared<Vantorel::RenovationGame::SaveTrouble>().Began.Subscribe(*this, [this] {
    ShowAlert(Localisation::translate("Error"),
              Localisation::translate("Your progress couldn't be saved. Your storage may be full or "
                                      "write-protected. The game will keep trying."));
  });
  if (!blackOverlay) return;
  // The black overlay hides the museum while it is being built. In standalone mode there is no museum, and
  // the start screen is complete in its first frame.
  const bool isMuseumBehindOverlay = metagame::Api::inMetagame();
  const auto removeOverlay = [this] { blackOverlay->Self().Destroy(); };
  if (!isMuseumBehindOverlay) return removeOverlay();
  // The fade starts after 0.6 s and takes 2.5 s, so the overlay is destroyed about 3.1 s after the
  // start.
  AlphaTo(*blackOverlay, 0, 2.5).Delay(0.6).Eased(Ease::QuartEaseOut).OnEnd(removeOverlay);
}

// Callers must set the fields of the returned dialog at once, because dialogs such as ConfirmPanel
// read them in OnStart.
template <class Dialog>
Dialog& PopUpManager::CreatePopUp(const std::string& name) {
  return Template::Load("hidden-object/popups/" + name)->Copy<Dialog>(Self());
}

void PopUpManager::ShowAlert(std::string title, std::string message) {
  auto& alert = CreatePopUp<AlertPanel>("alert");
  alert.title = std::move(title);
  alert.message = std::move(message);
}

void PopUpManager::ShowAdUnavailablePopUp() {
  ShowAlert(Localisation::translate("Sorry Ad is not available"),
            Localisation::translate("Add could not be loaded, please try again later."));
}

void PopUpManager::ShowConfirm(std::string title, std::string message, std::string actionBtnLabel,
                               OnConfirmed onConfirmedAction) {
  auto& confirm = CreatePopUp<ConfirmPanel>("confirm");
  confirm.title = std::move(title);
  confirm.message = std::move(message);
  // The field cancelBtnLabel stays empty, so the panel falls back on its translated "Cancel".
  confirm.actionBtnLabel = std::move(actionBtnLabel);
  confirm.onClose = std::move(onConfirmedAction);
}

void PopUpManager::ShowConfirmQuit(std::string title, std::string message, std::string quitType,
                                   OnConfirmed onConfirmedAction) {
  auto& confirm = CreatePopUp<ConfirmPanelQuit>("confirm-quit");
  confirm.title = std::move(title);
  confirm.message = std::move(message);
  confirm.actionBtnLabel = Localisation::translate("Quit");
  // ConfirmPanelQuit compares this with "Challenges" and "Quests". With another value, both of its
  // pictures are hidden.
  confirm.quitType = std::move(quitType);
  confirm.onClose = std::move(onConfirmedAction);
}

void PopUpManager::showNoInternetAlert(Alerts::ResponseCallback onCloseAction,
                                       const std::string& messageToShow) {
  NoInternetPopUp::Open(Self(), std::move(onCloseAction), messageToShow);
}

void PopUpManager::ShowOutOfStars(Action onStarsInfoDismissed) {
  CreatePopUp<OutOfStars>("out-of-stars").onClosed = std::move(onStarsInfoDismissed);
}

void PopUpManager::ShowRatingPrompt(Action onRatingPromptClosedAction) {
  // HideHud() runs while the lambda is being created, so the HUD slides out now, and only its
  // return waits until the panel has closed.
  CreatePopUp<ModalPanel>("rate-us").onClosed = [showHudAgain = HideHud(), onRatingPromptClosedAction] {
    CallIfSet(showHudAgain);
    CallIfSet(onRatingPromptClosedAction);
  };
}

void PopUpManager::ShowTip(std::string tip_str) {
  CreatePopUp<Tip>("tip").tip_str = std::move(tip_str);
}

bool PopUpManager::HasFeedbackForm() const {
  const VtUserInterface* screens = VtUserInterface::Instance();
  return screens && screens->TryFindElement(kFeedbackForm);
}

void PopUpManager::ShowFeedbackPanel() {
  // The routine is started on the manager and not on the panel, which is closing when onOK is
  // called.
  if (HasFeedbackForm())
    CreatePopUp<FeedbackPanel>("feedback").onOK = [this] { StartRoutine(OpenFeedbackForm()); };
}

Routine PopUpManager::OpenFeedbackForm() {
  const Action showHudAgain = HideHud();
  // The coroutine keeps its own share of this object, so it stays valid during the wait below.
  const auto form = std::make_shared<Zelbrook::Vtui::UiAwaitContinueIntent>();
  RenovationGameApi::Metagame().OpenUiElement(kFeedbackForm, form);
  const bool sent = co_await form->Yield;
  Report(Severity::Information, sent ? "Feedback was sent! Do stuff here!" : "Feedback was NOT sent.");
  // The HUD returns whether or not the form was sent, and before the reward, because the coins are
  // counted up in it.
  CallIfSet(showHudAgain);
  if (sent) GiveAndShowFeedbackReward();
}

void PopUpManager::GiveAndShowFeedbackReward() {
  RenovationGameApi::Metagame().OpenUiElement(CoinRewardOverlay, std::to_string(kFeedbackCoins));
  // The old balance is needed twice, for the new total and as the start of the counter: with 100
  // coins, the counter runs from 100 to 350.
  const int coins = metagame::Api::GetCoins();
  metagame::Api::SetCoins(coins + kFeedbackCoins);
  Preferences::SetText("feedbackFormSent", "yes");
  metagame::Api::CommitSave();
  if (CurrencyHud* hud = CurrencyHud::Instance()) hud->CountCoins(coins, coins + kFeedbackCoins, 1);
}

void PopUpManager::TestOpenUiElement(const std::string& screenToOpen) {
  if (VtUserInterface* screens = VtUserInterface::Instance()) screens->TriggerOpen(screenToOpen);
}

void PopUpManager::Register(PopUpKind kind, std::string templatePath) {
  // Registering a kind again replaces its path, even one that came from the manager's template.
  kinds[EnumText(kind)] = std::move(templatePath);
}

bool PopUpManager::HasTemplate(PopUpKind kind) const {
  return kinds.contains(EnumText(kind));
}

void PopUpManager::Open(PopUpKind kind, const PopUp::Request& request) {
  // A pop-up without a template can't be shown, so the caller is told at once that it has closed.
  constexpr bool kWasWheelClosedWithoutPlaying = false;
  if (!HasTemplate(kind)) return request.onClosed(kWasWheelClosedWithoutPlaying);
  // The check above also keeps this lookup from adding an empty path, which operator[] would do
  // for a missing key.
  Node& copy = Template::Load(kinds[EnumText(kind)])->Copy(Self());
  // A pop-up that takes no arguments can do without this component. It still appears, and the
  // request is unused.
  if (auto* popUp = copy.GetInChildren<PopUp>()) popUp->Open(request);
}

void PopUpManager::showSettingsPanel() {
  using namespace Zelbrook::Vtui;
  if (PlayerActivityStack::Current().CanBegin(PlayerActivity::PopUp) && !Shared<GameSO>().lastItemFound())
    Open(PopUpKind::Settings);
}

void PopUpManager::ShowFeatureUnlockInfo(Action onFeatureButtonTapped, int featureUnlockType) {
  PopUp::Request request = RequestWithCallback(std::move(onFeatureButtonTapped));
  request.featureUnlockType = featureUnlockType;
  Open(PopUpKind::FeatureUnlockInfo, request);
}

void PopUpManager::ShowRewardWheel(std::function<void(bool withoutPlaying)> onWheelClosed) {
  // Passes the flag on, which RequestWithCallback would drop, so the caller learns whether the
  // wheel was closed without playing.
  Open(PopUpKind::RewardWheel,
       {.onClosed = [=](bool withoutPlaying) { CallIfSet(onWheelClosed, withoutPlaying); }});
}

void PopUpManager::ShowTutorialEndReward(Action onRewardShown) {
  Open(PopUpKind::TutorialEndReward, RequestWithCallback(std::move(onRewardShown)));
}

void PopUpManager::showAdmindebug(Component& settingsPanel) {
  Open(PopUpKind::AdminDebug, {.settingsPanel = settingsPanel});
}

void PopUpManager::ShowNoAdsSpecialOffer(bool isBeforeAd, Action onClosedAction, bool isAlreadyBought) {
  PopUp::Request request = RequestWithCallback(std::move(onClosedAction));
  request.showPreAds = isBeforeAd;
  request.forcePurchasePanel = isAlreadyBought;
  Open(PopUpKind::NoAdsSpecialOffer, request);
}

}  // namespace HiddenObject
