#pragma once

#include "engine/canvas/Text.h"
#include "engine/canvas/TextInput.h"

namespace Tools::DebugAdmin {

enum class ROWType {
  COINS,
  POINTS,
  STARS,
  SCORE,
  HINTS,
  BOOSTER1,
  BOOSTER2,
  BOOSTER3,
  MAXBOOST,
  SECONDS,
  ENERGY,
  LEVEL
};

// A row with a label and a text field for an integer. Calls the callback when the player finishes typing,
// unless the text is not a number or typing was cancelled.
class InputRow : public Engine::Widget {
 public:
  using OnUpdated =
      std::function<void(ROWType type, int value, const std::function<void()>& flashRowToConfirm)>;

  Engine::Ref<Engine::Text> desc_txt;
  Engine::Ref<Engine::TextInput> inputField;
  Engine::Ref<Engine::Graphic> bg;
  FIELDS(desc_txt, inputField, bg)

  void init(const std::string& label, int initialValue, OnUpdated onUpdated, ROWType type);
  std::optional<int> getVal() const;

 private:
  void OnCreate() override;
  void FlashToConfirm();

  ROWType type_ = ROWType::COINS;
  OnUpdated onUpdated_;
};

}  // namespace Tools::DebugAdmin
