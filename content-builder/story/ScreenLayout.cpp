#include "story/ScreenLayout.h"

#include "engine/Components.h"
#include "engine/application/FullWorld.h"
#include "engine/base/Report.h"
#include "engine/canvas/RectNode.h"
#include "engine/scene/Template.h"

namespace ContentBuilder::Story {

using namespace Engine;

namespace {

// The borders of one node of a game screen, measured on a display that is twice as wide as high. They are
// rounded to hundredths, so that tiny changes to a screen don't change camera positions.
struct NodeBorders {
  float fromRight, bottom, top;

  explicit NodeBorders(const std::string& screen, const std::string& path = "") {
    constexpr float kHalfHeight = 500;  // canvases are 1000 units high
    auto& picture = World::Current().Scene().AddChild<RectNode>(screen);
    picture.SetSize({4 * kHalfHeight, 2 * kHalfHeight});
    const auto* node = dynamic_cast<const RectNode*>(Template::Load(screen)->Copy(picture).Find(path));
    if (!node) throw std::runtime_error(fmt::format("{}.json has no '{}'", screen, path));
    const Rect borders = node->ScreenRect();
    const auto toHalfHeights = [](float units) { return std::round(units / kHalfHeight * 100) / 100; };
    fromRight = 4 - toHalfHeights(borders.x);
    bottom = toHalfHeights(borders.y) - 1;
    top = toHalfHeights(borders.Top()) - 1;
  }
};

struct Layout {
  NodeBorders portrait{"museum/story/dialogue", "Parts/Right"}, skip{"museum/story/skip-button"},
      balances{"hidden-object/hud/screen", "HUD/Coins"},
      button{"hidden-object/museum-side/donation-button", "Button"};
  // The height up to which the bottom of the screen is covered, for each value of Overlay: by the text with
  // the speaker's name above it, by the list of looks, and by three notices one above the other.
  std::array<float, 3> coveredHeight{NodeBorders("museum/story/dialogue", "Parts/Box").top + 0.02f,
                                     NodeBorders("museum/placement/shelf", "Tag").top + 0.01f, -0.38f};
};

const Layout& MeasuredLayout() {
  static const Layout layout = [] {
    RegisterEngineComponents();
    const FullWorld world;
    // Most components of these screens are part of the game and unknown here, which causes warnings. Only
    // errors matter.
    const auto previousSink = SetReportSink([](Severity severity, const std::string& line) {
      if (severity == Severity::Error) throw std::runtime_error(line);
    });
    const Layout measured;
    SetReportSink(previousSink);
    return measured;
  }();
  return layout;
}

}  // namespace

float BottomOfFreeArea(Overlay overlay) {
  return MeasuredLayout().coveredHeight[static_cast<int>(overlay)];
}

bool IsUncovered(Vec2 position, Overlay overlay, float aspect) {
  constexpr float kMargin = 0.01f;
  // How far hair and hats extend from the usual outline of a portrait: Voru's hair is higher, and the hats of
  // other characters are wider.
  constexpr Vec2 kHair{-0.05f, 0.15f}, kHat{0.04f, 0.06f};
  const auto& [portrait, skip, balances, button, coveredHeight] = MeasuredLayout();
  const float distanceToSide = aspect - std::abs(position.x);
  if (position.y <= coveredHeight[static_cast<int>(overlay)]) return false;
  if (overlay == Overlay::Looks)
    return std::abs(position.x) < kNarrowestAspect && position.y < kTopOfFreeArea;
  if (overlay == Overlay::Buttons) return distanceToSide > button.fromRight && position.y < balances.bottom;
  for (const Vec2 extent : {kHair, kHat}) {
    if (distanceToSide <= portrait.fromRight + extent.x && position.y <= portrait.top + extent.y)
      return false;
  }
  const bool isBehindSkipButton =
      aspect - position.x <= skip.fromRight + kMargin && position.y >= skip.bottom;
  return distanceToSide > 0 && position.y < kTopOfFreeArea && !isBehindSkipButton;
}

}  // namespace ContentBuilder::Story
