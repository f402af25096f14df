#pragma once

#include <span>

#include "engine/application/UiAutomation.h"
#include "hidden-object/level/HOGGame.h"

namespace HiddenObject {
struct TutStep;
class TutorialStage;
}

namespace App {

// A simulated player, who uses the game like a real one: with taps, text input and the back key. The
// demonstration, the tests and the benchmarks use it.
class SimulatedPlayer : public Engine::UiAutomation {
 public:
  using Phase = HiddenObject::HOGGame::Phase;
  using UiAutomation::UiAutomation;

  // Waits until the node with this name is visible and nothing covers it, and taps it.
  void Press(const std::string& nodeName);
  void WaitUntilHidden(const std::string& nodeName);
  void WaitForPhase(Phase phase, double maxSeconds = 15);

  // Waits until the start panel of a level is visible and the loading screen is gone.
  void WaitForStartPanel();
  // Starts the level from its start panel. Continues through tutorials and the introduction of the play mode
  // until objects can be tapped.
  void StartLevel();
  // Waits until there is an object to find, and taps it. Fails if the tap doesn't count as a find.
  void FindOneObject();
  void FindAllObjects();
  // If a tutorial is running, follows its instructions until it has ended. `shouldContinueWithStep` is called
  // in each step, as soon as the whole text of the step is visible. This callback may do the step itself. If
  // it returns false, FollowTutorial returns immediately.
  void FollowTutorial(const std::function<bool(const std::string& step)>& shouldContinueWithStep = nullptr);
  void DoTutorialStep(const HiddenObject::TutStep& step);
  // Moves two fingers apart (ratio above 1) or together (below 1).
  void Pinch(Engine::Vec2 centre, float ratio);
  void Hold(Engine::Vec2 position, double seconds);
  // After the last level of a quest or challenge, the game first shows the rewards, and then the result panel
  // of the level. Takes the rewards and waits for this panel.
  void ClaimRewards();
  // Leaves the result panel of a level and returns to the museum or the start screen.
  void LeaveResultPanel();
  void WaitUntilLevelIsLeft();

  // The functions below react to every screen that the game shows. This code plays the whole game:
  //
  //   player.ReactToScreensUntilIdle();
  //   while (!TaskManager::AvailableTasks().empty()) {
  //     if (!player.DoNextTask()) player.PlayNextLevel();
  //   }

  // Reacts once to the current screen. Examples: leaves the main menu, continues a dialogue, follows a
  // tutorial, types a name, chooses furniture, accepts a reward, declines an offer, or finds an object in a
  // level. Unknown screens are closed with the back key. Returns false if there was nothing to do. Fails if
  // an unknown screen is still open after a minute.
  bool ReactToScreen();
  void ReactToScreensUntil(const std::string& goal, const std::function<bool()>& isReached,
                           double maxSeconds = 600);
  // Calls ReactToScreen until the game waits for the player in the museum or on the start screen.
  void ReactToScreensUntilIdle();
  bool IsIdle() const;
  // Call PlayNextLevel and DoNextTask only while the museum is visible and no other window is open. In the
  // game without the museum, call only PlayNextLevel, on the start screen. When these functions return, the
  // museum or the start screen is visible again.
  void PlayNextLevel();
  // Does the first task of the task list. Returns false if there is no task or if the player doesn't have
  // enough stars.
  bool DoNextTask();
  // Chooses one of the options in the open furniture dialog. The first option is 0.
  void ChooseFurniture(int option);

  // If true, the simulated player skips the story's conversations and animations as soon as the skip button
  // appears.
  bool skipScripts = false;
  // Optional callback. It is called just before the simulated player reacts to a screen, for example by
  // tapping its button. The argument is the name of the screen, such as "dialogue" or "result".
  std::function<void(const std::string& screen)> callbackBeforeReaction;

  static HiddenObject::HOGGame& Level() { return *Engine::Ref(HiddenObject::HOGGame::Instance()); }
  static int CountFoundObjects();
  static bool CanBeTapped(const Engine::RectNode* node);

 private:
  struct KnownScreen;

  // If the screen is visible, waits for a moment, like a player who reads it, and then calls
  // callbackBeforeReaction. Returns false if the screen isn't visible, or disappears during this time.
  bool WaitBeforeReaction(const std::string& screen, const std::function<bool()>& isThere,
                          double secondsToWait = 0.4);
  // Returns the button to tap, or null if the screen or the button is not visible.
  Engine::RectNode* FindButtonToTap(const KnownScreen& screen);
  // Returns false if the screen is not visible or its button can't be tapped.
  bool ReactTo(const KnownScreen& screen);
  bool TapButtonOfFirstVisible(std::span<const KnownScreen> screens);
  void TapIfPossible(const std::string& nodeName);
  void TapButtonOf(const KnownScreen& screen);
  bool ReactToPopUp();
  bool ReactToStoryScreen();
  // Returns whether the screen's button can be tapped, both now and after secondsToWait. The wait imitates a
  // player who reads the screen. If the button can't be tapped now, there is no wait.
  bool WaitAndCheckIfTappable(const KnownScreen& screen, double secondsToWait = 0.4);
  bool WaitAndCheckIfVisible(const KnownScreen& screen, double secondsToWait);
  bool SkipScriptOrFilm();
  bool EnterPlayerName();
  bool EnterCatName();
  bool ChooseFirstFurniture();
  bool ContinueDialogue();
  bool ContinueMuseumTutorial();
  bool ContinueLevel();
  bool ContinueLevelTutorial();
  bool WaitAndCheckIfTutorialStepReady(const HiddenObject::TutorialStage& tutorial);
  bool BuyMissingEnergy();
  // Returns whether a level is running and an object can be tapped in it.
  static bool CanTapObject();
  bool TapNextObject();
  // Returns whether a tutorial is running. Comments of the character who explains the game don't count,
  // because they need no reaction.
  static bool IsTutorialRunning();
  // Returns whether the level ignores taps on objects for the moment.
  static bool IsLevelIgnoringTaps();
  void PanPictureBackToCentre(Engine::Vec2 fingerStart);
  // Returns the screen in front, or null if there is none or if it has changed since the last call. In these
  // cases, also resets secondsWithoutReaction_.
  const Engine::Component* FindTopScreenIfUnchangedSinceLastCall();
  bool PressBackIfStuck();

  Engine::Ref<Engine::Object> screenInFront_;
  // The time for which the window in front has been open without a reaction of this simulated player.
  double secondsWithoutReaction_ = 0;
};

}  // namespace App
