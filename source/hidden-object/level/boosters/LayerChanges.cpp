/*
 * Changes layers and stores, for each change, a function that brings back the earlier value.
 * UndoAll() runs these functions from last to first and then forgets them.
 */
#include "hidden-object/level/boosters/LayerChanges.h"

#include <ranges>

namespace HiddenObject {

using namespace Engine;

template <class T, class Undo>
void LayerChanges::RememberUndo(T& changed, Undo undo) {
  // The Ref lets the undo step notice that its object has been destroyed, and skip it.
  undo_.push_back([changed = Ref<T>(changed), undo] {
    if (changed) undo(*changed);
  });
}

void LayerChanges::SetColor(Graphic& graphic, const Color& color) {
  // The old colour is captured before SetColor() overwrites it, so these two lines can't be
  // swapped.
  RememberUndo(graphic, [before = graphic.color](Graphic& changed) { changed.SetColor(before); });
  graphic.SetColor(color);
}

void LayerChanges::SetOpacity(RectNode& node, float opacity) {
  RememberUndo(node, [before = node.Opacity()](RectNode& changed) { changed.SetOpacity(before); });
  node.SetOpacity(opacity);
}

void LayerChanges::Hide(Node& node) {
  RememberUndo(node, [before = node.IsActiveSelf()](Node& changed) { changed.SetActive(before); });
  node.SetActive(false);
}

void LayerChanges::Shift(RectNode& node, Vec2 distance) {
  // If the item was found in the meantime, it has a new parent, where its old position would be wrong.
  RememberUndo(node, [before = node.Position(), parent = Ref<Node>(node.Parent())](RectNode& changed) {
    if (parent == changed.Parent()) changed.SetPosition(before);
  });
  node.SetPosition(node.Position() + distance);
}

void LayerChanges::UndoAll() {
  // If opacity went from 1 to 0.5 to 0, the steps restore 0.5 and then 1. In forward order, it
  // would end at 0.5.
  for (const auto& undo : undo_ | std::views::reverse) undo();
  undo_.clear();
}

}  // namespace HiddenObject
