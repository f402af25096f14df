#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Template.h"
#include "museum/interface/placement/UiPlacementChoicePanelController.h"
#include "museum/scripting/intents/ChoiceIntents.h"
#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

// Lets the player pick one of a row of pictures. It answers once it has closed: with the choice if that was
// committed, else with "cancelled".
class UiObjectChoiceDialog : public Zelbrook::Vtui::UiElementInstance {
 public:
  std::shared_ptr<const Engine::Template> ChoicePanel;
  Engine::Ref<Engine::RectNode> ChoiceSelectionTransform;  // shrinks when the row is wider than it
  Engine::Ref<Engine::RectNode> ChoiceNamePanel;           // optional; slides over the selected picture
  Engine::Ref<Engine::Text> SelectionName;
  Engine::Ref<Engine::Button> ConfirmButton;  // optional
  Engine::Ref<Engine::Node> CancelButton;
  Engine::Ref<Engine::Node> LockedHint;  // optional; tells how to win the selected prize
  Engine::SoundRef TickSound, ConfirmSound;
  bool AcceptChoiceOnSelection = false;
  FIELDS_OF(UiElementInstance, ChoicePanel, ChoiceSelectionTransform, ChoiceNamePanel, SelectionName,
            ConfirmButton, CancelButton, LockedHint, TickSound, ConfirmSound, AcceptChoiceOnSelection)
  METHODS_OF(UiElementInstance, CommitSelectedChoice, CancelChoice)

  void SetChoice(int choiceIndex, bool suppressSound = false);
  void CommitSelectedChoice();
  void CancelChoice() { Close(); }

 protected:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& intent) override;
  // Makes the row for a new question; false, and closing, when there is nothing to ask.
  bool Ask(std::shared_ptr<ObjectChoiceDialogIntent> intent);

  virtual const PlacementDefinition* GetVisualPlacement(const UpgradeChoice& choice) const;
  virtual void SetTexts(const UpgradeChoice& choice);
  virtual void PreviewChoice(int /*placementIndex*/) {}
  virtual void ResetInitial() {}
  // False keeps the dialog open.
  virtual bool TryPay(const UpgradeChoice&) { return true; }

  std::shared_ptr<ObjectChoiceDialogIntent> currentIntent_;
  // The cards, one for each choice. Null if the model of the choice is missing.
  std::vector<Engine::Ref<UiPlacementChoicePanelController>> choicePanels_;

 private:
  void OnCloseAnimationBegin() override;
  void OnCloseAnimationComplete() override;

  void CreatePanels();
  Engine::Ref<UiPlacementChoicePanelController> CreatePanel(int index);
  void MoveNamePanelTo(int choiceIndex);
  float PlaceOf(int choiceIndex) const;
  bool IsLocked(int choiceIndex) const;
  void Answer();
  Engine::Routine ChooseByItself();

  std::optional<int> selectedChoiceIndex_;
  int answer_ = ObjectChoiceDialogIntent::kCancelled;
  Engine::Motion nameSlide_;
};

}  // namespace Vantorel::Museum
