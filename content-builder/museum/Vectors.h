/*
 * Turns vectors into JSON objects that hold one number per coordinate, keyed by axis.
 */
#pragma once

#include "Json.h"
#include "scenes/Grid.h"

namespace ContentBuilder {

inline Json ToJson(vec2 value) {
  return {{"x", value.x}, {"y", value.y}};
}

inline Json ToJson(vec3 value) {
  return {{"x", value.x}, {"y", value.y}, {"z", value.z}};
}

}  // namespace ContentBuilder
