/*
 * Shows a row of furniture pictures and gives the player's choice back to the code that opened the
 * dialog. TryCreateChoices builds the panels, SetChoice selects and previews a choice, and
 * CommitSelectedChoice takes the price and sends the answer. If the dialog closes without a
 * confirmed choice, the answer is kCancelled and the preview ends. The panels, the choices in the
 * intent and selectedChoiceIndex_ use the same indexes, so a choice without a picture keeps an
 * empty place in the row.
 */
#include "museum/interface/placement/UiObjectChoiceDialog.h"

#include "engine/base/Random.h"
#include "engine/canvas/CanvasMotions.h"
#include "museum/assets/sound/SoundEffectBank.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/data/text/Localization.h"
#include "museum/scripting/furniture/Placing.h"
#include "ui/VtUserInterface.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr float kPanelDistance = 230, kTickVolume = 0.35f, kConfirmVolume = 0.5f;
constexpr double kNameSlideSeconds = 0.25;
constexpr char kNewTaskNotices[] = "TaskAvailableUi";

void Play(const SoundRef& sound, float volume) {
  if (auto* bank = SoundEffectBank::Instance()) bank->Play(sound, volume);
}

// Returns the 3D model of the design. If it is missing, reports an error and returns null.
const ModelDefinition* FindModelOf(const PlacementDefinition& design) {
  return RenoDatabase::ModelDefinition(
      design.ModelId,
      fmt::format("Referenced from placement {} when creating the upgrade choices UI dialog box.",
                  design.PlacementId));
}

}  // namespace

void UiObjectChoiceDialog::HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) {
  if (!TryCreateChoices(std::dynamic_pointer_cast<ObjectChoiceDialogIntent>(openingArguments))) return;
  // With AcceptChoiceOnSelection, selecting the first choice would already accept it, so nothing
  // is selected at the start.
  if (!AcceptChoiceOnSelection) SetChoice(0, true);
}

bool UiObjectChoiceDialog::TryCreateChoices(std::shared_ptr<ObjectChoiceDialogIntent> openingArguments) {
  // Code that still waits for an answer from the previous opening gets it before its intent is
  // replaced.
  EndChoiceInProgress();
  openingArguments_ = std::move(openingArguments);
  if (!openingArguments_ || openingArguments_->UpgradeChoices.empty()) {
    // If there is an intent without choices, the end of the close animation still answers it with
    // kCancelled.
    Close();
    return false;
  }
  UserInterface()->Close(kNewTaskNotices);  // they would be visible behind this dialog
  CancelButton->SetActive(openingArguments_->AllowCancel);
  SetIgnoreBackButton(!openingArguments_->AllowCancel);
  CreatePanels();
  const bool isPlayedAutomatically = TaskManager::AutomateAllInteraction();
  if (isPlayedAutomatically) StartRoutine(ChooseAutomatically());
  return true;
}

void UiObjectChoiceDialog::CreatePanels() {
  const auto count = static_cast<int>(openingArguments_->UpgradeChoices.size());
  // Null panels are added too, because the other methods use the index of a choice to find its
  // panel.
  for (int index = 0; index < count; ++index) choicePanels_.push_back(CreatePanel(index));
  const float rowWidth = kPanelDistance * static_cast<float>(count);
  // Five choices need 5 * 230 = 1150, so a row that is 920 wide is scaled to 0.8. Three choices
  // need 690 and keep the scale 1. The count isn't 0 here, because TryCreateChoices rejects an
  // empty list.
  ChoiceSelectionTransform->SetScale(std::min(1.f, ChoiceSelectionTransform->Size().x / rowWidth));
}

Ref<UiPlacementChoicePanelController> UiObjectChoiceDialog::CreatePanel(int index) {
  UpgradeChoice& choice = openingArguments_->UpgradeChoices[index];
  const PlacementDefinition* design = FindDesign(choice);
  if (!design) return {};
  const ModelDefinition* model = FindModelOf(*design);
  // The name is written into the intent's choice, where SetTexts reads it when the choice is
  // selected. It is set even if the model is missing and no panel is created.
  choice.Name = model ? Placing::DisplayName(*design, *model) : design->Name;
  if (!model) return {};
  return CreatePanelWithPicture(index, *model);
}

Ref<UiPlacementChoicePanelController> UiObjectChoiceDialog::CreatePanelWithPicture(
    int index, const ModelDefinition& furniture) {
  RectNode& rowOfPanels = *ChoiceSelectionTransform;
  auto& panel = *ChoicePanel->Copy(rowOfPanels).Get<UiPlacementChoicePanelController>();
  panel.Self().SetPosition({XOfChoice(index), panel.Self().Position().y});
  panel.Selected.Subscribe(*this, [this, index] { SetChoice(index); });
  panel.Setup(index, furniture);
  return panel;
}

float UiObjectChoiceDialog::XOfChoice(int choiceIndex) const {
  // Centers the row around 0: three choices are at -230, 0 and 230, and four at -345, -115, 115
  // and 345. The list must not be empty, because the unsigned size minus 1 would wrap around.
  const float middle = static_cast<float>(openingArguments_->UpgradeChoices.size() - 1) / 2;
  return kPanelDistance * (static_cast<float>(choiceIndex) - middle);
}

