#pragma once

#include "engine/base/Json.h"

// Vectors and colours that are written to JSON as objects, such as {"x": 1, "y": 2}. The engine's own types
// are written as lists, such as [1, 2]. Content and saves use the objects.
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
