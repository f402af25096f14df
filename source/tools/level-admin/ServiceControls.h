#pragma once

#include "engine/canvas/Text.h"
#include "engine/canvas/TextInput.h"

namespace Tools::DebugAdmin {

// The admin panel's buttons that try what lies outside the game.
class ServiceControls : public Engine::Widget {
 public:
  Engine::Ref<Engine::Text> adStatus, deleteLevelsLabel;
  Engine::Ref<Engine::TextInput> deletionNotes;
  FIELDS(adStatus, deleteLevelsLabel, deletionNotes)
  METHODS(ShowAd, CheckAdReady, OptIn, MarkForDeletion, DeleteLevelsJson, Crash, Notify, AskForFeedback)

  void ShowAd();
  void CheckAdReady();
  void OptIn();
  void MarkForDeletion();
  void DeleteLevelsJson();
  // Throws, which ends no more than the button's handler.
  void Crash();
  void Notify();
  void AskForFeedback();
};

}  // namespace Tools::DebugAdmin
