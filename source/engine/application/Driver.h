#pragma once

#include <filesystem>
#include <functional>
#include <string>

#include "engine/application/Application.h"

namespace Engine {

class RectNode;

// Plays the game as a person would: looks for things by name, taps them, waits and takes pictures. Whatever
// can't be done throws, and leaves a picture of the screen as it was.
class Driver {
 public:
  Driver(Application& application, std::filesystem::path pictureFolder);
  virtual ~Driver() = default;

  // What is on the screen under that name, or path such as "StartPanel/Play"; none when hidden or not there.
  RectNode* Find(const std::string& name) const;
  RectNode* Find(const std::string& name, Node& within) const;
  // Lets frames go by until it is there.
  RectNode& WaitFor(const std::string& name, double seconds = 10);
  void WaitUntil(const std::string& what, const std::function<bool()>& holds, double seconds = 10);
  void Wait(double seconds);
  virtual void Frame();

  // Taps the middle of it; something that lies over it is a failure, as it would be for a player.
  void Tap(const std::string& name);
  void TapAt(Vec2 pixels);
  void Drag(Vec2 from, Vec2 to, double seconds = 0.3);
  void PressBack();
  void Type(const std::string& text);

  // Writes "<folder>/<name>.png" and returns its place.
  std::filesystem::path TakePicture(const std::string& name);

 protected:
  [[noreturn]] void Fail(const std::string& problem);

 private:
  Application& application_;
  std::filesystem::path pictureFolder_;
};

}  // namespace Engine
