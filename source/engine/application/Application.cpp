#include "engine/application/Application.h"

#include <SDL.h>

#include <chrono>
#include <thread>

#include "engine/audio/Audio.h"
#include "engine/base/Assets.h"
#include "engine/base/Memory.h"
#include "engine/canvas/Canvases.h"
#include "engine/canvas/TextInput.h"
#include "engine/files/Preferences.h"
#include "engine/input/Input.h"
#include "engine/input/RightMouseButton.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Shared.h"
#include "engine/space/Space.h"

namespace Engine {
namespace {

// The longest time step of a frame, in seconds. After a pause, for example in a debugger or because a phone
// slept, the game continues where it was instead of jumping ahead.
constexpr double kMaxSecondsPerStep = 0.1;
// Limits the game to 60 frames per second. More frames, for example on a faster display or in a hidden window
// that doesn't wait for the display, would only drain the battery.
constexpr std::chrono::microseconds kMinFrameTime{1'000'000 / 60};

std::optional<Key> KeyFromCode(SDL_Keycode code) {
  switch (code) {
    case SDLK_ESCAPE:
    case SDLK_AC_BACK:
      return Key::Back;
    case SDLK_RETURN:
    case SDLK_KP_ENTER:
      return Key::Enter;
    case SDLK_BACKSPACE:
      return Key::Backspace;
    case SDLK_DELETE:
      return Key::Delete;
    case SDLK_LEFT:
      return Key::Left;
    case SDLK_RIGHT:
      return Key::Right;
    case SDLK_UP:
      return Key::Up;
    case SDLK_DOWN:
      return Key::Down;
    case SDLK_HOME:
      return Key::Home;
    case SDLK_END:
      return Key::End;
    case SDLK_TAB:
      return Key::Tab;
    case SDLK_g:
      return Key::G;
    case SDLK_q:
      return Key::Q;
    case SDLK_w:
      return Key::W;
    case SDLK_LCTRL:
    case SDLK_RCTRL:
      return Key::Control;
    case SDLK_LSHIFT:
    case SDLK_RSHIFT:
      return Key::Shift;
    default:
      return std::nullopt;
  }
}

[[noreturn]] void Fail(const char* what) {
  throw std::runtime_error(fmt::format("{}: {}", what, SDL_GetError()));
}

void StartVideo(bool offscreen) {
  if (offscreen) {
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    // Lets Ctrl+C end the process, because there is no window to close.
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
  }
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  const bool hasFailed = SDL_Init(SDL_INIT_VIDEO) != 0;
  // If no display is available, SDL chooses its offscreen driver without an error.
  const bool hasNoDisplay =
      !hasFailed && !offscreen && SDL_GetCurrentVideoDriver() == std::string_view("offscreen");
  if (hasFailed || hasNoDisplay) throw std::runtime_error("There is no display to open a window on");
}

void RequestOpenGles3() {
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
}

}  // namespace

Application::Application(const WindowOptions& options) : options_(options) {
  LetAllocatorKeepFreedMemory();
  StartVideo(options.offscreen);
  RequestOpenGles3();
  uint32_t flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
  if (options.fullscreen) flags |= SDL_WINDOW_FULLSCREEN_DESKTOP;
  window_ = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                             options.width, options.height, flags);
  if (!window_) Fail("The window can't be opened");
  context_ = SDL_GL_CreateContext(window_);
  if (!context_) Fail("OpenGL ES 3 is not available");
  const bool waitsForDisplay = !options.offscreen;
  SDL_GL_SetSwapInterval(waitsForDisplay ? 1 : 0);

  renderer_ = std::make_unique<Renderer>();
  world_ = std::make_unique<GameWorld>();
  world_->Get<Canvases>().SetScreenSize(Size());
  if (!options.offscreen) world_->Get<Audio>().OpenDevice();
  lastTick_ = SDL_GetPerformanceCounter();
}

Application::~Application() {
  world_.reset();
  // Cached assets may contain textures, which must be deleted before the OpenGL context.
  Assets::ReleaseUnused();
  renderer_.reset();
  SDL_GL_DeleteContext(context_);
  SDL_DestroyWindow(window_);
  SDL_Quit();
}

void Application::Run() {
  using std::chrono::steady_clock;
  for (auto nextFrame = steady_clock::now(); Frame();) {
    nextFrame = std::max(nextFrame + kMinFrameTime, steady_clock::now());
    std::this_thread::sleep_until(nextFrame);
  }
}

bool Application::Frame() {
  HandleEvents();
  world_->Step(FrameDuration());
  UpdateTextInput();
  const bool isVisible = !options_.offscreen && !(SDL_GetWindowFlags(window_) & SDL_WINDOW_MINIMIZED);
  if (isVisible) Draw();
  world_->FinishFrame();
  if (isVisible) SDL_GL_SwapWindow(window_);
  return !world_->IsGameQuitting();
}

void Application::Draw() {
  const Vec2 size = Size();
  renderer_->Draw(world_->Get<Canvases>().GetDrawList(), static_cast<int>(size.x), static_cast<int>(size.y));
}

double Application::FrameDuration() {
  if (options_.fixedStep > 0) return options_.fixedStep;
  const uint64_t now = SDL_GetPerformanceCounter();
  const double seconds =
      static_cast<double>(now - lastTick_) / static_cast<double>(SDL_GetPerformanceFrequency());
  lastTick_ = now;
  return std::min(seconds, kMaxSecondsPerStep);
}

