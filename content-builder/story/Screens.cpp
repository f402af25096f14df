#include "story/Screens.h"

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
struct Edges {
  float fromRight, foot, top;

  explicit Edges(const std::string& screen, const std::string& path = "") {
    constexpr float kUnits = 500;  // canvases are 1000 units high
    auto& picture = World::Current().Scene().AddChild<RectNode>(screen);
    picture.SetSize({4 * kUnits, 2 * kUnits});
    const auto* node = dynamic_cast<const RectNode*>(Template::Load(screen)->Copy(picture).Find(path));
    if (!node) throw std::runtime_error(fmt::format("{}.json has no '{}'", screen, path));
    const Rect place = node->ScreenRect();
    const auto share = [](float units) { return std::round(units / kUnits * 100) / 100; };
    fromRight = 4 - share(place.x);
    foot = share(place.y) - 1;
    top = share(place.Top()) - 1;
  }
};

struct Layout {
  Edges portrait{"museum/story/dialogue", "Parts/Right"}, skip{"museum/story/skip-button"},
      balances{"hidden-object/hud/screen", "HUD/Coins"},
      button{"hidden-object/museum-side/donation-button", "Button"};
  // The height up to which the bottom of the screen is covered, for each value of Cover: by the text with the
  // speaker's name above it, by the list of looks, and by three notices one above the other.
  std::array<float, 3> foot{Edges("museum/story/dialogue", "Parts/Box").top + 0.02f,
                            Edges("museum/placement/shelf", "Tag").top + 0.01f, -0.38f};
};

const Layout& Screens() {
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

float FootOfSight(Cover cover) {
  return Screens().foot[static_cast<int>(cover)];
}

bool IsInSight(Vec2 place, Cover cover, float aspect) {
  constexpr float kAir = 0.01f;
  // How far hair and hats extend from the usual outline of a portrait: Voru's hair is higher, and the hats of
  // other characters are wider.
  constexpr Vec2 kHair{-0.05f, 0.15f}, kHat{0.04f, 0.06f};
  const auto& [portrait, skip, balances, button, foot] = Screens();
  const float fromSide = aspect - std::abs(place.x);
  if (place.y <= foot[static_cast<int>(cover)]) return false;
  if (cover == Cover::Looks) return std::abs(place.x) < kAspect && place.y < kTopOfSight;
  if (cover == Cover::Buttons) return fromSide > button.fromRight && place.y < balances.foot;
  for (const Vec2 head : {kHair, kHat}) {
    if (fromSide <= portrait.fromRight + head.x && place.y <= portrait.top + head.y) return false;
  }
  const bool isOnSkip = aspect - place.x <= skip.fromRight + kAir && place.y >= skip.foot;
  return fromSide > 0 && place.y < kTopOfSight && !isOnSkip;
}

}  // namespace ContentBuilder::Story
