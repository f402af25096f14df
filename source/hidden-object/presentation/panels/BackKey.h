#pragma once

#include "engine/base/Event.h"
#include "engine/scene/Component.h"

namespace HiddenObject {

// Lets the device's back key do what a panel's close button does. Among panels with one parent, only the one
// that was opened last hears it.
class BackKey : public Engine::Component {
 public:
  Engine::Event<> onPressed;
  FIELDS(onPressed)

 private:
  void OnFrame() override;
  bool IsCovered() const;
};

}  // namespace HiddenObject
