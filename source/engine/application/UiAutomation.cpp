/*
 * Operates a running game through its Input system and finds its targets by searching the tree of
 * nodes. Game time passes only through the virtual Frame, so an override in a subclass also
 * affects waiting, tapping, dragging and typing. Tap combines most of the parts: it waits for the
 * node, checks what lies on top at its centre, then presses and releases there. Steps that fail
 * end in Fail, which takes a picture before it throws.
 */
#include "engine/application/UiAutomation.h"

#include <fstream>

#include "engine/base/MainThread.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Canvases.h"
#include "engine/files/Http.h"
#include "engine/input/Input.h"
#include "engine/routines/Background.h"

namespace Engine {
namespace {

// A canvas on any ancestor can hide the node, so the loop goes up to the root. Being covered or
// outside the screen doesn't matter here.
bool IsVisible(const RectNode& node) {
  if (!node.IsActive() || node.TotalOpacity() <= 0) return false;
  for (const Node* ancestor = &node; ancestor; ancestor = ancestor->Parent()) {
    const Canvas* canvas = ancestor->Get<Canvas>();
    if (canvas && !canvas->IsShown()) return false;
  }
  return true;
}

// Searches from the last node to the first, because later nodes are drawn in front of earlier ones.
RectNode* FindVisible(Node& node, const std::string& name, const std::string& pathBelow) {
  if (!node.IsActive()) return nullptr;
  for (auto child = node.Children().rbegin(); child != node.Children().rend(); ++child) {
    if (RectNode* found = FindVisible(**child, name, pathBelow)) return found;
  }
  // The node itself comes after its children, so a match deeper in the tree wins. A match that is
  // hidden or lacks the path below returns null, and the callers continue with earlier siblings.
  if (node.name != name) return nullptr;
  auto* found = dynamic_cast<RectNode*>(node.Find(pathBelow));
  return found && IsVisible(*found) ? found : nullptr;
}

// A node counts as within itself. A null `node` gives false.
bool IsWithin(const Node* node, const Node& ancestor) {
  for (; node; node = node->Parent()) {
    if (node == &ancestor) return true;
  }
  return false;
}

bool AreOtherThreadsBusy(const World& world) {
  return world.Get<Background>().HasUnfinishedJobs() || world.Get<Http>().IsBusy();
}

}  // namespace

UiAutomation::UiAutomation(Application& application, std::filesystem::path pictureFolder)
    : application_(application), pictureFolder_(std::move(pictureFolder)) {
  std::filesystem::create_directories(pictureFolder_);
}

// Without a visible window, frames take almost no time. So if other threads are working, waits for a result
// from them, but not longer than a frame of a real game takes.
void UiAutomation::Frame() {
  const World& world = application_.GetWorld();
  if (AreOtherThreadsBusy(world)) MainThread::WaitForPostedFunction(world.clock.realDelta);
  application_.Frame();
}

RectNode* UiAutomation::Find(const std::string& name) const {
  return Find(name, application_.GetWorld().Root());
}

RectNode* UiAutomation::Find(const std::string& name, Node& root) const {
  // Only the first slash splits the name: "A/B/C" searches for "A" and then follows "B/C" below
  // it. Without a slash, `substr(0, npos)` keeps the whole name.
  const auto slash = name.find('/');
  const std::string pathBelow = slash == std::string::npos ? "" : name.substr(slash + 1);
  return FindVisible(root, name.substr(0, slash), pathBelow);
}

RectNode& UiAutomation::WaitFor(const std::string& name, double timeout) {
  WaitUntil(fmt::format("\"{}\" to appear", name), [&] { return Find(name) != nullptr; }, timeout);
  // Can't be null, because no frame has run since the condition held.
  return *Find(name);
}

// The time for work on other threads depends on the machine. It doesn't count towards `timeout` and has a
// much longer limit of its own.
void UiAutomation::WaitUntil(const std::string& description, const std::function<bool()>& condition,
                             double timeout) {
  constexpr double kThreadTimeout = 120;
  const World& world = application_.GetWorld();
  double waited = 0, waitedForThreads = 0;
  while (!condition()) {
    // The condition is checked first, so a result that arrives in the last frame still counts.
    // Even with a timeout of 0, one frame runs before this fails.
    if (waited > timeout || waitedForThreads > kThreadTimeout)
      Fail(fmt::format("Timeout after waiting {:.0f} s for {}, and {:.0f} s for other threads", waited,
                       description, waitedForThreads));
    // Must be read before the frame, which may finish the work that it waited for.
    const bool isWaitingForThreads = AreOtherThreadsBusy(world);
    Frame();
    (isWaitingForThreads ? waitedForThreads : waited) += world.clock.realDelta;
  }
}

void UiAutomation::Wait(double seconds) {
  const Clock& clock = application_.GetWorld().clock;
  for (const double end = clock.realNow + seconds; clock.realNow < end;) Frame();
}

void UiAutomation::Tap(const std::string& name) {
  const RectNode& node = WaitFor(name);
  const Vec2 middle = node.ScreenRect().Centre();
  const RectNode* top = application_.GetWorld().Get<Canvases>().TopmostAt(middle);
  // The topmost node may be a part of the target, such as a label on a button, or may contain it.
  // Both count as reachable.
  const bool isReachable = IsWithin(top, node) || (top && IsWithin(&node, *top));
  if (!isReachable) {
    Fail(fmt::format("\"{}\" can't be tapped: {} is in the way", name,
                     top ? top->Path() : "nothing that takes taps"));
  }
  TapAt(middle);
}

void UiAutomation::TapAt(Vec2 pixels) {
  Input& input = application_.GetWorld().Get<Input>();
  // Press and release are in separate frames, so that the game runs one frame with the finger
  // down.
  input.Press(pixels);
  Frame();
  input.Release(pixels);
  Frame();
}

void UiAutomation::Drag(Vec2 from, Vec2 to, double seconds) {
  const World& world = application_.GetWorld();
  world.Get<Input>().Press(from);
  for (const double start = world.clock.realNow; world.clock.realNow < start + seconds;) {
    Frame();
    // The last frame usually overshoots, so the fraction is limited to 1 and the last move ends
    // exactly at `to`. With 0.3 s and frames of 0.2 s, the fractions are 0.67 and 1. A duration of
    // 0 skips the loop, and thus the division.
    const double fraction = std::min(1., (world.clock.realNow - start) / seconds);
    world.Get<Input>().Move(Mix(from, to, static_cast<float>(fraction)));
  }
  world.Get<Input>().Release(to);
  Frame();
}

void UiAutomation::PressBack() {
  application_.GetWorld().Get<Input>().PressKey(Key::Back);
  application_.GetWorld().Get<Input>().ReleaseKey(Key::Back);
  Frame();
}

void UiAutomation::Type(const std::string& text) {
  application_.GetWorld().Get<Input>().Type(text);
  Frame();
}

std::filesystem::path UiAutomation::TakePicture(const std::string& name) {
  const auto path = pictureFolder_ / (name + ".png");
  const auto png = EncodePng(application_.TakePicture());
  // The temporary stream closes the file at the end of this statement, before the path is
  // returned. An existing picture with the same name is replaced.
  std::ofstream(path, std::ios::binary).write(reinterpret_cast<const char*>(png.data()), std::ssize(png));
  return path;
}

void UiAutomation::Fail(const std::string& problem) {
  throw std::runtime_error(fmt::format("{} (see {})", problem, TakePicture("failure").string()));
}

}  // namespace Engine
