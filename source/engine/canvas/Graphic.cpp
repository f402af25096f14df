/*
 * Turns the quads of a subclass into tinted quads on the screen, in two stages. BuildQuads refills
 * the local quads only after a change of look or size, while a move just transforms the stored
 * ones again. The setters and movement callbacks only set flags, and UpdateQuads later does the
 * work and clears them. Creation and destruction also tell Canvases that its tree has changed.
 */
#include "engine/canvas/Graphic.h"

#include "engine/canvas/Canvases.h"
#include "engine/render/Texture.h"
#include "engine/scene/World.h"

namespace Engine {
namespace {

void MultiplyColors(QuadList& quads, PackedColor tint) {
  // With a tint of zero alpha nothing would be visible, so the quads are dropped and the loop has
  // nothing to do.
  if (tint.a == 0) quads.clear();
  for (Quad& quad : quads) {
    for (Vertex& corner : quad.corners) corner.color = corner.color * tint;
  }
}

// Copies the quads with their positions transformed to the screen, and returns their bounding box. The
// transform is passed by value: with a reference, the compiler would have to load it again after each write.
Rect TransformQuads(const QuadList& quads, Affine transform, QuadList& transformed) {
  transformed.resize(quads.size());
  if (quads.empty()) return {};
  // The box starts inside out, so that the first corner sets both of its ends.
  Vec2 bottomLeft(1e9f), topRight(-1e9f);
  const Quad* source = quads.data();
  for (Quad& quad : transformed) {
    for (int i = 0; i < 4; ++i) {
      const Vertex& corner = source->corners[i];
      const Vec2 position = transform.Apply(corner.position);
      quad.corners[i] = {position, corner.uv, corner.color};
      bottomLeft = glm::min(bottomLeft, position);
      topRight = glm::max(topRight, position);
    }
    ++source;
  }
  return {bottomLeft.x, bottomLeft.y, topRight.x - bottomLeft.x, topRight.y - bottomLeft.y};
}

// Returns the transform from the screen to a rectangle, in which (0, 0) is its bottom left and (1, 1) its top
// right.
Affine ScreenToUnitSquare(const Rect& rect, const Affine& rectToScreen) {
  // For a rectangle with x = -100 and width 200, this maps 0 to -100 and 1 to 100. The inverse of
  // the whole chain then leads from the screen back to the range from 0 to 1.
  const Affine unitSquareToRect{{rect.width, 0}, {0, rect.height}, {rect.x, rect.y}};
  const Affine unitSquareToScreen = rectToScreen.After(unitSquareToRect);
  return unitSquareToScreen.Inverse();
}

}  // namespace

void Graphic::OnCreate() {
  Self().graphic_ = this;
  Self().GetWorld().Get<Canvases>().MarkTreeChanged();
}

void Graphic::OnDestroy() {
  // Another graphic may have registered itself on the node since then, and its pointer must stay.
  if (Self().graphic_ == this) Self().graphic_ = nullptr;
  Self().GetWorld().Get<Canvases>().MarkTreeChanged();
}

void Graphic::SetColor(const Color& newColor) {
  if (color == newColor) return;
  color = newColor;
  MarkChanged();
}

void Graphic::SetMaterial(std::shared_ptr<Material> material) {
  material_ = std::move(material);
  MarkChanged();
}

void Graphic::AddEffect(const PixelEffect& effect) {
  if (!pixelEffects_) pixelEffects_ = std::make_unique<PixelEffects>();
  pixelEffects_->Add(effect);
  MarkChanged();
}

void Graphic::RemoveEffect(const PixelEffect& effect) {
  // Needs an earlier AddEffect: the pointer is null until then, and again once the last effect is
  // removed.
  pixelEffects_->Remove(effect);
  if (pixelEffects_->TypesInUse() == 0) pixelEffects_.reset();
  MarkChanged();
}

void Graphic::MarkChanged() {
  changed_ = true;
  // Without a world there is nobody to notify, but the flag still makes the next UpdateQuads
  // rebuild the quads.
  if (World::Exists()) Self().GetWorld().Get<Canvases>().MarkChanged();
}

void Graphic::MarkMoved() {
  moved_ = true;
  Self().GetWorld().Get<Canvases>().MarkChanged();
}

void Graphic::OnMovedOrResized(bool resized) {
  // A plain assignment would lose an earlier change that hasn't been built yet if only a move
  // follows.
  changed_ |= resized;
  moved_ = true;
}

const Texture* Graphic::GetTexture() const {
  return Texture::White().get();
}

void Graphic::Draw(DrawList& list, const DrawList::Look& look, const QuadList& quads,
                   const Rect& bounds) const {
  list.Add(look, quads, bounds);
}

void Graphic::UpdateQuads() {
  if (!changed_ && !moved_) return;
  const Affine rectToScreen = ScreenTransform();
  if (changed_) {
    localQuads_.clear();
    BuildQuads(localQuads_);
  }
  // Cleared after BuildQuads, so a mark that is set during the build doesn't cause another one.
  changed_ = moved_ = false;

  if (pixelEffects_) {
    // The effects' transform depends on the place on the screen, so it is renewed after a mere
    // move too.
    const Rect rect = Self().LocalRect();
    pixelEffects_->size = rect.Size();
    pixelEffects_->screenToUnitSquare = ScreenToUnitSquare(rect, rectToScreen);
  }
  bounds_ = TransformQuads(localQuads_, rectToScreen, screenQuads_);
  // The tint goes only into the screen quads. The local quads keep their own colours, so a later
  // tint isn't multiplied with an earlier one.
  if (const Color& tint = Self().totalTint_; tint != Color()) MultiplyColors(screenQuads_, tint);
}

}  // namespace Engine
