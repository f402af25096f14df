#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/canvas/Widget.h"
#include "engine/scene/System.h"

namespace Engine {

// A finger, or the mouse, as it is in this frame. Positions are screen pixels from the bottom left.
struct Pointer {
  int id = 0;
  Vec2 position{0, 0}, movement{0, 0}, pressedAt{0, 0};
  bool isDown = false, wentDown = false, wentUp = false;
};

// A component takes part in touches by deriving from these. A touch goes to the nearest one at or above the
// topmost graphic under it, unless that part of the canvas is not interactable.
class PressListener {
 public:
  virtual ~PressListener() = default;
  virtual void OnPress(const Pointer&) {}
  // The finger left the screen, wherever it is by now, or the press turned into somebody's drag.
  virtual void OnRelease(const Pointer&) {}
  // Pressed and released here, without a drag.
  virtual void OnTap(const Pointer&) {}
};

class DragListener {
 public:
  virtual ~DragListener() = default;
  virtual void OnDragBegin(const Pointer&) {}
  virtual void OnDrag(const Pointer&) {}
  virtual void OnDragEnd(const Pointer&) {}
};

class WheelListener {
 public:
  virtual ~WheelListener() = default;
  virtual void OnWheel(float steps, const Pointer&) = 0;
};

enum class Key {
  Back,
  Enter,
  Backspace,
  Delete,
  Left,
  Right,
  Up,
  Down,
  Home,
  End,
  Tab,
  Control,
  Shift,
  G,
  Q,
  W
};

// Touches and keys. Events are queued as they come and handed out at the start of a frame.
class Input : public System {
 public:
  explicit Input(class World& world) : world_(world) {}

  // From the window, or from a test that plays the game.
  void Press(Vec2 position, int pointer = 0);
  void Move(Vec2 position, int pointer = 0);
  void Release(Vec2 position, int pointer = 0);
  void Wheel(float steps);
  void PressKey(Key key);
  void ReleaseKey(Key key);
  void Type(std::string text);

  void BeforeComponents() override;

  // The mouse or the first finger, and all that touch the screen or left it in this frame.
  const Pointer& Primary() const { return primary_; }
  const std::vector<Pointer>& Pointers() const { return pointers_; }
  float WheelSteps() const { return wheelSteps_; }

  bool WentDown(Key key) const;
  bool IsDown(Key key) const;
  // For typing: what was typed in this frame, and every key press in its order. A key that is held repeats
  // itself here, and only here.
  const std::string& TypedText() const { return typed_; }
  const std::vector<Key>& KeyPresses() const { return keyPresses_; }

  // Who is being typed to, if anyone. A phone shows its keyboard meanwhile, and for others no key goes down.
  void SetFocus(Widget* widget) { focus_ = widget; }
  Widget* Focus() const { return focus_.Get(); }

  // How far a finger may stray before a tap becomes a drag.
  float dragThreshold = 12;

 private:
  struct Happening {
    enum class Kind { Press, Move, Release, Wheel, KeyDown, KeyUp, Text } kind;
    Vec2 position{0, 0};
    int pointer = 0;
    float steps = 0;
    Key key = Key::Back;
    std::string text;
  };
  // Who has to do with a finger that is down.
  struct Touch {
    int pointer;
    Ref<Component> pressed, dragged;
    bool dragging = false;
  };

  void Handle(const Happening& happening);
  void HandlePress(Pointer& pointer);
  void HandleMove(Pointer& pointer);
  void HandleRelease(Pointer& pointer);
  bool IsTap(const Ref<Component>& pressed, const Pointer& pointer) const;
  Pointer& PointerOf(int id);
  Touch* TouchOf(int id);
  template <class Listener>
  Component* ListenerAt(Vec2 position) const;
  // Handlers get copies: whatever they do must not reach the lists that are being gone through.
  template <class Listener, class... Parameters, class... Arguments>
  void Tell(const Ref<Component>& component, void (Listener::*method)(Parameters...), Arguments... arguments);
  void FollowPrimary();

  World& world_;
  std::vector<Happening> queue_, handling_;
  std::vector<Pointer> pointers_;
  std::vector<Touch> touches_;
  Pointer primary_;
  float wheelSteps_ = 0;
  Ref<Widget> focus_;
  bool keysAreTyped_ = false;
  std::vector<Key> keyPresses_, keysWentDown_, keysDown_;
  std::string typed_;
};

}  // namespace Engine
