#pragma once

#include "engine/canvas/Text.h"
#include "hidden-object/core/levels/AssetsManager.h"

namespace Tools::DebugAdmin {

// Makes the text on the same node red in debug versions (--debug-version), and removes the node otherwise.
class DebugVersionUIText : public Engine::Widget {
  void OnStart() override {
    if (!HiddenObject::AssetsManager::Instance().debugVersion) return Self().Destroy();
    Self().Get<Engine::Text>()->SetColor({1, 0, 0, 1});
  }
};

}  // namespace Tools::DebugAdmin
