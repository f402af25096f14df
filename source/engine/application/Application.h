#pragma once

#include <memory>
#include <string>

#include "engine/application/GameWorld.h"
#include "engine/base/Maths.h"
#include "engine/render/Picture.h"

struct SDL_Window;

namespace Engine {

class Renderer;

struct WindowOptions {
  std::string title;
  int width = 1280, height = 720;
  bool offscreen = false;  // works without a display; only TakePicture draws
  bool fullscreen = false;
  double fixedStep = 0;  // duration of each frame in seconds; 0 uses the measured time
};

// The window and the game world. Passes the window's events to the world, updates the world frame by frame
// and draws it.
class Application {
 public:
  explicit Application(const WindowOptions& options);
  ~Application();

  // Runs frames, at most 60 per second, until the window is closed or World::Quit is called.
  void Run();
  // Runs one frame. Returns false if the game should end.
  bool Frame();

  Vec2 Size() const;
  // Sets the duration of all later frames, regardless of how much time really passes.
  void SetFixedStep(double seconds) { options_.fixedStep = seconds; }
  // Draws the game as it is after the last frame, and returns the picture. This also works without a visible
  // window, although frames are not drawn then, to save time.
  Picture TakePicture();

  World& GetWorld() { return *world_; }
  Renderer& GetRenderer() { return *renderer_; }

 private:
  void HandleEvents();
  void HandleFocusChange(bool hasFocus);
  void SaveBeforeGoingToBackground();
  void HandleLowMemory();
  void UpdateTextInput();
  double FrameDuration();
  void Draw();

  WindowOptions options_;
  SDL_Window* window_ = nullptr;
  void* context_ = nullptr;
  std::unique_ptr<Renderer> renderer_;
  std::unique_ptr<GameWorld> world_;
  uint64_t lastTick_ = 0;
};

}  // namespace Engine
