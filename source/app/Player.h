#pragma once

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

  static HiddenObject::HOGGame& Level() { return *Engine::Ref(HiddenObject::HOGGame::Instance()); }
  static int Found();
};

}  // namespace App
