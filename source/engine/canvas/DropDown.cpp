/*
 * Keeps the selected index and the label in step, and opens a copy of the list template on a
 * click. A pick in that list arrives in Select, which raises onChange only if the index differs,
 * while OnCreate and SetOptions update the label silently.
 */
#include "engine/canvas/DropDown.h"

namespace Engine {

void DropDown::OnCreate() {
  Button::OnCreate();
  SetWithoutEvent(selected);
}

void DropDown::OnDisable() {
  // The list is a child of the topmost rectangle, not of this node, so it has to be closed
  // separately.
  if (open_) open_->Close();
}

void DropDown::SetOptions(std::vector<Option> newOptions, int newSelected) {
  options = std::move(newOptions);
  SetWithoutEvent(newSelected);
}

void DropDown::Select(int index) {
  if (selected == index) return;
  SetWithoutEvent(index);
  onChange.Raise(index);
}

void DropDown::SetWithoutEvent(int index) {
  selected = index;
  const bool exists = index >= 0 && index < std::ssize(options);
  if (label) label->SetText(exists ? options[index].text : "");
}

void DropDown::OnClick() {
  std::vector<std::string> texts;
  for (const Option& option : options) texts.push_back(option.text);
  RectNode* screen = &Self();
  while (screen->ParentRect()) screen = screen->ParentRect();
  open_ = list->Copy<ChoiceList>(*screen);
  open_->onChoose.Subscribe(*this, &DropDown::Select);
  open_->Open(texts, selected, Self());
}

}  // namespace Engine
