#pragma once

#include <any>

#include "engine/canvas/Button.h"
#include "engine/canvas/ChoiceList.h"
#include "engine/canvas/Text.h"

namespace Engine {

struct DropDownOption {
  std::string text;
  std::any data;  // the value that the option stands for
  FIELDS(text)
};

// Shows the selected one of several options. A tap opens a list of all options.
class DropDown : public Button {
 public:
  using Option = DropDownOption;

  std::vector<Option> options;
  int selected = 0;
  Event<int> onChange;
  Ref<Text> label;
  std::shared_ptr<const Template> list;  // template of the list that opens, with a ChoiceList on its root
  FIELDS_OF(Button, options, selected, onChange, label, list)

  void SetOptions(std::vector<Option> options, int selected = 0);
  void Select(int index);
  // Like Select, but doesn't raise onChange.
  void SetWithoutEvent(int index);
  // Returns the data of the selected option, or null if no option is selected or its data have another type.
  template <class T>
  const T* SelectedData() const;

 protected:
  void OnCreate() override;
  void OnClick() override;
  void OnDisable() override;

 private:
  Ref<ChoiceList> open_;
};

template <class T>
const T* DropDown::SelectedData() const {
  return selected >= 0 && selected < std::ssize(options) ? std::any_cast<T>(&options[selected].data)
                                                         : nullptr;
}

}  // namespace Engine
