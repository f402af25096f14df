#include "ui/VtUserInterface.h"

#include "engine/base/MustHold.h"
#include "engine/base/Report.h"

namespace Zelbrook::Vtui {

using namespace Engine;

namespace {

constexpr int kOrdersPerLayer = 200;

Ref<VtUserInterface>& TheInstance() {
  static Ref<VtUserInterface> instance;
  return instance;
}

// A null element has an empty address, which no screen has.
std::string_view AddressOf(const UiElementRef& element) {
  return element ? std::string_view(element->Address()) : std::string_view();
}

const UiAnimation& ChooseAnimation(const UiElement& element, const UiAnimationRef& ownAnimation,
                                   const UiAnimationRef& defaultAnimation) {
  return element.OverrideAnimations && ownAnimation ? *ownAnimation : *defaultAnimation;
}

}  // namespace

VtUserInterface* VtUserInterface::Instance() {
  return TheInstance().Get();
}

void VtUserInterface::OnCreate() {
  if (TheInstance()) return Self().Destroy();
  TheInstance() = this;
  Self().SurviveSceneLoads();
  if (LayerOrder.empty()) LayerOrder = UiDefinitions::Layers();
  Reset();
}

void VtUserInterface::OnFrame() {
  AttentionTurns& turns = AttentionTurns::Current();
  const Object* front = turns.BackKeyHandler();
  const auto* screen = dynamic_cast<const UiElementInstance*>(front);
  if ((front && !screen) || !turns.ConsumeBackKey()) return;
  // Ignore the key while the front screen is closing, and when it is not a popup.
  if (!screen || (screen->IsOpen() && screen->element_->Dismissible)) BackButton();
}

// Runs after the frame's routines, because they can still start and end turns. The buttons must match
// the new state before the next tap.
void VtUserInterface::OnLateFrame() {
  UpdateDistractions();
  layers_->RebuildSorting();
  layers_->ShowOnlyTopCover();
  UpdateHasPanelsOpen();
}

void VtUserInterface::Reset() {
  elements_.clear();
  distractionDepth_ = 0;
  layers_ = std::make_unique<UiLayerManager>(Self());
  EnsureElementsAreRegistered();
}

void VtUserInterface::EnsureElementsAreRegistered() {
  for (const auto& elements : {UiDefinitions::Elements(), Elements}) {
    for (const UiElementRef& element : elements) {
      if (element) elements_[element->Address()] = element;
    }
  }
  UpdateSorting();
}

void VtUserInterface::UpdateSorting() {
  int order = GlobalSortModifier;
  for (const UiLayerRef& layer : LayerOrder) {
    if (layer) layer->SetLayer(order);
    order += kOrdersPerLayer;
  }
  layers_->RebuildSorting();
}

UiElementRef VtUserInterface::TryFindElement(std::string_view address) const {
  const auto found = elements_.find(address);
  return found == elements_.end() ? nullptr : found->second;
}

UiElementInstance* VtUserInterface::Open(const UiElementRef& element, UiIntentRef intent, bool locked) {
  if (!element) return nullptr;
  if (BlockUIOpen) {
    ReportWarning("tried to open UI while blocked: {}", element->Address());
    return nullptr;
  }
  if (!intent) intent = std::make_shared<UiEmptyIntent>();
  if (locked) Lock(element);
  UiElementInstance* panel = getUIInstance(element);
  const bool isReusable = panel && (panel->IsOpen() || StaysAfterClosing(*panel));
  if (!isReusable) panel = MakePanel(element);
  if (!panel) return nullptr;
  if (panel->IsOpen()) {
    intent->IsUiUpdate = true;
    panel->TriggerIntent(intent);
  } else {
    OpenPanel(*panel, intent);
  }
  return panel;
}

void VtUserInterface::Lock(const UiElementRef& element) {
  const bool isLocked = std::ranges::find(lockedElements_, element) != lockedElements_.end();
  if (!isLocked) lockedElements_.push_back(element);
}

void VtUserInterface::TriggerOpen(std::string_view address, UiIntentRef intent) {
  Open(TryFindElement(address), std::move(intent));
}

void VtUserInterface::TriggerOpen(std::string_view address, std::string_view intent) {
  TriggerOpen(address, UiIntentFactory::Create(intent));
}

UiElementInstance* VtUserInterface::MakePanel(const UiElementRef& element) {
  if (!element->PanelPrefab) return nullptr;
  Node& node = element->PanelPrefab->Copy(layers_->RootTransform());
  auto* panel = node.Get<UiElementInstance>();
  if (!panel) {
    ReportError("{}: the root of a screen's template needs a component that derives from UiElementInstance",
                element->PanelPrefab->Source());
    node.Destroy();
    return nullptr;
  }
  panel->element_ = element;
  panel->userInterface_ = this;
  panel->canvas_ = node.Add<Canvas>();
  panel->canvas_->SetShown(false);
  if (element->NeedsCover) {
    panel->cover_ = CoverPrefab->Copy(layers_->RootTransform()).Add<Canvas>();
    panel->cover_->SetShown(false);
  }
  return panel;
}

void VtUserInterface::OpenPanel(UiElementInstance& panel, const UiIntentRef& intent) {
  MustHold(!panel.IsOpen());
  const UiElement& element = *panel.element_;
  PlaySound(element, element.SoundOnShow);
  layers_->OpenElement(panel);
  panel.isTemporarilyHidden_ = false;
  panel.Appear(ChooseAnimation(element, element.Animations.Show, DefaultPopupShowAnimation),
               *CoverShowAnimation);
  AttentionTurns::Current().End(panel, element.Turn);
  const bool occupiesPlayer = element.Dismissible || element.NeedsCover;
  if (occupiesPlayer) AttentionTurns::Current().Take(panel, element.Turn);
  UpdateHasPanelsOpen();
  panel.OnOpen.Raise();
  intent->IsUiUpdate = false;
  panel.TriggerIntent(intent);
  if (element.RemoveDistractions || element.IsUiDistraction) UpdateDistractions();
}

void VtUserInterface::Close(UiElementInstance& panel) {
  panel.isTemporarilyHidden_ = false;
  if (!panel.IsOpen()) return;
  if (!panel.element_->Dismissible) return ClosePanel(panel);
  for (UiElementInstance* popup : layers_->PopupsFromTop()) {
    if (popup->IsOpen()) ClosePanel(*popup);
    if (popup == &panel) return;
  }
}

void VtUserInterface::Close(const UiElementRef& element) {
  if (std::ranges::find(lockedElements_, element) != lockedElements_.end()) return;
  for (const auto& panel : layers_->Panels() | std::views::reverse) {
    const bool isThere = panel && (panel->IsOpen() || panel->isTemporarilyHidden_);
    if (isThere && panel->element_ == element) return Close(*panel);
  }
}

void VtUserInterface::Close(std::string_view address) {
  if (const auto element = TryFindElement(address)) Close(element);
}

void VtUserInterface::ClosePanel(UiElementInstance& panel) {
  MustHold(panel.IsOpen());
  const UiElement& element = *panel.element_;
  PlaySound(element, element.SoundOnHide);
  if (Self().IsActive()) {
    panel.Disappear(ChooseAnimation(element, element.Animations.Hide, DefaultPopupHideAnimation),
                    *CoverHideAnimation, [this, &panel] { FinishClosing(panel); });
  } else {
    panel.HideAtOnce();
    FinishClosing(panel);
  }
  UpdateHasPanelsOpen();
  if (element.RemoveDistractions) UpdateDistractions();
}

void VtUserInterface::FinishClosing(UiElementInstance& panel) {
  const UiElement& element = *panel.element_;
  AttentionTurns::Current().End(panel, element.Turn);
  panel.canvas_->SetShown(false);
  panel.state_ = UiElementInstance::State::Closed;
  panel.TriggerOnClose();
  // A listener of OnClose may have opened the panel again.
  if (!StaysAfterClosing(panel) && !panel.IsOpen()) panel.Self().Destroy();
}

bool VtUserInterface::StaysAfterClosing(const UiElementInstance& panel) {
  return panel.isTemporarilyHidden_ || (panel.element_->Singleton && !panel.element_->DestroyableSingleton);
}

void VtUserInterface::UpdateDistractions() {
  for (UiElementInstance* panel : SingletonPanels()) {
    if (!panel->element_->IsUiDistraction || !(panel->IsOpen() || panel->isTemporarilyHidden_)) continue;
    const bool isDue = panel->IsWorthShowing() && !IsInTheWay(*panel);
    if (isDue == panel->IsOpen()) continue;
    panel->isTemporarilyHidden_ = !isDue;
    isDue ? OpenPanel(*panel, std::make_shared<UiEmptyIntent>()) : ClosePanel(*panel);
  }
}

bool VtUserInterface::IsInTheWay(const UiElementInstance& distraction) const {
  const AttentionTurns::MuseumControls shows = AttentionTurns::Current().VisibleMuseumControls();
  if (distraction.element_->StaysBesideScreens) return shows == AttentionTurns::MuseumControls::None;
  const auto fillsScreen = [](const auto& panel) {
    return panel && panel->IsOpen() && panel->element_->RemoveDistractions;
  };
  return shows != AttentionTurns::MuseumControls::All || distractionDepth_ > 0 ||
         std::ranges::any_of(layers_->Panels(), fillsScreen);
}

void VtUserInterface::RemoveDistractions() {
  ++distractionDepth_;
  UpdateDistractions();
}

void VtUserInterface::RestoreDistractions() {
  distractionDepth_ = std::max(distractionDepth_ - 1, 0);
  UpdateDistractions();
}

void VtUserInterface::Toggle(const UiElementRef& element, UiIntentRef intent) {
  if (IsVisible(element)) {
    Close(element);
  } else {
    Open(element, std::move(intent));
  }
}

void VtUserInterface::Toggle(std::string_view address, UiIntentRef intent) {
  if (const auto element = TryFindElement(address)) Toggle(element, std::move(intent));
}

bool VtUserInterface::IsVisible(const UiElementRef& element) const {
  return IsVisible(AddressOf(element));
}

bool VtUserInterface::IsVisible(std::string_view address) const {
  const UiElementInstance* panel = FindPanel(address);
  return panel && panel->canvas_->IsShown();
}

bool VtUserInterface::IsIdle(const UiElementRef& element) const {
  const UiElementInstance* panel = TryGetInstance(element);
  return !panel || panel->IsIdle();
}

UiElementInstance* VtUserInterface::TryGetInstance(const UiElementRef& element) const {
  return FindPanel(AddressOf(element));
}

UiElementInstance* VtUserInterface::TryGetInstance(std::string_view address) const {
  return TryFindElement(address) ? FindPanel(address) : nullptr;
}

UiElementInstance* VtUserInterface::getUIInstance(const UiElementRef& element) const {
  return element && element->Singleton ? FindPanel(element->Address()) : nullptr;
}

UiElementInstance* VtUserInterface::FindPanel(std::string_view address) const {
  UiElementInstance* first = nullptr;
  for (const auto& panel : layers_->Panels()) {
    if (!panel || panel->element_->Address() != address) continue;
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

void VtUserInterface::UpdateHasPanelsOpen() {
  const bool has = HasPanelsOpen();
  if (std::exchange(hadPanelsOpen_, has) != has) HasPanelsOpenChanged.Raise();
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
  if (!popups.front()->IgnoreBackButton() && !popups.front()->GoBackOneStep()) PopStack();
}

void VtUserInterface::CloseAll() {
  for (UiElementInstance* panel : SingletonPanels()) panel->isTemporarilyHidden_ = false;
  CloseAllPopups();
  for (UiElementInstance* panel : SingletonPanels()) {
    if (panel->IsOpen()) ClosePanel(*panel);
  }
}

void VtUserInterface::Clear() {
  CloseAll();
  for (const auto& panel : std::vector(layers_->Panels())) {
    if (panel && panel->IsOpen()) ClosePanel(*panel);
  }
  layers_->RootTransform().Destroy();
  Reset();
  for (const UiElementRef& element : std::vector(lockedElements_)) Open(element, nullptr, true);
}

void VtUserInterface::PlaySound(const UiElement& element, const SoundRef& clip) const {
  constexpr float volume = 0.5f, pitch = 1;
  if (clip && element.HasSoundEffects && playSound_) playSound_(clip, volume, pitch);
}

}  // namespace Zelbrook::Vtui
