#pragma once

#include "museum/interface/hub/DailyChallengeTask.h"

namespace Vantorel::Museum {

// Says why no challenge is offered, and is hidden while one is.
class UI_ChallengesUnavailable : public Engine::Widget {
 public:
  Engine::Ref<Engine::Text> info_txt;
  FIELDS(info_txt)

  // False when the player has got far enough.
  bool ShowIfTooEarly();
  void ShowChallengesUnavailable();

 private:
  void OnCreate() override { ShowIfTooEarly(); }
};

// The hub's page of daily challenges, "museum/hub/challenges", which fills its parent. To play one, it closes
// the screen that it is on.
class UIChallengesPanel : public Engine::Widget {
 public:
  Engine::Ref<DailyChallengeTask> activeChallenge, nextChallenge;
  Engine::Ref<UI_ChallengesUnavailable> challengesNotAvailable;
  FIELDS(activeChallenge, nextChallenge, challengesNotAvailable)

  // Each time the hub turns to this page.
  void activateFromIpad() { Render(); }

 private:
  void OnStart() override;
  void Render();
};

}  // namespace Vantorel::Museum
