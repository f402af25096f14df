/*
 * Runs the reset as a routine that waits for the player's answer and later for one frame. Nothing
 * is changed before the player has confirmed, and any other answer ends the routine.
 */
#include "museum/data/account/ProgressReset.h"

#include "engine/files/Preferences.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/data/account/PlayerService.h"
#include "museum/data/save/Progression.h"
#include "museum/data/save/SaveKeeper.h"
#include "museum/data/text/Localization.h"

namespace Vantorel::Museum {

using namespace Engine;

Routine ResetProgress(std::function<void()> onResetCallback) {
  constexpr int kCloudSlot = 0;
  auto& museumApi = RenovationGame::RenovationGameApi::Metagame();
  const auto question = std::make_shared<Zelbrook::Vtui::ConfirmDialogIntent>();
  question->Title = Localized("Reset Progress?");
  question->Prompt =
      Localized("Do you really want to reset your progress?\n Your savegames will be removed.");
  question->YesButtonText = Localized("Yes");
  question->NoButtonText = Localized("No");
  question->RedYesButton = true;
  museumApi.OpenUiElement("ConfirmBox", question);
  if (!co_await question->ConfirmationResult) co_return;

  // Saving must stop before anything is deleted, or a save written during the pause below could
  // bring the old progress back.
  Shared<SaveKeeper>().StopSaving();
  PlayerService::RemoveSave(kCloudSlot);  // don't wait for the result, because there may be no connection
  co_await NextFrame{};

  Preferences::DeleteAll();
  // The removal requested above may still be running or may have failed, so the old save can still
  // be in the cloud here.
  Shared<SaveKeeper>().Cloud().IgnoreExistingSaveInCloud();
  Progression::DeleteLocalSave();
  // The callback may be empty. It runs when the local data is already gone.
  if (onResetCallback) onResetCallback();
  ReportInformation("Progress Reset");
  museumApi.OpenUiElement("QuitDialog", "");
}

}  // namespace Vantorel::Museum
