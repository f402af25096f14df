#pragma once

#include <filesystem>
#include <functional>
#include <string>

#include "engine/application/Application.h"

namespace Engine {

class RectNode;

// Plays the game automatically, like a person would: finds things on the screen by name, taps them, waits and
// takes pictures. A step that is impossible throws an exception and saves a picture of the screen.
class UiAutomation {
 public:
  UiAutomation(Application& application, std::filesystem::path pictureFolder);
  virtual ~UiAutomation() = default;

  // Returns the visible node with this name, or path such as "StartPanel/Play". Returns null if there is
  // none.
  RectNode* Find(const std::string& name) const;
  RectNode* Find(const std::string& name, Node& root) const;
  // Runs frames until the node is visible. Fails after `timeout` seconds, not counting the time for
  // background work.
  RectNode& WaitFor(const std::string& name, double timeout = 10);
  void WaitUntil(const std::string& description, const std::function<bool()>& condition, double timeout = 10);
  void Wait(double seconds);
  virtual void Frame();

  // Taps the centre of the node. Fails if something covers it there, because a player couldn't tap it either.
  void Tap(const std::string& name);
  void TapAt(Vec2 pixels);
  void Drag(Vec2 from, Vec2 to, double seconds = 0.3);
  void PressBack();
  void Type(const std::string& keyboardInput);

  // Saves a picture of the screen as "<folder>/<name>.png" and returns its path.
  std::filesystem::path TakePicture(const std::string& name);

 protected:
  [[noreturn]] void Fail(const std::string& problem);

 private:
  Application& application_;
  std::filesystem::path pictureFolder_;
};

}  // namespace Engine
