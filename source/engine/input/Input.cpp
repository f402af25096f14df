#include "engine/input/Input.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Canvases.h"
#include "engine/scene/World.h"

namespace Engine {
namespace {

constexpr int kMouse = 0;  // the id of the mouse pointer

// Returns a factor for distances in pixels, because a finger covers more pixels on a screen with a higher
// resolution.
float ResolutionFactor(const World& world) {
  const Vec2 screen = world.Get<Canvases>().ScreenSize();
  return std::max(1.f, std::min(screen.x, screen.y) / 720);
}

}  // namespace

void Input::Press(Vec2 position, int pointerId) {
  queue_.push_back({InputEvent::Kind::Press, position, pointerId});
}
void Input::Move(Vec2 position, int pointerId) {
  queue_.push_back({InputEvent::Kind::Move, position, pointerId});
}
void Input::Release(Vec2 position, int pointerId) {
  queue_.push_back({InputEvent::Kind::Release, position, pointerId});
}
void Input::Wheel(float stepsTurned) {
  queue_.push_back({InputEvent::Kind::Wheel, {}, 0, stepsTurned});
}
void Input::PressKey(Key key) {
  queue_.push_back({InputEvent::Kind::KeyDown, {}, 0, 0, key});
}
void Input::ReleaseKey(Key key) {
  queue_.push_back({InputEvent::Kind::KeyUp, {}, 0, 0, key});
}
void Input::Type(std::string keyboardInput) {
  queue_.push_back({InputEvent::Kind::Text, {}, 0, 0, Key::Back, std::move(keyboardInput)});
}

bool Input::WentDown(Key key) const {
  return !isWidgetFocused_ && std::ranges::find(keysWentDown_, key) != keysWentDown_.end();
}

// Returns whether the key is held down or has been released since the last frame. Without the second case, a
// short press could be missed.
bool Input::IsDown(Key key) const {
  const auto isRelease = [key](const InputEvent& event) {
    return event.kind == InputEvent::Kind::KeyUp && event.key == key;
  };
  return std::ranges::count(keysDown_, key) > 0 || std::ranges::any_of(eventsOfFrame_, isRelease);
}

void Input::BeforeComponentUpdates() {
  const auto isLiftedFinger = [](const Pointer& pointer) { return pointer.wentUp && pointer.id != kMouse; };
  std::erase_if(pointers_, isLiftedFinger);
  for (Pointer& pointer : pointers_) {
    pointer.wentDown = pointer.wentUp = false;
    pointer.movement = {0, 0};
  }
  wheelSteps_ = 0;
  keyPresses_.clear();
  keysWentDown_.clear();
  isWidgetFocused_ = Focus() != nullptr;
  typedText_.clear();

  eventsOfFrame_.clear();
  std::swap(queue_, eventsOfFrame_);
  for (const InputEvent& event : eventsOfFrame_) Handle(event);
  UpdatePrimaryPointer();
}

// Chooses the primary pointer. A pointer that touches the screen has priority over a mouse that only moves.
// If there is neither, the last position is kept, but without any press or movement.
void Input::UpdatePrimaryPointer() {
  const auto isTouching = [](const Pointer& pointer) { return pointer.isDown || pointer.wentUp; };
  const auto hasMoved = [](const Pointer& pointer) { return pointer.movement != Vec2(0); };
  auto found = std::ranges::find_if(pointers_, isTouching);
  if (found == pointers_.end()) found = std::ranges::find_if(pointers_, hasMoved);
  primary_ = found != pointers_.end() ? *found : Pointer{.id = primary_.id, .position = primary_.position};
}

void Input::Handle(const InputEvent& event) {
  using Kind = InputEvent::Kind;
  switch (event.kind) {
    case Kind::KeyDown:
      return HandleKeyDown(event.key);
    case Kind::KeyUp:
      std::erase(keysDown_, event.key);
      return;
    case Kind::Text:
      typedText_ += event.text;
      return;
    case Kind::Wheel:
      return HandleWheel(event.steps);
    case Kind::Press:
    case Kind::Move:
    case Kind::Release:
      break;
  }
  Pointer& pointer = FindOrAddPointer(event.pointer);
  pointer.movement += event.position - pointer.position;
  pointer.position = event.position;
  if (event.kind == Kind::Press) HandlePress(pointer);
  if (event.kind == Kind::Move) HandleMove(pointer);
  if (event.kind == Kind::Release) HandleRelease(pointer);
}

void Input::HandleKeyDown(Key key) {
  keyPresses_.push_back(key);
  const bool isRepeatedWhileHeld = std::ranges::count(keysDown_, key) > 0;
  if (isRepeatedWhileHeld) return;
  keysDown_.push_back(key);
  keysWentDown_.push_back(key);
}

void Input::HandleWheel(float steps) {
  wheelSteps_ += steps;
  const Pointer& mouse = FindOrAddPointer(kMouse);
  Notify(ListenerAt<WheelListener>(mouse.position), &WheelListener::OnWheel, steps, mouse);
}

Pointer& Input::FindOrAddPointer(int id) {
  const auto known = std::ranges::find(pointers_, id, &Pointer::id);
  if (known != pointers_.end()) return *known;
  pointers_.push_back({.id = id});
  return pointers_.back();
}

Input::Touch* Input::FindTouch(int id) {
  const auto found = std::ranges::find(touches_, id, &Touch::pointer);
  return found == touches_.end() ? nullptr : &*found;
}

template <class Listener>
Component* Input::ListenerAt(Vec2 position) const {
  for (const RectNode* node = world_.Get<Canvases>().TopmostAt(position); node; node = node->ParentRect()) {
    for (Component* component : node->Components()) {
      if (!component->IsActiveAndEnabled() || !dynamic_cast<Listener*>(component)) continue;
      return node->IsInteractable() ? component : nullptr;
    }
  }
  return nullptr;
}

template <class Listener, class... Parameters, class... Arguments>
void Input::Notify(const Ref<Component>& component, void (Listener::*method)(Parameters...),
                   Arguments... arguments) {
  if (!component) return;
  try {
    (dynamic_cast<Listener*>(component.Get())->*method)(arguments...);
  } catch (...) {
    ReportCaughtException("A touch could not be handled");
  }
}

void Input::HandlePress(Pointer& pointer) {
  pointer.isDown = pointer.wentDown = true;
  pointer.pressedAt = pointer.position;
  std::erase_if(touches_, [&](const Touch& touch) { return touch.pointer == pointer.id; });
  const Ref<Component> pressedComponent = ListenerAt<PressListener>(pointer.position);
  touches_.push_back({pointer.id, pressedComponent, ListenerAt<DragListener>(pointer.position)});
  Notify(pressedComponent, &PressListener::OnPress, pointer);
}

void Input::HandleMove(Pointer& pointer) {
  Touch* touch = FindTouch(pointer.id);
  if (!touch || !pointer.isDown) return;
  const Ref<Component> draggableComponent = touch->draggableComponent;
  if (!touch->isDragging) {
    const float distance = glm::distance(pointer.position, pointer.pressedAt) / ResolutionFactor(world_);
    if (!draggableComponent || distance <= dragThreshold) return;
    touch->isDragging = true;
    const Ref<Component> noLongerPressed = std::exchange(touch->pressedComponent, {});
    Notify(noLongerPressed, &PressListener::OnRelease, pointer);
    // Let the drag begin where the finger has crossed the threshold. A fast finger is already far beyond that
    // point.
    Pointer pointerAtThreshold = pointer;
    pointerAtThreshold.position = Mix(pointer.pressedAt, pointer.position, dragThreshold / distance);
    Notify(draggableComponent, &DragListener::OnDragBegin, pointerAtThreshold);
  }
  Notify(draggableComponent, &DragListener::OnDrag, pointer);
}

// Returns whether releasing the finger is a tap on the component that it has pressed. If the finger has
// hardly moved, this is true even if the component has moved away or become smaller meanwhile.
bool Input::IsTap(const Ref<Component>& pressedComponent, const Pointer& pointer) const {
  if (!pressedComponent || !pressedComponent->IsActiveAndEnabled()) return false;
  if (!pressedComponent->Self().As<RectNode>().IsInteractable()) return false;
  // A window may have opened in front of the component since it was pressed.
  const RectNode* top = world_.Get<Canvases>().TopmostAt(pointer.position);
  const bool isCovered =
      top && Canvas::DrawingOrderOf(*top) > Canvas::DrawingOrderOf(pressedComponent->Self());
  if (isCovered) return false;
  const float distance = glm::distance(pointer.position, pointer.pressedAt);
  const bool hasHardlyMoved = distance < dragThreshold * ResolutionFactor(world_);
  return hasHardlyMoved || ListenerAt<PressListener>(pointer.position) == pressedComponent.Get();
}

void Input::HandleRelease(Pointer& pointer) {
  pointer.isDown = false;
  pointer.wentUp = true;
  const Touch* found = FindTouch(pointer.id);
  if (!found) return;
  const Touch touch = *found;
  std::erase_if(touches_, [&](const Touch& other) { return other.pointer == pointer.id; });
  if (touch.isDragging) Notify(touch.draggableComponent, &DragListener::OnDragEnd, pointer);
  const bool isTap = IsTap(touch.pressedComponent, pointer);
  Notify(touch.pressedComponent, &PressListener::OnRelease, pointer);
  if (isTap) Notify(touch.pressedComponent, &PressListener::OnTap, pointer);
}

}  // namespace Engine
