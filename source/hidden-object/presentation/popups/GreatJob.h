#pragma once

#include "hidden-object/presentation/popups/BasePopOver.h"

namespace HiddenObject {

class DialogBox;

// The praise that follows a lesson: the host claps and says the message, which comes translated.
class GreatJob : public BasePopOver {
 public:
  void Show(double delay, Engine::Ref<DialogBox> dialog, std::string message);
  // One that has not begun yet.
  void Cancel() { waiting_.Kill(); }

  // A spoken line, and its words.
  static std::string getPositiveFeedback();

 private:
  void OnFading() override;

  Engine::Motion waiting_;
};

}  // namespace HiddenObject
