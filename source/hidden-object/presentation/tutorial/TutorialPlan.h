#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/canvas/RectNode.h"
#include "hidden-object/presentation/host/AvatarControler.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// One step of a tutorial: a text in the speech bubble, and what the player has to do. If `anyClickEnabled` is
// set, the step ends with a tap anywhere. Otherwise it ends when `isDone` returns true.
// TutorialStage::Continue ends any step.
struct TutStep {
  std::string name;
  std::string txt;  // already translated; if empty, the speech bubble does not change
  bool showTapInstruction = false;
  bool disableGameItemsClicks = false;  // pauses the level
  bool anyClickEnabled = false;
  // The character beside the speech bubble claps before talking, but not if this is the tutorial's first
  // text.
  bool speakerClapsHandsFirst = false;
  // The text appears at once instead of letter by letter, but only if it is the tutorial's first one.
  bool showsWholeTextAtOnce = false;
  std::optional<float> backdropAlpha;  // new opacity of the backdrop
  Action onEnter, onTextComplete;
  std::function<bool()> isDone;     // called only when the text is complete
  double secondsBetweenChecks = 0;  // seconds between two calls of isDone
  Action onLeave;
  double secondsAfterStep = 0;  // seconds before the next step
};

// A tutorial: its steps, and how TutorialStage shows them.
struct TutorialPlan {
  enum class Kind {
    Modal,   // with a dark backdrop that blocks touches
    PopUp,   // with the same backdrop, and the level is paused
    Prompt,  // without a backdrop
    Remark,  // without a backdrop; the level behaves as if there were no tutorial
  };

  Engine::Ref<Engine::Object> subject;  // the tutorial is cancelled when this object is destroyed
  Kind kind = Kind::Modal;
  AvatarControler::Pos avatarPos = AvatarControler::Pos::BOTTOM_LEFT;
  float dialogOffset = 0;
  Engine::Ref<Engine::RectNode> nodeToKeepVisible;
  Engine::Ref<Engine::RectNode> bubblePlace;  // if set, dialogOffset and nodeToKeepVisible are ignored
  std::vector<TutStep> steps;
  Action onTutHelpClosed;  // called when the tutorial has disappeared, but not if it was cancelled
};

}  // namespace HiddenObject
