#include "ui/VtUserInterface.h"

#include "engine/base/Report.h"
#include "utils/CoroutineDirector.h"

namespace Zelbrook::Vtui {

using namespace Engine;
using Utils::CoroutineDirector;

namespace {

using State = UiElementInstance::State;

constexpr int kOrdersPerLayer = 200;

Ref<VtUserInterface>& TheInstance() {
  static Ref<VtUserInterface> instance;
  return instance;
}

// A field that no definition was given to stands for no screen.
std::string_view AddressOf(const UiElementRef& element) {
  return element ? std::string_view(element->Address()) : std::string_view();
}

const UiAnimation& Chosen(const UiElement& element, const UiAnimationRef& own, const UiAnimationRef& usual) {
  return element.OverrideAnimations && own ? *own : *usual;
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
  Turns& turns = Turns::Current();
  const Object* front = turns.InFront();
  const auto* screen = dynamic_cast<const UiElementInstance*>(front);
  if ((front && !screen) || !turns.HearBackKey()) return;
  if (!screen || screen->IsOpen()) BackButton();  // a closing one has been answered already
}

// Once the frame's routines have taken their turns: the next tap must find what is true by then.
void VtUserInterface::OnLateFrame() {
  SinkCoveredPanels();
  background_.ArrangeDistractions();
  background_.ShadeOnce();
}

void VtUserInterface::SinkCoveredPanels() {
  bool hasChanged = false;
  for (const auto& panel : panels_) {
    if (!panel || !panel->canvas_->IsShown()) continue;
    const Turns& turns = Turns::Current();
    const bool isCovered = turns.IsBehind(*panel, Asker::Store) || turns.IsBehind(*panel, Asker::PopUp);
    for (UiLayerCanvas* canvas : {panel->Cover(), panel->Canvas()}) {
      if (canvas) hasChanged |= std::exchange(canvas->IsSunken, isCovered) != isCovered;
    }
  }
  if (hasChanged) layers_->RebuildSorting();
}

void VtUserInterface::Reset() {
  elements_.clear();
  panels_.clear();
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
  if (locked && std::ranges::find(lockedElements_, element) == lockedElements_.end()) {
    lockedElements_.push_back(element);
  }
  UiElementInstance* panel = getUIInstance(element);
  if (!panel) panel = MakePanel(element);
  if (!panel) return nullptr;
  if (panel->IsOpen()) {
    intent->IsUiUpdate = true;
    panel->TriggerIntent(intent);
  } else {
    OpenPanel(*panel, intent);
  }
  return panel;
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
    ReportError("{}: a panel needs a component for its screen on the root", element->PanelPrefab->Source());
    node.Destroy();
    return nullptr;
  }
  std::erase_if(panels_, [](const auto& other) { return !other; });
  panels_.push_back(panel);
  panel->element_ = element;
  panel->userInterface_ = this;
  panel->canvas_ = node.Add<UiLayerCanvas>();
  panel->canvas_->SetShown(false);
  return panel;
}

void VtUserInterface::OpenPanel(UiElementInstance& panel, const UiIntentRef& intent) {
  const UiElement& element = *panel.element_;
  if (!panel.canvas_->IsShown()) panel.shownInFrame_ = GameClock().frame;
  panel.canvas_->SetShown(true);
  panel.canvas_->SetReceivesTouches(element.Interactable);
  PlaySound(element, element.SoundOnShow);
  const UiAnimation& animation = Chosen(element, element.Animations.Show, DefaultPopupShowAnimation);
  const auto arrive = [opening = Ref(panel)] {
    if (opening) opening->TriggerOpenAnimationComplete();
    if (opening && opening->state_ == State::Opening) opening->state_ = State::Open;
  };
  panel.TriggerOpenAnimationBegin();
  panel.SetCurrentAnimation(CoroutineDirector::StartCoroutine(animation.Play(panel.Self(), false, arrive)));

  if (element.NeedsCover) background_.ApplyCover(panel);
  layers_->OpenElement(panel);
  Turns::Current().End(panel, element.Turn);
  if (element.Dismissible || element.NeedsCover) Turns::Current().Take(panel, element.Turn);
  if (element.Dismissible) popups_.Push(panel);
  panel.state_ = panel.IsIdle() ? State::Open : State::Opening;
  panel.OnOpen.Raise();
  panel.isWanted_ = true;
  intent->IsUiUpdate = false;
  panel.TriggerIntent(intent);
  if (element.RemoveDistractions || element.IsUiDistraction) background_.ArrangeDistractions();
}

void VtUserInterface::Close(UiElementInstance& panel) {
  panel.isWanted_ = false;
  if (!panel.IsOpen()) return;
  if (panel.element_->Dismissible) {
    popups_.CloseDownTo(panel);
  } else {
    ClosePanel(panel);
  }
}

void VtUserInterface::Close(const UiElementRef& element) {
  if (std::ranges::find(lockedElements_, element) != lockedElements_.end()) return;
  for (auto panel = panels_.rbegin(); panel != panels_.rend(); ++panel) {
    if (*panel && (*panel)->element_ == element && (*panel)->isWanted_) return Close(**panel);
  }
}

void VtUserInterface::Close(std::string_view address) {
  if (const auto element = TryFindElement(address)) Close(element);
}

void VtUserInterface::ClosePanel(UiElementInstance& panel, AfterClosing after) {
  const UiElement& element = *panel.element_;
  PlaySound(element, element.SoundOnHide);
  panel.state_ = State::Closing;
  panel.canvas_->SetReceivesTouches(false);
  if (Self().IsActive()) {
    const auto finish = [this, closing = Ref(panel), after] {
      if (closing) closing->TriggerCloseAnimationComplete();
      if (closing) FinishClosing(*closing, after);
    };
    const UiAnimation& animation = Chosen(element, element.Animations.Hide, DefaultPopupHideAnimation);
    panel.TriggerCloseAnimationBegin();
    panel.SetCurrentAnimation(CoroutineDirector::StartCoroutine(animation.Play(panel.Self(), true, finish)));
  } else {
    FinishClosing(panel, after);
  }
  background_.ReleaseCover(panel, !Self().IsActive());
  // Nobody has seen it yet, so it must not flash up to fade out.
  if (panel.shownInFrame_ == GameClock().frame) panel.HideAtOnce();
  if (element.RemoveDistractions) background_.ArrangeDistractions();
}

void VtUserInterface::FinishClosing(UiElementInstance& panel, AfterClosing after) {
  Turns::Current().End(panel, panel.element_->Turn);
  panel.canvas_->SetShown(false);
  panel.state_ = State::Closed;
  panel.TriggerOnClose();
  const UiElement& element = *panel.element_;
  const bool isKept = after == AfterClosing::Keep || (element.Singleton && !element.DestroyableSingleton);
  if (!isKept && !panel.IsOpen()) panel.Self().Destroy();  // a listener may have opened it again
}

void VtUserInterface::Forget(UiElementInstance& panel) {
  popups_.DropDestroyed();
  background_.ReleaseCover(panel, true);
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
  const UiElementInstance* panel = FirstPanel(address);
  return panel && panel->canvas_->IsShown();
}

bool VtUserInterface::IsIdle(const UiElementRef& element) const {
  const UiElementInstance* panel = TryGetInstance(element);
  return !panel || panel->IsIdle();
}

UiElementInstance* VtUserInterface::TryGetInstance(const UiElementRef& element) const {
  return FirstPanel(AddressOf(element));
}

UiElementInstance* VtUserInterface::TryGetInstance(std::string_view address) const {
  return TryFindElement(address) ? FirstPanel(address) : nullptr;
}

UiElementInstance* VtUserInterface::getUIInstance(const UiElementRef& element) const {
  return element && element->Singleton ? FirstPanel(element->Address()) : nullptr;
}

UiElementInstance* VtUserInterface::FirstPanel(std::string_view address) const {
  for (const auto& panel : panels_) {
    if (panel && panel->element_->Address() == address) return panel.Get();
  }
  return nullptr;
}

std::vector<UiElementInstance*> VtUserInterface::CachedPanels() const {
  std::vector<UiElementInstance*> cached;
  for (const auto& panel : panels_) {
    if (panel && panel->element_->Singleton) cached.push_back(panel.Get());
  }
  return cached;
}

std::vector<UiElementInstance*> VtUserInterface::CurrentlyOpen() {
  auto open = popups_.FromTop();
  std::ranges::copy_if(CachedPanels(), std::back_inserter(open),
                       [](const UiElementInstance* panel) { return panel->canvas_->IsShown(); });
  return open;
}

void VtUserInterface::CloseAllPopups() {
  while (popups_.Top()) popups_.Pop();
}

void VtUserInterface::CloseAll() {
  for (UiElementInstance* panel : CachedPanels()) panel->isWanted_ = false;
  CloseAllPopups();
  // Popups on their way out are closed once more, and so kept for the next time. What is made anew each time
  // isn't: it would come back as it was left, answered already and with nothing to press.
  for (UiElementInstance* panel : CachedPanels()) {
    if (!panel->canvas_->IsShown()) continue;
    ClosePanel(*panel, panel->element_->DestroyableSingleton ? AfterClosing::Discard : AfterClosing::Keep);
  }
}

void VtUserInterface::Clear() {
  CloseAll();
  for (const auto& panel : std::exchange(panels_, {})) {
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
