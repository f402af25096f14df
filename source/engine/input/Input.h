#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/canvas/Widget.h"
#include "engine/scene/System.h"

namespace Engine {

// The state of a finger or the mouse in this frame. Positions are in pixels from the bottom left of the
// screen.
struct Pointer {
  int id = 0;
  Vec2 position{0, 0}, movement{0, 0}, pressedAt{0, 0};
  bool isDown = false, wentDown = false, wentUp = false;
};

// A component receives touches if it derives from PressListener, DragListener or WheelListener. A touch goes
// to the topmost graphic under the finger, or to the nearest parent that has such a component. Nothing
// receives it if that part of the canvas isn't interactable.
class PressListener {
 public:
  virtual ~PressListener() = default;
  virtual void OnPress(const Pointer&) {}
  // Called when the press ends: the finger leaves the screen or starts a drag. The finger may have moved away
  // from the component before.
  virtual void OnRelease(const Pointer&) {}
  // Called after OnRelease if the finger was pressed and released on the component, without a drag.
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

// The mouse, touches and the keyboard. Events are collected and handled at the start of the next frame.
class Input : public System {
 public:
  explicit Input(class World& world) : world_(world) {}

  // These functions report an event. They are called by the game's window, and by tests that play the game.
  void Press(Vec2 position, int pointerId = 0);
  void Move(Vec2 position, int pointerId = 0);
  void Release(Vec2 position, int pointerId = 0);
  void Wheel(float stepsTurned);
  void PressKey(Key key);
  void ReleaseKey(Key key);
  void Type(std::string keyboardInput);

  void BeforeComponentUpdates() override;

  // The primary pointer is the mouse or the first finger on the screen. The list contains all pointers,
  // including the fingers that have left the screen in this frame.
  const Pointer& Primary() const { return primary_; }
  const std::vector<Pointer>& Pointers() const { return pointers_; }
  float WheelSteps() const { return wheelSteps_; }

  bool WentDown(Key key) const;
  bool IsDown(Key key) const;
  // For text fields: the text that was typed in this frame, and all key presses in their order. If a key is
  // held, its press is repeated in this list, but not in WentDown.
  const std::string& TypedText() const { return typedText_; }
  const std::vector<Key>& KeyPresses() const { return keyPresses_; }

  // The widget that receives the keyboard input, or null. While there is one, WentDown returns false for all
  // keys, so that other code doesn't react to them.
  void SetFocus(Widget* widget) { focus_ = widget; }
  Widget* Focus() const { return focus_.Get(); }

  // The distance that a finger can move before a tap becomes a drag. In pixels on a screen whose shorter side
  // has 720 pixels, and proportionally more on larger screens.
  float dragThreshold = 12;

 private:
  struct InputEvent;
  struct Touch;

  void Handle(const InputEvent& event);
  void HandleKeyDown(Key key);
  void HandleWheel(float steps);
  void HandlePress(Pointer& pointer);
  void HandleMove(Pointer& pointer);
  void HandleRelease(Pointer& pointer);
  bool IsTap(const Ref<Component>& pressedComponent, const Pointer& pointer) const;
  Pointer& FindOrAddPointer(int id);
  Touch* FindTouch(int id);
  template <class Listener>
  Component* ListenerAt(Vec2 position) const;
  // Calls a method of a listener. The arguments are copies, so that they stay valid whatever the listener
  // changes.
  template <class Listener, class... Parameters, class... Arguments>
  void Notify(const Ref<Component>& component, void (Listener::*method)(Parameters...),
              Arguments... arguments);
  void UpdatePrimaryPointer();

  struct InputEvent {
    enum class Kind { Press, Move, Release, Wheel, KeyDown, KeyUp, Text } kind;
    Vec2 position{0, 0};
    int pointer = 0;
    float steps = 0;
    Key key = Key::Back;
    std::string text;
  };
  // The components that a finger on the screen has pressed or can drag.
  struct Touch {
    int pointer;
    Ref<Component> pressedComponent, draggableComponent;
    bool isDragging = false;
  };

  World& world_;
  std::vector<InputEvent> queue_, eventsOfFrame_;
  std::vector<Pointer> pointers_;
  std::vector<Touch> touches_;
  Pointer primary_;
  float wheelSteps_ = 0;
  Ref<Widget> focus_;
  bool isWidgetFocused_ = false;
  std::vector<Key> keyPresses_, keysWentDown_, keysDown_;
  std::string typedText_;
};

}  // namespace Engine
