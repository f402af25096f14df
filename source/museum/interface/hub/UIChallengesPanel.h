#pragma once

#include "museum/interface/hub/DailyChallengeTask.h"

namespace Vantorel::Museum {

// A text that is visible while there is no daily challenge for the player. If the player's level is too low,
// it tells the player after which level the challenges begin.
class UI_ChallengesUnavailable : public Engine::Widget {
 public:
  Engine::Ref<Engine::Text> info_txt;
  FIELDS(info_txt)

  // Shows the explanation if the player hasn't reached the level that unlocks the challenges. Otherwise it is
  // hidden, and the function returns false.
  bool ShowIfPlayersLevelIsTooLow();
  void ShowChallengesUnavailable();

 private:
  void OnCreate() override { ShowIfPlayersLevelIsTooLow(); }
};

// The page with the daily challenges in the museum's task screen. It fills its parent, and its template is
// "museum/hub/challenges". When a challenge starts, the screen closes.
class UIChallengesPanel : public Engine::Widget {
 public:
  Engine::Ref<DailyChallengeTask> activeChallenge, nextChallenge;
  Engine::Ref<UI_ChallengesUnavailable> challengesNotAvailable;
  FIELDS(activeChallenge, nextChallenge, challengesNotAvailable)

  // Called each time this page is opened.
  void activateFromIpad() { Render(); }

 private:
  void OnStart() override;
  void Render();
};

}  // namespace Vantorel::Museum
