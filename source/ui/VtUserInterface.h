#pragma once

#include "ui/UiElementInstance.h"
#include "ui/UiIntentFactory.h"
#include "ui/UiLayerManager.h"

namespace Zelbrook::Vtui {

// Opens and closes all screens, on a canvas that survives scene loads. A UiElement defines a screen and is
// found by its name. The visible object that is created for it is a panel, a UiElementInstance.
// An intent contains the arguments with which the screen is opened:
//
//   auto question = std::make_shared<ConfirmDialogIntent>();
//   question->Title = "Quit?";
//   VtUserInterface::Instance()->TriggerOpen("ConfirmBox", question);
//   co_await question->ConfirmationResult;
class VtUserInterface : public Engine::Widget {
 public:
  // Returns null until the user interface has been created.
  static VtUserInterface* Instance();

  // These fields are set in the template, or by the game before it calls EnsureElementsAreRegistered.
  std::vector<UiLayerRef> LayerOrder;  // lowest first; by default all layers from content/ui
  int GlobalSortModifier = 0;          // the sorting order of the lowest layer
  std::vector<UiElementRef> Elements;  // additional screens besides those from content/ui
  std::shared_ptr<const Engine::Template> CoverPrefab = Engine::Template::FromText("{}", "no cover");
  UiAnimationRef CoverShowAnimation = std::make_shared<UiAnimation>(),
                 CoverHideAnimation = CoverShowAnimation;
  UiAnimationRef DefaultPopupShowAnimation = CoverShowAnimation,
                 DefaultPopupHideAnimation = CoverShowAnimation;
  FIELDS(LayerOrder, GlobalSortModifier, Elements, CoverPrefab, CoverShowAnimation, CoverHideAnimation,
         DefaultPopupShowAnimation, DefaultPopupHideAnimation)

  void EnsureElementsAreRegistered();
  UiElementRef TryFindElement(std::string_view screenName) const;

  // Opens the screen and returns its panel, the visible object. If the screen can be open only once
  // (UiElement::Singleton) and is already open, it receives the new arguments. Returns null if the screen
  // can't be shown or BlockUIOpen is set.
  //
  // If `isPermanent` is true, Close(screen) and Close(screenName) don't close the screen, and Clear opens it
  // again after closing all screens.
  UiElementInstance* Open(const UiElementRef& screen, UiIntentRef screenArguments = nullptr,
                          bool isPermanent = false);
  // Opens the screen with this name. The arguments can be an object, null or a text for
  // UiIntentFactory::Create. An unknown name is ignored.
  void TriggerOpen(std::string_view screenName, UiIntentRef screenArguments = nullptr);
  void TriggerOpen(std::string_view screenName, std::string_view screenArguments);
  bool BlockUIOpen = false;

  // These functions close a panel, the visible object of a screen, if it is open. If the caller passes a
  // screen or its name, and this screen has several open panels, the last opened one is closed. If the panel
  // is a popup, which the back key can close, the popups above it are closed, too.
  //
  // If one of the museum's button bars is closed while another screen hides it, the bar doesn't appear again
  // when that screen closes.
  void Close(UiElementInstance& panel);
  void Close(const UiElementRef& screen);
  void Close(std::string_view screenName);

  void Toggle(const UiElementRef& screen, UiIntentRef screenArguments = nullptr);
  void Toggle(std::string_view screenName, UiIntentRef screenArguments = nullptr);

  // Returns whether the screen is visible, which includes its opening and closing animations.
  bool IsVisible(const UiElementRef& screen) const;
  bool IsVisible(std::string_view screenName) const;
  // Returns whether the screen is neither opening nor closing.
  bool IsIdle(const UiElementRef& screen) const;
  // Returns the first open panel of the screen. If none is open, returns one that is closing or is kept for
  // reuse, or null.
  UiElementInstance* TryGetInstance(const UiElementRef& screen) const;
  UiElementInstance* TryGetInstance(std::string_view screenName) const;
  // Like TryGetInstance, but returns null if the screen can have several open panels at the same time
  // (UiElement::Singleton is false).
  UiElementInstance* getUIInstance(const UiElementRef& screen) const;
  // Returns the open popups from top to bottom, followed by the visible panels of all screens that can be
  // open only once (UiElement::Singleton). A popup that belongs to both groups is listed twice.
  std::vector<UiElementInstance*> CurrentlyOpen();

  // The following functions concern popups, which are the panels that the back key closes. PopStack closes
  // the topmost one.
  bool HasPanelsOpen() const { return !layers_->PopupsFromTop().empty(); }
  Engine::Event<> HasPanelsOpenChanged;
  void PopStack();
  void CloseAllPopups();
  // Goes back one step within the top popup, or closes it if there is no such step.
  void BackButton();
  // Raised when the back key is pressed while the player isn't busy with a window, a level or the story (see
  // PlayerActivityStack).
  Engine::Event<> OnUnhandledBackButton;

  // Closes all popups, and all screens that can be open only once (UiElement::Singleton). Other screens stay
  // open.
  void CloseAll();
  // Closes all screens and destroys their visible objects. Then creates the list of known screens again, and
  // opens the permanent screens, for which Open was called with `isPermanent`.
  void Clear();

  // The callback plays the sounds of screens that open and close.
  using SoundEffectCallback = std::function<void(const Engine::SoundRef& clip, float volume, float pitch)>;
  void SetSoundEffectCallback(SoundEffectCallback callback) { playSound_ = std::move(callback); }

  // Spare: currently unused, kept for code outside this repository. Hide the museum's button bars and show
  // them again, for code that shows something other than a panel. Calls can be nested.
  void RemoveDistractions();
  void RestoreDistractions();

 private:
  void OnCreate() override;
  void OnFrame() override;
  void OnLateFrame() override;

  void Reset();
  void UpdateDrawingOrder();
  void KeepOpenPermanently(const UiElementRef& screen);

  UiElementInstance* MakePanelForScreen(const UiElementRef& screen);
  void OpenPanel(UiElementInstance& panel, const UiIntentRef& screenArguments);
  void ShowWithSoundAndAnimation(UiElementInstance& panel);
  void ClosePanel(UiElementInstance& panel);
  void FinishClosing(UiElementInstance& panel);
  // Returns whether the closed panel is kept for the next time. A panel that isn't kept is never reused, not
  // even while it is still closing.
  static bool IsKeptForReuse(const UiElementInstance& panel);

  // Shows or hides each of the museum's button bars. Whether a bar is visible is computed from the current
  // state, such as the open panels and the player's activities (see PlayerActivityStack), so no earlier state
  // has to be restored.
  void UpdateButtonBarVisibility();
  void SetButtonBarVisible(UiElementInstance& buttonBar, bool isVisible);
  bool MustHide(const UiElementInstance& buttonBar) const;

  UiElementInstance* FindPanelOfScreen(std::string_view screenName) const;
  // Returns the panels (visible objects) of all screens that can be open only once (UiElement::Singleton).
  std::vector<UiElementInstance*> SingletonPanels() const;
  void RaiseEventIfFirstPanelOpenedOrLastClosed();
  void PlaySound(const UiElement& screen, const Engine::SoundRef& clip) const;

  std::map<std::string, UiElementRef, std::less<>> elements_;
  std::vector<UiElementRef> permanentScreens_;
  std::unique_ptr<UiLayerManager> layers_;
  bool hadPanelsOpen_ = false;
  int requestsToHideButtonBars_ = 0;
  SoundEffectCallback playSound_;
};

}  // namespace Zelbrook::Vtui
