#pragma once

#include <span>

#include "engine/application/Driver.h"
#include "hidden-object/level/HOGGame.h"

namespace HiddenObject {
struct TutStep;
}

namespace App {

// Knows how the game is played, by taps alone: for the demonstration, the tests and the benchmarks.
class Player : public Engine::Driver {
 public:
  using Phase = HiddenObject::HOGGame::Phase;
  using Driver::Driver;

  // Taps the thing once it has come into view and nothing lies over it.
  void Press(const std::string& name);
  void AwaitGone(const std::string& name);
  void AwaitPhase(Phase phase, double seconds = 15);

  // Until it stands before the open curtain.
  void AwaitStartPanel();
  // From the start panel until taps count, past lessons and the mode's introduction.
  void Begin();
  // Waits until something can be found, and taps the first; it is a failure when that finds nothing.
  void FindOne();
  void FindAll();
  // Does what the host asks for until she has finished, if she is teaching. `atEachStep` is called when a
  // step's text stands; it returns false to stop there.
  void FollowLesson(const std::function<bool(const std::string& step)>& atEachStep = {});
  void Obey(const HiddenObject::TutStep& step);
  // With two fingers: over 1 they part.
  void Pinch(Engine::Vec2 place, float ratio);
  void Hold(Engine::Vec2 place, double seconds);
  // From the claim screen of a quest or challenge to the result of its last level.
  void Claim();
  // From the result of a level to the start screen.
  void GoHome();
  void AwaitHome();

  // What follows copes with whatever the game brings up. A whole career is:
  //
  //   player.AwaitRest();
  //   while (!TaskManager::AvailableTasks().empty()) {
  //     if (!player.DoTask()) player.PlayNextLevel();
  //   }

  // Does the one thing that the screen asks for: passes the menu, reads a line, follows a lesson, gives a
  // name, chooses furniture, takes a prize, declines an offer, plays on in a level, and leaves by the back
  // key what it doesn't know. False when nothing is asked. What is in front and can't be answered is a
  // failure.
  bool Answer();
  void AnswerUntil(const std::string& what, const std::function<bool()>& holds, double seconds = 600);
  // Answers until the museum, or the start screen, is left to the player.
  void AwaitRest();
  bool Rests() const;
  // These two go from rest to rest.
  void PlayNextLevel();
  // The first of the list; false when there is none, or the stars are not enough.
  bool DoTask();
  // In the open dialog, counted from 0.
  void ChooseFurniture(int option);

  // Presses Skip as soon as a script offers it.
  bool skipsScripts = false;
  // Told what is about to be answered, such as "dialogue" or "result".
  std::function<void(const std::string& screen)> beforeAnswering;

  static HiddenObject::HOGGame& Level() { return *Engine::Ref(HiddenObject::HOGGame::Instance()); }
  static int Found();
  static bool IsWithinReach(const Engine::RectNode* node);

 private:
  struct Offer;

  // Takes a moment to read the screen; false when the thing is not there, or no longer.
  bool Notice(const std::string& screen, const std::function<bool()>& isThere, double seconds = 0.4);
  // None while its screen isn't shown, or the button isn't.
  Engine::RectNode* FindOffer(const Offer& offer);
  bool TakeOffer(const Offer& offer);
  bool TakeAny(std::span<const Offer> offers);
  void TapIfWithinReach(const std::string& name);
  void TapOn(const Offer& offer);
  bool AnswerPopUp();
  bool AnswerStory();
  bool PlayOn();
  bool LeaveUnknown();

  Engine::Ref<Engine::Object> inFront_;
  double unansweredSeconds_ = 0;  // that it has been there
};

}  // namespace App
