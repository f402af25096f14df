#include "story/ScreenLayout.h"

#include "engine/Components.h"
#include "engine/application/GameWorld.h"
#include "engine/base/Report.h"
#include "engine/canvas/RectNode.h"
#include "engine/scene/Template.h"

namespace ContentBuilder::Story {

using namespace Engine;

namespace {

// The place of one node of a game screen, measured on a display that is twice as wide as high. `fromRight` is
// the distance between the node's left border and the display's right edge. `bottom` and `top` are heights
// above the middle of the display. The unit is half the display's height.
// The story's camera positions depend on these values, because the nodes shouldn't cover the characters. The
// values are rounded to hundredths, so that tiny changes to a screen don't move the camera.
struct NodeBorders {
  float fromRight, bottom, top;
};

// Loads a game screen into the current World and measures the node with this path, or the whole screen if the
// path is empty.
NodeBorders LoadAndMeasureNode(const std::string& screen, const std::string& path = "") {
  constexpr float kHalfHeight = 500;  // canvases are 1000 units high
  constexpr float kWidthInHalfHeights = 4;
  auto& display = World::Current().Scene().AddChild<RectNode>(screen);
  display.SetSize({kWidthInHalfHeights * kHalfHeight, 2 * kHalfHeight});
  const auto* node = dynamic_cast<const RectNode*>(Template::Load(screen)->Copy(display).Find(path));
  if (!node) throw std::runtime_error(fmt::format("{}.json has no '{}'", screen, path));
  const Rect borders = node->ScreenRect();
  const auto toHalfHeights = [](float units) { return std::round(units / kHalfHeight * 100) / 100; };
  return {.fromRight = kWidthInHalfHeights - toHalfHeights(borders.x),
          .bottom = toHalfHeights(borders.y) - 1,
          .top = toHalfHeights(borders.Top()) - 1};
}

// The positions of the parts of the game's user interface on the display.
struct UiLayout {
  NodeBorders portrait, skipButton, coinDisplay, donationButton;
  // The height up to which the user interface covers the bottom of the screen, for each value of UiOverlay:
  // - Dialogue: slightly above the box with the text.
  // - FurnitureMenu: slightly above the name of the furniture, which is above the list of designs.
  // - Buttons: the top of three notices of new tasks. Such notices appear at the bottom of the screen, one
  //   above the other.
  std::array<float, 3> coveredHeight;
};

UiLayout LoadUiLayout() {
  return {.portrait = LoadAndMeasureNode("museum/story/dialogue", "Parts/Right"),
          .skipButton = LoadAndMeasureNode("museum/story/skip-button"),
          .coinDisplay = LoadAndMeasureNode("hidden-object/hud/screen", "HUD/Coins"),
          .donationButton = LoadAndMeasureNode("hidden-object/museum-side/donation-button", "Button"),
          .coveredHeight = {LoadAndMeasureNode("museum/story/dialogue", "Parts/Box").top + 0.02f,
                            LoadAndMeasureNode("museum/placement/shelf", "Tag").top + 0.01f, -0.38f}};
}

UiLayout LoadUiLayoutInTemporaryWorld() {
  RegisterEngineComponents();
  const GameWorld temporaryWorld;
  // Most components of these screens are part of the game and unknown here, which causes warnings. Only
  // errors matter.
  const auto throwErrorsAndIgnoreWarnings = [](Severity severity, const std::string& message) {
    if (severity == Severity::Error) throw std::runtime_error(message);
  };
  const auto previousSink = SetReportSink(throwErrorsAndIgnoreWarnings);
  const UiLayout layout = LoadUiLayout();
  SetReportSink(previousSink);
  return layout;
}

const UiLayout& LayoutOfGameUi() {
  static const UiLayout layout = LoadUiLayoutInTemporaryWorld();
  return layout;
}

// During a dialogue, there is a portrait at the left and at the right edge of the screen.
bool IsBehindPortrait(float heightOnScreen, float distanceToScreenEdge) {
  // Hair and hats can extend beyond the usual area of a portrait: by x to the side, and by y upwards. The
  // hair of the main character, Voru, is high, but narrower than the usual area, so its x is negative.
  constexpr Vec2 kExtentOfHair{-0.05f, 0.15f}, kExtentOfHat{0.04f, 0.06f};
  const NodeBorders& portrait = LayoutOfGameUi().portrait;
  return std::ranges::any_of(std::array{kExtentOfHair, kExtentOfHat}, [&](Vec2 extent) {
    return distanceToScreenEdge <= portrait.fromRight + extent.x && heightOnScreen <= portrait.top + extent.y;
  });
}

bool IsBehindSkipButton(Vec2 screenPosition, float aspect) {
  constexpr float kMargin = 0.01f;
  const NodeBorders& skipButton = LayoutOfGameUi().skipButton;
  const float distanceToRightEdge = aspect - screenPosition.x;
  return distanceToRightEdge <= skipButton.fromRight + kMargin && screenPosition.y >= skipButton.bottom;
}

bool IsUncoveredInDialogue(Vec2 screenPosition, float aspect) {
  const float distanceToScreenEdge = aspect - std::abs(screenPosition.x);
  return distanceToScreenEdge > 0 && !IsBehindPortrait(screenPosition.y, distanceToScreenEdge) &&
         !IsBehindSkipButton(screenPosition, aspect);
}

bool IsBetweenButtonsAndBelowCoins(Vec2 screenPosition, float aspect) {
  const UiLayout& layout = LayoutOfGameUi();
  const float distanceToScreenEdge = aspect - std::abs(screenPosition.x);
  return distanceToScreenEdge > layout.donationButton.fromRight &&
         screenPosition.y < layout.coinDisplay.bottom;
}

}  // namespace

float TopEdgeOfOverlay(UiOverlay overlay) {
  return LayoutOfGameUi().coveredHeight[static_cast<int>(overlay)];
}

bool IsUncovered(Vec2 screenPosition, UiOverlay overlay, float aspect) {
  if (screenPosition.y <= TopEdgeOfOverlay(overlay)) return false;
  if (overlay == UiOverlay::Buttons) return IsBetweenButtonsAndBelowCoins(screenPosition, aspect);
  const bool isWhereCoinsAppearLater = screenPosition.y >= kTopOfUncoveredArea;
  if (isWhereCoinsAppearLater) return false;
  if (overlay == UiOverlay::FurnitureMenu) return std::abs(screenPosition.x) < kNarrowestAspect;
  return IsUncoveredInDialogue(screenPosition, aspect);
}

}  // namespace ContentBuilder::Story
