#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/canvas/RectNode.h"
#include "hidden-object/presentation/host/AvatarControler.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// One thing that the host says, and what the player does about it. It is over at a tap anywhere if
// `anyClickEnabled`, else when `isDone`, and in any case when the stage is told to Continue.
struct TutStep {
  std::string name;
  std::string txt;  // translated; without one she says nothing new
  bool showTapInstruction = false;
  bool disableGameItemsClicks = false;  // the level stands still
  bool anyClickEnabled = false;
  bool claps = false;        // before she talks
  bool isWhole = false;      // not typed
  std::optional<float> dim;  // the backdrop fades to this
  Action enter, whenWritten;
  std::function<bool()> isDone;  // asked once the text is written
  double checkEvery = 0;         // seconds
  Action leave;
  double pause = 0;  // before the next step
};

// A table of steps, and how the stage is set for them.
struct Lesson {
  enum class Kind {
    Modal,   // behind a backdrop that catches touches
    PopUp,   // the same, and the level stands still as under a pop-up
    Prompt,  // without a backdrop
    Remark,  // the same, and it does not count as a lesson
  };

  Engine::Ref<Engine::Object> subject;  // the lesson is broken off when that is destroyed
  Kind kind = Kind::Modal;
  AvatarControler::Pos avatarPos = AvatarControler::Pos::BOTTOM_LEFT;
  float dialogOffset = 0;
  Engine::Ref<Engine::RectNode> keepsClearOf;
  Engine::Ref<Engine::RectNode> bubblePlace;  // in place of those two
  std::vector<TutStep> steps;
  Action onTutHelpClosed;  // when the stage is empty again; not for one that was broken off
};

}  // namespace HiddenObject
