#pragma once

#include "engine/canvas/RectNode.h"

namespace HiddenObject {

class GuessItemsPanel;
class PowerupPanel;
class SceneView;

// The parts of a level that tutorials use or point at.
struct TutorialContext {
  Engine::Ref<Engine::RectNode> bottomPanel, bonusBar;
  Engine::Ref<SceneView> scene;
  Engine::Ref<GuessItemsPanel> tray;
  Engine::Ref<PowerupPanel> boosters;
};

}  // namespace HiddenObject
