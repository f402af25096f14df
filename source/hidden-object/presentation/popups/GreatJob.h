#pragma once

#include "hidden-object/presentation/popups/BasePopOver.h"

namespace HiddenObject {

// The tutorial's praise.
class GreatJob : public BasePopOver {
 public:
  // The box in which the host speaks.
  class DialogBox : public Engine::Widget {
   public:
    virtual void SlideInFor(const std::string& message, double seconds) = 0;
  };

  void Show(double delay, Engine::Ref<DialogBox> dialog, std::string message);
};

}  // namespace HiddenObject
