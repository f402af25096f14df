#pragma once

#include "ui/UiElementInstance.h"
#include "ui/UiIntentFactory.h"
#include "ui/UiLayerManager.h"

namespace Zelbrook::Vtui {

// The root of all screens, on a canvas that survives scene loads. A screen is a UiElement, named by its
// address; what is shown of it is a panel:
//
//   auto question = std::make_shared<ConfirmDialogIntent>();
//   question->Title = "Quit?";
//   VtUserInterface::Instance()->TriggerOpen("ConfirmBox", question);
//   co_await question->ConfirmationResult;
class VtUserInterface : public Engine::Widget {
 public:
  // None before the interface exists.
  static VtUserInterface* Instance();

  // Set by its template, or by the game before EnsureElementsAreRegistered.
  std::vector<UiLayerRef> LayerOrder;  // lowest first; by default all that content/ui defines
  int GlobalSortModifier = 0;          // the sorting order of the lowest layer
  std::vector<UiElementRef> Elements;  // known by address beside those that content/ui defines
  std::shared_ptr<const Engine::Template> CoverPrefab = Engine::Template::FromText("{}", "no cover");
  UiAnimationRef CoverShowAnimation = std::make_shared<UiAnimation>(),
                 CoverHideAnimation = CoverShowAnimation;
  UiAnimationRef DefaultPopupShowAnimation = CoverShowAnimation,
                 DefaultPopupHideAnimation = CoverShowAnimation;
  FIELDS(LayerOrder, GlobalSortModifier, Elements, CoverPrefab, CoverShowAnimation, CoverHideAnimation,
         DefaultPopupShowAnimation, DefaultPopupHideAnimation)

  void EnsureElementsAreRegistered();
  UiElementRef TryFindElement(std::string_view address) const;

  // Opens the screen and gives its panel; one that is open already gets the intent as an update. None when it
  // can't be shown, or while BlockUIOpen is set. A locked screen can't be closed by element or address, and
  // Clear opens it again.
  UiElementInstance* Open(const UiElementRef& element, UiIntentRef intent = nullptr, bool locked = false);
  // The same by address, with an intent, none, or the text of one; an unknown address does nothing.
  void TriggerOpen(std::string_view address, UiIntentRef intent = nullptr);
  void TriggerOpen(std::string_view address, std::string_view intent);
  bool BlockUIOpen = false;

  // Closing what is not open does nothing. Of a screen that is open several times, the last panel closes.
  void Close(UiElementInstance& panel);
  void Close(const UiElementRef& element);
  void Close(std::string_view address);

  void Toggle(const UiElementRef& element, UiIntentRef intent = nullptr);
  void Toggle(std::string_view address, UiIntentRef intent = nullptr);

  // Shown, be it still coming or going.
  bool IsVisible(const UiElementRef& element) const;
  bool IsVisible(std::string_view address) const;
  bool IsIdle(const UiElementRef& element) const;
  // The first open panel of a screen, or else one that is closing or kept for the next time.
  UiElementInstance* TryGetInstance(const UiElementRef& element) const;
  UiElementInstance* TryGetInstance(std::string_view address) const;
  // The same for screens that have only one.
  UiElementInstance* getUIInstance(const UiElementRef& element) const;
  // The popups from the top down, then all shown panels of screens that have only one.
  std::vector<UiElementInstance*> CurrentlyOpen();

  // Popups: panels that the back key closes, the last one first.
  bool HasPanelsOpen() const { return !layers_->PopupsFromTop().empty(); }
  Engine::Event<> HasPanelsOpenChanged;
  void PopStack();
  void CloseAllPopups();
  // Goes a step back in the top popup, or closes it.
  void BackButton();
  // The back key was pressed without a popup to close.
  Engine::Event<> OnUnhandledBackButton;

  // Closes everything but panels that several may be open of and that are no popups.
  void CloseAll();
  // Destroys all panels and starts anew, with the locked screens.
  void Clear();

  // Plays the sounds of screens that come and go.
  using SoundEffectCallback = std::function<void(const Engine::SoundRef& clip, float volume, float pitch)>;
  void SetSoundEffectCallback(SoundEffectCallback callback) { playSound_ = std::move(callback); }

  // Spare: nothing calls these at present.
  // Keeps distractions (button bars and the like) away for those who are no panels. Calls may be nested.
  void RemoveDistractions();
  void RestoreDistractions();

 private:
  void OnCreate() override;
  void OnFrame() override;
  void OnLateFrame() override;

  void Reset();
  void UpdateSorting();

  UiElementInstance* MakePanel(const UiElementRef& element);
  void OpenPanel(UiElementInstance& panel, const UiIntentRef& intent);
  void ClosePanel(UiElementInstance& panel);
  void FinishClosing(UiElementInstance& panel);
  // Whether it outlives its closing. Another comes in place of one that doesn't, even while that closes.
  static bool IsKept(const UiElementInstance& panel);

  // Brings those distractions that are in nobody's way. Nothing is remembered: it follows from the open
  // panels and from who has the player.
  void ArrangeDistractions();
  bool IsInTheWay(const UiElementInstance& distraction) const;

  UiElementInstance* FirstPanel(std::string_view address) const;
  // Those of screens that have only one.
  std::vector<UiElementInstance*> CachedPanels() const;
  void NotePopups();
  void PlaySound(const UiElement& element, const Engine::SoundRef& clip) const;

  std::map<std::string, UiElementRef, std::less<>> elements_;
  std::vector<UiElementRef> lockedElements_;
  std::unique_ptr<UiLayerManager> layers_;
  bool hadPanelsOpen_ = false;
  int distractionDepth_ = 0;
  SoundEffectCallback playSound_;
};

}  // namespace Zelbrook::Vtui
