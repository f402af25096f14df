#pragma once

#include "engine/canvas/Text.h"
#include "hidden-object/core/levels/AssetsManager.h"

namespace Tools::DebugAdmin {

// Makes the text beside it a red mark in debug versions, and removes it from all others.
class DebugVersionUIText : public Engine::Widget {
  void OnStart() override {
    if (!HiddenObject::AssetsManager::Instance().debugVersion) return Self().Destroy();
    Self().Get<Engine::Text>()->SetColor({1, 0, 0, 1});
  }
};

}  // namespace Tools::DebugAdmin
