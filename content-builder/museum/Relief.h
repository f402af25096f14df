#pragma once

#include "Json.h"
#include "scenes/Room.h"

namespace ContentBuilder {

// How high a model is above each place of the floor beneath it, as far up as hands reach, so that they find
// what they work on. Who stands under a tree's crown stands at its trunk.
Json ReliefOf(const Room& model);

}  // namespace ContentBuilder
