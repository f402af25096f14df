#pragma once

#include "engine/canvas/ScrollView.h"
#include "engine/canvas/Switch.h"
#include "engine/scene/Template.h"

namespace Engine {

// A list of texts to choose from, next to what it belongs to and over everything else. It closes with the
// choice, or with a tap beside it.
class ChoiceList : public Widget, public PressListener {
 public:
  Ref<RectNode> panel;  // is moved to its place; what isn't rows in it is its frame
  Ref<ScrollView> view;
  std::shared_ptr<const Template> row;  // a switch with a text in it
  Event<int> onChoose;
  FIELDS(panel, view, row, onChoose)

  void Open(const std::vector<std::string>& texts, int selected, const RectNode& beside);
  void Close() { Self().Destroy(); }

 private:
  void OnTap(const Pointer& pointer) override;
  void Choose(int index);
  void PlaceBeside(const RectNode& other);
};

}  // namespace Engine
