#pragma once

#include "engine/canvas/RectNode.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// The first visit to a store, where something is given away. Each is over for good with its gift.
namespace StoreLessons {

// Without a BoosterStoreItem there, it is over when all has been said.
void ShowBoosterStoreTutorial(Engine::RectNode& helpItem, Action onClosed);
// At that start panel.
void ShowEnergyStoreTutorial(Engine::RectNode& panel);

}  // namespace StoreLessons
}  // namespace HiddenObject
