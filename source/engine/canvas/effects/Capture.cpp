/*
 * Renders the graphics behind a given graphic into a texture and blurs it. The filtered canvases
 * give a draw list, which is rendered at a reduced scale and then redrawn four times through the
 * blur material, each pass reading the texture of the pass before.
 */
#include "engine/canvas/effects/Capture.h"

#include "engine/canvas/Canvases.h"
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"
#include "engine/scene/World.h"

namespace Engine {
namespace {

constexpr float kFixedBlurRadiusOfShader = 4;  // in pixels of the picture that it blurs

std::shared_ptr<Texture> Draw(const DrawList& list, const Rect& area, float scale, const Color& background) {
  // Rounding could give 0 for a tiny or empty area, so each side has at least one pixel.
  const Vec2 size = glm::max(glm::round(area.Size() * scale), Vec2(1));
  return Renderer::Current()->DrawToTexture(list, area, static_cast<int>(size.x), static_cast<int>(size.y),
                                            background);
}

// Draws a picture with a material, and returns the result.
std::shared_ptr<Texture> DrawAgain(const Texture& picture, const Material& material) {
  const Rect whole{0, 0, static_cast<float>(picture.Width()), static_cast<float>(picture.Height())};
  const QuadList quads{Quad::Of(whole, {0, 0, 1, 1}, {})};
  DrawList list;
  list.Begin(whole.Size());
  list.Add({&picture, &material, whole}, quads, whole);
  list.BuildDrawCalls();
  return Draw(list, whole, 1, {0, 0, 0, 0});
}

std::shared_ptr<Texture> BlurWithShaderRadius(std::shared_ptr<Texture> picture) {
  const Vec2 pixel = 1.f / Vec2(picture->Width(), picture->Height());
  // The parameter is the size of one pixel in texture coordinates, first along x and then along y,
  // so two passes blur in both directions.
  picture = DrawAgain(*picture, {"blur", {Vec4(pixel.x, 0, 0, 0)}});
  return DrawAgain(*picture, {"blur", {Vec4(0, pixel.y, 0, 0)}});
}

std::shared_ptr<Texture> BlurTwiceForSmoothness(std::shared_ptr<Texture> picture) {
  return BlurWithShaderRadius(BlurWithShaderRadius(std::move(picture)));
}

}  // namespace

// The picture is blurred in a reduced size. That looks the same as in full size, but is much faster.
std::shared_ptr<Texture> CaptureBackground(const Rect& area, float blurRadius, const Graphic* frontGraphic) {
  if (!Renderer::Current()) return nullptr;
  bool hasReachedFrontGraphic = false;
  const auto isBehindFrontGraphic = [&](const Graphic& graphic) {
    // Once the front graphic is met, the flag stays set, so that graphic and those asked about
    // later are left out. Without a front graphic, nothing is left out.
    hasReachedFrontGraphic |= &graphic == frontGraphic;
    return !hasReachedFrontGraphic;
  };
  auto& canvases = World::Current().Get<Canvases>();
  const DrawList background = canvases.DrawFiltered(isBehindFrontGraphic, canvases.SceneBehindCanvases());
  constexpr Color kBlack{0, 0, 0, 1};
  // A radius of 16 gives the scale 4 / 16 = 0.25. For a radius of 4 or less the scale is 1.
  const float scaleForWantedBlur = std::min(1.f, kFixedBlurRadiusOfShader / std::max(blurRadius, 1.f));
  return BlurTwiceForSmoothness(Draw(background, area, scaleForWantedBlur, kBlack));
}

}  // namespace Engine
