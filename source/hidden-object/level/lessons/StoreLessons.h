#pragma once

#include "engine/canvas/RectNode.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

class BoosterStoreItem;

// The first visit to a store, where something is given away. Each is over for good with its gift.
namespace StoreLessons {

void ShowBoosterStoreTutorial(BoosterStoreItem& item, Action onClosed);
// At that start panel.
void ShowEnergyStoreTutorial(Engine::RectNode& panel);

}  // namespace StoreLessons
}  // namespace HiddenObject
