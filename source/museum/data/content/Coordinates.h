#pragma once

#include "engine/base/Json.h"

// The engine's vectors and colours as content and saves write them: {"x": 1, "y": 2} instead of [1, 2].
namespace Vantorel::Museum {

struct Xy : Engine::Vec2 {
  Xy(Engine::Vec2 value = {0, 0}) : Engine::Vec2(value) {}
  Xy(float x, float y) : Engine::Vec2(x, y) {}
  FIELDS(x, y)
};

struct Xyz : Engine::Vec3 {
  Xyz(Engine::Vec3 value = {0, 0, 0}) : Engine::Vec3(value) {}
  Xyz(float x, float y, float z) : Engine::Vec3(x, y, z) {}
  FIELDS(x, y, z)
};

struct Rgba : Engine::Color {
  Rgba(Engine::Color value = {0, 0, 0, 0}) : Engine::Color(value) {}
  FIELDS(r, g, b, a)
};

}  // namespace Vantorel::Museum
