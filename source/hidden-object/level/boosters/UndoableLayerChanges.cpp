/*
 * Pairs each change of a layer with a stored step that reverses it. The setters only add steps, so
 * changes to the same layer may pile up until UndoAll() takes them back and leaves the list empty
 * for the next round.
 */
#include "hidden-object/level/boosters/UndoableLayerChanges.h"

#include <ranges>

namespace HiddenObject {

using namespace Engine;

template <class T, class Undo>
void UndoableLayerChanges::AddUndoStep(T& changed, Undo undo) {
  // The step owns copies of the Ref and of the undo function, so it can run long after the setter
  // has returned.
  undo_.push_back([changed = Ref<T>(changed), undo] {
    if (changed) undo(*changed);
  });
}

void UndoableLayerChanges::SetColor(Graphic& graphic, const Color& color) {
  AddUndoStep(graphic, [before = graphic.color](Graphic& changed) { changed.SetColor(before); });
  graphic.SetColor(color);
}

void UndoableLayerChanges::SetOpacity(RectNode& node, float opacity) {
  // Reads the opacity before the change. Afterwards, the old value would be lost.
  AddUndoStep(node, [before = node.Opacity()](RectNode& changed) { changed.SetOpacity(before); });
  node.SetOpacity(opacity);
}

void UndoableLayerChanges::Hide(Node& node) {
  AddUndoStep(node, [before = node.IsActiveSelf()](Node& changed) { changed.SetActive(before); });
  node.SetActive(false);
}

void UndoableLayerChanges::Shift(RectNode& node, Vec2 distance) {
  // If the item was found in the meantime, it has a new parent, where its old position would be wrong.
  AddUndoStep(node, [before = node.Position(), parent = Ref<Node>(node.Parent())](RectNode& changed) {
    if (parent == changed.Parent()) changed.SetPosition(before);
  });
  node.SetPosition(node.Position() + distance);
}

void UndoableLayerChanges::UndoAll() {
  // Going backwards matters if a layer was changed twice: the oldest step, which holds the
  // original value, must run last.
  for (const auto& undo : undo_ | std::views::reverse) undo();
  undo_.clear();
}

}  // namespace HiddenObject
