/*
 * Applies changes to layers and keeps a list of steps that put the former values back. Each setter
 * records its step before it touches the layer, and Restore() empties the list, so a second call
 * changes nothing.
 */
#include "hidden-object/level/boosters/LayerGuard.h"

#include <ranges>

namespace HiddenObject {

using namespace Engine;

template <class T, class Undo>
void LayerGuard::Remember(T& changed, Undo undo) {
  undo_.push_back([changed = Ref<T>(changed), undo] {
    if (changed) undo(*changed);
  });
}

void LayerGuard::SetColor(Graphic& graphic, const Color& color) {
  Remember(graphic, [before = graphic.color](Graphic& changed) { changed.SetColor(before); });
  graphic.SetColor(color);
}

void LayerGuard::SetOpacity(RectNode& node, float opacity) {
  Remember(node, [before = node.Opacity()](RectNode& changed) { changed.SetOpacity(before); });
  node.SetOpacity(opacity);
}

void LayerGuard::Hide(Node& node) {
  // A node that was already inactive stays inactive after Restore().
  Remember(node, [before = node.IsActiveSelf()](Node& changed) { changed.SetActive(before); });
  node.SetActive(false);
}

void LayerGuard::Shift(RectNode& node, Vec2 distance) {
  // If the item was found in the meantime, it has a new parent, where its old position would be wrong.
  Remember(node, [before = node.Position(), parent = Ref<Node>(node.Parent())](RectNode& changed) {
    // The saved position is set again, not the distance subtracted: a node at x = 10, shifted by
    // 5, returns to 10 even if it was moved elsewhere meanwhile.
    if (parent == changed.Parent()) changed.SetPosition(before);
  });
  node.SetPosition(node.Position() + distance);
}

void LayerGuard::Restore() {
  for (const auto& undo : undo_ | std::views::reverse) undo();
  undo_.clear();
}

}  // namespace HiddenObject
