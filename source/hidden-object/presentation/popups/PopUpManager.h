#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/scene/Shared.h"
#include "engine/scene/Template.h"
#include "hidden-object/presentation/popups/ConfirmPanel.h"
#include "hidden-object/presentation/popups/NoInternetPopUp.h"
#include "hidden-object/presentation/popups/PopUp.h"

namespace HiddenObject {

// Opens the pop-ups of the hidden-object half. Each is a fresh copy that runs by itself and removes itself.
// They outlive scenes, so hand in Guarded callbacks. Texts are shown as they are given.
class PopUpManager : public Engine::Widget, public Engine::Single<PopUpManager> {
 public:
  using OnConfirmed = std::function<void(ConfirmPanel::ConfEnum)>;

  // The templates of other modules' pop-ups by the names of PopUpKind. A line in
  // "hidden-object/popups/manager" adds one, and so does Register.
  std::map<std::string, std::string> kinds;
  std::string CoinRewardOverlay;  // the address of a museum screen
  Engine::Ref<Engine::Graphic> blackOverlay;
  FIELDS(kinds, CoinRewardOverlay, blackOverlay)

  void ShowAlert(std::string title, std::string message);
  void ShowAdUnavailablePopUp();
  void ShowConfirm(std::string title, std::string message, std::string actionBtnLabel,
                   OnConfirmed onConfirmedAction);
  void ShowConfirmQuit(std::string title, std::string message, std::string quitType,
                       OnConfirmed onConfirmedAction);
  void showNoInternetAlert(Alerts::ResponseCallback onCloseAction, const std::string& problem = "");
  void ShowOutOfStars(Action onStarsInfoDismissed = {});
  void ShowRatingPrompt(Action onRatingPromptClosedAction = {});

  // The form that the invitation leads to is one of the museum's screens; without it nothing is shown.
  bool HasFeedbackForm() const;
  void ShowFeedbackPanel();

  // A kind that nobody has brought shows nothing, and whoever waits for it is answered at once.
  void Register(PopUpKind kind, std::string templatePath);
  bool Has(PopUpKind kind) const;

  // Not while the level begins or a booster works, nor after the last find.
  void showSettingsPanel();
  void showEndOfDayReward() { Open(PopUpKind::EndOfDayReward); }
  void showEndOfChapterReward() { Open(PopUpKind::EndOfChapterReward); }
  void ShowFeatureUnlockInfo(Action onAction, int featureUnlockType);
  void ShowRewardWheel(std::function<void(bool)> onWheelDissmisedWithoutPlaying);
  void showAdmindebug(Engine::Component& settingsPanel);
  void ShowSpamClickingOverlay() { Open(PopUpKind::SpamClicking); }
  void ShowNoAdsSpecialOffer(bool showingPreAdsPanel, Action onClosedAction, bool forcePurchasePanel);

  // Spare: nothing calls these at present.
  void ShowTip(std::string tip_str);
  void ShowTutorialEndReward(Action onRewardShown);
  // For trying out one of the museum's screens.
  void TestOpenUiElement(const std::string& address);

 private:
  void OnStart() override;

  template <class Dialog>
  Dialog& Make(const std::string& name);
  void Open(PopUpKind kind, const PopUp::Request& request = {});
  Engine::Routine AskForFeedback();
  void RewardFeedback();
};

}  // namespace HiddenObject
