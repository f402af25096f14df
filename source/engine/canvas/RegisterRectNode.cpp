#include "engine/canvas/RegisterRectNode.h"

#include "engine/canvas/Image.h"
#include "engine/motion/ClipProperty.h"
#include "engine/scene/NodeKinds.h"

namespace Engine {

void RegisterRectNodeForTemplates() {
  NodeKinds::Register<RectNode>("rect");
  AddClipProperty<RectNode>(
      "position", [](const RectNode& node) { return node.Position(); },
      [](RectNode& node, Vec2 position) { node.SetPosition(position); });
  AddClipProperty<RectNode>(
      "size", [](const RectNode& node) { return node.Size(); },
      [](RectNode& node, Vec2 size) { node.SetSize(size); });
  AddClipProperty<RectNode>(
      "scale", [](const RectNode& node) { return node.Scale(); },
      [](RectNode& node, Vec2 scale) { node.SetScale(scale); });
  AddClipProperty<RectNode>(
      "turn", [](const RectNode& node) { return node.Turn(); },
      [](RectNode& node, float degrees) { node.SetTurn(degrees); });
  AddClipProperty<RectNode>(
      "rotation", [](const RectNode& node) { return node.Rotation(); },
      [](RectNode& node, Vec3 degrees) { node.SetRotation(degrees); });
  AddClipProperty<RectNode>(
      "opacity", [](const RectNode& node) { return node.Opacity(); },
      [](RectNode& node, float opacity) { node.SetOpacity(opacity); });
  AddClipProperty<Graphic>(
      "color", [](const Graphic& graphic) { return graphic.color; },
      [](Graphic& graphic, const Color& color) { graphic.SetColor(color); });
  AddClipProperty<Image>(
      "sprite", [](const Image& image) { return image.sprite; },
      [](Image& image, const SpriteRef& sprite) { image.SetSprite(sprite); });
  AddClipProperty<Image>(
      "fillAmount", [](const Image& image) { return image.fillAmount; },
      [](Image& image, float amount) { image.SetFillAmount(amount); });
}

}  // namespace Engine
