#pragma once

#include "engine/canvas/Text.h"
#include "engine/canvas/TextInput.h"

namespace Tools::DebugAdmin {

// The buttons of the admin panel that test external services, such as advertisements and notifications.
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
  // Throws an exception to test crash reports. The game catches it and continues.
  void Crash();
  void Notify();
  void AskForFeedback();
};

}  // namespace Tools::DebugAdmin
