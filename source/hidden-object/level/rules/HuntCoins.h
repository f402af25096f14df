#pragma once

#include <vector>

#include "engine/base/Maths.h"
#include "engine/base/Random.h"

namespace HiddenObject {

// Returns random positions for the coins of a coin hunt: the centre of each coin, in pixels of the level's
// picture. The coins keep a margin to the edges of the picture and lie completely inside `inView`, the part
// that is visible without panning. If possible, they don't overlap, and their centres are in one of the
// `hidingPlaces`. These are areas at the lower edges of objects, so that coins don't lie on bare walls or in
// the sky.
std::vector<Engine::Vec2> ScatterCoins(int count, float coinSize, Engine::Vec2 sceneSize,
                                       const Engine::Rect& inView,
                                       const std::vector<Engine::Rect>& hidingPlaces, Engine::Random& random);

// Returns a random opacity between 0.2 and 1 that is close to the given percentage.
float RandomCoinOpacity(int averageOpacityPercent, Engine::Random& random);

}  // namespace HiddenObject
