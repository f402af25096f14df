#pragma once

#include "engine/canvas/DropDown.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Slider.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/TextInput.h"
#include "game-bridge/Currency.h"

namespace Tools::Ui_Elements {

// A row that shows the balance of a currency. While a developer types, the balance changes with each
// keystroke that leaves a valid number in the field.
class UiDebugBalanceFieldController : public Engine::Widget {
 public:
  Engine::Ref<Engine::TextInput> BalanceInputField;
  Engine::Ref<Engine::Text> CurrencyName;
  Engine::Ref<Engine::Image> Image;
  FIELDS(BalanceInputField, CurrencyName, Image)
  METHODS(ChangeBalance, ToggleUnlimited)

  void SetCurrency(Vantorel::RenovationGame::CurrencyRef currency);
  void ChangeBalance(const std::string& text);
  void ToggleUnlimited();

 private:
  void OnStart() override;
  void CurrencyChanged(Vantorel::RenovationGame::Currency& currency);

  Vantorel::RenovationGame::CurrencyRef currency_;
};

// A row with the name of a room and a drop-down list of the tasks or chatters (short dialogues) that can be
// played there.
class UiDebugTaskSelectorFieldController : public Engine::Widget {
 public:
  using Option = Engine::DropDown::Option;
  using Callback = std::function<void(const Option&, UiDebugTaskSelectorFieldController&)>;

  Engine::Ref<Engine::Text> RoomName;
  Engine::Ref<Engine::DropDown> TaskSelector;
  FIELDS(RoomName, TaskSelector)

  void Setup(const std::string& roomName, std::vector<Option> options, Callback callback);
  // Selects an entry without calling the callback.
  void SelectIndex(int index) { TaskSelector->SetWithoutEvent(index); }
};

// A slider for the speed of game time, in steps of 0.1.
class UiGameSpeedController : public Engine::Widget {
 public:
  Engine::Ref<Engine::Slider> GameSpeedSlider;
  Engine::Ref<Engine::Text> GameSpeedLabel;
  FIELDS(GameSpeedSlider, GameSpeedLabel)
  METHODS(HandleGameSpeedChanged)

  void HandleGameSpeedChanged(float speed);
  void UpdateGameSpeedLabel();

 private:
  void OnStart() override;
};

}  // namespace Tools::Ui_Elements
