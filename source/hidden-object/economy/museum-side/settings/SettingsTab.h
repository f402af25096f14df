#pragma once

#include "engine/canvas/Switch.h"

namespace HiddenObject::ui {

// Defines which part of the settings a tab opens. The switch on the same node displays whether the tab is
// selected.
class SettingsTab : public Engine::Widget {
 public:
  enum class TabType { Settings, Offers, Support };

  TabType Type = TabType::Settings;
  FIELDS(Type)

  Engine::Event<const SettingsTab&> Selected;

  void Select() { Selected.Raise(*this); }
  void SetSelected(bool selected) { SwitchThatSelectsTab().SetWithoutEvent(selected); }

 private:
  void OnCreate() override { SwitchThatSelectsTab().onClick.Subscribe(*this, &SettingsTab::Select); }
  Engine::Switch& SwitchThatSelectsTab() { return *Self().Get<Engine::Switch>(); }
};
ENUM_NAMES(SettingsTab::TabType, Settings, Offers, Support)

}  // namespace HiddenObject::ui
