/*
 * Opens, reuses, hides and closes the panels of screens, and answers the back key. A screen name
 * is looked up in elements_, Open finds or copies a panel, and OpenPanel shows it, records the
 * player's activity and passes the intent. ClosePanel starts the way back, and FinishClosing
 * completes it after the animation. The panels are listed in layers_, which Reset must create
 * before the screens are registered. Button bars are also hidden and shown again automatically,
 * depending on the activities, the open screens and the requests to hide them.
 */
#include "ui/VtUserInterface.h"

#include "engine/base/MustHold.h"
#include "engine/base/Report.h"

namespace Zelbrook::Vtui {

using namespace Engine;

namespace {

// If GlobalSortModifier is 1000, the layers begin at 1000, 1200, 1400 and so on. The offset that
// RebuildSorting adds for newer panels has to stay below this distance, or neighbouring layers
// overlap.
constexpr int kOrdersPerLayer = 200;

Ref<VtUserInterface>& TheInstance() {
  static Ref<VtUserInterface> instance;
  return instance;
}

// Returns an empty text for null. No screen has an empty name.
std::string_view NameOf(const UiElementRef& screen) {
  return screen ? std::string_view(screen->Address()) : std::string_view();
}

const UiAnimation& ChooseAnimation(const UiElement& screen, const UiAnimationRef& ownAnimation,
                                   const UiAnimationRef& defaultAnimation) {
  // The screen's own animation counts only if OverrideAnimations is set and the animation isn't
  // null. In every other case the default is used, which must not be null.
  return screen.OverrideAnimations && ownAnimation ? *ownAnimation : *defaultAnimation;
}

// If the panel is a popup or has a dark cover behind it, marks the player as busy until the panel is closed.
void OccupyPlayerIfNecessary(UiElementInstance& panel) {
  const UiElement& screen = *panel.Element();
  PlayerActivityStack& activities = PlayerActivityStack::Current();
  // If a panel is opened again while it is closing, its previous activity is still on the stack. Remove it,
  // so that the panel's new activity is put on top.
  activities.End(panel, screen.Turn);
  if (screen.Dismissible || screen.NeedsCover) activities.Begin(panel, screen.Turn);
}

void PassArguments(UiElementInstance& panel, const UiIntentRef& screenArguments, bool wasOpen) {
  // Set before TriggerIntent, so that the panel can read it while it handles the intent.
  screenArguments->IsUiUpdate = wasOpen;
  panel.TriggerIntent(screenArguments);
}

}  // namespace

VtUserInterface* VtUserInterface::Instance() {
  return TheInstance().Get();
}

void VtUserInterface::OnCreate() {
  // A second instance, for example from a scene that is loaded again, destroys itself and leaves
  // the first one in place.
  if (TheInstance()) return Self().Destroy();
  TheInstance() = this;
  Self().SurviveSceneLoads();
  if (LayerOrder.empty()) LayerOrder = UiDefinitions::Layers();
  // Needs LayerOrder, because it leads to UpdateDrawingOrder, which gives each layer its sorting
  // order.
  Reset();
}

void VtUserInterface::OnFrame() {
  PlayerActivityStack& activities = PlayerActivityStack::Current();
  const Object* keyHandler = activities.BackKeyHandler();
  const auto* panelInFront = dynamic_cast<const UiElementInstance*>(keyHandler);
  const bool isHandledElsewhere = keyHandler && !panelInFront;
  // The order of the tests matters: ConsumeBackKey must not take the key if another handler needs
  // it. If the panel in front is closing or can't be dismissed, the key is consumed without
  // effect, so it doesn't close a popup behind that panel.
  if (isHandledElsewhere || !activities.ConsumeBackKey()) return;
  const bool canBeClosed = !panelInFront || (panelInFront->IsOpen() && panelInFront->element_->Dismissible);
  if (canBeClosed) BackButton();
}

// Runs after the frame's routines, because they can still open and close windows and start the story. The
// visible buttons must match the new state before the next tap.
void VtUserInterface::OnLateFrame() {
  // Comes first because it can open and close button bars, which changes the sorting, the covers
  // and the event below.
  UpdateButtonBarVisibility();
  layers_->RebuildSorting();
  layers_->DarkenOnlyBehindTopPanel();
  RaiseEventIfFirstPanelOpenedOrLastClosed();
}

void VtUserInterface::Reset() {
  elements_.clear();
  requestsToHideButtonBars_ = 0;
  layers_ = std::make_unique<UiLayerManager>(Self());
  EnsureElementsAreRegistered();
}

void VtUserInterface::EnsureElementsAreRegistered() {
  // Elements comes second, so a screen listed there replaces one from UiDefinitions that has the
  // same address.
  for (const auto& elements : {UiDefinitions::Elements(), Elements}) {
    for (const UiElementRef& screen : elements) {
      if (screen) elements_[screen->Address()] = screen;
    }
  }
  UpdateDrawingOrder();
}

void VtUserInterface::UpdateDrawingOrder() {
  int order = GlobalSortModifier;
  for (const UiLayerRef& layer : LayerOrder) {
    if (layer) layer->SetLayer(order);
    // A null entry still takes up its range, so the layers after it keep their places.
    order += kOrdersPerLayer;
  }
  layers_->RebuildSorting();
}

UiElementRef VtUserInterface::TryFindElement(std::string_view screenName) const {
  const auto found = elements_.find(screenName);
  return found == elements_.end() ? nullptr : found->second;
}

UiElementInstance* VtUserInterface::Open(const UiElementRef& screen, UiIntentRef screenArguments,
                                         bool isPermanent) {
  if (!screen) return nullptr;
  if (BlockUIOpen) {
    ReportWarning("tried to open UI while blocked: {}", screen->Address());
    return nullptr;
  }
  if (!screenArguments) screenArguments = std::make_shared<UiEmptyIntent>();
  // From now on, Close ignores this screen when it is given the screen or its name, and Clear
  // opens it again.
  if (isPermanent) KeepOpenPermanently(screen);
  UiElementInstance* panel = getUIInstance(screen);
  // getUIInstance finds only panels of Singleton screens, so other screens get a new panel each
  // time. A found panel that is neither open nor kept is not reused, because FinishClosing
  // destroys it.
  const bool isReusable = panel && (panel->IsOpen() || IsKeptForReuse(*panel));
  if (!isReusable) panel = MakePanelForScreen(screen);
  if (!panel) return nullptr;
  if (panel->IsOpen()) {
    // An open panel gets only the new arguments: no sound, no animation, no OnOpen and no new
    // place in the drawing order.
    PassArguments(*panel, screenArguments, /*wasOpen=*/true);
  } else {
    OpenPanel(*panel, screenArguments);
  }
  return panel;
}

void VtUserInterface::KeepOpenPermanently(const UiElementRef& screen) {
  const bool isPermanent = std::ranges::find(permanentScreens_, screen) != permanentScreens_.end();
  if (!isPermanent) permanentScreens_.push_back(screen);
}

void VtUserInterface::TriggerOpen(std::string_view screenName, UiIntentRef screenArguments) {
  Open(TryFindElement(screenName), std::move(screenArguments));
}

void VtUserInterface::TriggerOpen(std::string_view screenName, std::string_view screenArguments) {
  TriggerOpen(screenName, UiIntentFactory::Create(screenArguments));
}

UiElementInstance* VtUserInterface::MakePanelForScreen(const UiElementRef& screen) {
  if (!screen->PanelPrefab) return nullptr;
  Node& node = screen->PanelPrefab->Copy(layers_->RootTransform());
  auto* panel = node.Get<UiElementInstance>();
  if (!panel) {
    ReportError("{}: the root of a screen's template needs a component that derives from UiElementInstance",
                screen->PanelPrefab->Source());
    node.Destroy();
    return nullptr;
  }
  // Must be set before the panel is opened, because the sorting and the animations read the screen
  // through it.
  panel->element_ = screen;
  panel->userInterface_ = this;
  panel->canvas_ = node.Add<Canvas>();
  panel->canvas_->SetShown(false);
  if (screen->NeedsCover) {
    // The cover is a sibling of the panel, not its child. Its own canvas lets RebuildSorting place
    // it directly below the panel.
    panel->coverBehindPanel_ = CoverPrefab->Copy(layers_->RootTransform()).Add<Canvas>();
    panel->coverBehindPanel_->SetShown(false);
  }
  return panel;
}

void VtUserInterface::OpenPanel(UiElementInstance& panel, const UiIntentRef& screenArguments) {
  MustHold(!panel.IsOpen());
  const UiElement& definition = *panel.element_;
  ShowWithSoundAndAnimation(panel);
  OccupyPlayerIfNecessary(panel);
  // The panel has been shown by now, so listeners find it open. The activity has begun too, which
  // MustHide takes into account when the button bars are updated below.
  RaiseEventIfFirstPanelOpenedOrLastClosed();
  panel.OnOpen.Raise();
  PassArguments(panel, screenArguments, /*wasOpen=*/false);
  const bool changesButtonBars = definition.IsUiDistraction || definition.RemoveDistractions;
  if (changesButtonBars) UpdateButtonBarVisibility();
}

void VtUserInterface::ShowWithSoundAndAnimation(UiElementInstance& panel) {
  const UiElement& definition = *panel.element_;
  PlaySound(definition, definition.SoundOnShow);
  layers_->OpenElement(panel);
  panel.isTemporarilyHidden_ = false;
  panel.Appear(ChooseAnimation(definition, definition.Animations.Show, DefaultPopupShowAnimation),
               *CoverShowAnimation);
}

// Closes a popup together with those above it. With popups of the orders 10, 20 and 30, closing
// the 20 closes the 30 first, then the 20, and leaves the 10 open.
void VtUserInterface::Close(UiElementInstance& panel) {
  // Cleared even if the panel isn't open, so that UpdateButtonBarVisibility doesn't bring back a
  // hidden button bar that was closed.
  panel.isTemporarilyHidden_ = false;
  if (!panel.IsOpen()) return;
  if (!panel.element_->Dismissible) return ClosePanel(panel);
  for (UiElementInstance* popup : layers_->PopupsFromTop()) {
    // The list was made before the loop, and a listener may have closed this popup since.
    // ClosePanel accepts only open panels.
    if (popup->IsOpen()) ClosePanel(*popup);
    if (popup == &panel) return;
  }
}

void VtUserInterface::Close(const UiElementRef& screen) {
  const bool isPermanent = std::ranges::find(permanentScreens_, screen) != permanentScreens_.end();
  if (isPermanent) return;
  // Starts with the newest, so if a screen has several panels, the last opened one is closed. A
  // temporarily hidden panel counts too, because Close must clear its flag.
  for (const auto& panel : layers_->Panels() | std::views::reverse) {
    const bool isThere = panel && (panel->IsOpen() || panel->isTemporarilyHidden_);
    if (isThere && panel->element_ == screen) return Close(*panel);
  }
}

void VtUserInterface::Close(std::string_view screenName) {
  if (const auto screen = TryFindElement(screenName)) Close(screen);
}

void VtUserInterface::ClosePanel(UiElementInstance& panel) {
  MustHold(panel.IsOpen());
  const UiElement& definition = *panel.element_;
  PlaySound(definition, definition.SoundOnHide);
  // If the interface is inactive, the panel is hidden and finished at once instead of waiting for
  // an animation to end.
  if (Self().IsActive()) {
    const UiAnimation& darkCoverAnimation = *CoverHideAnimation;
    panel.Disappear(ChooseAnimation(definition, definition.Animations.Hide, DefaultPopupHideAnimation),
                    darkCoverAnimation, [this, &panel] { FinishClosing(panel); });
  } else {
    panel.HideAtOnce();
    FinishClosing(panel);
  }
  RaiseEventIfFirstPanelOpenedOrLastClosed();
  const bool hidesButtonBars = definition.RemoveDistractions;
  if (hidesButtonBars) UpdateButtonBarVisibility();
}

void VtUserInterface::FinishClosing(UiElementInstance& panel) {
  const UiElement& definition = *panel.element_;
  // The player stays busy until the panel has disappeared. OnClose follows once the state is
  // Closed, so that a listener can open the panel again.
  PlayerActivityStack::Current().End(panel, definition.Turn);
  panel.canvas_->SetShown(false);
  panel.state_ = UiElementInstance::State::Closed;
  panel.TriggerOnClose();
  // A listener of OnClose may have opened the panel again.
  if (!IsKeptForReuse(panel) && !panel.IsOpen()) panel.Self().Destroy();
}

// A screen that is both Singleton and DestroyableSingleton loses its panel on closing, unless the
// panel is only hidden for a while.
bool VtUserInterface::IsKeptForReuse(const UiElementInstance& panel) {
  return panel.isTemporarilyHidden_ || (panel.element_->Singleton && !panel.element_->DestroyableSingleton);
}

void VtUserInterface::UpdateButtonBarVisibility() {
  // SingletonPanels returns a new list, which the loop needs because opening a panel moves it to
  // the end of the layer manager's list.
  for (UiElementInstance* panel : SingletonPanels()) {
    const bool isButtonBar = panel->element_->IsUiDistraction;
    const bool isInUse = panel->IsOpen() || panel->isTemporarilyHidden_;
    if (!isButtonBar || !isInUse) continue;
    const bool mustBeVisible = panel->IsWorthShowing() && !MustHide(*panel);
    // Only a bar in the wrong state is changed. This also ends the recursion: OpenPanel calls this
    // method again for a button bar, which is already open by then.
    if (mustBeVisible != panel->IsOpen()) SetButtonBarVisible(*panel, mustBeVisible);
  }
}

void VtUserInterface::SetButtonBarVisible(UiElementInstance& buttonBar, bool isVisible) {
  // Set before ClosePanel, because IsKeptForReuse reads it. Otherwise a DestroyableSingleton would
  // be destroyed and could not come back.
  buttonBar.isTemporarilyHidden_ = !isVisible;
  if (isVisible) {
    OpenPanel(buttonBar, std::make_shared<UiEmptyIntent>());
  } else {
    ClosePanel(buttonBar);
  }
}

bool VtUserInterface::MustHide(const UiElementInstance& buttonBar) const {
  using enum PlayerActivityStack::MuseumControls;
  const auto visibleControls = PlayerActivityStack::Current().VisibleMuseumControls();
  // Such a bar ignores RemoveDistractions and screens that hide the others, and disappears only if
  // the activities leave no controls visible.
  if (buttonBar.element_->StaysBesideScreens) return visibleControls == None;
  const auto fillsScreen = [](const auto& panel) {
    return panel && panel->IsOpen() && panel->element_->RemoveDistractions;
  };
  return visibleControls != All || requestsToHideButtonBars_ > 0 ||
         std::ranges::any_of(layers_->Panels(), fillsScreen);
}

void VtUserInterface::RemoveDistractions() {
  // Requests are counted. After two of them, one RestoreDistractions lowers the count to 1 and the
  // bars stay hidden.
  ++requestsToHideButtonBars_;
  UpdateButtonBarVisibility();
}

void VtUserInterface::RestoreDistractions() {
  // Stops at 0, so that a surplus call can't cancel a later request.
  requestsToHideButtonBars_ = std::max(requestsToHideButtonBars_ - 1, 0);
  UpdateButtonBarVisibility();
}

void VtUserInterface::Toggle(const UiElementRef& screen, UiIntentRef screenArguments) {
  if (IsVisible(screen)) {
    Close(screen);
  } else {
    Open(screen, std::move(screenArguments));
  }
}

void VtUserInterface::Toggle(std::string_view screenName, UiIntentRef screenArguments) {
  if (const auto screen = TryFindElement(screenName)) Toggle(screen, std::move(screenArguments));
}

bool VtUserInterface::IsVisible(const UiElementRef& screen) const {
  return IsVisible(NameOf(screen));
}

bool VtUserInterface::IsVisible(std::string_view screenName) const {
  const UiElementInstance* panel = FindPanelOfScreen(screenName);
  // FinishClosing hides the canvas, so a panel can still count as visible while it is
  // disappearing.
  return panel && panel->canvas_->IsShown();
}

bool VtUserInterface::IsIdle(const UiElementRef& screen) const {
  const UiElementInstance* panel = TryGetInstance(screen);
  return !panel || panel->IsIdle();
}

UiElementInstance* VtUserInterface::TryGetInstance(const UiElementRef& screen) const {
  return FindPanelOfScreen(NameOf(screen));
}

UiElementInstance* VtUserInterface::TryGetInstance(std::string_view screenName) const {
  return TryFindElement(screenName) ? FindPanelOfScreen(screenName) : nullptr;
}

UiElementInstance* VtUserInterface::getUIInstance(const UiElementRef& screen) const {
  return screen && screen->Singleton ? FindPanelOfScreen(screen->Address()) : nullptr;
}

// Prefers an open panel, because a screen can have one that is closing and a newer one that is
// open. If none is open, the first in the list is returned, or null if there is none.
UiElementInstance* VtUserInterface::FindPanelOfScreen(std::string_view screenName) const {
  UiElementInstance* first = nullptr;
  for (const auto& panel : layers_->Panels()) {
    if (!panel || panel->element_->Address() != screenName) continue;
    if (panel->IsOpen()) return panel.Get();
    if (!first) first = panel.Get();
  }
  return first;
}

std::vector<UiElementInstance*> VtUserInterface::SingletonPanels() const {
  std::vector<UiElementInstance*> cached;
  for (const auto& panel : layers_->Panels()) {
    if (panel && panel->element_->Singleton) cached.push_back(panel.Get());
  }
  return cached;
}

std::vector<UiElementInstance*> VtUserInterface::CurrentlyOpen() {
  auto open = layers_->PopupsFromTop();
  std::ranges::copy_if(SingletonPanels(), std::back_inserter(open),
                       [](const UiElementInstance* panel) { return panel->canvas_->IsShown(); });
  return open;
}

void VtUserInterface::RaiseEventIfFirstPanelOpenedOrLastClosed() {
  const bool hasPanelsOpen = HasPanelsOpen();
  if (hasPanelsOpen == hadPanelsOpen_) return;
  // Stored before the event is raised. A listener that opens or closes a panel leads back here,
  // and the comparison must then use the new value.
  hadPanelsOpen_ = hasPanelsOpen;
  HasPanelsOpenChanged.Raise();
}

void VtUserInterface::PopStack() {
  if (const auto popups = layers_->PopupsFromTop(); !popups.empty()) Close(*popups.front());
}

void VtUserInterface::CloseAllPopups() {
  while (HasPanelsOpen()) PopStack();
}

void VtUserInterface::BackButton() {
  const auto popups = layers_->PopupsFromTop();
  if (popups.empty()) return OnUnhandledBackButton.Raise();
  // The topmost popup decides: it can ignore the key or use it to go back a step, and is closed
  // only if it does neither.
  if (!popups.front()->IgnoreBackButton() && !popups.front()->GoBackOneStep()) PopStack();
}

void VtUserInterface::CloseAll() {
  // Without this, closing the popups could bring hidden button bars back, because ClosePanel can
  // call UpdateButtonBarVisibility.
  for (UiElementInstance* panel : SingletonPanels()) panel->isTemporarilyHidden_ = false;
  CloseAllPopups();
  for (UiElementInstance* panel : SingletonPanels()) {
    if (panel->IsOpen()) ClosePanel(*panel);
  }
}

void VtUserInterface::Clear() {
  CloseAll();
  // Loops over a copy, because a listener of OnClose can open a panel and so change the list.
  for (const auto& panel : std::vector(layers_->Panels())) {
    if (panel && panel->IsOpen()) ClosePanel(*panel);
  }
  // Removes the remaining panels and covers together with their parent. Reset then creates a new
  // root node for the screens opened below.
  layers_->RootTransform().Destroy();
  Reset();
  constexpr bool kIsPermanent = true;
  // Loops over a copy, because a panel that opens another screen permanently would add to the list
  // during the loop.
  for (const UiElementRef& screen : std::vector(permanentScreens_)) Open(screen, nullptr, kIsPermanent);
}

void VtUserInterface::PlaySound(const UiElement& screen, const SoundRef& clip) const {
  constexpr float volume = 0.5f, pitch = 1;
  // Stays silent if the screen has no clip, has its sounds switched off, or playSound_ isn't set.
  if (clip && screen.HasSoundEffects && playSound_) playSound_(clip, volume, pitch);
}

}  // namespace Zelbrook::Vtui
