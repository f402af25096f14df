#pragma once

#include <vector>

#include "engine/base/Maths.h"
#include "engine/base/Random.h"

namespace HiddenObject {

// The middles of the coins of a hunt, in pixels of the scene: clear of its edges, wholly in the part that is
// seen without panning, and apart from each other as far as there is room. They keep to the `nooks`, where
// things stand, rather than to bare walls and skies.
std::vector<Engine::Vec2> ScatterCoins(int count, float coinSize, Engine::Vec2 sceneSize,
                                       const Engine::Rect& inView, const std::vector<Engine::Rect>& nooks,
                                       Engine::Random& random);

// An opacity from 0.2 to 1, drawn from about that many percent.
float CoinAlpha(int percent, Engine::Random& random);

}  // namespace HiddenObject
