#include "engine/motion/ClipProperty.h"

#include <deque>

#include "engine/canvas/Image.h"

namespace Engine {
namespace {

// Players keep pointers to them, so they stay where they are.
auto& Properties() {
  static std::deque<ClipProperty> properties;
  return properties;
}

void AddOwnProperties() {
  AddClipProperty<Node>(
      "active", [](const Node& node) { return node.IsActiveSelf(); },
      [](Node& node, bool active) { node.SetActive(active); });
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

}  // namespace

std::pair<const ClipProperty*, Object*> ClipProperty::Find(std::string_view name, const Node& node) {
  static const bool ownAdded = (AddOwnProperties(), true);
  (void)ownAdded;
  for (const ClipProperty& property : Properties()) {
    Object* owner = property.name == name ? property.find(node) : nullptr;
    if (owner) return {&property, owner};
  }
  return {};
}

void ClipProperty::Add(ClipProperty property) {
  const auto isSame = [&](const ClipProperty& known) {
    return known.name == property.name && *known.owner == *property.owner;
  };
  if (std::ranges::none_of(Properties(), isSame)) Properties().push_back(std::move(property));
}

}  // namespace Engine
