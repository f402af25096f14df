#pragma once

#include "engine/scene/Component.h"

namespace HiddenObject {

// Shortcuts in development builds: Ctrl+Shift+W skips the level, and Ctrl+Shift+Q lets its time run out. On a
// developer's PC, Ctrl+G finds an item.
class DeveloperKeys : public Engine::Component {
#ifdef QUORVANE_DEVELOPMENT
 private:
  void OnFrame() override;
#endif
};

}  // namespace HiddenObject
