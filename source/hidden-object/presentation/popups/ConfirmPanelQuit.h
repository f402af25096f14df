#pragma once

#include "hidden-object/presentation/popups/ConfirmPanel.h"

namespace HiddenObject {

// Asks for confirmation before the player leaves a quest or a challenge, and shows where to find it again.
class ConfirmPanelQuit : public ConfirmPanel {
 public:
  Engine::Ref<Engine::RectNode> InfographicsQests, InfographicsChallenges;
  FIELDS_OF(ConfirmPanel, InfographicsQests, InfographicsChallenges)

  std::string quitType;

 private:
  void initUI() override {
    Engine::ReportInformation("ConfirmPanelQuit initUI |  quitType = {}", quitType);
    InfographicsChallenges->SetActive(quitType == "Challenges");
    InfographicsQests->SetActive(quitType == "Quests");
  }
};

}  // namespace HiddenObject
