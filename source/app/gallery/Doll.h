#pragma once

#include "ui/VtUserInterface.h"

namespace App {

// A window that can be opened several times, like nested dolls. Each one is smaller than the one before.
class Doll : public Zelbrook::Vtui::UiElementInstance {
 private:
  void OnOpenAnimationBegin() override {
    const auto isDoll = [](const auto* panel) { return dynamic_cast<const Doll*>(panel) != nullptr; };
    const auto openDolls = std::ranges::count_if(UserInterface()->CurrentlyOpen(), isDoll);
    constexpr float kSizeComparedToPreviousDoll = 0.86f;
    Self().SetExtraScale(std::pow(kSizeComparedToPreviousDoll, static_cast<float>(openDolls - 1)));
  }
};

}  // namespace App