bool UiObjectChoiceDialog::IsLocked(int choiceIndex) const {
  // A choice without a panel counts as unlocked.
  return choicePanels_[choiceIndex] && choicePanels_[choiceIndex]->IsLocked();
}

const PlacementDefinition* UiObjectChoiceDialog::FindDesign(const UpgradeChoice& choice) const {
  const auto* object = RenoDatabase::ObjectDefinition(choice.ObjectId, "Getting choice");
  return object ? object->TryGetPlacementByIndex(object->CurrentPlacementIndex) : nullptr;
}

void UiObjectChoiceDialog::SetTexts(const UpgradeChoice& choice) {
  SelectionName->SetText(Localized(choice.Name));
}

void UiObjectChoiceDialog::SetChoice(int choiceIndex, bool suppressSound) {
  if (!IsOpen()) return;
  for (int index = 0; const auto& panel : choicePanels_) {
    if (panel) panel->SetHighlighted(index == choiceIndex);
    ++index;
  }
  // Must be set before CommitSelectedChoice is called below, which reads the choice from here.
  selectedChoiceIndex_ = choiceIndex;
  const UpgradeChoice& choice = openingArguments_->UpgradeChoices.at(choiceIndex);
  SetTexts(choice);
  MoveNamePanelTo(choiceIndex);
  if (!suppressSound) Play(TickSound, kTickVolume);
  PreviewChoice(choice);
  // A locked choice can be selected and previewed, but not confirmed.
  if (ConfirmButton) ConfirmButton->SetInteractable(!IsLocked(choiceIndex));
  if (LockedHint) LockedHint->SetActive(IsLocked(choiceIndex));
  if (AcceptChoiceOnSelection) CommitSelectedChoice();
}

void UiObjectChoiceDialog::MoveNamePanelTo(int choiceIndex) {
  if (!ChoiceNamePanel) return;
  // XOfChoice ignores the scale of the row, so it is applied here. With five choices and the scale
  // 0.8, the first picture is at -460 * 0.8 = -368.
  const Vec2 position{XOfChoice(choiceIndex) * ChoiceSelectionTransform->Scale().x,
                      ChoiceNamePanel->Position().y};
  // A slide that is still running would pull the name towards the previous choice.
  nameSlide_.Kill();
  nameSlide_ = MoveTo(*ChoiceNamePanel, position, kNameSlideSeconds).Eased(Ease::QuadEaseInOut);
}

void UiObjectChoiceDialog::CommitSelectedChoice() {
  if (!IsOpen() || !selectedChoiceIndex_ || IsLocked(*selectedChoiceIndex_)) return;
  const UpgradeChoice& choice = openingArguments_->UpgradeChoices[*selectedChoiceIndex_];
  // Nothing has changed yet if the payment fails, so the player can choose again.
  if (!TryPay(choice)) return;
  // Must be set before Close, because OnCloseAnimationBegin ends the preview if the result is
  // still kCancelled. EndChoiceInProgress later passes on the same value.
  result_ = choice.PlacementIndex;
  Play(ConfirmSound, kConfirmVolume);
  // The code that waits for the answer can continue before the dialog is closed.
  openingArguments_->Result->Continue(result_);
  Close();
}

void UiObjectChoiceDialog::OnCloseAnimationBegin() {
  if (result_ == ObjectChoiceDialogIntent::kCancelled) ResetInitial();
}

void UiObjectChoiceDialog::OnCloseAnimationComplete() {
  EndChoiceInProgress();
}

void UiObjectChoiceDialog::EndChoiceInProgress() {
  // Stops ChooseAutomatically, which would otherwise continue with panels that are removed below.
  StopRoutines();
  // The result and the intent are taken out of their members before the answer is sent, so another
  // call finds no intent and sends nothing. This allows the call both before a new opening and
  // after closing.
  const int answer = std::exchange(result_, ObjectChoiceDialogIntent::kCancelled);
  if (const auto arguments = std::exchange(openingArguments_, nullptr)) arguments->Result->Continue(answer);
  selectedChoiceIndex_.reset();
  for (const auto& panel : std::exchange(choicePanels_, {})) {
    if (panel) panel->Self().Destroy();
  }
}

Routine UiObjectChoiceDialog::ChooseAutomatically() {
  constexpr double kSecondsPerPicture = 1, kSecondsToDecide = 1.5;
  // Collected while the pictures are shown, so that the random pick can be confirmed. With three
  // choices, the second and third appear after 1 and 2 seconds, the pick follows at 3.5 and the
  // confirmation at 4.5 seconds.
  std::vector<int> unlocked;
  for (int index = 0; index < std::ssize(choicePanels_); ++index) {
    if (!IsLocked(index)) unlocked.push_back(index);
    const bool isAlreadyShown = index == 0;
    if (isAlreadyShown) continue;
    co_await Seconds{kSecondsPerPicture};
    SetChoice(index);
  }
  co_await Seconds{kSecondsToDecide};
  if (!unlocked.empty()) SetChoice(Shared<Random>().Pick(unlocked));
  co_await Seconds{kSecondsPerPicture};
  CommitSelectedChoice();
}

}  // namespace Vantorel::Museum
