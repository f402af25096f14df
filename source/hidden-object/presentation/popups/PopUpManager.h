#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/scene/Shared.h"
#include "engine/scene/Template.h"
#include "hidden-object/presentation/popups/ConfirmPanel.h"
#include "hidden-object/presentation/popups/NoInternetPopUp.h"
#include "hidden-object/presentation/popups/PopUp.h"

namespace HiddenObject {

// Opens the pop-ups of the hidden-object levels; the museum part of the game has windows of its own. Each
// call creates a new pop-up, which destroys itself when it is closed. Pop-ups outlive engine scenes, so wrap
// callbacks in Guarded(), which skips them if their owner has been destroyed. Texts must already be
// translated.
class PopUpManager : public Engine::Widget, public Engine::Single<PopUpManager> {
 public:
  using OnConfirmed = std::function<void(ConfirmPanel::ConfEnum)>;

  // The templates of the pop-ups whose classes are in other folders. The keys are the names of the values of
  // the enumeration PopUpKind, such as "RewardWheel". To add a pop-up, edit the template
  // "hidden-object/popups/manager" or call the function Register.
  std::map<std::string, std::string> kinds;
  std::string CoinRewardOverlay;  // the name of the museum's screen that shows a coin reward
  Engine::Ref<Engine::Graphic> blackOverlay;
  FIELDS(kinds, CoinRewardOverlay, blackOverlay)

  void ShowAlert(std::string title, std::string message);
  void ShowAdUnavailablePopUp();
  void ShowConfirm(std::string title, std::string message, std::string actionBtnLabel,
                   OnConfirmed onConfirmedAction);
  void ShowConfirmQuit(std::string title, std::string message, std::string quitType,
                       OnConfirmed onConfirmedAction);
  void showNoInternetAlert(Alerts::ResponseCallback onCloseAction, const std::string& messageToShow = "");
  void ShowOutOfStars(Action onStarsInfoDismissed = {});
  void ShowRatingPrompt(Action onRatingPromptClosedAction = {});

  // ShowFeedbackPanel asks the player to open the feedback form, which belongs to the museum part of the
  // game. If the game runs without the museum, there is no form, and nothing is shown.
  bool HasFeedbackForm() const;
  void ShowFeedbackPanel();

  // Registers the template for a kind of pop-up. If a kind without a template is opened, nothing is shown,
  // and the callback is called at once.
  void Register(PopUpKind kind, std::string templatePath);
  bool HasTemplate(PopUpKind kind) const;

  // Opens the settings. Does nothing at times when pop-ups are not allowed, for example during the transition
  // into a level, while a booster works, and after the last item was found.
  void showSettingsPanel();
  void showEndOfDayReward() { Open(PopUpKind::EndOfDayReward); }
  void showEndOfChapterReward() { Open(PopUpKind::EndOfChapterReward); }
  void ShowFeatureUnlockInfo(Action onFeatureButtonTapped, int featureUnlockType);
  void ShowRewardWheel(std::function<void(bool withoutPlaying)> onWheelClosed);
  void showAdmindebug(Engine::Component& settingsPanel);
  void ShowSpamClickingOverlay() { Open(PopUpKind::SpamClicking); }
  void ShowNoAdsSpecialOffer(bool isBeforeAd, Action onClosedAction, bool isAlreadyBought);

  // Spare: not called in this repository, but code outside it may use these functions.
  void ShowTip(std::string tip_str);
  void ShowTutorialEndReward(Action onRewardShown);
  // Opens one of the museum's screens for a test.
  void TestOpenUiElement(const std::string& screenToOpen);

 private:
  void OnStart() override;

  template <class Dialog>
  Dialog& CreatePopUp(const std::string& name);
  void Open(PopUpKind kind, const PopUp::Request& request = {});
  Engine::Routine OpenFeedbackForm();
  void GiveAndShowFeedbackReward();
};

}  // namespace HiddenObject