Vec2 Application::Size() const {
  int width = 0, height = 0;
  SDL_GL_GetDrawableSize(window_, &width, &height);
  return {static_cast<float>(width), static_cast<float>(height)};
}

Picture Application::TakePicture() {
  // Objects may have been destroyed at the end of the last frame, so the lists of what to draw are out of
  // date.
  world_->Get<Space>().AfterComponentUpdates();
  world_->Get<Canvases>().Layout();
  const glm::ivec2 size(Size());
  renderer_->Draw(world_->Get<Canvases>().GetDrawList(), size.x, size.y, Renderer::Purpose::Picture);
  return renderer_->ReadScreen(size.x, size.y);
}

// Called when the window gets or loses the focus. Without the focus, all sounds pause, and the preferences
// are saved soon, because the player may not come back.
void Application::HandleFocusChange(bool hasFocus) {
  world_->Get<Audio>().SetPaused(!hasFocus);
  world_->FocusChanged.Raise(hasFocus);
  if (!hasFocus) world_->Get<Preferences>().SaveInNextFrame();
}

// Saves everything, because the system can end a game in the background without further notice.
void Application::SaveBeforeGoingToBackground() {
  world_->Leaving.Raise();
  Preferences::SaveNow();
}

void Application::HandleLowMemory() {
  world_->LowMemory.Raise();
  Assets::ReleaseUnused();
}

// Turns the system's text input on while a text field has the focus. A phone then shows its keyboard and
// keeps the field visible. Other widgets that have the focus need no text input.
void Application::UpdateTextInput() {
  const auto* focusedField = dynamic_cast<const TextInput*>(world_->Get<Input>().Focus());
  const bool isActive = SDL_IsTextInputActive() == SDL_TRUE, shouldBeActive = focusedField != nullptr;
  if (isActive == shouldBeActive) return;
  if (!shouldBeActive) return SDL_StopTextInput();
  int windowWidth = 1, windowHeight = 1;
  SDL_GetWindowSize(window_, &windowWidth, &windowHeight);
  const Vec2 windowUnitsPerPixel = Vec2(windowWidth, windowHeight) / glm::max(Size(), Vec2(1));
  const Rect field = focusedField->Self().ScreenRect();
  const Vec2 topLeft = Vec2(field.x, Size().y - field.Top()) * windowUnitsPerPixel;
  const Vec2 size = field.Size() * windowUnitsPerPixel;
  const SDL_Rect fieldInWindow{RoundToInt(topLeft.x), RoundToInt(topLeft.y), RoundToInt(size.x),
                               RoundToInt(size.y)};
  SDL_SetTextInputRect(&fieldInWindow);
  SDL_StartTextInput();
}

void Application::HandleEvents() {
  Input& input = world_->Get<Input>();
  const Vec2 size = Size();
  int windowWidth = 1, windowHeight = 1;
  SDL_GetWindowSize(window_, &windowWidth, &windowHeight);
  // Converts mouse positions. They are in window units, which can be larger than pixels, and start at the top
  // left. Input expects pixels from the bottom left.
  const auto pixelsFromWindow = [&](int x, int y) {
    return Vec2(static_cast<float>(x) / static_cast<float>(windowWidth),
                1 - static_cast<float>(y) / static_cast<float>(windowHeight)) *
           size;
  };
  const auto pixelsFromTouch = [&](const SDL_TouchFingerEvent& finger) {
    return Vec2(finger.x, 1 - finger.y) * size;
  };

  SDL_Event event;
  while (SDL_PollEvent(&event)) {
    switch (event.type) {
      case SDL_QUIT:
        world_->Quit();
        break;
      case SDL_APP_WILLENTERBACKGROUND:
        SaveBeforeGoingToBackground();
        break;
      case SDL_APP_LOWMEMORY:
        HandleLowMemory();
        break;
      case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_LEFT)
          input.Press(pixelsFromWindow(event.button.x, event.button.y));
        if (event.button.button == SDL_BUTTON_RIGHT) Shared<RightMouseButton>().isDown = true;
        break;
      case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT)
          input.Release(pixelsFromWindow(event.button.x, event.button.y));
        if (event.button.button == SDL_BUTTON_RIGHT) Shared<RightMouseButton>().isDown = false;
        break;
      case SDL_MOUSEMOTION:
        input.Move(pixelsFromWindow(event.motion.x, event.motion.y));
        break;
      case SDL_MOUSEWHEEL:
        input.Wheel(event.wheel.preciseY);
        break;
      case SDL_FINGERDOWN:
        input.Press(pixelsFromTouch(event.tfinger), static_cast<int>(event.tfinger.fingerId));
        break;
      case SDL_FINGERMOTION:
        input.Move(pixelsFromTouch(event.tfinger), static_cast<int>(event.tfinger.fingerId));
        break;
      case SDL_FINGERUP:
        input.Release(pixelsFromTouch(event.tfinger), static_cast<int>(event.tfinger.fingerId));
        break;
      case SDL_KEYDOWN:
        if (const auto key = KeyFromCode(event.key.keysym.sym)) input.PressKey(*key);
        break;
      case SDL_KEYUP:
        if (const auto key = KeyFromCode(event.key.keysym.sym)) input.ReleaseKey(*key);
        break;
      case SDL_TEXTINPUT:
        input.Type(event.text.text);
        break;
      case SDL_WINDOWEVENT:
        if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) world_->Get<Canvases>().SetScreenSize(Size());
        if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) SaveBeforeGoingToBackground();
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) HandleFocusChange(true);
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) HandleFocusChange(false);
        break;
      default:
        break;
    }
  }
}

}  // namespace Engine
