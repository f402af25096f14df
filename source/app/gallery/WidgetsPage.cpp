/*
 * Turns the values of widgets into sentences on the sheet. Only Fill writes to the page itself,
 * where it keeps a bar and a percentage in step.
 */
#include "app/gallery/WidgetsPage.h"

#include "app/gallery/Sheet.h"

namespace App {

using namespace Engine;

void WidgetsPage::TurnLights(bool isLightSwitchOn) {
  Sheet::FindSheetAround(*this).Say(isLightSwitchOn ? "The lights are on." : "The lights are out.");
}

void WidgetsPage::TickHints(bool isHintsCheckboxTicked) {
  Sheet::FindSheetAround(*this).Say(isHintsCheckboxTicked ? "Hints will show you the way."
                                                          : "You find everything yourself.");
}

// Expects a fraction from 0 to 1. For example, 0.456 fills the bar to that point and shows "46 %".
void WidgetsPage::Fill(float progressBarFraction) {
  progress->SetValue(progressBarFraction);
  share->SetText(fmt::format("{:.0f} %", 100 * progressBarFraction));
}

void WidgetsPage::ChooseRoom() {
  Sheet::FindSheetAround(*this).Say(fmt::format("Off to the {}!", room->options[room->selected].text));
}

// An empty name leaves the previous text on the sheet.
void WidgetsPage::Greet(std::string name) {
  if (!name.empty()) Sheet::FindSheetAround(*this).Say(fmt::format("Welcome, {}!", name));
}

}  // namespace App
