#pragma once

#include <memory>
#include <string>

#include "engine/application/FullWorld.h"
#include "engine/base/Maths.h"
#include "engine/render/Picture.h"

struct SDL_Window;

namespace Engine {

class Renderer;

struct WindowOptions {
  std::string title;
  int width = 1280, height = 720;
  bool offscreen = false;  // draws without a display
  bool fullscreen = false;
  double fixedStep = 0;  // seconds for every frame, whatever the clock says; 0 follows the clock
};

// The window with its world: passes events in, steps frames and draws them.
class Application {
 public:
  explicit Application(const WindowOptions& options);
  ~Application();

  // Goes on, with at most 60 frames a second, until the window is closed or the world quits.
  void Run();
  // One frame; false once the game is to end.
  bool Frame();

  Vec2 Size() const;
  // How long the frames to come are, whatever the clock says.
  void SetFixedStep(double seconds) { options_.fixedStep = seconds; }
  // What the screen shows after the last frame. An unseen one is only drawn now, which saves its other frames
  // most of their time.
  Picture TakePicture();

  World& GetWorld() { return *world_; }
  Renderer& GetRenderer() { return *renderer_; }

 private:
  void HandleEvents();
  void ChangeFocus(bool hasFocus);
  void GoToBackground();
  void MakeRoom();
  void FollowFocus();
  double NextStep();
  void Draw();

  WindowOptions options_;
  SDL_Window* window_ = nullptr;
  void* context_ = nullptr;
  std::unique_ptr<Renderer> renderer_;
  std::unique_ptr<FullWorld> world_;
  uint64_t lastTick_ = 0;
};

}  // namespace Engine
