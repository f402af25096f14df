#include "tools/level-admin/InputRow.h"

#include <charconv>

#include "hidden-object/presentation/kit/FlashAnimator.h"

namespace Tools::DebugAdmin {

namespace {

constexpr double kFlashDelay = 0.2;

}  // namespace

void InputRow::OnCreate() {
  inputField->onSubmit.Subscribe(*this, [this](const std::string&) {
    const auto value = getVal();
    if (value && onUpdated_ && !inputField->WasCancelled()) onUpdated_(type_, *value, [this] { Confirm(); });
  });
}

void InputRow::init(const std::string& desc, int val, OnUpdated onUpdated, ROWType type) {
  desc_txt->SetText(desc);
  inputField->SetTextSilently(std::to_string(val));
  onUpdated_ = std::move(onUpdated);
  type_ = type;
}

std::optional<int> InputRow::getVal() const {
  const std::string& text = inputField->text;
  const char* end = text.data() + text.size();
  int value = 0;
  const auto read = std::from_chars(text.data(), end, value);
  return read.ec == std::errc() && read.ptr == end ? std::optional(value) : std::nullopt;
}

void InputRow::Confirm() {
  HiddenObject::FlashAnimator(*bg, kFlashDelay);
}

}  // namespace Tools::DebugAdmin
