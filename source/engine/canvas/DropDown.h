#pragma once

#include <any>

#include "engine/canvas/Button.h"
#include "engine/canvas/ChoiceList.h"
#include "engine/canvas/Text.h"

namespace Engine {

// Shows one of several options; a tap opens the list of all.
class DropDown : public Button {
 public:
  struct Option {
    std::string text;
    std::any data;  // whatever it stands for
    FIELDS(text)
  };

  std::vector<Option> options;
  int selected = 0;
  Event<int> onChange;
  Ref<Text> label;
  std::shared_ptr<const Template> list;  // with a ChoiceList
  FIELDS_OF(Button, options, selected, onChange, label, list)

  void SetOptions(std::vector<Option> options, int selected = 0);
  void Select(int index);
  // Without raising onChange.
  void SetSilently(int index);
  // What the selected option stands for, if that is of this type.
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
