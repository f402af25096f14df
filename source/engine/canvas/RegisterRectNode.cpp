/*
 * Connects rectangles and graphics to templates and animation clips by name. Each animatable
 * property is a pair of functions, one that reads the current value and one that writes a new one.
 * The writing functions call setters instead of assigning fields, so for a rectangle each changed
 * value also marks the layout. RegisterRectNodeForJsonTemplates is the only entry point and
 * registers the node kind first.
 */
#include "engine/canvas/RegisterRectNode.h"

#include "engine/canvas/Image.h"
#include "engine/motion/ClipProperty.h"
#include "engine/scene/NodeKinds.h"

namespace Engine {
namespace {

void AddAnimatablePropertiesOfRectNode() {
  AddAnimatableProperty<RectNode>(
      "position", [](const RectNode& node) { return node.Position(); },
      [](RectNode& node, Vec2 position) { node.SetPosition(position); });
  // Reading gives the size after layout, and SetSize converts it back to a size relative to the
  // anchors. So a rectangle that stretches keeps its size if the value is written back unchanged.
  AddAnimatableProperty<RectNode>(
      "size", [](const RectNode& node) { return node.Size(); },
      [](RectNode& node, Vec2 size) { node.SetSize(size); });
  AddAnimatableProperty<RectNode>(
      "scale", [](const RectNode& node) { return node.Scale(); },
      [](RectNode& node, Vec2 scale) { node.SetScale(scale); });
  // Changes only the angle around z and keeps the tilt around x and y, while "rotation" below
  // replaces all three angles.
  AddAnimatableProperty<RectNode>(
      "turn", [](const RectNode& node) { return node.Turn(); },
      [](RectNode& node, float degreesAroundZ) { node.SetTurn(degreesAroundZ); });
  AddAnimatableProperty<RectNode>(
      "rotation", [](const RectNode& node) { return node.Rotation(); },
      [](RectNode& node, Vec3 degreesAroundEachAxis) { node.SetRotation(degreesAroundEachAxis); });
  AddAnimatableProperty<RectNode>(
      "opacity", [](const RectNode& node) { return node.Opacity(); },
      [](RectNode& node, float opacity) { node.SetOpacity(opacity); });
}

void AddAnimatablePropertiesOfGraphics() {
  AddAnimatableProperty<Graphic>(
      "color", [](const Graphic& graphic) { return graphic.color; },
      [](Graphic& graphic, const Color& color) { graphic.SetColor(color); });
  AddAnimatableProperty<Image>(
      "sprite", [](const Image& image) { return image.sprite; },
      [](Image& image, const SpriteRef& sprite) { image.SetSprite(sprite); });
  AddAnimatableProperty<Image>(
      "fillAmount", [](const Image& image) { return image.fillAmount; },
      [](Image& image, float amount) { image.SetFillAmount(amount); });
}

}  // namespace

void RegisterRectNodeForJsonTemplates() {
  NodeKinds::Register<RectNode>("rect");
  AddAnimatablePropertiesOfRectNode();
  AddAnimatablePropertiesOfGraphics();
}

}  // namespace Engine
