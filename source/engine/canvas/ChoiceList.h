#pragma once

#include "engine/canvas/ScrollView.h"
#include "engine/canvas/Switch.h"
#include "engine/scene/Template.h"

namespace Engine {

// A list from which the player chooses a text, such as the open list of a DropDown. It is drawn in front of
// everything else on its canvas, and closes after the choice or after a tap outside the panel.
class ChoiceList : public Widget, public PressListener {
 public:
  Ref<RectNode> panel;  // contains the view and its frame; Open places and resizes it
  Ref<ScrollView> view;
  std::shared_ptr<const Template> row;  // template of a row: a Switch that contains a Text
  Event<int> onChoose;
  FIELDS(panel, view, row, onChoose)

  void Open(const std::vector<std::string>& texts, int selected, const RectNode& neighbour);
  void Close() { Self().Destroy(); }

 private:
  void OnTap(const Pointer& pointer) override;
  void Choose(int index);
  void PlacePanelAboveOrBelow(const RectNode& neighbour);
};

}  // namespace Engine
