#pragma once

#include "engine/scene/Component.h"

namespace HiddenObject {

// In development builds: Ctrl+Shift+W skips the level, Ctrl+Shift+Q ends its time, and on a developer's desk
// Ctrl+G finds an item.
class DeveloperKeys : public Engine::Component {
#ifdef QUORVANE_DEVELOPMENT
 private:
  void OnFrame() override;
#endif
};

}  // namespace HiddenObject
