#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Template.h"
#include "museum/interface/placement/UiPlacementChoicePanelController.h"
#include "museum/scripting/intents/ChoiceIntents.h"
#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

// Lets the player choose one of several pictures in a row. The dialog is opened with an
// ObjectChoiceDialogIntent, and stores the answer in the field Result of this intent: the PlacementIndex of
// the choice, or kCancelled if the player has chosen nothing.
class UiObjectChoiceDialog : public Zelbrook::Vtui::UiElementInstance {
 public:
  std::shared_ptr<const Engine::Template> ChoicePanel;
  // Contains the pictures; scaled down if they don't fit.
  Engine::Ref<Engine::RectNode> ChoiceSelectionTransform;
  Engine::Ref<Engine::RectNode> ChoiceNamePanel;  // optional; moves to the selected picture
  Engine::Ref<Engine::Text> SelectionName;
  Engine::Ref<Engine::Button> ConfirmButton;  // optional
  Engine::Ref<Engine::Node> CancelButton;
  Engine::Ref<Engine::Node> LockedHint;  // optional; explains how to win the selected reward if it is locked
  Engine::SoundRef TickSound, ConfirmSound;
  bool AcceptChoiceOnSelection = false;
  FIELDS_OF(UiElementInstance, ChoicePanel, ChoiceSelectionTransform, ChoiceNamePanel, SelectionName,
            ConfirmButton, CancelButton, LockedHint, TickSound, ConfirmSound, AcceptChoiceOnSelection)
  METHODS_OF(UiElementInstance, CommitSelectedChoice, CancelChoice)

  void SetChoice(int choiceIndex, bool suppressSound = false);
  void CommitSelectedChoice();
  void CancelChoice() { Close(); }

 protected:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;
  // Creates the pictures for the choices in `openingArguments`. If it contains no choices, closes the dialog
  // and returns false.
  bool TryCreateChoices(std::shared_ptr<ObjectChoiceDialogIntent> openingArguments);

  // Returns the design that the choice's picture shows, or null.
  virtual const PlacementDefinition* FindDesign(const UpgradeChoice& choice) const;
  virtual void SetTexts(const UpgradeChoice& choice);
  virtual void PreviewChoice(const UpgradeChoice&) {}
  // Ends the preview: the furniture gets its old design back.
  virtual void ResetInitial() {}
  // Takes the price of the choice from the player. If this returns false, the dialog stays open.
  virtual bool TryPay(const UpgradeChoice&) { return true; }

  std::shared_ptr<ObjectChoiceDialogIntent> openingArguments_;
  // The panels with the pictures, one for each choice. Null if the design of the choice or its 3D model is
  // missing.
  std::vector<Engine::Ref<UiPlacementChoicePanelController>> choicePanels_;

 private:
  void OnCloseAnimationBegin() override;
  void OnCloseAnimationComplete() override;

  void CreatePanels();
  // Creates the panel with the picture of one choice, and sets the name of this choice. Returns null if the
  // design of the choice or its 3D model is missing.
  Engine::Ref<UiPlacementChoicePanelController> CreatePanel(int index);
  Engine::Ref<UiPlacementChoicePanelController> CreatePanelWithPicture(int index,
                                                                       const ModelDefinition& furniture);
  void MoveNamePanelTo(int choiceIndex);
  float XOfChoice(int choiceIndex) const;
  bool IsLocked(int choiceIndex) const;
  // Sends the result to the code that opened the dialog, and removes the pictures of the choices.
  void EndChoiceInProgress();
  Engine::Routine ChooseAutomatically();

  std::optional<int> selectedChoiceIndex_;
  int result_ = ObjectChoiceDialogIntent::kCancelled;
  Engine::Motion nameSlide_;
};

}  // namespace Vantorel::Museum
