/*
 * Keeps two pictures in step with isOn, which a click reverses through toggle; code that writes
 * isOn directly after the start must call setState itself.
 */
#include "hidden-object/presentation/kit/ToggleButton.h"

#include "hidden-object/presentation/kit/Action.h"
#include "hidden-object/presentation/sound/AudioManager.h"

namespace HiddenObject {

void ToggleButton::OnStart() {
  setState();
  btn->onClick.Subscribe(*this, &ToggleButton::toggle);
}

void ToggleButton::toggle() {
  isOn ? switchOff() : switchOn();
  using enum AudioManager::CLICKS;
  // The state has already changed here, so the sound and the callback both get the new value.
  AudioManager::Instance()->playClick(isOn ? FLASH_LIGHT_ON : FLASH_LIGHT_OFF);
  CallIfSet(onToggle, isOn);
}

void ToggleButton::setState() {
  onState->SetActive(isOn);
  offState->SetActive(!isOn);
}

void ToggleButton::switchOn() {
  isOn = true;
  setState();
}

void ToggleButton::switchOff() {
  isOn = false;
  setState();
}

}  // namespace HiddenObject
