/*
 * Turns a submitted text into an integer and passes it to the callback given to init. A submission
 * before init has set the callback is ignored.
 */
#include "tools/level-admin/InputRow.h"

#include "hidden-object/presentation/kit/FlashAnimator.h"
#include "utils/Parsing.h"

namespace Tools::DebugAdmin {

namespace {

constexpr double kFlashDelay = 0.2;

}  // namespace

void InputRow::OnCreate() {
  inputField->onSubmit.Subscribe(*this, [this](const std::string&) {
    const auto value = getVal();
    // The lambda handed over points to this row, so it may only be called while the row exists.
    if (value && onUpdated_ && !inputField->WasCancelled())
      onUpdated_(type_, *value, [this] { FlashToConfirm(); });
  });
}

void InputRow::init(const std::string& label, int initialValue, OnUpdated onUpdated, ROWType type) {
  desc_txt->SetText(label);
  inputField->SetTextWithoutEvent(std::to_string(initialValue));
  onUpdated_ = std::move(onUpdated);
  type_ = type;
}

std::optional<int> InputRow::getVal() const {
  return Zelbrook::Utils::Parsing::TryParse<int>(inputField->text);
}

void InputRow::FlashToConfirm() {
  HiddenObject::FlashAnimator(*bg, kFlashDelay);
}

}  // namespace Tools::DebugAdmin
